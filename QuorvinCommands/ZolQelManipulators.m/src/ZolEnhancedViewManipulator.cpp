/*
 * Draws a control near the upper right corner of a viewer's usable area: a plate with buttons and,
 * unless the style excludes it, a pin that turns around them. Positions here are pixels with y
 * counted from the bottom, while the viewer counts from the top, hence the subtractions from the
 * graphic height. Manipulators on the picture bags report presses and drags to callbacks, which
 * change the pictures and notify the father. When the usable area changes, manipulators and
 * pictures are torn down and built again.
 */
#include "ZolEnhancedViewManipulator.h"

#include "Zol2DPictureReps.h"
#include "Zol2DPrimitives.h"
#include "ZolEVMNotifs.h"
#include "ZolFiles.h"
#include "ZolManipulator.h"
#include "ZolQozTolerances.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolEVMLeftButtonActivateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMRightButtonActivateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMTopButtonActivateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMBottomButtonActivateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMCenterButtonActivateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMLeftRotateButtonActivateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMRightRotateButtonActivateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMPinManipulateNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolEVMLeftRightRotateAngleModified, Implementation, ZolNotification, "ZolNull");

static constexpr double FullTurn = 2 * ZolPI;
static constexpr float HalfSize = 48;
static constexpr float PinDistance = HalfSize + 10;
static constexpr float RotateDrop = 12.472374f;  // 13.5 sin(3 pi / 8): the lower ends of the rotate arrows

// Row i of s_kinds describes _buttons[i], so an index found in one is used in the other.
struct ZolEnhancedViewManipulator::ButtonKind {
  const char* manipulator;
  const char* picture;
  float x, y;  // the pictures' bottom left corner, from the centre
  bool rotates;
  ZolNotification* (*makeNotification)();
};

// Gives the table a plain function pointer for each notification class; the result goes to Tell,
// which takes it over.
template <class Notification>
static ZolNotification* Make()
{
  return new Notification;
}

const ZolEnhancedViewManipulator::ButtonKind ZolEnhancedViewManipulator::s_kinds[ButtonCount] = {
    {"rightBtnManipulator", "Right", 19, -19, false, &Make<ZolEVMRightButtonActivateNotif>},
    {"leftBtnManipulator", "Left", -49, -19, false, &Make<ZolEVMLeftButtonActivateNotif>},
    {"bottomBtnManipulator", "Bottom", -19, -48, false, &Make<ZolEVMBottomButtonActivateNotif>},
    {"topBtnManipulator", "Top", -19, 18, false, &Make<ZolEVMTopButtonActivateNotif>},
    {"rightRotateBtnManipulator", "RightCircleArrow", 5, -5 - RotateDrop, true,
     &Make<ZolEVMRightRotateButtonActivateNotif>},
    {"leftRotateBtnManipulator", "LeftCircleArrow", -20.5f, -5 - RotateDrop, true,
     &Make<ZolEVMLeftRotateButtonActivateNotif>},
    {"centerBtnManipulator", "Center", -7, -6, false, &Make<ZolEVMCenterButtonActivateNotif>}};

// ---- life

ZolEnhancedViewManipulator::ZolEnhancedViewManipulator(ZolCommand* father, ZolViewer* viewer,
                                                       DVMManipulatorStyle style)
    : ZolCommand(father, ""),
      _viewer(viewer),
      _style(style),
      _rotateStep(ZolPI / 6),
      _incrementData(static_cast<float>(ZolPI / 6))
{
  if (!viewer || !viewer->GetCallbackManager()) {
    ZolSysLogAbend(viewer ? "AssertionFailed:_CallbackManager != NULL" : "AssertionFailed:_viewer != NULL");
    return;
  }
  // The pictures come first, because CreateInternalCallbacks attaches to the manipulators made
  // along with them.
  ConstructGraphicElements();
  CreateInternalCallbacks();
  typedef ZolEnhancedViewManipulator Self;
  _updateCallback = AddCallback(viewer, ZolViewer::VIEWER_UPDATE, &Self::ViewerIsUpdated);
  _areaCallback =
      AddCallback(viewer->GetVizViewer(), ZolVizViewer::VIEWER_USABLE_AREA_CHANGED, &Self::ViewerIsUpdated);
  viewer->Draw();
}

