#include <gtest/gtest.h>

#include <limits>

#include "ZolSameValue.h"

namespace {

struct Line {
  ZolMathPoint2D from, to;
  std::array<double, 2> overruns{};
  bool operator==(const Line&) const = default;
};
struct Figure {
  std::vector<Line> lines;
  std::optional<double> angle;
  int color = 0;
  bool operator==(const Figure&) const = default;
};

}  // namespace

TEST(SameValueTest, RoundingErrorsAreNoDifferenceWhereverTheyStand)
{
  const double third = 1000 / 3., sum = 1000 - third - third, difference = 1e-6;
  ASSERT_NE(third, sum);
  const auto make = [](double number, int color = 0) {
    return Figure{{{{0, 1}, {2, number}, {number, 0}}}, number, color};
  };
  EXPECT_TRUE(ZolIsSameValue(make(third), make(sum)));
  EXPECT_FALSE(ZolIsSameValue(make(third), make(third + difference)));
  EXPECT_FALSE(ZolIsSameValue(make(third), make(sum, 1)));
  Figure shorter = make(sum), withoutAngle = make(sum);
  shorter.lines.clear();
  withoutAngle.angle.reset();
  EXPECT_FALSE(ZolIsSameValue(make(third), shorter));
  EXPECT_FALSE(ZolIsSameValue(make(third), withoutAngle));
  const double infinite = std::numeric_limits<double>::infinity();
  EXPECT_TRUE(ZolIsSameValue(infinite, infinite));
  EXPECT_FALSE(ZolIsSameValue(infinite, 0.));
}
