#pragma once
#include <vector>

#include "ZolBaseUnknown.h"

class ZolSO;

/** An element that was picked for a center line. */
class ZolDrwCenterLineCandidate {
public:
  static constexpr double OfPoint = -1;

  ZolDrwCenterLineCandidate(const ZolBaseUnknown_var& element, double size) : _element(element), _size(size)
  {}
  /** Appends the circles, points and ellipses of a selection. */
  static void BuildList(const ZolSO* selection, std::vector<ZolDrwCenterLineCandidate>& candidates);
  /** Those that get lines: a point only when it was picked alone. */
  static std::vector<ZolBaseUnknown_var> Choose(const std::vector<ZolDrwCenterLineCandidate>& candidates);

  const ZolBaseUnknown_var& GetElement() const { return _element; }
  /** A radius, or OfPoint. */
  double GetSize() const { return _size; }

private:
  ZolBaseUnknown_var _element;
  double _size;
};
