/*
 * Moves, scales, turns and edits instances of a detail, the dittos, through the handles that
 * appear once they are selected. The view of the fixture has scale 2, so its point (x, y) lies at
 * (100 + 2x, 50 + 2y) on the sheet, and a drag of 10 on the sheet moves a ditto by 5. The tests
 * read the result from the transformation of the ditto, the places of the handles and the undo
 * stack, where a finished gesture is one step. A derived fixture adds a text to the detail, which
 * gets a frame to edit it by.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "ViewTest.h"
#include "ZolDfsDittoServices.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolIDftViewPositioning.h"
#include "ZolViewerDriver.h"

namespace {

/** Instances of a detail that shows a cross of lines 40 wide, in a view of scale 2 that lies at (100, 50). */
class DittoMovesTest : public ViewTest {
protected:
  DittoMovesTest()
  {
    SetOption("SnapToPaperGridSetting", 0);
    detail = ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
    AddLine(detail, {-20, 0}, {20, 0});
    AddLine(detail, {0, -20}, {0, 20});
    // The sheet of details was added last; the view and the mouse positions of the tests belong to
    // the first sheet.
    drawing->SetCurrentSheet(sheet);
    view = ZolDrawingDriver::AddView(sheet, 1, {100, 50}, 0, 2);
    ZolViewerDriver::SetZoom(3);
  }
  ZolI2DDitto_var AddDitto(const ZolMathPoint2D& at)
  {
    const double place[] = {1, 0, 0, 1, at.GetX(), at.GetY()};
    return ZolDrawingDriver::AddDitto(view, detail, place);
  }
  /** "x,y" of the origin in the view, then scale and angle where they are not 1 and 0. */
  static std::string GetPlace(const ZolI2DDitto_var& ditto)
  {
    // The first two numbers are the x axis, whose length is the scale and whose direction is the
    // angle; the last two are the origin.
    double t[6];
    ditto->GetTransformation(t);
    // Rounds to hundredths and trims what to_string pads: 2.500000 becomes 2.5, and 5.000000 loses
    // its zeros and then its point. A tiny negative number would otherwise come out as -0.
    const auto write = [](double number) {
      std::string text = std::to_string(std::lround(number * 100) / 100.0);
      text.erase(text.find_last_not_of('0') + 1);
      if (text.ends_with('.')) text.pop_back();
      return text == "-0" ? "0" : text;
    };
    std::string text = write(t[4]) + "," + write(t[5]);
    const double scale = std::hypot(t[0], t[1]), angle = std::atan2(t[1], t[0]) * ZolRadianToDegree;
    if (std::abs(scale - 1) > 1e-3) text += " x" + write(scale);
    if (std::abs(angle) > 1e-3) text += " @" + write(angle);
    return text;
  }
  void Select(std::initializer_list<ZolI2DDitto_var> dittos)
  {
    const ZolEngine::Turn turn;
    ZolSO all;
    for (const ZolI2DDitto_var& ditto : dittos) all.AddElement(GetPath(ditto));
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddSO(&all);
  }
  /** Takes the handle of rotation and goes a quarter around a point. */
  static void GoAround(const ZolMathPoint2D& centre, double sense)
  {
    // The positions are computed from the start, not from each other, at 18, 63 and 90 degrees; a
    // sense of -1 goes clockwise. The button is still down at the end, so the caller must release
    // it.
    const std::optional<ZolMathPoint2D> start = ZolViewerDriver::ReachHandle("Rotate");
    ASSERT_TRUE(start);
    ZolViewerDriver::MoveTo(*start);
    ZolViewerDriver::Press();
    for (const double part : {0.2, 0.7, 1.0})
      ZolViewerDriver::MoveTo(
          ZolMathTransformation2D(sense * part * ZolPI / 2, centre, ZolMathTransformation2D::Rotation) *
          *start);
  }

  ZolIView_var detail;
};

/** How far the cursor goes from a handle to turn or scale by it. */
const ZolMathVector2D Outwards(40, 40);

