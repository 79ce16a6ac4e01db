/*
 * Runs a command of one state, in which a pick or the current selection is gathered and then
 * treated. BuildGraph ties Collect to the transition as its condition and Process as its action,
 * so the treatment runs only when _objects has something in it. Derived classes supply the agent,
 * the gathering for each path and the treatment.
 */
#include "ZolQelOneShotCmdAdapt.h"

#include "ZolFrmEditor.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolMsgCatalog.h"

void ZolQelOneShotCmdAdapt::BuildGraph()
{
  const ZolString catalog = GetResourceFilename(0);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(catalog, _undoTitleKey));
  ZolDialogState* const state = GetInitialState("InitState");
  state->SetMessage(ZolMsgCatalog::BuildMessage(catalog, _promptKey));

  typedef ZolQelOneShotCmdAdapt Self;
  _agent = CreateSelectionAgent();
  if (!_agent) {
    // Without an agent, Collect reads the editor's selection. The second transition has no
    // condition and ends the command untreated when nothing was gathered.
    AddTransition(state, nullptr, Condition(&Self::Collect), Action(&Self::Process));
    AddTransition(state, nullptr);
    return;
  }
  state->AddDialogAgent(_agent);
  AddCSOClient(_agent);
  ZolDiaCondition* const selected = IsOutputSetCondition(_agent);
  AddTransition(state, nullptr, AndCondition(selected, Condition(&Self::Collect)), Action(&Self::Process));
  // Has to come after the one above, since its condition also holds for picks that Collect
  // accepts. It is meant for the others, and leads back to the same state.
  AddTransition(state, state, selected, Action(&Self::PickAgain));
}

unsigned char ZolQelOneShotCmdAdapt::CheckSelectedPathAndUIActiveObject(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return 0);
  const ZolFrmEditor* const editor = GetEditor();
  ZolBaseUnknown* const active = editor ? editor->GetUIActiveObject().GetLeafElement() : nullptr;
  // The path must go through the active object; when there is none, this test refuses nothing.
  if (active && !path->FindElement(active)) return 0;
  if (_takesLocked) return 1;
  // Walks from the root over the whole path, so a locked sheet or view refuses what lies on it.
  path->InitToTopElement();
  while (ZolBaseUnknown* const element = path->NextChildElement()) {
    unsigned char locked = 0;
    const ZolIDftInheritedViewLock_var lock = element;
    if (lock && SUCCEEDED(lock->IsLocked(locked)) && locked) return 0;
  }
  return 1;
}

unsigned char ZolQelOneShotCmdAdapt::Collect()
{
  // The condition is judged again after a pick that led to nothing, so each run starts with an
  // empty list.
  _objects.RemoveAll();
  ZolSO selected;
  if (!_agent && GetEditor())
    selected.Gather(GetEditor()->GetCSO());
  else if (_agent && _agent->GetListOfValues())
    selected.Gather(_agent->GetListOfValues());
  else if (_agent && _agent->GetValue())
    selected.AddElement(_agent->GetValue());

  for (const ZolVar<ZolPathElement>& path : selected.GetPaths()) {
    // A list for each path, so that whatever a refused path has put in it is dropped.
    ZolListValZolBaseUnknown_var found;
    if (CheckSelectedPathAndUIActiveObject(path) && CollectObjects(path, found) == S_OK)
      _objects.Append(found);
  }
  _objects.RemoveDuplicates();  // a view may be selected together with its sheet
  return _objects.Size() > 0;
}

unsigned char ZolQelOneShotCmdAdapt::Process()
{
  // A failed treatment is undone, but the transition still completes and the command ends.
  if (FAILED(ProcessObjects(_objects))) ExecuteUndoAtEnd();
  return 1;
}

unsigned char ZolQelOneShotCmdAdapt::PickAgain()
{
  // Makes the agent ready for another pick. It exists here, since this transition is added only
  // with an agent.
  _agent->InitializeAcquisition();
  return 1;
}
