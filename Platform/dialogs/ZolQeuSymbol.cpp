#include "ZolQeuSymbol.h"

struct SymbolCode {
  const char* name;
  int code;
};

static constexpr SymbolCode s_codes[] = {
    {"NoSymbol", 0},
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
    {"OutlinedTriangle", 24},
    {"FilledTriangle", 25},
    {"DoubleFilledArrow", 32},
};

int ZolQeuSymbol::GetDimSymbolFromName(const ZolString& shape)
{
  for (const SymbolCode& symbol : s_codes) {
    if (shape == symbol.name) return symbol.code;
  }
  return 0;
}
