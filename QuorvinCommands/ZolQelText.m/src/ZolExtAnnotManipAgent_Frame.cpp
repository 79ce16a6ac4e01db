// The corners and sides of texts.

#include "ZolAnnotationCorners.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolExtAnnotManipAgent.h"
#include "ZolIDrwTextProperties.h"
#include "ZolJournal.h"
#include "ZolQelHandle.h"
#include "ZolQelHdlVisibilityLimitsBox.h"
#include "ZolQelScalingRectangleModel.h"
#include "ZolQozTolerances.h"

namespace {

typedef ZolQelScalingRectangleModel Rectangle;

// A row ties a handle to its spot on the frame and to the move of the rectangle that its drag
// causes. The name is the key: handles are created under it and FindPlace leads from the handle
// back to the row, so two rows must not share a name.
struct Place {
  const char* name;
  ZolDrwHandleAnchor anchor;
  double x, y;       // shares of width and height
  int quarterTurns;  // of the handle, from the directions of the frame
  void (Rectangle::*move)(const ZolMathPoint2D& to);
};

// Corners have y 0 or 1 and sides have y 0.5, and AddScaleManipulators tells them apart by that y
// alone. A row for the middle of the top, at 0.5 and 1, would therefore be taken for a corner.
const Place Places[] = {
    {"BottomLeft", ZolDrwHandleBottomLeft, 0, 0, 0, &Rectangle::MoveBottomLeftCorner},
    {"BottomRight", ZolDrwHandleBottomRight, 1, 0, 1, &Rectangle::MoveBottomRightCorner},
    {"TopRight", ZolDrwHandleTopRight, 1, 1, 2, &Rectangle::MoveTopRightCorner},
    {"TopLeft", ZolDrwHandleTopLeft, 0, 1, 3, &Rectangle::MoveTopLeftCorner},
    {"MiddleRight", ZolDrwHandleMiddleRight, 1, 0.5, 2, &Rectangle::MoveRightSide},
    {"MiddleLeft", ZolDrwHandleMiddleLeft, 0, 0.5, 0, &Rectangle::MoveLeftSide},
};

// Gives null for a name that is not in the table. ScalingRectUpdate tests for that, while
// UpdateScaleManipulators relies on its handles having been named from the table.
const Place* FindPlace(const ZolString& name)
{
  const auto found = std::find_if(std::begin(Places), std::end(Places),
                                  [&](const Place& place) { return name == place.name; });
  return found == std::end(Places) ? nullptr : found;
}

ZolMathAxis2D GetAxis(const ZolAnnotationCorners& corners, const Place& place)
{
  ZolMathDirection2D first(corners.GetWidth()), second(corners.GetHeight());
  // A quarter turn makes (first, second) into (second, -first). With the width to the right and
  // the height up, one turn gives up and left, two give left and down, three give down and right.
  // So both directions of a corner handle point into the frame: the bottom right corner has one
  // turn, hence up and left.
  for (int turn = 0; turn < place.quarterTurns; ++turn) {
    const ZolMathDirection2D turned = second;
    second = -first;
    first = turned;
  }
  return {corners.At(place.x, place.y), first, second};
}

/** Where a text hangs on its frame. Codes count column by column from the top left; those from 11 on name the same nine
 * places again. Others hang nowhere. */
bool FindAnchor(const ZolAnnotationCorners& corners, int code, ZolMathPoint2D& anchor)
{
  // Codes 11 to 39 are cut to their last digit, so 23 becomes 3, while 20 and 30 become 0 and are
  // refused with 10 and whatever lies beyond 39.
  const int place = code > 10 && code < 40 ? code % 10 : code;
  if (place < 1 || place > 9) return false;
  // The division is one of integers and gives the column, the remainder gives the row. Place 6 has
  // column 5 / 3 = 1 and row 5 % 3 = 2, hence the shares 0.5 and 0, the middle of the bottom side.
  anchor = corners.At((place - 1) / 3 * 0.5, 1 - (place - 1) % 3 * 0.5);
  return true;
}

}  // namespace

