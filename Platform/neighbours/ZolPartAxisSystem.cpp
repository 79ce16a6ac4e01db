/*
 * Lets a part act as its own container and list the axis systems in it, at whatever depth they
 * stand. The interfaces of a part are tied only to elements that offer ZolIPrtPart.
 */
#include "ZolPartAxisSystem.h"

#include "ZolIMf3DAxisSystem.h"
#include "ZolIPrtContainer.h"
#include "ZolIPrtPart.h"

ZOL_REGISTER(ZolPartAxisSystem, Implementation, ZolPartElement, "ZolNull");
ZOL_TIE_WHEN(ZolIMf3DAxisSystem, ZolPartAxisSystem, ZolPartElement::Offers<ZolIMf3DAxisSystem>);
ZOL_TIE_WHEN(ZolIMeasurableAxisSystem, ZolPartAxisSystem, ZolPartElement::Offers<ZolIMeasurableAxisSystem>);

// A part is its own container.
ZOL_TIE_WHEN(ZolInit, ZolPartElement, ZolPartElement::Offers<ZolIPrtPart>);
ZOL_TIE_WHEN(ZolIPrtContainer, ZolPartElement, ZolPartElement::Offers<ZolIPrtPart>);
ZOL_TIE_WHEN(ZolIMf3DAxisSystemManager, ZolPartElement, ZolPartElement::Offers<ZolIPrtPart>);

ZolBaseUnknown* ZolPartElement::GetRootContainer(const ZolString& type)
{
  return type == ZolIPrtContainer::ClassName() ? GetImpl(1) : nullptr;
}

// Appends an axis system before those below it, and searches below it as well. Whether a child
// counts is decided by its interface, not its class.
static void AppendBelow(const ZolFeatureObject& feature, ZolListValZolIMf3DAxisSystem_var& axisSystems)
{
  for (int i = 1; i <= feature.GetChildCount(); ++i) {
    ZolFeatureObject* const child = feature.GetChild(i);
    if (const ZolIMf3DAxisSystem_var axisSystem = child) axisSystems.Append(axisSystem);
    AppendBelow(*child, axisSystems);
  }
}

// Earlier entries of the list stay.
HRESULT ZolPartElement::ListAxisSystems(ZolListValZolIMf3DAxisSystem_var& axisSystems)
{
  AppendBelow(*this, axisSystems);
  return S_OK;
}
