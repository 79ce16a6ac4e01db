/*
 * Turns mouse events into a point and a note of what the mouse did. GetKind sorts an event into
 * one of the Mode bits, GetUse accepts it when _mode has that bit, and DecodeNotification stores
 * kind and point before the filter is asked, so that the filter can read them.
 */
#include "Zol2DPointIndication.h"

#include "ZolEventDistribution.h"
#include "ZolIWorkingContext.h"

ZOL_REGISTER(Zol2DPointIndication, Implementation, ZolAcquisitionAgent, "ZolNull");

Zol2DPointIndication::Zol2DPointIndication(ZolPathElement* view) { SetPath(view); }

void Zol2DPointIndication::SetPath(ZolPathElement* view) { _view = view ? ZolTake(view->Clone()) : nullptr; }

void Zol2DPointIndication::SetRepeatMode(int on)
{
  SetBehavior(on ? GetBehavior() | Repeats : GetBehavior() & ~std::uint64_t(Repeats));
}

int Zol2DPointIndication::GetKind(const ZolNotification* event)
{
  if (event->IsAKindOf(ZolActivate::ClassName())) return Press;
  // What the cursor leaves is told together with what it enters.
  if (event->IsAKindOf(ZolMove::ClassName()) || event->IsAKindOf(ZolPreactivate::ClassName()))
    return MouseMove;
  if (event->IsAKindOf(ZolManipulate::ClassName())) return Drag;
  if (event->IsAKindOf(ZolEdit::ClassName())) return DoubleClick;
  return ZolEventDistribution::IsRelease(event) ? Release : 0;
}

ZolAcquisitionAgent::Use Zol2DPointIndication::GetUse(const ZolNotification* event) const
{
  // With Press | Release = 9 a release gives 8 & 9 = 8 and acquires, while a move gives 2 & 9 = 0
  // and is ignored. A wanted move acquires too, it does not just prevaluate.
  return GetKind(event) & _mode ? Acquires : Ignores;
}

ZolBaseUnknown* Zol2DPointIndication::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(from && notification, return nullptr);
  const ZolVar<Zol2DIndication> indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification);
  if (!indication) return nullptr;
  _kind = GetKind(notification);
  _point = indication->GetSheetPoint();
  // Without a path, or when its leaf gives no working context, the point stays in sheet
  // coordinates.
  if (const ZolIWorkingContext_var view = _view ? _view->GetLeafElement() : nullptr)
    view->SheetToLocal(_point);
  return TryToHold({indication, nullptr}, notification) ? indication : nullptr;
}
