#pragma once
#include "Zol2DShapes.h"
#include "ZolGraphicPrimitive.h"

class ZolFont;

/** A primitive that draws one shape with the attributes it was added with. */
template <class Shape>
class ZolShapeGP : public ZolGraphicPrimitive {
public:
  void ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*) override
  {
    _shape.Draw(render);
  }
  void GetBoundingElement(Zol2DBoundingBox& box) override { box = _shape.GetBox(); }

protected:
  explicit ZolShapeGP(Shape shape) : _shape(std::move(shape)) {}
  const Shape _shape;
};

class Zol2DLineGP : public ZolShapeGP<ZolLineShape> {
  ZOL_CLASS(Zol2DLineGP);

public:
  /** A line type of 2 closes the line. */
  Zol2DLineGP(const float* points, int count, int allocation = 1, int lineType = 1)
      : ZolShapeGP(ZolLineShape(points, count, lineType))
  {}
};

class Zol2DPolygonGP : public ZolShapeGP<ZolPolygonShape> {
  ZOL_CLASS(Zol2DPolygonGP);

public:
  Zol2DPolygonGP(const float* points, int count, int fillMode)
      : ZolShapeGP(ZolPolygonShape(points, count, fillMode))
  {}
  Zol2DPolygonGP(int contours, const int* counts, const float* points, int fillMode)
      : ZolShapeGP(ZolPolygonShape(contours, counts, points, fillMode))
  {}
};

class Zol2DArcCircleGP : public ZolShapeGP<ZolArcShape> {
  ZOL_CLASS(Zol2DArcCircleGP);

public:
  Zol2DArcCircleGP(const ZolMathPoint2Df& centre, float radius, float start, float end, int fillMode)
      : ZolShapeGP(ZolArcShape{centre, radius, start, end, fillMode})
  {}
};

/** A text of the default height. */
class Zol2DAnnotationTextGP : public ZolShapeGP<ZolTextShape> {
  ZOL_CLASS(Zol2DAnnotationTextGP);

public:
  static constexpr float Height = 3.5f;

  Zol2DAnnotationTextGP(const ZolMathPoint2Df& at, const ZolUnicodeString& text, int anchor)
      : ZolShapeGP(ZolTextShape{at, text, Height, ZolTextAlignment::FromAnchor(anchor)})
  {}
};

/** A text in a font, turned by an angle in degrees. */
class Zol2DGeometricTextGP : public ZolShapeGP<ZolTextShape> {
  ZOL_CLASS(Zol2DGeometricTextGP);

public:
  /** `horizontal` and `vertical` as in ZolTextAlignment; the font may be null. */
  Zol2DGeometricTextGP(const ZolMathPoint2Df& at, const ZolUnicodeString& text, float height, int horizontal,
                       int vertical, int, ZolFont* font, int, float angle, float = -10000, float = 1,
                       float = 0, int = 0, int fontVersion = 0);

  const ZolUnicodeString& GetText() const { return _shape.text; }
  ZolFont* GetFont() const { return _font; }

private:
  ZolFont* _font;
};

/** A band of quadrilaterals with a colour at each vertex. */
class Zol2DQuadStripGP : public ZolGraphicPrimitive {
  ZOL_CLASS(Zol2DQuadStripGP);

public:
  /** Vertices alternate between the two sides of the band; colours are red, green, blue from 0 to 1. */
  Zol2DQuadStripGP(const float* vertices, int count, const float* rgbPerVertex, int = 0);

  const float* GetVertices() const { return _vertices.data(); }
  int GetVertexCount() const { return static_cast<int>(_vertices.size() / 2); }
  const float* GetColors() const { return _colors.data(); }

  void ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*) override;
  void GetBoundingElement(Zol2DBoundingBox& box) override;

private:
  std::vector<float> _vertices, _colors;
};
