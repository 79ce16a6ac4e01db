/*
 * Shows the user the datums that a selected tolerance refers to. Activate reads the letters from
 * the selected tolerances, looks for datum features with those labels in the views of the active
 * sheet, and keeps their paths in _datums. The dialog lists them by letter; picking one selects
 * and reframes it, and a reset goes back to the tolerance. Line numbers in the dialog are indexes
 * into _datums, so the two must stay in step. With nothing found, the command shows a warning and
 * ends.
 */
#include "ZolDrwDatumLocatorCmd.h"

#include "ZolDrwAnnotServicesDSA.h"
#include "ZolDrwNextDlg.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftGDT.h"
#include "ZolISheet.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolToleranceTexts.h"

ZOL_REGISTER(ZolDrwDatumLocatorCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwDatumLocatorCmd);

typedef ZolDrwDatumLocatorCmd Self;

ZolDrwDatumLocatorCmd::ZolDrwDatumLocatorCmd() : ZolStateCommand("ZolDrwDatumLocatorCmd", ZolExclusiveCommand)
{}

// ---- what is looked for

/** A reference may join several datums: "A-B". */
static void AppendLetters(const ZolUnicodeString& reference, std::vector<ZolUnicodeString>& letters)
{
  if (reference.IsEmpty()) return;
  // A leading dash separates nothing and is skipped. "A-B" then gives "A" for the dash found at 1,
  // start moves to 2, and the part after the last dash, "B", is added below the loop.
  int start = reference[0] == U'-' ? 1 : 0;
  for (int end = 0; (end = reference.SearchSubString("-", start)) >= 0; start = end + 1)
    letters.push_back(reference.Part(start, end - start));
  letters.push_back(reference.Part(start, reference.GetLengthInChar() - start));
}

std::vector<ZolUnicodeString> ZolDrwDatumLocatorCmd::ReadSelection()
{
  std::vector<ZolUnicodeString> letters;
  for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths()) {
    const ZolVar<ZolPathElement> selected = ZolTake(path->GetSubPath(ZolIDrwGDT::ClassName()));
    if (!selected) continue;
    // With several tolerances selected, the letters of all of them are gathered, but the last one
    // is kept as the place to return to.
    _tolerance = selected;
    const ZolIDftGDT_var tolerance = selected->GetLeafElement();
    int lines = 0;
    tolerance->GetNumberOfLines(lines);
    for (int line = 1; line <= lines; ++line)
      for (const int reference : {1, 2, 3})
        AppendLetters(ZolReadToleranceText(tolerance, line, reference), letters);
  }
  return letters;
}

void ZolDrwDatumLocatorCmd::FindDatums(const ZolPathElement& sheetPath,
                                       const std::vector<ZolUnicodeString>& letters)
{
  const ZolISheet_var sheet = sheetPath.GetLeafElement();
  ZOL_ENSURE_HANDLER(sheet);
  ZolListValZolISpecObject_var views;
  sheet->GetViews(views);
  for (const ZolBaseUnknown_var view : views) {
    const ZolIAnnAnnotationSet_var content = view;
    if (!content) continue;
    const ZolVar<ZolPathElement> viewPath = ZolTake(ZolQeuEditorToolbox::BuildPath(&sheetPath, view));
    ZOL_CHECK_PTR(viewPath, continue);
    ZolListValZolBaseUnknown_var annotations;
    content->GetAnnotations(annotations);
    for (const ZolIDftDatumFeature_var datum : annotations) {
      ZolUnicodeString letter;
      if (!datum || FAILED(datum->GetLabel(letter))) continue;
      if (std::find(letters.begin(), letters.end(), letter) == letters.end()) continue;
      const ZolVar<ZolPathElement> path = ZolTake(ZolQeuEditorToolbox::BuildPath(viewPath, datum));
      ZOL_CHECK_PTR(path, continue);
      ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), path, ZolQeuEditorToolbox::SelectedSet,
                                             ZolQeuEditorToolbox::Add);
      // The same letter on two datums gives two entries, and so two lines in the dialog.
      _datums.push_back(path);
    }
  }
}

