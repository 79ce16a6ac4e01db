/*
 * Works out what happens to a drawing dimension while it is dragged: whether it snaps, how it is
 * measured, where its handles stand, where its value or leader goes and which angle sector it
 * occupies. Geometry is read through the dimension's line object or the graphic services, and the
 * result is either handed back or written to the dimension. Many methods answer S_FALSE for "no"
 * or "nothing to do", which SUCCEEDED also accepts, so a caller that wants a yes must compare with
 * S_OK.
 */
#include "ZolDrwQDimMoveServices.h"

#include <optional>

#include "ZolAnnotationCorners.h"
#include "ZolCommand.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionParts.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwDimType.h"
#include "ZolDrwPropertiesServices.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolIDftDimCumulate.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwProperties.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQozTolerances.h"

typedef ZolDrwQDimMoveServices Services;
typedef ZolDrwDimDimensionGraphicServices Graphics;

// Null when there is no dimension or it yields no line; callers test for that before they use it.
static ZolIDrwDimDimensionLine_var GetLine(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimDimensionLine_var line;
  ZOL_CHECK_PTR(dimension, return nullptr);
  dimension->GetDimLine(line);
  ZOL_CHECK_HANDLER(line);
  return line;
}

static double GetTolerance(const ZolIDrwDimDimension_var& dimension)
{
  return ZolQozTolerances(dimension).GetTolerance(ZolQozTolerances::Length);
}

// ---- what snaps

/** A set of dimension types. */
constexpr unsigned Bit(int type) { return 1u << type; }
// Bit(n + 1) - 1 sets bits 0 to n: for n = 3 it is 16 - 1 = 15. Thus the types up to
// ZolDrwDimDiameterEdge all belong, and chamfer and fillet are added singly. The set depends on
// the order of the enumeration.
constexpr unsigned WithStraightParts =
    (Bit(ZolDrwDimDiameterEdge + 1) - 1) | Bit(ZolDrwDimChamfer) | Bit(ZolDrwDimFillet);
constexpr unsigned OnGrid = WithStraightParts & ~Bit(ZolDrwDimLengthCurvilinear);

static HRESULT MustSnap(unsigned types, int setting, const ZolIDrwDimDimension_var& dimension,
                        ZolCommand* command, ZolNotification* event, int shift)
{
  // An unsuitable type is a failure, not S_FALSE, so callers can tell it from snapping being off.
  if (!dimension || !(types & Bit(dimension->GetDimType()))) return E_FAIL;
  // With a command and an event, the state of Shift at the event replaces the shift argument.
  if (command && event) shift = ZolQelModifierToolbox::ShiftPressed(command, event) == S_OK;
  // Shift reverses the setting: on without Shift or off with Shift gives S_OK, the other two cases
  // S_FALSE.
  return (setting != 0) != (shift != 0) ? S_OK : S_FALSE;
}

HRESULT Services::MustSnapDimOnGrid(int setting, const ZolIDrwDimDimension_var& dimension,
                                    ZolCommand* command, ZolNotification* event, int shift)
{
  return MustSnap(OnGrid, setting, dimension, command, event, shift);
}

HRESULT Services::MustAutoSnapRotation(int setting, const ZolIDrwDimDimension_var& dimension,
                                       ZolCommand* command, ZolNotification* event, int shift)
{
  return MustSnap(WithStraightParts, setting, dimension, command, event, shift);
}

HRESULT Services::MustSnapBetweenSymbols(int setting, const ZolIDrwDimDimension_var& dimension,
                                         ZolCommand* command, ZolNotification* event, int shift)
{
  const unsigned types = WithStraightParts | Bit(ZolDrwDimMinimumDistance);
  return MustSnap(types, setting, dimension, command, event, shift);
}

HRESULT Services::SnapDimensionOnGrid(ZolQelSnapToolbox::SnapSetting setting,
                                      const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& point)
{
  // Minimum distances are accepted here although MustSnapDimOnGrid refuses them, so they snap for
  // a caller that does not ask there first.
  if (!dimension || !((OnGrid | Bit(ZolDrwDimMinimumDistance)) & Bit(dimension->GetDimType()))) return E_FAIL;
  const ZolIView_var view = ZolDrwQDimUIServices::GetViewFromDim(dimension);
  if (!view) return E_UNEXPECTED;
  const ZolPathElement path(view);
  return ZolQelSnapToolbox::SnapOnGrid(setting, point, &path);
}

