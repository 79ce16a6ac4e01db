/*
 * Reads back what the viewer draws and picks for annotations, as records whose points are in sheet
 * coordinates. A test makes annotations through the factory, changes them and dispatches a
 * notification, and then compares the records. Often only one object is notified, to see that
 * whatever depends on it is drawn anew as well. A point (x, y) of the view is seen at (50 + 2x, 20
 * + 2y), while characters keep their size on the sheet.
 */
#include <cstdio>

#include <gmock/gmock.h>

#include <set>

#include "Zol2DShapes.h"
#include "ZolAnnSelectionHelper.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwTextNotifications.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrawing.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolImage.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

/** Looks at annotations on the screen: the view is twice as large as its sheet and stands at (50, 20). */
class Drawn : public ZolTest {
protected:
  // The result points into the given vector, so the caller has to keep that alive. Null means that
  // no record has exactly this text; a text is split into records by line and by style, and each
  // piece has to be looked for on its own.
  static const ZolDrawRecord* FindText(const std::vector<ZolDrawRecord>& records,
                                       const ZolUnicodeString& text)
  {
    for (const ZolDrawRecord& record : records)
      if (record.text == text) return &record;
    return nullptr;
  }
  /** Where the text is seen on the sheet. */
  static ZolMathPoint2D FindText(const char* text)
  {
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::Records();
    const ZolDrawRecord* const record = FindText(records, text);
    // A place where nothing is drawn, so that a missing text fails the comparison instead of
    // crashing the test.
    return record ? record->position : ZolMathPoint2D(-999, -999);
  }
  static std::string DescribePick(const ZolMathPoint2D& point)
  {
    const auto paths = ZolViewerDriver::PickedPaths(point);
    // The first path counts. Its leaf is the innermost element of the pick, whose type name is the
    // answer.
    const ZolISpecObject_var leaf = paths.empty() ? nullptr : paths.front()->GetLeafElement();
    ZolString type = "nothing";
    if (leaf) leaf->GetTypeName(type);
    return type.Text();
  }

  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  // Members are initialized in this order: the view needs the sheet of the drawing, and the
  // factory is the view.
  const ZolIView_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {50, 20}, 0, 2);
  const ZolIAnnBaseFactory_var factory = view;
};

TEST_F(Drawn, TextsLeadersAndFollowersMoveTogether)
{
  const ZolIDrwText_var text = factory->CreateText(10, 10, "Two\nlines");
  const ZolIDrwText_var follower = factory->CreateText(10, 30, "follower");
  follower->CreateAssociativePosition(text, 0, 1, ZolAssStandard, ZolAssOnElement);
  ZolBaseUnknown_var object;
  ZolIDftElementWithLeader_var(text)->AddLeader(8, {0, 0}, object, 17);
  // The top of the text is at 20 + 2 * 10 = 40. A record is placed at the bottom of its line, 3.5
  // lower for the first line and 7 for the second.
  EXPECT_EQ(ZolMathPoint2D(70, 36.5), FindText("Two"));
  EXPECT_EQ(ZolMathPoint2D(70, 33), FindText("lines"));
  // A leader is drawn from its far end to the text, so the last point of its line is the one at
  // the text. It is looked up anew at each call, because a redraw replaces the records.
  const auto start = [&] {
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(object))
      if (record.kind == ZolRecordKind::Line) return record.GetPoints().back();
    return ZolMathPoint2D();
  };
  EXPECT_NEAR(1, start().DistanceTo({70, 36.5}), 1e-4) << "it keeps off the characters";

  text->Translate(1, 2);
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  EXPECT_EQ(ZolMathPoint2D(72, 40.5), FindText("Two"));
  EXPECT_NEAR(1, start().DistanceTo({72, 40.5}), 1e-4);
  // It stood at 20 + 2 * 30 - 3.5 = 76.5. The move by 2 in the view adds 4, though only the text
  // was notified.
  EXPECT_EQ(ZolMathPoint2D(72, 80.5), FindText("follower"));

  // Leaders count from 1, so this is the one added above.
  ZolIDftElementWithLeader_var(text)->RemoveLeader(1);
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(object).empty());
}

