#pragma once
#include "ZolIAnnAnnotationSet.h"

class ZolFeatureObject;

/** Appends the annotations among the children of a view or label, in their order; a filter may be null. */
void ZolListAnnotations(const ZolFeatureObject& container, ZolAnnAnnotationFilter* filter,
                        ZolListValZolBaseUnknown_var& annotations);
