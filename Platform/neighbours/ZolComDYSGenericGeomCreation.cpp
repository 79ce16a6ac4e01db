#include "ZolComDYSGenericGeomCreation.h"

#include "IDMCurve2D.h"
#include "Zol2DReps.h"
#include "ZolEventDistribution.h"
#include "ZolExtIVisu.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIWkvView.h"
#include "ZolIWorkingContext.h"
#include "ZolPlaneCurve.h"
#include "ZolSketchGeometry.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolSketchingAssistant, Implementation, ZolDialogAgent, "ZolNull");
ZOL_REGISTER(ZolComDYSGenericGeomCreation, Implementation, ZolAcquisitionAgent, "ZolNull");
ZOL_REGISTER(ZolComDYSGenericLine, Implementation, ZolComDYSGenericGeomCreation, "ZolNull");
ZOL_REGISTER(ZolComDYSGenericCircleCtrRds, Implementation, ZolComDYSGenericGeomCreation, "ZolNull");

static constexpr double NearestPoints = 1e-3;

/** The active view when it belongs to a layout; null otherwise. */
static ZolIWorkingContext_var GetLayoutView(ZolFrmEditor* editor)
{
  if (!editor) return nullptr;
  ZolPathElement path;
  editor->GetWorkingPath(path);
  const ZolIWkvView_var view = path.GetLeafElement();
  return view;
}

ZolComDYSGenericGeomCreation::ZolComDYSGenericGeomCreation(ZolCommand* father, const ZolString& name)
    : ZolAcquisitionAgent(name), _assistant(new ZolSketchingAssistant("SketchingAssistant"))
{
  SetFather(father);
}

HRESULT ZolComDYSGenericGeomCreation::GetAgents(ZolListValZolBaseUnknown_var& agents)
{
  agents.Append(_assistant.Get());
  return S_OK;
}

IDMCurve2D* ZolComDYSGenericGeomCreation::GetGeomData() const { return IDMCurve2D_var::__CastTo(_curve); }

// ---- the mouse

ZolNotifPropagationMode ZolComDYSGenericGeomCreation::AnalyseNotification(ZolCommand* from,
                                                                          ZolNotification* notification)
{
  const ZolNotifPropagationMode mode = ZolAcquisitionAgent::AnalyseNotification(from, notification);
  // The first press selects nothing either.
  const bool isPress =
      ZolEventDistribution::IsUnderWay(notification) && notification->IsAKindOf(ZolActivate::ClassName());
  return isPress ? ZolNotifKept : mode;
}

ZolBaseUnknown* ZolComDYSGenericGeomCreation::DecodeNotification(ZolCommand* from,
                                                                 ZolNotification* notification)
{
  ZOL_CHECK_PTR(from && notification, return nullptr);
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification);
  if (!indication) return nullptr;
  _mouse = GetLayoutView(GetEditor()) ? indication->GetPoint() : indication->GetSheetPoint();
  if (ZolEventDistribution::IsMove(notification)) {
    _assistant->GetModel()->Forget();
    _hasBand = _first.has_value();
    if (_hasBand) OnModify();
    return nullptr;
  }
  const ZolMathPoint2D point = _assistant->GetModel()->GetCurrentPoint().value_or(_mouse);
  if (!_first) {
    Begin(point);
    return nullptr;
  }
  if (_first->DistanceTo(point) < NearestPoints) return nullptr;
  _curve = ZolTake(new ZolCurveObject(CreateCurve(*_first, point)));
  return _curve;
}

void ZolComDYSGenericGeomCreation::Begin(const std::optional<ZolMathPoint2D>& first)
{
  _first = first;
  _hasBand = false;
  OnModify();
}

void ZolComDYSGenericGeomCreation::WaitAgain()
{
  ZolAcquisitionAgent::WaitAgain();
  _assistant->GetModel()->Forget();
  Begin(GetGivenStart());
}

// ---- the curves

void ZolComDYSGenericLine::SetStartPoint(const ZolMathPoint2D& start)
{
  _start = start;
  Begin(start);
}

std::unique_ptr<ZolPlaneCurve> ZolComDYSGenericLine::CreateCurve(const ZolMathPoint2D& start,
                                                                 const ZolMathPoint2D& end) const
{
  return std::make_unique<ZolPlaneLine>(start, end);
}

std::unique_ptr<ZolPlaneCurve> ZolComDYSGenericCircleCtrRds::CreateCurve(const ZolMathPoint2D& center,
                                                                         const ZolMathPoint2D& onCircle) const
{
  return std::make_unique<ZolPlaneEllipse>(center, onCircle - center, 1, 0, 2 * ZolPI);
}

// ---- the rubber band

ZolRep* ZolComDYSGenericGeomCreation::CreateBand() const
{
  if (!_hasBand) return nullptr;
  const ZolMathPoint2D to = _assistant->GetModel()->GetCurrentPoint().value_or(_mouse);
  if (_first->DistanceTo(to) < NearestPoints) return nullptr;
  const std::unique_ptr<ZolPlaneCurve> curve = CreateCurve(*_first, to);
  const ZolIWorkingContext_var view = GetLayoutView(GetEditor());
  double first = 0, last = 0;
  curve->GetLimits(first, last);
  std::vector<ZolMathPoint2D> points;
  for (int i = 0; i <= curve->GetChordCount(); ++i) {
    ZolMathPoint2D point = curve->PointAt(first + (last - first) * i / curve->GetChordCount());
    if (view) view->LocalToSheet(point);
    points.push_back(point);
  }
  auto* const band = new Zol2DLineRep(ZolToFloats(points).data(), static_cast<int>(points.size()));
  band->SetPickMode(1);
  return band;
}

namespace {

class ZolRubberBandVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolRubberBandVisu);

public:
  ZolRep* BuildRep() override
  {
    return dynamic_cast<const ZolComDYSGenericGeomCreation*>(GetImpl())->CreateBand();
  }
};
ZOL_REGISTER(ZolRubberBandVisu, DataExtension, ZolI2DGeoVisu, "ZolComDYSGenericGeomCreation");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolRubberBandVisu);
