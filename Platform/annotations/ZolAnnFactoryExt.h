#pragma once
#include "ZolIAnnFactory.h"
#include "ZolMath2D.h"

/** Creates datums. The area of dimensions adds the rest in a derived class, and registers that on views. */
class ZolAnnFactoryExt : public ZolIAnnFactory {
public:
  HRESULT CreateDatumFeature(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                             ZolBaseUnknown_var& datum) override;
  HRESULT CreateDatumTarget(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                            ZolBaseUnknown_var& datum) override;
};
