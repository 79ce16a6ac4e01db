/*
 * Reads and writes the label of a datum feature as a string, with the tie forwarding both calls to
 * the implementing class.
 */
#pragma once
#include "ZolBaseUnknown.h"

/* A forward declaration is enough because the label passes only by reference; code that works with
   the string itself needs its full header. */
class ZolUnicodeString;
ZOL_FORWARD(ZolIDftDatumFeature);

/** A datum feature; its label is the string of the text. */
class ZolIDftDatumFeature : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftDatumFeature);

public:
  virtual HRESULT GetLabel(ZolUnicodeString& label) { return E_NOTIMPL; }
  virtual HRESULT SetLabel(const ZolUnicodeString& label) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDftDatumFeature : ZolTie<ZolIDftDatumFeature, T> {
  using ZolTie<ZolIDftDatumFeature, T>::ZolTie;
  HRESULT GetLabel(ZolUnicodeString& label) override { return this->Target()->GetLabel(label); }
  HRESULT SetLabel(const ZolUnicodeString& label) override { return this->Target()->SetLabel(label); }
};
