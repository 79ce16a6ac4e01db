#pragma once
#include "ZolCommand.h"
#include "ZolMath3D.h"
#include "ZolRep.h"
#include "ZolViewerEvents.h"

/**
 * Makes reps react to the mouse. What happens to them goes to its father: a handle, or any command that subscribed to
 * the notification classes.
 */
class ZolManipulator : public ZolCommand, private ZolRepUser {
  ZOL_CLASS(ZolManipulator);

public:
  // Class names of its notifications.
  static const char* GetZolPreactivate() { return ZolPreactivate::ClassName(); }
  static const char* GetZolMove() { return ZolMove::ClassName(); }
  static const char* GetZolEndPreactivate() { return ZolEndPreactivate::ClassName(); }
  static const char* GetZolActivate() { return ZolActivate::ClassName(); }
  static const char* GetZolEndActivate() { return ZolEndActivate::ClassName(); }
  static const char* GetZolBeginManipulate() { return ZolBeginManipulate::ClassName(); }
  static const char* GetZolManipulate() { return ZolManipulate::ClassName(); }
  static const char* GetZolEndManipulate() { return ZolEndManipulate::ClassName(); }
  static const char* GetZolEdit() { return ZolEdit::ClassName(); }
  static const char* GetZolEndEdit() { return ZolEndEdit::ClassName(); }
  static const char* GetZolContext() { return ZolContext::ClassName(); }
  static const char* GetZolEndContext() { return ZolEndContext::ClassName(); }

  /** Asks for a ZolSO with the paths of all model elements under the cursor: points first, then the topmost. */
  static constexpr const char* PickAllUnder = "PickAllUnder";

  ZolManipulator(ZolCommand* father, const ZolString& name, ZolRep* rep = nullptr);
  ~ZolManipulator() override;

  /** The reps that make it react; it keeps them by a reference. */
  void AddRepToManipulate(ZolRep* rep);
  void RemoveRepToManipulate(ZolRep* rep);

  void Destroy() { RequestDelayedDestruction(); }
  /** From now on its reps do not react any more. */
  void RequestDelayedDestruction() override;

  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

  // The viewer tells what the user does

  /** Whether a move with the button pressed is a drag for it. */
  virtual bool CanDrag() const { return false; }
  virtual void OnPress(ZolViewerEvent* event) { _isMoving = false; }
  /** The cursor has moved on: the position follows. Answers the step as a notification that wraps the event. The drag
   * starts from the position that the receivers of the press, and of the begin of the drag, have left. */
  virtual ZolVar<ZolNotification> OnDrag(ZolViewerEvent* event);
  void OnRelease() { _isMoving = false; }
  /** From the first step of a drag to its end. */
  bool IsMoving() const { return _isMoving; }
  /** For begin and end of a drag: the event wrapped with no step. */
  virtual ZolVar<ZolNotification> MakeRest(ZolViewerEvent* event) const;

protected:
  /** False for the first step. */
  bool Moves() { return std::exchange(_isMoving, true); }

private:
  void OnRepReplaced(ZolRep* old, ZolRep* by) override;
  ZolManipulator* AsManipulator() override { return this; }

  std::vector<ZolVar<ZolRep>> _reps;
  bool _isMoving = false;
};

/** A manipulator with a position in the plane: on the sheet, or in the overlay that shows its reps. */
class Zol2DManipulator : public ZolManipulator {
  ZOL_CLASS(Zol2DManipulator);

public:
  /** Numbers that callers pass. */
  enum ManipulationStyle : int { Fixed = 0, AlongDirection = 1, InPlane = 2, AboutPoint = 3 };

  Zol2DManipulator(ZolCommand* father, const ZolString& name, Zol2DRep* rep, ManipulationStyle style,
                   int = 0);

  const ZolMathAxis2D& GetPosition() const { return _position; }
  void SetPosition(const ZolMathAxis2D& position) { _position = position; }
  void SetTranslationDirection(const ZolMathDirection2D& direction) { _direction = direction; }
  const ZolMathDirection2D& GetTranslationDirection() const { return _direction; }
  void SetRotationPoint(const ZolMathPoint2D& point) { _centre = point; }
  const ZolMathPoint2D& GetRotationPoint() const { return _centre; }
  ManipulationStyle GetStyle() const { return _style; }
  /** Where the present drag started. */
  const ZolMathAxis2D& GetPressPosition() const { return _pressPosition; }

  bool CanDrag() const override { return _style != Fixed; }
  void OnPress(ZolViewerEvent* event) override;
  ZolVar<ZolNotification> OnDrag(ZolViewerEvent* event) override;
  ZolVar<ZolNotification> MakeRest(ZolViewerEvent* event) const override;

private:
  ZolMathTransformation2D GetTurn(const ZolMathPoint2D& from, const ZolMathPoint2D& to) const;

  ZolMathAxis2D _position;
  ZolMathDirection2D _direction;
  ZolMathPoint2D _centre;
  ManipulationStyle _style;
  ZolMathPoint2D _pressPoint;
  ZolMathAxis2D _pressPosition;
};

/** A manipulator with a position in space. Its reps are not picked: tests send its notifications themselves. */
class Zol3DManipulator : public ZolManipulator {
  ZOL_CLASS(Zol3DManipulator);

public:
  enum ManipulationStyle : int { Fixed = 0, AlongDirection = 1, InPlane = 2, AboutLine = 4 };

  Zol3DManipulator(ZolCommand* father, const ZolString& name, ZolRep* rep, ManipulationStyle style, int = 0);

  const ZolMathAxis& GetPosition() const { return _position; }
  void SetPosition(const ZolMathAxis& position) { _position = position; }
  void SetTranslationDirection(const ZolMathDirection& direction) { _direction = direction; }
  const ZolMathDirection& GetTranslationDirection() const { return _direction; }
  ManipulationStyle GetStyle() const { return _style; }

  bool CanDrag() const override { return _style != Fixed; }

private:
  ZolMathAxis _position;
  ZolMathDirection _direction;
  ManipulationStyle _style;
};
