// Overruns and blankings of the extension lines.

#include "ZolDimAgentNotifs.h"
#include "ZolDimHandleKind.h"
#include "ZolDimOverRunAndBlankingTuneWnd.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDlgSpinner.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolQelModifierToolbox.h"
#include "ZolViewer.h"

// Lets the user change the overruns and blankings of the two extension lines, by dragging a handle
// or in a window for exact values. GetLengthening turns a drag step into a change of length, which
// is added to the lengths read from the model and written back by SetLengths. The window writes
// through SetLengths too, and keeps the lengths it was opened with, so that they can be restored
// on cancel or compared on closing. _shortfalls carries over from one drag step to the next and is
// cleared when the drag ends.
typedef ZolDimAgentExt A;

const A::Answers A::OfLengths = {.movement = Zol2DManipulator::AlongDirection,
                                 .reactions = {.begin = &A::Action_Manipulator_BeginManipulate,
                                               .drag = &A::Action_OverRunAndBlanking_Manipulate,
                                               .end = &A::Action_OverRunAndBlanking_EndManipulate,
                                               .edit = &A::Action_OverRunAndBlanking_Edit}};

ZolDimAgentExt::Lengths ZolDimAgentExt::GetLengths(bool areOverRuns) const
{
  // Both lengths stay at 2 when there is no extension line object to ask.
  Lengths lengths = {2, 2};
  if (const ZolIDrwDimExtensionLine_var lines = GetExtensionLine())
    areOverRuns ? lines->GetOverruns(lengths[0], lengths[1]) : lines->GetBlankings(lengths[0], lengths[1]);
  return lengths;
}

void ZolDimAgentExt::SetLengths(bool areOverRuns, const Lengths& lengths)
{
  const ZolIDrwDimExtensionLine_var lines = GetExtensionLine();
  if (!lines) return;
  areOverRuns ? lines->SetOverruns(lengths[0], lengths[1]) : lines->SetBlankings(lengths[0], lengths[1]);
  if (areOverRuns)
    TellCommand(new ZolDimAgentOverRunModifNotif);
  else
    TellCommand(new ZolDimAgentBlankingModifNotif);
  RefreshDimension();
  SendModify();
}

// ---- drags

double ZolDimAgentExt::GetLengthening(const ZolMathTransformation2D& step, int line) const
{
  const ZolExtensionLineSkeleton* const extension = _skeleton->GetExtensionLine(line);
  ZOL_CHECK_PTR(extension, return 0);
  // A line with a fixed direction gains the part of the step that lies along it: a step of (3, 4)
  // along (0, 1) gives 4.
  if (const auto& along = extension->GetLdrDirection()) return step.GetTranslation() * *along;
  ZolMathPoint2D centre;
  double angle = 0;
  step.IsRotation(centre, angle);
  const ZolIDrwDimDimension_var dimension = GetBaseDimension();
  const auto [first, second, third] = GetDimLinePoints(dimension);
  const bool isAtFirstEnd = dimension->GetDimType() == ZolDrwDimDiameterCenter && !line;
  const ZolMathVector2D end = (isAtFirstEnd ? first : second) - centre;
  // The line runs from the geometry to this end.
  const double turn = (end ^ (extension->GetBlankingPoint() - centre)) > 0 ? -1 : 1;
  // Here the handle turns about a centre, so the change is an arc length, angle times radius. With
  // the end at (10, 0) and the blanking point counterclockwise from it, the cross product is
  // positive and turn is -1, so a rotation of -0.1 lengthens the line by 1.
  return turn * angle * end.Norm();
}

