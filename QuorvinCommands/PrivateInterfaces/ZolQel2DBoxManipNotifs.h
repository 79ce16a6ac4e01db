#pragma once
// What a box manipulator agent tells its command.

#include "ZolI2DBoxManipulatable.h"
#include "ZolMath2D.h"
#include "ZolNotification.h"

/** The state of a drag. Sides and control points tell only of its begin and end. */
class ZolQel2DBoxManipAgentNotification : public ZolNotification {
  ZOL_CLASS(ZolQel2DBoxManipAgentNotification);

public:
  enum ManipulateState : int { StateBegin, StateManipulate, StateEnd };

  ZolQel2DBoxManipAgentNotification(ManipulateState state, ZolI2DBoxManipulatable::Manipulation kind,
                                    const ZolMathTransformation2D& transformation)
      : ZolNotification(-1), state(state), kind(kind), transformation(transformation)
  {}

  ManipulateState state;
  ZolI2DBoxManipulatable::Manipulation kind;
  /** Of this step, in the plane of the object; the identity at begin and end. */
  ZolMathTransformation2D transformation;
};

/** A right click on the object or on one of its control points. */
class ZolQel2DBoxManipAgentContextNotification : public ZolNotification {
  ZOL_CLASS(ZolQel2DBoxManipAgentContextNotification);

public:
  enum ContextKind : int { OnObject, OnControlPoint };

  ZolQel2DBoxManipAgentContextNotification() : ZolNotification(-1) {}

  int contextKind = OnObject;
  /** On the object: in sheet coordinates; on a control point: in the plane of the object. */
  ZolMathPoint2D point;
  /** Counted from 1; 0 on the object. */
  int controlPoint = 0;
};

/** The user has finished a drag. */
ZOL_NOTIFICATION(ZolQel2DBoxManipNotif);

/** The handles stand on the box as it is now. */
ZOL_NOTIFICATION(ZolQel2DBoxManipUpdateNotif);