void ZolExtAnnotManipAgent::AddScaleManipulators()
{
  const ZolIDrwTextProperties_var text = _currentAnnComponent;
  int wrappingMode = 0;
  // The mode itself is not used here: a text qualifies by being able to answer at all.
  if (!text || FAILED(text->IsWrapped(wrappingMode))) return;
  typedef ZolExtAnnotManipAgent Agent;
  // Corners and sides depend on separate permissions. Going through the corners first also puts
  // them first in the list, and Scale_BeginDragCB derives the grabbed index from that order.
  for (const bool isCorner : {true, false}) {
    if (!IsOffered(isCorner ? "ResizeAnnot" : "TranslationAnnot")) continue;
    for (const Place& place : Places) {
      if ((place.y != 0.5) != isCorner) continue;
      const auto handle =
          CreateHandle(place.name, isCorner ? ZolQelHandleInfos::Scale : ZolQelHandleInfos::Stretch,
                       {{ZolQelHandle::BeginDrag(), &Agent::Scale_BeginDragCB},
                        {ZolQelHandle::Drag(), &Agent::Scale_DragCB},
                        {ZolQelHandle::EndDrag(), &Agent::Scale_EndDragCB}});
      if (handle) _handles[FrameHandle].push_back(handle);
    }
  }
  UpdateScaleManipulators();
}

void ZolExtAnnotManipAgent::UpdateScaleManipulators()
{
  if (_handles[FrameHandle].empty()) return;
  ZOL_ENSURE_HANDLER(_currentAnnComponent);
  const ZolAnnotationCorners corners(_currentAnnComponent);
  ZolQelHdlVisibilityLimitsBoxText limits(GetLengthOnSheet(corners.GetWidth()),
                                          GetLengthOnSheet(corners.GetHeight()));
  for (const auto& handle : _handles[FrameHandle]) {
    const Place& place = *FindPlace(handle->GetName());
    handle->SetPosition(GetAxis(corners, place), 0);
    handle->SetVisibilitySizeLimit(limits.GetHdlVisibilityLimits(place.anchor));
  }
}

// ---- drags: a rectangle follows the cursor, and the text takes its place at the end

void ZolExtAnnotManipAgent::Scale_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  const auto grabbed = std::find(_handles[FrameHandle].begin(), _handles[FrameHandle].end(),
                                 dynamic_cast<ZolQelHandle*>(sender));
  // A sender of another type casts to null, which AddScaleManipulators does not store, so it ends
  // here as well.
  ZOL_ENSURE_TRUE(grabbed != _handles[FrameHandle].end());
  // Indices of grabbed manipulators count from 1.
  SetGrabbedManipIndex(static_cast<int>(grabbed - _handles[FrameHandle].begin()) + 1);
  _isScaling = true;
  ShowScalingRectangle();
  InitializeManipulation(sender, args);
}

void ZolExtAnnotManipAgent::ShowScalingRectangle()
{
  // A rectangle left from before is taken out first, so the member and the editor do not come
  // apart. The new one starts from the corners the annotation has now.
  HideScalingRectangle();
  ZOL_ENSURE_HANDLER(_currentAnnComponent);
  const ZolAnnotationCorners corners(_currentAnnComponent);
  const int visuContext = _settingsLocation == ZolQelSettingsLayout         ? 2
                          : _settingsLocation == ZolQelSettings3DAnnotation ? 4
                                                                            : 1;
  _scalingRectangle = ZolTake(new ZolQelScalingRectangleModel(
      visuContext, _srPathToAnnotPlane, GetLocalTransfoForConversion(), corners.bottomLeft,
      corners.bottomRight, corners.topRight, corners.topLeft));
  _scalingRectangle->AddToISO(_editor);
}

void ZolExtAnnotManipAgent::BeginScalingAgain()
{
  // With this flag set again, Scale_EndDragCB leaves the text alone unless the flag has been
  // cleared by then.
  _isFirstEvent = true;
  ShowScalingRectangle();
  UpdateScaleManipulators();
}

void ZolExtAnnotManipAgent::ScalingRectUpdate(const ZolString& name, ZolMathPoint2D& point)
{
  const Place* const place = FindPlace(name);
  // The row holds a pointer to the member function that moves its corner or side, so no branching
  // by name is needed. An unknown name or a missing rectangle changes nothing.
  if (place && _scalingRectangle) (*_scalingRectangle.*place->move)(point);
}

