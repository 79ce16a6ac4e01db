#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIProgressTaskUI);

/** The panel that shows how far a task has come. */
class ZolIProgressTaskUI : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIProgressTaskUI);

public:
  virtual HRESULT SetRange(int first, int last) = 0;
  virtual HRESULT SetProgress(int position) = 0;
  virtual HRESULT SetComment(const ZolUnicodeString& comment) = 0;
  /** 1 once the user has interrupted the task. */
  virtual HRESULT IsInterrupted(int& flag) = 0;
};
