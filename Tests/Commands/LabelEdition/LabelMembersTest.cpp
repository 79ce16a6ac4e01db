/*
 * Builds the labels that the tests work on, and reads or changes what is in them. A label is a
 * symbol placed from a detail view, and its annotations are fetched anew on each call, so the
 * results follow deletions and undos.
 */
#include "LabelMembersTest.h"

#include "ZolDrawingDriver.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwTable.h"
#include "ZolTableCells.h"

// Each call creates its own detail, so labels do not share their content. The annotations are
// created in the order text, table, note, which gives them the numbers 1 to 3.
ZolBaseUnknown_var LabelMembersTest::AddLabel(const ZolIView_var& holder, const ZolMathPoint2D& at,
                                              bool isLarge)
{
  const ZolIView_var content = ZolDrawingDriver::AddDetail(nullptr, "Content");
  const ZolIAnnBaseFactory_var factory = content;
  factory->CreateText(0, 0, "Hello");
  if (isLarge) {
    ZolIDrwTable_var table;
    factory->CreateTable({0, -10}, 1, 2, 10, 20, table);
    ZolGetCellText(table, 1, 1)->SetString("A");
    ZolGetCellText(table, 1, 2)->SetString("B");
    factory->CreateText(0, -30, "Note");
  }
  ZolBaseUnknown_var label;
  ZolIAnnBaseFactory_var(holder)->Create2DSymbol(content, at, label);
  return label;
}

// Numbers start at 1 and must exist in the label. They shift when an earlier annotation is
// deleted.
ZolBaseUnknown_var LabelMembersTest::GetMember(const ZolBaseUnknown_var& label, int number)
{
  ZolListValZolBaseUnknown_var members;
  ZolIAnnAnnotationSet_var(label)->GetAnnotations(members);
  return members[number];
}

std::string LabelMembersTest::Read(const ZolBaseUnknown_var& label)
{
  std::string read;
  ZolListValZolBaseUnknown_var members;
  ZolIAnnAnnotationSet_var(label)->GetAnnotations(members);
  for (const ZolBaseUnknown_var& member : members) {
    if (!read.empty()) read += " ";
    // Empty for a member that is not a table, which is then read as a text. A large label gives
    // "Hello [A|B] Note".
    const ZolIDrwTable_var table = member;
    read += table ? "[" + ZolGetCellText(table, 1, 1)->GetString().ToUtf8() + "|" +
                        ZolGetCellText(table, 1, 2)->GetString().ToUtf8() + "]"
                  : ZolIDrwText_var(member)->GetString().ToUtf8();
  }
  return read;
}

void LabelMembersTest::SetLegend(const ZolBaseUnknown_var& label, const char* legend)
{
  ZolIAnnLegendTableItem_var(label)->SetLegend(legend);
}

std::string LabelMembersTest::GetLegend(const ZolBaseUnknown_var& label)
{
  ZolUnicodeString legend;
  ZolIAnnLegendTableItem_var(label)->GetLegend(legend);
  return legend.ToUtf8();
}
