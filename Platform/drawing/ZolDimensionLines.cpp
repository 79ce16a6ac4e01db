// The dimension line and the extension lines of a dimension.

#include <algorithm>

#include "ZolDimensionDrawing.h"
#include "ZolDimensionObject.h"
#include "ZolIAnnDimensionLineForeshortenedEditor.h"
#include "ZolIAnnMarkers.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionLineLinear.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"

namespace {

// The test behind both IsOffered methods below: a dimension whose figure is not straight, such as
// one with an arc for its line, does not offer the two linear interfaces.
bool HasStraightLine(ZolDimensionObject& dimension)
{
  return dimension.GetFigure().shape == ZolDimensionFigure::Straight;
}

/** Base of the faces: extensions that work on the record of their dimension. */
template <class Interface>
class ZolDimensionFace : public Interface {
protected:
  // Find yields null for an object that no ZolDimensionObject implements. The faces use the result
  // untested, so they may be attached to that class alone, as the registrations at the end do.
  ZolDimensionObject* Dimension() const { return ZolDimensionObject::Find(this); }
  const ZolDimensionRecord& Record() const { return Dimension()->GetRecord(); }
  // The change works on a copy of the record. Record() therefore still shows the former state
  // inside the lambda, and nothing is announced if the copy comes out equal.
  HRESULT Modify(const std::function<void(ZolDimensionRecord&)>& change) const
  {
    return Dimension()->Modify(change);
  }
};

class ZolDimensionLine : public ZolDimensionFace<ZolIDrwDimDimensionLine> {
  ZOL_CLASS(ZolDimensionLine);

public:
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second, ZolMathPoint2D& third) override
  {
    // The points of the figure are the default. A bent line replaces the last two with the start
    // and the end of its secondary part, and this goes before a begin point: with both set, the
    // begin point is not reported here.
    const ZolDimensionFigure figure = Dimension()->GetFigure();
    first = figure.d1;
    second = figure.d2;
    third = figure.d3;
    if (Record().lineRepresentation == ZolDimensionObject::BentLine) {
      second = Dimension()->GetLeaderStart();
      third = second + Record().leader;
    } else if (Record().beginPoint) {
      third = *Record().beginPoint;
    }
    return S_OK;
  }

  int GetRepresentation() override { return Record().lineRepresentation; }
  HRESULT SetRepresentation(int representation) override
  {
    ZOL_CHECK_TRUE(representation >= 0 && representation <= ZolDimensionObject::BentLine,
                   return E_INVALIDARG);
    // Taken before the change, so that the direction used for the leader is that of the line as it
    // stands now.
    const ZolDimensionFigure figure = Dimension()->GetFigure();
    return Modify([&](ZolDimensionRecord& record) {
      // The shift is counted along the dimension line for a plain line, but along the direction of
      // the value for the other representations. An old shift would mean another place after the
      // switch.
      if (record.lineRepresentation != representation)
        record.valueShift = 0;        // it stands on another line then
      // Only the signs change and the lengths of both components stay: a leader (5, 3) with the
      // direction (-0.6, 0.8) becomes (-5, 3).
      if (figure.hasRoundExtensions)  // away from the circle
        record.leader = {std::copysign(record.leader.GetX(), figure.direction.GetX()),
                         std::copysign(record.leader.GetY(), figure.direction.GetY())};
      record.lineRepresentation = representation;
    });
  }

  // The angle between the line and the leader or secondary part.
  HRESULT GetLeaderAngle(double& degrees) override
  {
    degrees = Dimension()->GetFigure().direction.GetAngleTo(Record().leader) * ZolRadianToDegree;
    return S_OK;
  }
  HRESULT SetLeaderAngle(double degrees) override
  {
    // The leader is built anew from the direction of the line and its perpendicular, then scaled
    // to its former length. At 0 degrees it runs along the line, and a leader without length stays
    // without one.
    const ZolMathVector2D along = Dimension()->GetFigure().direction;
    const double angle = degrees * ZolDegreeToRadian;
    return Modify([&](ZolDimensionRecord& record) {
      record.leader = (along * std::cos(angle) + along.Turned90() * std::sin(angle)) * record.leader.Norm();
    });
  }

