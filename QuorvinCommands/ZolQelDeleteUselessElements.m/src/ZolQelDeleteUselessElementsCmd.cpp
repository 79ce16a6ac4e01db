/*
 * Runs a small dialog graph that highlights the useless elements of the active drawing, puts a
 * question and deletes them on a yes. The first transition both collects the elements and shows
 * the box; collecting has to come first, since the number found decides whether there is a
 * question at all. The answer is turned into an Accept on one of two agents, and that agent
 * selects the transition that leaves the second state. When a precondition fails on the way,
 * GiveUp requests the destruction of the command.
 */
#include "ZolApplicationFrame.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDlgNotify.h"
#include "ZolFrmWindow.h"
#include "ZolGiveUp.h"
#include "ZolIDrawing.h"
#include "ZolIQelDeleteUselessElements.h"
#include "ZolMsgCatalog.h"
#include "ZolOwned.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolStateCommand.h"

/** Shows the elements of the drawing that nothing uses any more, and deletes them when the user agrees. */
class ZolQelDeleteUselessElementsCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelDeleteUselessElementsCmd);
  ZOL_CATALOG(ZolQelDeleteUselessElementsCmd, ZolStateCommand);

public:
  ZolQelDeleteUselessElementsCmd();
  void BuildGraph() override;

private:
  unsigned char Action_CollectUselessElements(void*);
  HRESULT CenterTreeOnHighlight();
  unsigned char Action_ConfirmDeletion(void*);
  unsigned char Action_DeleteUselessElements(void*);
  /** Nothing to be asked: the command would wait for ever. */
  unsigned char GiveUp();

  // Filled by Action_CollectUselessElements; Action_ConfirmDeletion reads only its size.
  ZolListValZolBaseUnknown_var _elements;
  ZolIQelDeleteUselessElements_var _drawing;
  ZolOwned<ZolDialogAgent> _yesAgent, _noAgent;
};
ZOL_REGISTER(ZolQelDeleteUselessElementsCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelDeleteUselessElementsCmd);

ZolQelDeleteUselessElementsCmd::ZolQelDeleteUselessElementsCmd() : ZolStateCommand(ClassName(), 0x40)
{
  ZOL_ENSURE_PTR(GetEditor());
  void* active = nullptr;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolDftEditorToolbox::GetUIActiveObject(ZolIDrawing::ClassId(), &active)));
  // The cast relies on the call above having asked for this very interface. The assignment then
  // goes over to the interface for deletion, which the check below finds missing if the drawing
  // does not offer it.
  _drawing = ZolTake(static_cast<ZolIDrawing*>(active));
  ZOL_ENSURE_HANDLER(_drawing);
}

void ZolQelDeleteUselessElementsCmd::BuildGraph()
{
  typedef ZolQelDeleteUselessElementsCmd Self;
  _yesAgent = new ZolDialogAgent("ZolQelDeleteUselessElementsCmd_YesClickAgent");
  _noAgent = new ZolDialogAgent("ZolQelDeleteUselessElementsCmd_NoClickAgent");
  ZolDialogState* const start = GetInitialState("InitialState");
  ZolDialogState* const choice = AddDialogState("UserOptionStep");
  choice->AddDialogAgent(_yesAgent);
  choice->AddDialogAgent(_noAgent);

  AddTransition(
      start, choice, nullptr,
      AndAction(Action(&Self::Action_CollectUselessElements), Action(&Self::Action_ConfirmDeletion)));
  AddTransition(choice, nullptr, IsOutputSetCondition(_yesAgent), Action(&Self::Action_DeleteUselessElements));
  // Needs no action, because Action_ConfirmDeletion has already emptied the selection when the
  // answer was not yes.
  AddTransition(choice, nullptr, IsOutputSetCondition(_noAgent));
}

unsigned char ZolQelDeleteUselessElementsCmd::GiveUp()
{
  // Delayed, because the command is still inside one of its own actions here. The 0 lets callers
  // return this result directly as their own failure.
  RequestDelayedDestruction();
  return 0;
}

// ---- what is useless