// ---- how it is measured

HRESULT Services::ComputeAutoMeasuringMode(const ZolIDrwDimDimension_var& dimension,
                                           const ZolMathPoint2D& cursor, int& mode)
{
  ZOL_CHECK_PTR(dimension, return E_UNEXPECTED);
  if (IsAngleDim(dimension)) return S_FALSE;
  ZolMathPoint2D first, second;
  ZOL_CHECK_TRUE(SUCCEEDED(dimension->GetDefinitionPoints(first, second)), return E_UNEXPECTED);
  auto [left, right] = std::minmax({first.GetX(), second.GetX()});
  auto [bottom, top] = std::minmax({first.GetY(), second.GetY()});
  const ZolDrwDimType type = dimension->GetDimType();
  if (type == ZolDrwDimRadiusTangent || type == ZolDrwDimDiameterTangent) {
    // The tangents lie on both sides of the points.
    const double width = right - left, height = top - bottom;
    // The box grows across its longer side, by that side's length each way. Points (0,0) and
    // (10,4) give width 10, so y runs from -10 to 10. The top or right edge is set first, because
    // it needs the old bottom or left one.
    if (width > height)
      top = bottom + width, bottom -= width;
    else
      right = left + height, left -= height;
  }

  const bool isAbove = cursor.GetX() >= left && cursor.GetX() <= right;
  const bool isBeside = cursor.GetY() >= bottom && cursor.GetY() <= top;
  ZolMathVector2D along = second - first;
  // Taken before Normalize, which scales the vector to unit length.
  const double length = along.Norm();
  // Inside the box no direction is preferred, and points that coincide define none, so the mode
  // stays.
  if ((isAbove && isBeside) || along.Normalize()) return S_FALSE;
  const double foot = (cursor - first) * along;
  // The sum is 0 while the foot of the cursor lies between the points and twice the overshoot
  // beyond them: length 10 and foot 12 give 12 + 2 - 10 = 4.
  const bool isAcross = std::abs(foot) + std::abs(length - foot) - length <= GetTolerance(dimension);

  const std::pair<int, bool> zones[] = {{ZolDrwDimMeasureHorizontal, isAbove},
                                        {ZolDrwDimMeasureVertical, isBeside},
                                        {ZolDrwDimMeasureOnElement, isAcross}};
  // The present mode wins while its zone still holds; otherwise the first match in the table would
  // displace it where zones overlap. With points (0,0) and (10,4) and the cursor at (4,8),
  // on-element stays on-element, but vertical turns horizontal.
  for (const auto& [one, holds] : zones)
    if (mode == one && holds) return S_FALSE;
  for (const auto& [one, holds] : zones)
    if (holds) return mode = one, S_OK;
  return S_FALSE;
}

HRESULT Services::GetCumulatedTextReference(const ZolBaseUnknown_var& element, ZolDimMovedParts& moved)
{
  moved = {};
  ZOL_CHECK_PTR(element, return E_UNEXPECTED);
  if (ZolIDrwDimSystem_var(element)) return moved.line = true, S_OK;
  const ZolIDrwDimDimension_var dimension = element;
  const ZolIDrwDimDimensionLine_var line = GetLine(dimension);
  if (!line) return E_UNEXPECTED;
  // This value stands for a dimension that is not cumulated.
  int reference = 1;
  const ZolIDftDimCumulate_var cumulate = dimension;
  if (!cumulate)
    ZolCheckFailed("", "Failed to ZolIDftDimCumulate");
  else if (cumulate->IsCumulated() == S_OK &&
           FAILED(ZolDrwPropertiesServices::GetCUMLTextReference(reference)))
    ZolCheckFailed("", "Failed to GetCUMLTextReference");
  constexpr unsigned Types = WithStraightParts | Bit(ZolDrwDimLengthCircular) | Bit(ZolDrwDimMinimumDistance);
  if (reference == 2) return moved.line = true, S_OK;
  // All flags are still false here: the call succeeds but names no part to move.
  if (!(Types & Bit(dimension->GetDimType()))) return S_OK;
  const int representation = line->GetRepresentation();
  moved = {.line = true,
           .value = representation == ZolDimLinePlain || representation == ZolDimLineWithLeader,
           .part2d = representation == ZolDimLineWithSecondPart,
           .leader = representation == ZolDimLineWithLeader};
  return S_OK;
}

