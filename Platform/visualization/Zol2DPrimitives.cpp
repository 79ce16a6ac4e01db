#include "Zol2DPrimitives.h"

ZOL_REGISTER(ZolGraphicPrimitive, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDynamicGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DLineGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DPolygonGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DArcCircleGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DAnnotationTextGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DGeometricTextGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol2DQuadStripGP, Implementation, ZolGraphicPrimitive, "ZolNull");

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

Zol2DQuadStripGP::Zol2DQuadStripGP(const float* vertices, int count, const float* rgbPerVertex, int flag)
    : _flag(flag)
{
  ZOL_CHECK_PTR(vertices && rgbPerVertex, return );
  _vertices.assign(vertices, vertices + 2 * count);
  _colors.assign(rgbPerVertex, rgbPerVertex + 3 * count);
}

void Zol2DQuadStripGP::ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*)
{
  // The outline runs along one side of the band and comes back along the other.
  const float alpha = static_cast<float>(render.GetCurrentAttributeSet().GetWord(1) & 0xFF) / 255;
  std::vector<float> outline, colors;
  const auto take = [&](int vertex) {
    outline.insert(outline.end(), {_vertices[2 * vertex], _vertices[2 * vertex + 1]});
    colors.insert(colors.end(),
                  {_colors[3 * vertex], _colors[3 * vertex + 1], _colors[3 * vertex + 2], alpha});
  };
  const int count = GetVertexCount();
  for (int i = 0; i < count; i += 2) take(i);
  for (int i = (count - 1) | 1; i > 0; i -= 2)
    if (i < count) take(i);
  render.Draw2DColoredPolygon(outline.data(), count, colors.data(), _flag);
}

void Zol2DQuadStripGP::GetBoundingElement(Zol2DBoundingBox& box)
{
  box = {};
  for (int i = 0; i < GetVertexCount(); ++i) box.AddPoint(_vertices[2 * i], _vertices[2 * i + 1]);
}
