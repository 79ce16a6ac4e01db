/*
 * Carries each edit from the panel's content to the command that owns the panel, which acts on it
 * there. Every edit class fixes its payload at construction in const members, so handlers can read
 * but not alter it. Texts are held by value and do not depend on the sender's widgets. OK and
 * Cancel carry no payload.
 */
#pragma once
// What the user changes in the declarative tolerance panel. Lines count from 1.

#include "ZolNotification.h"
#include "ZolUnicodeString.h"

/** A line with this characteristic is wanted. */
class ZolQelToleranceAddedNotif : public ZolNotification {
  ZOL_CLASS(ZolQelToleranceAddedNotif);

public:
  explicit ZolQelToleranceAddedNotif(const ZolUnicodeString& token) : ZolNotification(-1), token(token) {}
  const ZolUnicodeString token;
};

/** An empty token: the line goes. */
class ZolQelToleranceChangedNotif : public ZolNotification {
  ZOL_CLASS(ZolQelToleranceChangedNotif);

public:
  ZolQelToleranceChangedNotif(int line, const ZolUnicodeString& token)
      : ZolNotification(-1), line(line), token(token)
  {}
  const int line;
  const ZolUnicodeString token;
};

class ZolQelToleranceValueChangedNotif : public ZolNotification {
  ZOL_CLASS(ZolQelToleranceValueChangedNotif);

public:
  ZolQelToleranceValueChangedNotif(int line, const ZolUnicodeString& value)
      : ZolNotification(-1), line(line), value(value)
  {}
  const int line;
  const ZolUnicodeString value;
};

class ZolQelReferenceValueChangedNotif : public ZolNotification {
  ZOL_CLASS(ZolQelReferenceValueChangedNotif);

public:
  ZolQelReferenceValueChangedNotif(int line, int reference, const ZolUnicodeString& value)
      : ZolNotification(-1), line(line), reference(reference), value(value)
  {}
  const int line;
  // Counts from 1, while the item data's array counts from 0: reference 2 is references[1].
  const int reference;  // 1 to 3
  const ZolUnicodeString value;
};

/** The text above the frame. */
class ZolQelUpTextIndicatorChangedNotif : public ZolNotification {
  ZOL_CLASS(ZolQelUpTextIndicatorChangedNotif);

public:
  explicit ZolQelUpTextIndicatorChangedNotif(const ZolUnicodeString& text) : ZolNotification(-1), text(text)
  {}
  const ZolUnicodeString text;
};

/** The text below it. */
class ZolQelDownTextIndicatorChangedNotif : public ZolNotification {
  ZOL_CLASS(ZolQelDownTextIndicatorChangedNotif);

public:
  explicit ZolQelDownTextIndicatorChangedNotif(const ZolUnicodeString& text) : ZolNotification(-1), text(text)
  {}
  const ZolUnicodeString text;
};

// The panel creates one OK and one Cancel object as members and sends that same object on every
// press.
ZOL_NOTIFICATION(ZolQelToleranceOkNotif);
ZOL_NOTIFICATION(ZolQelToleranceCancelNotif);
