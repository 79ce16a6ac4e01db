/*
 * Checks the editor's rules on bare values, without working its windows. Tables hold
 * visualizations as short strings; Read turns them into objects, a rule is applied, and Write
 * turns the result back, so that failures print both sides alike. One test merges the rows of a
 * selection, the next spreads an edit over single elements, and the last compares, blends and
 * measures colours.
 */
#include <cstdio>

#include "ZolQelEditFilterRules.h"
#include "ZolTest.h"

// Visualizations are written as their modes for invisibility, low light, unpickable, uncut and colour, 0 to 3, and the
// colour that they hold: "00010 FF0000".

namespace {

typedef ZolQelEditFilterVisualization Visualization;

ZolQelRGBA ToColor(unsigned rgb)
{
  const auto byte = [rgb](int shift) { return static_cast<unsigned char>(rgb >> shift); };
  return ZolQelRGBA({byte(16), byte(8), byte(0), 255});
}

Visualization Read(const std::string& text)
{
  const auto mode = [&text](int i) { return text[i] - '0'; };
  std::optional<ZolQelRGBA> color;
  if (text.size() > 5) color = ToColor(std::stoul(text.substr(6), nullptr, 16));
  // A null pointer stands for no colour. The pointer is good only until the return, as color is
  // local.
  return {mode(0), mode(1), mode(2), mode(3), mode(4), color ? &*color : nullptr};
}

std::string Write(const Visualization& visualization)
{
  std::string text;
  for (const int mode : {visualization.invisibility, visualization.lowLight, visualization.unpickable,
                         visualization.uncut, visualization.GetRGBAProperty()})
    text += std::to_string(mode);
  // Written whenever a colour is held, even if the fifth mode is 0, as in "00000 123456". Opacity
  // is left out.
  if (const ZolQelRGBA* const color = visualization.GetRGBAColor()) {
    // A blank, six digits and the closing zero fill the eight exactly.
    char digits[8];
    const ZolVidRGBA& rgb = color->GetColor();
    std::snprintf(digits, sizeof digits, " %02X%02X%02X", rgb.red, rgb.green, rgb.blue);
    text += digits;
  }
  return text;
}

class EditFilterRules : public ZolTest {};

TEST_F(EditFilterRules, ShowWhatRowsHaveInCommon)
{
  // A mode on which rows disagree becomes 2: "01000" and "00100" give "02200". The colour is that
  // of the first row, and different colours alone do not make a 2. Where selected exceeds the
  // number of rows, the surplus are elements not yet listed.
  const struct {
    int filterMode, selected;
    std::vector<const char*> rows;
    const char* common;
  } cases[] = {
      {0, 0, {}, "00000 123456"},
      {1, 0, {}, "10000 123456"},
      {0, 1, {"01000"}, "01000"},
      {0, 2, {"01000", "01000"}, "01000"},
      {0, 2, {"01000", "00100"}, "02200"},
      {0, 2, {"10000", "00001 FF0000"}, "20002"},
      {0, 3, {"01010", "00010", "01010"}, "02010"},
      {0, 2, {"00001 FF0000", "00001 00FF00"}, "00001 FF0000"},
      // An element that is not listed yet is shown by a concealing filter and hidden by a displaying one.
      {0, 2, {"10000"}, "20000"},
      {0, 2, {"01001 FF0000"}, "02002 FF0000"},
      {1, 2, {"10000"}, "10000"},
      {1, 2, {"00000"}, "20000"},
  };
  for (const auto& [filterMode, selected, rows, expected] : cases) {
    std::vector<Visualization> visualizations;
    for (const char* const row : rows) visualizations.push_back(Read(row));
    // Starting values that differ from the rows show what is overwritten: without rows the modes
    // are set anew but 123456 stays, while a single row without a colour clears it.
    Visualization common = Read("00101 123456");
    ZolQelGetCommonVisualization(visualizations, selected, filterMode, common);
    EXPECT_EQ(expected, Write(common)) << testing::PrintToString(rows) << " of " << selected;
  }
}

TEST_F(EditFilterRules, GiveEachElementWhatTheUserWants)
{
  // Take "02000" on "01100" by "Unpickable": the 2 says that the elements differ in low light, so
  // this one keeps its own 1, while the third digit comes from edited. That makes "01000".
  const struct {
    const char *edited, *own, *action;
    bool isAction;
    const char* given;
  } cases[] = {
      // Picks give all that is edited.
      {"10000", "00000", "", false, "10000"},
      {"00001 FF0000", "10000", "", false, "00001 FF0000"},
      {"00001 FF0000", "00001 00FF00", "NormalLight", false, "00001 FF0000"},
      // The elements agree in all but what is switched: each keeps its colour.
      {"01000", "00000", "NormalLight", true, "01000"},
      {"01001 FF0000", "00001 00FF00", "NormalLight", true, "01001 00FF00"},
      {"10000 FF0000", "00001 00FF00", "Standard", true, "10000 FF0000"},
      // They differ in something else: only the switched property changes.
      {"12000", "01100", "Standard", true, "10000"},
      {"02100", "11000", "Pickable", true, "01100"},
      {"02000", "01100", "Unpickable", true, "01000"},
      {"00210", "10000", "Cut", true, "00010"},
      {"02000", "00010", "Uncut", true, "00000"},
      {"02001 FF0000", "01000", "RGBA", true, "01001 FF0000"},
      {"02000 FF0000", "01001 00FF00", "NoRGBA", true, "01000 00FF00"},
      {"02001 FF0000", "10000", "RGBA", false, "00001 FF0000"},
      {"02002 FF0000", "01000", "RGBA", false, "01000"},
      // They differ in what is switched: all get the usual value.
      {"03200", "01101 00FF00", "IntensityUndefined", true, "00101 00FF00"},
      {"00003 FF0000", "01001 00FF00", "RGBAUndefined", true, "01000 00FF00"},
      {"30000", "00000", "VisibilityUndefined", true, "10000"},
  };
  for (const auto& [edited, own, action, isAction, given] : cases)
    EXPECT_EQ(given, Write(ZolQelGetEditedVisualization(Read(edited), Read(own), action, isAction,
                                                        ZolQelConcealingFilter)))
        << edited << " on " << own << " by " << action;
  // What a 3 turns into depends on the filter: the same edit gives 1 with the concealing filter
  // above and 0 with a displaying one.
  EXPECT_EQ("00000", Write(ZolQelGetEditedVisualization(Read("30000"), Read("10000"), "VisibilityUndefined",
                                                        true, ZolQelDisplayingFilter)));
}

TEST_F(EditFilterRules, CompareColoursByWhatTheyDefine)
{
  const ZolVidRGBA red{255, 0, 0, 128}, green{0, 255, 0, 128}, opaque{255, 0, 0, 255};
  // The second argument lets only the opacity count, the third only the colour: alpha equals a
  // green of the same opacity.
  const ZolQelRGBA whole(red), alpha(red, true), color(red, false, true);
  EXPECT_TRUE(whole == ZolQelRGBA(red) && alpha == ZolQelRGBA(green, true) &&
              color == ZolQelRGBA(opaque, false, true));
  EXPECT_FALSE(whole == ZolQelRGBA(opaque) || whole == alpha || alpha == ZolQelRGBA(opaque, true) ||
               color == ZolQelRGBA(green, false, true));
  // Red at 128 of 255 lets 255 - 128 = 127 of the white through in green and blue, and the result
  // is opaque.
  EXPECT_TRUE(whole.GetShownOver({255, 255, 255, 255}) == (ZolVidRGBA{255, 127, 127, 255}));
  EXPECT_TRUE(color.GetShownOver({255, 255, 255, 255}) == red);
  // Hues are parts of a full circle. Grey gives 0, and 0xFF0001 lies just short of the end: 1 - 1
  // / 1530 is about 0.9993.
  const std::pair<unsigned, double> hues[] = {{0xFF0000, 0},     {0x00FF00, 1 / 3.0}, {0x0000FF, 2 / 3.0},
                                              {0x777777, 0},     {0xFFFF00, 1 / 6.0}, {0xFF00FF, 5 / 6.0},
                                              {0xFF0001, 0.9993}};
  for (const auto& [rgb, hue] : hues) EXPECT_NEAR(hue, ToColor(rgb).GetHue(), 1e-4) << std::hex << rgb;
}

}  // namespace
