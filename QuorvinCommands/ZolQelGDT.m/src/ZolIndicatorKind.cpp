/*
 * Keeps one table that ties an indicator type to its name, a settings key, its symbol tokens and
 * the factory method that creates it, and finds a row by type.
 */
#include "ZolIndicatorKind.h"

#include "ZolAnnIndicatorFactory.h"

const std::vector<ZolIndicatorKind>& ZolIndicatorKind::GetAll()
{
  typedef ZolAnnIndicatorFactory Factory;
// Adjacent literals are joined, so a row's key is one string ending in, say, ".OrientationPlane".
#define ALLOWED "Annotation.Tolerance.AuxiliaryFeatureIndicators."
  // Built at the first call and kept until the program ends, so pointers from Find stay valid.
  static const std::vector<ZolIndicatorKind> kinds = {
      {ZolIntersectionPlane,
       "Intersection",
       ALLOWED "IntersectionPlane",
       {"<PARALLEL>", "<PERPENDICULAR>", "<ANGULAR>", "<SYMMETRY>"},
       &Factory::CreateIntersectionPlaneIndicator},
      {ZolOrientationPlane,
       "Orientation",
       ALLOWED "OrientationPlane",
       {"<PARALLEL>", "<PERPENDICULAR>", "<ANGULAR>"},
       &Factory::CreateOrientationPlaneIndicator},
      {ZolCollectionPlane,
       "Collection",
       ALLOWED "CollectionPlane",
       {"<PARALLEL>", "<PERPENDICULAR>"},
       &Factory::CreateIndicationPlaneIndicator},
      {ZolDirectionFeature,
       "Direction",
       ALLOWED "DirectionFeature",
       {"<PARALLEL>", "<PERPENDICULAR>", "<ANGULAR>", "<CIRCULARRUNOUT>"},
       &Factory::CreateDirectionFeatureIndicator},
  };
#undef ALLOWED
  return kinds;
}

const ZolIndicatorKind* ZolIndicatorKind::Find(unsigned int type)
{
  for (const ZolIndicatorKind& kind : GetAll())
    if (kind.type == type) return &kind;
  // Null for an unknown type; callers must test for it.
  return nullptr;
}
