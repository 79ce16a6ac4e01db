#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIUpgrade, ZolIUpgradeDrwUpdate);

/** What upgrades of one run share: nothing yet. */
class ZolViewUpgradeContext {};

/** Brings an object of an earlier release to the present one. */
class ZolIUpgrade : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIUpgrade);

public:
  virtual HRESULT Upgrade(ZolViewUpgradeContext& context) = 0;
};

template <class T>
struct TieZolIUpgrade : ZolTie<ZolIUpgrade, T> {
  using ZolTie<ZolIUpgrade, T>::ZolTie;
  HRESULT Upgrade(ZolViewUpgradeContext& context) override { return this->Target()->Upgrade(context); }
};

/** The same for what a view shows, its geometry left alone. */
class ZolIUpgradeDrwUpdate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIUpgradeDrwUpdate);

public:
  virtual HRESULT UpdateDrawing() = 0;
};

template <class T>
struct TieZolIUpgradeDrwUpdate : ZolTie<ZolIUpgradeDrwUpdate, T> {
  using ZolTie<ZolIUpgradeDrwUpdate, T>::ZolTie;
  HRESULT UpdateDrawing() override { return this->Target()->UpdateDrawing(); }
};
