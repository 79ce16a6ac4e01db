/*
 * Writes test files, imports them through the file chooser and turns the resulting drawing into
 * text that a test can compare in one step. WriteFile() remembers each path, and the destructor
 * deletes them. GetContent() walks over the elements of the main view and writes one line for each
 * curve, area or text, with numbers rounded to tenths so that formats of different precision
 * agree. GetMessages() empties the list that it reads, so each call tells only what came since the
 * last one.
 */
#include "FileImportTest.h"

#include <cstdio>

#include "ZolAreaFillObject.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIVisProperties.h"
#include "ZolPatternObject.h"
#include "ZolSketchGeometry.h"

FileImportTest::~FileImportTest()
{
  // A name that was written several times is listed several times; removing it again fails without
  // harm.
  for (const std::string& file : _files) std::remove(file.c_str());
}

std::string FileImportTest::WriteFile(const std::string& name, const std::string& content)
{
  // The process number keeps tests that run side by side apart. The name comes last so that the
  // path keeps its extension.
  const std::string path = testing::TempDir() + "import" + std::to_string(getpid()) + name;
  // Binary mode keeps line ends and zero bytes as the test gave them. The stream is a temporary
  // and closes with this statement, so the file is complete before anyone opens it.
  std::ofstream(path, std::ios::binary) << content;
  _files.push_back(path);
  return path;
}

void FileImportTest::Import(const std::string& path)
{
  ZolEngine::Start("ZolQelImportFromFileCmd");
  // ASSERT_TRUE leaves only this method when it fails, not the test that called it.
  ASSERT_TRUE(ZolDlgDriver::ChooseFile(GetChooser(), path.c_str()));
}

std::string FileImportTest::GetMessages()
{
  std::string names;
  for (const ZolDlgDriver::Message& message : ZolDlgDriver::Messages())
    names += "[" + std::string(message.name.Text()) + ": " + message.text.ToUtf8() + "]";
  ZolDlgDriver::ClearMessages();
  return names;
}

static std::string Write(double number)
{
  const double tenths = std::round(number * 10);
  char text[40];
  // A small negative number such as -0.04 rounds to minus zero, which would print as "-0"; it is
  // replaced by 0.
  std::snprintf(text, sizeof text, "%g", tenths == 0 ? 0 : tenths / 10);
  return text;
}
static std::string Write(const ZolMathPoint2D& point)
{
  return " " + Write(point.GetX()) + "," + Write(point.GetY());
}
static std::string WriteColor(unsigned r, unsigned g, unsigned b)
{
  char text[20];
  std::snprintf(text, sizeof text, " #%02x%02x%02x", r, g, b);
  return text;
}

static std::string DescribeCurve(const ZolCurveObject& object)
{
  const ZolPlaneCurve& curve = object.GetCurve();
  std::string text;
  // Arcs are asked for first, then polylines, and the rest is a curve or a line. Ends are written
  // only if the arc is open, with a tolerance for limits that come from float numbers.
  if (const ZolPlaneEllipse* const arc = object.GetEllipse()) {
    double from = 0, to = 0;
    arc->GetLimits(from, to);
    text = (arc->IsCircle() ? "circle" : "ellipse") + Write(arc->GetCenter()) + " radius " +
           Write(arc->GetMajorAxis().Norm());
    if (!arc->IsCircle()) text += " " + Write(arc->GetMajorAxis().Norm() * arc->GetRatio());
    if (to - from < 2 * ZolPI - 1e-6)
      text += " from" + Write(curve.GetStart()) + " to" + Write(curve.GetEnd());
  } else if (const ZolPlaneSpline* const spline = object.GetSpline();
             spline && spline->GetKind() == ZolPlaneSpline::Polyline) {
    text = "lines";
    for (const ZolMathPoint2D& point : spline->GetPoints()) text += Write(point);
  } else {
    double first = 0, last = 0;
    curve.GetLimits(first, last);
    text = (spline ? "curve" : "line") + Write(curve.GetStart());
    // The point in the middle of the range tells apart curves that share their ends.
    if (spline) text += Write(curve.PointAt((first + last) / 2));
    text += Write(curve.GetEnd());
  }
  ZolVisPropertiesValues values;
  ZolIVisProperties_var(const_cast<ZolCurveObject*>(&object))
      ->GetPropertiesAtt(values, ZolVisAll, ZolVisLines);
  // Type 1 and black are left out of the text, so only what differs from them shows.
  unsigned r = 0, g = 0, b = 0, width = 0, type = 1;
  values.GetColor(r, g, b);
  values.GetWidth(width);
  values.GetLineType(type);
  return text + " width " + std::to_string(width) + (type > 1 ? " type " + std::to_string(type) : "") +
         (r + g + b ? WriteColor(r, g, b) : "");
}

static std::string DescribeArea(const ZolAreaFillObject& area)
{
  std::string text = "area";
  for (const ZolAreaLoop& loop : area.GetArea()) {
    // Starts inside out, so that the first point sets all four sides. Only the starts of edges
    // count; a bulge between them is not seen.
    double xmin = HUGE_VAL, ymin = HUGE_VAL, xmax = -HUGE_VAL, ymax = -HUGE_VAL;
    for (const ZolAreaEdge& edge : loop) {
      const ZolMathPoint2D point = edge.GetStart();
      xmin = std::min(xmin, point.GetX()), xmax = std::max(xmax, point.GetX());
      ymin = std::min(ymin, point.GetY()), ymax = std::max(ymax, point.GetY());
    }
    text += Write(ZolMathPoint2D(xmin, ymin)) + Write(ZolMathPoint2D(xmax, ymax));
  }
  DrwPatternDescription pattern;
  if (area.GetPattern()) area.GetPattern()->GetDescription(pattern);
  return text + WriteColor(pattern.color >> 24, pattern.color >> 16 & 0xFF, pattern.color >> 8 & 0xFF);
}

ZolBaseUnknown_var FileImportTest::GetMainView() const
{
  ZolBaseUnknown_var mainView;
  sheet->GetMainView(mainView);
  return mainView;
}

std::string FileImportTest::GetContent() const
{
  std::string content;
  auto* const sketch = dynamic_cast<ZolFeatureObject*>(GetMainView()->GetImpl());
  for (int i = 1; i <= sketch->GetChildCount(); ++i) {
    ZolFeatureObject* const element = sketch->GetChild(i);
    if (auto* const curve = dynamic_cast<ZolCurveObject*>(element)) content += DescribeCurve(*curve) + "\n";
    if (auto* const area = dynamic_cast<ZolAreaFillObject*>(element)) content += DescribeArea(*area) + "\n";
    if (const ZolIDrwText_var text = element) {
      const ZolIDrwTextProperties_var properties = text;
      double size = 0;
      int color = 0;
      properties->GetFontSize(size);
      properties->GetFontColor(color);
      // Unsigned, because shifting a negative number would spread its sign and spoil the red part.
      const auto rgba = static_cast<unsigned>(color);
      content += "text" + Write(text->GetPosition()) + " " + text->GetString().ToUtf8() + " size " +
                 Write(size) + " angle " + Write(text->GetAngle()) +
                 WriteColor(rgba >> 24, rgba >> 16 & 0xFF, rgba >> 8 & 0xFF) + "\n";
    }
  }
  return content;
}
