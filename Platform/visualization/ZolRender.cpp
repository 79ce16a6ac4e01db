/*
 * Turns a tree of reps into the records of a ZolDrawList. DrawRep and DrawChildren go down the
 * tree and keep the placement, clip, look, attributes and pickability in _state, which they
 * restore on the way back. The drawing methods take a record from Add, which reads that state, and
 * then append the points, contours or text that belong to it. Records refer to these shared arrays
 * by index, so the data of one record must be complete before the next is begun. DrawAgain copies
 * a finished list into this one and shifts its indices.
 */
#include "ZolRender.h"

#include <cmath>

#include "ZolColorMap.h"
#include "ZolFont.h"
#include "ZolGraphicPrimitive.h"
#include "ZolImage.h"
#include "ZolViewpoint.h"

// Anchors run down the rows first, then to the next column: 6 gives (6 - 1) / 3 = 1 across and row
// (6 - 1) % 3 = 2, Bottom. Numbers outside 1 to 9 give the default alignment.
ZolTextAlignment ZolTextAlignment::FromAnchor(int anchor)
{
  if (anchor < 1 || anchor > 9) return {};
  static constexpr Vertical Rows[] = {Top, Middle, Bottom};
  return {static_cast<Horizontal>((anchor - 1) / 3), Rows[(anchor - 1) % 3]};
}

// In a 3D viewpoint PlaceOn also switches picking off, so flat drawing starts out unpickable
// there.
ZolRender::ZolRender(ZolDrawList& list, const ZolViewpoint* viewpoint, const ZolViewport* viewport,
                     const ZolColorMap& colors, double pixelsPerUnit, double pixelsPerMM,
                     const std::vector<ZolRep*>& way)
    : _list(list),
      _viewpoint(viewpoint),
      _viewport(viewport),
      _colors(colors),
      _pixelsPerUnit(pixelsPerUnit),
      _pixelsPerMM(pixelsPerMM),
      _way(way)
{
  // What is flat lies in the plane of x and y until it is laid in another one.
  if (dynamic_cast<const Zol3DViewpoint*>(viewpoint)) PlaceOn({{0, 0, 0}, {1, 0, 0}, {0, 1, 0}});
}

// Index 255 tells Add to take the colour from word 1 instead of the colour map.
void ZolRender::SetCurrentColorRGBA(unsigned int rgba)
{
  _state.attributes.SetColorIndex(255);
  _state.attributes.SetWord(1, rgba);
}

// The colour replaces red, green and blue but keeps the alpha, then the alpha is replaced, and
// paling comes last so that it works on the new colour. A channel of 90 becomes 255 - 165 / 3 =
// 200.
unsigned int ZolLook::Apply(unsigned int rgba) const
{
  if (!(rgba & 0xFF)) return rgba;  // it only serves to be picked
  if (color) rgba = *color << 8 | (rgba & 0xFF);
  if (alpha) rgba = (rgba & ~0xFFu) | *alpha;
  if (!isPale) return rgba;
  // Two thirds of the way to white.
  unsigned int pale = rgba & 0xFF;
  for (int shift = 8; shift <= 24; shift += 8) pale |= (255 - (255 - (rgba >> shift & 0xFF)) / 3) << shift;
  return pale;
}

// The record's fillMode must be set before this call, because visible depends on it.
void ZolRender::SetColor(ZolDrawList::Record& record, unsigned int rgba) const
{
  record.rgba = _state.look ? _state.look->Apply(rgba) : rgba;
  record.visible = (record.rgba & 0xFF) && record.fillMode != ZolFillPickOnly;
}

// Answers model units per pixel. The root of the determinant is the mean scale of the placement:
// with 4 pixels per unit and a scale of 2 the result is 1 / 8. A plane seen edge-on has
// determinant 0 and counts as scale 1, which avoids a division by zero.
float ZolRender::GetPixelFromModelRatio() const
{
  double c[6];
  _state.placement.GetCoef(c);
  const double scale = std::sqrt(std::abs(c[0] * c[3] - c[1] * c[2]));
  return static_cast<float>(1 / (_pixelsPerUnit * (scale > 0 ? scale : 1)));
}

