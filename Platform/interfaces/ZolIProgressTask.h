#pragma once
#include "ZolBaseUnknown.h"

class ZolString;
ZOL_FORWARD(ZolIProgressTask, ZolIProgressTaskUI);

/** Something that takes long and shows how far it has come. */
class ZolIProgressTask : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIProgressTask);

public:
  virtual HRESULT Perform(ZolIProgressTaskUI* panel, void* data) { return E_NOTIMPL; }
  /** The catalog with the texts of its panel. */
  virtual HRESULT GetCatalogName(ZolString& name) { return E_NOTIMPL; }
  virtual HRESULT GetIcon(ZolString& name) { return E_NOTIMPL; }
};
