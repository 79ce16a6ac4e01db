/*
 * Creates axis lines on single edges or between two ends, each of which is a picked element or an
 * indicated point. In the first state an element that yields an axis by itself ends the command,
 * as does a set of edges; any other element, or a point, is kept in _first with its view in _view.
 * The second state accepts an end from that same view only, and Action_Create then joins the two.
 * Conditions here are not mere tests: one of them already creates the line.
 */
#include "Zol2DBaseAxisLineCmd.h"

#include "IDMCircle2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "Zol2DPointIndication.h"
#include "ZolFrmEditor.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPathElementAgent.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(Zol2DBaseAxisLineCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(Zol2DBaseAxisLineCmd);

Zol2DBaseAxisLineCmd::Zol2DBaseAxisLineCmd() : ZolDressUpCmd("CreateAxisLines", "AxisLine")
{
  Need(_first, _view);
}

Zol2DBaseAxisLineCmd::~Zol2DBaseAxisLineCmd() = default;

void Zol2DBaseAxisLineCmd::BuildGraph()
{
  typedef Zol2DBaseAxisLineCmd Self;
  const ZolIQelContextSpecific_var context = GetContext();
  if (!context) return;
  // Both ends of a line accept the same kinds of element, so one helper makes both agents.
  const auto createElementAgent = [&context](const char* name) {
    return CreateAgent(context, name, PicksForAxis | PicksGeometry | PicksOne,
                       {IDMLine2D::ClassName(), IDMPoint2D::ClassName(), IDMCircle2D::ClassName()});
  };
  // Unlike the agents for the two ends, this one takes several items at once and passes them all
  // to Action_CreateOnEdges.
  _edgeAgent =
      CreateAgent(context, "ElementA", PicksForAxis | PicksOne | TakesSeveral, {ZolIDrawItem::ClassName()});
  _firstAgent = createElementAgent("Line1");
  _secondAgent = createElementAgent("Line2");
  _firstIndication = CreateIndication();
  _secondIndication = CreateIndication();
  AddCSOClient(_edgeAgent);

  ZolDialogState* const first = GetInitialState("State1");
  ZolDialogState* const second = AddDialogState("State2");
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_firstAgent, _edgeAgent, _firstIndication})
    first->AddDialogAgent(agent);
  for (ZolDialogAgent* agent : std::initializer_list<ZolDialogAgent*>{_secondAgent, _secondIndication})
    second->AddDialogAgent(agent);

  const auto isValid = [this](ZolDialogAgent* agent, const ZolCommandMethod& check) {
    return AndCondition(IsOutputSetCondition(agent), Condition(check));
  };
  // clang-format off
  //            from    to       when                                                              then
  AddTransition(first,  nullptr, isValid(_firstAgent,       &Self::Condition_EdgeHasAxis));
  AddTransition(first,  second,  IsOutputSetCondition(_firstIndication),                           Action(&Self::Action_SetFirstPoint));
  AddTransition(second, nullptr, isValid(_secondIndication, &Self::Condition_IsSecondPointValid),  Action(&Self::Action_Create));
  // Reacts to the same agent as the first transition. It serves the elements that got no axis of
  // their own and those picked with Control.
  AddTransition(first,  second,  IsOutputSetCondition(_firstAgent),                                Action(&Self::Action_SetFirstElement));
  AddTransition(first,  nullptr, IsOutputSetCondition(_edgeAgent),                                 Action(&Self::Action_CreateOnEdges));
  AddTransition(second, nullptr, isValid(_secondAgent,      &Self::Condition_IsSecondElementValid), Action(&Self::Action_Create));
  // clang-format on
}

ZolStatusChangeRC Zol2DBaseAxisLineCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // The selection is emptied before the base class cancels, so the point that ShowWork put there
  // does not stay selected.
  HideWork();
  return ZolDressUpCmd::Cancel(from, notification);
}

/** A point made for the axis line is selected, since nothing else shows which one it is. */
void Zol2DBaseAxisLineCmd::ShowWork()
{
  if (_hasUnusedPoint)
    ZolSktEditorToolbox::PutElemInEditorSO(GetEditor(), _first, ZolQeuEditorToolbox::SelectedSet,
                                           ZolQeuEditorToolbox::Add);
}

void Zol2DBaseAxisLineCmd::HideWork() { ZolSktEditorToolbox::EmptyEditorSO(GetEditor()); }

// ---- on edges of a part

