/*
 * Turns drawing calls into elements of a view: curves, splines, area fills and texts. The calls
 * for colours, widths, line types and text attributes only change state that later drawing calls
 * read, so they must come first. DrvBegin opens the view's sketch if need be, and DrvEnd closes it
 * again. New curves go from the factory to DressCurve, which gives them the current look and
 * dispatches the change; fills and texts set their own. A failed construction leaves both handles
 * null, so they are tested before anything is created.
 */
#include "ZolDrawingGenerator.h"

#include "Zol2DViewer.h"
#include "ZolDftModelToolbox.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolFont.h"
#include "ZolGetEnv.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwFactory.h"
#include "ZolIDrwPattern.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIProgressTaskUI.h"
#include "ZolISketchEditor.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolIVisProperties.h"
#include "ZolImage.h"
#include "ZolQesToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolQozVisuEventsToolbox.h"

ZOL_REGISTER(ZolDrawingGenerator, Implementation, ZolPrintGenerator, "ZolNull");

ZolDrawingGenerator::ZolDrawingGenerator(const ZolBaseUnknown_var& view, int primitiveEstimate,
                                         ZolIProgressTaskUI* progressPanel)
    : ZolPrintGenerator("ZolDrawing"), _factory(view), _view(view)
{
  if (!_factory || !_view) {
    ZolCheckFailed("ON POINTER ", "Initialization of the DrawingGenerator failed");
    _factory = nullptr;
    _view = nullptr;
    return;
  }
  constexpr int UsualEstimate = 75;
  SetNurbsSupport(1);
  // Zero would keep StepProgress from advancing, so 75 stands in for it.
  _primitiveEstimate = primitiveEstimate ? primitiveEstimate : UsualEstimate;
  _progressPanel = progressPanel;
}

ZolDrawingGenerator::~ZolDrawingGenerator() = default;

void ZolDrawingGenerator::StepProgress()
{
  constexpr float Most = 95;  // the task itself tells the rest
  // With an estimate of 75 each primitive adds 1.33, so the 72nd reaches the limit of 95. A wrong
  // estimate alters only the progress shown.
  if (_primitiveEstimate) _progress += 100.f / static_cast<float>(_primitiveEstimate);
  _progress = std::min(_progress, Most);
  if (_progressPanel) _progressPanel->SetProgress(static_cast<int>(_progress));
}

// ---- the view is open as long as it is drawn

void ZolDrawingGenerator::DrvBegin(ZolPrintParameters&)
{
  // When somebody else has it open already, it stays open.
  const ZolISketchEditor_var sketch = _view;
  _hasOpened = sketch && !sketch->IsEditionOpen() && SUCCEEDED(sketch->OpenEdition(0));
}

void ZolDrawingGenerator::DrvEnd()
{
  if (!_view) return;
  // Closes only what DrvBegin opened; clearing the flag keeps a second DrvEnd from closing again.
  if (std::exchange(_hasOpened, false)) ZolISketchEditor_var(_view)->CloseEdition(0, 0);
  enum { Background = 0, Main = 13 };
  if (_view->GetViewType() == Background || _view->GetViewType() == Main) return;
  ZolIDftViewMakeUp_var makeUp;
  ZolDftModelToolbox::FindMakeup(_view, makeUp);
  double scale = 0;
  if (!makeUp || FAILED(makeUp->GetScale(scale))) return;
  // Whatever follows the view is updated.
  makeUp->SetScale(scale + 0.1);
  makeUp->SetScale(scale);
}

// ---- curves

ZolDrawingGenerator::Color ZolDrawingGenerator::GetColor(int index) const
{
  return index >= 0 && index < static_cast<int>(_colors.size()) ? _colors[index] : Color();
}

void ZolDrawingGenerator::DressCurve(ZolBaseUnknown* created, const Color& color)
{
  const ZolBaseUnknown_var curve = ZolTake(created);
  const ZolIVisProperties_var properties = curve;
  // A curve that the factory failed to create ends here too, so callers pass its result on
  // unchecked.
  if (!properties) return;
  ZolVisPropertiesValues values;
  values.SetColor(color.r, color.g, color.b, 0);
  values.SetWidth(_width, 0);
  values.SetLineType(_lineType, 0);
  properties->SetPropertiesAtt(values, ZolVisAll, ZolVisLines, 0);
  ZolQozVisuEventsToolbox::DispatchModifyVisProperties(curve->GetImpl(), ZolVisLines, ZolVisAll, values);
}

