/*
 * Checks which handles an annotation offers and what dragging them does: inside a group, table or
 * ditto, with leaders, with settings switched off, and outside the window or too small for
 * handles. Some tests create agents themselves; these have to end with RequestDelayedDestruction
 * followed by ZolEngine::RunPending, or their handles would still be there for what comes next.
 * The others go through selection, clicks and drags, and read the result back through GetHandles
 * or ZolViewerDriver. The three classes at the top form a minimal group that serves the first test
 * alone.
 */
#include "AnnotationMovesTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolDrwHandle.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwTable.h"
#include "ZolIDuiGroupItemManipulatable.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIEditMove2D.h"
#include "ZolIEditMovePanel.h"
#include "ZolQelHandleObservable.h"
#include "ZolSO.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

/** Holds annotations that only move together. */
class TestAnnotationGroup : public ZolFeatureObject {
  ZOL_CLASS(TestAnnotationGroup);

public:
  TestAnnotationGroup() : ZolFeatureObject("TestAnnotationGroup") {}
};
ZOL_REGISTER(TestAnnotationGroup, Implementation, ZolFeatureObject, "ZolNull");

// Makes TestAnnotationGroup count as a movable group merely by being registered for the interface.
// Each method returns E_NOTIMPL, so the test cannot depend on the elements, origin or movement of
// the group.
class TestAnnotationGroupMoves : public ZolIDuiGroupManipulatable {
  ZOL_CLASS(TestAnnotationGroupMoves);

public:
  HRESULT GetGroupElements(ZolListValZolBaseUnknown_var&) override { return E_NOTIMPL; }
  HRESULT GetGroupOrigin(ZolMathPoint2D&) override { return E_NOTIMPL; }
  HRESULT MoveGroup(const ZolMathTransformation2D&) override { return E_NOTIMPL; }
};
ZOL_REGISTER(TestAnnotationGroupMoves, CodeExtension, ZolIDuiGroupManipulatable, "TestAnnotationGroup");
ZOL_BOA(ZolIDuiGroupManipulatable, TestAnnotationGroupMoves);

// Gives out a command in one place only, Translate with a path; the other Translate and both forms
// of Rotate return nullptr. A command named MoveGroup therefore shows that a request has ended up
// in that one method, even if a rotation was asked for.
class TestAnnotationGroupEditMove : public ZolIEditMove2D {
  ZOL_CLASS(TestAnnotationGroupEditMove);

public:
  ZolCommand* Translate() override { return nullptr; }
  ZolCommand* Translate(ZolPathElement*) override { return new ZolManipulatorAgent(GetImpl(), "MoveGroup"); }
  ZolCommand* Rotate() override { return nullptr; }
  ZolCommand* Rotate(ZolPathElement*) override { return nullptr; }
  void BeginMove(ZolMathTransformation2D&) override {}
  void Move(ZolMathTransformation2D&) override {}
  void EndMove(ZolMathTransformation2D&) override {}
};
ZOL_REGISTER(TestAnnotationGroupEditMove, CodeExtension, ZolIEditMove2D, "TestAnnotationGroup");
ZOL_BOA(ZolIEditMove2D, TestAnnotationGroupEditMove);

static std::string GetHandles()
{
  // Keeps the order of ZolViewerDriver::Handles() and puts a space after each name. Expected
  // strings therefore end in a space too, and no handles give an empty string.
  std::string names;
  for (const ZolHandleState& handle : ZolViewerDriver::Handles())
    names += handle.name.Text() + std::string(" ");
  return names;
}

TEST_F(AnnotationMovesTest, AnAnnotationOfAGroupMovesTheGroup)
{
  // Nothing here adds the text to the group: the path alone, with the group between view and text,
  // makes it a member.
  const auto group = ZolTake(new TestAnnotationGroup);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(group);
  const ZolIDrwText_var text = AddText(0, 0);
  const auto path = ZolTake(MakePath({drawing, sheet, view, group, text}).Clone());
  const ZolIEditMove2D_var move = text;
  for (ZolCommand* const command : {move->Translate(path), move->Rotate(path)}) {
    ASSERT_TRUE(command);
    EXPECT_EQ("MoveGroup", command->GetName());
    command->RequestDelayedDestruction();
  }
  // The loop has only asked for the destruction of the commands; it is carried out here, before
  // the panel is looked for.
  ZolEngine::RunPending();
  EXPECT_FALSE(ZolIEditMovePanel_var(text)->GetMovePanel());
}

