/*
 * Shows the custom lists of one table type as editable text, a line for each list, and turns that
 * text back into stored preferences. SetPreferenceKey has to come before loading and storing,
 * since both use the type it sets. The dialog made here calls Store when the user accepts it.
 */
#include "ZolQesManageCustomListVID.h"

#include "ZolMsgCatalog.h"
#include "ZolQesTableSortCustomList.h"
#include "ZolVidCtlTextEditor.h"
#include "ZolVidFraDialog.h"

ZOL_REGISTER(ZolQesManageCustomListVID, Implementation, ZolVidCtl, "ZolNull");

namespace {

class ListDialog : public ZolVidFraDialog {
public:
  using ZolVidFraDialog::ZolVidFraDialog;

protected:
  void OnUserStandardButton(int button) override
  {
    const auto* const panel = dynamic_cast<ZolQesManageCustomListVID*>(GetApplicativeWidget());
    // Storing comes before the base class handles the button, so whoever is told of the acceptance
    // already finds the new lists.
    if (button == OK && panel) panel->Store();
    ZolVidFraDialog::OnUserStandardButton(button);
  }
};

}  // namespace

ZolQesManageCustomListVID::ZolQesManageCustomListVID(ZolCommand* father)
    : ZolVidCtl(father, "ZolQesManageCustomListVID"), _editor(new ZolVidCtlTextEditor(this, "Lists"))
{
  SetEmbededWidget(_editor);
}

ZolVidFraDialog* ZolQesManageCustomListVID::CreateCustomListDialog(ZolCommand* father)
{
  auto* const dialog = new ListDialog(father, "ZolQesManageCustomListDialog");
  dialog->SetTitle(ZolMsgCatalog::BuildMessage(ClassName(), "Title"));
  dialog->SetStandardButtons(ZolVidFraDialog::OK | ZolVidFraDialog::Cancel);
  dialog->SetEscapeButton(ZolVidFraDialog::Cancel);
  dialog->SetModalFlag(1);
  dialog->SetApplicativeWidget(new ZolQesManageCustomListVID(dialog));
  return dialog;
}

HRESULT ZolQesManageCustomListVID::BuildFromPreferencesAndSettings()
{
  ZolQesTableSortCustomListToolbox::Lists lists;
  const HRESULT result = ZolQesTableSortCustomListToolbox::RetrieveCustomListPreferences(_tableType, lists);
  ZolUnicodeString text;
  // A list Sizes with the values S and M becomes "Sizes: S, M". The values are counted from 1.
  for (const auto& list : lists) {
    text += list->GetName() + ":";
    for (int i = 1; i <= list->GetValues().Size(); ++i) text += (i > 1 ? ", " : " ") + list->GetValues()[i];
    text += "\n";
  }
  _editor->SetText(text);
  return result;
}

/** The text up to the separator, without blanks around it; it leaves the rest. */
static ZolUnicodeString TakePart(ZolUnicodeString& text, const char* separator)
{
  // With ":" the text "Sizes: S, M" gives "Sizes" and leaves " S, M". Without a separator the
  // whole text is taken and nothing is left, which ends the loops in Store. The separator must be
  // a single character, as just one is removed.
  const int end = text.SearchSubString(separator);
  const ZolUnicodeString part = text.Part(0, end < 0 ? text.GetLengthInChar() : end).Trimmed();
  text.Remove(0, end < 0 ? text.GetLengthInChar() : end + 1);
  return part;
}

HRESULT ZolQesManageCustomListVID::Store() const
{
  ZolQesTableSortCustomListToolbox::Lists lists;
  for (ZolUnicodeString text = _editor->GetText(); !text.IsEmpty();) {
    ZolUnicodeString line = TakePart(text, "\n");
    // Only the first colon divides, so values may contain colons.
    const ZolUnicodeString name = TakePart(line, ":");
    ZolListValZolUnicodeString values;
    while (!line.IsEmpty()) values.Append(TakePart(line, ","));
    // Drops blank lines, lines without a colon and names with nothing after the colon.
    if (!name.IsEmpty() && values.Size())
      lists.push_back(ZolTake(new ZolQesTableSortCustomList(name, values)));
  }
  // This replaces all lists of the table type, so a line the user deleted deletes its list.
  return ZolQesTableSortCustomListToolbox::StoreCustomListPreferences(_tableType, lists);
}
