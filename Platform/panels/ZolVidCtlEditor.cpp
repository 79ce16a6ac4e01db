/*
 * Turns the editing hooks of the text input into notifications. Each getter names the same
 * notification type as the hook that sends it, and the two must stay paired, or subscribers would
 * wait for something that is not sent.
 */
#include "ZolVidCtlEditor.h"

#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidNotifications.h"

ZOL_REGISTER(ZolVidCtlEditor, Implementation, ZolVidCtlTextInput, "ZolNull");

ZOL_NUV_BUILDER(ZolVidCtlEditor, "ZolVidCtlTextInput")
{
  typedef ZolVidCtlEditor W;
  builder->AddProperty("DataType", "int", ZolNUVGet<&W::GetDataType>, ZolNUVSet<&W::SetDataType>);
  builder->AddProperty("Value", "double", ZolNUVGet<&W::GetValue>, ZolNUVSet<&W::SetValue>);
}

ZolNotification* ZolVidCtlEditor::GetKeybdEntryNotification()
{
  return GetOwnNotification<ZolVidKeybdEntryNotification>();
}

ZolNotification* ZolVidCtlEditor::GetEditModifyNotification()
{
  return GetOwnNotification<ZolVidEditModifyNotification>();
}

ZolNotification* ZolVidCtlEditor::GetEditConfirmNotification()
{
  return GetOwnNotification<ZolVidEditConfirmNotification>();
}

void ZolVidCtlEditor::OnUserEdited() { SendOwnNotification<ZolVidKeybdEntryNotification>(); }

void ZolVidCtlEditor::OnUserFinished() { SendOwnNotification<ZolVidEditModifyNotification>(); }

bool ZolVidCtlEditor::OnUserKey(ZolVidKey key, int modifiers)
{
  // The base goes first, so that a modify notification caused by this key precedes the
  // confirmation. At Enter the base's answer is dropped, and the result of sending decides whether
  // the key is kept.
  const bool isKept = ZolVidCtlTextInput::OnUserKey(key, modifiers);
  return key == ZolVidKeyEnter ? SendOwnNotification<ZolVidEditConfirmNotification>() : isKept;
}
