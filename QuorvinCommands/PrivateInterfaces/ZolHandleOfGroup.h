#pragma once
#include "ZolIQelHandle.h"
#include "ZolIQelHandleObservable.h"
#include "ZolPathElement.h"

class ZolNotification;

/**
 * What handles of every kind have in common: a group, which they tell of what the user does and which tells them of each
 * other, and the path of their object.
 */
class ZolHandleOfGroup {
public:
  // ZolIQelHandle

  HRESULT SetHandleActionOnCB(unsigned int reactions);
  HRESULT GetHandleActionOnCB(unsigned int& reactions);
  HRESULT GetPlaneTransfoPathElement(ZolPathElement*& path);

  // ZolIQelHandleListener

  HRESULT Preactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT EndPreactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Activate(ZolBaseUnknown*, ZolBaseUnknown*, ZolPathElement*) { return S_OK; }
  HRESULT Manipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Update(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }

protected:
  explicit ZolHandleOfGroup(ZolBaseUnknown* handle) : _handle(handle) {}
  ~ZolHandleOfGroup() = default;

  /** Null leaves it alone. */
  void JoinGroup(ZolIQelHandleObservable* group);
  void LeaveGroup();
  /** Whether it hides while this handle of the group, perhaps itself, is dragged. */
  bool HidesFor(ZolBaseUnknown* dragged) const;
  /** Whether it takes the transparency of the group. */
  bool Fades() const { return _group && !IsQuiet(); }

  // The group hears what the user does

  void TellEntry();
  void TellLeave();
  /** What needs nothing but the notification: no press, and no end of a drag. */
  void Tell(const ZolNotification& notification);

  ZolIQelHandleObservable_var _group;
  ZolVar<ZolPathElement> _path;

private:
  bool IsQuiet() const { return _reactions & ZolIQelHandle::StaysQuiet; }

  ZolBaseUnknown* const _handle;
  unsigned int _reactions = 0;
};
