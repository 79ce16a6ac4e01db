// Elements are mirrored, isolated, updated and made pickable.

#include "DrawingTest.h"
#include "ZolDimensionFactory.h"
#include "ZolDimensionObject.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolI2DWFFactory.h"
#include "ZolICst.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"
#include "ZolIVrnParm.h"
#include "ZolParameterObject.h"
#include "ZolPictureObject.h"
#include "ZolPlaneCurve.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSketchGeometry.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

/** `view` lies at (100, 50) on the sheet and has a line from (0, 0) to (50, 0). */
class GeneralCommandsTest : public DrawingTest {
protected:
  // Takes coordinates of `view` and adds its origin on the sheet: Click(20, 0) hits the sheet at
  // (120, 50), on the line.
  static void Click(double x, double y) { ZolViewerDriver::Click(ZolMathPoint2D(100 + x, 50 + y)); }
  static ZolViewObject& Get(const ZolIView_var& view)
  {
    // The result of the cast is dereferenced at once, so the view must be backed by a
    // ZolViewObject.
    return *dynamic_cast<ZolViewObject*>(view->GetImpl());
  }

  /** The lines and texts of the view, by their ends and anchors. */
  std::string GetContent() const
  {
    std::string content;
    // Rounds to whole numbers, so that small errors of calculation do not make two contents
    // differ.
    const auto add = [&content](const ZolMathPoint2D& point) {
      content += "(" + std::to_string(int(std::lround(point.GetX()))) + "," +
                 std::to_string(int(std::lround(point.GetY()))) + ")";
    };
    const ZolFeatureObject& sketch = Get(view);
    // Children are counted from 1 and listed in their order in the view. New elements come last,
    // which is why tests can expect the former content with something appended.
    for (int i = 1; i <= sketch.GetChildCount(); ++i) {
      if (const auto* const curve = dynamic_cast<ZolCurveObject*>(sketch.GetChild(i))) {
        content += " ";
        add(curve->GetCurve().GetStart());
        add(curve->GetCurve().GetEnd());
      }
      // The handle is empty for a child that is not a text, and the child is then passed over.
      if (const ZolIDrwText_var text = sketch.GetChild(i)) {
        content += " " + text->GetString().ToUtf8();
        add(text->GetPosition());
      }
    }
    return content;
  }
};

// ---- symmetry

TEST_F(GeneralCommandsTest, ALineIsMirroredAboutAnother)
{
  AddLine(view, {60, -20}, {60, 20});
  const std::string before = GetContent();
  ZolEngine::Start("ZolQelSymmetryCmd");
  Click(20, 0);
  EXPECT_EQ(GetState(), "Axis");
  // Giving up while the axis is still awaited must leave the view unchanged.
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetContent(), before);

  ZolEngine::Start("ZolQelSymmetryCmd");
  Click(20, 0);
  Click(60, 10);
  EXPECT_EQ(GetState(), "");
  // About x = 60 an x becomes 120 - x, so the ends 0 and 50 become 120 and 70. The start stays the
  // start, hence the order.
  EXPECT_EQ(GetContent(), before + " (120,0)(70,0)");
  EXPECT_EQ(GetUndoTitles(), "[Symmetry]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetContent(), before);
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetContent(), before + " (120,0)(70,0)");
}

