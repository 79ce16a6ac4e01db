#pragma once
#include "ZolMath3D.h"
#include "ZolQelPathElementAgent.h"

ZOL_FORWARD(ZolIView);

/**
 * Takes a point at which the measured part of a curve begins or ends: one of the drawing, or the nearest place on the curve.
 * The curve is the first support of the command that made the agent. Its value is the path of the curve.
 */
class ZolDimPartialCurveAgentExt : public ZolQelPathElementAgent {
  ZOL_CLASS(ZolDimPartialCurveAgentExt);

public:
  /** A locked agent, as each is at first, takes nothing and has no value. */
  void LockAgent(bool isLocked);
  void SetTrueDimMode(bool isOn) { _isTrueDimension = isOn; }
  bool IsOnTrueDimMode() const { return _isTrueDimension; }
  /** The last event picked a point of the drawing. */
  bool IsOnPoint() const { return _isOnPoint; }
  /** The given point and its place on the curve, in the curve's view. */
  void GetPoint(ZolMathPoint& point, ZolMathPoint& projected) const;
  const ZolIView_var& GetView() const { return _curveView; }
  /** Of the curve. The pointer must come in null. */
  HRESULT GetPath(ZolPathElement** path) const;

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;

protected:
  explicit ZolDimPartialCurveAgentExt(const ZolString& name);

  /** Whether a picked element is a point that can end the part; the point is in its view. */
  virtual HRESULT IsSelectionValid(ZolPathElement* path, bool& isValid, ZolMathPoint2D& point) = 0;
  virtual HRESULT RetrieveViewOfSelection(ZolPathElement* path, ZolIView_var& view) = 0;

private:
  void SetCurve();

  ZolMathPoint _point, _projected;
  ZolBaseUnknown_var _geometry;
  ZolIView_var _curveView, _activeView;
  ZolVar<ZolPathElement> _path;
  bool _isLocked = true, _isOnPoint = false, _isTrueDimension = false;
};