TEST_F(AnnotationMovesTest, AMemberOfAGroupShowsItsHandlesAmongThoseOfTheGroup)
{
  const ZolIDrwText_var text = AddText(10, 10);
  text->SetAngle(90);
  const ZolIDuiGroupItemManipulatable_var item = text;
  ZolListValZolMathPoint2D corners;
  ASSERT_EQ(S_OK, item->GetItemOutline(nullptr, corners));
  // Upright, the text reaches 10.5 to the right of its position and 3.5 down. Turned by 90 degrees
  // about (10, 10), an offset (dx, dy) becomes (-dy, dx): the bottom left corner at (0, -3.5) goes
  // to (13.5, 10), the bottom right one at (10.5, -3.5) to (13.5, 20.5). Top right and top left
  // follow.
  const ZolMathPoint2D expected[] = {{13.5, 10}, {13.5, 20.5}, {10, 20.5}, {10, 10}};
  ASSERT_EQ(4, corners.Size());
  // The list counts from 1, the array from 0.
  for (int i = 1; i <= 4; ++i) EXPECT_POINT(expected[i - 1].GetX(), expected[i - 1].GetY(), corners[i]);
  // Starts at 1, so the 0 expected below must have been written by the call.
  unsigned char ownRep = 1;
  EXPECT_TRUE(item->GetItemRep(ownRep));
  EXPECT_EQ(0, ownRep);

  const ZolIQelHandleObservable_var handles = ZolTake(new ZolQelHandleObservable(ZolQelSettingsDrafting));
  for (const bool byItself : {false, true}) {
    ZolManipulatorAgent* const agent = item->CreateItemManipulator(GetPath(text), handles, byItself);
    ASSERT_TRUE(agent);
    // By itself it is dragged as a whole, in the group by its inside.
    EXPECT_EQ(byItself, GetHandles().find("RepTranslator") != std::string::npos) << GetHandles();
    EXPECT_EQ(byItself, GetHandles().find("MoveBoxFill") == std::string::npos) << GetHandles();
    // Otherwise the handles of the first pass would still be listed in the second and spoil both
    // searches.
    agent->RequestDelayedDestruction();
    ZolEngine::RunPending();
  }
}

TEST_F(AnnotationMovesTest, HandlesOfAGroupAreHiddenWhileOneOfThemIsDragged)
{
  // All three agents get this same observable, which ties their handles together although each
  // agent is created by itself.
  const ZolIQelHandleObservable_var handles = ZolTake(new ZolQelHandleObservable(ZolQelSettingsDrafting));
  std::vector<ZolManipulatorAgent*> agents;
  for (const ZolIDrwText_var& text : {AddText(0, 0), AddText(30, 0), AddText(60, 0)})
    agents.push_back(
        ZolIDuiGroupItemManipulatable_var(text)->CreateItemManipulator(GetPath(text), handles, true));
  const auto isShown = [] { return !ZolViewerDriver::RecordsOfHandle("TopLeft").empty(); };
  // Those that are left stay a group.
  for (; !agents.empty(); agents.pop_back()) {
    // Carries out the destruction requested at the end of the previous pass, so the agent taken
    // off the vector is gone before the rest are tried.
    ZolEngine::RunPending();
    EXPECT_TRUE(isShown());
    ZolViewerDriver::MoveTo(GetHandle("BottomRight"));
    ZolViewerDriver::Press();
    // Each step aims 5 to the right of where the handle is by then, not of where it started, so
    // the cursor keeps ahead of it.
    for (int step = 1; step <= 3; ++step)
      ZolViewerDriver::MoveTo(GetHandle("BottomRight") + ZolMathVector2D(5, 0));
    EXPECT_FALSE(isShown()) << agents.size();
    ZolViewerDriver::Release();
    agents.back()->RequestDelayedDestruction();
  }
  ZolEngine::RunPending();
}

