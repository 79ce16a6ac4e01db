/*
 * Declares a rectangle that holds the geometry and a box that manipulates it, for tests that need
 * something simple to drag. The box keeps no copy of the geometry but reads and changes the
 * rectangle. Its public fields work both ways: a test sets the answers beforehand and reads the
 * counters afterwards.
 */
#pragma once
#include "ZolFeatureObject.h"
#include "ZolMath2D.h"
#include "ZolQel2DBoxManipulatableProxy.h"

/** A filled rectangle of a view. Undo restores it. */
class TestRectangle : public ZolFeatureObject {
  ZOL_CLASS(TestRectangle);

public:
  TestRectangle(const ZolMathPoint2D& corner, const ZolMathVector2D& width, const ZolMathVector2D& height)
      : ZolFeatureObject("TestRectangle"), corner(corner), width(width), height(height)
  {}
  void Transform(const ZolMathTransformation2D& map) override;

  ZolMathPoint2D corner;
  // Vectors rather than lengths, so that a turned or slanted box can be expressed as well. The
  // corner opposite to `corner` is corner + width + height.
  ZolMathVector2D width, height;
};

/** Offers the rectangle as a box that the user moves, scales, stretches and turns, but does not mirror. */
class TestBox : public ZolQel2DBoxManipulatableProxy {
  ZOL_CLASS(TestBox);

public:
  explicit TestBox(TestRectangle* rectangle, ZolPathElement* path = nullptr, unsigned char withFrame = 0);

  // These four return fields, so a test can change an ability at any time without deriving a
  // class.
  HRESULT CanScale() const override { return canScale; }
  HRESULT CanStretch() const override { return canStretch; }
  HRESULT CanRotate() const override { return canRotate; }
  HRESULT CanFlip() const override { return canFlip; }
  HRESULT AlwaysScaleOnCenter() const override { return S_FALSE; }
  HRESULT GetControlPoints(ZolListValZolMathPoint2D& points) const override;
  HRESULT MoveControlPoint(const ZolMathTransformation2D& move, int number) override;
  void OnActivate() override { ++activations; }
  ZolPathElement* GetPathElement(const ZolPathElement* path) override;

  HRESULT GetModelBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetModelOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT TransformModel(const ZolMathTransformation2D& move) override;
  HRESULT GetModelRotationCenter(ZolMathPoint2D& centre) const override;
  HRESULT GetModelOrientation(const ZolPathElement* path, double& angle,
                              ZolMathVector2D& direction) const override;
  unsigned char UsePhantom(Manipulation&) override { return usesPhantom; }

  // S_FALSE means no, yet SUCCEEDED accepts it as a success code; only a comparison with S_OK
  // tells the two apart.
  HRESULT canScale = S_OK, canStretch = S_OK, canRotate = S_OK, canFlip = S_FALSE;
  HRESULT answer = S_OK;  // to what moves it, and asks for its centre
  unsigned char usesPhantom = 0;
  // Neither is set back here, so a test that reuses a box has to compare with the earlier count.
  int transformations = 0, activations = 0;

private:
  // A plain pointer that the box does not release; the rectangle must exist as long as the box is
  // used.
  TestRectangle* _rectangle;
};