// ---- handles

HRESULT Services::ComputeHandlePositions(const ZolIDrwDimDimension_var& dimension,
                                         const ZolDrwCoordConverter& converter, double size,
                                         ZolDimHandlePositions& positions)
{
  const ZolIDrwDimDimensionLine_var line = GetLine(dimension);
  if (!line) return E_UNEXPECTED;
  ZolMathPoint2D c1, c2, c3, c4, d1, d2, d3;
  ZolMathVector2D direction;
  int shape = 0;
  Graphics::GetTextBox(dimension, c1, c2, c3, c4);
  if (FAILED(Graphics::GetDimLinePoints(dimension, d1, d2, d3, shape)) || !shape) {
    ZolCheckFailed("", "Failed to get dimension line shape");
    return E_FAIL;
  }
  Graphics::GetDimLineMiddlePoint(dimension, positions.lineMiddle, direction);
  // Other representations supply no secondaryPoint.
  switch (line->GetRepresentation()) {
    case ZolDimLineWithSecondPart:
    case ZolDimLineBentOnce:
      Graphics::GetStartPointOfSecondaryPart(dimension, positions.secondaryPoint);
      break;
    case ZolDimLineWithLeader:
      Graphics::GetValuePositionOnCarrierSubPart(dimension, positions.secondaryPoint);
      break;
  }
  // The points are read in view coordinates and converted together. The directions and offsets
  // below must come from the converted points, or a turned or scaled view would misplace the
  // handles.
  for (ZolMathPoint2D* const point :
       {&c1, &c2, &c3, &c4, &d1, &d2, &d3, &positions.lineMiddle, &positions.secondaryPoint})
    converter.ViewToSheet(*point);

  positions.textDirection = ZolMathDirection2D(c2 - c1);
  positions.step = positions.textDirection * size;
  // The points c1 and c2 bound one edge of the text, and c3 lies across from c1. With c1 (0,0), c2
  // (10,0), c3 (0,4), c4 (10,4) and size 2, left is (-2,2), right (12,2) and textEdgeMiddle (5,4).
  const ZolMathVector2D half = (c3 - c1) / 2;
  positions.left = c1 - positions.step + half;
  positions.right = c2 + positions.step + half;
  positions.textEdgeMiddle = (c3 + c4) / 2;
  switch (shape) {
    case 1: positions.lineDirection = ZolMathDirection2D(d2 - d1); break;
    // For an arc around d3 the direction is the tangent at the text: the line from d3 to the text
    // edge, turned a quarter.
    case 2: positions.lineDirection = -ZolMathDirection2D(positions.textEdgeMiddle - d3).Turned90(); break;
    case 3: positions.lineDirection = positions.textDirection; break;
    default: positions.lineDirection = {}; ZolCheckFailed("", "Invalid dimension line shape");
  }
  positions.normal = positions.lineDirection.Turned90();
  return S_OK;
}

// ---- the value

HRESULT Services::MoveValue(const ZolIDrwDimDimension_var& dimension, const ZolMathPoint2D& cursor)
{
  const ZolIDrwDimDimensionLine_var line = GetLine(dimension);
  if (!line) return E_UNEXPECTED;
  // A line bent once has the first part along which this method slides the value; others are
  // refused.
  if (line->GetRepresentation() != ZolDimLineBentOnce) {
    ZolCheckFailed("", "Can not Get Representation");
    return E_UNEXPECTED;
  }
  ZolMathPoint2D start, bend, end;
  line->GetPoints(start, bend, end);
  const ZolMathLine2D firstPart(start, bend);
  double onLine, fromCursor;
  // A line through the cursor, parallel to the second part, cuts the first part at the point to
  // move to. With start (0,0), bend (10,0), end (10,5) and the cursor at (14,3), that is (14,0).
  // Parallel parts have no single intersection and are refused.
  if (Intersect(firstPart, {cursor, end - bend}, onLine, fromCursor) != 1) {
    ZolCheckFailed("", "CANNOT INTERSECT");
    return E_UNEXPECTED;
  }
  constexpr int ValueOnCarrier = 7;
  if (SUCCEEDED(dimension->Move(firstPart.PointAt(onLine), ValueOnCarrier, 0))) return S_OK;
  ZolCheckFailed("", "Cannot MoveValue");
  return E_UNEXPECTED;
}

