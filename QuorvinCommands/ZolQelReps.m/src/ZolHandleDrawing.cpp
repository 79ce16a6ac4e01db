/*
 * Gives the handles a shared way to choose attributes, fill modes and bounding boxes, and to draw
 * their shapes. A handle builds a drawing object for each draw; its constructor reads the scale
 * and the current alpha from the render. The shape is then filled and gets either an outline or,
 * failing that, a wider transparent zone for picking. Outline and zone change the render's current
 * colour and leave it changed, so the handle's own colour has to be applied before the fill.
 */
#include "ZolHandleDrawing.h"

#include "Zol2DViewer.h"
#include "ZolDisplayAccuracy.h"
#include "ZolQozVisuToolbox.h"
#include "ZolRender.h"

static constexpr int OutlineColor = 249;
static constexpr int PaperColor = 254;
static constexpr float FullTurn = static_cast<float>(2 * ZolPI);

ZolGraphicAttributeSet ZolHandleAttributes(unsigned char r, unsigned char g, unsigned char b, unsigned char a,
                                           int objectType)
{
  ZolGraphicAttributeSet attributes(0, 0);
  // ApplyColor takes index 255 as the sign to use the RGBA word instead of a numbered colour.
  attributes.SetColorIndex(255);
  attributes.SetLineType(1);
  attributes.SetRGBA(r, g, b, a);
  ZolQozVisuToolbox::SetVisualPriority(objectType, attributes);
  return attributes;
}

void ZolSetSnapColor(ZolGraphicAttributeSet& attributes, ZolViewer& viewer)
{
  unsigned int r = 0, g = 0, b = 0;
  viewer.GetZolColormap()->GetColor(ZolPreselectedColor, r, g, b);
  const auto byte = [](unsigned int part) { return static_cast<unsigned char>(part); };
  attributes.SetColorIndex(255);
  attributes.SetRGBA(byte(r), byte(g), byte(b), 80);
}

int ZolGetFillMode(const ZolGraphicAttributeSet& attributes)
{
  constexpr unsigned int PickOnly = 0x80;
  // The low byte of word 1 is alpha; red, green and blue lie above it.
  const unsigned int alpha = attributes.GetWord(1) & 0xFF;
  // This test goes first, so the pick-only bit wins over whatever alpha says. Without the bit,
  // alpha 50 blends and 255 is opaque.
  if (!alpha || attributes.GetWord(0) & PickOnly) return ZolFillPickOnly;
  return alpha < 255 ? ZolFillAlpha : ZolFillOpaque;
}

Zol2DBoundingBox ZolHandleBox(const Zol2DBoundingBox& box, unsigned char modelUnits)
{
  // A size in model units gives a fixed box. Otherwise the model area covered changes with the
  // zoom, so no finite box would stay right.
  if (modelUnits) return box;
  Zol2DBoundingBox unlimited;
  unlimited.SetState(Zol2DBoundingBox::Infinite);
  return unlimited;
}

Zol2DBoundingBox ZolHandleBox(const ZolMathPoint2Df& centre, float halfSide, unsigned char modelUnits)
{
  const float x = centre.GetX(), y = centre.GetY();
  // The limits go in as both x values, then both y values: centre (10, 5) with half side 2 gives
  // 8, 12, 3, 7.
  return ZolHandleBox({x - halfSide, x + halfSide, y - halfSide, y + halfSide}, modelUnits);
}

ZolHandleDrawing::ZolHandleDrawing(ZolRender& render, const ZolViewpoint* viewpoint,
                                   const ZolViewport* viewport, const ZolMathPoint2Df& at,
                                   unsigned char modelUnits)
    : _render(render), _viewpoint(viewpoint)
{
  const ZolMathPointf point(at.GetX(), at.GetY(), 0);
  const bool isFlat = viewport && viewport->IsAKindOf(Zol2DViewport::ClassName());
  // A flat viewport has one ratio for the whole view; in others it is asked for at the handle's
  // own point, with z at 0.
  _pixel = isFlat ? render.GetPixelFromModelRatio() : render.GetPixelFromModelRatio(point);
  // Handles multiply their sizes by this, so 1 leaves sizes in model units as they are.
  _unit = modelUnits ? 1 : isFlat ? render.GetMMFromModelRatio() : render.GetMMFromModelRatio(point);
  unsigned char r, g, b;
  // Alpha is read once, so later colour changes on the render do not alter the fill mode or the
  // choice of outline.
  render.GetCurrentAttributeSet().GetRGBA(r, g, b, _alpha);
}

