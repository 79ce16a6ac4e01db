/*
 * Creates a sheet in a drawing, either at the end or below a selected sheet of the same kind, and
 * equips it from the first sheet. Activate and the selection agent feed a dialog graph, which may
 * first wait for a working form. Both creating actions meet in CreateSheetAndChangeSheetName,
 * which makes, initializes, names, reframes and, if asked, moves the sheet. The member _newSheet
 * is shared by these steps and also decides which failure reason is given.
 */
#include "ZolQelCreateSheetCmd.h"

#include "ZolDftEditorToolbox.h"
#include "ZolDftWinsReframeToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolGiveUp.h"
#include "ZolIDrawing.h"
#include "ZolIQeuSheetProperties.h"
#include "ZolISpecObject.h"
#include "ZolPathElementAgent.h"
#include "ZolQeiCCPToolbox.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQelChangeSheetNameCmd.h"
#include "ZolQelReorderServices.h"
#include "ZolSettingRepository.h"
#include "ZolSheetName.h"

ZOL_REGISTER(ZolQelCreateSheetCmd, Implementation, ZolStateCommand, "ZolNull");

// The pointer carries a small integer and no address, so it is converted and never dereferenced.
ZolQelCreateSheetCmd::ZolQelCreateSheetCmd(void* kind)
    : ZolStateCommand(ClassName(), 0x40), _sheetKind(static_cast<int>(reinterpret_cast<std::intptr_t>(kind)))
{}

// Activation itself counts as the wish for a sheet at the end. An output that is already set is
// left alone.
ZolStatusChangeRC ZolQelCreateSheetCmd::Activate(ZolCommand*, ZolNotification*)
{
  if (_createAtEndAgent && !_createAtEndAgent->IsOutputSet()) _createAtEndAgent->Accept();
  return ZolStatusChangeDone;
}

void ZolQelCreateSheetCmd::BuildGraph()
{
  typedef ZolQelCreateSheetCmd Self;
  BeforeBuildGraph();
  _sheetSelectionAgent = new ZolPathElementAgent("SheetSelectionAgent", ZolISheet::ClassName(), Highlights);
  _sheetSelectionAgent->SetFilter(Filter(&Self::Filter_SelectSheet));
  AddCSOClient(_sheetSelectionAgent);
  _createAtEndAgent = new ZolDialogAgent("CreateSheetAtEndAgent");

  // Without a working form agent there is nothing to wait for, and creation is the initial state.
  ZolDialogState* const waiting = _workingFormAgent ? GetInitialState("WorkingFormAutoCreation") : nullptr;
  ZolDialogState* const creation =
      waiting ? AddDialogState("SheetCreation") : GetInitialState("SheetCreation");
  creation->AddDialogAgent(_sheetSelectionAgent);
  creation->AddDialogAgent(_createAtEndAgent);
  if (waiting) {
    waiting->AddDialogAgent(_workingFormAgent);
    // The end agent may have been accepted during the wait, when it belonged to no active state.
    // Accepting it anew on entry lets the transitions below react to it.
    creation->SetEnterAction(Action(&Self::AcceptAgain));
    AddTransition(waiting, creation, IsOutputSetCondition(_workingFormAgent));
  }
  // Three ways out. The end agent's output satisfies the first and the last, so the one with the
  // extra condition has to stand before the plain one.
  AddTransition(creation, nullptr,
                AndCondition(IsOutputSetCondition(_createAtEndAgent),
                             Condition(&Self::Condition_WorkingFormAutoCreated)),
                Action(&Self::Action_ReframeAndChangeSheetName));
  AddTransition(creation, nullptr, IsOutputSetCondition(_sheetSelectionAgent),
                Action(&Self::Action_CreateSheetFromSheet));
  AddTransition(creation, nullptr, IsOutputSetCondition(_createAtEndAgent),
                Action(&Self::Action_CreateSheetAtEnd));
}

/** What was accepted while the command waited for the drawing counts now. */
void ZolQelCreateSheetCmd::AcceptAgain()
{
  if (_createAtEndAgent->IsOutputSet()) _createAtEndAgent->Accept();
}

// ---- the sheet below which the new one goes

