/*
 * Answers whether a straight dimension line is foreshortened, and gives the foreshortened line and
 * its behavior; the tie forwards these queries to its target.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwDimDimensionLineLinear);

/** A straight dimension line, which may be foreshortened. */
class ZolIDrwDimDimensionLineLinear : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimDimensionLineLinear);

public:
  virtual int IsForeshortened() = 0;
  /* Typed as the base, so a caller must ask it for the interface needed. */
  virtual HRESULT GetForeshortenedLine(ZolBaseUnknown_var& line) = 0;
  /** 2: the free end has a handle; 1: it has none. */
  virtual HRESULT GetForeshortenedBehavior(int& behavior) = 0;
};

/* When a signature above changes, `override` makes a tie left behind fail to compile. */
template <class T>
struct TieZolIDrwDimDimensionLineLinear : ZolTie<ZolIDrwDimDimensionLineLinear, T> {
  using ZolTie<ZolIDrwDimDimensionLineLinear, T>::ZolTie;
  int IsForeshortened() override { return this->Target()->IsForeshortened(); }
  HRESULT GetForeshortenedLine(ZolBaseUnknown_var& line) override
  {
    return this->Target()->GetForeshortenedLine(line);
  }
  HRESULT GetForeshortenedBehavior(int& behavior) override
  {
    return this->Target()->GetForeshortenedBehavior(behavior);
  }
};
