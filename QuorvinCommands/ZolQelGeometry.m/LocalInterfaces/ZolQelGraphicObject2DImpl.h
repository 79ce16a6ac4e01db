#pragma once
#include "ZolBaseUnknown.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolList.h"
#include "ZolMath2D.h"

/** Base of the transient shapes: they have attributes, and count near points as one. */
class ZolQelGraphicObject2DImpl : public ZolBaseUnknown {
public:
  virtual HRESULT SetGraphicAttributeSet(const ZolGraphicAttributeSet& attributes)
  {
    _attributes = attributes;
    return S_OK;
  }
  virtual HRESULT SetInvalidGraphicAttributeSet(const ZolGraphicAttributeSet&) { return E_NOTIMPL; }
  virtual HRESULT GetGraphicAttributeSet(ZolGraphicAttributeSet& attributes)
  {
    attributes = _attributes;
    return S_OK;
  }

protected:
  explicit ZolQelGraphicObject2DImpl(double tolerance) : _tolerance(tolerance) {}
  /** Whether all are farther from each other than the tolerance. */
  bool AreApart(const ZolListValZolMathPoint2D& points) const;

  const double _tolerance;

private:
  ZolGraphicAttributeSet _attributes;
};
