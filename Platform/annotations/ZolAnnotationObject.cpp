/*
 * Keeps where an annotation stands and how it looks, and works out its box from that on each
 * request. The stored angle plus the reference angle gives the direction in the view,
 * GetReadingAngle may turn that to be readable, and GetBox places the framed content along it.
 * Changes of place pass through Follow and SetAngle, after which the associative links record the
 * new state, or their next update would undo it. Mirroring changes angle, anchor and chosen leader
 * starts together, so that text stays readable where its image lies.
 */
#include "ZolAnnotationObject.h"

#include <ranges>

#include "ZolAnnotationFrame.h"
#include "ZolFrameShape.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotation.h"
#include "ZolIAnnIsolate.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIAnnPresentation.h"
#include "ZolIBuild.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAnnotationEditor.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwOrientable.h"
#include "ZolIDrwProperties.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQeuLockEdition.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolIQozViewComponent.h"
#include "ZolLeaderObject.h"
#include "ZolPathFromView.h"

/** The texts of a ditto lie in the coordinates of its detail, but others find them in the view. */
template <>
struct TieZolIDrwMarkupable<ZolAnnotationObject> : ZolTie<ZolIDrwMarkupable, ZolAnnotationObject> {
  using ZolTie::ZolTie;
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) override
  {
    const HRESULT result = Target()->GetMarkupPoints(points);
    const ZolMathTransformation2D placement = GetMarkupPlacement();
    for (ZolMathPoint2D& point : points) point = placement * point;
    return result;
  }
  ZolMathTransformation2D GetMarkupPlacement() override { return ZolGetPlacementInView(*Target()); }
};

ZOL_COMPONENT("DrwAnnotationComponent", "ZolAnnotationObject");
ZOL_REGISTER(ZolAnnotationObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwAnnotationComponent, ZolAnnotationObject);
ZOL_TIE(ZolIAnnAnnotation, ZolAnnotationObject);
ZOL_TIE(ZolIDftAnnotation, ZolAnnotationObject);
ZOL_TIE(ZolIAnnPresentation, ZolAnnotationObject);
ZOL_TIE(ZolIDrwProperties, ZolAnnotationObject);
ZOL_TIE(ZolIDrwTextProperties, ZolAnnotationObject);
ZOL_TIE(ZolIDrwEltWithLeader, ZolAnnotationObject);
ZOL_TIE(ZolIDftElementWithLeader, ZolAnnotationObject);
ZOL_TIE(ZolIDrwAnnotationEditor, ZolAnnotationObject);
ZOL_TIE(ZolIDrwMarkupable, ZolAnnotationObject);
ZOL_TIE(ZolIDrwOrientable, ZolAnnotationObject);
ZOL_TIE(ZolIAnnLockAccess, ZolAnnotationObject);
ZOL_TIE(ZolIQeuLockEdition, ZolAnnotationObject);
ZOL_TIE(ZolIAnnIsolate, ZolAnnotationObject);
ZOL_TIE(ZolIDrwEltInView, ZolAnnotationObject);
ZOL_TIE(ZolIQozViewComponent, ZolAnnotationObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolAnnotationObject);
ZOL_TIE(ZolIBuild, ZolAnnotationObject);

static bool IsInLabel(ZolAnnotationObject& annotation)
{
  // Without a label the answer is S_FALSE, which is a success code too, so only a comparison with
  // S_OK tells the two apart.
  ZolBaseUnknown_var label;
  return annotation.GetOwnerSymbol(label) == S_OK;
}
ZOL_TIE_WHEN(ZolIAnnPickableInSymbol, ZolAnnotationObject, IsInLabel);

ZolAnnotationObject::ZolAnnotationObject(const ZolString& typeName) : ZolFeatureObject(typeName)
{
  // New annotations share this one look. It is constant, so a change has to put another look into
  // _look rather than write into the shared one.
  static const auto first = std::make_shared<const ZolTextLook>();
  _look = first;
}

// ---- place

HRESULT ZolAnnotationObject::GetPosition(double& x, double& y)
{
  x = _x;
  y = _y;
  return S_OK;
}

