/*
 * Registers the line editor and keeps its input to one line by filtering the text before the base
 * receives it.
 */
#include "ZolVidCtlLineEditor.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlLineEditor, Implementation, ZolVidCtlTextInput, "ZolNull");
ZOL_NUV_BUILDER(ZolVidCtlLineEditor, "ZolVidCtlTextInput") {}

ZolVidCtlLineEditor* ZolVidCtlLineEditor::CreateEditor(ZolCommand* father, const ZolString& name)
{
  return new ZolVidCtlLineEditor(father, name);
}

bool ZolVidCtlLineEditor::OnUserInput(const ZolUnicodeString& text)
{
  ZolUnicodeString line = text;
  // One blank for each line feed: "a\nb" becomes "a b".
  line.ReplaceAll("\n", " ");
  return ZolVidCtlTextInput::OnUserInput(line);
}
