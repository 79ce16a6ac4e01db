/*
 * Clicks through dimension commands and compares the text of the dimensions, in which the value
 * follows the colon, with expected values. Each test draws its geometry in the view of the
 * fixture, starts a command, picks elements by coordinates and checks dimensions, prompt or state.
 * Loops over cases end each round with Escape or Undo, so that the next one starts on the same
 * drawing. Further down, a command derived from the adapter class replaces hooks of the command,
 * its selection engine and an agent. These report through static members that its tests share, so
 * the text has to be cleared at the right moment.
 */
#include "QuickDimensionTest.h"
#include "ZolAgentSet.h"
#include "ZolDimPartialCurveAgentExt.h"
#include "ZolDrwQuickDimCmdAdapter.h"
#include "ZolDrwQuickDimSelectionEngineAdapter.h"
#include "ZolEngine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolISpecObject.h"
#include "ZolNeighboursDriver.h"
#include "ZolPropertiesToolbar.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolViewerDriver.h"

/** What can be measured, and what the command asks for. */
class MeasuredElementsTest : public QuickDimensionTest {};

TEST_F(MeasuredElementsTest, CenterLinesAreMeasuredToTheCentreAndAxisLinesToTheAxis)
{
  const double center[2] = {100, 0};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  const ZolBaseUnknown_var top = AddLine({0, 20}, {50, 20}), bottom = AddLine({0, -20}, {50, -20});
  AddLine({0, 60}, {50, 60});
  AddLine({0, -50}, {0, -100});
  const ZolIDrwDressUpFactory_var factory = view;
  ZolTake(factory->CreateCenterLine(circle, nullptr));
  // The axis line lies midway between y = 20 and y = -20, hence at y = 0: 60 from the edge and 10
  // from the point.
  ZolTake(factory->CreateAxisLine(top, bottom));
  // The pick at (105, 0) hits the centre line five units beside the centre. The expected 100 from
  // the side at x = 0 shows that the centre counts, not the picked place. From (-30, 10) the
  // centre is sqrt(130² + 10²) = 130.384 away.
  const Point cross(105, 0), axis(25, 0), edge(25, 60), side(0, -75), point(-30, 10);
  AddPoint(point);
  struct {
    Point first, second;
    const char* dimension;
  } const cases[] = {{side, cross, "0: 100"}, {cross, side, "0: 100"},     {edge, cross, "0: 60"},
                     {edge, axis, "0: 60"},   {axis, edge, "0: 60"},       {point, axis, "0: 10"},
                     {axis, point, "0: 10"},  {point, cross, "0: 130.384"}};
  for (const auto& [first, second, dimension] : cases) {
    Start();
    Click(first);
    Click(second);
    EXPECT_EQ(dimension, GetDimensions());
    EXPECT_EQ("CreateDim", GetState());
    ZolEngine::Escape();
  }
}

