/*
 * Lets the user change the display area of a view by dragging handles in the drawing. After the
 * pick, the area is read into _low and _high, which are in the coordinates of the view, and a
 * ZolQelAreaManipAgent shows it on the sheet. Each drag is read back from that agent into the two
 * points, and the view itself receives the new area only when an indication ends the command.
 * HideWork and ShowWork may drop and rebuild the handles in between, since _path, _low and _high
 * are enough to make them again.
 */
#include "ZolQelEditDisplayAreaCmd.h"

#include "ZolDrwCoordConverter.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolIDftWinReframe.h"
#include "ZolIQesContextSpecific.h"
#include "ZolISheet.h"
#include "ZolQel2DBoxManipNotifs.h"
#include "ZolQelAreaManipAgent.h"
#include "ZolQelDisplayAreaToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolRectangle.h"
#include "ZolSheetChoice.h"

ZOL_REGISTER(ZolQelEditDisplayAreaCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelEditDisplayAreaCmd);

// The drawing that is active at the start is kept, because the filter later accepts only views of
// this one.
ZolQelEditDisplayAreaCmd::ZolQelEditDisplayAreaCmd()
    : _drawing(ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrawing>(ZolFrmEditor::GetCurrentEditor()))
{
  ZOL_CHECK_HANDLER(_drawing);
  Need(_path);
  Remember(_low, _high);
  // No sender is named here, so OnDragged itself has to test whether there are handles.
  AddAnalyseNotificationCB(nullptr, ZolQel2DBoxManipNotif::ClassName(), &ZolQelEditDisplayAreaCmd::OnDragged);
}

ZolQelEditDisplayAreaCmd::~ZolQelEditDisplayAreaCmd() = default;

void ZolQelEditDisplayAreaCmd::BuildGraph()
{
  typedef ZolQelEditDisplayAreaCmd Self;
  _areaAgent = new ZolPathElementAgent("DisplayAreaAgent", ZolIDftReframeAreaDefinition::ClassName(),
                                       ZolDialogAgent::PicksOne | ZolDialogAgent::NoUndoStep);
  _areaAgent->SetFilter(Filter(&Self::Filter_DisplayAreaSelection));
  AddCSOClient(_areaAgent);
  _endAgent = new ZolIndicationAgent("IndicationAgent");

  ZolDialogState* const selection = GetInitialState("DisplayAreaState");
  selection->AddDialogAgent(_areaAgent);
  ZolDialogState* const edition = AddDialogState("ExitState");
  edition->AddDialogAgent(_endAgent);
  // When the action runs, the view is picked and the handles are made; the edition state then only
  // waits for the indication that confirms the area.
  AddTransition(selection, edition, IsOutputSetCondition(_areaAgent), Action(&Self::Action_EditDisplayArea));
  AddTransition(edition, nullptr, IsOutputSetCondition(_endAgent), Action(&Self::Action_ValidateDisplayArea));
}

unsigned char ZolQelEditDisplayAreaCmd::Filter_DisplayAreaSelection(ZolDialogAgent*, void*)
{
  const ZolPathElement* const path = _areaAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  const ZolIDftContextualMenuInfos_var infos = path->GetLeafElement();
  ZOL_CHECK_HANDLER(infos, return 0);
  if (infos->IsDisplayAreaEditRefused()) return 0;
  const ZolIQesContextSpecific_var context = infos;
  ZOL_CHECK_HANDLER(context, return 0);
  ZolBaseUnknown_var drawing;
  context->GetRootObject(drawing);
  ZOL_CHECK_HANDLER(drawing, return 0);
  // Without an active drawing at the start, no view is accepted.
  return _drawing && drawing->IsEqual(_drawing);
}

// ---- the handles

/** In the view. An area without size, which hides all and cannot be dragged, becomes a square around the origin. */
static ZolRectangle GetSizedArea(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2,
                                 const ZolIQesContextSpecific_var& view)
{
  const ZolRectangle area(p1, p2);
  const double least = ZolQozTolerances(view).GetTolerance(ZolQozTolerances::Length);
  // The smaller side decides, so a mere line counts as without size too: 40 by 0 becomes the
  // square of 20 by 20.
  return std::min(area.GetWidth(), area.GetHeight()) < least ? ZolRectangle({-10, -10}, {10, 10}) : area;
}

unsigned char ZolQelEditDisplayAreaCmd::Action_EditDisplayArea(void*)
{
  ZolPathElement* const picked = _areaAgent->GetValue();
  ZOL_CHECK_PTR(picked, return 0);
  // An own copy, so that the drags, ShowWork and the validation do not depend on the value of the
  // selection agent.
  _path = ZolTake(picked->Clone());
  const ZolIQesContextSpecific_var context = _path->GetLeafElement();
  ZOL_CHECK_HANDLER(context, return 0);
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout, return 0);
  const ZolIDftWinReframe_var window = layout->GetCurrentWindow();
  ZOL_CHECK_HANDLER(window, return 0);
  ZolISheet_var sheet;
  context->GetOwnerSheet(sheet);
  ZOL_CHECK_HANDLER(sheet, return 0);
  if (!sheet->IsActiveSheet()) {
    ZolSheetChoice choice;
    choice.Begin(GetEditor());
    ZOL_CHECK_TRUE(SUCCEEDED(ZolSheetChoice::MakeCurrent(sheet)), return 0);
  }
  // The order matters: ReadArea sets _low and _high, from which ShowHandles places the handles.
  if (!ReadArea() || !ShowHandles()) return 0;
  ZolDrwCoordConverter converter;
  context->GetCoordConverter(converter);
  // In a turned view this is the upright rectangle around the area. With 90 degrees about the
  // origin, (0,0) to (4,2) is seen from -2 to 0 in x and from 0 to 4 in y.
  const ZolRectangle seen =
      ZolRectangle(_low, _high).GetImage([&](ZolMathPoint2D& corner) { converter.ViewToSheet(corner); });
  window->Reframe(seen.low.GetX(), seen.high.GetX(), seen.low.GetY(), seen.high.GetY(), 1);
  return 1;
}

