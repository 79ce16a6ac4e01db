/*
 * Tests that tolerances, roughness and welding symbols, styled texts and labels keep what they are
 * given. Symbols are made by the factory that the fixture gets from its view, texts and labels
 * through the base class. A test then asks the new object for further interfaces and reads its
 * lines, texts or members back by number. Where several edits share a turn, one undo must take
 * them back together.
 */
#include "AnnotationTest.h"
#include "ZolAnnIndicatorFactory.h"
#include "ZolAnnotationDriver.h"
#include "ZolAnnotationObject.h"
#include "ZolEngine.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftGDT.h"
#include "ZolIDftRough.h"
#include "ZolIDftTextRange.h"
#include "ZolIDftWelding.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwTextProperties.h"
#include "ZolWeldingObject.h"

class Symbol : public AnnotationTest {
protected:
  // The base class is constructed first, so its view is ready to be asked for this interface.
  const ZolIDftAnnotationFactory_var symbols = view;
};

TEST_F(Symbol, TolerancesHaveLinesOfTexts)
{
  ZolIDrwLeader_var leader;
  ZolBaseUnknown_var object;
  ASSERT_EQ(S_OK, symbols->CreateGDT(-1, 0, 0, 20, 20, leader, object));
  EXPECT_TRUE(leader);
  const ZolIDftGDT_var gdt = object;
  ZolIDftTextRange_var range;
  EXPECT_EQ(S_OK, gdt->GetTextRange(0, 1, range));  // the free texts are always there
  // The variable held the free texts just before. A failed call must empty it, so that nobody goes
  // on with the range of another place.
  EXPECT_TRUE(FAILED(gdt->GetTextRange(1, 2, range)));
  EXPECT_FALSE(range);

  gdt->SetCharacteristic(1, DftGDTSymbol(3));
  gdt->SetCharacteristic(2, DftGDTSymbol(4));
  // The range of the new value comes back in the argument and is then edited in place. Text may be
  // changed once Open has been called; before that the editor refuses and leaves an entry in the
  // log.
  gdt->AddValue(2, range);
  const ZolIDftTextRangeEditor_var editor = range;
  EXPECT_TRUE(FAILED(editor->SetText("0.1")));  // not open yet
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  editor->Open();
  editor->AppendSymbol("<DIAMETER>");
  editor->AppendText("0.1");
  editor->Close();
  ZolUnicodeString text;
  editor->GetText(text);
  EXPECT_EQ("\u23000.1", text);
  for (const int index : {1, 2}) gdt->AddReference(2, index, range);

  // The number of lines serves at once as the number of the line whose references are counted, so
  // the second value tells of the last line.
  const auto count = [&] {
    int lines = 0, references = 0;
    gdt->GetNumberOfLines(lines);
    gdt->GetNumberOfReferences(lines, references);
    return std::pair(lines, references);
  };
  EXPECT_EQ(std::pair(2, 2), count());
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    gdt->RemoveLine(1);
    gdt->SetFormCharacteristic(1, 1);
  }
  EXPECT_EQ(std::pair(1, 0), count());
  DftGDTSymbol code;
  gdt->GetCharacteristic(1, code);
  EXPECT_EQ(4, code);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(std::pair(2, 2), count());
}

TEST_F(Symbol, IndicatorsStandBesideTheirLine)
{
  ZolIDrwLeader_var leader;
  ZolBaseUnknown_var object;
  symbols->CreateGDT(-2, 0, 0, 0, 0, leader, object);
  const ZolIDftGDT_var gdt = object;
  gdt->SetCharacteristic(2, DftGDTSymbol(4));
  const ZolIAnnIndicatorSet_var set = object;
  typedef ZolAnnIndicatorFactory Make;
  set->AddIndicator(2, 1, Make::CreateOrientationPlaneIndicator("<PARALLEL>", "B"));
  set->AddIndicator(2, 1, Make::CreateIntersectionPlaneIndicator("<ANGULAR>", "A"));
  set->AddIndicator(1, 1, Make::CreateDirectionFeatureIndicator("<PARALLEL>", "C"));
  set->SetInlineIndication(2, Make::CreateInlineIndication());
  const auto read = [&](int line) {
    std::string datums;
    ZolIAnnAdjacentIndicator_var indicator;
    // The loop ends at the first number for which the call returns anything but S_OK, so it relies
    // on that for a number past the last indicator.
    for (int i = 1; set->GetIndicator(line, i, indicator) == S_OK; ++i) {
      ZolUnicodeString datum;
      indicator->GetDatum(datum);
      datums += datum.ToUtf8();
    }
    return datums;
  };
  EXPECT_EQ("C", read(1));
  EXPECT_EQ("AB", read(2));
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    gdt->RemoveLine(1);
  }
  EXPECT_EQ("AB", read(1));
  ZolIAnnInlineIndication_var text;
  EXPECT_EQ(S_OK, set->GetInlineIndication(1, text));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("C", read(1));
}

