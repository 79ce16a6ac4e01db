#include "ZolApplicationKeys.h"

#include <utility>

#include "ZolApplicationFrame.h"
#include "ZolDlgDocument.h"
#include "ZolDlgDocumentProtected.h"
#include "ZolViewerEvents.h"

bool ZolApplicationKeys::Take() { return Switch(true); }
bool ZolApplicationKeys::GiveBack() { return Switch(false); }

bool ZolApplicationKeys::Switch(bool isTaken)
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  if (!frame) return false;
  if (std::exchange(_isTaken, isTaken) == isTaken) return true;
  typedef ZolDlgDocumentProtected Access;
  auto* const window = dynamic_cast<ZolDlgDocument*>(frame->GetMainWindow());
  ZolDlgDocument* const document = frame->GetApplicationDocument();
  if (isTaken) {
    _hadFocusTheft = Access::IsFocusTheftActive(window);
    _hadDelAccel = Access::IsDelAccelActive(document);
  }
  Access::SetFocusTheftActive(window, !isTaken && _hadFocusTheft);
  Access::SetDelAccelActive(document, !isTaken && _hadDelAccel);
  Access::SetMonoCharAccelActive(document, !isTaken);
  return true;
}

ZolUnicodeString ZolGetTypedCharacter(const ZolKeybdEvent& key)
{
  constexpr unsigned int Plain = 0, Control = 2, Shift = 5;
  constexpr char32_t Escape = 27;
  const unsigned int modifier = key.GetModifierState();
  const bool isTyped = modifier == Plain || modifier == Control || modifier == Shift;
  if (key.GetKeyCode() || !isTyped || key.HasNoCharacter() || key.GetCharacter() == Escape) return "";
  return key.GetCharacter();
}
