/*
 * Declares a small model object for the event tests, with one extension that builds its rep from
 * text and place and another that takes its event handling from the base class.
 */
#pragma once
#include "Zol2DReps.h"
#include "ZolExtIModelEvents.h"
#include "ZolExtIVisu.h"
#include "ZolTest.h"

/** A model object that shows its text. */
class Sign : public ZolBaseUnknown {
  ZOL_CLASS(Sign);

public:
  explicit Sign(const ZolUnicodeString& text = "Stop", const ZolMathPoint2Df& place = {})
      : text(text), place(place)
  {}

  ZolUnicodeString text;
  ZolMathPoint2Df place;
};

class SignVisu : public ZolExtIVisu {
  ZOL_CLASS(SignVisu);

public:
  ZolRep* BuildRep() override;
};

class SignEvents : public ZolExtIModelEvents {
  ZOL_CLASS(SignEvents);
};
