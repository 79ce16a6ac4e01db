#pragma once
#include "ZolTypes.h"

/** Services on tables of drawings. */
class ZolDftTableToolBox {
public:
  /** Rows times columns. */
  static int GetCellsMaxNumber();
};
