#pragma once
// Leaf reps. Geometry is copied; each leaves one record.

#include "Zol2DShapes.h"

class ZolGraphicMaterial;

/** A rep that draws one shape with its own attributes. */
template <class Shape>
class ZolShapeRep : public Zol2DRep {
public:
  void DrawShading(ZolRender& render, int) override { _shape.Draw(render); }
  void ComputeBoundingElement(int) override { SetBoundingElement(_shape.GetBox()); }

protected:
  explicit ZolShapeRep(Shape shape) : _shape(std::move(shape)) { SetBoundingElement(_shape.GetBox()); }
  const Shape _shape;
};

class Zol2DLineRep : public ZolShapeRep<ZolLineShape> {
  ZOL_CLASS(Zol2DLineRep);

public:
  Zol2DLineRep(const ZolMathPoint2Df& a, const ZolMathPoint2Df& b);
  /** A line type of 2 closes the line. */
  Zol2DLineRep(const float* points, int count, int allocation = 1, int lineType = 1,
               void* tessellation = nullptr)
      : ZolShapeRep(ZolLineShape(points, count, lineType))
  {}
};

class Zol2DPolygonRep : public ZolShapeRep<ZolPolygonShape> {
  ZOL_CLASS(Zol2DPolygonRep);

public:
  /** Fill modes: ZolFillMode. */
  Zol2DPolygonRep(const float* points, int count, int fillMode)
      : ZolShapeRep(ZolPolygonShape(points, count, fillMode))
  {}
};

class Zol2DPerforatedPolygonRep : public ZolShapeRep<ZolPolygonShape> {
  ZOL_CLASS(Zol2DPerforatedPolygonRep);

public:
  Zol2DPerforatedPolygonRep(int contours, const int* counts, const float* points, int fillMode)
      : ZolShapeRep(ZolPolygonShape(contours, counts, points, fillMode))
  {}
  ~Zol2DPerforatedPolygonRep() override;

  /** The rep takes over the caller's reference. */
  void SetGraphicMaterial(ZolGraphicMaterial* material);
  ZolGraphicMaterial* GetGraphicMaterial() const { return _material; }
  void DrawShading(ZolRender& render, int level) override;

private:
  ZolGraphicMaterial* _material = nullptr;
};

class Zol2DArcCircleRep : public ZolShapeRep<ZolArcShape> {
  ZOL_CLASS(Zol2DArcCircleRep);

public:
  Zol2DArcCircleRep(const ZolMathPoint2Df& centre, float radius, float start, float end)
      : ZolShapeRep(ZolArcShape{centre, radius, start, end, ZolFillOutline})
  {}
};

class Zol2DAnnotationTextRep : public ZolShapeRep<ZolTextShape> {
  ZOL_CLASS(Zol2DAnnotationTextRep);

public:
  /** Anchors: ZolTextAlignment::FromAnchor. */
  Zol2DAnnotationTextRep(const ZolMathPoint2Df& at, const ZolUnicodeString& text, int anchor, float height)
      : ZolShapeRep(ZolTextShape{at, text, height, ZolTextAlignment::FromAnchor(anchor)})
  {}
};

/** A mark of constant size on the screen. */
class Zol2DPointRep : public Zol2DRep {
  ZOL_CLASS(Zol2DPointRep);

public:
  Zol2DPointRep(const ZolMathPoint2Df& at, int symbolType);
  void DrawShading(ZolRender& render, int level) override;

private:
  ZolMathPoint2Df _at;
  int _symbolType;
};

/** A symbol of a size in screen millimetres, or in model units. */
class Zol2DSymbolRep : public Zol2DRep {
  ZOL_CLASS(Zol2DSymbolRep);

public:
  Zol2DSymbolRep(const ZolMathPoint2Df& at, float size, int symbolType, int modelUnits = 0);
  void DrawShading(ZolRender& render, int level) override;

private:
  ZolMathPoint2Df _at;
  float _size;
  int _symbolType, _modelUnits;
};

/** What a line ends in, by the codes of ZolQeuSymbol: an arrow head, a dot … */
class Zol2DArrowSymbolRep : public Zol2DRep {
  ZOL_CLASS(Zol2DArrowSymbolRep);

public:
  Zol2DArrowSymbolRep(const ZolMathPoint2Df& tip, const ZolMathVector2Df& direction, float size,
                      float halfAngle, int symbolType, int = 0);
  void DrawShading(ZolRender& render, int level) override;

private:
  std::vector<float> _points;
  int _symbolType;
};