TEST_F(DittoMovesTest, ASelectedDittoIsMovedScaledAndTurned)
{
  const ZolI2DDitto_var ditto = AddDitto({0, 0});
  EXPECT_TRUE(GetHandlePlaces().empty());
  ZolViewerDriver::Click(ZolMathPoint2D(130, 50));
  EXPECT_EQ(GetCursor({135, 50}), "CursorMoveWithMouse");
  // The cross reaches 20 * 2 = 40 from (100, 50), so this point is on its right arm. (10, 20) on
  // the sheet is (5, 10) in the view.
  Drag({135, 50}, {10, 20});
  EXPECT_EQ(GetPlace(ditto), "5,10");
  EXPECT_EQ(GetUndoTitles(), "[2D Component Move]");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("TranslateDitto", {-10, -20}));
  EXPECT_EQ(GetPlace(ditto), "0,0");
  // The corner (60, 10) goes to (20, -30), twice as far from the origin at (100, 50), which makes
  // the factor 2.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleBL", -Outwards));
  EXPECT_EQ(GetPlace(ditto), "0,0 x2") << "about its origin, whatever corner is dragged";
  EXPECT_POINT(180, 130, GetHandle("ScaleTR"));

  // It turns when the handle is released; before, only its phantom does.
  GoAround({100, 50}, 1);
  EXPECT_EQ(GetPlace(ditto), "0,0 x2");
  ZolViewerDriver::Release();
  EXPECT_EQ(GetPlace(ditto), "0,0 x2 @90");
  EXPECT_POINT(20, 50, GetHandle("Rotate"));
  // The handles have gone a quarter around (100, 50): the offset (80, 80) of this corner has
  // become (-80, 80).
  EXPECT_POINT(20, 130, GetHandle("ScaleTR"));

  // Each gesture is one step, undone in reverse: the turn, the scaling and the two moves. The
  // selection leaves none.
  for (const char* const place : {"0,0 x2", "0,0", "5,10", "0,0"}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(GetPlace(ditto), place);
  }
  EXPECT_FALSE(ZolEngine::Undo());
  EXPECT_POINT(140, 90, GetHandle("ScaleTR"));
  EXPECT_POINT(100, 50, GetHandle("TranslateDitto"));
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetPlace(ditto), "0,0 x2");
  EXPECT_POINT(180, 130, GetHandle("ScaleTR"));
}

TEST_F(DittoMovesTest, SelectedDittosGoTogetherEachAboutItsOwnOrigin)
{
  const ZolI2DDitto_var near = AddDitto({0, 0}), far = AddDitto({60, 0}), other = AddDitto({0, 60});
  const auto getPlaces = [&] { return GetPlace(near) + " / " + GetPlace(far); };
  Select({near, far});
  Drag({130, 50}, {10, 20});
  EXPECT_EQ(getPlaces(), "5,10 / 65,10");
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", Outwards));  // that of the second one
  EXPECT_EQ(getPlaces(), "5,10 x2 / 65,10 x2");
  // The centre is the origin of the second ditto, at 100 + 2 * 65 and 50 + 2 * 10. The first one
  // turns by the same angle about its own origin, so neither changes its place.
  GoAround({230, 70}, -1);
  ZolViewerDriver::Release();
  EXPECT_EQ(getPlaces(), "5,10 x2 @-90 / 65,10 x2 @-90");
  EXPECT_EQ(GetPlace(other), "0,60");
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(getPlaces(), "0,0 / 60,0");
  EXPECT_FALSE(ZolEngine::Undo());
}

TEST_F(DittoMovesTest, HandlesThatAreSeenLaterFadeToo)
{
  SetOption("ManipTransparency", 50);
  Select({AddDitto({0, 0})});
  ZolViewerDriver::SetZoom(0.05);
  ZolViewerDriver::Advance(10);
  EXPECT_TRUE(ZolViewerDriver::RecordsOfHandle("ScaleTR").empty());
  ZolViewerDriver::SetZoom(3);
  ASSERT_FALSE(ZolViewerDriver::RecordsOfHandle("ScaleTR").empty());
  ZolViewerDriver::Advance(10);
  // The alpha is half of 255. The handles were not drawn while time passed at the small zoom, and
  // still have to reach it once they are seen.
  EXPECT_EQ(0x7Fu, ZolViewerDriver::RecordsOfHandle("ScaleTR").front().rgba & 0xFF);
}

