#pragma once
#include "ZolAreaLoops.h"
#include "ZolFeatureObject.h"
#include "ZolList.h"

class ZolPatternObject;
ZOL_FORWARD(ZolIDrwPattern);

/** A filled area of a view. */
class ZolAreaFillObject : public ZolFeatureObject {
  ZOL_CLASS(ZolAreaFillObject);

public:
  /** The support, which may be null, is the geometry that bounds the area. */
  ZolAreaFillObject(const std::vector<ZolAreaLoop>& loops, ZolFeatureObject* support);

  const std::vector<ZolAreaLoop>& GetLoops() const { return _loops; }
  /** Null without one. Not referenced. */
  ZolPatternObject* GetPattern() const;
  /** A pattern that another area has already is copied. */
  HRESULT SetPattern(const ZolIDrwPattern_var& pattern);
  HRESULT AddProfile(const ZolListValZolMathPoint2D& loop);
  void Transform(const ZolMathTransformation2D& similarity) override;
  int GetMode();
  HRESULT GetView(ZolIView_var& view);
  HRESULT BuildPathFromView(ZolPathElement* path);

protected:
  ZolAreaFillObject(const ZolAreaFillObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolAreaFillObject(*this); }

private:
  std::vector<ZolAreaLoop> _loops;
};
