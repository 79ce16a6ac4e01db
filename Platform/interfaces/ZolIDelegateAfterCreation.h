#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDelegateAfterCreation);

/** Is given what the user has created in the dialog for new objects. */
class ZolIDelegateAfterCreation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDelegateAfterCreation);

public:
  virtual HRESULT AfterCreation(const ZolListValZolIInstance_var& created) = 0;
  /** The dialog is closed. */
  virtual HRESULT AfterEnd() = 0;
};

template <class T>
struct TieZolIDelegateAfterCreation : ZolTie<ZolIDelegateAfterCreation, T> {
  using ZolTie<ZolIDelegateAfterCreation, T>::ZolTie;
  HRESULT AfterCreation(const ZolListValZolIInstance_var& created) override
  {
    return this->Target()->AfterCreation(created);
  }
  HRESULT AfterEnd() override { return this->Target()->AfterEnd(); }
};
