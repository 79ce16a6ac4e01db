#include "ZolAnnFactoryExt.h"

#include "ZolAnnotationContainer.h"
#include "ZolFramedTextObject.h"

HRESULT ZolAnnFactoryExt::CreateDatumFeature(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                                             ZolBaseUnknown_var& datum)
{
  auto& view = *ZolSysDynamicCast<ZolFeatureObject>(GetImpl());
  return ZolAddWithLeader(view, new ZolDatumFeatureObject, anchor, position, datum);
}

HRESULT ZolAnnFactoryExt::CreateDatumTarget(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                                            ZolBaseUnknown_var& datum)
{
  auto& view = *ZolSysDynamicCast<ZolFeatureObject>(GetImpl());
  return ZolAddWithLeader(view, new ZolDatumTargetObject, anchor, position, datum);
}
