/*
 * Shows and edits the legend of one or more table items, and in label edition mode also the alias
 * of a single one. SetLegendTableItems reads the items and fills the fields, whose setters
 * announce each change to the bound controls. In the other direction the event handlers copy typed
 * text into the fields and mark it as modified. OK and Cancel only send notifications: nothing is
 * written to the items here, and that is left to the command that listens.
 */
#include "ZolQelLegendModificationPanel.h"

#include <optional>

#include "ZolIAlias.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelPanelNotifications.h"
#include "ZolQerFraPanel.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidCtlTextEditor.h"
#include "ZolVidFraDialog.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelLegendModificationPanel, Implementation, ZolVidCtl, "ZolNull");

// The names given here are those by which the style refers to properties and handlers, so renaming
// one means changing the style file as well.
ZOL_NUV_BUILDER(ZolQelLegendModificationPanel, "ZolVidCtl")
{
  typedef ZolQelLegendModificationPanel Panel;
  ZOL_NUV_PROPERTY(Panel, Legend, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, PlaceHolderText, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, Label, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, LabelEditionAllowed, "bool");
  ZOL_NUV_PROPERTY(Panel, SelectedLegend, "ZolVidTextSelection");
  builder->AddEventHandler("LegendEdtFocusOut", "ZolNUVEventArgs",
                           ZolNUVHandler<&Panel::OnLegendEdtFocusOut>);
  builder->AddEventHandler("LabelEditionFinished", "ZolNUVEventArgs",
                           ZolNUVHandler<&Panel::OnLabelEditionFinished>);
  builder->AddEventHandler("OKBtnPress", "ZolNUVEventArgs", ZolNUVHandler<&Panel::OnOKBtnPress>);
  builder->AddEventHandler("CancelBtnPress", "ZolNUVEventArgs", ZolNUVHandler<&Panel::OnCancelBtnPress>);
}

static ZolUnicodeString GetText(const char* key)
{
  return ZolMsgCatalog::BuildMessage(ZolQelLegendModificationPanel::ClassName(), key);
}

// ---- its window

ZolVidFraWindow* ZolQelLegendModificationPanel::CreateLegendWindow(ZolCommand* father, int labelEdition)
{
  auto* const panel = new ZolQelLegendModificationPanel;
  panel->SetCustomStyle("ZolQelLegendModificationPanel.nuvstyle", "Default", "");
  panel->SetFather(father);
  // Needs the editor that TemplateDataUpdated looks up, so it has to come after the style is set.
  // In label edition the focus stays away from the legend, also when SetLegend is called later.
  panel->SetFocusOnLegend(!labelEdition);
  if (labelEdition) {
    // SetLegendTableItems reads the label's name only when this is set.
    panel->SetLabelEditionAllowed(true);
    constexpr int Left = 8, Right = 16;
    auto* const window = new ZolQerFraPanel(nullptr, "LabelTemplate", panel, Left | Right, Left, 1);
    ZolSetLook(*window, {.title = GetText("LabelTemplate.Title"), .hasCloseButton = false});
    return window;
  }
  auto* const dialog = new ZolVidFraDialog(father, "LegendDialog");
  ZolSetLook(*dialog, {.title = GetText("Legend.Title"), .isResizable = true});
  // The dialog's own buttons call the same handlers as the button events of the style, so both
  // routes send the same notifications.
  ZolAddOkAndCancel(*dialog, panel, &ZolQelLegendModificationPanel::OnOKBtnPress,
                    &ZolQelLegendModificationPanel::OnCancelBtnPress);
  dialog->SetApplicativeWidget(panel);
  return dialog;
}

void ZolQelLegendModificationPanel::TemplateDataUpdated()
{
  // SetLegend and SetFocusOnLegend do nothing useful without this editor and check for it.
  _legendEditor = dynamic_cast<ZolVidCtlTextEditor*>(RetrieveNuvNamedObject("LegendEditor"));
  ZOL_CHECK_PTR(_legendEditor);
}

// ---- what it shows

