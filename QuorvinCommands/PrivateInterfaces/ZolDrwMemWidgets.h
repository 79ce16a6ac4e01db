#pragma once
// Classic widgets that remember their values. Without a key of its own, a widget has its name as key, followed by those of the
// ZolDrwMemFrames and the ZolDrwMemDialog around it, from the nearest outwards. Inside such a dialog the values lie in its
// repository.

#include "ZolDlgCheckButton.h"
#include "ZolDlgCombo.h"
#include "ZolDlgEditor.h"
#include "ZolDlgFrame.h"
#include "ZolDlgIconBox.h"
#include "ZolDlgRadioButton.h"
#include "ZolDlgSpinner.h"
#include "ZolDrwEngineeringSymbolsIconBox.h"
#include "ZolMemEntry.h"

/** Has no value, but takes part in the keys of what it contains. */
class ZolDrwMemFrame : public ZolDlgFrame {
  ZOL_CLASS(ZolDrwMemFrame);

public:
  using ZolDlgFrame::ZolDlgFrame;
};

/** The place where a widget remembers its value, by the rules above. */
ZolMemEntry ZolFindMemEntry(const ZolDialog& widget, const ZolString& preferenceName,
                            const ZolString& repositoryName);

/** A widget of the toolkit that remembers what `Get` answers. */
template <class Widget, auto Get, auto Set>
class ZolDrwMemWidget : public Widget, public ZolMemValue {
public:
  ZolDrwMemWidget(ZolDialog* father, const ZolString& name, uint64_t style, const ZolString& preferenceName,
                  const ZolString& repositoryName)
      : Widget(father, name, style), _entry(ZolFindMemEntry(*this, preferenceName, repositoryName))
  {}
  void StoreValue() override { _entry.Store((this->*Get)()); }
  void RestoreValue(int notify) override
  {
    _entry.Restore((this->*Get)(), [&](const auto& value) { (this->*Set)(value, notify); });
  }

protected:
  ZolMemEntry _entry;
};

/** Remembers 1 for checked and 0 for unchecked. */
class ZolDrwMemCheckButton
    : public ZolDrwMemWidget<ZolDlgCheckButton, &ZolDlgCheckButton::GetState, &ZolDlgCheckButton::SetState> {
  ZOL_CLASS(ZolDrwMemCheckButton);

public:
  using ZolDrwMemWidget::ZolDrwMemWidget;
  void StoreValue() override;
  void RestoreValue(int notify) override;
};

class ZolDrwMemRadioButton
    : public ZolDrwMemWidget<ZolDlgRadioButton, &ZolDlgRadioButton::GetState, &ZolDlgRadioButton::SetState> {
  ZOL_CLASS(ZolDrwMemRadioButton);

public:
  using ZolDrwMemWidget::ZolDrwMemWidget;
};

class ZolDrwMemCombo : public ZolDrwMemWidget<ZolDlgCombo, &ZolDlgCombo::GetSelect, &ZolDlgCombo::SetSelect> {
  ZOL_CLASS(ZolDrwMemCombo);

public:
  using ZolDrwMemWidget::ZolDrwMemWidget;
};

class ZolDrwMemIconBox
    : public ZolDrwMemWidget<ZolDlgIconBox, &ZolDlgIconBox::GetSelect, &ZolDlgIconBox::SetSelect> {
  ZOL_CLASS(ZolDrwMemIconBox);

public:
  using ZolDrwMemWidget::ZolDrwMemWidget;
};

class ZolDrwMemSpinner
    : public ZolDrwMemWidget<ZolDlgSpinner, &ZolDlgSpinner::GetValue, &ZolDlgSpinner::SetValue> {
  ZOL_CLASS(ZolDrwMemSpinner);

public:
  using ZolDrwMemWidget::ZolDrwMemWidget;
};

/** Remembers a text, or a number when the editor's style makes it one. */
class ZolDrwMemEditor : public ZolDrwMemWidget<ZolDlgEditor, &ZolDlgEditor::GetText, &ZolDlgEditor::SetText> {
  ZOL_CLASS(ZolDrwMemEditor);

public:
  using ZolDrwMemWidget::ZolDrwMemWidget;
  void StoreValue() override;
  void RestoreValue(int notify) override;
};

/** Remembers the selected symbol, unless it is disabled. */
class ZolDrwMemEngineeringSymbolsIconBox : public ZolDrwEngineeringSymbolsIconBox, public ZolMemValue {
  ZOL_CLASS(ZolDrwMemEngineeringSymbolsIconBox);

public:
  ZolDrwMemEngineeringSymbolsIconBox(ZolDialog* father, const ZolString& name, uint64_t style, int symbolSet,
                                     const ZolString& preferenceName, const ZolString& repositoryName);
  /** An empty name leaves the key. */
  void SetPreferenceName(const ZolString& name);
  void StoreValue() override;
  void RestoreValue(int notify) override;

private:
  ZolMemEntry _entry;
};
