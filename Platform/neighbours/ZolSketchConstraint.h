#pragma once
#include "ZolFeatureObject.h"
#include "ZolMath2D.h"

class ZolPointObject;

/** Keeps a point on a curve or on another point of its sketch, whenever the sketch is brought up to date. It goes with either
 * of them. */
class ZolSketchConstraint : public ZolFeatureObject {
  ZOL_CLASS(ZolSketchConstraint);

public:
  /** Null as carrier: the point stays at its place. */
  ZolSketchConstraint(ZolPointObject* point, ZolFeatureObject* carrier);

  HRESULT DoUpdate() override;
  void OnTargetDeleted(ZolFeatureObject* target) override;

protected:
  ZolSketchConstraint(const ZolSketchConstraint&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolSketchConstraint(*this); }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

private:
  ZolPointObject* _point;
  ZolFeatureObject* _carrier;
};
