/*
 * Makes a handle that can pass presses with the Control key on to its owner's father.
 * InterpretNotification counts the presses and decides which of them to forward; other
 * notifications take the normal way through ZolDrwHandle. The first idle moment after creation
 * settles, by way of _trap, whether the very first press may be forwarded too.
 */
#include "ZolDrwHandleMultiSelect.h"

#include "ZolApplication.h"
#include "ZolEventDistribution.h"
#include "ZolQelHandleObservable.h"

ZOL_REGISTER(ZolDrwHandleMultiSelect, Implementation, ZolDrwHandle, "ZolNull");

ZolDrwHandleMultiSelect* ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(
    ZolCommand* father, const ZolString& name, ZolIQelHandleObservable* observable, int style,
    Zol2DManipulator::ManipulationStyle manipulation, ZolQelSettingsLocation location, Zol2DRep* rep)
{
  int percent = 20;
  ZolQelSettingsToolbox::ReadHandleTransparency(location, percent);
  auto* const handle = new ZolDrwHandleMultiSelect(father, name, style, manipulation, rep);
  handle->_transparency = ZolQelHandleObservable::GetAlpha(percent);
  handle->JoinGroup(observable);
  ZolApplication::MainApplication()->Subscribe(ZolApplication::Idle, &OnIdle, handle);
  return handle;
}

ZolDrwHandleMultiSelect::~ZolDrwHandleMultiSelect()
{
  // A handle that dies before the first idle moment would otherwise leave its address with the
  // application.
  ZolApplication::MainApplication()->RemoveSubscribe(ZolApplication::Idle, &OnIdle, this);
}

void ZolDrwHandleMultiSelect::OnIdle(ZolCommand*, int, void* data)
{
  auto* const handle = static_cast<ZolDrwHandleMultiSelect*>(data);
  ZolApplication::MainApplication()->RemoveSubscribe(ZolApplication::Idle, &OnIdle, handle);
  if (!handle->_presses) handle->_trap = true;
}

int ZolDrwHandleMultiSelect::InterpretNotification(ZolCommand* sender, ZolNotification* notification,
                                                   void* data)
{
  if (!notification || !notification->IsAKindOf(ZolManipulator::GetZolActivate()))
    return ZolDrwHandle::InterpretNotification(sender, notification, data);
  ++_presses;
  const auto mouse = ZolEventDistribution::Ask<ZolMouseEvent>(sender, notification);
  const bool extends = mouse && mouse->GetModifiers() & ZolMouseEvent::Control;
  // A Control press is handled normally if it is the first and came before the idle moment; the
  // first one after that moment, and any later one, is forwarded.
  if (!extends || (_presses == 1 && !_trap))
    return ZolDrwHandle::InterpretNotification(sender, notification, data);
  // The press counts as handled even when there is no owner to forward it through.
  if (ZolCommand* const owner = GetFather()) SendNotification(owner->GetFather(), notification);
  return 1;
}
