#pragma once
// The shapes that are offered both as reps and as primitives: one geometry, one drawing.

#include <vector>

#include "ZolMath2D.h"
#include "ZolRender.h"
#include "ZolUnicodeString.h"

/** The coordinates in a row, as shapes take them. */
std::vector<float> ZolToFloats(const std::vector<ZolMathPoint2D>& points);

struct ZolLineShape {
  /** Points are copied; a line type of 2 closes the line. */
  ZolLineShape(const float* points, int count, int lineType)
      : points(points, points + 2 * std::max(points ? count : 0, 0)), closed(lineType == 2)
  {}
  void Draw(ZolRender& render) const { render.Draw2DLine(points.data(), int(points.size() / 2), closed); }
  Zol2DBoundingBox GetBox() const;

  std::vector<float> points;
  bool closed;
};

/** One or several contours; what lies in an odd number of them is inside. */
struct ZolPolygonShape {
  ZolPolygonShape(int contours, const int* counts, const float* points, int fillMode);
  ZolPolygonShape(const float* points, int count, int fillMode) : ZolPolygonShape(1, &count, points, fillMode)
  {}
  ZolDrawList::Record* Draw(ZolRender& render) const
  {
    return render.DrawContours(int(counts.size()), counts.data(), points.data(), fillMode);
  }
  Zol2DBoundingBox GetBox() const;

  std::vector<int> counts;
  std::vector<float> points;
  int fillMode;
};

struct ZolArcShape {
  void Draw(ZolRender& render) const { render.DrawArc(centre, radius, start, end, fillMode); }
  /** That of the whole circle. */
  Zol2DBoundingBox GetBox() const;

  ZolMathPoint2Df centre;
  float radius, start, end;
  int fillMode;
};

struct ZolTextShape {
  void Draw(ZolRender& render) const { render.DrawText(at, text, height, alignment, angle, style); }
  Zol2DBoundingBox GetBox() const;

  ZolMathPoint2Df at;
  ZolUnicodeString text;
  float height;
  ZolTextAlignment alignment;
  float angle = 0;
  ZolTextStyle style = {};
};
