#include "ZolList.h"

// Before any element type is known: interface headers declare such operations, and callers pass the lists on.
class ZolListReader {
public:
  virtual ~ZolListReader() = default;
  virtual int Read(ZolListValZolIInstance_var& handles, ZolListValZolUnicodeString& texts) = 0;
};

#include "ZolTest.h"
#include "ZolUnicodeString.h"

namespace {

class ListTest : public ZolTest {};

TEST_F(ListTest, ListsCountFromOneAndRefuseOtherPositions)
{
  ZolRawCollint list{3, 1, 3, 2, 1};
  EXPECT_EQ(list[1], 3);
  EXPECT_EQ(list[list.Size()], 1);
  EXPECT_EQ(list.Locate(3), 1);
  EXPECT_EQ(list.Locate(3, 2), 3);
  EXPECT_EQ(list.Locate(7), 0);
  EXPECT_EQ(list.RemoveValue(7), 0);

  list.RemoveDuplicates();
  list.Insert(list.Size() + 1, 9);
  list.Insert(1, 8);
  list.Swap(1, 2);
  list.Append(list);
  EXPECT_TRUE(std::ranges::equal(list, std::vector{3, 8, 1, 2, 9, 3, 8, 1, 2, 9}));

  for (int outside : {0, -1, 11}) {
    EXPECT_THROW(list[outside], std::out_of_range);
    EXPECT_THROW(list.RemoveAt(outside), std::out_of_range);
    EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid index") && ZolCheckLog::Expect("", "Invalid index"));
  }
}

TEST_F(ListTest, SortingKeepsTheOrderOfEquals)
{
  ZolListValZolUnicodeString names{"b2", "a1", "b1", "a2"};
  names.Sort(
      [](const ZolUnicodeString* a, const ZolUnicodeString* b) { return int((*a)[0]) - int((*b)[0]); });
  EXPECT_TRUE(std::ranges::equal(names, std::vector<ZolUnicodeString>{"a1", "a2", "b2", "b1"}));
}

}  // namespace
