/*
 * A dialog for the text before or after a dimension's value, with a list of recent texts kept in
 * the drafting settings. The constructor fills the list and shows the present text. StoreText
 * returns what was typed and remembers it, but leaves it to the caller to write it into the
 * dimension.
 */
#include "ZolDimTextEditorDlg.h"

#include <iterator>

#include "ZolDlgCombo.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolDimTextEditorDlg, Implementation, ZolFrmDialog, "ZolNull");

ZolDimTextEditorDlg::ZolDimTextEditorDlg(ZolDialog* parent, bool isBefore, const ZolUnicodeString& text)
    : ZolFrmDialog(parent, "TxtEditorDialog", 0x2440200), _isBefore(isBefore)
{
  SetTitle(GetResourceText(isBefore ? "DimTextBeforeEditor" : "DimTextAfterEditor"));
  auto* const frame = new ZolDlgFrame(this, "EditorFrame", 0xC0000);
  auto* const label = new ZolDlgLabel(frame, "DimTextLabel", 0x100000);
  label->SetTitle(GetResourceText(isBefore ? "TextBefLabel" : "TextAftLabel"));
  label->PlaceInGrid(0, 0, 1, 1, 0);
  _field = new ZolDlgCombo(frame, "DimTextField", 0x40000 | ZolDlgCombo::Editable);
  _field->PlaceInGrid(0, 1, 1, 1, 0);
  for (const ZolUnicodeString& recent : ReadTexts()) _field->SetLine(recent);
  // Set after the lines have been added, so the field ends up showing the dimension's present
  // text.
  _field->SetField(text);
}

ZolString ZolDimTextEditorDlg::GetResourceFilename(int level) const
{
  return level ? ZolFrmDialog::GetResourceFilename(level - 1) : ZolString("ZolDimCmdText");
}

// Numbers start at 0 but keys at 1: number 0 gives "TextBefore1", stored as "DrwDimTextBefore1".
// The same key names the resource text used as default.
ZolString ZolDimTextEditorDlg::GetKey(int number) const
{
  return ZolString(_isBefore ? "TextBefore" : "TextAfter") + (number + 1);
}

ZolDimTextEditorDlg::Texts ZolDimTextEditorDlg::ReadTexts() const
{
  Texts texts;
  for (int i = 0; i < std::ssize(texts); ++i)
    texts[i] = ZolReadSetting("DraftingOptions", "DrwDim" + GetKey(i), GetResourceText(GetKey(i)));
  return texts;
}

ZolUnicodeString ZolDimTextEditorDlg::StoreText()
{
  const ZolUnicodeString typed = _field->GetField();
  Texts texts = ReadTexts();
  // A text already in the list keeps its place, and nothing is written.
  if (std::ranges::count(texts, typed)) return typed;
  // The oldest text comes to the front and is overwritten there: A, B, C becomes C, A, B and then
  // the typed text, A, B.
  std::ranges::rotate(texts, texts.end() - 1);
  texts[0] = typed;
  auto* const settings = ZolSettingRepository::GetRepository("DraftingOptions");
  if (!settings) return typed;
  for (int i = 0; i < std::ssize(texts); ++i) settings->WriteAttr("DrwDim" + GetKey(i), &texts[i]);
  return typed;
}
