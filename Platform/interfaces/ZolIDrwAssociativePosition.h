#pragma once
#include "ZolAssModes.h"
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
ZOL_FORWARD(ZolIDrwAssociativePosition);

/** The link by which an annotation, or the free end of a leader, follows an element. */
class ZolIDrwAssociativePosition : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAssociativePosition);

public:
  virtual HRESULT GetElement(ZolBaseUnknown_var& element) { return E_NOTIMPL; }
  /** The second is empty unless one was given. */
  virtual HRESULT GetReferences(ZolBaseUnknown_var& first, ZolBaseUnknown_var& second) { return E_NOTIMPL; }
  virtual HRESULT SetSecondReference(ZolBaseUnknown* element) { return E_NOTIMPL; }
  virtual HRESULT SetElement(ZolBaseUnknown* element, const ZolMathPoint2D& point) { return E_NOTIMPL; }
  virtual ZolAssProjectingMode GetProjectingMode() { return ZolAssOnElement; }
  virtual HRESULT SetProjectingMode(ZolAssProjectingMode mode) { return E_NOTIMPL; }
  /** 1 associative, 2 rigid: the offset to the element is kept; 0 associative, on roughness symbols. */
  virtual HRESULT GetLinkMode(int& mode) { return E_NOTIMPL; }
  virtual HRESULT SetLinkMode(int mode) { return E_NOTIMPL; }
  virtual HRESULT SetPositioningBehavior(ZolAssPositioningBehavior behavior) { return E_NOTIMPL; }
  /** Records anew where the point stands to the element; on a curve it comes to lie on it. */
  virtual HRESULT SetPosition(const ZolMathPoint2D& point, int mode = 0) { return E_NOTIMPL; }
  virtual HRESULT Update() { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwAssociativePosition : ZolTie<ZolIDrwAssociativePosition, T> {
  using ZolTie<ZolIDrwAssociativePosition, T>::ZolTie;
  HRESULT GetElement(ZolBaseUnknown_var& element) override { return this->Target()->GetElement(element); }
  HRESULT GetReferences(ZolBaseUnknown_var& first, ZolBaseUnknown_var& second) override
  {
    return this->Target()->GetReferences(first, second);
  }
  HRESULT SetSecondReference(ZolBaseUnknown* element) override
  {
    return this->Target()->SetSecondReference(element);
  }
  HRESULT SetElement(ZolBaseUnknown* element, const ZolMathPoint2D& point) override
  {
    return this->Target()->SetElement(element, point);
  }
  ZolAssProjectingMode GetProjectingMode() override { return this->Target()->GetProjectingMode(); }
  HRESULT SetProjectingMode(ZolAssProjectingMode mode) override
  {
    return this->Target()->SetProjectingMode(mode);
  }
  HRESULT GetLinkMode(int& mode) override { return this->Target()->GetLinkMode(mode); }
  HRESULT SetLinkMode(int mode) override { return this->Target()->SetLinkMode(mode); }
  HRESULT SetPositioningBehavior(ZolAssPositioningBehavior behavior) override
  {
    return this->Target()->SetPositioningBehavior(behavior);
  }
  HRESULT SetPosition(const ZolMathPoint2D& point, int mode) override
  {
    return this->Target()->SetPosition(point, mode);
  }
  HRESULT Update() override { return this->Target()->Update(); }
};
