#pragma once
#include "ZolQelMemCtl.h"

class ZolQelWeldingSymbolVID;
class ZolVidFraDialog;
ZOL_FORWARD(ZolIDftWelding);

/** The declarative window on a welding symbol: its control with OK, Cancel and Reset. */
class ZolQelWeldSymbolPanel : public ZolQelMemCtl {
  ZOL_CLASS(ZolQelWeldSymbolPanel);

public:
  /** The panel in a window of its own, not yet shown. The name is that of the repository of its remembered values. */
  static ZolVidFraDialog* CreatePanel(ZolCommand* father, const ZolString& name);
  ZolQelWeldSymbolPanel(ZolQelWeldingSymbolVID* control, const ZolString& name);

  /** Shows this welding, which the user then changes directly. */
  void Build(const ZolIDftWelding_var& welding);
  /** Shows the values that it has now. */
  void Refresh();
  /** A file chooser that is still open goes. */
  void EndImport();

private:
  void ResetWidgets() override;
  void RestoreValues() override;
  void StoreValues() override;
  /** Null, after a failed check, without one. */
  ZolQelWeldingSymbolVID* GetControl();
};
