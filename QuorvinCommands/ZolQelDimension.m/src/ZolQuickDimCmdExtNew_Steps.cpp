// Each pick is a step: it says what is measured, and the decision expert what kind of dimension that can be.

#include "ZolAnnDecisionExpert.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimAgentExt.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimCurveExtremityAgentExt.h"
#include "ZolDimPartialCurveAgentExt.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolError.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIView.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolQuickDimSelectionEngineExt.h"

// ---- what is measured

int ZolQuickDimCmdExtNew::DimensionFirstSelIndex(int step) const
{
  const bool sharesFirst = _mode == ZolDrwDimModeCumulated || _mode == ZolDrwDimModeStacked;
  return step < 2 || sharesFirst ? 1 : step - 1;
}

ZolListPtrZolAnnSelection ZolQuickDimCmdExtNew::FillSupportList()
{
  const int step = GetNbSelection();
  if (!step) return {};
  const int first = DimensionFirstSelIndex(step);
  ZolListPtrZolAnnSelection supports{&GetStep(first).selection};
  if (first != step) supports.Append(&GetStep(step).selection);
  return supports;
}

ZolIDrwDimDimension_var ZolQuickDimCmdExtNew::GetCurrentDimension() const
{
  return _now.steps.empty() ? ZolIDrwDimDimension_var() : _now.steps.back().dimension;
}

bool ZolQuickDimCmdExtNew::MakesSystem() const
{
  return _mode != ZolDrwDimModeSingle && _mode != ZolDrwDimModeSingle2;
}

bool ZolQuickDimCmdExtNew::MeasuresPart() const
{
  const bool isLength = _now.type == ZolDrwDimLength || _now.type == ZolDrwDimLengthCurvilinear ||
                        _now.type == ZolDrwDimLengthCircular;
  const std::size_t needed = _now.isExtremityChosen ? 1 : 2;
  return isLength && GetNbSelection() == 1 && _now.isPartial && _now.partEnds.size() >= needed;
}

void ZolQuickDimCmdExtNew::DeletePartPoints()
{
  for (const ZolBaseUnknown_var& point : std::exchange(_now.partPoints, {}))
    ZolDftModelToolbox::DeleteSpec(point);
}

unsigned char ZolQuickDimCmdExtNew::Condition_SystemCreation(void*) { return 1; }
unsigned char ZolQuickDimCmdExtNew::Action_IncrementNbSel(void*) { return 0; }
bool ZolQuickDimCmdExtNew::DimensionDefinition(bool) { return false; }
HRESULT ZolQuickDimCmdExtNew::GetTypeList(bool) { return S_OK; }
unsigned char ZolQuickDimCmdExtNew::Action_SetPartialCurvePoint(void*) { return 0; }
void ZolQuickDimCmdExtNew::CurveExtremityAgent_Add() {}
void ZolQuickDimCmdExtNew::CurveExtremityAgent_Remove() {}
void ZolQuickDimCmdExtNew::Action_CurveExtremitySelection(ZolCommand*, ZolNotification*, void*) {}
