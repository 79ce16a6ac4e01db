#pragma once
#include "ZolVidColor.h"

/** The colour that an element is drawn in. It may define only the alpha, or all but the alpha; the rest is the element's. */
class ZolQelRGBA {
public:
  explicit ZolQelRGBA(const ZolVidRGBA& color, bool isAlphaOnly = false, bool isColorOnly = false)
      : _color(color), _isAlphaOnly(isAlphaOnly), _isColorOnly(isColorOnly)
  {}

  const ZolVidRGBA& GetColor() const { return _color; }
  bool IsAlphaOnly() const { return _isAlphaOnly; }
  bool IsColorOnly() const { return _isColorOnly; }

  /** What is not defined does not count. */
  bool operator==(const ZolQelRGBA& other) const;
  /** From 0 for red over green and blue up to, not including, 1; 0 for greys. */
  double GetHue() const;
  /** What is seen of it over an opaque background. */
  ZolVidRGBA GetShownOver(const ZolVidRGBA& background) const;

private:
  ZolVidRGBA _color;
  bool _isAlphaOnly;
  bool _isColorOnly;
};
