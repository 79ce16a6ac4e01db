#include "ZolDrwAnnotManipAgent.h"

#include "ZolIModelEvents.h"
#include "ZolISpecObject.h"
#include "ZolModelEvents.h"

ZOL_REGISTER(ZolExtAnnotManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_REGISTER(ZolDrwAnnotManipAgent, Implementation, ZolExtAnnotManipAgent, "ZolNull");

ZolExtAnnotManipAgent::ZolExtAnnotManipAgent(ZolPathElement*, ZolBaseUnknown* element, ManipulationMode mode,
                                             UndoMode undoMode)
    : ZolManipulatorAgent(element), _mode(mode), _undoMode(undoMode)
{}

void ZolExtAnnotManipAgent::RequestDelayedDestruction()
{
  RemoveModelEventsCallback();
  ZolManipulatorAgent::RequestDelayedDestruction();
}

ZolDrwAnnotManipAgent::ZolDrwAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* annotation,
                                             ManipulationMode mode, UndoMode undoMode)
    : ZolExtAnnotManipAgent(path, annotation, mode, undoMode)
{
  const ZolISpecObject_var feature = annotation;
  const ZolIModelEvents_var father = feature ? ZolTake(feature->GetFather()) : nullptr;
  ZOL_CHECK_HANDLER(father, return );
  _publisher = father->GetDispatcher();
  _modelCallback = AddCallback(father->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                               &ZolDrwAnnotManipAgent::OnModelEvent);
}

ZolDrwAnnotManipAgent::~ZolDrwAnnotManipAgent() { RemoveModelEventsCallback(); }

void ZolDrwAnnotManipAgent::RemoveModelEventsCallback()
{
  if (const int callback = std::exchange(_modelCallback, 0)) RemoveCallback(_publisher.Get(), callback);
}

void ZolDrwAnnotManipAgent::OnModelEvent(const char*, void*, ZolNotification* notification, void*, int)
{
  const auto is = [notification](const char* name) { return notification->IsAKindOf(name) != 0; };
  if (is(ZolCreate::ClassName()) || is(ZolQeiModifyAddChild::ClassName()) || is(ZolDelete::ClassName()))
    RemoveModelEventsCallback();
  else
    UpdateManipulators();
}
