#pragma once
#include "ZolQelCursorDefinition.h"
#include "ZolViewerEvents.h"

/** The cursor that an agent shows over its handles. */
class ZolHandleCursor {
public:
  ZolHandleCursor() = default;
  ZolHandleCursor(const ZolHandleCursor&) = delete;
  ~ZolHandleCursor() { Leave(); }

  // In the current viewer

  void Show(unsigned int cursor);
  void Show(CursorName cursor);
  /** The usual one. */
  void Reset();

  /** The handles go. They may go from under the cursor, and then nobody tells that it has left them. */
  void Leave();

private:
  void Remember(ZolDialog* window);

  ZolWeakPointer<ZolDialog> _window;
  unsigned int _shown = 0;
};
