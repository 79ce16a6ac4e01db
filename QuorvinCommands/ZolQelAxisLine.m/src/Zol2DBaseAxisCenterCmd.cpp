/*
 * Creates one axis line through a row of circles and a center line on each circle it takes in.
 * BuildGraph offers two ways: one circle leads to a second state that waits for its partner, while
 * several picked together end the command at once. Both ways meet in Create, which needs _view to
 * be set already, because the factory for the lines comes from that view. The circles must share
 * one view, and a row of them must also lie on a straight line.
 */
#include "Zol2DBaseAxisCenterCmd.h"

#include "IDMCircle2D.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPathElementAgent.h"

ZOL_REGISTER(Zol2DBaseAxisCenterCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(Zol2DBaseAxisCenterCmd);

Zol2DBaseAxisCenterCmd::Zol2DBaseAxisCenterCmd() : ZolDressUpCmd("CreateAxisCenterLines", "AxisLine")
{
  Need(_first, _view);
}

Zol2DBaseAxisCenterCmd::~Zol2DBaseAxisCenterCmd() = default;

void Zol2DBaseAxisCenterCmd::BuildGraph()
{
  typedef Zol2DBaseAxisCenterCmd Self;
  const ZolIQelContextSpecific_var context = GetContext();
  if (!context) return;
  const auto createAgent = [&context](const char* name, std::uint64_t behavior = 0) {
    return CreateAgent(context, name, PicksForAxis | PicksOne | behavior, {IDMCircle2D::ClassName()});
  };
  // This agent and the next go by the same name and accept the same type; TakesSeveral alone sets
  // them apart.
  _severalAgent = createAgent("_ObjectAgent A", TakesSeveral);
  _firstAgent = createAgent("_ObjectAgent A");
  _secondAgent = createAgent("_ObjectAgent B");
  // Without all three agents the command ends itself here, before a second state or a transition
  // exists.
  if (!_severalAgent || !_firstAgent || !_secondAgent) return RequestDelayedDestruction();
  AddCSOClient(_severalAgent);

  ZolDialogState* const first = GetInitialState("State1");
  ZolDialogState* const second = AddDialogState("State2");
  first->AddDialogAgent(_firstAgent);
  first->AddDialogAgent(_severalAgent);
  second->AddDialogAgent(_secondAgent);

  // The checks read the value of the agent, so each is paired with the condition that the agent
  // has an output.
  const auto isValid = [this](ZolDialogAgent* agent, const ZolCommandMethod& check) {
    return AndCondition(IsOutputSetCondition(agent), Condition(check));
  };
  // clang-format off
  //            from    to       when                                                        then
  AddTransition(first,  second,  IsOutputSetCondition(_firstAgent),                          Action(&Self::Action_SetFirstCircle));
  AddTransition(second, nullptr, isValid(_secondAgent, &Self::Condition_IsSecondCircleValid), Action(&Self::Action_CreateOnTwo));
  AddTransition(first,  nullptr, isValid(_severalAgent, &Self::Condition_AreSeveral),        Action(&Self::Action_CreateOnSeveral));
  // clang-format on
}

// ---- two circles

unsigned char Zol2DBaseAxisCenterCmd::Action_SetFirstCircle(void*)
{
  const ZolIView_var view = _firstAgent->GetValue()->FindElement(ZolIView::ClassId());
  if (!view || !CheckViewLock(view)) return 0;
  _view = view;
  _first = _firstAgent->GetValue()->GetLeafElement();
  return 1;
}

unsigned char Zol2DBaseAxisCenterCmd::Condition_IsSecondCircleValid(void*)
{
  const ZolIView_var view = _secondAgent->GetValue()->FindElement(ZolIView::ClassId());
  // The lock is checked again here, although the first circle has already passed the same check.
  if (view == _view) return CheckViewLock(view);
  Warn("ZolQavAxisLineInvalidViews");
  return 0;
}

unsigned char Zol2DBaseAxisCenterCmd::Action_CreateOnTwo(void*)
{
  // With nothing in between, Create makes the axis and two center lines, one for each end.
  return Create(_first, _secondAgent->GetValue()->GetLeafElement(), {});
}

// ---- a row of circles

unsigned char Zol2DBaseAxisCenterCmd::Condition_AreSeveral(void*)
{
  // Counts the picks as they come. Three picks may still shrink to one usable circle in the
  // action, which then refuses.
  return _severalAgent->GetListOfValues()->GetSize() > 1;
}

unsigned char Zol2DBaseAxisCenterCmd::Action_CreateOnSeveral(void*)
{
  std::vector<ZolBaseUnknown_var> circles;
  std::vector<ZolMathPoint2D> centers;
  // Unusable picks are skipped, not fatal. The first usable circle decides the view for all that
  // follow.
  for (const auto& path : _severalAgent->GetListOfValues()->GetPaths()) {
    const IDMCircle2D_var circle = path->FindElement(IDMCircle2D::ClassId());
    const ZolIView_var view = path->FindElement(ZolIView::ClassId());
    double center[2], radius;
    // Places in different views cannot be compared.
    if (!circle || !view || (_view && view != _view) || FAILED(circle->GetCircleData(center, radius)))
      continue;
    if (!_view && !CheckViewLock(view)) return 0;
    _view = view;
    circles.push_back(circle);
    centers.emplace_back(center);
  }

  // IsLinear wants one array for each coordinate: centers (0,0), (5,0) and (9,0) become x = 0, 5,
  // 9 and y = 0, 0, 0.
  std::vector<double> x, y;
  for (const ZolMathPoint2D& center : centers) x.push_back(center.GetX()), y.push_back(center.GetY());
  const int count = static_cast<int>(centers.size());
  // The count is tested first, so that IsLinear and the search below always have at least two
  // centers.
  if (count < 2 ||
      !ZolMathSetOfPointsND::IsLinear({x.data(), y.data()}, count, 0, ZolGetDefaultTolerance())) {
    // Forgets the view again; otherwise the next attempt would skip circles from any other view.
    _view = nullptr;
    return 0;
  }
  // Compares every pair and keeps the farthest. Centers at x = 3, 0, 8 start with pair (0,1) at
  // distance 3, go on to (0,2) at 5 and end with (1,2) at 8, which leaves circle 0 between them.
  std::pair<int, int> outermost(0, 1);
  const auto getDistance = [&centers](const std::pair<int, int>& pair) {
    return centers[pair.first].DistanceTo(centers[pair.second]);
  };
  for (int i = 0; i < count; ++i)
    for (int j = i + 1; j < count; ++j)
      if (getDistance({i, j}) > getDistance(outermost)) outermost = {i, j};
  const ZolBaseUnknown_var first = circles[outermost.first], second = circles[outermost.second];
  // The ends are passed on separately; left in the list, they would get a second center line.
  std::erase_if(circles, [&](const auto& circle) { return circle == first || circle == second; });
  return Create(first, second, circles);
}

// The axis has to come first, since each center line is created with it. Without an axis no center
// line is tried, but problems are still told, and the false result lets the action fail.
bool Zol2DBaseAxisCenterCmd::Create(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second,
                                    const std::vector<ZolBaseUnknown_var>& between)
{
  const ZolIDrwDressUpFactory_var factory = _view;
  const ZolIDrwAxisLine_var axis = ZolTake(factory->CreateAxisLine(first, second));
  Finish(axis);
  std::vector<ZolBaseUnknown_var> circles{first, second};
  circles.insert(circles.end(), between.begin(), between.end());
  if (axis)
    for (const ZolBaseUnknown_var& circle : circles) Finish(ZolTake(factory->CreateCenterLine(circle, axis)));
  TellProblems("ZolQavAxisLineCreationFailed", "ZolQavAxlCtrlNonAssoc");
  return axis != nullptr;
}
