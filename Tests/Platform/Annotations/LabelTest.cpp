/*
 * Checks how a component drawn on the details sheet appears as a label in a view. Components are
 * built from one line and one text, so that boxes and places can be worked out by hand. The tests
 * put such a component into a view with AddLabel, then read the records of the viewer or ask the
 * label for its box and its leaders. Records are taken from the present sheet, so a test that
 * reads them makes the right sheet current first.
 */
#include <gmock/gmock.h>

#include "ZolAnnotationObject.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrawing.h"
#include "ZolIDrwText.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolTest.h"
#include "ZolUndoRequest.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

/** Labels that show a component: a line, and a text above its start. */
class LabelTest : public ZolTest {
protected:
  static ZolBaseUnknown_var AddLine(const ZolIView_var& view, double x1, double y1, double x2, double y2)
  {
    const double start[] = {x1, y1}, end[] = {x2, y2};
    return ZolTake(ZolI2DWFFactory_var(view)->CreateLine(start, end));
  }
  // The line runs from (100, 50) to (110, 50), and the text has its top left corner at (100, 55).
  // At 2.1 for each character and 3.5 in height the text is 8.4 wide and ends at 51.5, so the
  // whole is 10 wide and 5 high. The results expected below rest on these numbers.
  ZolIView_var AddComponent(const ZolViewPlacement& placement = {})
  {
    const ZolIView_var component = ZolDrawingDriver::AddDetail(details, "Component");
    ZolSysDynamicCast<ZolViewObject>(component)->SetPlacement(placement);
    AddLine(component, 100, 50, 110, 50);
    ZolIAnnBaseFactory_var(component)->CreateText(100, 55, "Text");
    return component;
  }
  // A null content makes an empty label that SetContent can fill later. The point is the top left
  // corner of the label, measured in its view.
  static ZolBaseUnknown_var AddLabel(const ZolIView_var& view, ZolBaseUnknown* content,
                                     const ZolMathPoint2D& at = {0, 0})
  {
    ZolBaseUnknown_var label;
    ZolIAnnBaseFactory_var(view)->Create2DSymbol(content, at, label);
    return label;
  }
  /** On the present sheet: the line, and where the foot of the text begins from its start. */
  static std::vector<ZolMathVector2D> Look()
  {
    // The last fitting record wins, so what is measured must be alone on the sheet with such a
    // line and text. Taking differences from the start of the line leaves out where the view
    // stands.
    ZolMathPoint2D start, end, text;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      if (record.text == "Text") text = record.position;
      if (record.kind == ZolRecordKind::Line && !record.closed && record.object)
        start = record.GetPoints().front(), end = record.GetPoints().back();
    }
    return {end - start, text - start};
  }

  // The order matters: members are initialised as declared, and both sheets are taken from the
  // drawing.
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolISheet_var sheet = drawing->GetCurrentSheet();
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
};

TEST_F(LabelTest, AComponentLooksTheSameInALabelAndItsInstancesWhateverTheScales)
{
  const ZolViewPlacement placements[] = {{{10, 20}, 0, 1}, {{-5, 0}, 0, 2}, {{0, 7}, 0.5, 0.25}};
  const ZolIView_var third = ZolDrawingDriver::AddView(sheet, 1, {50, 50}, 0.3, 3);
  for (const ZolViewPlacement& ofComponent : placements)
    for (const ZolViewPlacement& ofView : placements) {
      SCOPED_TRACE(testing::Message() << ofComponent.scale << " shown in " << ofView.scale);
      drawing->SetCurrentSheet(details);
      const ZolIView_var component = AddComponent(ofComponent);
      // Measured in the component's own view, this is what label and instance must repeat,
      // whatever the scale and angle of the view around them.
      const std::vector<ZolMathVector2D> expected = Look();
      const auto expectLook = [&expected] {
        const std::vector<ZolMathVector2D> look = Look();
        for (std::size_t i = 0; i < look.size(); ++i)
          EXPECT_LT((look[i] - expected[i]).Norm(), 1e-3) << i << ": " << testing::PrintToString(look[i]);
      };
      const ZolIView_var view =
          ZolDrawingDriver::AddView(sheet, 1, ofView.position, ofView.angle, ofView.scale);
      drawing->SetCurrentSheet(sheet);
      const ZolBaseUnknown_var label = AddLabel(view, component, {3, 4});
      // With the component gone, the label has to draw from what it holds itself.
      ZolSysDynamicCast<ZolFeatureObject>(component)->Delete();
      expectLook();
      ZolBaseUnknown_var instance;
      // The label is the template of an instance in a view turned by 0.3 and scaled by 3. It is
      // deleted before the next look, which would otherwise find two lines and two texts.
      ZolIAnnBaseFactory_var(third)->InstantiateTemplate(0, 0, nullptr, label, instance);
      ZolSysDynamicCast<ZolFeatureObject>(label)->Delete();
      expectLook();
      ZolSysDynamicCast<ZolFeatureObject>(instance)->Delete();
    }
}

