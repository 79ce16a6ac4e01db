#pragma once
#include <array>
#include <optional>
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
  /** The ends of what is shown of a line; nothing when that is all of it, or none. */
  std::optional<std::array<ZolMathPoint2D, 2>> Cut(const ZolMathPoint2D& from,
                                                   const ZolMathPoint2D& to) const;
  bool operator==(const ZolViewClipping&) const = default;

  int type = ZolIWkvClipping::None;
  Frame frame = {-50, 50, -50, 50};
  ZolMathPoint2D center = {};
  ZolNumber radius = 0;
  std::vector<ZolMathPoint2D> apexes = {};
  ZolNumber backPlaneDepth = 0;
  bool isBackPlaneActive = false;
};
