/*
 * Sorts objects by alias inside the containers that hold them. The user picks either the objects
 * themselves or a parent, in the tree or in the viewer, whose children are then taken. The action
 * for the agent that was used fills _objects through Prepare, and SortObjects then empties it
 * again, one kind of container interface at a time. SortGroup works out the new order and asks the
 * container for the moves.
 */
#include "ZolQelSortObjectCmd.h"

#include <algorithm>

#include "ZolIDftReorderableObject.h"
#include "ZolINavigateObject.h"
#include "ZolQelReorderServices.h"
#include "ZolQelSortObjectAgent.h"
#include "ZolQeuCmdAvailabilityToolbox.h"

ZOL_REGISTER(ZolQelSortObjectCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelSortObjectCmd);

ZolQelSortObjectCmd::ZolQelSortObjectCmd() : ZolStateCommand(ClassName()) {}

// Puts three agents into one set and one state, so the way of picking decides which transition
// fires. In each transition the first action fills _objects and the second consumes it, so their
// order matters.
void ZolQelSortObjectCmd::BuildGraph()
{
  typedef ZolQelSortObjectCmd Self;
  _childrenAgent = new ZolPathElementAgent("ZolQelSortObjectCmd_ChildrenAgent",
                                           ZolIDftReorderableObject::ClassName(), PicksOne | TakesSeveral);
  _childrenAgent->AddElementType(ZolINavigateObject::ClassName());
  _childrenAgent->SetFilter(Filter(&Self::CheckChildren));
  _treeParentAgent = new ZolQelSortObjectAgent("ZolQelSortObjectCmd_SpecTreeParentAgent",
                                               ZolINavigateObject::ClassName(), PicksOne | TakesSeveral);
  _treeParentAgent->SetFilter(Filter(&Self::CheckParent));
  _viewerParentAgent = new ZolPathElementAgent("ZolQelSortObjectCmd_2DViewerParentAgent",
                                               ZolINavigateObject::ClassName(), PicksOne | TakesSeveral);
  _viewerParentAgent->SetFilter(Filter(&Self::CheckParent));
  _agents = new ZolAgentSet("ZolQelSortObjectCmd_AgentSet", Highlights);
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_childrenAgent, _treeParentAgent, _viewerParentAgent})
    _agents->AddAgent(agent);
  AddCSOClient(_agents);

  ZolDialogState* const state = GetInitialState("SortObjectSelectionState");
  state->AddDialogAgent(_agents);
  AddTransition(state, nullptr, IsOutputSetCondition(_childrenAgent),
                AndAction(Action(&Self::TakeSelectedChildren), Action(&Self::SortObjects)));
  AddTransition(state, nullptr, IsOutputSetCondition(_treeParentAgent),
                AndAction(Action(&Self::TakeChildrenOfTreeParent), Action(&Self::SortObjects)));
  AddTransition(state, nullptr, IsOutputSetCondition(_viewerParentAgent),
                AndAction(Action(&Self::TakeChildrenOfViewerParent), Action(&Self::SortObjects)));
}

// ---- what is picked

/** The object of each picked path, up to the first path without one. */
static void ReadReorderables(ZolPathElementAgent* agent, ZolListValZolISpecObject_var& objects)
{
  for (const ZolVar<ZolPathElement>& path : agent->GetListOfValues()->GetPaths()) {
    const ZolISpecObject_var object = path->FindElement(ZolIDftReorderableObject::ClassId());
    // Ends the reading instead of skipping the path: of A, X, B with X not reorderable just A is
    // kept, and CheckChildren then refuses the selection for having fewer than two objects.
    if (!object) return;
    objects.Append(object);
  }
}

// Looks at the first path alone. An empty selection gives a null handler, which CheckParent and
// TakeChildrenOfParent both turn down.
static ZolINavigateObject_var GetNavigateObject(ZolPathElementAgent* agent)
{
  const auto paths = agent->GetListOfValues()->GetPaths();
  return paths.empty() ? nullptr : paths.front()->FindElement(ZolINavigateObject::ClassId());
}

unsigned char ZolQelSortObjectCmd::CheckChildren(ZolDialogAgent* agent, void*)
{
  Objects objects;
  ReadReorderables(dynamic_cast<ZolPathElementAgent*>(agent), objects);
  ZolListValZolBaseUnknown_var all;
  for (const ZolISpecObject_var& object : objects) all.Append(object);
  // The count comes first, so the toolbox is not asked about a selection that is too small to
  // sort.
  return objects.Size() >= 2 && ZolQeuCmdAvailabilityToolbox::ZolQelSortObjectCommandAvailable(all) == S_OK;
}

unsigned char ZolQelSortObjectCmd::CheckParent(ZolDialogAgent* agent, void*)
{
  const ZolINavigateObject_var parent = GetNavigateObject(dynamic_cast<ZolPathElementAgent*>(agent));
  return parent && ZolQeuCmdAvailabilityToolbox::ZolQelSortObjectCommandAvailable({parent}) == S_OK;
}

// ---- what is sorted

unsigned char ZolQelSortObjectCmd::TakeSelectedChildren(void*)
{
  // Reads the paths again, because CheckChildren keeps nothing of what it found.
  Objects objects;
  ReadReorderables(_childrenAgent, objects);
  return SUCCEEDED(Prepare(objects));
}

unsigned char ZolQelSortObjectCmd::TakeChildrenOfTreeParent(void*)
{
  return TakeChildrenOfParent(_treeParentAgent);
}