void ZolExtAnnotManipAgent::Scale_EndDragCB(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (!_isFirstEvent) {
    // The model must be written while the rectangle still exists, since the new corners are read
    // from it. The handles follow afterwards because they are placed by the changed frame.
    ManipulateScaleModel();
    Update2DBoxManipulator();
    UpdateDblArwManipulator();
    UpdateScaleManipulators();
    UpdateLdrTailManipulators();
    UpdateLdrAnchorManipulators();
    UpdateManipulators();
  }
  _isScaling = false;
  HideScalingRectangle();
}

void ZolExtAnnotManipAgent::HideScalingRectangle()
{
  // The member is cleared before the removal, so a second call finds null and does nothing.
  if (const auto rectangle = std::exchange(_scalingRectangle, nullptr)) rectangle->RemoveFromISO();
}

/** At which width the text is wrapped, or would be to look as it does. */
static double GetPresentWidth(const ZolIDrwTextProperties_var& text)
{
  int mode = 0;
  double width = 0;
  text->IsWrapped(mode);
  text->GetWrappingWidth(width);
  if (mode) return width;
  // An unwrapped text is put into mode 2 with width 0 just long enough to read the width that
  // results, then set back. The copy in before is needed because width is captured by reference
  // and overwritten by the reading.
  ZolJournal::ChangeUnrecorded([&text, &width, before = width] {
    text->SetWrappingWidth(2, 0.0);
    text->GetWrappingWidth(width);
    text->SetWrappingWidth(0, before);
  });
  return width;
}

/** The same rectangle named like a frame: a side may have been dragged beyond the opposite one. */
static void SortLike(const ZolAnnotationCorners& frame, ZolAnnotationCorners& corners)
{
  // The sign of the scalar product shows whether a direction has turned round. If the frame is
  // (10, 0) wide and its left side was dragged 4 beyond the right one, the new width is (-4, 0),
  // the product is -40, and left and right change names.
  if (corners.GetWidth() * frame.GetWidth() < 0) {
    std::swap(corners.bottomLeft, corners.bottomRight);
    std::swap(corners.topLeft, corners.topRight);
  }
  if (corners.GetHeight() * frame.GetHeight() < 0) {
    std::swap(corners.bottomLeft, corners.topLeft);
    std::swap(corners.bottomRight, corners.topRight);
  }
}

void ZolExtAnnotManipAgent::ManipulateScaleModel()
{
  const ZolIDrwTextProperties_var text = _currentAnnComponent;
  ZOL_ENSURE_HANDLER(text);
  ZolDrwAnchorPoint code{};
  ZOL_ENSURE_TRUE(SUCCEEDED(text->GetAnchorPoint(code)));
  ZOL_ENSURE_PTR(_scalingRectangle);
  const ZolAnnotationCorners before(_currentAnnComponent);
  ZolAnnotationCorners after;
  _scalingRectangle->GetCorners(after.bottomLeft, after.bottomRight, after.topRight, after.topLeft);
  SortLike(before, after);

  int isInViewUnits = 0;
  text->GetScaleMode(isInViewUnits);
  const auto getWidth = [&](const ZolAnnotationCorners& corners) {
    return isInViewUnits ? corners.GetWidth().Norm() : GetLengthOnSheet(corners.GetWidth());
  };
  // The change of the frame is added to the wrapping width, as the two need not be equal. With a
  // wrapping width of 40 and a frame going from 44 to 54, the result is 50, provided
  // AdjustDeltaWrapping passes the 10 on unchanged.
  const double width = GetPresentWidth(text) + AdjustDeltaWrapping(getWidth(after) - getWidth(before));
  const double tolerance = ZolQozTolerances(_currentAnnComponent).GetTolerance(ZolQozTolerances::Length);
  if (width <= tolerance) return;  // no room for the text, which stays as it was
  text->SetWrappingWidth(1, width);

  ZolMathPoint2D from, to;
  // The text is shifted by as much as its anchor moved between the two frames. For a text hung at
  // the top middle, dragging the right side out by 10 moves the anchor by 5. A code that
  // FindAnchor refuses leaves the position alone.
  if (FindAnchor(before, code, from) && FindAnchor(after, code, to) && to.DistanceTo(from) > tolerance)
    _currentAnnComponent->Translate(to.GetX() - from.GetX(), to.GetY() - from.GetY());
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_currentAnnComponent);
}
