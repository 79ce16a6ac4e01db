#include "ZolViewMeasure.h"

#include "ZolFeatureObject.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIWorkingContext.h"
#include "ZolLeaderObject.h"
#include "ZolMath2D.h"

ZolViewMeasure ZolViewMeasure::Of(const ZolFeatureObject& element)
{
  const auto* const leader = dynamic_cast<const ZolLeaderObject*>(&element);
  // It lies beside its carrier: that of a label is outside of what the label shows.
  if (leader && leader->IsCarried() && element.GetParent()) return Of(*element.GetParent());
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
