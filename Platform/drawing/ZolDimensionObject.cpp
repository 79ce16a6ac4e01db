/*
 * Keeps one dimension as a record and derives from it what is measured, drawn and announced.
 * Measure reads the elements into the source of the record, and LayOut turns the record into a
 * figure without changing it. Most setters go through Modify and Apply, which edit a copy; Take
 * stores that copy and renews the links, and Announce passes the change on to followers,
 * parameter, and system or view. Between BeginMove and EndMove the dimension is merely redrawn,
 * and the announcement waits for the outermost EndMove. Calls that may fail try their change on a
 * copy first and leave the dimension as it was.
 */
#include "ZolDimensionObject.h"

#include <algorithm>

#include "ZolDimensionFactory.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDrwDimensionNotification.h"
#include "ZolIDftDimChamfer.h"
#include "ZolIDftDimCumulate.h"
#include "ZolIDftElementInSystem.h"
#include "ZolIDimCst.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimValue.h"
#include "ZolParameterObject.h"
#include "ZolQozTolerances.h"
#include "ZolSketchGeometry.h"
#include "ZolViewObject.h"

static bool IsChamfer(const ZolDimensionObject& dimension)
{
  return dimension.GetRecord().type == ZolDrwDimChamfer;
}

ZOL_COMPONENT("DrwDimension", "DrwAnnotationComponent");
ZOL_REGISTER(ZolDimensionObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIDrwDimDimension, ZolDimensionObject);
ZOL_TIE(ZolIDrwDimDimensionMdl, ZolDimensionObject);
ZOL_TIE(ZolIDftDimCumulate, ZolDimensionObject);
ZOL_TIE(ZolIDftElementInSystem, ZolDimensionObject);
ZOL_TIE(ZolIDimCst, ZolDimensionObject);
ZOL_TIE_WHEN(ZolIDftDimChamfer, ZolDimensionObject, IsChamfer);

// ---- what is measured

/** Null for what is no straight line, or gone. */
static const ZolPlaneLine* FindLine(const ZolBaseUnknown_WR& reference)
{
  // A missing feature passes through the cast as null, so callers need a single test for a
  // reference that is unset, gone or no curve. The line belongs to the curve object and is meant
  // for use at once, not for keeping.
  const auto* const curve = dynamic_cast<ZolCurveObject*>(ZolMeasuredElement{reference, {}}.GetFeature());
  return curve ? curve->GetLine() : nullptr;
}

void ZolDimensionRecord::TieBeginPoint()
{
  const ZolPlaneLine* const line = FindLine(beginReference);
  double distance = 0;
  // Needs both a straight reference line and a begin point; otherwise the stored place stays as it
  // is.
  if (!line || !beginPoint || line->Project(*beginPoint, distance)) return;
  // The place is a fraction of the line and a remainder. For a line from (0, 0) to (100, 0) the
  // point (25, 10) gives 0.25 and (0, 10); when the line grows to 200, Measure puts the point at
  // (50, 10).
  beginPlace = {distance / line->GetStart().DistanceTo(line->GetEnd()),
                *beginPoint - line->PointAt(distance)};
}

void ZolDimensionRecord::MoveLine(const ZolMathPoint2D& to)
{
  // LayOut adds lineShift on top of the layout, so it is taken off here. Otherwise the line would
  // end up that much beyond the given point.
  layout = ZolMoveDimensionLine(type, source, layout, to - lineShift);
}

void ZolDimensionObject::Measure(ZolDimensionRecord& record)
{
  // Comes before the test for elements, so that the begin point follows its line even where the
  // dimension has no elements left.
  const ZolPlaneLine* const begin = FindLine(record.beginReference);
  if (begin && record.beginPoint)
    record.beginPoint = begin->GetStart() + (begin->GetEnd() - begin->GetStart()) * record.beginPlace.along +
                        record.beginPlace.offset;
  if (record.elements.empty()) return;
  std::vector<ZolMeasuredGeometry> geometry(record.elements.size());
  // std::equal serves as a loop over two ranges: the predicate fills the geometry that belongs to
  // the element, and the first element that cannot be read ends the loop.
  const bool isThere = std::equal(record.elements.begin(), record.elements.end(), geometry.begin(),
                                  [](const ZolMeasuredElement& element, ZolMeasuredGeometry& result) {
                                    return element.GetGeometry(result);
                                  });
  ZolDimensionSource source;
  record.isInError = !isThere || !ZolFindDimensionSource(record.type, geometry, source);
  // The former source is kept on an error, so there is still a figure to lay out until the
  // elements can be measured again.
  if (record.isInError) return;
  for (std::size_t i = 0; i < record.elements.size(); ++i) {
    ZolMeasuredElement& measured = record.elements[i];
    // The place on an element is chosen once, at the first successful measuring, and then kept, so
    // that the dimension does not jump to another part of the element later.
    if (measured.pick) continue;
    // Wherever the lines of an angle will cross, it lies towards the same ends of them.
    const bool isAngle = source.kind == ZolDimensionSource::Angle;
    // For an angle the places come from the source, the first point for element 0 and the second
    // for the others. For the rest the point stored with the element decides.
    measured.pick = measured.FindPlace(!isAngle ? measured.point : i ? source.second : source.first);
  }
  // The elements yield the same part at each measuring, so the choice made by InvertPart has to be
  // repeated here.
  if (record.isOtherPart) ZolTakeOtherPart(source);
  // Laid out from the old source, which is replaced further down. Both the direction for
  // coinciding points and the place of the line are taken from it.
  const ZolDimensionFigure former = ZolLayOutDimension(record.type, record.source, record.layout);
  // Points that have come together are measured along the line on which they were apart.
  if (source.kind == ZolDimensionSource::Length &&
      source.first.DistanceTo(source.second) < ZolGetDefaultTolerance())
    source.element = former.direction;
  // The line stays where it is: only what is measured moves. One through the centre goes along, and does not turn.
  if (record.positionMode == 0 &&
      !(source.kind == ZolDimensionSource::Circle && ZolIsCenterType(record.type))) {
    // Its middle may lie nearer to another place of a curve: what counts is how much nearer that has come.
    const auto getOffset = [&](const ZolDimensionSource& measured) {
      return ZolMoveDimensionLine(record.type, measured, record.layout, former.middle).offset;
    };
    // The difference of two offsets to the same point: if the line at offset 20 is now 17 away
    // from what is measured, 17 - 20 is added and 17 remains. The line has not moved.
    record.layout.offset += getOffset(source) - getOffset(record.source);
  }
  record.source = source;
  // The angle of the reference line is added anew at each measuring: a line at 0.5 with a
  // referenceAngle of 0.2 gives 0.7. Without such a line the reference of the layout stays as it
  // is.
  if (const ZolPlaneLine* const reference = FindLine(record.reference)) {
    const ZolMathDirection2D along = reference->GetDirection();
    record.layout.reference = std::atan2(along.GetY(), along.GetX()) + record.referenceAngle;
  }
}

