#include "QuickDimensionTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolGetEnv.h"
#include "ZolI2DProperties.h"
#include "ZolISpecObject.h"

/** Places that are no elements of the drawing before they are measured. */
class PlacesTest : public QuickDimensionTest {
protected:
  /** The sketch elements that are not to be printed, apart from the ends of lines: "Point Line Line". */
  std::string GetHelpers() const
  {
    const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
    std::string helpers;
    for (int i = 1; i <= holder->GetChildCount(); ++i) {
      const ZolI2DProperties_var element = holder->GetChild(i);
      ZolString type;
      if (!element || element->GetMode() != ZolI2DProperties::NotPrinted) continue;
      holder->GetChild(i)->GetTypeName(type);
      helpers += (helpers.empty() ? "" : " ") + std::string(type);
    }
    return helpers;
  }
  static bool HasHandle(const char* name) { return GetHandlePlaces().count(name) != 0; }
};

TEST_F(PlacesTest, ACrossingOfProlongedLinesIsMeasured)
{
  SetOption("DrwIntersDetect", 1);
  ZolAnnotationDriver::SetStandardParameter("Dimension.IntersectionPoint.INTPTShowLine", "Yes");
  AddLine({0, 0}, {40, 20});
  AddLine({60, -10}, {60, 10});
  AddLine({100, -50}, {100, 50});
  for (const bool ends : {false, true}) {
    Start();
    Click({60, 30});
    EXPECT_EQ("", GetDimensions());
    Click({100, 0});
    EXPECT_EQ("0: 40", GetDimensions());
    ends ? Click({80, -40}) : ZolEngine::Escape();
    EXPECT_EQ("", GetState());
    EXPECT_EQ(ends ? "0: 40" : "", GetDimensions());
    EXPECT_EQ(ends ? "Point Line Line" : "", GetHelpers());
  }
  Start();
  Click({50, 25});  // on the first helper line
  EXPECT_EQ("0: 40, 2: 22.361", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(PlacesTest, APartOfALineEndsWhereTheUserClicks)
{
  SetOption("DimPartialCurve", 1);
  AddLine({0, 0}, {100, 0});
  for (const bool ends : {false, true}) {
    Start("ZolDrwLengthDistanceDimCmd");
    Click({50, 0});
    EXPECT_EQ("2: 100", GetDimensions());
    Click({30, 5});
    EXPECT_EQ("2: 100", GetDimensions());
    Click({70, -4});
    EXPECT_EQ("2: 40", GetDimensions());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("2: 100", GetDimensions());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ("2: 40", GetDimensions());
    ends ? Click({50, 40}) : ZolEngine::Escape();
    EXPECT_EQ("", GetState());
    EXPECT_EQ(ends ? "2: 40" : "", GetDimensions());
    EXPECT_EQ(ends ? "Point Point" : "", GetHelpers());
  }
}

TEST_F(PlacesTest, APartBeginsAtTheChosenEndOfTheCurve)
{
  ZolOverrideEnv("Zol_TDE_LA", "");
  SetOption("DimPartialCurve", 1);
  AddLine({0, 0}, {100, 0});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({50, 0});
  EXPECT_TRUE(HasHandle("Extremity1Hdl") && HasHandle("Extremity2Hdl"));
  Click({0, 0});
  EXPECT_FALSE(HasHandle("Extremity1Hdl") || HasHandle("Extremity2Hdl"));
  Click({30, 5});
  EXPECT_EQ("2: 30", GetDimensions());
  Click({50, 40});
  EXPECT_EQ("", GetState());
}
