/*
 * Turns events that no command took into changes of the current editor's selection, and brings the
 * helpers of the selected elements in line with it in a separate step. TakeEvent only selects,
 * fills the menu or starts an edit. FollowSelection later compares the selection with what it last
 * saw, then renews the move commands in s_moves and the element in s_single. Leave ends both when
 * a command starts. LeaveSheet notes the selection in s_left, and the next FollowSelection without
 * a running command drops from it what is no longer seen. All this state is static, so there is
 * one set for all editors.
 */
#include "ZolPlainSelection.h"

#include <unordered_map>
#include <unordered_set>

#include "ZolDialogAgent.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIEdit.h"
#include "ZolIEditMove2D.h"
#include "ZolIInSelect.h"
#include "ZolISheet.h"
#include "ZolJournal.h"
#include "ZolRunningCommands.h"

namespace {

/** The move command of one selected element; null when it has none. */
struct Move {
  ZolBaseUnknown_var selected;
  // May have gone in the meantime, so what Get answers has to be tested before use.
  ZolBaseUnknown_WR command;
  // What IsSeen answered when the entry was made; IsFollowed compares it with the answer of now.
  bool isSeen;
};

// One entry for each selected element, in the order of the selection, also for those without a
// command. IsFollowed compares the two by index and relies on this.
std::vector<Move> s_moves;
/** The versions of the selection and of the model for which they were made. */
std::pair<unsigned, unsigned> s_followed;
/** The element that alone is selected, if it does something then, and where that is. */
struct Single {
  ZolIInSelect_var element;
  // Kept because End needs the editor in which Begin was called, and that may no longer be the
  // current one.
  ZolVar<ZolFrmEditor> editor;
};
Single s_single;
void (*s_makeAgentList)(const std::vector<ZolCommand*>&) = nullptr;
void (*s_fillMenu)(ZolDlgContextualMenu*, const ZolBaseUnknown_var&) = nullptr;

// When extending, a press toggles: with A and B selected, a press on B leaves A, and another
// brings B back. Extending with a null path changes nothing, while a plain press on nothing hands
// over an empty set.
void Select(ZolCSO& selection, ZolPathElement* path, bool extends)
{
  if (!extends) {
    ZolSO pressed;
    if (path) pressed.AddElement(path);
    selection.AddSO(&pressed);
  } else if (path && !selection.RemoveElement(path)) {
    selection.AddElement(path);
  }
}

/** What is selected of that on which the user clicks: the element, or what holds it. */
ZolBaseUnknown_var FindSelected(const ZolSO& selection, const ZolPathElement& clicked)
{
  // The loop shortens the path, so it works on a copy. If sheet, view, line is clicked and the
  // path sheet, view is selected, the first round finds nothing and the second answers the view.
  const ZolVar<ZolPathElement> path = ZolTake(clicked.Clone());
  for (; path->GetSize(); path->RemoveLeafElement())
    if (selection.Locate(path) >= 0) return path->GetLeafElement();
  return nullptr;
}

/** In the viewer the first press of the double-click has done it, unless it has ended a command. */
void SelectEdited(const ZolVueNotification& event, ZolPathElement* path)
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  const bool isInTree = dynamic_cast<const ZolGraphViewerEvent*>(event.GetDataNotification());
  if (!editor || isInTree || !path->FindElement(ZolIEdit::ClassId())) return;
  // If the element or something that holds it is selected already, the selection stays as it is.
  if (!FindSelected(*editor->GetCSO(), *path)) Select(*editor->GetCSO(), path, false);
}

/** Not when another sheet is shown than that on which it lies. */
bool IsSeen(ZolBaseUnknown* selected)
{
  const auto* const path = dynamic_cast<ZolPathElement*>(selected);
  // What is no path, or lies on no sheet, counts as seen.
  const ZolISheet_var sheet = path ? path->FindElement(ZolISheet::ClassId()) : nullptr;
  return !sheet || sheet->IsNull() || sheet->IsActiveSheet();
}

/** What was selected when another sheet was shown. */
struct Left {
  std::vector<ZolBaseUnknown_WR> paths;
  unsigned version = 0;  // of the selection that was added last
};
Left s_left;

