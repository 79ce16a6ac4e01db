/*
 * Runs the renaming of a sheet from the panel to the stored alias, and holds the correction of
 * names that creation of sheets uses too. BuildGraph makes the agents, lets InitializeDialog fill
 * the panel, then builds a graph with a single state. OK and an indication both lead to the action
 * that writes the name, while Cancel leaves without any action. A written name then goes through
 * ZolCorrectSheetName, which may replace it.
 */
#include "ZolQelChangeSheetNameCmd.h"

#include "ZolAcquisitionAgent.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIBuildPath.h"
#include "ZolQelChangeSheetNameVIDDlg.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQeuNamingToolbox.h"
#include "ZolSheetName.h"

ZOL_REGISTER(ZolQelChangeSheetNameCmd, Implementation, ZolStateCommand, "ZolNull");

ZolQelChangeSheetNameCmd::ZolQelChangeSheetNameCmd(const ZolISheet_var& sheet)
    : ZolStateCommand(ClassName()), _sheet(sheet)
{
  Need(_sheet);
  ZolQelCursorDefinition::SetDefaultCursor(this, CursorOK);
}

void ZolQelChangeSheetNameCmd::BuildGraph()
{
  _okAgent = new ZolDialogAgent("OKBtnClickAgent");
  _cancelAgent = new ZolDialogAgent("CancelBtnClickAgent");
  _indicationAgent = new ZolIndicationAgent("IndicationAgent");
  // The agents must exist by now because the panel's buttons receive them. On failure the command
  // goes away before it has any state.
  if (FAILED(InitializeDialog())) return RequestDelayedDestruction();

  ZolDialogState* const initial = GetInitialState("InitialState");
  initial->AddDialogAgent(_okAgent);
  initial->AddDialogAgent(_cancelAgent);
  initial->AddDialogAgent(_indicationAgent);
  AddTransition(initial, nullptr,
                OrCondition(IsOutputSetCondition(_indicationAgent), IsOutputSetCondition(_okAgent)),
                Action(&ZolQelChangeSheetNameCmd::Action_ChangeSheetName));
  AddTransition(initial, nullptr, IsOutputSetCondition(_cancelAgent));
}

HRESULT ZolQelChangeSheetNameCmd::InitializeDialog()
{
  ZOL_CHECK_HANDLER(_sheet, return E_UNEXPECTED);
  const ZolIAlias_var named = _sheet;
  ZOL_CHECK_HANDLER(named, return E_UNEXPECTED);
  ZolUnicodeString name;
  named->GetAlias(name);
  unsigned char isDetail = 0;
  _sheet->IsDetailSheet(isDetail);

  // The constructor reads the flag through the pointer, so a local variable will do.
  _panel = new ZolQelChangeSheetNameVIDDlg("ChangeSheetNameDlg", &isDetail);
  _panel->Build();
  _panel->Show();
  _panel->AcceptOnOkButton(_okAgent);
  _panel->AcceptOnCancelButton(_cancelAgent);
  // The text has to be there before it is selected, since the selection spans its present length.
  return SUCCEEDED(_panel->SetText(name)) && SUCCEEDED(_panel->SelectText()) ? S_OK : E_UNEXPECTED;
}

unsigned char ZolQelChangeSheetNameCmd::Action_ChangeSheetName(void*)
{
  ZOL_CHECK_PTR(_panel, return 0);
  ZolUnicodeString typed, name;
  if (FAILED(_panel->GetText(typed))) return 0;
  _panel->Hide();
  const ZolIAlias_var named = _sheet;
  ZOL_CHECK_HANDLER(named, return 0);
  // Read again from the sheet rather than kept from the opening of the panel, so the comparison is
  // with the name it has now.
  named->GetAlias(name);
  if (typed.Trimmed().IsEmpty() || typed == name) return 1;  // nobody would see blanks in the tree
  // Stored first, because the correction reads the name back from the sheet.
  named->SetAlias(typed);
  ZolCorrectSheetName(_sheet, GetEditor());
  return 1;
}

void ZolCorrectSheetName(const ZolISheet_var& sheet, ZolFrmEditor* editor)
{
  const ZolIBuildPath_var builder = sheet;
  const ZolIAlias_var named = sheet;
  ZOL_ENSURE_HANDLER(builder && named);
  ZOL_ENSURE_PTR(editor);
  ZolPathElement active = editor->GetUIActiveObject();
  ZolPathElement* built = nullptr;
  builder->ExtractPathElement(&active, &built);
  // The path built by the call is owned here and released on every way out.
  const auto path = ZolTake(built);
  ZOL_ENSURE_PTR(path);
  ZolUnicodeString name;
  named->GetAlias(name);
  if (ZolQeuNamingToolbox::RetrieveCorrectedName(path, name) == 1) named->SetAlias(name);
}
