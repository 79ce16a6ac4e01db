#pragma once
#include "Zol2DBaseTextCmdExt.h"
#include "ZolSheetChoice.h"

ZOL_FORWARD(ZolIReport);

/**
 * Creates and edits balloons. A new one gets the number behind all others, or the one that a report gives to the picked part.
 * The user picks the report when there are several, perhaps on another sheet. The application derives the command and says
 * which balloons count.
 */
class Zol2DBaseBalloonCmd : public Zol2DBaseTextCmdExt {
  ZOL_CATALOG(Zol2DBaseBalloonCmd, Zol2DBaseTextCmdExt);

public:
  ~Zol2DBaseBalloonCmd() override;

protected:
  Zol2DBaseBalloonCmd(const ZolString& name, ZolPathElement* path);

  /** The drawing, sheet, view or detail whose balloons are numbered together. */
  virtual HRESULT RetrieveNumberingScope(ZolBaseUnknown_var& scope) = 0;

  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("Balloon"); }
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override;
  void AddAgents() override;
  void AddStates() override;
  void AddTransitions() override;
  HRESULT SetTBProp() override;
  HRESULT InitDialogWindow() override;
  ZolUnicodeString GetLabel() override;
  HRESULT CreateFeature(const ZolMathPoint2D& point, const ZolUnicodeString& label) override;
  unsigned char IsHotPointAllowed() override { return 1; }
  void RefillPanel() override {}
  unsigned char ValidSelectionCondition(void*) override;
  unsigned char ValidPointIndication(void*) override;

private:
  bool IsOnWorkingSheet();
  unsigned char Filter_ActiveSheet(ZolDialogAgent*, void*) { return IsOnWorkingSheet(); }
  unsigned char Filter_Report(ZolDialogAgent*, void*);
  unsigned char Filter_Sheet(ZolDialogAgent*, void*);
  HRESULT RetrieveReportFromSelectionAgent(ZolIReport_var& report);
  unsigned char Action_ReportSelection(void*);
  unsigned char Action_ChangeSheet(void*);

  /** What the report says of the reportable object; null, told to the user, when it does not know it. */
  ZolIVrnParm_var FindParameter();
  HRESULT DisplayReportReferencingInfo();

  ZolOwned<ZolPathElementAgent> _reportAgent, _sheetAgent;  // while there are several reports
  ZolPathElement _workingSheetPath;
  ZolIReport_var _report;
  ZolSheetChoice _sheetChoice;
};
