/*
 * The first test checks the arithmetic that gives each element its place from the collected
 * coordinates. The others drive the positioning window as a user would: they select or click
 * elements, press buttons, set lengths, and compare the places with expected strings. Buttons work
 * on the places the elements had when they joined, separately for x and y, so the order of presses
 * matters only within one axis. Undo, cancel, locks, deletions and links between elements are
 * checked along the same path.
 */
#include <cstdio>

#include "ViewTest.h"
#include "ZolCoordinateArrangement.h"
#include "ZolDftModelToolbox.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolViewerDriver.h"

typedef ZolCoordinateArrangement Arrangement;

TEST(CoordinateArrangement, PlacesElementsByTheirRank)
{
  // The second argument of Place is the element's present coordinate, here 1, so Keep gives 1 and
  // Move gives 1 + 5 = 6. Center takes the middle of the extremes, (10 + 50) / 2 = 30, not the
  // mean. Distribute keeps the extremes and spreads the ranks evenly between them: 12 is the
  // middle one of 10, 12 and 40 and goes to 25. Spacing from the lowest puts 20 at 15 and 30 at
  // 20.
  const struct {
    std::vector<double> collected;
    int operation;
    double value;
    std::vector<double> places;
  } cases[] = {{{30, 10, 20}, Arrangement::Keep, 5, {1, 1, 1}},
               {{30, 10, 20}, Arrangement::Set, 5, {5, 5, 5}},
               {{30, 10, 20}, Arrangement::Move, 5, {6, 6, 6}},
               {{30, 10, 20}, Arrangement::AlignLowest, 5, {10, 10, 10}},
               {{30, 10, 20}, Arrangement::AlignHighest, 5, {30, 30, 30}},
               {{10, 20, 50}, Arrangement::Center, 5, {30, 30, 30}},
               {{40, 12, 10}, Arrangement::Distribute, 5, {40, 25, 10}},
               {{7}, Arrangement::Distribute, 5, {7}},
               {{30, 10, 20}, Arrangement::SpaceFromLowest, 5, {20, 10, 15}},
               {{30, 10, 20}, Arrangement::SpaceFromHighest, 5, {30, 20, 25}},
               {{10, 10, 0}, Arrangement::SpaceFromLowest, 5, {5, 10, 0}}};  // equal ones keep their order
  for (const auto& [collected, operation, value, places] : cases) {
    const Arrangement arrangement(collected);
    std::vector<double> result;
    for (std::size_t i = 0; i < collected.size(); ++i)
      result.push_back(arrangement.Place(i, 1, operation, value));
    EXPECT_EQ(result, places) << "operation " << operation;
  }
}

/** The user of the window that positions texts, dittos and views. */
class PositioningTest : public ViewTest {
protected:
  // The own view lies at (100, 50) and the other one at (300, 80). Clicks are given on the sheet,
  // so they have to add the place of the view.
  PositioningTest() : ViewTest({100, 50}, ZolMathPoint2D(300, 80)) {}

  static void Start() { ZolEngine::Start("ZolQelPositioningCmd"); }
  void StartOn(std::initializer_list<ZolBaseUnknown_var> elements)
  {
    Select(elements);
    Start();
  }

  // Gives null also for a window that exists but is hidden, so the tests can use it to ask whether
  // the user sees the window.
  static ZolDlgDialog* GetWindow()
  {
    ZolDlgDialog* found = nullptr;
    for (ZolDialog* window : ZolDlgDriver::Windows())
      if (window->GetName() == "PositioningWnd") found = dynamic_cast<ZolDlgDialog*>(window);
    return found && found->GetVisibility() == ZolDlgShow ? found : nullptr;
  }
  static ZolDialog* Find(const char* name) { return ZolDlgDriver::Find(GetWindow(), name); }
  static void Press(const char* name) { EXPECT_TRUE(ZolDlgDriver::Press(Find(name))) << name; }
  static void Spin(const char* name, double shown)
  {
    EXPECT_TRUE(ZolDlgDriver::SpinShown(dynamic_cast<ZolDlgSpinner*>(Find(name)), shown)) << name;
  }
  // The factor brings the value to the measure that Spin takes: after a spin to 8 this reads 8.
  static double GetLength(const char* name)
  {
    return dynamic_cast<ZolDlgSpinner*>(Find(name))->GetValue() * 1000;
  }

