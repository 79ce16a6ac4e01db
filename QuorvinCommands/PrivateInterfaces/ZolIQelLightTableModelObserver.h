/*
 * Tells an observer that the size or the anchor point of a table has changed, with a tie that
 * hands both calls to a class T.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelLightTableModelObserver);

/** Hears of changes of the table under creation. */
class ZolIQelLightTableModelObserver : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelLightTableModelObserver, 0xB76BF76BF1FD47BD, 0xACCFE9C64A6B4AE8);

public:
  /* Neither call carries a value, so an observer that needs the new one must get it elsewhere. */
  virtual HRESULT OnTableDimensionChange() = 0;
  virtual HRESULT OnTableAnchorPointChange() = 0;
};

template <class T>
struct TieZolIQelLightTableModelObserver : ZolTie<ZolIQelLightTableModelObserver, T> {
  using ZolTie<ZolIQelLightTableModelObserver, T>::ZolTie;
  HRESULT OnTableDimensionChange() override { return this->Target()->OnTableDimensionChange(); }
  HRESULT OnTableAnchorPointChange() override { return this->Target()->OnTableAnchorPointChange(); }
};