  HRESULT GetSymbolState(int& state) override
  {
    state = Record().symbolState;
    return S_OK;
  }
  HRESULT SetSymbolState(int state) override
  {
    ZOL_CHECK_TRUE(state >= 0 && state <= 4, return E_INVALIDARG);
    return Modify([=](ZolDimensionRecord& record) { record.symbolState = state; });
  }

  HRESULT GetExtendToCenter(int asDrawn, int& mode) override
  {
    // With asDrawn the caller learns what is shown instead of what is set. This agrees with
    // LayOut, which begins the line at the centre for every mode but NotToCenter.
    mode = Record().extendToCenter;
    if (asDrawn && mode == ZolDimensionObject::AsByStandard) mode = ZolDimensionObject::ToCenter;
    return S_OK;
  }
  HRESULT SetExtendToCenter(int mode) override
  {
    ZOL_CHECK_TRUE(mode >= 0 && mode <= ZolDimensionObject::NotToCenter, return E_INVALIDARG);
    return Modify([=](ZolDimensionRecord& record) { record.extendToCenter = mode; });
  }

  HRESULT SetOneSymbol(int symbols) override
  {
    ZOL_CHECK_TRUE(symbols == 1 || symbols == 2, return E_INVALIDARG);
    // The count changes more than the symbols: with round extensions, LayOut lets a line with one
    // symbol begin at the centre or half-way to it.
    return Modify([=](ZolDimensionRecord& record) { record.symbolCount = symbols; });
  }
  int GetMode() override
  {
    const ZolDimensionFigure figure = Dimension()->GetFigure();
    // True while the line of a circle begins at its centre. The exact comparison works because
    // LayOut copies e3 into d1 in that case instead of computing it.
    return Record().source.kind == ZolDimensionSource::Circle && figure.d1 == figure.e3;
  }

  HRESULT SetOrientation(int code, const ZolBaseUnknown_var& reference, double angle) override
  {
    // The measure follows from the code where the code settles it; other codes keep the present
    // measure. ZolDrwDimRepLinear without a reference and with angle 0 is projected, while with
    // angle 0.5 it is measured in the direction of the user.
    int measure = Record().layout.measure;
    if (code == ZolDrwDimRepLinearHorizontal || code == ZolDrwDimRepLinearVertical ||
        code == ZolDrwDimRepIsometric)
      measure = code;
    else if (code == ZolDrwDimRepLinear)
      measure = reference || angle != 0 ? ZolDrwDimMeasureUserDirection : ZolDrwDimMeasureProjected;
    return Dimension()->SetMeasuringMode(measure, code, reference, angle);
  }
  HRESULT SetOffset(double value, int) override
  {
    return Modify([=](ZolDimensionRecord& record) {
      record.layout = ZolPlaceBesideMeasured(record.source, record.layout, value);
    });
  }
  HRESULT SetPositionMode(int mode) override
  {
    // Mode 0 makes Measure correct the offset so that the line stays in its place when the
    // elements move. With other modes the offset is kept, and the line goes along with them.
    return Modify([=](ZolDimensionRecord& record) { record.positionMode = mode; });
  }
};

/** The far part of a foreshortened line as a component of its own, which the library extends by this name. */
class ZolForeshortenedLine : public ZolFeatureObject {
  ZOL_CLASS(ZolForeshortenedLine);

public:
  ZolForeshortenedLine() : ZolFeatureObject("ZolDrwDimLinesEarly") {}
};

class ZolStraightDimensionLine : public ZolDimensionFace<ZolIDrwDimDimensionLineLinear> {
  ZOL_CLASS(ZolStraightDimensionLine);

public:
  int IsForeshortened() override { return Record().beginPoint.has_value(); }
  HRESULT GetForeshortenedLine(ZolBaseUnknown_var& line) override
  {
    if (!IsForeshortened()) return E_FAIL;
    // Made at the first request and kept, so that later callers get the same component. It also
    // outlasts a time without begin point, during which this method fails.
    if (!_line) _line = ZolTake(new ZolForeshortenedLine);
    line = _line;
    return S_OK;
  }
  /** A free end can be dragged: it has a handle. */
  HRESULT GetForeshortenedBehavior(int& behavior) override
  {
    behavior = 2;
    return S_OK;
  }
  bool IsOffered() const { return HasStraightLine(*Dimension()); }

private:
  // This field is why the class is registered as a DataExtension, while the other faces of the
  // dimension, which hold nothing themselves, are CodeExtensions.
  ZolVar<ZolForeshortenedLine> _line;
};

