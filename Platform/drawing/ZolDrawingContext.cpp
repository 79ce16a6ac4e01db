// Where views and sheets stand, and which commands they refuse.

#include <algorithm>

#include "ZolDrawingObject.h"
#include "ZolDrwCoordConverter.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIQesContextSpecific.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

namespace {

/** The box of a view's content, in view coordinates. */
Zol2DBoundingBox GetContentBox(ZolViewObject& view)
{
  // The filter accepts every object, so nothing is left out of the measured content.
  const Zol2DBoundingBox box = view.GetContentBox([](const ZolFeatureObject&) { return true; });
  // An empty view still has an extent, so that it can be framed.
  constexpr float Half = 50;
  return box.IsEmpty() ? Zol2DBoundingBox(-Half, Half, -Half, Half) : box;
}

// All four corners are mapped, because in a turned view the extremes may come from any of them. A
// box of 10 by 4 at the origin, turned a quarter counterclockwise at scale 1, spans -4 to 0 across
// and 0 to 10 up. At slanting angles the result is wider than the content itself.
Zol2DBoundingBox ToSheet(const Zol2DBoundingBox& box, const ZolViewPlacement& placement)
{
  Zol2DBoundingBox onSheet;
  for (const float x : {box.GetXMin(), box.GetXMax()})
    for (const float y : {box.GetYMin(), box.GetYMax()}) {
      const ZolMathPoint2Df corner(placement.ToSheet(ZolMathPoint2D(x, y)));
      onSheet.AddPoint(corner.GetX(), corner.GetY());
    }
  return onSheet;
}

/** Of a view or sheet. */
class ZolStandingContext : public ZolIQesContextSpecific {
  ZOL_CLASS(ZolStandingContext);

public:
  // A view answers with the sheet it stands on, a sheet with itself. A view on no sheet gives
  // S_FALSE, which still passes a test for success.
  HRESULT GetOwnerSheet(ZolISheet_var& sheet) override
  {
    sheet = View() ? View()->GetSheetObject() : Sheet();
    return sheet ? S_OK : S_FALSE;
  }

  HRESULT GetRootObject(ZolBaseUnknown_var& root) override
  {
    root = ZolDrawingObject::Find(GetImpl());
    return root ? S_OK : E_FAIL;
  }

  HRESULT GetBoundingBox(int kind, const ZolPathElement*, Zol2DBoundingBox& box) override
  {
    // Other kinds are refused before the box is touched. For a sheet both give the same box, from
    // the origin to its width and height.
    constexpr int InView = 2, OnSheet = 11;
    ZOL_CHECK_TRUE(kind == InView || kind == OnSheet, return E_INVALIDARG);
    if (ZolViewObject* const view = View()) {
      box = GetContentBox(*view);
      if (kind == OnSheet) box = ToSheet(box, view->GetPlacement());
    } else {
      // Sheet() is used without a test: the class is registered for views and sheets only, so what
      // is not a view is a sheet.
      const ZolSheetObject::Properties& format = Sheet()->GetProperties();
      box = {0, static_cast<float>(format.width), 0, static_cast<float>(format.height)};
    }
    return S_OK;
  }

  HRESULT GetViewPlane(ZolMathPlane& plane) override
  {
    if (!View()) return E_FAIL;
    plane = View()->GetViewPlane();
    return S_OK;
  }

  // Succeeds with a null root too, unlike GetRootObject, so callers have to test the root and not
  // the result.
  HRESULT Get3DRootObject(const ZolPathElement*, ZolBaseUnknown_var& root) override
  {
    const ZolDrawingObject* const drawing = ZolDrawingObject::Find(GetImpl());
    root = drawing ? drawing->GetScene() : nullptr;
    return S_OK;
  }

  HRESULT GetCoordConverter(ZolDrwCoordConverter& converter) override
  {
    if (!View()) return E_FAIL;
    converter.ModifyBaseView(ZolIView_var(View()));
    return S_OK;
  }

private:
  ZolViewObject* View() const { return dynamic_cast<ZolViewObject*>(GetImpl()); }
  ZolSheetObject* Sheet() const { return dynamic_cast<ZolSheetObject*>(GetImpl()); }
};

/** Of a drawing, sheet, view or text. What concerns views is refused by a drawing or sheet when all its views refuse it, and
 * by every text. */
class ZolContextualMenuInfos : public ZolIDftContextualMenuInfos {
  ZOL_CLASS(ZolContextualMenuInfos);

public:
  // Within a view the lock of that view decides, for its texts too. Otherwise only a sheet can
  // refuse, by its own lock, and a drawing is always editable.
  int IsEditable() override
  {
    if (const ZolViewObject* const view = ZolViewObject::Find(GetImpl())) return !view->IsLockedOnSheet();
    const auto* const sheet = dynamic_cast<ZolSheetObject*>(GetImpl());
    return !sheet || !sheet->IsLockedItself();
  }
  int IsViewNameTextRefused() override { return !IsView() || !Accepts(); }
  // Unlike the name text, the alignment also needs a view that is not locked.
  bool IsViewTextAlignmentRefused() override { return !IsView() || !Accepts() || !IsEditable(); }
  HRESULT IsUpgradeAvailable() override { return Accepts() ? S_OK : E_FAIL; }
  bool IsDisplayAreaCaptureRefused() override { return !IsView() || !Accepts(); }
  bool IsDisplayAreaEditRefused() override { return !IsView() || !Accepts(&HasArea); }
  // There is no test for a view here, so a drawing or sheet can offer the removal as soon as one
  // of its views has an area, while editing an area needs the view itself.
  bool IsDisplayAreaRemoveRefused() override { return !Accepts(&HasArea); }
  bool IsHistoryDeletionRefused() override
  {
    return !Accepts([](ZolViewObject& view) { return view.HasHistory(); });
  }

private:
  bool IsView() const { return dynamic_cast<ZolViewObject*>(GetImpl()) != nullptr; }

  // Only the result counts; the area itself is dropped.
  static bool HasArea(ZolViewObject& view)
  {
    ZolMathPoint2D corner;
    double width, height;
    return view.GetArea(corner, width, height) == S_OK;
  }

  /** Whether one of the views, other than a sheet's own, passes the test. */
  bool Accepts(bool (*test)(ZolViewObject&) = [](ZolViewObject&) { return true; }) const
  {
    ZolListValZolBaseUnknown_var views;
    const ZolIQesViewsOfComponent_var component = GetImpl();
    // An object without this interface leaves the list empty. Then no view passes, and everything
    // that rests on this test is refused.
    if (component) component->GetViews(views);
    return std::any_of(views.begin(), views.end(), [test](const ZolBaseUnknown_var& object) {
      auto* const view = dynamic_cast<ZolViewObject*>(object.GetObject());
      // The sheet's own views are skipped, so a sheet that holds only its main and background
      // views refuses as an empty one does.
      return view && !view->IsSheetsOwn() && test(*view);
    });
  }
};

ZOL_REGISTER(ZolStandingContext, CodeExtension, ZolIQesContextSpecific, "ZolSheetObject", "ZolViewObject");
ZOL_REGISTER(ZolContextualMenuInfos, CodeExtension, ZolIDftContextualMenuInfos, "ZolDrawingObject",
             "ZolSheetObject", "ZolTextObject", "ZolViewObject");

}  // namespace

ZOL_BOA(ZolIQesContextSpecific, ZolStandingContext);
ZOL_BOA(ZolIDftContextualMenuInfos, ZolContextualMenuInfos);
