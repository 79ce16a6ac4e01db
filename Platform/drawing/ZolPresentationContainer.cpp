// Where the labels of a legend table come from.

#include "ZolDrawingObject.h"
#include "ZolIAnnPresentationContainer.h"
#include "ZolIAnnPresentationContainerVisitor.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

namespace {

class ZolPresentationContainer : public ZolIAnnPresentationContainer {
  ZOL_CLASS(ZolPresentationContainer);

public:
  HRESULT Accept(ZolIAnnPresentationContainerVisitor* visitor) override
  {
    ZOL_CHECK_PTR(visitor, return E_UNEXPECTED);
    // GetImpl gives the extended object. The casts in Lead need that one, not this extension.
    return Lead(*visitor, GetImpl());
  }

private:
  // Goes down from drawing to sheets to views and calls the visitor once for each view. The
  // visitor's answer reaches the caller only if the container is itself a view; a drawing or sheet
  // answers S_OK.
  static HRESULT Lead(ZolIAnnPresentationContainerVisitor& visitor, ZolBaseUnknown* container)
  {
    if (const auto* const drawing = dynamic_cast<ZolDrawingObject*>(container)) {
      // Detail sheets are skipped only on the way from the drawing. One that is asked directly
      // leads to its views.
      for (ZolSheetObject* const sheet : drawing->GetSheetObjects())
        if (!sheet->IsDetailSheet()) Lead(visitor, sheet);
      return S_OK;
    }
    if (const auto* const sheet = dynamic_cast<ZolSheetObject*>(container)) {
      for (ZolViewObject* const view : sheet->GetViewObjects()) Lead(visitor, view);
      return S_OK;
    }
    return visitor.VisitView(container);
  }
};
ZOL_REGISTER(ZolPresentationContainer, CodeExtension, ZolIAnnPresentationContainer, "ZolDrawingObject",
             "ZolSheetObject", "ZolViewObject");

}  // namespace

ZOL_BOA(ZolIAnnPresentationContainer, ZolPresentationContainer);
