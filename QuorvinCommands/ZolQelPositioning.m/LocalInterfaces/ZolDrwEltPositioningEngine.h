#pragma once
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

/**
 * Aligns, spaces, distributes and moves annotations, dittos and views by their positions, and puts them back. All but moves
 * start from where the elements were collected, so operations do not add up. What is deleted or locked meanwhile takes no
 * part.
 */
class ZolDrwEltPositioningEngine {
public:
  typedef std::vector<ZolBaseUnknown_var> Elements;

  /** The former elements are put back first. */
  void SetElements(const Elements& elements);
  /** Operations of ZolCoordinateArrangement, with lengths in millimetres of the sheet. The value of a move is the whole way
   * since the elements were last put in their places. */
  void Apply(int horizontal, int vertical, double horizontalValue, double verticalValue);
  void Restore();

  bool operator==(const ZolDrwEltPositioningEngine&) const = default;

private:
  struct Item {
    ZolBaseUnknown_var element;
    ZolMathPoint2D place;  // where it was collected
    int collectedAnchor;   // of a text; 0 for none
    int anchor;            // the last one that it was given

    bool operator==(const Item&) const = default;
  };

  void CollectReferencePoints(const Elements& elements);
  std::vector<Item*> GetMovableItems();
  /** How far to move for a whole way. */
  static double AdjustValue(int operation, double value, double& moved);
  static double GetViewScale(const ZolBaseUnknown_var& element);
  static void UpdateTextAnchors(const std::vector<Item*>& items, int horizontal, int vertical);

  std::vector<Item> _items;
  double _movedHorizontally = 0, _movedVertically = 0;
};
