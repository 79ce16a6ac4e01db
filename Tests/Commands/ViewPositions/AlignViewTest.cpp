/*
 * Drives the command that aligns one view with another: the user picks an element of the view that
 * moves, then a reference element, and the view is shifted or turned to suit it. The tests click
 * at places in the sheet, so a pick is the position of a view plus a place inside it, and they
 * compare the new position as text, with "@" before an angle. GetState tells which pick the
 * command waits for and is empty once it has ended. AlignViewByLine gives both views a level line
 * and clears the undo list, so that its tests see their own steps there.
 */
#include "ViewPositionTest.h"
#include "ZolDrawingDriver.h"
#include "ZolFeatureObject.h"
#include "ZolI2DWFFactory.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolQelAlignViewService.h"
#include "ZolViewObject.h"
#include "ZolViewerEvents.h"

class AlignView : public ViewPositionTest {
protected:
  static void Start() { ZolEngine::Start("ZolHostAlignViewCmd"); }
  static void AddPoint(const ZolIView_var& view, const Point& at)
  {
    ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(at.Data()));
  }
  static void AddCircle(const ZolIView_var& view, const Point& center, double radius)
  {
    ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center.Data(), radius));
  }
};

TEST_F(AlignView, EveryPairOfElementsMeets)
{
  // The same in both views: a level line, one at 30 degrees, a point, a circle.
  const Point slope(40 * std::cos(ZolPI / 6), 30 + 40 * std::sin(ZolPI / 6));
  for (const ZolIView_var& v : {view, other}) {
    AddLine(v, {0, 0}, {50, 0});
    AddLine(v, {0, 30}, slope);
    AddPoint(v, {-20, 10});
    AddCircle(v, {-40, 40}, 8);
  }
  MoveTo(other, {300, 70});
  // These are the picks, in view coordinates. steep lies a quarter along the 40 long slope, at
  // about (8.66, 35) and so near its start; circle lies on the rim, 8 to the right of the center
  // (-40, 40).
  const Point level(10, 0), steep = Point(0, 30) + (slope - Point(0, 30)) * 0.25, point(-20, 10),
                            circle(-32, 40);
  // A shift follows from the sheet places of the two elements. For the point and the circle, the
  // point lies at (100 - 20, 50 + 10) = (80, 60) and the center at (300 - 40, 70 + 40) = (260,
  // 110), so the view moves by (180, 50) to 280,100. A level reference line fixes the height
  // alone: y goes from 50 to 70 and x stays 100.
  const struct {
    Point aligned, reference;
    unsigned keys;
    const char* place;
  } cases[] = {
      {point, point, 0, "300,70"},
      {point, circle, 0, "280,100"},
      {circle, point, 0, "320,40"},
      {point, level, 0, "100,60"},
      {level, point, 0, "100,80"},
      {level, level, 0, "100,70"},
      {level, level, 1, "300,70"},                 // the ends next to the picks meet
      {level + Point(35, 0), level, 0, "100,70"},  // in opposite directions
      {level + Point(35, 0), level, 1, "250,70"},
      {level, steep, 0, "100,50 @30"},  // it turns where it stands
      {level, steep, 1, "300,100 @30"},
      {steep, level, 1, "285,44.019 @-30"},
  };
  // In the last row the view turns by -30 degrees to make the slope level. The start of the slope,
  // (0, 30), then lies at (15, 25.981) from the view's origin; to bring it to (300, 70) the view
  // goes to 285,44.019.
  for (const auto& c : cases) {
    SCOPED_TRACE(c.place);
    Start();
    EXPECT_EQ("AlignmentSelection", GetState());
    Click(100 + c.aligned.GetX(), 50 + c.aligned.GetY());
    EXPECT_EQ("ReferenceElement", GetState());
    // The keys are held for the second pick alone and released before the next row.
    ZolViewerDriver::SetModifiers(c.keys);
    Click(300 + c.reference.GetX(), 70 + c.reference.GetY());
    ZolViewerDriver::SetModifiers(0);
    EXPECT_EQ("", GetState());
    EXPECT_EQ(c.place, GetPlace(view));
    EXPECT_EQ("300,70", GetPlace(other));
    // Every row starts from 100,50, so this undo also prepares the next one.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("100,50", GetPlace(view));
  }
}

/** A line in each view. */
class AlignViewByLine : public AlignView {
protected:
  // The other view stands 30 higher, so a level alignment takes the first one from 100,50 to
  // 100,80. The undo list is emptied last, so that nothing of this setup counts as a step.
  AlignViewByLine()
  {
    for (const ZolIView_var& v : {view, other}) AddLine(v, {0, 0}, {50, 0});
    MoveTo(other, {300, 80});
    ZolEngine::ClearUndo();
  }
  // x and y are the position of an unturned view; 10 to the right of it the line is hit near its
  // start.
  static void PickLineAt(double x, double y) { Click(x + 10, y); }
  void Unlock() { ZolDrawingDriver::SetViewState(view, 0, 1, 0); }
  void Lock() { ZolDrawingDriver::SetViewState(view, 1, 1, 0); }
};

