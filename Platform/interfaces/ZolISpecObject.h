#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

ZOL_FORWARD(ZolISpecObject);

/** Every model object, as a feature of the specification tree. */
class ZolISpecObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISpecObject);

public:
  /** With one reference for the caller; null at the root. */
  virtual ZolISpecObject* GetFather() = 0;
  /** Recomputes what depends on the feature's data; the argument is always empty. May raise a ZolError*. The modify
   * event is the caller's. */
  virtual HRESULT Update(const ZolBaseUnknown_var& domain = ZolBaseUnknown_var()) = 0;
  /** Recomputes the feature and tells that it has changed. */
  virtual HRESULT UpdateState() = 0;
  /** The component name under which extensions are registered. */
  virtual HRESULT GetTypeName(ZolString& type) = 0;
  /** The document's container, with one reference for the caller. */
  virtual ZolBaseUnknown* GetContainer() = 0;
  /** A named object beside the children, with one reference for the caller, or null. */
  virtual ZolISpecObject* GetComponent(const ZolString& name) = 0;
  /** Null clears the name. */
  virtual HRESULT SetComponent(const ZolString& name, ZolISpecObject* component) = 0;
};
