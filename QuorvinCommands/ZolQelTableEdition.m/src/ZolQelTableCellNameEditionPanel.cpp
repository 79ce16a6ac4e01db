/*
 * A line editor for a cell's name that goes back to the last name when it is left empty.
 * TemplateDataUpdated finds the editor by its name, SetCellName stores and announces the name and
 * selects it, and leaving the editor stores what was typed in _name. GetCellName returns _name,
 * not the text in the editor.
 */
#include "ZolQelTableCellNameEditionPanel.h"

#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolVidCtlLineEditor.h"

ZOL_REGISTER(ZolQelTableCellNameEditionPanel, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelTableCellNameEditionPanel, "ZolVidCtl")
{
  typedef ZolQelTableCellNameEditionPanel Panel;
  ZOL_NUV_PROPERTY(Panel, SelectedCellName, "ZolVidTextSelection");
  ZOL_NUV_PROPERTY(Panel, CellName, "ZolUnicodeString");
  builder->AddEventHandler("CellNameEdtFocusOut", "ZolNUVEventArgs",
                           ZolNUVHandler<&Panel::OnCellNameEditorFocusOut>);
}

void ZolQelTableCellNameEditionPanel::InitStyle()
{
  SetCustomStyle("ZolQelTableCellNameEditionPanel.nuvstyle", "Default", "");
}

void ZolQelTableCellNameEditionPanel::TemplateDataUpdated()
{
  _editor = dynamic_cast<ZolVidCtlLineEditor*>(RetrieveNuvNamedObject("CellNameEditor"));
  ZOL_CHECK_PTR(_editor);
}

void ZolQelTableCellNameEditionPanel::SetCellName(const ZolUnicodeString& name)
{
  _name = name;
  ZolNUVAnnounce(this, "CellName");
  ZolVidCtlLineEditor* const editor = _editor;
  // The name is already stored and announced by now; without an editor just focus and selection
  // are left out.
  ZOL_ENSURE_PTR(editor);
  editor->SetFocus(0);
  // A name of five characters gives the range {0, 5}.
  if (!name.IsEmpty()) SetSelectedCellName({0, name.GetLengthInChar()});
}

void ZolQelTableCellNameEditionPanel::SetSelectedCellName(const ZolVidTextSelection& range)
{
  _selected = range;
  ZolNUVAnnounce(this, "SelectedCellName");
}

void ZolQelTableCellNameEditionPanel::OnCellNameEditorFocusOut(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  const auto* const editor = dynamic_cast<ZolVidCtlLineEditor*>(sender);
  ZOL_ENSURE_PTR(editor);
  // SetCellName also takes the focus back and selects the restored name.
  if (editor->GetText().IsEmpty())
    SetCellName(_name);
  else
    _name = editor->GetText();
}