HRESULT ZolQelCreateSheetCmd::GetSheetFromAgent(ZolPathElementAgent* agent, ZolISheet_var& sheet)
{
  // The caller's handler is written only on success.
  const ZolPathElement* const path = agent ? agent->GetValue() : nullptr;
  if (!path) return E_UNEXPECTED;
  const ZolISheet_var found = path->FindElement(ZolISheet::ClassId());
  if (!found) return E_UNEXPECTED;
  sheet = found;
  return S_OK;
}

// A detail sheet can be the reference only for a new detail sheet, and any other sheet only for a
// sheet of another kind than detail.
unsigned char ZolQelCreateSheetCmd::Filter_SelectSheet(ZolDialogAgent*, void*)
{
  ZolISheet_var sheet;
  unsigned char isDetail = 0;
  return SUCCEEDED(GetSheetFromAgent(_sheetSelectionAgent, sheet)) &&
         SUCCEEDED(sheet->IsDetailSheet(isDetail)) && (isDetail != 0) == (_sheetKind == DetailSheet);
}

HRESULT ZolQelCreateSheetCmd::MoveSheetBelowReferenceSheet(const ZolISheet_var& reference)
{
  ZolIDftReorderContainer_var container;
  const HRESULT result = ZolQelReorderServices::GetReorderInterface(reference, container);
  if (FAILED(result)) return result;
  constexpr unsigned char Below = 1;
  const ZolListValZolISpecObject_var moved{_newSheet};
  // Only S_OK lets the move go on. Other success codes are refused too, which SUCCEEDED would let
  // through.
  ZOL_CHECK_TRUE(container->Check(moved, reference, Below) == S_OK, return E_FAIL);
  return container->Reorder(moved, reference, Below);
}

// ---- what a new sheet has of the first one

HRESULT ZolQelCreateSheetCmd::CopyProperties(const ZolISheet_var& sheet, ZolISheet_var& first)
{
  ZOL_CHECK_HANDLER(sheet, return E_UNEXPECTED);
  ZolBaseUnknown_var holder;
  const HRESULT result = GetDrawing(holder);
  const ZolIDrawing_var drawing = holder;
  ZOL_CHECK_TRUE(SUCCEEDED(result) && drawing, return E_UNEXPECTED);
  ZolListValZolISpecObject_var sheets;
  drawing->GetSheets(sheets);
  ZOL_CHECK_TRUE(sheets.Size(), return E_UNEXPECTED);
  // The list counts from 1, so this is the first sheet and not the second.
  first = sheets[1];
  ZOL_CHECK_HANDLER(first, return E_UNEXPECTED);
  // The new sheet is the only or first one and has no model to copy from. S_OK with a null first
  // sheet tells the caller so.
  if (first->IsEqual(sheet)) {
    first = nullptr;
    return S_OK;
  }
  const ZolIQeuSheetProperties_var properties = sheet;
  ZOL_CHECK_TRUE(properties && SUCCEEDED(properties->CopyProperties(first)), return E_UNEXPECTED);
  return S_OK;
}

// Detail sheets get the properties alone; a background view is copied for design sheets only.
HRESULT ZolQelCreateSheetCmd::InitializeDetailSheet(const ZolISheet_var& sheet)
{
  ZolISheet_var first;
  return CopyProperties(sheet, first);
}

HRESULT ZolQelCreateSheetCmd::InitializeDesignSheet(const ZolISheet_var& sheet)
{
  ZolISheet_var first;
  const HRESULT result = CopyProperties(sheet, first);
  // A null first sheet ends the work here with success, as there is no background to copy either.
  if (FAILED(result) || !first) return result;
  const auto* const settings = ZolSysSettingRepository::GetRepository("DraftingOptions");
  // Preset to 1, the value that asks for the copy.
  int copiesBackground = 1;
  ZOL_CHECK_TRUE(settings && settings->ReadAttr("CopyFirstSheetBckg", &copiesBackground) == 1);
  return copiesBackground == 1 ? CopyBackgroundView(first) : S_OK;
}

