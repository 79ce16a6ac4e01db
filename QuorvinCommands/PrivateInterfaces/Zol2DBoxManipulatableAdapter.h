/*
 * Gives every operation of the 2D manipulation interface a default, so that a derived class
 * overrides just the ones its objects support. The begin, end and activate notifications do
 * nothing here.
 */
#pragma once
#include "ZolI2DBoxManipulatable.h"

/** Offers nothing: implementations override what their objects can do. */
class Zol2DBoxManipulatableAdapter : public ZolI2DBoxManipulatable {
public:
  HRESULT Transform(ZolMathTransformation2D& move) override;
  HRESULT MoveControlPoint(const ZolMathTransformation2D& move, int number) override;
  HRESULT ActivateControlPoint(int modifiers, int number) override;
  HRESULT ActivateObjectRep(int modifiers, ZolMathPoint2D& at) override;
  HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT GetControlPoints(ZolListValZolMathPoint2D& points) const override;
  HRESULT GetRotationCenter(ZolMathPoint2D& centre) const override;
  HRESULT GetOrientation(const ZolPathElement* path, double& angle,
                         ZolMathVector2D& direction) const override;
  /** The bottom left corner. */
  HRESULT GetMoveSnappingPoint(ZolMathPoint2D& point) const override;
  /* An HRESULT is no boolean: S_OK is 0 and S_FALSE is 1, so a plain truth test reads the answer
     backwards, and SUCCEEDED accepts both. */
  HRESULT CanScale() const override;
  HRESULT CanRotate() const override;
  HRESULT CanFlip() const override;
  HRESULT CanStretch() const override;
  HRESULT AlwaysScaleOnCenter() const override;
  HRESULT SetData(const ZolBaseUnknown_var& data) override;
  void OnBeginManipulate(Manipulation&) override {}
  void OnEndManipulate() override {}
  void OnActivate() override {}
  /* Null whatever path is given, so callers must check the result unless the derived class
     overrides this. */
  ZolPathElement* GetPathElement(const ZolPathElement*) override { return nullptr; }
};
