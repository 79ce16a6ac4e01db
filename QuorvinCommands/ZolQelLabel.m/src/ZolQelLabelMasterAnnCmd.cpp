/*
 * Sets or clears the master annotation of a label, depending on the mode given at construction.
 * The selection agent supplies annotations, CollectObjects turns each path into the object to work
 * on, and ProcessObjects makes the change and announces it. The two methods share a convention:
 * the list holds the label when clearing and the annotation itself when setting.
 */
#include "ZolQelLabelMasterAnnCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQeuEditorToolbox.h"

// Null if there is no annotation, if its owner cannot be had, or if the owner is not a symbol.
static ZolIAnn2DSymbol_var GetLabelOf(const ZolIDrwAnnotation_var& annotation)
{
  ZolBaseUnknown_var owner;
  ZOL_CHECK_TRUE(annotation && SUCCEEDED(annotation->GetOwner(owner)), return nullptr);
  return owner;
}

ZolQelLabelMasterAnnCmd::ZolQelLabelMasterAnnCmd(int mode)
    : ZolQelOneShotCmdAdapt("ZolQelLabelMasterAnnCmd", 0, ZolSharedCommand), _mode(mode)
{
  if (mode == Clear) _undoTitleKey = "UndoTitleForClear";
}

ZolPathElementAgent* ZolQelLabelMasterAnnCmd::CreateSelectionAgent()
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_PTR(context, return nullptr);
  // One annotation is enough to find the label that is to have no master. A master is only set when nothing else is
  // selected, so all are taken.
  return context->CreatePathElementAgent("AnnotationSelectionAgent", 0, ZolIDrwAnnotation::ClassName(),
                                         _mode == Clear ? PicksOne : PicksOne | TakesSeveral);
}

HRESULT ZolQelLabelMasterAnnCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDrwAnnotation_var annotation = path->GetLeafElement();
  const ZolIAnn2DSymbol_var label = GetLabelOf(annotation);
  ZOL_CHECK_HANDLER(label, return E_UNEXPECTED);
  // ProcessObjects reads the list by the same mode, so both choices must agree.
  list.Append(_mode == Clear ? ZolBaseUnknown_var(label) : ZolBaseUnknown_var(annotation));
  return S_OK;
}

HRESULT ZolQelLabelMasterAnnCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  // Exactly one object is accepted, so setting a master fails when several annotations were
  // collected. The list counts from 1.
  ZOL_CHECK_TRUE(list.Size() == 1, return E_UNEXPECTED);
  const ZolIAnn2DSymbol_var label = _mode == Clear ? ZolIAnn2DSymbol_var(list[1]) : GetLabelOf(list[1]);
  ZOL_CHECK_HANDLER(label, return E_UNEXPECTED);
  const HRESULT done = _mode == Clear ? label->ClearMasterAnnotation() : label->SetMasterAnnotation(list[1]);
  ZOL_CHECK_TRUE(SUCCEEDED(done), return E_UNEXPECTED);
  // Reached only after the change has succeeded.
  ZolDfsVisuEventsToolbox::DispatchModify(label);
  return S_OK;
}
