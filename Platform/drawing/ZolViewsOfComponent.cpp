// The views that drawings, sheets and views hold or are.

#include "ZolDrawingObject.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

namespace {

// Lists the views of a drawing, a sheet or a single view, whichever of the three the extension
// sits on. Each query ends in Append with a test of its own for the views it wants. Append walks
// from a drawing through its sheets to their views, or starts lower when the component is itself a
// sheet or a view. Results are added to the caller's list, which is not emptied first.
class ZolViewsOfComponent : public ZolIQesViewsOfComponent {
  ZOL_CLASS(ZolViewsOfComponent);

public:
  HRESULT GetViews(ZolListValZolBaseUnknown_var& views, const ZolQesViewsOfComponentFilter*) override
  {
    return Append(views, [](const ZolViewObject&) { return true; });
  }
  HRESULT GetDisplayedViews(ZolListValZolBaseUnknown_var& views, const ZolQesViewsOfComponentFilter*) override
  {
    // The sheet alone decides; a view without one is not displayed.
    return Append(views, [](const ZolViewObject& view) {
      ZolSheetObject* const sheet = view.GetSheetObject();
      return sheet && sheet->IsActiveSheet();
    });
  }
  HRESULT GetLayoutViews(ZolListValZolBaseUnknown_var& views, const ZolQesViewsOfComponentFilter*) override
  {
    return Append(views, std::mem_fn(&ZolViewObject::IsLayoutView));
  }
  HRESULT GetDetails(ZolListValZolBaseUnknown_var& views, const ZolQesViewsOfComponentFilter*) override
  {
    return Append(views, std::mem_fn(&ZolViewObject::IsDetail));
  }
  /** Every view is a sketch. */
  HRESULT GetSketches(ZolListValZolBaseUnknown_var& views,
                      const ZolQesViewsOfComponentFilter* filter) override
  {
    return GetViews(views, filter);
  }

private:
  template <class Wanted>
  HRESULT Append(ZolListValZolBaseUnknown_var& views, Wanted isWanted) const
  {
    // All three routes share this test, so a single view that fails it adds nothing and the query
    // still returns S_OK.
    const auto appendWanted = [&](ZolViewObject* view) {
      if (isWanted(*view)) views.Append(view);
    };
    const auto appendSheet = [&](const ZolSheetObject* sheet) {
      for (ZolViewObject* view : sheet->GetViewObjects()) appendWanted(view);
    };
    ZolBaseUnknown* const component = GetImpl();
    if (const auto* const drawing = dynamic_cast<ZolDrawingObject*>(component))
      for (const ZolSheetObject* sheet : drawing->GetSheetObjects()) appendSheet(sheet);
    else if (const auto* const sheet = dynamic_cast<ZolSheetObject*>(component))
      appendSheet(sheet);
    else if (auto* const view = dynamic_cast<ZolViewObject*>(component))
      appendWanted(view);
    else
      return S_FALSE;
    return S_OK;
  }
};

// These three names match the branches in Append. A further type needs a branch there as well, or
// its queries answer S_FALSE.
ZOL_REGISTER(ZolViewsOfComponent, CodeExtension, ZolIQesViewsOfComponent, "ZolDrawingObject",
             "ZolSheetObject", "ZolViewObject");

}  // namespace

ZOL_BOA(ZolIQesViewsOfComponent, ZolViewsOfComponent);