TEST_F(Drawn, NotesOnNotesFollowAtOnce)
{
  const ZolIDrwText_var first = factory->CreateText(0, 0, "first");
  ZolIDrwText_var last = first;
  // The length matters: if each note asked its predecessor separately for position and angle, the
  // calls would double with each link, up to 2^40 for the last one.
  for (int i = 1; i <= 40; ++i) {  // each follows with its position and its angle
    // Only the end of the chain is called "last", so that FindText cannot meet another note.
    const ZolIDrwText_var note = factory->CreateText(0, -5 * i, i < 40 ? "note" : "last");
    note->CreateAssociativePosition(last, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
    note->CreateAssociativeOrientation(last, ZolAssOnElement);
    last = note;
  }
  const ZolMathPoint2D before = FindText("last");
  first->Translate(3, 4);
  ZolDfsVisuEventsToolbox::DispatchModify(first);
  // The move by (3, 4) doubles on the sheet. It has to arrive unchanged after 40 links, with only
  // the first text notified.
  EXPECT_EQ(before + ZolMathVector2D(6, 8), FindText("last"));
}

TEST_F(Drawn, SymbolsWhoseCharactersHaveNoSizeShrinkToAPoint)
{
  const ZolIDftAnnotationFactory_var symbols = view;
  ZolBaseUnknown_var tolerance, rough, welding;
  ZolIDrwLeader_var leader;
  symbols->CreateGDT(-2, 0, 0, 0, 0, leader, tolerance);
  symbols->CreateRoughness(0, 0, rough);
  symbols->CreateWelding(0, 0, welding, 0, nullptr, nullptr);
  // The three stand at the origin of the view, which is seen at (50, 20). Frames, strokes and
  // characters all have to collapse there, so none of their measures may be independent of the
  // font size.
  for (const ZolBaseUnknown_var& symbol : {tolerance, rough, welding}) {
    ZolIDrwTextProperties_var(symbol)->SetFontSize(0);
    ZolDfsVisuEventsToolbox::DispatchModify(symbol);
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(symbol))
      for (const ZolMathPoint2D& point : record.GetPoints())
        EXPECT_EQ(ZolMathPoint2D(50, 20), point) << symbol->IsA();
  }
}

TEST_F(Drawn, BoldAndItalicCharactersAreSeen)
{
  const ZolIDrwText_var text = factory->CreateText(0, 0, "boldslanted");
  const ZolIDrwTextProperties_var properties = text;
  // The end is exclusive: 0 to 4 is "bold", 4 to 11 is "slanted". Properties set while a part is
  // chosen reach that part alone.
  ZolIDrwSubString_var(text)->SetCurrentSubstring(0, 4, 1);
  properties->SetBold(1);
  ZolIDrwSubString_var(text)->SetCurrentSubstring(4, 11, 1);
  properties->SetItalic(1);
  ZolIDrwSubString_var(text)->Reset();
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  const std::vector<ZolDrawRecord> records = ZolViewerDriver::Records();
  const ZolDrawRecord *const bold = FindText(records, "bold"), *const slanted = FindText(records, "slanted");
  ASSERT_TRUE(bold && slanted);
  EXPECT_EQ(bold->textStyle, (ZolTextStyle{true, false}));
  EXPECT_EQ(slanted->textStyle, (ZolTextStyle{false, true}));
}

