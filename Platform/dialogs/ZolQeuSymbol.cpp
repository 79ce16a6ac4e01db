/*
 * Translates symbol names into numeric codes through a fixed table. The lookup reports an unknown
 * name as -1, which the dimension variant turns into 0.
 */
#include "ZolQeuSymbol.h"

#include <algorithm>

#include "ZolIDftElementWithLeader.h"
#include "ZolUnicodeString.h"

int GetSymbolTypeFromStandardEnum(const ZolUnicodeString& name)
{
  // Codes are written out because they have gaps, such as 3 to 14 and 25 to 30; the position in
  // the table says nothing about the code.
  static constexpr struct {
    const char* name;
    int code;
  } Symbols[] = {{"NoSymbol", 0},
                 {"Cross", 1},
                 {"Plus", 2},
                 {"Slash", 3},
                 {"OpenArrow", 14},
                 {"TransparentArrow", 15},
                 {"OutlinedArrow", 16},
                 {"FilledArrow", 17},
                 {"TransparentCircle", 18},
                 {"OutlinedCircle", 19},
                 {"FilledCircle", 20},
                 {"CrossedCircle", 21},
                 {"OutlinedSquare", 22},
                 {"FilledSquare", 23},
                 {"OutlinedTriangle", 24},
                 {"FilledTriangle", 25},
                 {"DoubleOpenArrow", 30},
                 {"Wave", 31},
                 {"DoubleFilledArrow", 32}};
  for (const auto& symbol : Symbols)
    if (name == symbol.name) return symbol.code;
  // 0 is taken by "NoSymbol", so a miss needs a value of its own.
  return -1;
}

int ZolQeuSymbol::GetDimSymbolFromName(const ZolString& shape)
{
  // "Plus" stays 2, and a miss goes from -1 to 0.
  return std::max(GetSymbolTypeFromStandardEnum(shape), 0);
}
