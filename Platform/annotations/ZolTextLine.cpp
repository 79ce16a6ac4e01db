/*
 * Presents one line of a text by a reference to the text and a line number from 1. Each access
 * splits the text anew, so after lines are inserted or removed the object means whatever line has
 * its number then.
 */
#include "ZolTextLine.h"

#include "ZolIDrwSimpleText.h"
#include "ZolTextObject.h"

ZOL_REGISTER(ZolTextLine, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIDrwSubText, ZolTextLine);

ZolTextLine::ZolTextLine(ZolTextObject* text, int line) { Join(text, line); }

void ZolTextLine::Join(ZolTextObject* text, int line)
{
  _text = text;
  _line = line;
}

HRESULT ZolTextLine::GetString(ZolUnicodeString& string, int)
{
  // Number 0 is a new line in no text: it reads as empty but cannot be set.
  if (!_line) return string = "", S_OK;
  const ZolBaseUnknown_var held = _text.Get();
  const auto* const text = ZolSysDynamicCast<ZolTextObject>(held);
  const auto lines = text ? text->GetLines() : std::vector<ZolUnicodeString>();
  if (_line > static_cast<int>(lines.size())) return E_FAIL;
  string = lines[_line - 1];
  return S_OK;
}

HRESULT ZolTextLine::SetString(const ZolUnicodeString& string)
{
  const ZolBaseUnknown_var held = _text.Get();
  auto* const text = ZolSysDynamicCast<ZolTextObject>(held);
  auto lines = text ? text->GetLines() : std::vector<ZolUnicodeString>();
  // Without a text there are no lines, so the text is not null below.
  if (!_line || _line > static_cast<int>(lines.size())) return E_FAIL;
  lines[_line - 1] = string;
  text->SetLines(lines);
  return S_OK;
}
