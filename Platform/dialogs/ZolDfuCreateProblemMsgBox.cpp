/*
 * Reports a problem in a box on the main window, and registers this box as the way to tell why
 * something was given up. The box requests its own end while being built and logs its message on
 * deletion; a title must be set in between.
 */
#include "ZolDfuCreateProblemMsgBox.h"

#include "ZolDlgDriver.h"
#include "ZolDlgNotify.h"
#include "ZolGiveUp.h"

namespace {

class ZolProblemMsgBox : public ZolDlgNotify {
  ZOL_CLASS(ZolProblemMsgBox);

public:
  ZolProblemMsgBox(const ZolString& name, const ZolUnicodeString& message, std::uint64_t style)
      : ZolDlgNotify(GetMainWindow(), name, style), _message(message)
  {
    RequestDelayedDestruction();
  }
  /** Its title is known by now. */
  void BeforeDeletion() override { ZolDlgDriver::Log(*this, _message); }

private:
  ZolUnicodeString _message;
};
ZOL_REGISTER(ZolProblemMsgBox, Implementation, ZolDlgNotify, "ZolNull");

}  // namespace

static void TellWhy(const ZolUnicodeString& title, const ZolUnicodeString& why)
{
  if (ZolDialog* const box = ZolDfuCreateProblemMsgBox("GivenUp", why, ZolDlgNotify::Error))
    box->SetTitle(title);
}
// The comma turns the call into an initializer, so it runs at static initialization.
[[maybe_unused]] static const bool s_tells = (ZolSetGiveUpTeller(&TellWhy), true);

ZolDialog* ZolDfuCreateProblemMsgBox(const ZolString& name, const ZolUnicodeString& message,
                                     std::uint64_t style)
{
  return ZolDialog::GetMainWindow() ? new ZolProblemMsgBox(name, message, style) : nullptr;
}
