/*
 * Calls annotation interfaces with arguments that they have to refuse: deleted objects, null
 * pointers, indices out of range, overflowing counts and numbers that are not finite. Each test
 * first makes valid objects, then passes a table of named calls to ExpectRefused, which runs them
 * one after the other against the shared check log. Some tests finally read the objects back, to
 * see that the refused calls left no trace.
 */
#include <cmath>
#include <limits>

#include "AnnotationTest.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftArrow.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftGDT.h"
#include "ZolIDftRough.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDftWelding.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextModelObservable.h"
#include "ZolIDrwTextProperties.h"

/** Every operation answers a failure, reports one failed check and changes nothing. */
class BrokenArguments : public AnnotationTest {
protected:
  // The calls are wrapped in functions so that they run inside the loop, one at a time, and not
  // while the table is being built.
  typedef std::vector<std::pair<const char*, std::function<HRESULT()>>> Calls;
  static void ExpectRefused(const Calls& calls)
  {
    // The log adds up over calls, so it is cleared after each one; otherwise the second call would
    // already find two entries. A count of 0 means that an operation failed silently, and 2 that
    // an inner function complained as well. The name tells which call it was.
    for (const auto& [name, call] : calls) {
      EXPECT_TRUE(FAILED(call())) << name;
      EXPECT_EQ(1, ZolCheckLog::Count()) << name;
      ZolCheckLog::Clear();
    }
  }
  // The handle outlives the deletion of its feature. It is therefore not null, and a mere test for
  // null does not catch it.
  ZolBaseUnknown_var MakeDead()
  {
    const ZolIDrwText_var text = AddText("dead");
    ZolSysDynamicCast<ZolFeatureObject>(text)->Delete();
    return text;
  }

  // Made by the factory of the base class, which is complete before this member is initialized.
  // The text is gone again before a test begins.
  const ZolBaseUnknown_var dead = MakeDead();
  // Receives the results of calls that should give none, and so has to be still empty after them.
  ZolBaseUnknown_var made;
  // Comparisons with it by order are false, so a test such as "x < 0" lets it through.
  static constexpr double NaN = std::numeric_limits<double>::quiet_NaN();
};

TEST_F(BrokenArguments, OfFactories)
{
  ZolIDrwTable_var table;
  const ZolIDftAnnotationFactory_var symbols = view;
  ExpectRefused({
      {"label of a dead detail",
       [&] {
         // A null detail is another matter: OfSymbols makes its label that way. Here it is the
         // deletion that counts.
         return factory->Create2DSymbol(dead, {0, 0}, made);
       }},
      {"arrow from a dead element",
       [&] {
         // The second element is null, as both are for the arrow in OfSymbols, which leaves the
         // dead one as the reason to refuse.
         return factory->CreateArrow({0, 0}, {1, 1}, 0, 0, dead, nullptr, made);
       }},
      {"instance of nothing", [&] { return factory->InstantiateTemplate(0, 0, nullptr, nullptr, made); }},
      {"instance of the dead", [&] { return factory->InstantiateTemplate(0, 0, nullptr, dead, made); }},
      {"table without rows",
       [&] {
         return factory->CreateTable({0, 0}, 0, 1, 10, 10, table);
       }},
      {"flat table",
       [&] {
         return factory->CreateTable({0, 0}, 1, 1, 0, 10, table);
       }},
      {"endless table",
       [&] {
         // 2^20 * 2^20 are 2^40 cells. The product does not fit into 32 bits, where its low part
         // would be 0, so a limit has to be tested before multiplying or in a wider type.
         return factory->CreateTable({0, 0}, 1 << 20, 1 << 20, 10, 10, table);
       }},
      {"welding on a dead element", [&] { return symbols->CreateWelding(0, 0, made, 0, dead, nullptr); }},
      {"balloon nowhere",
       [&] {
         return factory->CreateBalloon({NaN, 0}, {0, 0}, "1", made);
       }},
  });
  EXPECT_FALSE(made || table);
  // The dead text of the fixture does not count either. A factory that fails halfway has to remove
  // what it has already made.
  EXPECT_EQ(0, GetAnnotations().Size());
}

TEST_F(BrokenArguments, OfTexts)
{
  const ZolIDrwText_var text = AddText("Text");
  // The three interfaces below belong to the same text, so a change by one of them would show in
  // the others.
  const ZolIDrwSubString_var part = text;
  const ZolIDrwTextProperties_var properties = text;
  const ZolIDrwTextModelObservable_var observable = text;
  ExpectRefused({
      {"place", [&] { return text->SetPosition(NaN, 0); }},
      {"angle", [&] { return text->SetAngle(INFINITY); }},
      {"font size", [&] { return properties->SetFontSize(-1); }},
      {"symbol", [&] { return properties->SetSymbol("<NONSENSE>"); }},
      {"no link", [&] { return part->InsertLink(nullptr); }},
      {"no parameter", [&] { return part->LinkToParameter(nullptr); }},
      {"no type", [&] { return part->InsertLinkTemplate(nullptr, "Size", 1); }},
      {"no listener", [&] { return observable->AddListener(nullptr); }},
  });
  EXPECT_EQ("Text", text->GetString());
  double size = 0;
  properties->GetFontSize(size);
  // The size a new text has, which the refused -1 must not have replaced.
  EXPECT_EQ(3.5, size);
}

