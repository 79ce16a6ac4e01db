/*
 * Gives dialog widgets a memory: each keeps an entry made of a key and a repository, through which
 * it stores and restores its value. ZolFindMemEntry works out that entry from the names of the
 * widget and its parents, unless a preference name is given. The dialog then calls StoreValue and
 * RestoreValue on each widget it finds.
 */
#include "ZolDrwMemWidgets.h"

#include "ZolDrwMemDialog.h"

ZOL_REGISTER(ZolDrwMemFrame, Implementation, ZolDlgFrame, "ZolNull");
ZOL_REGISTER(ZolDrwMemCheckButton, Implementation, ZolDlgCheckButton, "ZolNull");
ZOL_REGISTER(ZolDrwMemRadioButton, Implementation, ZolDlgRadioButton, "ZolNull");
ZOL_REGISTER(ZolDrwMemCombo, Implementation, ZolDlgCombo, "ZolNull");
ZOL_REGISTER(ZolDrwMemIconBox, Implementation, ZolDlgIconBox, "ZolNull");
ZOL_REGISTER(ZolDrwMemSpinner, Implementation, ZolDlgSpinner, "ZolNull");
ZOL_REGISTER(ZolDrwMemEditor, Implementation, ZolDlgEditor, "ZolNull");
ZOL_REGISTER(ZolDrwMemEngineeringSymbolsIconBox, Implementation, ZolDrwEngineeringSymbolsIconBox, "ZolNull");

ZolMemEntry ZolFindMemEntry(const ZolDialog& widget, const ZolString& preferenceName,
                            const ZolString& repositoryName)
{
  ZolMemEntry entry{preferenceName, repositoryName};
  // A given preference name is used as it is. Otherwise the names are joined from the inside out:
  // "Size" in the frame "Text" in the dialog "Panel" gives "SizeTextPanel". The first parent of
  // another kind ends the key, so renaming a widget, frame or dialog loses the remembered value.
  if (entry.key.IsEmpty()) {
    entry.key = widget.GetName();
    for (ZolDialog* above = widget.GetParentDialog();
         ZolSysDynamicCast<ZolDrwMemFrame>(above) || ZolSysDynamicCast<ZolDrwMemDialog>(above);
         above = above->GetParentDialog())
      entry.key += above->GetName();
  }
  // The nearest ZolDrwMemDialog decides on the repository, even across parents that ended the key.
  // The repository passed in counts only when there is no such dialog.
  for (ZolDialog* above = widget.GetParentDialog(); above; above = above->GetParentDialog())
    if (const auto* const dialog = ZolSysDynamicCast<ZolDrwMemDialog>(above)) {
      entry.repository = dialog->GetRepositoryName();
      break;
    }
  return entry;
}

// ---- ZolDrwMemCheckButton

void ZolDrwMemCheckButton::StoreValue() { _entry.Store<int>(GetState() == ZolDlgCheck); }

void ZolDrwMemCheckButton::RestoreValue(int notify)
{
  // Only a stored 1 checks the button; any other number unchecks it.
  _entry.Restore<int>(GetState() == ZolDlgCheck,
                      [&](int value) { SetState(value == 1 ? ZolDlgCheck : ZolDlgUncheck, notify); });
}

// ---- ZolDrwMemEditor

void ZolDrwMemEditor::StoreValue()
{
  // The style decides the stored type, and Real wins over Integer, then Float. RestoreValue must
  // test in the same order, or it would read another type than was written.
  if (GetStyle() & Real)
    _entry.Store(GetValue());
  else if (GetStyle() & Integer)
    _entry.Store(GetIntegerValue());
  else if (GetStyle() & Float)
    _entry.Store(GetFloatValue());
  else
    _entry.Store(GetText());
}

void ZolDrwMemEditor::RestoreValue(int notify)
{
  if (GetStyle() & Real)
    _entry.Restore(GetValue(), [&](double value) { SetValue(value, notify); });
  else if (GetStyle() & Integer)
    _entry.Restore(GetIntegerValue(), [&](int value) { SetIntegerValue(value, notify); });
  else if (GetStyle() & Float)
    _entry.Restore(GetFloatValue(), [&](float value) { SetFloatValue(value, notify); });
  else
    _entry.Restore(GetText(), [&](const ZolUnicodeString& text) { SetText(text, notify); });
}

// ---- ZolDrwMemEngineeringSymbolsIconBox

ZolDrwMemEngineeringSymbolsIconBox::ZolDrwMemEngineeringSymbolsIconBox(ZolDialog* father,
                                                                       const ZolString& name, uint64_t style,
                                                                       int symbolSet,
                                                                       const ZolString& preferenceName,
                                                                       const ZolString& repositoryName)
    : ZolDrwEngineeringSymbolsIconBox(father, name, style, symbolSet),
      _entry(ZolFindMemEntry(*this, preferenceName, repositoryName))
{}

void ZolDrwMemEngineeringSymbolsIconBox::SetPreferenceName(const ZolString& name)
{
  // An empty name keeps the key found at construction.
  if (!name.IsEmpty()) _entry.key = name;
}

void ZolDrwMemEngineeringSymbolsIconBox::StoreValue()
{
  // A disabled box leaves the remembered symbol untouched.
  if (GetSensitivity() == ZolDlgEnable) _entry.CheckedStore(GetSelect());
}

void ZolDrwMemEngineeringSymbolsIconBox::RestoreValue(int notify)
{
  if (GetSensitivity() != ZolDlgEnable) return;
  // Without a remembered symbol the present selection stays.
  if (const auto symbol = _entry.CheckedRestore<ZolUnicodeString>()) SetSelect(*symbol, notify);
}
