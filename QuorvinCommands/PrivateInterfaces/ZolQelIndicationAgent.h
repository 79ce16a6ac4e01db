#pragma once
#include "ZolAcquisitionAgent.h"
#include "ZolHandleCursor.h"

/** Takes the points of some kinds of events only, and can show a cursor of its own while it does. */
class ZolQelIndicationAgent : public ZolIndicationAgent {
  ZOL_CLASS(ZolQelIndicationAgent);

public:
  enum Style : unsigned int { InFreeSpace = 1, OnElements = 2, OnHandles = 4 };
  enum CursorType : unsigned int { UsualCursor = 0, OwnCursor = 0x80 };

  ZolQelIndicationAgent(const ZolString& name, unsigned int style);
  ~ZolQelIndicationAgent() override;

  /** Bits of Style. */
  void SetIndicationAgentStyle(unsigned int style) { _style = style; }
  unsigned int GetSetIndicationAgentStyle() const { return _style; }
  /** One of CursorType; others are refused. */
  void SetCursorType(unsigned int type);

private:
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  bool IsWanted(const ZolCommand* from) const;

  ZolHandleCursor _shown;
  const unsigned int _cursor;
  unsigned int _style;
  unsigned int _cursorType = UsualCursor;
};
