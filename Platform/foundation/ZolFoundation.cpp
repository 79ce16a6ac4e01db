#include "ZolFoundation.h"

#include <map>

static std::multimap<int, void (*)()>& Resets()
{
  static std::multimap<int, void (*)()> resets;
  return resets;
}

int ZolFoundation::AddReset(int rank, void (*reset)())
{
  Resets().emplace(rank, reset);
  return rank;
}

void ZolFoundation::Reset()
{
  for (const auto& [rank, reset] : Resets()) reset();
}