/** The elements that a record names, as far as they still stand. */
static std::vector<ZolFeatureObject*> GetLinked(const ZolDimensionRecord& record)
{
  // Elements come first, then the two references, and a feature that is named twice is listed
  // twice. Take compares these lists, so a mere change of order also renews the links.
  std::vector<ZolFeatureObject*> linked;
  for (const ZolMeasuredElement& measured : record.elements) linked.push_back(measured.GetFeature());
  for (const ZolBaseUnknown_WR& reference : {record.reference, record.beginReference})
    linked.push_back(ZolMeasuredElement{reference, {}}.GetFeature());
  std::erase(linked, nullptr);
  return linked;
}

ZolDimensionObject::ZolDimensionObject(const ZolDimensionRecord& record)
    : ZolAnnotationObject("DrwDimension"), _record(record)
{
  SetAnchorPoint(ZolDrwAnchorBottomCenter);
  SetOrientationReference(1);
  for (ZolFeatureObject* element : GetLinked(record)) AddLinkTo(element);
  Measure(_record);
  // CanBeMeasured tries the representation on a copy of _record, so this has to follow Measure,
  // which finds out whether a curve is measured at all.
  if (_record.source.kind == ZolDimensionSource::Curve && !CanBeMeasured(0, _record.layout.representation))
    _record.layout.representation = ZolDrwDimRepOffset;
  if (ZolIsRadiusType(record.type)) _record.symbolCount = 1;
}

// The parameter and moves in progress are not taken over. The copy makes a parameter of its own
// when GetParameters first asks for one.
ZolDimensionObject::ZolDimensionObject(const ZolDimensionObject& other)
    : ZolAnnotationObject(other), _record(other._record), _isCumulated(other._isCumulated)
{}

ZolDimensionObject::~ZolDimensionObject()
{
  // Undoes the Accompany of GetParameters. The parameter has been handed out to callers and may
  // outlive this object.
  if (_parameter) _parameter->EndCompany();
}

ZolFeatureObject* ZolDimensionObject::GetCompanion() const { return _parameter; }

ZolDimensionObject* ZolDimensionObject::Find(const ZolBaseUnknown* object)
{
  // Accepts an interface or extension of the dimension as well as the dimension itself. Null and
  // objects of another implementation give null.
  return dynamic_cast<ZolDimensionObject*>(object ? object->GetImpl() : nullptr);
}

void ZolDimensionObject::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  // Writes to _record directly instead of through Modify: the same thing is still measured, so
  // nothing is laid out or announced here.
  for (ZolMeasuredElement& measured : _record.elements)
    if (measured.element == ZolBaseUnknown_WR(former)) measured.element = target;
  if (_record.reference == ZolBaseUnknown_WR(former)) _record.reference = target;
  if (_record.beginReference == ZolBaseUnknown_WR(former)) _record.beginReference = target;
  ZolAnnotationObject::OnTargetReplaced(former, target);
}

void ZolDimensionObject::LetGo(ZolFeatureObject* target)
{
  Modify([=](ZolDimensionRecord& record) {
    const auto isTarget = [=](const ZolMeasuredElement& measured) { return measured.GetFeature() == target; };
    // Losing one element drops all of them, since what remains could not be measured alone.
    // Measure then leaves the source untouched, and the dimension stays with its last figure.
    if (std::ranges::any_of(record.elements, isTarget)) record.elements.clear();
    for (ZolBaseUnknown_WR* const reference : {&record.reference, &record.beginReference})
      if (isTarget({*reference, {}})) *reference = nullptr;
  });
}

// ---- changes and what they cause

bool ZolDimensionObject::Take(const ZolDimensionRecord& record)
{
  // Both lists are made before anything is assigned, because the former one is read from _record.
  // The links are left alone when the lists agree.
  const auto former = GetLinked(_record), now = GetLinked(record);
  if (former != now) {
    for (ZolFeatureObject* element : former) RemoveLinkTo(element);
    for (ZolFeatureObject* element : now) AddLinkTo(element);
  }
  // Assign both stores its part of the record and tells whether it differed. The results are
  // joined with |= because || would skip the remaining parts after the first difference.
  bool isOther = Assign<ZolDimensionMeasure>(_record, record);
  isOther |= Assign<ZolDimensionLineLook>(_record, record);
  isOther |= Assign<ZolDimensionValueLook>(_record, record);
  isOther |= Assign<ZolExtensionLinesLook>(_record, record);
  return isOther;
}

