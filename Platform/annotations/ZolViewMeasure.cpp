#include "ZolViewMeasure.h"

#include "ZolAnnotationBox.h"
#include "ZolFeatureObject.h"
#include "ZolFont.h"
#include "ZolI2DDitto.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIWorkingContext.h"
#include "ZolLeaderObject.h"
#include "ZolMath2D.h"
#include "ZolUntilChange.h"

double ZolViewMeasure::TurnToBeRead(double direction) const
{
  return ZolGetReadingAngle(direction - angle) + angle;
}

bool ZolViewMeasure::IsRead(double direction) const
{
  return ZolGetReadingAngle(direction - angle) == direction - angle;
}

static bool IsMirrored(const ZolI2DDitto_var& instance)
{
  double t[6] = {};
  return instance && SUCCEEDED(instance->GetTransformation(t)) &&
         ZolIsMirror({t[0], t[1], t[2], t[3], t[4], t[5]});
}

/** In what stands in this one. */
static ZolViewMeasure Find(ZolFeatureObject* level)
{
  int sense = 1;
  for (; level; level = level->GetParent()) {
    if (ZolIAnn2DSymbol_var(level)) return {};
    if (const ZolIWorkingContext_var view = level) {
      ZolMathPoint2D origin, along(1, 0);
      view->SheetToLocal(origin);
      view->SheetToLocal(along);
      const ZolMathVector2D millimetre = along - origin;
      return {millimetre.Norm(), sense * std::atan2(millimetre.GetY(), millimetre.GetX())};
    }
    if (IsMirrored(level)) sense = -sense;
  }
  return {};
}

ZolViewMeasure ZolViewMeasure::Of(const ZolFeatureObject& element)
{
  const auto* const leader = dynamic_cast<const ZolLeaderObject*>(&element);
  // It lies beside its carrier: that of a label is outside of what the label shows.
  if (leader && leader->IsCarried() && element.GetParent()) return Of(*element.GetParent());
  // While something is drawn it asks many times, and so do its brothers.
  static ZolUntilChange<std::unordered_map<const ZolFeatureObject*, ZolViewMeasure>> measures;
  const auto [known, isNew] = measures.Get().try_emplace(element.GetParent());
  if (isNew) known->second = Find(element.GetParent());
  return known->second;
}
