// How dimensions show themselves. Each part of a dimension carries its number, which a pick answers.

#include <algorithm>

#include "Zol2DReps.h"
#include "ZolAnnotationRep.h"
#include "ZolAnnotationVisu.h"
#include "ZolDimensionDrawing.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionObject.h"
#include "ZolI2DGeoVisu.h"

namespace {

// ZolDimensionDrawing supplies the lines and the two ends; the shapes of the symbols and the boxes
// and texts of the value are asked of the dimension itself.
class ZolDimensionVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolDimensionVisu);

protected:
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep&, Zol2DBagRep& bag) override
  {
    // The cast is unchecked and relies on the registration below, which ties this class to
    // ZolDimensionObject.
    auto& dimension = static_cast<ZolDimensionObject&>(annotation);
    const ZolDimensionDrawing drawing(dimension);
    for (const ZolDimensionDrawing::Line& line : drawing.lines) {
      const std::vector<float> points = ZolToFloats(line.points);
      Add(bag, line.part, new Zol2DLineRep(points.data(), static_cast<int>(line.points.size())));
    }
    // End, part number and index into the record's symbols must stay paired: end 0 goes with
    // symbols[0].
    AddSymbol(bag, ZolDimensionFirstSymbol, dimension, drawing.ends[0], 0);
    AddSymbol(bag, ZolDimensionSecondSymbol, dimension, drawing.ends[1], 1);
    AddValue(bag, dimension);
  }

private:
  static void Add(Zol2DBagRep& bag, int part, ZolRep* rep)
  {
    rep->SetSubElement(part);
    bag.AddChild(rep);
  }

  static void AddSymbol(Zol2DBagRep& bag, int part, const ZolDimensionObject& dimension,
                        const ZolDimensionDrawing::End& end, int number)
  {
    constexpr int OpenArrow = 14, FilledArrow = 17, Circle = 19, Dot = 20;
    int shape = dimension.GetRecord().symbols[number];
    // An origin gets a circle whatever its record says, even without a symbol of its own. Circle,
    // 19, lies outside 14 to 17, so a shared origin stays a circle, while a shared end of shape 15
    // becomes a dot, 20.
    if (end.isOrigin) shape = Circle;
    if (end.isShared && shape >= OpenArrow && shape <= FilledArrow) shape = Dot;
    if ((!end.hasSymbol && !end.isOrigin) || !shape) return;
    constexpr float HalfAngle = 0.26f;
    const auto size = float(ZolDimensionDrawing::SymbolSize * ZolViewMeasure::Of(dimension).millimetre);
    Add(bag, part,
        new Zol2DArrowSymbolRep(ZolMathPoint2Df(end.tip), ZolMathVector2Df(end.direction), size, HalfAngle,
                                shape));
  }

  static void AddValue(Zol2DBagRep& bag, ZolDimensionObject& dimension)
  {
    const ZolAnnotationBox frame = dimension.GetBox(), box = dimension.GetContentBox();
    const ZolTextLook& look = dimension.GetLook();
    auto* const value = new ZolAnnotationRep;
    value->SetRoom(dimension.GetRoomInMirror());
    value->AddBox(frame, ZolFillPickOnly);
    if (look.FrameType) value->AddArea(frame.GetFrame(look.FrameType), ZolFillOutline);
    constexpr double Least = 1e-9;  // characters may be given no size
    // The texts are laid out in units of the font size, and this scales them to the content box.
    // With a FontSize of 5 and a height of (0, 10), up is (0, 2), so a text of size 5 gets the
    // full height (0, 10). Least keeps a size of zero from dividing by zero.
    const ZolMathVector2D up = box.height / std::max<double>(look.characters.FontSize, Least),
                          right = -up.Turned90();
    for (const auto& [text, at, size] : dimension.LayOutValue().texts)
      value->AddText(text, box.corner + right * at.GetX() + up * at.GetY(), up * size, look.characters);
    Add(bag, ZolDimensionValue, value);
  }
};

ZOL_REGISTER(ZolDimensionVisu, DataExtension, ZolI2DGeoVisu, "ZolDimensionObject");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDimensionVisu);
