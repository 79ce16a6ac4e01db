#pragma once
#include <optional>

#include "Zol2DBoundingBox.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolMath2D.h"

class ZolRender;
class ZolViewpoint;
class ZolViewer;
class ZolViewport;

/** The entry of the colour map for what is preselected; frames of handles have it too. */
inline constexpr int ZolPreselectedColor = 251;

/** A thin solid line or a fill of this colour, above the drawing: with the priority of a type of drafting objects, 18 for
 * handles. */
ZolGraphicAttributeSet ZolHandleAttributes(unsigned char r, unsigned char g, unsigned char b,
                                           unsigned char a = 255, int objectType = 18);

/** What a drag has snapped to: translucent, in the colour of what is preselected. */
void ZolSetSnapColor(ZolGraphicAttributeSet& attributes, ZolViewer& viewer);

/** How an area with these attributes is filled. */
int ZolGetFillMode(const ZolGraphicAttributeSet& attributes);

/** The extent of what is drawn in model units; unlimited for what follows the zoom. */
Zol2DBoundingBox ZolHandleBox(const Zol2DBoundingBox& box, unsigned char modelUnits);
Zol2DBoundingBox ZolHandleBox(const ZolMathPoint2Df& centre, float halfSide, unsigned char modelUnits);

/** What the primitives of handles have in common while they draw themselves: unit of size, fill, outline, pick zone. */
class ZolHandleDrawing {
public:
  /** Sizes are screen millimetres at the point, or with the flag model units. */
  ZolHandleDrawing(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport,
                   const ZolMathPoint2Df& at, unsigned char modelUnits);

  /** Model length of one unit of size. */
  float GetUnit() const { return _unit; }
  /** Model length of one pixel. */
  float GetPixel() const { return _pixel; }
  unsigned char GetAlpha() const { return _alpha; }

  /** The colour of the render's attributes, again. */
  void ApplyColor() const;
  int GetFillMode() const;
  /** Opaque handles have an outline, and all of them where the colour map says so. */
  bool IsOutlined() const;
  /** How far beyond its shape a handle can be picked: 0 in flat viewers. */
  float GetPickDistance() const;
  /** The same where the handle has no outline, else 0. */
  float GetPickMargin() const { return IsOutlined() ? 0 : GetPickDistance(); }

  void Fill(const float* points, int count) const;
  void DrawOutline(const float* points, int count) const;
  void DrawPickZone(const float* points, int count) const;
  /** All of it. `grown` is the shape, larger by the pick margin on every side. */
  void Draw(const float* points, const float* grown, int count) const;
  void DrawDisc(const ZolMathPoint2Df& centre, float radius) const;
  void DrawCircle(const ZolMathPoint2Df& centre, float radius, int fillMode) const;

  /** Half the angle of one segment of a circle, as the accuracy of drawing wishes; 0 for finer than numbers can say, and
   * nothing for a circle too small to be seen. */
  std::optional<float> GetHalfStep(float radius) const;

private:
  ZolRender& _render;
  const ZolViewpoint* _viewpoint;
  float _unit, _pixel;
  unsigned char _alpha;
};
