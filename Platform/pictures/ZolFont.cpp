/*
 * Holds a fixed table of fonts with one shared object for each row, and tells which way along a
 * line a text is upright. A font knows only its row number, through which its name and style are
 * found in the table. Lookup by file name compares exactly and lends out the shared object, which
 * s_fonts goes on owning.
 */
#include "ZolFont.h"

#include <cmath>

#include "ZolMath2D.h"

ZOL_REGISTER(ZolFont, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolOutlineFont, Implementation, ZolFont, "ZolNull");

double ZolGetReadingAngle(double angle)
{
  constexpr double tolerance = 1e-3;  // what looks upright is read as upright
  const double x = std::cos(angle), y = std::sin(angle);
  // A text at 180 degrees has x = -1 and is turned to 0; one straight down, at -90, becomes 90.
  // remainder keeps the turned angle within half a turn either way.
  return x < -tolerance || (x < tolerance && y < 0) ? std::remainder(angle + ZolPI, 2 * ZolPI) : angle;
}

bool ZolIsRead(const ZolMathVector2D& direction)
{
  const double angle = std::atan2(direction.GetY(), direction.GetX());
  // Exact comparison works here, as an upright angle comes back unchanged.
  return ZolGetReadingAngle(angle) == angle;
}

namespace {

struct KnownFont {
  const char* file;
  const char* family;
  int bold, italic;
};

constexpr KnownFont Known[] = {
    {"Vsk Regular.ttf", "Vsk Regular", 0, 0},
    {"Coure.pfb", "Courier10 BT", 0, 0},
    {"CoureB.pfb", "Courier10 BT", 1, 0},
    {"CoureI.pfb", "Courier10 BT", 0, 1},
    {"CoureBI.pfb", "Courier10 BT", 1, 1},
    {"Swiss.pfb", "Swis721 BT", 0, 0},
    {"SwissB.pfb", "Swis721 BT", 1, 0},
    {"SwissI.pfb", "Swis721 BT", 0, 1},
    {"SwissBI.pfb", "Swis721 BT", 1, 1},
    {"Dutch.pfb", "Dutch", 0, 0},
    {"DutchB.pfb", "Dutch", 1, 0},
    {"DutchI.pfb", "Dutch", 0, 1},
    {"DutchBI.pfb", "Dutch", 1, 1},
    {"SymbP.pfb", "SymbP", 0, 0},
};
constexpr int KnownCount = std::size(Known);

/** Made at load: they live as long as the process. */
const std::vector<std::unique_ptr<ZolOutlineFont>> s_fonts = [] {
  std::vector<std::unique_ptr<ZolOutlineFont>> fonts;
  for (int i = 0; i < KnownCount; ++i) fonts.push_back(std::make_unique<ZolOutlineFont>(i));
  return fonts;
}();

}  // namespace

ZolFont* ZolFont::sGetFont(const ZolString& file, int)
{
  for (const auto& font : s_fonts)
    if (file == Known[font->GetIndex()].file) return font.get();
  return nullptr;
}

ZolString ZolFont::GetFileName() const { return Known[_index].file; }

HRESULT ZolOutlineFont::sGetFontOtherGeneralInformation(int index, ZolString& family, int& bold, int& italic)
{
  if (index < 0 || index >= KnownCount) return E_FAIL;
  family = Known[index].family;
  bold = Known[index].bold;
  italic = Known[index].italic;
  return S_OK;
}