void ZolRender::DrawRep(ZolRep* rep, int level)
{
  if (!rep || rep->IsHidden()) return;
  // With a way of two reps, only the first passes at depth 0 and only the second at depth 1; from
  // depth 2 on everything is drawn.
  if (_state.depth < _way.size() && _way[_state.depth] != rep) return;
  const State outer = _state;
  ++_state.depth;
  const int visit = _list.AddVisit(rep, outer.visit);
  _state.visit = visit;
  // Inherits from what the father inherited, not from his current attributes, which DrawPrimitive
  // overwrites.
  _state.inherited = _state.attributes = rep->Inherit(outer.inherited);
  // Picking can only be switched off on the way down; a child cannot switch it on again.
  _state.pickable = outer.pickable && !rep->GetPickMode();
  rep->DrawShading(*this, level);
  // The visit is reached by index since nested reps add visits too. Its end takes in the records
  // of the reps below it.
  _list.visits[visit].endRecord = static_cast<int>(_list.records.size());
  _state = outer;
}

// Draws the children, each with its own look and freed from some of the clips in force. A look
// replaces the one from further up instead of adding to it, and is held by pointer, so it must
// live until the child is drawn.
void ZolRender::DrawChildren(const ZolRep& bag, int level,
                             const std::function<const ZolLook*(const ZolRep&)>& getLook,
                             const std::function<int(const ZolRep&)>& countLeftClips)
{
  const auto draw = [&](ZolRep* child) {
    const ZolLook* const look = getLook ? getLook(*child) : nullptr;
    const int leftClips = countLeftClips ? countLeftClips(*child) : 0;
    if (!look && !leftClips) return DrawRep(child, level);
    if (look && look->isHidden) return;
    const State outer = _state;
    if (look) {
      _state.look = look;
      _state.pickable = outer.pickable && !look->isUnpickable;
    }
    // Goes outwards one clip at a time. The count must not exceed the clips in force, because a
    // negative index, which stands for no clip, cannot be followed.
    for (int i = 0; i < leftClips; ++i) _state.clip = _list.clips[_state.clip].outer;
    DrawRep(child, level);
    _state = outer;
  };
  if (_state.depth < _way.size()) {
    ZolRep* const next = _way[_state.depth];
    // A rep can have several fathers, so the next one on the way is drawn if this bag is any of
    // them.
    for (int i = 1; i <= next->GetFatherCount(); ++i)
      if (next->GetFather(i) == &bag) return draw(next);
    return;
  }
  // Children may change the list while they draw themselves.
  for (int i = 1; i <= bag.GetChildCount(); ++i) draw(bag.GetChild(i));
}

void ZolRender::DrawPrimitive(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes)
{
  _state.attributes = attributes;
  primitive->ImmediateDraw(*this, _viewpoint, _viewport);
}

// Multiplied on the right: the new placement acts on the points first, the outer ones after it.
void ZolRender::Place(const Zol3x3Matrix& placement)
{
  const auto& x = placement.GetXAxis();
  const auto& y = placement.GetYAxis();
  const auto& t = placement.GetTranslation();
  _state.placement =
      _state.placement * ZolMathTransformation2D(x.GetX(), x.GetY(), y.GetX(), y.GetY(), t.GetX(), t.GetY());
}

// Changes only the placement in space. Flat drawing takes notice of it once PlaceOn is called
// again.
void ZolRender::Place(const Zol4x4Matrix& placement)
{
  const ZolMath3x3Matrix axes(ZolMathVector(placement.GetXAxis()), ZolMathVector(placement.GetYAxis()),
                              ZolMathVector(placement.GetZAxis()));
  _state.inSpace = _state.inSpace * ZolMathTransformation(axes, ZolMathVector(placement.GetTranslation()));
}

// A parallel projection: the products with the right and up directions are the coordinates, and
// depth is dropped. Without a 3D camera x and y are kept as they are.
ZolMathPoint2D ZolRender::Project(const ZolMathPoint& point) const
{
  const ZolMathPoint place = _state.inSpace * point;
  const auto* const camera = dynamic_cast<const Zol3DViewpoint*>(_viewpoint);
  if (!camera) return {place.GetX(), place.GetY()};
  const ZolMathVector seen = place - ZolMathPoint(camera->GetOrigin());
  return {seen * camera->GetRightDirection(), seen * ZolMathVector(camera->GetUpDirection())};
}