  /** "x,y" for each, with the anchor of a text behind it. */
  static std::string Read(std::initializer_list<ZolBaseUnknown_var> elements)
  {
    // The kind of an element decides how its place is read: a ditto by the shift in its matrix, a
    // view by its position, and anything else as an annotation. Rounding to two decimals hides the
    // noise of conversions. The anchor is added only when it is not zero, so views and dittos show
    // none.
    std::string all;
    for (const ZolBaseUnknown_var& element : elements) {
      ZolMathPoint2D place;
      double t[6];
      int anchor = 0;
      if (const ZolI2DDitto_var ditto = element) {
        ditto->GetTransformation(t);
        place = {t[4], t[5]};
      } else if (const ZolIDftViewPositioning_var positioned = element) {
        place = positioned->GetPosition();
      } else {
        place = ZolIDrwAnnotation_var(element)->GetPosition();
        ZolDrwAnchorPoint code{};
        ZolIDrwTextProperties_var(element)->GetAnchorPoint(code);
        anchor = code;
      }
      char text[60];
      std::snprintf(text, sizeof text, "%s%g,%g", all.empty() ? "" : " ",
                    std::round(place.GetX() * 100) / 100, std::round(place.GetY() * 100) / 100);
      all += text;
      if (anchor) all += "/" + std::to_string(anchor);
    }
    return all;
  }
};

TEST_F(PositioningTest, EachButtonStartsFromWhereTheTextsWere)
{
  // The extremes are 10 and 30 in x, 0 and 40 in y. Center gives x = 20 although the button before
  // it had put all texts at 10. The vertical buttons then leave x as the last horizontal one made
  // it. The anchor follows both axes: Right gives 7, Middle makes it 8 and Bottom 9.
  const ZolIDrwText_var a = AddText(30, 0), b = AddText(10, 40), c = AddText(20, 10);
  StartOn({a, b, c});
  ASSERT_TRUE(GetWindow());
  for (const auto& [button, places] : {std::pair("_pushLeft", "10,0/1 10,40/1 10,10/1"),
                                       {"_pushCenter", "20,0/4 20,40/4 20,10/4"},
                                       {"_pushRight", "30,0/7 30,40/7 30,10/7"},
                                       {"_pushTop", "30,40/7 30,40/7 30,40/7"},
                                       {"_pushMiddle", "30,20/8 30,20/8 30,20/8"},
                                       {"_pushBottom", "30,0/9 30,0/9 30,0/9"},
                                       {"_pushDistribY", "30,0/9 30,40/9 30,20/9"},
                                       {"_pushMinX", "30,0/3 10,40/3 20,20/3"},
                                       {"_pushDistribX", "30,0/3 10,40/3 20,20/3"}}) {
    Press(button);
    EXPECT_EQ(Read({a, b, c}), places) << button;
  }
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // All presses of one session make a single step once the window is closed with OK, and undoing
  // it brings the anchors back too.
  EXPECT_EQ(GetUndoTitles(), "[Element Positioning]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read({a, b, c}), "30,0/1 10,40/1 20,10/1");
}

TEST_F(PositioningTest, AButtonShowsItsLengthBeforeItAppliesIt)
{
  // The view of the fixture is replaced as well, so the texts added next belong to the turned one.
  const ZolIView_var turned = view = ZolDrawingDriver::AddView(sheet, 1, {50, 50}, ZolPI / 6, 2);
  const ZolIDrwText_var a = AddText(0, 0), b = AddText(30, 7);
  StartOn({a, b});
  // The button in use is known by its empty second icon.
  const auto isCurrent = [](const char* button) { return Find(button)->GetIconName(1).IsEmpty(); };
  EXPECT_TRUE(isCurrent("_pushMinX") && isCurrent("_pushIncX") && !isCurrent("_pushMaxX"));
  // 8 on the sheet are 4 in a view of scale 2, so the second text goes to x = 4.
  Spin("_spinnerSpace", 8);  // on the sheet
  EXPECT_EQ(Read({a, b}), "0,0/1 4,7/1");
  // This button was not the current one, so the first press only makes it current and shows its
  // own length of 10. The second press applies it: 10 on the sheet are 5 in the view, which puts
  // the first text at 30 - 5 = 25.
  Press("_pushMaxX");
  EXPECT_EQ(GetLength("_spinnerSpace"), 10);
  EXPECT_TRUE(isCurrent("_pushMaxX") && !isCurrent("_pushMinX"));
  EXPECT_EQ(Read({a, b}), "0,0/1 4,7/1");
  Press("_pushMaxX");
  EXPECT_EQ(Read({a, b}), "25,0/7 30,7/7");
  // Each of the two buttons keeps its own length, so the 8 is back.
  Press("_pushMinX");
  EXPECT_EQ(GetLength("_spinnerSpace"), 8);

  // A move tells the whole way.
  Press("_pushIncX");
  // The second press adds nothing: a move of 10 means 5 in the view from x = 25, however often it
  // is pressed. It makes no undo step either.
  Press("_pushIncX");
  EXPECT_EQ(Read({a, b}), "30,0/7 35,7/7");
  // The new length replaces the old one: 25 + 25 / 2 = 37.5, not 30 + 12.5.
  Spin("_spinnerMove", 25);
  EXPECT_EQ(Read({a, b}), "37.5,0/7 42.5,7/7");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read({a, b}), "30,0/7 35,7/7");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read({a, b}), "25,0/7 30,7/7");
  ASSERT_TRUE(GetWindow());
  // Undo took back the places but not the length of 25, so one press gives 37.5 again.
  Press("_pushIncX");
  EXPECT_EQ(Read({a, b}), "37.5,0/7 42.5,7/7");
  Press("_pushLeft");
  Press("_pushIncX");
  EXPECT_EQ(Read({a, b}), "12.5,0/1 12.5,7/1");
  // Unlike Cancel, Escape keeps what was done and closes the window.
  ZolEngine::Escape();
  EXPECT_EQ(Read({a, b}), "12.5,0/1 12.5,7/1");
  EXPECT_FALSE(GetWindow());
}

