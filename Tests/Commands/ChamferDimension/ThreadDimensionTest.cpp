/*
 * Runs the thread dimension command on threads seen from the side, as two parallel lines, and from
 * the front, as circles, both drawn by hand and generated from a part. The tests click or
 * preselect geometry, then compare the types, values, texts and places of the dimensions. A thread
 * from aside gets two dimensions at once, its diameter and its length, and they share one undo
 * step.
 */
#include <cstdio>

#include "QuickDimensionTest.h"
#include "ZolDimensionObject.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwThread.h"
#include "ZolKnowledge.h"
#include "ZolPlaneCurve.h"
#include "ZolViewerDriver.h"

class ThreadDimensionTest : public QuickDimensionTest {
protected:
  static void Start() { QuickDimensionTest::Start("ZolDrwDimThreadCmd"); }

  ZolBaseUnknown_var AddThread(const Point& center, double radius, int kind = 0)
  {
    AddCircle(center, radius);
    // CreateThread wants the circle itself, so it is fetched by picking its rightmost point: for
    // center (50,0) and radius 20 that is (70,0). Nothing else may lie in front there.
    const ZolBaseUnknown_var circle =
        ZolViewerDriver::PickedPaths(center + ZolMathVector2D(radius, 0)).front()->GetLeafElement();
    return ZolTake(ZolIDrwDressUpFactory_var(view)->CreateThread(circle->GetImpl(), nullptr, 0, kind));
  }
  /** What all dimensions say, and where their values stand. */
  std::string GetTexts() const
  {
    std::string texts;
    const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
    // Children count from 1. Those that are no dimensions, such as lines, are passed over.
    for (int i = 1; i <= holder->GetChildCount(); ++i) {
      ZolDimensionObject* const dimension = ZolDimensionObject::Find(holder->GetChild(i));
      if (!dimension) continue;
      Point at;
      dimension->GetValuePosition(0, at);
      char place[40];
      std::snprintf(place, sizeof place, " at %g,%g", at.GetX(), at.GetY());
      texts += (texts.empty() ? "" : ", ") + dimension->GetShownText().ToUtf8() + place;
    }
    return texts;
  }
};

