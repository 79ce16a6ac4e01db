/*
 * Lines children up along one axis, admits only stack constraints and publishes the orientation as
 * a property.
 */
#include "ZolVidLayStack.h"

#include <algorithm>

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidLayStack, Implementation, ZolVidLayCollection, "ZolNull");

ZOL_NUV_BUILDER(ZolVidLayStack, "ZolVidLayCollection")
{
  typedef ZolVidLayStack W;
  builder->AddProperty("Orientation", "int", ZolNUVGet<&W::GetOrientation>, ZolNUVSet<&W::SetOrientation>);
}

bool ZolVidLayStack::IsPlace(const ZolVidLayConstraints& constraints) const
{
  return dynamic_cast<const ZolVidLayStackConstraints*>(&constraints);
}

// Sizes add up along the stack, and the largest counts across it. Children of 30 by 10 and 20 by
// 15 need 30 by 25 at orientation 0, else 50 by 15.
ZolMathPoint2Df ZolVidLayStack::ComputeDimension() const
{
  float along = 0, across = 0;
  for (const ZolVidWidget* const child : GetContent()) {
    const ZolMathPoint2Df size = child->GetDimension();
    along += _orientation ? size.GetX() : size.GetY();
    across = std::max(across, _orientation ? size.GetY() : size.GetX());
  }
  return _orientation ? ZolMathPoint2Df(along, across) : ZolMathPoint2Df(across, along);
}
