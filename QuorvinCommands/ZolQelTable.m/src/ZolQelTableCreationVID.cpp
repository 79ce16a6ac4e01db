#include "ZolQelTableCreationVID.h"

#include "ZolDialogAgent.h"
#include "ZolMsgCatalog.h"
#include "ZolVidCtlEditor.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"

ZolQelTableCreationVID::ZolQelTableCreationVID(const ZolString& name)
    : ZolQelVIDDialog(name, OkButton | CancelButton)
{
  SetTitle(ZolMsgCatalog::BuildMessage("ZolQelTableCreationVID", "Title"));
}

void ZolQelTableCreationVID::BuildWidgetContainer()
{
  _widgetContainer = new ZolVidLayGrid(this, "WidgetContainer");
  AddEditor(_columns, "Column", 0);
  AddEditor(_rows, "Row", 2);
}

void ZolQelTableCreationVID::AddEditor(Number& number, const ZolString& name, int column)
{
  auto* const grid = static_cast<ZolVidLayGrid*>(_widgetContainer);
  auto* const icon = new ZolVidGPSquare(grid, name + "Icon", 0);
  icon->SetTexture("I_" + name + "EditorIcon.png");
  icon->SetMinimumDimension({22, 22});
  grid->SetConstraints(icon, ZolVidLayGridConstraints::Free(column, 0));

  auto* const editor = new ZolVidCtlEditor(grid, name + "Editor");
  editor->SetDataType(ZolVidCtlEditor::Integer);
  editor->SetMinimumDimension({100, 18});
  editor->SetDimension({100, 18});
  editor->SetListenKeybdFlag(1);
  editor->SetFocusMode(1);
  grid->SetConstraints(editor, ZolVidLayGridConstraints::Free(column + 1, 0));
  AddAnalyseNotificationCB(editor, editor->GetEditModifyNotification(), &ZolQelTableCreationVID::Accept,
                           &number.modified);
  AddAnalyseNotificationCB(editor, editor->GetEditConfirmNotification(), &ZolQelTableCreationVID::Accept,
                           &number.confirmed);
  number.editor = editor;
}

void ZolQelTableCreationVID::Accept(ZolCommand*, ZolNotification*, void* data)
{
  ZolDialogAgent* const agent = *static_cast<ZolWeakPointer<ZolDialogAgent>*>(data);
  ZOL_ENSURE_PTR(agent);
  agent->Accept();
}

HRESULT ZolQelTableCreationVID::Keep(ZolWeakPointer<ZolDialogAgent>& kept, ZolDialogAgent* agent)
{
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  return kept = agent, S_OK;
}

HRESULT ZolQelTableCreationVID::Read(const Number& number, int& value)
{
  ZolVidCtlEditor* const editor = number.editor;
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  return value = editor->GetIntegerValue(), S_OK;
}

static void SelectAll(ZolVidCtlEditor* editor) { editor->SelectText(0, editor->GetText().GetLengthInChar()); }

HRESULT ZolQelTableCreationVID::Write(const Number& number, int value)
{
  ZolVidCtlEditor* const editor = number.editor;
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  editor->SetIntegerValue(value);
  SelectAll(editor);
  return S_OK;
}

HRESULT ZolQelTableCreationVID::Activate(const Number& number)
{
  ZolVidCtlEditor* const editor = number.editor;
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  SelectAll(editor);
  editor->SwitchToEditMode();
  return S_OK;
}