TEST_F(Drawn, EachFrameHoldsItsTextAndWhatHangsOnIt)
{
  const ZolIDrwText_var text = factory->CreateText(0, 0, "A framed text");
  // Counts the edges that a ray from the point to the right crosses; an odd number means inside. j
  // follows i and begins with the last point, which closes the outline. A level edge fails the
  // first condition, so the division never meets a height of 0. In a square from (0, 0) to (4, 4),
  // the ray from (1, 2) crosses only the edge at x = 4.
  const auto isInside = [](const std::vector<ZolMathPoint2D>& outline, const ZolMathPoint2D& point) {
    bool isIn = false;
    for (std::size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
      const ZolMathPoint2D &a = outline[i], &b = outline[j];
      if ((a.GetY() > point.GetY()) != (b.GetY() > point.GetY()) &&
          point.GetX() < a.GetX() + (b.GetX() - a.GetX()) * (point.GetY() - a.GetY()) / (b.GetY() - a.GetY()))
        isIn = !isIn;
    }
    return isIn;
  };
  std::set<std::vector<float>> shapes;
  for (int type = 1; type <= 21; ++type) {
    SCOPED_TRACE(type);
    ZolIDrwTextProperties_var(text)->SetFrameType(type);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::RecordsOf(text);
    // The first record filled as an outline is the frame. It has to be found before it is used
    // below.
    const auto frame = std::ranges::find(records, ZolFillOutline, &ZolDrawRecord::fillMode);
    ASSERT_NE(frame, records.end());
    // The points of a text record are the corners of its box, in sheet coordinates like the
    // outline.
    for (const ZolMathPoint2D& corner : FindText(records, "A framed text")->GetPoints())
      EXPECT_TRUE(isInside(frame->GetPoints(), corner)) << testing::PrintToString(corner);
    shapes.insert(ZolToFloats(frame->GetPoints()));

    ZolListValZolMathPoint2D hotPoints;
    ZolIDrwMarkupable_var(text)->GetMarkupPoints(hotPoints);
    ZolMathPoint2D corners[4];
    text->GetCorners(corners[0], corners[1], corners[2], corners[3]);
    // Corners 0 and 3 lie opposite each other, so their mean is the centre of the text.
    const ZolMathPoint2D middle = (corners[0] + corners[3]) / 2;
    // Goes from the middle towards a hot point, by a share of the distance. Hot points and corners
    // are given in the view, so the result is converted to the sheet before it is compared with
    // the outline.
    const auto isFilledTowards = [&](const ZolMathPoint2D& point, double way) {
      const ZolMathPoint2D near = middle + (point - middle) * way;
      return isInside(frame->GetPoints(), {50 + 2 * near.GetX(), 20 + 2 * near.GetY()});
    };
    // Inside at 98 percent of the way and outside at 102: the hot point lies on the outline
    // itself, within 2 percent.
    for (const ZolMathPoint2D& point : hotPoints)
      EXPECT_TRUE(isFilledTowards(point, 0.98) && !isFilledTowards(point, 1.02))
          << testing::PrintToString(point);
  }
  EXPECT_EQ(shapes.size(), 20u) << "two are rectangles";
}

TEST_F(Drawn, LinesUnderOverAndThroughCharactersAreAsLongAsThese)
{
  const ZolIDrwText_var text = factory->CreateText(0, 0, "Hello");  // 10.5 wide
  const ZolIDrwTextProperties_var properties = text;
  // Such lines are drawn as filled polygons. The distance between the first two points is the
  // length, not the thickness.
  const auto getLines = [&] {
    std::vector<double> widths;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(text))
      if (record.fillMode == ZolFillOpaque && record.kind == ZolRecordKind::Polygon)
        widths.push_back(record.GetPoints()[0].DistanceTo(record.GetPoints()[1]));
    return widths;
  };
  EXPECT_TRUE(getLines().empty());
  ZolIDrwSubString_var(text)->SetCurrentSubstring(0, 2, 1);
  properties->SetUnderline(1);
  // Ends the choice of the first two characters, so that the overline and strikethrough set later
  // reach all five.
  ZolIDrwSubString_var(text)->Reset();
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  // Two of five characters: 10.5 / 5 * 2 = 4.2.
  EXPECT_THAT(getLines(), testing::ElementsAre(testing::DoubleNear(4.2, 1e-4)));
  properties->SetOverline(1);
  properties->SetStrikethrough(1);
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  EXPECT_EQ(getLines().size(), 5u) << "two on each part, and one under the first two characters";
}

