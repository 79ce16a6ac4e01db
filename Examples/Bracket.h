#pragma once
#include "ZolFeatureObject.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolIView.h"

/**
 * The sheet on which the session works: a bearing bracket, as the application's views show it. It is a plate of 80 x 40 x 12
 * with a bore of 20 in its middle, four holes of 6, and a thread M6 from below into the bore. Points are those of the sheet.
 */
struct Bracket {
  Bracket();

  ZolIDrawing_var drawing;
  ZolISheet_var sheet;
  ZolIView_var detail;    // of the chamfer, 4 : 1, around (130, 50)
  ZolIView_var side;      // cut through the bore: from (200, 110) to (212, 150), chamfered at the upper right
  ZolIView_var front;     // from (60, 110) to (140, 150); the active view
  ZolISheet_var library;  // for templates
  ZolISheet_var symbols;  // with what labels show
  ZolVar<ZolFeatureObject> part;
};
