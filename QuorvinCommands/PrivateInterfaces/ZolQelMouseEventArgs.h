#pragma once
#include "ZolMath2D.h"
#include "ZolNUVEvent.h"
#include "ZolPathElement.h"

class ZolViewer;

/** One mouse event of a handle, as its declarative events carry it. */
class ZolQelMouseEventArgs : public ZolNUVEventArgs {
  ZOL_CLASS(ZolQelMouseEventArgs);

public:
  static constexpr int SHIFT_MASK = 1;
  static constexpr int CTRL_MASK = 2;
  static constexpr int ALT_MASK = 4;
  static constexpr int ALL_MASKS = 7;

  /** The path, which may be missing, is what was picked with the event. */
  ZolQelMouseEventArgs(ZolNUVEvent* event, ZolViewer* viewer, int modifiers, ZolPathElement* path,
                       const ZolMathPoint2D& position);

  /** In the view of the handle's object. */
  ZolMathPoint2D GetMousePosition() const { return _position; }
  int GetModifiers() const { return _modifiers; }
  /** The same keys as the viewer's own events code them. */
  int GetDeviceEventModifiers() const
  {
    return (_modifiers & (CTRL_MASK | ALT_MASK)) * 2 | (_modifiers & SHIFT_MASK);
  }
  /** Not referenced; null once the viewer is gone. */
  ZolViewer* GetViewer() const;
  /** With one reference for the caller, or null. */
  ZolPathElement* GetPathElement() const;

private:
  ZolMathPoint2D _position;
  ZolBaseUnknown_WR _viewer;
  int _modifiers;
  ZolVar<ZolPathElement> _path;
};