void ZolDrawingGenerator::DrvMoveTo(float x, float y)
{
  _current[0] = x;
  _current[1] = y;
}

void ZolDrawingGenerator::DrvLineTo(float x, float y)
{
  const double end[] = {x, y};
  // The comparison can be exact, as both sides come from floats. A line to the current point would
  // have no length.
  if (!_factory || std::ranges::equal(end, _current)) return;
  DressCurve(_factory->CreateLine(_current, end));
  DrvMoveTo(x, y);
}

void ZolDrawingGenerator::DrvDrawPolyline(int count, const float* points, int disjoint)
{
  if (count <= 0 || !points) return;
  StepProgress();
  if (!_factory || disjoint) {
    for (int i = 0; i + 1 < count; i += 2) {
      DrvMoveTo(points[2 * i], points[2 * i + 1]);
      DrvLineTo(points[2 * i + 2], points[2 * i + 3]);
    }
    return;
  }
  const std::vector<double> coordinates(points, points + 2 * std::size_t(count));
  DressCurve(_factory->CreatePolyline(count, coordinates.data(), false));
}

/** An arc that is nearly a full turn is one. */
static double SnapToFullTurn(double start, double end)
{
  static const double s_tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  // The angles come in as floats, so a full turn from 0 ends at about 6.2831855, slightly off 2 *
  // ZolPI. Within the tolerance the end is put exactly one turn after the start; other ends are
  // left alone.
  return std::abs(end - start - 2 * ZolPI) < s_tolerance ? start + 2 * ZolPI : end;
}

void ZolDrawingGenerator::DrvDrawArcCircle(float x, float y, float radius, float start, float end,
                                           int closure)
{
  StepProgress();
  if (closure) return ZolPrintGenerator::DrvDrawArcCircle(x, y, radius, start, end, closure);
  const double centre[] = {x, y};
  if (_factory) DressCurve(_factory->CreateCircle(centre, radius, start, SnapToFullTurn(start, end)));
}

void ZolDrawingGenerator::DrvDrawArcEllipse(float x, float y, float radius1, float radius2, float start,
                                            float end, float rotation, int closure)
{
  StepProgress();
  if (closure)
    return ZolPrintGenerator::DrvDrawArcEllipse(x, y, radius1, radius2, start, end, rotation, closure);
  // The rotation, in radians, becomes the direction of an axis: 0 gives (1, 0), a quarter turn (0,
  // 1).
  const double centre[] = {x, y}, direction[] = {std::cos(double(rotation)), std::sin(double(rotation))};
  if (_factory)
    DressCurve(
        _factory->CreateEllipse(centre, direction, radius1, radius2, start, SnapToFullTurn(start, end)));
}

void ZolDrawingGenerator::AddSplinePoint(double x, double y, ZolListValZolBaseUnknown_var& points)
{
  const double place[] = {x, y};
  // _factory must not be null here; both callers test it first. A point that can't be created is
  // left out of the list.
  const ZolBaseUnknown_var point = ZolTake(_factory->CreatePoint(place));
  if (!point) return;
  points.Append(point);
  const ZolIVisProperties_var properties = point;
  if (!properties) return;
  constexpr unsigned Unseen = 9;
  ZolVisPropertiesValues values;
  values.SetSymbol(Unseen);
  properties->SetPropertiesAtt(values, ZolVisSymbol, ZolVisPoints, 0);
  ZolQozVisuEventsToolbox::DispatchModifyVisProperties(point->GetImpl(), ZolVisPoints, ZolVisSymbol, values);
}

void ZolDrawingGenerator::DrvDrawPolyBezier(int count, const float* points)
{
  if (count <= 3) return;
  StepProgress();
  if (!_factory) return;
  ZolListValZolBaseUnknown_var onCurve;
  // In a chain of cubic pieces every third point lies on the curve, and only these are taken: of
  // seven points, 0, 3 and 6 go into the spline. The control points between are not used.
  for (int i = 0; i < count; i += 3) AddSplinePoint(points[2 * i], points[2 * i + 1], onCurve);
  const Color red{255, 0, 0};
  DressCurve(_factory->CreateSpline(onCurve, 0), ZolGetEnv("DEBUG_SPLINE") ? red : GetColor(_drawColor));
}

