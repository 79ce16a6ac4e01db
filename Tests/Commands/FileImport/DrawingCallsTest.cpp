// What becomes of drawing calls that few files contain.

#include "FileImportTest.h"
#include "ZolDrawingDevice.h"
#include "ZolFeatureObject.h"
#include "ZolIDrwTextProperties.h"
#include "ZolImage.h"
#include "ZolPrintFileImage.h"
#include "ZolPrintGenerator.h"
#include "ZolTaskController.h"

// Feeds calls straight into the import, so that a test can try a drawing call without a real file
// that holds it. The draws go in as lambdas and come back as the text of GetContent(), which the
// tests compare as a whole.
class DrawingCallsTest : public FileImportTest {
protected:
  typedef std::function<void(ZolPrintGenerator&)> Draw;

  /** What the view has then; all is taken back. */
  std::string Import(std::initializer_list<Draw> draws)
  {
    // The calls are registered under the very path that the command gets, and before it starts.
    // The file's own bytes are blanks, so whatever is drawn comes from the calls. Undoing at the
    // end lets one test import many times, each time onto an empty sheet.
    std::vector<ZolPrintCall> calls;
    for (const Draw& draw : draws)
      calls.push_back([draw](ZolPrintGenerator& generator, const ZolPrintPlace&) { draw(generator); });
    ZolUnicodeString path(
        WriteFile("calls.svg", std::string(300, ' ')).c_str());  // as large as four primitives
    ZolPrintFileImage::SetCalls(path.ToUtf8().c_str(), 100, 100, calls);
    ZolEngine::Start("ZolDrwImportSpecificFileCmd", &path);
    const std::string content = GetContent();
    ZolEngine::Undo();
    return content;
  }
};

TEST_F(DrawingCallsTest, CurvesKeepTheirShape)
{
  const float points[] = {0, 0, 10, 0, 20, 0, 30, 0, 40, 0};
  // With the last argument 1 the points are taken in pairs, each a line of its own. The fifth
  // point has no partner and is dropped.
  EXPECT_EQ(Import({[&](auto& g) { g.DrawPolyline(5, points, 1); }}),
            "line 0,0 10,0 width 1\nline 20,0 30,0 width 1\n");
  EXPECT_EQ(Import({[&](auto& g) { g.DrawPolyline(3, points); }}), "lines 0,0 10,0 20,0 width 1\n");
  // A Bezier needs four points, so three draw nothing.
  EXPECT_EQ(Import({[&](auto& g) { g.DrawPolyBezier(3, points); }}), "");
  // The first call ends where the pen already is, at 0,0, and leaves no line of zero length.
  EXPECT_EQ(Import({[](auto& g) { g.LineTo(0, 0); }, [](auto& g) { g.LineTo(5, 0); }}),
            "line 0,0 5,0 width 1\n");
  EXPECT_EQ(Import({[](auto& g) { g.DrawArcCircle(10, 10, 5, 0, 6.2831853f); }}),
            "circle 10,10 radius 5 width 1\n");
  // A chord closes the half circle, and it becomes a filled area. Its box spans 10 - 5 to 10 + 5
  // across and 10 to 10 + 5 upwards.
  EXPECT_EQ(Import({[](auto& g) { g.DrawArcCircle(10, 10, 5, 0, 3.14159f, ZolPrintGenerator::Chord); }}),
            "area 5,10 15,15 #000000\n");
  EXPECT_EQ(Import({[](auto& g) { g.DrawArcEllipse(10, 10, 5, 2, 0, 6.2831853f, 1.5707963f); }}),
            "ellipse 10,10 radius 5 2 width 1\n");

  // A quarter of a circle as a rational curve
  const float arc[] = {10, 0, 10, 10, 0, 10}, weights[] = {1, 0.70710678f, 1};
  // The range of the knots must not change the shape. The weight of the middle point, the cosine
  // of 45 degrees, puts the middle of the curve at 7.07 on both axes; without weights it would lie
  // at 7.5.
  for (const float end : {1, 20}) {
    const float knots[] = {0, 0, 0, end, end, end};
    EXPECT_EQ(Import({[&](auto& g) { g.DrawNurbs(3, arc, 3, knots, 6, 0, end, weights); }}),
              "curve 10,0 7.1,7.1 0,10 width 1\n");
    // Four points of order three need 4 + 3 = 7 knots, but six are given, so the curve is refused.
    // The array holds only three points as well.
    EXPECT_EQ(Import({[&](auto& g) { g.DrawNurbs(4, arc, 3, knots, 6, 0, end, weights); }}), "");
  }

  const unsigned char pixels[3 * 96 * 48] = {};
  const auto image = ZolTake(ZolPixelImage::CreateFromPixels(pixels, 96, 48));
  // A picture leaves only its frame, at 96 pixels to the inch: 96 pixels are 25.4 mm and 48 are
  // 12.7 mm.
  EXPECT_EQ(Import({[&](auto& g) { g.DrawBitmap(0, 0, 0, image); }}),
            "line 0,0 25.4,0 width 1\nline 25.4,0 25.4,12.7 width 1\nline 25.4,12.7 0,12.7 width 1\n"
            "line 0,12.7 0,0 width 1\n");
}

