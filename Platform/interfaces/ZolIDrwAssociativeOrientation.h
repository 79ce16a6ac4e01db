#pragma once
#include "ZolAssModes.h"
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwAssociativeOrientation);

/** The link by which an annotation, or the end of a leader, keeps its direction to an element. */
class ZolIDrwAssociativeOrientation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAssociativeOrientation);

public:
  virtual HRESULT GetElement(ZolBaseUnknown_var& element) { return E_NOTIMPL; }
  virtual ZolAssProjectingMode GetProjectingMode() { return ZolAssOnElement; }
  virtual HRESULT Update() { return E_NOTIMPL; }
  /** The element's tangent, then its normal; the caller deletes points and directions. */
  virtual HRESULT GetDirections(ZolListPtrZolMathPoint2D& points, ZolListPtrZolMathDirection2D& directions)
  {
    return E_NOTIMPL;
  }
  /** 0: up to date. */
  virtual int GetState() { return 0; }
};

template <class T>
struct TieZolIDrwAssociativeOrientation : ZolTie<ZolIDrwAssociativeOrientation, T> {
  using ZolTie<ZolIDrwAssociativeOrientation, T>::ZolTie;
  HRESULT GetElement(ZolBaseUnknown_var& element) override { return this->Target()->GetElement(element); }
  ZolAssProjectingMode GetProjectingMode() override { return this->Target()->GetProjectingMode(); }
  HRESULT Update() override { return this->Target()->Update(); }
  HRESULT GetDirections(ZolListPtrZolMathPoint2D& points, ZolListPtrZolMathDirection2D& directions) override
  {
    return this->Target()->GetDirections(points, directions);
  }
  int GetState() override { return this->Target()->GetState(); }
};
