#pragma once

/** What a handle looks like. Callers of other libraries pass the numbers. */
enum ZolDrwHandleType : int {
  ZolDrwHandleNone = -1,
  ZolDrwHandleSquare = 0,
  ZolDrwHandleRotation = 1,
  ZolDrwHandleDiamond = 2,
  ZolDrwHandleTriangle = 3,
  ZolDrwHandleMove = 4,
  ZolDrwHandleDiagonal = 5,  // a rectangle given by its diagonal
  ZolDrwHandleSymbol = 6,
  ZolDrwHandleOutline = 7,
  ZolDrwHandleFill = 8,
  ZolDrwHandlePickArea = 9,
  // Headers of tables, with a label and without.
  ZolDrwHandleHeader = 10,
  ZolDrwHandleHeaderPreselected = 11,
  ZolDrwHandleHeaderSelected1 = 12,
  ZolDrwHandleHeaderSelected2 = 13,
  ZolDrwHandleBlankHeader = 14,
  ZolDrwHandleBlankHeaderSelected = 15,
  ZolDrwHandleCircle = 16,
  ZolDrwHandleRing = 17,
  ZolDrwHandleDoubleArrow = 18
};
