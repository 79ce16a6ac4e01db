/*
 * Restricts path selection to picks made in the specification tree. DecodeNotification sets
 * _isPickedInTree while the base class decodes, depending on whether the event comes from a graph
 * viewer. PrecheckPath reads that flag and refuses paths by returning null when it is off.
 */
#include "ZolQelSpecificationTreeSelectionAgent.h"

#include "ZolScopedValue.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolQelSpecificationTreeSelectionAgent, Implementation, ZolPathElementAgent, "ZolNull");

ZolBaseUnknown* ZolQelSpecificationTreeSelectionAgent::DecodeNotification(ZolCommand* from,
                                                                          ZolNotification* notification)
{
  const auto* const event = dynamic_cast<const ZolVueNotification*>(notification);
  const ZolScopedValue isInTree(_isPickedInTree,
                                event && dynamic_cast<ZolGraphViewerEvent*>(event->GetDataNotification()));
  return ZolPathElementAgent::DecodeNotification(from, notification);
}

ZolPathElement* ZolQelSpecificationTreeSelectionAgent::PrecheckPath(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  return _isPickedInTree ? ZolPathElementAgent::PrecheckPath(path) : nullptr;
}