ZolEnhancedViewManipulator::~ZolEnhancedViewManipulator()
{
  End();
  DestroyManipulatorReps();
}

void ZolEnhancedViewManipulator::Destroy()
{
  End();
  RequestDelayedDestruction();
}

// Runs from Destroy and again from the destructor, so callback numbers are exchanged for 0 and
// manipulators for null as they are removed. The manipulators must be gone before
// DestroyManipulatorReps destroys their bags.
void ZolEnhancedViewManipulator::End()
{
  if (ZolViewer* const viewer = _viewer) {
    RemoveCallback(viewer, std::exchange(_updateCallback, 0));
    RemoveCallback(viewer->GetVizViewer(), std::exchange(_areaCallback, 0));
  }
  RemoveInternalCallbacks();
  CloseDialogs();
}

// ---- drawing

bool ZolEnhancedViewManipulator::ReadArea(Area& area) const
{
  ZOL_CHECK_PTR(_viewer, return false);
  ZolViewer* const viewer = _viewer;
  viewer->GetGraphicSize(area.graphicWidth, area.graphicHeight);
  viewer->GetVizViewer()->GetUsableArea(area.x, area.y, area.width, area.height);
  return true;
}

// The strongest channel decides: (0.2, 0.2, 0.6) counts as bright and gets the dark plate.
static bool IsBright(const ZolViewer& viewer)
{
  float r = 0, g = 0, b = 0;
  viewer.GetBackgroundColor(r, g, b);
  return std::max({r, g, b}) >= 0.5f;
}

void ZolEnhancedViewManipulator::ConstructGraphicElements()
{
  if (_root || !ReadArea(_area)) return;
  ZolViewer* const viewer = _viewer;
  // For a usable area at (0,0), 800 wide, in a graphic 600 high, the centre is (720,510).
  _centreX = _area.x + _area.width - 80;
  _centreY = _area.graphicHeight - _area.y - 90;
  _root = new Zol2DBagRep;
  const auto addBag = [this] {
    auto* const bag = new Zol2DBagRep;
    _root->AddChild(bag);
    return bag;
  };
  Zol2DBagRep* const mainPart = addBag();
  for (Button& button : _buttons) button.bag = addBag();
  _pin = addBag();

  const char* const plate =
      IsBright(*viewer) ? "I_QelViewManipMainPartDark.png" : "I_QelViewManipMainPartWhite.png";
  if (!CreatePixelRep(mainPart, plate, _centreX - 56, _centreY - 56)) return;
  for (int i = 0; i < ButtonCount; ++i) {
    const ButtonKind& kind = s_kinds[i];
    // The order has to agree with the values of Picture, which SetGraphicColorAttribute compares
    // with child numbers counted from 1.
    for (const char* state : {"On", "Over", "Off"}) {
      const ZolString name = ZolString("I_QelViewManip") + kind.picture + state + ".png";
      // A picture that can't be loaded ends the construction before the root is in the overlay and
      // before any manipulator exists.
      if (!CreatePixelRep(_buttons[i].bag, name, _centreX + kind.x, _centreY + kind.y)) return;
    }
    SetGraphicColorAttribute(_buttons[i], Off);
  }
  if (!UpdatePinDisplay()) return;
  viewer->GetOverlayViewpoint()->AddRep(_root);

  for (int i = 0; i < ButtonCount; ++i)
    _buttons[i].manipulator =
        new Zol2DManipulator(this, s_kinds[i].manipulator, _buttons[i].bag, Zol2DManipulator::Fixed, 0);
  _pinManipulator = new Zol2DManipulator(this, "rotatingPinManipulator", _pin, Zol2DManipulator::InPlane, 0);
}

void ZolEnhancedViewManipulator::DestroyManipulatorReps()
{
  if (!_root) return;
  if (ZolViewer* const viewer = _viewer) viewer->GetOverlayViewpoint()->RemoveRep(_root);
  std::exchange(_root, nullptr)->Destroy();
  // Both bags belonged to the destroyed tree; UpdatePinDisplay tests these pointers and must not
  // find the old ones.
  _pin = _pinContent = nullptr;
}