class ZolForeshortenedEditor : public ZolDimensionFace<ZolIAnnDimensionLineForeshortenedEditor> {
  ZOL_CLASS(ZolForeshortenedEditor);

public:
  HRESULT GetBeginPoint(ZolMathPoint2D& point) override
  {
    // Without a begin point the ordinary first end of the line is given, so an editor has a place
    // to start from.
    point = Record().beginPoint.value_or(Dimension()->GetFigure().d1);
    return S_OK;
  }
  HRESULT SetBeginPoint(const ZolMathPoint2D& point) override
  {
    return Modify([&](ZolDimensionRecord& record) {
      if (!record.beginPoint) record.valueShift = 0;  // it has another default place then
      record.beginPoint = point;
      // Expresses the new point relative to the reference line. Without this, the next Measure
      // would compute the point from the former place and undo the change.
      record.TieBeginPoint();
    });
  }
  HRESULT SetBeginPointReference(ZolBaseUnknown* element) override
  {
    ZOL_CHECK_PTR(element, return E_INVALIDARG);
    ZOL_CHECK_TRUE(!element->IsNull(), return E_INVALIDARG);
    // The reference may be set before or after the begin point: TieBeginPoint does nothing until
    // both are there, and each setter calls it.
    return Modify([&](ZolDimensionRecord& record) {
      record.beginReference = element;
      record.TieBeginPoint();
    });
  }
  HRESULT IsLinked(unsigned char& linked) override
  {
    const ZolBaseUnknown_var reference = Record().beginReference.Get();
    linked = reference && !reference->IsNull();
    return S_OK;
  }
  HRESULT Isolate() override
  {
    // The begin point itself stays where it was last; without a reference Measure no longer moves
    // it.
    return Modify([](ZolDimensionRecord& record) { record.beginReference = ZolBaseUnknown_WR(); });
  }
};

class ZolExtensionLines : public ZolDimensionFace<ZolIDrwDimExtensionLine> {
  ZOL_CLASS(ZolExtensionLines);

public:
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second, ZolMathPoint2D& center) override
  {
    const ZolDimensionFigure figure = Dimension()->GetFigure();
    first = figure.e1;
    second = figure.e2;
    center = figure.e3;
    return S_OK;
  }

  HRESULT GetOverruns(double& first, double& second) override
  {
    return Get(Record().overruns, first, second);
  }
  HRESULT SetOverruns(double first, double second) override
  {
    ZOL_CHECK_TRUE(first >= 0 && second >= 0, return E_INVALIDARG);
    return Modify([=](ZolDimensionRecord& record) { record.overruns = {first, second}; });
  }
  HRESULT GetBlankings(double& first, double& second) override
  {
    return Get(Record().blankings, first, second);
  }
  HRESULT SetBlankings(double first, double second) override
  {
    return Modify([=](ZolDimensionRecord& record) { record.blankings = {first, second}; });
  }

  HRESULT AddInterruption(const ZolMathPoint2D& from, const ZolMathPoint2D& to, int side) override
  {
    // Nearer decides by the point half-way between the two given ones, so a gap drawn across the
    // space between the lines goes to one line only.
    ZOL_CHECK_TRUE(side == Both || side == Nearer, return E_INVALIDARG);
    std::vector<ZolDimensionRecord::Gap> gaps;
    for (const int line : {1, 2}) {
      if (side == Nearer && line != GetNearerLine((from + to) / 2)) continue;
      // Both points are projected onto the line, in whichever order they come: distances 8 and 3
      // give a gap from 3 to 8. The braces matter, because std::minmax returns values for a list
      // but references for two arguments, and here these would refer to temporaries.
      const auto [low, high] = std::minmax({GetDistance(line, from), GetDistance(line, to)});
      // Two points that fall on the same place of a line leave no gap there. If that holds for
      // each line considered, the call fails and the record is untouched.
      if (high > low) gaps.push_back({line, low, high});
    }
    if (gaps.empty()) return E_FAIL;
    return Modify(
        [&](ZolDimensionRecord& record) { record.gaps.insert(record.gaps.end(), gaps.begin(), gaps.end()); });
  }
  HRESULT RemoveInterruption(int code, const ZolMathPoint2D* at) override
  {
    // A point is required for every code but Both, as it selects the line and, for AtPoint, also
    // the gap.
    ZOL_CHECK_TRUE(code == Both || ((code == Nearer || code == AtPoint) && at), return E_INVALIDARG);
    return Modify([&](ZolDimensionRecord& record) {
      std::erase_if(record.gaps, [&](const ZolDimensionRecord::Gap& gap) {
        if (code == Both) return true;
        if (gap.line != GetNearerLine(*at)) return false;
        const double place = GetDistance(gap.line, *at);
        // Nearer clears the whole line. AtPoint removes the gaps that contain the projected point,
        // ends included: place 5 removes a gap from 3 to 8, place 9 leaves it. Finding nothing to
        // remove is no failure.
        return code == Nearer || (place >= gap.from && place <= gap.to);
      });
    });
  }
  HRESULT GetInterruptions(int line, ZolListValZolMathPoint2D& ends) override
  {
    ZOL_CHECK_TRUE(line == 1 || line == 2, return E_INVALIDARG);
    const ZolExtensionPath extension = GetLine(line);
    // Two points are appended per gap, the lower end first, to whatever the list already holds.
    // Gaps come in the order in which they were added, not sorted along the line, and overlapping
    // ones are not merged.
    for (const ZolDimensionRecord::Gap& gap : Record().gaps)
      if (gap.line == line)
        for (const double place : {gap.from, gap.to}) ends.Append(extension.PointAt(place));
    return S_OK;
  }

