/*
 * Takes the first selected elements when the command starts, has the derived class fill the offer
 * and ends the command if that stays empty. The sketch panel ignores the elements and offers a
 * static list, which must be set before activation.
 */
#include "ZolCom2DConstraintPanel.h"

#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolPathElement.h"

ZOL_REGISTER(ZolComGenericConstraintPanel, Implementation, ZolStateCommand, "ZolNull");
ZOL_REGISTER(ZolCom2DConstraintPanel, Implementation, ZolComGenericConstraintPanel, "ZolNull");

static ZolListValZolUnicodeString s_possible;
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(8, [] { s_possible.RemoveAll(); });

void ZolComGenericConstraintPanel::BuildGraph() { GetInitialState("Offers"); }

ZolStatusChangeRC ZolComGenericConstraintPanel::Activate(ZolCommand* from, ZolNotification* notification)
{
  ZolBaseUnknown_var elements[3];
  const auto selected = GetEditor()->GetCSO()->GetPaths();
  // With five selected, the last two are left out.
  for (std::size_t i = 0; i < selected.size() && i < 3; ++i) elements[i] = selected[i]->GetLeafElement();
  _offered.RemoveAll();
  // Only a request, because the base class still has to activate this object.
  if (!AnalyseCst(elements[0], elements[1], elements[2])) RequestDelayedDestruction();
  return ZolStateCommand::Activate(from, notification);
}

void ZolCom2DConstraintPanel::SetPossibleConstraints(const ZolListValZolUnicodeString& names)
{
  s_possible = names;
}

unsigned char ZolCom2DConstraintPanel::AnalyseCst(const ZolBaseUnknown_var&, const ZolBaseUnknown_var&,
                                                  const ZolBaseUnknown_var&)
{
  _offered = s_possible;
  return _offered.Size() > 0;
}