TEST_F(GeneralCommandsTest, WhatIsSelectedIsMirroredTogether)
{
  const ZolBaseUnknown_var axis = AddLine(view, {60, -20}, {60, 20});
  const ZolIDrwText_var text = AddText(10, 10);
  constexpr int LeftSide = 8, RightSide = 6;
  const ZolIDrwLeader_var leader = AddLeader(text, {5, 0}, LeftSide);
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {50, 0}});
  // Counted beforehand, because GetContent lists only curves and texts and a copied dimension
  // would not appear in it.
  const int dimensions = ZolDrawingDriver::CountChildren(view, "DrwDimension");
  ZolBaseUnknown_var arrow;
  ZolIAnnBaseFactory_var(view)->CreateArrow({0, 20}, {20, 30}, -999, -999, line, nullptr, arrow);
  const auto picture = ZolTake(new ZolPictureObject(nullptr));
  Get(view).AddChild(picture);
  // Six elements are selected, the later axis among them. It gets no copy, so five images are
  // selected afterwards.
  Select({line, text, dimension, arrow, ZolBaseUnknown_var(picture), axis});
  ZolEngine::Start("ZolQelSymmetryCmd");
  EXPECT_EQ(GetState(), "Axis");
  Click(60, 10);
  EXPECT_EQ(GetContent(), " (0,0)(50,0) (60,-20)(60,20) Hello(10,10) (120,0)(70,0) Hello(110,10)");
  EXPECT_EQ(ZolDrawingDriver::CountChildren(view, "DrwDimension"), 2 * dimensions);
  EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(), 5) << "the axis is its own image";
  EXPECT_TRUE(ZolEngine::Undo());

  // The command takes its mode through a pointer that is not const, hence the const_cast where it
  // is passed.
  const int mode = 1;  // the elements themselves
  Select({text});
  ZolEngine::Start("ZolQelSymmetryCmd", const_cast<int*>(&mode));
  Click(60, 10);
  EXPECT_EQ(GetContent(), " (0,0)(50,0) (60,-20)(60,20) Hello(110,10)");
  ZolDrwAnchorPoint anchor{};
  ZolIDrwTextProperties_var(text)->GetAnchorPoint(anchor);
  // The text ran from x = 10 towards the axis. Now placed at 110, it has to run back towards the
  // axis, so it is anchored on its right.
  EXPECT_EQ(ZolDrwAnchorTopRight, anchor) << "as near to the line as before";
  int used = 0, chosen = 0;
  leader->GetAnchorLocation(used, chosen);
  EXPECT_EQ(RightSide, chosen) << "the leader does not run through the text";
}

TEST_F(GeneralCommandsTest, WhatHangsOnAnotherMirroredTextLandsOnce)
{
  AddLine(view, {60, -20}, {60, 20});
  // `below` hangs on `text` and so moves along with it, besides being selected itself.
  const ZolIDrwText_var text = AddText(10, 10), below = AddText(20, 0, "World");
  EXPECT_EQ(S_OK, below->CreateAssociativePosition(text, 0, 1, ZolAssOnAnnotation, ZolAssOnElement));
  const int mode = 1;
  // Both orders are tried, since the dependent text may be mirrored before or after the one it
  // hangs on. Either way World goes from 20 to 100 exactly once.
  const std::vector<ZolBaseUnknown_var> orders[] = {{text, below}, {below, text}};
  for (const auto& selected : orders) {
    Select(selected);
    ZolEngine::Start("ZolQelSymmetryCmd", const_cast<int*>(&mode));
    Click(60, 10);
    EXPECT_EQ(GetContent(), " (0,0)(50,0) (60,-20)(60,20) Hello(110,10) World(100,0)");
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

/** Two lines with the distance between them, and a note about the upper one. */
class MirroredAnnotations : public GeneralCommandsTest {
protected:
  // The members are initialised before this body runs, so the note and the upper line exist when
  // the leader joins them.
  MirroredAnnotations()
  {
    AddLine(view, {60, -20}, {60, 60});
    AddLeader(note, {5, 32})->CreateAssociativePosition(high, nullptr, ZolAssOnElement);
  }
  ZolVar<ZolDimensionObject> Measure(ZolDrwDimType type, const std::vector<ZolBaseUnknown_var>& elements)
  {
    ZolDimensionRecord record;
    record.type = type;
    for (const ZolBaseUnknown_var& element : elements)
      record.elements.push_back({ZolBaseUnknown_WR(element->GetImpl()), {1, 20}});
    // The dimension is put into the view before it is returned, so it can be selected and mirrored
    // like the other elements.
    const auto dimension = ZolCreateDimension(record);
    Get(view).AddChild(dimension);
    return dimension;
  }
  /** Answers what is selected then. */
  static std::vector<ZolBaseUnknown_var> Mirror(const std::vector<ZolBaseUnknown_var>& elements, int moves,
                                                const ZolMathPoint2D& axis = {60, 50})
  {
    // The command takes over the selection, so only the axis remains to be clicked. The default
    // point (60, 50) lies on the line that the constructor adds.
    Select(elements);
    ZolEngine::Start("ZolQelSymmetryCmd", &moves);
    Click(axis.GetX(), axis.GetY());
    // Callers take the last entry as the counterpart of the last element they passed, so the one
    // under test goes to the end of the list.
    std::vector<ZolBaseUnknown_var> selected;
    for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths())
      selected.push_back(path->GetLeafElement());
    return selected;
  }
  /** With its leaders. */
  static std::string Draw(const ZolBaseUnknown_var& element)
  {
    std::string all;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      const auto* const drawn = ZolSysDynamicCast<ZolFeatureObject>(record.object);
      // Records of parts beneath the element count as well, which is how its leaders get into the
      // string.
      if (!drawn || !drawn->IsUnder(ZolSysDynamicCast<ZolFeatureObject>(element))) continue;
      all += record.text.ToUtf8();
      for (const ZolMathPoint2D& point : record.GetPoints())
        all +=
            " " + std::to_string(std::lround(point.GetX())) + "," + std::to_string(std::lround(point.GetY()));
    }
    return all;
  }

  // Members are initialised in the order of their declaration, so `width` must come after the two
  // lines it measures. They lie at y = 10 and 32, so it begins with 22.
  const ZolBaseUnknown_var low = AddLine(view, {0, 10}, {20, 10}), high = AddLine(view, {0, 32}, {20, 32});
  const ZolIDrwText_var note = AddText(-20, 50);
  const ZolVar<ZolDimensionObject> width = Measure(ZolDrwDimDistance, {low, high});
};

