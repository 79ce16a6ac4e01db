#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwCenterLine);

/** Center lines and threads, in view coordinates. */
class ZolIDrwCenterLine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwCenterLine);

public:
  /**
   * A new array, which the caller frees: the centre, the four branch ends counterclockwise from the branch direction
   * and, when there is one apart from the centre, the reference point.
   */
  virtual HRESULT GetPoints(ZolMathPoint2D*& points, int& count) = 0;
  /** One a branch: its length is the base length and its extension. */
  virtual HRESULT GetExtensions(ZolListOfDouble& extensions) = 0;
  virtual HRESULT SetExtensions(const ZolListOfDouble& extensions) = 0;
  /** Ends and directions of the four branches, by coordinate, and the start and end parameters. */
  virtual HRESULT GetGeometry(ZolListOfDouble& endX, ZolListOfDouble& endY, ZolListOfDouble& directionX,
                              ZolListOfDouble& directionY, ZolListOfDouble& starts,
                              ZolListOfDouble& ends) = 0;
  /** Empty when it is not associative. */
  virtual HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements) = 0;
};

template <class T>
struct TieZolIDrwCenterLine : ZolTie<ZolIDrwCenterLine, T> {
  using ZolTie<ZolIDrwCenterLine, T>::ZolTie;
  HRESULT GetPoints(ZolMathPoint2D*& points, int& count) override
  {
    return this->Target()->GetPoints(points, count);
  }
  HRESULT GetExtensions(ZolListOfDouble& extensions) override
  {
    return this->Target()->GetExtensions(extensions);
  }
  HRESULT SetExtensions(const ZolListOfDouble& extensions) override
  {
    return this->Target()->SetExtensions(extensions);
  }
  HRESULT GetGeometry(ZolListOfDouble& endX, ZolListOfDouble& endY, ZolListOfDouble& directionX,
                      ZolListOfDouble& directionY, ZolListOfDouble& starts, ZolListOfDouble& ends) override
  {
    return this->Target()->GetGeometry(endX, endY, directionX, directionY, starts, ends);
  }
  HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements) override
  {
    return this->Target()->GetLinkedElements(elements);
  }
};
