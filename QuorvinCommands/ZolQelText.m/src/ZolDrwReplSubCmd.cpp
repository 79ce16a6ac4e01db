/*
 * Runs a find and replace window over a list of annotation paths, the scope, taken from the
 * selection or, if that gives none, from the active sheet when a search starts. A cursor of
 * annotation, string and position moves through the scope; FindMatch goes on from it, and
 * replacing shifts it. The panel's buttons reach these steps through agents on a single state,
 * which only the closing of the window leaves. Editing the searched text, undo and redo put the
 * cursor back to the start.
 */
#include "ZolDrwReplSubCmd.h"

#include <unordered_set>

#include "ZolAfrUndoServices.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIQozView.h"
#include "ZolISheet.h"
#include "ZolMsgCatalog.h"
#include "ZolQelFindAndReplace.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSearchedAnnotation.h"
#include "ZolVidFraDialog.h"

ZOL_REGISTER(ZolDrwReplSubCmd, Implementation, ZolStateCommand, "ZolNull");

static constexpr char PanelCatalog[] = "ZolQelFindAndReplace";

// ---- life

ZolDrwReplSubCmd::ZolDrwReplSubCmd()
    : ZolStateCommand(ClassName(), ZolOwnedCommand),
      _window(new ZolVidFraDialog(this, "FindReplaceDlg")),
      _panel(new ZolQelFindAndReplace)
{
  _panel->SetFather(this);
  _panel->ApplyStyle();
  _window->SetApplicativeWidget(_panel);
  _window->SetTitle(ZolMsgCatalog::BuildMessage(PanelCatalog, "Title"));
  _window->SetCompactFlag(0);
  _window->SetCloseButtonFlag(1);
  _window->SetVisibleFlag(1);

  // Undo and redo may change the strings under the cursor, so both drop the search before they
  // run.
  ZolCallbackManager* const undo = ZolAfrGetUIUndoRedoCallbackManager();
  AddCallback(undo, ZolBeforeUndoNotif::ClassName(), &ZolDrwReplSubCmd::OnBeforeUndoRedo);
  AddCallback(undo, ZolBeforeRedoNotif::ClassName(), &ZolDrwReplSubCmd::OnBeforeUndoRedo);
}

ZolDrwReplSubCmd::~ZolDrwReplSubCmd() = default;

// Only 2 shows the window; any other state hides it.
void ZolDrwReplSubCmd::ShowWindow(int state) { _window->SetVisibleFlag(state == 2); }

ZolDialogAgent* ZolDrwReplSubCmd::CreateAgent(const char* name, ZolCommand* sender,
                                              ZolNotification* notification)
{
  auto* const agent = new ZolDialogAgent(name, NoUndoStep, ZolOwnedCommand);
  agent->AcceptOnNotify(sender, notification);
  _agents.push_back(agent);
  return agent;
}

void ZolDrwReplSubCmd::BuildGraph()
{
  typedef ZolDrwReplSubCmd Self;
  // A row holds an agent, its action and whether it ends the command, which is false unless
  // stated. Replace joins two actions, so the next match is looked for right after a replacement.
  const struct {
    ZolDialogAgent* agent;
    ZolDiaAction* action;
    bool ends = false;
  } transitions[] = {
      {CreateAgent("daOnFindNext", _panel, _panel->GetFindNextNotification()), Action(&Self::ActFindNext)},
      {CreateAgent("daOnReplace", _panel, _panel->GetReplaceNotification()),
       AndAction(Action(&Self::ActReplace), Action(&Self::ActFindNext))},
      {CreateAgent("daOnReplaceAll", _panel, _panel->GetReplaceAllNotification()),
       Action(&Self::ActReplaceAll)},
      {CreateAgent("daOnDlgWndClose", _window, _window->GetCloseNotification()),
       Action(&Self::ActCloseWindow), true},
      {CreateAgent("daOnEdtFindWhat", _panel, _panel->GetEdtFindWhatNotification()),
       Action(&Self::ActFindWhatEdited)},
  };
  ZolDialogState* const wait = GetInitialState("stBNEventWait");
  for (const auto& [agent, action, ends] : transitions) {
    wait->AddDialogAgent(agent);
    AddTransition(wait, ends ? nullptr : wait, IsOutputSetCondition(agent), action);
  }
}

// ---- what the user does

