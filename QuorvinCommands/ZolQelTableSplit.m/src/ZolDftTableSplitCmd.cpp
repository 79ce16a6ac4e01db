/*
 * Splits the drafting table found in a path, with the options taken from a dialog window. The
 * constructor looks the table up, and BuildGraph opens the window and ties three agents to a
 * single state, or gives up when there is no table. A change in the panel returns to that state
 * after refreshing the lower limit of the height, Close leaves without splitting, and OK runs
 * Action_SplitTable. The new pieces then go to a second command, which selects them and ends
 * itself.
 */
#include "ZolDftTableSplitCmd.h"

#include "ZolDftTableToolBox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolMsgCatalog.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelSplitTableVID.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSplitOptionsWindow.h"
#include "ZolWindowLook.h"

ZOL_FACTORY(ZolDftTableSplitCmd);

/** Selects the pieces in their drawing, when the split is over. */
class ZolDftTableSplitExclusiveCmd : public ZolCommand {
public:
  ZolDftTableSplitExclusiveCmd(ZolFrmEditor* drawing, ZolPathElement* father,
                               const ZolListValZolBaseUnknown_var& tables)
      : ZolCommand("ZolDftTableSplitExclusiveCmd", ZolExclusiveCommand),
        _drawing(drawing),
        _father(father),
        _tables(tables)
  {}
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    // The old selection has to go first, because the pieces are put in with Add.
    ZolQeuEditorToolbox::EmptySO(_drawing);
    ZolQeuEditorToolbox::PutElemsInEditorSO(_drawing, _father, _tables, ZolQeuEditorToolbox::SelectedSet,
                                            ZolQeuEditorToolbox::Add);
    // Action_SplitTable keeps no pointer to this command, so it asks for its own end once the
    // pieces are selected.
    RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }

private:
  ZolVar<ZolFrmEditor> _drawing;
  ZolVar<ZolPathElement> _father;
  ZolListValZolBaseUnknown_var _tables;
};

// ---- life

static ZolVar<ZolPathElement> GetSelectedPath()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(editor, return nullptr);
  // Only the first selected path counts. It is cloned, so the command holds a path of its own
  // whatever happens to the selection later.
  const auto paths = editor->GetCSO()->GetPaths();
  return paths.empty() ? nullptr : ZolTake(paths.front()->Clone());
}

ZolDftTableSplitCmd::ZolDftTableSplitCmd() : ZolDftTableSplitCmd(GetSelectedPath(), 0) {}

ZolDftTableSplitCmd::ZolDftTableSplitCmd(ZolPathElement* path, unsigned char fromCurrentLine)
    : ZolStateCommand("ZolDftTableSplitCmd", 0, ZolSharedCommand),
      _path(path),
      _fromCurrentLine(fromCurrentLine)
{
  // _table stays null without a path, or with a path that holds no table; BuildGraph relies on
  // that.
  if (path) _table = path->FindElement(ZolIDrwTable::ClassId());
  Need(_table);
}

// ---- graph

void ZolDftTableSplitCmd::BuildGraph()
{
  typedef ZolDftTableSplitCmd Self;
  if (!_table) return RequestDelayedDestruction();  // the user has selected something else, or nothing
  CreatePanel();
  const auto create = [](const char* name) { return new ZolDialogAgent(name, NoUndoStep); };
  _okAgent = create("OKPanelAgent");
  _closeAgent = create("CLOSEPanelAgent");
  // The agents listen to the window and to its panel, so CreatePanel must have run before this.
  _closeAgent->AcceptOnNotify(_window, _window->GetCloseNotification());
  _changeAgent = create("ChangePanelAgent");
  _changeAgent->AcceptOnNotify(GetPanel(), GetPanel()->GetTableSplitDlgChangeNotification());
  // The change agent reacts only to later changes, so the limit for the opening mode is set by
  // hand.
  UpdateMinHeightLimit(nullptr);

  ZolDialogState* const initial = GetInitialState("InitialState");
  for (ZolDialogAgent* const agent : {_okAgent.Get(), _closeAgent.Get(), _changeAgent.Get()})
    initial->AddDialogAgent(agent);
  AddTransition(initial, nullptr, IsOutputSetCondition(_okAgent), Action(&Self::Action_SplitTable));
  AddTransition(initial, nullptr, IsOutputSetCondition(_closeAgent));
  AddTransition(initial, initial, IsOutputSetCondition(_changeAgent), Action(&Self::UpdateMinHeightLimit));
}

void ZolDftTableSplitCmd::CreatePanel()
{
  unsigned style = ZolTableSplitChoice::CanBeInverted;
  if (_fromCurrentLine) style |= ZolTableSplitChoice::FromCurrentLine;
  _window = new ZolSplitOptionsWindow(this, "ZolQelTableSplitDlg", style,
                                      ZolQelSettingsToolbox::GetSessionName(
                                          ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor())));
  _window->AddHandler(ZolVidFraDialog::AcceptButtonClicked(),
                      ZolNUVMethodHandler(this, &ZolDftTableSplitCmd::OnAcceptButtonClicked));
  _window->AddHandler(ZolVidFraDialog::RejectButtonClicked(),
                      ZolNUVMethodHandler(this, &ZolDftTableSplitCmd::OnRejectButtonClicked));
  _window->SetVisibleFlag(1);
}

ZolQelSplitTableVID* ZolDftTableSplitCmd::GetPanel() const { return _window ? _window->GetPanel() : nullptr; }

// ---- the panel

unsigned char ZolDftTableSplitCmd::UpdateMinHeightLimit(void*)
{
  // Returns 0 only if the panel is missing or the least height can't be found; in the other modes
  // the height isn't used and its limit is left alone.
  ZOL_CHECK_PTR(GetPanel(), return 0);
  if (GetPanel()->GetSplitMode() != ZolTableSplitChoice::MaxHeight) return 1;
  double height = 0;
  const HRESULT isKnown =
      ZolDftTableToolBox::GetMinSizeForSplit(_table, GetPanel()->GetSplitOption(), height);
  ZOL_CHECK_TRUE(SUCCEEDED(isKnown), return 0);
  GetPanel()->SetMinLimitForMaxHeight(height);
  return 1;
}

static void TellThatNothingIsSplit()
{
  const ZolUnicodeString text = ZolMsgCatalog::BuildMessage("ZolDftTableSplitCmd", "NothingToSplit"),
                         title = ZolMsgCatalog::BuildMessage(ZolQelSplitTableVID::ClassName(), "Title");
  ZolShowMessage(nullptr, "ZolDftTableSplitMsg", {ZolInformationIcon, text, {}},
                 {.title = title, .isModal = true});
}

unsigned char ZolDftTableSplitCmd::Action_SplitTable(void*)
{
  ZOL_CHECK_PTR(GetPanel(), return 1);
  ZolListValZolBaseUnknown_var tables;
  const HRESULT isSplit = ZolDftTableToolBox::Split(_table, GetPanel()->GetSplitOption(), tables);
  // E_FAIL is a failure code too, so it must be told apart before SUCCEEDED: it only brings a
  // message, while other failures undo the work.
  if (isSplit == E_FAIL) return TellThatNothingIsSplit(), 1;
  ZOL_CHECK_TRUE(SUCCEEDED(isSplit), return ExecuteUndoAtEnd(), 1);
  // The pieces are selected below the annotation set, so the table's path is cut back to it.
  const auto father = ZolTake(_path->GetSubPath(ZolIAnnAnnotationSet::ClassName()));
  new ZolDftTableSplitExclusiveCmd(GetEditor(), father, tables);
  return 1;
}
