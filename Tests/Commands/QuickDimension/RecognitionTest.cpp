/*
 * Moves the mouse over drawn and generated elements and checks what a recognition agent reports
 * about them. The fixture obtains the agent from the view and puts it into the initial state of a
 * small test command; the tests then read its results directly. The style given at the start
 * selects what is recognised: shape and origin, related edges or the kind of a dimension.
 */
#include "QuickDimensionTest.h"
#include "TestCommand.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwRecognitionAgent.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPlaneCurve.h"

/** A command that only looks. */
class RecognitionTest : public QuickDimensionTest {
protected:
  void Start(unsigned style)
  {
    // The view creates the agent through its context interface. The cast gives access to the
    // results, and the pointer is kept because the tests read them while the command runs.
    auto* const made = ZolIQelContextSpecific_var(view)->CreateRecognitionAgent("Looks", style, 0);
    agent = dynamic_cast<ZolDrwRecognitionAgent*>(made);
    TestCommand::Start("Looks", [this](TestCommand& command) {
      command.GetInitialState("Look")->AddDialogAgent(command.Add(agent));
    });
  }

  ZolDrwRecognitionAgent* agent = nullptr;
};

TEST_F(RecognitionTest, TheShapeUnderTheCursorIsNamed)
{
  const ZolI2DWFFactory_var factory = view;
  const double origin[2] = {0, 0}, aside[2] = {50, 0}, direction[2] = {1, 0};
  AddPoint({-20, 0});
  AddLine({-50, -20}, {50, -20});
  AddCircle({0, 0}, 10);
  ZolTake(factory->CreateCircle(aside, 10, 0, ZolPI));
  ZolTake(factory->CreateEllipse(origin, direction, 40, 30, 0, 2 * ZolPI));
  Start(ZolDrwRecognitionAgent::MeasuredShape | ZolDrwRecognitionAgent::Origin);
  const std::pair<Point, const char*> places[] = {{{-20, 0}, "Point2D"},  {{-45, -20}, "Line2D"},
                                                  {{0, 10}, "Circle2D"},  {{50, 10}, "ArcCircle2D"},
                                                  {{0, 30}, "Ellipse2D"}, {{-100, 60}, ""}};
  // The last place is empty, so it also shows that the names from the place before are cleared.
  for (const auto& [place, shape] : places) {
    Move(place);
    EXPECT_EQ(shape, agent->GetGeomType());
    EXPECT_EQ(*shape ? "Interactive" : "", agent->GetGeomOrigin());
  }
  // Recognising is not selecting: even a click on the circle leaves the selection empty.
  Click({0, 10});
  EXPECT_EQ("", GetSelected());
}

TEST_F(RecognitionTest, GeneratedElementsAreRecognisedWhenTheMouseRests)
{
  const ZolPlaneLine edge({0, 0}, {40, 0});
  const auto item = ZolDrawingDriver::AddGeneratedItem(view, &edge, {});
  Start(ZolDrwRecognitionAgent::MeasuredShape | ZolDrwRecognitionAgent::Origin);
  Move({20, 0});
  EXPECT_EQ("Generative", agent->GetGeomOrigin());
  EXPECT_EQ("", agent->GetGeomType());
  ZolEngine::Advance(0.07);
  // The move starts the wait again. In total 0.14 will have passed since the first move, but just
  // 0.07 since this one, so there is no shape yet; at 0.08 it is named. The origin needs no wait.
  Move({22, 0});
  ZolEngine::Advance(0.07);
  EXPECT_EQ("", agent->GetGeomType());
  ZolEngine::Advance(0.01);
  EXPECT_EQ("Line2D", agent->GetGeomType());
  Move({20, 0});
  // Deleted while the wait is running, so the agent must not name an element that is gone.
  Delete(item);
  ZolEngine::Advance(0.1);
  EXPECT_EQ("", agent->GetGeomType());
}

TEST_F(RecognitionTest, EdgesOfTheSameObjectAreHighlighted)
{
  const auto face = ZolTake(new ZolFeatureObject("Face"));
  ZolDrawingDriver::SetGeneration(view, face, 3);
  const ZolPlaneLine edge({-40, 40}, {40, 40});
  const ZolPlaneEllipse hole({0, 0}, {10, 0}, 1, 0, 2 * ZolPI);
  ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, face);
  const auto circle = ZolDrawingDriver::AddGeneratedItem(view, &hole, {}, face);
  ZolTake(ZolIDrwDressUpFactory_var(view)->CreateCenterLine(circle, nullptr));
  const auto countHighlighted = [] { return ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize(); };
  Start(ZolDrwRecognitionAgent::RelatedEdges);
  // Edge and hole come from the same face, so pointing at either highlights both. The centre line
  // counts as its circle.
  const std::pair<Point, int> places[] = {
      {{20, 40}, 2}, {{20, 60}, 0}, {{5, 0}, 2}};  // the last on the centre line
  for (const auto& [place, count] : places) {
    Move(place);
    EXPECT_EQ(count, countHighlighted()) << testing::PrintToString(place);
  }
  // The highlighting has to go with the command, even though the mouse still rests on the centre
  // line.
  ZolEngine::Escape();
  EXPECT_EQ(0, countHighlighted());
}

TEST_F(RecognitionTest, DimensionsAreNamed)
{
  ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {40, 0}});
  Start(ZolDrwRecognitionAgent::DimensionKind);
  Move({5, 10});
  EXPECT_EQ("Distance", agent->GetDimensionLabel());
  // Away from the dimension, the label found before has to be cleared.
  Move({5, 50});
  EXPECT_TRUE(agent->GetDimensionLabel().IsEmpty());
}
