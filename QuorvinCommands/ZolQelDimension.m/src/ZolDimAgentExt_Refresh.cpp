// Where the handles stand.

#include "ZolDimAgentNotifs.h"
#include "ZolDimHandleKind.h"
#include "ZolDimOverRunAndBlankingTuneWnd.h"
#include "ZolDimensionParts.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwHandleRep.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolFrmLayout.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIQelMoveLeaderExtremity.h"
#include "ZolQelDimSymbolCtxMenu.h"
#include "ZolQozTolerances.h"
#include "ZolVisuHandle.h"

// Computes where the handles of a dimension belong and gives them their drawings and manipulators.
// A refresh first updates the skeleton from the dimension, then re-chooses the attached anchors if
// the dimension has turned, then collects all positions in a Places record, and finally hands that
// record to PlaceHandle for each handle. An empty entry in Places means that the handle is not
// drawn. The order matters, because the anchor and extension line places are read from the
// skeleton that the earlier steps have changed. While a drag is on, drawings are renewed but
// manipulators stay put.
void ZolDimAgentExt::RefreshHandles()
{
  if (_unseen.Follow()) return;
  const ZolIDrwDimDimension_var dimension = GetElement();
  if (!_skeleton || _isSuspended || !dimension) return;
  if (dimension->IsNull()) {
    // Empty places take the drawings off the handles, apart from a kind without a place of its
    // own.
    for (const Handle& handle : _handles) PlaceHandle(handle, Places());
    return;
  }
  const HRESULT update = _skeleton->Update(dimension, &_converter);
  if (_style & ChooseAnchors) FollowTurn(dimension);
  Places places;
  const HRESULT result = FindPlaces(dimension, places);
  for (const Handle& handle : _handles) PlaceHandle(handle, places);
  // Keeps an open window in step with lengths that were changed elsewhere, for example by a drag.
  if (_tuner) _tuner->ShowLengths(GetLengths(_tuner->GetTarget().isOverRun));
  // Failures are acted on last, after the handles have been placed with whatever was found.
  if (FAILED(update) || FAILED(result)) ActivateSafeMode();
}

void ZolDimAgentExt::RefreshForeshortenedHandle()
{
  // Places holds just the far end here, so the loop must skip the other kinds: PlaceHandle would
  // take their empty entries as a reason to hide them.
  Places places;
  places.farEnd[0] = FindFarEnd();
  for (const Handle& handle : _handles)
    if (handle.kind->id == ForeshortenedHandle) PlaceHandle(handle, places);
}

// ---- the points at which the extension lines may begin

void ZolDimAgentExt::AskForAmbiguityDataUpdate()
{
  const auto request = ZolTake(new ZolDimAgentAmbiguityInfoRequest);
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_ENSURE_PTR(layout);
  layout->GetCallbackManager()->DispatchCallbacks(request, _skeleton.get());
  // Done after the callbacks, which receive the skeleton as their data. Either line may be
  // missing.
  for (const int i : {0, 1})
    if (ZolExtensionLineSkeleton* const line = _skeleton->GetExtensionLine(i))
      line->ComputeAmbiguityRepPosition(&_converter, _handleDistance);
}

