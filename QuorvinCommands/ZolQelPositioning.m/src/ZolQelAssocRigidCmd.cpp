/*
 * Sets the position link of the picked annotations to rigid or associative, depending on the flag
 * with which the command was created. One path agent, which takes several elements and is also
 * registered with the CSO, feeds the single transition; its action walks through the agent's
 * elements and hands each suitable one to SetLinkMode.
 */
#include "ZolQelAssocRigidCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolDftEditorToolbox.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIQelAnnotationEditor.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQeuServices.h"

ZOL_REGISTER(ZolQelAssocRigidCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelAssocRigidCmd, const unsigned char*);

// A null pointer counts as not rigid; the pointer is tested before it is read.
ZolQelAssocRigidCmd::ZolQelAssocRigidCmd(const unsigned char* isRigid)
    : ZolStateCommand(ClassName()), _isRigid(isRigid && *isRigid)
{}

void ZolQelAssocRigidCmd::BuildGraph()
{
  const auto context = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_HANDLER(context);
  _annotationAgent = dynamic_cast<Zol2DBasePathElementAgent*>(context->CreatePathElementAgent(
      "_pAnnotgent", 0, ZolIDrwAnnotation::ClassName(), PicksOne | TakesSeveral));
  ZOL_ENSURE_PTR(_annotationAgent);
  AddCSOClient(_annotationAgent);
  GetInitialState()->AddDialogAgent(_annotationAgent);
  AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(_annotationAgent),
                Action(&ZolQelAssocRigidCmd::ApplyLinkMode));
}

static void SetLinkMode(const ZolIDrwAnnotation_var& annotation, bool isRigid)
{
  ZOL_ENSURE_HANDLER(annotation);
  ZolIDrwAssociativePosition_var link;
  ZOL_ENSURE_TRUE(SUCCEEDED(annotation->GetAssociativePosition(link)));
  // An annotation without an associative position is passed over quietly, while a failed query is
  // caught by the check above.
  if (!link) return;
  const ZolIQelAnnotationEditor_var editor = annotation;
  ZOL_ENSURE_HANDLER(editor);
  int mode = 0;
  // The number for the mode comes from the annotation's own editor, so none is fixed here.
  ZOL_ENSURE_TRUE(SUCCEEDED(isRigid ? editor->GetRigidPositionLinkMode(&mode)
                                    : editor->GetAssociativePositionLinkMode(&mode)));
  ZOL_ENSURE_TRUE(SUCCEEDED(link->SetLinkMode(mode)));
}

void ZolQelAssocRigidCmd::ApplyLinkMode()
{
  for (int i = _annotationAgent->GetNbElementInSO() - 1; i >= 0; --i) {
    ZolBaseUnknown_var element;
    _annotationAgent->GetSelection(element, i);
    // Null elements and view texts stay as they are.
    if (element && !ZolQeuServices::IsAViewText(element)) SetLinkMode(element, _isRigid);
  }
}