void ZolDimAgentExt::Action_OverRunAndBlanking_Manipulate(ZolCommand* command, ZolNotification* event, void*)
{
  const Handle* const handle = FindHandle(command);
  if (!ZolIDrwDimDimension_var(GetElement()) || !handle || !_skeleton) return;
  const double change = GetLengthening(GetTransformationInView(command, event), handle->index);
  const bool isAlone = ZolQelModifierToolbox::ControlPressed(command, event) == S_OK;
  const bool isOverRun = handle->kind->id == OverRunHandle;

  Lengths lengths = GetLengths(isOverRun);
  for (const int i : {0, 1}) {
    // The step is added to the current lengths, so it has to be the movement since the last event.
    // Example for an overrun of 1: a change of -3 gives -2, stored as length 0 and shortfall -2. A
    // change of +1 then leaves 0 and -1, and a further +2 gives length 1 with no shortfall.
    if (!isAlone || i == handle->index) lengths[i] += change + _shortfalls[i];
    // An overrun ends at 0, and grows again when the cursor has come back there.
    _shortfalls[i] = isOverRun ? std::min(lengths[i], 0.0) : 0;
    lengths[i] -= _shortfalls[i];
  }
  SetLengths(isOverRun, lengths);
}

void ZolDimAgentExt::Action_OverRunAndBlanking_EndManipulate(ZolCommand*, ZolNotification*, void*)
{
  _shortfalls[0] = _shortfalls[1] = 0;
  // Has to be reset before RefreshHandles, because PlaceHandle leaves the manipulators where they
  // are while a drag is on.
  _isManipulating = false;
  RecordManipulation();
  RefreshHandles();
}

// ---- the dialog for exact lengths

void ZolDimAgentExt::Action_OverRunAndBlanking_Edit(ZolCommand* command, ZolNotification*, void*)
{
  const Handle* const handle = FindHandle(command);
  // One window at a time: a second edit is ignored while _tuner is set.
  if (_tuner || !handle) return;
  const bool isOverRun = handle->kind->id == OverRunHandle;
  _tuner = new ZolDimOverRunAndBlankingTuneWnd(ZolViewer::GetCurrentViewer(),
                                               {isOverRun, handle->index, GetLengths(isOverRun)});
  Show(_tuner);
  AddAnalyseNotificationCB(_tuner->GetSpinner(), _tuner->GetSpinner()->GetSpinnerModifyNotification(),
                           &A::ApplyMoveOnOverRunOrBlanking);
  AddAnalyseNotificationCB(_tuner, _tuner->GetDiaOKNotification(), &A::CloseTuneWnd);
  // Closing the window by its frame counts as cancel and restores the lengths.
  for (ZolNotification* const end : {_tuner->GetDiaCANCELNotification(), _tuner->GetWindCloseNotification()})
    AddAnalyseNotificationCB(_tuner, end, &A::ResetOverRunOrBlanking);
}

void ZolDimAgentExt::ApplyMoveOnOverRunOrBlanking(ZolCommand*, ZolNotification*, void*)
{
  const bool isOverRun = _tuner->GetTarget().isOverRun;
  SetLengths(isOverRun, _tuner->GetLengths(GetLengths(isOverRun)));
}

void ZolDimAgentExt::ResetOverRunOrBlanking(ZolCommand* dialog, ZolNotification* event, void* data)
{
  SetLengths(_tuner->GetTarget().isOverRun, _tuner->GetTarget().lengths);
  RecordManipulation();  // a drag that is taken back has its own step
  CloseTuneWnd(dialog, event, data);
}

void ZolDimAgentExt::CloseTuneWnd(ZolCommand* dialog, ZolNotification* event, void* data)
{
  EndTuning();
  // With a command running, the end of the window also ends the preactivation of the handle.
  if (HasCommand()) Action_Manipulator_EndPreactivate(dialog, event, data);
}

void ZolDimAgentExt::EndTuning()
{
  if (!_tuner) return;
  const auto& [isOverRun, line, lengths] = _tuner->GetTarget();
  // Compared before the window is let go, since the starting lengths are kept in its target.
  // Unchanged lengths leave no undo step.
  if (GetLengths(isOverRun) != lengths) RecordManipulation();
  _tuner = nullptr;
}