void ZolDimAgentExt::FollowTurn(const ZolIDrwDimDimension_var& dimension)
{
  // Stored even if one of the tests below returns early, so the comparison is with the direction
  // at the previous call.
  const ZolMathVector2D former = std::exchange(_lastDirection, GetLdcDirection());
  const ZolExtensionLineSkeleton* line = _skeleton->GetExtensionLine(0);
  // The second line stands in when the first is missing or has no form.
  if (!line || line->GetFormType() == ZolExtensionLineSkeleton::NoLine) line = _skeleton->GetExtensionLine(1);
  const bool isStraight = line && line->GetFormType() == ZolExtensionLineSkeleton::Straight;
  const bool isOnCurve = _type == ZolDrwDimLengthCurvilinear || _type == ZolDrwDimLengthCircular;
  // The anchors are re-chosen for straight extension lines alone; angles and lengths along a curve
  // are left out.
  if (!isStraight || isOnCurve || _type == ZolDrwDimAngle) return;
  const double tolerance = ZolQozTolerances(dimension).GetTolerance(ZolQozTolerances::Angle);
  if (std::abs(former.GetAngleTo(_lastDirection)) <= tolerance) return;

  AskForAmbiguityDataUpdate();
  double blankings[] = {2, 2};
  ZolDrwDimDimensionGraphicServices::GetExtLineVisualBlankings(dimension, blankings[0], blankings[1]);
  for (const int i : {0, 1})
    if (ZolExtensionLineSkeleton* const turned = _skeleton->GetExtensionLine(i)) {
      // The anchor is chosen from the visual blanking of the line, so this has to follow the call
      // that reads the blankings. The position is then computed again with distance 0.
      turned->DetermineCurrentlyAttached(blankings[i], &_converter);
      turned->ComputeAmbiguityRepPosition(&_converter, 0);
    }
}

// ---- places

HRESULT ZolDimAgentExt::FindPlaces(const ZolIDrwDimDimension_var& dimension, Places& places) const
{
  ZolDimHandlePositions found;
  const HRESULT result =
      ZolDrwQDimMoveServices::ComputeHandlePositions(dimension, _converter, _handleDistance, found);
  places.textBefore[0] = found.left;
  places.textAfter[0] = found.right;
  places.value[0] = found.textEdgeMiddle;
  places.dimLine[0] = found.lineMiddle;
  const int representation = GetLineRepresentation();
  // The secondary point goes either to the second part or to the leader, depending on the
  // representation. For other representations both stay empty and their handles are not drawn.
  if (representation == ZolDimLineWithSecondPart) places.part2d[0] = found.secondaryPoint;
  if (representation == ZolDimLineWithLeader || representation == ZolDimLineBentOnce)
    places.leader[0] = found.secondaryPoint;
  places.alongText = found.textDirection;
  places.alongLine = found.lineDirection;
  places.acrossLine = found.normal;
  places.aside = found.step;
  places.farEnd[0] = FindFarEnd();
  FindPlacesOnExtensionLines(places);
  FindPlacesOfSymbols(places);
  // The places are filled in even if the computation failed; the caller decides what to do about
  // it.
  return result;
}

void ZolDimAgentExt::FindPlacesOnExtensionLines(Places& places) const
{
  for (const int i : {0, 1}) {
    ZolExtensionLineSkeleton* const line = _skeleton->GetExtensionLine(i);
    if (!line || line->GetFormType() == ZolExtensionLineSkeleton::NoLine) continue;
    // For an angle that is the way to its line.
    const std::optional<ZolMathDirection2D>& away = line->GetLdrDirection();
    const ZolMathVector2D along =
        _type == ZolDrwDimAngle && away ? ZolMathVector2D(*away) : GetLdcDirection();
    // Set before the test for a half dimension, so the first line of one still gets its anchor
    // handle, though no overrun or blanking handle.
    if (const AmbiguitySolving* const anchor = _style & ChooseAnchors ? line->FindAttachedAnchor() : nullptr)
      places.anchor[i] = anchor->repPosition;
    // The first line of a half dimension ends where the other half would begin.
    if (!i && _skeleton->IsHalfDimension()) continue;
    places.overRun[i] = line->ComputeOverRunRepPosition(along);
    places.blanking[i] = line->GetBlankingPoint();
  }
}

void ZolDimAgentExt::FindPlacesOfSymbols(Places& places) const
{
  if (!GetHandle(SymbolHandle)) return;
  const std::vector<ZolIAnnMarker_var> symbols = ZolGetDimensionSymbols(GetElement());
  // The symbols are written by index into an array of fixed size, so their number has to be
  // checked first.
  ZOL_ENSURE_TRUE(symbols.size() <= places.symbol.size());
  for (std::size_t i = 0; i < symbols.size(); ++i) {
    ZolMathPoint2D place;
    unsigned char isFarEnd = 0;
    symbols[i]->IsForeshortened(isFarEnd);
    // A symbol at the free end is passed over when that end has its own handle, which would lie on
    // the same spot. Its entry stays empty and the later symbols keep their indices.
    if (FAILED(symbols[i]->GetPosition(place)) || (isFarEnd && GetHandle(ForeshortenedHandle))) continue;
    _converter.ViewToSheet(place);
    places.symbol[i] = place;
  }
}

