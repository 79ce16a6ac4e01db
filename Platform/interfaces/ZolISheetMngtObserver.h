#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISheetMngtObserver, ZolISheetPageManager);

/** The drawing as its page managers observe it. In spite of its name it is the observed side. */
class ZolISheetMngtObserver : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISheetMngtObserver);

public:
  /** Page managers are not owned. */
  virtual HRESULT AddPageManager(ZolISheetPageManager* manager) = 0;
  virtual HRESULT RemovePageManager(ZolISheetPageManager* manager) = 0;
};

template <class T>
struct TieZolISheetMngtObserver : ZolTie<ZolISheetMngtObserver, T> {
  using ZolTie<ZolISheetMngtObserver, T>::ZolTie;
  HRESULT AddPageManager(ZolISheetPageManager* manager) override
  {
    return this->Target()->AddPageManager(manager);
  }
  HRESULT RemovePageManager(ZolISheetPageManager* manager) override
  {
    return this->Target()->RemovePageManager(manager);
  }
};
