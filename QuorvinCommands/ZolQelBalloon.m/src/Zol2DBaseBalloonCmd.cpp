/*
 * Creates and edits balloons that show either the next free number or a parameter from a report.
 * AddAgents looks for reports: a single one is taken at once, while several bring agents with
 * which the user picks a report, if need be on another sheet. AddStates and AddTransitions build
 * on these agents and therefore have to run after it. The balloon itself is accepted only on the
 * sheet that was active at the start. CreateFeature then asks FindParameter whether to link the
 * text or to write the label.
 */
#include "Zol2DBaseBalloonCmd.h"

#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftBalloon.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIReport.h"
#include "ZolIReportTable.h"
#include "ZolISheet.h"
#include "ZolIVisProperties.h"
#include "ZolIVrnParm.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolQelBalloonVIDDlg.h"
#include "ZolQelBaseTextToolbox.h"
#include "ZolQeuEditorToolbox.h"

// ---- life

Zol2DBaseBalloonCmd::Zol2DBaseBalloonCmd(const ZolString& name, ZolPathElement* path)
    : Zol2DBaseTextCmdExt(name, path)
{
  // Kept from the start because the user may change sheets while the command runs; later checks
  // and the way back refer to this path.
  ZolQeuEditorToolbox::GetActiveWorkingSheetPath(GetEditor(), _workingSheetPath);
  _sheetChoice.Begin(GetEditor());
}

Zol2DBaseBalloonCmd::~Zol2DBaseBalloonCmd() = default;

HRESULT Zol2DBaseBalloonCmd::InitDialogWindow()
{
  // A panel is built only once; a second call fails here and leaves the first one in place.
  ZOL_CHECK_TRUE(!_panel, return E_UNEXPECTED);
  return BuildPanel(new ZolQelBalloonVIDDlg(_annotation ? "BalloonModification" : "BalloonCreation"));
}

void Zol2DBaseBalloonCmd::ProcessAssocMode(const ZolAssProjectingMode& mode)
{
  // The cast lets the plain value 1 stand as a case beside the named modes.
  switch (static_cast<int>(mode)) {
    case ZolAssOnElement:
    case 1: _projectingMode = ZolAssOnElement; return;
    case ZolAssOnHotPoint: _projectingMode = ZolAssOnHotPoint; return;
    case ZolAssOnExtensionLine:
    case ZolAssOnDimensionPart:
    case ZolAssOnDimensionValue:
    case ZolAssAlignedOnDimensionLine: _projectingMode = ZolAssOnExtensionLine; return;
    // The mapping is not one to one: a dimension line becomes a dimension part, while a dimension
    // part was turned into an extension line above.
    case ZolAssOnDimensionLine: _projectingMode = ZolAssOnDimensionPart; return;
    case ZolAssOnDimensionLineTwoParts: _projectingMode = ZolAssOnDimensionLineTwoParts; return;
  }
  // Reached only by modes without a case; _projectingMode then keeps its former value.
  ZolCheckFailed("", "Not yet supported");
}

// ---- the report

void Zol2DBaseBalloonCmd::AddAgents()
{
  const auto drawing = ZolQeuEditorToolbox::GetUIActiveObject<ZolIReports>(GetEditor());
  if (!drawing) return;
  ZolListValZolBaseUnknown_var reports;
  ZOL_ENSURE_TRUE(SUCCEEDED(drawing->ListReports(reports)));
  if (!reports.Size()) return;
  // With one report there is nothing to choose. The agents stay null, and AddStates and
  // AddTransitions pass over them. The list counts from 1.
  if (reports.Size() == 1) {
    _report = reports[1];
    ZOL_ENSURE_HANDLER(_report);
    return;
  }

  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_PTR(context);
  constexpr unsigned Option = 8;
  _reportAgent = context->CreatePathElementAgent("ReportSelectionAgent", Option, ZolIReport::ClassName(),
                                                 Picks | EveryMember);
  ZOL_ENSURE_PTR(_reportAgent);
  // A table can be picked as well, since it may show a report; Filter_Report finds out whether it
  // does.
  _reportAgent->AddElementType(ZolIDrwTable::ClassName());
  _reportAgent->SetFilter(Filter(&Zol2DBaseBalloonCmd::Filter_Report));
  AddCSOClient(_reportAgent);
  _sheetAgent =
      context->CreatePathElementAgent("SheetSelectionAgent", Option, ZolISheet::ClassName(), OnDoubleClick);
  ZOL_ENSURE_PTR(_sheetAgent);
  _sheetAgent->SetFilter(Filter(&Zol2DBaseBalloonCmd::Filter_Sheet));
  // This filter is needed only here, where the user can move to other sheets during the command.
  _selectionAgent->SetFilter(Filter(&Zol2DBaseBalloonCmd::Filter_ActiveSheet));
}