bool ZolEnhancedViewManipulator::CreatePixelRep(Zol2DBagRep* bag, const ZolString& imageName, float x,
                                                float y)
{
  const auto image = ZolTake(ZolPixelImage::CreateFromFile("PNG", ZolGetImagePathName(imageName), 1, 0));
  ZOL_CHECK_PTR(image, return false);
  auto* const picture = new Zol2DImagePixelRep({x, y}, image, 0, 0, 0, 0);
  picture->SetAlphaMode(2);
  bag->AddChild(picture);
  return true;
}

void ZolEnhancedViewManipulator::SetGraphicColorAttribute(const Button& button, Picture picture)
{
  // The picture to show gets mode 0 and the others 1: for picture 2 the modes are 1, 0, 1.
  for (int i = 1; i <= button.bag->GetChildCount(); ++i)
    button.bag->GetChild(i)->SetShowMode(i != picture, 0);
}

void ZolEnhancedViewManipulator::DrawRepIfNecessary(ZolRep* rep)
{
  ZolViewer* const viewer = _viewer;
  if (viewer) viewer->DrawRep(rep);
}

/** Degrees, without a fraction that is next to nothing. */
static ZolUnicodeString MakePinLabel(double angle)
{
  const auto degrees = static_cast<float>(angle * ZolRadianToDegree);
  const double exact = std::trunc(degrees * 1000) / 1000, whole = std::trunc(exact);
  const double fraction = exact - whole;
  ZolUnicodeString text;
  // Hides rounding noise around whole degrees: 29.95 and 30.05 both read 30, while 12.3456 reads
  // 12.345.
  text.BuildFromNum(fraction >= 0.9 ? whole + 1 : fraction <= 0.1 ? whole : exact);
  return text;
}

// At angle 0 the pin is 58 to the right of the centre, at a quarter turn 58 above it.
ZolMathPoint2Df ZolEnhancedViewManipulator::GetPinCentre() const
{
  return {_centreX + PinDistance * static_cast<float>(std::cos(_pinAngle)),
          _centreY + PinDistance * static_cast<float>(std::sin(_pinAngle))};
}

bool ZolEnhancedViewManipulator::UpdatePinDisplay()
{
  ZolViewer* const viewer = _viewer;
  ZOL_CHECK_PTR(viewer, return false);
  // Having no pin counts as success, because ConstructGraphicElements gives up on false.
  if (_style == DVMWithoutPin || !_pin) return true;
  if (_pinContent) _pinContent->Destroy();
  _pinContent = new Zol2DBagRep;
  _pin->AddChild(_pinContent);

  const ZolMathPoint2Df at = GetPinCentre();
  if (!CreatePixelRep(_pinContent, "I_QelViewManipPin.png", at.GetX() - 4, at.GetY() - 4)) return false;
  // Keeps the label on the side away from the centre: at angle 0 it is shifted by (10,10), at 225
  // degrees by (-10,-17).
  const ZolMathPoint2Df label(at.GetX() + (at.GetX() >= _centreX ? 10 : -10),
                              at.GetY() + (at.GetY() >= _centreY ? 10 : -17));
  const unsigned int color = IsBright(*viewer) ? 245 : 248;
  _pinContent->AddChild(new Zol2DCustomRep(new Zol2DGeometricTextGP(label, MakePinLabel(_pinAngle), 10, 1, 3,
                                                                    0, nullptr, 0, 0, -10000, 1, 0, 0, 0),
                                           ZolGraphicAttributeSet(color << 24 | 0x040400, 255)));
  viewer->Draw();
  return true;
}

