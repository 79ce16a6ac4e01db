/*
 * Checks what a view can hold: centre, axis and thread lines, area fills, dittos that show
 * details, and items generated from a part. The fixture builds a drawing with a plain sheet and a
 * scaled view, and its helpers create circles, lines and fills there through two interfaces of
 * that one view. The tests hand elements to a factory or service, then read back geometry, child
 * counts and result codes. Those on dittos add a second sheet for details: a detail is itself a
 * view, and a ditto in another view shows it through a transformation.
 */
#include "ZolAreaFillObject.h"
#include "ZolDfsDittoServices.h"
#include "ZolDittoObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolError.h"
#include "ZolI2DDetail.h"
#include "ZolI2DDitto.h"
#include "ZolI2DGeoVisu.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftLinkableObject.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwText.h"
#include "ZolIDrwThread.h"
#include "ZolISheet.h"
#include "ZolISketch.h"
#include "ZolIUnknownList.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolPlmComponent.h"
#include "ZolQozCoordConverter.h"
#include "ZolRep.h"
#include "ZolSheetObject.h"
#include "ZolSketchGeometry.h"
#include "ZolTest.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"

namespace {

class ViewContent : public ZolTest {
protected:
  // The initialiser of drawing runs before this body, so the sheet can be made from it. Both sheet
  // and view are plain pointers into that drawing. What the two factories create lands among the
  // children of the view.
  ViewContent()
  {
    sheet = drawing->CreateSheet("Sheet", false);
    view = ZolDrawingObject::CreateView(sheet, ZolViewObject::Front);
    // A point (x, y) of the view lies at (50 + 2x, 20 + 2y) on the sheet, so (1, 0) comes to (52,
    // 20). Factories are given coordinates of the view, hence the placement only shows where a
    // path is converted.
    view->SetPlacement({{50, 20}, 0, 2});
    factory = view;
    geometry = view;
  }

  ZolBaseUnknown_var Circle(double x, double y, double radius) const
  {
    const double center[] = {x, y};
    return ZolTake(geometry->CreateCircle(center, radius));
  }
  ZolBaseUnknown_var Line(double x1, double y1, double x2, double y2) const
  {
    const double start[] = {x1, y1}, end[] = {x2, y2};
    return ZolTake(geometry->CreateLine(start, end));
  }
  // The corners run counter-clockwise from the lower left, as long as left < right and bottom <
  // top.
  ZolIDrwAreaFill_var Fill(double left, double right, double bottom, double top) const
  {
    return ZolTake(
        factory->CreateAreaFill({{left, bottom}, {right, bottom}, {right, top}, {left, top}}, nullptr));
  }

  ZolVar<ZolDrawingObject> drawing = ZolTake(new ZolDrawingObject);
  ZolSheetObject* sheet;
  ZolViewObject* view;
  ZolIDrwDressUpFactory_var factory;
  ZolI2DWFFactory_var geometry;
};

}  // namespace

