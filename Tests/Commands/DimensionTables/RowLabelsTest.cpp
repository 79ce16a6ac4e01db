/*
 * Checks the conversion between row numbers and labels in both directions, then how typed text is
 * judged and read.
 */
#include <tuple>

#include "ViewTest.h"
#include "ZolDrwLabelIndexToolbox.h"

/** What the user types as the label of the first row, and where the rows begin then. */
TEST(RowLabels, AreReadAsTheyAreWritten)
{
  typedef ZolDrwLabelIndexToolbox Labels;
  constexpr auto Upper = ZolReferenceUpperCase, Lower = ZolReferenceLowerCase, Number = ZolReferenceNumber;
  // Past Z the letter is repeated: 27 is AA, 28 is BB, and 53 = 2 * 26 + 1 is aaa. An index below
  // 1 gives the first label, so -3 becomes A and comes back as 1.
  const std::tuple<int, ZolReferenceType, const char*> written[] = {
      {1, Upper, "A"},    {26, Upper, "Z"},  {27, Upper, "AA"}, {28, Upper, "BB"},
      {53, Lower, "aaa"}, {52, Lower, "zz"}, {7, Number, "7"},  {27, Number, "27"},
      {0, Upper, "A"},    {-3, Upper, "A"},  {0, Number, "1"}};
  for (const auto& [index, type, label] : written) {
    EXPECT_EQ(Labels::IndexToLabel(index, type), label);
    EXPECT_EQ(Labels::LabelToIndex(label, type), std::max(index, 1)) << label;
  }

  // Outer blanks, letter case and full-width letters are accepted; differing letters, mixed
  // characters and numbers below 1 are not. Blank text is valid but reads as 1, just as invalid
  // text does, so the index alone cannot tell them apart.
  const std::tuple<const char*, ZolReferenceType, bool, int> typed[] = {
      {" C ", Upper, true, 3},  {"aA", Upper, true, 27}, {"ＡＡ", Upper, true, 27}, {"CC", Lower, true, 29},
      {"", Upper, true, 1},     {"  ", Number, true, 1}, {"AB", Upper, false, 1},   {"A1", Upper, false, 1},
      {"é", Lower, false, 1},   {"0", Number, false, 1}, {"-4", Number, false, 1},  {"x", Number, false, 1},
      {"7x", Number, false, 1}, {"😀", Upper, false, 1}};
  for (const auto& [text, type, isValid, index] : typed) {
    EXPECT_EQ(Labels::IsValidLabel(text, type), isValid) << text;
    EXPECT_EQ(Labels::LabelToIndex(text, type), index) << text;
  }
}
