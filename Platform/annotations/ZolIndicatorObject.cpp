#include "ZolIndicatorObject.h"

#include "ZolAnnIndicatorFactory.h"
#include "ZolIDftTextRange.h"
#include "ZolTextRangeObject.h"

ZOL_REGISTER(ZolSymbolPart, Implementation, ZolFeatureObject, "ZolNull");
ZOL_REGISTER(ZolIndicatorObject, Implementation, ZolSymbolPart, "ZolNull");
ZOL_REGISTER(ZolInlineIndicationObject, Implementation, ZolSymbolPart, "ZolNull");
ZOL_TIE(ZolIAnnAdjacentIndicator, ZolIndicatorObject);
ZOL_TIE(ZolIAnnInlineIndication, ZolInlineIndicationObject);

ZolInlineIndicationObject::ZolInlineIndicationObject() : ZolSymbolPart("AnnInlineIndication", 1)
{
  ZolTextRangeObject::FindOrAdd(*this, 0, 0);
}

HRESULT ZolInlineIndicationObject::GetTextRange(ZolIDftTextRange_var& range)
{
  range = ZolTextRangeObject::Find(*this, 0, 0);
  return S_OK;
}

static ZolIAnnAdjacentIndicator_var Create(ZolIndicatorType type, const ZolUnicodeString& symbol,
                                           const ZolUnicodeString& datum)
{
  const auto made = ZolTake(new ZolIndicatorObject(type));
  made->SetSymbol(symbol);
  made->SetDatum(datum);
  return made;
}

ZolIAnnAdjacentIndicator_var ZolAnnIndicatorFactory::CreateIntersectionPlaneIndicator(
    const ZolUnicodeString& symbol, const ZolUnicodeString& datum)
{
  return Create(ZolIntersectionPlane, symbol, datum);
}

ZolIAnnAdjacentIndicator_var ZolAnnIndicatorFactory::CreateOrientationPlaneIndicator(
    const ZolUnicodeString& symbol, const ZolUnicodeString& datum)
{
  return Create(ZolOrientationPlane, symbol, datum);
}

ZolIAnnAdjacentIndicator_var ZolAnnIndicatorFactory::CreateIndicationPlaneIndicator(
    const ZolUnicodeString& symbol, const ZolUnicodeString& datum)
{
  return Create(ZolCollectionPlane, symbol, datum);
}

ZolIAnnAdjacentIndicator_var ZolAnnIndicatorFactory::CreateDirectionFeatureIndicator(
    const ZolUnicodeString& symbol, const ZolUnicodeString& datum)
{
  return Create(ZolDirectionFeature, symbol, datum);
}

ZolIAnnInlineIndication_var ZolAnnIndicatorFactory::CreateInlineIndication()
{
  return ZolTake(new ZolInlineIndicationObject);
}
