/*
 * Moves an object on the sheet by the begin, step and end events of a manipulator, and makes one
 * undo step of the whole drag. StartSelectCmd tests whether the object can move and is seen, then
 * connects the three callbacks. Mouse events that are no drag go on to what lies below; the flag
 * _hasDragged, cleared at the press and set by BeginDrag, tells a click from a drag at the
 * release.
 */
#include "ZolSkuManipAdapter.h"

#include "ZolFrmEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolMsgCatalog.h"
#include "ZolUndoRequest.h"
#include "ZolViewer.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolSkuManipAdapter, Implementation, ZolCommand, "ZolNull");

ZolSkuManipAdapter::ZolSkuManipAdapter(ZolBaseUnknown* object, ZolFrmEditor* editor,
                                       const ZolClassId& toManipulate, const ZolClassId& visu)
    : ZolCommand(nullptr, ClassName()),
      _object(object),
      _editor(editor),
      _toManipulate(toManipulate),
      _visu(visu)
{}

ZolFrmEditor* ZolSkuManipAdapter::FindEditor() const
{
  return dynamic_cast<ZolFrmEditor*>(_editor.Get().GetObject());
}

int ZolSkuManipAdapter::StartSelectCmd(ZolFrmEditor*)
{
  // The derived class must have made the manipulator before this runs. After EndSelectCmd it needs
  // a new one.
  ZOL_CHECK_PTR(_manipulator, return Refused);
  const ZolIDftViewPositioning_var place = _object;
  if (!place || !ZolPathElement::Answers(_object, _toManipulate)) return Refused;
  // What stands fixed does not even take the place that it has.
  if (FAILED(place->SetPosition(place->GetPosition()))) return Refused;
  const ZolIVisu_var visu = ZolVisManager::FindVisu(_object, _visu);
  ZolRep* const rep = visu ? visu->GiveRep() : nullptr;
  if (!rep) return Refused;

  _manipulator->AddRepToManipulate(rep);
  typedef ZolSkuManipAdapter Self;
  AddAnalyseNotificationCB(_manipulator, ZolBeginManipulate::ClassName(), &Self::BeginDrag);
  AddAnalyseNotificationCB(_manipulator, ZolManipulate::ClassName(), &Self::Drag);
  AddAnalyseNotificationCB(_manipulator, ZolEndManipulate::ClassName(), &Self::EndDrag);
  return Started;
}

HRESULT ZolSkuManipAdapter::EndSelectCmd(ZolFrmEditor*)
{
  _manipulator = nullptr;
  return S_OK;
}

void ZolSkuManipAdapter::BeginDrag(ZolCommand* sender, ZolNotification* notification, void*)
{
  const ZolIDftViewPositioning_var place = _object;
  ZOL_ENSURE_HANDLER(place);
  _hasDragged = true;
  _pressPosition = place->GetPosition();
  // Cleared before the derived class is called, so that the first step of Drag is measured from
  // zero.
  _translation = {};
  ResetManipulation();
  Indicate(sender, notification);
}

void ZolSkuManipAdapter::Drag(ZolCommand* sender, ZolNotification* notification, void*)
{
  const ZolIDftViewPositioning_var place = _object;
  // Keep the old value before Transform overwrites it. The translation counts from the press, but
  // the object moves by the difference: after (5, 0) and then (8, 0) the second step is (3, 0).
  const ZolMathVector2D before = _translation;
  if (!place || FAILED(Transform(sender, notification))) return;
  // From where it is: an undo may have brought it back meanwhile.
  const ZolMathVector2D move = GetViewToSheet() * (_translation - before);
  const ZolIQeiViewPositioningLink_var link = _object;
  // An object with a positioning link moves only as far as its alignment allows.
  place->SetPosition(place->GetPosition() + (link ? link->GetAlignedMove(move) : move));
}

void ZolSkuManipAdapter::EndDrag(ZolCommand*, ZolNotification*, void*)
{
  const ZolIDftViewPositioning_var place = _object;
  // A drag that ends where it began leaves no undo step.
  if (!place || place->GetPosition() == _pressPosition) return;
  ZolUndoCommand::Create(
      ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "UndoTitle", nullptr, 0, "Move"));
}

ZolNotifPropagationMode ZolSkuManipAdapter::AnalyseNotification(ZolCommand*, ZolNotification* notification)
{
  if (notification->IsAKindOf(ZolActivate::ClassName())) {
    // Until the release it may become a drag.
    _hasDragged = false;
    ZolViewerMouse::PassOnToElement(notification);
  } else if (notification->IsAKindOf(ZolEndActivate::ClassName())) {
    // The release is itself a ZolVueNotification, so its test must stay ahead of the general one
    // below, which would pass it on as it is.
    const auto* const release = static_cast<ZolVueNotification*>(notification);
    const ZolMouseEvent* const mouse = ZolViewer::GetMouseEvent(notification);
    const bool extends = mouse && (mouse->GetModifiers() & ZolMouseEvent::Control);
    // A click is complete only now, so the activation is sent here, made from the data of the
    // release. After a drag, or with Control held, none is sent.
    if (!_hasDragged && !extends)
      ZolViewerMouse::PassOn(ZolTake(new ZolActivate(release->GetDataNotification())));
  } else if (notification->IsAKindOf(ZolVueNotification::ClassName())) {
    ZolViewerMouse::PassOn(notification);
  }
  return ZolNotifKept;
}