TEST_F(DittoMovesTest, WithControlAClickSelectsWhatLiesUnderAHandle)
{
  const ZolI2DDitto_var first = AddDitto({0, 0}), second = AddDitto({10, 10});
  const auto click = [] {
    ZolViewerDriver::Click(ZolMathPoint2D(135, 70));  // on the second, under the axes
    return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize();
  };
  Select({first});
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // Control toggles: the second ditto is added, then taken away. Without it the selection stays as
  // it is.
  EXPECT_EQ(click(), 2);
  EXPECT_EQ(click(), 1);
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(click(), 1);
}

TEST_F(DittoMovesTest, TheOriginSnapsOnTheGridUnlessShiftIsHeld)
{
  const ZolI2DDitto_var ditto = AddDitto({0, 0}), other = AddDitto({60, 0});
  Select({ditto, other});
  for (const int isOn : {1, 0})
    for (const bool shift : {true, false}) {
      SetOption("SnapToPaperGridSetting", isOn);
      ZolViewerDriver::SetModifiers(shift);
      Drag({130, 50}, {4.3, 6.8}, 4);
      // Shift inverts the setting, so the move is free when both are on or both are off. Otherwise
      // the origin goes to (104, 57) on the sheet instead of (104.3, 56.8), which is (2, 3.5) in
      // the view, and the other ditto goes by the same vector.
      const bool isFree = (isOn != 0) == shift;
      EXPECT_EQ(GetPlace(ditto), isFree ? "2.15,3.4" : "2,3.5") << isOn << shift;
      EXPECT_EQ(GetPlace(other), isFree ? "62.15,3.4" : "62,3.5") << isOn << shift;
      ZolViewerDriver::SetModifiers(0);
      ZolEngine::Undo();
    }
}

TEST_F(DittoMovesTest, NeitherTheUserNorTheHandlesCanMakeADittoVanish)
{
  const ZolI2DDitto_var ditto = AddDitto({0, 0});
  Select({ditto});
  // The corner (140, 90) lands on (100, 50), where the factor would be 0; a positive one must
  // remain, equal in both directions.
  Drag(GetHandle("ScaleTR"), -Outwards, 8);  // onto the origin
  double t[6];
  ditto->GetTransformation(t);
  EXPECT_GT(t[0], 0);
  EXPECT_NEAR(t[0], t[3], 1e-9);
  ZolEngine::Undo();
  EXPECT_EQ(GetPlace(ditto), "0,0");

  // The array t still holds the scale read before the undo, so this ditto is as small as the drag
  // made the first one, and its detail is empty besides. It must still have a handle to move it
  // by.
  const ZolI2DDitto_var empty = ZolDrawingDriver::AddDitto(
      view, ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Others", 1), "Empty"), t);
  drawing->SetCurrentSheet(sheet);
  Select({empty});
  const std::string place = GetPlace(empty);
  ZolViewerDriver::DragHandle("TranslateDitto", {10, 0});
  EXPECT_NE(GetPlace(empty), place);
}

TEST_F(DittoMovesTest, TheAdministratorPreventsDragsOrScalings)
{
  const ZolI2DDitto_var ditto = AddDitto({0, 0});
  const auto getNames = [&] {
    Select({});
    Select({ditto});
    std::string names;
    for (const auto& [name, place] : GetHandlePlaces()) names += name + " ";
    return names;
  };
  SetOption("ZolDrwPreventDittoScale", 1);
  EXPECT_EQ(getNames(), "DittoTranslateHandle Rotate TranslateDitto ");
  SetOption("ZolDrwPreventDittoDrag", 1);
  EXPECT_EQ(getNames(), "TranslateDitto ");
  EXPECT_EQ(GetCursor({103, 53}), "");
  ZolViewerDriver::DragHandle("TranslateDitto", {10, 20});
  Drag({130, 50}, {10, 20});
  EXPECT_EQ(GetPlace(ditto), "0,0");
}

TEST_F(DittoMovesTest, TheHandlesGoWithTheViewAndTheDitto)
{
  const ZolI2DDitto_var ditto = AddDitto({0, 0}), other = AddDitto({60, 0});
  Select({ditto, other});
  ZolIDftViewPositioning_var(view)->SetPosition({110, 60});
  // The handles are at the ditto selected last, at 110 + 2 * 60 = 230. When it is deleted they
  // pass to the remaining one, whose corner is at (110 + 40, 60 + 40).
  EXPECT_POINT(230, 60, GetHandle("TranslateDitto"));
  EXPECT_POINT(270, 100, GetHandle("ScaleTR"));
  Delete(other);
  EXPECT_POINT(150, 100, GetHandle("ScaleTR"));
  Drag({140, 60}, {10, 0});
  EXPECT_EQ(GetPlace(ditto), "5,0");

  // An undo, or the loss of the ditto, in the middle of a drag.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(145, 60));
  ZolViewerDriver::Press();
  for (const double x : {150, 160}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 60));
  // The undo cancels the drag under way and leaves the finished one, and the release that follows
  // must add nothing.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetPlace(ditto), "5,0") << "the drag alone";
  ZolViewerDriver::Release();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(145, 60));
  ZolViewerDriver::Press();
  for (const double x : {150, 160}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 60));
  Delete(ditto);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(170, 60));
  ZolViewerDriver::Release();
  EXPECT_TRUE(GetHandlePlaces().empty());
  while (ZolEngine::Undo()) {
  }
  EXPECT_EQ(GetPlace(ditto) + GetPlace(other), "0,060,0");
}

