/*
 * Puts one interface in front of two tolerance editors, a dialog or a declarative panel, chosen
 * once in the constructor. Later calls branch on which of the two exists. With the panel,
 * SetGDTObject stores the tolerance to edit, UpdatePanel copies its lines and texts into the
 * control, and the notification handlers write each edit back into the same tolerance.
 * SetGDTObject therefore has to come before UpdatePanel and before the first edit arrives.
 */
#include "ZolQelGeometricalTolerancePanelBox.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolIDftStandard.h"
#include "ZolQelGeometricalToleranceCtl.h"
#include "ZolQelGeometricalTolerancePanel.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolToleranceTexts.h"
#include "ZolToleranceTokens.h"
#include "ZolVidFraWindow.h"

typedef ZolQelGeometricalTolerancePanelBox Box;

ZOL_REGISTER(ZolQelGeometricalTolerancePanelBox, Implementation, ZolCommand, "ZolNull");

// ---- life

/** Where the declarative panel remembers its values. */
static ZolString GetRepositoryName()
{
  // The name follows from the editor that is current when the panel is created, so layouts, 3D
  // annotations and other drawings each keep their own remembered values.
  switch (ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor())) {
    case ZolQelSettingsLayout: return "ZolWkvSession";
    case ZolQelSettings3DAnnotation: return "ZolQVTSession";
    default: return "DraftingSession";
  }
}

ZolQelGeometricalTolerancePanelBox::ZolQelGeometricalTolerancePanelBox(ZolCommand* father,
                                                                       ZolIDftStandard* standard,
                                                                       unsigned char hasFilter)
    : ZolCommand(father, "ZolQelGeometricalTolerancePanelBox"), _standard(standard)
{
  ZOL_ENSURE_PTR(standard);
  // Only one branch is taken: the dialog leaves _window unset and the panel leaves _dialog unset.
  // This is why the methods below can test _dialog to tell which editor is in use.
  if (ZolGetEnv("Zol_OGT_LA"))
    _dialog = new ZolDftGDTDialog(standard, hasFilter, "DraftingSession");
  else
    CreatePanel();
}

void ZolQelGeometricalTolerancePanelBox::CreatePanel()
{
  const ZolIDftAnnDataFromStd_var symbols = _standard;
  ZOL_ENSURE_HANDLER(symbols);
  ZolListValZolUnicodeString value, datum, note;
  // All three symbol lists must be read before anything is built. If one fails there is no window,
  // and GetPanel then returns null.
  ZOL_ENSURE_TRUE(SUCCEEDED(symbols->GetValueSymbols(value)) && SUCCEEDED(symbols->GetDatumSymbols(datum)) &&
                  SUCCEEDED(symbols->GetNoteSymbols(note)));

  ZolToleranceChoices choices;
  choices.form = ZolMakeSymbolEntries(_standard, ZolToleranceTokens::GetForm());
  choices.position = ZolMakeSymbolEntries(_standard, ZolToleranceTokens::GetPosition());
  choices.runout = ZolMakeSymbolEntries(_standard, ZolToleranceTokens::GetRunout());
  choices.valueSymbols = ZolMakeSymbolEntries(_standard, value);
  choices.referenceSymbols = ZolMakeSymbolEntries(_standard, datum);
  choices.textSymbols = ZolMakeSymbolEntries(_standard, note);
  choices.repositoryName = GetRepositoryName();
  // The symbols offered in the panel are also kept by kind, because the handlers need the matching
  // set when they write an edited value, reference or note back to the tolerance.
  _valueSymbols = ZolEngineeringSymbols(choices.valueSymbols);
  _datumSymbols = ZolEngineeringSymbols(choices.referenceSymbols);
  _noteSymbols = ZolEngineeringSymbols(choices.textSymbols);

  // GetPanel looks the panel up through _window, so the window has to exist before the callbacks
  // below can be attached.
  _window = ZolQelGeometricalToleranceCtl::CreatePanel(this, choices);
  ZolQelGeometricalTolerancePanel* const panel = GetPanel();
  ZOL_ENSURE_PTR(panel);
  AddAnalyseNotificationCB(panel, ZolQelToleranceAddedNotif::ClassName(), &Box::ToleranceAdded);
  AddAnalyseNotificationCB(panel, ZolQelToleranceChangedNotif::ClassName(), &Box::ToleranceChanged);
  AddAnalyseNotificationCB(panel, ZolQelToleranceValueChangedNotif::ClassName(), &Box::ToleranceValueChanged);
  AddAnalyseNotificationCB(panel, ZolQelReferenceValueChangedNotif::ClassName(), &Box::ReferenceValueChanged);
  AddAnalyseNotificationCB(panel, ZolQelUpTextIndicatorChangedNotif::ClassName(),
                           &Box::UpTextIndicatorChanged);
  AddAnalyseNotificationCB(panel, ZolQelDownTextIndicatorChangedNotif::ClassName(),
                           &Box::DownTextIndicatorChanged);
  AddAnalyseNotificationCB(panel, ZolQelToleranceOkNotif::ClassName(), &Box::OkCancelPressed);
  AddAnalyseNotificationCB(panel, ZolQelToleranceCancelNotif::ClassName(), &Box::OkCancelPressed);
}

