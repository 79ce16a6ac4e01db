#pragma once
#include <benchmark/benchmark.h>

/** Only the act itself is timed, not what makes it possible again. Both get the number of the round, from 1. */
template <class Act, class Prepare>
void Measure(benchmark::State& state, const Act& act, const Prepare& prepare)
{
  int number = 0;
  for (auto _ : state) {
    state.PauseTiming();
    prepare(++number);
    state.ResumeTiming();
    act(number);
  }
}
