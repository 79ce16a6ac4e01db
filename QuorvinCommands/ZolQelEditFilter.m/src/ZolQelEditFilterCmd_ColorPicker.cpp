// The dialog in which the user chooses a colour, for the rows whose button has opened it or for what is selected.

#include "ZolMsgCatalog.h"
#include "ZolQelEditFilterCmd.h"
#include "ZolQelEditFilterDlg.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolVidCtlColorPicker.h"
#include "ZolVidFraDialog.h"

/** A colour of which neither part is defined is none. */
static void GiveColor(ZolQelEditFilterVisualization& visualization, const ZolQelRGBA& color)
{
  // Alpha-only means that the colour is undefined, colour-only that the transparency is undefined.
  // Both hold at once when the user has unset both in the picker, and the property is then
  // switched off.
  if (color.IsAlphaOnly() && color.IsColorOnly())
    visualization.ChangeRGBAProperty(ZolQelEditFilterVisualization::Off);
  else
    visualization.ChangeRGBAProperty(ZolQelEditFilterVisualization::On, color);
}

// ---- the dialog

HRESULT ZolQelEditFilterCmd::InitializeColorPicker()
{
  // Runs once, from the first ShowColorPicker. The picker is a child of the command and is then
  // handed to the dialog as its content.
  constexpr int Columns = 10;
  auto* const picker = ZolVidCtlColorCompositePicker::CreateColorPicker(
      this, "ColorPicker", "ColorSquareH|ColorWheel", "VIDColorPicker", Columns);
  ZOL_CHECK_PTR(picker, return E_UNEXPECTED);
  picker->SetColorPickers("ColorPaletteSimpleColors|ColorSlidersAndSpinBoxes|ColorSquareV|ColorWheel");
  picker->SetShowReferenceColorFlag(0);
  picker->SetShowHexEditorFlag(0);
  picker->SetShowAlphaEditorFlag(1);
  // The user may leave either part undefined, so a row can get a colour without transparency or
  // the reverse.
  picker->SetShowUnsetColorAndAlphaButtonsFlag(1);
  picker->SetShowCustomColors(1);
  picker->SetUndefinedFlag(1);
  picker->SetUndefinedTransparencyFlag(1);
  _colorPicker = picker;

  _colorDialog = new ZolVidFraDialog(this, "ZolQelEditFilterColorPicker");
  _colorDialog->SetApplicativeWidget(picker);
  _colorDialog->SetTitle(ZolMsgCatalog::BuildMessage(ClassName(), "ColorPickerTitle"));
  _colorDialog->SetStandardButtons(ZolVidFraDialog::OK | ZolVidFraDialog::Cancel);
  _colorDialog->SetDefaultButton(ZolVidFraDialog::OK);
  _colorDialog->SetEscapeButton(ZolVidFraDialog::Cancel);
  _colorDialog->SetModalFlag(1);
  _colorDialog->AddHandler(ZolVidFraDialog::AcceptButtonClicked(),
                           ZolNUVMethodHandler(this, &ZolQelEditFilterCmd::ColorPickerOK));
  _colorDialog->AddHandler(ZolVidFraDialog::RejectButtonClicked(),
                           ZolNUVMethodHandler(this, &ZolQelEditFilterCmd::ColorPickerCancel));
  // Closing the window ends in the same agent as the Cancel button, so both leave through
  // Action_CancelColorPickerAgent.
  _cancelColorPickerAgent->AcceptOnNotify(_colorDialog, _colorDialog->GetCloseNotification());
  return S_OK;
}

unsigned char ZolQelEditFilterCmd::ShowColorPicker(const ZolQelRGBA* color)
{
  if (!_colorPicker && FAILED(InitializeColorPicker())) return 0;
  // Without a colour to start from, the picker keeps what it showed last, or its initial undefined
  // state.
  if (color) {
    _colorPicker->SetUndefinedFlag(color->IsAlphaOnly());
    _colorPicker->SetUndefinedTransparencyFlag(color->IsColorOnly());
    _colorPicker->SetRGBAColor(color->GetColor());
  }
  _colorDialog->SetVisibleFlag(1);
  return 1;
}

