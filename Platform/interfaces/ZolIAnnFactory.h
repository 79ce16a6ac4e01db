#pragma once
#include "ZolBaseUnknown.h"

class ZolAnnDirection;
class ZolAnnSelection;
class ZolDimSystemDefinition;
class ZolMathPoint2D;
ZOL_FORWARD(ZolIAnnFactory, ZolIDrwDimDimension, ZolIDrwDimSystem);

enum ZolDrwDimType : int;

/** Creates datums and dimensions in a view, each with the current style of its type. */
class ZolIAnnFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnFactory);

public:
  /** `anchor` is the free end of its leader. */
  virtual HRESULT CreateDatumFeature(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                                     ZolBaseUnknown_var& datum) = 0;
  virtual HRESULT CreateDatumTarget(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                                    ZolBaseUnknown_var& datum) = 0;

  /** With a reference for the caller. Raises a `ZolError*`, and creates nothing, when the selections do not fit the
   * type. The position and the direction may be null. */
  virtual ZolIDrwDimDimension* CreateDimension(ZolDrwDimType type, ZolAnnSelection** selections, int count,
                                               const double* position, int measureMode, int representation,
                                               ZolAnnDirection* direction, unsigned char associative,
                                               unsigned char inSystem) = 0;
  /** A text with a leader from `anchor`, which shows the coordinates there. */
  virtual HRESULT CreateCoordDimension(const ZolMathPoint2D& anchor, ZolBaseUnknown* element,
                                       const ZolMathPoint2D& text, unsigned char in3D,
                                       ZolBaseUnknown_var& dimension) = 0;
  virtual HRESULT CreateDimensionSystem(ZolIDrwDimDimension* first, const ZolDimSystemDefinition& definition,
                                        ZolIDrwDimSystem_var& system) = 0;
};