bool Zol2DBaseAxisLineCmd::CreateOnEdge(const ZolPathElement& path)
{
  ZolBaseUnknown* const edge = path.FindElement(ZolIDrawItem::ClassId());
  const ZolIView_var view = path.FindElement(ZolIView::ClassId());
  const ZolIDrwDressUpFactory_var factory = view;
  // The factory is obtained from the view, so it is tested before the lock of that view is
  // checked.
  if (!edge || !factory || !CheckViewLock(view)) return false;
  // Null as the second element asks for the axis of this edge alone. When no line results, the
  // callers decide what follows: a warning, or the edge as first of two elements.
  const ZolIDrwAxisLine_var line = ZolTake(factory->CreateAxisLine(edge, nullptr));
  if (line) SetGraphicProperties(line);
  return line != nullptr;
}

/** With Control the edge is the first of two elements. */
unsigned char Zol2DBaseAxisLineCmd::Condition_EdgeHasAxis(void*)
{
  // CreateOnEdge creates the line while the condition is evaluated, which is why its transition
  // has no action. The order of the operands matters: with Control held, nothing may be created
  // yet.
  return !(_firstAgent->GetModifier() & ZolMouseEvent::Control) && CreateOnEdge(*_firstAgent->GetValue());
}

unsigned char Zol2DBaseAxisLineCmd::Action_CreateOnEdges(void*)
{
  const auto paths = _edgeAgent->GetListOfValues()->GetPaths();
  int count = 0;
  for (const auto& path : paths) {
    // Adds 1 for each line made, and a failing edge does not stop the others. Of three edges with
    // one failure, count is 2, so there is no warning and the action succeeds.
    count += CreateOnEdge(*path);
    // An edge may have led to the end of the command; the remaining ones are then left alone and
    // no warning follows.
    if (IsDestructionRequested()) return 0;
  }
  if (!count) Warn(paths.size() == 1 ? "ZolQavAxisLineInvalidEdge" : "ZolQavAxisLineInvalidEdges");
  return count > 0;
}

// ---- between two elements

unsigned char Zol2DBaseAxisLineCmd::Action_SetFirstElement(void*)
{
  const ZolIView_var view = _firstAgent->GetValue()->FindElement(ZolIView::ClassId());
  if (!CheckViewLock(view)) return 0;
  _view = view;
  _first = _firstAgent->GetValue()->GetLeafElement();
  return 1;
}

// An indication has no element to ask for its view, so the active view is used. The point is
// created at once, and the fields are filled only when that has succeeded.
unsigned char Zol2DBaseAxisLineCmd::Action_SetFirstPoint(void*)
{
  const ZolIView_var view = GetActiveView();
  if (!CheckViewLock(view)) return 0;
  const ZolBaseUnknown_var point = CreatePoint(*_firstIndication, view);
  if (!point) return 0;
  _view = view;
  _first = point;
  // Must follow the assignment of _first, which ShowWork puts into the selection.
  ShowWork();
  return 1;
}

bool Zol2DBaseAxisLineCmd::CheckSecondView(const ZolIView_var& view)
{
  // Shared by elements and points. The lock is checked again for the second end, and only a
  // different view brings this warning.
  if (view == _view) return CheckViewLock(view);
  Warn("ZolQavAxisLineInvalidViews");
  return false;
}

unsigned char Zol2DBaseAxisLineCmd::Condition_IsSecondElementValid(void*)
{
  return CheckSecondView(_secondAgent->GetValue()->FindElement(ZolIView::ClassId()));
}

unsigned char Zol2DBaseAxisLineCmd::Condition_IsSecondPointValid(void*)
{
  // If another view has been activated since the first end was set, the point is refused.
  return CheckSecondView(GetActiveView());
}

void Zol2DBaseAxisLineCmd::Action_Create()
{
  ZolBaseUnknown_var second =
      _secondAgent->IsOutputSet() ? _secondAgent->GetValue()->GetLeafElement() : nullptr;
  // Reached when the second end was indicated and not picked. The point can go into _view because
  // Condition_IsSecondPointValid has found it to be the active view.
  if (!second) second = CreatePoint(*_secondIndication, _view);
  const ZolIDrwDressUpFactory_var factory = _view;
  const ZolIDrwAxisLine_var line = ZolTake(factory->CreateAxisLine(_first, second));
  // The points now belong to a line. When creation fails, the flag keeps its value.
  if (line) _hasUnusedPoint = false;
  Finish(line);
  TellProblems("ZolQavAxisLineCreationFailed", "ZolQavAxlNonAssoc");
}
