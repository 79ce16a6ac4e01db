#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolMathTransformation2D;
ZOL_FORWARD(ZolIDuiGroupManipulatable);

/** A group that is moved as a whole, such as a dimension system. */
class ZolIDuiGroupManipulatable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiGroupManipulatable);

public:
  virtual HRESULT GetGroupElements(ZolListValZolBaseUnknown_var& elements) = 0;
  /** In the father view's coordinates. 0: the point has a handle; 1: it has none. */
  virtual HRESULT GetGroupOrigin(ZolMathPoint2D& origin) = 0;
  /** In view coordinates. */
  virtual HRESULT MoveGroup(const ZolMathTransformation2D& move) = 0;
};

/** Answers nothing. */
class ZolDuiGroupManipulatableAdapter : public ZolIDuiGroupManipulatable {
public:
  HRESULT GetGroupElements(ZolListValZolBaseUnknown_var&) override { return E_NOTIMPL; }
  HRESULT GetGroupOrigin(ZolMathPoint2D&) override { return E_NOTIMPL; }
  HRESULT MoveGroup(const ZolMathTransformation2D&) override { return E_NOTIMPL; }
};
