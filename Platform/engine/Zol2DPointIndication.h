#pragma once
#include "ZolAcquisitionAgent.h"
#include "ZolPathElement.h"

/** A point and what the mouse did there. Point and keys stay readable after a re-arm, until the next event taken. */
class Zol2DPointIndication : public ZolAcquisitionAgent {
  ZOL_CLASS(Zol2DPointIndication);

public:
  /** With a path the point is in the coordinates of that view, without one on the sheet. */
  explicit Zol2DPointIndication(ZolPathElement* view = nullptr);
  void SetPath(ZolPathElement* view);

  /** The events that value it; they add up. A release counts after a drag and after a mere press. */
  enum Mode : int { Press = 1, MouseMove = 2, Drag = 4, Release = 8, DoubleClick = 16 };
  void SetMode(int mode) { _mode = mode; }
  int GetMode() const { return _mode; }
  void SetActivateMode() { SetMode(Press); }
  void SetMoveMode() { SetMode(MouseMove); }
  /** Only stored: it waits again in any case. */
  void SetRepeatMode(int on);

  float GetX() const { return static_cast<float>(_point.GetX()); }
  float GetY() const { return static_cast<float>(_point.GetY()); }

  // Which kind of event valued it

  using ZolAcquisitionAgent::Activate;
  unsigned char Activate() const { return _kind == Press; }
  unsigned char IsMove() const { return _kind == MouseMove; }
  unsigned char IsManipulate() const { return _kind == Drag; }
  unsigned char IsEndManipulate() const { return _kind == Release; }

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;

protected:
  Use GetUse(const ZolNotification* event) const override;

private:
  static int GetKind(const ZolNotification* event);

  ZolVar<ZolPathElement> _view;
  int _mode = Press;
  int _kind = 0;
  ZolMathPoint2D _point;
};
