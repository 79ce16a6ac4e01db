// Dimension systems that the new dimension joins, and how it follows the mouse.

#include "ZolDimAgentExt.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

unsigned char ZolQuickDimCmdExtNew::Filter_System(ZolDialogAgent*, void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_SystemToAddDim(void*) { return 0; }
void ZolQuickDimCmdExtNew::ExplodeAndRemoveSystem() {}
unsigned char ZolQuickDimCmdExtNew::Action_ApplyMove(void*)
{
  DimensionOrSystemMove(_engine->GetPointInSheet(), _engine, nullptr, false, false);
  _mouseAgent->InitializeAcquisition();
  return 1;
}
void ZolQuickDimCmdExtNew::DimensionOrSystemMove(const ZolMathPoint2D& position, ZolCommand*,
                                                 ZolNotification*, bool, bool)
{
  if (!_manipAgents.empty()) _manipAgents.back()->DragLdc(ZolDrwDimMoveDimLine, position, {});
}
