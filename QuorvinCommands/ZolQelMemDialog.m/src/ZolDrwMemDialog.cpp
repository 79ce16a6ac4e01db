/*
 * Fills a dialog with remembered values when it is shown for a creation, and stores or restores
 * them on request. Display hooks up the reset button, then InitForCreation may reset the widgets
 * to the style and may restore what was remembered, depending on the settings. ForEachValue finds
 * the widgets concerned by walking down through nested frames.
 */
#include "ZolDrwMemDialog.h"

#include "ZolDrwMemWidgets.h"
#include "ZolDrwStdServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolMemSettings.h"
#include "ZolQelSettingsToolbox.h"

ZOL_REGISTER(ZolDrwMemDialog, Implementation, ZolFrmDialog, "ZolNull");

static const ZolSysSettingRepository* OpenSettings()
{
  return ZolMemSettings::Open(ZolQelSettingsToolbox::GetRepositoryName(
      ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor())));
}

ZolDrwMemDialog::ZolDrwMemDialog(ZolDialog* father, const ZolString& name, uint64_t style, int withReset,
                                 const ZolString& repositoryName)
    : ZolFrmDialog(father, withReset && IsWithResetButton() ? name + "_WithResetButton" : name, style),
      _repositoryName(repositoryName),
      _hasResetButton(GetName() != name)
{}

bool ZolDrwMemDialog::IsWithResetButton()
{
  const ZolSysSettingRepository* const settings = OpenSettings();
  // Without settings the button is allowed.
  ZOL_CHECK_PTR(settings, return true);
  return ZolMemSettings::AllowsReset(settings);
}

void ZolDrwMemDialog::Display(int mode, int notify)
{
  // The callback is added at the first display only; later ones would otherwise run the reset
  // several times per click.
  if (_hasResetButton && !std::exchange(_isListening, true))
    AddAnalyseNotificationCB(this, GetDiaAPPLYNotification(), &ZolDrwMemDialog::ResetWidgetsCB);
  if (mode == 0) InitForCreation(notify);
  SetResetHelp();
}

void ZolDrwMemDialog::InitForCreation(int notify)
{
  ZolIDftStandard* current = nullptr;
  ZolDrwStdServices::GetStandardFromCurrentView(&current);
  const ZolIDftStandard_var standard = ZolTake(current);
  ZOL_ENSURE_HANDLER(standard);
  const ZolIDftStyleManager_var styles = standard;
  const int isReset = styles ? styles->GetStyleFlag() : 0;
  const bool isFromStyle = ZolMemSettings::StartsFromStyle(OpenSettings());
  // The reset has to come first, so that the values restored next are not overwritten.
  if (isReset && _hasResetButton) ResetWidgets();
  if (!isFromStyle) RestoreValues(this, notify);
}

void ZolDrwMemDialog::SetResetHelp() { SetHelp(_style.GetResetHelp("ZolDrwMemDialog")); }

// ---- the values

void ZolDrwMemDialog::StoreValues(ZolDialog* node)
{
  ForEachValue(node, [](ZolMemValue& value) { value.StoreValue(); });
}

void ZolDrwMemDialog::RestoreValues(ZolDialog* node, int notify)
{
  ForEachValue(node, [notify](ZolMemValue& value) {
    // Symbol boxes are restored without notification, whatever the caller asks for.
    const bool isSymbol = dynamic_cast<ZolDrwMemEngineeringSymbolsIconBox*>(&value);
    value.RestoreValue(isSymbol ? 0 : notify);
  });
}

void ZolDrwMemDialog::ForEachValue(ZolDialog* node, const std::function<void(ZolMemValue&)>& act)
{
  for (int i = 0; i < node->GetChildCount(); ++i) {
    ZolDialog* const child = node->GetChildFromChildNumber(i);
    // Only a ZolDrwMemFrame is entered, so a value inside another kind of container is neither
    // stored nor restored.
    if (dynamic_cast<ZolDrwMemFrame*>(child))
      ForEachValue(child, act);
    else if (auto* const value = dynamic_cast<ZolMemValue*>(child))
      act(*value);
  }
}
