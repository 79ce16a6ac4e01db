#include "ZolNumber.h"

#include <gtest/gtest.h>

#include <limits>
#include <optional>
#include <vector>

#include "ZolMath2D.h"

namespace {

struct Line {
  ZolMathPoint2D from, to;
  bool operator==(const Line&) const = default;
};
struct Figure {
  std::vector<Line> lines;
  std::optional<ZolNumber> angle;
  int color = 0;
  bool operator==(const Figure&) const = default;
};

}  // namespace

TEST(NumberTest, RoundingErrorsAreNoDifferenceWhereverTheyStand)
{
  const double third = 1000 / 3., sum = 1000 - third - third, difference = 1e-6;
  ASSERT_NE(third, sum);
  const auto make = [](double number, int color = 0) {
    return Figure{{{{0, 1}, {2, number}}, {{number, 0}, {}}}, number, color};
  };
  EXPECT_EQ(make(third), make(sum));
  EXPECT_NE(make(third), make(third + difference));
  EXPECT_NE(make(third), make(sum, 1));
  const double infinite = std::numeric_limits<double>::infinity();
  EXPECT_TRUE(ZolIsSameNumber(infinite, infinite));
  EXPECT_FALSE(ZolIsSameNumber(infinite, 0));
}