/** How far the value is from where it stands by itself. */
static double GetValueDistance(const ZolIDrwDimDimension_var& dimension)
{
  ZolMathPoint2D present, usual;
  dimension->GetValuePosition(0, present);
  dimension->GetValuePosition(1, usual);
  return present.DistanceTo(usual);
}

HRESULT Services::RefreshDimension(const ZolIDrwDimDimension_var& dimension)
{
  if (!dimension) return E_FAIL;
  // Within tolerance the value already stands in its usual place, and S_FALSE tells that nothing
  // was moved.
  if (GetValueDistance(dimension) <= GetTolerance(dimension)) return S_FALSE;
  dimension->RestoreValuePosition();
  return S_OK;
}

/** By which the distance of the value is measured. */
static double GetLineLength(const ZolIDrwDimDimension_var& dimension, ZolIDrwDimDimensionLine& line)
{
  ZolMathPoint2D first, second, third;
  line.GetPoints(first, second, third);
  if (IsAngleDim(dimension)) {
    double angle = 0;
    dimension->GetMeasuredValue(angle);
    // Length of the arc as radius times angle in radians: radius 20 and angle 1.5 give 30.
    return third.DistanceTo(first) * angle;
  }
  const bool isRound = IsRadiusDim(dimension) || IsDiameterDim(dimension);
  // In mode 1 a radius or diameter is judged by the width of its text instead of its line.
  return isRound && line.GetMode() == 1 ? ZolAnnotationCorners(dimension).GetWidth().Norm()
                                        : first.DistanceTo(second);
}

HRESULT Services::SnapValuePosition(const ZolIDrwDimDimension_var& dimension, unsigned char half)
{
  const ZolIDrwDimDimensionLine_var line = GetLine(dimension);
  if (!line) return E_UNEXPECTED;
  if (line->GetRepresentation() != ZolDimLinePlain) return S_FALSE;
  const double length = GetLineLength(dimension, *line), distance = GetValueDistance(dimension);
  // The method answers whether the value is near enough to snap and does not move it. A line of 50
  // catches a value within 25 when half is set, otherwise within 5.
  if (!IsRadiusDim(dimension)) return length / (half ? 2 : 10) >= distance ? S_OK : S_FALSE;
  double scale = 1;
  ZolIDftViewMakeUp_var makeUp;
  const ZolIView_var view = ZolDrwQDimUIServices::GetViewFromDim(dimension);
  if (view && SUCCEEDED(ZolFindViewMakeUp(view, makeUp))) makeUp->GetScale(scale);
  // A radius has its whole length as reach, and the value's distance is first divided by the view
  // scale, which stays 1 if no make-up is found.
  return length >= distance / scale ? S_OK : S_FALSE;
}

HRESULT Services::ComputeLeaderAngle(const ZolIDrwDimDimension_var& dimension, const ZolMathPoint2D& cursor,
                                     double step)
{
  const ZolIDrwDimDimensionLine_var line = GetLine(dimension);
  if (!line) return E_UNEXPECTED;
  ZolMathPoint2D start, end, middle;
  ZolMathVector2D along;
  double present = 0;
  Graphics::GetMainLeaderPartExtremities(dimension, start, end);
  Graphics::GetDimLineMiddlePoint(dimension, middle, along);
  line->GetLeaderAngle(present);

  // To the nearest step; from half way back to the one before.
  double wanted = along.GetAngleTo(cursor - middle) * ZolRadianToDegree;
  // With step 15, 22.5 gives ceil(1.5 - 0.5) = 1 and so 15, while 23 gives 30. Working on the
  // absolute value makes negative angles mirror positive ones, and a step of 0 or less turns
  // snapping off.
  if (step > 0) wanted = std::copysign(std::ceil(std::abs(wanted) / step - 0.5) * step, wanted);
  // The line may count its angle from the other end, and the other way round.
  const double measured = along.GetAngleTo(end - start) * ZolRadianToDegree;
  const double tolerance = ZolQozTolerances(dimension).GetTolerance(ZolQozTolerances::Angle);
  std::optional<double> angle;
  // Comparing the stored angle with the measured one reveals how the line counts, and the wanted
  // angle is then written the same way. Stored 150 and measured 30 match for turn 180 and sense
  // -1, since -150 - 210 = -360; a wanted 45 becomes -225, the same as 135. The remainder makes
  // full turns count as equal.
  for (const double turn : {0.0, 180.0})
    for (const int sense : {1, -1})
      if (!angle && std::abs(std::remainder(sense * present - (measured + turn), 360)) < tolerance)
        angle = sense * (wanted + turn);
  if (!angle) ZolCheckFailed("", "Bad value for leader angle");
  // With no match the leader is set to angle 0 after the report.
  line->SetLeaderAngle(angle.value_or(0));
  const ZolIDrwProperties_var properties = dimension;
  ZOL_CHECK_PTR(properties, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(properties->Refresh()), return E_UNEXPECTED);
  return S_OK;
}