private:
  enum Side { Both = 0, Nearer = 3, AtPoint = 4 };

  static HRESULT Get(const std::array<ZolNumber, 2>& values, double& first, double& second)
  {
    first = values[0];
    second = values[1];
    return S_OK;
  }
  // Callers and the stored gaps count the lines as 1 and 2, ZolExtensionPath as 0 and 1.
  ZolExtensionPath GetLine(int line) const { return {Dimension()->GetFigure(), line - 1}; }
  double GetDistance(int line, const ZolMathPoint2D& point) const
  {
    return GetLine(line).GetDistanceOf(point);
  }
  // Compares how far the point lies from its projection on each line. At equal distances the first
  // line wins.
  int GetNearerLine(const ZolMathPoint2D& point) const
  {
    const auto away = [&](const ZolExtensionPath& line) {
      return point.DistanceTo(line.PointAt(line.GetDistanceOf(point)));
    };
    return away(GetLine(1)) <= away(GetLine(2)) ? 1 : 2;
  }
};

class ZolFunnel : public ZolDimensionFace<ZolIDrwDimExtensionLineLinear> {
  ZOL_CLASS(ZolFunnel);

public:
  int HasFunnel() override { return Record().funnel.has_value(); }
  HRESULT SetHasFunnel(int on) override
  {
    // Switching on a funnel that is already there keeps its sizes; switching it off discards them,
    // and the next switching on starts from the defaults.
    return Modify([=](ZolDimensionRecord& record) {
      if (!on)
        record.funnel.reset();
      else if (!record.funnel)
        record.funnel.emplace();
    });
  }
  HRESULT GetFunnel(int& mode, int& side, double& angle, double& height, double& width) override
  {
    // Without a funnel the default sizes are reported with S_OK, so the caller has to ask
    // HasFunnel whether one is shown.
    const ZolDimensionRecord::Funnel funnel = Record().funnel.value_or(ZolDimensionRecord::Funnel());
    mode = funnel.mode, side = funnel.side, angle = funnel.angle, height = funnel.height,
    width = funnel.width;
    return S_OK;
  }
  HRESULT SetFunnel(int mode, int side, double angle, double height, double width) override
  {
    // The sides are those that GetFunnel of the dimension reads: 0 first, 1 second, 2 both.
    // Setting the sizes also switches the funnel on.
    ZOL_CHECK_TRUE(side >= 0 && side <= 2, return E_INVALIDARG);
    return Modify([=](ZolDimensionRecord& record) {
      record.funnel = ZolDimensionRecord::Funnel{mode, side, angle, height, width};
    });
  }
  bool IsOffered() const { return HasStraightLine(*Dimension()); }
};

/** One symbol at an end of the line. */
class ZolDimensionMarker : public ZolIAnnMarker {
  ZOL_CLASS(ZolDimensionMarker);

public:
  // The end is 0 or 1 and indexes the ends of the drawing as well as the symbols of the record.
  ZolDimensionMarker(ZolDimensionObject* dimension, int end) : _dimension(dimension), _end(end) {}