TEST_F(BrokenArguments, OfTables)
{
  ZolIDrwTable_var table;
  factory->CreateTable({0, 0}, 2, 2, 10, 10, table);
  const ZolIDftTableEditor_var editor = table;
  unsigned int alignment = 0;
  // Rows and columns count from 1, so in this table of 2 by 2 both 0 and 3 lie outside. Merging
  // two from index 2 would end at 2 + 2 - 1 = 3. With 0x7FFFFFFF the same sum no longer fits into
  // an int, so the bound has to be compared without adding.
  ExpectRefused({
      {"row 0", [&] { return table->GetCellObject(0, 1, made); }},
      {"row 3", [&] { return table->GetCellObject(3, 1, made); }},
      {"merge too much", [&] { return table->MergeCells(2, 2, 2, 1); }},
      {"merge overflow", [&] { return table->MergeCells(2, 2, 0x7FFFFFFF, 1); }},
      {"alignment outside", [&] { return table->GetCellAlignment(1, 3, alignment); }},
      {"add far below", [&] { return table->AddRow(9); }},
      {"remove outside", [&] { return table->RemoveColumn(-1); }},
      {"height", [&] { return table->SetRowHeight(-5, 1); }},
      {"width", [&] { return table->SetColumnWidth(NaN, 1); }},
      {"count overflow", [&] { return table->SetColumnWidth(5, 2, 0x7FFFFFFF); }},
      {"no margins", [&] { return table->SetMargins(nullptr, nullptr); }},
      {"select outside", [&] { return editor->SelectCells(1, 1, 3, 3); }},
      {"no observer", [&] { return editor->AddSelectionObserver(nullptr); }},
  });
  // Starts at 0, so that a call which fills in nothing does not pass for two rows.
  int rows = 0;
  table->GetNumberOfRows(rows);
  EXPECT_EQ(2, rows);
}

TEST_F(BrokenArguments, OfSymbols)
{
  ZolIDrwLeader_var leader;
  ZolIDftTextRange_var range;
  const ZolIDftAnnotationFactory_var symbols = view;
  ZolBaseUnknown_var gdt, rough, welding, label, arrow;
  // These calls stand outside the table and have to succeed without a failed check, since an entry
  // of theirs would be counted with the first refused call.
  symbols->CreateGDT(-2, 0, 0, 0, 0, leader, gdt);
  symbols->CreateRoughness(0, 0, rough);
  symbols->CreateWelding(0, 0, welding, 0, nullptr, nullptr);
  factory->Create2DSymbol(nullptr, {0, 0}, label);
  factory->CreateArrow({0, 0}, {1, 1}, 0, 0, nullptr, nullptr, arrow);
  // Together with range, only a place for results that the refused calls are not to deliver.
  ZolUnicodeString text;
  ExpectRefused({
      {"line far below", [&] { return ZolIDftGDT_var(gdt)->SetCharacteristic(9, DftGDTSymbol(1)); }},
      {"no such characteristic", [&] { return ZolIDftGDT_var(gdt)->SetCharacteristic(1, DftGDTSymbol(99)); }},
      {"no such line", [&] { return ZolIDftGDT_var(gdt)->RemoveLine(5); }},
      {"value of no line", [&] { return ZolIDftGDT_var(gdt)->AddValue(7, range); }},
      {"no such text", [&] { return ZolIDftRough_var(rough)->GetTextRange(DftRoughnessText(9), range); }},
      {"mode", [&] { return ZolIDftRough_var(rough)->SetMode(8); }},
      {"field", [&] { return ZolIDftWelding_var(welding)->GetText(16, text); }},
      {"side", [&] { return ZolIDftWelding_var(welding)->SetElementarySymbol(3, 1, 1); }},
      {"no content", [&] { return ZolIAnn2DSymbol_var(label)->SetContent(nullptr); }},
      {"dead content", [&] { return ZolIAnn2DSymbol_var(label)->SetContent(dead); }},
      {"foreign master", [&] { return ZolIAnn2DSymbol_var(label)->SetMasterAnnotation(gdt); }},
      {"third end",
       [&] {
         // An arrow has two ends, so 3 names none, however good the point is.
         return ZolIDftArrow_var(arrow)->SetEndPoint(3, {0, 0});
       }},
      {"end on nothing",
       [&] {
         // Null and a deleted element are refused alike; the point and the last argument are the
         // same in both cases.
         return ZolIDftArrow_var(arrow)->AttachEnd(nullptr, {0, 0}, 1);
       }},
      {"end on the dead",
       [&] {
         return ZolIDftArrow_var(arrow)->AttachEnd(dead, {0, 0}, 1);
       }},
      {"leader without place",
       [&] {
         // Local to the call, since the leader that would be returned is of no interest.
         ZolBaseUnknown_var added;
         return ZolIDftElementWithLeader_var(gdt)->AddLeader(1, {NaN, 0}, added, 0);
       }},
  });
}
