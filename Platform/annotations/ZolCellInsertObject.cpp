#include "ZolCellInsertObject.h"

#include "ZolDfsVisuEventsToolbox.h"

ZOL_REGISTER(ZolCellViewObject, Implementation, ZolFeatureObject, "ZolNull");

ZolFeatureObject* ZolCellViewObject::GetShownView() const
{
  const std::vector<ZolFeatureObject*> targets = GetLinkTargets();
  return targets.empty() ? nullptr : targets.front();
}

void ZolCellViewObject::Delete()
{
  const ZolVar<ZolFeatureObject> table = GetParent();
  ZolFeatureObject::Delete();
  ZolDfsVisuEventsToolbox::DispatchModify(table);  // the text of the cell is seen again
}
