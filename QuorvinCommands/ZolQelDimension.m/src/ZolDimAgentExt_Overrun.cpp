// Overruns and blankings of the extension lines.

#include "ZolDimAgentNotifs.h"
#include "ZolDimHandleKind.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwProperties.h"
#include "ZolQelModifierToolbox.h"

typedef ZolDimAgentExt A;

const A::Answers A::OfLengths = {.movement = Zol2DManipulator::AlongDirection,
                                 .begin = &A::Action_Manipulator_BeginManipulate,
                                 .drag = &A::Action_OverRunAndBlanking_Manipulate,
                                 .end = &A::Action_OverRunAndBlanking_EndManipulate};

double ZolDimAgentExt::GetLengthening(const ZolMathTransformation2D& step, int line) const
{
  const ZolExtensionLineSkeleton* const extension = _skeleton->GetExtensionLine(line);
  ZOL_CHECK_PTR(extension, return 0);
  if (const auto& along = extension->GetLdrDirection()) return step.GetTranslation() * *along;
  ZolMathPoint2D centre;
  double angle = 0;
  step.IsRotation(centre, angle);
  const auto [first, second, third] = GetDimLinePoints(GetBaseDimension());
  const ZolMathVector2D end = (_type == ZolDrwDimDiameterCenter && !line ? first : second) - centre;
  const double turn = (end ^ (extension->GetBlankingPoint() - centre)) < 0 ? -1 : 1;
  return turn * angle * end.Norm();
}

void ZolDimAgentExt::Action_OverRunAndBlanking_Manipulate(ZolCommand* command, ZolNotification* event, void*)
{
  typedef ZolDrwDimDimensionGraphicServices Graphics;
  const ZolIDrwDimDimension_var dimension = GetElement();
  const Handle* const handle = FindHandle(command);
  if (!dimension || !handle || !_skeleton) return;
  const double change = GetLengthening(GetTransformationInView(command, event), handle->index);
  const bool isAlone = ZolQelModifierToolbox::ControlPressed(command, event) == S_OK;
  const bool isOverRun = handle->kind->id == OverRunHandle;

  double lengths[] = {2, 2};
  (isOverRun ? Graphics::GetExtLineVisualOverruns : Graphics::GetExtLineVisualBlankings)(
      dimension, lengths[0], lengths[1]);
  for (const int i : {0, 1}) {
    if (isAlone && i != handle->index) continue;
    lengths[i] += change + _shortfalls[i];
    // An overrun ends at 0, and grows again when the cursor has come back there.
    _shortfalls[i] = isOverRun ? std::min(lengths[i], 0.0) : 0;
    lengths[i] -= _shortfalls[i];
  }
  (isOverRun ? Graphics::SetExtLineVisualOverruns : Graphics::SetExtLineVisualBlankings)(
      dimension, lengths[0], lengths[1]);
  if (isOverRun)
    TellCommand(new ZolDimAgentOverRunModifNotif);
  else
    TellCommand(new ZolDimAgentBlankingModifNotif);
  if (const ZolIDrwProperties_var properties = GetElement()) properties->Refresh();
  SendModify();
}

void ZolDimAgentExt::Action_OverRunAndBlanking_EndManipulate(ZolCommand*, ZolNotification*, void*)
{
  _shortfalls[0] = _shortfalls[1] = 0;
  _isManipulating = false;
  RecordManipulation();
  RefreshHandles();
}
