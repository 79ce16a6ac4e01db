#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIKVOChangeViewSupportObserver);

/** Hears what has become different in the definition of a layout view, which is the sender. */
class ZolIKVOChangeViewSupportObserver : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIKVOChangeViewSupportObserver);

public:
  virtual HRESULT OnReferenceModified(ZolBaseUnknown* sender) = 0;
  virtual HRESULT OnSupportModified(ZolBaseUnknown* sender) = 0;
  virtual HRESULT OnOriginModified(ZolBaseUnknown* sender) = 0;
  virtual HRESULT OnNormalModified(ZolBaseUnknown* sender) = 0;
  virtual HRESULT OnAngleModified(ZolBaseUnknown* sender) = 0;
  virtual HRESULT OnPrefixModified(ZolBaseUnknown* sender) = 0;
  virtual HRESULT OnScaleOrRatioModified(ZolBaseUnknown* sender) = 0;
};