std::optional<ZolMathPoint2D> ZolDimAgentExt::FindFarEnd() const
{
  // The line may have become whole since the handle was made.
  if (!GetHandle(ForeshortenedHandle) || !HasFreeEnd()) return std::nullopt;
  const ZolIQelMoveLeaderExtremity_var end = GetFarEnd();
  ZolMathPoint2D place;
  // If the end cannot be read the place stays empty, and the handle is not drawn.
  ZOL_CHECK_TRUE(end && SUCCEEDED(end->GetExtremityPoint(place)), return std::nullopt);
  _converter.ViewToSheet(place);
  return place;
}

void ZolDimAgentExt::PlaceHandle(const Handle& handle, const Places& places)
{
  const HandleKind& kind = *handle.kind;
  if (!kind.at) return;  // the dimension itself
  // The kind names the member of Places to read, and the index picks the line or symbol within it.
  const std::optional<ZolMathPoint2D>& place = (places.*kind.at)[handle.index];
  // The free end of a line stays visible in any case.
  const bool isShown = place && (!_isHidden || kind.id == ForeshortenedHandle);
  const ZolMathVector2D* const along = kind.along ? &(places.*kind.along) : nullptr;
  ZolDrwHandleAnchor anchor = along ? ZolDrwHandleBottomMiddle : ZolDrwHandleCenter;
  if (kind.id == Part2dHandle)
    anchor =
        GetHandle(ValueHandle) || GetHandle(DimLineHandle) ? ZolDrwHandleBottomLeft : ZolDrwHandleMiddleLeft;
  // A handle hidden by _isHidden is drawn as nothing but still counts as having a place, so its
  // manipulator is moved below. Without a place, the default point is a mere filler.
  SetNewHandleRepresentation(
      handle.command,
      new ZolDrwHandleRep(isShown ? kind.drawing : ZolDrwHandleNone, _handleZoom, _handleSize,
                          place.value_or(ZolMathPoint2D()), along, anchor, along ? &places.aside : nullptr,
                          "", 0, 0, ZolQelHdlVisibilityLimits()),
      place.has_value());
  // Moving the manipulator in the middle of a drag would shift the base from which the movement is
  // measured.
  if (!place || _isManipulating) return;
  SetManipulatorPositionAxis(handle.command, *place);
  if (kind.id == OverRunHandle || kind.id == BlankingHandle) AimAlongExtensionLine(handle);
}

void ZolDimAgentExt::AimAlongExtensionLine(const Handle& handle)
{
  // The line needs no check: these two kinds have a place only if FindPlacesOnExtensionLines found
  // their line. The choice between direction and rotation matches the two cases in GetLengthening.
  if (const auto& along = _skeleton->GetExtensionLine(handle.index)->GetLdrDirection()) {
    // A copy, because the conversion changes the vector in place and the skeleton has to keep its
    // sheet direction.
    ZolMathVector2D inView = *along;
    _converter.SheetToView(inView);
    SetHandleTranslationDirection(handle.command, inView);
  } else {
    SetHandleRotationPoint(handle.command, GetCentre());
  }
}

void ZolDimAgentExt::DrawWithPreview(ZolVisuHandle* handle, const ZolMathPoint2D& place,
                                     std::initializer_list<ZolRep*> preview)
{
  ZOL_ENSURE_PTR(handle);
  auto* const rep = new ZolDrwHandleRep(ZolDrwHandleDiamond, _handleZoom, _handleSize, place, nullptr,
                                        ZolDrwHandleCenter, nullptr, "", 0, 0, ZolQelHdlVisibilityLimits());
  for (ZolRep* const each : preview)
    if (each) rep->AddChild(each);
  SetNewHandleRepresentation(handle, rep, 1);
  UpdateManipulators();
}
