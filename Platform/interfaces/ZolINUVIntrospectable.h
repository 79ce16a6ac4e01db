#pragma once
#include "ZolBaseUnknown.h"

class ZolNUVEventArgs;
class ZolString;
ZOL_FORWARD(ZolINUVIntrospectable);

/** Access by name to what an object publishes. Every widget answers it, and many data objects. */
class ZolINUVIntrospectable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolINUVIntrospectable);

public:
  /** The boxed value, or the object itself for object types; null for an unknown or write-only property. */
  virtual ZolBaseUnknown_var GetProperty(const ZolString& name) = 0;
  /** E_FAIL for an unknown or read-only property. A value of another type is ignored. */
  virtual HRESULT SetProperty(const ZolString& name, const ZolBaseUnknown_var& value) = 0;
  /** E_FAIL for an unknown handler. Without arguments it gets plain ones, whose origin is the sender. */
  virtual HRESULT CallHandler(const ZolString& name, ZolBaseUnknown* sender,
                              ZolNUVEventArgs* args = nullptr) = 0;
};
