#include <random>

#include "ZolGapList.h"
#include "ZolTest.h"

TEST(GapListTest, KeepsItsOrderWhereverSomethingComesAndGoes)
{
  std::mt19937 random(1);
  ZolGapList<int> list;
  std::vector<int> expected;
  for (int step = 0; step < 5000; ++step) {
    // It grows, and is nearly emptied again.
    const bool grows = step % 1000 < 600;
    if (expected.empty() || random() % 10 < (grows ? 8 : 1)) {
      const std::size_t place = random() % (expected.size() + 1);
      list.insert(place, step);
      expected.insert(expected.begin() + place, step);
    } else {
      const std::size_t place = random() % expected.size();
      list.erase(place);
      expected.erase(expected.begin() + place);
    }
    ASSERT_EQ(expected, std::vector<int>(list.begin(), list.end()));
  }
}
