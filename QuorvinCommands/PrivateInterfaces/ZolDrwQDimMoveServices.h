#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"
#include "ZolQelSnapToolbox.h"

class ZolCommand;
class ZolDrwCoordConverter;
class ZolNotification;
ZOL_FORWARD(ZolIDrwDimDimension);

/** Where the handles of a dimension belong, and along what they are turned. */
struct ZolDimHandlePositions {
  ZolMathPoint2D left, right;  // beside the value
  ZolMathPoint2D textEdgeMiddle, lineMiddle;
  ZolMathPoint2D secondaryPoint;  // where the second part of the line begins, or the leader meets the value
  ZolMathVector2D step{0, 1};     // along the text, as long as handles stay away
  ZolMathVector2D normal{0, 1}, textDirection{1, 0}, lineDirection{1, 1};
};

/** What follows the cursor when a dimension is dragged as a whole. */
struct ZolDimMovedParts {
  bool line = false, value = false, part2d = false, leader = false;
};

/**
 * How a dimension is dragged, while it is made and afterwards. Points are in the view where nothing else is said. A dimension
 * without lines is a failed check, and E_UNEXPECTED.
 */
class ZolDrwQDimMoveServices {
public:
  // S_OK when the drag snaps, S_FALSE when not, E_FAIL for a dimension that never does. Shift, held in the event or without one
  // by the flag, inverts the setting.
  static HRESULT MustSnapDimOnGrid(int setting, const ZolIDrwDimDimension_var& dimension, ZolCommand* command,
                                   ZolNotification* event, int shift = 0);
  static HRESULT MustAutoSnapRotation(int setting, const ZolIDrwDimDimension_var& dimension,
                                      ZolCommand* command, ZolNotification* event, int shift = 0);
  static HRESULT MustSnapBetweenSymbols(int setting, const ZolIDrwDimDimension_var& dimension,
                                        ZolCommand* command, ZolNotification* event, int shift = 0);
  static HRESULT SnapDimensionOnGrid(ZolQelSnapToolbox::SnapSetting setting,
                                     const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& point);

  /** Measures horizontally above and below the measured points, vertically beside them, and along them elsewhere. S_OK when
   * the mode has changed, else S_FALSE. */
  static HRESULT ComputeAutoMeasuringMode(const ZolIDrwDimDimension_var& dimension,
                                          const ZolMathPoint2D& cursor, int& mode);
  static HRESULT GetCumulatedTextReference(const ZolBaseUnknown_var& element, ZolDimMovedParts& moved);
  /** On the sheet. */
  static HRESULT ComputeHandlePositions(const ZolIDrwDimDimension_var& dimension,
                                        const ZolDrwCoordConverter& converter, double size,
                                        ZolDimHandlePositions& positions);

  /** Along the first part of a bent line. */
  static HRESULT MoveValue(const ZolIDrwDimDimension_var& dimension, const ZolMathPoint2D& cursor);
  /** Puts the value where it stands by itself; S_FALSE when it is there. */
  static HRESULT RefreshDimension(const ZolIDrwDimDimension_var& dimension);
  /** S_OK when the value is so near to where it stands by itself that it snaps there, else S_FALSE. `half` makes it snap from
   * half the length of the line, otherwise from a tenth. */
  static HRESULT SnapValuePosition(const ZolIDrwDimDimension_var& dimension, unsigned char half);
  /** Turns the leader towards the cursor by whole steps, in degrees. */
  static HRESULT ComputeLeaderAngle(const ZolIDrwDimDimension_var& dimension, const ZolMathPoint2D& cursor,
                                    double step);

  // Sectors of angles are 0 to 3, and their complements 4 to 7

  /** Measures the sector under the cursor; S_FALSE when it does already, or the angle is too wide to leave. */
  static HRESULT UpdateAngleSectorOnMove(const ZolIDrwDimDimension_var& dimension,
                                         const ZolMathPoint2D& cursor);
  static HRESULT SwitchToNextSector(const ZolIDrwDimDimension_var& dimension);
  static HRESULT SwitchToComplementarySector(const ZolIDrwDimDimension_var& dimension);
  /** E_FAIL, and the same number, for no sector. */
  static HRESULT GetComplementarySector(int sector, int& complement);
};