TEST_F(MirroredAnnotations, StayWhereTheyAre)
{
  // The last element of each selection is the annotation that is watched; those before it are
  // mirrored along with it.
  const std::vector<ZolBaseUnknown_var> selections[] = {
      {note}, {width}, {high, note}, {high, width}, {low, high, width}};
  for (const int moves : {0, 1})
    for (const auto& selected : selections) {
      const std::string before = Draw(selected.back());
      const ZolBaseUnknown_var mirrored = Mirror(selected, moves).back();
      // With `moves` 1 the selected element is still the original, with 0 it is a copy.
      EXPECT_EQ(moves, mirrored == selected.back());
      const std::string shown = Draw(mirrored);
      EXPECT_NE(before, shown);
      // A renewed calculation must not shift anything: the place given by the mirroring has to
      // agree with the one the annotation finds for itself.
      ZolISpecObject_var(mirrored)->UpdateState();
      EXPECT_EQ(shown, Draw(mirrored)) << moves << selected.size();
      EXPECT_TRUE(ZolEngine::Undo());
    }
}

TEST_F(MirroredAnnotations, GoOnHangingOnWhatStaysOnlyWhenTheyMoveThemselves)
{
  for (const int moves : {0, 1}) {
    const ZolBaseUnknown_var text = Mirror({note}, moves).back(), distance = Mirror({width}, moves).back();
    // The upper line goes from y = 32 to 40. Moved annotations still hang on it and read 40 - 10 =
    // 30, with the leader's end at 40; the copies stay at 22 and 32.
    ZolSysDynamicCast<ZolFeatureObject>(high)->Transform(ZolMathTransformation2D(ZolMathVector2D(0, 8)));
    for (const ZolISpecObject_var mirrored : {text, distance}) mirrored->Update();
    EXPECT_DOUBLE_EQ(moves ? 30 : 22, ZolDimensionObject::Find(distance)->GetStoredValue());
    EXPECT_EQ(moves ? 40 : 32, ZolIDrwEltWithLeader_var(text)->GetLeader(1)->GetPoint(1).GetY());
    // Puts the line back, so that the second round starts from the same distance.
    ZolSysDynamicCast<ZolFeatureObject>(high)->Transform(ZolMathTransformation2D(ZolMathVector2D(0, -8)));
  }
}