void ZolDimensionObject::Apply(const std::function<void(ZolDimensionRecord&)>& change)
{
  // The change works on a copy, so it can still compare with _record; Modify depends on this.
  // Without a difference there is no announcement.
  ZolDimensionRecord record = _record;
  change(record);
  if (Take(record)) Announce();
}

/** In millimetres or degrees. */
static double GetMeasured(const ZolDimensionRecord& record, const ZolDimensionFigure& figure)
{
  return ZolIsAngleType(record.type) ? figure.value * ZolRadianToDegree : figure.value;
}

HRESULT ZolDimensionObject::Modify(const std::function<void(ZolDimensionRecord&)>& change)
{
  Apply([&](ZolDimensionRecord& record) {
    change(record);
    // A change that sets or clears the driven value itself has the last word. Otherwise a new
    // measurement replaces it: with 50 typed in for a measured 48, sliding the value keeps 50, but
    // a measuring mode that yields 40 makes it 40.
    if (!record.driven || record.driven != _record.driven) return;
    // The user has laid it down for what was measured before.
    const ZolNumber former = GetMeasured(_record, GetFigure()),
                    measured = GetMeasured(record, LayOut(record));
    if (measured != former) record.driven = measured;
  });
  return S_OK;
}

void ZolDimensionObject::Announce()
{
  // Followers are moved during a drag too, before the early return, so that they keep up with the
  // cursor.
  MoveFollowers();
  if (_moves) {
    _isAnnouncementDue = true;
    ZolDrawDimension(this);  // the user sees it follow the cursor
    return;
  }
  _isAnnouncementDue = false;
  // The parameter is brought up to date first, so that whoever reacts to the announcement can
  // already read the new value from it.
  if (_parameter) _parameter->Follow(GetConstraintValue());
  // A dimension in a system does not announce itself; the system does it in its place.
  if (ZolDimensionSystemObject* const system = GetSystemObject())
    system->AnnounceDimension(this);
  else
    ZolAnnounceDimension(this);
}

void ZolDimensionObject::SendModify()
{
  ZolAnnotationObject::SendModify();
  if (ZolDimensionSystemObject* const system = GetSystemObject()) system->DrawRows(*this);
}

void ZolDimensionObject::OnRestored()
{
  ZolAnnotationObject::OnRestored();
  // The rows are drawn before the test for deletion, as a restored state in which this dimension
  // is deleted also changes its system.
  if (ZolDimensionSystemObject* const system = GetSystemObject()) system->DrawRows();
  if (IsDeleted()) return;
  if (_parameter) _parameter->Follow(GetConstraintValue());
  ZolAnnounceDimension(this);
}

HRESULT ZolDimensionObject::DoUpdate()
{
  // Apply and not Modify, because a driven value has to survive a change of the elements. Modify
  // would replace it with the new measurement.
  Apply([this](ZolDimensionRecord& record) {
    const auto [from, to] = LayOut(record).GetExtent();
    Measure(record);
    const auto [nowFrom, nowTo] = LayOut(record).GetExtent();
    // A value that the user has put outside of a circle keeps its distance when that grows.
    if (!ZolIsCenterType(record.type) || record.valueShift == 0) return;
    // With an extent up to 20 and the value at 30, growth to 25 puts the value at 35, still 10
    // away. A shift that lies within the former extent is not touched.
    if (record.valueShift > to) record.valueShift += nowTo - to;
    if (record.valueShift < from) record.valueShift += nowFrom - from;
  });
  return ZolAnnotationObject::DoUpdate();
}

HRESULT ZolDimensionObject::Update(int)
{
  const HRESULT result = ZolAnnotationObject::Update();
  // Announces in any case, even where DoUpdate has found the record unchanged.
  Announce();
  return result;
}

HRESULT ZolDimensionObject::BeginMove()
{
  // Moves can be nested: with two begun, the first EndMove leaves the count at 1 and stays silent.
  ++_moves;
  return S_OK;
}

HRESULT ZolDimensionObject::EndMove()
{
  ZOL_CHECK_TRUE(_moves > 0, return E_FAIL);
  // Announces once for the whole drag, and only if something changed meanwhile. Announce itself
  // clears the mark.
  if (!--_moves && _isAnnouncementDue) Announce();
  return S_OK;
}

// ---- what holds it

void ZolDimensionObject::Delete()
{
  // Fetched and held before the deletion, since the system is found through the parent and is
  // still needed afterwards. It is told last, when the dimension is gone.
  const ZolVar<ZolDimensionSystemObject> system(GetSystemObject());
  ZolAnnotationObject::Delete();
  ZolAnnounceDimension(this);
  if (system) system->LoseDimension();
}

ZolDimensionSystemObject* ZolDimensionObject::GetSystemObject() const
{
  // Null for a dimension that stands alone or whose parent is something else, so callers have to
  // test the result.
  return dynamic_cast<ZolDimensionSystemObject*>(GetParent());
}

HRESULT ZolDimensionObject::GetSystem(ZolBaseUnknown_var& system)
{
  if (!GetSystemObject()) return E_FAIL;
  system = GetSystemObject();
  return S_OK;
}

