/*
 * Shows the string of a text in an editor field and hands what happens there to _editing: input,
 * selection changes, events of the text and the end of the dialog. Build makes the field and
 * connects it, so the methods that read or set the field work only after it. The position and size
 * of the window are read from the settings on construction and written back on destruction.
 */
#include "ZolDrwTextEditDlg.h"

#include "ZolDialogAgent.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgEditorProtected.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolDrwTextEditDlg, Implementation, ZolFrmDialog, "ZolNull");

namespace {

constexpr char RectangleRepository[] = "DiaSettings";
// Both loops go by index, so the order has to be that of the arguments of SetRectangle and
// GetRectangle.
constexpr const char* RectangleKeys[] = {"TextEditPanelX", "TextEditPanelY", "TextEditPanelDX",
                                         "TextEditPanelDY"};

constexpr unsigned F2 = 0xFFBF;
// Joined with a letter to make a key: Control | 'x' is 0x40000078.
constexpr unsigned Control = 0x40000000;
/** Left, Right, Up, Down, Delete, Return, BackSpace, and the clipboard's. */
constexpr unsigned FocusKeys[] = {0xFF51, 0xFF53, 0xFF52,        0xFF54,        0xFFFF,
                                  0xFF0D, 0xFF08, Control | 'x', Control | 'c', Control | 'v'};

}  // namespace

// ---- life

ZolDrwTextEditDlg::ZolDrwTextEditDlg(ZolDialog* parent, const ZolIDrwText_var& text,
                                     eTextCmdExecutionContext context)
    : ZolFrmDialog(parent, "ZolDrwTextEditDlg", 0x1000c00),
      _context(context),
      _editing(this, this, text, context)
{
  RestoreRectangle();
}

ZolDrwTextEditDlg::~ZolDrwTextEditDlg() { StoreRectangle(); }

void ZolDrwTextEditDlg::RequestDelayedDestruction()
{
  // Editing is closed now rather than left to the destructor, which runs later.
  _editing.Close();
  ZolFrmDialog::RequestDelayedDestruction();
}

void ZolDrwTextEditDlg::RestoreRectangle()
{
  const auto* const settings = ZolSettingRepository::GetRepository(RectangleRepository);
  if (!settings) return;
  // An x or y that is not read stays at -1 and fails the test below, so the window keeps its
  // default place.
  int rectangle[4] = {-1, -1, -1, -1};
  for (int i = 0; i < 4; ++i) settings->ReadAttr(RectangleKeys[i], &rectangle[i]);
  if (rectangle[0] >= 0 && rectangle[1] >= 0)
    SetRectangle(rectangle[0], rectangle[1], rectangle[2], rectangle[3]);
}

void ZolDrwTextEditDlg::StoreRectangle()
{
  auto* const settings = ZolSettingRepository::GetRepository(RectangleRepository);
  if (!settings) return;
  int rectangle[4];
  GetRectangle(rectangle[0], rectangle[1], rectangle[2], rectangle[3]);
  for (int i = 0; i < 4; ++i) settings->WriteAttr(RectangleKeys[i], &rectangle[i]);
  settings->SaveRepository();
}

void ZolDrwTextEditDlg::Build()
{
  ZOL_ENSURE_HANDLER(_editing.GetText());
  // Build may run only once, as a second field would take the place of the first.
  ZOL_ENSURE_TRUE(!_field);
  CreateField();
  ShowString();

  // Connected after ShowString, so the first filling of the field does not reach _editing as
  // input.
  _field->SetInputCallback(&DRWTextEditorInputCBMethod, this);
  AddAnalyseNotificationCB(_field, _field->GetSelectionNotification(), &ZolDrwTextEditDlg::OnSelectionChange);
  for (ZolNotification* end :
       {GetDiaOKNotification(), GetDiaCANCELNotification(), GetWindCloseNotification()})
    AddAnalyseNotificationCB(this, end, &ZolDrwTextEditDlg::OnClose);
  _editing.Listen(this, &ZolDrwTextEditDlg::OnTextStringUpdate);

  // The field shows what is selected in the text, else the first character would replace more than the user sees.
  _editing.SelectFirstRange(ZolTextEditing::InText | ZolTextEditing::InField);
  // The field is attached to the sides of the dialog only if editing could be opened.
  if (_editing.Open()) AttachToSides(_field);
}

void ZolDrwTextEditDlg::CreateField()
{
  _field = new ZolDlgEditor(this, "EnterField", 0x30880000);
  _field->SetShiftEnterKey(1);
  // Has to follow the creation of the field, which SetQuickEditMode requires.
  if (_context == EditCellFromString) SetQuickEditMode(1);
  _field->SetVisibleTextWidth(30);
  _field->SetVisibleTextHeight(4);
  _field->SetFocusKeys(FocusKeys, std::size(FocusKeys));

  // Never seen by the user: the button is there to carry the F2 accelerator. Pressing F2 changes
  // its check, and AcceptOnF2Pressed makes an agent listen for that.
  _f2Button = new ZolDlgCheckButton(this, "AcceleratorCB", 4);
  _f2Button->SetVisibility(ZolDlgHide);
  _f2Button->SetAccelerator(F2);
}

// ---- what the command asks

HRESULT ZolDrwTextEditDlg::AcceptOnF2Pressed(ZolDialogAgent* agent) const
{
  // Until Build has made the button there is nothing to listen to, and the caller gets
  // E_UNEXPECTED.
  ZOL_CHECK_PTR(agent && _f2Button, return E_UNEXPECTED);
  agent->AcceptOnNotify(_f2Button, _f2Button->GetCheckModifyNotification());
  return S_OK;
}

void ZolDrwTextEditDlg::SetQuickEditMode(unsigned char on)
{
  ZOL_ENSURE_PTR(_field);
  ZolDlgEditorProtected::SetQuickEditMode(_field, on);
}

void ZolDrwTextEditDlg::SetCurrentSubstring(int start, int end, unsigned long mode)
{
  _editing.SetCurrentSubstring({start, end}, mode);
}

// ---- the field

ZolUnicodeString ZolDrwTextEditDlg::GetFieldString() const { return _field->GetText(); }

ZolTextRange ZolDrwTextEditDlg::GetFieldRange() const
{
  ZolTextRange range;
  _field->GetSelection(range.start, range.end);
  return range;
}

void ZolDrwTextEditDlg::ShowRange(const ZolTextRange& range)
{
  // Set only when it differs, since a needless change could come back through OnSelectionChange.
  if (GetFieldRange() != range) _field->SetSelection(range.start, range.end);
}

void ZolDrwTextEditDlg::ShowString() { _field->SetText(_editing.GetString()); }

// ---- events

int ZolDrwTextEditDlg::DRWTextEditorInputCBMethod(const ZolUnicodeString&, void* dialog)
{
  // The pointer is the dialog that Build passed along with the callback.
  static_cast<ZolDrwTextEditDlg*>(dialog)->_editing.OnInput();
  return 0;
}

void ZolDrwTextEditDlg::OnSelectionChange(ZolCommand*, ZolNotification*, void*) { _editing.OnSelection(); }

void ZolDrwTextEditDlg::OnTextStringUpdate(ZolCommand*, ZolNotification* event, void*)
{
  _editing.OnTextEvent(event);
}

void ZolDrwTextEditDlg::OnClose(ZolCommand*, ZolNotification* notification, void*)
{
  ZOL_ENSURE_PTR(notification);
  // True for OK alone; Cancel and closing the window both give false.
  _editing.OnEnd(notification == GetDiaOKNotification());
}