TEST_F(MirroredAnnotations, GoAlongWithWhatTheyHangOn)
{
  width->SetAngle(40);
  const std::string former = Draw(width);
  Mirror({width, low, high, note}, 1);
  EXPECT_NEAR(-40, width->GetAngle(), 1e-9);
  // The look after mirroring everything is kept as the standard for the case below, where the
  // annotations are not selected.
  const std::string shown[] = {Draw(width), Draw(note)};
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(former, Draw(width));
  // Only the lines are selected now; the dimension and the note must follow by themselves and end
  // up looking just the same.
  Mirror({low, high}, 1);
  EXPECT_EQ(shown[0], Draw(width));
  EXPECT_EQ(shown[1], Draw(note));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(former, Draw(width));
  Mirror({high}, 1);
  EXPECT_NE(former, Draw(width)) << "it still has one of its lines there";
}

/** In the mirror they measure the same, also when their elements turn. */
TEST_F(MirroredAnnotations, FollowTheirElementsAsTheOriginalsDo)
{
  // This axis is slanted. The point (87, 59) clicked below lies on it: nine tenths of the way from
  // (60, -40) along (30, 110).
  AddLine(view, {60, -40}, {90, 70});
  const ZolI2DWFFactory_var factory = view;
  // The three points lie on the circle of radius 15 around the origin; for (9, 12) the squares are
  // 81 + 144 = 225.
  const double center[] = {0, 0}, start[] = {15, 0}, end[] = {9, 12}, left[] = {-15, 0};
  const ZolBaseUnknown_var circle = ZolTake(factory->CreateCircle(center, 15)),
                           from = ZolTake(factory->CreatePoint(start)),
                           to = ZolTake(factory->CreatePoint(end)),
                           beyond = ZolTake(factory->CreatePoint(left));
  const struct {
    ZolDrwDimType type;
    std::vector<ZolBaseUnknown_var> elements;
    bool isOtherPart = false;
  } cases[] = {{ZolDrwDimLength, {AddLine(view, {0, 0}, {30, 10})}},
               {ZolDrwDimLengthCircular, {circle, from, to}},
               {ZolDrwDimLengthCircular, {circle, from, to}, true},
               {ZolDrwDimLengthCircular, {circle, to, beyond}, true}};
  for (const auto& [type, elements, isOtherPart] : cases) {
    std::vector<ZolBaseUnknown_var> all = elements;
    // The dimension goes last, so that all.back() finds it here and again in the list that Mirror
    // returns.
    all.push_back(Measure(type, elements));
    // InvertPart has to come before the value is read, because the image is compared with the
    // length of the other arc.
    if (isOtherPart) ZolDimensionObject::Find(all.back())->InvertPart();
    const double value = ZolDimensionObject::Find(all.back())->GetStoredValue();
    all = Mirror(all, 0, {87, 59});
    ZolDimensionObject* const image = ZolDimensionObject::Find(all.back());
    EXPECT_NEAR(value, image->GetStoredValue(), 1e-6) << type;
    // Takes the dimension out of the list, so that only its elements are turned. Update must then
    // find the same value from their new places.
    all.pop_back();
    for (const ZolBaseUnknown_var& element : all)
      ZolSysDynamicCast<ZolFeatureObject>(element)->Transform(
          {0.4, {3, 4}, ZolMathTransformation2D::Rotation});
    image->Update(0);
    EXPECT_NEAR(value, image->GetStoredValue(), 1e-6) << type;
  }
}

