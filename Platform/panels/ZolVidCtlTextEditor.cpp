/*
 * Publishes the placeholder text and lets Enter insert a line break as ordinary input, so it
 * replaces a selection, is refused when read-only, and does not finish the edit.
 */
#include "ZolVidCtlTextEditor.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlTextEditor, Implementation, ZolVidCtlTextInput, "ZolNull");

ZOL_NUV_BUILDER(ZolVidCtlTextEditor, "ZolVidCtlTextInput")
{
  typedef ZolVidCtlTextEditor W;
  builder->AddProperty("PlaceHolderText", "ZolUnicodeString", ZolNUVGet<&W::GetPlaceHolderText>,
                       ZolNUVSet<&W::SetPlaceHolderText>);
}

bool ZolVidCtlTextEditor::OnUserKey(ZolVidKey key, int modifiers)
{
  return key == ZolVidKeyEnter ? OnUserInput("\n") : ZolVidCtlTextInput::OnUserKey(key, modifiers);
}
