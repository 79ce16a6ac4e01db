/*
 * Shows a message box over the main window and waits until it is closed; the box is then destroyed
 * with a delay, and without a main window nothing is shown.
 */
#include "ZolNotice.h"

#include "ZolApplicationFrame.h"
#include "ZolFrmNotify.h"

HRESULT ZolShowNotice(const ZolString& boxName, const ZolUnicodeString& message,
                      const ZolUnicodeString& title, std::uint64_t style)
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_CHECK_PTR(frame && frame->GetMainWindow(), return E_UNEXPECTED);
  auto* const notice = new ZolFrmNotify(frame->GetMainWindow(), boxName, style);
  notice->DisplayBlocked(message, title);
  notice->RequestDelayedDestruction();
  return S_OK;
}
