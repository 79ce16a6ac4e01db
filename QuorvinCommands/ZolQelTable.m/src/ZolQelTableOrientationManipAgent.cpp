/*
 * Shows arrows at the anchor corner of a table and turns the table over when one is pressed. The
 * type chosen in SetManipulatorType decides which arrows are created. UpdateHandles then derives
 * their place and direction from the table's present anchor and corners, so it has to run again
 * after the anchor changes. A press sets the opposite anchor, informs the observers, places the
 * arrows anew and finally notifies the father command.
 */
#include "ZolQelTableOrientationManipAgent.h"

#include "ZolAnnotationCorners.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwHandle.h"
#include "ZolFrmEditor.h"
#include "ZolHandleDrawing.h"
#include "ZolIDrwTable.h"
#include "ZolIQelLightTableModelObservable.h"
#include "ZolQelFlipHandleRep.h"
#include "ZolQelHandleObservable.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolQelTableOrientationManipAgent, Implementation, ZolManipulatorAgent, "0");

// The observable is built from _location, so _location must be declared before it in the class:
// members are initialised in the order of declaration, not of this list.
ZolQelTableOrientationManipAgent::ZolQelTableOrientationManipAgent(const ZolBaseUnknown_var& table,
                                                                   ZolPathElement* path)
    : ZolManipulatorAgent(table, ClassName()),
      _location(ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor())),
      _observable(ZolTake(new ZolQelHandleObservable(_location)))
{
  // The path is cloned next, so null is not acceptable. With its own clone the agent does not
  // follow later changes to the caller's path.
  ZOL_ENSURE_PTR(path);
  _path = ZolTake(path->Clone());
}

ZolQelTableOrientationManipAgent::~ZolQelTableOrientationManipAgent() { RemoveHandles(); }

// ---- the arrows

HRESULT ZolQelTableOrientationManipAgent::SetManipulatorType(int type)
{
  // The exchange stores the new type and yields the old one. If they are equal, the arrows are
  // kept and merely placed again.
  if (type == std::exchange(_type, type)) return UpdateHandles();
  RemoveHandles();
  return CreateHandles();
}

HRESULT ZolQelTableOrientationManipAgent::CreateHandles()
{
  typedef ZolQelTableOrientationManipAgent Self;
  const auto create = [this](const char* name) {
    ZolDrwHandle* const handle = ZolDrwHandle::CreateDrwHandle(
        this, name, _observable, 2, Zol2DManipulator::ManipulationStyle(0), ZolQelSettingsDrafting, nullptr);
    // Both arrows share one reaction, which tells them apart by the pointer it receives.
    React<Self>(handle, {.press = &Self::OnHandleActivate});
    AddManipulator(handle, 1);
    return handle;
  };
  if (_type == VerticalArrow || _type == BothArrows) _vertical = create("VerHandle");
  if (_type == HorizontalArrow || _type == BothArrows) _horizontal = create("HorHandle");
  return UpdateHandles();
}

void ZolQelTableOrientationManipAgent::RemoveHandles()
{
  for (ZolDrwHandle* const handle :
       {static_cast<ZolDrwHandle*>(_vertical), static_cast<ZolDrwHandle*>(_horizontal)})
    if (handle) DeleteManipulator(handle);
}

