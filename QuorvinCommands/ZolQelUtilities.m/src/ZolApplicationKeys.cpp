#include "ZolApplicationKeys.h"

#include "ZolApplicationFrame.h"
#include "ZolDlgDocument.h"
#include "ZolDlgDocumentProtected.h"
#include "ZolViewerEvents.h"

bool ZolApplicationKeys::Take()
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  if (!frame) return false;
  _mode.Take("Keys", nullptr, [frame] {
    typedef ZolDlgDocumentProtected Access;
    auto* const window = dynamic_cast<ZolDlgDocument*>(frame->GetMainWindow());
    ZolDlgDocument* const document = frame->GetApplicationDocument();
    const auto set = [window, document](int theft, int deletes, int characters) {
      Access::SetFocusTheftActive(window, theft);
      Access::SetDelAccelActive(document, deletes);
      Access::SetMonoCharAccelActive(document, characters);
    };
    const int theft = Access::IsFocusTheftActive(window), deletes = Access::IsDelAccelActive(document);
    set(0, 0, 0);
    return [=] { set(theft, deletes, 1); };
  });
  return true;
}

/** Such as Enter, Backspace and Escape, which have a character, too. */
static bool IsControl(char32_t character)
{
  return character < 0x20 || (character >= 0x7F && character < 0xA0);
}

ZolUnicodeString ZolGetTypedCharacter(const ZolKeybdEvent& key)
{
  constexpr unsigned int Plain = 0, Control = 2, Shift = 5;
  const unsigned int modifier = key.GetModifierState();
  const bool isTyped = modifier == Plain || modifier == Control || modifier == Shift;
  if (key.GetKeyCode() || !isTyped || key.HasNoCharacter() || IsControl(key.GetCharacter())) return "";
  return key.GetCharacter();
}
