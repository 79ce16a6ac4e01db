/*
 * Starts the command that places instances of the selected object, and then goes away itself.
 * Activate sorts the object into annotation template or detail. For each kind a different context
 * of the active working view makes the command, which Repeat then starts. A missing context or a
 * command that cannot be repeated makes the activation fail.
 */
#include "ZolFrmEditor.h"
#include "ZolI2DDetail.h"
#include "ZolI2DFixTogether.h"
#include "ZolIDscInstantiationContextSpecific.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIRepeatableCommand.h"
#include "ZolQelAnnTemplateInstantiationCmd.h"
#include "ZolQeuEditorToolbox.h"

/** Starts the command that places instances of what is selected: a text, a table, a label or a detail. */
class ZolQelInstantiateTemplateCmd : public ZolCommand {
  ZOL_CLASS(ZolQelInstantiateTemplateCmd);

public:
  ZolQelInstantiateTemplateCmd() : ZolCommand("ZolQelInstantiateTemplateCmd", ZolExclusiveCommand) {}
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

private:
  HRESULT InstantiateAnnotationTemplate(const ZolBaseUnknown_var& annTemplate) const;
  HRESULT InstantiateDetail(const ZolBaseUnknown_var& detail) const;
};

ZOL_REGISTER(ZolQelInstantiateTemplateCmd, Implementation, ZolCommand, "Zolnull");
ZOL_FACTORY(ZolQelInstantiateTemplateCmd);

ZolStatusChangeRC ZolQelInstantiateTemplateCmd::Activate(ZolCommand*, ZolNotification*)
{
  // Requested first, so that it also holds for every early return below.
  RequestDelayedDestruction();
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  const ZolCSO* const selection = GetEditor()->GetCSO();
  const auto* const path = dynamic_cast<ZolPathElement*>((*selection)[0]);
  if (selection->GetSize() != 1 || !path) return ZolStatusChangeFailed;
  const ZolBaseUnknown_var object = path->GetLeafElement();
  HRESULT result = S_OK;
  // Asked before the detail, so an object that has a template kind goes this way even if it is
  // also a detail.
  if (ZolQelAnnTemplateInstantiationCmd::GetKind(object) != ZolQelAnnTemplateInstantiationCmd::NoTemplate)
    result = InstantiateAnnotationTemplate(object);
  else if (ZolI2DDetail_var(object) || ZolI2DFixTogether_var(object))
    result = InstantiateDetail(object);
  else
    return ZolStatusChangeFailed;  // nothing that could be placed
  ZOL_CHECK_TRUE(SUCCEEDED(result), return ZolStatusChangeFailed);
  return ZolStatusChangeDone;
}

static HRESULT Repeat(ZolCommand* command)
{
  // A null command gives a null handler, so the callers can pass on what the context made without
  // checking it.
  const ZolIRepeatableCommand_var repeatable = command;
  if (!repeatable) return E_UNEXPECTED;
  repeatable->RepeatCommand();
  return S_OK;
}

HRESULT ZolQelInstantiateTemplateCmd::InstantiateAnnotationTemplate(
    const ZolBaseUnknown_var& annTemplate) const
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  return context ? Repeat(context->CreateTemplateInstantiationCommand(annTemplate)) : E_UNEXPECTED;
}

HRESULT ZolQelInstantiateTemplateCmd::InstantiateDetail(const ZolBaseUnknown_var& detail) const
{
  const auto context =
      ZolQeuEditorToolbox::GetActiveWorkingView<ZolIDscInstantiationContextSpecific>(GetEditor());
  const ZolILinkableObject_var linkable = detail;
  // Stays null if the context or the linkable object is missing, which Repeat turns into
  // E_UNEXPECTED.
  ZolCommand* command = nullptr;
  if (context && linkable) context->GetInstantiationCmd(linkable, command);
  return Repeat(command);
}
