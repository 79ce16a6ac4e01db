/*
 * Declares the sketch that owns drawn points and curves and the plane they lie in. Geometry comes
 * in through the creation methods, of which those for curves meet in Add, and is read back with
 * ListGeometry. An edition is opened and closed around changes; closing it solves the constraints
 * and updates the feature.
 */
#pragma once
#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath3D.h"

class ZolPlaneCurve;

/** A view or detail as a sketch: owns the geometry drawn in it, and brackets its edition. */
class ZolSketchObject : public ZolFeatureObject {
  ZOL_CLASS(ZolSketchObject);

public:
  explicit ZolSketchObject(const ZolString& typeName) : ZolFeatureObject(typeName) {}

  // ---- ZolISketchEditor, ZolISketch; their Update is that of the feature
  int IsEditionOpen() { return _isOpen; }
  // Fails while an edition is open, so editions do not nest. The mode has no effect.
  HRESULT OpenEdition(int mode);
  HRESULT CloseEdition(int first, int second);
  // The same bracket under other names: both pairs share one flag, and an edition begun here may
  // be ended by CloseEdition.
  HRESULT BeginEdition(int mode) { return OpenEdition(mode); }
  HRESULT EndEdition(int first, int second) { return CloseEdition(first, second); }
  virtual HRESULT GetPlane(ZolMathPoint& origin, ZolMathVector& first, ZolMathVector& second);
  void SetPlane(const ZolMathPlane& plane) { Assign(_plane, plane); }
  HRESULT ListGeometry(const ZolClassId& iid, ZolListValZolBaseUnknown_var& elements);

  // ---- ZolI2DWFFactory
  ZolBaseUnknown* CreatePoint(const double point[2]);
  ZolBaseUnknown* CreateLine(const double start[2], const double end[2]);
  ZolBaseUnknown* CreateCircle(const double center[2], double radius, double start = 0,
                               double end = 2 * ZolPI);
  ZolBaseUnknown* CreateEllipse(const double center[2], const double direction[2], double radius1,
                                double radius2, double start, double end);
  ZolBaseUnknown* CreatePolyline(int count, const double* coordinates, unsigned char closed);
  ZolBaseUnknown* CreateSpline(const ZolListValZolBaseUnknown_var& points, int option);
  // ---- ZolI2DConstraintFactory
  ZolBaseUnknown* CreateConstraint(int type, ZolBaseUnknown* first, const double point[2],
                                   ZolBaseUnknown* second);

protected:
  // The copy takes the plane but not the open edition: it starts closed.
  ZolSketchObject(const ZolSketchObject& other) : ZolFeatureObject(other), _plane(other._plane) {}
  ZolFeatureObject* CreateCopy() const override { return new ZolSketchObject(*this); }

private:
  // Takes over the curve and returns the sketch curve made from it, which is closed or bounded by
  // two new points.
  ZolBaseUnknown* Add(std::unique_ptr<ZolPlaneCurve> curve);
  /** All constraints hold again. */
  void Solve();

  ZolMathPlane _plane;
  bool _isOpen = false;
};
