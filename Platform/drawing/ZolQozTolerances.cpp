/*
 * Looks up fixed tolerances by kind, and the model scale of the drawing an object leads to.
 */
#include "ZolQozTolerances.h"

#include "ZolDrawingObject.h"

double ZolQozTolerances::GetTolerance(int kind) const
{
  switch (kind) {
    case Limit: return 1.0e6;
    case Length: return 1.0e-3;
    case Comparison: return 1.0e-6;
    case Angle: return 1.0e-5;
    case SmallestScale: return 1.0e-4;
    case LargestScale: return 1.0e4;
  }
  // Numbers without a kind, such as 2 or 5, end here.
  ZOL_CHECK_TRUE(false, return 0);
}

ZolVrnScale ZolQozTolerances::GetScaleFromObject(const ZolBaseUnknown_var& object)
{
  const ZolDrawingObject* const drawing = ZolDrawingObject::Find(object);
  return drawing ? drawing->GetModelScale() : ZolVrnScale();
}
