#include "ZolQelModifierToolbox.h"

#include "ZolCommand.h"
#include "ZolEventDistribution.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolViewerEvents.h"

static HRESULT IsHeld(ZolBaseUnknown* sender, ZolBaseUnknown* message, unsigned int inMouseEvent,
                      int inHandleEvent)
{
  auto* const command = ZolSysDynamicCast<ZolCommand>(sender);
  auto* const notification = ZolSysDynamicCast<ZolNotification>(message);
  if (command && notification) {
    const auto event = ZolEventDistribution::Ask<ZolMouseEvent>(command, notification);
    if (!event) return E_FAIL;
    return event->GetModifiers() & inMouseEvent ? S_OK : S_FALSE;
  }
  const auto* const arguments = ZolSysDynamicCast<ZolQelMouseEventArgs>(message);
  ZOL_CHECK_PTR(arguments, return E_UNEXPECTED);
  return arguments->GetModifiers() & inHandleEvent ? S_OK : S_FALSE;
}

HRESULT ZolQelModifierToolbox::ControlPressed(ZolBaseUnknown* command, ZolBaseUnknown* notification)
{
  return IsHeld(command, notification, ZolMouseEvent::Control, ZolQelMouseEventArgs::CTRL_MASK);
}

HRESULT ZolQelModifierToolbox::ShiftPressed(ZolBaseUnknown* command, ZolBaseUnknown* notification)
{
  return IsHeld(command, notification, ZolMouseEvent::Shift, ZolQelMouseEventArgs::SHIFT_MASK);
}
