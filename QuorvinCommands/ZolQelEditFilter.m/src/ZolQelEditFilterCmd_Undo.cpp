// The filter editor's own undo and redo. Its steps go along with those of the engine, which calls these methods.

#include <iterator>

#include "ZolQelEditFilterCmd.h"
#include "ZolQelEditFilterListItem.h"

// Records the changes of the editor as steps and replays them backwards and forwards. An action
// calls NewStep before it changes anything and KeepStep when it is done. Undo and redo move the
// last step from one list to the other, change the rows under a refresh lock and then restore
// highlight, bar and preview. They return 0 if there is no step to replay.
typedef ZolQelEditFilterCmd Cmd;
typedef ZolQelEditFilterURStep Step;

Cmd::StepReference Cmd::NewStep(Step::Kind kind)
{
  auto* const made = new Step(kind);
  const StepReference step = made;
  // The new step starts with one reference of its own and the variable holds another, so the first
  // is given back here.
  made->Release();
  step->highlightedBefore = GetHighlighted();
  return step;
}

bool Cmd::KeepStep(const StepReference& step)
{
  step->highlightedAfter = GetHighlighted();
  if (!step->HasDoneSomething()) return false;
  _undoSteps.Append(step);
  // Undone steps no longer fit the state after a new change. A step that did nothing returns
  // earlier and leaves them alone.
  _redoSteps.RemoveAll();
  return true;
}

Cmd::StepReference Cmd::MoveStep(Steps& from, Steps& to)
{
  ZOL_CHECK_PTR(from.Size(), return nullptr);
  _isOwnStep = true;
  // Held here before it is removed, so the step stays alive between the two lists.
  const StepReference step = from[from.Size() - 1];
  from.Remove(from.Size() - 1);
  to.Append(step);
  return step;
}

void Cmd::ShowSelectionInPreview(bool isShown)
{
  if (std::exchange(_isSelectionShown, isShown) != isShown) RefreshPrevisualization();
}

void Cmd::RefreshAfterChange()
{
  // Set directly because ShowSelectionInPreview refreshes only when the flag changes, while a
  // refresh is due here in any case.
  _isSelectionShown = false;
  RefreshPrevisualization();
  UpdateOnBackgroundChange();
}

// ---- picks, and changes of rows

/** Those that the step has added. */
static std::vector<Step::Change> GetAdded(const Step& step)
{
  std::vector<Step::Change> added;
  std::ranges::copy_if(step.changes, std::back_inserter(added), &Step::Change::isAdded);
  return added;
}

/** The others. */
static void ApplyToExisting(const Step& step, ZolQelEditFilterVisualization Step::Change::*visualization)
{
  for (const Step::Change& change : step.changes)
    if (!change.isAdded)
      ZolSysDynamicCast<ZolQelEditFilterListItem>(change.row)->ApplyVisualization(change.*visualization);
}

unsigned char Cmd::Undo_PropModification()
{
  const StepReference step = MoveStep(_undoSteps, _redoSteps);
  if (!step) return 0;
  if (step->kind != Step::Selection) {
    const RefreshLock lock(this);
    ApplyToExisting(*step, &Step::Change::before);
    // If a pick changed row A and added row B, A gets its former look above and B is removed here.
    RemoveItems(Step::GetRows(GetAdded(*step)));
  }
  ShowReplayed(*step, step->highlightedBefore);
  return 1;
}

unsigned char Cmd::Redo_PropModification()
{
  const StepReference step = MoveStep(_redoSteps, _undoSteps);
  if (!step) return 0;
  if (step->kind != Step::Selection) {
    const RefreshLock lock(this);
    ApplyToExisting(*step, &Step::Change::after);
    RestoreItems(GetAdded(*step));
  }
  ShowReplayed(*step, step->highlightedAfter);
  return 1;
}

void Cmd::ShowReplayed(const Step& step, const ZolListValZolBaseUnknown_var& highlighted)
{
  SelectListOfElements(highlighted);
  ManageWidgetIfNecessary();
  if (step.kind == Step::ListEdit || !highlighted.Size())
    HideCtxBar();
  else
    ShowCtxBar();
  if (step.kind != Step::Selection) RefreshAfterChange();
}

// ---- removed rows

unsigned char Cmd::Undo_Remove()
{
  const StepReference step = MoveStep(_undoSteps, _redoSteps);
  if (!step) return 0;
  {
    const RefreshLock lock(this);
    RestoreItems(step->changes);
  }
  HideCtxBar();
  SetSelectedObjects(Step::GetRows(step->changes), true);
  RefreshAfterChange();
  ManageWidgetIfNecessary();
  return 1;
}

unsigned char Cmd::Redo_Remove()
{
  const StepReference step = MoveStep(_redoSteps, _undoSteps);
  if (!step) return 0;
  {
    const RefreshLock lock(this);
    RemoveItems(Step::GetRows(step->changes));
  }
  HideCtxBar();
  ClearSelection();
  RefreshAfterChange();
  ManageWidgetIfNecessary();
  return 1;
}
