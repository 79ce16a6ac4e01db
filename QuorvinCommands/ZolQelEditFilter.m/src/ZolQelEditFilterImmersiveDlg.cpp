/*
 * Small panel that shows a filter's icon and name and lets the user rename it in place. The
 * constructor takes both texts from the owner, and TemplateDataUpdated puts the name into the
 * editor. A press on the label starts editing; UpdateFilterName then takes over the text, notifies
 * the father and ends editing. The name is held in _filterName, and _isNameEdited marks whether it
 * is being edited.
 */
#include "ZolQelEditFilterImmersiveDlg.h"

#include "ZolIAlias.h"
#include "ZolIIcon.h"
#include "ZolNUVMembers.h"
#include "ZolQelEditFilterNotifs.h"
#include "ZolQelPanelNotifications.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidGP.h"

ZOL_REGISTER(ZolQelEditFilterImmersiveDlg, Implementation, ZolVidCtl, "Zolnull");

ZOL_NUV_BUILDER(ZolQelEditFilterImmersiveDlg, "ZolVidCtl")
{
  typedef ZolQelEditFilterImmersiveDlg Panel;
  ZOL_NUV_READ_ONLY(Panel, EditorDimensions, "ZolMathPoint2Df");
  ZOL_NUV_READ_ONLY(Panel, NameRepresentation, "int");
  ZOL_NUV_READ_ONLY(Panel, FilterIcon, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, FilterName, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Panel, PressOnLabelEvent);
  ZOL_NUV_HANDLER(Panel, UpdateFilterName);
  ZOL_NUV_HANDLER(Panel, OnOk);
}

ZolQelEditFilterImmersiveDlg::ZolQelEditFilterImmersiveDlg(ZolCommand* father, const ZolString& name,
                                                           const ZolBaseUnknown_var& owner)
    : ZolVidCtl(father, name)
{
  const ZolIAlias_var alias = owner;
  // An owner without an alias ends the constructor here, so its icon isn't read either.
  ZOL_ENSURE_HANDLER(alias);
  alias->GetAlias(_filterName);
  const ZolIIcon_var icon = owner;
  ZOL_ENSURE_HANDLER(icon);
  icon->GetIconName(_filterIcon);
}

void ZolQelEditFilterImmersiveDlg::InitializeStyle()
{
  SetCustomStyle("ZolQelEditFilterImmersiveDlg.nuvstyle", "Default", "");
}

void ZolQelEditFilterImmersiveDlg::TemplateDataUpdated()
{
  _editor = ZolSysDynamicCast<ZolVidCtlLineEditor>(RetrieveNuvNamedObject("EditorFilter"));
  ZOL_ENSURE_PTR(_editor);
  _editor->SetText(_filterName);
  _editor->SetCursorPosition(_filterName.GetLengthInChar());
  _okButton = ZolSysDynamicCast<ZolVidCtlButton>(RetrieveNuvNamedObject("OKButton"));
  ZOL_ENSURE_PTR(_okButton);
  _label = ZolSysDynamicCast<ZolVidGPLabel>(RetrieveNuvNamedObject("LabelName"));
  ZOL_ENSURE_PTR(_label);
}

ZolNotification* ZolQelEditFilterImmersiveDlg::GetOkNotification() const
{
  return GetOwnNotification<ZolQelOkNotification>();
}

ZolNotification* ZolQelEditFilterImmersiveDlg::GetUpdateFilterNameNotification() const
{
  return GetOwnNotification<ZolQelUpdateFilterNameNotification>();
}

ZolMathPoint2Df ZolQelEditFilterImmersiveDlg::GetEditorDimensions() const
{
  // The editor's dimensions follow the label's; 10 by 10 is used until the label has been found.
  return _label ? _label->GetDimension() : ZolMathPoint2Df(10, 10);
}

void ZolQelEditFilterImmersiveDlg::SetFilterName(const ZolUnicodeString& name)
{
  _filterName = name;
  AnnounceChange("FilterName");
}

void ZolQelEditFilterImmersiveDlg::PressOnLabelEvent(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  // Set before the announcements, so that what is read in answer to them already reflects editing.
  // The whole name is selected at the end, so typing replaces it.
  _isNameEdited = 1;
  AnnounceChange("EditorDimensions");
  AnnounceChange("NameRepresentation");
  ZOL_ENSURE_PTR(_editor);
  _editor->SetFocus();
  _editor->SetSelection(0, _filterName.GetLengthInChar());
}

void ZolQelEditFilterImmersiveDlg::UpdateFilterName(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_editor);
  // Stored before the father is notified, so a receiver that asks for the name finds the new text.
  // It is taken as typed, even if empty.
  SetFilterName(_editor->GetText());
  SendNotification(GetFather(), GetUpdateFilterNameNotification());
  _isNameEdited = 0;
  AnnounceChange("NameRepresentation");
}
