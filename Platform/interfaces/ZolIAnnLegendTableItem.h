#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIAnnLegendTableItem);

/** What legend tables list: it carries the text that stands there beside its picture. */
class ZolIAnnLegendTableItem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnLegendTableItem);

public:
  virtual HRESULT GetLegend(ZolUnicodeString& legend) = 0;
  virtual HRESULT SetLegend(const ZolUnicodeString& legend) = 0;
};

template <class T>
struct TieZolIAnnLegendTableItem : ZolTie<ZolIAnnLegendTableItem, T> {
  using ZolTie<ZolIAnnLegendTableItem, T>::ZolTie;
  HRESULT GetLegend(ZolUnicodeString& legend) override { return this->Target()->GetLegend(legend); }
  HRESULT SetLegend(const ZolUnicodeString& legend) override { return this->Target()->SetLegend(legend); }
};