TEST_F(AlignViewByLine, OnlyWhatCanMoveIsAligned)
{
  ZolBaseUnknown_var main;
  sheet->GetMainView(main);
  AddLine(main, {0, 150}, {50, 150});

  for (const bool isSelectedBefore : {false, true}) {
    SCOPED_TRACE(isSelectedBefore);
    // A view that cannot move is ignored when it is selected before, so the command starts in the
    // same state either way.
    if (isSelectedBefore) Select({main});
    Start();
    EXPECT_EQ("AlignmentSelection", GetState());
    PickLineAt(0, 150);
    EXPECT_EQ("AlignmentSelection", GetState()) << "the sheet's own view";
    Lock();
    PickLineAt(100, 50);
    EXPECT_EQ("AlignmentSelection", GetState());
    Unlock();
    ZolEngine::Escape();
  }

  // In a view that was chosen before, only its elements count.
  Select({view});
  Start();
  EXPECT_EQ("ElementToBeAligned", GetState());
  PickLineAt(300, 80);
  EXPECT_EQ("ElementToBeAligned", GetState());
  PickLineAt(100, 50);
  EXPECT_EQ("ReferenceElement", GetState());
  PickLineAt(100, 50);
  EXPECT_EQ("ReferenceElement", GetState()) << "it is no reference for itself";
  // The view is locked after its element was chosen, and this too keeps a reference from being
  // taken.
  Lock();
  PickLineAt(300, 80);
  EXPECT_EQ("ReferenceElement", GetState());
  Unlock();
  EXPECT_EQ("100,50", GetPlace(view));

  // The reference need not move: it can be locked, or the sheet's own.
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  PickLineAt(300, 80);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("100,80", GetPlace(view));
  // Both picks and the move are left as a single step.
  EXPECT_EQ("[Align View]", GetUndoTitles());
  Select({});
  Start();
  PickLineAt(100, 80);
  PickLineAt(0, 150);
  EXPECT_EQ("100,150", GetPlace(view));
}

TEST_F(AlignViewByLine, ALockedViewThatHangsOnItStays)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {200, 200});
  const ZolIQeiViewPositioningLink_var link = locked;
  link->SetReferenceView(ZolIQeiViewPositioningLink_var(view), 0, 0);
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  Start();
  PickLineAt(100, 50);
  PickLineAt(300, 80);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("100,80 200,200", GetPlace(view) + " " + GetPlace(locked));
  // The locked view cannot come along, so its link is broken rather than the alignment refused.
  // The undo restores the link.
  EXPECT_FALSE(link->IsLinked());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(link->IsLinked());
}

TEST_F(AlignViewByLine, TextsStayUprightInATurnedView)
{
  const ZolIDrwText_var text = AddText(0, 60);
  // The first edge of the first contour has to be level as it is drawn. A text without records
  // counts as not upright, so the check cannot pass when nothing is drawn.
  const auto isUpright = [&text] {
    const auto records = ZolViewerDriver::RecordsOf(text);
    return !records.empty() &&
           std::abs((records[0].contours[0][1] - records[0].contours[0][0]).GetY()) < 1e-3;
  };
  AddLine(other, {0, 100}, {40, 140});
  Start();
  PickLineAt(100, 50);
  // The other view stands at (300, 80), so this hits (20, 120), the middle of the line that rises
  // by 45 degrees.
  Click(320, 200);
  EXPECT_EQ("100,50 @45", GetPlace(view));
  EXPECT_TRUE(isUpright());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(isUpright());
}

