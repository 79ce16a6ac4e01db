#pragma once
#include "ZolBaseUnknown.h"
#include "ZolDrwViewEnum.h"

class ZolMath3x3Matrix;
class ZolMathPoint;
ZOL_FORWARD(ZolIQeiViewBox);

/** The extent of a box between two opposite views. */
enum ZolViewBoxDim : int { ZolViewBoxFrontRear = 0, ZolViewBoxRightLeft = 1, ZolViewBoxTopBottom = 2 };

/** What the position of a box is: its center, or the lower left corner of the side in front. */
enum ZolViewBoxAxisMode : int { ZolViewBoxCenter = 0, ZolViewBoxFace = 1 };

/** A box around a model, whose sides are its principal views. One is in front, another one above it. */
class ZolIQeiViewBox : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQeiViewBox);

public:
  virtual HRESULT SetViewBoxFromStandard(const ZolBaseUnknown_var& object) = 0;
  /** Of the view in front: to the right, upwards, to the viewer. */
  virtual HRESULT SetViewBoxAxis(const ZolMath3x3Matrix& axis) = 0;
  virtual HRESULT GetViewBoxAxis(ZolMath3x3Matrix& axis) = 0;
  virtual HRESULT SetViewBoxAxisPos(const ZolMathPoint& position) = 0;
  virtual HRESULT GetViewBoxAxisPos(ZolMathPoint& position) = 0;
  virtual HRESULT SetViewBoxDim(ZolViewBoxDim which, double length) = 0;
  virtual HRESULT GetViewBoxDim(ZolViewBoxDim which, double& length) = 0;
  virtual HRESULT SetViewBoxMode(ZolViewBoxAxisMode mode) = 0;
  virtual HRESULT GetViewBoxMode(ZolViewBoxAxisMode& mode) = 0;
  virtual HRESULT GetViewBoxRefViews(ZolDrwViewType& front, ZolDrwViewType& above) = 0;
};

template <class T>
struct TieZolIQeiViewBox : ZolTie<ZolIQeiViewBox, T> {
  using ZolTie<ZolIQeiViewBox, T>::ZolTie;
  HRESULT SetViewBoxFromStandard(const ZolBaseUnknown_var& object) override
  {
    return this->Target()->SetViewBoxFromStandard(object);
  }
  HRESULT SetViewBoxAxis(const ZolMath3x3Matrix& axis) override
  {
    return this->Target()->SetViewBoxAxis(axis);
  }
  HRESULT GetViewBoxAxis(ZolMath3x3Matrix& axis) override { return this->Target()->GetViewBoxAxis(axis); }
  HRESULT SetViewBoxAxisPos(const ZolMathPoint& p) override { return this->Target()->SetViewBoxAxisPos(p); }
  HRESULT GetViewBoxAxisPos(ZolMathPoint& p) override { return this->Target()->GetViewBoxAxisPos(p); }
  HRESULT SetViewBoxDim(ZolViewBoxDim which, double length) override
  {
    return this->Target()->SetViewBoxDim(which, length);
  }
  HRESULT GetViewBoxDim(ZolViewBoxDim which, double& length) override
  {
    return this->Target()->GetViewBoxDim(which, length);
  }
  HRESULT SetViewBoxMode(ZolViewBoxAxisMode mode) override { return this->Target()->SetViewBoxMode(mode); }
  HRESULT GetViewBoxMode(ZolViewBoxAxisMode& mode) override { return this->Target()->GetViewBoxMode(mode); }
  HRESULT GetViewBoxRefViews(ZolDrwViewType& front, ZolDrwViewType& above) override
  {
    return this->Target()->GetViewBoxRefViews(front, above);
  }
};
