#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIDuiGeoLocationOverload);

/** Offered by a product that has its place on earth. */
class ZolIDuiGeoLocationOverload : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiGeoLocationOverload);

public:
  /** In place, from the coordinates of the product, in millimetres, to those on earth. `context` is where it is edited. */
  virtual HRESULT ConvertPoint(PLMIOmbVirtualObjectDescriptor* context, double point[3]) = 0;
  virtual HRESULT GetAxisNames(ZolUnicodeString& first, ZolUnicodeString& second,
                               ZolUnicodeString& third) = 0;
};

template <class T>
struct TieZolIDuiGeoLocationOverload : ZolTie<ZolIDuiGeoLocationOverload, T> {
  using ZolTie<ZolIDuiGeoLocationOverload, T>::ZolTie;
  HRESULT ConvertPoint(PLMIOmbVirtualObjectDescriptor* context, double point[3]) override
  {
    return this->Target()->ConvertPoint(context, point);
  }
  HRESULT GetAxisNames(ZolUnicodeString& first, ZolUnicodeString& second, ZolUnicodeString& third) override
  {
    return this->Target()->GetAxisNames(first, second, third);
  }
};
