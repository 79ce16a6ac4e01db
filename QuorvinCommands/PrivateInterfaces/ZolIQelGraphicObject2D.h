#pragma once
#include "ZolBaseUnknown.h"

class ZolGraphicAttributeSet;
ZOL_FORWARD(ZolIQelGraphicObject2D);

/** How a transient shape is drawn. */
class ZolIQelGraphicObject2D : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelGraphicObject2D, 0xE7E73FC6FE444D68, 0xB977F5D113BFA395);

public:
  virtual HRESULT SetGraphicAttributeSet(const ZolGraphicAttributeSet& attributes) = 0;
  /** For shapes that can be invalid. */
  virtual HRESULT SetInvalidGraphicAttributeSet(const ZolGraphicAttributeSet& attributes) = 0;
  /** Those in which the shape is drawn now; anything but S_OK when they are those of an invalid shape. */
  virtual HRESULT GetGraphicAttributeSet(ZolGraphicAttributeSet& attributes) = 0;
};

template <class T>
struct TieZolIQelGraphicObject2D : ZolTie<ZolIQelGraphicObject2D, T> {
  using ZolTie<ZolIQelGraphicObject2D, T>::ZolTie;
  HRESULT SetGraphicAttributeSet(const ZolGraphicAttributeSet& attributes) override
  {
    return this->Target()->SetGraphicAttributeSet(attributes);
  }
  HRESULT SetInvalidGraphicAttributeSet(const ZolGraphicAttributeSet& attributes) override
  {
    return this->Target()->SetInvalidGraphicAttributeSet(attributes);
  }
  HRESULT GetGraphicAttributeSet(ZolGraphicAttributeSet& attributes) override
  {
    return this->Target()->GetGraphicAttributeSet(attributes);
  }
};