// Builds the flat placement from the images of the plane's origin and its two unit points. It
// replaces the former placement and uses the placement in space as it is now, so the 4x4 Place has
// to come first.
void ZolRender::PlaceOn(const ZolMathPlane& plane)
{
  const ZolMathPoint2D origin = Project(plane.PointAt(0, 0));
  const ZolMathVector2D x = Project(plane.PointAt(1, 0)) - origin, y = Project(plane.PointAt(0, 1)) - origin;
  _state.placement = {x.GetX(), x.GetY(), y.GetX(), y.GetY(), origin.GetX(), origin.GetY()};
  _state.pickable = false;
}

// The points go straight through Project, past the flat placement. Only a polygon is closed.
void ZolRender::Draw3D(ZolRecordKind kind, int fillMode, const std::vector<ZolMathPoint>& points)
{
  if (points.empty()) return;
  ZolDrawList::Record* const record = Add(kind, fillMode);
  record->closed = kind == ZolRecordKind::Polygon;
  record->pickable = false;
  record->pointCount = static_cast<int>(points.size());
  for (const ZolMathPoint& point : points) _list.points.push_back(Project(point));
  record->position = _list.points[record->firstPoint];
}

// Corners are placed now, so a later Place does not move the clip. It is not cut with the outer
// clip but linked to it, and holds until the state is restored.
void ZolRender::Clip(const float* polygon, int count)
{
  std::vector<ZolMathPoint2D> corners;
  for (int i = 0; i < count; ++i) corners.push_back(Locate(polygon[2 * i], polygon[2 * i + 1]));
  _list.clips.push_back({std::move(corners), _state.clip});
  _state.clip = static_cast<int>(_list.clips.size()) - 1;
}

// Begins a record from the current state. The pointer is good only until another record is added,
// which may move the records.
ZolDrawList::Record* ZolRender::Add(ZolRecordKind kind, int fillMode)
{
  const ZolGraphicAttributeSet& attributes = _state.attributes;
  unsigned int rgba = attributes.GetWord(1);
  // A mapped colour still takes its alpha from word 1: red 255, green 128, blue 0 with alpha 255
  // give 0xFF8000FF.
  if (attributes.GetColorIndex() != 255) {
    unsigned int r = 0, g = 0, b = 0;
    _colors.GetColor(attributes.GetColorIndex(), r, g, b);
    rgba = r << 24 | g << 16 | b << 8 | (rgba & 0xFF);
  }
  ZolDrawList::Record& record = _list.records.emplace_back();
  record.attributes = attributes;
  record.visit = _state.visit;
  // The record's points start here, so the caller must append them before anything else does.
  record.firstPoint = static_cast<int>(_list.points.size());
  record.clip = _state.clip;
  record.kind = kind;
  record.fillMode = static_cast<unsigned char>(fillMode);
  record.pickable = _state.pickable && attributes.GetPickable();
  SetColor(record, rgba);
  return &record;
}

// Puts all contours into one run of points; their lengths are stored only if there are several.
// Null comes back when there is nothing to draw, and then no record was added.
ZolDrawList::Record* ZolRender::DrawContours(int contours, const int* counts, const float* points,
                                             int fillMode, ZolRecordKind kind)
{
  int count = 0;
  for (int i = 0; i < contours; ++i) count += counts[i];
  if (!points || count <= 0) return nullptr;
  ZolDrawList::Record* const record = Add(kind, fillMode);
  record->closed = true;
  record->pointCount = count;
  if (contours > 1) {
    record->firstContour = static_cast<int>(_list.contours.size());
    record->contourCount = contours;
    _list.contours.insert(_list.contours.end(), counts, counts + contours);
  }
  for (int i = 0; i < count; ++i) _list.points.push_back(Locate(points[2 * i], points[2 * i + 1]));
  record->position = _list.points[record->firstPoint];
  return record;
}

void ZolRender::Draw2DPolygon(const float* points, int count, int fillMode)
{
  DrawContours(1, &count, points, fillMode);
}

void ZolRender::Draw2DLine(const float* points, int count, int closed)
{
  // DrawContours would answer null in these cases, and its result is used unchecked below.
  if (!points || count <= 0) return;
  DrawContours(1, &count, points, ZolFillOutline, ZolRecordKind::Line)->closed = closed != 0;
}