// The manipulator is placed in model coordinates of the overlay, not in pixels, so its position is
// computed again at each viewer update, even when the area is the same. The conversion expects y
// counted from the top.
void ZolEnhancedViewManipulator::InitRotateManipulatorPosition()
{
  ZolViewer* const viewer = _viewer;
  ZOL_ENSURE_PTR(viewer);
  if (!_pinManipulator) return;
  const ZolMathPoint2Df at = GetPinCentre();
  ZolMathPoint2Df place;
  viewer->GetOverlayViewpoint()->ComputeModelFromPixel(at.GetX(), _area.graphicHeight - at.GetY(), place,
                                                       _area.graphicWidth, _area.graphicHeight,
                                                       viewer->GetMMInSupportUnit(), viewer->GetSupport());
  _pinManipulator->SetPosition(ZolMathAxis2D(ZolMathPoint2D(place)));
}

void ZolEnhancedViewManipulator::ViewerIsUpdated(const char*, void*, ZolNotification*, void*, int)
{
  Area area;
  if (!ReadArea(area)) return;
  // ConstructGraphicElements stores the new area before it draws, so an update caused by that
  // drawing finds no difference and doesn't rebuild again.
  if (area != _area) {
    RemoveInternalCallbacks();
    DestroyManipulatorReps();
    ConstructGraphicElements();
    CreateInternalCallbacks();
    static_cast<ZolViewer*>(_viewer)->Draw();
  }
  InitRotateManipulatorPosition();
}

// ---- the user presses buttons and drags the pin

void ZolEnhancedViewManipulator::CreateInternalCallbacks()
{
  typedef ZolEnhancedViewManipulator Self;
  for (int i = 0; i < ButtonCount; ++i) {
    ZolManipulator* const manipulator = _buttons[i].manipulator;
    // Null after a construction that broke off; the remaining manipulators, the pin's included,
    // are then missing too.
    if (!manipulator) return;
    for (const char* event : {ZolManipulator::GetZolMove(), ZolManipulator::GetZolActivate(),
                              ZolManipulator::GetZolEndPreactivate()})
      AddAnalyseNotificationCB(manipulator, event, &Self::ManipulatorButtonUsedCB);
    // The rotate buttons have a menu only when there is a pin.
    if (_style == DVMWithoutPin || !s_kinds[i].rotates) continue;
    // After its menu the button counts as left.
    for (const char* event : {ZolManipulator::GetZolContext(), ZolManipulator::GetZolEndContext()})
      AddAnalyseNotificationCB(manipulator, event, &Self::ManipulatorButtonUsedCB);
  }
  AddAnalyseNotificationCB(_pinManipulator, ZolManipulator::GetZolActivate(),
                           &Self::rotatingPinManipulatorActivate);
  AddAnalyseNotificationCB(_pinManipulator, ZolManipulator::GetZolManipulate(),
                           &Self::rotatingPinManipulatorManipulate);
  AddAnalyseNotificationCB(_pinManipulator, ZolManipulator::GetZolContext(),
                           &Self::rotatingPinManipulatorContext);
}

void ZolEnhancedViewManipulator::RemoveInternalCallbacks()
{
  const auto remove = [this](Zol2DManipulator*& manipulator) {
    if (!manipulator) return;
    RemoveAllAnalyseNotificationCB(manipulator);
    std::exchange(manipulator, nullptr)->Destroy();
  };
  for (Button& button : _buttons) remove(button.manipulator);
  remove(_pinManipulator);
}

// Takes over the notification, so callers pass a fresh one and don't release it.
void ZolEnhancedViewManipulator::Tell(ZolNotification* notification)
{
  SendNotification(GetFather(), ZolTake(notification));
}

void ZolEnhancedViewManipulator::ManipulatorButtonUsedCB(ZolCommand* sender, ZolNotification* notification,
                                                         void*)
{
  int i = 0;
  while (i < ButtonCount && _buttons[i].manipulator != sender) ++i;
  if (i == ButtonCount) return;
  const bool isPressed = notification->IsAKindOf(ZolManipulator::GetZolActivate());
  const bool isAsked = notification->IsAKindOf(ZolManipulator::GetZolContext());
  const bool isUnder = notification->IsAKindOf(ZolManipulator::GetZolMove());
  // A press or a menu request gives On and a move over the button Over; the end of either the
  // hovering or the menu gives Off.
  SetGraphicColorAttribute(_buttons[i], isPressed || isAsked ? On : isUnder ? Over : Off);
  DrawRepIfNecessary(_buttons[i].bag);
  if (isPressed) Tell(s_kinds[i].makeNotification());
  if (isAsked) DisplayContextualMenu(notification);
}

