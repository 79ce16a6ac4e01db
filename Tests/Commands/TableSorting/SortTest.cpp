#include <array>

#include "TableTest.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableSortProcessor.h"
#include "ZolQesTableSortCustomList.h"

/** Sorts tables by criteria. */
class TableSort : public TableTest {
protected:
  typedef ZolQelTableSortCriterion Criterion;

  /** Criteria as "column, order type, merges". */
  static ZolVar<ZolQelTableSortStrategy> MakeStrategy(std::initializer_list<std::array<int, 3>> criteria,
                                                      unsigned int orient = 0,
                                                      ZolQesTableSortCustomList* list = nullptr)
  {
    const auto strategy = ZolTake(new ZolQelTableSortStrategy(orient));
    for (const auto& [line, type, merges] : criteria)
      strategy->AddCriterion(ZolTake(new Criterion(line, type, static_cast<unsigned char>(merges), list)));
    return strategy;
  }
};

TEST_F(TableSort, PutsLinesInOrder)
{
  const auto sizes = ZolTake(new ZolQesTableSortCustomList("Sizes", {"S", "M", "L"}));
  const struct {
    const char* table;
    std::initializer_list<std::array<int, 3>> criteria;
    unsigned int orient;
    ZolRawCollint leftOut;
    const char* sorted;
  } cases[] = {
      {"Name|1/C|2/A|3/B|4/A|5", {{1, 0, 0}}, 0, {1}, "Name|1/A|3/A|5/B|4/C|2"},
      {"Name|1/C|2/A|3/B|4/A|5", {{1, 1, 0}}, 0, {1}, "Name|1/C|2/B|4/A|3/A|5"},
      {"B/ /A/", {{1, 0, 0}}, 0, {}, " /A/B/"},
      {"//B//A", {{1, 1, 0}}, 0, {}, "B/A///"},
      {"b|2/a|2/c|1", {{2, 0, 0}, {1, 0, 0}}, 0, {}, "c|1/a|2/b|2"},
      {"M/XL/S", {{1, 4, 0}}, 0, {}, "S/M/XL"},
      {"M/XL/S", {{1, 5, 0}}, 0, {}, "M/S/XL"},
      {"c|a|b/1|2|3", {{1, 0, 0}}, 1, {}, "a|b|c/2|3|1"},
      {"c/a", {{1, 0, 0}}, 0, {7, 0}, "a/c"},
      {"c/a", {}, 0, {}, "c/a"},
  };
  for (const auto& [cells, criteria, orient, leftOut, sorted] : cases) {
    SCOPED_TRACE(cells);
    const ZolIDrwTable_var table = Create(cells);
    ZolQelTableSortProcessor processor(MakeStrategy(criteria, orient, sizes), table, leftOut);
    ZolUnicodeString message;
    EXPECT_EQ(processor.CheckTables(message), S_OK);
    EXPECT_EQ(processor.Sort(), S_OK);
    EXPECT_EQ(Read(table), sorted);
  }
}

TEST_F(TableSort, SortsSeveralTablesAsOne)
{
  // Rows and columns change the table, and come with their contents.
  for (const unsigned int orient : {0u, 1u}) {
    const ZolIDrwTable_var first = Create(orient ? "f|b/1|2" : "f|1/b|2"),
                           second = Create(orient ? "a/3" : "a|3");
    ZolQelTableSortProcessor processor(MakeStrategy({{1, 0, 0}}, orient), first, {});
    EXPECT_EQ(processor.AddTable(second, {}), S_OK);
    EXPECT_EQ(processor.Sort(), S_OK);
    EXPECT_EQ(Read(first), orient ? "a|b/3|2" : "a|3/b|2");
    EXPECT_EQ(Read(second), orient ? "f/1" : "f|1");
  }
}

TEST_F(TableSort, MergesEqualNeighboursWithinTheRunsOfEarlierCriteria)
{
  const ZolIDrwTable_var table = Create("Y|1/X|2/Y|1/X|2/Y|2");
  ZolQelTableSortProcessor processor(MakeStrategy({{1, 0, 1}, {2, 0, 1}}), table, {});
  EXPECT_EQ(processor.Sort(), S_OK);
  EXPECT_EQ(Read(table), "X|2/X|2/Y|1/Y|1/Y|2");
  EXPECT_EQ(CountMerged(table, 1, 1), 2);
  EXPECT_EQ(CountMerged(table, 3, 1), 3);
  EXPECT_EQ(CountMerged(table, 1, 2), 2);
  EXPECT_EQ(CountMerged(table, 3, 2), 2);
  EXPECT_EQ(CountMerged(table, 5, 2), 0);

  // Values outside the list do not compare: what is equal beyond them is not merged, or a text would go.
  const auto sizes = ZolTake(new ZolQesTableSortCustomList("Sizes", {"S"}));
  const ZolIDrwTable_var odd = Create("p|1/q|1");
  ZolQelTableSortProcessor(MakeStrategy({{1, 4, 1}, {2, 0, 1}}, 0, sizes), odd, {}).Sort();
  EXPECT_EQ(Read(odd), "p|1/q|1");
  EXPECT_EQ(CountMerged(odd, 1, 2), 0);
}

