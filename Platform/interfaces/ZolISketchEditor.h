#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISketchEditor);

/** Brackets the creation of sketch geometry in a view. */
class ZolISketchEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISketchEditor);

public:
  /** 1 between OpenEdition and CloseEdition. */
  virtual int IsEditionOpen() = 0;
  /** Fails for an open sketch: callers ask first. */
  virtual HRESULT OpenEdition(int mode) = 0;
  /** Brings the sketch up to date. */
  virtual HRESULT CloseEdition(int first, int second) = 0;
  virtual HRESULT Update() = 0;
};

template <class T>
struct TieZolISketchEditor : ZolTie<ZolISketchEditor, T> {
  using ZolTie<ZolISketchEditor, T>::ZolTie;
  int IsEditionOpen() override { return this->Target()->IsEditionOpen(); }
  HRESULT OpenEdition(int mode) override { return this->Target()->OpenEdition(mode); }
  HRESULT CloseEdition(int first, int second) override { return this->Target()->CloseEdition(first, second); }
  HRESULT Update() override { return this->Target()->Update(); }
};