// ---- the panel

ZolQelGeometricalTolerancePanel* ZolQelGeometricalTolerancePanelBox::GetPanel() const
{
  // With the dialog in use there is no window and the result is null, so callers test _dialog
  // first and ask for the panel only afterwards.
  auto* const panel =
      _window ? ZolSysDynamicCast<ZolQelGeometricalTolerancePanel>(_window->GetApplicativeWidget()) : nullptr;
  ZOL_CHECK_PTR(panel);
  return panel;
}

ZolQelGeometricalToleranceCtl* ZolQelGeometricalTolerancePanelBox::GetControl() const
{
  ZolQelGeometricalTolerancePanel* const panel = GetPanel();
  return panel ? panel->GetControl() : nullptr;
}

void ZolQelGeometricalTolerancePanelBox::Build()
{
  // The panel was already created in the constructor, so only the dialog has something left to
  // build.
  if (_dialog) _dialog->Build();
}

void ZolQelGeometricalTolerancePanelBox::Open(unsigned char flag)
{
  _dialog ? _dialog->Open(flag) : SetVisibleFlag(1);
}

void ZolQelGeometricalTolerancePanelBox::SetVisibleFlag(unsigned char visible)
{
  if (_dialog) return _dialog->SetVisibility(visible ? ZolDlgShow : ZolDlgHide);
  ZOL_ENSURE_PTR(_window);
  _window->SetVisibleFlag(visible);
}

void ZolQelGeometricalTolerancePanelBox::Display(const int& mode, const int& notify)
{
  if (_dialog) {
    _dialog->Display(mode, notify);
    // The box of characteristics is restored without notice.
    if (mode == 0) _dialog->ApplyShownCharacteristic();
    return;
  }
  // The panel takes only the mode; notify has an effect with the dialog alone.
  if (ZolQelGeometricalTolerancePanel* const panel = GetPanel()) panel->Display(mode);
}

void ZolQelGeometricalTolerancePanelBox::SetCurrentStyle(const ZolUnicodeString& standardName,
                                                         const ZolUnicodeString& styleName)
{
  if (_dialog) return _dialog->SetCurrentStyle(standardName, styleName);
  if (ZolQelGeometricalTolerancePanel* const panel = GetPanel())
    panel->SetCurrentStyle(standardName, styleName);
}

ZolNotification* ZolQelGeometricalTolerancePanelBox::GetOkNotification() const
{
  if (_dialog) return _dialog->GetDiaOKNotification();
  const ZolQelGeometricalTolerancePanel* const panel = GetPanel();
  return panel ? panel->GetOkNotification() : nullptr;
}

