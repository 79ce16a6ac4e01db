#include "ZolDimCurveExtremityAgentExt.h"

#include "ZolAnnSelection.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimServices.h"
#include "ZolDrwHandle.h"
#include "ZolDrwHandleRep.h"
#include "ZolIView.h"

ZOL_REGISTER(ZolDimCurveExtremityAgentExt, Implementation, ZolManipulatorAgent, "ZolNull");

ZolDimCurveExtremityAgentExt::ZolDimCurveExtremityAgentExt(ZolBaseUnknown* curve, ZolCommand* father)
    : ZolManipulatorAgent(curve)
{
  SetBehavior(NoUndoStep);
  ZOL_ENSURE_PTR(father);
  SetFather(father);
  const auto ask = [father](const char* name, ZolNotification&& question) {
    return father->SendCommandSpecificObject(name, &question);
  };
  const auto* const selection = static_cast<ZolAnn3D2DSelection*>(ask(nullptr, ZolDimFirstSelectionNotif()));
  const auto* const mode = static_cast<int*>(ask(nullptr, ZolDimAgentModifyMeasureModeNotif()));
  const ZolIView_var view =
      ZolTake(static_cast<ZolBaseUnknown*>(ask(ZolIView::ClassName(), ZolDimFirstSelectionNotif())));
  ZOL_ENSURE_TRUE(selection && mode && view);
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolDrwDimServices::GetCurvesExtremitiesForPartialDim(
      selection, *mode, _extremities[0], _extremities[1])));

  constexpr int Zooms = 1;
  constexpr double Size = 2;
  const ZolDrwCoordConverter converter(view);
  for (int i = 0; i < 2; ++i) {
    ZolDrwHandle* const handle =
        ZolDrwHandle::CreateDrwHandle(this, ZolString("Extremity") + (i + 1) + "Hdl", nullptr, 0,
                                      Zol2DManipulator::InPlane, ZolQelSettingsDrafting, nullptr);
    ZOL_ENSURE_PTR(handle);
    AddManipulator(handle, 1);
    AddAnalyseNotificationCB(handle, ZolManipulator::GetZolActivate(),
                             &ZolDimCurveExtremityAgentExt::OnExtremityHandleActivate);
    ZolMathPoint2D place = _extremities[i];
    converter.ViewToSheet(place);
    handle->SetNewHandleRepresentation(
        new ZolDrwHandleRep(ZolDrwHandleSymbol, Zooms, Size, place, nullptr, ZolDrwHandleCenter, nullptr, "",
                            0, 0, ZolQelHdlVisibilityLimits(0.0)),
        1, 1);
    _handles[i] = handle;
  }
  UpdateManipulators();
}

void ZolDimCurveExtremityAgentExt::OnExtremityHandleActivate(ZolCommand* handle, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(handle);
  _selected = _extremities[handle == _handles[0] ? 0 : 1];
  auto* const report = new ZolDimCurveExtremityAgentNotif;
  ZolCleaner::DeleteOnTransactionEnd(report);
  SendNotification(GetFather(), report);
}
