#pragma once
#include "ZolExtIVisu.h"
#include "ZolList.h"

/** Draws a table under creation as a grid of lines. The host binds a derived class to the visualization that it shows. */
class ZolQelTableLightModelVisuAdapter : public ZolExtIVisu {
public:
  /** Appends the lines on the sheet, two points each. */
  HRESULT GetTableVisuData(ZolListValZolMathPoint2D& horizontal, ZolListValZolMathPoint2D& vertical) const;
  ZolRep* BuildRep() override;

protected:
  explicit ZolQelTableLightModelVisuAdapter(const GUID& served) : ZolExtIVisu(served) {}
};
