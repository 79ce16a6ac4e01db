/*
 * Keeps a virtual clock in seconds and a list of the running timers; Advance steps the clock from
 * one due time to the next and fires each timer there.
 */
#include "ZolTimer.h"

#include <algorithm>
#include <vector>

#include "ZolUserTurn.h"

static double s_now = 0;  // seconds
static std::vector<ZolTimer*> s_running;

void ZolTimer::Start(int milliseconds)
{
  Kill();
  _due = s_now + std::max(milliseconds, 0) / 1000.0;
  s_running.push_back(this);
}

void ZolTimer::Kill()
{
  if (_due >= 0) std::erase(s_running, this);
  _due = -1;
}

void ZolTimer::Advance(double seconds)
{
  const double end = s_now + std::max(seconds, 0.0);
  // Searched anew each round, since a callback may change the list: one that starts a 10 ms timer
  // within a 50 ms advance sees it fire too.
  for (;;) {
    const auto next =
        std::min_element(s_running.begin(), s_running.end(),
                         [](const ZolTimer* a, const ZolTimer* b) { return a->_due < b->_due; });
    if (next == s_running.end() || (*next)->_due > end) break;
    ZolTimer* const timer = *next;
    s_now = std::max(s_now, timer->_due);
    timer->Kill();
    const auto callback = timer->_callback;  // it may delete its timer
    const ZolUserTurn turn;
    callback();
  }
  s_now = std::max(s_now, end);
}

void ZolTimer::KillAll()
{
  while (!s_running.empty()) s_running.back()->Kill();
}
