#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolMathTransformation2D;
class ZolMathVector2D;
class ZolPathElement;
ZOL_FORWARD(ZolI2DBoxManipulatable);

/**
 * What the box manipulator agent moves, stretches, scales and rotates: an oriented rectangle, given by its bottom left
 * corner and the vectors along its width and height, in the plane of the object. The agent reads the abilities once; all
 * answers but S_OK mean no.
 */
class ZolI2DBoxManipulatable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DBoxManipulatable);

public:
  enum Manipulation : int { ManipMove, ManipStretch, ManipScale, ManipRotate, ManipControlPoint };

  virtual HRESULT Transform(ZolMathTransformation2D& move) = 0;
  /** Control points are counted from 1. */
  virtual HRESULT MoveControlPoint(const ZolMathTransformation2D& move, int number) = 0;
  /** A click. The mask has 1 for Shift, 2 for Control, 4 for Alt. */
  virtual HRESULT ActivateControlPoint(int modifiers, int number) = 0;
  virtual HRESULT ActivateObjectRep(int modifiers, ZolMathPoint2D& at) = 0;

  virtual HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const = 0;
  virtual HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const = 0;
  virtual HRESULT GetControlPoints(ZolListValZolMathPoint2D& points) const = 0;
  virtual HRESULT GetRotationCenter(ZolMathPoint2D& centre) const = 0;
  /** The angle in degrees from the direction that is returned with it. The path is the one of the agent. */
  virtual HRESULT GetOrientation(const ZolPathElement* path, double& angle,
                                 ZolMathVector2D& direction) const = 0;
  /** The point that a move puts on the grid. */
  virtual HRESULT GetMoveSnappingPoint(ZolMathPoint2D& point) const = 0;

  /** By the corners. */
  virtual HRESULT CanScale() const = 0;
  virtual HRESULT CanRotate() const = 0;
  /** Mirrored by a drag beyond the opposite side. */
  virtual HRESULT CanFlip() const = 0;
  /** By one side alone. */
  virtual HRESULT CanStretch() const = 0;
  virtual HRESULT AlwaysScaleOnCenter() const = 0;

  virtual HRESULT SetData(const ZolBaseUnknown_var& data) = 0;

  /** Around every drag. The object may change the kind. */
  virtual void OnBeginManipulate(Manipulation& kind) = 0;
  virtual void OnEndManipulate() = 0;
  /** A click on an object that is only activated. */
  virtual void OnActivate() = 0;

  /** Under which the object is selected, with a reference for the caller. */
  virtual ZolPathElement* GetPathElement(const ZolPathElement* path) = 0;
};