TEST_F(Drawn, CharactersOfALineHaveTheirOwnSizes)
{
  const ZolIDrwText_var text = factory->CreateText(0, 0, "Area m2");
  // Chooses a part, changes it and takes the choice back, so that one change cannot leak into the
  // next.
  const auto choose = [&](int start, int end, auto change) {
    ZolIDrwSubString_var(text)->SetCurrentSubstring(start, end, 1);
    change(*ZolIDrwTextProperties_var(text));
    ZolIDrwSubString_var(text)->Reset();
  };
  choose(0, 4, [](ZolIDrwTextProperties& properties) { properties.SetFontSize(7); });
  // Character 6 is the "2", and the end 7 is exclusive.
  choose(6, 7, [](ZolIDrwTextProperties& properties) { properties.SetSuperscript(1); });
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  std::string sizes;
  // NAN also lets the first record pass, since a comparison with it is false. This is why the
  // check below expects "greater" to be false and not "less" to be true.
  double end = NAN;  // each begins where the former one ends
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(text)) {
    if (record.kind != ZolRecordKind::Text) continue;
    const std::vector<ZolMathPoint2D>& box = record.GetPoints();
    EXPECT_FALSE(std::abs(box[0].GetX() - end) > 1e-3);
    end = box[1].GetX();
    char size[40];
    // Point 3 lies above point 0, so their distance is the height of the characters, even if the
    // text were turned.
    std::snprintf(size, sizeof size, "[%s %.1f]", record.text.ToUtf8().c_str(), (box[3] - box[0]).Norm());
    sizes += size;
  }
  // The space belongs to the part after "Area", which kept the size of 3.5. A superscript has 0.6
  // of that, 2.1.
  EXPECT_EQ(sizes, "[Area 7.0][ m 3.5][2 2.1]");
}

TEST_F(Drawn, ACircleHoldsItsTextWithoutTouchingIt)
{
  for (const char* const shown : {"1", "Hello", "Some\nlonger\nlines"}) {
    SCOPED_TRACE(shown);
    const ZolIDrwText_var text = factory->CreateText(10, 10, shown);
    ZolIDrwTextProperties_var(text)->SetFrameType(3);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    std::vector<ZolMathPoint2D> circle, characters;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(text)) {
      // Records with characters go to one list, those without to the other, which then holds the
      // circle alone.
      std::vector<ZolMathPoint2D>& points = record.text.IsEmpty() ? circle : characters;
      if (record.text.IsEmpty() && record.GetPoints().size() < 5) continue;  // where it is picked
      points.insert(points.end(), record.GetPoints().begin(), record.GetPoints().end());
    }
    ASSERT_FALSE(circle.empty());
    // The first point and the one half way along the outline lie opposite each other, so their
    // mean is the centre. The next loop confirms it: with a wrong centre the distances would
    // differ.
    const ZolMathPoint2D middle = (circle.front() + circle[circle.size() / 2]) / 2;
    const double radius = middle.DistanceTo(circle.front());
    for (const ZolMathPoint2D& point : circle) EXPECT_NEAR(radius, middle.DistanceTo(point), 1e-3);
    // The points are corners of text boxes, the outermost places of the text. They have to keep
    // 0.4 from the circle, for one character as for three lines.
    for (const ZolMathPoint2D& point : characters) EXPECT_LT(middle.DistanceTo(point), radius - 0.4);
  }
}

TEST_F(Drawn, EditedTextsStandOut)
{
  const ZolIDrwText_var text = factory->CreateText(10, 10, "Hello");
  // Looks for the colour that the notification below passes on, in any record of the text.
  const auto isColored = [&] {
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::RecordsOf(text);
    return std::any_of(records.begin(), records.end(),
                       [](const ZolDrawRecord& record) { return record.rgba == 0x20466896; });
  };
  EXPECT_FALSE(isColored());
  ZolDfsVisuEventsToolbox::DispatchNotification(text, ZolDrwTextSwitchToEditMode(text, 0x20466896, 0));
  EXPECT_TRUE(isColored());
  text->SetString("Hello again");
  // A new string makes the records anew while the text is being edited. The colour has to survive
  // this and go only with the reset.
  ZolDfsVisuEventsToolbox::DispatchNotification(text, ZolDrwTextStringModified(text));
  EXPECT_TRUE(isColored());
  ZolDfsVisuEventsToolbox::DispatchNotification(text, ZolDrwTextResetEditMode(text));
  EXPECT_FALSE(isColored());
}