// Relies on _newSheet as the target, so it can run only after the caller has stored the created
// sheet there.
HRESULT ZolQelCreateSheetCmd::CopyBackgroundView(const ZolISheet_var& first)
{
  ZOL_CHECK_HANDLER(first && _newSheet, return E_UNEXPECTED);
  ZolBaseUnknown_var background;
  first->GetBackgroundView(background);
  const ZolISpecObject_var copied = background;
  ZOL_CHECK_HANDLER(copied, return E_UNEXPECTED);
  ZolPathElement target(_newSheet);
  ZolListValZolISpecObject_var pasted;
  const HRESULT result = ZolQeiCCPToolbox::DirectPaste({copied}, &target, pasted);
  // Exactly one view was handed over, so exactly one must come back. This list counts from 1 as
  // well.
  ZOL_CHECK_TRUE(SUCCEEDED(result) && pasted.Size() == 1 && pasted[1], return E_UNEXPECTED);
  pasted[1]->Update();
  return S_OK;
}

// ---- creation

static const char* GetReason(const ZolBaseUnknown_var& newSheet)
{
  // The member is filled as soon as a sheet exists, so null means that creation itself failed, and
  // otherwise a later step did.
  return newSheet ? "Unfinished" : "CannotBegin";
}

void ZolQelCreateSheetCmd::Action_CreateSheetAtEnd()
{
  if (FAILED(CreateSheetAndChangeSheetName(nullptr))) ZolGiveUp(this, GetReason(_newSheet));
}

unsigned char ZolQelCreateSheetCmd::Action_CreateSheetFromSheet(void*)
{
  ZOL_CHECK_PTR(_sheetSelectionAgent, return 0);
  ZolISheet_var reference;
  ZOL_CHECK_TRUE(SUCCEEDED(GetSheetFromAgent(_sheetSelectionAgent, reference)));
  if (FAILED(CreateSheetAndChangeSheetName(reference))) ZolGiveUp(this, GetReason(_newSheet));
  return 1;
}

// A null reference leaves the new sheet where it was created. A failure after creation returns at
// once without removing the sheet here.
HRESULT ZolQelCreateSheetCmd::CreateSheetAndChangeSheetName(const ZolISheet_var& reference)
{
  ZolBaseUnknown_var created;
  ZOL_CHECK_TRUE(SUCCEEDED(CreateNewSheet(created)), return E_UNEXPECTED);
  // Stored before the initialization, because the background copy and the move read the member
  // instead of a parameter.
  _newSheet = created;
  const HRESULT initialized =
      _sheetKind == DetailSheet ? InitializeDetailSheet(_newSheet) : InitializeDesignSheet(_newSheet);
  if (FAILED(initialized)) return E_UNEXPECTED;
  // Comes after the properties are copied and before the user is offered the name, so the panel
  // starts from the corrected one.
  ZolCorrectSheetName(_newSheet, GetEditor());
  ZOL_CHECK_TRUE(SUCCEEDED(DoReframeSheet(_newSheet)), return E_UNEXPECTED);
  if (reference && FAILED(MoveSheetBelowReferenceSheet(reference))) return E_UNEXPECTED;

  if (!ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor())) {
    ZolBaseUnknown_var drawing;
    GetDrawing(drawing);
    ZolQeiSpecsTreeToolbox::RedrawSpecsTreeItem(drawing, false);
  }
  OfferNewName();
  return S_OK;
}

// Creates nothing: it takes the sheet already stored or, failing that, the drawing's current one,
// makes it current and reframes it.
void ZolQelCreateSheetCmd::Action_ReframeAndChangeSheetName()
{
  ZolBaseUnknown_var holder;
  const HRESULT result = GetDrawing(holder);
  const ZolIDrawing_var drawing = holder;
  ZOL_ENSURE_TRUE(SUCCEEDED(result) && drawing);
  if (!_newSheet) _newSheet = drawing->GetCurrentSheet();
  drawing->SetCurrentSheet(_newSheet);
  ZOL_ENSURE_TRUE(SUCCEEDED(DoReframeSheet(_newSheet)));
  OfferNewName();
}

HRESULT ZolQelCreateSheetCmd::DoReframeSheet(const ZolBaseUnknown_var& sheet)
{
  return ZolDftWinsReframeToolbox::ReframeSheetInAllWins(sheet, 0);
}

// Without the environment variable the corrected name simply stays. The renaming command is not
// kept here, since it ends through its own graph.
void ZolQelCreateSheetCmd::OfferNewName() const
{
  if (ZolGetEnv("Zol_ORD_LA")) new ZolQelChangeSheetNameCmd(_newSheet);
}
