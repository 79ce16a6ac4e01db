/*
 * Gives an editor and an icon box a memory of their value. FindEntry works out the key and the
 * repository from the control's parents while the control is constructed, so the father has to be
 * known by then. The dialog later calls StoreValue and RestoreValue, which leave the control
 * unchanged when nothing was remembered.
 */
#include "ZolQelMemVidControls.h"

#include "ZolQelMemVIDDlg.h"
#include "ZolVidLayCollection.h"

ZOL_REGISTER(ZolQelMemVIDCtlEditor, Implementation, ZolVidCtlEditor, "ZolNull");
ZOL_REGISTER(ZolQelMemVidCtlIconBox, Implementation, ZolQelVIDIconBox, "ZolNull");

static ZolMemEntry FindEntry(const ZolCommand& control, ZolString key, ZolString repository)
{
  ZOL_CHECK_PTR(control.GetFather(), return {key, repository});
  // Without a preference name, the control's name is joined with the dialog's: "Size" in a layout
  // within the dialog "Panel" gives "SizePanel". Names of layouts are left out, so controls of the
  // same name in different layouts of one dialog share a key unless they get preference names.
  if (key.IsEmpty()) {
    key = control.GetName();
    ZolCommand* above = control.GetFather();
    while (ZolSysDynamicCast<ZolVidLayCollection>(above)) above = above->GetFather();
    // If the layouts end at another kind of parent, the key is the control's name alone.
    if (ZolSysDynamicCast<ZolQelMemVIDDlg>(above)) key += above->GetName();
  }
  // This search passes parents of every kind, so the dialog's repository replaces the given one
  // even where the key lacks the dialog's name.
  ZolCommand* above = control.GetFather();
  while (above && !ZolSysDynamicCast<ZolQelMemVIDDlg>(above)) above = above->GetFather();
  if (above) repository = ZolSysDynamicCast<ZolQelMemVIDDlg>(above)->GetRepositoryName();
  return {key, repository};
}

// ---- ZolQelMemVIDCtlEditor

ZolQelMemVIDCtlEditor::ZolQelMemVIDCtlEditor(ZolCommand* father, const ZolString& name,
                                             const ZolString& preferenceName, const ZolString& repositoryName)
    : ZolVidCtlEditor(father, name, 0), _entry(FindEntry(*this, preferenceName, repositoryName))
{}

void ZolQelMemVIDCtlEditor::StoreValue()
{
  // The data type chooses the stored type, and RestoreValue has to read the same one. For other
  // data types no value is written.
  switch (GetDataType()) {
    case Text: return _entry.CheckedStore(GetText());
    case Integer: return _entry.CheckedStore(GetIntegerValue());
    case Float: return _entry.CheckedStore(GetFloatValue());
    case Double: return _entry.CheckedStore(GetValue());
    default: _entry.CheckedSave([](ZolSysPreferenceRepository&) { return 1; });
  }
}

void ZolQelMemVIDCtlEditor::RestoreValue(int)
{
  // Data types not listed here leave the editor as it is.
  switch (GetDataType()) {
    case Text:
      if (const auto text = _entry.CheckedRestore<ZolUnicodeString>()) SetText(*text);
      break;
    case Integer:
      if (const auto value = _entry.CheckedRestore<int>()) SetIntegerValue(*value);
      break;
    case Float:
      if (const auto value = _entry.CheckedRestore<float>()) SetFloatValue(*value);
      break;
    case Double:
      if (const auto value = _entry.CheckedRestore<double>()) SetValue(*value);
      break;
  }
}

// ---- ZolQelMemVidCtlIconBox

ZolQelMemVidCtlIconBox::ZolQelMemVidCtlIconBox(ZolCommand* father, const ZolString& name,
                                               const ZolString& preferenceName,
                                               const ZolString& repositoryName)
    : ZolQelVIDIconBox(father, name), _entry(FindEntry(*this, preferenceName, repositoryName))
{}

// The index depends on the order of the icons, so reordering them changes what a remembered value
// selects.
void ZolQelMemVidCtlIconBox::StoreValue() { _entry.CheckedStore(GetSelectedIndex()); }

void ZolQelMemVidCtlIconBox::RestoreValue(int)
{
  // Below 0 none was selected.
  if (const auto index = _entry.CheckedRestore<int>(); index && *index >= 0) SetSelectedIndex(*index);
}
