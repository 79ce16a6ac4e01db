/*
 * Checks at which extents a handle is drawn. The limits are a set of ranges, filled by hand in the
 * first test and worked out from a box and an anchor in the last. Refused input is seen both in
 * the result and in the check log.
 */
#include <cstdlib>

#include "ZolQelHdlVisibilityLimitsBox.h"
#include "ZolTest.h"

namespace {

typedef std::vector<double> Numbers;
typedef std::vector<std::pair<double, double>> Ranges;

/** Those at which a handle is drawn. */
Numbers GetDrawn(const ZolQelHdlVisibilityLimits& limits, const Numbers& extents)
{
  Numbers drawn;
  for (const double extent : extents)
    if (limits.IsInsideVisibilityLimits(extent, 0)) drawn.push_back(extent);
  return drawn;
}

class VisibilityLimitsTest : public ZolTest {};

TEST_F(VisibilityLimitsTest, RangesMayNotOverlap)
{
  struct {
    Ranges ranges;
    bool isLastRefused;
    // Both ends belong to a range. {1, 2} and {2, 3} may touch when added upwards, but {2, 3} and
    // then {1, 2} is refused. {1, 1} and {-1, 1} are accepted without effect, and without ranges
    // everything is drawn.
    Numbers drawn;  // of 0.5, 1, 1.5 … 4.5
  } const cases[] = {{{}, false, {0.5, 1, 1.5, 2, 2.5, 3, 3.5, 4, 4.5}},
                     {{{1, 3}, {2, 4}}, true, {1, 1.5, 2, 2.5, 3}},
                     {{{1, 2}, {2, 3}}, false, {1, 1.5, 2, 2.5, 3}},
                     {{{3, 4}, {1, 2}}, false, {1, 1.5, 2, 3, 3.5, 4}},
                     {{{2, 3}, {1, 4}}, true, {2, 2.5, 3}},
                     {{{2, 3}, {1, 2}}, true, {2, 2.5, 3}},
                     {{{2, 3}, {4, 1}}, true, {2, 2.5, 3}},
                     {{{2, 3}, {1, 1}, {-1, 1}}, false, {2, 2.5, 3}}};
  for (const auto& row : cases) {
    ZolQelHdlVisibilityLimits limits;
    HRESULT last = S_OK;
    // Only the last result is kept, so a row can have a refusal in its last range alone.
    for (const auto& [low, high] : row.ranges) last = limits.AppendVisibilityLimits(low, high);
    EXPECT_EQ(last, row.isLastRefused ? E_UNEXPECTED : S_OK);
    EXPECT_EQ(ZolCheckLog::Expect("BOOL IS FALSE"), row.isLastRefused);
    EXPECT_EQ(GetDrawn(limits, {0.5, 1, 1.5, 2, 2.5, 3, 3.5, 4, 4.5}), row.drawn);
    // With 1 as the second argument the ranges do not count: 4.5 lies outside those of each row
    // that has some.
    EXPECT_TRUE(limits.IsInsideVisibilityLimits(4.5, 1));
  }
  // A negative limit is reported and then taken as 3, so 3 is still inside and 3.0001 is not.
  const ZolQelHdlVisibilityLimits upTo3(-3.0);
  EXPECT_EQ(GetDrawn(upTo3, {3, 3.0001}), Numbers{3});
  EXPECT_TRUE(upTo3.IsInsideVisibilityLimits(0, 0));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(VisibilityLimitsTest, TheProcessCanBeStartedWithoutThem)
{
  // Differs from 0, which stands for a handle that is not drawn.
  constexpr int Drawn = 7;
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // starts a process of its own
  // Must be set before EXPECT_EXIT, whose child process inherits it. An extent of 100 is far
  // beyond the limit of 3, so it counts as inside only without limits.
  setenv("Zol_HVSL_LA", "", 1);
  EXPECT_EXIT(std::_Exit(ZolQelHdlVisibilityLimits(3.0).IsInsideVisibilityLimits(100, 0) ? Drawn : 0),
              testing::ExitedWithCode(Drawn), "");
  unsetenv("Zol_HVSL_LA");
}

TEST_F(VisibilityLimitsTest, AHandleIsDrawnAsLongAsItLeavesItsBoxToBeSeen)
{
  ZolQelHdlVisibilityLimitsBoxUsual usual(10, 4), narrow(1, 4);
  ZolQelHdlVisibilityLimitsBoxText text(10, 4);
  ZolQelHdlVisibilityLimitsBoxInside inside(10, 4), tall(3, 12);
  struct {
    ZolQelHdlVisibilityLimitsBox& box;
    int anchor;
    // {2, 4, 6} means drawn below 2, hidden up to 4, drawn up to 6 and hidden from there. A list
    // that is not empty needs an odd number of ends, since the check at 100 expects the handle to
    // be hidden.
    Numbers ends;  // of the ranges, by turns drawn and not; none: always drawn
    bool isRefused = false;
  } const cases[] = {{usual, 1, {4}},  {usual, 2, {2}},        {usual, 4, {4}},    {usual, 5, {}, true},
                     {usual, 8, {2}},  {usual, 12, {}},        {narrow, 6, {0.5}}, {narrow, 8, {1}},
                     {text, 3, {4}},   {text, 2, {2, 4, 6}},   {text, 5, {6}},     {text, 6, {}, true},
                     {inside, 7, {2}}, {inside, 2, {4.0 / 3}}, {inside, 4, {2}},   {inside, 5, {}, true},
                     {tall, 8, {1.5}}, {tall, 6, {1}}};
  for (const auto& row : cases) {
    const ZolQelHdlVisibilityLimits limits = row.box.GetHdlVisibilityLimits(ZolDrwHandleAnchor(row.anchor));
    // A refused anchor is reported and gets limits without ranges, so its handle is drawn at any
    // extent tried here.
    EXPECT_EQ(ZolCheckLog::Expect("BOOL IS FALSE"), row.isRefused) << row.anchor;
    bool isDrawn = true;
    for (const double end : row.ends) {
      // Tested a little beside the end, because ends such as 4/3 have no exact value.
      EXPECT_EQ(limits.IsInsideVisibilityLimits(end - 1e-6, 0), isDrawn) << row.anchor << " below " << end;
      isDrawn = !isDrawn;
      EXPECT_EQ(limits.IsInsideVisibilityLimits(end + 1e-6, 0), isDrawn) << row.anchor << " above " << end;
    }
    EXPECT_EQ(limits.IsInsideVisibilityLimits(100, 0), row.ends.empty()) << row.anchor;
  }
}

}  // namespace
