#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDftViewPositioning, ZolIDftViewPositioningObserver);

/** Where a view lies on its sheet. A locked view refuses the setters with E_FAIL. */
class ZolIDftViewPositioning : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftViewPositioning);

public:
  virtual ZolMathPoint2D GetPosition() = 0;
  virtual HRESULT SetPosition(const ZolMathPoint2D& position) = 0;
  /** In radians. */
  virtual double GetAngle() = 0;
  virtual HRESULT SetAngle(double radians) = 0;
  /** Observers are not owned; one may leave while it is being told. */
  virtual HRESULT AddObserver(ZolIDftViewPositioningObserver* observer) = 0;
  virtual HRESULT RemoveObserver(ZolIDftViewPositioningObserver* observer) = 0;
};

template <class T>
struct TieZolIDftViewPositioning : ZolTie<ZolIDftViewPositioning, T> {
  using ZolTie<ZolIDftViewPositioning, T>::ZolTie;
  ZolMathPoint2D GetPosition() override { return this->Target()->GetPosition(); }
  HRESULT SetPosition(const ZolMathPoint2D& position) override
  {
    return this->Target()->SetPosition(position);
  }
  double GetAngle() override { return this->Target()->GetAngle(); }
  HRESULT SetAngle(double radians) override { return this->Target()->SetAngle(radians); }
  HRESULT AddObserver(ZolIDftViewPositioningObserver* observer) override
  {
    return this->Target()->AddObserver(observer);
  }
  HRESULT RemoveObserver(ZolIDftViewPositioningObserver* observer) override
  {
    return this->Target()->RemoveObserver(observer);
  }
};
