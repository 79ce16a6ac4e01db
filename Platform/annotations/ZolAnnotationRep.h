#pragma once
#include "Zol2DShapes.h"
#include "ZolAnnotationBox.h"
#include "ZolTextLook.h"

/** Lines, boxes and texts of one annotation or leader, in the coordinates of its view. */
class ZolAnnotationRep : public Zol2DRep {
  ZOL_CLASS(ZolAnnotationRep);

public:
  ZolAnnotationRep() = default;

  void AddLine(const std::vector<ZolMathPoint2D>& points);
  /** Fill modes: ZolFillMode. The colour is that of the rep, or a packed word. */
  void AddArea(const std::vector<ZolMathPoint2D>& points, int fillMode,
               std::optional<unsigned int> rgba = {});
  void AddBox(const ZolAnnotationBox& box, int fillMode, std::optional<unsigned int> rgba = {})
  {
    AddArea(box.GetFrame(0), fillMode, rgba);
  }
  /** Where a mirror would show it from behind it is turned over as a whole, about the middle of this box. */
  void SetRoom(const ZolAnnotationBox& box) { _room = box; }
  /** One line of text, upwards from its left end. */
  void AddText(const ZolUnicodeString& text, const ZolMathPoint2D& at, const ZolMathVector2D& height,
               const ZolCharacterLook& look);

  void DrawShading(ZolRender& render, int level) override;
  void ComputeBoundingElement(int recursive) override;

private:
  struct Area {
    ZolPolygonShape shape;
    std::optional<unsigned int> rgba;
  };
  struct Text {
    ZolTextShape shape;
    unsigned int rgba;
  };
  std::vector<ZolLineShape> _lines;
  std::vector<Area> _areas;
  std::vector<Text> _texts;
  std::optional<ZolAnnotationBox> _room;
};
