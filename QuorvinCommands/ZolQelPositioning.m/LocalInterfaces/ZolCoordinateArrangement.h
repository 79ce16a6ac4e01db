#pragma once
#include <vector>

/** Arranges elements along one axis, by the coordinates at which they were collected: plain arithmetic. */
class ZolCoordinateArrangement {
public:
  enum Operation : int {
    Keep = 0,
    Set = 1,
    Move = 2,
    AlignLowest = 3,
    AlignHighest = 4,
    Center = 5,
    SpaceFromLowest = 6,
    Distribute = 7,
    SpaceFromHighest = 8
  };

  explicit ZolCoordinateArrangement(const std::vector<double>& collected);

  /** Where an element goes, counted from 0 in the order of collection. Elements at one coordinate keep that order. Only
   * Keep and Move look at where it is now. */
  double Place(std::size_t element, double present, int operation, double value) const;

private:
  double _lowest = 0, _highest = 0;
  std::vector<int> _ranks;  // from 0, the lowest first
};

/** The places of a text's box that stand on its position, as ZolDrwAnchorPoint. */
class ZolAnchorArrangement {
public:
  /** For a text that has no single anchor. */
  static int GetDefaultAnchor(int horizontal, int vertical);
  /** The same kind of anchor on the side on which texts are arranged. Distribution leaves it as it is. */
  static int TurnToSide(int anchor, int horizontal, int vertical);
};
