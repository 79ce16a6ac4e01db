#pragma once
// What a viewer tells the dialog engine and its handles: plain data.

#include "ZolMath2D.h"
#include "ZolMath3D.h"
#include "ZolNotification.h"
#include "ZolUnicodeString.h"

class ZolCommand;
class ZolDlgContextualMenu;
class ZolPickPath;
class ZolViewer;
class ZolViewpoint;

/** Pointer to an object of a class that is only declared here; null once the object is gone. */
template <class T>
class ZolWeakPointer {
public:
  ZolWeakPointer(std::nullptr_t = nullptr) {}
  template <class U>
  requires std::convertible_to<U*, T*> ZolWeakPointer(U* object) : _object(object), _alive(object) {}
  operator T*() const { return _alive.Get() ? _object : nullptr; }
  T* operator->() const { return *this; }

private:
  T* _object = nullptr;
  ZolBaseUnknown_WR _alive;
};

// ---- devices

class ZolDeviceEvent : public ZolNotification {
  ZOL_CLASS(ZolDeviceEvent);
};

class ZolMouseEvent : public ZolDeviceEvent {
  ZOL_CLASS(ZolMouseEvent);

public:
  enum Modifier : unsigned { Shift = 0x1, Control = 0x4, Alt = 0x8 };

  ZolMouseEvent() = default;
  ZolMouseEvent(const ZolMathPoint2Df& pixel, unsigned modifiers) : _position(pixel), _modifiers(modifiers) {}
  /** Pixels. */
  ZolMathPoint2Df GetPosition() const { return _position; }
  unsigned int GetModifiers() const { return _modifiers; }

private:
  ZolMathPoint2Df _position;
  unsigned _modifiers = 0;
};

class ZolKeybdEvent : public ZolDeviceEvent {
  ZOL_CLASS(ZolKeybdEvent);

public:
  enum KeyCode : unsigned int {
    F2 = 0x20000,
    AttributeLink = 0x200000,
    FirstColumn = 0x300000,
    FirstRow = 0x400000,
    Delete = 0x500000,
    LastColumn = 0x600000,
    LastRow = 0x700000,
    Up = 0x800000,
    Left = 0x900000,
    Down = 0xA00000,
    Right = 0xB00000,
    NextElement = 0xD00000,
    Edit = 0xE00000
  };

  ZolKeybdEvent() = default;
  ZolKeybdEvent(unsigned keyCode, unsigned modifierState, const ZolUnicodeString& typed = {},
                unsigned modifiers = 0, int state = 1)
      : _keyCode(keyCode), _modifierState(modifierState), _typed(typed), _modifiers(modifiers), _state(state)
  {}

  /** A KeyCode; 0 for a character. */
  unsigned int GetKeyCode() const { return _keyCode; }
  /** As those of the mouse event. */
  unsigned int GetModifiers() const { return _modifiers; }
  /** A code of its own: 0 none, 2 extends a selection. */
  unsigned int GetModifierState() const { return _modifierState; }
  /** 1 for a key press. */
  int GetState() const { return _state; }
  ZolUnicodeChar GetCharacter() const { return _typed[0]; }
  /** 0 when the event carries a character. */
  int HasNoCharacter() const { return _typed.IsEmpty(); }

private:
  unsigned _keyCode = 0;
  unsigned _modifierState = 0;
  ZolUnicodeString _typed;
  unsigned _modifiers = 0;
  int _state = 1;
};

// ---- what happened in a viewer

class ZolViewerEvent : public ZolNotification {
  ZOL_CLASS(ZolViewerEvent);

public:
  ZolViewerEvent() = default;
  ZolViewerEvent(ZolWeakPointer<ZolViewer> viewer, ZolDeviceEvent* device, std::shared_ptr<ZolPickPath> pick)
      : _viewer(viewer), _device(device), _pick(std::move(pick))
  {}
  ZolViewer* GetViewer() const { return _viewer; }
  ZolDeviceEvent* GetDeviceEvent() const { return _device; }
  ZolPickPath* GetPickPath() const { return _pick.get(); }

private:
  ZolWeakPointer<ZolViewer> _viewer;
  ZolVar<ZolDeviceEvent> _device;
  std::shared_ptr<ZolPickPath> _pick;
};

/** The pick was made in the specification tree. */
class ZolGraphViewerEvent : public ZolViewerEvent {
  ZOL_CLASS(ZolGraphViewerEvent);

public:
  using ZolViewerEvent::ZolViewerEvent;
};