void ZolHandleDrawing::ApplyColor() const
{
  const ZolGraphicAttributeSet& attributes = _render.GetCurrentAttributeSet();
  if (attributes.GetColorIndex() == 255)
    _render.SetCurrentColorRGBA(attributes.GetWord(1));
  else
    _render.SetCurrentColor(attributes.GetColorIndex());
}

int ZolHandleDrawing::GetFillMode() const { return _alpha == 255 ? ZolFillOpaque : ZolFillAlpha; }

bool ZolHandleDrawing::IsOutlined() const
{
  // Opaque shapes get an outline on any background, translucent ones just when the paper colour is
  // pure white. Without a viewer a translucent shape has none.
  if (_alpha == 255) return true;
  ZOL_CHECK_PTR(_viewpoint && _viewpoint->GetViewer(), return false);
  unsigned int r = 0, g = 0, b = 0;
  _viewpoint->GetViewer()->GetZolColormap()->GetColor(PaperColor, r, g, b);
  return r == 255 && g == 255 && b == 255;
}

float ZolHandleDrawing::GetPickDistance() const
{
  ZolViewer* const viewer = _viewpoint ? _viewpoint->GetViewer() : nullptr;
  if (!viewer || viewer->IsAKindOf(Zol2DViewer::ClassName())) return 0;
  // Turns the viewer's pick window into a model distance: a window of 6 at a pixel ratio of 0.5
  // gives 3. The zero returned above means that no extra zone is drawn.
  return _pixel *
         (viewer->GetAccuratePickMode() ? viewer->GetAccuratePickWindowSize() : viewer->GetPickWindowSize());
}

void ZolHandleDrawing::Fill(const float* points, int count) const
{
  _render.Draw2DPolygon(points, count, GetFillMode());
}

void ZolHandleDrawing::DrawOutline(const float* points, int count) const
{
  _render.SetCurrentColor(OutlineColor);
  _render.Draw2DPolygon(points, count, ZolFillOutline);
}

void ZolHandleDrawing::DrawPickZone(const float* points, int count) const
{
  // Zero alpha keeps the zone invisible, so it adds to what can be hit and not to the picture.
  _render.SetCurrentColorRGBA(0);
  _render.Draw2DPolygon(points, count, ZolFillAlpha);
}

void ZolHandleDrawing::Draw(const float* points, const float* grown, int count) const
{
  // The fill goes first so that the outline lies on top of it. The grown points must be as many as
  // the plain ones, since both are drawn with the same count.
  Fill(points, count);
  if (IsOutlined())
    DrawOutline(points, count);
  else if (GetPickMargin() > 0)
    DrawPickZone(grown, count);
}

void ZolHandleDrawing::DrawCircle(const ZolMathPoint2Df& centre, float radius, int fillMode) const
{
  _render.DrawArc(centre, radius, 0, FullTurn, fillMode);
}

void ZolHandleDrawing::DrawDisc(const ZolMathPoint2Df& centre, float radius) const
{
  DrawCircle(centre, radius, GetFillMode());
  if (IsOutlined()) {
    _render.SetCurrentColor(OutlineColor);
    DrawCircle(centre, radius, ZolFillOutline);
  } else if (const float margin = GetPickDistance(); margin > 0) {
    _render.SetCurrentColorRGBA(0);
    DrawCircle(centre, radius + margin, ZolFillAlpha);
  }
}

std::optional<float> ZolHandleDrawing::GetHalfStep(float radius) const
{
  float scale = 1;
  _render.GetAccuracyScale(scale);
  // Mode 1 takes a fixed sag brought to scale; otherwise the sag is a percentage of the radius, so
  // 1 percent of radius 10 is 0.1.
  const float sag = ZolGet2DAccuracyMode() == 1 ? ZolGet2DFixedAccuracy() * scale
                                                : ZolGet2DProportionnalAccuracy() * 0.01f * radius;
  if (radius <= 0 || sag > radius * FullTurn) return std::nullopt;
  // A chord spanning twice this angle leaves the arc by the sag, which is radius * (1 -
  // cos(angle)). Radius 10 and sag 0.1 give acos(0.99), about 0.1415. The minimum keeps a large
  // sag from pushing the argument below zero.
  return std::acos(1 - std::min(sag, radius) / radius);
}