HRESULT ZolDimensionObject::IsCumulated() const
{
  const ZolDimensionSystemObject* const system = GetSystemObject();
  // S_OK is 0, so the answer has to be read with SUCCEEDED or FAILED; used as a bool it would mean
  // the opposite.
  return _isCumulated || (system && system->GetType() == ZolDimensionSystemObject::Cumulated) ? S_OK : E_FAIL;
}

// ---- the figure

/** The value of a radius stands on the hollow side of its arc. */
static bool IsBehindCentre(const ZolDimensionFigure& figure, const ZolDimensionLayout& layout)
{
  // The dot product is negative when the line runs against the angle of the layout, that is, when
  // it has been drawn to the other side.
  return figure.direction * ZolMathVector2D(std::cos(layout.lineAngle), std::sin(layout.lineAngle)) < 0;
}

ZolDimensionFigure ZolDimensionObject::LayOut(const ZolDimensionRecord& record) const
{
  // The shift goes into a copy of the layout. The record keeps the unshifted one, so laying out
  // repeatedly does not add the shift up.
  ZolDimensionLayout layout = record.layout;
  if (record.lineShift.Norm() > 0) {
    const ZolMathPoint2D middle = ZolLayOutDimension(record.type, record.source, layout).middle;
    layout = ZolMoveDimensionLine(record.type, record.source, layout, middle + record.lineShift);
  }
  ZolDimensionFigure figure = ZolLayOutDimension(record.type, record.source, layout);
  // With the centre at (0, 0) and d2 at (40, 0), NotToCenter lets the line begin at (20, 0) and
  // sets the middle to (30, 0); otherwise it runs from (0, 0) with the middle at (20, 0).
  if (figure.hasRoundExtensions && record.symbolCount == 1) {
    // From the centre, or from half-way, to the one symbol.
    figure.d1 = record.extendToCenter == NotToCenter ? (figure.e3 + figure.d2) / 2 : figure.e3;
    figure.d3 = figure.middle = (figure.d1 + figure.d2) / 2;
  }
  if (figure.shape != ZolDimensionFigure::Straight) return figure;

  // Not every value has its place in the middle.
  constexpr double BehindEnd = 10, RoomForValue = 12;  // on the sheet
  const auto inView = [this](double length) { return length * GetViewMeasure().millimetre; };
  // Counted from the begin point if there is one, since a foreshortened line does not reach its
  // ordinary first end.
  const double length = (figure.d2 - record.beginPoint.value_or(figure.d1)) * figure.direction;
  double toEnd = length / 2;
  // The order decides: a begin point goes before the rules for round extensions, and a line behind
  // the centre before one that is too short. The tolerance makes a line of just 12 on the sheet
  // count as long enough.
  if (record.beginPoint)
    toEnd = length / 4;  // between the symbol and the bend
  else if (figure.hasRoundExtensions && IsBehindCentre(figure, layout))
    toEnd = (figure.d2 - figure.e3).Norm() + inView(BehindEnd);
  else if (figure.hasRoundExtensions && length < inView(RoomForValue) - ZolGetDefaultTolerance())
    toEnd = -inView(BehindEnd);
  // toEnd is counted back from d2. A length of 80 gives 40, or 20 with a begin point; a negative
  // toEnd puts the value beyond d2, outside of the line.
  figure.middle = figure.d2 - figure.direction * toEnd;
  return figure;
}

std::optional<ZolDimensionRecord::Funnel> ZolDimensionObject::GetFunnel(int line) const
{
  enum Side { First = 0, Second = 1, Both = 2 };
  if (!_record.funnel || GetFigure().shape != ZolDimensionFigure::Straight) return std::nullopt;
  const bool isCumulated = SUCCEEDED(IsCumulated());  // then all lie at the second line
  const int side = _record.funnel->side;
  const bool isThere = line == 0 ? !isCumulated && side != Second : isCumulated || side != First;
  return isThere ? _record.funnel : std::nullopt;
}

double ZolDimensionObject::GetFunnelWidth(int line) const
{
  const auto funnel = GetFunnel(line);
  if (!funnel) return 0;
  // The sign is meant for GetLineExtent. With both sides and a width of 5, an extent from 0 to 40
  // becomes -5 to 45 in mode 0 and 5 to 35 in mode 1, if a sheet millimetre is 1 in the view.
  return funnel->width * (funnel->mode == line ? -1 : 1) * GetViewMeasure().millimetre;
}

std::pair<double, double> ZolDimensionObject::GetLineExtent() const
{
  const auto [from, to] = GetFigure().GetExtent();
  return {from + GetFunnelWidth(0), to + GetFunnelWidth(1)};
}

ZolMathPoint2D ZolDimensionObject::GetLeaderStart() const
{
  const ZolDimensionFigure figure = GetFigure();
  if (_record.lineRepresentation == ValueOnLeader)
    return figure.hasRoundExtensions ? figure.d2 : figure.middle;
  // The bend is stored relative to the second end, so the secondary part goes along when the line
  // becomes longer or shorter.
  return figure.GetPointAt(figure.GetShiftOf(figure.d2) + _record.bend);
}

ZolMathPoint2D ZolDimensionObject::GetValuePlace(double slid)
{
  // On a plain line the value slides along the line itself. Elsewhere it slides along its own
  // direction, starting from the end of the leader or from the middle of the secondary part: with
  // a leader (20, 0) that is 20 or 10 from its start.
  if (_record.lineRepresentation == PlainLine) return GetFigure().GetPointAt(GetValueShift(slid));
  const ZolMathDirection2D along = GetValueDirection();
  const double middle = _record.lineRepresentation == ValueOnLeader ? 1 : 0.5;
  return GetLeaderStart() + _record.leader * middle + along * slid;
}

