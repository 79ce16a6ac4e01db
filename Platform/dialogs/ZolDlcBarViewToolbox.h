#pragma once
#include "ZolList.h"
#include "ZolString.h"

class ZolBarView;

class ZolDlcBarViewToolbox {
public:
  /** A shown bar with these items and groups, anchored at the point; one reference for the caller. */
  static ZolBarView* CreateBarView(const ZolString& name, const ZolListValZolBaseUnknown_var& components,
                                   float x, float y, float z);
  /** With 0 no bar can be made, as on a host without them. */
  static void SetAvailable(int on);
};
