#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDftReframeAreaDefinition);

/** The display area of a view: a rectangle in view coordinates, absent at first. */
class ZolIDftReframeAreaDefinition : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftReframeAreaDefinition);

public:
  /** S_FALSE without one. */
  virtual HRESULT GetArea(ZolMathPoint2D& corner, double& width, double& height) = 0;
  virtual HRESULT SetArea(const ZolMathPoint2D& corner, double width, double height) = 0;
  virtual HRESULT RemoveArea() = 0;
};

template <class T>
struct TieZolIDftReframeAreaDefinition : ZolTie<ZolIDftReframeAreaDefinition, T> {
  using ZolTie<ZolIDftReframeAreaDefinition, T>::ZolTie;
  HRESULT GetArea(ZolMathPoint2D& corner, double& width, double& height) override
  {
    return this->Target()->GetArea(corner, width, height);
  }
  HRESULT SetArea(const ZolMathPoint2D& corner, double width, double height) override
  {
    return this->Target()->SetArea(corner, width, height);
  }
  HRESULT RemoveArea() override { return this->Target()->RemoveArea(); }
};
