/*
 * Requests the end of the command each time, but tells a reason just for the first of several
 * failures in a row of the same command. The text comes from the command's catalog, with a general
 * message as the fallback.
 */
#include "ZolGiveUp.h"

#include "ZolMsgCatalog.h"
#include "ZolUndoSteps.h"

static void (*s_tell)(const ZolUnicodeString&, const ZolUnicodeString&) = nullptr;

void ZolSetGiveUpTeller(void (*tell)(const ZolUnicodeString&, const ZolUnicodeString&)) { s_tell = tell; }

void ZolGiveUp(ZolCommand* command, const ZolString& reason)
{
  ZOL_ENSURE_PTR(command);
  // One reason is enough: what fails then follows from it.
  static ZolBaseUnknown_WR s_last;
  // Held weakly, so a new command is not mistaken for a destroyed one that had its address.
  const ZolBaseUnknown_var last = s_last.Get();
  const bool isTold = last && last->GetImpl() == command->GetImpl();
  s_last = command;
  command->RequestDelayedDestruction();
  if (isTold || !s_tell) return;
  const ZolUnicodeString general = ZolMsgCatalog::BuildMessage("ZolCommand", "CannotBegin");
  ZolString catalog = command->GetResourceFilename(0);
  if (catalog.IsEmpty()) catalog = command->IsA();  // a plain command names none
  s_tell(ZolUndoSteps::GetTitleOf(command),
         ZolMsgCatalog::BuildMessage(catalog, reason, nullptr, 0, general));
}
