#pragma once
#include "ZolIDrwThread.h"
#include "ZolString.h"

class ZolDrwThreadServices {
public:
  /** A part of a thread by its name: "ThreadCircle", which the thread draws beside its bore. Fails for others, and when the
   * element on which the thread stands is gone. */
  static HRESULT GetPathObject(const ZolIDrwThread_var& thread, const ZolString& name,
                               ZolBaseUnknown_var& part)
  {
    ZOL_CHECK_HANDLER(thread, return E_INVALIDARG);
    ZolListValZolBaseUnknown_var elements;
    if (name != "ThreadCircle" || FAILED(thread->GetLinkedElements(elements)) || !elements.Size())
      return E_FAIL;
    part = thread;
    return S_OK;
  }
};
