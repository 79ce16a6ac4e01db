/*
 * Supplies what the shape template does not cover: a text whose loose integer and degree arguments
 * are brought into the form of ZolTextShape, and a strip coloured per vertex. The strip copies its
 * arrays when built and joins them with the current alpha at each drawing.
 */
#include "Zol2DPrimitives.h"

ZOL_REGISTER(ZolGraphicPrimitive, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDynamicGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DLineGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DPolygonGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DArcCircleGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DAnnotationTextGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DGeometricTextGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DQuadStripGP, Implementation, ZolGraphicPrimitive, "ZolNull");

// Alignments out of range are clamped, so a horizontal 5 becomes 2 and a vertical -1 becomes 0.
// The angle arrives in degrees and is stored in radians: 90 becomes about 1.571. The font is kept
// as a plain pointer and takes no part in the shape's drawing or box.
Zol2DGeometricTextGP::Zol2DGeometricTextGP(const ZolMathPoint2Df& at, const ZolUnicodeString& text,
                                           float height, int horizontal, int vertical, int, ZolFont* font,
                                           int, float angle, float, float, float, int, int)
    : ZolShapeGP(ZolTextShape{at,
                              text,
                              height,
                              {ZolTextAlignment::Horizontal(std::clamp(horizontal, 0, 2)),
                               ZolTextAlignment::Vertical(std::clamp(vertical, 0, 3))},
                              static_cast<float>(angle * ZolDegreeToRadian)}),
      _font(font)
{}

Zol2DQuadStripGP::Zol2DQuadStripGP(const float* vertices, int count, const float* rgbPerVertex, int)
{
  ZOL_ENSURE_PTR(vertices && rgbPerVertex);
  // Two floats per vertex here and three per colour below: 4 vertices read 8 and 12 numbers.
  _vertices.assign(vertices, vertices + 2 * count);
  _colors.assign(rgbPerVertex, rgbPerVertex + 3 * count);
}

void Zol2DQuadStripGP::ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*)
{
  // The low byte of attribute word 1 serves as alpha for the whole strip; 128 gives about 0.502.
  const float alpha = static_cast<float>(render.GetCurrentAttributeSet().GetWord(1) & 0xFF) / 255;
  std::vector<float> colors;
  for (int i = 0; i < GetVertexCount(); ++i)
    colors.insert(colors.end(), {_colors[3 * i], _colors[3 * i + 1], _colors[3 * i + 2], alpha});
  render.Draw2DColoredPolygon(_vertices.data(), GetVertexCount(), colors.data(), 1);
}

void Zol2DQuadStripGP::GetBoundingElement(Zol2DBoundingBox& box)
{
  // The caller's box is replaced, not extended; a strip without vertices leaves it Empty.
  box = {};
  for (int i = 0; i < GetVertexCount(); ++i) box.AddPoint(_vertices[2 * i], _vertices[2 * i + 1]);
}
