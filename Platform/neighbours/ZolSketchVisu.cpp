// How points and curves of the plane are drawn.

#include "Zol2DReps.h"
#include "ZolExtIVisu.h"
#include "ZolIGraphicProperties.h"
#include "ZolIVisProperties.h"
#include "ZolSketchGeometry.h"
#include "ZolVisManager.h"

namespace {

/** Whether the user sees it, as far as it is its own. */
bool IsShown(ZolSketchCurve& curve)
{
  const ZolILineicGraphicProperties_var lineic = &curve;
  const ZolIVisProperties_var properties = &curve;
  ZolVisPropertiesValues values;
  if (properties) properties->GetPropertiesAtt(values, ZolVisShow, ZolVisObject);
  return (!lineic || lineic->GetLineicOn()) && values.GetLowInt() == ZolShown;
}

class ZolPointVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolPointVisu);

public:
  ZolRep* BuildRep() override
  {
    constexpr int Cross = 1;
    const auto* const point = dynamic_cast<ZolPointObject*>(GetImpl());
    if (!point) return nullptr;
    auto* const rep = new Zol2DPointRep(ZolMathPoint2Df(point->GetPlace()), Cross);
    ZolExtIVisProperties::Apply(*rep, GetImpl());
    constexpr unsigned int Priority = 5;  // curves have 4, and would hide it from the mouse
    rep->SetAttributeBits(0, 0xF << 8, Priority << 8);
    // The end of a curve is seen with it, unless it was there before as a point of its own.
    const auto* const end = dynamic_cast<const ZolSketchPoint*>(point);
    const auto curves = end && end->IsEnd() ? end->GetCurves() : std::vector<ZolSketchCurve*>();
    if (!curves.empty() &&
        std::ranges::none_of(curves, [](ZolSketchCurve* curve) { return IsShown(*curve); }))
      rep->SetShowMode(1);
    return rep;
  }
};

class ZolCurveVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolCurveVisu);

public:
  int ModifyRep(const ZolNotification& notification) override
  {
    // The ends of a drawn curve have moved with it.
    if (auto* const curve = dynamic_cast<ZolSketchCurve*>(GetImpl()))
      for (const ZolBaseUnknown_var& end : {ZolTake(curve->GetStartPoint()), ZolTake(curve->GetEndPoint())})
        if (const ZolIVisu_var visu = ZolVisManager::FindVisu(end, ZolI2DGeoVisu::ClassId()))
          ZolVisManager::GetVisManager()->Refresh(*visu, notification);
    return 0;
  }
  ZolRep* BuildRep() override
  {
    const auto* const object = dynamic_cast<ZolCurveObject*>(GetImpl());
    ZolRep* const rep = object ? BuildCurve(object->GetCurve(), object->GetEllipse()) : nullptr;
    if (rep) ZolExtIVisProperties::Apply(*rep, GetImpl());
    return rep;
  }

private:
  /** A circle is drawn as one. */
  static ZolRep* BuildCurve(const ZolPlaneCurve& curve, const ZolPlaneEllipse* ellipse)
  {
    double first, last;
    curve.GetLimits(first, last);
    if (ellipse && ellipse->IsCircle()) {
      const ZolMathVector2D& axis = ellipse->GetMajorAxis();
      const double turn = ZolMathVector2D(1, 0).GetAngleTo(axis);
      return new Zol2DArcCircleRep(ZolMathPoint2Df(ellipse->GetCenter()), float(axis.Norm()),
                                   float(first + turn), float(last + turn));
    }
    std::vector<ZolMathPoint2D> points;
    const int count = curve.GetChordCount();
    for (int i = 0; i <= count; ++i) points.push_back(curve.PointAt(first + (last - first) * i / count));
    return new Zol2DLineRep(ZolToFloats(points).data(), count + 1);
  }
};

ZOL_REGISTER(ZolPointVisu, DataExtension, ZolI2DGeoVisu, "ZolPointObject");
ZOL_REGISTER(ZolCurveVisu, DataExtension, ZolI2DGeoVisu, "ZolCurveObject");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolPointVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolCurveVisu);