TEST_F(LabelTest, ItsContentIsSeenAtItsPlaceAlsoAfterAnUndo)
{
  const ZolIView_var component = AddComponent();
  const ZolIView_var view = ZolDrawingDriver::AddView(sheet, 1, {10, 20});
  drawing->SetCurrentSheet(sheet);
  // When no such text is drawn the default point comes back, which is how the test knows an empty
  // label after the undo.
  const auto getPlace = [] {
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.text == "Text") return record.position;
    return ZolMathPoint2D();
  };
  const ZolBaseUnknown_var label = AddLabel(view, nullptr, {3, 4});
  {
    const ZolEngine::Turn turn;
    ZolUndoCommand::Create("Content");
    ZolIAnn2DSymbol_var(label)->SetContent(component);
    ZolDfsVisuEventsToolbox::DispatchModify(label);
  }
  // The label stands at (3, 4) in a view at (10, 20), so the top of its text is at (13, 24). The
  // record gives the foot, 3.5 lower.
  EXPECT_EQ(ZolMathPoint2D(13, 20.5), getPlace());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ZolMathPoint2D(), getPlace());
  // A mere notice of a change between undo and redo must not cost the step that is to be redone.
  ZolDfsVisuEventsToolbox::DispatchModify(label);
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(ZolMathPoint2D(13, 20.5), getPlace());
}

TEST_F(LabelTest, LinesCountToItsBoxAndArrowsAreNoLeaders)
{
  const ZolIView_var component = AddComponent();
  ZolBaseUnknown_var arrow;
  ZolIAnnBaseFactory_var(component)->CreateArrow({100, 40}, {130, 40}, 1, 1, nullptr, nullptr, arrow);
  const ZolBaseUnknown_var object = AddLabel(ZolDrawingDriver::AddView(sheet, 1, {0, 0}), component);
  // The arrow reaches from 100 to 130 and lies at 40, while the top of the text is at 55: hence 30
  // by 15.
  const ZolAnnotationBox box = ZolSysDynamicCast<ZolAnnotationObject>(object)->GetBox();
  EXPECT_LE(30, box.width.Norm());
  EXPECT_LE(15, box.height.Norm());
  const ZolIDftElementWithLeader_var label = object;
  EXPECT_EQ(0, label->GetNumberOfLeaders());
  ZolBaseUnknown_var leader;
  label->AddLeader(-1, {50, 0}, leader, -1);
  EXPECT_EQ(1, label->GetNumberOfLeaders());
}

TEST_F(LabelTest, ItsBoxEndsWithWhatOtherComponentsShowInIt)
{
  const ZolIView_var inner = AddComponent(), outer = AddComponent();
  // The last two numbers shift the inner component by (30, -10), to 130 to 140 across and 40 to 45
  // up. With the outer one at 100 to 110 and 50 to 55 this makes 40 by 15.
  const double place[] = {1, 0, 0, 1, 30, -10};
  ASSERT_TRUE(ZolDrawingDriver::AddDitto(outer, inner, place));
  const ZolBaseUnknown_var label = AddLabel(ZolDrawingDriver::AddView(sheet, 1, {0, 0}), outer);
  const ZolAnnotationBox box = ZolSysDynamicCast<ZolAnnotationObject>(label)->GetBox();
  EXPECT_NEAR(40, box.width.Norm(), 1e-4);
  EXPECT_NEAR(15, box.height.Norm(), 1e-4);
}

