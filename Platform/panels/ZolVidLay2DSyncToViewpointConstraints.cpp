/*
 * Remembers which widgets are shown in which viewer in step with a viewpoint, and under what
 * constraints. One list serves all viewers; an entry is found by its widget and viewer together,
 * so a widget may be listed once for each of several viewers. Nothing is positioned here: the
 * entries are only stored and looked up.
 */
#include "ZolVidLay2DSyncToViewpointConstraints.h"

#include <algorithm>

#include "ZolFoundation.h"
#include "ZolViewer.h"
#include "ZolViewpoint.h"

namespace {

struct Shown {
  ZolVar<ZolVidWidget> widget;
  ZolBaseUnknown_WR viewer;
  ZolVidLay2DSyncToViewpointConstraints constraints;

  bool Is(const ZolVidWidget* one, ZolViewer* in) const { return widget == one && viewer.Get() == in; }
};

std::vector<Shown> s_shown;

[[maybe_unused]] const int s_reset = ZolFoundation::AddReset(2, [] { s_shown.clear(); });

}  // namespace

void ZolVidLay2DSyncToViewpointConstraints::SetViewpoint(ZolViewpoint* viewpoint) { _viewpoint = viewpoint; }

ZolViewpoint* ZolVidLay2DSyncToViewpointConstraints::GetViewpoint() const
{
  // Goes up to the common base first and then casts at run time, so anything but a viewpoint gives
  // null.
  return dynamic_cast<ZolViewpoint*>(static_cast<ZolBaseUnknown*>(_viewpoint.Get()));
}

HRESULT ZolVidAddWidgetSyncWithViewpoint(ZolVidWidget* widget, ZolViewer* viewer,
                                         const ZolVidLay2DSyncToViewpointConstraints& constraints)
{
  if (!widget || !viewer) return E_INVALIDARG;
  for (Shown& known : s_shown) {
    if (!known.Is(widget, viewer)) continue;
    // Adding a known pair again changes its constraints in place. This keeps the pairs unique and
    // the widget's position in the list.
    known.constraints = constraints;
    return S_OK;
  }
  s_shown.push_back({widget, viewer, constraints});
  return S_OK;
}

HRESULT ZolVidRemoveWidgetSyncWithViewpoint(ZolVidWidget* widget, ZolViewer* viewer)
{
  if (!widget || !viewer) return E_INVALIDARG;
  // The number of erased entries decides the result: 1 gives S_OK, 0 gives E_FAIL because the pair
  // was not there.
  return std::erase_if(s_shown, [=](const Shown& known) { return known.Is(widget, viewer); }) ? S_OK : E_FAIL;
}

const ZolVidLay2DSyncToViewpointConstraints* ZolVidGetSyncWithViewpoint(const ZolVidWidget* widget,
                                                                        ZolViewer* viewer)
{
  for (const Shown& known : s_shown)
    if (known.Is(widget, viewer)) return &known.constraints;
  return nullptr;
}

std::vector<ZolVidWidget*> ZolVidGetWidgetsSyncWithViewpoint(ZolViewer* viewer)
{
  // Widgets come in the order in which they were first added; a viewer without any gives an empty
  // list.
  std::vector<ZolVidWidget*> widgets;
  for (const Shown& known : s_shown)
    if (known.viewer.Get() == viewer) widgets.push_back(known.widget);
  return widgets;
}
