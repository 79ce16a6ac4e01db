/*
 * Shows the 3D representation of a curvature analysis among 2D elements by hanging it in a bag
 * whose matrix is the placement of its view. GiveRep reaches the view through the analysis's path
 * element, then renews the matrix and, if needed, the child. The bag is created on the first call
 * and kept until UnreferenceRep, which the destructor calls too.
 */
#include "Zol3DReps.h"
#include "ZolDrwCoordConverter.h"
#include "ZolIView.h"
#include "ZolIVisu.h"
#include "ZolQelCurvatureAnalysisObjForISO.h"

/** The curvature analysis of a view is seen where the view lies on its sheet. */
class ZolHostCurvatureVisu : public ZolI2DGeoVisu {
  ZOL_CLASS(ZolHostCurvatureVisu);

public:
  ~ZolHostCurvatureVisu() override { UnreferenceRep(); }

  ZolRep* GiveRep() override
  {
    auto* const analysis = ZolSysDynamicCast<ZolQelCurvatureAnalysisObjForISO>(GetImpl());
    const ZolPathElement* const path = analysis ? analysis->GetPathElement() : nullptr;
    const ZolIView_var view = path ? path->GetLeafElement() : nullptr;
    Zol3DRep* const shown = view ? analysis->GetRep() : nullptr;
    if (!_placed) {
      _placed = Zol3DBagRep::CreateRep();
      _placed->SetKept(1);
    }
    // Another representation, or none, empties the bag first, so it does not go on holding what
    // the analysis showed before.
    if (_placed->GetChild(1) != shown) _placed->DestroyChildren();
    if (!shown) return nullptr;
    _placed->SetMatrix(GetPlacement(view));
    _placed->AddChild(shown);
    return _placed;
  }
  int ModifyRep(const ZolNotification&) override { return 0; }
  void UnreferenceRep() override
  {
    // The member is null before Destroy runs, so a second call finds nothing to do.
    if (const ZolVar<Zol3DBagRep> placed = std::exchange(_placed, nullptr)) placed->Destroy();
  }

private:
  static Zol4x4Matrix GetPlacement(const ZolIView_var& view)
  {
    const ZolDrwCoordConverter converter(view);
    ZolMathPoint2D origin;
    ZolMathVector2D x(1, 0), y(0, 1);
    // The origin is converted as a point and takes the view's position; x and y are vectors and
    // take only turn and scale. An unturned view at (100, 50) with scale 2 gives x (2, 0), y (0,
    // 2), origin (100, 50), so its point (10, 0) is seen at (120, 50).
    converter.ViewToSheet(origin);
    converter.ViewToSheet(x);
    converter.ViewToSheet(y);
    const auto vector = [](const auto& v) { return ZolMathVectorf(ZolMathVector(v.GetX(), v.GetY(), 0)); };
    return {vector(x), vector(y), {0, 0, 1}, vector(origin)};
  }

  ZolVar<Zol3DBagRep> _placed;
};
ZOL_REGISTER(ZolHostCurvatureVisu, DataExtension, ZolI2DGeoVisu, "ZolQelCurvatureAnalysisObjForISO");
ZOL_BOA(ZolI2DGeoVisu, ZolHostCurvatureVisu);
