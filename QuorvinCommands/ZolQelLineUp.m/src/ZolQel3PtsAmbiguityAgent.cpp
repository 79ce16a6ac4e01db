/*
 * Lets the user pick either an element or a free place and turns the pick into one point of the
 * working view. Two agents run side by side: Filter_Selection collects the characteristic points
 * of the element, and Filter_Indication stores the indicated place and drops points that are out
 * of date. GetAmbiguityPointOnWorkingView then chooses the point nearest to that place, or the
 * place itself when there are no points. The view has to be set first, since without it elements
 * are refused and no point is given. The class at the end draws a mark on the chosen point of an
 * element.
 */
#include "ZolQel3PtsAmbiguityAgent.h"

#include <algorithm>

#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMEllipse2D.h"
#include "IDMPoint2D.h"
#include "ZolAgentSet.h"
#include "ZolExtIVisu.h"
#include "ZolIDrwDimDimension.h"
#include "ZolISheet.h"
#include "ZolPathElementAgent.h"
#include "ZolQelCoordConverter.h"
#include "ZolQelIndicationAgent.h"
#include "ZolQelLineUpEngine.h"
#include "ZolSnapMark.h"

ZOL_REGISTER(ZolQel3PtsAmbiguityAgent, Implementation, ZolStateCommand, "ZolNull");

ZolQel3PtsAmbiguityAgent::ZolQel3PtsAmbiguityAgent(const ZolString& name, unsigned picks)
    : ZolStateCommand(name, PicksOne | NoUndoStep, ZolOwnedCommand), _picks(picks)
{}

ZolQel3PtsAmbiguityAgent::~ZolQel3PtsAmbiguityAgent() = default;

void ZolQel3PtsAmbiguityAgent::BuildGraph()
{
  typedef ZolQel3PtsAmbiguityAgent Self;
  _selectionAgent = new ZolPathElementAgent("SelectionAgent", nullptr, PicksOne | PicksGeometry | NoUndoStep);
  if (_picks & Dimensions) _selectionAgent->AddElementType(ZolIDrwDimDimension::ClassId());
  if (_picks & Geometry)
    for (const IID& type :
         {IDMCircle2D::ClassId(), IDMCurve2D::ClassId(), IDMEllipse2D::ClassId(), IDMPoint2D::ClassId()})
      _selectionAgent->AddElementType(type);
  else
    _selectionAgent->SetTopmostOnly();  // the geometry below is picked by others
  _selectionAgent->SetFilter(Filter(&Self::Filter_Selection));
  _indicationAgent = new ZolQelIndicationAgent(
      "IndicationAgent", ZolQelIndicationAgent::InFreeSpace | ZolQelIndicationAgent::OnElements);
  _indicationAgent->SetBehavior(Picks | NoUndoStep);
  _indicationAgent->SetFilter(Filter(&Self::Filter_Indication));
  _agentSet = new ZolAgentSet("AgentSet", EveryMember);
  _agentSet->AddAgent(_selectionAgent);
  _agentSet->AddAgent(_indicationAgent);

  ZolDialogState* const state = GetInitialState("SelectionOrIndication");
  state->AddDialogAgent(_agentSet);
  // Either agent is enough to finish: a place in free space sets the indication without any
  // selection.
  AddTransition(state, nullptr,
                OrCondition(IsOutputSetCondition(_indicationAgent), IsOutputSetCondition(_selectionAgent)));
}

// Makes the agent ready for another pick. The members are null until BuildGraph has created them,
// hence the test in the loop.
void ZolQel3PtsAmbiguityAgent::InitializeAcquisition()
{
  ZolStateCommand::InitializeAcquisition();
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_selectionAgent, _indicationAgent, _agentSet})
    if (agent) agent->InitializeAcquisition();
}

void ZolQel3PtsAmbiguityAgent::AddUndetectableElement(const ZolBaseUnknown_var& element)
{
  if (element) _undetectable.push_back(element);
}

void ZolQel3PtsAmbiguityAgent::RemoveUndetectableElement(const ZolBaseUnknown_var& element)
{
  // Erases all equal entries, so an element that was added twice is detectable again after one
  // call.
  if (element) std::erase_if(_undetectable, [&](const auto& one) { return one->IsEqual(element); });
}

HRESULT ZolQel3PtsAmbiguityAgent::SetView(const ZolIView_var& view)
{
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  _view = view;
  return S_OK;
}

HRESULT ZolQel3PtsAmbiguityAgent::PresetView(const ZolIView_var& view)
{
  // The indication agent is created in BuildGraph, so its absence shows that the graph is not
  // built yet. Later on the view is changed by SetView.
  ZOL_CHECK_TRUE(!_indicationAgent, return E_UNEXPECTED);
  return SetView(view);
}

HRESULT ZolQel3PtsAmbiguityAgent::GetView(ZolIView_var& view) const
{
  // S_FALSE passes SUCCEEDED, so a caller has to look at the handle as well.
  if (!_view) return S_FALSE;
  view = _view;
  return S_OK;
}

// ---- picks