TEST_F(PositioningTest, CancelLeavesNoTrace)
{
  const ZolIDrwText_var a = AddText(30, 0), b = AddText(10, 40);
  StartOn({a, b});
  Press("_pushRight");
  Press("_pushBottom");
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetWindow()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(Read({a, b}), "30,0/1 10,40/1");
  EXPECT_EQ(GetUndoTitles(), "");
}

TEST_F(PositioningTest, TheUserAddsAndRemovesElementsOfOneView)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Parts", 1), "Bolt");
  AddLine(detail, {0, 0}, {20, 0});
  ZolIAnnBaseFactory_var(detail)->CreateText(0, 10, "M8");
  drawing->SetCurrentSheet(sheet);
  // No turn and no scale, only a shift to (50, 30). The text of the detail at (0, 10) thus shows
  // at (50, 40) in the view.
  const double t[] = {1, 0, 0, 1, 50, 30};
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(view, detail, t);
  const ZolIDrwText_var a = AddText(0, 0), b = AddText(10, 60),
                        elsewhere = ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "Hello");
  const auto click = [](double x, double y) { ZolViewerDriver::Click(ZolMathPoint2D(100 + x, 50 + y)); };
  const auto getSelected = [] { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); };

  Start();
  EXPECT_EQ(GetState(), "waitForEltState");
  click(2, -1);
  ASSERT_TRUE(GetWindow());
  click(12, 59);
  Press("_pushLeft");
  EXPECT_EQ(Read({a, b}), "0,0/1 0,60/1");
  // A text of another view, that view itself and an empty spot are all refused while texts of the
  // first view are chosen.
  ZolViewerDriver::Click(ZolMathPoint2D(302, 79));
  ZolEngine::PickInTree(MakePath({drawing, sheet, other}), 1);
  click(-50, -20);
  EXPECT_EQ(Read({a, b, elsewhere}), "0,0/1 0,60/1 0,0/1");
  EXPECT_EQ(getSelected(), 2);

  // A changed choice puts the elements back where they were before it was arranged, so the second
  // text returns to x = 10.
  click(51, 39);  // its text, which goes with it
  EXPECT_EQ(Read({a, b}), "0,0/1 10,60/1");
  EXPECT_EQ(getSelected(), 3);
  Press("_pushBottom");
  EXPECT_EQ(Read({a, b, ditto}), "0,0/3 10,0/3 50,0");
  // The line of the ditto now runs from 150 to 170 on the sheet at a height of 50, so a pick there
  // must find it.
  EXPECT_FALSE(ZolViewerDriver::PickedPaths(ZolMathPoint2D(165, 50)).empty());  // it is drawn there
  // The first undo takes back the button, the second the added ditto. That also restores the
  // earlier left alignment.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read({a, b, ditto}), "0,0/1 0,60/1 50,30");
  EXPECT_EQ(getSelected(), 2);
  Press("_pushBottom");
  EXPECT_EQ(Read({a, b, ditto}), "0,0/3 0,0/3 50,30");

  // With the bottom anchor the texts lie above y = 0. Removing one of them puts the other back to
  // its first anchor, where it hangs below its point, so the next click has to go to -1.
  click(2, 1);  // both lie there, the second above the first
  EXPECT_EQ(getSelected(), 1);
  click(2, -1);
  EXPECT_EQ(getSelected(), 0);
  // Nothing is chosen any more, so the button has nothing to move.
  Press("_pushRight");
  EXPECT_EQ(Read({a, b, ditto}), "0,0/1 10,60/1 50,30");
  // With the choice empty, views can be taken instead of texts. The text clicked after them is
  // refused and keeps its place while the views move.
  ZolEngine::PickInTree(MakePath({drawing, sheet, other}), 1);
  ZolEngine::PickInTree(MakePath({drawing, sheet, view}), 1);
  click(2, -1);
  Press("_pushTop");
  EXPECT_EQ(Read({other, view, a}), "300,80 100,80 0,0/1");
  while (ZolEngine::Undo()) {
  }
  // Undoing everything leads back to the first state and hides the window. Redoing everything
  // brings both the places and the window back.
  EXPECT_EQ(GetState(), "waitForEltState");
  EXPECT_FALSE(GetWindow());
  while (ZolEngine::Redo()) {
  }
  EXPECT_EQ(Read({other, view, a}), "300,80 100,80 0,0/1");
  EXPECT_TRUE(GetWindow());
}