TEST_F(Drawn, TablesArePickedAsAWhole)
{
  ZolIDrwTable_var table;
  factory->CreateTable({0, 0}, 1, 2, 10, 20, table);
  ASSERT_TRUE(table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 2, cell);
  ZolIDrwText_var(cell)->SetString("A text that widens its column");
  ZolDfsVisuEventsToolbox::DispatchModify(cell);  // of the cell alone
  // At 2.1 for each of the 29 characters, the text is 60.9 long on the sheet. A point 55 from its
  // start is still on it, but beyond the first width of the column, which was at most 2 * 20 = 40.
  // So the pick also has to know the new width.
  EXPECT_EQ("DrwTable", DescribePick(FindText("A text that widens its column") + ZolMathVector2D(55, 1)));
}

TEST_F(Drawn, TheZoneOfAnAnnotationIsSeenWhereItsLeaderBends)
{
  const ZolIDrwText_var text = factory->CreateText(30, 10, "Note");
  ZolBaseUnknown_var object;
  ZolIDftElementWithLeader_var(text)->AddLeader(8, {0, 0}, object, 0);
  const ZolIDrwLeader_var leader = object;
  // The bend (15, 9) is seen at (80, 38), where the rings are looked for below.
  leader->AddPoint(1, 15, 9);
  const struct {
    int code, rings, strokes;
  } cases[] = {{0, 0, 0}, {1, 1, 0}, {2, 2, 0}, {3, 1, 2}, {4, 1, 1},
               {5, 1, 1}, {6, 2, 1}, {7, 1, 3}, {8, 1, 2}};
  for (const auto& [code, rings, strokes] : cases) {
    leader->SetAnchorSymbol(code);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    int foundRings = 0, foundLines = 0;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(object)) {
      const ZolMathPoint2D& first = record.GetPoints().front();
      // A ring has many points, while strokes and the pieces of the leader have two.
      const bool isRing = record.GetPoints().size() > 2;
      ++(isRing ? foundRings : foundLines);
      if (isRing) {
        // Tested on one point of the ring; 1.3 leaves room for its radius around the bend.
        EXPECT_LT(first.DistanceTo({80, 38}), 1.3);
      }
    }
    EXPECT_EQ(rings, foundRings) << code;
    // The leader itself gives 2 lines, one on each side of the bend. Code 7 adds 3 strokes, which
    // makes 5.
    EXPECT_EQ(2 + strokes, foundLines) << code;
  }
}

TEST_F(Drawn, TheLeadersOfACellsTextMoveWithTheTable)
{
  ZolIDrwTable_var table;
  factory->CreateTable({0, 0}, 1, 2, 10, 20, table);
  ZolBaseUnknown_var cell, leader;
  table->GetCellObject(1, 2, cell);
  ZolIDrwText_var(cell)->SetString("Text");
  ZolIDftElementWithLeader_var(cell)->AddLeader(1, {20, 40}, leader, -1);
  // Read anew for each comparison, as the records are replaced when the table is redrawn.
  const auto getStart = [&] { return ZolViewerDriver::RecordsOf(leader).front().GetPoints().back(); };
  ZolDfsVisuEventsToolbox::DispatchModify(leader);
  const ZolMathPoint2D start = getStart();
  ZolIDrwAnnotation_var(table)->Translate(3, 4);
  ZolDfsVisuEventsToolbox::DispatchModify(table);
  // The leader hangs on the text, the text on the cell and the cell on the table. Only the table
  // is moved and notified, by (3, 4) in the view and so (6, 8) on the sheet.
  EXPECT_EQ(start + ZolMathVector2D(6, 8), getStart());
}

