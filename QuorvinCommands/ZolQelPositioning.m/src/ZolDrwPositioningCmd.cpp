/*
 * Runs the dialog in which elements are picked and then arranged. A first valid selection opens
 * the window; from then on further picks change the list, while the window drives the engine
 * directly. The picked elements and their reference view together decide what may still be added,
 * and the engine collects anew only when the list has really changed. Ending through the window
 * hides it, and cancelling undoes the work as well.
 */
#include "ZolDrwPositioningCmd.h"

#include <algorithm>

#include "ZolDftModelToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwPositioningWnd.h"
#include "ZolI2DDitto.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwEltInView.h"
#include "ZolPathElementAgent.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolSO.h"

ZOL_REGISTER(ZolDrwPositioningCmd, Implementation, ZolStateCommand, "ZolNull");
typedef ZolDrwPositioningCmd ZolQelPositioningCmd;  // the name in its header
ZOL_FACTORY(ZolQelPositioningCmd);

ZolDrwPositioningCmd::ZolDrwPositioningCmd() : ZolStateCommand(ClassName())
{
  SetRepeatMode(0);
  Need(_elements);
  Remember(_referenceView, _engine);
}

// ---- graph

ZolPathElementAgent* ZolDrwPositioningCmd::CreateAgent(const char* name)
{
  return new ZolPathElementAgent(name, ZolBaseUnknown::ClassName(), PicksOne | TakesSeveral);
}

void ZolDrwPositioningCmd::BuildGraph()
{
  typedef ZolDrwPositioningCmd Self;
  _pathElt = CreateAgent("_pathElt");
  AddCSOClient(_pathElt);
  // This agent must exist before the window, which keeps the pointer, and the window before its
  // notifications are asked for below.
  _operationAgent = new ZolDialogAgent("_operationAgent");
  _window = new ZolDrwPositioningWnd(_engine, _operationAgent);
  _wndAgent = new ZolDialogAgent("_wndAgent");
  ZolNotification* const cancel = _window->GetDiaCANCELNotification();
  // The three ways of closing the window share one agent; the transitions tell cancel apart by its
  // notification.
  for (ZolNotification* const end :
       {_window->GetDiaOKNotification(), cancel, _window->GetWindCloseNotification()})
    _wndAgent->AcceptOnNotify(_window, end);
  _pathEltModify = CreateAgent("_pathEltModify");

  ZolDialogState* const elements = GetInitialState("waitForEltState");
  elements->AddDialogAgent(_pathElt);
  _positioningState = AddDialogState("waitForPositioningState");
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_pathEltModify, _wndAgent, _operationAgent})
    _positioningState->AddDialogAgent(agent);

  AddTransition(elements, _positioningState, Condition(&Self::CheckFirstSelection),
                Action(&Self::ShowWindow));
  // The picks are processed inside the condition, so this transition needs no action. It leads
  // back to the same state, ready for the next pick.
  AddTransition(_positioningState, _positioningState,
                AndCondition(IsLastModifiedAgentCondition(_pathEltModify),
                             Condition(&Self::CheckAddedSelection)));
  // The condition of the next transition names no notification and would fit cancel too, so this
  // more specific one stands first.
  AddTransition(_positioningState, nullptr, IsLastModifiedAgentCondition(_wndAgent, cancel),
                Action(&Self::RestoreAndHideWindow));
  AddTransition(_positioningState, nullptr, IsLastModifiedAgentCondition(_wndAgent),
                Action(&Self::HideWindow));
}

ZolStatusChangeRC ZolDrwPositioningCmd::Cancel(ZolCommand*, ZolNotification*)
{
  // Clearing this list does not reach the engine, so nothing is put back here.
  _elements.clear();
  return ZolStatusChangeDone;
}

// ---- elements

unsigned char ZolDrwPositioningCmd::CheckFirstSelection(void*)
{
  ProcessSelection(_pathElt->GetListOfValues(), false);
  // When nothing usable was picked, the condition fails and the command goes on waiting for
  // elements.
  return !_elements.empty();
}

unsigned char ZolDrwPositioningCmd::CheckAddedSelection(void*)
{
  ProcessSelection(_pathEltModify->GetListOfValues(), true);
  return 1;
}