TEST_F(AnnotationMovesTest, HandlesAreThoseThatTheSettingsOffer)
{
  const ZolIDrwText_var text = AddText(20, 10);
  AddLeader(text, {0, 0}, 8);
  const struct {
    const char* setting;
    const char* handles;
  } cases[] = {{"RotateAnnot", "Rotate "},
               {"MoveValueAnnot", "DblArwTranslator "},
               {"MoveLeaderAnchor", "LdrAnchorTranslator1 "},
               {"TranslationLeader", "LdrTailTranslator1 "},
               {"MoveLeader", "LeaderHandle "},
               {"ResizeAnnot", "BottomLeft BottomRight TopRight TopLeft "},
               {"TranslationAnnot", "MiddleRight MiddleLeft "}};
  // A command that edits the text has settings of its own.
  const auto getKey = [](const char* setting, bool isInCommand) {
    return ZolString("Manip") + setting + (isInCommand ? "Mod" : "Cre");
  };
  // Everything is switched off first, in and out of a command, so that each pass below has exactly
  // one of these settings on.
  for (const auto& offered : cases)
    for (const bool isInCommand : {false, true}) SetOption(getKey(offered.setting, isInCommand), 0);
  // For ResizeAnnot within a command, the key is ManipResizeAnnotMod and the expected list is
  // MoveBoxFill followed by the four corners. The first name depends on the context and not on the
  // setting.
  for (const auto& [setting, handles] : cases) {
    for (const bool isInCommand : {false, true}) {
      SetOption(getKey(setting, isInCommand), 1);
      isInCommand ? ZolViewerDriver::DoubleClick(GetMiddle(text)) : Select({text});
      EXPECT_EQ(std::string(isInCommand ? "MoveBoxFill " : "RepTranslator ") + handles, GetHandles());
      // The command has to end before the click on an empty place clears the selection for the
      // next pass.
      if (isInCommand) ZolEngine::Escape();
      ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
      SetOption(getKey(setting, isInCommand), 0);
    }
  }
}

TEST_F(AnnotationMovesTest, WhatBelongsToADittoOrTableHasNoHandles)
{
  const double placement[] = {1, 0, 0, 1, 0, 0};
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Detail");
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 2, 2, 10, 20, table);
  for (const ZolBaseUnknown_var& owner :
       {ZolBaseUnknown_var(table), ZolDrawingDriver::AddDitto(view, detail, placement)}) {
    const ZolIDrwText_var text = AddText(0, 0);
    ZolSysDynamicCast<ZolFeatureObject>(owner)->AddChild(ZolSysDynamicCast<ZolFeatureObject>(text));
    const auto path = ZolTake(MakePath({drawing, sheet, view, owner, text}).Clone());
    // Made directly, so that the missing handles are the doing of the agent and not of a selection
    // that never made one.
    auto* const agent = new ZolDrwAnnotManipAgent(path, text, ZolExtAnnotManipAgent::OfSelection,
                                                  ZolExtAnnotManipAgent::GlobalUndo);
    agent->Build();
    EXPECT_EQ("", GetHandles());
    agent->RequestDelayedDestruction();
    ZolEngine::RunPending();
  }
}

TEST_F(AnnotationMovesTest, EachPointStartAndAnchorOfALeaderHasItsHandle)
{
  const ZolIDrwText_var text = AddText(20, 10);
  // Each leader gets two points besides the one it is made with, which gives three per leader and
  // the six LeaderHandle names below. Its start and its anchor add one handle each, numbered by
  // leader.
  for (const int y : {0, 20}) {
    const ZolIDrwLeader_var leader = AddLeader(text, {-20, double(y)}, 8);
    leader->AddPoint(1, 0, y);
    leader->AddPoint(2, 10, y);
  }
  Select({text});
  EXPECT_EQ(
      "RepTranslator Rotate DblArwTranslator BottomLeft BottomRight TopRight TopLeft MiddleRight MiddleLeft "
      "LdrTailTranslator1 LdrTailTranslator2 LdrAnchorTranslator1 LdrAnchorTranslator2 "
      "LeaderHandle LeaderHandle LeaderHandle LeaderHandle LeaderHandle LeaderHandle ",
      GetHandles());

  // Arrows can always be changed.
  SetOption("ManipMoveLeaderCre", 0);
  ZolBaseUnknown_var arrow;
  ZolIAnnBaseFactory_var(view)->CreateArrow({-20, 40}, {-10, 60}, 0, 17, nullptr, nullptr, arrow);
  ZolEngine::Drag(GetPath(arrow));
  EXPECT_EQ("RepTranslator LeaderHandle LeaderHandle ", GetHandles());
}

