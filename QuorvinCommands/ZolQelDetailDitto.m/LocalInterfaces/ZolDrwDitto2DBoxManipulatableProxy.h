#pragma once
#include <optional>

#include "ZolI2DDitto.h"
#include "ZolQel2DBoxManipulatableProxy.h"

/**
 * Lets a ditto be scaled and turned by its box, always about its origin. A scaling is seen at once, a turn on a phantom until
 * the user has released the handle.
 */
class ZolDrwDitto2DBoxManipulatableProxy : public ZolQel2DBoxManipulatableProxy {
  ZOL_CLASS(ZolDrwDitto2DBoxManipulatableProxy);

public:
  ZolDrwDitto2DBoxManipulatableProxy(const ZolI2DDitto_var& ditto, unsigned char withFrame)
      : ZolQel2DBoxManipulatableProxy(nullptr, ditto, withFrame)
  {}

  HRESULT CanScale() const override { return S_OK; }
  HRESULT CanRotate() const override { return S_OK; }
  HRESULT CanFlip() const override { return S_FALSE; }
  HRESULT CanStretch() const override { return S_OK; }
  HRESULT AlwaysScaleOnCenter() const override { return S_OK; }
  /** A scaling comes back as what the whole drag has done to the ditto. */
  HRESULT Transform(ZolMathTransformation2D& move) override;
  void OnBeginManipulate(Manipulation& kind) override;
  void OnEndManipulate() override;

  HRESULT GetModelBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetModelOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  /** Only turns. */
  HRESULT TransformModel(const ZolMathTransformation2D& move) override;
  HRESULT GetModelRotationCenter(ZolMathPoint2D& centre) const override;
  HRESULT GetModelOrientation(const ZolPathElement* path, double& angle,
                              ZolMathVector2D& direction) const override;
  unsigned char UsePhantom(Manipulation& kind) override;

private:
  /** What is shorter is nothing. */
  double GetTolerance() const;
  /** Of the box. A direction in which nothing is shown has a side all the same, so that there is something to take hold of. */
  HRESULT GetHalfSides(ZolMathVector2D& halfWidth, ZolMathVector2D& halfHeight) const;
  /** From the bottom left corner to the top right one. */
  HRESULT GetDiagonal(ZolMathPoint2D& from, ZolMathPoint2D& to) const;

  std::optional<double> _startDiagonal;  // its length, while the ditto is scaled
};