void ZolDrawingGenerator::DrvDrawNurbs(int order, const float* points, int count, const float* knots,
                                       int knotCount, float from, float to, const float* weights)
{
  // There must be at least count plus order knots: seven points of order 4 need 11, and with 10
  // nothing is drawn.
  if (order <= 0 || count <= 0 || order > knotCount - count) return;
  StepProgress();
  float low[2] = {points[0], points[1]}, high[2] = {points[0], points[1]};
  for (int i = 0; i < 2 * count; ++i) {
    low[i % 2] = std::min(low[i % 2], points[i]);
    high[i % 2] = std::max(high[i % 2], points[i]);
  }
  const float length = std::hypot(high[0] - low[0], high[1] - low[1]);
  // The diagonal of the control points' box sets how finely the curve is sampled: a length of 30
  // gives 7.5, rounded up to 8 intervals and so 9 samples. Short curves get 4 intervals, long ones
  // at most 10.
  const int intervals = static_cast<int>(std::clamp(std::ceil(0.25f * length), 4.f, 10.f));
  const auto step = static_cast<float>((double(to) - from - 1e-7) / intervals);

  ZolListValZolBaseUnknown_var onCurve;
  float t = from;
  for (int sample = 0; sample <= intervals; ++sample, t += step) {
    const std::optional<ZolMathPoint2D> point = FindNurbsPoint(order, points, count, knots, t, weights);
    if (point && _factory) AddSplinePoint(point->GetX(), point->GetY(), onCurve);
  }
  if (_factory) DressCurve(_factory->CreateSpline(onCurve, 0));
}

void ZolDrawingGenerator::DrvDrawBitmap(float x, float y, int, ZolPixelImage* image)
{
  StepProgress();
  if (!image) return;
  int columns = 0, rows = 0;
  float width = 0, height = 0;
  image->GetSize(columns, rows);
  image->GetPixelSize(width, height);
  width *= static_cast<float>(columns);
  height *= static_cast<float>(rows);
  // The picture itself isn't drawn, only its frame: 200 by 100 pixels of size 0.5 give a rectangle
  // of 100 by 50.
  DrvMoveTo(x, y);
  DrvLineTo(x + width, y);
  DrvLineTo(x + width, y + height);
  DrvLineTo(x, y + height);
  DrvLineTo(x, y);
}

// ---- areas

namespace {

struct Box {
  // Starts inside out, so the first point sets all four sides.
  double xmin = HUGE_VAL, xmax = -HUGE_VAL, ymin = HUGE_VAL, ymax = -HUGE_VAL;

  explicit Box(const ZolListValZolMathPoint2D& loop)
  {
    for (const ZolMathPoint2D& point : loop) {
      xmin = std::min(xmin, point.GetX());
      xmax = std::max(xmax, point.GetX());
      ymin = std::min(ymin, point.GetY());
      ymax = std::max(ymax, point.GetY());
    }
  }
  bool Holds(const Box& other) const
  {
    // Sides may touch, so equal boxes hold each other. Boxes are compared, not outlines: a loop in
    // the empty corner of an L counts as held.
    return other.xmin >= xmin && other.xmax <= xmax && other.ymin >= ymin && other.ymax <= ymax;
  }
};

}  // namespace

void ZolDrawingGenerator::DrvFillArea(int loopCount, const int* counts, const float* points)
{
  if (loopCount <= 0) return;
  StepProgress();
  std::vector<ZolListValZolMathPoint2D> loops;
  std::vector<Box> boxes;
  for (int i = 0; i < loopCount; ++i) {
    ZolListValZolMathPoint2D loop;
    // points moves on even for loops too short to keep, so the next loop starts at its own
    // coordinates.
    for (int left = counts[i]; left > 0; --left, points += 2) loop.Append({points[0], points[1]});
    if (loop.Size() < 2) continue;
    boxes.emplace_back(loop);
    loops.push_back(loop);
  }

  // A loop goes with the last one that opened a group around it.
  std::vector<int> groups(loops.size(), 0);
  int last = 0;
  for (std::size_t i = 0; i < loops.size(); ++i) {
    if (groups[i]) continue;
    groups[i] = ++last;
    // Say loop 0 spans 2 to 8 and loop 1 spans 0 to 10 in both directions. Loop 0 opens group 1;
    // loop 1 opens group 2 and takes loop 0 over. Group 1 is then empty, and FillGroup creates
    // nothing for it.
    for (std::size_t j = 0; j < loops.size(); ++j)
      if (j != i && boxes[i].Holds(boxes[j])) groups[j] = last;
  }
  std::vector<std::vector<ZolListValZolMathPoint2D>> members(last);
  for (std::size_t i = 0; i < loops.size(); ++i) members[groups[i] - 1].push_back(std::move(loops[i]));
  for (const auto& group : members) FillGroup(group);
}