/** The user does not mean what he no longer sees, unless he has picked it since in the tree. */
void DropLeft(ZolCSO& selection)
{
  // Emptying the record also sets its version back to 0, so that LeaveSheet can note the same
  // selection again later.
  const Left former = std::exchange(s_left, {});
  // Compared by object and not by content: a path object that came into the selection later is not
  // among these and stays.
  std::unordered_set<const ZolBaseUnknown*> left;
  for (const ZolBaseUnknown_WR& path : former.paths)
    if (const ZolBaseUnknown_var selected = path.Get()) left.insert(selected->GetImpl());
  if (left.empty()) return;
  // Runs backwards, since a removal moves the entries behind it to a lower index.
  for (int i = selection.GetSize() - 1; i >= 0; --i) {
    const auto* const path = dynamic_cast<ZolPathElement*>(selection[i]);
    // A selected sheet stays selected although it is not the one shown.
    const bool isSheet = path && ZolISheet_var(path->GetLeafElement());
    if (left.contains(selection[i]->GetImpl()) && !isSheet && !IsSeen(selection[i]))
      selection.RemoveElement(selection[i], 0);
  }
  // Sent once after the loop, not for each element.
  selection.DispatchChange();
}

/** Null for what cannot be moved. */
ZolCommand* MakeMove(ZolBaseUnknown* selected)
{
  auto* const path = dynamic_cast<ZolPathElement*>(selected);
  const ZolIEditMove2D_var element = path ? path->FindElement(ZolIEditMove2D::ClassId()) : nullptr;
  return element ? element->Translate(path) : nullptr;
}

void FollowSingle(ZolFrmEditor* editor, const ZolSO& selection)
{
  auto* const path = selection.GetSize() == 1 ? dynamic_cast<ZolPathElement*>(selection[0]) : nullptr;
  const ZolIInSelect_var element = path && IsSeen(path) ? path->GetLeafElement() : nullptr;
  // The same element in another editor counts as a change: it is ended there and begun here. When
  // there is no element before or after, the editor does not matter.
  if (element == s_single.element && (!element || editor == s_single.editor)) return;
  // s_single is brought up to date before End and Begin are called, and the former element ends
  // before the new one begins.
  const Single former = std::exchange(s_single, element ? Single{element, editor} : Single{});
  if (former.element) former.element->End(former.editor);
  if (element) element->Begin(editor);
}

bool IsFollowed(const ZolSO& selection)
{
  // Equal counts settle the matter without a look at the elements. If a count has moved, the
  // entries are compared one by one, so a change in the model that leaves the same elements
  // selected and seen keeps their commands.
  const std::pair now(selection.GetVersion(), ZolJournal::GetChangeCount());
  if (std::exchange(s_followed, now) == now) return true;
  if (selection.GetSize() != static_cast<int>(s_moves.size())) return false;
  for (int i = 0; i < selection.GetSize(); ++i)
    if (s_moves[i].selected != selection[i] || s_moves[i].isSeen != IsSeen(selection[i])) return false;
  return true;
}

}  // namespace

void ZolPlainSelection::SetAgentListMaker(void (*make)(const std::vector<ZolCommand*>&))
{
  // FollowSelection calls it with the move commands after each change, and Leave with an empty
  // list if it ended any.
  s_makeAgentList = make;
}

void ZolPlainSelection::SetMenuFiller(void (*fill)(ZolDlgContextualMenu*, const ZolBaseUnknown_var&))
{
  s_fillMenu = fill;
}

void ZolPlainSelection::TakeEvent(ZolVueNotification* event, ZolCommand* from, bool alone)
{
  const ZolVar<ZolPathElement> path = ZolEventDistribution::Ask<ZolPathElement>(from, event);
  // A double-click edits even while a command runs; only the selecting before it is left out then.
  if (event->IsAKindOf(ZolEdit::ClassName())) {
    if (!path) return;
    if (alone) SelectEdited(*event, path);
    Edit(path);
    return;
  }
  if (!alone) return;
  if (ZolEventDistribution::IsMove(event) && !event->IsAKindOf(ZolEndPreactivate::ClassName()))
    ZolEventDistribution::ShowCandidate(path, 0);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor) return;
  const auto* const request = dynamic_cast<const ZolContext*>(event);
  // Looked up before the press below can change the selection, so the menu is for what was
  // selected when the click came.
  const ZolBaseUnknown_var selected = request && path ? FindSelected(*editor->GetCSO(), *path) : nullptr;
  if (selected && s_fillMenu) s_fillMenu(request->GetContextualMenu(), selected);
  if (!event->IsAKindOf(ZolActivate::ClassName())) return;
  const ZolVar<ZolMouseEvent> mouse = ZolEventDistribution::Ask<ZolMouseEvent>(from, event);
  // Without a mouse event this is a plain press.
  Select(*editor->GetCSO(), path, mouse && (mouse->GetModifiers() & ZolMouseEvent::Control));
}