HRESULT ZolQelTableOrientationManipAgent::UpdateHandles()
{
  const ZolIDrwTable_var table = GetElement();
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_path && SUCCEEDED(table->GetAnchorPoint(&anchor)), return E_UNEXPECTED);
  int zooms = 0;
  double size = 0;
  ZolQelSettingsToolbox::ReadHandleZoom(_location, zooms);
  ZolQelSettingsToolbox::ReadHandleRefSize(_location, size);

  // Each lies outside the table, beside the edge of its name, and points to where a click turns the table.
  const bool isRight = anchor == ZolDrwAnchorTopRight || anchor == ZolDrwAnchorBottomRight;
  const bool isTop = anchor == ZolDrwAnchorTopLeft || anchor == ZolDrwAnchorTopRight;
  // The signs depend on the corner. For size 10 and a top left anchor, across is 10, along -10,
  // beside -5 and beyond 5. The horizontal arrow then sits at (10, 5) from the corner and points
  // up, the vertical one at (-5, -10) and points left.
  const float length = static_cast<float>(size), half = length / 2;
  const float across = isRight ? -length : length, along = isTop ? -length : length;
  const float beside = isRight ? half : -half, beyond = isTop ? half : -half;

  const ZolAnnotationCorners corners(table);
  const ZolQozCoordConverter converter(_path);
  // The corner on which the anchor lies; the offsets are counted from it.
  ZolMathPoint2D corner = corners.At(isRight, isTop);
  ZolMathVector2D width = corners.GetWidth(), height = corners.GetHeight();
  // A nonzero result means that there was no direction to normalise, as with a table of no width.
  // The plain axis takes its place, so that the handle still gets usable axes.
  if (width.Normalize()) width.Set(1, 0);
  if (height.Normalize()) height.Set(0, 1);
  converter.LeafToTop(corner);
  converter.LeafToTop(width);
  converter.LeafToTop(height);
  const auto place = [&](ZolDrwHandle* handle, const ZolMathVector2Df& offset,
                         const ZolMathVector2Df& direction) {
    // Depending on the type, one of the two arrows may not exist.
    if (!handle) return;
    // The offset and the direction are given when the representation is made, so a new one is set
    // at each update.
    handle->SetNewHandleRepresentation(new ZolQelFlipHandleRep({0, 0}, offset, direction, length,
                                                               ZolHandleAttributes(255, 0, 0), zooms != 0),
                                       1, 1);
    handle->SetPosition(ZolMathAxis2D(corner, width, height));
  };
  place(_horizontal, {across, beyond}, {0, beyond});
  place(_vertical, {beside, along}, {beside, 0});
  UpdateManipulators();
  return S_OK;
}

// ---- the user

static ZolDrwAnchorPoint TurnOver(ZolDrwAnchorPoint anchor, bool leftRight)
{
  // Changes one side and keeps the other: from top left, leftRight gives top right, otherwise
  // bottom left. Applying the same turn twice leads back to the start.
  switch (anchor) {
    case ZolDrwAnchorTopLeft: return leftRight ? ZolDrwAnchorTopRight : ZolDrwAnchorBottomLeft;
    case ZolDrwAnchorBottomLeft: return leftRight ? ZolDrwAnchorBottomRight : ZolDrwAnchorTopLeft;
    case ZolDrwAnchorTopRight: return leftRight ? ZolDrwAnchorTopLeft : ZolDrwAnchorBottomRight;
    case ZolDrwAnchorBottomRight: return leftRight ? ZolDrwAnchorBottomLeft : ZolDrwAnchorTopRight;
    default: ZolCheckFailed("", "Wrong Anchor point"); return ZolDrwAnchorTopLeft;
  }
}

// The vertical arrow stands beside the left or right edge, so it exchanges left and right; the
// other arrow exchanges top and bottom.
void ZolQelTableOrientationManipAgent::OnHandleActivate(ZolCommand* handle, ZolNotification*, void*)
{
  const ZolIDrwTable_var table = GetElement();
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  ZOL_ENSURE_TRUE(table && SUCCEEDED(table->GetAnchorPoint(&anchor)));
  const bool leftRight = handle == _vertical;
  ZOL_ENSURE_TRUE(SUCCEEDED(table->SetAnchorPoint(TurnOver(anchor, leftRight))));
  // The anchor is already set at this point, so the redraw and the observers meet the new state.
  ZolDfsVisuEventsToolbox::DispatchModify(table);
  if (const ZolIQelLightTableModelObservable_var observable = table) observable->NotifyAnchorPointChange();
  // Without a father there is nobody to notify, but the table has been turned all the same.
  if (FAILED(UpdateHandles()) || !GetFather()) return;
  auto* const change = static_cast<ZolQelTableOrientationManipChangeNotification*>(
      GetOwnNotification<ZolQelTableOrientationManipChangeNotification>());
  // 0 stands for a turn between left and right, 1 for one between top and bottom.
  change->flag = leftRight ? 0 : 1;
  SendNotification(GetFather(), change);
}