TEST_F(MeasuredElementsTest, ALineIsMeasuredAtRightAnglesWhereverTheMouseIs)
{
  // As seen along the edges of a part that is turned by 30°
  const auto place = [](double along, double across) {
    // Cosine and sine of 30°. Places are given along and across the edge and turned about the
    // origin, so distances stay as they are in the unturned part.
    const double x = std::sqrt(0.75), y = 0.5;
    return Point(x * along - y * across, y * along + x * across);
  };
  AddLine(place(0, 0), place(100, 0));
  AddLine(place(10, 30), place(80, 30));
  AddPoint(place(50, 50));
  AddCircle(place(50, -40), 5);
  const Point edge = place(40, 0), otherEdge = place(40, 30), point = place(50, 50), hole = place(55, -40);
  const struct {
    Point first, second;
    const char* dimension;
  } cases[] = {
      {edge, otherEdge, "0: 30"}, {edge, point, "0: 50"}, {point, edge, "0: 50"}, {hole, edge, "0: 40"}};
  for (const auto& [first, second, dimension] : cases) {
    Start("ZolDrwLengthDistanceDimCmd");
    Click(first);
    Click(second);
    // The mouse goes beyond the ends of the edges, between them and far off to other sides. None
    // of these places may turn the dimension to horizontal or vertical, so the value has to stay
    // the same.
    for (const Point& mouse : {place(150, 15), place(40, 15), Point(0, 150), Point(150, -100)}) {
      Move(mouse);
      EXPECT_EQ(dimension, GetDimensions());
    }
    ZolEngine::Escape();
  }
  // Horizontally from one end to the other
  Start("ZolDrwLengthDistanceDimCmd");
  Choose("ForceHorizontal");
  // The pick lies one unit from the start of the edge and takes that end, (0, 0). The point is at
  // x = 50 * 0.866 - 50 * 0.5 = 18.301, which is the horizontal distance.
  Click(place(1, 0));
  Click(point);
  EXPECT_EQ("0: 18.301", GetDimensions());
  ZolEngine::Escape();

  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  // A chain measures from each pick to the next: 30 from edge to edge, then 50 - 30 = 20 to the
  // point.
  for (const Point& pick : {edge, otherEdge, point}) Click(pick);
  EXPECT_EQ("[0: 30, 0: 20]", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(MeasuredElementsTest, FromItsAxisACylinderIsMeasuredAsAWhole)
{
  // The edges lie 33 to either side of the axis. From axis to edge is thus the radius, and a
  // diameter taken from the same two picks has to be doubled to 66.
  const ZolBaseUnknown_var top = AddLine({0, 33}, {80, 33}), bottom = AddLine({0, -33}, {80, -33});
  ASSERT_TRUE(ZolTake(ZolIDrwDressUpFactory_var(view)->CreateAxisLine(top, bottom)));
  const Point axis(20, 0), edge(20, 33), other(20, -33);
  const struct {
    const char* command;
    Point first, second;
    const char* dimension;
  } cases[] = {{"ZolDrwDiameterDimCmd", axis, edge, "11: 66"},
               {"ZolDrwDiameterDimCmd", edge, axis, "11: 66"},
               {"ZolDrwRadiusDimCmd", axis, edge, "7: 33"},
               {"ZolDrwDiameterDimCmd", edge, other, "11: 66"},
               {"ZolDrwRadiusDimCmd", edge, other, "7: 33"}};
  for (const auto& [command, first, second, dimension] : cases) {
    Start(command);
    Click(first);
    Click(second);
    EXPECT_EQ(dimension, GetDimensions()) << command;
    // The click in free space creates the dimension. The update then computes it anew from its
    // elements, which must give the same value as the preview did.
    Click({120, 10});
    ZolISpecObject_var(GetNewest())->Update();
    EXPECT_EQ(dimension, GetDimensions()) << command;
    // Takes the created dimension away, as the next case would otherwise find it in the list.
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(MeasuredElementsTest, ALeaderThatPointsToAnEdgeLeavesItToThePick)
{
  AddLine({0, 0}, {50, 0});
  // The leader ends exactly where the edge is picked below, so both lie under the cursor. The
  // length of 50 shows that the edge is taken.
  AddLeader(AddText(60, 40), {25, 0});
  for (const char* command : {"ZolDrwQuickDimCmd", "ZolDrwLengthDistanceDimCmd"}) {
    Start(command);
    Click({25, 0});
    EXPECT_EQ("2: 50", GetDimensions());
    ZolEngine::Escape();
  }
}

TEST_F(MeasuredElementsTest, ACircleIsMeasuredAlsoWhereItsCenterLinesCrossIt)
{
  const double center[2] = {0, 0};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  ZolTake(ZolIDrwDressUpFactory_var(view)->CreateCenterLine(circle, nullptr));
  for (const auto& [command, dimension] :
       {std::pair("ZolDrwDiameterDimCmd", "9: 20"), std::pair("ZolDrwRadiusDimCmd", "5: 10")}) {
    Start(command);
    Click({10, 0});
    EXPECT_EQ(dimension, GetDimensions());
    ZolEngine::Escape();
  }
}

TEST_F(MeasuredElementsTest, ACircleIsMeasuredAtItsCentreOrAtThePickedSide)
{
  AddCircle({0, 0}, 20);
  AddLine({-50, 50}, {50, 50});
  AddPoint({60, 0});
  // Setting 0 measures to the centre, 50 below the line. Setting 1 measures to the side on which
  // the circle was picked: (12, 16) takes the top, 50 - 20 = 30, (12, -16) the bottom, 50 + 20 =
  // 70, and (-12, 16) the left side, 60 + 20 = 80 from the point.
  const struct {
    int setting;
    Point onCircle, other;
    const char* dimension;
  } cases[] = {{0, {12, 16}, {40, 50}, "0: 50"},
               {1, {12, 16}, {40, 50}, "0: 30"},
               {1, {12, -16}, {40, 50}, "0: 70"},
               {1, {-12, 16}, {60, 0}, "0: 80"}};
  for (const auto& [setting, onCircle, other, dimension] : cases)
    for (const bool isCircleFirst : {true, false}) {
      SetOption("DimCircle", setting);
      Start();
      // The side follows from the pick on the circle, so both orders of picking have to give the
      // same value.
      Click(isCircleFirst ? onCircle : other);
      Click(isCircleFirst ? other : onCircle);
      EXPECT_EQ(dimension, GetDimensions()) << testing::PrintToString(onCircle);
      ZolEngine::Escape();
    }
}

TEST_F(MeasuredElementsTest, WhereOneLineGivesNothingThePromptAsksForTheOther)
{
  AddLine({0, 0}, {50, 0});
  AddLine({0, 30}, {50, 30});
  AddLine({60, 0}, {60, 50});
  const Point edge(25, 30), side(60, 25);
  // The prompt is expected after the line at y = 0 alone, which gives no diameter, radius or
  // angle; the second pick completes the dimension.
  const struct {
    const char* command;
    Point second;
    const char* prompt;
  } cases[] = {{"ZolDrwDiameterDimCmd", edge, "Select the opposite edge of the cylinder"},
               {"ZolDrwRadiusDimCmd", edge, "Select the opposite edge of the cylinder"},
               {"ZolDrwAngleDimCmd", side, "Select the other line of the angle"}};
  for (const auto& [command, second, prompt] : cases) {
    Start(command);
    Click({25, 0});
    EXPECT_EQ(prompt, ZolEngine::GetPrompt().ToUtf8());
    // Kept from before the second pick, as the undo has to bring back the style types of the
    // toolbar along with the prompt.
    const ZolListValZolUnicodeString styles = ZolPropertiesToolbar::Find()->GetStyleTypes();
    Click(second);
    // Searched without its first letter, which may be a capital or not, depending on where the
    // words stand in the prompt.
    EXPECT_NE(std::string::npos, ZolEngine::GetPrompt().ToUtf8().find("lick where the dimension belongs"));
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(prompt, ZolEngine::GetPrompt().ToUtf8());
    EXPECT_EQ(styles, ZolPropertiesToolbar::Find()->GetStyleTypes());
    ZolEngine::Escape();
  }
}

/** Notes which of its hooks are called. */
class HookedDimCmd : public ZolDrwLengthDistanceDimCmdAdapter {
public:
  HookedDimCmd() : ZolDrwLengthDistanceDimCmdAdapter(nullptr) {}
  // One text for all commands of this class. The hooks only append to it, so a test empties it
  // before the steps it wants to check.
  static inline std::string calls;
  static inline ZolDialogAgent* further = nullptr;  // of the engine that runs
  // Set when the agent for parts of curves is created, so that a test can look up what is drawn
  // for it.
  static inline ZolDimPartialCurveAgentExt* partAgent = nullptr;

protected:
  class Engine : public ZolDrwQuickDimSelectionEngineAdapter {
  public:
    Engine(ZolCommand* father, const ZolString& name, unsigned style)
        : ZolDrwQuickDimSelectionEngineAdapter(father, name, style)
    {}

  protected:
    ZolQelDimPathElementAgent* CreatePathElementAgent(const ZolString& name) override
    {
      return new ZolQelDimPathElementAgent(name, 0, nullptr, PicksOne);
    }
    // Returning 0 holds the warning back even where the settings ask for it, so a picked element
    // is measured at once.
    unsigned char Condition_WarningDlgBox(void*) override { return 0; }
    /** Two elements are asked for. */
    unsigned char IndicationCond(void* data) override
    {
      // With fewer than two elements a click in free space places nothing. From two on, the
      // condition of the adapter decides.
      return GetNbSelection() > 1 && ZolDrwQuickDimSelectionEngineAdapter::IndicationCond(data);
    }
    void AddSupplementaryAgentsAndTransitions(ZolAgentSet* agents, ZolDialogState* state) override
    {
      // The engine holds the agent in _further. The static pointer merely lends it to the tests
      // and is overwritten by the next engine.
      _further = further = new ZolDialogAgent("Further", NoUndoStep);
      agents->AddAgent(further);
      // The transition leads back to the same state, so the agent is heard without the work moving
      // on.
      AddTransition(state, state, IsOutputSetCondition(further), Action(&Engine::HearFurther));
    }

  private:
    // The comma operator appends the text first and then returns 1.
    unsigned char HearFurther(void*) { return calls += "further; ", 1; }
    ZolOwned<ZolDialogAgent> _further;
  };
  ZolQuickDimSelectionEngineExt* CreateSelectionEngine(ZolCommand* father, const ZolString& name,
                                                       unsigned style) override
  {
    return new Engine(father, name, style);
  }
  ZolDimPartialCurveAgentExt* CreatePartialCurveAgent(const ZolString& name) override
  {
    /** Takes places alone, no points of the drawing. */
    class Agent : public ZolDimPartialCurveAgentExt {
    public:
      explicit Agent(const ZolString& name) : ZolDimPartialCurveAgentExt(name) {}

    protected:
      HRESULT IsSelectionValid(ZolPathElement*, bool&, ZolMathPoint2D&) override { return S_OK; }
      HRESULT RetrieveViewOfSelection(ZolPathElement*, ZolIView_var&) override { return E_FAIL; }
    };
    return partAgent = new Agent(name);
  }
  ZolQelSettingsLocation GetSettingsLocation() override { return ZolQelSettingsDrafting; }

  // Begins an entry. The two Align hooks append to it and SelectionProcessed closes it with a
  // semicolon, so the text shows the order of the calls.
  void FillBodyList() override { calls += "selected " + std::to_string(GetNbSelection()); }
  HRESULT SelectionProcessed() override { return calls += "; ", S_OK; }
  void AlignOldCumulatedDimension(ZolDrwDimMode,
                                  const std::vector<ZolIDrwDimDimension_var>& dimensions) override
  {
    calls += ", cumulated " + std::to_string(dimensions.size());
  }
  void AlignOldStackedDimension(ZolDrwDimMode,
                                const std::vector<ZolIDrwDimDimension_var>& dimensions) override
  {
    calls += ", stacked " + std::to_string(dimensions.size());
  }
};

TEST_F(MeasuredElementsTest, ACommandOfTheHostHearsOfEachStep)
{
  for (const double x : {0, 30, 70}) AddLine({x, -50}, {x, -10});
  {
    const ZolEngine::Turn turn;
    new HookedDimCmd;
  }
  HookedDimCmd::calls.clear();
  for (const double x : {0, 30, 70}) Click({x, -30});
  // The first line gives one dimension, its length. The second turns this into one distance and
  // the third adds another, so the counts go 1, 1, 2.
  EXPECT_EQ(
      "selected 1, cumulated 1, stacked 1; selected 2, cumulated 1, stacked 1; selected 3, cumulated 2, "
      "stacked 2; ",
      HookedDimCmd::calls);
  Move({35, 40});
  // A mouse move aligns the cumulated dimensions again without a new selection, so its entry has
  // no "selected" part and starts with the comma.
  EXPECT_TRUE(HookedDimCmd::calls.ends_with("; , cumulated 2")) << HookedDimCmd::calls;
  ZolEngine::Escape();
}

TEST_F(MeasuredElementsTest, AnEngineOfTheHostSaysWhenTheUserIsWarnedAndWhatEndsTheWork)
{
  for (const double x : {0, 30}) AddLine({x, -50}, {x, -10});
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  {
    const ZolEngine::Turn turn;
    new HookedDimCmd;
  }
  const Point free(15, 40);
  Click({0, -30});
  EXPECT_EQ("2: 40", GetDimensions());
  // One element is not enough for IndicationCond, so this click must leave the command running.
  Click(free);
  EXPECT_EQ("CreateDim", GetState());
  HookedDimCmd::calls.clear();
  {
    const ZolEngine::Turn turn;
    // Accepted within a turn, which ends before the text is compared, so that the engine has run
    // its transition by then.
    HookedDimCmd::further->Accept();
  }
  EXPECT_EQ("further; ", HookedDimCmd::calls);
  Click({30, -30});
  // With the second line selected, the same click now places the distance of 30 and ends the
  // command.
  Click(free);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("0: 30", GetDimensions());
}

TEST_F(MeasuredElementsTest, WhereAPartEndsIsMarkedAlsoForAnAgentOfTheHost)
{
  SetOption("DimPartialCurve", 1);
  AddLine({0, 0}, {100, 0});
  {
    const ZolEngine::Turn turn;
    new HookedDimCmd;
  }
  Click({50, 0});
  Move({30, 5});
  // By two symbols, and a line that leads to the curve
  EXPECT_EQ(3u, ZolViewerDriver::RecordsOf(HookedDimCmd::partAgent).size());
  ZolEngine::Escape();
}
