#pragma once
#include "ZolVidFraDialog.h"

class ZolQelSplitTableVID;

/**
 * The window in which the user says how a table is split, hidden at first. OK remembers the options; however he leaves it, it
 * hides, and what he has chosen counts.
 */
class ZolSplitOptionsWindow : public ZolVidFraDialog {
public:
  /** The style is that of ZolTableSplitChoice; the options are remembered in the repository. */
  ZolSplitOptionsWindow(ZolCommand* father, const ZolString& name, unsigned style,
                        const ZolString& repositoryName);
  ZolQelSplitTableVID* GetPanel() const;

private:
  void OnAccept(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnLeave(ZolBaseUnknown*, ZolNUVEventArgs*) { SetVisibleFlag(0); }
};
