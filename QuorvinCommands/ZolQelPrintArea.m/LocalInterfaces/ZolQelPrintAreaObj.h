#pragma once
#include "ZolMath2D.h"
#include "ZolQelModelForISO.h"
#include "ZolQelSettingsToolbox.h"

/** The rectangle that the user edits in place of the print area of a sheet; in coordinates of the sheet. */
class ZolQelPrintAreaObj : public ZolQelModelForISO {
  ZOL_CLASS(ZolQelPrintAreaObj);

public:
  explicit ZolQelPrintAreaObj(ZolQelSettingsLocation location);
  /** From any two opposite corners. Without a distance between them nothing changes. */
  HRESULT SetBox(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2);
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& topRight) const;
  Zol2DBagRep* BuildRep() override;

private:
  ZolMathPoint2D _bottomLeft, _topRight{10, 10};
  const ZolQelSettingsLocation _location;
};