TEST_F(Symbol, RoughnessAndWeldingKeepWhatTheyAreGiven)
{
  ZolBaseUnknown_var object;
  symbols->CreateRoughness(5, 5, object);
  ZolIDftTextRange_var range;
  for (int number = 1; number <= 8; ++number)
    EXPECT_EQ(S_OK, ZolIDftRough_var(object)->GetTextRange(DftRoughnessText(number), range));

  ASSERT_EQ(S_OK, symbols->CreateWelding(0, 0, object, 0, nullptr, nullptr));
  const ZolIDftWelding_var welding = object;
  ZolUnicodeString name;
  EXPECT_EQ(S_OK, welding->GetElementarySymbol(1, 1, name));
  EXPECT_EQ("NoWelding", name);
  for (int i = 0; i < WeldSymbolListSize; ++i) {
    // Symbols are set by name and read by code, so both forms must agree for each entry of the
    // list. The variable is new in each round, so that a read that writes nothing cannot pass with
    // the code of the round before.
    int code = -1;
    EXPECT_EQ(S_OK, welding->SetElementarySymbol(2, 1, WeldSymbolList[i].name));
    EXPECT_EQ(S_OK, welding->GetElementarySymbol(2, 1, code));
    EXPECT_EQ(WeldSymbolList[i].code, code);
  }
  ZolAnnotationDriver::SetWeldingItemUnused(object, ZolWeldingObject::Tail);
  int tail = 7;
  // An unused tail gives this value and leaves the argument alone. As an HRESULT it counts as a
  // success, so a caller who tests just for failure would go on with whatever the variable held,
  // here 7.
  EXPECT_EQ(0x40201, welding->GetTail(tail));
  EXPECT_EQ(7, tail);
}

TEST_F(Symbol, NewAnnotationsTakeTheCurrentStyle)
{
  // The style is set first because the text takes it over when it is made.
  ZolAnnotationDriver::SetStyleParameter("Text", "Font.Size", 7);
  ZolAnnotationDriver::SetStyleParameter("Text", "AnchorPoint", "Bottom left");
  const ZolIDrwTextProperties_var text = AddText("Styled");
  double size = 0;
  text->GetFontSize(size);
  EXPECT_EQ(7, size);
  ZolDrwAnchorPoint anchor;
  text->GetAnchorPoint(anchor);
  EXPECT_EQ(ZolDrwAnchorBottomLeft, anchor);
  ZolBaseUnknown_var balloon;
  factory->CreateBalloon({0, 0}, {10, 10}, "1", balloon);
  int frame = 0;
  ZolIDrwTextProperties_var(balloon)->GetFrameType(frame);
  EXPECT_EQ(3, frame);
}

TEST_F(Symbol, LabelsKeepTheirContentTogether)
{
  const auto detail = ZolTake(new ZolViewObject("DrwDetail", ZolViewObject::Front));
  const ZolIAnnBaseFactory_var members = detail;
  members->CreateText(100, 100, "Long text");
  members->CreateText(100, 90, "B");
  ZolBaseUnknown_var object;
  factory->Create2DSymbol(detail, {10, 20}, object);
  auto* const label = ZolSysDynamicCast<ZolAnnotationObject>(object);
  ZolListValZolBaseUnknown_var copies;
  ZolIAnnAnnotationSet_var(object)->GetAnnotations(copies);
  ASSERT_EQ(2, copies.Size());
  // At(0, 1) is the top left corner. The content reaches from 100 down to the foot of the second
  // text at 90 - 3.5 = 86.5, which makes the height 13.5.
  EXPECT_EQ(ZolMathPoint2D(10, 20), label->GetBox().At(0, 1));
  EXPECT_DOUBLE_EQ(13.5, label->GetBox().height.Norm());

  const ZolIAnn2DSymbol_var symbol = object;
  EXPECT_EQ(E_FAIL, symbol->SetContent(label));  // it would hold itself
  symbol->SetMasterAnnotation(copies[2]);
  EXPECT_TRUE(ZolTake(symbol->GetMasterAnnotation()) == copies[2]);

  // While it is edited, a member that grows moves nothing else, and neither does an undo afterwards.
  const ZolIDrwText_var first = copies[1];
  const ZolIDrwTextProperties_var properties = object;
  symbol->StartEdition();
  // This anchor does not outlast the edition: after EndEdition it is the top left again.
  properties->SetAnchorPoint(ZolDrwAnchorMiddleCenter);
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    first->Translate(-5, 5);
  }
  symbol->EndEdition();
  ZolDrwAnchorPoint anchor;
  properties->GetAnchorPoint(anchor);
  EXPECT_EQ(ZolDrwAnchorTopLeft, anchor);
  double x = 0, y = 0;
  label->GetPosition(x, y);
  // The first text went from (10, 20) to (5, 25). It is the leftmost and the highest member, so
  // the corner of the label is now there.
  EXPECT_EQ(ZolMathPoint2D(5, 25), ZolMathPoint2D(x, y));
  ZolEngine::Undo();
  EXPECT_EQ(ZolMathPoint2D(10, 20), label->GetBox().At(0, 1));
  ZolEngine::Redo();
  label->GetPosition(x, y);
  EXPECT_EQ(ZolMathPoint2D(5, 25), ZolMathPoint2D(x, y));
  // Outside an edition the label holds its place even when its leftmost member is moved.
  first->Translate(-5, 0);
  label->GetPosition(x, y);
  EXPECT_EQ(ZolMathPoint2D(5, 25), ZolMathPoint2D(x, y));

  // This copy was made the master above, so the label must no longer return it.
  ZolSysDynamicCast<ZolFeatureObject>(copies[2])->Delete();
  EXPECT_FALSE(ZolTake(symbol->GetMasterAnnotation()));
}