TEST_F(AnnotationMovesTest, HandlesComeWhenTheUserSeesThem)
{
  SetOption("SnapToPaperGridSetting", 0);
  // Just the first text lies within the window at the start.
  const ZolIDrwText_var texts[] = {AddText(0, 0), AddText(5000, 0), AddText(0, 5000)};
  // Puts all three texts into the selection at once, including those that no click could reach.
  const auto select = [&] {
    const ZolEngine::Turn turn;
    ZolSO all;
    for (const ZolIDrwText_var& text : texts) all.AddElement(GetPath(text));
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddSO(&all);
  };
  const auto count = [](const char* name) {
    const auto handles = ZolViewerDriver::Handles();
    return std::count_if(handles.begin(), handles.end(),
                         [name](const ZolHandleState& handle) { return handle.name == name; });
  };
  // A frame counts if it is closed, has the given colour and ends at the position of one of the
  // texts. Positions are read at the time of the call, so during a drag the frames count only if
  // they have kept up.
  const auto countFrames = [&texts] {
    const auto records = ZolViewerDriver::Records();
    return std::count_if(records.begin(), records.end(), [&texts](const ZolDrawRecord& record) {
      const auto isAround = [&record](const ZolIDrwText_var& text) {
        return text->GetPosition().DistanceTo(record.GetPoints().back()) < 1e-3;
      };
      return record.closed && record.rgba == 0x4D7399FF && std::ranges::any_of(texts, isAround);
    });
  };
  select();
  EXPECT_EQ(1, count("Rotate"));
  EXPECT_EQ(3, countFrames());

  // What is not seen moves along, and is undone.
  Drag(texts[0], {5, 5});
  EXPECT_POINT(5005, 5, texts[1]->GetPosition());
  EXPECT_POINT(5, 5005, texts[2]->GetPosition());
  // A single step covers all three texts, so one undo brings them back.
  EXPECT_EQ("[Move]", GetUndoTitles());
  ZolEngine::Undo();
  EXPECT_POINT(5000, 0, texts[1]->GetPosition());

  // The window goes there.
  Zol2DViewpoint& camera = *ZolViewer::GetCurrentViewer()->GetMain2DViewpoint();
  camera.SetOrigin({5000, 0});
  // The second text has come into the window and gets its handles, while the first keeps those it
  // had.
  EXPECT_EQ(2, count("Rotate"));
  EXPECT_EQ(3, countFrames());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolEngine::Idle();
  // With Control held, the click takes the second text out of the selection, and its handles go
  // with it.
  ZolViewerDriver::Click(GetMiddle(texts[1]));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(1, count("Rotate"));

  // All are seen, but too small for their handles: the texts themselves can be taken.
  select();
  // Clears the selection, so that the next select starts anew with the zoom already at 0.1.
  ZolViewerDriver::Click(ZolMathPoint2D(5000, -70));
  camera.SetZoom(0.1);
  select();
  EXPECT_EQ(0, count("Rotate"));
  EXPECT_EQ(3, countFrames());
  const ZolMathPoint2D grip = GetMiddle(texts[1]);
  ZolViewerDriver::MoveTo(grip);
  ZolViewerDriver::Press();
  // The way counts from where the button went down, so the last step of 100 decides: x goes from
  // 5000 to 5100 for the second text and from 0 to 100 for the third.
  for (const double way : {30, 60, 100}) ZolViewerDriver::MoveTo(grip + ZolMathVector2D(way, 0));
  EXPECT_EQ(3, countFrames());
  ZolViewerDriver::Release();
  EXPECT_POINT(5100, 0, texts[1]->GetPosition());
  EXPECT_POINT(100, 5000, texts[2]->GetPosition());
  camera.SetZoom(4);
  // Zoomed in, the handle can be reached again, and turning by it turns the whole selection.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("Rotate", {3, 0}));
  for (const ZolIDrwText_var& text : texts) EXPECT_NE(0, text->GetAngle());
}

