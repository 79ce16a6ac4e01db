#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolMathVector;
ZOL_FORWARD(ZolISketch);

/** A view or detail as a sketch. */
class ZolISketch : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISketch);

public:
  /** As OpenEdition and CloseEdition of ZolISketchEditor. */
  virtual HRESULT BeginEdition(int mode) = 0;
  virtual HRESULT EndEdition(int first, int second) = 0;
  /** The view's plane in space. */
  virtual HRESULT GetPlane(ZolMathPoint& origin, ZolMathVector& first, ZolMathVector& second) = 0;
  /** Appends the sketch elements that offer the interface, in the order of their creation. */
  virtual HRESULT ListGeometry(const ZolClassId& iid, ZolListValZolBaseUnknown_var& elements) = 0;
  virtual HRESULT Update() = 0;
};

template <class T>
struct TieZolISketch : ZolTie<ZolISketch, T> {
  using ZolTie<ZolISketch, T>::ZolTie;
  HRESULT BeginEdition(int mode) override { return this->Target()->BeginEdition(mode); }
  HRESULT EndEdition(int first, int second) override { return this->Target()->EndEdition(first, second); }
  HRESULT GetPlane(ZolMathPoint& origin, ZolMathVector& first, ZolMathVector& second) override
  {
    return this->Target()->GetPlane(origin, first, second);
  }
  HRESULT ListGeometry(const ZolClassId& iid, ZolListValZolBaseUnknown_var& elements) override
  {
    return this->Target()->ListGeometry(iid, elements);
  }
  HRESULT Update() override { return this->Target()->Update(); }
};
