/*
 * Turns passing time into progress: Advance adds up seconds and calls Step, then End once the
 * duration is reached.
 */
#include "ZolVisuAnimation.h"

#include <algorithm>

ZOL_REGISTER(ZolVisuAnimation, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolVisuAnimationWeakRef, Implementation, ZolBaseUnknown, "ZolNull");

ZolVisuAnimationWeakRef::ZolVisuAnimationWeakRef(ZolVisuAnimation* animation) : _animation(animation) {}

ZolVisuAnimation* ZolVisuAnimationWeakRef::Resolve() const
{
  return dynamic_cast<ZolVisuAnimation*>(_animation.Get().GetObject());
}

ZolVisuAnimation::ZolVisuAnimation(float duration, int, int, float startDelay, int)
    : _duration(std::max(duration, 0.0f)), _delay(std::clamp<double>(startDelay, 0, _duration))
{}

void ZolVisuAnimation::Advance(double seconds)
{
  if (_finished) return;
  _elapsed += seconds;
  if (_elapsed < _duration) {
    if (_elapsed <= _delay) return;
    // With duration 3 and delay 1, 2 elapsed seconds give 50. The divisor is above 0, as the
    // elapsed time lies between delay and duration.
    _progress = static_cast<float>(100 * (_elapsed - _delay) / (_duration - _delay));
    Step();
    return;
  }
  _progress = 100;
  Step();
  // Set before End, where IsRemoveNeeded already gives 1.
  _finished = 1;
  End();
}