TEST_F(AnnotationMovesTest, ASymbolIsAlsoDraggedByItsFrame)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  ZolIAnnBaseFactory_var(detail)->CreateText(0, 0, "M8");
  // The symbol goes into a view of this sheet, not of the one that holds the details.
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var symbol;
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, {10, 10}, symbol);
  ZolEngine::Drag(GetPath(symbol));
  EXPECT_EQ("RepTranslator MoveBoxFill Rotate ", GetHandles());
  ASSERT_TRUE(ZolViewerDriver::DragHandle("MoveBoxFill", {5, 5}));
  EXPECT_POINT(15, 15, ZolIDrwAnnotation_var(symbol)->GetPosition());
  EXPECT_EQ("[Move]", GetUndoTitles());
}

TEST_F(AnnotationMovesTest, ASymbolIsDraggedAgainByATextInItToWhichAnArrowPoints)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  const ZolIAnnBaseFactory_var content = detail;
  const ZolIDrwText_var text = content->CreateText(0, 0, "M8");
  ZolBaseUnknown_var arrow, symbol;
  content->CreateArrow({0, 20}, {2, 0}, 1, 1, nullptr, text, arrow);
  drawing->SetCurrentSheet(sheet);
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, {0, 0}, symbol);
  Select({symbol});
  // The second drag starts where the first has brought the text, 10 further right. Both have to
  // move the whole symbol, which ends at 20.
  for (const double x : {3, 13}) ZolViewerDriver::Drag({x, -22}, {x + 10, -22});
  EXPECT_POINT(20, 0, ZolIDrwAnnotation_var(symbol)->GetPosition());
}

TEST_F(AnnotationMovesTest, WhoeverAsksForTheHandlesMayJoinTheirAgents)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwText_var texts[] = {AddText(0, 0), AddText(20, 20)};
  // The agents are not joined yet, so the first drag leaves the second text at (20, 20).
  ZolListPtrZolBaseUnknown agents;
  for (const ZolIDrwText_var& text : texts) agents.Append(ZolIEditMove2D_var(text)->Translate(GetPath(text)));
  Drag(texts[0], {5, 5});
  EXPECT_POINT(5, 5, texts[0]->GetPosition());
  EXPECT_POINT(20, 20, texts[1]->GetPosition());
  // Each agent is given the address of the same list, so the list has to last until the agents are
  // gone.
  for (ZolBaseUnknown* const agent : agents) dynamic_cast<ZolManipulatorAgent*>(agent)->SetAgentList(&agents);
  Drag(texts[1], {5, 5});
  EXPECT_POINT(10, 10, texts[0]->GetPosition());
  EXPECT_POINT(25, 25, texts[1]->GetPosition());

  // Any other handle of theirs moves its own annotation.
  double x = 50;
  for (ZolBaseUnknown* const known : agents) {
    auto* const agent = dynamic_cast<ZolDrwAnnotManipAgent*>(known);
    ZolDrwHandle* const grip = ZolDrwHandle::CreateDrwHandle(
        agent, "Grip", nullptr, 2, Zol2DManipulator::InPlane, ZolDrwHandleSquare, ZolQelSettingsDrafting);
    grip->SetPosition(ZolMathAxis2D({x += 10, 40}));
    agent->AddTranslationManipulator(grip);
  }
  ASSERT_TRUE(ZolViewerDriver::DragHandle("Grip", {5, 5}));
  EXPECT_POINT(10, 10, texts[0]->GetPosition());
  EXPECT_POINT(30, 30, texts[1]->GetPosition());
  for (ZolBaseUnknown* const agent : agents) dynamic_cast<ZolCommand*>(agent)->RequestDelayedDestruction();
  ZolEngine::RunPending();
}