TEST_F(DittoMovesTest, TheHandlesStayInTheirWindow)
{
  const ZolI2DDitto_var ditto = AddDitto({0, 0});
  Select({ditto});
  EXPECT_FALSE(GetHandlePlaces().empty());
  ZolDrawingDriver::NewDrawing();
  ZolEngine::RunPending();
  EXPECT_TRUE(GetHandlePlaces().empty());
  // The ditto of the first drawing can still be changed while its handles are out of sight.
  const double place[] = {1, 0, 0, 1, 5, 5};
  EXPECT_EQ(ditto->SetTransformation(place), S_OK);
}

TEST_F(DittoMovesTest, ADittoInALockedViewOrOnAnotherSheetStays)
{
  const ZolI2DDitto_var ditto = AddDitto({0, 0});
  Select({ditto});
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);  // while it has its handles
  // Handles made before the lock can still be dragged but have no effect; a new selection then
  // gives none.
  for (const char* const handle : {"TranslateDitto", "ScaleTR", "Rotate"}) {
    EXPECT_TRUE(ZolViewerDriver::DragHandle(handle, {20, -10}));
    EXPECT_EQ(GetPlace(ditto), "0,0");
  }
  Select({});
  Select({ditto});
  EXPECT_TRUE(GetHandlePlaces().empty());
  Drag({130, 50}, {10, 0});
  EXPECT_EQ(GetPlace(ditto), "0,0");
  Select({});
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolDrawingDriver::AddSheet(drawing, "Second");
  Select({ditto});
  EXPECT_TRUE(GetHandlePlaces().empty());
}

/** The detail has a text of 10.5 by 3.5 that hangs from (-20, 15). */
class DittoTextsTest : public DittoMovesTest {
protected:
  DittoTextsTest()
  {
    ZolIAnnBaseFactory_var(detail)->CreateText(-20, 15, "Hello");
    ditto = AddDitto({0, 0});
    Select({ditto});
    ZolListValZolBaseUnknown_var children;
    ZolDfsDittoServices::GetTrueDittoChildrenList(ditto, children);
    text = children[1];
  }
  static const ZolDrawRecord GetFrame()
  {
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle("EditText"))
      if (record.kind == ZolRecordKind::Line) return record;
    return {};
  }

  const ZolMathPoint2D middle = {70, 76};
  ZolI2DDitto_var ditto;
  ZolIDrwText_var text;
};

