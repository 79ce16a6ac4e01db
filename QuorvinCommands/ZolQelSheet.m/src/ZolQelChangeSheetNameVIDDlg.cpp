/*
 * Builds a panel with a label beside a one-line editor, and passes text between that editor and
 * the command. The editor comes into being in BuildWidgetContainer, so the text methods return
 * E_UNEXPECTED until the widgets are built. The caller sets the name first and selects it
 * afterwards.
 */
#include "ZolQelChangeSheetNameVIDDlg.h"

#include "ZolMsgCatalog.h"
#include "ZolVidCtlEditor.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"

static ZolUnicodeString Read(const char* key)
{
  return ZolMsgCatalog::BuildMessage("ZolQelChangeSheetNameVIDDlg", key);
}

ZolQelChangeSheetNameVIDDlg::ZolQelChangeSheetNameVIDDlg(const ZolString& name, const unsigned char* isDetail)
    : ZolQelVIDDialog(name, OkButton | CancelButton)
{
  // A null pointer counts as a sheet that is not a detail one.
  SetIconName(isDetail && *isDetail ? "I_Xqb_DetailSheet.bmp" : "I_Xqb_Sheet.png");
  SetTitle(Read("Title"));
}

void ZolQelChangeSheetNameVIDDlg::BuildWidgetContainer()
{
  auto* const grid = new ZolVidLayGrid(this, "WidgetContainer");
  _widgetContainer = grid;

  auto* const label = new ZolVidGPLabel(grid, "Label", 0);
  label->SetMinimumDimension({18, 18});
  label->SetTextHeight(16);
  label->SetCropPolicy(0);
  label->SetVerticalAlignment(1);
  label->SetText(Read("LabelText"));
  grid->SetConstraints(label, ZolVidLayGridConstraints::Filling(0, 0));

  auto* const editor = new ZolVidCtlEditor(grid, "Editor");
  editor->SetDataType(ZolVidCtlEditor::Text);
  editor->SetMinimumDimension({250, 18});
  editor->SetFocusMode(1);
  grid->SetConstraints(editor, ZolVidLayGridConstraints::Filling(0, 1));
  // The member is only a weak pointer, so each text method checks it before use.
  _editor = editor;
}

HRESULT ZolQelChangeSheetNameVIDDlg::GetText(ZolUnicodeString& text) const
{
  const ZolVidCtlEditor* const editor = _editor;
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  text = editor->GetText();
  return S_OK;
}

HRESULT ZolQelChangeSheetNameVIDDlg::SetText(const ZolUnicodeString& text)
{
  ZolVidCtlEditor* const editor = _editor;
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  editor->SetText(text);
  return S_OK;
}

HRESULT ZolQelChangeSheetNameVIDDlg::SelectText()
{
  ZolUnicodeString text;
  const HRESULT result = GetText(text);
  if (FAILED(result)) return result;
  // No check is needed here, as GetText has just failed if the editor is missing.
  ZolVidCtlEditor* const editor = _editor;
  // For "Sheet.1" the range is 0 to 7, which is the whole text.
  editor->SelectText(0, text.GetLengthInChar());
  editor->SwitchToEditMode();
  return S_OK;
}
