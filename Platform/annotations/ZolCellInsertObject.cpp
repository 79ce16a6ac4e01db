#include "ZolCellInsertObject.h"

#include "ZolDfsVisuEventsToolbox.h"

ZOL_REGISTER(ZolCellViewObject, Implementation, ZolFeatureObject, "ZolNull");

ZolFeatureObject* ZolCellViewObject::GetShownView() const
{
  const std::vector<ZolFeatureObject*> targets = GetLinkTargets();
  return targets.empty() ? nullptr : targets.front();
}

void ZolCellViewObject::OnTargetDeleted(ZolFeatureObject* target)
{
  ZolFeatureObject::OnTargetDeleted(target);
  const ZolVar<ZolFeatureObject> table = GetParent();
  Delete();
  ZolDfsVisuEventsToolbox::DispatchModify(table);  // the text of the cell is seen again
}
