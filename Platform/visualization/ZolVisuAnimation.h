#pragma once
#include "ZolBaseUnknown.h"

class ZolVisuAnimation;

/** Holds an animation without keeping it alive. */
class ZolVisuAnimationWeakRef : public ZolBaseUnknown {
  ZOL_CLASS(ZolVisuAnimationWeakRef);

public:
  explicit ZolVisuAnimationWeakRef(ZolVisuAnimation* animation);
  /** Null after the deletion of the animation. */
  ZolVisuAnimation* Resolve() const;

private:
  ZolBaseUnknown_WR _animation;
};

/** Something that changes with time. Derived classes say what each step shows. */
class ZolVisuAnimation : public ZolBaseUnknown {
  ZOL_CLASS(ZolVisuAnimation);

public:
  /** Seconds; the delay is at most the duration and lies within it. */
  explicit ZolVisuAnimation(float duration, int = 0, int = 1, float startDelay = 0, int = 1);

  virtual void Start() {}
  virtual void End() {}
  virtual void WakeUp() {}
  /** 1 when it is finished. */
  virtual int IsRemoveNeeded() { return _finished; }
  virtual void Step() {}

  /** How much is done at this step, 0 to 100. */
  float GetProgressPrevision() const { return _progress; }
  /** Finished at once, without a last step. */
  void CutShort() { _finished = 1; }
  /** New reference. */
  ZolVisuAnimationWeakRef* GetWeakRef() { return new ZolVisuAnimationWeakRef(this); }

  /** Time passes: one step, and the last one at 100. */
  void Advance(double seconds);

private:
  double _duration, _delay;
  double _elapsed = 0;
  float _progress = 0;
  int _finished = 0;
};
