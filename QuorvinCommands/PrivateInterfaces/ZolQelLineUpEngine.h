#pragma once
#include <vector>

#include "ZolIDrwDimDimension.h"
#include "ZolIView.h"
#include "ZolMath2D.h"

/** Where the line of a dimension stands, and in which directions others can be put beside it. */
struct ZolDimLinePoints {
  struct End {
    ZolMathPoint2D place;
    ZolMathVector2D away;       // from the measured geometry, across the line
    ZolMathVector2D extension;  // along the extension line; null when it has no length
  } ends[2];
  ZolMathPoint2D middle;
  ZolMathVector2D middleAway;
  ZolMathPoint2D center;  // of an angle, arc or circle

  template <class Convert>
  void Apply(Convert convert)
  {
    for (End& end : ends) convert(end.place), convert(end.away), convert(end.extension);
    convert(middle), convert(middleAway), convert(center);
  }
  /** That of the two ends and the middle which is nearest, and the direction away from there. */
  std::pair<ZolMathPoint2D, ZolMathVector2D> GetNearest(const ZolMathPoint2D& point) const;
};

/**
 * Lines dimensions up from a reference point. Those that belong together, because they share an extension line, lie one within
 * the other or have one centre, are put at even distances; each other one goes to the reference alone. Offsets are those of the
 * sheet, angles are degrees.
 */
class ZolQelLineUpEngine {
public:
  enum Style : unsigned {
    LeavesLoneOnes = 1,
    LeavesFirstOnes = 2,  // of each stack
    OnlySpaces = LeavesLoneOnes | LeavesFirstOnes,
    // Those that belong together become a system
    StacksInSystems = 4,
    CumulatesInSystems = 8,  // dimensions that are cumulated
    AddsFunnels = 16         // to these
  };
  static unsigned GetStyleOfSystems(bool stacks, bool cumulates, bool addsFunnels)
  {
    return StacksInSystems * stacks | CumulatesInSystems * cumulates | AddsFunnels * addsFunnels;
  }
  explicit ZolQelLineUpEngine(unsigned style = 0) : _style(style) {}

  /** False when there is nothing to append. */
  bool AppendDimToAlign(const std::vector<ZolIDrwDimDimension_var>& dimensions);
  bool AppendDimToAlign(const ZolIDrwDimDimension_var& dimension);
  void RemoveAllDimToAlign() { _dimensions.clear(); }
  int GetNbDimToAlign() const { return static_cast<int>(_dimensions.size()); }
  /** Counted from 1. */
  ZolIDrwDimDimension_var GetDimToAlign(int index) const;

  HRESULT SetReference(const ZolIView_var& view, const ZolMathPoint2D& point);
  const ZolMathPoint2D& GetReference() const { return _reference; }
  void SetStyle(unsigned style) { _style = style; }
  unsigned GetStyle() const { return _style; }
  // From the reference to the first ones, and from each to the next. Lines turn about the centres of radii by the angles.
  void SetBaseOffsetLength(double length) { _baseLength = length; }
  void SetBaseOffsetAngle(double angle) { _baseAngle = angle; }
  void SetOffsetLength(double length) { _offsetLength = length; }
  void SetOffsetAngle(double angle) { _offsetAngle = angle; }

  /** False without dimensions. */
  bool AlignDim();

  /** In the coordinates of the dimension's view. False when it has no lines. */
  static bool GetDimLinePoints(const ZolIDrwDimDimension_var& dimension, ZolDimLinePoints& points);
  // In place. False, and no change, between two sheets.
  static bool ConvertFromViewToView(const ZolIView_var& from, const ZolIView_var& to, ZolMathPoint2D& point);
  static bool ConvertFromViewToView(const ZolIView_var& from, const ZolIView_var& to,
                                    ZolMathVector2D& vector);
  /** By which lengths of the sheet are divided for use in the view. */
  static double GetAnnotationScale(const ZolIView_var& view);

private:
  enum Kind : int { Length = 0, Angle = 1, Radius = 2 };
  enum Guide : int { ByMiddle = 0, ByFirstEnd = 1, BySecondEnd = 2 };
  /** A dimension with its points in the reference view. */
  struct Item {
    ZolIDrwDimDimension_var dimension;
    ZolIView_var view;
    ZolDimLinePoints points;
  };
  struct Member {
    const Item* item;
    double value;  // by which the stack is ordered
  };
  struct Stack {
    Guide guide;
    std::vector<Member> members;
  };

  bool Read(const ZolIDrwDimDimension_var& dimension, Item& item) const;
  void AlignKind(Kind kind, std::vector<Item> items);
  static std::vector<Stack> FindLengthStacks(const Item& seed, const std::vector<Item>& items);
  static std::vector<Stack> FindAngleStacks(const Item& seed, const std::vector<Item>& items);
  static std::vector<Stack> FindRadiusStacks(const Item& seed, const std::vector<Item>& items);
  /** By their values. Those that differ by a rounding error keep their order. */
  static void Sort(std::vector<Member>& members);
  void AlignStack(Kind kind, Stack& stack);
  /** `taken`: by the systems of other stacks. */
  void MakeSystems(const Stack& stack, std::vector<const Item*>& taken) const;
  static ZolMathVector2D GetAway(const Item& item, Guide guide);
  /** `away` is the direction of the offset; null for that of the dimension itself. */
  void Align(Kind kind, const Item& item, const ZolMathPoint2D& reference, int step, double baseLength,
             double baseAngle, const ZolMathVector2D& away) const;
  void MoveDimLine(const Item& item, const ZolMathPoint2D& to) const;

  unsigned _style;
  std::vector<ZolIDrwDimDimension_var> _dimensions;
  ZolIView_var _view;
  ZolMathPoint2D _reference;
  double _baseLength = 0, _baseAngle = 0, _offsetLength = 10, _offsetAngle = 15;
};