TEST_F(GeneralCommandsTest, EveryStraightLineIsAMirrorForAnInstance)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  AddLine(detail, {0, 0}, {20, 0});
  AddLine(detail, {0, 0}, {0, 5});
  drawing->SetCurrentSheet(sheet);
  // The last two numbers are the origin, so the instance starts at (10, 30); the four before them
  // leave it unturned.
  const double place[] = {1, 0, 0, 1, 10, 30};
  const ZolI2DDitto_var bolt = ZolDrawingDriver::AddDitto(view, detail, place);
  AddLine(view, {60, -20}, {60, 20});
  // An edge generated from a part, at x = 80, as the second kind of mirror beside the drawn line
  // at 60.
  const ZolPlaneLine edge({80, -20}, {80, 20});
  ZolDrawingDriver::AddGeneratedItem(view, &edge, {});
  // The third kind is an axis line made between the two others, at x = 70.
  ZolEngine::Start("Zol2DBaseAxisLineCmd");
  Click(60, 10);
  Click(80, 10);
  const int mode = 1;
  const struct {
    double axis, origin;
  } mirrors[] = {{60, 110}, {80, 50}, {70, 90}};
  // The mirrorings build on each other without undo: 120 - 10 = 110, 160 - 110 = 50, 140 - 50 =
  // 90. Each reverses the sense of x, so t[0] is -1, 1 and -1.
  for (const auto& [axis, origin] : mirrors) {
    SCOPED_TRACE(axis);
    Select({bolt});
    ZolEngine::Start("ZolQelSymmetryCmd", const_cast<int*>(&mode));
    Click(axis, 10);
    double t[6];
    bolt->GetTransformation(t);
    EXPECT_NEAR(t[4], origin, 1e-6);
    EXPECT_NEAR(t[0], origin == 50 ? 1 : -1, 1e-6);
  }
}

TEST_F(GeneralCommandsTest, OfWhatIsSelectedOnlyTheActiveViewIsMirrored)
{
  AddLine(view, {60, -20}, {60, 20});
  const ZolBaseUnknown_var elsewhere = AddLine(other, {0, 0}, {50, 0});
  // GetContent reads only `view`, so the lines of the other view are counted separately.
  const auto count = [this] { return ZolDrawingDriver::CountChildren(other, "2DLine"); };
  const std::string before = GetContent();
  const int former = count();
  // The foreign line comes first in the selection and must not keep the command from going on to
  // the axis.
  Select({elsewhere, line});
  ZolEngine::Start("ZolQelSymmetryCmd");
  EXPECT_EQ(GetState(), "Axis");
  Click(60, 10);
  EXPECT_EQ(GetContent(), before + " (120,0)(70,0)");
  EXPECT_EQ(count(), former);
}

TEST_F(GeneralCommandsTest, ADrivingDimensionIsNotCopiedWhileConstraintsAreCreated)
{
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {50, 0}});
  for (const bool isDriving : {false, true})
    for (const int areCreated : {0, 1}) {
      ZolICst_var(dimension)->SetMode(isDriving ? ZolCstVal_Mode_Constrained : ZolCstVal_Mode_Measured);
      SetOption("CstCreation", areCreated);
      Select({dimension});
      ZolEngine::Start("ZolQelSymmetryCmd");
      // Of the four combinations only a driving dimension with creation switched on is turned
      // down. The command then has nothing to mirror and waits for elements.
      EXPECT_EQ(GetState(), isDriving && areCreated ? "Elements" : "Axis");
      ZolEngine::Escape();
    }
}

// ---- isolation

TEST_F(GeneralCommandsTest, AViewIsIsolated)
{
  ZolDrawingDriver::SetGeneration(view, line, 3);
  // The counter is shared and keeps running, so only its difference counts: isolating must redraw
  // exactly once.
  const int redraws = ZolDfuSpecsTreeToolbox::GetRedrawCount();
  ZolEngine::Start("ZolDrwIsolate");
  // A click on the line is enough to name the view that holds it.
  Click(20, 0);
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(view->IsIsolated());
  EXPECT_FALSE(other->IsIsolated());
  EXPECT_FALSE(Get(view).IsGenerated());
  EXPECT_EQ(ZolDfuSpecsTreeToolbox::GetRedrawCount(), redraws + 1);
  EXPECT_EQ(GetUndoTitles(), "[Isolation]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(view->IsIsolated());
  EXPECT_TRUE(Get(view).IsGenerated());
}

TEST_F(GeneralCommandsTest, OfASheetAllFreeViewsAreIsolated)
{
  const ZolIView_var third = ZolDrawingDriver::AddView(sheet, 1, {0, 0});
  // The state given to `other` is what excludes it from the views that are isolated.
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(5, 5));
  Select({sheet});
  ZolEngine::Start("ZolDrwIsolate");
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(view->IsIsolated());
  EXPECT_TRUE(third->IsIsolated());
  EXPECT_FALSE(other->IsIsolated());

  ZolEngine::Start("ZolDrwIsolate");
  Click(20, 0);  // isolated already
  // A view that is already isolated is not accepted, so the command keeps waiting and has to be
  // ended with Escape.
  EXPECT_EQ(GetState(), "InitState");
  ZolEngine::Escape();
}

