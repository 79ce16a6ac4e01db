#pragma once
#include "ZolBorrowingRep.h"

class ZolDittoObject;

/** Draws a ditto: its own texts and leaders, and the rest of its detail. */
class ZolQeuDittoRep : public ZolBorrowingRep {
  ZOL_CLASS(ZolQeuDittoRep);

public:
  explicit ZolQeuDittoRep(ZolDittoObject* ditto);
  /** The rep that draws one of the ditto's own texts; E_FAIL when it is not drawn. */
  HRESULT GetChildRep(ZolBaseUnknown* child, ZolRep*& rep);

protected:
  ZolFeatureObject* FindSource() const override;
  Substitutes GetSubstitutes() const override;

private:
  ZolBaseUnknown_WR _ditto;
};