/** An indication in free space. */
class ZolIndicateEvent : public ZolViewerEvent {
  ZOL_CLASS(ZolIndicateEvent);

public:
  ZolIndicateEvent() = default;
  ZolIndicateEvent(ZolWeakPointer<ZolViewer> viewer, ZolDeviceEvent* device,
                   ZolWeakPointer<ZolViewpoint> viewpoint)
      : ZolViewerEvent(viewer, device, nullptr), _viewpoint(viewpoint)
  {}
  ZolViewpoint* GetViewpoint() const { return _viewpoint; }

private:
  ZolWeakPointer<ZolViewpoint> _viewpoint;
};

/** One step of a drag, in sheet coordinates: the identity at begin and end. */
template <class Transformation>
class ZolDragStep : public ZolNotification {
public:
  ZolDragStep() = default;
  ZolDragStep(const Transformation& step, ZolNotification* basic) : _step(step), _basic(basic) {}
  Transformation GetTransformation() const { return _step; }
  void SetTransformation(const Transformation& step) { _step = step; }
  /** The ZolViewerEvent that it wraps. */
  ZolNotification* GetBasicNotification() const { return _basic; }

private:
  Transformation _step;
  ZolVar<ZolNotification> _basic;
};

class ZolTransformation2DNotification : public ZolDragStep<ZolMathTransformation2D> {
  ZOL_CLASS(ZolTransformation2DNotification);

public:
  using ZolDragStep::ZolDragStep;
};

class ZolTransformationNotification : public ZolDragStep<ZolMathTransformation> {
  ZOL_CLASS(ZolTransformationNotification);

public:
  using ZolDragStep::ZolDragStep;
};

/** Where the mouse is: the point in the active working view, and the same point on the sheet. */
class Zol2DIndication : public ZolBaseUnknown {
  ZOL_CLASS(Zol2DIndication);

public:
  Zol2DIndication() = default;
  Zol2DIndication(const ZolMathPoint2D& inView, const ZolMathPoint2D& onSheet)
      : _inView(inView), _onSheet(onSheet)
  {}
  ZolMathPoint2D GetPoint() const { return _inView; }
  ZolMathPoint2D GetSheetPoint() const { return _onSheet; }

private:
  ZolMathPoint2D _inView, _onSheet;
};

// ---- the notifications that handles, agents and commands receive

class ZolVueNotification : public ZolNotification {
  ZOL_CLASS(ZolVueNotification);

public:
  ZolVueNotification() = default;
  explicit ZolVueNotification(ZolNotification* data, std::shared_ptr<ZolPickPath> pick = nullptr)
      : _data(data), _pick(std::move(pick))
  {}
  /** A ZolViewerEvent, or a drag step that wraps one. */
  ZolNotification* GetDataNotification() const { return _data; }
  /** Null over nothing. */
  ZolPickPath* GetPickPath() const { return _pick.get(); }

  /** Who sent it last, and so answers questions about it; null once it is gone. */
  ZolCommand* GetSender() const { return _sender; }
  void SetSender(ZolWeakPointer<ZolCommand> sender) { _sender = sender; }

private:
  ZolVar<ZolNotification> _data;
  std::shared_ptr<ZolPickPath> _pick;
  ZolWeakPointer<ZolCommand> _sender;
};

#define ZOL_VIEWER_EVENT(Class)                   \
  class Class : public ZolVueNotification {       \
    ZOL_CLASS(Class);                             \
                                                  \
  public:                                         \
    using ZolVueNotification::ZolVueNotification; \
  }

ZOL_VIEWER_EVENT(ZolPreactivate);
ZOL_VIEWER_EVENT(ZolMove);
ZOL_VIEWER_EVENT(ZolEndPreactivate);
ZOL_VIEWER_EVENT(ZolActivate);
ZOL_VIEWER_EVENT(ZolEndActivate);
ZOL_VIEWER_EVENT(ZolBeginManipulate);
ZOL_VIEWER_EVENT(ZolManipulate);
ZOL_VIEWER_EVENT(ZolEndManipulate);
ZOL_VIEWER_EVENT(ZolEdit);
ZOL_VIEWER_EVENT(ZolEndEdit);
ZOL_VIEWER_EVENT(ZolEndContext);
ZOL_VIEWER_EVENT(ZolMoveOver);
ZOL_VIEWER_EVENT(ZolDrillActivate);

#undef ZOL_VIEWER_EVENT

/** A right click. Receivers add items to the viewer's menu before the call returns. */
class ZolContext : public ZolVueNotification {
  ZOL_CLASS(ZolContext);

public:
  ZolContext() = default;
  ZolContext(ZolNotification* data, std::shared_ptr<ZolPickPath> pick,
             ZolWeakPointer<ZolDlgContextualMenu> menu)
      : ZolVueNotification(data, std::move(pick)), _menu(menu)
  {}
  ZolDlgContextualMenu* GetContextualMenu() const { return _menu; }

private:
  ZolWeakPointer<ZolDlgContextualMenu> _menu;
};