HRESULT ZolAnnotationObject::SetPosition(double x, double y, int)
{
  // A NaN or infinite coordinate is refused before the place or a link has changed.
  ZOL_CHECK_TRUE(std::isfinite(x) && std::isfinite(y), return E_INVALIDARG);
  // The move comes first, because the orientation link below is evaluated at the new place.
  Follow(0, {x, y});
  // The next update of the links must not undo the move.
  if (auto* const position = FindChild<ZolAssociativePosition>()) position->Record({x, y});
  // Elsewhere a curve has another direction.
  if (auto* const orientation = FindChild<ZolAssociativeOrientation>()) orientation->Update();
  return S_OK;
}

HRESULT ZolAnnotationObject::Translate(double dx, double dy)
{
  // Goes through the virtual getter and setter, so overrides and the recording of links apply to a
  // shift as well.
  double x = 0, y = 0;
  const HRESULT result = GetPosition(x, y);
  return SUCCEEDED(result) ? SetPosition(x + dx, y + dy) : result;
}

int ZolAnnotationObject::GetFollowedPart(const void* field) const
{
  // Fields are told apart by their address. A field listed here must also be copied in TakeParts
  // under the same part; one that belongs to neither part, such as the lock, gives 0.
  if (field == &_look) return LookPart;
  const void* const ofPlace[] = {&_x, &_y, &_angle, &_anchor, &_orientationReference, &_leaderValues};
  return std::ranges::find(ofPlace, field) == std::end(ofPlace) ? 0 : PlacePart;
}

void ZolAnnotationObject::TakeParts(const ZolFeatureObject& original, int parts)
{
  // The cast is unchecked: the original must be an annotation. The parts are bits, so 3 takes both
  // look and place.
  const auto& other = static_cast<const ZolAnnotationObject&>(original);
  if (parts & LookPart) _look = other._look;
  if (!(parts & PlacePart)) return;
  _x = other._x, _y = other._y, _angle = other._angle;
  _anchor = other._anchor;
  _orientationReference = other._orientationReference;
  _leaderValues = other._leaderValues;
}

static ZolMathVector2D GetDirection(double radians) { return {std::cos(radians), std::sin(radians)}; }

void ZolAnnotationObject::MirrorAtPlace(bool isSideways)
{
  ZolDrwAnchorPoint anchor{};
  if (FAILED(GetAnchorPoint(anchor)) || !anchor) return;
  // Anchors count down the rows of a column, then go on to the next column. Sideways, anchor 1
  // (column 0, row 0) becomes 7, otherwise it becomes 3; 5 in the middle stays. Whole tens are
  // kept, so 11 becomes 17.
  const int place = (anchor - 1) % 10, column = place / 3, row = place % 3;
  const int mirrored = isSideways ? 3 * (2 - column) + row : 3 * column + 2 - row;
  SetAnchorPoint(static_cast<ZolDrwAnchorPoint>(anchor - place + mirrored));
}

double ZolAnnotationObject::TransformPlace(const ZolMathTransformation2D& similarity)
{
  double x = 0, y = 0;
  GetPosition(x, y);
  // Both directions must be taken before Follow and SetAngle change what they are computed from.
  const ZolMathVector2D former = GetDirection(GetAngleInView());
  const ZolMathVector2D read = similarity * GetDirection(GetReadingAngle());
  const bool isMirrored = ZolIsMirror(similarity);
  ZolMathVector2D along = similarity * former;
  // A mirror image can be read as well as what it shows.
  const auto isRead = [sheet = GetViewMeasure()](const ZolMathVector2D& direction) {
    return sheet.IsRead(std::atan2(direction.GetY(), direction.GetX()));
  };
  // Example: x is mirrored to -x and the text runs along (1, 0). Its image (-1, 0) would stand on
  // its head, so it is turned back to (1, 0) and the angle stays 0. The anchor then makes up for
  // the difference: read points against the new reading direction, so anchor 1 becomes 7.
  if (isMirrored && isRead(along) != isRead(former)) along = -along;
  // Cross and dot product give the signed turn from the former direction to the new one, whatever
  // their lengths.
  const double angle = GetAngle() + std::atan2(former ^ along, former * along) * ZolRadianToDegree;
  Follow(0, similarity * ZolMathPoint2D(x, y));
  // Brings the angle into -180 to 180 degrees: 350 becomes -10.
  SetAngle(std::remainder(angle, 360));
  if (isMirrored) MirrorAtPlace(read * GetDirection(GetReadingAngle()) < 0);
  for (int i = 1; auto* const link = FindChild<ZolAssociativeLink>(i); ++i) link->Record();
  // The former direction had length 1, so the length of its image is the scale: 2 for a map that
  // doubles.
  return along.Norm();
}

