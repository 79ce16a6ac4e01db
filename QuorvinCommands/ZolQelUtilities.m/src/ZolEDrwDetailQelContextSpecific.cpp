/*
 * Lets a detail answer requests for commands, agents and states with the answer of its drawing.
 * The methods pass their arguments to Ask, which finds the drawing through FindOwner and calls the
 * same operation there. Two permissions, for link templates and for attribute links, are answered
 * here without asking the drawing. Nothing is cached, so the owner is looked up anew for each
 * request and a detail moved to another sheet would follow its new drawing.
 */
#include "ZolExtensionOfDetail.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISheet.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

/** In a detail, commands work as in the drawing that owns it. */
class ZolEDrwDetailQelContextSpecific : public ZolIQelContextSpecific {
  ZOL_CLASS(ZolEDrwDetailQelContextSpecific);

public:
  ZolCommand* CreateTextCommand(ZolPathElement* text, unsigned int context) override
  {
    // The operation is passed as a member pointer and called on the drawing's interface, so the
    // drawing's own implementation runs and not this one again.
    return Ask(&ZolIQelContextSpecific::CreateTextCommand, text, context);
  }
  ZolCommand* CreateAnnotationEditCommand(ZolPathElement* annotation) override
  {
    return Ask(&ZolIQelContextSpecific::CreateAnnotationEditCommand, annotation);
  }
  ZolCommand* CreateBoxManipAgent(ZolPathElement* path, ZolI2DBoxManipulatable* object, unsigned int style,
                                  unsigned char flag) override
  {
    return Ask(&ZolIQelContextSpecific::CreateBoxManipAgent, path, object, style, flag);
  }
  ZolCommand* CreateLineManipAgent(ZolI2DLineManipulatable* line,
                                   ZolIQel2DLineAgentObservable_var& observable, unsigned int style) override
  {
    // The observable is forwarded as a reference, so what the owner stores in it reaches the
    // caller's own variable.
    return Ask(&ZolIQelContextSpecific::CreateLineManipAgent, line, observable, style);
  }
  ZolCommand* CreateDimSystemManipAgent(ZolPathElement* path, ZolBaseUnknown* system, std::uint64_t style,
                                        int context) override
  {
    return Ask(&ZolIQelContextSpecific::CreateDimSystemManipAgent, path, system, style, context);
  }
  ZolCommand* CreateDimManipAgent(ZolPathElement* path, ZolBaseUnknown* dimension, std::uint64_t style,
                                  int context) override
  {
    return Ask(&ZolIQelContextSpecific::CreateDimManipAgent, path, dimension, style, context);
  }
  ZolCommand* CreateAttrLinkCommand(ZolBaseUnknown_var element) override
  {
    // The drawing makes this command although the permission for attribute links is given below.
    // Without an owner the permission is still 1 but the command is null, so a caller must expect
    // both together.
    return Ask(&ZolIQelContextSpecific::CreateAttrLinkCommand, element);
  }
  ZolPathElementAgent* CreatePathElementAgent(const ZolString& name, unsigned int draftingBehavior,
                                              const char* elementType, std::uint64_t behavior) override
  {
    return Ask(&ZolIQelContextSpecific::CreatePathElementAgent, name, draftingBehavior, elementType,
               behavior);
  }
  ZolPathElementAgent* CreateSelectionAgent(const ZolString& name, unsigned int draftingBehavior,
                                            unsigned char flag, std::uint64_t behavior) override
  {
    return Ask(&ZolIQelContextSpecific::CreateSelectionAgent, name, draftingBehavior, flag, behavior);
  }
  ZolDialogAgent* CreateTablePositionAgent(const ZolString& name, unsigned int style) override
  {
    return Ask(&ZolIQelContextSpecific::CreateTablePositionAgent, name, style);
  }
  ZolDialogAgent* CreateRecognitionAgent(const ZolString& name, unsigned int flags,
                                         std::uint64_t behavior) override
  {
    return Ask(&ZolIQelContextSpecific::CreateRecognitionAgent, name, flags, behavior);
  }
  unsigned char IsTemplateInstantiationAllowed() override
  {
    // Without an owner the answer is 0, so template instantiation is then refused.
    return Ask(&ZolIQelContextSpecific::IsTemplateInstantiationAllowed);
  }
  // Fixed for details, whatever the drawing itself would allow.
  unsigned char IsLinkTemplateAllowed() override { return 0; }
  unsigned char IsAttributeLinkAllowed() override { return 1; }
  ZolCommand* CreateTemplateInstantiationCommand(const ZolBaseUnknown_var& annotationTemplate) override
  {
    return Ask(&ZolIQelContextSpecific::CreateTemplateInstantiationCommand, annotationTemplate);
  }
  ZolCommand* RouteLinkTemplates(int mode) override
  {
    return Ask(&ZolIQelContextSpecific::RouteLinkTemplates, mode);
  }
  ZolDialogState* CreateState(ZolStateCommand* command, const ZolString& name) override
  {
    return Ask(&ZolIQelContextSpecific::CreateState, command, name);
  }
  ZolDialogAgent* CreateNamedSelectionAgent(const ZolString& name) override
  {
    return Ask(&ZolIQelContextSpecific::CreateNamedSelectionAgent, name);
  }

private:
  /** The owner's answer; null, 0 or false without one. */
  template <class Answer, class... Parameters, class... Arguments>
  Answer Ask(Answer (ZolIQelContextSpecific::*operation)(Parameters...), Arguments&&... arguments)
  {
    // The handler keeps the owner referenced until the call is over. Parameters and arguments are
    // separate packs because the first come from the signature of the operation and the second
    // from what is passed: a handler taken by value in the signature arrives here as a reference,
    // and a single pack could not be deduced as both.
    const ZolIQelContextSpecific_var owner = FindOwner();
    return owner ? ((*owner).*operation)(std::forward<Arguments>(arguments)...) : Answer();
  }
  ZolIQelContextSpecific_var FindOwner() const;
};

ZOL_REGISTER(ZolEDrwDetailQelContextSpecific, CodeExtension, ZolIQelContextSpecific, "DrwDetail");
ZOL_BIND(ZolIQelContextSpecific, ZolEDrwDetailQelContextSpecific,
         (&ZolExtendDetail<ZolIQelContextSpecific, ZolEDrwDetailQelContextSpecific>));

// Goes from the detail, taken as a view, to its sheet and from there to the drawing. If one of
// these steps yields nothing, the check reports it and the result is null, which Ask turns into an
// empty answer.
ZolIQelContextSpecific_var ZolEDrwDetailQelContextSpecific::FindOwner() const
{
  const ZolIView_var detail = GetImpl();
  ZOL_CHECK_HANDLER(detail, return nullptr);
  ZolISheet_var sheet;
  detail->GetSheet(sheet);
  ZOL_CHECK_HANDLER(sheet, return nullptr);
  ZolIDrawing_var drawing;
  sheet->GetDrawing(drawing);
  // The drawing has to implement the interface itself; this assignment asks it for that and leaves
  // the handler null otherwise.
  const ZolIQelContextSpecific_var owner = drawing;
  ZOL_CHECK_HANDLER(owner, return nullptr);
  return owner;
}
