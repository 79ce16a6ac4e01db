#include "ZolAnnIndicatorFactory.h"

#include "ZolIndicatorObject.h"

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
