/*
 * Creates center lines in a drawing view, either on picked circles, points and ellipses or on a
 * new point where the user indicates a place. One dialog state waits for two agents, and output
 * from either leads to the same action, which asks the object agent first. The base class makes
 * the point, gives the lines their look and gathers failures, while this command decides what
 * becomes of a point whose line could not be made.
 */
#include "Zol2DBaseCenterLineCmd.h"

#include "IDMCircle2D.h"
#include "IDMEllipse2D.h"
#include "IDMPoint2D.h"
#include "Zol2DPointIndication.h"
#include "ZolDftModelToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwCenterLineCandidate.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIOwner.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPathElementAgent.h"

ZOL_REGISTER(Zol2DBaseCenterLineCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(Zol2DBaseCenterLineCmd);

static constexpr char Failed[] = "ZolQavCenterLineCreationFailed";

Zol2DBaseCenterLineCmd::Zol2DBaseCenterLineCmd() : ZolDressUpCmd("CreateCenterLines", "CenterLine") {}

Zol2DBaseCenterLineCmd::~Zol2DBaseCenterLineCmd() = default;

void Zol2DBaseCenterLineCmd::BuildGraph()
{
  typedef Zol2DBaseCenterLineCmd Self;
  const ZolIQelContextSpecific_var context = GetContext();
  if (!context) return;
  _objectAgent = CreateAgent(context, "_ObjectAgent A", PicksOne | TakesSeveral,
                             {IDMCircle2D::ClassName(), IDMPoint2D::ClassName(), IDMEllipse2D::ClassName()});
  ZOL_ENSURE_PTR(_objectAgent);
  AddCSOClient(_objectAgent);
  _indication = CreateIndication();

  ZolDialogState* const select = GetInitialState("State1");
  select->AddDialogAgent(_objectAgent);
  select->AddDialogAgent(_indication);
  AddTransition(select, nullptr, IsOutputSetCondition(_objectAgent), Action(&Self::ActionCreate));
  AddTransition(select, nullptr, IsOutputSetCondition(_indication), Action(&Self::ActionCreate));
}

unsigned char Zol2DBaseCenterLineCmd::ActionCreate(void*)
{
  return _objectAgent->IsOutputSet() ? CreateOnElements() : CreateOnNewPoint();
}

bool Zol2DBaseCenterLineCmd::CreateOnElements()
{
  const ZolSO* const selected = _objectAgent->GetListOfValues();
  std::vector<ZolDrwCenterLineCandidate> candidates;
  ZolDrwCenterLineCandidate::BuildList(selected, candidates);
  if (!candidates.empty()) {
    // The first path speaks for the whole selection: its view is checked for a lock and makes all
    // the lines.
    const ZolIView_var view = selected->GetPaths().front()->FindElement(ZolIView::ClassId());
    if (view && ZolDfuDSVToolbox::IsLocked(view)) return false;
    const ZolIDrwDressUpFactory_var factory = view;
    // Without a view the factory is empty and each element counts as failed. One failure does not
    // stop the others, and a single warning follows the loop.
    for (const ZolBaseUnknown_var& element : ZolDrwCenterLineCandidate::Choose(candidates))
      Finish(factory ? ZolTake(factory->CreateCenterLine(element, nullptr)) : ZolIDrwCenterLine_var());
    TellProblems(Failed, "ZolQavCtrlNonAssoc");
  }
  return true;
}

bool Zol2DBaseCenterLineCmd::CreateOnNewPoint()
{
  const ZolIView_var view = GetActiveView();
  if (!_indication->IsOutputSet() || !view || ZolDfuDSVToolbox::IsLocked(view)) return false;
  const ZolIDrwDressUpFactory_var factory = view;
  const ZolBaseUnknown_var point = CreatePoint(*_indication, view);
  const ZolIDrwCenterLine_var line =
      factory && point ? ZolTake(factory->CreateCenterLine(point, nullptr)) : ZolIDrwCenterLine_var();
  if (!line) {
    // The point was made just for this line, so it must not stay behind alone.
    if (point) ZolDftModelToolbox::DeleteSpec(point);
    Warn(Failed);
    return false;
  }
  // Cleared only once the line exists, because Cancel undoes the command while the flag is set.
  _hasUnusedPoint = false;
  if (const ZolIOwner_var owned = line) owned->SetOwner("PureKavrel");
  SetGraphicProperties(line);
  return true;
}
