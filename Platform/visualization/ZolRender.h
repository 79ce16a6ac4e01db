#pragma once
#include <functional>
#include <optional>

#include "ZolDrawList.h"
#include "ZolMath3D.h"
#include "ZolRep.h"
#include "ZolUnicodeString.h"

class ZolColorMap;
class ZolViewpoint;
class ZolViewport;

/** How a rep is drawn in one place, whatever it looks like by itself. */
struct ZolLook {
  bool isHidden = false, isPale = false, isUnpickable = false;
  std::optional<unsigned int> color = {};  // 0xRRGGBB
  std::optional<unsigned char> alpha = {};

  bool operator==(const ZolLook&) const = default;
  unsigned int Apply(unsigned int rgba) const;
};

/** Where a text stands relative to its point. */
struct ZolTextAlignment {
  enum Horizontal { Start = 0, Centre = 1, End = 2 } horizontal = Start;
  enum Vertical { Baseline = 0, Top = 1, Middle = 2, Bottom = 3 } vertical = Baseline;

  /** The nine anchors, by columns from the top left: 1 top left, 2 left, 3 bottom left, 4 top … 9 bottom right.
   * Others leave the text on its baseline. */
  static ZolTextAlignment FromAnchor(int anchor);
};

/** The room that a line of text takes. */
struct ZolTextBox {
  ZolTextBox(const ZolMathPoint2Df& at, const ZolUnicodeString& text, float height,
             ZolTextAlignment alignment, float angle);
  ZolMathPoint2D corner;  // where it begins, at the bottom
  ZolMathVector2D along, up;
};

/**
 * Passed to reps and primitives while they draw themselves; records instead of painting.
 * Ratios and colours are those of the present rep in the present viewpoint.
 */
class ZolRender {
public:
  /** Lengths of the viewpoint: pixels in one model unit, and in one screen millimetre. With a way of reps from the top
   * down, only what hangs on its last one is drawn besides them. */
  ZolRender(ZolDrawList& list, const ZolViewpoint* viewpoint, const ZolViewport* viewport,
            const ZolColorMap& colors, double pixelsPerUnit, double pixelsPerMM,
            const std::vector<ZolRep*>& way = {});

  const ZolGraphicAttributeSet& GetCurrentAttributeSet() const { return _state.attributes; }
  void SetCurrentAttributeSet(const ZolGraphicAttributeSet& attributes) { _state.attributes = attributes; }
  void SetCurrentColor(unsigned int index) { _state.attributes.SetColorIndex(static_cast<int>(index)); }
  /** 0xRRGGBBAA; 0 is the transparent colour of pick zones. */
  void SetCurrentColorRGBA(unsigned int rgba);

  void Draw2DPolygon(const float* points, int count, int fillMode);
  void Draw2DLine(const float* points, int count, int closed);
  /** Four colour components a vertex, 0 to 1. In a strip the vertices alternate between the two sides of a band. */
  void Draw2DColoredPolygon(const float* points, int count, const float* rgbaPerVertex, int strip);
  /** The record that it leaves, null for nothing; good until the next call. */
  ZolDrawList::Record* DrawContours(int contours, const int* counts, const float* points, int fillMode,
                                    ZolRecordKind kind = ZolRecordKind::Polygon);
  void DrawArc(const ZolMathPoint2Df& centre, float radius, float start, float end, int fillMode);
  void DrawText(const ZolMathPoint2Df& at, const ZolUnicodeString& text, float height,
                ZolTextAlignment alignment, float angle = 0, ZolTextStyle style = {});
  /** `size` in screen millimetres, or in model units. */
  void DrawSymbol(const ZolMathPoint2Df& at, int symbolType, float size, int modelUnits);
  /** `offset`, `width` and `height` in the present rep's coordinates. */
  void DrawImage(const ZolMathPoint2Df& at, ZolImage* image, const ZolMathVector2Df& offset, float width,
                 float height);
  /** What was drawn before, placed in the present rep's coordinates. */
  void DrawAgain(const ZolDrawList& drawing, const ZolMathTransformation2D& placement);

  /** Model length of one pixel, and of one screen millimetre, in the coordinates of the present rep. */
  float GetPixelFromModelRatio() const;
  float GetPixelFromModelRatio(const ZolMathPointf& at) const { return GetPixelFromModelRatio(); }
  float GetMMFromModelRatio() const { return GetPixelFromModelRatio() * GetPixelsPerMM(); }
  float GetMMFromModelRatio(const ZolMathPointf& at) const { return GetMMFromModelRatio(); }
  float GetPixelsPerMM() const { return static_cast<float>(_pixelsPerMM); }
  void GetAccuracyScale(float& scale) const { scale = 1; }

  const ZolViewpoint* GetViewpoint() const { return _viewpoint; }
  const ZolViewport* GetViewport() const { return _viewport; }

  /** Draws a rep with all below it. What it changes in the render ends with it. */
  void DrawRep(ZolRep* rep, int level);
  /** `getLook` answers null for what looks as always, `countLeftClips` how many of the innermost clips do not cut a child. */
  void DrawChildren(const ZolRep& bag, int level,
                    const std::function<const ZolLook*(const ZolRep&)>& getLook = nullptr,
                    const std::function<int(const ZolRep&)>& countLeftClips = nullptr);
  void DrawPrimitive(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes);
  /** From here on coordinates pass through `placement` first. */
  void Place(const Zol3x3Matrix& placement);
  /** The same in space. */
  void Place(const Zol4x4Matrix& placement);
  /** From here on coordinates are those of a plane in space, as the viewpoint sees it. Nothing can be picked there. */
  void PlaceOn(const ZolMathPlane& plane);
  void Draw3DLine(const std::vector<ZolMathPoint>& points)
  {
    Draw3D(ZolRecordKind::Line, ZolFillOutline, points);
  }
  void Draw3DFace(const std::vector<ZolMathPoint>& outline)
  {
    Draw3D(ZolRecordKind::Polygon, ZolFillOpaque, outline);
  }
  /** From here on what lies in a box is seen from the front, also in a mirror: it is turned over in its place there, and does
   * not stand on its head. */
  void TurnToReader(const ZolMathPoint2D& corner, const ZolMathVector2D& along, const ZolMathVector2D& up);
  /** From here on only what lies inside is seen and picked. */
  void Clip(const float* polygon, int count);

private:
  struct State {
    ZolMathTransformation2D placement;
    ZolMathTransformation inSpace;
    ZolGraphicAttributeSet inherited, attributes;
    int visit = -1;
    int clip = -1;
    std::size_t depth = 0;
    bool pickable = true;
    const ZolLook* look = nullptr;
  };

  ZolMathPoint2D Locate(double x, double y) const { return _state.placement * ZolMathPoint2D(x, y); }
  void Draw3D(ZolRecordKind kind, int fillMode, const std::vector<ZolMathPoint>& points);
  void SetColor(ZolDrawList::Record& record, unsigned int rgba) const;
  /** Where the viewpoint sees a point of space; the plane itself in a flat viewpoint. */
  ZolMathPoint2D Project(const ZolMathPoint& point) const;
  ZolDrawList::Record* Add(ZolRecordKind kind, int fillMode);
  ZolDrawList::Record* AddBox(ZolRecordKind kind, int fillMode, const ZolMathPoint2D& corner,
                              const ZolMathVector2D& u, const ZolMathVector2D& v);

  ZolDrawList& _list;
  const ZolViewpoint* _viewpoint;
  const ZolViewport* _viewport;
  const ZolColorMap& _colors;
  double _pixelsPerUnit, _pixelsPerMM;
  const std::vector<ZolRep*> _way;
  State _state;
};
