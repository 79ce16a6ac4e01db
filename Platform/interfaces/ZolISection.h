#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint;
class ZolMathVector;
ZOL_FORWARD(ZolISection);

/** The profile along which a section cuts. */
class ZolISection : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISection);

public:
  /** A new array of points in space, which the caller frees; the direction in which the section looks. */
  virtual HRESULT GetPoints(int& count, ZolMathPoint*& points, int& mode, ZolMathVector& direction,
                            bool flag) = 0;
};

template <class T>
struct TieZolISection : ZolTie<ZolISection, T> {
  using ZolTie<ZolISection, T>::ZolTie;
  HRESULT GetPoints(int& count, ZolMathPoint*& points, int& mode, ZolMathVector& direction,
                    bool flag) override
  {
    return this->Target()->GetPoints(count, points, mode, direction, flag);
  }
};
