// The texts before and after the value.

#include "DimFace.h"
#include "ZolDimHandleKind.h"
#include "ZolDimTextEditorDlg.h"
#include "ZolViewer.h"

typedef ZolDimAgentExt A;

const A::Answers A::OfTexts = {.movement = Zol2DManipulator::Fixed,
                               .reactions = {.press = &A::Action_Text_Activate}};

void ZolDimAgentExt::Action_Text_Activate(ZolCommand* handle, ZolNotification*, void*)
{
  // A press while an editor is already open stops here, so one dialog at a time writes into the
  // dimension. CancelInsertedText resets the pointer and lets the next press through.
  ZOL_ENSURE_TRUE(!_textEditor);
  const DimFace_var face = GetDimensionFaceComponent();
  if (!face) return;
  ZolUnicodeString before, after, upper, lower;
  face->GetAssociatedTexts(before, after, upper, lower);
  // Both text handles share this reaction, and the kind of the pressed handle tells which of the
  // two texts is edited.
  const bool isBefore = FindHandle(handle)->kind->id == TextBeforeHandle;
  _textEditor = new ZolDimTextEditorDlg(ZolViewer::GetCurrentViewer(), isBefore, isBefore ? before : after);
  Show(_textEditor);
  AddAnalyseNotificationCB(_textEditor, _textEditor->GetDiaOKNotification(), &A::StoreInsertedText);
  for (ZolNotification* const end :
       {_textEditor->GetDiaCANCELNotification(), _textEditor->GetWindCloseNotification()})
    AddAnalyseNotificationCB(_textEditor, end, &A::CancelInsertedText);
}

// SetAssociatedTexts takes all four texts together. They are therefore read again here, the edited
// one is replaced and the other three go back unchanged.
void ZolDimAgentExt::StoreInsertedText(ZolCommand* dialog, ZolNotification* event, void* data)
{
  const DimFace_var face = GetDimensionFaceComponent();
  ZOL_ENSURE_PTR(_textEditor);
  if (!face) return;
  ZolUnicodeString before, after, upper, lower;
  face->GetAssociatedTexts(before, after, upper, lower);
  (_textEditor->IsForTextBefore() ? before : after) = _textEditor->StoreText();
  face->SetAssociatedTexts(before, after, upper, lower);
  RefreshDimension();
  SendModify();
  RecordManipulation("ZolDimAgent", "InsertText.Undo");
  // Storing ends like cancelling, which forgets the dialog and closes the preactivation.
  CancelInsertedText(dialog, event, data);
}

void ZolDimAgentExt::CancelInsertedText(ZolCommand* dialog, ZolNotification* event, void* data)
{
  // Without this reset the check at the top of Action_Text_Activate would refuse the next press.
  _textEditor = nullptr;
  if (HasCommand()) Action_Manipulator_EndPreactivate(dialog, event, data);
}