// ---- ZolIDrwDimDimension

HRESULT ZolDimensionObject::GetDimLine(ZolIDrwDimDimensionLine_var& line)
{
  // The line is no object of its own: the caller gets this same dimension under another interface,
  // and likewise in GetExtLine and GetValue.
  line = this;
  return S_OK;
}

HRESULT ZolDimensionObject::GetExtLine(ZolIDrwDimExtensionLine_var& line)
{
  line = this;
  return S_OK;
}

HRESULT ZolDimensionObject::GetValue(ZolIDrwDimValue_var& value)
{
  value = this;
  return S_OK;
}

HRESULT ZolDimensionObject::GetMeasuredValue(double& value)
{
  // A driven value goes before the measured one. Stored angles are in degrees, while this
  // interface gives radians.
  value = GetStoredValue();
  if (ZolIsAngleType(_record.type)) value *= ZolDegreeToRadian;
  return S_OK;
}

HRESULT ZolDimensionObject::GetValuePosition(int which, ZolMathPoint2D& position)
{
  ZOL_CHECK_TRUE(which == 0 || which == 1, return E_INVALIDARG);
  // 0 asks for the present place, 1 for the one the value has without having been slid.
  position = GetValuePlace(which == 0 ? _record.valueShift : ZolNumber());
  return S_OK;
}

HRESULT ZolDimensionObject::RestoreValuePosition()
{
  return Modify([](ZolDimensionRecord& record) { record.valueShift = 0; });
}

HRESULT ZolDimensionObject::GetDefinitionPoints(ZolMathPoint2D& first, ZolMathPoint2D& second)
{
  const ZolDimensionFigure figure = GetFigure();
  first = figure.e1;
  second = figure.e2;
  return S_OK;
}

HRESULT ZolDimensionObject::Move(const ZolMathPoint2D& point, int code, int propagate)
{
  enum { LineAndValue = 0, Value = 1, Line = 2, ValueOnCarrier = 7, LeaderWithLine = 77 };
  // Inverse of GetValuePlace: it finds the shift that brings the value nearest to the point. For a
  // value at the end, the shift it has unslid is taken off, because GetValueShift brings it in
  // again. Off a plain line only the part along the value direction counts.
  const auto slideValue = [&](ZolDimensionRecord& record) {
    record.valueShift = record.lineRepresentation == PlainLine
                            ? LayOut(record).GetShiftOf(point) - (HasValueAtEnd() ? GetValueShift(0) : 0)
                            : (point - GetValuePlace(0)) * ZolMathDirection2D(GetValueDirection());
  };
  // Figure and value place are read before the record changes. The cases below need the former
  // state, and so does the system at the end.
  const ZolDimensionFigure figure = GetFigure();
  const ZolMathPoint2D value = GetValuePlace(_record.valueShift);
  // What hangs on the line goes along with it.
  const ZolMathPoint2D lineUnderValue = GetLeaderStart() + (point - value);
  const int representation = _record.lineRepresentation;
  switch (code) {
    case LineAndValue:
      Modify([&](ZolDimensionRecord& record) {
        // The line has to move first, because slideValue lays out the changed record and measures
        // the shift on the line in its new place.
        record.MoveLine(representation == PlainLine ? point : lineUnderValue);
        if (representation == PlainLine) slideValue(record);
      });
      break;
    case Line: Modify([&](ZolDimensionRecord& record) { record.MoveLine(point); }); break;
    case Value: Modify(slideValue); break;
    case ValueOnCarrier:
      Modify([&](ZolDimensionRecord& record) {
        if (representation == PlainLine)
          slideValue(record);
        else if (representation == ValueOnLeader)
          record.leader += point - value;
        else
          record.bend = figure.GetShiftOf(point) - figure.GetShiftOf(figure.d2);
      });
      break;
    case LeaderWithLine: Modify([&](ZolDimensionRecord& record) { record.MoveLine(lineUnderValue); }); break;
    default: ZOL_CHECK_TRUE(false, return E_INVALIDARG);
  }
  // The system gets the figure from before the move, with which it can compare the new one. An
  // unknown code has returned before this.
  if (ZolDimensionSystemObject* const system = propagate ? GetSystemObject() : nullptr)
    system->MoveOthers(*this, figure);
  return S_OK;
}

HRESULT ZolDimensionObject::Move2DPart(const ZolMathPoint2D& point)
{
  if (_record.lineRepresentation == PlainLine) return E_FAIL;
  // Computed before the change: the start stays where it is, and the leader is what leads from
  // there to the point.
  const ZolMathVector2D part = point - GetLeaderStart();
  return Modify([&](ZolDimensionRecord& record) { record.leader = part; });
}

HRESULT ZolDimensionObject::PlaceAt(const double point[2], int)
{
  ZOL_CHECK_PTR(point, return E_INVALIDARG);
  return Move(ZolMathPoint2D(point), 0, 0);
}

HRESULT ZolDimensionObject::GetAngleSector(int& sector)
{
  sector = _record.layout.sector;
  return S_OK;
}

/** The angle of the same sides in another sector, in degrees: 1 and 3 lie beside the others, from 4 on it is the rest of the
 * turn. */
