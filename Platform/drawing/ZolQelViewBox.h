#pragma once
#include "ZolFeatureObject.h"
#include "ZolIQeiViewBox.h"
#include "ZolMath3D.h"
#include "ZolPolyhedron.h"

/** What a view box is made of. */
struct ZolViewBoxValues {
  ZolMath3x3Matrix axis;
  ZolMathPoint position;
  double lengths[3] = {100, 100, 100};
  ZolViewBoxAxisMode mode = ZolViewBoxCenter;
  ZolDrwViewType front = ZolDrwFrontView, above = ZolDrwTopView;
};
class ZolDbiViewBoxParam : public ZolBaseUnknown, public ZolViewBoxValues {
  ZOL_CLASS(ZolDbiViewBoxParam);
};

/** The box that a command shows while the user chooses views. It is no part of the model. */
class ZolQelViewBox : public ZolFeatureObject {
  ZOL_CLASS(ZolQelViewBox);

public:
  /** The transformation leads from the box's coordinates to those in which it is shown. */
  ZolQelViewBox(const ZolVar<ZolDbiViewBoxParam>& parameters, const ZolMathTransformation& transformation);

  /** "ViewBox.Length", 100 without it, and "ViewBox.AxisMode". */
  HRESULT SetViewBoxFromStandard(const ZolBaseUnknown_var& object);
  HRESULT SetViewBoxAxis(const ZolMath3x3Matrix& axis) { return _values->axis = axis, S_OK; }
  HRESULT GetViewBoxAxis(ZolMath3x3Matrix& axis) { return axis = _values->axis, S_OK; }
  HRESULT SetViewBoxAxisPos(const ZolMathPoint& position) { return _values->position = position, S_OK; }
  HRESULT GetViewBoxAxisPos(ZolMathPoint& position) { return position = _values->position, S_OK; }
  HRESULT SetViewBoxDim(ZolViewBoxDim which, double length);
  HRESULT GetViewBoxDim(ZolViewBoxDim which, double& length);
  HRESULT SetViewBoxMode(ZolViewBoxAxisMode mode) { return _values->mode = mode, S_OK; }
  HRESULT GetViewBoxMode(ZolViewBoxAxisMode& mode) { return mode = _values->mode, S_OK; }
  HRESULT GetViewBoxRefViews(ZolDrwViewType& front, ZolDrwViewType& above);

  /** Brings a side to the front. The box stays where it is. */
  void Turn(ZolDrwViewEnum::ZolDrwViewSide side);
  /** As it is seen. */
  ZolPolyhedron GetBody() const;

private:
  ZolMathVector GetExtents() const;
  ZolMathVector GetWayToCenter() const;

  ZolVar<ZolDbiViewBoxParam> _values;
  ZolMathTransformation _transformation;
};