TEST_F(ViewContent, CenterLinesStandOnTheirElement)
{
  const ZolBaseUnknown_var circle = Circle(10, 0, 5), other = Circle(10, 20, 5);
  const ZolIDrwCenterLine_var alone = ZolTake(factory->CreateCenterLine(circle, nullptr));
  const ZolIDrwCenterLine_var turned = ZolTake(factory->CreateCenterLine(circle, other));
  // GetPoints allocates the array and leaves it to the caller, so it is copied and freed here.
  // Each call reads the line anew, which lets the tests compare it before and after an update.
  const auto points = [](const ZolIDrwCenterLine_var& line) {
    ZolMathPoint2D* all = nullptr;
    int count = 0;
    line->GetPoints(all, count);
    const std::vector<ZolMathPoint2D> result(all, all + count);
    delete[] all;
    return result;
  };
  // The centre comes first, then the four ends, counter-clockwise from the right. By default a
  // branch reaches 1 beyond the circle: 10 + 5 + 1 = 16.
  ASSERT_EQ(5u, points(alone).size());
  EXPECT_EQ(ZolMathPoint2D(16, 0), points(alone)[1]);
  ASSERT_EQ(6u, points(turned).size());
  // With a reference, the first branch points away from it. The reference lies above at (10, 20),
  // so this end lies below, at 0 - 5 - 1 = -6.
  EXPECT_NEAR(0, points(turned)[1].DistanceTo({10, -6}), 1e-9);
  // The cross branch is bent: a length of 6 on a circle of radius 20 is an angle of 0.3, which
  // ends near (15.91, 0.89) instead of (16, 0).
  const double turn = 6 / 20.0;  // along the circle around the reference
  EXPECT_NEAR(0, points(turned)[2].DistanceTo({10 + 20 * std::sin(turn), 20 - 20 * std::cos(turn)}), 1e-9);
  EXPECT_EQ(ZolMathPoint2D(10, 20), points(turned)[5]);
  ZolSysDynamicCast<ZolFeatureObject>(other)->Delete();
  ZolISpecObject_var(turned)->Update();
  EXPECT_EQ(6u, points(turned).size()) << "it still runs around where the reference was";
  const ZolMathVector2D move(40, 0);
  // The direction is kept from before the deletion. Had the line turned towards the old place (10,
  // 20), its first end would lie aslant of the new centre (50, 0), not straight below it.
  ZolSysDynamicCast<ZolFeatureObject>(circle)->Transform(ZolMathTransformation2D(move));
  ZolISpecObject_var(turned)->Update();
  EXPECT_NEAR(0, points(turned)[1].DistanceTo({50, -6}), 1e-9) << "but does not turn towards that";
  // The circle goes back to x = 10, because the other centre line stands on it too and is mirrored
  // next.
  ZolSysDynamicCast<ZolFeatureObject>(circle)->Transform(ZolMathTransformation2D(-move));

  // Each branch is as long as before in a mirror image, where they follow each other the other way round.
  ZolListOfDouble extensions;
  for (const double length : {1, 2, 3, 4}) extensions.Append(length);
  alone->SetExtensions(extensions);
  // This maps x to -x. The branches right, up, left and down are 6, 7, 8 and 9 long and now point
  // left, up, right and down. The list still runs counter-clockwise from the first one, so the
  // branch of 9 comes before that of 8.
  ZolSysDynamicCast<ZolFeatureObject>(alone)->Transform({-1, 0, 0, 1, 0, 0});
  EXPECT_EQ((std::vector<ZolMathPoint2D>{{-10, 0}, {-16, 0}, {-10, -9}, {-2, 0}, {-10, 7}}), points(alone));

  // A thread also answers as a centre line, but not the reverse, so code that asks for centre
  // lines gets threads as well.
  const ZolIDrwThread_var thread = ZolTake(factory->CreateThread(circle, nullptr, 0, 1));
  EXPECT_TRUE(ZolIDrwCenterLine_var(thread));
  EXPECT_FALSE(ZolIDrwThread_var(alone));

  // The call to Line below adds three children by itself. A difference of exactly three shows that
  // the refused centre line left nothing behind.
  const int children = view->GetChildCount();
  EXPECT_EQ(nullptr, factory->CreateCenterLine(Line(0, 0, 5, 5), nullptr));
  EXPECT_EQ(children + 3, view->GetChildCount());  // the line and its ends
}

