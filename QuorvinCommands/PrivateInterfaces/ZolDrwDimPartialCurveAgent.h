/*
 * Answers for a picked path whether it can end a partial curve, at which point, and in which view
 * it lies.
 */
#pragma once
#include "ZolDimPartialCurveAgentExt.h"

/** Parts of curves in drawings end at points. */
class ZolDrwDimPartialCurveAgent : public ZolDimPartialCurveAgentExt {
  ZOL_CLASS(ZolDrwDimPartialCurveAgent);

public:
  explicit ZolDrwDimPartialCurveAgent(const ZolString& name) : ZolDimPartialCurveAgentExt(name) {}

protected:
  /* Validity comes back in isValid, apart from the HRESULT. */
  HRESULT IsSelectionValid(ZolPathElement* path, bool& isValid, ZolMathPoint2D& point) override;
  HRESULT RetrieveViewOfSelection(ZolPathElement* path, ZolIView_var& view) override;
};
