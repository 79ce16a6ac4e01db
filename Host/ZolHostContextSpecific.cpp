/*
 * Gives commands the agents, states and further commands that suit drawings and layouts. The
 * methods choose a class, convert arguments where the interface has only plain types, and hand the
 * new object back without keeping it. ZolHostContextSpecific has no state, so its methods can be
 * called in any order. ZolAnnotatedElementAgent is used only by CreateSelectionAgent, when the
 * selection is for annotations.
 */
#include "Zol2DBaseTextCmd.h"
#include "ZolDrwDimAgent.h"
#include "ZolDrwRecognitionAgent.h"
#include "ZolFrmEditor.h"
#include "ZolHostAreaFillSelectionAgent.h"
#include "ZolHostBalloonCmd.h"
#include "ZolHostLineManipAgent.h"
#include "ZolHostRouteLinkCmd.h"
#include "ZolHostTablePositionAgent.h"
#include "ZolHostTemplateInstantiationCmd.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwImageBase.h"
#include "ZolIDrwLeader.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQelTextAttrLinkCmd.h"

/** Picks what an annotation is made for, not the leaders and section lines above it or the hatching and pictures below. */
class ZolAnnotatedElementAgent : public ZolQelPathElementAgent {
public:
  using ZolQelPathElementAgent::ZolQelPathElementAgent;

protected:
  ZolPathElement* AfterPrecheckPath(ZolPathElement* path) override
  {
    // Only the leaf counts, not what the path leads through. A null path passes both tests and is
    // left to the base class.
    const ZolBaseUnknown_var picked = path ? path->GetLeafElement() : nullptr;
    const bool isAbove = ZolIDrwLeader_var(picked) || ZolIAnnCalloutProperties_var(picked);
    const bool isBelow = ZolIDrwAreaFill_var(picked) || ZolIQozPicture_var(picked);
    // Null turns the pick down; everything else still has to pass the check of the base class.
    return isAbove || isBelow ? nullptr : ZolQelPathElementAgent::AfterPrecheckPath(path);
  }
};

/** What commands get in a drawing or layout, wherever they work there. */
class ZolHostContextSpecific : public ZolIQelContextSpecific {
  ZOL_CLASS(ZolHostContextSpecific);

public:
  // The context comes as a plain number and is cast unchecked, so callers must pass a value of
  // eTextCmdExecutionContext.
  ZolCommand* CreateTextCommand(ZolPathElement* text, unsigned int context) override
  {
    return new Zol2DBaseTextCmd(text, static_cast<eTextCmdExecutionContext>(context));
  }
  // Whatever annotation is given, the command for balloons is made, so the path must lead to
  // something it can edit.
  ZolCommand* CreateAnnotationEditCommand(ZolPathElement* balloon) override
  {
    return new ZolHostBalloonCmd(balloon);
  }
  ZolCommand* CreateBoxManipAgent(ZolPathElement* path, ZolI2DBoxManipulatable* object, unsigned int style,
                                  unsigned char onPath) override
  {
    return new ZolQav2DBoxManipAgent(path, object, style, onPath);
  }
  ZolCommand* CreateLineManipAgent(ZolI2DLineManipulatable* line,
                                   ZolIQel2DLineAgentObservable_var& observable, unsigned int style) override
  {
    // Also an output for the caller. It must be set before the agent is made, because the agent
    // gets the same observable.
    observable = ZolFrmEditor::GetCurrentEditor();
    return new ZolHostLineManipAgent(line, observable, style);
  }
  ZolCommand* CreateDimSystemManipAgent(ZolPathElement* path, ZolBaseUnknown* system, std::uint64_t style,
                                        int context) override
  {
    // The handle has another type here than in CreateDimManipAgent; otherwise both make the same
    // agent. The context must be a value of ManipulationContext.
    return new ZolDrwDimAgent(path, ZolIDrwDimSystem_var(system), style,
                              static_cast<ZolDimAgentExt::ManipulationContext>(context));
  }
  ZolCommand* CreateDimManipAgent(ZolPathElement* path, ZolBaseUnknown* dimension, std::uint64_t style,
                                  int context) override
  {
    return new ZolDrwDimAgent(path, ZolIDrwDimDimension_var(dimension), style,
                              static_cast<ZolDimAgentExt::ManipulationContext>(context));
  }
  ZolCommand* CreateAttrLinkCommand(ZolBaseUnknown_var receiver) override
  {
    return new ZolQelTextAttrLinkCmd(receiver);
  }

  ZolPathElementAgent* CreatePathElementAgent(const ZolString& name, unsigned int draftingBehavior,
                                              const char* elementType, std::uint64_t behavior) override
  {
    return new ZolQelPathElementAgent(name, draftingBehavior, elementType, behavior);
  }
  ZolPathElementAgent* CreateSelectionAgent(const ZolString& name, unsigned int draftingBehavior,
                                            unsigned char forAnnotations, std::uint64_t behavior) override
  {
    // No element type is given in either case. For annotations the choice is made in
    // AfterPrecheckPath instead, which looks at the interfaces of the picked element.
    if (forAnnotations) return new ZolAnnotatedElementAgent(name, draftingBehavior, nullptr, behavior);
    return new ZolQelPathElementAgent(name, draftingBehavior, nullptr, behavior);
  }
  ZolDialogAgent* CreateNamedSelectionAgent(const ZolString& name) override
  {
    // The name alone decides, and it must match exactly: a command that renames its agent gets the
    // plain one, with no behaviour flags and no element type.
    if (name == "SelectionAgent") return new ZolHostAreaFillSelectionAgent(name);
    return new ZolQelPathElementAgent(name, 0, nullptr, 0);
  }
  ZolDialogAgent* CreateTablePositionAgent(const ZolString& name, unsigned int style) override
  {
    return new ZolHostTablePositionAgent(name, style);
  }
  ZolDialogAgent* CreateRecognitionAgent(const ZolString& name, unsigned int style,
                                         std::uint64_t behavior) override
  {
    return new ZolDrwRecognitionAgent(name, style, behavior);
  }
  ZolDialogState* CreateState(ZolStateCommand* command, const ZolString& name) override
  {
    // Not made by a constructor like the others: the static function gets the command too and sets
    // its initial state.
    return ZolQelStateWithGhost::SetInitialStateWithGhost(command, name);
  }

  // These three answers belong to CreateTemplateInstantiationCommand, RouteLinkTemplates and
  // CreateAttrLinkCommand. Whoever takes one of those away must change the answer as well.
  unsigned char IsTemplateInstantiationAllowed() override { return 1; }
  unsigned char IsLinkTemplateAllowed() override { return 1; }
  unsigned char IsAttributeLinkAllowed() override { return 1; }
  ZolCommand* CreateTemplateInstantiationCommand(const ZolBaseUnknown_var& annTemplate) override
  {
    return new ZolHostTemplateInstantiationCmd(annTemplate);
  }
  ZolCommand* RouteLinkTemplates(int mode) override { return new ZolHostRouteLinkCmd(mode); }
};

// One class serves views, sheets and whole documents, so a command gets the same answers whichever
// of these objects it asks.
ZOL_REGISTER(ZolHostContextSpecific, CodeExtension, ZolIQelContextSpecific, "View", "ViewWkv", "Sheet",
             "SheetWkv", "DrwDrawing", "LayoutWkv");
ZOL_BOA(ZolIQelContextSpecific, ZolHostContextSpecific);