bool ZolQelEditDisplayAreaCmd::ReadArea()
{
  constexpr int OnSheet = 8;
  ZOL_CHECK_PTR(GetEditor(), return false);
  const ZolPathElement active = GetEditor()->GetUIActiveObject();
  ZolMathPoint2D p1, p2;
  ZOL_CHECK_TRUE(SUCCEEDED(
      ZolQelDisplayAreaToolbox::GetDisplayAreaPoints(&active, _path->GetLeafElement(), OnSheet, p1, p2)));
  return TakeArea(p1, p2);
}

// Takes points of the sheet, from ReadArea as well as from a drag. They are passed by value
// because they are converted in place, and _low and _high stay untouched when the view gives no
// converter.
bool ZolQelEditDisplayAreaCmd::TakeArea(ZolMathPoint2D p1, ZolMathPoint2D p2)
{
  const ZolIQesContextSpecific_var context = _path->GetLeafElement();
  ZolDrwCoordConverter converter;
  ZOL_CHECK_TRUE(context && context->GetCoordConverter(converter) == S_OK, return false);
  converter.SheetToView(p1);
  converter.SheetToView(p2);
  // The rectangle is built only after the conversion, so that its sides run along the axes of the
  // view and not of the sheet.
  const ZolRectangle area = GetSizedArea(p1, p2, context);
  _low = area.low;
  _high = area.high;
  return true;
}

bool ZolQelEditDisplayAreaCmd::ShowHandles()
{
  const ZolBaseUnknown_var view = _path->GetLeafElement();
  const ZolIQesContextSpecific_var context = view;
  ZolDrwCoordConverter converter;
  ZOL_CHECK_TRUE(context && context->GetCoordConverter(converter) == S_OK, return false);
  // Back to the sheet, as Init of the agent expects; the members themselves stay in the view.
  ZolMathPoint2D p1 = _low, p2 = _high;
  converter.ViewToSheet(p1);
  converter.ViewToSheet(p2);
  const ZolVar<ZolQelAreaManipAgent> manipulator = ZolTake(new ZolQelAreaManipAgent);
  ZOL_CHECK_TRUE(manipulator->Init(_path, p1, p2) == S_OK, return false);
  manipulator->SetFather(this);
  // Set only after Init has succeeded, because the other methods take a manipulator that is there
  // as ready for use.
  _manipulator = manipulator;
  ZOL_CHECK_TRUE(ZolQelDisplayAreaToolbox::RestoreViewShowState(view) == S_OK);
  return true;
}

void ZolQelEditDisplayAreaCmd::OnDragged(ZolCommand*, ZolNotification*, void*)
{
  if (!_manipulator) return;
  ZolMathPoint2D p1, p2;
  _manipulator->GetArea(p1, p2);
  // TakeArea has to come first, since it writes the two remembered points that HasLearned is asked
  // about.
  if (TakeArea(p1, p2) && HasLearned()) AddLocalUndo(nullptr, GetUndoTitle());
}

// Only the handles go. The path and the two points stay for ShowWork.
void ZolQelEditDisplayAreaCmd::HideWork() { _manipulator = nullptr; }

void ZolQelEditDisplayAreaCmd::ShowWork()
{
  // Nothing is shown twice, nor for a command that is about to end, nor before a view has been
  // picked.
  if (_manipulator || IsDestructionRequested() || !_endAgent->IsInCurrentState()) return;
  if (_path && !_path->IsNull()) ShowHandles();
}

// ---- end

unsigned char ZolQelEditDisplayAreaCmd::Action_ValidateDisplayArea(void*)
{
  ZOL_CHECK_PTR(_manipulator && _path, return 0);
  const ZolIDftReframeAreaDefinition_var view = _path->GetLeafElement();
  ZOL_CHECK_HANDLER(view, return 0);
  // Up to here the drags have changed only _low and _high. For (0,0) and (40,30) the view gets the
  // corner (0,0), the width 40 and the height 30.
  const ZolRectangle area(_low, _high);
  ZOL_CHECK_TRUE(SUCCEEDED(view->SetArea(area.low, area.GetWidth(), area.GetHeight())), return 0);
  return 1;
}

ZolStatusChangeRC ZolQelEditDisplayAreaCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  const auto* const end = dynamic_cast<const ZolStateCancelNotification*>(notification);
  // A normal end keeps the new area. Any other end known from the notification undoes the work,
  // and this is requested before the base class handles the cancel.
  if (_manipulator && end && end->GetType() != ZolStateCancelNotification::NormalEnd) ExecuteUndoAtEnd();
  return ZolStateCommand::Cancel(from, notification);
}
