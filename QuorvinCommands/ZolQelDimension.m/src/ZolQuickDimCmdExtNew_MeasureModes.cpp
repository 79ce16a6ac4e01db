// How the user says in which direction is measured: bars of the tool palette, numbers beside them, and a picked direction.

#include "Zol2DDimension.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"
#include "ZolSktAgentFactory.h"

void ZolQuickDimCmdExtNew::CreateBars() {}
void ZolQuickDimCmdExtNew::GetActiveDimMeasuringMode(bool save) {}
void ZolQuickDimCmdExtNew::SetActiveDimMeasuringMode(int mode) {}
void ZolQuickDimCmdExtNew::DimensionUpdateMeasuringMode(bool init)
{
  if (init) Virtual_InitMeasuringMode(_now.chosenMode, _now.appliedMode);
}
void ZolQuickDimCmdExtNew::DimensionUpdateDirectionAgent() {}
void ZolQuickDimCmdExtNew::RefreshSDOAgents() {}
void ZolQuickDimCmdExtNew::UpdateTrueDimension() {}
bool ZolQuickDimCmdExtNew::IsTrueDimPossible() { return false; }
bool ZolQuickDimCmdExtNew::IsIsometricView() { return false; }
HRESULT ZolQuickDimCmdExtNew::ManageSelectionScope() { return S_OK; }
unsigned char ZolQuickDimCmdExtNew::Filter_Direction(ZolDialogAgent*, void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_DimMeasuringMode(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_DimAlongDir(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_DimAlongAng(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_SetDirection(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_IntersectionSwitch(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_SetDrivingValue(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::EnterAction_ShowDlgBox(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::LeaveAction_HideDlgBox(void*) { return 0; }
void ZolQuickDimCmdExtNew::UpdateValueSensitivity() {}
void ZolQuickDimCmdExtNew::UpdateValueMagnitude() {}
HRESULT ZolQuickDimCmdExtNew::SetDrivingModeToCurrentDimension() { return S_FALSE; }
void ZolQuickDimCmdExtNew::GetPossibleCurvLengthRep(ZolRawCollint& modes) const { modes = _curvilinearReps; }
