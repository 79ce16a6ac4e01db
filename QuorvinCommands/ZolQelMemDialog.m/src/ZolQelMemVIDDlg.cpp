/*
 * Shows a dialog whose controls remember their values. For a creation, the active view supplies
 * both the standard, whose style flag can cause a reset, and the settings that decide whether
 * remembered values are restored. ForEachValue reaches the controls by walking down the nested
 * layouts from the dialog's widget container.
 */
#include "ZolQelMemVIDDlg.h"

#include "ZolFrmEditor.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolMemEntry.h"
#include "ZolMemSettings.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVidLayCollection.h"

ZOL_REGISTER(ZolQelMemVIDDlg, Implementation, ZolCommand, "ZolNull");

ZolQelMemVIDDlg::ZolQelMemVIDDlg(const ZolString& name, int buttons, const ZolString& repositoryName)
    : ZolQelVIDDialog(name, buttons), _repositoryName(repositoryName), _hasResetButton(buttons & ResetButton)
{}

void ZolQelMemVIDDlg::Display(int mode, int notify)
{
  // The callback must be added once only, however often the dialog is displayed.
  if (_hasResetButton && !std::exchange(_isListening, true))
    AddAnalyseNotificationCB(this, GetResetNotification(), &ZolQelMemVIDDlg::ResetWidgetsCB);
  if (mode == 0) InitForCreation(notify);
  SetResetHelp();
}

void ZolQelMemVIDDlg::InitForCreation(int notify)
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(editor);
  const auto view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIDftElementWithStandard>(editor);
  ZOL_ENSURE_PTR(view);

  ZolIDftStandard* current = nullptr;
  view->GetStandard(&current);
  const ZolIDftStandard_var standard = ZolTake(current);
  ZOL_ENSURE_HANDLER(standard);
  const ZolIDftStyleManager_var styles = standard;
  ZOL_ENSURE_HANDLER(styles);
  // The reset comes before the settings are opened, so it takes place even when they are missing.
  // It also precedes the restoring, whose values would otherwise be lost.
  if (styles->GetStyleFlag() && _hasResetButton) ResetWidgets();

  const ZolSysSettingRepository* const settings =
      ZolMemSettings::Open(Zol2DbSettingsToolbox::GetRepositoryName(view));
  ZOL_ENSURE_PTR(settings);
  if (!ZolMemSettings::StartsFromStyle(settings)) RestoreValues(this, notify);
}

void ZolQelMemVIDDlg::SetResetHelp()
{
  // Without a style the help message stays as it is.
  if (!_style.IsEmpty()) SetResetHelpMessage(_style.GetResetHelp("ZolQelMemVIDDlg"));
}

// ---- the values

void ZolQelMemVIDDlg::StoreValues(ZolCommand* node)
{
  ForEachValue(node, [](ZolMemValue& value) { value.StoreValue(); });
}

// The notify argument has no effect here: controls are always restored with 0.
void ZolQelMemVIDDlg::RestoreValues(ZolCommand* node, int)
{
  ForEachValue(node, [](ZolMemValue& value) { value.RestoreValue(0); });
}

void ZolQelMemVIDDlg::ForEachValue(ZolCommand* node, const std::function<void(ZolMemValue&)>& act)
{
  // The dialog is no layout itself, so passing it stands for its widget container.
  if (node == this) {
    ZOL_ENSURE_PTR(_widgetContainer);
    node = _widgetContainer;
  }
  auto* const layout = dynamic_cast<ZolVidLayCollection*>(node);
  // A node other than the dialog must be a layout.
  ZOL_ENSURE_TRUE(layout);
  for (int i = 0; i < layout->GetWidgetCount(); ++i) {
    ZolVidWidget* const widget = layout->GetWidgetAt(i);
    // Only layouts are entered; controls inside other containers are not reached.
    if (dynamic_cast<ZolVidLayCollection*>(widget))
      ForEachValue(widget, act);
    else if (auto* const value = dynamic_cast<ZolMemValue*>(widget))
      act(*value);
  }
}
