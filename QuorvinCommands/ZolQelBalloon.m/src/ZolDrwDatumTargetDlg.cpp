/*
 * Dialog window that edits a datum target through an icon box for the shape of the contact area
 * and two text fields, one for its upper and one for its lower text. Build has to run before
 * SetText, which fills the widgets from the target and keeps the target for later. From then on
 * each edit goes straight into the target, followed by a modification event so that the change is
 * taken up. With no target set, the edit handlers return without writing.
 */
#include "ZolDrwDatumTargetDlg.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgPushButton.h"
#include "ZolDrwMemWidgets.h"
#include "ZolEngineeringSymbols.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftStandard.h"
#include "ZolISpecObject.h"
#include "ZolMsgCatalog.h"
#include "ZolQelBaseTextToolbox.h"

static constexpr char Repository[] = "DraftingSession";

ZolDrwDatumTargetDlg::ZolDrwDatumTargetDlg(ZolDialog* father, const ZolString& name,
                                           ZolIDftStandard* standard)
    : Zol2DTextDialogWindow(father, name, 1), _standard(standard)
{}

// Level 0 names the resource of this class; higher levels go to the base class one step lower, so
// level 2 here asks the base for its level 1.
ZolString ZolDrwDatumTargetDlg::GetResourceFilename(int level) const
{
  return level > 0 ? Zol2DTextDialogWindow::GetResourceFilename(level - 1) : "Zol2DBaseDatumTargetCmd";
}

// ---- the widgets

void ZolDrwDatumTargetDlg::Build(PanelType type)
{
  typedef ZolDrwDatumTargetDlg Self;
  // Other panel types are turned away before a widget is made or _type is changed.
  if (type != DatumTargetCreation && type != DatumTargetModification)
    return ZolCheckFailed("", "Panel style not supported");
  BuildAreaBox();
  _upperField = new ZolDrwMemEditor(this, "EnterField", 0, "", Repository);
  BuildField(_upperField, &Self::OnInput<UpperField>);
  // Each field reports in two ways: the input callback is handed the text, while this notification
  // handler reads it from the widget. Both end in DatTgtInsert.
  AddAnalyseNotificationCB(_upperField, _upperField->GetEditModifyNotification(), &Self::ModifyEditorField);
  _lowerField = new ZolDlgEditor(this, "DownField");
  BuildField(_lowerField, &Self::OnInput<LowerField>);
  AddAnalyseNotificationCB(_lowerField, _lowerField->GetEditModifyNotification(), &Self::ModifyDownField);
  AttachVertical(0, 1, {_areaBox});
  AttachVertical(15, 1, {_upperField, _lowerField});
  AttachHorizontal(0, 1, {_areaBox, _upperField});
  AttachHorizontal(15, 1, {_lowerField});

  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &Self::AcceptCB);
  // Cancelling and closing the window are given a handler here only when an existing target is
  // modified.
  if (type == DatumTargetModification) {
    AddAnalyseNotificationCB(this, GetDiaCANCELNotification(), &Self::CancelCB);
    AddAnalyseNotificationCB(this, GetWindCloseNotification(), &Self::CancelCB);
  }
  SetTitles(type == DatumTargetModification ? "DatumTargetModification" : "DatumTargetCreation");
  _type = type;
  Display(type == DatumTargetModification, 0);
}

void ZolDrwDatumTargetDlg::BuildAreaBox()
{
  // The order in which the icons are added matters. The selection number of the box goes to and
  // from the target as its shape without conversion: 0 for line or point, 1 for circular, 2 for
  // square.
  _areaBox = new ZolDrwMemIconBox(this, "IconBox", 0x1000000, "", Repository);
  const auto addIcon = [this](const char* name) { return new ZolDlgPushButton(_areaBox, name, 0x80000); };
  addIcon("LineOrPointContact")->SetIconName("LineOrPointPOC.png");
  // The button exists before its symbol is drawn, so a failure here is reported but does not shift
  // the numbers of the icons after it.
  if (FAILED(ZolShowSymbol(addIcon("CircularContact"), _standard, "<DIAMETER>", "DIAMETER")))
    ZolCheckFailed("", "Failed to get diameter icon");
  if (FAILED(ZolShowSymbol(addIcon("SquareContact"), _standard, "<SQUARE>", "SQUARE")))
    ZolCheckFailed("", "Failed to get square icon");
  AddAnalyseNotificationCB(_areaBox, _areaBox->GetIBoxSelectNotification(),
                           &ZolDrwDatumTargetDlg::ModifyTypeOfAreaOfContact);
}