TEST_F(ViewContent, AxisLinesRunBetweenTheirElements)
{
  // A circle counts by its centre: (5, 6) and the line y = 0 give an axis at y = 3, as long as the
  // line. Lines may run in opposite directions, so their ends are paired by place and not by
  // order. In the case with (8, 6) and (20, 0), the halving direction is (3, 1); the two ends
  // project to (9, 3) and (18, 6), and the middle of these is (13.5, 4.5).
  const struct {
    ZolBaseUnknown_var first, second;
    ZolMathPoint2D from, to;
  } cases[] = {
      {Circle(0, 0, 1), Circle(10, 0, 1), {0, 0}, {10, 0}},
      {Line(0, 0, 10, 0), Line(10, 4, 0, 4), {0, 2}, {10, 2}},
      {Circle(5, 6, 1), Line(0, 0, 10, 0), {0, 3}, {10, 3}},
      // Halving the angle: of a cone, of lines of different lengths, around a corner, of lines that cross each other
      {Line(0, 2, 20, 4), Line(20, -4, 0, -2), {0, 0}, {20, 0}},
      {Line(0, 0, 8, 6), Line(0, 0, 20, 0), {0, 0}, {13.5, 4.5}},
      {Line(0, 10, 10, 8), Line(-10, 8, 0, 10), {0, 10}, {0, 8}},
      {Line(-5, 0, 5, 0), Line(0, 5, 0, -5), {-2.5, 2.5}, {2.5, -2.5}},
  };
  for (const auto& c : cases) {
    const ZolIDrwAxisLine_var axis = ZolTake(factory->CreateAxisLine(c.first, c.second));
    ASSERT_TRUE(axis);
    ZolListPtrZolMathLine2D lines;
    ZolListOfDouble starts, ends;
    axis->GetGeometry(lines, starts, ends);
    // The lists count from 1. The line comes as a raw pointer, which is freed here, and starts and
    // ends are parameters along it.
    const std::unique_ptr<ZolMathLine2D> line(lines[1]);
    EXPECT_NEAR(0, line->PointAt(starts[1]).DistanceTo(c.from), 1e-9);
    EXPECT_NEAR(0, line->PointAt(ends[1]).DistanceTo(c.to), 1e-9);
  }
  EXPECT_EQ(nullptr, factory->CreateAxisLine(cases[0].first, nullptr));
  // The same element given twice does not count as a pair.
  EXPECT_EQ(nullptr, factory->CreateAxisLine(cases[1].first, cases[1].first));
}

TEST_F(ViewContent, AreaFillsAreCombined)
{
  // Two squares of 100 overlap in 5 x 5 = 25. Type 1 joins them (200 - 25 = 175), type 2 keeps the
  // overlap and type 3 takes the second from the first (100 - 25 = 75).
  const struct {
    int type;
    double area;
    int fills;
  } cases[] = {{1, 175, 1}, {2, 25, 1}, {3, 75, 1}};
  for (const auto& c : cases) {
    ZolListValZolBaseUnknown_var results;
    ZolError* error = nullptr;
    const ZolIDrwAreaFill_var first = Fill(0, 10, 0, 10);
    EXPECT_EQ(S_OK, factory->CombineAreaFills(first, Fill(5, 15, 5, 15), nullptr, c.type, results, error));
    // A successful combination uses up its input: the fill that was passed in is null afterwards,
    // and only the results remain.
    EXPECT_TRUE(first->IsNull());
    ASSERT_EQ(c.fills, results.Size());
    EXPECT_NEAR(c.area, ZolMeasureArea(dynamic_cast<ZolAreaFillObject*>(results[1]->GetImpl())->GetArea()),
                1e-3)
        << c.type;
  }
  // A hole, then two parts; what leaves nothing changes nothing.
  ZolListValZolBaseUnknown_var ring, parts;
  ZolError* error = nullptr;
  // The small square lies wholly inside the large one, so the result is a single fill with two
  // contours, the outer one and the hole.
  factory->CombineAreaFills(Fill(0, 10, 0, 10), Fill(3, 7, 3, 7), nullptr, 3, ring, error);
  EXPECT_EQ(2u, dynamic_cast<ZolAreaFillObject*>(ring[1]->GetImpl())->GetArea().size());
  // The strip from x = 4 to 6 passes through the hole, which spans 3 to 7, and reaches past the
  // ring above and below. That cuts the ring into a left and a right part.
  factory->CombineAreaFills(ring[1], Fill(4, 6, -1, 11), nullptr, 3, parts, error);
  EXPECT_EQ(2, parts.Size());
  const ZolIDrwAreaFill_var far = Fill(90, 99, 0, 5);
  // The far fill starts at x = 90, beyond both parts. The failure is reported by code and by error
  // key, and the input stays usable, unlike after a success.
  EXPECT_EQ(E_FAIL, factory->CombineAreaFills(parts[1], far, nullptr, 2, parts, error));
  EXPECT_EQ("NothingInCommon", ZolTake(error)->GetKey());
  EXPECT_FALSE(far->IsNull());
}

