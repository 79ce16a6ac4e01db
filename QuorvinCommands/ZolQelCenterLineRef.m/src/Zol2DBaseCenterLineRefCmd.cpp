/*
 * Creates center lines that refer to a second element, in two dialog states. The first takes
 * circles and points, or an indicated place where a point is made, and stores the elements with
 * their view. The second waits for a point, line or circle in that same view as the reference.
 * Only then are the lines made, so the stored elements are checked once more before use.
 */
#include "Zol2DBaseCenterLineRefCmd.h"

#include "IDMCircle2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolDrwCenterLineCandidate.h"
#include "ZolIDrwAnnotationFactory.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIOwner.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPathElementAgent.h"

ZOL_REGISTER(Zol2DBaseCenterLineRefCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(Zol2DBaseCenterLineRefCmd);

Zol2DBaseCenterLineRefCmd::Zol2DBaseCenterLineRefCmd(const char* styleType)
    : ZolDressUpCmd("CreateCenterLines", styleType)
{
  Need(_elements, _view);
}

Zol2DBaseCenterLineRefCmd::~Zol2DBaseCenterLineRefCmd() = default;

// ---- the graph

void Zol2DBaseCenterLineRefCmd::BuildGraph()
{
  typedef Zol2DBaseCenterLineRefCmd Self;
  if (!CreateAgents(false)) return;
  ZolDialogState* const select = GetInitialState("State1");
  ZolDialogState* const reference = AddDialogState("State2");
  select->AddDialogAgent(_objectAgent);
  select->AddDialogAgent(_indication);
  reference->AddDialogAgent(_referenceAgents);

  // clang-format off
  //            from       to         when                                                         then
  AddTransition(select,    reference, IsOutputSetCondition(_indication),                           Action(&Self::ActionElementsSelected));
  AddTransition(select,    reference, IsOutputSetCondition(_objectAgent),                          Action(&Self::ActionElementsSelected));
  // The condition does more than test: it stores the reference that ActionCreate uses, so the two
  // belong together.
  AddTransition(reference, nullptr,   AndCondition(IsLastModifiedAgentCondition(_referenceAgents),
                                                   Condition(&Self::Condition_ReferenceSelected)), Action(&Self::ActionCreate));
  // clang-format on
}

bool Zol2DBaseCenterLineRefCmd::CreateAgents(bool forThreads)
{
  const ZolIQelContextSpecific_var context = GetContext();
  if (!context) return false;
  _objectAgent = CreateAgent(context, "ObjectAgent A", PicksOne | TakesSeveral, {IDMCircle2D::ClassName()});
  // For threads only circles can be picked and no place can be indicated, so _indication is not
  // created in that case.
  if (!forThreads) {
    _objectAgent->AddElementType(IDMPoint2D::ClassName());
    _indication = CreateIndication();
  }
  AddCSOClient(_objectAgent);
  _pointAgent = CreateAgent(context, "PointA", PicksGeometry | PicksOne, {IDMPoint2D::ClassName()});
  _lineAgent = CreateAgent(context, "LineA", PicksOne, {IDMLine2D::ClassName()});
  _circleAgent = CreateAgent(context, "CircleA", PicksOne, {IDMCircle2D::ClassName()});
  _referenceAgents = new ZolAgentSet("AgentSet", EveryMember);
  for (ZolPathElementAgent* agent :
       std::initializer_list<ZolPathElementAgent*>{_circleAgent, _pointAgent, _lineAgent})
    _referenceAgents->AddAgent(agent);
  return true;
}

ZolDialogAgent* Zol2DBaseCenterLineRefCmd::GetReferenceAgent() const { return _referenceAgents; }

// ---- the steps

unsigned char Zol2DBaseCenterLineRefCmd::ActionElementsSelected(void*)
{
  const ZolSO* const selected = _objectAgent->IsOutputSet() ? _objectAgent->GetListOfValues() : nullptr;
  ZolIView_var view = GetActiveView();
  // Picked elements bring their own view, taken from the first path, which need not be the active
  // one.
  if (selected) view = selected->GetPaths().front()->FindElement(ZolIView::ClassId());
  // The lock is checked before a point is made, so that none is left in a locked view.
  if (!CheckViewLock(view)) return 0;
  _view = view;
  if (selected) {
    std::vector<ZolDrwCenterLineCandidate> candidates;
    ZolDrwCenterLineCandidate::BuildList(selected, candidates);
    // Filtering happens here and not in ActionCreate, so the second state already works with the
    // final elements.
    _elements = ZolDrwCenterLineCandidate::Choose(candidates);
  } else {
    const ZolBaseUnknown_var point = CreatePoint(*_indication, view);
    if (!point) return 0;
    _elements = {point};
  }
  return 1;
}

unsigned char Zol2DBaseCenterLineRefCmd::Condition_ReferenceSelected(void*)
{
  for (ZolPathElementAgent* agent :
       std::initializer_list<ZolPathElementAgent*>{_pointAgent, _lineAgent, _circleAgent}) {
    // The agents are asked in the order point, line, circle, and the first with an element in the
    // right view wins.
    if (!agent->IsOutputSet()) continue;
    const ZolIView_var view = agent->GetValue()->FindElement(ZolIView::ClassId());
    // Picking in a locked view ends the command, even if it is not the view of the elements.
    if (view && !CheckViewLock(view)) return 0;
    // A reference from another view is passed over, and the command goes on waiting if no other
    // agent has a fitting one.
    if (view && view == _view) {
      _reference = agent->GetValue()->GetLeafElement();
      return 1;
    }
  }
  return 0;
}

std::vector<ZolBaseUnknown_var> Zol2DBaseCenterLineRefCmd::GetElements() const
{
  std::vector<ZolBaseUnknown_var> left = _elements;
  // Elements may have been deleted while the user was looking for a reference. They are left out
  // silently and cause no failure warning.
  std::erase_if(left, [](const ZolBaseUnknown_var& element) { return element->IsNull(); });
  return left;
}

unsigned char Zol2DBaseCenterLineRefCmd::ActionCreate(void*)
{
  const ZolIDrwAnnotationFactory_var factory = _view;
  for (const ZolBaseUnknown_var& element : GetElements()) {
    ZolIDrwCenterLine_var line;
    // Without a factory the line stays empty, and Finish counts it as failed.
    if (factory) factory->CreateCenterLine(element, _reference, line);
    Finish(line);
    // A point made by the command is the sole element, so its line is the one that gets the owner.
    // The flag is cleared only if that line exists; after a failure it stays set and Cancel can
    // undo the point.
    if (const ZolIOwner_var owned = line; owned && std::exchange(_hasUnusedPoint, false))
      owned->SetOwner("PureKavrel");
  }
  TellProblems("ZolQavCenterLineCreationFailed", "ZolQavCtrlNonAssoc");
  return 1;
}