void ZolDrawingGenerator::FillGroup(const std::vector<ZolListValZolMathPoint2D>& loops)
{
  const ZolISpecObject_var object = _factory;
  const ZolIDrwDressUpFactory_var dressUp = _view;
  if (!object || !dressUp) return;
  const ZolIDrwFactory_var patterns = ZolTake(object->GetContainer());
  ZolIDrwAreaFill_var fill;
  for (const ZolListValZolMathPoint2D& loop : loops) {
    // The first loop creates the fill and gives it the colour; later ones join it as further
    // profiles. If creation fails, the next loop tries again.
    if (fill) {
      fill->AddProfile(loop);
    } else {
      fill = ZolTake(dressUp->CreateAreaFill(loop, nullptr));
      ZolIDrwPattern_var pattern;
      if (fill && patterns) patterns->CreatePattern(DrwPatternDescription::Coloring, pattern);
      if (const ZolIDrwColoringPattern_var coloring = pattern) {
        coloring->SetColor(GetColor(_fillColor).GetWord());
        fill->SetPattern(pattern);
      }
    }
    if (fill) ZolDfsVisuEventsToolbox::DispatchModify(fill);
  }
}

// ---- colours and widths

void ZolDrawingGenerator::DrvDefineColor(int index, float r, float g, float b)
{
  if (index < 0 || index >= static_cast<int>(_colors.size())) return;
  // Clamping first keeps each part within 0 to 255; 0.5 gives 127, as the fraction is cut off.
  const auto getPart = [](float part) { return static_cast<int>(std::clamp(part, 0.f, 1.f) * 255); };
  Color color{getPart(r), getPart(g), getPart(b)};
  const bool isGray = color.r == color.g && color.g == color.b;
  // Pure black and pure white go to the toolbox with the view, which may replace them; a grey such
  // as 127 stays.
  if (isGray && (color.r == 0 || color.r == 255))
    ZolQesToolbox::GetForegroundColorFromObj(_view, color.r, color.g, color.b);
  _colors[index] = color;
}

/** In millimetres, from index 1 on, as viewers show the view. */
static std::vector<double> ReadThicknesses(const ZolIView_var& view)
{
  auto* const viewer = new Zol2DViewer(nullptr, "FictiveViewer", 0, 800, 500, 0);
  ZolDfuViewerToolbox::ApplyThicknessAndLinetypesOnViewer(viewer, view);
  const ZolDisplayContext* const display = viewer->GetDisplayContext();
  std::vector<double> thicknesses;
  constexpr int Last = 63;
  for (int i = 1; i <= Last; ++i)
    thicknesses.push_back(display ? display->GetThicknessInMM(i) : ZolGetMMThickness(i, 1));
  viewer->RequestDelayedDestruction();
  return thicknesses;
}

void ZolDrawingGenerator::DrvSetDrawWidth(float width)
{
  if (_thicknesses.empty()) _thicknesses = ReadThicknesses(_view);
  const auto getDistance = [width](double thickness) { return std::abs(width - thickness); };
  const auto nearest = std::ranges::min_element(_thicknesses, {}, getDistance);
  // Positions count from 0 but thicknesses from 1: with 0.13, 0.35 and 0.7, a width of 0.4 is
  // nearest to the second and gives 2. On a tie the lower index wins.
  _width = static_cast<int>(nearest - _thicknesses.begin()) + 1;
}

void ZolDrawingGenerator::SetLineStyle(int style)
{
  _lineType = style;
  ZolPrintGenerator::SetLineStyle(style);
}

void ZolDrawingGenerator::SetLineStyle(int attribute, float width, float pattern)
{
  // Attributes 0 to 6 become line types 1 to 7; others leave the type as it was.
  if (attribute >= 0 && attribute <= 6) _lineType = attribute + 1;
  ZolPrintGenerator::SetLineStyle(attribute, width, pattern);
}

// ---- texts

static bool IsBold(int weight) { return weight == 27 || weight == 28; }