TEST_F(PositioningTest, SelectingElementsChangesNothing)
{
  // Angle, scale and coordinates are picked so that a conversion there and back could leave
  // rounding errors. A place written without need would then show as an undo step.
  const ZolIView_var small = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0.3, 0.6);
  std::vector<ZolBaseUnknown_var> dimensions;
  for (const double x : {0.1, 33.3, 67.7})
    dimensions.push_back(
        ZolDrawingDriver::AddDimension(small, ZolDrwDimDistance, {{x, 1.0 / 3}, {x + 20.7, 7.1}}));
  Select(dimensions);
  Start();
  ASSERT_TRUE(GetWindow());
  ZolViewerDriver::Click(ZolMathPoint2D(-300, -300));
  const auto path = ZolTake(MakePath({drawing, sheet, small, dimensions[1]}).Clone());
  ZolEngine::PickInTree(*path, 1);  // it takes no part any more
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(PositioningTest, WhatIsLockedStays)
{
  const ZolIView_var third = ZolDrawingDriver::AddView(sheet, 1, {500, 10});
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  ZolBaseUnknown_var main;
  sheet->GetMainView(main);
  Select({main, other, view, third});
  Start();
  Press("_pushLeft");
  Press("_pushTop");
  // The locked view neither moves nor counts: with its height of 80 among the places, the top
  // would be 80 and not 50.
  EXPECT_EQ(Read({other, view, third}), "300,80 100,50 100,50");
  // The lock is looked at when a button is pressed, so a view locked after it was selected stays
  // as well.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Press("_pushRight");
  EXPECT_EQ(Read({view, third}), "100,50 500,50");
  ZolEngine::Escape();

  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  const ZolIDrwText_var a = AddText(0, 0), b = AddText(10, 20);
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  StartOn({a, b});
  // A locked view holds its texts too, even when they were chosen before.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Press("_pushLeft");
  EXPECT_EQ(Read({a, b}), "0,0/1 10,20/1");
  ZolEngine::Escape();
}

TEST_F(PositioningTest, TextsOfTheSheetAreInItsMeasure)
{
  ZolBaseUnknown_var main;
  sheet->GetMainView(main);
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(main)->CreateText(5, 5, "Scale 1:2");
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(7, 4));
  // One element is enough for a move. The length of 10 is not divided by any scale here, so x goes
  // from 5 to 15.
  Press("_pushIncX");
  EXPECT_EQ(Read({text}), "15,5/1");
  ZolEngine::Escape();
}

