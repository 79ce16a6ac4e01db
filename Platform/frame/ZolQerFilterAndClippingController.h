#pragma once
#include "ZolFrmWindow.h"
#include "ZolQerWidgetManager.h"

/** Shows in a window what a filter and a clipping leave of the model. */
class ZolQerFilterAndClippingController {
public:
  /** They replace what was applied before. The clipping may be null. */
  static HRESULT ApplyFilterAndClipping(const ZolBaseUnknown_var& filter, const ZolBaseUnknown_var& clipping,
                                        ZolFrmWindow* window,
                                        const ZolQerWidgetManagerInfoFilterAndCutting& info);
  /** Also when nothing is applied. */
  static HRESULT RemoveFilterAndClipping(ZolFrmWindow* window, int);

  // What is applied to a window now; null for nothing.
  static ZolBaseUnknown_var GetFilter(ZolFrmWindow* window);
  static ZolBaseUnknown_var GetClipping(ZolFrmWindow* window);
  /** How often a filter was applied to the window since it had none. */
  static int GetApplyCount(ZolFrmWindow* window);
};
