/*
 * Gathers existing dimensions into one new system and passes later settings on to it. The view of
 * the first dimension serves as factory.
 */
#include "ZolDrwSystemEngine.h"

#include <set>

#include "ZolDimSystemDefinition.h"
#include "ZolDimensionObject.h"
#include "ZolDimensionSystemObject.h"
#include "ZolIAnnFactory.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystem.h"
#include "ZolViewObject.h"

ZolDrwSystemEngine* ZolDrwSystemEngine::Create(const ZolListValZolBaseUnknown_var& dimensions, int type, int,
                                               double, int, double, int)
{
  ZOL_CHECK_TRUE(dimensions.Size() > 0, return nullptr);
  // A set, so that a system holding several of the dimensions is told of its loss once.
  std::set<ZolDimensionSystemObject*> former;
  for (const ZolBaseUnknown_var& dimension : dimensions) {
    const ZolDimensionObject* const object = ZolDimensionObject::Find(dimension);
    ZOL_CHECK_PTR(object, return nullptr);
    if (ZolDimensionSystemObject* const system = object->GetSystemObject()) former.insert(system);
  }
  const ZolIAnnFactory_var factory = ZolViewObject::Find(ZolDimensionObject::Find(dimensions[1]));
  ZolIDrwDimSystem_var system;
  if (!factory || FAILED(factory->CreateDimensionSystem(ZolIDrwDimDimension_var(dimensions[1]),
                                                        ZolDimSystemDefinition(type), system)))
    return nullptr;
  // The list counts from 1, and its first dimension is in the system since CreateDimensionSystem.
  for (int i = 2; i <= dimensions.Size(); ++i) system->AddDimension(dimensions[i], nullptr, 0, 0, 1);
  // Done last: when the new system cannot be made, the former ones have not been told anything.
  for (ZolDimensionSystemObject* one : former) one->LoseDimension();
  return new ZolDrwSystemEngine(system);
}

void ZolDrwSystemEngine::SetAutoFunnel(bool on)
{
  // Null for a system that is no line-up; the setting is then ignored.
  if (const ZolIDrwDimLineUp_var lineUp = _system) lineUp->SetAutoFunnel(on);
}

HRESULT ZolDrwSystemEngine::AlignValues() { return _system->AlignValues(); }
