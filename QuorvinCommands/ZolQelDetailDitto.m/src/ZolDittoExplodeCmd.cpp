/*
 * Explodes the dittos that the user picks and puts the resulting geometry into the editor's
 * selection. BuildGraph makes one state with one selection agent: the agent's filter strips the
 * candidates that may not be exploded, and its output fires the transition whose action does the
 * work. Filter and action share nothing but that agent, from whose list of values both read.
 */
#include "ZolDittoExplodeCmd.h"

#include "ZolApplicationFrame.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolIDftElementInView.h"
#include "ZolIDscTransfoCommands.h"
#include "ZolIView.h"
#include "ZolQeuEditorToolbox.h"

ZOL_FACTORY(ZolDittoExplodeCmd);

void ZolDittoExplodeCmd::BuildGraph()
{
  typedef ZolDittoExplodeCmd Self;
  _agent = new ZolPathElementAgent("Selection", ZolI2DDitto::ClassName(),
                                   Picks | TakesSelection | TakesSeveral | EveryMember);
  _agent->SetFilter(Filter(&Self::CheckExplodableDittos));
  ZolDialogState* const initial = GetInitialState("initialState");
  initial->AddDialogAgent(_agent);
  AddTransition(initial, nullptr, IsOutputSetCondition(_agent), Action(&Self::ExplodeDittos));
}

HRESULT ZolDittoExplodeCmd::GetDittoLockStatus(const ZolI2DDitto_var& ditto, int& status)
{
  const ZolIDftElementInView_var element = ditto;
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  ZolIView_var view;
  ZOL_CHECK_TRUE(SUCCEEDED(element->GetView(view)), return E_UNEXPECTED);
  return ZolDfuDSVToolbox::GetLockStatus(view, status, 0);
}

/** Leaves out those in locked views. */
unsigned char ZolDittoExplodeCmd::CheckExplodableDittos(ZolDialogAgent*, void*)
{
  ZolSO* const candidates = _agent->GetListOfValues();
  ZOL_CHECK_PTR(candidates, return 0);
  for (const ZolVar<ZolPathElement>& path : candidates->GetPaths()) {
    const ZolI2DDitto_var ditto = path->FindElement(ZolI2DDitto::ClassId());
    ZOL_CHECK_HANDLER(ditto, continue);
    int isLocked = 0;
    // A ditto whose lock status cannot be read stays among the candidates; only a status known to
    // be locked takes it out.
    ZOL_CHECK_TRUE(SUCCEEDED(GetDittoLockStatus(ditto, isLocked)), continue);
    if (isLocked) candidates->RemoveElement(path);
  }
  return candidates->GetSize() > 0;
}

unsigned char ZolDittoExplodeCmd::ExplodeDittos(void*)
{
  const ZolVar<ZolSO> picked = _agent->GetListOfValues();
  ZolApplicationFrame::SetBusyCursor();
  if (!picked) return 1;
  // The old selection is emptied before the first explosion, since the geometry made is added to
  // the editor's set below and does not replace it.
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  ZolListValZolBaseUnknown_var geometry;
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) {
    const ZolI2DDitto_var ditto = path->FindElement(ZolI2DDitto::ClassId());
    if (!ditto) continue;
    const ZolIDscTransfoCommands_var commands = ditto;
    ZOL_CHECK_HANDLER(commands, continue);
    ZolListValZolBaseUnknown_var made;
    // A ditto that fails to explode is passed over and the others still go on.
    ZOL_CHECK_TRUE(SUCCEEDED(commands->Explode(made)), continue);
    for (const ZolBaseUnknown_var& element : made) geometry.Append(element);
  }
  if (geometry.Size())
    ZolSktEditorToolbox::PutElemsInEditorSO(GetEditor(), geometry, ZolQeuEditorToolbox::SelectedSet,
                                            ZolQeuEditorToolbox::Add);
  return 1;
}