static double ToOtherSector(double angle, int from, int to)
{
  // 30 degrees in sector 0 are 150 in sector 1, 330 in sector 4 and 210 in sector 5. The way back
  // from 5 to 0 first turns 210 into 150 and then into 30. The last step brings the result into
  // the range from 0 up to, but not including, 360.
  if (from & 4) angle = 360 - angle;
  if ((from ^ to) & 1) angle = 180 - angle;
  if (to & 4) angle = 360 - angle;
  return std::fmod(angle + 360, 360);
}

HRESULT ZolDimensionObject::SetAngleSector(int sector)
{
  ZOL_CHECK_TRUE(sector >= 0 && sector <= 7, return E_INVALIDARG);
  // Apply, because the driven value is converted here from what the user gave and is not to be
  // replaced by a measurement.
  Apply([=](ZolDimensionRecord& record) {
    const int former = std::exchange(record.layout.sector, sector);
    if (record.driven) record.driven = ToOtherSector(*record.driven, former, sector);
  });
  return S_OK;
}

HRESULT ZolDimensionObject::SetHalfDimension(int half)
{
  return Modify([=](ZolDimensionRecord& record) { record.layout.isHalf = half != 0; });
}

HRESULT ZolDimensionObject::SetLineVector(const ZolMathVector2D& shift)
{
  return Modify([=](ZolDimensionRecord& record) { record.lineShift = shift; });
}

double ZolDimensionObject::GetStoredValue() const
{
  // The number that is shown: degrees for angles, and the driven value wherever there is one, even
  // if the elements measure something else.
  return _record.driven ? double(*_record.driven) : GetMeasured(_record, GetFigure());
}

double ZolDimensionObject::GetConstraintValue() const
{
  return GetStoredValue() * ZolGetDrivingFactor(_record.type);
}

HRESULT ZolDimensionObject::GetConstraint(ZolIDimCst_var& constraint)
{
  constraint = this;
  return S_OK;
}

HRESULT ZolDimensionObject::GetParameters(ZolListValZolBaseUnknown_var& parameters)
{
  // Made at the first request and then kept. From there on Announce and OnRestored let it follow
  // the value; without a request there is no parameter to maintain.
  if (!_parameter) {
    const bool isAngle = ZolIsAngleType(_record.type);
    _parameter = ZolTake(new ZolParameterObject(
        isAngle ? ZolParameterObject::Angle : ZolParameterObject::Length, GetConstraintValue()));
    _parameter->Accompany(this);
    if (!isAngle && _record.type != ZolDrwDimDistance) _parameter->InitAsSize();
  }
  parameters.Append(_parameter);
  return S_OK;
}

// ---- ZolIDrwDimDimensionMdl

HRESULT ZolDimensionObject::GetMeasuringMode(int& measure, int& representation, ZolBaseUnknown_var& reference,
                                             double& angle)
{
  measure = _record.layout.measure;
  representation = _record.layout.representation;
  reference = _record.reference.Get();
  // The angle relative to the reference line, not the total in the layout. It can be handed back
  // to SetMeasuringMode without the angle of that line being added twice.
  angle = _record.referenceAngle;
  return S_OK;
}

bool ZolDimensionObject::TakeMode(ZolDimensionRecord& record, int measure, int representation)
{
  // A curve can be measured along itself only, the other sources only straight, so a
  // representation of the wrong group is refused whatever the measure.
  const bool isAlongCurve = representation == ZolDrwDimRepParallel || representation == ZolDrwDimRepOffset;
  const bool isStraight =
      representation == ZolDrwDimRepIsometric || (representation > 0 && representation <= ZolDrwDimRepLinear);
  if (measure < ZolDrwDimMeasureProjected || measure > ZolDrwDimMeasureTrue) return false;
  if (!(record.source.kind == ZolDimensionSource::Curve ? isAlongCurve : isStraight)) return false;
  // From here on the record is altered even if the result is false, so callers pass a copy and
  // discard it on failure.
  record.layout.measure = measure;
  record.layout.representation = representation;
  Measure(record);
  return ZolLayOutDimension(record.type, record.source, record.layout).isValid;
}

bool ZolDimensionObject::CanBeMeasured(int measure, int representation) const
{
  ZolDimensionRecord record = _record;
  return TakeMode(record, measure, representation);
}

HRESULT ZolDimensionObject::SetMeasuringMode(int measure, int representation,
                                             const ZolBaseUnknown_var& reference, double angle)
{
  ZolDimensionRecord record = _record;
  // Both are set to the given angle. If there is a reference line, the Measure in TakeMode then
  // adds its direction to the one in the layout.
  record.layout.reference = record.referenceAngle = angle;
  record.reference = ZolBaseUnknown_WR(reference);
  // A representation of 0 keeps the present one.
  if (!TakeMode(record, measure, representation ? representation : record.layout.representation))
    return E_FAIL;
  // The whole tried record replaces the present one. It goes through Modify so that a driven value
  // is renewed if the new mode measures something else.
  return Modify([&](ZolDimensionRecord& changed) { changed = record; });
}

HRESULT ZolDimensionObject::SetMeasuringMode(int measure, int representation, int)
{
  return SetMeasuringMode(measure, representation, _record.reference.Get(), _record.referenceAngle);
}

int ZolDimensionObject::IsInError(int)
{
  const auto isGone = [](const ZolMeasuredElement& element) { return !element.GetFeature(); };
  // Covers three cases: the last Measure failed, an element has vanished since, or the figure
  // cannot be laid out. Having no elements is no error in itself.
  return _record.isInError || std::ranges::any_of(_record.elements, isGone) || !GetFigure().isValid;
}

