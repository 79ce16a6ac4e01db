#include "ZolApplicationFrame.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDlgNotify.h"
#include "ZolIDrawing.h"
#include "ZolMsgCatalog.h"
#include "ZolOwned.h"
#include "ZolQesGVSToolbox.h"
#include "ZolQeuGVSFrm.h"
#include "ZolStateCommand.h"

namespace {

class ZolQelGenerativeViewStylesDlg : public ZolDlgDialog {
  ZOL_CLASS(ZolQelGenerativeViewStylesDlg);

public:
  explicit ZolQelGenerativeViewStylesDlg(ZolDialog* parent)
      : ZolDlgDialog(parent, "ZolQelGenerativeViewStylesDlg", 0x11040200)
  {}
  ZolString GetResourceFilename(int level) const override
  {
    return level > 0 ? ZolDlgDialog::GetResourceFilename(level - 1) : "ZolQelGenerativeViewStylesDlg";
  }

  void Build();
  ZolQeuGVSFrm* GetFrame() const { return _frame; }
  /** By its button or its window. */
  HRESULT AcceptOnClose(ZolDialogAgent* agent);

private:
  ZolQeuGVSFrm* _frame = nullptr;
};
ZOL_REGISTER(ZolQelGenerativeViewStylesDlg, Implementation, ZolDlgDialog, "ZolNull");

/** Updates and deletes the styles of generated views. None of that can be undone, so the user is asked each time. */
class ZolQelGenerativeViewStylesCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelGenerativeViewStylesCmd);
  ZOL_CATALOG(ZolQelGenerativeViewStylesCmd, ZolStateCommand);

public:
  ZolQelGenerativeViewStylesCmd();
  void BuildGraph() override;

private:
  typedef ZolListValZolUnicodeString Names;

  HRESULT RefreshLists();
  HRESULT GetSelectedStyles(Names& names) const;
  static bool Confirm(const ZolString& boxName, const ZolString& messageKey);
  static bool ConfirmNoUndo() { return Confirm("NoUndo", "NoUndo.Message"); }
  HRESULT EmptyUndoLog() { return ZolDftEditorToolbox::EmptyUndoLog(this, 1); }

  unsigned char Action_Update(void*);
  unsigned char Action_Delete(void*);
  unsigned char Action_CleanUp(void*);
  unsigned char Action_Close(void*);

  ZolIDrawing_var _drawing;
  ZolOwned<ZolDialogAgent> _updateAgent, _deleteAgent, _cleanUpAgent, _closeAgent;
  ZolOwned<ZolQelGenerativeViewStylesDlg> _panel;
};
ZOL_REGISTER(ZolQelGenerativeViewStylesCmd, Implementation, ZolStateCommand, "ZolNull");

}  // namespace

ZOL_FACTORY(ZolQelGenerativeViewStylesCmd);

void ZolQelGenerativeViewStylesDlg::Build()
{
  _frame = new ZolQeuGVSFrm(this, "pFrame");
  AttachToSides(_frame);
  _frame->SetMultiSelection(1);
  _frame->Build();
}

HRESULT ZolQelGenerativeViewStylesDlg::AcceptOnClose(ZolDialogAgent* agent)
{
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  agent->AcceptOnNotify(this, GetDiaCLOSENotification());
  agent->AcceptOnNotify(this, GetWindCloseNotification());
  return S_OK;
}

// ---- construction

ZolQelGenerativeViewStylesCmd::ZolQelGenerativeViewStylesCmd()
    : ZolStateCommand("ZolQelGenerativeViewStylesCmd", 0, ZolExclusiveCommand)
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_ENSURE_PTR(frame);
  ZOL_ENSURE_PTR(frame->GetMainWindow());
  _panel = new ZolQelGenerativeViewStylesDlg(frame->GetMainWindow());
  _panel->Build();
  _panel->SetVisibility(ZolDlgShow);
  _drawing = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor());
  ZOL_ENSURE_HANDLER(_drawing);
  ZOL_ENSURE_TRUE(SUCCEEDED(RefreshLists()));
}