unsigned char ZolQelDeleteUselessElementsCmd::Action_CollectUselessElements(void*)
{
  ZOL_CHECK_HANDLER(_drawing, return GiveUp());
  ZOL_CHECK_TRUE(SUCCEEDED(_drawing->GetUselessElements(_elements)), return GiveUp());
  ZolSktEditorToolbox::EmptySO();
  // Must come before CenterTreeOnHighlight, which centres the tree on the highlighted set.
  ZolSktEditorToolbox::PutElemsInSO(_elements, ZolQeuEditorToolbox::HighlightedSet, ZolQeuEditorToolbox::Add);
  ZOL_CHECK_TRUE(SUCCEEDED(CenterTreeOnHighlight()), return GiveUp());
  return 1;
}

// Fails unless the current window is a navigation window with a graph, and the caller then gives
// up before anything is asked.
HRESULT ZolQelDeleteUselessElementsCmd::CenterTreeOnHighlight()
{
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout, return E_UNEXPECTED);
  ZolFrmWindow* const window = layout->GetCurrentWindow();
  ZOL_CHECK_PTR(window, return E_UNEXPECTED);
  auto* const graphic = dynamic_cast<ZolFrmNavigGraphicWindow*>(window);
  ZOL_CHECK_PTR(graphic, return E_UNEXPECTED);
  return ZolCenterGraph::CenterGraph(graphic->GetNavigBox(), "OnHSO");
}

// ---- the question

static ZolUnicodeString GetMessage(const char* key, const char* defaultText)
{
  return ZolMsgCatalog::BuildMessage("ZolQelDeleteUselessElementsCmd", key, nullptr, 0, defaultText);
}

unsigned char ZolQelDeleteUselessElementsCmd::Action_ConfirmDeletion(void*)
{
  // Collecting may have given up already, and then no box must appear.
  if (IsDestructionRequested()) return 0;
  ZOL_CHECK_PTR(_drawing && _yesAgent && _noAgent, return GiveUp());
  ZolUnicodeString text;
  const HRESULT described = _drawing->GetUselessElementsDescription(text);
  ZOL_CHECK_TRUE(SUCCEEDED(described) && !text.IsEmpty(), return GiveUp());
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_CHECK_PTR(frame && frame->GetMainWindow(), return GiveUp());

  constexpr std::uint64_t Question = 0x8000000 | ZolDlgNotify::YesNo;
  // With nothing found the box only informs: it has another title, the description stands without
  // the question, and the No agent is accepted unless the box answers yes.
  const bool asks = _elements.Size() > 0;
  if (asks) text = text + GetMessage("DeleteMessage", "Do you want to delete them?");
  const ZolUnicodeString title =
      asks ? GetMessage("ConfirmDeletionTitle", "Delete Useless Elements")
           : GetMessage("ConfirmNoUselessElementMessageTitle", "No Useless Elements");
  auto* const box =
      new ZolDlgNotify(frame->GetMainWindow(), "ZolQelDeleteUselessElementsCmd_ConfirmDeleteWindow",
                       asks ? Question : ZolDlgNotify::Information);
  if (box->DisplayBlocked(text, title) == ZolDlgNotify::AnswerYes) {
    // No click reaches these agents; accepting one here sets the output that the conditions in
    // BuildGraph test.
    _yesAgent->Accept();
  } else {
    _noAgent->Accept();
    ZolSktEditorToolbox::EmptySO();
  }
  box->RequestDelayedDestruction();
  return 1;
}

unsigned char ZolQelDeleteUselessElementsCmd::Action_DeleteUselessElements(void*)
{
  ZOL_CHECK_HANDLER(_drawing, return GiveUp());
  const bool areDeleted = SUCCEEDED(_drawing->DeleteUselessElements());
  // A deletion that fails may have removed some elements before it stopped, so the command asks
  // for its changes to be undone.
  if (!areDeleted) ExecuteUndoAtEnd();
  ZOL_CHECK_TRUE(areDeleted, return ZolGiveUp(this, "DeletionFailed"), 0);
  return 1;
}