unsigned char ZolQelEditFilterCmd::HideColorPicker()
{
  ZOL_CHECK_PTR(_colorDialog, return 0);
  _colorDialog->SetVisibleFlag(0);
  return 1;
}

void ZolQelEditFilterCmd::ColorPickerOK(ZolBaseUnknown*, ZolVidFraDialogButtonClickedEventArgs*)
{
  ZOL_ENSURE_PTR(_colorPicker && _okColorPickerAgent);
  // The colour must be stored before the agent is accepted, because the actions that follow read
  // _pickedColor and not the picker. The two flags say which parts are undefined.
  _pickedColor.emplace(_colorPicker->GetRGBAColor(), _colorPicker->GetUndefinedFlag(),
                       _colorPicker->GetUndefinedTransparencyFlag());
  _okColorPickerAgent->Accept();
}

void ZolQelEditFilterCmd::ColorPickerCancel(ZolBaseUnknown*, ZolVidFraDialogButtonClickedEventArgs*)
{
  ZOL_ENSURE_PTR(_cancelColorPickerAgent);
  _cancelColorPickerAgent->Accept();
}

// ---- opened and left

unsigned char ZolQelEditFilterCmd::Action_ColorPickerAgent1()
{
  // The rows are kept until the dialog is left, since the notification that named them is used up
  // by then. Lists count from 1, and the first row lends its colour to the picker even if the
  // others differ.
  _colorRows = TakeNotifiedRows();
  ZOL_CHECK_TRUE(_colorRows.Size(), return 0);
  const auto* const first = ZolSysDynamicCast<ZolQelEditFilterListItem>(_colorRows[1]);
  ZOL_CHECK_PTR(first, return 0);
  return ShowColorPicker(first->GetColor());
}

unsigned char ZolQelEditFilterCmd::Action_ColorPickerAgent2()
{
  // An empty _colorRows is what tells the OK and Cancel actions that the dialog serves the
  // selection and not some rows.
  _colorRows.RemoveAll();
  return ShowColorPicker(_edited.GetRGBAColor());
}

unsigned char ZolQelEditFilterCmd::Action_CancelColorPickerAgent()
{
  // The exchange forgets the rows in any case, so that the next dialog cannot apply to them.
  // FollowRowButton is needed only if a row's button had opened it.
  if (std::exchange(_colorRows, {}).Size()) FollowRowButton();
  return HideColorPicker();
}

unsigned char ZolQelEditFilterCmd::Action_OKColorPickerAgent()
{
  ZOL_CHECK_PTR(_pickedColor && _modifySelectionAgent, return 0);
  // For the selection, the colour goes into _edited at once and _pickedColor is emptied. For rows,
  // both _pickedColor and _colorRows stay filled, because ApplyPickedColor still needs them.
  if (!_colorRows.Size()) {
    GiveColor(_edited, *std::exchange(_pickedColor, std::nullopt));
    _lastAction = "RGBA";
    _isBarChange = true;
    ChangeCmdMode(ZolQelAddMode);
  }
  _modifySelectionAgent->Accept();
  return HideColorPicker();
}

unsigned char ZolQelEditFilterCmd::ApplyPickedColor()
{
  // Both members are emptied as they are read, so a colour is applied once.
  const std::optional<ZolQelRGBA> color = std::exchange(_pickedColor, std::nullopt);
  ZOL_CHECK_PTR(color && _panel, return 0);
  return EditRows(std::exchange(_colorRows, {}), [&](const ZolBaseUnknown_var& row) {
    // Starting from what the panel shows for the row keeps its other properties; only the colour
    // is replaced.
    Visualization wanted = _panel->GetItemVisualization(row);
    GiveColor(wanted, *color);
    return wanted;
  });
}
