/*
 * Checks how a chamfer is recognised under the mouse, first with the agents of the real command in
 * a small test command, then with the geometry class alone. Find moves the mouse and turns the
 * agent's answer into a string of corners and a line count. The cases go from drawn lines over the
 * faces of a part to the position of one segment relative to another.
 */
#include <cstdio>

#include "QuickDimensionTest.h"
#include "TestCommand.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwChamferDimPickAgent.h"
#include "ZolDrwChamferDimRecognitionAgent.h"
#include "ZolFeatureObject.h"
#include "ZolPlaneCurve.h"

typedef ZolChamferLine Line;

/** A command that only looks for chamfers. */
class ChamferRecognitionTest : public QuickDimensionTest {
protected:
  enum { Flat = 1, Round = 2, Conical = 3 };
  ChamferRecognitionTest() : QuickDimensionTest({10, 5}) {}

  /** Of a part; each face of these kinds ends in it. */
  ZolBaseUnknown_var AddEdge(const Point& from, const Point& to, std::initializer_list<int> faces)
  {
    const ZolPlaneLine line(from, to);
    const ZolBaseUnknown_var edge = ZolDrawingDriver::AddGeneratedItem(view, &line, {});
    for (const int kind : faces) ZolDrawingDriver::AddFace(edge, kind == Flat ? 0 : 1, kind, face);
    return edge;
  }
  // The recognition agent works on the pick agent and is the only one attached to the state. Both
  // pointers are null until this has run, so Find must come after it.
  void Start()
  {
    TestCommand::Start("Looks", [this](TestCommand& command) {
      chamfer = command.Add(new ZolDrwChamferDimPickAgent("ElemAgent"));
      agent = command.Add(new ZolDrwChamferDimRecognitionAgent("ChamferRecognition", *chamfer));
      command.GetInitialState("Look")->AddDialogAgent(agent);
    });
  }
  /** In the view: the corners, the first reference's first, and the number of highlighted lines. */
  std::string Find(const Point& at)
  {
    // The view lies at (10,5) on the sheet, so {84,58} in the view is reached with the mouse at
    // (94,63).
    Move(at + ZolMathVector2D(10, 5));
    ZolListValZolBaseUnknown_var recognized;
    agent->GetRecognizedElements(recognized);
    // Lines highlighted without a reference get a text of their own, so a test that expects
    // nothing fails on them too.
    if (!agent->GetReference1Path()) return recognized.Size() ? "only highlighted" : "";
    const Point first = agent->GetCorner(1), second = agent->GetCorner(2);
    char text[80];
    std::snprintf(text, sizeof text, "%g,%g %g,%g %d", first.GetX(), first.GetY(), second.GetX(),
                  second.GetY(), recognized.Size());
    return text;
  }

  const ZolVar<ZolFeatureObject> face = ZolTake(new ZolFeatureObject("Face"));
  ZolDrwChamferDimPickAgent* chamfer = nullptr;
  ZolDrwChamferDimRecognitionAgent* agent = nullptr;
};

TEST_F(ChamferRecognitionTest, TheSidesOfADrawnChamferAreFoundTheNearerOneFirst)
{
  const ZolBaseUnknown_var top = AddLine({0, 60}, {80, 60});
  AddLine({80, 60}, {100, 50});
  AddLine({100, 50}, {100, 0});
  AddLine({100, 0}, {0, 0});
  Start();
  EXPECT_EQ("80,60 100,50 3", Find({84, 58}));
  // Nearer to (100,50), so the same chamfer is reported with its corners exchanged.
  EXPECT_EQ("100,50 80,60 3", Find({96, 52}));
  EXPECT_EQ("", Find({50, 30}));
  EXPECT_EQ("", Find({50, 0})) << "a side of which one neighbour is missing";

  Delete(top);
  EXPECT_EQ("", Find({84, 58}));
  // The line is back and so is the chamfer: the search goes by what the drawing holds at the time
  // of the move.
  ZolEngine::Undo();
  EXPECT_EQ("80,60 100,50 3", Find({84, 58}));
}

TEST_F(ChamferRecognitionTest, LinesToBothSidesOfALineMakeNoChamfer)
{
  AddLine({0, 0}, {20, 10});
  // This neighbour leaves to the left of the first line and the next one to its right, which makes
  // a Z and not a cut corner.
  AddLine({0, 0}, {0, 40});
  AddLine({20, 10}, {20, -40});
  Start();
  EXPECT_EQ("", Find({4, 2}));
}

TEST_F(ChamferRecognitionTest, TheFacesOfAPartSayWhatBoundsAChamfer)
{
  struct Case {
    int chamfer, side, end;
    bool isFound;
  };
  ZolDrawingDriver::SetGeneration(view, face, 3);
  // In these cases a flat chamfer needs flat neighbours, a conical one needs a round neighbour on
  // at least one side, and a round face is no chamfer even between flat ones.
  for (const Case& test : {Case{Flat, Flat, Flat, true}, Case{Flat, Round, Flat, false},
                           Case{Conical, Round, Flat, true}, Case{Conical, Round, Round, true},
                           Case{Conical, Flat, Flat, false}, Case{Round, Flat, Flat, false}}) {
    // Seen behind another edge, the chamfer is in two pieces.
    const ZolBaseUnknown_var edges[] = {
        AddEdge({80, 60}, {90, 55}, {test.chamfer}), AddEdge({90, 55}, {100, 50}, {test.chamfer}),
        AddEdge({0, 60}, {80, 60}, {test.side}), AddEdge({100, 50}, {100, 0}, {test.end})};
    Start();
    // The four lines are the two pieces and the two sides. The corners are the outer ends, so the
    // joint at (90,55) does not count as one.
    EXPECT_EQ(test.isFound ? "80,60 100,50 4" : "", Find({84, 58})) << test.chamfer << test.side << test.end;
    ZolEngine::Escape();
    // The next case draws its edges in the same places, so these have to go first.
    for (const ZolBaseUnknown_var& edge : edges) Delete(edge);
  }
}

TEST(ChamferLineTest, NeighboursLieToOneSideAndToOneEnd)
{
  const Line chamfer({{0, 0}, {10, 0}}, {0.01, 1});
  // Forward means beyond (10,0), left means positive y. The direction in which a neighbour is
  // drawn does not matter, and a gap as at (15,0) is allowed. A line that starts beside the
  // chamfer, at (5,0), or leans back over it lies elsewhere.
  const std::pair<ZolSegment, Line::Side> cases[] = {
      {{{10, 0}, {20, 5}}, Line::ForwardLeft},  {{{20, -5}, {10, 0}}, Line::ForwardRight},
      {{{0, 0}, {-20, 5}}, Line::BackwardLeft}, {{{-20, -5}, {0, 0}}, Line::BackwardRight},
      {{{0, 0}, {10, 0}}, Line::Collinear},     {{{15, 0}, {30, 0}}, Line::Collinear},
      {{{15, 0}, {20, 5}}, Line::ForwardLeft},  {{{5, 0}, {20, 5}}, Line::Elsewhere},
      {{{10, 0}, {5, 5}}, Line::Elsewhere}};
  for (const auto& [line, side] : cases)
    EXPECT_EQ(side, chamfer.GetSide(line)) << testing::PrintToString(line.start);
}
