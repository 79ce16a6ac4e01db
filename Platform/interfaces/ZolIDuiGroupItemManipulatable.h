#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolManipulatorAgent;
class ZolPathElement;
class ZolRep;
ZOL_FORWARD(ZolIDuiGroupItemManipulatable, ZolIQelHandleObservable);

/** One member of a group that is moved as a whole. */
class ZolIDuiGroupItemManipulatable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiGroupItemManipulatable);

public:
  /** Appends the corners, in view coordinates. */
  virtual HRESULT GetItemOutline(ZolPathElement* path, ZolListValZolMathPoint2D& corners) = 0;
  /** Not referenced. The flag says whether a manipulator agent is to show the rep itself. */
  virtual ZolRep* GetItemRep(unsigned char& ownRep) = 0;
  virtual ZolManipulatorAgent* CreateItemManipulator(ZolPathElement* path,
                                                     const ZolIQelHandleObservable_var& observable,
                                                     unsigned char elementMode) = 0;
};

/** Answers nothing. */
class ZolDuiGroupItemManipulatableAdapter : public ZolIDuiGroupItemManipulatable {
public:
  HRESULT GetItemOutline(ZolPathElement*, ZolListValZolMathPoint2D&) override { return E_NOTIMPL; }
  ZolRep* GetItemRep(unsigned char&) override { return nullptr; }
  ZolManipulatorAgent* CreateItemManipulator(ZolPathElement*, const ZolIQelHandleObservable_var&,
                                             unsigned char) override
  {
    return nullptr;
  }
};
