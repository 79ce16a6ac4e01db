#pragma once
#include <algorithm>

#include "ZolMath2D.h"

/** A rectangle along the axes, given by any two opposite corners. */
struct ZolRectangle {
  ZolRectangle(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2)
      : low(std::min(p1.GetX(), p2.GetX()), std::min(p1.GetY(), p2.GetY())),
        high(std::max(p1.GetX(), p2.GetX()), std::max(p1.GetY(), p2.GetY()))
  {}
  /** Grows until it reaches the point. */
  void Add(const ZolMathPoint2D& point)
  {
    low = ZolRectangle(low, point).low;
    high = ZolRectangle(high, point).high;
  }
  /** The least one with all four corners, as the function has moved them. */
  template <class Move>
  ZolRectangle GetImage(const Move& move) const
  {
    ZolMathPoint2D corners[] = {low, high, {low.GetX(), high.GetY()}, {high.GetX(), low.GetY()}};
    for (ZolMathPoint2D& corner : corners) move(corner);
    ZolRectangle image(corners[0], corners[1]);
    image.Add(corners[2]);
    image.Add(corners[3]);
    return image;
  }
  double GetWidth() const { return high.GetX() - low.GetX(); }
  double GetHeight() const { return high.GetY() - low.GetY(); }

  ZolMathPoint2D low, high;
};
