#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

/** Services on the clippings of views, each a ZolIWkvClipping. */
class ZolQeuClippingToolbox {
public:
  /** Off leaves a circular or polygonal clipping as it is. */
  static HRESULT SetClippingFrame(const ZolListValZolBaseUnknown_var& clippings, int on);
  static HRESULT SetBackClippingPlane(const ZolListValZolBaseUnknown_var& clippings, int on);
  /** Puts the frame around what was drawn in the view; S_FALSE when that is nothing. */
  static HRESULT ReframeOnViewContent(const ZolBaseUnknown_var& clipping);
  /** Puts the frame around what the view shows of the 3D model; S_FALSE when that is nothing. */
  static HRESULT ReframeOnViewBackground(const ZolBaseUnknown_var& clipping);
};
