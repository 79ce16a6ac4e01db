#pragma once
#include "ZolIVisProperties.h"

/** Writes a graphic property of a model object and sends the event. */
class ZolDftVisPropertiesToolbox {
public:
  /** Pick 0: cannot be picked, 1: can. */
  static HRESULT SetPickMode(ZolBaseUnknown* object, int pick, int dispatch);
  static HRESULT SetShowMode(ZolBaseUnknown* object, ZolShowAttribut show, int dispatch);
  static HRESULT GetShowMode(ZolBaseUnknown* object, ZolShowAttribut& show);
};
