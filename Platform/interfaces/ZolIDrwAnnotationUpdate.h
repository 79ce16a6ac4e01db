/*
 * Reports whether a table is out of date and updates it on request; both methods answer E_NOTIMPL
 * unless overridden.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwAnnotationUpdate);

/** A table that shows what stands elsewhere. */
class ZolIDrwAnnotationUpdate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAnnotationUpdate);

public:
  /* The value 1 is not used, so compare with the names. */
  enum Status : int { UpToDate = 0, ToBeUpdated = 2 };

  virtual HRESULT GetUpdateStatus(int& status) { return E_NOTIMPL; }
  virtual HRESULT Update() { return E_NOTIMPL; }
};
