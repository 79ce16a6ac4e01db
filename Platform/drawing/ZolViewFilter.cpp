/*
 * Keeps a view's filter, and a count of requests to show unlisted elements, in one extension
 * object attached to the view. Writers obtain it with GetExtension, while readers only look it up,
 * so that asking about an untouched view yields an empty filter and a count of none.
 */
#include "ZolViewFilter.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDriFilterComponent.h"
#include "ZolJournal.h"
#include "ZolRender.h"

namespace {

class ZolFilterOfView : public ZolBaseUnknown {
  ZOL_CLASS(ZolFilterOfView);

public:
  ZolViewFilter filter;
  int unfiltered = 0;  // by so many
};
ZOL_REGISTER(ZolFilterOfView, DataExtension, ZolBaseUnknown, "ZolViewObject");

}  // namespace

const ZolViewFilter& ZolViewFilter::Get(const ZolBaseUnknown& view)
{
  static const ZolViewFilter Empty;
  const ZolBaseUnknown* const kept = ZolFaces::FindExtension(&view, &ZolFilterOfView::CreateItself);
  return kept ? static_cast<const ZolFilterOfView*>(kept)->filter : Empty;
}

void ZolViewFilter::Set(ZolBaseUnknown& view, const ZolViewFilter& filter)
{
  auto* const kept =
      static_cast<ZolFilterOfView*>(ZolFaces::GetExtension(&view, &ZolFilterOfView::CreateItself));
  // The exchange stores the new filter and hands the former one to the journal.
  ZolJournal::RecordWrite(&view, kept->filter, std::exchange(kept->filter, filter));
}

ZolUnfilteredView::ZolUnfilteredView(ZolBaseUnknown* view) : _view(view) { Show(1); }

ZolUnfilteredView::~ZolUnfilteredView() { Show(-1); }

void ZolUnfilteredView::Show(int change)
{
  ZOL_ENSURE_HANDLER(_view);
  // A count rather than a flag lets several of these live at once: with two on a view, the end of
  // one leaves 1 and IsFor still holds.
  static_cast<ZolFilterOfView*>(ZolFaces::GetExtension(_view->GetImpl(), &ZolFilterOfView::CreateItself))
      ->unfiltered += change;
  if (!_view->IsNull()) ZolDfsVisuEventsToolbox::DispatchModify(_view);
}

bool ZolUnfilteredView::IsFor(const ZolBaseUnknown& view)
{
  const ZolBaseUnknown* const kept = ZolFaces::FindExtension(&view, &ZolFilterOfView::CreateItself);
  return kept && static_cast<const ZolFilterOfView*>(kept)->unfiltered;
}

ZolLook ZolViewFilter::Component::GetLook() const
{
  const auto read = [this](int kind, int absent) {
    const auto found = attributes.find(kind);
    return found == attributes.end() ? absent : found->second;
  };
  // Low intensity 1 is pale when cut is absent (1 > 0), but normal when cut is 0 (1 > 1 fails).
  ZolLook look;
  look.isHidden = read(ZolDriFilterShow, 1) == 0;
  look.isUnpickable = read(ZolDriFilterPick, 1) == 0;
  // Elements that sections leave uncut may be stored with 1, which is normal light then.
  look.isPale = read(ZolDriFilterLowIntensity, 0) > (read(ZolDriFilterCut, 1) == 0);
  // Zero is a valid colour; only a negative or absent value leaves the look's own.
  if (const int color = read(ZolDriFilterColor, -1); color >= 0) look.color = color;
  if (const int alpha = read(ZolDriFilterAlpha, -1); alpha >= 0) look.alpha = alpha;
  return look;
}
