#pragma once
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolList.h"

/** Draws what an agent shows while a table is created: lines that fade away. The host binds the derived classes to their
 * agents. */
class ZolQelTableVisualizationAdapter : public ZolExtIVisu {
public:
  ZolRep* BuildRep() override;

protected:
  ZolQelTableVisualizationAdapter() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}

private:
  /** Two points a line, on the sheet. */
  virtual HRESULT GetLineData(ZolListValZolMathPoint2D& first, ZolListValZolMathPoint2D& second) = 0;
};

/** For ZolQelTableOrientationAgent: the first cells. */
class ZolTableOrientationAgentVisuAdapter : public ZolQelTableVisualizationAdapter {
  HRESULT GetLineData(ZolListValZolMathPoint2D& first, ZolListValZolMathPoint2D& second) override;
};

/** For ZolQelTablePrevisualizationAgent: the next column and the next row. */
class ZolTablePrevisualizationAgentVisuAdapter : public ZolQelTableVisualizationAdapter {
  HRESULT GetLineData(ZolListValZolMathPoint2D& first, ZolListValZolMathPoint2D& second) override;
};