TEST_F(ThreadDimensionTest, TwoLinesAreAThreadSeenFromAside)
{
  constexpr unsigned Forbidden = 14;
  AddLine({0, 0}, {30, 0});
  AddLine({0, 10}, {30, 10});
  AddLine({50, 0}, {50, 30});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_refHori"));
  Click({20, 0});
  Move({50, 20});
  EXPECT_EQ(Forbidden, ZolViewerDriver::Cursor()) << "only a parallel line will do";
  Click({50, 20});
  // The vertical line before was refused, and the first line cannot be its own partner, so the
  // command still waits for the second.
  Click({10, 0});
  EXPECT_EQ("waitFor2sdLineState", GetState());
  Move({20, 10});
  EXPECT_EQ(0, ZolViewerDriver::Cursor());
  Click({20, 10});
  EXPECT_EQ("", GetState());
  // The distance between the lines, 10, is the diameter, and their length is 30.
  EXPECT_EQ("11: 10, 2: 30", GetDimensions());
  // The diameter stands 5 beyond the right end at x = 30, halfway between the lines; the length
  // stands 5 below the line at y = 0, in its middle.
  EXPECT_EQ("M10 at 35,5, 30 at 15,-5", GetTexts()) << "clear of the thread, on the side of the first pick";
  EXPECT_EQ("[Thread Dimension Creation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetDimensions());
}

TEST_F(ThreadDimensionTest, ALineIsPickedAlsoWhereALeaderPointsToIt)
{
  for (const double y : {0, 10}) {
    AddLine({0, y}, {30, y});
    // The leader ends exactly where the line is clicked below, so both lie under the mouse.
    AddLeader(AddText(40, 40), {20, y});
  }
  Start();
  Click({20, 0});
  EXPECT_EQ("waitFor2sdLineState", GetState());
  Click({20, 10});
  EXPECT_EQ("11: 10, 2: 30", GetDimensions());
}

TEST_F(ThreadDimensionTest, AFirstLineThatIsDeletedIsPickedAnew)
{
  const ZolBaseUnknown_var first = AddLine({0, 0}, {30, 0});
  AddLine({0, 10}, {30, 10});
  AddLine({0, 30}, {30, 30});
  Start();
  Click({10, 0});
  Delete(first);
  // Without its first line the command is back at the first pick. The two lines that are left are
  // 30 - 10 = 20 apart.
  EXPECT_EQ("waitForSelState", GetState());
  Click({10, 10});
  Click({10, 30});
  EXPECT_EQ("11: 20, 2: 30", GetDimensions());
}

TEST_F(ThreadDimensionTest, ADrawnThreadGetsItsDiameterInTheLastOrientation)
{
  // The rest has no sense without the thread, so a failure ends the test here.
  ASSERT_TRUE(AddThread({0, 0}, 10));
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_refVert"));
  Click({0, 11});
  EXPECT_EQ("10: 20", GetDimensions());
  Start();
  // The first two clicks hit nothing and only say where the value shall stand. The later one wins,
  // hence -30,0 and not 40,0.
  for (const Point& place : {Point(40, 0), Point(-30, 0), Point(0, 11)}) Click(place);
  EXPECT_EQ("M20 at 17,0, M20 at -30,0", GetTexts()) << "the second one where the user has clicked last";

  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Start();
  // In the locked view the pick is refused and the command goes on waiting.
  Click({0, 11});
  EXPECT_EQ("waitForSelState", GetState()) << "the view is locked";
  ZolEngine::Escape();
}

TEST_F(ThreadDimensionTest, ATappedBoreIsNamedByItsThread)
{
  constexpr int Tap = 1;
  // As they are drilled, or as wide as the core.
  const std::pair<double, const char*> bores[] = {{2.5, "M3"},   {4.2, "M5"},   {5, "M6"},  {6.8, "M8"},
                                                  {6.647, "M8"}, {10.2, "M12"}, {17, "M20"}};
  for (const auto& [bore, name] : bores) {
    const ZolBaseUnknown_var thread = AddThread({0, 0}, bore / 2, Tap);
    Start();
    Click({bore / 2, 0});
    // The name gives the thread's nominal size, which is larger than the hole: a bore of 5 is M6.
    // Both 6.8 and 6.647 have to lead to M8, so the bore need not match one exact number.
    EXPECT_EQ(name, ZolDimensionObject::Find(GetNewest())->GetShownText().ToUtf8());
    while (ZolEngine::Undo()) continue;
    Delete(thread);
  }
}

TEST_F(ThreadDimensionTest, AllSelectedThreadsAreDimensionedAtOnce)
{
  ZolSO* const selected = ZolFrmEditor::GetCurrentEditor()->GetCSO();
  for (const ZolBaseUnknown_var& thread : {AddThread({0, 0}, 10), AddThread({50, 0}, 20)})
    selected->AddElement(GetPath(thread));
  ZolEngine::Start("ZolDrwDimThreadCmd");
  // With threads selected beforehand there is nothing to ask, so the command is over as soon as it
  // has started. The values are twice the radii 10 and 20.
  EXPECT_EQ("", GetState());
  EXPECT_EQ("9: 20, 9: 40", GetDimensions());
  EXPECT_EQ("[Thread Dimension Creation]", GetUndoTitles());
}

TEST_F(ThreadDimensionTest, AThreadOfAPartIsDimensionedByOneOfItsSides)
{
  const auto part = ZolTake(new ZolFeatureObject("Part"));
  ZolDrawingDriver::SetGeneration(view, part, 3);
  const ZolPlaneLine line({0, 10}, {30, 10});
  const ZolBaseUnknown_var side = ZolDrawingDriver::AddGeneratedItem(view, &line, {}, part, part);
  // The axis at y = 5 stands in for the second line: the side at y = 10 is 5 away from it, which
  // makes a diameter of 10 from a single click.
  ZolDrawingDriver::SetAxis(side, {0, 5}, {30, 5});
  Start();
  Click({10, 10});
  EXPECT_EQ("11: 10, 2: 30", GetDimensions());
  // The diameter stands 5 before the left end, on the axis, and the length 5 above the side that
  // was picked.
  EXPECT_EQ("M10 at -5,5, 30 at 15,15", GetTexts());

  EXPECT_TRUE(ZolEngine::Undo());
  Select({side});
  ZolEngine::Start("ZolDrwDimThreadCmd");
  EXPECT_EQ("M10 at -5,5, 30 at 15,15", GetTexts()) << "also when it is selected before";
}

TEST_F(ThreadDimensionTest, AThreadOfAPartIsCalledWhatThePartCallsIt)
{
  // A ratio of 1 makes the ellipse a circle of radius 10, so the thread measures 20.
  const ZolPlaneEllipse circle({0, 0}, {10, 0}, 1, 0, 2 * ZolPI);
  const auto part = ZolTake(new ZolFeatureObject("Part"));
  ZolDrawingDriver::SetGeneration(view, part, 3);
  const ZolBaseUnknown_var edge = ZolDrawingDriver::AddGeneratedItem(view, &circle, {}, part, part);
  const ZolBaseUnknown_var thread =
      ZolTake(ZolIDrwDressUpFactory_var(view)->CreateThread(edge->GetImpl(), nullptr, 0, 0));
  // An empty key gives the usual M, another key takes its place before the diameter, and a
  // description replaces the whole text, number included.
  const struct {
    const char *attribute, *value, *text;
    std::size_t notices;
  } cases[] = {{"ThreadKey", "", "M20", 0},
               {"ThreadKey", "Tr", "Tr20", 0},
               {"ThreadDescription", "Special thread", "Special thread", 1}};
  for (const auto& [attribute, value, text, notices] : cases) {
    ZolKnowledgeData* const data = ZolKnowledgeData::Attach(part);
    data->SetValue(attribute, value);
    Select({thread});
    ZolEngine::Start("ZolDrwDimThreadCmd");
    EXPECT_EQ(text, ZolDimensionObject::Find(GetNewest())->GetShownText());
    // The assertion leaves the test on a wrong count, so the message read after the loop is sure
    // to exist.
    ASSERT_EQ(notices, ZolDlgDriver::Messages().size()) << "the user is told that it is no standard one";
    // Emptied again, or the attribute would also act on the next case.
    data->SetValue(attribute, "");
  }
  EXPECT_EQ("FakeThreadDim", ZolDlgDriver::Messages()[0].name);
}
