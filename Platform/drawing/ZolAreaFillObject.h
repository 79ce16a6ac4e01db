#pragma once
#include "ZolAreaLoops.h"
#include "ZolFeatureObject.h"
#include "ZolList.h"

class ZolPatternObject;
ZOL_FORWARD(ZolIDrwPattern);

/** A filled area of a view. Bounded by geometry it follows that with each update; when the geometry does not close any more,
 * it stays as it was. */
class ZolAreaFillObject : public ZolFeatureObject {
  ZOL_CLASS(ZolAreaFillObject);

public:
  explicit ZolAreaFillObject(const ZolArea& area);

  const ZolArea& GetArea() const { return _area; }
  /** Its pattern is measured from here, so that those of neighbours go together. */
  const ZolMathPoint2D& GetOrigin() const { return _origin; }
  const ZolMathPoint2D& GetInnerPoint() const { return _inside; }
  /** The geometry that bounds the area, which may be none, and a point inside. */
  void SetArea(const ZolArea& area, const ZolMathPoint2D& inside,
               const std::vector<ZolFeatureObject*>& supports);

  /** Null without one. Not referenced. */
  ZolPatternObject* GetPattern() const;
  /** A pattern that another area has already is copied. */
  HRESULT SetPattern(const ZolIDrwPattern_var& pattern);
  HRESULT AddProfile(const ZolListValZolMathPoint2D& loop);
  int GetMode();
  HRESULT GetView(ZolIView_var& view);
  HRESULT BuildPathFromView(ZolPathElement* path);

  void Transform(const ZolMathTransformation2D& similarity) override;
  HRESULT DoUpdate() override;
  void OnTargetUpdated() override { UpdateState(); }
  void LetGo(ZolFeatureObject*) override { SetArea(_area, _inside, {}); }

protected:
  ZolAreaFillObject(const ZolAreaFillObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolAreaFillObject(*this); }

private:
  ZolArea _area;
  ZolMathPoint2D _inside;
  ZolMathPoint2D _origin;
};