void ZolAnnotationObject::TransformAlone(const ZolMathTransformation2D& similarity)
{
  if (!ZolIsMirror(similarity)) return ScaleSizes(TransformPlace(similarity));
  std::vector<ZolMathPoint2D> locations;
  // Images of the starts as they were before the change. Locations count from 1, so location i is
  // kept at index i - 1.
  for (int i = 1; i <= GetLocationCount(); ++i) locations.push_back(similarity * GetLocation(i));
  // Sizes are scaled before the search below, since the locations follow the size of the box.
  ScaleSizes(TransformPlace(similarity));

  // A leader that the user has put to one side leaves the other one now.
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i) {
    int used = 0, chosen = 0;
    leader->GetAnchorLocation(used, chosen);
    // 0 means that the user has chosen no side; such leaders need no new choice.
    if (!chosen || chosen > static_cast<int>(locations.size())) continue;
    const auto getDistance = [&](int location) {
      return GetLocation(location).DistanceTo(locations[chosen - 1]);
    };
    leader->SetAnchorLocation(std::ranges::min(std::views::iota(1, GetLocationCount() + 1), {}, getDistance));
  }
}

void ZolAnnotationObject::Transform(const ZolMathTransformation2D& similarity)
{
  TransformAlone(similarity);
  ZolFeatureObject::Transform(similarity);
}

/** What runs along an element of a detail does so in a ditto too, however that lies on the sheet. */
static bool RunsAlongDetail(const ZolAnnotationObject& annotation)
{
  const auto* const link =
      annotation.GetOriginal() ? annotation.FindChild<ZolAssociativeOrientation>() : nullptr;
  // The link itself must come from the detail, too: one without an original does not count.
  return link && link->GetOriginal();
}

void ZolAnnotationObject::AdaptToSheet(double ratio, double turn)
{
  // With ScaleMode 1 sizes are in units of the view and stay. The others are millimetres of the
  // sheet and take the ratio.
  if (_look->ScaleMode != 1) ScaleSizes(ratio);
  // An angle that counts from the view's own x axis, or that belongs to an element of the detail,
  // must not turn with the sheet.
  if (_orientationReference != 1 && !RunsAlongDetail(*this) && turn != 0)
    SetAngle(GetAngle() + turn * ZolRadianToDegree);
}

HRESULT ZolAnnotationObject::SetAngle(double degrees)
{
  ZOL_CHECK_TRUE(std::isfinite(degrees), return E_INVALIDARG);
  // Followers move only on a real change, but the link records the angle either way, so that it
  // agrees with what was set.
  if (Assign(_angle, degrees)) MoveFollowers();
  if (auto* const orientation = FindChild<ZolAssociativeOrientation>()) orientation->Record();
  return S_OK;
}

HRESULT ZolAnnotationObject::SetOrientationReference(int reference)
{
  if (Assign(_orientationReference, reference)) MoveFollowers();
  return S_OK;
}

double ZolAnnotationObject::GetReferenceAngle() const
{
  if (_orientationReference == 1) return 0;
  // An instance along an element of its detail counts from the original's view. This fits
  // AdaptToSheet, which leaves the angle of such an instance unturned.
  return RunsAlongDetail(*this) ? ZolViewMeasure::Of(*GetOriginal()).angle : GetViewMeasure().angle;
}