TEST_F(LabelTest, ItsLeaderStartsAtTheBoxOfWhatIsLeft)
{
  const ZolIView_var component = AddComponent();
  const ZolIView_var view = ZolDrawingDriver::AddView(sheet, 1, {0, 0});
  drawing->SetCurrentSheet(sheet);
  const ZolBaseUnknown_var label = AddLabel(view, component);
  ZolBaseUnknown_var leader;
  ZolIDftElementWithLeader_var(label)->AddLeader(6, {50, 0}, leader, 0);
  const auto getStart = [&leader] {
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(leader))
      if (record.kind == ZolRecordKind::Line) return record.GetPoints().back();
    return ZolMathPoint2D();
  };
  // Location 6 is the middle of the right side of a box 10 wide and 5 high that hangs from (0, 0).
  EXPECT_EQ(ZolMathPoint2D(10, -2.5), getStart());
  auto* const object = ZolSysDynamicCast<ZolFeatureObject>(label);
  // Counting down keeps the numbers of the children still to be visited when one is deleted. Texts
  // and the leader stay, which leaves a box of 8.4 by 3.5.
  for (int i = object->GetChildCount(); i; --i)  // the line, with its ends
    if (!ZolIDrwText_var(object->GetChild(i)) && object->GetChild(i) != leader->GetImpl())
      object->GetChild(i)->Delete();
  EXPECT_LT(getStart().DistanceTo({8.4, -1.75}), 1e-5);
}

TEST_F(LabelTest, ItsLeaderEndsInAnArrowAsLargeAsThatOfATextInAnyView)
{
  const ZolIView_var component = AddComponent();
  const ZolIView_var view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0.5, 4);
  drawing->SetCurrentSheet(sheet);
  const auto getArrow = [](const ZolBaseUnknown_var& carrier) {
    ZolBaseUnknown_var leader;
    ZolIDftElementWithLeader_var(carrier)->AddLeader(6, {50, 0}, leader, 8);
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(leader))
      if (record.GetPoints().size() == 3) return record.GetPoints()[1].DistanceTo(record.GetPoints()[2]);
    return 0.0;
  };
  const double ofText = getArrow(ZolIAnnBaseFactory_var(view)->CreateText(0, 20, "Text"));
  // Without an arrow getArrow returns 0, and two missing arrows would compare as equal below.
  EXPECT_LT(1, ofText);
  EXPECT_NEAR(ofText, getArrow(AddLabel(view, component)), 1e-4);
}

TEST_F(LabelTest, ALabelNeverShowsTheViewInWhichItStands)
{
  const ZolIView_var inner = AddComponent(), outer = AddComponent();
  const double place[] = {1, 0, 0, 1, 0, 0};
  ASSERT_TRUE(ZolDrawingDriver::AddDitto(outer, inner, place));
  const ZolBaseUnknown_var label = AddLabel(inner, nullptr);
  EXPECT_EQ(E_FAIL, ZolIAnn2DSymbol_var(label)->SetContent(inner));
  EXPECT_EQ(E_FAIL, ZolIAnn2DSymbol_var(label)->SetContent(outer)) << "it shows the inner one";

  // Here the circle would be longer: outer has a label that shows free, and free shows inner, so
  // inner must not show outer.
  const ZolIView_var free = AddComponent();
  ASSERT_TRUE(ZolDrawingDriver::AddDitto(free, inner, place));
  EXPECT_EQ(S_OK, ZolIAnn2DSymbol_var(AddLabel(outer, nullptr))->SetContent(free));
  EXPECT_FALSE(ZolDrawingDriver::AddDitto(inner, outer, place)) << "its label shows the inner one";
}
