#pragma once
#include "ZolDriCappingParameters.h"
#include "ZolIDriCappingOperator.h"
#include "ZolPickPath.h"
#include "ZolQelCappingStyle.h"
#include "ZolQelCuttingPlane.h"

class Zol3DBagRep;

/** Closes the solids that planes cut: on each plane it lays the faces that are cut, filled and with their borders. */
class ZolEQelCappingOperator : public ZolIDriCappingOperator {
  ZOL_CLASS(ZolEQelCappingOperator);

public:
  HRESULT SetParameters(const ZolDriCappingParameters* parameters) override;
  HRESULT ComputeCapping(ZolRep** capping) override;

private:
  typedef std::unique_ptr<ZolRepPath> Path;

  bool IsFilteredRepPath(const ZolRepPath& path) const;
  ZolQelCappingStyle ReadCappingStyle(const ZolRepPath& path) const;
  void Cut(const ZolPolyVisuPlanarSectionOper& section, const ZolQelCuttingPlane& plane, bool isBounded,
           ZolRep*& capping) const;

  std::vector<Path> _elementsToFilter;
  ZolListValZolMathPoint2D _profile;
  std::unique_ptr<ZolMathPlane> _supportPlane;
  Path _rootPath;
  Path _contextPath;                     // below it the patterns of materials are used; null: nowhere
  int _red = -1, _green = 0, _blue = 0;  // a negative red: the solids keep their colours
  int _isBlended = 0;
};
