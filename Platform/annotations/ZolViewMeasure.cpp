#include "ZolViewMeasure.h"

#include "ZolFeatureObject.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIWorkingContext.h"
#include "ZolMath2D.h"

ZolViewMeasure ZolViewMeasure::Of(const ZolFeatureObject& element)
{
  bool isInLabel = false;  // which lies on the sheet as its annotations lie in it
  for (ZolFeatureObject* level = element.GetParent(); level; level = level->GetParent()) {
    if (const ZolIWorkingContext_var view = level) {
      ZolMathPoint2D origin, along(1, 0);
      view->SheetToLocal(origin);
      view->SheetToLocal(along);
      const ZolMathVector2D millimetre = along - origin;
      return {millimetre.Norm(), isInLabel ? 0 : std::atan2(millimetre.GetY(), millimetre.GetX())};
    }
    isInLabel = isInLabel || ZolIAnn2DSymbol_var(level);
  }
  return {};
}
