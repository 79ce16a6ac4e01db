/*
 * Puts the welding symbol control into a window with OK, Cancel and Reset buttons and hands the
 * panel's calls on to it. CreatePanel nests the three objects, control in panel and panel in
 * window; each later call fetches the control from the panel's child again and does nothing if it
 * is not there.
 */
#include "ZolQelWeldSymbolPanel.h"

#include "ZolIDftWelding.h"
#include "ZolQelWeldingSymbolVID.h"
#include "ZolVidFraDialog.h"

ZOL_REGISTER(ZolQelWeldSymbolPanel, Implementation, ZolQelMemCtl, "ZolNull");

ZolVidFraDialog* ZolQelWeldSymbolPanel::CreatePanel(ZolCommand* father, const ZolString& name)
{
  // The name goes to the control as well, which looks up its remembered values under it.
  auto* const panel = new ZolQelWeldSymbolPanel(new ZolQelWeldingSymbolVID(name), name);
  panel->SetFather(father);
  auto* const window = new ZolVidFraDialog(father, "WeldingSymbolPanel");
  window->SetCloseButtonFlag(1);
  window->SetApplicativeWidget(panel);
  return window;
}

ZolQelWeldSymbolPanel::ZolQelWeldSymbolPanel(ZolQelWeldingSymbolVID* control, const ZolString& name)
    : ZolQelMemCtl(OkButton | CancelButton | ResetButton, name)
{
  ZOL_ENSURE_PTR(control);
  SetChild(control);
}

ZolQelWeldingSymbolVID* ZolQelWeldSymbolPanel::GetControl()
{
  // The base class knows the child just as a general object, so a child of another type gives null
  // here.
  auto* const control = ZolSysDynamicCast<ZolQelWeldingSymbolVID>(GetChild());
  ZOL_CHECK_PTR(control);
  return control;
}

void ZolQelWeldSymbolPanel::Build(const ZolIDftWelding_var& welding)
{
  if (auto* const control = GetControl()) control->Build(welding);
}

void ZolQelWeldSymbolPanel::Refresh()
{
  if (auto* const control = GetControl()) control->Refresh();
}

void ZolQelWeldSymbolPanel::EndImport()
{
  if (auto* const control = GetControl()) control->EndImport();
}

void ZolQelWeldSymbolPanel::ResetWidgets()
{
  if (auto* const control = GetControl()) control->ResetWidgets();
}

void ZolQelWeldSymbolPanel::RestoreValues()
{
  if (auto* const control = GetControl()) control->RestoreValues();
}

void ZolQelWeldSymbolPanel::StoreValues()
{
  if (auto* const control = GetControl()) control->StoreValues();
}
