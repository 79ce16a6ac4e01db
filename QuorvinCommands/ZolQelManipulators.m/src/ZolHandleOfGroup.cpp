/*
 * Keeps a handle's tie to its group: what it gives out about itself, when it hides, and the
 * translation of manipulator notifications into calls on the group.
 */
#include "ZolHandleOfGroup.h"

#include "ZolManipulator.h"

HRESULT ZolHandleOfGroup::SetHandleActionOnCB(unsigned int reactions)
{
  _reactions = reactions;
  return S_OK;
}

HRESULT ZolHandleOfGroup::GetHandleActionOnCB(unsigned int& reactions)
{
  reactions = _reactions;
  return S_OK;
}

// The caller gets a reference of its own to release. A path not yet set is given as null, still
// with S_OK.
HRESULT ZolHandleOfGroup::GetPlaneTransfoPathElement(ZolPathElement*& path)
{
  path = _path;
  if (path) path->AddRef();
  return S_OK;
}

void ZolHandleOfGroup::JoinGroup(ZolIQelHandleObservable* group)
{
  if (!group) return;
  group->AddListener(_handle);
  _group = group;
}

void ZolHandleOfGroup::LeaveGroup()
{
  if (_group) _group->RemoveListener(_handle);
}

// HidesForOthers is tested first and spares the dragged handle itself. Without that flag the
// handle hides even for its own drag, unless NeverHides is set.
bool ZolHandleOfGroup::HidesFor(ZolBaseUnknown* dragged) const
{
  if (!_group) return false;
  if (_reactions & ZolIQelHandle::HidesForOthers) return !_handle->IsEqual(dragged);
  return !(_reactions & ZolIQelHandle::NeverHides);
}

void ZolHandleOfGroup::TellEntry()
{
  if (!IsQuiet()) _group->Preactivate(_handle);
}

void ZolHandleOfGroup::TellLeave()
{
  if (!IsQuiet()) _group->EndPreactivate(_handle);
}

// Uses _group unchecked, so the caller must know that there is one. Other kinds of notification
// are ignored.
void ZolHandleOfGroup::Tell(const ZolNotification& notification)
{
  if (notification.IsAKindOf(ZolManipulator::GetZolPreactivate()))
    TellEntry();
  else if (notification.IsAKindOf(ZolManipulator::GetZolEndPreactivate()) ||
           notification.IsAKindOf(ZolManipulator::GetZolEndContext()))
    TellLeave();
  else if (notification.IsAKindOf(ZolManipulator::GetZolBeginManipulate()))
    _group->BeginManipulate(_handle);
  else if (notification.IsAKindOf(ZolManipulator::GetZolManipulate()))
    _group->Manipulate(_handle);
}
