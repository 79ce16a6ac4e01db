/*
 * Runs a dialog in two steps: it takes the selected reorderable objects, then has the user pick a
 * target and lets their container move them. TakeSelection stores the objects in tree order.
 * CheckTarget, as the filter of the target agent, and Reorder both build their arguments through
 * GetTarget, so what is checked is put together in the same way as what is carried out.
 */
#include "ZolQelReorderObjectCmd.h"

#include "ZolIDftReorderableObject.h"
#include "ZolQelReorderServices.h"
#include "ZolQelReorderTargetAgent.h"
#include "ZolQeuCmdAvailabilityToolbox.h"

ZOL_REGISTER(ZolQelReorderObjectCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelReorderObjectCmd);

ZolQelReorderObjectCmd::ZolQelReorderObjectCmd() : ZolStateCommand(ClassName()) { Need(_objects); }

void ZolQelReorderObjectCmd::BuildGraph()
{
  typedef ZolQelReorderObjectCmd Self;
  _objectsAgent = new ZolPathElementAgent("ZolQelReorderObjectCmd_ReorderableObject",
                                          ZolIDftReorderableObject::ClassName(), PicksOne | TakesSeveral);
  AddCSOClient(_objectsAgent);
  _targetAgent = new ZolQelReorderTargetAgent("ZolQelReorderObjectCmd_TargetObject",
                                              ZolBaseUnknown::ClassName(), PicksOne);
  _targetAgent->SetFilter(Filter(&Self::CheckTarget));

  ZolDialogState* const objects = GetInitialState("ReorderableObjectsState");
  objects->AddDialogAgent(_objectsAgent);
  ZolDialogState* const target = AddDialogState("TargetObjectState");
  target->AddDialogAgent(_targetAgent);
  // Must come before the next transition, whose condition asks only whether objects were given,
  // not whether they can be reordered. That one ends the command for the remaining selections.
  AddTransition(objects, target, Condition(&Self::IsSelectionReorderable), Action(&Self::TakeSelection));
  AddTransition(objects, nullptr, IsOutputSetCondition(_objectsAgent));
  AddTransition(target, nullptr, IsOutputSetCondition(_targetAgent), Action(&Self::Reorder));
}

// ---- the objects

HRESULT ZolQelReorderObjectCmd::ReadSelection(ZolListValZolISpecObject_var& objects)
{
  ZolSO* const selected = _objectsAgent->GetListOfValues();
  ZOL_CHECK_PTR(selected, return E_UNEXPECTED);
  for (const ZolVar<ZolPathElement>& path : selected->GetPaths()) {
    // The reorderable object is looked for along the path and need not be its leaf; a path without
    // one is skipped.
    const ZolISpecObject_var object = path->FindElement(ZolIDftReorderableObject::ClassId());
    ZOL_CHECK_HANDLER(object, continue);
    objects.Append(object);
  }
  return S_OK;
}

unsigned char ZolQelReorderObjectCmd::IsSelectionReorderable(void*)
{
  // Reads into a local list, so testing the condition leaves _objects alone.
  ZolListValZolISpecObject_var objects;
  return SUCCEEDED(ReadSelection(objects)) &&
         ZolQeuCmdAvailabilityToolbox::ZolQelReorderObjectCommandAvailable(objects) == S_OK;
}

unsigned char ZolQelReorderObjectCmd::TakeSelection(void*)
{
  // ReadSelection appends, so objects from an earlier pass have to go first.
  _objects.RemoveAll();
  const HRESULT result = ReadSelection(_objects);
  return SUCCEEDED(result) && SUCCEEDED(OrderByChildren());
}

HRESULT ZolQelReorderObjectCmd::OrderByChildren()
{
  // The lists count from 1, and the first object is read below to find the container for them all.
  ZOL_CHECK_TRUE(_objects.Size(), return E_UNEXPECTED);
  ZolIDftReorderContainer_var container;
  const HRESULT result = ZolQelReorderServices::GetReorderInterface(_objects[1], container);
  if (FAILED(result)) return result;
  ZolListValZolISpecObject_var children, ordered;
  // Walking through the children gives the tree order: with children A, B, C, D and a selection of
  // D, B the result is B, D.
  container->GetOrderedChildren(children);
  for (const ZolISpecObject_var& child : children)
    if (_objects.Locate(child)) ordered.Append(child);
  // The count falls short if an object is not among these children, or was selected twice but is
  // found once. _objects then keeps its old order and the action fails.
  ZOL_CHECK_TRUE(ordered.Size() == _objects.Size(), return E_FAIL);
  _objects = ordered;
  return S_OK;
}

// ---- the target

HRESULT ZolQelReorderObjectCmd::GetTarget(Target& target)
{
  for (const ZolISpecObject_var& object : _objects)
    if (!object->IsNull()) target.objects.Append(object);
  const ZolPathElement* const path = _targetAgent->GetValue();
  // At least one object must still exist, as the container is obtained from the first.
  ZOL_CHECK_PTR(path && target.objects.Size(), return E_UNEXPECTED);
  target.object = path->GetLeafElement();
  target.isAfter = _targetAgent->IsAfter();
  return ZolQelReorderServices::GetReorderInterface(target.objects[1], target.container);
}

unsigned char ZolQelReorderObjectCmd::CheckTarget(ZolDialogAgent*, void*)
{
  Target target;
  // Only S_OK accepts the target; another success code such as S_FALSE refuses it.
  return SUCCEEDED(GetTarget(target)) &&
         target.container->Check(target.objects, target.object, target.isAfter) == S_OK;
}

unsigned char ZolQelReorderObjectCmd::Reorder(void*)
{
  // Built afresh from the agent, so it holds the final pick and side, without objects that have
  // vanished since.
  Target target;
  if (FAILED(GetTarget(target))) return 0;
  const HRESULT result = target.container->Reorder(target.objects, target.object, target.isAfter);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return 0);
  return 1;
}
