#pragma once
// How a new table is placed and sized. Commands, agents and preferences exchange these numbers.

/** Which count of lines a length or the user has fixed. */
enum TableConstraintType : int {
  ZolTableFree = 0,
  ZolTableRowsFixed = 1,     // of a reference: the rows run along it, its length is the table's height
  ZolTableColumnsFixed = 2,  // the columns run along it
  ZolTableBothFixed = 3
};

/** Where the table may lie from its reference point. */
enum TablePreOrientationMode : int {
  ZolTableAnywhere = 0,
  ZolTableBelow = 1,
  ZolTableAbove = 2,
  ZolTableLeftOf = 3,
  ZolTableRightOf = 4,
  // The corner of the table that stands on the point.
  ZolTableAtTopLeft = 5,
  ZolTableAtBottomRight = 6,
  ZolTableAtTopRight = 7,
  ZolTableAtBottomLeft = 8,
  // Along a line without ends.
  ZolTableAlongHorizontal = 9,
  ZolTableAlongVertical = 10
};

/** What the user chooses on the bar beside the table. */
enum TableCreationMode : int {
  ZolTableOnIndication = 0,  // where the reference was picked
  ZolTableOnExtremity = 1,   // at the end of the reference
  ZolTableOnReference = 2    // there, and as long as the reference
};

enum TableDimensionConstraintMode : int {
  ZolTableSizeFree = 0,
  ZolTableWidthFixed = 1,
  ZolTableHeightFixed = 2
};

/** To which side of its anchor the table grows. */
enum TableOrientationMode : int {
  ZolTableUpLeft = 0,
  ZolTableUpRight = 1,
  ZolTableDownLeft = 2,
  ZolTableDownRight = 3
};
