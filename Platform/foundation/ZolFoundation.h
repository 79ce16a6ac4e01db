#pragma once
#include <string>
#include <vector>

/** Brings the whole layer back to its start between two tests; registrations stay. */
class ZolFoundation {
public:
  static constexpr int Last = 100;

  static void Reset();
  /** Each area gives its own reset at load; they run by rank. The result only allows a static initializer. */
  static int AddReset(int rank, void (*reset)());

  /** The classes for which a library exports a factory, in alphabetical order. */
  static std::vector<std::string> GetClassesWithFactory();
};