void ZolQelGenerativeViewStylesCmd::BuildGraph()
{
  typedef ZolQelGenerativeViewStylesCmd Self;
  ZOL_ENSURE_PTR(_panel);
  ZolQeuGVSFrm* const frame = _panel->GetFrame();
  const auto makeAgent = [](const char* name) {
    return new ZolDialogAgent(name, ZolDialogAgent::NoUndoStep);
  };
  _updateAgent = makeAgent("pUpdateAgent");
  ZOL_ENSURE_TRUE(SUCCEEDED(frame->AcceptOnPushButtonUpdate(_updateAgent)));
  _deleteAgent = makeAgent("pDeleteAgent");
  ZOL_ENSURE_TRUE(SUCCEEDED(frame->AcceptOnPushButtonDelete(_deleteAgent)));
  _cleanUpAgent = makeAgent("pCleanUpAgent");
  ZOL_ENSURE_TRUE(SUCCEEDED(frame->AcceptOnPushButtonCleanUp(_cleanUpAgent)));
  _closeAgent = makeAgent("pCloseAgent");
  ZOL_ENSURE_TRUE(SUCCEEDED(_panel->AcceptOnClose(_closeAgent)));

  ZolDialogState* const state = GetInitialState("pState");
  for (ZolDialogAgent* const agent :
       {_updateAgent.Get(), _deleteAgent.Get(), _cleanUpAgent.Get(), _closeAgent.Get()})
    state->AddDialogAgent(agent);
  AddTransition(state, state,   IsOutputSetCondition(_updateAgent),  Action(&Self::Action_Update));
  AddTransition(state, state,   IsOutputSetCondition(_deleteAgent),  Action(&Self::Action_Delete));
  AddTransition(state, state,   IsOutputSetCondition(_cleanUpAgent), Action(&Self::Action_CleanUp));
  AddTransition(state, nullptr, IsOutputSetCondition(_closeAgent),   Action(&Self::Action_Close));
}

// ---- the lists

HRESULT ZolQelGenerativeViewStylesCmd::RefreshLists()
{
  ZolQeuGVSFrm* const frame = _panel ? _panel->GetFrame() : nullptr;
  ZOL_CHECK_PTR(frame, return E_UNEXPECTED);
  Names embedded, unused, files;
  const bool areFound = SUCCEEDED(ZolQesGVSToolbox::GetEmbeddedGVS(_drawing, embedded)) &&
                        SUCCEEDED(ZolQesGVSToolbox::GetUnusedEmbeddedGVS(_drawing, unused)) &&
                        SUCCEEDED(ZolQesGVSToolbox::GetXMLGVS(files));
  ZOL_CHECK_TRUE(areFound, return E_UNEXPECTED);
  frame->SetListOfEmbeddedStyle(embedded);
  frame->SetListOfUnusedEmbeddedStyle(unused);
  frame->SetListOfXMLStyle(files);
  const bool areShown = SUCCEEDED(frame->UpdateMultilist()) && SUCCEEDED(frame->SetSelectedStyle({}));
  ZOL_CHECK_TRUE(areShown, return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelGenerativeViewStylesCmd::GetSelectedStyles(Names& names) const
{
  const ZolQeuGVSFrm* const frame = _panel ? _panel->GetFrame() : nullptr;
  ZOL_CHECK_PTR(frame, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(frame->GetSelectedStyle(names)), return E_UNEXPECTED);
  return S_OK;
}

// ---- the buttons

bool ZolQelGenerativeViewStylesCmd::Confirm(const ZolString& boxName, const ZolString& messageKey)
{
  constexpr char Catalog[] = "ZolQelGenerativeViewStylesCmd";
  constexpr std::uint64_t WarningWithYesAndNo = 0x8800200;
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_CHECK_PTR(frame && frame->GetMainWindow(), return false);
  auto* const box = new ZolDlgNotify(frame->GetMainWindow(), boxName, WarningWithYesAndNo);
  const int answer = box->DisplayBlocked(ZolMsgCatalog::BuildMessage(Catalog, messageKey),
                                         ZolMsgCatalog::BuildMessage(Catalog, "DeleteUsedGVS.Title"));
  box->RequestDelayedDestruction();
  return answer == ZolDlgNotify::AnswerYes;
}

unsigned char ZolQelGenerativeViewStylesCmd::Action_Update(void*)
{
  if (!ConfirmNoUndo()) return false;
  Names selected;
  ZOL_CHECK_TRUE(SUCCEEDED(GetSelectedStyles(selected)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQesGVSToolbox::UpdateGVS(_drawing, selected)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(EmptyUndoLog()), return false);
  return true;
}

unsigned char ZolQelGenerativeViewStylesCmd::Action_Delete(void*)
{
  Names selected, unused;
  ZOL_CHECK_TRUE(SUCCEEDED(GetSelectedStyles(selected)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQesGVSToolbox::GetUnusedEmbeddedGVS(_drawing, unused)), return false);
  const bool areAllUnused = std::ranges::all_of(
      selected, [&unused](const ZolUnicodeString& name) { return unused.Locate(name) > 0; });
  if (!areAllUnused && !Confirm("DeleteUsedGVS", "DeleteUsedGVS.Message")) return false;
  if (!ConfirmNoUndo()) return false;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQesGVSToolbox::DeleteGVS(_drawing, selected)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(RefreshLists()), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(EmptyUndoLog()), return false);
  return true;
}

unsigned char ZolQelGenerativeViewStylesCmd::Action_CleanUp(void*)
{
  if (!ConfirmNoUndo()) return false;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQesGVSToolbox::CleanUpGVS(_drawing)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(RefreshLists()), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(EmptyUndoLog()), return false);
  return true;
}

unsigned char ZolQelGenerativeViewStylesCmd::Action_Close(void*)
{
  ZOL_CHECK_PTR(_closeAgent && _panel, return false);
  _panel->SetVisibility(ZolDlgHide);
  return true;
}