void ZolRender::Draw2DColoredPolygon(const float* points, int count, const float* rgbaPerVertex, int strip)
{
  if (!points || count <= 0) return;
  ZolDrawList::Record* const record =
      DrawContours(1, &count, points, ZolFillAlpha, ZolRecordKind::ColoredPolygon);
  if (strip) {
    // The outline runs along one side of the band and comes back along the other.
    const std::vector<ZolMathPoint2D> band(_list.points.end() - count, _list.points.end());
    // Even corners go forwards, then odd ones backwards: five corners become 0, 2, 4, 3, 1. The
    // copy is needed because the points are overwritten in place.
    auto place = _list.points.end() - count;
    for (int i = 0; i < count; i += 2) *place++ = band[i];
    for (int i = (count - 1) | 1; i > 0; i -= 2)
      if (i < count) *place++ = band[i];
  }
  if (!rgbaPerVertex) return;
  // One colour stands for the gradient: the mean of the corners.
  unsigned int rgba = 0;
  // Component 0 ends up in the highest byte. Alphas of 1, 1, 0, 0 have the mean 0.5 and give 128.
  for (int component = 0; component < 4; ++component) {
    float sum = 0;
    for (int i = 0; i < count; ++i) sum += rgbaPerVertex[4 * i + component];
    rgba = rgba << 8 | static_cast<unsigned int>(std::lround(std::clamp(sum / count, 0.0f, 1.0f) * 255));
  }
  SetColor(*record, rgba);
}

/** Chords that nobody tells from the arc: 64 in a circle, more in a large one. Its quarters are alike. */
static int CountSteps(double angle, double radius)
{
  constexpr double Deviation = 0.02, Least = 16, Most = 128;
  // Half a step may turn by acos(1 - Deviation / radius) before the chord strays too far. Radius
  // 100 gives 39.3, so 40 steps in a quarter; radius 10 gives 13, raised to 16. For tiny radii the
  // acos could be undefined.
  const double quarter = radius > Deviation ? ZolPI / 4 / std::acos(1 - Deviation / radius) : Least;
  const double steps = std::clamp(std::ceil(quarter), Least, Most) * std::min(angle / (ZolPI / 2), 4.);
  // The small allowance keeps a rounding error from adding a step, and an angle of 0 still gets
  // one, since DrawArc divides by the result.
  return std::max(1, static_cast<int>(std::ceil(steps - 1e-6)));
}

// The arc is built from the placed images of its two radii, so a skewed or uneven placement yields
// the right ellipse. The sign of the span gives the direction.
void ZolRender::DrawArc(const ZolMathPoint2Df& centre, float radius, float start, float end, int fillMode)
{
  ZolDrawList::Record* const record = Add(ZolRecordKind::Arc, fillMode);
  const double span = double(end) - start;
  const bool full = std::abs(span) >= 2 * ZolPI - 1e-5;
  // An open arc is a line; a filled one a sector.
  if (fillMode == ZolFillOutline && !full) record->kind = ZolRecordKind::Line;
  record->closed = full || fillMode != ZolFillOutline;
  record->position = Locate(centre.GetX(), centre.GetY());
  record->size = radius;
  if (!full && fillMode != ZolFillOutline) _list.points.push_back(record->position);
  // From one point to the next by the same turn: handles draw thousands of circles.
  const ZolMathVector2D x = Locate(centre.GetX() + radius, centre.GetY()) - record->position;
  const ZolMathVector2D y = Locate(centre.GetX(), centre.GetY() + radius) - record->position;
  const int steps = CountSteps(std::abs(span), x.Norm());
  const double turnCos = std::cos(span / steps), turnSin = std::sin(span / steps);
  double c = std::cos(start), s = std::sin(start);
  // A full circle leaves out the last point, which would repeat the first. A quarter in 16 steps
  // has 17 points, and 18 when filled, with the centre.
  for (int i = 0; i < steps + !full; ++i) {
    _list.points.push_back(record->position + x * c + y * s);
    // The sum formulas for sine and cosine; exchange hands over the old sine, which the new cosine
    // needs.
    c = std::exchange(s, s * turnCos + c * turnSin) * -turnSin + c * turnCos;
  }
  record->pointCount = static_cast<int>(_list.points.size()) - record->firstPoint;
}