ZolNotification* ZolQelGeometricalTolerancePanelBox::GetCancelNotification() const
{
  if (_dialog) return _dialog->GetDiaCANCELNotification();
  const ZolQelGeometricalTolerancePanel* const panel = GetPanel();
  return panel ? panel->GetCancelNotification() : nullptr;
}

ZolNotification* ZolQelGeometricalTolerancePanelBox::GetCloseNotification() const
{
  // The panel has no close notification of its own here, so callers must be ready for null.
  return _dialog ? _dialog->GetWindCloseNotification() : nullptr;
}

ZolCommand* ZolQelGeometricalTolerancePanelBox::GetNotifManager()
{
  // With the panel, the box itself is the sender to observe, because OkCancelPressed sends the OK
  // and Cancel notifications on from the box.
  return _dialog ? static_cast<ZolCommand*>(_dialog) : this;
}

void ZolQelGeometricalTolerancePanelBox::SetSelectElement(ZolGDTSelectObject kind)
{
  if (_dialog) _dialog->SetSelectElement(kind);
}

void ZolQelGeometricalTolerancePanelBox::SetDatumStringInCurrEditor(const ZolUnicodeString& datum)
{
  if (_dialog) _dialog->SetDatumStringInCurrEditor(datum);
}

unsigned char ZolQelGeometricalTolerancePanelBox::RemoveCurrentLineIfNecessary()
{
  // With the panel nothing is removed here and the answer is 1.
  return _dialog ? _dialog->RemoveCurrentLineIfNecessary() : 1;
}

void ZolQelGeometricalTolerancePanelBox::OkCancelPressed(ZolCommand*, ZolNotification* notification, void*)
{
  SendNotification(GetFather(), notification);
}

// ---- from the drawing to the panel

/** Those with more references come first. */
static int CompareReferenceItems(const ZolQelReferenceItemData& a, const ZolQelReferenceItemData& b)
{
  const auto count = [](const ZolQelReferenceItemData& item) {
    return !item.GetReferenceValue3().IsEmpty() ? 3 : !item.GetReferenceValue2().IsEmpty() ? 2 : 1;
  };
  // The count is the position of the last filled reference, and 1 when none is filled. Comparing
  // A, B, C with A, B gives 2 - 3 = -1, so the fuller item sorts first. The texts decide only
  // between items of equal count.
  if (const int more = count(b) - count(a)) return more;
  if (const int first = a.GetReferenceValue1().SortCompare(b.GetReferenceValue1())) return first;
  if (const int second = a.GetReferenceValue2().SortCompare(b.GetReferenceValue2())) return second;
  return a.GetReferenceValue3().SortCompare(b.GetReferenceValue3());
}

/** Sorted, each of them once. */
static ZolReferenceItems Arrange(ZolReferenceItems items)
{
  // std::unique drops only neighbouring duplicates, so the sort has to come first. Both use the
  // same comparison, which puts equal items side by side. The list is taken by value, so the order
  // of the caller's list is not changed.
  std::sort(items.begin(), items.end(),
            [](const auto& a, const auto& b) { return CompareReferenceItems(*a, *b) < 0; });
  items.erase(std::unique(items.begin(), items.end(),
                          [](const auto& a, const auto& b) { return CompareReferenceItems(*a, *b) == 0; }),
              items.end());
  return items;
}

void ZolQelGeometricalTolerancePanelBox::SetGDTObject(ZolIDftGDT* tolerance, const ZolReferenceItems& datums,
                                                      const ZolReferenceItems& references)
{
  ZOL_ENSURE_PTR(tolerance);
  _tolerance = tolerance;
  if (_dialog) return _dialog->SetGDTObject(tolerance);
  // The second list offers references and datums together. An item found in both appears once,
  // since Arrange removes duplicates after the merge.
  ZolReferenceItems systems = references;
  systems.insert(systems.end(), datums.begin(), datums.end());
  if (auto* const control = GetControl()) control->SetReferenceLists(Arrange(datums), Arrange(systems));
}