TEST_F(TableSort, OtherProgramsMergeItemsAtOnce)
{
  const ZolIDrwTable_var table = Create("a|b/a|c");
  EXPECT_EQ(ZolIQelSortableTable_var(table)->MergeItems(1, 2, "1"), S_OK);
  EXPECT_EQ(CountMerged(table, 1, 1), 2);
}

TEST_F(TableSort, SplitsMergedCellsAfterAWarning)
{
  const ZolIDrwTable_var table = Create("b|x/c|y/a|z"), narrow = Create("d");
  table->MergeCells(1, 1, 2, 1);
  ZolQelTableSortProcessor processor(MakeStrategy({{1, 0, 0}}), table, {});
  ZolUnicodeString message;
  EXPECT_EQ(processor.CheckTables(message), S_FALSE);
  EXPECT_EQ(processor.Sort(), S_OK);
  EXPECT_EQ(Read(table), "a|z/b|x/b|y");

  message = "";
  EXPECT_EQ(processor.AddTable(narrow, {}), S_OK);
  EXPECT_EQ(processor.CheckTables(message), S_FALSE);
  EXPECT_EQ(message,
            "Table.2 does not match the first table: They differ in the number of rows or columns.\n");
}

TEST_F(TableSort, TheStrategyIsRememberedForItsTypeOfTable)
{
  const auto sizes = ZolTake(new ZolQesTableSortCustomList("Sizes", {"S", "M"}));
  ZolQesTableSortCustomListToolbox::StoreCustomListPreferences("DrwTable", {sizes});
  const auto strategy = MakeStrategy({{2, 0, 1}}, 1);
  strategy->AddCriterion(ZolTake(new Criterion("1", Criterion::CustomListReversed, 0, sizes)));
  EXPECT_EQ(strategy->WriteToPreferences("DrwTable"), S_OK);

  EXPECT_EQ(ZolTake(new ZolQelTableSortStrategy("CoordDimTable"))->GetNbCriteria(), 0);
  const auto read = ZolTake(new ZolQelTableSortStrategy("DrwTable"));
  EXPECT_EQ(read->GetOrientation(), 1u);
  std::string criteria;
  for (int i = 1; i <= read->GetNbCriteria(); ++i) {
    Criterion* criterion = nullptr;
    read->GetCriterion(i, criterion);
    ZolUnicodeString text;
    ZolListValZolUnicodeString parts;
    ZolTake(criterion)->GetEncodedString(text);
    Decode(text, parts);
    for (const ZolUnicodeString& part : parts) criteria += part.ToUtf8() + ",";
  }
  EXPECT_EQ(criteria, "2,0,,Merge,1,5,Sizes,NoMerge,");
}

TEST_F(TableSort, CountsThatPromiseMoreThanIsStoredGiveNothing)
{
  constexpr unsigned int Most = 0xFFFFFFFF;
  for (const auto& [repository, key] :
       {std::pair("TableSortStrategy", "DrwTableNbCriteria"), {"TableSortCustomLists", "Count"}})
    ZolSysPreferenceRepository::GetPreferenceRepository(repository)->WritePreference(key, &Most);
  EXPECT_EQ(ZolTake(new ZolQelTableSortStrategy("DrwTable"))->GetNbCriteria(), 0);
  EXPECT_EQ(ZolQesTableSortCustomListToolbox::GetCustomList("Sizes"), nullptr);
}

TEST(TableColumnNames, CountInLetters)
{
  for (const auto& [index, name] : std::initializer_list<std::pair<int, const char*>>{
           {1, "A"}, {26, "Z"}, {27, "AA"}, {52, "AZ"}, {53, "BA"}, {702, "ZZ"}, {703, "AAA"}}) {
    ZolUnicodeString written;
    int read = 0;
    ZolQelTableEditionService::TableColumnHeaderNameFromIndex(index, written);
    EXPECT_EQ(written, name);
    EXPECT_EQ(ZolQelTableEditionService::TableColumnIndexFromHeaderName(name, read), S_OK);
    EXPECT_EQ(read, index);
  }
  int read = 0;
  EXPECT_EQ(ZolQelTableEditionService::TableColumnIndexFromHeaderName("B-C", read), S_FALSE);
  EXPECT_EQ(read, 2);
  EXPECT_EQ(ZolQelTableEditionService::TableColumnIndexFromHeaderName("ZZZZZZZZZZ", read), S_FALSE);
}