// The order of the corners, round the box from the lower start, and their place at the end of the
// points are what MakeUpright and MakeCross count on.
ZolDrawList::Record* ZolRender::AddBox(ZolRecordKind kind, int fillMode, const ZolMathPoint2D& corner,
                                       const ZolMathVector2D& u, const ZolMathVector2D& v)
{
  ZolDrawList::Record* const record = Add(kind, fillMode);
  record->closed = true;
  record->pointCount = 4;
  for (const ZolMathPoint2D& point : {corner, corner + u, corner + u + v, corner + v})
    _list.points.push_back(_state.placement * point);
  return record;
}

ZolTextBox::ZolTextBox(const ZolMathPoint2Df& at, const ZolUnicodeString& text, float height,
                       ZolTextAlignment alignment, float angle)
{
  const ZolMathVector2D direction(std::cos(angle), std::sin(angle));
  along = direction * ZolFont::GetTextWidth(text, height);
  up = direction.Turned90() * double(height);
  static constexpr double Below[] = {-ZolFont::Descent, 1, 0.5, 0};  // how far it reaches below the point
  // Width 40, height 10, horizontal 1 and a reach of 0.5 put the corner 20 before and 5 below the
  // point.
  corner = ZolMathPoint2D(at) - along * (int(alignment.horizontal) / 2.0) - up * Below[alignment.vertical];
}

// Acts only on a mirrored placement. Mirroring once more about a middle line of the box leaves the
// box where it is; the line along the text is taken if its direction can be read, else the upright
// one, which reverses the direction.
void ZolRender::TurnToReader(const ZolMathPoint2D& corner, const ZolMathVector2D& along,
                             const ZolMathVector2D& up)
{
  const ZolMathVector2D right = _state.placement * along, top = _state.placement * up;
  if ((right ^ top) >= 0) return;
  const ZolMathVector2D& axis = ZolIsRead(right) ? along : up;
  _state.placement =
      _state.placement * ZolMathTransformation2D(ZolMathLine2D(corner + (along + up) / 2, axis));
}

void ZolRender::DrawText(const ZolMathPoint2Df& at, const ZolUnicodeString& text, float height,
                         ZolTextAlignment alignment, float angle, ZolTextStyle style)
{
  const ZolTextBox box(at, text, height, alignment, angle);
  const ZolMathTransformation2D placement = _state.placement;
  TurnToReader(box.corner, box.along, box.up);
  ZolDrawList::Record* const record =
      AddBox(ZolRecordKind::Text, ZolFillOpaque, box.corner, box.along, box.up);
  // Restored before the anchor is placed, so that the mirroring affects neither it nor what is
  // drawn next.
  _state.placement = placement;
  record->position = Locate(at.GetX(), at.GetY());
  record->size = height;
  record->text = static_cast<int>(_list.texts.size());
  record->textLength = text.GetLengthInChar();
  record->textStyle = style;
  for (int i = 0; i < record->textLength; ++i) _list.texts.push_back(text[i]);
}

/** The box that was added last: a mark looks alike in views of any angle. */
static void MakeUpright(const ZolDrawList::Record& box, ZolDrawList& list)
{
  // Needs the record's position, and takes half the placed width for both directions, so the
  // result is a square.
  const auto corners = list.points.end() - 4;
  const double half = corners[0].DistanceTo(corners[1]) / 2;
  const ZolMathVector2D right(half, 0), up(0, half);
  const ZolMathPoint2D upright[] = {box.position - right - up, box.position + right - up,
                                    box.position + right + up, box.position - right + up};
  std::ranges::copy(upright, corners);
}

/** Of the box that was added last. */
static void MakeCross(ZolDrawList::Record& box, ZolDrawList& list)
{
  // The four corners become two strokes of two points each, so pointCount stays right.
  const auto corners = list.points.end() - 4;
  const ZolMathVector2D right = (corners[1] - corners[0]) / 2, up = (corners[3] - corners[0]) / 2;
  const ZolMathPoint2D strokes[] = {box.position - right, box.position + right, box.position - up,
                                    box.position + up};
  std::ranges::copy(strokes, corners);
  box.firstContour = static_cast<int>(list.contours.size());
  box.contourCount = 2;
  list.contours.insert(list.contours.end(), {2, 2});
  box.closed = false;
  box.fillMode = ZolFillOutline;
}