HRESULT ZolDimensionObject::SwitchRadiusDiameter()
{
  // The types are converted by a constant distance, so the radius and diameter types have to stay
  // in the same order in their enumeration.
  constexpr int Apart = ZolDrwDimDiameterCenter - ZolDrwDimRadiusCenter;
  const int type = _record.type;
  const bool isRadius = type >= ZolDrwDimRadiusCenter && type <= ZolDrwDimRadiusEdge;
  if (!isRadius && (type < ZolDrwDimDiameterCenter || type > ZolDrwDimDiameterEdge)) return E_FAIL;
  return Modify([=](ZolDimensionRecord& record) {
    record.type = static_cast<ZolDrwDimType>(isRadius ? type + Apart : type - Apart);
    record.symbolCount = isRadius ? 2 : 1;
    record.layout.isHalf = false;
    // A driven radius of 10 becomes a diameter of 20. As the driven value is changed here, Modify
    // leaves it alone.
    if (record.driven) *record.driven *= isRadius ? 2 : 0.5;  // what it measures stays as it is
    for (ZolDimFaceRecord& face : record.faces) face.sign.reset();
  });
}

HRESULT ZolDimensionObject::Reroute(ZolListPtrZolAnnSelection& parents, int)
{
  // Tried on a copy, so that unsuitable parents leave the dimension as it was. The error mark is
  // cleared first, since an old one says nothing about the new elements.
  ZolDimensionRecord record = _record;
  record.elements = ZolToMeasuredElements(parents);
  record.isInError = false;
  Measure(record);
  if (record.elements.empty() || record.isInError ||
      !ZolLayOutDimension(record.type, record.source, record.layout).isValid)
    return E_FAIL;
  return Modify([&](ZolDimensionRecord& changed) { changed = record; });
}

HRESULT ZolDimensionObject::InvertPart()
{
  ZolDimensionSource source = _record.source;
  if (!ZolTakeOtherPart(source)) return E_FAIL;
  return Modify([&](ZolDimensionRecord& record) {
    record.source = source;
    // The source alone would last until the next Measure only; the flag makes it take the other
    // part again.
    record.isOtherPart = !record.isOtherPart;
  });
}

HRESULT ZolDimensionObject::GetElements(ZolListValZolBaseUnknown_var& elements)
{
  const int type = _record.type;
  const bool isLength =
      type == ZolDrwDimLength || type == ZolDrwDimLengthCurvilinear || type == ZolDrwDimLengthCircular;
  // For the three kinds of length the first element is left out. Elements that are gone are passed
  // over, so positions in the list need not match those in the record.
  for (std::size_t i = isLength ? 1 : 0; i < _record.elements.size(); ++i)
    if (ZolFeatureObject* const element = _record.elements[i].GetFeature()) elements.Append(element);
  return S_OK;
}

HRESULT ZolDimensionObject::GetExtensionSides(int& first, int& second)
{
  const ZolDimensionFigure figure = GetFigure();
  const ZolMathVector2D one = figure.d1 - figure.e1, other = figure.d2 - figure.e2;
  first = second = 1;
  // The sides differ when the two extension lines point in opposite directions. With (0, 5) and
  // (0, -8) the product is -40, and the shorter one, the first, gets 2; at equal length it is the
  // second.
  if (one * other < 0) (one.Norm() < other.Norm() ? first : second) = 2;
  return S_OK;
}

HRESULT ZolDimensionObject::GetText(ZolBaseUnknown_var& text)
{
  text = this;
  return S_OK;
}

// ---- chamfers

HRESULT ZolDimensionObject::SetValueFormat(int format)
{
  ZOL_CHECK_TRUE(format >= 1 && format <= 4, return E_INVALIDARG);
  return Modify([=](ZolDimensionRecord& record) { record.chamferFormat = format; });
}

HRESULT ZolDimensionObject::GetValueFormat(int& format)
{
  format = _record.chamferFormat;
  return S_OK;
}

HRESULT ZolDimensionObject::SetRepresentation(int representation)
{
  constexpr int OneSymbol = 2, TwoSymbols = 3;
  ZOL_CHECK_TRUE(representation == OneSymbol || representation == TwoSymbols, return E_INVALIDARG);
  // The code is one more than the number of symbols: 2 stands for one symbol, 3 for two.
  // GetRepresentation converts it back.
  return Modify([=](ZolDimensionRecord& record) { record.symbolCount = representation - 1; });
}

HRESULT ZolDimensionObject::GetRepresentation(int& representation)
{
  representation = _record.symbolCount + 1;
  return S_OK;
}

// ---- the value as an annotation

HRESULT ZolDimensionObject::GetPosition(double& x, double& y)
{
  GetValuePlace(_record.valueShift).Get(x, y);
  return S_OK;
}

HRESULT ZolDimensionObject::SetPosition(double x, double y, int)
{
  // Laid out anew where it is, it would differ by a rounding error.
  const bool isThere = ZolMathPoint2D(x, y) == GetValuePlace(_record.valueShift);
  return isThere ? S_OK : Move({x, y}, 0, 0);
}

double ZolDimensionObject::GetAngle()
{
  // An angle that the user has set is returned as it is, without being turned for reading.
  if (_record.orientation == AtAngle) return _record.valueAngle;
  const double reference = GetReferenceAngle();
  double angle = _record.orientation == Horizontal ? reference : reference + ZolPI / 2;
  if (_record.orientation == AlongLine) {
    const ZolMathVector2D along = GetValueDirection();
    angle = std::atan2(along.GetY(), along.GetX());
  }
  // Turning has to be decided on the angle in the view, so the reference is subtracted only
  // afterwards. A horizontal value gives 0 if it needs no turning.
  return (GetViewMeasure().TurnToBeRead(angle) - reference) * ZolRadianToDegree;
}

