#pragma once
#include "ZolIDftViewPositioning.h"
#include "ZolIQozView.h"
#include "ZolOwned.h"
#include "ZolQelAlignViewService.h"
#include "ZolStateCommand.h"

class Zol2DBasePathElementAgent;
class ZolAgentSet;
class ZolPathElementAgent;

/** Moves or turns a view so that a point or line of it meets one of another view. The host's command makes the agents that pick
 * the two elements, and knows what they hold. */
class ZolQelAlignViewCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolQelAlignViewCmd, ZolStateCommand);

public:
  explicit ZolQelAlignViewCmd(const ZolString& name);
  ~ZolQelAlignViewCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

  // What such a command has to supply

  typedef ZolQelAlignViewService::ElementTypeForViewAlignment ElementType;
  virtual HRESULT Virtual_CreateElementAgents(Zol2DBasePathElementAgent*& element,
                                              Zol2DBasePathElementAgent*& reference) = 0;
  /** On the sheet, as ZolQelAlignViewService::GetDataFromSelection gives it. That of the element to be aligned is asked for
   * also after its agent has been re-armed. S_FALSE for an element by which no view can be aligned. */
  virtual HRESULT Virtual_GetElementData(Zol2DBasePathElementAgent* agent, ElementType& type,
                                         ZolMathPoint2D& first, ZolMathPoint2D& second) = 0;
  /** From where the view would go to the reference element with Shift held. */
  virtual HRESULT Virtual_SetTranslationStart(Zol2DBasePathElementAgent* reference,
                                              ZolMathPoint2D& start) = 0;
  virtual HRESULT Virtual_ClearTranslationStart(Zol2DBasePathElementAgent* reference) = 0;
  /** Besides points, curves and paths. */
  virtual HRESULT Virtual_AddElementTypes(Zol2DBasePathElementAgent* agent) = 0;
  virtual void Virtual_ShowAgentFeedback(Zol2DBasePathElementAgent* agent, bool show) = 0;

protected:
  HRESULT SetElementTypes(Zol2DBasePathElementAgent* agent);
  HRESULT GetViewToBeAligned(ZolIDftViewPositioning_var& view);
  /** E_FAIL for a view that does not move: a sheet's own, or a locked one. */
  HRESULT IsViewValidForAlignment(ZolIDftViewPositioning_var& view);

  ZolIDftViewPositioning_var _viewToBeAligned;
  ZolIQozView_var _referenceView;
  ZolOwned<ZolPathElementAgent> _viewAgent;
  ZolOwned<Zol2DBasePathElementAgent> _elementAgent, _referenceAgent;
  ZolOwned<ZolAgentSet> _agentSet;
  /** What the command did is taken back when it ends. */
  bool _undoesAtEnd = false;

private:
  unsigned char Filter_ViewSelection(ZolDialogAgent*, void*);
  unsigned char Filter_ElementSelection(ZolDialogAgent* agent, void*);
  unsigned char AcceptReference();
  unsigned char Action_ToBeAlignedView(void*);
  unsigned char Action_ToBeAlignedElement(void*);
  unsigned char Action_AlignViews(void*);
  bool Align();
};
