/*
 * Sets and reads two independent display settings of a chamfer dimension, both passed as plain int
 * codes. All four methods are pure, so a class cannot leave one out, and the tie forwards them
 * unchanged.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftDimChamfer);

/** How a chamfer dimension shows its value and its line. */
class ZolIDftDimChamfer : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftDimChamfer);

public:
  /** 1 length, 2 length × length, 3 length × angle, 4 angle × length. */
  virtual HRESULT SetValueFormat(int format) = 0;
  virtual HRESULT GetValueFormat(int& format) = 0;
  /** 2 one symbol, 3 two. */
  virtual HRESULT SetRepresentation(int representation) = 0;
  /* Gives a code and not a count of symbols: 2 stands for one symbol and 3 for two. */
  virtual HRESULT GetRepresentation(int& representation) = 0;
};

template <class T>
struct TieZolIDftDimChamfer : ZolTie<ZolIDftDimChamfer, T> {
  using ZolTie<ZolIDftDimChamfer, T>::ZolTie;
  HRESULT SetValueFormat(int format) override { return this->Target()->SetValueFormat(format); }
  HRESULT GetValueFormat(int& format) override { return this->Target()->GetValueFormat(format); }
  HRESULT SetRepresentation(int representation) override
  {
    return this->Target()->SetRepresentation(representation);
  }
  HRESULT GetRepresentation(int& representation) override
  {
    return this->Target()->GetRepresentation(representation);
  }
};
