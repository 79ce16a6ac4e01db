#pragma once
#include "ZolBaseUnknown.h"

class ZolCommand;
class ZolDialogAgent;
class ZolDialogState;
class ZolPathElement;
class ZolPathElementAgent;
class ZolStateCommand;
class ZolString;
ZOL_FORWARD(ZolI2DBoxManipulatable, ZolI2DLineManipulatable, ZolIQel2DLineAgentObservable,
            ZolIQelContextSpecific);

/**
 * The factory of the active working view: makes the agents, edit commands and states that suit the context in which
 * the user works. What it makes belongs to the caller; null when the context has none.
 */
class ZolIQelContextSpecific : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelContextSpecific);

public:
  /** `context` 2 edits after a double-click. */
  virtual ZolCommand* CreateTextCommand(ZolPathElement* text, unsigned int context) = 0;
  virtual ZolCommand* CreateAnnotationEditCommand(ZolPathElement* annotation) = 0;
  virtual ZolCommand* CreateBoxManipAgent(ZolPathElement* path, ZolI2DBoxManipulatable* object,
                                          unsigned int style, unsigned char flag) = 0;
  virtual ZolCommand* CreateLineManipAgent(ZolI2DLineManipulatable* line,
                                           ZolIQel2DLineAgentObservable_var& observable,
                                           unsigned int style) = 0;
  virtual ZolCommand* CreateDimSystemManipAgent(ZolPathElement* path, ZolBaseUnknown* system,
                                                std::uint64_t style, int context) = 0;
  virtual ZolCommand* CreateDimManipAgent(ZolPathElement* path, ZolBaseUnknown* dimension,
                                          std::uint64_t style, int context) = 0;
  virtual ZolCommand* CreateAttrLinkCommand(ZolBaseUnknown_var element) = 0;
  virtual ZolPathElementAgent* CreatePathElementAgent(const ZolString& name, unsigned int draftingBehavior,
                                                      const char* elementType, std::uint64_t behavior) = 0;
  virtual ZolPathElementAgent* CreateSelectionAgent(const ZolString& name, unsigned int draftingBehavior,
                                                    unsigned char flag, std::uint64_t behavior) = 0;
  virtual ZolDialogAgent* CreateTablePositionAgent(const ZolString& name, unsigned int style) = 0;
  virtual ZolDialogAgent* CreateRecognitionAgent(const ZolString& name, unsigned int flags,
                                                 std::uint64_t behavior) = 0;
  virtual unsigned char IsTemplateInstantiationAllowed() = 0;
  virtual unsigned char IsLinkTemplateAllowed() = 0;
  virtual unsigned char IsAttributeLinkAllowed() = 0;
  virtual ZolCommand* CreateTemplateInstantiationCommand(const ZolBaseUnknown_var& annotationTemplate) = 0;
  virtual ZolCommand* RouteLinkTemplates(int mode) = 0;
  /** The state in which the command starts; the command owns it. */
  virtual ZolDialogState* CreateState(ZolStateCommand* command, const ZolString& name) = 0;
  /** "SelectionAgent" selects what is to bound an area. */
  virtual ZolDialogAgent* CreateNamedSelectionAgent(const ZolString& name) = 0;
};