ZolCommand* ZolPlainSelection::Edit(ZolPathElement* path)
{
  const ZolIEdit_var edit = path->FindElement(ZolIEdit::ClassId());
  // Must live until Activate has returned, so that the command starts within its scope.
  const ZolRunningCommands::ByUser byUser;
  return edit ? edit->Activate(path) : nullptr;
}

bool ZolPlainSelection::FollowSelection()
{
  if (ZolRunningCommands::GetActive()) return false;
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  // Comes before the comparison, so that IsFollowed judges the selection that is left.
  if (editor) DropLeft(*editor->GetCSO());
  const ZolSO nothing;  // with the last window its selection is gone
  const ZolSO& selected = editor ? *editor->GetCSO() : nothing;
  if (IsFollowed(selected)) return false;

  // What stays selected keeps its command.
  std::unordered_map<const ZolBaseUnknown*, ZolVar<ZolCommand>> former;
  // Takes the old entries out and keeps the commands that still exist, by selected object. If A
  // and B had commands and now B and C are selected, B takes its command over, C gets a new one,
  // and that of A stays in the map and is ended below.
  for (const Move& move : std::exchange(s_moves, {}))
    if (const ZolVar<ZolCommand> command = move.command.Get()) former[move.selected.GetObject()] = command;
  // The loop runs over a copy, so its indexes hold even if a call to an element changes the live
  // selection.
  const ZolSO selection = selected;
  std::vector<ZolCommand*> agents;
  for (int i = 0; i < selection.GetSize(); ++i) {
    const bool isSeen = IsSeen(selection[i]);
    // An element that is not seen leaves its command in the map, which ends it. The extracted node
    // keeps a command that is taken over alive for this round.
    const auto known = isSeen ? former.extract(selection[i]) : decltype(former)::node_type();
    ZolCommand* agent = known ? known.mapped().operator->() : nullptr;
    // A command that is already about to end cannot be taken over and is replaced.
    if (isSeen && (!agent || agent->IsDestructionRequested())) agent = MakeMove(selection[i]);
    // Added without a command too, to keep the entries in step with the selection.
    s_moves.push_back({selection[i], agent, isSeen});
    if (agent) agents.push_back(agent);
  }
  for (const auto& [path, command] : former) command->RequestDelayedDestruction();
  FollowSingle(editor, selection);
  if (s_makeAgentList) s_makeAgentList(agents);
  return true;
}

ZolCommand* ZolPlainSelection::FindMove(ZolPathElement* path)
{
  // Null for a path that is not selected, and also for a selected one that is not seen or cannot
  // be moved.
  for (const Move& move : s_moves)
    if (move.selected == path) return dynamic_cast<ZolCommand*>(move.command.Get().GetObject());
  return nullptr;
}

ZolUnicodeString ZolPlainSelection::GetMoveTitle()
{
  // Passes over commands that are gone, are no dialog agents or have no title.
  for (const Move& move : s_moves)
    if (const ZolVar<ZolDialogAgent> agent = move.command.Get(); agent && !agent->GetUndoTitle().IsEmpty())
      return agent->GetUndoTitle();
  return "";
}

void ZolPlainSelection::Leave()
{
  FollowSingle(nullptr, ZolSO());
  // Without this, a selection that is unchanged when the command ends would pass as followed and
  // its handles would not come back.
  s_followed = {};
  bool hadAgents = false;
  for (const Move& move : std::exchange(s_moves, {})) {
    const ZolVar<ZolCommand> agent = move.command.Get();
    if (!agent) continue;
    agent->RequestDelayedDestruction();
    hadAgents = true;
  }
  if (hadAgents && s_makeAgentList) s_makeAgentList({});
}

void ZolPlainSelection::LeaveSheet()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  const unsigned version = editor ? editor->GetCSO()->GetVersion() : 0;
  // The same selection is noted once, however many sheets are shown in turn: at version 5 the
  // first call stores 5 and adds the paths, the second finds 5 and returns. A changed selection is
  // added to what was noted before.
  if (std::exchange(s_left.version, version) == version || !editor) return;
  for (const ZolVar<ZolPathElement>& path : editor->GetCSO()->GetPaths()) s_left.paths.emplace_back(path);
}
