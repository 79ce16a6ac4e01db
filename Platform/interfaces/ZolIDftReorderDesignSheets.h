#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDftReorderDesignSheets);

/** The sheets of a drawing in tree order, detail sheets left out. */
class ZolIDftReorderDesignSheets : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftReorderDesignSheets);

public:
  virtual HRESULT GetDesignSheets(ZolListValZolISpecObject_var& sheets) = 0;
};

template <class T>
struct TieZolIDftReorderDesignSheets : ZolTie<ZolIDftReorderDesignSheets, T> {
  using ZolTie<ZolIDftReorderDesignSheets, T>::ZolTie;
  HRESULT GetDesignSheets(ZolListValZolISpecObject_var& sheets) override
  {
    return this->Target()->GetDesignSheets(sheets);
  }
};
