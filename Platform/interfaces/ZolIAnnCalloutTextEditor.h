#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIAnnCalloutTextEditor);

/** A letter of a callout, in view coordinates. */
class ZolIAnnCalloutTextEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnCalloutTextEditor);

public:
  virtual HRESULT GetPosition(ZolMathPoint2D& position) = 0;
  virtual HRESULT SetPosition(const ZolMathPoint2D& position) = 0;
  virtual HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topLeft,
                             ZolMathPoint2D& topRight) = 0;
  /** Whether the user places it. */
  virtual unsigned char IsMovable() = 0;
};

template <class T>
struct TieZolIAnnCalloutTextEditor : ZolTie<ZolIAnnCalloutTextEditor, T> {
  using ZolTie<ZolIAnnCalloutTextEditor, T>::ZolTie;
  HRESULT GetPosition(ZolMathPoint2D& position) override { return this->Target()->GetPosition(position); }
  HRESULT SetPosition(const ZolMathPoint2D& position) override
  {
    return this->Target()->SetPosition(position);
  }
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topLeft,
                     ZolMathPoint2D& topRight) override
  {
    return this->Target()->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  }
  unsigned char IsMovable() override { return this->Target()->IsMovable(); }
};
