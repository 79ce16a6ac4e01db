#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIAfrCtxBar, ZolIAfrCtxBarManager);

/** Fills the bar beside what is selected. */
class ZolIAfrCtxBar : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAfrCtxBar);

public:
  virtual void FillCtxBar() = 0;
  virtual void FillCtxMenu() = 0;
};

/** The bars beside what is selected. Each is filled by an extension of a late type. */
class ZolIAfrCtxBarManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAfrCtxBarManager);

public:
  /** Empty until it is refreshed. S_FALSE when it is registered already. */
  virtual HRESULT RegisterCtxBar(const ZolString& lateType, const ZolString& context) = 0;
  virtual HRESULT UnregisterCtxBar(const ZolString& lateType, const ZolString& context) = 0;
  /** Has the bars of a context filled anew, of all contexts when it is empty. The numbers are without effect. */
  virtual HRESULT Refresh(const ZolString& context, int changed, int) = 0;
};
