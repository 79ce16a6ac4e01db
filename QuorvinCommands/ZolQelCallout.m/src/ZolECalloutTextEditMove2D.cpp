/*
 * Builds the agent with which the letters of a callout are dragged as a box.
 * CreateTranslateCommand checks whether a drag is allowed here and then hands over to
 * CreateTextManipAgent, which ZolQelCalloutEditCmd also calls directly with its own checks. The
 * agent needs a path that holds a view and whose leaf can be moved as a 2D box.
 */
#include "ZolECalloutTextEditMove2D.h"

#include "ZolFrmEditor.h"
#include "ZolIAnnCalloutTextEditor.h"
#include "ZolIEditMovePanel.h"
#include "ZolIQelContextSpecific.h"
#include "ZolITrelvin.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelCalloutText2DBoxHdlRep.h"

ZOL_REGISTER(ZolECalloutTextEditMove2D, CodeExtension, ZolIEditMove2D, "ZolAnnCalloutTextProxy");
ZOL_BOA(ZolIEditMove2D, ZolECalloutTextEditMove2D);
ZOL_TIE(ZolIEditMovePanel, ZolECalloutTextEditMove2D);

ZolCommand* ZolECalloutTextEditMove2D::CreateTranslateCommand(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolIAnnCalloutTextEditor_var text = GetImpl();
  ZOL_CHECK_HANDLER(text, return nullptr);
  // Both conditions must hold: the text says that it is movable, and the path runs through a
  // ZolITrelvin. Direct callers of CreateTextManipAgent skip this test.
  return text->IsMovable() && path->FindElement(ZolITrelvin::ClassId()) ? CreateTextManipAgent(path)
                                                                        : nullptr;
}

ZolQel2DBoxManipAgent* ZolECalloutTextEditMove2D::CreateTextManipAgent(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolIQelContextSpecific_var context = path->FindElement(ZolIView::ClassId());
  ZOL_CHECK_HANDLER(context, return nullptr);
  ZolI2DBoxManipulatable_var text = path->GetLeafElement();
  ZOL_CHECK_HANDLER(text, return nullptr);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(editor, return nullptr);
  // The path is still in the HSO on return, even if no agent comes of it. ZolQelCalloutEditCmd
  // removes it in EndTextMove, with the same pointer.
  editor->GetHSO()->AddElement(path);
  auto* const agent = dynamic_cast<ZolQel2DBoxManipAgent*>(
      context->CreateBoxManipAgent(path, text, ZolQel2DBoxManipAgent::StyleObjectRep, 1));
  ZOL_CHECK_PTR(agent, return nullptr);
  agent->SetUndoTitle(ZolMsgCatalog::BuildMessage("ZolQelCalloutManipAgent", "Move.UndoTitle"));
  agent->SetObjectForHandleRepresentation(ZolTake(new ZolQelCalloutText2DBoxHdlRep(text, nullptr)));
  agent->Build(0);
  return agent;
}
