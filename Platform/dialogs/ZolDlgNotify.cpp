#include "ZolDlgNotify.h"

#include "ZolDlgDriver.h"

ZOL_REGISTER(ZolDlgNotify, Implementation, ZolDlgDialog, "ZolNull");

int ZolDlgNotify::DisplayBlocked(const ZolUnicodeString& message, const ZolUnicodeString& title)
{
  SetTitle(title);
  return ZolDlgDriver::Answer(this, message);
}

bool ZolDlgNotify::HasButton(int answer) const
{
  if (GetStyle() & OKCancel) return answer == AnswerOK || answer == AnswerCancel;
  if (GetStyle() & YesNo) return answer == AnswerYes || answer == AnswerNo;
  return answer == AnswerOK;
}
