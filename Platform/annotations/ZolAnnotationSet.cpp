/*
 * Adds to a list, which is not emptied first, each direct child of a container that is of one of
 * four kinds and passes the filter, if there is one.
 */
#include "ZolAnnotationSet.h"

#include <algorithm>

#include "ZolFeatureObject.h"

void ZolListAnnotations(const ZolFeatureObject& container, ZolAnnAnnotationFilter* filter,
                        ZolListValZolBaseUnknown_var& annotations)
{
  for (int i = 1; i <= container.GetChildCount(); ++i) {
    ZolFeatureObject* const child = container.GetChild(i);
    const auto isChild = [child](const char* kind) { return child->IsAKindOf(kind); };
    const char* const kinds[] = {"DrwAnnotationComponent", "DrwDimSystem", "DrwArrow", "DrwPicture"};
    if (std::any_of(std::begin(kinds), std::end(kinds), isChild) && (!filter || filter->Accepts(child)))
      annotations.Append(child);
  }
}
