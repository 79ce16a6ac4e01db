#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwAnnFrame);

/** Sizes of a frame, in millimetres of the sheet. */
struct ZolDrwFrameDescription {
  double width = 10;
  double height = 10;
  double radius = 5;  // of the circle that fits inside
};

/** The frame drawn around an annotation. */
class ZolIDrwAnnFrame : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAnnFrame);

public:
  /** 0 none, 1 to 21 fitted to the text, 51 to 80 the same shapes with a size of their own. */
  virtual HRESULT GetType(int& type) { return E_NOTIMPL; }
  virtual HRESULT GetDescription(ZolDrwFrameDescription& description) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwAnnFrame : ZolTie<ZolIDrwAnnFrame, T> {
  using ZolTie<ZolIDrwAnnFrame, T>::ZolTie;
  HRESULT GetType(int& type) override { return this->Target()->GetType(type); }
  HRESULT GetDescription(ZolDrwFrameDescription& description) override
  {
    return this->Target()->GetDescription(description);
  }
};