void ZolDrwPositioningCmd::ProcessSelection(ZolSO* picked, bool toggles)
{
  ZOL_ENSURE_PTR(picked);
  // The copy shows afterwards whether the picks changed anything; the comparison also depends on
  // the order.
  const std::vector<ZolBaseUnknown_var> former = _elements;
  if (toggles)
    std::erase_if(_elements, [](const ZolBaseUnknown_var& element) { return element->IsNull(); });
  else
    _elements.clear();
  ZolSO processed;
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) {
    // What lies in a ditto goes with it, however much of it was picked.
    const auto ditto = ZolTake(path->GetSubPath(ZolI2DDitto::ClassName()));
    const ZolPathElement& way = ditto ? *ditto : *path;
    // Several picks inside one ditto lead to the same leaf. Handling it once matters when
    // toggling, as a second pass would take the ditto out again.
    if (processed.AddElement(way.GetLeafElement())) ProcessPath(way, toggles);
  }
  // An ignored pick must not put back what is arranged already.
  if (_elements != former) _engine.SetElements(_elements);
  HighlightElements();
}

/** Main and background view stand fixed on their sheet. */
static bool CanBeMoved(const ZolIView_var& view)
{
  ZolIDftViewMakeUp_var makeUp;
  return view && !ZolDfuDSVToolbox::IsLocked(view) && SUCCEEDED(ZolDftModelToolbox::FindMakeup(view, makeUp));
}

void ZolDrwPositioningCmd::ProcessPath(const ZolPathElement& path, bool toggles)
{
  path.InitToLeafElement();
  // The declarators are evaluated from left to right, so the first call gives the leaf and the
  // second its father.
  const ZolBaseUnknown_var leaf = path.NextFatherElement(), parent = path.NextFatherElement();
  // A filled list without a reference view holds views. From then on annotations and dittos are
  // sent down the branch for views, and views are refused while a reference view is set, so the
  // two kinds do not mix.
  const bool areViews = !_elements.empty() && !_referenceView;
  if (areViews || !(ZolIDrwAnnotation_var(leaf) || ZolI2DDitto_var(leaf))) {
    if (_referenceView || !ZolIDftViewPositioning_var(leaf) || !CanBeMoved(leaf)) return;
    // The make-up stands in for its view when it is the father in the path, so picking the same
    // view again finds the same entry.
    return AddElement(ZolIDftViewMakeUp_var(parent) ? parent : leaf, toggles);
  }
  const ZolIDrwEltInView_var inView = leaf;
  ZolIView_var view;
  if (!inView || FAILED(inView->GetView(view)) || ZolDfuDSVToolbox::IsLocked(view)) return;
  if (_referenceView && !(_referenceView == view)) return;
  AddElement(leaf, toggles);
  // Set after the element was added or taken away: once the last one is toggled out, the next pick
  // may choose another view, or views.
  _referenceView = _elements.empty() ? nullptr : view;
}

void ZolDrwPositioningCmd::AddElement(const ZolBaseUnknown_var& element, bool toggles)
{
  if (!element || element->IsNull()) return;
  // Without toggling, the search is skipped and the element is appended; ProcessSelection has
  // already filtered repeated leaves.
  const auto known = toggles ? std::ranges::find(_elements, element) : _elements.end();
  if (known == _elements.end())
    _elements.push_back(element);
  else
    _elements.erase(known);
}

void ZolDrwPositioningCmd::HighlightElements()
{
  ZolListValZolBaseUnknown_var elements;
  for (const ZolBaseUnknown_var& element : _elements)
    if (!element->IsNull()) elements.Append(element);
  // Emptying the selection first also removes the highlight of picks that were ignored or toggled
  // out.
  ZolSktEditorToolbox::EmptySO();
  ZolSktEditorToolbox::PutElemsInSO(elements, ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
}

// ---- window

unsigned char ZolDrwPositioningCmd::ShowWindow(void*)
{
  if (!_window) return 0;
  // Build acts only once, so the limits of the spinners come from the element that was first in
  // the list when the window was first shown.
  _window->Build(_elements.empty() ? ZolQozTolerances() : ZolQozTolerances(_elements.front()));
  _window->SetVisibility(ZolDlgShow);
  return 1;
}

unsigned char ZolDrwPositioningCmd::HideWindow(void*)
{
  if (_window) _window->SetVisibility(ZolDlgHide);
  return 1;
}

unsigned char ZolDrwPositioningCmd::RestoreAndHideWindow(void* data)
{
  // Cancelling relies on undoing the command's steps at its end, not on the engine's Restore.
  ExecuteUndoAtEnd();
  return HideWindow(data);
}

void ZolDrwPositioningCmd::HideWork() { HideWindow(nullptr); }

void ZolDrwPositioningCmd::ShowWork()
{
  HighlightElements();
  // While the first elements are still awaited the window has not been opened, so it is brought
  // back only in the positioning state.
  if (IsIn(_positioningState)) ShowWindow(nullptr);
}
