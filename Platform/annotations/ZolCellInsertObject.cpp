#include "ZolCellInsertObject.h"

#include "ZolDfsVisuEventsToolbox.h"

ZOL_REGISTER(ZolCellViewObject, Implementation, ZolFeatureObject, "ZolNull");

void ZolCellInsertObject::Delete()
{
  const ZolVar<ZolFeatureObject> table = _number ? GetParent() : nullptr;
  ZolFeatureObject::Delete();
  if (table) ZolDfsVisuEventsToolbox::DispatchModify(table);
}

ZolFeatureObject* ZolCellViewObject::GetShownView() const
{
  const std::vector<ZolFeatureObject*> targets = GetLinkTargets();
  return targets.empty() ? nullptr : targets.front();
}