void Zol2DBaseBalloonCmd::AddStates()
{
  // The agents may be null when there are fewer than two reports; the state then gets just its
  // message.
  const auto complete = [this](ZolDialogState* state, const char* message) {
    ZOL_ENSURE_PTR(state);
    if (_reportAgent) state->AddDialogAgent(_reportAgent);
    if (_sheetAgent) state->AddDialogAgent(_sheetAgent);
    state->SetMessage(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), message));
  };
  complete(_leaderState, "WaitLeaderWithReportSelection");
  complete(_pointState, "WaitPointWithReportSelection");
}

void Zol2DBaseBalloonCmd::AddTransitions()
{
  typedef Zol2DBaseBalloonCmd Self;
  if (!_reportAgent || !_sheetAgent) return;
  // Each transition leads back to its own state, so picking a report or a sheet does not disturb
  // the placing of the balloon.
  for (ZolDialogState* state : {_leaderState, _pointState}) {
    AddTransition(state, state, IsOutputSetCondition(_reportAgent), Action(&Self::Action_ReportSelection));
    AddTransition(state, state, IsOutputSetCondition(_sheetAgent), Action(&Self::Action_ChangeSheet));
  }
}

// Accepts a report itself or a table that was made from one. A table with another source gives
// S_FALSE and a null report. S_FALSE passes SUCCEEDED, so callers must test the report too.
HRESULT Zol2DBaseBalloonCmd::RetrieveReportFromSelectionAgent(ZolIReport_var& report)
{
  ZOL_CHECK_PTR(_reportAgent, return E_UNEXPECTED);
  const ZolVar<ZolPathElement> path = _reportAgent->GetValue();
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  ZolBaseUnknown* const picked = path->GetLeafElement();
  ZOL_CHECK_HANDLER(picked, return E_UNEXPECTED);
  report = picked;
  if (report) return S_OK;
  const ZolIDrwTableModel_var table = picked;
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  ZolBaseUnknown_var source;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetSourceObject(source)), return E_UNEXPECTED);
  const ZolIReportTable_var fromReport = source;
  if (!fromReport) return S_FALSE;
  ZOL_CHECK_TRUE(SUCCEEDED(fromReport->GetReport(report)), return E_UNEXPECTED);
  return S_OK;
}

unsigned char Zol2DBaseBalloonCmd::Filter_Report(ZolDialogAgent*, void*)
{
  ZolIReport_var report;
  return SUCCEEDED(RetrieveReportFromSelectionAgent(report)) && report;
}

unsigned char Zol2DBaseBalloonCmd::Filter_Sheet(ZolDialogAgent*, void*)
{
  return ZolSheetChoice::HasPickedOther(_sheetAgent, _workingSheetPath.FindElement(ZolISheet::ClassId()));
}

unsigned char Zol2DBaseBalloonCmd::Action_ReportSelection(void*)
{
  // Writes straight into _report, so a pick that is not a report replaces the earlier choice with
  // null and the next check fails.
  ZOL_CHECK_TRUE(SUCCEEDED(RetrieveReportFromSelectionAgent(_report)), return 0);
  ZOL_CHECK_PTR(_report, return 0);
  // He may have looked for it on another sheet.
  return SUCCEEDED(ZolSheetChoice::MakeCurrent(_workingSheetPath.FindElement(ZolISheet::ClassId())));
}

unsigned char Zol2DBaseBalloonCmd::Action_ChangeSheet(void*)
{
  return ZolSheetChoice::MakePickedCurrent(_sheetAgent);
}

bool Zol2DBaseBalloonCmd::IsOnWorkingSheet()
{
  // Compared with S_OK and not tested with SUCCEEDED, so that S_FALSE counts as being elsewhere.
  return ZolQeuEditorToolbox::IsInCurrentSheet(GetEditor(), &_workingSheetPath) == S_OK;
}

// The base class decides first. An element it accepts is still refused on another sheet, after
// AwaitLeaderEnd has been called.
unsigned char Zol2DBaseBalloonCmd::ValidSelectionCondition(void* data)
{
  if (!Zol2DBaseTextCmdExt::ValidSelectionCondition(data)) return 0;
  if (IsOnWorkingSheet()) return 1;
  AwaitLeaderEnd();
  return 0;
}

unsigned char Zol2DBaseBalloonCmd::ValidPointIndication(void* data)
{
  return Zol2DBaseTextCmdExt::ValidPointIndication(data) && IsOnWorkingSheet();
}

// ---- the balloon

