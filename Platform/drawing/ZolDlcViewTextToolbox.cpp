#include "ZolDlcViewTextToolbox.h"

#include "Zol2DBoundingBox.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwText.h"
#include "ZolIQesViewText.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"
#include "ZolWrittenElements.h"

static ZolTextObject* FindNameText(const ZolViewObject& view)
{
  for (int i = 1; i <= view.GetChildCount(); ++i)
    if (auto* const text = dynamic_cast<ZolTextObject*>(view.GetChild(i)); text && text->IsViewName())
      return text;
  return nullptr;
}

// ---- from the view to its text and back

class ZolViewTextAccess : public ZolIQesViewTextAccess {
  ZOL_CLASS(ZolViewTextAccess);

public:
  HRESULT GetViewText(ZolBaseUnknown_var& text) override
  {
    text = FindNameText(*ZolSysDynamicCast<ZolViewObject>(GetImpl()));
    return text ? S_OK : E_FAIL;
  }
};
ZOL_REGISTER(ZolViewTextAccess, CodeExtension, ZolIQesViewTextAccess, "ZolViewObject");
ZOL_BOA(ZolIQesViewTextAccess, ZolViewTextAccess);

class ZolViewOfText : public ZolIQesViewText {
  ZOL_CLASS(ZolViewOfText);

public:
  HRESULT GetView(ZolBaseUnknown_var& view) override
  {
    view = ZolViewObject::Find(GetImpl());
    return view ? S_OK : E_FAIL;
  }
};
ZOL_REGISTER(ZolViewOfText, CodeExtension, ZolIQesViewText, "ZolTextObject");
ZOL_BOA(ZolIQesViewText, ZolViewOfText);

// ---- services

/** What is seen of the part; empty when there is none. */
static Zol2DBoundingBox GetBoxOfPart(ZolViewObject& view)
{
  const Zol2DBoundingBox part =
      view.GetContentBox([](const ZolFeatureObject& element) { return !ZolIsWritten(&element); });
  Zol2DBoundingBox clipping;
  if (view.ShowsBackground())
    for (const ZolMathPoint2D& point : view.GetClipping().GetOutline())
      clipping.AddPoint(float(point.GetX()), float(point.GetY()));
  if (part.IsEmpty() || clipping.IsEmpty()) return part;
  const Zol2DBoundingBox seen(
      std::max(part.GetXMin(), clipping.GetXMin()), std::min(part.GetXMax(), clipping.GetXMax()),
      std::max(part.GetYMin(), clipping.GetYMin()), std::min(part.GetYMax(), clipping.GetYMax()));
  return seen.GetXMin() < seen.GetXMax() && seen.GetYMin() < seen.GetYMax() ? seen : part;
}

HRESULT ZolDlcViewTextToolbox::CreateAndPositionViewText(const ZolBaseUnknown_var& view, ZolPathElement* path,
                                                         unsigned char, unsigned char)
{
  auto* const holder = ZolSysDynamicCast<ZolViewObject>(view);
  ZOL_CHECK_PTR(holder, return E_INVALIDARG);
  if (holder->IsSheetsOwn()) return S_FALSE;
  if (holder->IsLockedOnSheet()) return E_FAIL;
  if (!FindNameText(*holder)) {
    ZolUnicodeString name;
    holder->GetAlias(name);
    const ZolIAnnBaseFactory_var factory = view;
    const ZolIDrwText_var text = factory ? factory->CreateText(0, 0, name) : nullptr;
    ZOL_CHECK_HANDLER(text, return E_FAIL);
    ZolSysDynamicCast<ZolTextObject>(text)->SetViewName(true);
  }
  return PositionViewTextAccordingToStandard(view, path);
}

HRESULT ZolDlcViewTextToolbox::PositionViewText(const ZolBaseUnknown_var& view, ZolPathElement*,
                                                int alignment)
{
  auto* const holder = ZolSysDynamicCast<ZolViewObject>(view);
  ZOL_CHECK_PTR(holder, return E_INVALIDARG);
  ZOL_CHECK_TRUE(alignment >= BelowMiddle && alignment <= AboveRight, return E_INVALIDARG);
  ZolTextObject* const text = FindNameText(*holder);
  if (!text) return S_FALSE;
  if (holder->IsLockedOnSheet()) return E_FAIL;

  constexpr double Gap = 5;  // on the sheet
  const double gap = Gap / holder->GetPlacement().scale;
  // Beside the part, but clear of what is written about it.
  const Zol2DBoundingBox part = GetBoxOfPart(*holder);
  Zol2DBoundingBox all = holder->GetContentBox(
      [text](const ZolFeatureObject& element) { return &element != text && ZolIsWritten(&element); });
  all.Add(part);
  const Zol2DBoundingBox& wide = part.IsEmpty() ? all : part;
  const double left = wide.GetXMin(), right = wide.GetXMax(), middle = (left + right) / 2;
  const double below = all.GetYMin() - gap, above = all.GetYMax() + gap;
  const struct {
    ZolDrwAnchorPoint anchor;
    double x, y;
  } places[] = {{ZolDrwAnchorTopCenter, middle, below}, {ZolDrwAnchorTopLeft, left, below},
                {ZolDrwAnchorTopRight, right, below},   {ZolDrwAnchorBottomCenter, middle, above},
                {ZolDrwAnchorBottomLeft, left, above},  {ZolDrwAnchorBottomRight, right, above}};
  const auto& place = places[alignment - BelowMiddle];
  text->SetAnchorPoint(place.anchor);
  const HRESULT result = text->SetPosition(place.x, place.y);
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  return result;
}

HRESULT ZolDlcViewTextToolbox::PositionViewTextAccordingToStandard(const ZolBaseUnknown_var& view,
                                                                   ZolPathElement* path)
{
  return PositionViewText(view, path, BelowMiddle);
}
