#include "ZolDlcViewTextToolbox.h"

#include "Zol2DBoundingBox.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwText.h"
#include "ZolIQesViewText.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"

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
  const Zol2DBoundingBox box =
      holder->GetContentBox([text](const ZolFeatureObject& element) { return &element != text; });
  const double middle = (box.GetXMin() + box.GetXMax()) / 2;
  const struct {
    ZolDrwAnchorPoint anchor;
    double x, y;
  } places[] = {{ZolDrwAnchorTopCenter, middle, box.GetYMin() - gap},
                {ZolDrwAnchorTopLeft, box.GetXMin(), box.GetYMin() - gap},
                {ZolDrwAnchorTopRight, box.GetXMax(), box.GetYMin() - gap},
                {ZolDrwAnchorBottomCenter, middle, box.GetYMax() + gap},
                {ZolDrwAnchorBottomLeft, box.GetXMin(), box.GetYMax() + gap},
                {ZolDrwAnchorBottomRight, box.GetXMax(), box.GetYMax() + gap}};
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
