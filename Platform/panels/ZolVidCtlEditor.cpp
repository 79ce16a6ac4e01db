#include "ZolVidCtlEditor.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidNotifications.h"

ZOL_REGISTER(ZolVidCtlEditor, Implementation, ZolVidCtlTextInput, "ZolNull");

ZOL_NUV_BUILDER(ZolVidCtlEditor, "ZolVidCtlTextInput")
{
  typedef ZolVidCtlEditor W;
  builder->AddProperty("DataType", "int", ZolNUVGet<&W::GetDataType>, ZolNUVSet<&W::SetDataType>);
  builder->AddProperty("Value", "double", ZolNUVGet<&W::GetValue>, ZolNUVSet<&W::SetValue>);
}

/** The shortest text that reads as the same number. */
template <class Number>
static ZolUnicodeString ToText(Number value)
{
  char text[64] = {};
  std::to_chars(text, text + sizeof text - 1, value);
  return text;
}

void ZolVidCtlEditor::SetFloatValue(float value) { SetText(ToText(value)); }

void ZolVidCtlEditor::SetValue(double value) { SetText(ToText(value)); }

double ZolVidCtlEditor::GetValue() const
{
  double value = 0;
  GetText().Trimmed().ToNumber(value);
  return value;
}

int ZolVidCtlEditor::GetIntegerValue() const
{
  typedef std::numeric_limits<int> Limits;
  return static_cast<int>(std::clamp<double>(GetValue(), Limits::min(), Limits::max()));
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
  const bool isKept = ZolVidCtlTextInput::OnUserKey(key, modifiers);
  return key == ZolVidKeyEnter ? SendOwnNotification<ZolVidEditConfirmNotification>() : isKept;
}
