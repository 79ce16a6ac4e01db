#pragma once
#include "ZolMath2D.h"
#include "ZolQelPathElementAgent.h"

ZOL_FORWARD(ZolIView);

/**
 * Takes a point at which the measured part of a curve begins or ends: one of the drawing, or the nearest place on the curve.
 * The curve is the first support of the command that made the agent.
 */
class ZolDimPartialCurveAgentExt : public ZolQelPathElementAgent {
  ZOL_CLASS(ZolDimPartialCurveAgentExt);

public:
  /** A locked agent, as each is at first, takes nothing. */
  void LockAgent(bool isLocked);
  void SetTrueDimMode(bool isOn) { _isTrueDimension = isOn; }
  bool IsOnTrueDimMode() const { return _isTrueDimension; }
  /** The last event picked a point of the drawing, which is then the agent's value. */
  bool IsOnPoint() const { return _isOnPoint; }
  bool HasPoint() const { return _path && _hasPoint; }
  /** The given point and its place on the curve, in the curve's view. */
  void GetPoint(ZolMathPoint2D& point, ZolMathPoint2D& projected) const;
  const ZolIView_var& GetView() const { return _view; }
  /** Of the curve; null before the first event. */
  ZolPathElement* GetPath() const { return _path; }

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;

protected:
  explicit ZolDimPartialCurveAgentExt(const ZolString& name);

  /** Whether a picked element is a point that can end the part; the point is in its view. */
  virtual HRESULT IsSelectionValid(ZolPathElement* path, bool& isValid, ZolMathPoint2D& point) = 0;
  virtual HRESULT RetrieveViewOfSelection(ZolPathElement* path, ZolIView_var& view) = 0;
  /** On the curve. */
  bool Project(const ZolMathPoint2D& point, ZolMathPoint2D& projected) const;

private:
  bool SetCurve();

  ZolMathPoint2D _point, _projected;
  ZolIView_var _view;
  ZolVar<ZolPathElement> _path;
  bool _isLocked = true, _hasPoint = false, _isOnPoint = false, _isTrueDimension = false;
};