/** To the multiple of the increment that is there, or the next one below. */
static double Snap(double angle, double increment)
{
  // Without this test a value a hair under 60 degrees would fall a whole step. With an increment
  // of 30 it stays at 60, while 44 goes down to 30.
  const double nearest = std::round(angle / increment) * increment;
  const bool isThere = std::fabs(angle - nearest) < ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  return isThere ? nearest : std::floor(angle / increment) * increment;
}

/** Into one turn, whatever whole turns add up to. */
static double Wrap(double angle)
{
  // fmod keeps the sign: -30 degrees becomes 330, and 390 becomes 30. A value within 1e-9 of a
  // full turn becomes 0.
  const double rest = std::fmod(angle, FullTurn);
  const double positive = rest < 0 ? rest + FullTurn : rest;
  return FullTurn - positive < 1e-9 ? 0 : positive;
}

// Reads the dragged position back as pixels and turns it into an angle around the centre. With
// centre (720,510) and height 600, pixel (761,49) gives dx = dy = 41, so 45 degrees, which the
// initial increment of 30 snaps to 30.
void ZolEnhancedViewManipulator::rotatingPinManipulatorManipulate(ZolCommand*, ZolNotification*, void*)
{
  ZolViewer* const viewer = _viewer;
  ZOL_ENSURE_PTR(viewer);
  float x = 0, y = 0;
  viewer->GetOverlayViewpoint()->ComputePixelFromModel(
      ZolMathPoint2Df(_pinManipulator->GetPosition().GetOrigin()), x, y, _area.graphicWidth,
      _area.graphicHeight, viewer->GetMMInSupportUnit(), viewer->GetSupport());
  const double dx = x - _centreX, dy = _area.graphicHeight - y - _centreY;
  // Straight above or below the centre the angle is set directly; a drag exactly onto the centre
  // gives three quarters of a turn.
  const bool isUpright = std::fabs(dx) < 1e-6;
  const double angle = isUpright ? (dy > 0 ? ZolPI / 2 : 1.5 * ZolPI) : Wrap(std::atan2(dy, dx));
  SetPinAngle(_snaps ? Snap(angle, _incrementData) : angle, 1);
}

// ---- the pin's angle

void ZolEnhancedViewManipulator::TurnPin(double angle, double delta, int notify)
{
  // Angle, delta and picture are settled before the father is told. The delta isn't wrapped: 20
  // degrees on from 350 gives angle 10 and delta 20.
  _pinAngleDelta = delta;
  _pinAngle = Wrap(angle);
  UpdatePinDisplay();
  if (notify) Tell(new ZolEVMPinManipulateNotif);
}

void ZolEnhancedViewManipulator::SetPinAngle(double angle, int notify)
{
  // The delta is measured from the angle still held, so it must be computed before TurnPin
  // replaces it.
  TurnPin(angle, angle - _pinAngle, notify);
}

void ZolEnhancedViewManipulator::IncrementPinAngle(double step, int notify)
{
  if (step > 0) TurnPin(_pinAngle + step, step, notify);
}

void ZolEnhancedViewManipulator::DecrementPinAngle(double step, int notify)
{
  // A step of zero or less is ignored, as in IncrementPinAngle. 30 degrees down from 10 gives
  // angle 340 and delta -30.
  if (step > 0) TurnPin(_pinAngle - step, -step, notify);
}

// Tests a square of 96 by 96 pixels around the centre. The pin, 58 away, lies outside it at angle
// 0 but inside at 45 degrees, where it is 41 off in both directions.
int ZolEnhancedViewManipulator::IsPointAboveDrwViewManipulator() const
{
  ZolViewer* const viewer = _viewer;
  ZOL_CHECK_PTR(viewer, return 0);
  int x = 0, y = 0;
  viewer->GetMousePosition(x, y);
  return std::fabs(x - _centreX) <= HalfSize && std::fabs(_area.graphicHeight - y - _centreY) <= HalfSize;
}