void ZolDrwReplSubCmd::ActFindNext()
{
  // _searched may be used only after a true result: when Search gives false, Restart has already
  // cleared it.
  if (Search(FindNext)) _panel->SetReplaceSensitivity(_searched->IsEditable());
}

void ZolDrwReplSubCmd::ActReplace() { ReplaceCurrent(); }

void ZolDrwReplSubCmd::ActReplaceAll()
{
  // Starts from the top, so matches that Find Next has already passed are replaced too.
  Restart();
  Search(ReplaceAll);
}

void ZolDrwReplSubCmd::ActFindWhatEdited() { Restart(); }

void ZolDrwReplSubCmd::ActCloseWindow() { CloseWindow(); }

void ZolDrwReplSubCmd::CloseWindow()
{
  Restart();
  _window->SetVisibleFlag(0);
}

void ZolDrwReplSubCmd::OnBeforeUndoRedo(const char*, void*, ZolNotification*, void*, int)
{
  OnModelRestored();
}

void ZolDrwReplSubCmd::OnModelRestored()
{
  // A scope from the selection is kept, so the search stays within what the user selected. One
  // from the sheet is emptied, and the next Search takes the sheet again.
  Restart();
  if (!_isFromSelection) _scope.clear();  // the sheet may have other annotations then
}

// ---- the scope

void ZolDrwReplSubCmd::ResetScope()
{
  // Goes first, while the path from which _searched was created is still in the scope.
  Restart();
  _scope.clear();
}

void ZolDrwReplSubCmd::SetScopeFromSelection()
{
  // The cursor is not put back here, so ResetScope has to come first, as in the command's
  // Activate.
  TakeSelection();
  // A selection without annotations counts as none: the scope stays empty and Search turns to the
  // sheet.
  _isFromSelection = !_scope.empty();
  _panel->SetSearchWhereInfo(
      ZolMsgCatalog::BuildMessage(PanelCatalog, _isFromSelection ? "SearchInCSO" : "SearchInSheet"));
}

void ZolDrwReplSubCmd::TakeSelection()
{
  _scope.clear();
  ZOL_ENSURE_PTR(GetEditor());
  for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths()) CollectScope(*path);
}

void ZolDrwReplSubCmd::TakeSheet()
{
  _scope.clear();
  ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(editor);
  ZolPathElement sheetPath;
  // Without an active sheet, the active view alone is taken.
  if (FAILED(ZolQeuEditorToolbox::GetActiveWorkingSheetPath(editor, sheetPath))) {
    ZolPathElement viewPath;
    ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(editor, viewPath)));
    return CollectScope(viewPath);
  }
  const ZolISheet_var sheet = sheetPath.GetLeafElement();
  ZOL_ENSURE_HANDLER(sheet);
  ZolListValZolISpecObject_var views;
  sheet->GetViews(views);
  for (const ZolISpecObject_var& view : views)
    if (const auto path = ZolTake(ZolQeuEditorToolbox::BuildPath(&sheetPath, view.GetObject())))
      CollectScope(*path);
}

static void ListTexts(const ZolIDrwTable_var& table, ZolListValZolBaseUnknown_var& texts)
{
  int rows = 0, columns = 0;
  table->GetNumberOfRows(rows);
  table->GetNumberOfColumns(columns);
  // Texts are told apart by implementation pointer, so one met in the six cells of a merged 2 by 3
  // block is appended once.
  std::unordered_set<const ZolBaseUnknown*> listed;
  for (int row = 1; row <= rows; ++row)
    for (int column = 1; column <= columns; ++column) {
      ZolBaseUnknown_var content;
      table->GetCellObject(row, column, content);
      // The cells of a merged block have one text.
      if (ZolIDrwText_var(content) && listed.insert(content->GetImpl()).second) texts.Append(content);
    }
}

