#pragma once
#include "ZolDrwMemDialog.h"

ZOL_FORWARD(ZolISpecObject);

/** Base of the classic dialogs for the short texts of datums. Whoever makes one builds it for a job, gives it the datum, and
 * shows it. Each key is written into the datum at once. */
class Zol2DTextDialogWindow : public ZolDrwMemDialog {
public:
  enum PanelType : int {
    NoPanel = -1,
    DatumFeatureCreation = 0,
    DatumFeatureModification = 1,
    DatumTargetCreation = 4,
    DatumTargetModification = 5
  };

  Zol2DTextDialogWindow(ZolDialog* father, const ZolString& name, int withReset)
      : ZolDrwMemDialog(father, name, 0x2041000, withReset, "DraftingSession")
  {}

  virtual void SetText(ZolISpecObject* text) = 0;
  virtual void ResetText() {}
  virtual void Build(PanelType type) = 0;
  void Build() override {}

protected:
  /** From the catalog that both dialogs share; the job is such as "DatumFeatureCreation". */
  void SetTitles(const ZolString& job);
  /** Hides the dialog and hands the notification on to its father. */
  void Leave(ZolNotification* notification);
};
