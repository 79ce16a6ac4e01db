/*
 * Shows the print area of the one selected sheet as a temporary rectangle with handles, and writes
 * it to the sheet when the command ends normally. The first activation runs ShowArea, which reads
 * the area, displays it and attaches the handles. Drags change only the rectangle; OnDragged
 * copies its corners into _corner and _opposite, from which OnModelRestored resets the rectangle
 * and Cancel writes the result. An indication by the exit agent ends the dialog.
 */
#include "ZolQelVisualizePrintAreaCmd.h"

#include "ZolAcquisitionAgent.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDftSheet.h"
#include "ZolIModelEvents.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelPrintAreaObj.h"

ZOL_REGISTER(ZolQelVisualizePrintAreaCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelVisualizePrintAreaCmd);

ZolQelVisualizePrintAreaCmd::ZolQelVisualizePrintAreaCmd() : ZolStateCommand(ClassName(), ZolExclusiveCommand)
{
  Need(_printArea);
  // The corners are remembered rather than the rectangle itself; OnModelRestored carries them back
  // to it.
  Remember(_corner, _opposite);
}

ZolQelVisualizePrintAreaCmd::~ZolQelVisualizePrintAreaCmd()
{
  // Null if ShowArea gave up before it made the rectangle.
  if (_area) _area->RemoveFromISO();
}

void ZolQelVisualizePrintAreaCmd::BuildGraph()
{
  _exitAgent = new ZolIndicationAgent("VPAExitAgent");
  ZolDialogState* const exit = GetInitialState("VPAExit");
  exit->AddDialogAgent(_exitAgent);
  AddTransition(exit, nullptr, IsOutputSetCondition(_exitAgent));
}

// ---- begin

ZolStatusChangeRC ZolQelVisualizePrintAreaCmd::Activate(ZolCommand*, ZolNotification*)
{
  // When the command resumes after another one, the rectangle and handles are still there, so only
  // the flag is cleared. Building them again would also fail, as ShowArea has emptied the
  // selection.
  if (std::exchange(_isDeactivated, false)) return ZolStatusChangeDone;
  if (ShowArea()) return ZolStatusChangeDone;
  RequestDelayedDestruction();
  return ZolStatusChangeFailed;
}

bool ZolQelVisualizePrintAreaCmd::ShowArea()
{
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor && editor->GetCSO(), return false);
  ZolCSO& selection = *editor->GetCSO();
  ZOL_CHECK_TRUE(selection.GetSize() == 1, return false);
  const ZolVar<ZolPathElement> path = dynamic_cast<ZolPathElement*>(selection[0]);
  ZOL_CHECK_PTR(path, return false);
  const ZolISheet_var sheet = path->GetLeafElement();
  ZOL_CHECK_HANDLER(sheet, return false);
  ZolIView_var view;
  sheet->GetCurrentView(view);
  const ZolIQelContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return false);
  const ZolIQozPrintArea_var printArea = sheet;
  ZOL_CHECK_HANDLER(printArea, return false);
  double x = 0, y = 0, width = 0, height = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(printArea->GetPrintArea(x, y, width, height)), return false);

  // The checks on the sheet come before this, so a failure there leaves the selection as it was.
  // The path is already held in its own variable, because AddHandles still needs it.
  selection.Empty(1);
  _area = ZolTake(new ZolQelPrintAreaObj(ZolQelSettingsToolbox::GetSettingLocationFromEditor(editor)));
  _area->SetBox({x, y}, {x + width, y + height});
  // Read back instead of computed, since SetBox may sort the corners or refuse them: with width
  // and height both 0 the rectangle keeps its initial (0,0) and (10,10).
  _area->GetCorners(_corner, _opposite);
  _area->AddToISO(editor);
  if (!AddHandles(path, context)) return false;
  // Set only once the handles exist. Cancel writes nothing while this is null, so a failed start
  // cannot alter the sheet.
  _printArea = printArea;
  const ZolIDftSheet_var state = sheet;
  const ZolIModelEvents_var events = sheet;
  // Listens only if the area is switched on; otherwise OnSheetEvent would find it off at the first
  // event and end the command.
  if (events && state && state->GetPrintAreaState())
    AddCallback(events->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                &ZolQelVisualizePrintAreaCmd::OnSheetEvent);
  if (ZolViewer* const viewer = ZolDfuViewerToolbox::GetCurrentViewer())
    ZolDfuViewerToolbox::ReframeOnCoordinates(viewer, float(x), float(x + width), float(y), float(y + height),
                                              10, 1);
  return true;
}

/** An undo may have switched the area off. */
void ZolQelVisualizePrintAreaCmd::OnSheetEvent(const char*, void*, ZolNotification*, void*, int)
{
  const ZolIDftSheet_var sheet = _printArea;
  if (sheet && !sheet->IsNull() && !sheet->GetPrintAreaState()) RequestDelayedDestruction();
}

bool ZolQelVisualizePrintAreaCmd::AddHandles(ZolPathElement* path, const ZolIQelContextSpecific_var& context)
{
  typedef ZolQel2DBoxManipAgent Agent;
  const ZolI2DBoxManipulatable_var box = _area;
  ZOL_CHECK_HANDLER(box, return false);
  _boxAgent = dynamic_cast<Agent*>(context->CreateBoxManipAgent(
      path, box, Agent::StyleScale | Agent::StyleStretch | Agent::StyleObjectRep, false));
  ZOL_CHECK_PTR(_boxAgent, return false);
  _boxAgent->SetFather(this);
  AddAnalyseNotificationCB(_boxAgent, ZolQel2DBoxManipNotif::ClassName(),
                           &ZolQelVisualizePrintAreaCmd::OnDragged);
  return SUCCEEDED(_boxAgent->Build(true));
}

void ZolQelVisualizePrintAreaCmd::OnDragged(ZolCommand*, ZolNotification*, void*)
{
  // The corners must be up to date before the undo step is added.
  _area->GetCorners(_corner, _opposite);
  if (HasLearned()) AddLocalUndo(nullptr, GetUndoTitle());
}

void ZolQelVisualizePrintAreaCmd::OnModelRestored()
{
  // The rectangle is made before the handles, so this test covers both.
  if (!_boxAgent) return;
  _area->SetBox(_corner, _opposite);
  _boxAgent->UpdateHandles();
}

ZolStatusChangeRC ZolQelVisualizePrintAreaCmd::Desactivate(ZolCommand*, ZolNotification*)
{
  _isDeactivated = true;
  return ZolStatusChangeDone;
}

// ---- end

ZolStatusChangeRC ZolQelVisualizePrintAreaCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  const auto* const end = dynamic_cast<ZolStateCancelNotification*>(notification);
  ZOL_CHECK_PTR(end, return ZolStatusChangeFailed);
  // Any other kind of end leaves the sheet's print area untouched.
  if (end->GetType() == ZolStateCancelNotification::NormalEnd && _area && _printArea) {
    // Turns corners back into origin and size: (10,20) and (110,70) are written as 10, 20, 100,
    // 50.
    const ZolMathVector2D size = _opposite - _corner;
    _printArea->SetPrintArea(_corner.GetX(), _corner.GetY(), size.GetX(), size.GetY());
  }
  return ZolStateCommand::Cancel(from, notification);
}
