// What stands beside a line of a tolerance, as its panel offers it.

#include "TolerancesTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolQelIndicatorItemGroupData.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidDriver.h"

namespace {

class IndicatorsTest : public TolerancesTest {
protected:
  // Permits the given indicator types in the standard. The tests call it before Start, so that the
  // panel finds the types when it opens.
  void Allow(std::initializer_list<const char*> types)
  {
    for (const char* const type : types)
      ZolAnnotationDriver::SetStandardParameter(
          ZolString("Annotation.Tolerance.AuxiliaryFeatureIndicators.") + type, "Yes");
  }

  /** A widget of the row from 1. */
  ZolVidWidget* Find(int row, const char* name)
  {
    // Rows count from 1 but the widgets' names from 0, so row 1 is item 0. The base class has to
    // be named because this overload hides its Find.
    ZolVidWidget* const item =
        TolerancesTest::Find(("ZolQelIndicatorItem" + std::to_string(row - 1)).c_str());
    return item ? ZolVidDriver::Find(item, name) : nullptr;
  }
  /** What the types' combo of the row offers, the chosen one in brackets. */
  std::string GetTypes(int row)
  {
    std::string types;
    auto* const combo = static_cast<ZolVidCtlSimpleCombo*>(Find(row, "TypesCombo"));
    // A missing row gives a null combo, and the result is then an empty string.
    for (int i = 0; combo && i < combo->GetLineCount(); ++i) {
      const std::string label = combo->GetLineLabel(i).ToUtf8();
      types += (i ? ", " : "") + (i == combo->GetSelectedIndex() ? "[" + label + "]" : label);
    }
    return types;
  }
  /** "1 <PARALLEL> A; …" as the drawing has them. */
  std::string GetIndicators()
  {
    std::string found;
    // Reads the first line of the last tolerance, so one must exist. While a tolerance is being
    // created, that is the new one.
    const ZolIAnnIndicatorSet_var set = GetTolerances().back();
    int count = 0;
    set->GetNumberOfIndicators(1, count);
    for (int i = 1; i <= count; ++i) {
      ZolIAnnAdjacentIndicator_var indicator;
      set->GetIndicator(1, i, indicator);
      unsigned int type = 0;
      ZolUnicodeString symbol, datum;
      indicator->GetType(type);
      indicator->GetSymbol(symbol);
      indicator->GetDatum(datum);
      // The blank before the datum is written even if there is none, hence the trailing blanks in
      // the expected texts.
      found += (i > 1 ? "; " : "") + std::to_string(type) + " " + symbol.ToUtf8() + " " + datum.ToUtf8();
    }
    return found;
  }
};

}  // namespace

TEST_F(IndicatorsTest, ARowIsOfferedWhileATypeIsLeft)
{
  Allow({"IntersectionPlane", "OrientationPlane"});
  Start();
  PlaceOnL();
  EXPECT_EQ("[None], Intersection plane, Orientation plane", GetTypes(1));
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "TypesCombo"), 1));
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "SymbolsCombo"), 3));
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "DatumsCombo"), 2));
  EXPECT_EQ("1 <SYMMETRY> B", GetIndicators());
  // The second row appears once the first has a type, and it leaves that type out.
  EXPECT_EQ("[None], Orientation plane", GetTypes(2));

  EXPECT_TRUE(ZolVidDriver::Pick(Find(2, "TypesCombo"), 1));
  EXPECT_EQ("1 <SYMMETRY> B; 2 <PARALLEL> ", GetIndicators());
  EXPECT_FALSE(Find(3, "TypesCombo")) << "no type is left";
  ZolVidDriver::Type(Find(2, "DatumEditor"), "C");
  EXPECT_EQ("1 <SYMMETRY> B; 2 <PARALLEL> C", GetIndicators());

  // Row 1 takes the type that row 2 has, so row 2 goes. The datum B stays, but the symbol falls
  // back to <PARALLEL>, as <SYMMETRY> is not allowed for the new type.
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "TypesCombo"), 2));
  EXPECT_EQ("2 <PARALLEL> B", GetIndicators())
      << "a type stands there once, a symbol only where it is allowed";
  // Without a type the indicator is removed, and both types are on offer again.
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "TypesCombo"), 0));
  EXPECT_EQ("", GetIndicators());
  EXPECT_EQ("[None], Intersection plane, Orientation plane", GetTypes(1));
  EXPECT_FALSE(Find(2, "TypesCombo"));
}

TEST_F(IndicatorsTest, EachTypeComesWithItsLastSymbol)
{
  Allow({"CollectionPlane", "DirectionFeature"});
  Start();
  PlaceOnL();
  ZolVidDriver::Pick(Find(1, "TypesCombo"), 2);
  ZolVidDriver::Pick(Find(1, "SymbolsCombo"), 3);
  // OK makes the symbol the last one of its type, for the next tolerance to use.
  EXPECT_TRUE(Click("OKButton"));
  Start();
  PlaceOnK();
  ZolVidDriver::Pick(Find(1, "TypesCombo"), 1);
  EXPECT_EQ("4 <PARALLEL> ", GetIndicators());
  // The change of type brings <CIRCULARRUNOUT> from the tolerance before, and not the <PARALLEL>
  // just shown for the other type.
  ZolVidDriver::Pick(Find(1, "TypesCombo"), 2);
  EXPECT_EQ("8 <CIRCULARRUNOUT> ", GetIndicators());
  EXPECT_EQ(3, static_cast<ZolVidCtlCustomCombo*>(Find(1, "SymbolsCombo"))->GetSelectedIndex());
  EXPECT_TRUE(Click("OKButton"));
}

TEST_F(IndicatorsTest, ATextBesideTheLineComesAndGoesWithItsCharacters)
{
  Allow({"CollectionPlane"});
  Start();
  PlaceOnL();
  ZolVidWidget* const editor = ZolVidDriver::Find(TolerancesTest::Find("LocalText"), "Editor");
  const ZolIAnnIndicatorSet_var set = GetTolerances().at(0);
  ZolIAnnInlineIndication_var indication;
  // S_FALSE says that the line has no such text, which differs from having an empty one.
  EXPECT_EQ(S_FALSE, set->GetInlineIndication(1, indication));
  ZolVidDriver::Type(editor, "CZ");
  EXPECT_EQ("CZ", ZolQelIndicatorItemGroupData(set, 1).GetLocalTextIndicator());
  // One key for each of the two characters. With the last one the indication itself has to go, and
  // not stay behind empty.
  for (int i = 0; i < 2; ++i) ZolVidDriver::Key(editor, ZolVidKeyBackspace);
  EXPECT_EQ(S_FALSE, set->GetInlineIndication(1, indication));
}