ZolStatusChangeRC ZolDrwDatumLocatorCmd::Activate(ZolCommand*, ZolNotification*)
{
  ZolPathElement sheet;
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  if (FAILED(ZolQeuEditorToolbox::GetActiveWorkingSheetPath(GetEditor(), sheet)))
    return ZolStatusChangeFailed;
  // The flag is set once a sheet was found, so a failed activation can still search later, while a
  // resumed one does not fill _datums twice.
  if (std::exchange(_hasSearched, true)) return ZolStatusChangeDone;  // it was only suspended
  const std::vector<ZolUnicodeString> letters = ReadSelection();
  // The selection has been read by now; it is emptied so that what FindDatums adds does not mix
  // with it.
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  if (!letters.empty()) FindDatums(sheet, letters);
  return ZolStatusChangeDone;
}

// ---- graph

void ZolDrwDatumLocatorCmd::BuildGraph()
{
  _dialog = new ZolDrwNextDlg;
  _dialog->SetVisibility(ZolDlgShow);
  _resetAgent = new ZolDialogAgent("daOnReset");
  _dialog->AcceptOnReset(_resetAgent);
  _listAgent = new ZolDialogAgent("daOnSelList");
  _dialog->AcceptOnSelection(_listAgent);
  _closeAgent = new ZolDialogAgent("daOnClose");
  _dialog->AcceptOnClose(_closeAgent);
  // This agent is tied to no notification: EnterAction_FillList sets it by hand when there is
  // nothing to list, which leads to Action_NoDatum and the end of the command.
  _noDatumAgent = new ZolDialogAgent;

  ZolDialogState* const list = GetInitialState("stInitialState");
  list->SetEnterAction(Action(&Self::EnterAction_FillList));
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_resetAgent, _listAgent, _closeAgent, _noDatumAgent})
    list->AddDialogAgent(agent);

  AddTransition(list, list, IsOutputSetCondition(_listAgent), Action(&Self::Action_SelectDatum));
  AddTransition(list, list, IsOutputSetCondition(_resetAgent), Action(&Self::Action_Reset));
  AddTransition(list, nullptr, IsOutputSetCondition(_closeAgent), Action(&Self::Action_Close));
  AddTransition(list, nullptr, IsOutputSetCondition(_noDatumAgent), Action(&Self::Action_NoDatum));
}

unsigned char ZolDrwDatumLocatorCmd::EnterAction_FillList(void*)
{
  if (_datums.empty()) return _noDatumAgent->Accept(), 1;
  for (const ZolVar<ZolPathElement>& path : _datums) {
    ZolUnicodeString letter;
    ZolIDftDatumFeature_var(path->GetLeafElement())->GetLabel(letter);
    _dialog->AddLine(letter);
  }
  // _tolerance is set here, since datums are looked for only with letters, and those come from a
  // tolerance.
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _tolerance, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  return 1;
}

// ---- what the user looks at

void ZolDrwDatumLocatorCmd::Select(ZolPathElement* path)
{
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  if (path)
    ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), path, ZolQeuEditorToolbox::SelectedSet,
                                           ZolQeuEditorToolbox::Add);
}

void ZolDrwDatumLocatorCmd::Action_SelectDatum()
{
  const int line = _dialog->GetSelectedLine();
  const bool isThere = line >= 0 && line < static_cast<int>(_datums.size());
  Select(isThere ? static_cast<ZolPathElement*>(_datums[line]) : nullptr);
  if (!isThere) return;
  ZolDrwAnnotServicesDSA::ReframeSelected(_datums[line], GetEditor());
  _isNothingShown = false;
}

unsigned char ZolDrwDatumLocatorCmd::Action_Reset(void*)
{
  Select(_tolerance);
  ZolDrwAnnotServicesDSA::ReframeSelected(_tolerance, GetEditor());
  _isNothingShown = false;
  return 1;
}

unsigned char ZolDrwDatumLocatorCmd::Action_Close(void*)
{
  _dialog->SetVisibility(ZolDlgHide);
  // While neither a datum nor the tolerance was reframed, the selection goes back to the tolerance
  // alone; otherwise the user's last choice stays.
  if (_isNothingShown) Select(_tolerance);
  return 1;
}

unsigned char ZolDrwDatumLocatorCmd::Action_NoDatum(void*)
{
  _dialog->SetVisibility(ZolDlgHide);
  const auto message = [](const char* key) {
    return ZolMsgCatalog::BuildMessage("ZolDrwDatumLocatorCmd", key);
  };
  ZolShowNotice("warning", message("NoDatumMessage"), message("NoDatumTitle"), 0x8040200);
  // Activate has emptied the selection, so the tolerance is put back; if none had been selected,
  // the path is null and Select just empties again.
  Select(_tolerance);
  return 1;
}
