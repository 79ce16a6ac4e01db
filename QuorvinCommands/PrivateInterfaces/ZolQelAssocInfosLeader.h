#pragma once
#include <optional>

#include "ZolAssModes.h"
#include "ZolDuiAssocInfos.h"

/** Where the cursor wants a leader or an annotation with leaders, and what it is to keep to. Points and lines are those
 * of the view. */
class ZolAssocInfosOfMove : public ZolDuiAssocInfos {
public:
  const ZolMathPoint2D& GetPoint() const { return _point; }
  /** The keys held at the indication. */
  int GetModifier() const { return _modifier; }
  ZolAssProjectingMode GetAssProjectingMode() const { return _mode; }
  /** The element to relate to, with a reference for the caller, or null. */
  ZolBaseUnknown* GetAssociativeObject() const
  {
    if (_object) _object->AddRef();
    return _object;
  }
  // Lines on which it stays: new copies for the caller, or null.
  ZolMathLine2D* GetSnapLine1() const { return Copy(_lines[0]); }
  ZolMathLine2D* GetSnapLine2() const { return Copy(_lines[1]); }

protected:
  ZolAssocInfosOfMove(const ZolMathPoint2D& point, int modifier, ZolBaseUnknown* object,
                      ZolAssProjectingMode mode, const ZolMathLine2D* line1, const ZolMathLine2D* line2)
      : _point(point), _modifier(modifier), _object(object), _mode(mode)
  {
    if (line1) _lines[0] = *line1;
    if (line2) _lines[1] = *line2;
  }

private:
  static ZolMathLine2D* Copy(const std::optional<ZolMathLine2D>& line)
  {
    return line ? new ZolMathLine2D(*line) : nullptr;
  }

  ZolMathPoint2D _point;
  int _modifier;
  ZolBaseUnknown_var _object;
  ZolAssProjectingMode _mode;
  std::optional<ZolMathLine2D> _lines[2];
};

/** Asks the position manager to place one point of a leader. */
class ZolQelAssocInfosLeader : public ZolAssocInfosOfMove {
  ZOL_CLASS(ZolQelAssocInfosLeader);

public:
  ZolQelAssocInfosLeader(const ZolMathPoint2D& point, int modifier, int movablePoint, ZolBaseUnknown* object,
                         ZolAssProjectingMode mode, const ZolMathLine2D* line1, const ZolMathLine2D* line2)
      : ZolAssocInfosOfMove(point, modifier, object, mode, line1, line2), _movablePoint(movablePoint)
  {}
  /** 1 is the free end, 0 the start at the annotation. */
  int GetNumMovablePoint() const { return _movablePoint; }

private:
  int _movablePoint;
};

/** Asks the position manager to place an annotation that has leaders. */
class ZolQelAssocInfosAnnotWithLeaders : public ZolAssocInfosOfMove {
  ZOL_CLASS(ZolQelAssocInfosAnnotWithLeaders);

public:
  /** Each line is that of a leader, named by its number. */
  ZolQelAssocInfosAnnotWithLeaders(const ZolMathPoint2D& point, int modifier, ZolBaseUnknown* object,
                                   ZolAssProjectingMode mode, const ZolMathLine2D* line1,
                                   const ZolMathLine2D* line2, int leader1, int leader2)
      : ZolAssocInfosOfMove(point, modifier, object, mode, line1, line2), _leaders{leader1, leader2}
  {}
  int GetSnapLeaderNum1() const { return _leaders[0]; }
  int GetSnapLeaderNum2() const { return _leaders[1]; }

private:
  int _leaders[2];
};
