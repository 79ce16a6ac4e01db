#pragma once
#include "ZolBaseUnknown.h"

class ZolGraphicAttributeSet;

/** Visual priorities by the type of what is drawn. */
class ZolQozVisuToolbox {
public:
  /** Writes the priority, and nothing else. */
  static HRESULT SetVisualPriority(int objectType, ZolGraphicAttributeSet& attributes);
  static HRESULT GiveVisualPriority(int objectType, int& priority);
};