int ZolQelGeometricalTolerancePanelBox::CountLines() const
{
  // Stays 0 without a tolerance, so callers can treat that case like a tolerance with no lines.
  int lines = 0;
  ZOL_CHECK_HANDLER(_tolerance, return 0);
  _tolerance->GetNumberOfLines(lines);
  return lines;
}

bool ZolQelGeometricalTolerancePanelBox::HasCharacteristic(int line) const
{
  DftGDTSymbol code = DftGDTNone;
  // The count is tested first, so the tolerance is asked only about a line it has. For lines from
  // 1 up this also covers a missing tolerance, whose count is 0. A line whose code is zero counts
  // as having no characteristic.
  return line <= CountLines() && SUCCEEDED(_tolerance->GetCharacteristic(line, code)) && code;
}

ZolVar<ZolQelGeometricalToleranceItemData> ZolQelGeometricalTolerancePanelBox::CreateItem(int line) const
{
  DftGDTSymbol code = DftGDTNone;
  ZOL_CHECK_TRUE(_tolerance && SUCCEEDED(_tolerance->GetCharacteristic(line, code)), return nullptr);
  // Within a line, index 0 is the tolerance value and 1 to 3 are the references. The handlers that
  // write the texts back use the same numbering.
  const auto text = [&](int index) { return ZolReadToleranceText(_tolerance, line, index); };
  const auto indicators = ZolTake(new ZolQelIndicatorItemGroupData(_tolerance, line));
  return ZolTake(new ZolQelGeometricalToleranceItemData(ZolToleranceTokens::GetToken(code), text(0), text(1),
                                                        text(2), text(3), indicators));
}

void ZolQelGeometricalTolerancePanelBox::UpdatePanel()
{
  if (_dialog) return _dialog->DisplayData(1, 1);
  ZolQelGeometricalToleranceCtl* const control = GetControl();
  ZOL_ENSURE_PTR(control && _tolerance);
  control->SetUpTextIndicator(ZolReadToleranceText(_tolerance, 0, 0));
  control->SetDownTextIndicator(ZolReadToleranceText(_tolerance, 0, 1));
  // Read before the lines are removed, so that the same line can be made current again once they
  // are rebuilt.
  const int shown = control->GetCurrentLine();
  control->RemoveAllLines();
  const int lines = CountLines();
  for (int line = 1; line <= lines; ++line)
    control->AddLine(CreateItem(line), lines > 1 && (line > 1 || HasCharacteristic(2)));
  if (lines) control->SetCurrentLine(std::clamp(shown, 1, lines));
}

// ---- from the panel to the drawing

HRESULT ZolQelGeometricalTolerancePanelBox::SetToleranceType(int line, const ZolUnicodeString& token)
{
  ZOL_CHECK_HANDLER(_tolerance, return E_UNEXPECTED);
  const HRESULT set = _tolerance->SetCharacteristic(line, ZolToleranceTokens::GetCode(token));
  // Sent whatever the result of the change, which is handed to the caller afterwards.
  ZolQozVisuEventsToolbox::DispatchModify(_tolerance);
  return set;
}

void ZolQelGeometricalTolerancePanelBox::ToleranceAdded(ZolCommand*, ZolNotification* notification, void*)
{
  const auto* const added = ZolSysDynamicCast<ZolQelToleranceAddedNotif>(notification);
  ZolQelGeometricalToleranceCtl* const control = GetControl();
  ZOL_ENSURE_PTR(added && _tolerance && control);
  const int before = CountLines();
  SetToleranceType(before + 1, added->token);
  // The item is read back from the tolerance, so the panel shows what was stored there rather than
  // what was asked for.
  control->AddRestoredLine(CreateItem(before + 1));
  if (before == 1) control->SetRemoveLineEntry(1, true);
}

