#pragma once
#include "ZolDrwAnchorPoint.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelTableModes.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;

/** Finds out to which side of its reference point a new table grows: to that where the cursor goes. It shows the first cells
 * that are possible. */
class ZolQelTableOrientationAgent : public ZolStateCommand {
  ZOL_CLASS(ZolQelTableOrientationAgent);
  ZOL_CATALOG(ZolQelTableOrientationAgent, ZolStateCommand);

public:
  explicit ZolQelTableOrientationAgent(const ZolString& name);
  ~ZolQelTableOrientationAgent() override;
  void BuildGraph() override;

  /** The view in whose coordinates the reference point is. */
  HRESULT SetContextPath(const ZolPathElement& path);
  HRESULT SetReferencePoint(const ZolMathPoint2D& point) { return _reference = point, S_OK; }
  HRESULT SetPreOrientation(TablePreOrientationMode mode) { return _preOrientation = mode, S_OK; }
  /** Of the first rows and columns; one at least. */
  HRESULT SetCellSize(const ZolRawColldouble& heights, const ZolRawColldouble& widths);
  /** 1: the sides are those of the view, else those of the sheet, turned by the angle of the style. */
  HRESULT SetOrientationReference(int reference) { return _orientationReference = reference, S_OK; }

  /** The anchor is the corner that stands on the point. */
  HRESULT GetTableData(ZolMathPoint2D& point, ZolDrwAnchorPoint& anchor, int& rows, int& columns,
                       ZolRawColldouble& heights, ZolRawColldouble& widths) const;
  /** The lines of the first cells on the sheet, two points each. */
  HRESULT GetTableDataForVisu(ZolListValZolMathPoint2D& first, ZolListValZolMathPoint2D& second) const;

private:
  unsigned char Condition_ValidMove(void*);
  unsigned char Action_UpdateData(void*);

  ZolPathElement _contextPath;
  ZolOwned<Zol2DPointIndication> _indication;
  ZolMathPoint2D _reference;
  ZolRawColldouble _heights, _widths;
  int _orientationReference = 0;
  TablePreOrientationMode _preOrientation = ZolTableAnywhere;
  TableOrientationMode _orientation = ZolTableUpLeft;
};
