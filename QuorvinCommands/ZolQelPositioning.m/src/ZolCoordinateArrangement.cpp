/*
 * Computes where elements go along one axis, and on which side of its box a text then stands. The
 * constructor ranks the collected coordinates and keeps the lowest and the highest; targets are
 * then worked out from these, the present coordinate or the given value, depending on the
 * operation. The anchor functions hold no state and switch on the same operations, once for each
 * axis.
 */
#include "ZolCoordinateArrangement.h"

#include <algorithm>
#include <numeric>

#include "ZolDrwAnchorPoint.h"

typedef ZolCoordinateArrangement Arrangement;

// ---- coordinates

ZolCoordinateArrangement::ZolCoordinateArrangement(const std::vector<double>& collected)
    : _ranks(collected.size())
{
  // With nothing collected, front() and back() below would have no element to refer to.
  if (collected.empty()) return;
  std::vector<std::size_t> sorted(collected.size());
  std::iota(sorted.begin(), sorted.end(), 0);
  std::ranges::stable_sort(sorted, {}, [&collected](std::size_t i) { return collected[i]; });
  // Turns the sorted order into a rank per element: collected 30, 10, 20 sorts to the indices 1,
  // 2, 0 and gives the ranks 2, 0, 1.
  for (std::size_t rank = 0; rank < sorted.size(); ++rank) _ranks[sorted[rank]] = static_cast<int>(rank);
  _lowest = collected[sorted.front()];
  _highest = collected[sorted.back()];
}

double ZolCoordinateArrangement::Place(std::size_t element, double present, int operation, double value) const
{
  // The element must be below the number of collected coordinates; this is not checked.
  const int rank = _ranks[element], last = static_cast<int>(_ranks.size()) - 1;
  switch (operation) {
    case Set: return value;
    case Move: return present + value;
    case AlignLowest: return _lowest;
    case AlignHighest: return _highest;
    case Center: return (_lowest + _highest) / 2;
    case SpaceFromLowest: return _lowest + rank * value;
    // A single element has last = 0 and stays at its coordinate, which avoids dividing by zero.
    case Distribute: return last ? _lowest + rank * (_highest - _lowest) / last : _lowest;
    // The highest stays and the others line up below it: with _highest 100, three elements and a
    // value of 10 they go to 80, 90 and 100.
    case SpaceFromHighest: return _highest - (last - rank) * value;
    default: return present;
  }
}

// ---- anchors

int ZolAnchorArrangement::GetDefaultAnchor(int horizontal, int vertical)
{
  // The vertical operation decides first; the horizontal one counts only when the vertical one is
  // Keep, Set or Move.
  switch (vertical) {
    case Arrangement::AlignLowest:
    case Arrangement::SpaceFromLowest: return ZolDrwAnchorBottomCenter;
    case Arrangement::AlignHighest:
    case Arrangement::Distribute:
    case Arrangement::SpaceFromHighest: return ZolDrwAnchorTopCenter;
    case Arrangement::Center: return ZolDrwAnchorMiddleCenter;
    default: break;
  }
  switch (horizontal) {
    case Arrangement::AlignLowest:
    case Arrangement::SpaceFromLowest:
    case Arrangement::Distribute: return ZolDrwAnchorMiddleLeft;
    case Arrangement::AlignHighest:
    case Arrangement::SpaceFromHighest: return ZolDrwAnchorMiddleRight;
    case Arrangement::Center: return ZolDrwAnchorMiddleCenter;
    default: return ZolDrwAnchorTopLeft;
  }
}

int ZolAnchorArrangement::TurnToSide(int anchor, int horizontal, int vertical)
{
  // The last digit, 1 to 9, is the place, counted down each column from the left; the tens are
  // carried over unchanged. Anchor 15 has place 4, so column 1 and row 1; AlignLowest across makes
  // the column 0 and the result 12. A last digit of 0 counts as 1.
  const int place = std::max(anchor % 10, 1) - 1;
  int column = place / 3, row = place % 3;  // from the left, from the top
  switch (horizontal) {
    case Arrangement::AlignLowest:
    case Arrangement::SpaceFromLowest: column = 0; break;
    case Arrangement::Center: column = 1; break;
    case Arrangement::AlignHighest:
    case Arrangement::SpaceFromHighest: column = 2; break;
    default: break;
  }
  switch (vertical) {
    case Arrangement::AlignLowest:
    case Arrangement::SpaceFromLowest: row = 2; break;
    case Arrangement::Center: row = 1; break;
    case Arrangement::AlignHighest:
    case Arrangement::SpaceFromHighest: row = 0; break;
    default: break;
  }
  return anchor / 10 * 10 + 3 * column + row + 1;
}
