#pragma once
#include "ZolBaseUnknown.h"

class ZolMathLine2D;
class ZolMathPoint2D;
class ZolPathElement;
ZOL_FORWARD(ZolIDrwAnnotation, ZolIQelMoveLeaderExtremity);

/** Moves the extremity of a foreshortened dimension line. */
class ZolIQelMoveLeaderExtremity : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelMoveLeaderExtremity);

public:
  /** Binds the line to its annotation; to be called first. */
  virtual HRESULT SetAnnotation(const ZolIDrwAnnotation_var& annotation) = 0;
  virtual HRESULT SetExtremityPoint(const ZolMathPoint2D& point) = 0;
  virtual HRESULT GetExtremityPoint(ZolMathPoint2D& point) = 0;
  /** Snaps the point on the straight element under the cursor, which may be null, and attaches it there. */
  virtual HRESULT MoveExtremity(ZolPathElement* underCursor, ZolMathPoint2D& point) = 0;
  virtual HRESULT IsOnReference(ZolPathElement* path) = 0;
  virtual HRESULT IsExtremityLinked() = 0;
  virtual HRESULT IsolateExtremity(unsigned char withUndo) = 0;
  virtual HRESULT GetReferenceLine(ZolPathElement* path, const ZolMathPoint2D& point,
                                   ZolMathLine2D& line) = 0;
};