void ZolRender::DrawSymbol(const ZolMathPoint2Df& at, int symbolType, float size, int modelUnits)
{
  // A size that is not in model units is converted here, so the mark keeps its size on paper
  // whatever the scale.
  const double extent = modelUnits ? size : size * GetMMFromModelRatio();
  const ZolMathPoint2D centre(at);
  ZolDrawList::Record* const record =
      AddBox(ZolRecordKind::Symbol, ZolFillOpaque, centre - ZolMathVector2D(extent / 2, extent / 2),
             {extent, 0}, {0, extent});
  record->position = _state.placement * centre;
  record->size = static_cast<float>(extent);
  record->symbol = symbolType;
  // Has to precede MakeCross, which replaces the corners that this step measures.
  if (!modelUnits) MakeUpright(*record, _list);
  constexpr int Cross = 1;
  if (symbolType == Cross) MakeCross(*record, _list);
}

void ZolRender::DrawImage(const ZolMathPoint2Df& at, ZolImage* image, const ZolMathVector2Df& offset,
                          float width, float height)
{
  const ZolMathPoint2D corner = ZolMathPoint2D(at) + ZolMathVector2D(offset);
  if (const auto* const drawn = dynamic_cast<ZolDrawnImage*>(image)) {
    const ZolBox& box = drawn->GetBox();
    // The box of the drawing is stretched to the wanted size and must not be empty. From 10 to 30
    // at width 40 the factor is 2; with the corner at 100 the shift is 80, so 10 lands on 100 and
    // 30 on 140.
    const double x = width / (box.xmax - box.xmin), y = height / (box.ymax - box.ymin);
    return DrawAgain(drawn->GetDrawing(),
                     {x, 0, 0, y, corner.GetX() - box.xmin * x, corner.GetY() - box.ymin * y});
  }
  ZolDrawList::Record* const record =
      AddBox(ZolRecordKind::Image, ZolFillOpaque, corner, {width, 0}, {0, height});
  record->position = Locate(at.GetX(), at.GetY());
  record->image = image;
}

// The drawing must not be the list that is being filled, since the loops append to that one while
// they read.
void ZolRender::DrawAgain(const ZolDrawList& drawing, const ZolMathTransformation2D& placement)
{
  const ZolMathTransformation2D place = _state.placement * placement;
  // Sizes in records leave out the state's placement, so only the given one scales them.
  const double height = (placement * ZolMathVector2D(0, 1)).Norm();
  const int firstClip = static_cast<int>(_list.clips.size());
  for (ZolDrawList::Clip clip : drawing.clips) {
    for (ZolMathPoint2D& corner : clip.polygon) corner = place * corner;
    // An outermost clip of the drawing is hung into the current one; the others are shifted, so
    // with 3 clips already present number 1 becomes 4.
    clip.outer = clip.outer < 0 ? _state.clip : firstClip + clip.outer;
    _list.clips.push_back(std::move(clip));
  }
  for (const ZolDrawList::Record& drawn : drawing.records) {
    ZolDrawList::Record record = drawn;
    record.visit = _state.visit;
    record.pickable = record.pickable && _state.pickable;
    // The current look is applied on top of the colour that the drawing was recorded with.
    SetColor(record, drawn.rgba);
    record.position = place * drawn.position;
    record.size = static_cast<float>(drawn.size * height);
    record.firstPoint = static_cast<int>(_list.points.size());
    for (int i = 0; i < drawn.pointCount; ++i)
      _list.points.push_back(place * drawing.points[drawn.firstPoint + i]);
    record.firstContour = static_cast<int>(_list.contours.size());
    for (int i = 0; i < drawn.contourCount; ++i)
      _list.contours.push_back(drawing.contours[drawn.firstContour + i]);
    record.clip = drawn.clip < 0 ? _state.clip : firstClip + drawn.clip;
    if (drawn.text >= 0) {
      record.text = static_cast<int>(_list.texts.size());
      _list.texts += drawing.texts.substr(drawn.text, drawn.textLength);
    }
    _list.records.push_back(record);
  }
}