TEST_F(Drawn, CellsShowTheVisiblePartOfTheirPicture)
{
  ZolIDrwTable_var table;
  factory->CreateTable({0, 0}, 1, 1, 50, 60, table);
  const ZolIDftTableEditor_var editor = table;
  // The picture goes into the selected cell, and GetSelectedPicture reads it from there, so the
  // selection comes first.
  editor->SelectCells(1, 1, 1, 1);
  // Three bytes for each of the 40 * 20 pixels.
  const std::vector<unsigned char> pixels(40 * 20 * 3);
  editor->InsertPicture(ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), 40, 20)));
  ZolBaseUnknown_var picture;
  editor->GetSelectedPicture(picture);
  const ZolIAnnImageStreamEditor_var image = picture;
  ASSERT_TRUE(image);
  double width = 0, height = 0;
  image->GetSize(width, height);
  // At 96 pixels an inch, 40 pixels are 40 * 25.4 / 96 = 10.58 mm.
  EXPECT_NEAR(40 * 25.4 / 96, width, 1e-5);
  // Cuts away 50 percent of the width, and nothing on the other sides.
  image->SetCrop(50, 0, 0, 0);
  ZolDfsVisuEventsToolbox::DispatchModify(table);

  ZolMathPoint2D corner, right, top, opposite;
  editor->GetPictureBox(corner, right, top, opposite);
  // Half of 10.58 stays visible, 5.29 on the sheet, and the view halves this again to 2.65.
  EXPECT_NEAR(width / 4, corner.DistanceTo(right), 1e-6);  // in the view, which is twice as large
  int images = 0;
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(table)) {
    if (record.kind != ZolRecordKind::Image) continue;
    ++images;
    ASSERT_EQ(1u, record.clips.size());
    // The crop is done by clipping: the clip has half the width, but the picture beneath it is
    // still drawn at its full width.
    EXPECT_NEAR(width / 2, record.clips[0][0].DistanceTo(record.clips[0][1]), 1e-4);
    EXPECT_NEAR(width, record.GetPoints()[0].DistanceTo(record.GetPoints()[1]), 1e-4);
  }
  EXPECT_EQ(1, images);
}

TEST_F(Drawn, LabelsArePickedAsAWholeUnlessTheyAreEdited)
{
  const ZolISheet_var sheet = drawing->GetCurrentSheet();
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Detail");
  ZolIAnnBaseFactory_var(detail)->CreateText(100, 100, "Member");
  // The label is made on the first sheet, so this has to be the current one again after work on
  // the sheet of details.
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var object;
  factory->Create2DSymbol(detail, {10, 10}, object);
  const ZolIAnn2DSymbol_var label = object;
  ASSERT_TRUE(label);
  // The member stands at (100, 100) in its detail, but this does not matter: the label puts the
  // top left corner of its content at (10, 10).
  EXPECT_EQ(ZolMathPoint2D(70, 36.5), FindText("Member"));
  const ZolMathPoint2D place = FindText("Member") + ZolMathVector2D(1, 1);
  EXPECT_EQ("DrwAnnSymbol", DescribePick(place));

  const auto path = ZolViewerDriver::PickedPaths(place).front();
  void* found = nullptr;
  ASSERT_EQ(S_OK, path->Search(ZolAnnSelectionHelper::ClassId(), &found));
  const auto helper = ZolTake(static_cast<ZolAnnSelectionHelper*>(found));
  // The pick answers the whole label, yet the helper of its path still leads to the member under
  // the cursor.
  EXPECT_EQ("Member", ZolIDrwText_var(helper->GetPath()->GetLeafElement())->GetString());
  label->StartEdition();
  EXPECT_EQ("DrwText", DescribePick(place));
  label->EndEdition();

  ZolBaseUnknown_var leader;
  ZolIDftElementWithLeader_var(object)->AddLeader(6, {100, 0}, leader, 0);
  // The text inside the detail itself, so a change to it has to reach the label that shows it.
  const ZolIDrwText_var member = helper->GetPath()->GetLeafElement();
  ZolIDrwTextProperties_var(object)->SetAnchorPoint(3);
  ZolDfsVisuEventsToolbox::DispatchModify(object);
  member->SetString("Longer\nand higher");
  ZolDfsVisuEventsToolbox::DispatchModify(member);
  // Anchor 3 holds the bottom left corner at (70, 40), and the content grows upwards. With two
  // lines, the first has its bottom one line higher, at 43.5.
  EXPECT_EQ(ZolMathPoint2D(70, 43.5), FindText("Longer"));
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(leader)) {
    if (record.kind != ZolRecordKind::Line) continue;
    // The far end (100, 0) stays at (50 + 2 * 100, 20) when the label grows. The end at the label
    // may move, so it is left open.
    EXPECT_THAT(record.GetPoints(), testing::ElementsAre(ZolMathPoint2D(250, 20), testing::_));
  }
}
