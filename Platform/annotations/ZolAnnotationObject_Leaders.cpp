/*
 * Finds where leaders start on an annotation and keeps how far each start has been slid. Locations
 * are numbers; from 5 and 7 a start slides upright to the reading direction, from the others along
 * it. GetStart adds the stored length to the point from GetLocation, and SetStart reverses this,
 * so both must use the same direction and millimetre.
 */
#include "ZolAnnotationObject.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolLeaderObject.h"
#include "ZolStandardObject.h"

/** By which a text is turned over in its box, to be read in a mirrored ditto. */
static ZolMathTransformation2D GetTurnInMirror(ZolAnnotationObject& text, const ZolAnnotationBox& box)
{
  const ZolMathTransformation2D placement = ZolGetPlacementInView(text);
  // Without a mirror the default transformation leaves points where they are. In a mirror the box
  // is turned over about its middle, along its width or its height, depending on which keeps the
  // text readable on the sheet.
  if (!ZolIsMirror(placement)) return {};
  const ZolMathVector2D along = placement * box.width;
  const ZolViewMeasure sheet = ZolViewMeasure::Of(*text.GetParent());
  const bool isRead = sheet.IsRead(std::atan2(along.GetY(), along.GetX())) != text.StandsOnHead();
  return ZolMathTransformation2D(ZolMathLine2D(box.At(0.5, 0.5), isRead ? box.width : box.height));
}

ZolMathPoint2D ZolAnnotationObject::GetLocation(int location)
{
  constexpr int LeftMiddle = 8, Centre = 9;
  const ZolAnnotationBox box = GetBox();
  // Zero and negative locations mean the left middle.
  const ZolMathPoint2D onBox = box.GetLeaderLocation(location > 0 ? location : LeftMiddle);
  if (location == Centre || !_look->FrameType) return onBox;
  const ZolMathTransformation2D turn = GetTurnInMirror(*this, box);
  // The frame is drawn turned over, so the point is turned to the unturned frame, met with it
  // there, and the result is turned back.
  return turn * box.GetFramePointTowards(turn * onBox, _look->FrameType);
}

int ZolAnnotationObject::GetNearestLocation(const ZolMathPoint2D& next)
{
  return GetBox().GetNearestLeaderLocation(next);
}

ZolMathDirection2D ZolAnnotationObject::GetSlideDirection(int location)
{
  const double angle = GetReadingAngle();
  const ZolMathDirection2D along(std::cos(angle), std::sin(angle));
  return location == 5 || location == 7 ? along.Turned90() : along;
}

ZolMathPoint2D ZolAnnotationObject::GetStart(int location, const ZolMathPoint2D&)
{
  double length = 0;
  GetLeaderValue(location, length);
  return GetLocation(location) + GetSlideDirection(location) * (length * GetViewMeasure().millimetre);
}

HRESULT ZolAnnotationObject::SetStart(int location, const ZolMathPoint2D& point)
{
  // Only the part of the move along the slide direction counts. With a millimetre of 2 units, a
  // drag of 10 units along it is stored as 5, and GetStart makes 10 of it again.
  const double slid = (point - GetLocation(location)) * GetSlideDirection(location);
  return SetLeaderValue(location, slid / GetViewMeasure().millimetre);
}

HRESULT ZolAnnotationObject::GetDeltas(ZolListOfDouble& lengths, ZolListPtrZolMathDirection2D& directions)
{
  for (int location = 1; location <= GetLocationCount(); ++location) {
    double length = 0;
    GetLeaderValue(location, length);
    lengths.Append(length);
    // These directions are in the text's own axes, not turned by the reading angle as in
    // GetSlideDirection.
    const bool isUpright = location == 5 || location == 7;
    directions.Append(new ZolMathDirection2D(!isUpright, isUpright));
  }
  return S_OK;
}

HRESULT ZolAnnotationObject::GetLeaderValue(int location, double& value)
{
  // A location without an entry has slid by 0, which is why SetLeaderValue stores no zeros.
  value = 0;
  for (const auto& [known, length] : _leaderValues)
    if (known == location) value = length;
  return S_OK;
}

HRESULT ZolAnnotationObject::SetLeaderValue(int location, const double& value)
{
  ZOL_CHECK_TRUE(location >= 0 && std::isfinite(value), return E_INVALIDARG);
  auto values = _leaderValues;
  // The former entry goes first, so a location has one entry at the most.
  std::erase_if(values, [location](const auto& known) { return known.first == location; });
  if (!ZolIsSameNumber(value, 0)) values.emplace_back(location, value);
  Assign(_leaderValues, values);
  return S_OK;
}

HRESULT ZolAnnotationObject::Slide(double dx, double dy)
{
  // The leaders' points 0 are read before the move and put back after it, so they stay in place
  // while the text moves. Translate must keep the number and order of leaders.
  std::vector<ZolMathPoint2D> starts;
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i)
    starts.push_back(leader->GetLocation(0));
  const HRESULT result = Translate(dx, dy);
  for (std::size_t i = 0; i < starts.size(); ++i)
    FindLeader(static_cast<int>(i) + 1)->SetPoint(0, starts[i].GetX(), starts[i].GetY());
  return result;
}

int ZolFindStyleSymbol(const char* styleType, const char* parameter)
{
  ZolStyleObject* const style = ZolStandardObject::Get()->GetCurrentStyle(styleType);
  ZolUnicodeString name;
  if (!style || FAILED(style->GetParameter(parameter, 1, name))) return 0;
  // An unknown name gives 0 too, as a missing style does.
  return std::max(GetSymbolTypeFromStandardEnum(name), 0);
}

int ZolAnnotationObject::GetStyleSymbol() { return ZolFindStyleSymbol(GetStyleType(), "Leader.Symbol"); }
