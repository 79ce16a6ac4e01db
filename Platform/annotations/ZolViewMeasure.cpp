#include "ZolViewMeasure.h"

#include "ZolFeatureObject.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIWorkingContext.h"
#include "ZolMath2D.h"

ZolViewMeasure ZolViewMeasure::Of(const ZolFeatureObject& element)
{
  for (ZolFeatureObject* level = element.GetParent(); level; level = level->GetParent()) {
    if (ZolIAnn2DSymbol_var(level)) return {};
    if (const ZolIWorkingContext_var view = level) {
      ZolMathPoint2D origin, along(1, 0);
      view->SheetToLocal(origin);
      view->SheetToLocal(along);
      const ZolMathVector2D millimetre = along - origin;
      return {millimetre.Norm(), std::atan2(millimetre.GetY(), millimetre.GetX())};
    }
  }
  return {};
}
