#pragma once
#include "ZolMath2D.h"
#include "ZolRep.h"

/** The rep of a text, which tells how large its content is. */
class ZolDrwCpxText2DBagRep : public Zol2DBagRep {
  ZOL_CLASS(ZolDrwCpxText2DBagRep);

public:
  explicit ZolDrwCpxText2DBagRep(const ZolMathVector2D& contentSize) : _contentSize(contentSize) {}
  /** Without the frame, in millimetres of the sheet from the lower left corner. */
  void GetContentBoundingRect(double& xmin, double& xmax, double& ymin, double& ymax) const
  {
    xmin = ymin = 0;
    _contentSize.Get(xmax, ymax);
  }

private:
  ZolMathVector2D _contentSize;
};
