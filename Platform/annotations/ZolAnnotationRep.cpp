/*
 * Collects the areas, lines and texts of an annotation and draws them in that order, whatever the
 * order they were added in. Within one kind, later ones lie on top. If a room has been set, the
 * render is turned to the reader before anything is drawn.
 */
#include "ZolAnnotationRep.h"

#include <cmath>

ZOL_REGISTER(ZolAnnotationRep, Implementation, Zol2DRep, "ZolNull");

void ZolAnnotationRep::AddLine(const std::vector<ZolMathPoint2D>& points)
{
  _lines.emplace_back(ZolToFloats(points).data(), static_cast<int>(points.size()), 1);
}

void ZolAnnotationRep::AddArea(const std::vector<ZolMathPoint2D>& points, int fillMode,
                               std::optional<unsigned int> rgba)
{
  const int count = static_cast<int>(points.size());
  _areas.push_back({ZolPolygonShape(ZolToFloats(points).data(), count, fillMode), rgba});
}

void ZolAnnotationRep::AddText(const ZolUnicodeString& text, const ZolMathPoint2D& at,
                               const ZolMathVector2D& height, const ZolCharacterLook& look)
{
  // The angle comes from the upward direction: a height of (0, 3) gives 0, and (-3, 0) gives a
  // quarter turn, for text that reads upwards. The length of the vector is the size of the
  // characters.
  const auto angle = static_cast<float>(std::atan2(-height.GetX(), height.GetY()));
  const ZolTextAlignment standing{ZolTextAlignment::Start, ZolTextAlignment::Bottom};
  const ZolTextStyle style{look.Bold != 0, look.Italic != 0};
  _texts.push_back({{ZolMathPoint2Df(at), text, float(height.Norm()), standing, angle, style},
                    static_cast<unsigned int>(look.FontColor)});
}

void ZolAnnotationRep::DrawShading(ZolRender& render, int)
{
  if (_room) render.TurnToReader(_room->corner, _room->width, _room->height);
  const ZolGraphicAttributeSet own = render.GetCurrentAttributeSet();
  for (const Area& area : _areas) {
    if (area.rgba) render.SetCurrentColorRGBA(*area.rgba);
    area.shape.Draw(render);
    // Put back after each area, so that areas without a colour, and the lines, get that of the
    // rep.
    render.SetCurrentAttributeSet(own);
  }
  for (const ZolLineShape& line : _lines) line.Draw(render);
  for (const Text& text : _texts) {
    render.SetCurrentColorRGBA(text.rgba);
    text.shape.Draw(render);
  }
}

void ZolAnnotationRep::ComputeBoundingElement(int)
{
  Zol2DBoundingBox box;
  for (const Area& area : _areas) box.Add(area.shape.GetBox());
  for (const ZolLineShape& line : _lines) box.Add(line.GetBox());
  for (const Text& text : _texts) box.Add(text.shape.GetBox());
  SetBoundingElement(box);
}
