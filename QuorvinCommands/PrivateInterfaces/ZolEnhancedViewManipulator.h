#pragma once
#include "ZolCommand.h"
#include "ZolRep.h"
#include "ZolViewerEvents.h"

class Zol2DManipulator;
class ZolDlgDialog;

/** Numbers that callers pass. */
enum DVMManipulatorStyle : int { DVMWithPin = 0, DVMWithoutPin = 1 };

/**
 * A control in the top right corner of a 2D viewer, with which a command lets the user orient something: arrows, a
 * centre button, two rotate buttons and a pin that runs around them. It turns nothing itself, but tells its father of
 * every button and angle (ZolEVMNotifs.h). Places are pixels of the overlay, from the bottom left; angles are radians.
 */
class ZolEnhancedViewManipulator : public ZolCommand {
public:
  ZolEnhancedViewManipulator(ZolCommand* father, ZolViewer* viewer, DVMManipulatorStyle style);
  ~ZolEnhancedViewManipulator() override;
  /** It answers nobody from now on, and is gone when the turn ends. */
  void Destroy();

  /** By which the father turns for a rotate button. */
  double GetLeftRightRotateAngle() const { return _rotateStep; }
  void SetLeftRightRotateAngle(double angle) { _rotateStep = angle; }

  /** From 0 to 2 pi. */
  double GetPinAngle() const { return _pinAngle; }
  /** The last change, with its sign. */
  double GetPinAngleDelta() const { return _pinAngleDelta; }
  /** With `notify` the father hears of it. */
  void SetPinAngle(double angle, int notify);
  /** Only a step above 0 does anything. */
  void IncrementPinAngle(double step, int notify);
  void DecrementPinAngle(double step, int notify);

  /** 1 while the mouse is over the control. */
  int IsPointAboveDrwViewManipulator() const;

private:
  struct ButtonKind;
  struct Button {
    Zol2DBagRep* bag = nullptr;
    Zol2DManipulator* manipulator = nullptr;
  };
  /** What of the viewer decides where the control stands. */
  struct Area {
    float graphicWidth = 0, graphicHeight = 0, x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Area&) const = default;
  };
  enum Picture { On = 1, Over = 2, Off = 3 };  // the order of a button's pictures in its bag
  static constexpr int ButtonCount = 7;

  void End();

  // Drawing
  bool ReadArea(Area& area) const;
  void ConstructGraphicElements();
  /** False for a picture that there is not. */
  bool CreatePixelRep(Zol2DBagRep* bag, const ZolString& imageName, float x, float y);
  void DestroyManipulatorReps();
  void SetGraphicColorAttribute(const Button& button, Picture picture);
  void DrawRepIfNecessary(ZolRep* rep);
  ZolMathPoint2Df GetPinCentre() const;
  bool UpdatePinDisplay();
  void InitRotateManipulatorPosition();

  // Following the user and the viewer
  void CreateInternalCallbacks();
  void RemoveInternalCallbacks();
  void ManipulatorButtonUsedCB(ZolCommand* sender, ZolNotification* notification, void*);
  void rotatingPinManipulatorActivate(ZolCommand*, ZolNotification*, void*) {}
  void rotatingPinManipulatorManipulate(ZolCommand*, ZolNotification*, void*);
  void ViewerIsUpdated(const char*, void*, ZolNotification*, void*, int);
  void TurnPin(double angle, double delta, int notify);
  /** The father hears of it. */
  void Tell(ZolNotification* notification);

  // Menus and dialogs
  void rotatingPinManipulatorContext(ZolCommand*, ZolNotification* notification, void*);
  void DisplayContextualMenu(ZolNotification* notification);
  void MenuItemUsedCB(ZolCommand* item, ZolNotification*, void*);
  void OpenAngleDialog(ZolCommand*, ZolNotification*, void*);
  void PushOk(ZolCommand*, ZolNotification*, void*);
  void PushCancel(ZolCommand*, ZolNotification*, void*);
  void OpenAngleSettings();
  void AngleSettingsDlgOK(ZolCommand*, ZolNotification*, void*);
  void OpenIncrementSettings();
  void IncrementSettingsDlgOK(ZolCommand*, ZolNotification* notification, void*);
  void Close(ZolWeakPointer<ZolDlgDialog>& dialog);
  void CloseDialogs();

  static const ButtonKind s_kinds[ButtonCount];

  ZolWeakPointer<ZolViewer> _viewer;
  const DVMManipulatorStyle _style;
  int _updateCallback = 0, _areaCallback = 0;

  Area _area;
  float _centreX = 0, _centreY = 0;
  Zol2DBagRep* _root = nullptr;
  Zol2DBagRep* _pin = nullptr;
  Zol2DBagRep* _pinContent = nullptr;  // anew at every change of the angle
  Button _buttons[ButtonCount];
  Zol2DManipulator* _pinManipulator = nullptr;

  double _rotateStep, _pinAngle = 0, _pinAngleDelta = 0;
  float _incrementData;  // of a pin that snaps
  bool _snaps = true;

  // Null while they are closed.
  ZolWeakPointer<ZolDlgDialog> _stepDialog, _angleDialog, _incrementDialog;
};