TEST_F(AlignViewByLine, StepsCanBeUndoneAndRedone)
{
  const ZolBaseUnknown_var point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(Point(20, 20).Data()));
  Select({view});
  Start();
  PickLineAt(100, 50);
  // A second pick in the same view replaces the element to be aligned, and the command goes on
  // waiting for a reference. This one is the point, at (100 + 20, 50 + 20).
  Click(120, 70);
  EXPECT_EQ("ReferenceElement", GetState());
  EXPECT_TRUE(ZolEngine::Undo());  // the line again
  EXPECT_EQ("ReferenceElement", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("ElementToBeAligned", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  // The point lies at a height of 70 and the reference at 80, so the view moves up by 10; the line
  // would have taken it to 100,80.
  PickLineAt(300, 80);
  EXPECT_EQ("100,60", GetPlace(view)) << "by the point";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("100,50", GetPlace(view));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("100,60", GetPlace(view));

  // What is deleted meanwhile has to be chosen again.
  Select({});
  Start();
  // The view is at 100,60 now, which puts the point at (120, 80).
  Click(120, 80);
  Delete(point);
  EXPECT_EQ("AlignmentSelection", GetState());
  PickLineAt(100, 60);
  Delete(view);
  EXPECT_EQ("AlignmentSelection", GetState());
  ZolEngine::Escape();
  EXPECT_EQ("", GetState());
}

TEST_F(AlignViewByLine, ItIsShownWhatWouldMeet)
{
  /** Lines by their length, symbols by their kind. */
  const auto getShown = [] {
    std::string shown;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      // Records of other objects, such as the lines in the views, are left out.
      if (!record.object || !record.object->IsAKindOf("ZolHostAlignElementAgent")) continue;
      const bool isLine = record.kind == ZolRecordKind::Line;
      const auto& points = record.contours;
      shown += isLine ? std::to_string(std::lround(points[0][0].DistanceTo(points[0][1]))) + "mm "
                      : "s" + std::to_string(record.symbol) + " ";
    }
    return shown;
  };
  const auto getShownAt = [&](double x, double y) {
    ZolViewerDriver::MoveTo(Point(x, y));
    return getShown();
  };
  AddPoint(view, {20, 20});
  Start();
  EXPECT_EQ("s5 s3 ", getShownAt(120, 70));
  EXPECT_EQ("50mm s17 s6 ", getShownAt(110, 50));
  EXPECT_EQ("", getShownAt(200, 200));
  PickLineAt(100, 50);
  EXPECT_EQ("50mm s17 s6 ", getShownAt(310, 80));
  ZolViewerDriver::SetModifiers(1);
  // With the key the near ends would meet. From (100, 50) to (300, 80) the distance is the root of
  // 200 * 200 + 30 * 30, about 202.
  EXPECT_EQ("50mm s17 s6 202mm ", getShownAt(311, 80)) << "the way that it would go";
  EXPECT_EQ("", getShownAt(200, 200));
}

TEST_F(AlignViewByLine, LinksThatWouldMoveItAgainAreBroken)
{
  const ZolIView_var third = ZolDrawingDriver::AddView(sheet, 1, {200, 200}),
                     fourth = ZolDrawingDriver::AddView(sheet, 1, {0, 200});
  const auto link = [](const ZolIView_var& view, const ZolIView_var& reference) {
    ZolIQeiViewPositioningLink_var(view)->SetReferenceView(reference, 0, 0);
  };
  const auto isLinked = [](const ZolIView_var& view) {
    return ZolIQeiViewPositioningLink_var(view)->IsLinked() != 0;
  };
  // The chain runs from fourth over third and view to other. The alignment moves view, so the
  // links of view and third are broken; fourth hangs on third, which stays where it is, and keeps
  // its link.
  link(view, other);
  link(third, view);
  link(fourth, third);
  Start();
  PickLineAt(100, 50);
  PickLineAt(300, 80);
  EXPECT_EQ("100,80", GetPlace(view));
  EXPECT_EQ("200,200", GetPlace(third));
  EXPECT_FALSE(isLinked(view) || isLinked(third));
  EXPECT_TRUE(isLinked(fourth));
  EXPECT_EQ(1, view->IsPositionedByDrafting());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(isLinked(view) && isLinked(third));
}

TEST_F(AlignViewByLine, CalloutsAreLinesToo)
{
  typedef ZolQelAlignViewService Service;
  const auto part = ZolTake(new ZolFeatureObject("Part"));
  for (const bool isGenerated : {false, true})
    for (const int kind : {0, 1}) {
      SCOPED_TRACE(testing::Message() << isGenerated << kind);
      if (isGenerated) ZolDrawingDriver::SetGeneration(view, part, 0);
      ZolBaseUnknown_var callout = ZolDrawingDriver::AddCallout(view, kind, {0, 20}, {40, 20});
      // Starts with another type than the expected one, so that the answer must come from the
      // call.
      Service::ElementTypeForViewAlignment type = Service::PointElement;
      Point picked(135, 71), first, second;
      EXPECT_EQ(S_OK, Service::GetDataFromSelection(callout, picked, view, type, first, second));
      EXPECT_EQ(Service::LineElement, type);
      // The callout runs from (100, 70) to (140, 70) in the sheet. The pick at x = 135 is closer
      // to the right end, which therefore comes first.
      EXPECT_POINT(140, 70, first);
      EXPECT_POINT(100, 70, second);
    }

  // Once the part is the view's associated object, a callout like the ones before is no longer
  // accepted and the call returns S_FALSE.
  ZolSysDynamicCast<ZolViewObject>(view)->SetAssociatedObject(part);
  ZolBaseUnknown_var callout = ZolDrawingDriver::AddCallout(view, 0, {0, 20}, {40, 20});
  Service::ElementTypeForViewAlignment type = Service::PointElement;
  Point picked(135, 71), first, second;
  EXPECT_EQ(S_FALSE, Service::GetDataFromSelection(callout, picked, view, type, first, second));
}
