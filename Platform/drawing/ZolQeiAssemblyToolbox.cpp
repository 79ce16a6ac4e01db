/*
 * Answers where parts stand and which products use them, by multiplying placements along a path
 * and by asking ZolPlmComponent for the representation of an object. The part-to-part
 * transformation is built from two part-to-root ones.
 */
#include "ZolQeiAssemblyToolbox.h"

#include "ZolIPLMComponent.h"
#include "ZolMath3D.h"
#include "ZolPathElement.h"
#include "ZolPlmComponent.h"

HRESULT ZolQeiAssemblyToolbox::GetMechPartToContextTransfo(const ZolPathElement* path,
                                                           ZolMathTransformation& transformation)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  transformation = ZolMathTransformation();
  // Starts at the root again, wherever an earlier walk along this path has stopped.
  path->InitToTopElement();
  while (ZolBaseUnknown* const element = path->NextChildElement())
    if (const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(element))
      transformation = transformation * component->GetPlacement();
  return S_OK;
}

HRESULT ZolQeiAssemblyToolbox::GetPartToPartContextTransfo(const ZolPathElement* from,
                                                           const ZolPathElement* to,
                                                           ZolMathTransformation& transformation)
{
  ZolMathTransformation first, second, toPart;
  const HRESULT result = GetMechPartToContextTransfo(from, first);
  if (FAILED(result) || FAILED(GetMechPartToContextTransfo(to, second))) return E_UNEXPECTED;
  if (second.Inverse(toPart)) return E_FAIL;
  // Goes from the first part up to the root and down into the second, so both paths must share
  // their root. With the parts at x = 10 and x = 4 the origin of the first lands at 6. On failure
  // the output stays as it was.
  transformation = toPart * first;
  return S_OK;
}

HRESULT ZolQeiPLMComponentsToolbox::GetPLMRepresentation(const ZolBaseUnknown_var& object,
                                                         ZolIPLMComponent_var& representation)
{
  ZOL_CHECK_HANDLER(object, return E_INVALIDARG);
  representation = ZolPlmComponent::FindRepresentation(object);
  return representation ? S_OK : E_FAIL;
}

ZolOmxBaseIterVar ZolQeiPartToProductNavigToolbox::GetProductsFromMechanicalPart(
    const ZolBaseUnknown_var& part)
{
  ZOL_CHECK_HANDLER(part, return {});
  ZolListValZolBaseUnknown_var products;
  // A part without representation gives an iterator over an empty list, just as one that nothing
  // uses.
  if (const ZolPlmComponent* const representation = ZolPlmComponent::FindRepresentation(part))
    for (ZolPlmComponent* product : representation->GetUsingProducts()) products.Append(product);
  return ZolOmxBaseIterVar(products);
}