void ZolDrawingGenerator::DrvSetTextAttribute(int attribute, float value)
{
  ZolPrintGenerator::DrvSetTextAttribute(attribute, value);
  constexpr float Most = 1e6f;
  // Converting a float beyond the range of int is undefined, so large values give code 0, and so
  // does NaN, which fails the comparison.
  const int code = std::abs(value) < Most ? static_cast<int>(value) : 0;
  switch (attribute) {
    case Font: SelectFont(code); break;
    case Height: _textHeight = value; break;
    case Weight: _textWeight = code; break;
    case Slant: _textSlant = std::fmod(value, 360.f); break;
    case Angle: _textAngle = value; break;
    case Alignment: {
      constexpr int First = 31, Anchors[] = {3, 13, 12, 1, 6, 16, 15, 4, 9, 19, 18, 7};
      // Codes 31 to 42 pick an anchor by position: 31 gives 3, 34 gives 1 and 42 gives 7. Other
      // codes keep the last anchor.
      if (code >= First && code < First + int(std::size(Anchors))) _textAnchor = Anchors[code - First];
      break;
    }
    case WidthRatio: _textWidthRatio = value; break;
    case Spacing: _textSpacing = value; break;
  }
}

void ZolDrawingGenerator::SelectFont(int code)
{
  enum { PlainCourier = 12, Courier, Swiss, Dutch, Symbols, FirstSwiss, LastSwiss = 22 };
  ZolString name;
  if (code == PlainCourier || code == Courier) name = "Coure";
  if (code == Swiss || (code >= FirstSwiss && code <= LastSwiss)) name = "Swiss";
  if (code == Dutch) name = "Dutch";
  if (code == Symbols) name = "SymbP";
  // Unknown codes keep the font in use.
  if (name.IsEmpty()) return;
  // Weight and slant are read as they are now, so they must be set before the font: code 14 with
  // weight 27 and a slant of 10 gives SwissBI.pfb. Codes 12 and 16 get no such letters.
  if (code != PlainCourier && code != Symbols) {
    if (IsBold(_textWeight)) name += "B";
    if (_textSlant != 0) name += "I";
  }
  _font = ZolFont::sGetFont(name + ".pfb", 0);
}

ZolString ZolDrawingGenerator::ChooseFont(int& bold, int& italic)
{
  const ZolString usual = "Courier10 BT", usualFile = "Coure.pfb";
  ZolString name = usual;
  if (!_font) {
    _font = ZolFont::sGetFont(usualFile, 0);
  } else if (_font->IsOutline()) {
    ZolOutlineFont::sGetFontOtherGeneralInformation(_font->GetIndex(), name, bold, italic);
  } else {
    name = _font->GetFileName();
    const int extension = name.Find(".font");
    if (extension >= 0) name = name.Part(0, extension);
  }
  // The font is replaced along with its name, since the caller then works out the size from the
  // metrics of _font.
  if (name == "Monospac821 BT" || name == "Swis721 BT") {
    name = usual;
    _font = ZolFont::sGetFont(usualFile, 0);
  }
  return name;
}

void ZolDrawingGenerator::DrvDrawGeometricText(float x, float y, const ZolUnicodeString& string)
{
  StepProgress();
  const ZolIAnnBaseFactory_var factory = _view;
  const ZolIDrwText_var text = factory ? factory->CreateText(x, y, string) : nullptr;
  const ZolIDrwTextProperties_var properties = text;
  if (!properties) return;
  int isFontBold = 0, isFontItalic = 0;
  const ZolString font = ChooseFont(isFontBold, isFontItalic);
  double size = _textHeight;
  if (_font) {
    const int height = _font->GetAscent() - _font->GetDescent();
    // The text height spans ascent to descent, while the font size is that of the em: a height of
    // 6 with an em of 1000, ascent 900 and descent -300 gives 6 * 1000 / 1200 = 5. A font without
    // height gives 0 instead of a division by zero.
    size = height ? size * _font->GetEmSize() / height : 0;
  }
  properties->SetFontName(font);
  properties->SetFontSize(size);
  if (IsBold(_textWeight) || isFontBold) properties->SetBold(1);
  if (isFontItalic) properties->SetItalic(1);
  constexpr double Percent = 100;
  properties->SetFontRatio(Percent * _textWidthRatio);
  properties->SetAnchorPoint(_textAnchor);
  properties->SetCharacterSpacing(_textSpacing);
  properties->SetFontSlant(_textSlant);
  text->SetAngle(_textAngle);
  properties->SetFontColor(static_cast<int>(GetColor(_drawColor).GetWord()));
  ZolDfsVisuEventsToolbox::DispatchModify(text);
}
