#include "ZolIndicatorObject.h"

#include "ZolIDftTextRange.h"
#include "ZolTextRangeObject.h"

ZOL_REGISTER(ZolSymbolPart, Implementation, ZolFeatureObject, "ZolNull");
ZOL_REGISTER(ZolIndicatorObject, Implementation, ZolSymbolPart, "ZolNull");
ZOL_REGISTER(ZolInlineIndicationObject, Implementation, ZolSymbolPart, "ZolNull");
ZOL_TIE(ZolIAnnAdjacentIndicator, ZolIndicatorObject);
ZOL_TIE(ZolIAnnInlineIndication, ZolInlineIndicationObject);

ZolInlineIndicationObject::ZolInlineIndicationObject() : ZolSymbolPart("AnnInlineIndication", 1)
{
  // Made at once, so that GetTextRange has a text to find.
  ZolTextRangeObject::FindOrAdd(*this, 0, 0);
}

HRESULT ZolInlineIndicationObject::GetTextRange(ZolIDftTextRange_var& range)
{
  range = ZolTextRangeObject::Find(*this, 0, 0);
  return S_OK;
}
