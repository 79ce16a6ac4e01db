/*
 * Lets the user pick an object for the link template panel and works out which packages and which
 * type that object stands for. The pick goes through an agent that can also run a companion
 * command in another document, which hands its selection back. Once the agent has a value, a clone
 * of the path is kept in _picked and the panel is switched to its package filter mode. GetPackages
 * and GetSelectedType read _picked, so they answer E_UNEXPECTED until a pick has been made.
 */
#include "ZolQelObjSelForPackageCmd.h"

#include "ZolGlobalFunctions.h"
#include "ZolIDrwLinkTemplateRelatedObject.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQelAnnLinkTemplate.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVrnServices.h"

ZOL_REGISTER(ZolQelObjSelForPackageCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelObjSelForPackageCmd);
ZOL_REGISTER(ZolQelObjectSelOtherDocAgent, Implementation, ZolOtherDocumentAgent, "ZolNull");
ZOL_REGISTER(ZolQelObjectSelOtherDocCmd, Implementation, ZolMultiDocumentCommand, "ZolNull");
ZOL_FACTORY(ZolQelObjectSelOtherDocCmd);

ZolQelObjSelForPackageCmd::ZolQelObjSelForPackageCmd()
    : ZolStateCommand("ZolQelObjSelForPackageCmd", ZolSharedCommand)
{}

ZolQelAnnLinkTemplate* ZolQelObjSelForPackageCmd::GetPanel() const
{
  // The cast gives null when the father is not the panel, so callers test the result before using
  // it.
  return dynamic_cast<ZolQelAnnLinkTemplate*>(GetFather());
}

ZolFrmEditor* ZolQelObjSelForPackageCmd::FindEditor() const
{
  return GetPanel() ? GetPanel()->GetEditor() : ZolStateCommand::FindEditor();
}

ZolStatusChangeRC ZolQelObjSelForPackageCmd::Activate(ZolCommand*, ZolNotification*)
{
  ZolQelCursorDefinition::SetDefaultCursor(this, CursorPicker);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelObjSelForPackageCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  if (GetPanel()) GetPanel()->SetPackagePickerState(0);
  return ZolStateCommand::Cancel(from, notification);
}

void ZolQelObjSelForPackageCmd::BuildGraph()
{
  // Without a panel nobody could receive the pick, so the command asks to be destroyed, later
  // rather than here because BuildGraph is still running.
  if (!GetPanel()) return RequestDelayedDestruction();
  _agent = new ZolQelObjectSelOtherDocAgent("ObjectSeelectionAgent");
  _agent->SetFather(this);
  _agent->SetElementType(ZolIVrnObject::ClassName());
  _agent->SetBehavior(PicksOne);

  // The initial state comes from the active working view; a view without ZolIQelContextSpecific
  // yields no state and ends the command.
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZolDialogState* const initial = context ? context->CreateState(this, "InitialState") : nullptr;
  ZOL_CHECK_HANDLER(initial, return RequestDelayedDestruction());
  initial->AddDialogAgent(_agent);
  AddTransition(initial, nullptr, IsOutputSetCondition(_agent),
                Action(&ZolQelObjSelForPackageCmd::Action_ObjectSelected));
}

void ZolQelObjSelForPackageCmd::Action_ObjectSelected()
{
  ZOL_ENSURE_PTR(GetPanel() && _agent && _agent->GetValue());
  // The clone keeps the pick independent of the agent's own value, and it is stored before the
  // panel is told so that GetPackages can already answer.
  _picked = ZolTake(_agent->GetValue()->Clone());
  GetPanel()->SetPackageFilterMode(1);
}

HRESULT ZolQelObjSelForPackageCmd::GetPackages(ZolListValZolUnicodeString& packages) const
{
  ZOL_CHECK_PTR(_picked, return E_UNEXPECTED);
  const HRESULT isKnown = ZolQelTextTemplateToolbox::GetPackagesFromObject(_picked, packages);
  ZOL_CHECK_TRUE(SUCCEEDED(isKnown), return E_UNEXPECTED);
  return S_OK;
}

/** The instance, or for a root the reference. */
static ZolBaseUnknown_var GetComponentOf(const ZolIPLMNavOccurrence_var& occurrence)
{
  ZolIPLMNavInstance* instance = nullptr;
  occurrence->GetRelatedInstance(instance);
  if (instance) return ZolTake(instance);
  ZolIPLMNavReference* reference = nullptr;
  occurrence->GetRelatedReference(reference);
  // With neither an instance nor a reference, the occurrence itself is returned, so the caller
  // still has an object to type.
  return reference ? ZolBaseUnknown_var(ZolTake(reference)) : ZolBaseUnknown_var(occurrence);
}

HRESULT ZolQelObjSelForPackageCmd::GetSelectedType(ZolIType_var& type, ZolUnicodeString& package) const
{
  ZOL_CHECK_PTR(_picked, return E_UNEXPECTED);
  ZolBaseUnknown_var object = _picked->FindElement(ZolIVrnObject::ClassId());
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  if (const ZolIPLMNavOccurrence_var occurrence = object) object = GetComponentOf(occurrence);
  // A related object is replaced by its target for typing; if no target is found, the object
  // itself is typed.
  if (ZolIDrwLinkTemplateRelatedObject_var(object) || ZolIDuiLinkTemplateRelatedObject_var(object)) {
    const ZolBaseUnknown_var target = ZolQelTextTemplateToolbox::GetRelatedTargetObject(object, _picked);
    if (target) object = target;
  }
  const HRESULT isTyped = ZolVrnSharedServices::GetPrimaryType(object, type);
  // S_FALSE covers both a failed lookup and a missing type, and leaves package untouched.
  if (FAILED(isTyped) || !type) return S_FALSE;
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_HANDLER(dictionary, return E_UNEXPECTED);
  dictionary->GetPackage(type, package);
  return S_OK;
}

// ---- other documents

ZolQelObjectSelOtherDocAgent::ZolQelObjectSelOtherDocAgent(const ZolString& name)
    : ZolOtherDocumentAgent(name, ZolQelObjectSelOtherDocCmd::ClassName(), "ZolQuorvinCommands", nullptr, 0)
{}

void ZolQelObjectSelOtherDocCmd::BuildGraph()
{
  const ZolOtherDocumentAgent* const caller = GetCallingAgent();
  ZOL_CHECK_PTR(caller, return RequestDelayedDestruction());
  // The other document accepts the same element type and pick behavior as the calling agent, which
  // for the agent above means one ZolIVrnObject.
  _agent = new ZolPathElementAgent("FeatureSelection", caller->GetElementType(1), caller->GetBehavior());
  GetInitialState()->AddDialogAgent(_agent);
  AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(_agent),
                Action(&ZolQelObjectSelOtherDocCmd::Action_ReturnValue));
}

void ZolQelObjectSelOtherDocCmd::Action_ReturnValue()
{
  ZOL_ENSURE_PTR(_agent);
  ReturnValue(_agent->GetValue());
}
