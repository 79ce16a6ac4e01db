#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;

/** Lock and update state of drawing views, and what the user is told of them. */
class ZolDfuDSVToolbox {
public:
  /** 1 locked, 0 not. A null object is the active working view. Flag 1 counts the sheet's lock too. */
  static HRESULT GetLockStatus(const ZolBaseUnknown_var& object, int& status, int flag = 0);
  /** Itself or by its sheet. */
  static bool IsLocked(const ZolBaseUnknown_var& object);
  /** 0 to 6; 1 is up to date; 0, 3 and 6 allow no links to 3D. */
  static HRESULT GetViewUpdateStatus(const ZolBaseUnknown_var& view, int& status);
  static bool AllowsLinksTo3D(const ZolBaseUnknown_var& view);
  /** Tells the user when the view of a path is not up to date. */
  static HRESULT NotifyIfViewIsNotUpToDate(int kind, const ZolPathElement* path, int& upToDate);
  /** Tells the user that the view is locked; does not wait. */
  static void ShowLockPanel(int flag);
};
