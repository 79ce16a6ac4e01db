#pragma once
#include "ZolDrwHandleAnchor.h"
#include "ZolPathElement.h"

class Zol2DRep;
ZOL_FORWARD(ZolI2DBoxManipulatable);

/**
 * What a command gives to a box manipulator to have handles and cursors of its own: derived classes override what they
 * change, and all the rest stays as the manipulator has it.
 */
class ZolQel2DBoxHandleRepresentation : public ZolBaseUnknown {
public:
  /** Shown in place of the manipulator's own drawing of the element; null for that one. */
  virtual Zol2DRep* GetAdditionalElementRep() { return nullptr; }
  /** The inside of the box by which the element is moved. */
  virtual Zol2DRep* GetMoveFillHdlRep() { return nullptr; }

  // Each getter counts only when the question before it is answered with yes. The manipulator asks for the last cursor alone:
  // corner and side handles of another look come from a ZolQel2DBoxHandleFactory.

  virtual unsigned char WithScaleHdlRep() { return 0; }
  virtual Zol2DRep* GetScaleHdlRep(ZolDrwHandleAnchor anchor) { return nullptr; }
  virtual unsigned char WithStretchHdlRep() { return 0; }
  virtual Zol2DRep* GetStretchHdlRep(ZolDrwHandleAnchor anchor) { return nullptr; }
  virtual unsigned char WithScaleHdlCursor() { return 0; }
  virtual unsigned int GetScaleHdlCursor(ZolDrwHandleAnchor anchor, double) { return 0; }
  virtual unsigned char WithStretchHdlCursor() { return 0; }
  virtual unsigned int GetStretchHdlCursor(ZolDrwHandleAnchor anchor, double) { return 0; }
  virtual unsigned char WithScaleAndStretchHdlMoveCursor() { return 0; }
  virtual unsigned int GetScaleAndStretchHdlMoveCursor() { return 0; }

protected:
  /** The path of the object may be null. */
  ZolQel2DBoxHandleRepresentation(const ZolI2DBoxManipulatable_var& object, const ZolPathElement* path);

  const ZolI2DBoxManipulatable_var _object;
  ZolVar<ZolPathElement> _path;  // a copy
};
