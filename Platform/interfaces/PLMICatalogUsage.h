#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

class ZolFrmEditor;
ZOL_FORWARD(PLMICatalogUsage, PLMIOmbVirtualObjectDescriptor);

/** What can be done with an object that is kept in a catalog. */
class PLMICatalogUsage : public ZolBaseUnknown {
  ZOL_INTERFACE(PLMICatalogUsage);

public:
  /** The entry designates the object. `starts` 0 only finds out whether there is a command for it. */
  virtual HRESULT ExecuteUsage(PLMIOmbVirtualObjectDescriptor* entry, ZolFrmEditor* editor,
                               const ZolString& usage, void* context, int starts, int& hasCommand) = 0;
  virtual HRESULT GetUsages(ZolListValZolString& identifiers, ZolListValZolUnicodeString& labels) = 0;
  /** E_FAIL when the usage is not possible in the editor; the message then tells the user. */
  virtual HRESULT CheckUsage(const ZolString& usage, ZolFrmEditor* editor, void* context,
                             ZolUnicodeString& message) = 0;
  virtual HRESULT GetUsageIcon(const ZolString& usage, ZolString& icon) = 0;
  virtual HRESULT SetCurrentDescription(ZolBaseUnknown* description) = 0;
  virtual HRESULT SetUsageOrigin(int origin) = 0;
};

class PLMECatalogUsageAdapter : public PLMICatalogUsage {
public:
  HRESULT GetUsageIcon(const ZolString&, ZolString&) override { return E_NOTIMPL; }
  HRESULT SetCurrentDescription(ZolBaseUnknown*) override { return E_NOTIMPL; }
  HRESULT SetUsageOrigin(int) override { return E_NOTIMPL; }
};
