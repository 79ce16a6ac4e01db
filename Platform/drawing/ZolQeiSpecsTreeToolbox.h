#pragma once
#include "ZolBaseUnknown.h"

/** The specification tree beside the drawing. There is none: it is only counted how often it is drawn anew. */
class ZolQeiSpecsTreeToolbox {
public:
  /** The item of an object and all below it. */
  static HRESULT RedrawSpecsTreeFromObjectToLeaf(const ZolBaseUnknown_var& object)
  {
    ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
    ++s_redrawCount;
    return S_OK;
  }
  /** The item of an object alone. */
  static HRESULT RedrawSpecsTreeItem(const ZolBaseUnknown_var& object, bool)
  {
    return RedrawSpecsTreeFromObjectToLeaf(object);
  }
  static int GetRedrawCount() { return s_redrawCount; }

private:
  static inline int s_redrawCount = 0;
};

/** The same under a second name. */
class ZolDfuSpecsTreeToolbox : public ZolQeiSpecsTreeToolbox {};
