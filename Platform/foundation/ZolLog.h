#pragma once
#include <type_traits>
#include <utility>
#include <vector>

/** To what drivers and tests read of the past. The newest entries stay: an application may run for weeks. */
template <class Entry>
void ZolAddToLog(std::vector<Entry>& log, std::type_identity_t<Entry> entry)
{
  constexpr std::size_t Most = 1000;
  if (log.size() >= Most) log.erase(log.begin(), log.begin() + Most / 2);
  log.push_back(std::move(entry));
}
