#pragma once
// The principal views of a model: the six sides of a box around it.

/** Which side a view shows. Whether 2 or 3 is the right one depends on the projection method of the standard. */
enum ZolDrwViewType : int {
  ZolDrwFrontView = 1,
  ZolDrwRightView = 2,
  ZolDrwLeftView = 3,
  ZolDrwTopView = 4,
  ZolDrwBottomView = 5,
  ZolDrwRearView = 6,
  ZolDrwNoView = 12
};

class ZolDrwViewEnum {
public:
  /** A neighbour of the side that is in front. */
  enum ZolDrwViewSide : int { Bottom = 0, Top = 1, Right = 2, Left = 3 };
};
