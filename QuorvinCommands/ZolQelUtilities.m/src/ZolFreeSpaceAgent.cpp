/*
 * Accepts a click in the viewer as an indication without a picked element, passing a null in its
 * place, and returns null for other notifications or if TryToHold refuses.
 */
#include "ZolFreeSpaceAgent.h"

#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolFreeSpaceAgent, Implementation, ZolIndicationAgent, "ZolNull");

ZolBaseUnknown* ZolFreeSpaceAgent::DecodeNotification(ZolCommand*, ZolNotification* notification)
{
  const auto* const event = dynamic_cast<const ZolVueNotification*>(notification);
  auto* const click = event ? dynamic_cast<ZolIndicateEvent*>(event->GetDataNotification()) : nullptr;
  return click && TryToHold({click, nullptr}, notification) ? click : nullptr;
}