  HRESULT GetPosition(ZolMathPoint2D& position) override
  {
    position = ZolDimensionDrawing(*_dimension).ends[_end].tip;
    return S_OK;
  }
  HRESULT CanInvert(unsigned char& can) override
  {
    can = !IsFar();
    return S_OK;
  }
  HRESULT Invert() override
  {
    if (IsFar()) return E_FAIL;
    // Starts from what is drawn, not from the stored state, and then fixes both ends. With both
    // symbols inside, inverting end 1 looks up states[0][1], which is SecondOutside; end 0 is
    // written down as it was drawn.
    const ZolDimensionDrawing drawing(*_dimension);
    bool isOutside[] = {drawing.ends[0].isOutside, drawing.ends[1].isOutside};
    isOutside[_end] = !isOutside[_end];
    static constexpr int states[2][2] = {{ZolDimensionObject::BothInside, ZolDimensionObject::SecondOutside},
                                         {ZolDimensionObject::FirstOutside, ZolDimensionObject::BothOutside}};
    return _dimension->Modify(
        [&](ZolDimensionRecord& record) { record.symbolState = states[isOutside[0]][isOutside[1]]; });
  }
  HRESULT SetSymbol(int symbol) override
  {
    return _dimension->Modify([=, this](ZolDimensionRecord& record) { record.symbols[_end] = symbol; });
  }
  HRESULT GetSymbol(int& symbol) override
  {
    symbol = _dimension->GetRecord().symbols[_end];
    return S_OK;
  }
  HRESULT IsForeshortened(unsigned char& foreshortened) override
  {
    foreshortened = IsFar();
    return S_OK;
  }

private:
  // Only the first end can be the far one, as the begin point takes its place. Such an end cannot
  // be inverted.
  bool IsFar() const { return _end == 0 && _dimension->GetRecord().beginPoint; }

  ZolVar<ZolDimensionObject> _dimension;
  int _end;
};

class ZolDimensionMarkers : public ZolDimensionFace<ZolIAnnMarkers> {
  ZOL_CLASS(ZolDimensionMarkers);

public:
  HRESULT GetMarkers(ZolListPtrZolIAnnMarker& markers) override
  {
    // The far end of a foreshortened line counts, though it shows no symbol.
    const ZolDimensionDrawing drawing(*Dimension());
    for (const int end : {0, 1})
      if (drawing.ends[end].hasSymbol || (end == 0 && Record().beginPoint))
        markers.Append(new ZolDimensionMarker(Dimension(), end));
    return S_OK;
  }
};

ZOL_REGISTER(ZolDimensionLine, CodeExtension, ZolIDrwDimDimensionLine, "ZolDimensionObject");
ZOL_REGISTER(ZolForeshortenedLine, Implementation, ZolFeatureObject, "ZolNull");
ZOL_REGISTER(ZolStraightDimensionLine, DataExtension, ZolIDrwDimDimensionLineLinear, "ZolDimensionObject");
ZOL_REGISTER(ZolForeshortenedEditor, CodeExtension, ZolIAnnDimensionLineForeshortenedEditor,
             "ZolDimensionObject");
ZOL_REGISTER(ZolExtensionLines, CodeExtension, ZolIDrwDimExtensionLine, "ZolDimensionObject");
ZOL_REGISTER(ZolFunnel, CodeExtension, ZolIDrwDimExtensionLineLinear, "ZolDimensionObject");
ZOL_REGISTER(ZolDimensionMarker, Implementation, ZolIAnnMarker, "ZolNull");
ZOL_REGISTER(ZolDimensionMarkers, CodeExtension, ZolIAnnMarkers, "ZolDimensionObject");

}  // namespace

ZOL_BOA(ZolIDrwDimDimensionLine, ZolDimensionLine);
ZOL_TIE_WHEN(ZolIDrwDimDimensionLineLinear, ZolStraightDimensionLine, ZolStraightDimensionLine::IsOffered);
ZOL_BOA(ZolIAnnDimensionLineForeshortenedEditor, ZolForeshortenedEditor);
ZOL_BOA(ZolIDrwDimExtensionLine, ZolExtensionLines);
ZOL_TIE_WHEN(ZolIDrwDimExtensionLineLinear, ZolFunnel, ZolFunnel::IsOffered);
ZOL_BOA(ZolIAnnMarkers, ZolDimensionMarkers);
