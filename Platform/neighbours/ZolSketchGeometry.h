#pragma once
#include "ZolFeatureObject.h"
#include "ZolPlaneCurve.h"
#include "ZolShared.h"

class ZolSketchCurve;
ZOL_FORWARD(ZolI2DPoint);

/** A feature that is a point of the plane, in view coordinates: base of drawn and of generated points. */
class ZolPointObject : public ZolFeatureObject {
  ZOL_CLASS(ZolPointObject);

public:
  explicit ZolPointObject(const ZolMathPoint2D& place, const ZolString& typeName = "Point")
      : ZolFeatureObject(typeName), _place(place)
  {}
  const ZolMathPoint2D& GetPlace() const { return _place; }
  void SetPlace(const ZolMathPoint2D& place) { Assign(_place, place); }
  void Transform(const ZolMathTransformation2D& similarity) override { SetPlace(similarity * _place); }

  HRESULT GetCoordinates(double point[2]);

protected:
  ZolPointObject(const ZolPointObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolPointObject(*this); }

private:
  ZolMathPoint2D _place;
};

/** A feature that is a curve of the plane, in view coordinates: base of drawn and of generated curves. Besides
 * IDMCurve2D it offers the interface of its shape. */
class ZolCurveObject : public ZolFeatureObject {
  ZOL_CLASS(ZolCurveObject);

public:
  /** Without a type name it has that of its shape: "Line", "Circle", "Ellipse", "Polyline" or "Spline". */
  explicit ZolCurveObject(std::unique_ptr<ZolPlaneCurve> curve, const ZolString& typeName = "");
  const ZolPlaneCurve& GetCurve() const { return *_curve; }
  /** For those who remember the curve as it is now. */
  const std::shared_ptr<const ZolPlaneCurve>& ShareCurve() const { return _curve; }
  void SetCurve(std::unique_ptr<ZolPlaneCurve> curve);
  void Transform(const ZolMathTransformation2D& similarity) override
  {
    SetCurve(_curve->Transform(similarity));
  }
  /** Null for other shapes. */
  const ZolPlaneLine* GetLine() const { return dynamic_cast<const ZolPlaneLine*>(_curve.get()); }
  const ZolPlaneEllipse* GetEllipse() const { return dynamic_cast<const ZolPlaneEllipse*>(_curve.get()); }
  const ZolPlaneSpline* GetSpline() const { return dynamic_cast<const ZolPlaneSpline*>(_curve.get()); }

  HRESULT GetEndPoints(double start[2], double end[2]);
  HRESULT ProjectPoint(int curve, const double point[2], double& parameter);
  HRESULT Evaluate(int curve, double parameter, double point[2]);
  HRESULT GetFirstDerivative(int curve, double parameter, double vector[2]);
  HRESULT GetTangent(int curve, double parameter, double tangent[2], double& norm);
  HRESULT GetLimits(double& first, double& last);
  HRESULT GetLineData(double origin[2], double direction[2]);
  HRESULT GetCircleData(double center[2], double& radius);
  HRESULT GetEllipseData(double center[2], double axis[2], double& ratio);

protected:
  ZolCurveObject(const ZolCurveObject& other) : ZolFeatureObject(other), _curve(other._curve) {}
  ZolFeatureObject* CreateCopy() const override { return new ZolCurveObject(*this); }

private:
  ZolShared<ZolPlaneCurve> _curve;  // never changed, so that copies and undo share it
};

/** A point that the user has drawn, or that bounds drawn curves. */
class ZolSketchPoint : public ZolPointObject {
  ZOL_CLASS(ZolSketchPoint);

public:
  /** `isEnd`: made with a curve, to bound it. */
  explicit ZolSketchPoint(const ZolMathPoint2D& place, bool isEnd = false)
      : ZolPointObject(place), _isEnd(isEnd)
  {}
  bool IsEnd() const { return _isEnd; }
  /** The curves that end here, in the order in which they were connected. */
  std::vector<ZolSketchCurve*> GetCurves() const;

  int GetMode() const { return _mode; }
  HRESULT SetMode(int mode) { return Assign(_mode, mode), S_OK; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolSketchPoint(*this); }

private:
  const bool _isEnd;
  int _mode = 0;  // ZolI2DProperties::Mode
};

/** A curve that the user has drawn. An open one is bounded by two sketch points, which go with the last curve that ends
 * at them. */
class ZolSketchCurve : public ZolCurveObject {
  ZOL_CLASS(ZolSketchCurve);

public:
  explicit ZolSketchCurve(std::unique_ptr<ZolPlaneCurve> curve) : ZolCurveObject(std::move(curve)) {}
  void Bound(ZolSketchPoint* start, ZolSketchPoint* end);
  bool EndsAt(const ZolSketchPoint* point) const { return point && (point == _start || point == _end); }

  void Delete() override;
  void OnTargetDeleted(ZolFeatureObject* target) override;

  ZolBaseUnknown* GetStartPoint();
  ZolBaseUnknown* GetEndPoint();
  HRESULT SetStartPoint(ZolI2DPoint* point) { return Connect(_start, point); }
  HRESULT SetEndPoint(ZolI2DPoint* point) { return Connect(_end, point); }
  HRESULT SetLineData(const double origin[2], const double direction[2]);
  int GetMode() const { return _mode; }
  HRESULT SetMode(int mode) { return Assign(_mode, mode), S_OK; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolSketchCurve(*this); }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

private:
  HRESULT Connect(ZolSketchPoint*& end, ZolI2DPoint* point);

  ZolSketchPoint* _start = nullptr;
  ZolSketchPoint* _end = nullptr;
  int _mode = 0;  // ZolI2DProperties::Mode
};
