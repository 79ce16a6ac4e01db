#pragma once
#include <functional>
#include <utility>

/** Calls back once when its time has passed. Time passes only in ZolEngine::Advance. */
class ZolTimer {
public:
  explicit ZolTimer(std::function<void()> callback) : _callback(std::move(callback)) {}
  ZolTimer(const ZolTimer&) = delete;
  ~ZolTimer() { Kill(); }

  /** A running timer starts anew. */
  void Start(int milliseconds);
  void Kill();

  /** Each call that falls due is a turn of its own; it may start, kill or delete any timer. */
  static void Advance(double seconds);
  static void KillAll();

private:
  std::function<void()> _callback;
  double _due = -1;  // -1: not running
};
