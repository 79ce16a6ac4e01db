#pragma once
#include <functional>

#include "ZolMath2D.h"
#include "ZolQelHdlVisibilityLimits.h"
#include "ZolQelSettingsToolbox.h"

class ZolManipulatorAgent;

/**
 * Has an agent make the handles on its selected element only when they are first needed: when the window shows them, large
 * enough to be drawn, and when the mouse touches the element. In a large selection most never are.
 */
class ZolUnseenHandles {
public:
  /** On the sheet. */
  struct Place {
    std::vector<ZolMathPoint2D> points;  // around them the handles stand
    double distance = 0;                 // at most so far outside
    bool hasFrame = false;               // which is shown until then; the first four points are its corners
    ZolQelHdlVisibilityLimits limits;    // at most those of any handle
  };

  ZolUnseenHandles(ZolManipulatorAgent* agent, std::function<Place()> find, std::function<void()> make);
  ~ZolUnseenHandles();

  /** False for an element that is not drawn: its handles are needed at once. */
  bool Await(ZolQelSettingsLocation location);
  bool AreAwaited() const { return _rep != nullptr; }
  /** The element may have another place. False when nothing is awaited. */
  bool Follow();
  /** Nothing when they are not awaited, or when another window is the current one. */
  void Make();
  void StopWaiting();

private:
  class Rep;

  ZolManipulatorAgent* const _agent;
  const std::function<Place()> _find;
  const std::function<void()> _make;
  ZolVar<Rep> _rep;    // in place of the handles
  int _birthTime = 0;  // in idle times of the application
};