void ZolDrwReplSubCmd::CollectScope(const ZolPathElement& path)
{
  // Paths of members are built from the view, not from the table, set or system that lists them.
  const ZolVar<ZolPathElement> view = ZolTake(path.GetSubPath(ZolIQozView::ClassName()));
  ZOL_ENSURE_PTR(view);
  const ZolBaseUnknown_var object = path.GetLeafElement();
  ZolListValZolBaseUnknown_var members;
  const ZolIAnnAnnotationSet_var set = object;
  if (set) {
    set->GetAnnotations(members);
  } else if (const ZolIDrwTable_var table = object) {
    ListTexts(table, members);
  } else if (const ZolIDrwDimSystem_var system = object) {
    system->GetDimensions(members);
  } else {
    // A leaf that is no annotation is left out without a message.
    if (ZolIDrwAnnotation_var(object)) _scope.push_back(path);
    return;
  }
  for (const ZolBaseUnknown_var& member : members) {
    const ZolVar<ZolPathElement> memberPath = ZolTake(ZolQeuEditorToolbox::BuildPath(view, member));
    if (!memberPath) continue;
    // The members of a set may be tables or dimension systems themselves, so they are opened in
    // turn; those of a table or system go in as they are.
    if (set)
      CollectScope(*memberPath);
    else
      _scope.push_back(*memberPath);
  }
}

// ---- the search

bool ZolDrwReplSubCmd::Search(Mode mode)
{
  // Has to precede FindMatch, which may let go of the _searched whose colour is to be restored.
  RestoreHighlight();
  // If the sheet has nothing either, the scope stays empty, FindMatch fails at once and the user
  // is told that nothing was found.
  if (_scope.empty()) {
    TakeSheet();
    Restart();
  }
  const ZolTextSearch search = _panel->GetSearch();
  while (FindMatch(search)) {
    ++_matchCount;
    if (_panel->GetReframe()) ZolDrwAnnotServicesDSA::ReframeSelected(&_scope[_annotation], GetEditor());
    if (mode == FindNext) {
      Highlight();
      return true;
    }
    ReplaceCurrent();
  }
  // Reads _matchCount, so it has to come before Restart sets it to 0.
  TellEnd();
  Restart();
  return false;
}

bool ZolDrwReplSubCmd::FindMatch(const ZolTextSearch& search)
{
  // The loops have no start values, since each call goes on where the last one stopped. After a
  // match that ends at 7, the next call looks in the same string from 7. A new string starts at 0,
  // and a new annotation drops the old _searched.
  for (; _annotation < _scope.size(); ++_annotation, _searched = nullptr, _string = 0) {
    if (!_searched) _searched = ZolSearchedAnnotation::Create(_scope[_annotation]);
    if (!_searched) continue;
    for (; _string < _searched->GetStrings().size(); ++_string, _position = 0) {
      _match = ZolMatchString(search, _searched->GetStrings()[_string], _position);
      if (!_match) continue;
      _position = _match->GetEnd();
      return true;
    }
  }
  return false;
}

void ZolDrwReplSubCmd::Restart()
{
  // Needs _searched, so it goes before the line that clears it.
  RestoreHighlight();
  _searched = nullptr;
  _match = std::nullopt;
  _annotation = _string = 0;
  _position = _matchCount = 0;
}

/** Alone, so that the user sees it among what he has selected. */
void ZolDrwReplSubCmd::Highlight()
{
  ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(editor);
  editor->GetHSO()->Empty();
  _searched->Highlight(_string, *_match, *editor->GetHSO());
}

void ZolDrwReplSubCmd::RestoreHighlight()
{
  if (!_searched) return;
  _searched->RestoreColor();
  // Highlight has emptied the HSO, so the user's selection is added to it again.
  if (ZolFrmEditor* const editor = GetEditor()) editor->GetHSO()->AddSO(editor->GetCSO());
}

void ZolDrwReplSubCmd::ReplaceCurrent()
{
  // Replace pressed before anything is found does nothing here, and the Find Next joined to it
  // shows the first match.
  if (!_match) return;
  const ZolUnicodeString& by = _panel->GetReplaceWith();
  // Goes on behind the new text: a match starting at 4, replaced by five characters, gives 9.
  // Without this, replacing "a" by "aa" everywhere would find its own result again and never end.
  // If Replace fails, the position stays at the end of the match.
  if (_searched->Replace(_string, *_match, by)) _position = _match->start + by.GetLengthInChar();
  // Dropped, so that a second call cannot replace the same place again.
  _match = std::nullopt;
}

void ZolDrwReplSubCmd::TellEnd()
{
  // Chosen by where the search ran and whether it found anything: a selection with 0 matches gives
  // SearchNotify_none_CSO.
  const char* const message = _isFromSelection ? _matchCount ? "SearchNotify_CSO" : "SearchNotify_none_CSO"
                              : _matchCount    ? "SearchNotify"
                                               : "SearchNotify_none";
  ZolSearchedAnnotation::ShowNotice("DoneNotify", message);
}
