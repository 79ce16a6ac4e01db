// Tolerances are edited by a double-click, copied from others, and have indicators.

#include "TolerancesTest.h"
#include "ZolAnnIndicatorFactory.h"
#include "ZolAnnotationDriver.h"
#include "ZolEngine.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftGDT.h"
#include "ZolIDrwAnnotation.h"
#include "ZolToleranceTexts.h"
#include "ZolToleranceTokens.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

namespace {

class EditionTest : public TolerancesTest {
protected:
  /** Without leader. */
  ZolIDftGDT_var AddTolerance(const ZolMathPoint2D& at, std::initializer_list<const char*> tokens)
  {
    ZolIDrwLeader_var leader;
    ZolBaseUnknown_var made;
    ZolIDftAnnotationFactory_var(view)->CreateGDT(-2, at.GetX(), at.GetY(), at.GetX(), at.GetY(), leader,
                                                  made);
    const ZolIDftGDT_var tolerance = made;
    int line = 0;
    for (const char* const token : tokens) {
      tolerance->SetCharacteristic(++line, ZolToleranceTokens::GetCode(token));
      ZolWriteToleranceText(tolerance, line, 0, "0.1", {});
    }
    return tolerance;
  }
  /** Where the tolerance is met. */
  static ZolMathPoint2D In(const ZolIDftGDT_var& tolerance)
  {
    return ZolIDrwAnnotation_var(tolerance)->GetPosition() + ZolMathVector2D(1, -1);
  }
};

}  // namespace

TEST_F(EditionTest, ADoubleClickEditsATolerance)
{
  const ZolIDftGDT_var tolerance = AddTolerance({0, 50}, {"<POSITION>", "<PARALLEL>"});
  const ZolUnicodeString last = "9";
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->WritePreference("GeometricalTolerance_ToleranceValue", &last);
  const struct {
    const char *value, *button;
    const char* after;
    double x;
    const char* undo;
  } cases[] = {{"0.3", "CancelButton", "<POSITION> 0.1 | <PARALLEL> 0.1", 0, ""},
               {"0.2", "OKButton", "<POSITION> 0.2 | <PARALLEL> 0.1", 20, "[Move]"},
               {"0.4", nullptr, "<POSITION> 0.4 | <PARALLEL> 0.1", 20, "[Geometrical Tolerance Edition]"}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.value);
    ZolEngine::ClearUndo();
    ZolViewerDriver::DoubleClick(In(tolerance));
    EXPECT_EQ("State3", GetState());
    EXPECT_EQ(2, CountPages());
    EXPECT_EQ(Read(), GetPage(1) + " | " + GetPage(2)) << "nothing remembered comes in";
    Type("ValueEditor", c.value);
    if (c.button) ZolViewerDriver::Drag({4, 36}, {24, 36});
    c.button ? (void)Click(c.button) : ZolViewerDriver::Click(ZolMathPoint2D(-60, -60));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ(c.after, Read());
    EXPECT_POINT(c.x, 50, GetCorner());
    EXPECT_EQ(c.undo, GetUndoTitles());
  }
}

TEST_F(EditionTest, APickedToleranceIsCopied)
{
  const ZolIDftGDT_var picked = AddTolerance({0, 50}, {"<FLATNESS>"});
  const ZolIAnnIndicatorSet_var indicators = picked;
  ZolWriteToleranceText(picked, 0, 0, "2x", {});
  indicators->AddIndicator(1, 1, ZolAnnIndicatorFactory::CreateDirectionFeatureIndicator("<PARALLEL>", "C"));
  Start();
  PlaceOnK();
  const ZolIDftGDT_var made = GetTolerances().at(1);
  Type("ValueEditor", "0.5");
  PickCharacteristic(1, 9);
  PickDatum(0);
  for (const char* const more : {"<PARALLEL>", "<ANGULAR>"}) EXPECT_TRUE(Click(more));
  EXPECT_EQ("<POSITION> 0.5 A | <PARALLEL> | <ANGULAR>", Read(made));

  ZolViewerDriver::Click(In(made));
  EXPECT_EQ(3, CountPages()) << "a copy of itself changes nothing";
  ZolViewerDriver::Click(In(picked));
  EXPECT_EQ("2x / <FLATNESS> 0.1", Read(made));
  EXPECT_EQ(1, CountPages());
  EXPECT_EQ("<FLATNESS> 0.1", GetPage(1));
  int count = 0;
  ZolIAnnIndicatorSet_var(made)->GetNumberOfIndicators(1, count);
  EXPECT_EQ(1, count);
  EXPECT_TRUE(ZolVidDriver::Find(Find("Rows"), "ZolQelIndicatorItem0"));
  EXPECT_TRUE(Click("OKButton"));
  EXPECT_EQ("2x / <FLATNESS> 0.1", Read(made));
}
