#include "ZolDimPartialCurveAgentExt.h"

#include "IDMCurve2D.h"
#include "ZolAnnSelection.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDrwCoordConverter.h"
#include "ZolEventDistribution.h"
#include "ZolGetEnv.h"
#include "ZolIView.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDimPartialCurveAgentExt, Implementation, ZolQelPathElementAgent, "ZolNull");

ZolDimPartialCurveAgentExt::ZolDimPartialCurveAgentExt(const ZolString& name)
    : ZolQelPathElementAgent(name, KeepsEngineBehavior | OnlyInRepContext, nullptr, PicksOne | NoUndoStep)
{}

void ZolDimPartialCurveAgentExt::LockAgent(bool isLocked)
{
  _isLocked = isLocked;
  _hasPoint = _isOnPoint = false;
  _path = nullptr;
  OnModify();
}

void ZolDimPartialCurveAgentExt::GetPoint(ZolMathPoint2D& point, ZolMathPoint2D& projected) const
{
  point = _point;
  projected = _projected;
}

bool ZolDimPartialCurveAgentExt::Project(const ZolMathPoint2D& point, ZolMathPoint2D& projected) const
{
  const IDMCurve2D_var curve = _path ? _path->GetLeafElement() : nullptr;
  const double from[2] = {point.GetX(), point.GetY()};
  double t = 0, place[2];
  if (!curve || FAILED(curve->ProjectPoint(1, from, t)) || FAILED(curve->Evaluate(1, t, place))) return false;
  projected = ZolMathPoint2D(place);
  return true;
}

bool ZolDimPartialCurveAgentExt::SetCurve()
{
  ZolDimFirstSupportNotif question;
  const auto* const support =
      static_cast<ZolAnnSelection*>(GetFather()->SendCommandSpecificObject(nullptr, &question));
  ZOL_CHECK_PTR(support, return false);
  ZolBaseUnknown_var geometry;
  ZOL_CHECK_TRUE(SUCCEEDED(support->GetGeometry(geometry)), return false);
  if (geometry->IsNull()) return false;  // others have deleted it
  if (_path && _path->GetLeafElement()->IsEqual(geometry)) return true;
  _path = ZolTake(new ZolPathElement(geometry));
  _view = ZolTake(
      static_cast<ZolBaseUnknown*>(GetFather()->SendCommandSpecificObject(ZolIView::ClassName(), &question)));
  ZOL_CHECK_HANDLER(_view, return false);
  return true;
}

ZolBaseUnknown* ZolDimPartialCurveAgentExt::DecodeNotification(ZolCommand* from,
                                                               ZolNotification* notification)
{
  if (_isLocked || !from || !notification) return nullptr;
  _isOnPoint = _hasPoint = false;
  if (!SetCurve()) {
    OnModify();
    return nullptr;
  }
  auto* const picked =
      static_cast<ZolPathElement*>(ZolQelPathElementAgent::DecodeNotification(from, notification));
  if (picked) {
    bool isValid = false;
    ZolIView_var view;
    IsSelectionValid(picked, isValid, _point);
    _isOnPoint = isValid && SUCCEEDED(RetrieveViewOfSelection(picked, view)) && view->IsEqual(_view);
    // On the curve itself a place can be given too, on other elements not.
    if (!_isOnPoint && !picked->GetLeafElement()->IsEqual(_path->GetLeafElement())) {
      OnModify();
      return nullptr;
    }
  }
  const bool takesPlaces = !_isTrueDimension || !ZolGetEnv("Zol_TDE_LA");
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification);
  if (!_isOnPoint && takesPlaces && indication) {
    _point = indication->GetSheetPoint();
    ZolDrwCoordConverter(_view).SheetToView(_point);
  }
  _hasPoint = (_isOnPoint || (takesPlaces && indication)) && Project(_point, _projected);
  OnModify();
  return _hasPoint ? _path : nullptr;
}