/** In the view of the element. */
static std::vector<ZolMathPoint2D> GetCharacteristicPoints(const ZolBaseUnknown_var& element)
{
  double place[2], end[2], axis[2], size;
  ZolDimLinePoints line;
  if (const ZolIDrwDimDimension_var dimension = element)
    return ZolQelLineUpEngine::GetDimLinePoints(dimension, line)
               ? std::vector{line.ends[0].place, line.ends[1].place, line.middle}
               : std::vector<ZolMathPoint2D>();
  // The order of the tests matters: an element that answers both as a circle and as a curve gives
  // its centre, not its ends. When the data of one kind cannot be read, the next kind is tried.
  if (const IDMPoint2D_var point = element; point && SUCCEEDED(point->GetCoordinates(place)))
    return {ZolMathPoint2D(place)};
  if (const IDMCircle2D_var circle = element; circle && SUCCEEDED(circle->GetCircleData(place, size)))
    return {ZolMathPoint2D(place)};
  if (const IDMEllipse2D_var ellipse = element;
      ellipse && SUCCEEDED(ellipse->GetEllipseData(place, axis, size)))
    return {ZolMathPoint2D(place)};
  if (const IDMCurve2D_var curve = element; curve && SUCCEEDED(curve->GetEndPoints(place, end))) {
    const ZolMathPoint2D first(place), last(end);
    // The third point halves the chord: ends at (0, 0) and (10, 4) give (5, 2), which need not lie
    // on a curve that is bent.
    return {first, last, first + (last - first) * 0.5};
  }
  return {};
}

unsigned char ZolQel3PtsAmbiguityAgent::Filter_Selection(ZolDialogAgent*, void*)
{
  // Cleared before any test, so that a refused element does not leave the points of the one before
  // it.
  _candidates.clear();
  const ZolPathElement* const path = _selectionAgent->GetValue();
  if (!_view || !path) return 0;
  const ZolBaseUnknown_var element = path->GetLeafElement();
  if (std::ranges::any_of(_undetectable, [&](const auto& one) { return one->IsEqual(element); })) return 0;
  const ZolIView_var view = path->FindElement(ZolIView::ClassId());
  ZOL_CHECK_HANDLER(view, return 0);
  // The element may lie in another view than the working one, and its points are compared with a
  // place in the working view.
  const ZolQelCoordConverter converter(view, _view);
  _candidates = GetCharacteristicPoints(element);
  for (ZolMathPoint2D& candidate : _candidates) candidate = converter.ConvertFromViewToView(candidate);
  // Tells Filter_Indication that these points belong to the event it is about to see, so that it
  // keeps them.
  _event = _selectionAgent->GetNotification();
  return !_candidates.empty();
}

unsigned char ZolQel3PtsAmbiguityAgent::Filter_Indication(ZolDialogAgent*, void*)
{
  // Noted before the points may be dropped below, so that OnModify also runs when they have just
  // gone and the mark has to disappear.
  const bool hadCandidates = !_candidates.empty();
  // The picked element is judged before the place, in the same event.
  if (!_selectionAgent->IsOutputSet() && _event.Get() != _indicationAgent->GetNotification())
    _candidates.clear();
  ZolISheet_var sheet;
  ZolIView_var current;
  // The indicated place is read as coordinates of the sheet's current view, which need not be the
  // working view. If there is no view or sheet to ask, the former place stays.
  if (_view && SUCCEEDED(_view->GetSheet(sheet)) && SUCCEEDED(sheet->GetCurrentView(current)))
    _indicated = ZolQelCoordConverter(current, _view).ConvertFromViewToView(_indicationAgent->GetValue());
  if (hadCandidates) OnModify();
  return 1;
}

HRESULT ZolQel3PtsAmbiguityAgent::GetAmbiguityPointOnWorkingView(ZolMathPoint2D& point,
                                                                 ZolIView_var& view) const
{
  if (!_view) return E_FAIL;
  view = _view;
  // With points at (0, 0), (10, 0) and (5, 0) and the place at (7, 1), the distances are about
  // 7.1, 3.2 and 2.2, so (5, 0) is returned. Of equally near points the first one wins.
  point =
      _candidates.empty() ? _indicated : *std::ranges::min_element(_candidates, {}, [this](const auto& one) {
        return one.DistanceTo(_indicated);
      });
  // S_FALSE stands for a free place. It still passes SUCCEEDED, so Condition_SelectRef accepts it,
  // whereas the display compares with S_OK and draws no mark.
  return _candidates.empty() ? S_FALSE : S_OK;
}

// ---- what is shown

namespace {

class ZolEZolQel3PtsAmbiguityAgent2DGeoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEZolQel3PtsAmbiguityAgent2DGeoVisu);

public:
  ZolEZolQel3PtsAmbiguityAgent2DGeoVisu() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    const auto* const agent = ZolSysDynamicCast<ZolQel3PtsAmbiguityAgent>(GetImpl());
    ZolMathPoint2D point;
    ZolIView_var view;
    const bool isOnElement = agent && agent->GetAmbiguityPointOnWorkingView(point, view) == S_OK;
    return isOnElement ? ZolBuildSnapMark(view, point, {}) : Zol2DBagRep::CreateRep();
  }
};

ZOL_REGISTER(ZolEZolQel3PtsAmbiguityAgent2DGeoVisu, DataExtension, ZolI2DGeoVisu, "ZolQel3PtsAmbiguityAgent");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolEZolQel3PtsAmbiguityAgent2DGeoVisu);
