#pragma once
#include "ZolMath3D.h"
#include "ZolPathElementAgent.h"

/** Whether the cursor shows a crossing of two lines. */
enum ZolDimIntersectionType : int { ZolDimNoIntersection = 0, ZolDimLinesCross = 1 };

/** Takes the crossing of two lines. Derived agents find it. */
class ZolDimIntersectionAgentExt : public ZolIndicatePathElement {
  ZOL_CLASS(ZolDimIntersectionAgentExt);

public:
  explicit ZolDimIntersectionAgentExt(const ZolString& name);

  /** The points stay as they are without a crossing. */
  void GetIntersection(ZolDimIntersectionType& type, ZolMathPoint& first, ZolMathPoint& second) const;
  /** Of the two lines. The pointer must come in null; S_FALSE without a crossing. */
  HRESULT GetFirstPath(ZolPathElement** path) const;
  HRESULT GetSecondPath(ZolPathElement** path) const;
  /** A locked agent takes nothing. */
  void LockAgent(bool isLocked) { _isLocked = isLocked; }
  /** Only crossings in the view of the first one are taken. */
  void LockView(bool isLocked) { _isViewLocked = isLocked; }

protected:
  ZolMathPoint _first, _second;
  ZolVar<ZolPathElement> _firstPath, _secondPath;
  ZolDimIntersectionType _type = ZolDimNoIntersection;
  bool _isViewLocked = false, _isLocked = false;
};
