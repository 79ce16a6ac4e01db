#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISheetViewsObservable, ZolISheetViewsObserver);

/** A sheet that tells observers about its views. They are not owned. */
class ZolISheetViewsObservable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISheetViewsObservable);

public:
  virtual HRESULT AddObserver(ZolISheetViewsObserver* observer) = 0;
  virtual HRESULT RemoveObserver(ZolISheetViewsObserver* observer) = 0;
};

template <class T>
struct TieZolISheetViewsObservable : ZolTie<ZolISheetViewsObservable, T> {
  using ZolTie<ZolISheetViewsObservable, T>::ZolTie;
  HRESULT AddObserver(ZolISheetViewsObserver* observer) override
  {
    return this->Target()->AddObserver(observer);
  }
  HRESULT RemoveObserver(ZolISheetViewsObserver* observer) override
  {
    return this->Target()->RemoveObserver(observer);
  }
};