TEST_F(ViewContent, DittosShowTheirDetailAndKeepTextsOfTheirOwn)
{
  ZolSheetObject* const details = drawing->CreateSheet("Details", true);
  ZolViewObject* const detail = ZolDrawingObject::CreateView(details, ZolViewObject::Front);
  const double center[] = {1, 0};
  ZolTake(ZolI2DWFFactory_var(detail)->CreateCircle(center, 1));
  const ZolIDrwText_var source = ZolIAnnBaseFactory_var(detail)->CreateText(3, 0, "A");

  const auto ditto = ZolTake(new ZolDittoObject);
  view->AddChild(ditto);
  ASSERT_TRUE(ditto->SetDetail(detail));
  const double turned[] = {0, 2, -2, 0, 10, 0};
  ditto->SetTransformation(turned);
  // The detail holds a circle and a text, but the ditto gets a child for the text only.
  ASSERT_EQ(1, ditto->GetChildCount());
  const ZolIDrwText_var own = ditto->GetChild(1);
  own->SetString("B");
  ditto->Update();
  // A text added later must reach the ditto with the next update, without the existing child being
  // made anew, which would lose its "B".
  ZolIAnnBaseFactory_var(detail)->CreateText(3, 5, "C");
  ditto->Update();
  EXPECT_EQ(2, ditto->GetChildCount());
  EXPECT_EQ("B", own->GetString());
  EXPECT_EQ("A", source->GetString());

  // A detail never comes to show itself.
  const auto inner = ZolTake(new ZolDittoObject);
  // The inner ditto is put into the detail first, because only there would showing that detail
  // close a loop.
  detail->AddChild(inner);
  EXPECT_FALSE(inner->SetDetail(detail));

  // The text's place on the sheet: through the ditto, then the view. The ditto alone counts in its view.
  ZolPathElement path(drawing);
  for (ZolBaseUnknown* element : {(ZolBaseUnknown*)sheet, (ZolBaseUnknown*)view, (ZolBaseUnknown*)&*ditto})
    path.AddChildElement(element);
  ZolMathPoint2D point(1, 0);
  ZolQozCoordConverter(&path).LeafToTop(point);
  EXPECT_NEAR(0, point.DistanceTo({52, 20}), 1e-6);
  // With the text as leaf, the ditto's transformation applies as well: (1, 0) becomes (-2 * 0 +
  // 10, 2 * 1 + 0) = (10, 2) in the view, and from there (70, 24) on the sheet.
  path.AddChildElement(own);
  const ZolQozCoordConverter converter(&path);
  point.Set(1, 0);
  converter.LeafToTop(point);
  EXPECT_NEAR(0, point.DistanceTo({70, 24}), 1e-6);
  converter.TopToLeaf(point);
  EXPECT_NEAR(0, point.DistanceTo({1, 0}), 1e-6);
  ZolBaseUnknown_var leader;
  ditto->AddLeader(1, {1, 0}, leader, 0);
  // The leader takes the place of the text at the end of the path. The point is back at (1, 0)
  // after the round trip, so the result equals that of the ditto alone.
  path.RemoveLeafElement();
  path.AddChildElement(leader);
  ZolQozCoordConverter(&path).LeafToTop(point);
  EXPECT_NEAR(0, point.DistanceTo({52, 20}), 1e-6) << "leaders stand in the view";

  detail->Delete();
  EXPECT_TRUE(ditto->IsDeleted()) << "it has nothing more to show";
}

