/*
 * Puts the sort panel into a dialog frame and passes the user's decision on to the father command
 * as an accept or a cancel notification. Initialize builds the panel; AddTable and ApplySort hand
 * their work to it and fail without one. Whether the user may accept is decided by the panel,
 * which raises an event when that could have changed.
 */
#include "ZolQelTableSortDlg.h"

#include "ZolMsgCatalog.h"
#include "ZolQelTableSortVID.h"
#include "ZolVidFraDialog.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelSortAcceptNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelSortCancelNotification, Implementation, ZolNotification, "ZolNull");

typedef ZolVidFraDialog Frame;

ZolQelTableSortDlg::ZolQelTableSortDlg(ZolCommand* father, int buttonMode)
    : ZolCommand(father, "ZolQelTableSortDlg"), _frame(new Frame(this, "ZolQelTableSortDialog"))
{
  // Any other mode gives a single Close button, which OnReject treats as acceptance.
  if (buttonMode == OkAndCancel) {
    _frame->SetStandardButtons(Frame::OK | Frame::Cancel);
    _frame->SetDefaultButton(Frame::OK);
    _frame->SetEscapeButton(Frame::Cancel);
  } else {
    _frame->SetStandardButtons(Frame::Close);
    _frame->SetDefaultButton(Frame::Close);
  }
  ZolSetLook(*_frame, {.title = ZolMsgCatalog::BuildMessage("ZolQelTableSortVID", "Title"),
                       .isCompact = true,
                       .isModal = true,
                       .hasCloseButton = false});
  _frame->AddHandler(Frame::AcceptButtonClicked(), ZolNUVMethodHandler(this, &ZolQelTableSortDlg::OnAccept));
  _frame->AddHandler(Frame::RejectButtonClicked(), ZolNUVMethodHandler(this, &ZolQelTableSortDlg::OnReject));
}

HRESULT ZolQelTableSortDlg::Initialize(ZolQelTableSortStrategy* strategy,
                                       const ZolIQelSortableTable_var& table, const ZolRawCollint& leftOut)
{
  ZOL_CHECK_PTR(_frame, return E_UNEXPECTED);
  if (GetPanel()) GetPanel()->RequestDelayedDestruction();  // the user picks other tables after an undo
  auto* const panel = new ZolQelTableSortVID(this);
  // The frame gets the panel before Init, and from then on GetPanel finds it there. If Init fails,
  // the dialog is not shown by this call.
  _frame->SetApplicativeWidget(panel);
  ZOL_CHECK_TRUE(SUCCEEDED(panel->Init(strategy, table, leftOut)), return E_UNEXPECTED);
  panel->AddHandler(ZolQelTableSortVID::NeedToUpdateEnableFlagOfAcceptBtn(),
                    ZolNUVMethodHandler(this, &ZolQelTableSortDlg::UpdateAcceptButton));
  _frame->SetVisibleFlag(1);
  return S_OK;
}

ZolQelTableSortVID* ZolQelTableSortDlg::GetPanel() const
{
  // The panel is not kept in a field but asked from the frame, so the result can be null and
  // callers have to test it.
  return _frame ? dynamic_cast<ZolQelTableSortVID*>(_frame->GetApplicativeWidget()) : nullptr;
}

HRESULT ZolQelTableSortDlg::AddTable(const ZolIQelSortableTable_var& table)
{
  ZOL_CHECK_PTR(GetPanel(), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(GetPanel()->AddTable(table)), return E_UNEXPECTED);
  return S_OK;
}

ZolQelTableSortProcessor* ZolQelTableSortDlg::ApplySort()
{
  ZOL_CHECK_PTR(GetPanel(), return nullptr);
  // Hands back a processor made from the user's choices, or null; the tables are not sorted yet.
  return GetPanel()->ApplySort();
}

void ZolQelTableSortDlg::SetVisible(int visible)
{
  if (_frame) _frame->SetVisibleFlag(visible);
}

void ZolQelTableSortDlg::OnAccept(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  SendNotification(GetFather(), GetAcceptNotification());
}

void ZolQelTableSortDlg::OnReject(ZolBaseUnknown*, ZolVidFraDialogButtonClickedEventArgs* args)
{
  // Close arrives through the reject event although it means acceptance, so the button decides
  // which notification goes out. Any other button cancels.
  SendNotification(GetFather(),
                   args->GetButton() == Frame::Close ? GetAcceptNotification() : GetCancelNotification());
}

void ZolQelTableSortDlg::UpdateAcceptButton(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(GetPanel());
  // Both buttons are set whichever of them the frame has, so the button mode need not be
  // remembered.
  for (const int button : {Frame::OK, Frame::Close})
    _frame->SetStandardButtonEnableFlag(button, GetPanel()->IsAcceptEnabled());
}
