// How dimensions show themselves. Each part of a dimension carries its number, which a pick answers.

#include <algorithm>

#include "Zol2DReps.h"
#include "ZolAnnotationRep.h"
#include "ZolAnnotationVisu.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionObject.h"
#include "ZolI2DGeoVisu.h"

namespace {

class ZolDimensionVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolDimensionVisu);

protected:
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep&, Zol2DBagRep& bag) override
  {
    auto& dimension = static_cast<ZolDimensionObject&>(annotation);
    const ZolDimensionRecord& record = dimension.GetRecord();
    const ZolDimensionFigure figure = dimension.GetFigure();
    AddLine(bag, ZolDimensionMainLine, GetLinePoints(record, figure));
    AddExtension(bag, ZolDimensionFirstExtension, record, 0, figure.e1, figure.d1);
    AddExtension(bag, ZolDimensionSecondExtension, record, 1, figure.e2, figure.d2);
    AddSymbols(bag, record, figure, ZolViewMeasure::Of(dimension).millimetre);
    if (record.lineRepresentation != ZolDimensionObject::PlainLine) {
      const ZolMathPoint2D start = dimension.GetLeaderStart(), end = start + record.leader,
                           middle = (start + end) / 2;
      if (record.lineRepresentation == ZolDimensionObject::ValueOnLeader) {
        AddLine(bag, ZolDimensionLeaderStart, {start, middle});
        AddLine(bag, ZolDimensionLeaderAtValue, {middle, end});
      } else {
        AddLine(bag, ZolDimensionSecondaryPart, {start, end});
      }
    }
    AddValue(bag, dimension);
  }

private:
  static void Add(Zol2DBagRep& bag, int part, ZolRep* rep)
  {
    rep->SetSubElement(part);
    bag.AddChild(rep);
  }

  static void AddLine(Zol2DBagRep& bag, int part, const std::vector<ZolMathPoint2D>& points)
  {
    std::vector<float> coordinates;
    for (const ZolMathPoint2D& point : points) {
      coordinates.push_back(static_cast<float>(point.GetX()));
      coordinates.push_back(static_cast<float>(point.GetY()));
    }
    Add(bag, part, new Zol2DLineRep(coordinates.data(), static_cast<int>(points.size())));
  }

  static std::vector<ZolMathPoint2D> GetLinePoints(const ZolDimensionRecord& record,
                                                   const ZolDimensionFigure& figure)
  {
    if (figure.shape == ZolDimensionFigure::Straight)
      return {record.beginPoint.value_or(figure.d1), figure.d2};
    constexpr int Chords = 32;
    const bool isArc = figure.shape == ZolDimensionFigure::Arc;
    const double from = isArc ? figure.GetShiftOf(figure.d1) : record.source.from;
    const double to = isArc ? figure.GetShiftOf(figure.d2) : record.source.to;
    std::vector<ZolMathPoint2D> points;
    for (int i = 0; i <= Chords; ++i) {
      const double t = from + (to - from) * i / Chords;
      points.push_back(isArc ? figure.GetPointAt(t)
                             : ZolCarryToDimensionLine(record.source, record.layout, t));
    }
    return points;
  }

  /** From the blanking to the overrun, without its gaps. */
  static void AddExtension(Zol2DBagRep& bag, int part, const ZolDimensionRecord& record, int side,
                           const ZolMathPoint2D& anchor, const ZolMathPoint2D& end)
  {
    ZolMathVector2D along = end - anchor;
    const double length = along.Norm();
    if (along.Normalize() || length <= record.blankings[side]) return;
    double from = record.blankings[side];
    const double to = length + record.overruns[side];
    const auto draw = [&](double until) {
      if (until > from) AddLine(bag, part, {anchor + along * from, anchor + along * until});
    };
    auto gaps = record.gaps;
    std::sort(gaps.begin(), gaps.end(), [](const auto& a, const auto& b) { return a.from < b.from; });
    for (const ZolDimensionRecord::Gap& gap : gaps) {
      if (gap.line != side + 1) continue;
      draw(std::min(gap.from, to));
      from = std::max(from, gap.to);
    }
    draw(to);
  }

  static void AddSymbols(Zol2DBagRep& bag, const ZolDimensionRecord& record, const ZolDimensionFigure& figure,
                         double millimetre)
  {
    const float size = float(3 * millimetre);
    constexpr float HalfAngle = 0.26f;
    constexpr int FilledArrow = 14;
    const bool isFirstOut = record.symbolState == 2 || record.symbolState == 4;
    const bool isSecondOut = record.symbolState == 2 || record.symbolState == 3;
    const auto add = [&](int part, int end, const ZolMathPoint2D& tip, ZolMathVector2D direction) {
      const int shape = record.symbols[end] ? record.symbols[end] : FilledArrow;
      Add(bag, part,
          new Zol2DArrowSymbolRep(ZolMathPoint2Df(tip), ZolMathVector2Df(direction), size, HalfAngle, shape));
    };
    const ZolMathVector2D atFirst = figure.GetDirectionAt(figure.GetShiftOf(figure.d1));
    const ZolMathVector2D atSecond = figure.GetDirectionAt(figure.GetShiftOf(figure.d2));
    if (record.symbolCount == 2)
      add(ZolDimensionFirstSymbol, 0, record.beginPoint.value_or(figure.d1), isFirstOut ? atFirst : -atFirst);
    add(ZolDimensionSecondSymbol, 1, figure.d2, isSecondOut ? -atSecond : atSecond);
  }

  static void AddValue(Zol2DBagRep& bag, ZolDimensionObject& dimension)
  {
    const ZolAnnotationBox box = dimension.GetBox();
    auto* const value = new ZolAnnotationRep;
    value->AddBox(box, ZolFillPickOnly);
    value->AddText(dimension.GetShownText(), box.At(0, 0), box.height,
                   static_cast<unsigned int>(dimension.GetLook().characters.FontColor));
    Add(bag, ZolDimensionValue, value);
  }
};

ZOL_REGISTER(ZolDimensionVisu, DataExtension, ZolI2DGeoVisu, "ZolDimensionObject");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDimensionVisu);