ZolUnicodeString Zol2DBaseBalloonCmd::GetLabel()
{
  ZolBaseUnknown_var scope;
  ZOL_CHECK_TRUE(SUCCEEDED(RetrieveNumberingScope(scope)) && scope, return "1");
  ZolListValZolBaseUnknown_var balloons;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelBaseTextToolbox::GetAnnotationsOfType(scope, "AnnBalloon", balloons)),
                 return "1");
  std::optional<long> highest;
  for (const ZolBaseUnknown_var& object : balloons) {
    const ZolIDrwParmLinks_var links = object;
    ZOL_CHECK_PTR(links, continue);
    // Balloons linked to a parameter have no part in the numbering, whatever their text says.
    if (links->HasParmLinks()) continue;
    const ZolIDftBalloon_var balloon = object;
    ZOL_CHECK_PTR(balloon, continue);
    ZolUnicodeString text;
    ZOL_CHECK_TRUE(SUCCEEDED(balloon->GetText(text)), continue);
    if (const auto number = ZolReadLeadingNumber(text))
      highest = std::max<long>(highest.value_or(*number), *number);
  }
  return std::to_string(highest.value_or(0) + 1).c_str();
}

HRESULT Zol2DBaseBalloonCmd::CreateFeature(const ZolMathPoint2D& point, const ZolUnicodeString& label)
{
  const ZolIAnnBaseFactory_var factory = GetElemFromPathToFact(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  // Looked up before the balloon is created, because it decides whether the balloon starts with
  // the label or empty.
  const ZolIVrnParm_var parameter = FindParameter();
  ZolBaseUnknown_var balloon;
  ZOL_CHECK_TRUE(SUCCEEDED(factory->CreateBalloon(point, point, parameter ? "" : label, balloon)),
                 return E_UNEXPECTED);
  // Stored before the linking, so the command knows its balloon even when the link fails.
  _annotation = balloon;
  if (!parameter) return S_OK;
  const ZolIDrwSubString_var text = balloon;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(text->LinkToParameter(parameter)), return E_UNEXPECTED);
  return S_OK;
}

// Null means that the balloon gets a plain number. That is the quiet result without a report or a
// reportable object, while a report that does not give S_OK for the object also brings a notice.
ZolIVrnParm_var Zol2DBaseBalloonCmd::FindParameter()
{
  const ZolIReportableObject_var object = _reportableObject;
  if (!_report || !object) return nullptr;
  ZolListValZolUnicodeString names;
  ZolListValZolIVrnParm_var parameters;
  if (_report->GetParameters(object, names, parameters) != S_OK) {
    ZOL_CHECK_TRUE(SUCCEEDED(DisplayReportReferencingInfo()));
    return nullptr;
  }
  ZOL_CHECK_TRUE(parameters.Size(), return nullptr);
  // Only the first parameter is used, however many the report returns.
  return parameters[1];
}

HRESULT Zol2DBaseBalloonCmd::DisplayReportReferencingInfo()
{
  return ZolShowNotice("ReportReferencing",
                       ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "NoConsistency"),
                       "ResolutionNotification");
}

HRESULT Zol2DBaseBalloonCmd::SetTBProp()
{
  // Without an editor or a balloon there is nothing to set, which counts as success.
  if (!GetEditor() || !_annotation) return S_OK;
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  if (!toolbar) return E_FAIL;
  if (toolbar->IsActive()) {
    toolbar->ApplyGraphicProperties(_annotation, ZolVisLines, ZolVisAll, 0);
    toolbar->ApplyTextProperties(_annotation, 1, 1);
  }
  ZolUnicodeString standard, style;
  // A current style ends the work here. What follows is the fallback when none can be read: a
  // circular frame, with the anchor moved onto it.
  if (SUCCEEDED(toolbar->GetCurrentStyle(standard, style))) return S_OK;

  const ZolIDrwTextProperties_var properties = _annotation;
  ZOL_CHECK_HANDLER(properties, return E_UNEXPECTED);
  // Preset because the result of GetAnchorPoint is not checked; if the call leaves it unchanged,
  // top left is used.
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  properties->GetAnchorPoint(anchor);
  constexpr int OfFrame = 20, Circle = 3, SizedCircle = 53;
  // The offset turns an anchor of the text into the matching one of the frame, so a value of 1
  // would become 21.
  properties->SetAnchorPoint(anchor + OfFrame);
  int frame = 0;
  properties->GetFrameType(frame);
  // Both circular frames, 3 and 53, are kept. Any other value, including the preset 0, becomes 3.
  if (frame != Circle && frame != SizedCircle) properties->SetFrameType(Circle);
  properties->Refresh(0);
  return S_OK;
}