TEST_F(DrawingCallsTest, LoopsInsideOthersAreTheirHoles)
{
  // Each pair of numbers is the low and the high corner of a square on the diagonal. The numbers
  // must come in pairs, as the loop steps by two and would miss the end otherwise.
  const auto fill = [this](std::initializer_list<float> corners) {
    std::vector<float> points;
    for (auto corner = corners.begin(); corner != corners.end(); corner += 2) {
      const float low = corner[0], high = corner[1];
      points.insert(points.end(), {low, low, high, low, high, high, low, high});
    }
    const std::vector<int> counts(corners.size() / 2, 4);
    return Import(
        {[](auto& g) { g.DefineColor(3, 1, 0.5f, 0); }, [](auto& g) { g.SelectFillColor(3); },
         [&](auto& g) { g.FillArea(static_cast<int>(counts.size()), counts.data(), points.data()); }});
  };
  // The hole comes first here, so the order of the loops must not decide which one is the outer.
  EXPECT_EQ(fill({2, 8, 0, 10}), "area 2,2 8,8 0,0 10,10 #ff7f00\n");
  // The third square lies in the first and joins it, although another one comes between them. The
  // second lies apart and becomes an area of its own.
  EXPECT_EQ(fill({0, 10, 20, 30, 2, 8}), "area 0,0 10,10 2,2 8,8 #ff7f00\narea 20,20 30,30 #ff7f00\n");
}

TEST_F(DrawingCallsTest, LinesAndTextsTakeTheirAttributes)
{
  const auto line = [](auto& g) { g.LineTo(5, 0); };
  // Widths count in tenths of a millimetre: 0.25 gives 2, and 100 stops at the greatest width, 63.
  EXPECT_EQ(Import({[](auto& g) { g.SetDrawWidth(0.25f); }, line}), "line 0,0 5,0 width 2\n");
  EXPECT_EQ(Import({[](auto& g) { g.SetDrawWidth(100); }, line}), "line 0,0 5,0 width 63\n");
  EXPECT_EQ(Import({[](auto& g) { g.SetLineStyle(3, 0, 0); }, line}), "line 0,0 5,0 width 1 type 4\n");
  // An unknown style falls back to the plain line, whose type is not written.
  EXPECT_EQ(Import({[](auto& g) { g.SetLineStyle(7, 0, 0); }, line}), "line 0,0 5,0 width 1\n");

  typedef ZolPrintGenerator G;
  const struct {
    std::vector<std::pair<int, float>> attributes;
    const char* font;
    int isBold, anchor;
  } cases[] = {{{}, "Courier10 BT", 0, 1},
               {{{G::Weight, 27}, {G::Slant, 10}, {G::Font, 15}, {G::Alignment, 36}}, "Dutch", 1, 16},
               {{{G::Weight, 27}, {G::Font, 16}}, "SymbP", 1, 1},
               {{{G::Font, 14}, {G::Alignment, 43}}, "Courier10 BT", 0, 1}};
  for (const auto& [attributes, font, isBold, anchor] : cases) {
    ZolUnicodeString name;
    unsigned char bold = 0;
    ZolDrwAnchorPoint place = ZolDrwAnchorTopLeft;
    // Texts are printed through the device itself, into the current view instead of the main view.
    // Nothing is undone between the cases, so the newest text is the last child, and children
    // count from 1.
    const auto device = ZolTake(new ZolDrawingDevice(view));
    // The attributes are set before the text is drawn, since they hold for the texts that follow.
    ZolPrintFileImage::SetCalls("text", 10, 10, {[&attributes](G& g, const ZolPrintPlace&) {
                                  for (const auto& [attribute, value] : attributes)
                                    g.SetTextAttribute(attribute, value);
                                  g.DrawGeometricText(1, 2, "Hi");
                                }});
    ZolPrintFileImage image("text", "SVG");
    const auto parameters = ZolTake(new ZolPrintParameters);
    EXPECT_EQ(device->Print(&image, parameters), 1);
    auto* const sketch = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
    const ZolIDrwTextProperties_var text = sketch->GetChild(sketch->GetChildCount());
    text->GetFontName(name);
    text->GetBold(bold);
    text->GetAnchorPoint(place);
    EXPECT_EQ(name, font);
    EXPECT_EQ(bold, isBold);
    EXPECT_EQ(place, anchor);
  }
}

TEST_F(DrawingCallsTest, TheProgressGrowsWithThePrimitives)
{
  const Draw circle = [](auto& g) { g.DrawArcCircle(10, 10, 5, 0, 1); };
  Import({circle, circle, circle, circle, circle});
  // With 300 bytes standing for four primitives, each circle adds 25. The fourth would reach 100
  // but is held at 95, as is the fifth; 100 appears only at the end.
  EXPECT_EQ(ZolTaskController::GetShown().positions, std::vector<int>({0, 25, 50, 75, 95, 95, 100}));
  EXPECT_EQ(ZolTaskController::GetShown().comments.size(), 1u);
}
