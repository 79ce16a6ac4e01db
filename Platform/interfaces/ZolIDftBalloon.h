/*
 * Lets a caller read the text of a balloon; there is no setter here, and a class that does not
 * override the getter answers E_NOTIMPL.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDftBalloon);

/** A balloon. */
class ZolIDftBalloon : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftBalloon);

public:
  /** The number that it shows. */
  virtual HRESULT GetText(ZolUnicodeString& text) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDftBalloon : ZolTie<ZolIDftBalloon, T> {
  using ZolTie<ZolIDftBalloon, T>::ZolTie;
  HRESULT GetText(ZolUnicodeString& text) override { return this->Target()->GetText(text); }
};
