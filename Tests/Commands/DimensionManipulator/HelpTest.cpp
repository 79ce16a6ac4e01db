/*
 * Moves the cursor over the handles and the value of a dimension and reads the short help that
 * appears. The help for a tolerance is made from parameters that the test sets itself, and is
 * written in the unit and the precision of the value.
 */
#include "DimFace.h"
#include "DimensionInCommandTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolAnnotationDriver.h"
#include "ZolIDrwDimToleranceAlphaNum.h"
#include "ZolIDrwDimValue.h"
#include "ZolISpecObject.h"

typedef DimensionManipulatorTest DimensionHelp;

TEST_F(DimensionHelp, TellsWhatHandlesDo)
{
  Click({10, 20});
  ZolViewerDriver::MoveTo(*ZolViewerDriver::ReachHandle("DimMoveValueHandle"));
  EXPECT_EQ("Moves the value along its dimension line", ZolViewerDriver::ShortHelp());
  ZolViewerDriver::MoveTo(*ZolViewerDriver::ReachHandle("DimMoveDimLineHandle"));
  EXPECT_EQ("Moves the dimension line", ZolViewerDriver::ShortHelp());
  ZolViewerDriver::MoveTo(ToSheet({10, 20}));
  EXPECT_EQ("", ZolViewerDriver::ShortHelp());
}

// The cursor goes to the same place twice and only the style changes in between, so the help has
// to disappear because of the style.
TEST_F(DimensionInCommandTest, HelpFollowsTheStyle)
{
  Build(Style);
  const Point value = *ZolViewerDriver::ReachHandle("DimMoveValueHandle");
  for (const bool isOffered : {true, false}) {
    if (!isOffered) agent->SetStyle(ZolDimAgentExt::Grabs);
    ZolViewerDriver::MoveTo(value);
    EXPECT_EQ(isOffered, !ZolViewerDriver::ShortHelp().IsEmpty());
  }
}

TEST_F(DimensionHelp, TellsTheDeviationsOfATolerance)
{
  ZolIDrwDimValue_var value;
  DimFace_var face;
  DimFormat_var format;
  dimension->GetValue(value);
  value->GetFace(1, face);
  face->GetFormat(1, format);
  for (const char* handle : {"MoveValueMod", "MoveDimLineMod"})
    SetOption(handle, 0);  // they would lie over it
  const ZolISpecObject_var feature = dimension;
  feature->SetComponent("DimFakeComponent", ZolISpecObject_var(AddLine(view, {0, 90}, {9, 90})));
  ZolAnnotationDriver::SetStandardParameter("Tolerance.H7.First", "0.0254");
  ZolAnnotationDriver::SetStandardParameter("Tolerance.H7.Second", "0");
  // The 0.0254 is rounded to the figure: 0.03 at 0.01, and 0 at 0.5. In inches it is 0.0254 / 25.4
  // = 0.001. It makes no difference whether H7 is the upper or the lower text. No parameter is set
  // for x9, hence the n/a, and without texts there is no help.
  const struct {
    const char *label, *upper, *lower;
    double figure;
    const char* help;
  } cases[] = {{"mm", "H7", "", 0.01, "H7 : 0.03 mm / 0.00 mm"},
               {"inch", "", "H7", 0.001, "H7 : 0.001 inch / 0.000 inch"},
               {"mm", "H7", "x9", 0.5, "H7 : 0 mm / 0 mm\nx9 : n/a"},
               {"mm", "", "", 0.01, ""}};
  for (const auto& [label, upper, lower, figure, help] : cases) {
    format->SetLabel(label);
    format->SetNumbers(figure, 1);
    ZolIDrwDimToleranceAlphaNum_var(format)->SetTexts(upper, lower);
    Click({10, 20});
    ZolViewerDriver::MoveTo(ToSheet(ZolAnnotationCorners(dimension).At(0.5, 0.5)));
    EXPECT_EQ(ZolUnicodeString(help), ZolViewerDriver::ShortHelp());
    Click({-190, -170});
  }
}