// ---- sectors of angles

HRESULT Services::GetComplementarySector(int sector, int& complement)
{
  const bool isSector = sector >= 0 && sector < 8;
  // The complement is the same place in the other group of four: 1 gives 5, and 6 gives 2. A
  // number outside 0 to 7 is handed back unchanged with E_FAIL.
  complement = isSector ? (sector + 4) % 8 : sector;
  return isSector ? S_OK : E_FAIL;
}

static HRESULT SwitchSector(const ZolIDrwDimDimension_var& dimension, HRESULT (*find)(int sector, int& other))
{
  if (!dimension) return E_FAIL;
  // Starting at -1 makes find refuse the switch if GetAngleSector leaves sector unset.
  int sector = -1, other = -1;
  dimension->GetAngleSector(sector);
  if (FAILED(find(sector, other)) || FAILED(dimension->SetAngleSector(other))) return E_FAIL;
  // The feature is updated at once, because UpdateAngleSectorOnMove reads the line points again
  // after each switch.
  if (const ZolISpecObject_var feature = dimension) feature->Update();
  return S_OK;
}

HRESULT Services::SwitchToComplementarySector(const ZolIDrwDimDimension_var& dimension)
{
  return SwitchSector(dimension, &GetComplementarySector);
}

HRESULT Services::SwitchToNextSector(const ZolIDrwDimDimension_var& dimension)
{
  return SwitchSector(dimension, [](int sector, int& next) {
    // Two closed rounds, 0-3-2-1-0 and 4-5-6-7-4, so repeated steps never reach the complementary
    // sector.
    static constexpr int Next[] = {3, 0, 1, 2, 5, 6, 7, 4};
    if (sector < 0 || sector >= 8) return E_FAIL;
    next = Next[sector];
    return S_OK;
  });
}

static bool IsBetweenSides(const ZolMathPoint2D& point, const ZolIDrwDimDimension_var& dimension)
{
  ZolMathPoint2D first, second, apex;
  int shape = 0;
  Graphics::GetDimLinePoints(dimension, first, second, apex, shape);
  const ZolMathVector2D to = point - apex, one = first - apex, other = second - apex;
  // Opposite signs of the cross products put the point between the two side lines, and the dot
  // product rules out the opposite wedge. With the apex at (0,0) and sides (1,0) and (0,1), (1,1)
  // passes and (-1,-1) fails the second test. Points on a side count as inside.
  return (to ^ one) * (to ^ other) <= 0 && to * (one + other) >= 0;
}

HRESULT Services::UpdateAngleSectorOnMove(const ZolIDrwDimDimension_var& dimension,
                                          const ZolMathPoint2D& cursor)
{
  if (!dimension || dimension->GetDimType() != ZolDrwDimAngle) return E_FAIL;
  if (!GetLine(dimension)) return E_FAIL;
  double angle = 0;
  dimension->GetMeasuredValue(angle);
  // From a half turn on, IsBetweenSides cannot decide, as the sum of the two sides no longer
  // points into the sector.
  if (std::abs(angle) >= ZolPI) return S_FALSE;
  HRESULT result = S_FALSE;
  constexpr int OtherSectors = 3;
  // A round has four sectors, so three steps visit the rest. The loop stops at a failure or once
  // the cursor is inside; S_FALSE means that it was inside from the start.
  for (int i = 0; i < OtherSectors && SUCCEEDED(result) && !IsBetweenSides(cursor, dimension); ++i)
    result = SwitchToNextSector(dimension);
  return result;
}
