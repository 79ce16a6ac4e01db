#pragma once
/** Captures what the user does, and replays it. Some panels look simpler meanwhile. */
class ZolCommandRecorder {
public:
  enum State : int { Idle = 0, Capturing = 1, Replaying = 2 };
  static int GetState() { return s_state; }
  /** Until the next reset. */
  static void SetState(State state) { s_state = state; }

private:
  static inline State s_state = Idle;
  static const int s_reset;
};
