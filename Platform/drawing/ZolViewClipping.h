#pragma once
#include <vector>

#include "ZolIWkvClipping.h"
#include "ZolMath2D.h"

/** How a view is clipped. Every profile is kept while another one is in use. */
struct ZolViewClipping {
  struct Frame {
    ZolNumber xmin, xmax, ymin, ymax;
    bool operator==(const Frame&) const = default;
  };

  /** Of what is shown, in view coordinates; empty when all is. */
  std::vector<ZolMathPoint2D> GetOutline() const;
  bool operator==(const ZolViewClipping&) const = default;

  int type = ZolIWkvClipping::None;
  Frame frame = {-50, 50, -50, 50};
  ZolMathPoint2D center = {};
  ZolNumber radius = 0;
  std::vector<ZolMathPoint2D> apexes = {};
  ZolNumber backPlaneDepth = 0;
  bool isBackPlaneActive = false;
};
