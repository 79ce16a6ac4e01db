#pragma once
#include <optional>

#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

class ZolDrwCoordConverter;
ZOL_FORWARD(ZolIDrwDimDimension);

/** The light model of one extension line of a dimension: where its visible part begins and ends. It copies what it reads
 * and keeps no reference to the dimension. */
class ZolExtensionLineSkeleton {
public:
  enum FormType : int { NoLine = 0, Straight = 1, Arc = 2 };

  /** Line 0 is the first, 1 the second; others are an error. `isSingle` for a dimension that has only one. Points are in
   * sheet coordinates, without a converter in those of the view. */
  ZolExtensionLineSkeleton(int line, const ZolIDrwDimDimension_var& dimension,
                           const ZolDrwCoordConverter* converter, unsigned char isSingle);

  HRESULT Update(const ZolIDrwDimDimension_var& dimension, const ZolDrwCoordConverter* converter,
                 unsigned char isSingle);
  /** A type without extension lines changes nothing. */
  void InitType(int dimensionType);
  int GetFormType() const { return _formType; }
  int GetLdrNumber() const { return _line; }

  /** Next to the geometry. */
  const ZolMathPoint2D& GetBlankingPoint() const { return _blankingPoint; }
  /** Beyond the dimension line. */
  const ZolMathPoint2D& GetOverRunPoint() const { return _overrunPoint; }
  /** From the geometry to the dimension line; straight lines have it. */
  const std::optional<ZolMathDirection2D>& GetLdrDirection() const { return _direction; }

private:
  int _formType = NoLine, _line;
  ZolMathPoint2D _blankingPoint, _overrunPoint;
  std::optional<ZolMathDirection2D> _direction;
};
