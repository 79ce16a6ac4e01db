#pragma once
#include "ZolNotification.h"

/** Sent by a text editor to its subscribers when the user closes it. */
class TextEditorCloseNotif : public ZolNotification {
  ZOL_CLASS(TextEditorCloseNotif);

public:
  explicit TextEditorCloseNotif(unsigned char fromOK) : _fromOK(fromOK) {}
  /** Any other end gives up what was typed. */
  unsigned char IsFromOKNotif() const { return _fromOK; }

private:
  unsigned char _fromOK;
};

/** Sent by the text command to itself once the text has its place. */
ZOL_NOTIFICATION(GoToEditStateNotif, -1);