void ZolQelLegendModificationPanel::SetLegendTableItems(const ZolListValZolBaseUnknown_var& items)
{
  ZOL_ENSURE_TRUE(items.Size() > 0);
  std::optional<ZolUnicodeString> common;
  bool isHeterogeneous = false;
  // The first legend becomes the common one, and the search stops at the first that differs.
  // "Bolt" and "Bolt" give "Bolt"; "Bolt" and "Nut" give an empty text with the hint for different
  // legends.
  for (const ZolBaseUnknown_var& object : items) {
    const ZolIAnnLegendTableItem_var item = object;
    ZOL_CHECK_HANDLER(item, continue);
    ZolUnicodeString legend;
    item->GetLegend(legend);
    if (!common) common = legend;
    isHeterogeneous = *common != legend;
    if (isHeterogeneous) break;
  }
  const ZolUnicodeString legend = isHeterogeneous ? "" : common.value_or("");
  // The hint tells apart two cases in which the text is empty: legends that differ, and a legend
  // that is really empty.
  SetPlaceHolderText(isHeterogeneous    ? GetText("PlaceHolder.Heterogenous")
                     : legend.IsEmpty() ? GetText("PlaceHolder.NoLegend")
                                        : "");
  SetLegend(legend);
  // Filling the editor is not a change by the user. The flag is cleared after SetLegend so that it
  // covers only what is typed from now on.
  _isLegendModified = false;

  // A name belongs to one item, so with several the label field keeps what it had.
  if (!_isLabelEditionAllowed || items.Size() != 1) return;
  const ZolIAlias_var label = items[1];
  ZOL_ENSURE_HANDLER(label);
  ZolUnicodeString name;
  label->GetAlias(name);
  SetLabel(name);
}

void ZolQelLegendModificationPanel::SetLegend(const ZolUnicodeString& legend)
{
  ZOL_ENSURE_PTR(_legendEditor);
  _legend = legend;
  ZolNUVAnnounce(this, "Legend");
  if (!_hasFocusOnLegend) return;
  _legendEditor->SetFocus(0);
  // The whole text is selected, so that typing replaces it. For an empty legend there is nothing
  // to select.
  if (!legend.IsEmpty()) SetSelectedLegend({0, legend.GetLengthInChar()});
}

// The wish is stored before the editor is checked, because SetLegend looks at it each time a text
// is set.
void ZolQelLegendModificationPanel::SetFocusOnLegend(unsigned char focus)
{
  _hasFocusOnLegend = focus != 0;
  ZOL_ENSURE_PTR(_legendEditor);
  if (focus) _legendEditor->SetFocus(0);
}

void ZolQelLegendModificationPanel::SetPlaceHolderText(const ZolUnicodeString& text)
{
  _placeHolderText = text;
  ZolNUVAnnounce(this, "PlaceHolderText");
}

void ZolQelLegendModificationPanel::SetLabel(const ZolUnicodeString& label)
{
  _label = label;
  ZolNUVAnnounce(this, "Label");
}

void ZolQelLegendModificationPanel::SetLabelEditionAllowed(bool allowed)
{
  _isLabelEditionAllowed = allowed;
  ZolNUVAnnounce(this, "LabelEditionAllowed");
}

void ZolQelLegendModificationPanel::SetSelectedLegend(const ZolVidTextSelection& range)
{
  _selectedLegend = range;
  ZolNUVAnnounce(this, "SelectedLegend");
}

// ---- what the user does

void ZolQelLegendModificationPanel::OnLegendEdtFocusOut(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  const auto* const editor = dynamic_cast<ZolVidCtlTextEditor*>(sender);
  ZOL_ENSURE_PTR(editor);
  // A look at the hint for different legends does not wipe them out.
  if (editor->GetText() == _legend) return;
  // Written straight to the field: the editor shows this text already, and SetLegend would take
  // the focus back and select everything.
  _legend = editor->GetText();
  _isLegendModified = true;
}

// Works like the handler for the legend, with a flag of its own, so a change of name does not
// count as a change of legend.
void ZolQelLegendModificationPanel::OnLabelEditionFinished(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  const auto* const editor = dynamic_cast<ZolVidCtlLineEditor*>(sender);
  ZOL_ENSURE_PTR(editor);
  if (editor->GetText() == _label) return;
  _label = editor->GetText();
  _isLabelModified = true;
}

// Calls the handlers as if both editors had just lost the focus, for callers that need the fields
// up to date while the user is still typing. Text that is unchanged sets no flag.
void ZolQelLegendModificationPanel::FinishTyping()
{
  OnLegendEdtFocusOut(_legendEditor, nullptr);
  OnLabelEditionFinished(RetrieveNuvNamedObject("LabelEditor"), nullptr);
}

// The command hands this to its agent, and OnOKBtnPress sends the same type. The two must stay
// paired, as must those for Cancel.
ZolNotification* ZolQelLegendModificationPanel::GetOkNotification() const
{
  return GetOwnNotification<ZolQelOkNotification>();
}

ZolNotification* ZolQelLegendModificationPanel::GetCancelNotification() const
{
  return GetOwnNotification<ZolQelCancelNotification>();
}

void ZolQelLegendModificationPanel::OnOKBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  SendOwnNotification<ZolQelOkNotification>();
}

void ZolQelLegendModificationPanel::OnCancelBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  SendOwnNotification<ZolQelCancelNotification>();
}
