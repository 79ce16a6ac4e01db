#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDriFilterComponent);

/** What a filter says of the elements that one of its components lists. An attribute may be absent. */
enum ZolDriFilterAttribute : int {
  ZolDriFilterShow = 0,          // 1 shown, 0 hidden
  ZolDriFilterPick = 1,          // 1 pickable
  ZolDriFilterCut = 2,           // 1 cut by sections
  ZolDriFilterColor = 3,         // 0xRRGGBB
  ZolDriFilterAlpha = 4,         // 0 to 255
  ZolDriFilterLowIntensity = 5,  // above 0: pale
};

/** A component of a visualization filter, for who reads it. */
class ZolIDriFilterComponent : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDriFilterComponent);

public:
  /** S_OK only when the attribute is present. */
  virtual HRESULT GetAttribute(int kind, int& value) = 0;
  /** Of the elements that it covers; each is a ZolPathElement. */
  virtual HRESULT GetPaths(ZolListValZolBaseUnknown_var& paths) = 0;
};

template <class T>
struct TieZolIDriFilterComponent : ZolTie<ZolIDriFilterComponent, T> {
  using ZolTie<ZolIDriFilterComponent, T>::ZolTie;
  HRESULT GetAttribute(int kind, int& value) override { return this->Target()->GetAttribute(kind, value); }
  HRESULT GetPaths(ZolListValZolBaseUnknown_var& paths) override { return this->Target()->GetPaths(paths); }
};