TEST_F(ViewContent, ExplodedDittosLeaveWhatTheyShowed)
{
  typedef ZolDfsDittoServices Services;
  ZolSheetObject* const details = drawing->CreateSheet("Details", true);
  ZolViewObject *const detail = ZolDrawingObject::CreateView(details, ZolViewObject::Front),
                       *const other = ZolDrawingObject::CreateView(details, ZolViewObject::Front);
  const double start[] = {0, 0}, end[] = {3, 0};
  ZolTake(ZolI2DWFFactory_var(detail)->CreateLine(start, end));
  const auto text = ZolTake(new ZolTextObject("Detail"));
  text->SetPosition(3, 1);
  detail->AddChild(text);
  ZolBaseUnknown_var made;
  ASSERT_EQ(S_OK, Services::CreateDitto(view, detail, made));
  const ZolI2DDitto_var ditto = made;
  // Maps (x, y) to (10 - 2y, 10 + 2x), a quarter turn with doubling. The line's end (3, 0) comes
  // to (10, 16) and the text at (3, 1) to (8, 16).
  const double turnedAndDoubled[] = {0, 2, -2, 0, 10, 10};
  ditto->SetTransformation(turnedAndDoubled);
  ZolListValZolBaseUnknown_var own;
  Services::GetTrueDittoChildrenList(ditto, own);
  ASSERT_EQ(1, own.Size());
  // The ditto's text is made to differ from the detail's, so that the exploded copy tells which of
  // them it was taken from.
  ZolIDrwText_var(own[1])->SetString("Ditto");

  const int before = view->GetChildCount();
  const auto objects = ZolTake(new ZolIUnknownList);
  ASSERT_EQ(S_OK, Services::Explode(ditto, 0, objects));
  ASSERT_EQ(4, objects->GetCount());  // the line, its ends and the text
  // Four more children also means that the ditto itself is still there; it is given another detail
  // further down.
  EXPECT_EQ(before + 4, view->GetChildCount());
  const ZolCurveObject* const line = view->FindChild<ZolCurveObject>();
  EXPECT_EQ(ZolMathPoint2D(10, 10), line->GetCurve().GetStart());
  EXPECT_EQ(ZolMathPoint2D(10, 16), line->GetCurve().GetEnd());
  auto* const copy = view->FindChild<ZolTextObject>();
  double x, y, size, originalSize;
  copy->GetPosition(x, y);
  EXPECT_EQ(ZolMathPoint2D(8, 16), ZolMathPoint2D(x, y));
  EXPECT_EQ(ZolUnicodeString("Ditto"), copy->GetText());
  // A text carries the transformation in parts: the turn as its angle, the scale in its font size.
  EXPECT_DOUBLE_EQ(90, copy->GetAngle());
  copy->GetFontSize(size);
  text->GetFontSize(originalSize);
  EXPECT_DOUBLE_EQ(2 * originalSize, size);

  // Changing the detail must leave the ditto where it is and move it from the list of one detail
  // to that of the other.
  EXPECT_EQ(S_OK, Services::ReplaceDetail(ditto, other, 1, 0, 1, 1));
  double kept[6];
  ditto->GetTransformation(kept);
  EXPECT_TRUE(std::equal(kept, kept + 6, turnedAndDoubled));
  ZolListValZolBaseUnknown_var ofDetail, ofOther;
  ZolGetDittosFromDetail(detail, ofDetail);
  ZolGetDittosFromDetail(other, ofOther);
  EXPECT_EQ(0, ofDetail.Size());
  EXPECT_EQ(1, ofOther.Size());
}

