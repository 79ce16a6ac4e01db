#include "ZolDlcViewTextToolbox.h"

#include "Zol2DBoundingBox.h"
#include "Zol2DShapes.h"
#include "ZolColorMap.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawList.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwText.h"
#include "ZolIQesViewText.h"
#include "ZolRender.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"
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

static Zol2DBoundingBox GetBox(const ZolDrawList& drawn, const ZolDrawList::Record& record)
{
  Zol2DBoundingBox box;
  if (record.kind == ZolRecordKind::Symbol)  // of constant size on the screen
    box.AddPoint(float(record.position.GetX()), float(record.position.GetY()));
  else
    box = drawn.GetBox(record);
  for (int clip = record.clip; clip >= 0; clip = drawn.clips[clip].outer) {
    Zol2DBoundingBox inside;
    for (const ZolMathPoint2D& corner : drawn.clips[clip].polygon)
      inside.AddPoint(float(corner.GetX()), float(corner.GetY()));
    box = {std::max(box.GetXMin(), inside.GetXMin()), std::min(box.GetXMax(), inside.GetXMax()),
           std::max(box.GetYMin(), inside.GetYMin()), std::min(box.GetYMax(), inside.GetYMax())};
    if (box.GetXMin() > box.GetXMax() || box.GetYMin() > box.GetYMax()) return {};
  }
  return box;
}

/** Where on the sheet the part is seen, or what is written about it; empty when there is nothing. */
static Zol2DBoundingBox GetSeenBox(ZolViewObject& view, bool isWritten, const ZolFeatureObject* name)
{
  ZolDrawList drawn;
  const ZolColorMap colors;
  ZolRender render(drawn, nullptr, nullptr, colors, 1, 1);
  render.Place(Zol3x3Matrix(view.GetPlacement().GetTransformation()));
  const auto clip = [&](const std::vector<ZolMathPoint2D>& outline) {
    if (!outline.empty()) render.Clip(ZolToFloats(outline).data(), static_cast<int>(outline.size()));
  };
  clip(view.GetAreaOutline());
  if (!isWritten && view.ShowsBackground()) clip(view.GetClipping().GetOutline());
  for (int i = 1; i <= view.GetChildCount(); ++i) {
    ZolFeatureObject* const element = view.GetChild(i);
    if (element == name || ZolIsWritten(element) != isWritten) continue;
    if (const ZolIVisu_var visu = ZolVisManager::FindVisu(element, ZolI2DGeoVisu::ClassId()))
      render.DrawRep(visu->GiveRep(), 0);
  }
  Zol2DBoundingBox box;
  for (const ZolDrawList::Record& record : drawn.records) box.Add(GetBox(drawn, record));
  return box;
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

  // Beside the part as it lies on the sheet, but clear of what is written about it.
  const Zol2DBoundingBox part = GetSeenBox(*holder, false, text);
  Zol2DBoundingBox all = GetSeenBox(*holder, true, text);
  all.Add(part);
  const ZolViewPlacement& placement = holder->GetPlacement();
  if (all.IsEmpty()) all.AddPoint(float(placement.position.GetX()), float(placement.position.GetY()));
  const Zol2DBoundingBox& wide = part.IsEmpty() ? all : part;
  constexpr double Gap = 5;
  const double left = wide.GetXMin(), right = wide.GetXMax(), middle = (left + right) / 2;
  const double below = all.GetYMin() - Gap, above = all.GetYMax() + Gap;
  const struct {
    ZolDrwAnchorPoint anchor;
    double x, y;
  } places[] = {{ZolDrwAnchorTopCenter, middle, below}, {ZolDrwAnchorTopLeft, left, below},
                {ZolDrwAnchorTopRight, right, below},   {ZolDrwAnchorBottomCenter, middle, above},
                {ZolDrwAnchorBottomLeft, left, above},  {ZolDrwAnchorBottomRight, right, above}};
  const auto& place = places[alignment - BelowMiddle];
  text->SetAnchorPoint(place.anchor);
  const ZolMathPoint2D inView = placement.ToView(ZolMathPoint2D(place.x, place.y));
  const HRESULT result = text->SetPosition(inView.GetX(), inView.GetY());
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  return result;
}

HRESULT ZolDlcViewTextToolbox::PositionViewTextAccordingToStandard(const ZolBaseUnknown_var& view,
                                                                   ZolPathElement* path)
{
  return PositionViewText(view, path, BelowMiddle);
}
