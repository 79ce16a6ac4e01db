/*
 * Sets the pickable flag of annotations inside 2D symbols to the value given at construction. The
 * selection agent offers objects of the pickable-in-symbol type, CollectObjects keeps those that
 * really need a change, and ProcessObjects writes the flag to the collected list.
 */
#include "ZolQelModifiableInLabelCmd.h"

#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotation.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQeuEditorToolbox.h"

ZolQelModifiableInLabelCmd::ZolQelModifiableInLabelCmd(unsigned char modifiable)
    : ZolQelOneShotCmdAdapt("ZolQelModifiableInLabelCmd", 0, ZolSharedCommand), _modifiable(modifiable)
{
  // With a zero flag the two keys keep the values they had after the base constructor.
  if (!modifiable) return;
  _undoTitleKey = "UndoTitleForSet";
  _promptKey = "InitStateMessageForSet";
}

ZolPathElementAgent* ZolQelModifiableInLabelCmd::CreateSelectionAgent()
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_PTR(context, return nullptr);
  return context->CreatePathElementAgent("AnnotationSelectionAgent", 0, ZolIAnnPickableInSymbol::ClassName(),
                                         PicksOne | TakesSeveral);
}

HRESULT ZolQelModifiableInLabelCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIAnnAnnotation_var annotation = path->GetLeafElement();
  ZolBaseUnknown_var owner;
  ZOL_CHECK_TRUE(annotation && SUCCEEDED(annotation->GetOwnerSymbol(owner)), return E_UNEXPECTED);
  // An annotation that belongs to something other than a 2D symbol is passed over, not treated as
  // an error.
  if (!ZolIAnn2DSymbol_var(owner)) return S_FALSE;

  const ZolIAnnPickableInSymbol_var member = annotation;
  ZOL_CHECK_HANDLER(member, return E_UNEXPECTED);
  unsigned char isModifiable = 0;
  member->GetPickable(isModifiable);
  // Nothing to change: with _modifiable at 1, an annotation already at 1 is skipped and one at 0
  // goes into the list.
  if (isModifiable == _modifiable) return S_FALSE;
  list.Append(annotation);
  return S_OK;
}

HRESULT ZolQelModifiableInLabelCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  for (const ZolBaseUnknown_var& annotation : list) {
    const ZolIAnnPickableInSymbol_var member = annotation;
    ZOL_CHECK_HANDLER(member, continue);
    member->SetPickable(_modifiable);
  }
  return S_OK;
}