unsigned char ZolQelSortObjectCmd::TakeChildrenOfViewerParent(void*)
{
  return TakeChildrenOfParent(_viewerParentAgent);
}

// Common part of the two parent actions, which differ in nothing but the agent they pass. The
// actions need a method each, since their void* argument does not tell which agent was used.
unsigned char ZolQelSortObjectCmd::TakeChildrenOfParent(ZolPathElementAgent* agent)
{
  const ZolINavigateObject_var parent = GetNavigateObject(agent);
  ZOL_CHECK_HANDLER(parent, return 0);
  const std::unique_ptr<ZolListValZolBaseUnknown_var> children(parent->GetChildren());
  Objects objects;
  for (const ZolBaseUnknown_var& child : *children) objects.Append(child);
  return SUCCEEDED(Prepare(objects));
}

// Starts from an empty list, so leftovers of an earlier attempt cannot mix in. Objects that cannot
// be reordered are dropped without refusing the rest; the call fails if fewer than two remain.
HRESULT ZolQelSortObjectCmd::Prepare(const Objects& objects)
{
  _objects.clear();
  for (const ZolISpecObject_var& object : objects) {
    const ZolIDftReorderableObject_var reorderable = object;
    if (!reorderable) continue;
    const HRESULT result = reorderable->IsReorderable();
    ZOL_CHECK_TRUE(SUCCEEDED(result), continue);
    // SUCCEEDED also accepts S_FALSE, so a plain "no" has to be sorted out separately from a
    // failure.
    if (result != S_OK) continue;
    ZolBaseUnknown_var container;
    IID kind;
    ZOL_CHECK_TRUE(SUCCEEDED(reorderable->GetContainer(container, kind)), continue);
    // Keeps the interface of the container but not the container, which SortGroup looks up again
    // for its group.
    _objects.push_back({object, kind});
  }
  ZOL_CHECK_TRUE(_objects.size() >= 2, return E_FAIL);
  return S_OK;
}

unsigned char ZolQelSortObjectCmd::SortObjects(void*)
{
  ZOL_CHECK_TRUE(_objects.size() >= 2, return 0);
  // Each round takes the kind of the last object and removes its whole group, so the loop ends.
  // With kinds K, L, K the first round sorts objects one and three, and the second gets a lone
  // object, which SortGroup leaves alone.
  while (!_objects.empty()) {
    // A copy, because the element it is read from is erased below.
    const IID kind = _objects.back().kind;
    Objects group;
    std::erase_if(_objects, [&](const Sorted& sorted) {
      const bool isOfKind = sorted.kind == kind;
      if (isOfKind) group.Append(sorted.object);
      return isOfKind;
    });
    // A failure stops the command here, but groups sorted in earlier rounds stay sorted.
    ZOL_CHECK_TRUE(SUCCEEDED(SortGroup(group)), return 0);
  }
  return 1;
}

// Asks the container whether the move is possible before making it. An empty list is a success
// without a call. If Check succeeds with something other than S_OK, nothing moves and that result
// is passed on, which the callers count as success.
static HRESULT ApplyReorder(const ZolIDftReorderContainer_var& container,
                            const ZolListValZolISpecObject_var& objects, const ZolISpecObject_var& anchor,
                            unsigned char after)
{
  if (!objects.Size()) return S_OK;
  const HRESULT result = container->Check(objects, anchor, after);
  if (FAILED(result)) {
    ZolCheckFailed("", "Failed to Validate Reorderlist");
    return E_FAIL;
  }
  return result == S_OK ? container->Reorder(objects, anchor, after) : result;
}

HRESULT ZolQelSortObjectCmd::SortGroup(const Objects& group)
{
  if (group.Size() < 2) return S_FALSE;
  ZolIDftReorderContainer_var container;
  // The container of the first object stands for the whole group; the size check below confirms
  // that it holds the others too.
  const HRESULT result = ZolQelReorderServices::GetReorderInterface(group[1], container);
  if (FAILED(result)) return result;
  Objects children, sorted;
  container->GetOrderedChildren(children);
  // From the order of the tree, which objects of one name keep.
  for (const ZolISpecObject_var& child : children)
    if (group.Locate(child)) sorted.Append(child);
  // Objects can share a kind of interface and still sit in different containers. One that is
  // missing from these children makes the counts differ, and the group fails before anything is
  // moved.
  ZOL_CHECK_TRUE(sorted.Size() == group.Size(), return E_FAIL);
  // Has to be read before the sort, while sorted[1] is still the object of the group that stands
  // first in the tree.
  const int place = children.Locate(sorted[1]);
  sorted.Sort(&ZolQelReorderServices::CompareByAlias);
  // The child just before the group's first one is not in the group, so it can serve as a fixed
  // anchor. For children X, C, A with C and A picked, place is 2 and A, C are requested after X.
  if (place > 1) return ApplyReorder(container, sorted, children[place - 1], 1);

  // Nothing stands before them: the first child stays, and the others go around it.
  const ZolISpecObject_var& anchor = children[1];
  // For children C, A, D, all picked, the anchor is C: A goes before it and D after it, which
  // gives A, C, D.
  Objects before, after;
  for (const ZolISpecObject_var& object : sorted)
    if (!(object == anchor)) (sorted.Locate(object) < sorted.Locate(anchor) ? before : after).Append(object);
  const HRESULT moved = ApplyReorder(container, before, anchor, 0);
  return FAILED(moved) ? moved : ApplyReorder(container, after, anchor, 1);
}