HRESULT ZolDimensionObject::SetAngle(double degrees)
{
  return Modify([=](ZolDimensionRecord& record) {
    record.orientation = AtAngle;
    record.valueAngle = degrees;
  });
}

void ZolDimensionObject::Transform(const ZolMathTransformation2D& similarity)
{
  // The figure and the image of its direction are taken before the change; the end of the lambda
  // compares the new line with them. The length of that image is the scale, for example 2 for a
  // doubling.
  const ZolDimensionFigure figure = GetFigure();
  const ZolMathVector2D along = similarity * figure.direction;
  const double ratio = along.Norm();
  const bool isMirrored = ZolIsMirror(similarity);
  Modify([&](ZolDimensionRecord& record) {
    // The source is carried over directly, without measuring the elements again, so the result
    // does not depend on whether they have been transformed yet.
    record.source = record.source.Transform(similarity);
    for (ZolMeasuredElement& measured : record.elements) {
      measured.point = similarity * measured.point;
      const auto* const curve = dynamic_cast<const ZolCurveObject*>(measured.GetFeature());
      if (!isMirrored || !curve || !dynamic_cast<const ZolPlaneEllipse*>(&curve->GetCurve())) continue;
      // Places on a curve are fractions of it: in a mirror 0.25 becomes 0.75. Other curves keep
      // their places.
      for (auto* const place : {&measured.anchor, &measured.side, &measured.pick})
        if (*place) *place = 1 - **place;  // an arc always runs counter-clockwise
    }
    record.leader = similarity * record.leader;
    record.bend *= ratio;
    record.valueShift *= ratio;
    for (ZolDimensionRecord::Gap& gap : record.gaps) gap.from *= ratio, gap.to *= ratio;
    if (record.beginPoint) record.beginPoint = similarity * *record.beginPoint;
    record.beginPlace.offset = similarity * record.beginPlace.offset;
    record.layout = record.layout.Transform(similarity);
    // Without a reference line the angle is the whole direction and is taken from the transformed
    // layout. With one it is relative to that line, so turning does not affect it and a mirror
    // reverses its sign.
    if (!FindLine(record.reference))
      record.referenceAngle = record.layout.reference;
    else if (isMirrored)
      record.referenceAngle = -record.referenceAngle;
    const double reference = GetReferenceAngle();
    // Converted to an angle in the view for the transformation and back again. With a reference of
    // 0, 30 degrees turned by 90 give 120, before TurnToBeRead has its say.
    const double valueAngle = record.valueAngle * ZolDegreeToRadian + reference;
    const ZolMathVector2D alongValue =
        similarity * ZolMathVector2D(std::cos(valueAngle), std::sin(valueAngle));
    const double imageAngle = std::atan2(alongValue.GetY(), alongValue.GetX());
    record.valueAngle = (GetViewMeasure().TurnToBeRead(imageAngle) - reference) * ZolRadianToDegree;
    // What began there ends there now: the elements give the other part.
    if (isMirrored && record.source.EndsWhereCircleBegins()) record.isOtherPart = !record.isOtherPart;
    // Has to come before MoveLine, which subtracts the shift from its target and needs the
    // transformed one for that.
    record.lineShift = similarity * record.lineShift;
    if (record.source.kind == ZolDimensionSource::Curve) {
      // What was on the left is on the right in a mirror, but for the centre of an arc.
      const bool isArc = dynamic_cast<const ZolPlaneEllipse*>(record.source.curve.get());
      // On a curve the signed offset tells the side, so it is scaled directly: under a mirror at
      // ratio 2, an offset of 5 becomes -10, or 10 on an arc.
      record.layout.offset *= isMirrored && !isArc ? -ratio : ratio;
    } else {
      record.MoveLine(similarity * figure.middle);
    }
    // The shift counts along the direction of the line. If the new layout runs against the image
    // of the old direction, the sign has to change for the value to stay at the same end.
    if (LayOut(record).direction * along < 0) record.valueShift = -record.valueShift;
  });
  ScaleSizes(ratio);
  ZolFeatureObject::Transform(similarity);
}

void ZolDimensionObject::ScaleSizes(double ratio)
{
  ZolAnnotationObject::ScaleSizes(ratio);
  // Scales lengths only; the angle of a funnel stays. Gaps, bend and leader are not scaled here,
  // as Transform has already done so.
  ZolDimensionRecord record = _record;
  for (const int line : {0, 1}) record.overruns[line] *= ratio, record.blankings[line] *= ratio;
  if (record.funnel) record.funnel->height *= ratio, record.funnel->width *= ratio;
  Take(record);
  // Announces even if Take finds no difference, because it compares the record alone and not what
  // the base class has scaled.
  Announce();
}

const char* ZolDimensionObject::GetStyleType() const
{
  if (ZolIsAngleType(_record.type)) return "AngleDimension";
  if (ZolIsRadiusType(_record.type)) return "RadiusDimension";
  if (ZolIsDiameterType(_record.type)) return "DiameterDimension";
  // Kinds that are neither angle, radius, diameter nor chamfer share the style of distances and
  // lengths.
  return _record.type == ZolDrwDimChamfer ? "ChamferDimension" : "DistanceLengthDimension";
}