double ZolAnnotationObject::GetReadingAngle()
{
  const double angle = GetAngleInView();
  // What can be read along an element of a detail can be read in a ditto, too.
  const bool isRead =
      _look->AutoFlip || (RunsAlongDetail(*this) && ZolViewMeasure::Of(*GetOriginal()).IsRead(angle));
  // Only the answer is turned, never the stored angle. Without AutoFlip, a text that stands on its
  // head in the detail as well stays that way.
  return isRead ? GetViewMeasure().TurnToBeRead(angle) : angle;
}

bool ZolAnnotationObject::StandsOnHead()
{
  auto* const original = dynamic_cast<ZolAnnotationObject*>(GetOriginal());
  // Follows the chain of originals to its end, where the annotation is judged by its own view.
  return original ? original->StandsOnHead() : !GetViewMeasure().IsRead(GetReadingAngle());
}

ZolAnnotationBox ZolAnnotationObject::GetBox()
{
  ZolMathVector2D size = GetContentSize();
  if (_look->FrameType >= ZolAnnotationFrame::FirstWithOwnSize) {
    const ZolDrwFrameDescription& own = ZolAnnotationFrame::GetOwnSize();
    size.Set(own.width, own.height);
  } else if (_look->FrameType) {
    // The margin counts on both sides: content of 20 by 5 asks the shape for a frame around 22 by
    // 7.
    const ZolMathVector2D margins(2 * ZolAnnotationFrame::Margin, 2 * ZolAnnotationFrame::Margin);
    size = ZolFrameShape::Find(_look->FrameType).GetSizeAround(size + margins);
  }
  // Content, margins and own sizes are all in millimetres up to here, so the conversion to view
  // units has to come last.
  if (_look->ScaleMode != 1) size *= GetViewMeasure().millimetre;
  double x = 0, y = 0;
  GetPosition(x, y);
  return ZolAnnotationBox::Place({x, y}, _anchor, GetReadingAngle(), size);
}

ZolAnnotationBox ZolAnnotationObject::GetContentBox()
{
  const ZolAnnotationBox box = GetBox();
  const double unit = _look->ScaleMode != 1 ? GetViewMeasure().millimetre : 1;
  constexpr int Middle = 5;
  const ZolFrameShape& frame = ZolFrameShape::Find(_look->FrameType);
  const ZolMathVector2D toLeft = box.height.Turned90();
  // A shape may need more room on one side, given as a share of the box height. With right 0.5,
  // left 0 and a height of 10, the middle of the content moves 2.5 to the left.
  return ZolAnnotationBox::Place(box.At(0.5, frame.middle) + toLeft * ((frame.right - frame.left) / 2),
                                 Middle, GetReadingAngle(), GetContentSize() * unit);
}

HRESULT ZolAnnotationObject::GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight,
                                        ZolMathPoint2D& topLeft, ZolMathPoint2D& topRight)
{
  const ZolAnnotationBox box = GetBox();
  // Named as seen along the text, not on the sheet: for a text turned by 90 degrees, bottomLeft is
  // the lower right corner.
  bottomLeft = box.At(0, 0), bottomRight = box.At(1, 0);
  topLeft = box.At(0, 1), topRight = box.At(1, 1);
  return S_OK;
}

// ---- what holds it

HRESULT ZolAnnotationObject::GetOwner(ZolBaseUnknown_var& owner)
{
  owner = GetParent();
  return owner ? S_OK : E_FAIL;
}

HRESULT ZolAnnotationObject::GetOwnerSymbol(ZolBaseUnknown_var& label)
{
  // Starts at the parent, so a label is not its own owner; of nested labels the innermost one is
  // found.
  for (ZolFeatureObject* level = GetParent(); level; level = level->GetParent())
    if (ZolIAnn2DSymbol_var(level)) {
      label = level;
      return S_OK;
    }
  label = nullptr;
  return S_FALSE;
}

HRESULT ZolAnnotationObject::BuildPathFromView(ZolPathElement* path) { return ZolExtendPath(path, this); }
