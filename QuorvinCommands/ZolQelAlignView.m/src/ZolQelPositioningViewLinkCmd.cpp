/*
 * Runs several commands on the positioning links between views with one class. The number given to
 * the constructor selects a row of Functions, and the action in it shapes the dialog graph, the
 * filter on the views and the final step. The first pick fills _views, on which the later actions
 * work. Creating and replacing then ask for a reference view in a second state, while the other
 * actions finish with the first pick.
 */
#include "ZolQelPositioningViewLinkCmd.h"

#include <algorithm>

#include "Zol2DBasePathElementAgent.h"
#include "ZolChangeablePaths.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwRelation.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQesMasterViewObject.h"
#include "ZolMsgCatalog.h"

ZOL_REGISTER(ZolQelPositioningViewLinkCmd, Implementation, ZolStateCommand, "ZolNull");

struct ZolQelPositioningViewLinkCmd::Function {
  // The order matters: BuildGraph treats whatever comes after Delete as a change made by
  // Action_ModifyLink, so a new action has to go on the proper side of it.
  enum Action { Create, Replace, Delete, BreakAlignment, Align, Switch } action;
  int value;  // the alignment mode, or whether the relation is on
  const char* undoTitle;
};
// The place in this table is the number passed to the constructor, so rows must not be reordered
// or inserted in between without changing the callers. Number 6, for example, sets alignment mode
// 2, and number 7 switches the relation off.
const ZolQelPositioningViewLinkCmd::Function ZolQelPositioningViewLinkCmd::Functions[] = {
    {Function::Create, 0, nullptr},
    {Function::Create, 0, nullptr},
    {Function::Replace, 0, "UndoTitleForReplace"},
    {Function::Delete, 0, "UndoTitleForDelete"},
    {Function::BreakAlignment, 0, "UndoTitleForModif"},
    {Function::Align, 1, "UndoTitleForModif"},
    {Function::Align, 2, "UndoTitleForModif"},
    {Function::Switch, 0, "UndoTitleForModif"},
    {Function::Switch, 1, "UndoTitleForModif"}};

// The pointer is never followed; it only carries a number. As it is converted to an unsigned type,
// one comparison covers every bad value: 12 is beyond the table and falls back to row 0, Create.
ZolQelPositioningViewLinkCmd::ZolQelPositioningViewLinkCmd(void* code)
    : _function(Functions[reinterpret_cast<std::uintptr_t>(code) < std::size(Functions)
                              ? reinterpret_cast<std::uintptr_t>(code)
                              : 0])
{
  Need(_views);
  ZOL_CHECK_PTR(code);
  // The rows for Create have no title, so none is set for them.
  if (_function.undoTitle)
    SetUndoTitle(ZolMsgCatalog::BuildMessage("ZolQelPositioningViewLinkCmd", _function.undoTitle));
}

ZolQelPositioningViewLinkCmd::~ZolQelPositioningViewLinkCmd() = default;

// ---- the graph

void ZolQelPositioningViewLinkCmd::BuildGraph()
{
  typedef ZolQelPositioningViewLinkCmd Self;
  const ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(editor);
  const ZolPathElement active = editor->GetUIActiveObject();
  const ZolIQelContextSpecific_var context = active.FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  constexpr unsigned Picks =
      Zol2DBasePathElementAgent::TakesLockedViews | Zol2DBasePathElementAgent::OnlyInRepContext;
  const char* const type = ZolIQeiViewPositioningLink::ClassName();

  _viewAgent = context->CreatePathElementAgent("ViewToPositionAgent", Picks, type, TakesSeveral | Highlights);
  ZOL_ENSURE_PTR(_viewAgent);
  AddCSOClient(_viewAgent);
  // Creating accepts views without a link; the other actions make sense only if one exists.
  if (_function.action != Function::Create) _viewAgent->SetFilter(Filter(&Self::Filter_ViewWithLink));
  ZolDialogState* const views = GetInitialState("ViewToPositionState");
  views->AddDialogAgent(_viewAgent);
  ZolDiaCondition* const isPicked = IsOutputSetCondition(_viewAgent);
  ZolDiaAction* const take = Action(&Self::Action_ViewToPositionSelection);
  // The action take is named first because the second one works on the _views it fills.
  if (_function.action == Function::Delete)
    return void(AddTransition(views, nullptr, isPicked, AndAction(take, Action(&Self::Action_DeleteLink))));
  if (_function.action > Function::Delete)
    return void(AddTransition(views, nullptr, isPicked, AndAction(take, Action(&Self::Action_ModifyLink))));

  // Only Create and Replace get this far, the two actions that need a second view.
  _referenceAgent = context->CreatePathElementAgent("ReferenceViewAgent", Picks, type, Highlights);
  ZOL_ENSURE_PTR(_referenceAgent);
  _referenceAgent->SetFilter(Filter(&Self::Filter_ReferenceView));
  ZolDialogState* const reference = AddDialogState("ReferenceViewState");
  reference->AddDialogAgent(_referenceAgent);
  AddTransition(views, reference, isPicked, take);
  AddTransition(reference, nullptr, IsOutputSetCondition(_referenceAgent),
                Action(&Self::Action_CreateOrReplaceLink));
}

// ---- picks

ZolQelPositioningViewLinkCmd::Views ZolQelPositioningViewLinkCmd::GetViewFromAgent()
{
  Views views;
  // Reads the agent and not _views, since the filter asks before the pick has been taken over.
  const ZolSO* const picked = _viewAgent ? _viewAgent->GetListOfValues() : nullptr;
  ZOL_CHECK_PTR(picked, return views);
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) {
    const ZolIQeiViewPositioningLink_var view = path->GetLeafElement();
    ZOL_CHECK_HANDLER(view, continue);
    views.push_back(view);
  }
  return views;
}

