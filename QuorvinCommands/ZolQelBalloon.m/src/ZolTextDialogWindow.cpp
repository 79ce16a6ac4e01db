/*
 * Window for the label of a datum feature that writes while the user types and can take it all
 * back. SetText copies the lines into the editor and into _oldLines, OnEditorInput writes each
 * entry to the text at once, and CancelCB restores the copy before leaving. Build has to come
 * first, because SetText loads nothing while the panel type is NoPanel.
 */
#include "ZolTextDialogWindow.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwMemWidgets.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwSimpleText.h"
#include "ZolISpecObject.h"
#include "ZolTextFactory.h"

void ZolTextDialogWindow::Build(PanelType type)
{
  if (type != DatumFeatureCreation && type != DatumFeatureModification)
    return ZolCheckFailed("", "Panel style not supported anymore");
  _editor = new ZolDrwMemEditor(this, "EnterField", 0, "", "DraftingSession");
  _editor->SetMaxTextWidth(2);
  _editor->SetVisibleTextWidth(3);
  _editor->SetInputCallback(&ZolTextDialogWindow::OnEditorInput, this);
  SetTitles(type == DatumFeatureModification ? "DatumFeatureModification" : "DatumFeatureCreation");
  _type = type;
}

ZolDlgEditor* ZolTextDialogWindow::GetEditorPtr() const { return _editor; }

ZolIDrwAnnotationComponent_var ZolTextDialogWindow::GetSimpleText() const { return _text; }

void ZolTextDialogWindow::SetText(ZolISpecObject* text)
{
  // Without a text, what the editor shows is not written anywhere.
  _text = nullptr;
  _oldLines.RemoveAll();
  if (_editor) _editor->SetText("");
  _text = text;
  if (!_text || _type == NoPanel) return;
  // A datum feature is treated as a single line, whatever its text would report.
  const int count = ZolIDftDatumFeature_var(_text) ? 1 : _text->GetNumberOfLines();
  for (int i = 1; i <= count; ++i) {
    ZolIDrwSubText_var line;
    _text->GetLine(i, line);
    if (!line) continue;
    ZolUnicodeString string;
    line->GetString(string, 1);
    _oldLines.Append(string);
    // The lines of the text count from 1, those of the editor from 0.
    _editor->SetLine(string, i - 1);
  }
}

void ZolTextDialogWindow::WriteLine(int number, const ZolUnicodeString& string)
{
  ZolIDrwSubText_var line;
  _text->GetLine(number, line);
  // A line that doesn't exist is passed over; _text itself must be set.
  if (line) line->SetString(string);
}

void ZolTextDialogWindow::SetOldText()
{
  if (!_text) return;
  const int wanted = _oldLines.Size();
  // The number of lines is matched first, so that each old string has a line to go to. A datum
  // feature keeps its single line and skips this.
  if (!ZolIDftDatumFeature_var(_text)) {
    const ZolISpecObject_var feature = _text;
    const ZolBaseUnknown_var container = ZolTake(feature->GetContainer());
    for (int count = _text->GetNumberOfLines(); container && count < wanted; ++count)
      _text->InsertLine(ZolTextFactory::CreateSubText(container), count + 1, count + 2);
    for (int last = _text->GetNumberOfLines(); last > wanted; --last) _text->RemoveLine(last);
  }
  for (int i = 1; i <= wanted; ++i) WriteLine(i, _oldLines[i]);
  if (const ZolIDrwAnnotationComponent_var annotation = _text) annotation->Refresh();
  _oldLines.RemoveAll();
}

void ZolTextDialogWindow::CancelCB(ZolCommand*, ZolNotification* notification, void*)
{
  // Restores while the window still has its text, then leaves.
  SetOldText();
  Leave(notification);
}

int ZolTextDialogWindow::OnEditorInput(const ZolUnicodeString& typed, void* data)
{
  auto* const window = static_cast<ZolTextDialogWindow*>(data);
  if (!window->_text) return 0;
  // Only the first line is written, which is the one line a datum feature has.
  window->WriteLine(1, typed);
  if (const ZolISpecObject_var feature = window->_text) feature->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(window->_text);
  return 0;
}