TEST_F(PositioningTest, WhatHangsOnAnotherElementLandsOnceToo)
{
  const ZolIView_var third = ZolDrawingDriver::AddView(sheet, 1, {500, 110});
  // The third view follows the other, which follows the first. Moving a reference may carry its
  // followers along, so a follower moved again on its own account would land too far: the third
  // view would come to 530 instead of 510.
  ZolIQeiViewPositioningLink_var(third)->SetReferenceView(ZolIQeiViewPositioningLink_var(other), 0, 0);
  ZolIQeiViewPositioningLink_var(other)->SetReferenceView(ZolIQeiViewPositioningLink_var(view), 0, 0);
  const ZolIDrwText_var a = AddText(0, 0), b = AddText(30, 20), c = AddText(60, 50);
  // The third text hangs on the second and the second on the first, a chain like that of the
  // views.
  for (const auto& [follower, reference] : {std::pair(c, b), {b, a}})
    ZolIDrwAnnotation_var(follower)->CreateAssociativePosition(reference, 0, 1, ZolAssOnAnnotation,
                                                               ZolAssOnElement);
  const struct {
    std::vector<ZolBaseUnknown_var> elements;  // followers first
    const char *start, *left, *top, *moved;
  } cases[] = {{{third, other, view},
                "500,110 300,80 100,50",
                "100,110 100,80 100,50",
                "500,110 300,110 100,110",
                "510,110 310,80 110,50"},
               {{c, b, a},
                "60,50/1 30,20/1 0,0/1",
                "0,50/1 0,20/1 0,0/1",
                "60,50/1 30,50/1 0,50/1",
                "70,50/1 40,20/1 10,0/1"}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.start);
    const auto read = [&row] { return Read({row.elements[0], row.elements[1], row.elements[2]}); };
    Select(row.elements);
    Start();
    Press("_pushLeft");
    EXPECT_EQ(read(), row.left);
    EXPECT_TRUE(ZolEngine::Undo());
    Press("_pushTop");
    EXPECT_EQ(read(), row.top);
    EXPECT_TRUE(ZolEngine::Undo());
    Press("_pushIncX");
    EXPECT_EQ(read(), row.moved);
    EXPECT_TRUE(ZolDlgDriver::PressCancel(GetWindow()));
    EXPECT_EQ(read(), row.start);
  }
}

TEST_F(PositioningTest, AMakeUpAboveItsViewStandsForIt)
{
  ZolIDftViewMakeUp_var makeUp;
  ZolDftModelToolbox::FindMakeup(other, makeUp);
  Select({view});
  // The path names the make-up above the view, yet the view is what has to move, from a height of
  // 80 to 50.
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(
      ZolTake(MakePath({drawing, sheet, makeUp, other}).Clone()));
  Start();
  Press("_pushBottom");
  EXPECT_EQ(Read({view, other}), "100,50 300,50");
  EXPECT_TRUE(other->IsPositionedByDrafting());
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetWindow()));
  EXPECT_EQ(Read({view, other}), "100,50 300,80");
}

TEST_F(PositioningTest, WhatIsDeletedMeanwhileTakesNoPart)
{
  const ZolIDrwText_var a = AddText(0, 0), b = AddText(10, 20), c = AddText(20, 40);
  StartOn({a, b, c});
  // The deleted text had the lowest x, 0. The others now line up at 10, the lowest of those left.
  Delete(a);
  Press("_pushLeft");
  EXPECT_EQ(Read({b, c}), "10,20/1 10,40/1");
  Press("_pushRight");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read({b, c}), "10,20/1 10,40/1");
  Delete(b);
  // A single element has nothing to be spread between, so it goes back to its own x of 20.
  Press("_pushDistribX");
  EXPECT_EQ(Read({c}), "20,40/1");
  Delete(c);
  // The window goes away with the last element, but the earlier steps can still be undone.
  EXPECT_FALSE(GetWindow());
  EXPECT_TRUE(ZolEngine::Undo());
}

TEST_F(PositioningTest, CancelBringsNothingDeletedBack)
{
  const ZolIDrwText_var a = AddText(0, 0), b = AddText(10, 20);
  StartOn({a, b});
  Press("_pushRight");
  // This deletion is not a step of the window. Cancel therefore takes back the alignment of the
  // remaining text, but the deleted one stays deleted.
  Delete(a);
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetWindow()));
  EXPECT_TRUE(a->IsNull());
  EXPECT_EQ(Read({b}), "10,20/1");
}

TEST_F(PositioningTest, PartsOfADittoStandForItOnce)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Parts", 1), "Bolt");
  const ZolBaseUnknown_var line = AddLine(detail, {0, 0}, {20, 0}),
                           label = ZolIAnnBaseFactory_var(detail)->CreateText(0, 10, "M8");
  drawing->SetCurrentSheet(sheet);
  const double t[] = {1, 0, 0, 1, 50, 30};
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(view, detail, t);
  const ZolIDrwText_var a = AddText(0, 0), b = AddText(10, 60);
  Select({a, b});
  // Both parts lead to the same ditto, which must count once. With x at 0, 10 and 50 the middle
  // text goes to 25; a ditto counted twice would put it at about 16.67.
  for (const ZolBaseUnknown_var& part : {line, label})
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(
        ZolTake(MakePath({drawing, sheet, view, ditto, part}).Clone()));
  Start();
  Press("_pushDistribX");
  EXPECT_EQ(Read({a, b, ditto}), "0,0/1 25,60/1 50,30");
  ZolEngine::Escape();
}