ZolIQeiViewPositioningLink_var ZolQelPositioningViewLinkCmd::GetReferenceViewFromAgent()
{
  const ZolPathElement* const path = _referenceAgent ? _referenceAgent->GetValue() : nullptr;
  ZOL_CHECK_PTR(path, return nullptr);
  ZolBaseUnknown_var view;
  const ZolIQesMasterViewObject_var object = path->GetLeafElement();
  // The leaf may be an object that stands for the view; then the view behind it is used. If there
  // is none, the leaf itself is tried.
  if (object && SUCCEEDED(object->GetView(view)) && view) return view;
  return path->GetLeafElement();
}

static bool HasReference(const ZolIQeiViewPositioningLink_var& view)
{
  ZolIQeiViewPositioningLink_var reference;
  // The return code is not looked at: the handler starts out null, and whether it has been filled
  // is the answer.
  view->GetReferenceView(reference);
  return reference != nullptr;
}

unsigned char ZolQelPositioningViewLinkCmd::Filter_ViewWithLink(ZolDialogAgent*, void*)
{
  // One linked view among several is enough for the pick to pass; Action_ViewToPositionSelection
  // sorts out those without a link. An empty pick is refused.
  return std::ranges::any_of(GetViewFromAgent(), HasReference);
}

unsigned char ZolQelPositioningViewLinkCmd::Filter_ReferenceView(ZolDialogAgent*, void*)
{
  const ZolIQeiViewPositioningLink_var reference = GetReferenceViewFromAgent();
  ZOL_CHECK_HANDLER(reference, return 0);
  // The candidate is judged against all views at once here, but against each one separately when
  // the links are made.
  return Virtual_IsValidReference(GetViewsToPosition(), reference);
}

unsigned char ZolQelPositioningViewLinkCmd::Action_ViewToPositionSelection(void*)
{
  const ZolSO* const picked = _viewAgent ? _viewAgent->GetListOfValues() : nullptr;
  ZOL_CHECK_PTR(picked, return 0);
  // Creating concerns every picked view, the other actions only those that already have a
  // reference.
  const auto concerns = [this](const ZolPathElement& path) {
    const ZolIQeiViewPositioningLink_var view = path.GetLeafElement();
    return view && (_function.action == Function::Create || HasReference(view));
  };
  // Replaces the former choice instead of adding to it. If no view is left, the action still
  // succeeds and the later loops have nothing to do.
  _views.clear();
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*picked, concerns))
    _views.push_back(path->GetLeafElement());
  return 1;
}

ZolQelPositioningViewLinkCmd::Views ZolQelPositioningViewLinkCmd::GetViewsToPosition() const
{
  // Drops null views from a copy, so _views itself stays as picked.
  Views views = _views;
  std::erase_if(views, [](const ZolIQeiViewPositioningLink_var& view) { return view->IsNull(); });
  return views;
}

// ---- links

unsigned char ZolQelPositioningViewLinkCmd::Action_CreateOrReplaceLink(void*)
{
  ZOL_CHECK_PTR(_referenceAgent, return 0);
  ZolIQeiViewPositioningLink_var reference = GetReferenceViewFromAgent();
  ZOL_CHECK_HANDLER(reference, return 0);
  for (ZolIQeiViewPositioningLink_var& view : GetViewsToPosition()) {
    // An unsuitable view is passed over and the remaining ones still get their link.
    if (!Virtual_IsValidReference({view}, reference)) continue;
    int kind = 0, unused = 0;
    // The alignment is determined only for a new link. When replacing, kind stays 0 and the mode
    // below therefore becomes 0.
    if (_function.action == Function::Create &&
        Virtual_GetLinkAlignment(view, reference, kind, unused) != S_OK)
      continue;
    if (FAILED(view->SetReferenceView(reference, 0, 0))) continue;  // its former link stays whole
    // The two numberings are crossed: kind 1 becomes mode 2, kind 2 becomes mode 1, and anything
    // else becomes 0. Passing kind on directly would swap the two alignments.
    const int mode = kind == 1 ? 2 : kind == 2 ? 1 : 0;
    // A failure here ends the loop; links set for earlier views remain.
    ZOL_CHECK_TRUE(SUCCEEDED(view->SetAlignmentMode(mode)), return 0);
  }
  return 1;
}

void ZolQelPositioningViewLinkCmd::Action_DeleteLink()
{
  for (const ZolIQeiViewPositioningLink_var& view : _views) view->RemoveLink();
}

unsigned char ZolQelPositioningViewLinkCmd::Action_ModifyLink(void*)
{
  for (const ZolIQeiViewPositioningLink_var& view : _views) {
    if (_function.action == Function::BreakAlignment) {
      view->BreakLink();
      continue;
    }
    if (_function.action == Function::Align) {
      // The mode comes from the table row, 1 or 2, and is the same for every picked view.
      view->SetAlignmentMode(_function.value);
      continue;
    }
    ZolBaseUnknown_var component;
    int index = 0;
    ZolBaseUnknown* found = nullptr;
    // The call hands out three values, of which only the relation is used.
    view->GetLinkRelation(component, index, &found);
    const ZolIDrwRelation_var relation = ZolTake(found);
    // A view without a relation ends the action with 0: the views before it are already switched,
    // those after it are not.
    ZOL_CHECK_HANDLER(relation, return 0);
    relation->Activate(_function.value);
  }
  return 1;
}