TEST_F(ViewContent, DetailsThatCameWithoutSheetCanBeExposed)
{
  typedef ZolDfsDittoServices Services;
  const auto detail = ZolTake(new ZolViewObject("DrwDetail", ZolViewObject::Front));
  ZolSheetObject* const details = drawing->CreateSheet("Details", true);
  // The details sheet must not be the current one here, or the check below could not show that
  // exposing activates it.
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var ditto, inner;
  Services::CreateDitto(view, detail, ditto);
  void* exposed = nullptr;
  EXPECT_EQ(S_OK, Services::IsDittoExposable(ditto));
  // An ordinary sheet is refused, and the refusal leaves the detail as it was, so the next call
  // can still succeed.
  EXPECT_EQ(E_FAIL, Services::Exposes(detail, ZolIView::ClassId(), &exposed, sheet));
  ASSERT_EQ(S_OK, Services::Exposes(detail, ZolIView::ClassId(), &exposed, details));
  // The pointer may be cast to ZolIView because that class id was asked for.
  EXPECT_EQ(detail.GetObject(), ZolTake(static_cast<ZolIView*>(exposed))->GetImpl());
  // S_FALSE is a success code too, so callers have to compare with S_OK instead of testing for
  // failure.
  EXPECT_EQ(S_FALSE, Services::IsDittoExposable(ditto));
  EXPECT_TRUE(details->IsActiveSheet());

  // A detail cannot come to hold itself.
  ZolViewObject* const outer = ZolDrawingObject::CreateView(details, ZolViewObject::Front);
  ASSERT_EQ(S_OK, Services::CreateDitto(outer, detail, inner));
  int cycle = 0;
  // The result code only says that the check was made; the answer is in cycle. The outer view
  // already shows the detail, so a ditto the other way round would close the loop.
  EXPECT_EQ(S_OK, ZolCheckForDetailCycle(outer, detail, cycle));
  EXPECT_EQ(1, cycle);
  EXPECT_EQ(E_FAIL, Services::CreateDitto(detail, outer, inner));
  EXPECT_EQ(0, detail->GetChildCount());
}

TEST_F(ViewContent, GeneratedItemsLeadToTheirElementAndItsProduct)
{
  const auto part = ZolTake(new ZolFeatureObject("MechanicalPart")),
             loose = ZolTake(new ZolFeatureObject("Point"));
  const auto edge = ZolTake(new ZolFeatureObject("Edge"));
  part->AddChild(edge);
  const auto wheel = ZolPlmComponent::NewProduct("Wheel");
  // The product is found by going up from the edge: the edge is in the part, the part is the
  // content of a representation, and the wheel has an instance of that. The loose point has no
  // such chain, so its item has no product.
  wheel->AddInstance(ZolPlmComponent::NewRepresentation("Shape", part), "Shape.1");
  const ZolPlaneLine projected({0, 0}, {9, 0});
  const ZolIDrawItem_var item = ZolDrawingDriver::AddGeneratedItem(view, &projected, {}, edge),
                         other = ZolDrawingDriver::AddGeneratedItem(view, nullptr, {1, 2}, loose);
  ZolIDftLinkableObject_var element, product;
  EXPECT_EQ(S_OK, item->GetGeneratingElement(element, 0));
  EXPECT_EQ(edge.GetObject(), element->GetImpl());
  EXPECT_EQ(S_OK, item->GetProduct(product));
  EXPECT_EQ(wheel.GetObject(), product->GetImpl());
  EXPECT_EQ(E_FAIL, other->GetProduct(product));
  // Both answers depend on the living edge, so the product is lost with it although the wheel
  // still exists.
  edge->Delete();
  EXPECT_EQ(E_FAIL, item->GetGeneratingElement(element, 0));
  EXPECT_EQ(E_FAIL, item->GetProduct(product));
}