void ZolQelGeometricalTolerancePanelBox::ToleranceChanged(ZolCommand*, ZolNotification* notification, void*)
{
  const auto* const changed = ZolSysDynamicCast<ZolQelToleranceChangedNotif>(notification);
  ZolQelGeometricalToleranceCtl* const control = GetControl();
  ZOL_ENSURE_PTR(changed && changed->line > 0 && _tolerance && control);
  const ZolUnicodeString& token = changed->token;
  // An empty token asks for the whole line to go. ZolToleranceTokens::None is a different case:
  // the line stays, without a characteristic.
  if (token.IsEmpty()) return RemoveLine(changed->line);
  if (ZolToleranceTokens::IsFormWithoutDatum(token)) _tolerance->SetFormCharacteristic(changed->line, 1);
  SetToleranceType(changed->line, token);
  if (changed->line == 2) control->SetRemoveLineEntry(1, token != ZolToleranceTokens::None);
}

void ZolQelGeometricalTolerancePanelBox::RemoveLine(int line)
{
  // The control can hold a line that the tolerance does not have. The tolerance is changed only if
  // the line exists there, while the control drops its line in both cases.
  if (line <= CountLines()) {
    _tolerance->SetFormCharacteristic(line, 0);
    SetToleranceType(line, "");
    _tolerance->RemoveLine(line);
    ZolQozVisuEventsToolbox::DispatchModify(_tolerance);
  }
  ZolQelGeometricalToleranceCtl* const control = GetControl();
  control->RemoveLine(line);
  const int left = CountLines();
  if (line == 1 && left) control->SetNoTolLineEntry(1, false);
  if (left == 1)
    control->SetRemoveLineEntry(1, false);
  else if (left && line <= 2)
    control->SetRemoveLineEntry(1, HasCharacteristic(2));
}

void ZolQelGeometricalTolerancePanelBox::ToleranceValueChanged(ZolCommand*, ZolNotification* notification,
                                                               void*)
{
  const auto* const changed = ZolSysDynamicCast<ZolQelToleranceValueChangedNotif>(notification);
  ZOL_ENSURE_PTR(changed && changed->line > 0);
  // Index 0 is the tolerance value, written with the value symbols kept by CreatePanel.
  ZolWriteToleranceText(_tolerance, changed->line, 0, changed->value, _valueSymbols);
}

void ZolQelGeometricalTolerancePanelBox::ReferenceValueChanged(ZolCommand*, ZolNotification* notification,
                                                               void*)
{
  const auto* const changed = ZolSysDynamicCast<ZolQelReferenceValueChangedNotif>(notification);
  // The reference number is used directly as the text index. Holding it to 1 to 3 keeps a
  // reference from overwriting the tolerance value at index 0.
  ZOL_ENSURE_PTR(changed && changed->line > 0 && changed->reference >= 1 && changed->reference <= 3);
  ZolWriteToleranceText(_tolerance, changed->line, changed->reference, changed->value, _datumSymbols);
}

void ZolQelGeometricalTolerancePanelBox::UpTextIndicatorChanged(ZolCommand*, ZolNotification* notification,
                                                                void*)
{
  const auto* const changed = ZolSysDynamicCast<ZolQelUpTextIndicatorChangedNotif>(notification);
  ZOL_ENSURE_PTR(changed);
  ZolWriteToleranceText(_tolerance, 0, 0, changed->text, _noteSymbols);
}

void ZolQelGeometricalTolerancePanelBox::DownTextIndicatorChanged(ZolCommand*, ZolNotification* notification,
                                                                  void*)
{
  const auto* const changed = ZolSysDynamicCast<ZolQelDownTextIndicatorChangedNotif>(notification);
  ZOL_ENSURE_PTR(changed);
  ZolWriteToleranceText(_tolerance, 0, 1, changed->text, _noteSymbols);
}