TEST_F(GeneralCommandsTest, ATextIsCutFromItsParameter)
{
  const ZolIDrwText_var text = AddText(10, 20, "?");
  const auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12.5));
  Get(view).AddChild(length);
  const ZolIDrwSubString_var part = text;
  int start = 0, end = 1;
  // The range from 0 to 1 covers the single character \"?\", which the link replaces with the
  // value of the parameter.
  part->SetCurrentSubstring(start, end, 1);
  part->LinkToParameter(ZolIVrnParm_var(length));
  Select({text});
  ZolEngine::Start("ZolDrwIsolate");
  EXPECT_EQ(GetState(), "");
  EXPECT_FALSE(view->IsIsolated());
  // The parameter changes after the link is cut, so even an explicit Update must leave the old
  // 12.5mm.
  length->SetStoredValue(7);
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ(text->GetString(), "12.5mm");
}

// ---- update

TEST_F(GeneralCommandsTest, ATableShowsItsParameterAgain)
{
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 60}, 1, 1, 10, 30, table);
  const auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12.5));
  Get(view).AddChild(length);
  ZolBaseUnknown_var cell;
  // Rows and columns of the table are counted from 1.
  table->GetCellObject(1, 1, cell);
  const ZolIDrwText_var text = cell;
  text->SetString("?");
  int start = 0, end = 1;
  const ZolIDrwSubString_var part = text;
  part->SetCurrentSubstring(start, end, 1);
  part->LinkToParameter(ZolIVrnParm_var(length));
  EXPECT_EQ(text->GetString(), "12.5mm");

  ZolEngine::Start("ZolQelUpdateAnnotCmd");
  // The table's corner is at (0, 60), so this point is on its left edge. A table with nothing to
  // update is not accepted and the command goes on waiting.
  Click(0, 55);  // up to date
  EXPECT_EQ(GetState(), "InitState");
  // The changed parameter makes the table out of date while the command runs, so the same click
  // now succeeds and ends it.
  length->SetStoredValue(7);
  Click(0, 55);
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(text->GetString(), "7mm");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(text->GetString(), "12.5mm");
}

TEST_F(GeneralCommandsTest, ALayoutHasNoUpdateOfAnnotations)
{
  ZolDrawingDriver::NewDrawing(1);
  ZolEngine::Start("ZolQelUpdateAnnotCmd");
  EXPECT_EQ(GetState(), "");
  // The refusal is expected to be logged, and the test asks for that entry explicitly.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

// ---- force pick

TEST_F(GeneralCommandsTest, ViewsOfTheKindOfTheActiveOneBecomePickable)
{
  // `other` is put into a state in which it is passed over, although the sheet is selected as a
  // whole.
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  Select({sheet});
  ZolEngine::Start("ZolDrwForcePickCmd");
  EXPECT_TRUE(Get(view).IsPickForced());
  EXPECT_EQ(GetUndoTitles(), "[Force Pick]");
  EXPECT_FALSE(Get(other).IsPickForced());
  ZolBaseUnknown_var background;
  sheet->GetBackgroundView(background);
  EXPECT_FALSE(Get(background).IsPickForced());
  // With the background active the choice turns round: the same command on the same sheet now
  // reaches the background, which it left alone before.
  sheet->SetCurrentView(background);
  Select({sheet});
  ZolEngine::Start("ZolDrwForcePickCmd");
  EXPECT_TRUE(Get(background).IsPickForced());
}
