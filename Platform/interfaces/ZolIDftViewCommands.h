#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDftViewCommands);

/** The editor of a view. */
class ZolIDftViewCommands : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftViewCommands);

public:
  /** The view and its sheet become current. */
  virtual HRESULT Activate() = 0;
  virtual HRESULT Run(const ZolUnicodeString& command) = 0;
};

template <class T>
struct TieZolIDftViewCommands : ZolTie<ZolIDftViewCommands, T> {
  using ZolTie<ZolIDftViewCommands, T>::ZolTie;
  HRESULT Activate() override { return this->Target()->Activate(); }
  HRESULT Run(const ZolUnicodeString& command) override { return this->Target()->Run(command); }
};
