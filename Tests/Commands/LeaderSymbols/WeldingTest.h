#pragma once
#include "LeaderSymbolTest.h"
#include "ZolQelWeldingSymbolVID.h"

/** The user is at the welding command. */
class WeldingTest : public LeaderSymbolTest {
protected:
  static void Start();
  /** Its window is open then. */
  static void Place(const ZolMathPoint2D& end);
  std::vector<ZolBaseUnknown_var> GetAll() const { return LeaderSymbolTest::GetAll("DrwWelding"); }
  /** Its texts by field, its symbols, and what is not 0 of its switches. */
  static std::string Read(const ZolBaseUnknown_var& symbol);
  std::string ReadAll() const;
};
