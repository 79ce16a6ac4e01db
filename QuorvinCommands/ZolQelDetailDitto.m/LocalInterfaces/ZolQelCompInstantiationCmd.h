/*
 * Adapts a general instantiation command to drawings by overriding its hooks for the sketch, the
 * scale, the change of sheet and the conversion of points. Constructors are inherited unchanged,
 * and what the hooks must remember between calls lies in the two members at the end.
 */
#pragma once
#include "ZolDscCompInstantiationCmd.h"
#include "ZolISheet.h"
#include "ZolSheetChoice.h"

/** Places dittos of a detail in the current view of a drawing. */
class ZolQelCompInstantiationCmd : public ZolDscCompInstantiationCmd {
  ZOL_CLASS(ZolQelCompInstantiationCmd);
  ZOL_CATALOG(ZolQelCompInstantiationCmd, ZolDscCompInstantiationCmd);

public:
  using ZolDscCompInstantiationCmd::ZolDscCompInstantiationCmd;

  ZolISketch_var GetInstantiationSketch() override;
  ZolPathElementAgent* CreateSheetActivationAgent() override;
  ZolString GetPreferenceRepositoryName() override { return "DraftingSession"; }
  HRESULT AdaptInstanceScale(ZolBaseUnknown* ditto) override;
  unsigned char RestoreCommandSheet() override;
  unsigned char OnSheetActivation(void*) override;
  unsigned char ExposeInstances(void*) override;
  HRESULT GetMultiSheetMode(bool& on) override;
  HRESULT SetMultiSheetMode(bool on) override;
  HRESULT DeleteElement(ZolBaseUnknown* element) override;
  HRESULT ConvertPointToWorkingView(ZolPathElement* path, ZolMathPoint2D& point) override;

private:
  // Takes the agent as well, unlike OnSheetActivation, so it can look at what was picked.
  unsigned char CheckSheetActivation(ZolDialogAgent*, void*);

  ZolSheetChoice _sheetChoice;
  ZolISheet_var _commandSheet;  // on which the next ditto is placed
};
