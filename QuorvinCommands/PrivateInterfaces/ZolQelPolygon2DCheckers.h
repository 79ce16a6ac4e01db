#pragma once
#include "ZolIQelPolygon2DChecker.h"

/** Base of checkers that want simple polygons: no two edges meet, and none folds back onto its neighbour. */
class ZolQelPolygon2DCheckerAdapt : public ZolIQelPolygon2DChecker {
protected:
  /** Of lengths. */
  explicit ZolQelPolygon2DCheckerAdapt(double tolerance) : _tolerance(tolerance) {}
  bool IsSimplePolygon(const ZolListValZolMathPoint2D& vertices) const;

private:
  const double _tolerance;
};

/** Accepts simple polygons. */
class ZolQelPolygon2DCheckerSimple : public ZolQelPolygon2DCheckerAdapt {
  ZOL_CLASS(ZolQelPolygon2DCheckerSimple);

public:
  ZolQelPolygon2DCheckerSimple(unsigned char strict, double tolerance)
      : ZolQelPolygon2DCheckerAdapt(tolerance), _strict(strict)
  {}
  unsigned char IsStrict() override { return _strict; }
  HRESULT Check(const ZolListValZolMathPoint2D& vertices) override
  {
    return IsSimplePolygon(vertices) ? S_OK : S_FALSE;
  }

private:
  const unsigned char _strict;
};
