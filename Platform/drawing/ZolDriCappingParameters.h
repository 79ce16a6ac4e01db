#pragma once
#include "ZolList.h"
#include "ZolMath3D.h"
#include "ZolPathElement.h"
#include "ZolViewpoint.h"

/** What is cut, by which planes, and how the cut faces look. */
class ZolDriCappingParameters {
public:
  /** Where the patterns of materials are used. */
  enum PatternType : int { NoPattern = 0, PatternBelowRoot = 1, PatternBelowContext = 2 };

  void SetRootPath(const ZolPathElement& path) { _root = ZolTake(path.Clone()); }
  void SetContextPath(const ZolPathElement& path) { _context = ZolTake(path.Clone()); }
  void Set3DViewpoint(Zol3DViewpoint* viewpoint) { _viewpoint = viewpoint; }
  /** A plane, or planes upright on it through the lines between the points, which are measured on it. */
  void SetCuttingDefinition(const ZolMathPlane& support, const ZolListValZolMathPoint2D& profile = {})
  {
    _support = std::make_unique<ZolMathPlane>(support);
    _profile = profile;
  }
  /** From 0 to 255; a negative red: none. Blended, it gives faces its hue and leaves them their lightness. */
  void SetBackgroundColor(int red, int green, int blue, int isBlended)
  {
    _red = red, _green = green, _blue = blue, _isBlended = isBlended;
  }
  void SetPatternType(int type) { _patternType = type; }
  /** What stays open. */
  void AddElementToFilter(const ZolPathElement& path) { _filtered.push_back(ZolTake(path.Clone())); }

  // Pointers are not referenced, and null for what was not set.
  ZolPathElement* GetRootPath() const { return _root; }
  ZolPathElement* GetContextPath() const { return _context; }
  Zol3DViewpoint* Get3DViewpoint() const { return _viewpoint; }
  /** The plane is a new one. */
  void GetCuttingDefinition(ZolMathPlane*& support, ZolListValZolMathPoint2D& profile) const
  {
    support = _support ? new ZolMathPlane(*_support) : nullptr;
    profile = _profile;
  }
  void GetBackgroundColor(int& red, int& green, int& blue, int& isBlended) const
  {
    red = _red, green = _green, blue = _blue, isBlended = _isBlended;
  }
  int GetPatternType() const { return _patternType; }
  std::vector<ZolPathElement*> GetElementsToFilter() const { return {_filtered.begin(), _filtered.end()}; }

private:
  ZolVar<ZolPathElement> _root, _context;
  ZolVar<Zol3DViewpoint> _viewpoint;
  std::unique_ptr<ZolMathPlane> _support;
  ZolListValZolMathPoint2D _profile;
  int _red = -1, _green = 0, _blue = 0, _isBlended = 0;
  int _patternType = NoPattern;
  std::vector<ZolVar<ZolPathElement>> _filtered;
};
