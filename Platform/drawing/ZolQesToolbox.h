#pragma once
#include "ZolBaseUnknown.h"

class ZolDlgContextualMenu;
class ZolViewer;
ZOL_FORWARD(ZolISheet);

/** Services of the drafting session. */
class ZolQesToolbox {
public:
  /** The 3D background of a view, or of a sheet's views, must be shown anew. */
  static HRESULT UpdateOnBackgroundChange(const ZolBaseUnknown_var& object, int flag);
  /** How often the above was asked for. */
  static int GetBackgroundChangeCount();
  /** Removes and destroys all items. */
  static HRESULT EmptyContextualMenu(ZolDlgContextualMenu* menu);
  /** Null without a window. */
  static ZolViewer* GetViewerFromCurrentWindow();
  /** Black on a light sheet, white on a dark one. */
  static HRESULT GetForegroundColorFromObj(const ZolBaseUnknown_var& object, int& r, int& g, int& b);
};

class ZolDftVisuToolbox {
public:
  /** Components from 0 to 1; status 1 when the sheet has given them. */
  static HRESULT GetSheetBackgroundColor(const ZolISheet_var& sheet, float& r, float& g, float& b,
                                         int& status);
};
