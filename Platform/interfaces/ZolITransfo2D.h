#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolMathTransformation2D;
ZOL_FORWARD(ZolITransfo2D);

/** Moves, turns and mirrors elements of a view together. */
class ZolITransfo2D : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolITransfo2D);

public:
  virtual void SetTransformation(const ZolMathTransformation2D& transformation) = 0;
  virtual void SetElements(const ZolListValZolBaseUnknown_var& elements) = 0;
  /** In place. Lines take their ends along; texts stay readable. */
  virtual HRESULT Run() = 0;
  /** The same elements in the same order. */
  virtual void GetResults(ZolListValZolBaseUnknown_var& elements) = 0;
};

/** With a reference for the caller. */
HRESULT ZolSkuCreateTransfo2D(ZolITransfo2D*& transfo);
