#pragma once
#include <optional>

#include "ZolIDrwPattern.h"
#include "ZolImage.h"

class ZolRepPath;

/** Components from 0 to 255. */
struct ZolQelCappingColor {
  int red, green, blue, alpha = 255;

  static ZolQelCappingColor FromWord(unsigned int color);
  unsigned int ToWord() const;
};

/** How the cut face of a solid looks. */
struct ZolQelCappingStyle {
  /** The colours of the solid. */
  void ReadRepColors(const ZolRepPath& path);
  /** The pattern of the solid's material on drawings, if it has one. */
  void ReadMaterial(const ZolRepPath& path);

  std::optional<DrwPatternDescription> pattern = {};
  ZolVar<ZolGraphicMaterial> graphicMaterial = {};  // of a motif
  ZolQelCappingColor fill, contour{0, 0, 0};
};