TEST_F(DittoTextsTest, EachTextHasAFrameThatShowsWhereTheMouseIs)
{
  ASSERT_TRUE(text);
  ZolDrawRecord frame = GetFrame();
  // The text hangs from (100 - 40, 50 + 30) = (60, 80). The view does not scale its size, so it
  // covers 60 to 70.5 and 76.5 to 80, and 2 more on each side give the frame.
  EXPECT_THAT(frame.GetPoints(),
              testing::UnorderedElementsAre(ZolMathPoint2D(58, 74.5), ZolMathPoint2D(58, 82),
                                            ZolMathPoint2D(72.5, 82), ZolMathPoint2D(72.5, 74.5)))
      << "2 millimetres around the text, whatever the scale of the view";
  EXPECT_EQ(frame.attributes.GetColorIndex(), 253);
  ZolViewerDriver::MoveTo(middle);
  EXPECT_EQ(GetFrame().attributes.GetColorIndex(), 246);
  Drag(middle, {20, 0});
  EXPECT_EQ(GetPlace(ditto), "0,0") << "dragged by a text";
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  EXPECT_EQ(GetFrame().attributes.GetColorIndex(), 253);
  Drag({130, 50}, {10, 0});
  EXPECT_POINT(68, 74.5, GetFrame().GetPoints()[0]);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", Outwards));
  // The scale of the ditto does enlarge the text and its margin. With the origin at (110, 50) the
  // text hangs from (110 - 80, 50 + 60) = (30, 110) and is 21 by 7, so with a margin of 4 the
  // lower left corner is (30 - 4, 110 - 7 - 4).
  EXPECT_POINT(26, 99, GetFrame().GetPoints()[0]);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(68, 74.5, GetFrame().GetPoints()[0]);
  Delete(text);
  EXPECT_POINT(68, 74.5, GetFrame().GetPoints()[0]) << "it stays with that of the detail";
  Delete(ZolSysDynamicCast<ZolFeatureObject>(text)->GetOriginal());
  EXPECT_TRUE(ZolViewerDriver::RecordsOfHandle("EditText").empty());
}

TEST_F(DittoTextsTest, ATextIsEditedByADoubleClickOrItsMenu)
{
  ZolViewerDriver::DoubleClick(middle);
  ASSERT_TRUE(ZolEngine::GetActiveCommand());
  // The name is kept to check that the menu starts the same command as the double click.
  const ZolString editor = ZolEngine::GetActiveCommand()->GetName();
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "");

  Select({ditto});
  ZolDlgContextualMenu* menu = ZolViewerDriver::RightClick(middle);
  ASSERT_TRUE(menu);
  EXPECT_EQ(ReadMenu(menu), "Properties / Edit");
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "Edit"));
  ZolViewerDriver::CloseMenu();
  ASSERT_TRUE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(editor, ZolEngine::GetActiveCommand()->GetName());
  ZolEngine::Escape();

  Select({ditto});
  menu = ZolViewerDriver::RightClick(middle);
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "Properties"));
  ZolViewerDriver::CloseMenu();
  ASSERT_TRUE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("OpenProperty", ZolEngine::GetActiveCommand()->GetName());
  ZolEngine::Escape();
}

TEST_F(DittoMovesTest, ADittoThatShowsOneLineOrNothingIsTurnedAndScaledAsWell)
{
  const ZolI2DDitto_var full = AddDitto({60, 0});
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Others", 1);
  for (const ZolMathPoint2D& end : {ZolMathPoint2D(20, 0), {0, 20}, {0, 0}}) {
    SCOPED_TRACE(end.GetX());
    detail = ZolDrawingDriver::AddDetail(details, "Flat");
    // The line runs from the mirrored point to end, through the origin. With end at (0, 0) the
    // detail stays empty.
    if (end != ZolMathPoint2D()) AddLine(detail, ZolMathPoint2D() - (end - ZolMathPoint2D()), end);
    drawing->SetCurrentSheet(sheet);
    const ZolI2DDitto_var flat = AddDitto({0, 0});
    Select({flat});
    GoAround({100, 50}, 1);
    ZolViewerDriver::Release();
    EXPECT_EQ(GetPlace(flat), "0,0 @90");
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", Outwards));
    // The factor depends on where the handle of a flat ditto is placed, so its value is left open.
    EXPECT_TRUE(GetPlace(flat).starts_with("0,0 x")) << GetPlace(flat);
    EXPECT_TRUE(ZolEngine::Undo());

    Select({flat, full});
    // The handle is that of the full ditto, selected last, so the drag gives exactly 2, and the
    // flat one takes the same factor.
    EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", Outwards));
    EXPECT_EQ(GetPlace(flat) + " / " + GetPlace(full), "0,0 x2 / 60,0 x2");
    EXPECT_TRUE(ZolEngine::Undo());
    Delete(flat);
  }
}

}  // namespace