void ZolDrwDatumTargetDlg::BuildField(ZolDlgEditor* field, int (*onInput)(const ZolUnicodeString&, void*))
{
  field->SetMaxTextWidth(10);
  field->SetVisibleTextWidth(10);
  // OnInput casts this pointer back to the dialog, so it must stay the dialog itself.
  field->SetInputCallback(onInput, this);
}

// ---- from the target

void ZolDrwDatumTargetDlg::SetText(ZolISpecObject* text)
{
  // Stored before the check, so passing null detaches the dialog and later edits are dropped.
  _target = text;
  ZOL_ENSURE_PTR(_target && _upperField && _lowerField && _areaBox);
  ZolUnicodeString upper, lower;
  int shape = 0;
  _target->GetUpperText(upper);
  _target->GetLowerText(lower);
  _target->GetAreaShape(shape);
  _upperField->SetText(upper);
  _lowerField->SetText(lower);
  _areaBox->SetSelect(shape, 1);
}

void ZolDrwDatumTargetDlg::ResetWidgets()
{
  ZOL_ENSURE_PTR(_upperField && _lowerField && _areaBox);
  int shape = 0;
  // The shape is read before any widget is touched; when the style can't be read, all three keep
  // their contents.
  if (FAILED(ZolReadDatumTargetShape(shape))) return;
  _areaBox->SetSelect(shape, 1);
  _lowerField->SetText(ZolMsgCatalog::BuildMessage("VelmoraCommands.msg", "DFDefaultTextInEditor"), 1);
  _upperField->SetText("", 1);
}

// ---- into the target

HRESULT ZolDrwDatumTargetDlg::DatTgtInsert(const ZolUnicodeString& text, int field)
{
  // The callers test _target first, so editing without a target doesn't end up in this failed
  // check.
  ZOL_CHECK_PTR(_target, return E_UNEXPECTED);
  if (field == UpperField) _target->SetUpperText(text);
  if (field == LowerField) _target->SetLowerText(text);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(_target)), return E_UNEXPECTED);
  return S_OK;
}

// The field is fixed at compile time, which lets one body serve both editors through a plain
// function pointer.
template <int Field>
int ZolDrwDatumTargetDlg::OnInput(const ZolUnicodeString& text, void* data)
{
  auto* const dialog = static_cast<ZolDrwDatumTargetDlg*>(data);
  if (dialog->_target) dialog->DatTgtInsert(text, Field);
  return 0;
}

void ZolDrwDatumTargetDlg::ModifyEditorField(ZolCommand*, ZolNotification*, void*)
{
  if (_target) DatTgtInsert(_upperField->GetText(), UpperField);
}

void ZolDrwDatumTargetDlg::ModifyDownField(ZolCommand*, ZolNotification*, void*)
{
  if (_target) DatTgtInsert(_lowerField->GetText(), LowerField);
}

void ZolDrwDatumTargetDlg::ModifyTypeOfAreaOfContact(ZolCommand*, ZolNotification*, void*)
{
  if (!_target) return;
  ZOL_ENSURE_TRUE(SUCCEEDED(_target->SetAreaShape(_areaBox->GetSelect())));
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(_target)));
}

void ZolDrwDatumTargetDlg::AcceptCB(ZolCommand*, ZolNotification* notification, void*)
{
  // No text is read here, because the edits were written to the target as they were made.
  Leave(notification);
  Apply();
}
