#pragma once
#include <vector>

#include "ZolCommand.h"
#include "ZolMath2D.h"
#include "ZolNUVEvent.h"
#include "ZolUnicodeString.h"

class ZolVidDriver;
class ZolVidFraWindow;
class ZolVidLayCollection;
class ZolVidLayConstraints;
class ZolViewer;

/** Keys that the user may press in a widget, and the modifiers held meanwhile. */
enum ZolVidKey : int {
  ZolVidKeyEnter,
  ZolVidKeyEscape,
  ZolVidKeyTab,
  ZolVidKeyBackspace,
  ZolVidKeyDelete,
  ZolVidKeyLeft,
  ZolVidKeyRight,
  ZolVidKeyUp,
  ZolVidKeyDown
};
constexpr int ZolVidShift = 1;
constexpr int ZolVidControl = 4;

/**
 * Base of every widget, layout and window: values, flags, events and notifications, without a screen.
 * It has a father, who gets its notifications, and a container, which shows it and holds one reference on it. Setters
 * are silent: only what the user does raises events and sends notifications.
 */
class ZolVidWidget : public ZolCommand {
  ZOL_CLASS(ZolVidWidget);

public:
  ZolVidWidget(ZolCommand* father, const ZolString& name);
  ZolVidWidget();
  /** Asks for the delayed destruction of what it contains. */
  ~ZolVidWidget() override;

  /** The widget's class name at level 0, then nothing; derived classes put their own in front. */
  ZolString GetResourceFilename(int level) const override;
  /** Agents that accept it hear it also when the widget has no father. */
  void SendNotification(ZolCommand* to, ZolNotification* notification) override { Deliver(to, notification); }

  // ---- Events

  static ZolNUVEventFactory* GetEventFactory();
  /** Null takes the factory away, for tests of that failure. */
  static void SetEventFactory(ZolNUVEventFactory* factory);

  /** Calls the handlers of this widget, then those of its containers up to the window, until one consumes the
   * arguments. 1 when there was an event to deliver, also when nobody listens. */
  int Dispatch(ZolNUVEventArgs* args);
  /** Dispatches plain arguments of the event. */
  int Raise(ZolNUVEvent* event);
  int AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int option = 0);
  int RemoveHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler);

  static ZolNUVEvent* MouseEnter();
  static ZolNUVEvent* MouseLeave();

  // ---- Drag and drop. The arguments are ZolVidDragEventArgs.

  /** 0, as at first: the widget cannot be dragged. */
  void SetDragMode(int mode) { _dragMode = mode; }
  int GetDragMode() const { return _dragMode; }
  /** 0, as at first: nothing can be dropped here. */
  void SetDropMode(int mode) { _dropMode = mode; }
  int GetDropMode() const { return _dropMode; }
  /** What a drop may do to the widget's data: 1 copies, 2 moves, 3 either. */
  void SetPossibleEffects(int effects) { _possibleEffects = effects; }
  int GetPossibleEffects() const { return _possibleEffects; }
  void SetDropLocations(int locations) { _dropLocations = locations; }
  int GetDropLocations() const { return _dropLocations; }

  /** Of the source. Whoever gives source data starts the drag. */
  static ZolNUVEvent* Dragged();
  /** Of the target, which accepts by its feedback. */
  static ZolNUVEvent* CanImportData();
  /** Of the target, after it has accepted. */
  static ZolNUVEvent* ImportData();
  /** Of the source, in every case. */
  static ZolNUVEvent* Dropped();

  // ---- State

  virtual void SetVisibleFlag(int visible) { _visible = visible != 0; }
  /** The widget's own flag, whatever its containers have. */
  int GetVisibleFlag() const { return _visible; }
  virtual void SetEnableFlag(int enabled) { _enabled = enabled != 0; }
  int GetEnableFlag() const { return _enabled; }
  /** Whether the user can act on it: neither it nor a container is hidden, disabled or about to go. */
  bool IsUsable() const;

  void SetMinimumDimension(const ZolMathPoint2Df& dimension) { _minimum = dimension; }
  void SetDimension(const ZolMathPoint2Df& dimension) { _dimension = dimension; }
  /** Width and height: those set, else what the content needs, at least the minimum. */
  ZolMathPoint2Df GetDimension() const;

  void SetTooltip(const ZolUnicodeString& text) { _tooltip = text; }
  const ZolUnicodeString& GetTooltip() const { return _tooltip; }

  /** Makes it the one focused widget of the process. */
  void SetFocus(int = 0);
  int HasFocus() const { return GetFocus() == this; }
  static ZolVidWidget* GetFocus();
  static void DropFocus();

  // ---- Place

  /** Who contains it; null for a window and for what stands alone. */
  ZolVidWidget* GetContainer() const { return _container; }
  /** What it contains, in the order added. */
  const std::vector<ZolVidWidget*>& GetContent() const { return _content; }
  /** The window that shows it, or itself; null outside any. */
  ZolVidFraWindow* GetWindow() const;
  /** The viewer of its window, hidden or not. */
  virtual ZolViewer* GetViewer() const;
  /** Puts a widget of a style sheet into this one; E_FAIL when it takes none. */
  virtual HRESULT AddContent(ZolVidWidget* widget) { return E_FAIL; }

protected:
  /** Becomes the container of the widget and takes a reference. */
  void Hold(ZolVidWidget* widget, int index = -1);
  /** Gives the reference back. The widget lives until the turn ends: it is often the origin of the event that removes it.
   * Discarded, it dies then, unless another container has taken it. */
  void LetGo(ZolVidWidget* widget, bool discard);
  void MoveContent(int from, int to);
  /** The widget has left this container. */
  virtual void Forget(ZolVidWidget* widget) {}
  /** Whether the widget can be seen when this container can. */
  virtual bool Shows(const ZolVidWidget* widget) const { return true; }

  /** Sends its notification of class `N` to the father. One that nobody asked for is never sent: the answer is then
   * false. */
  template <class N>
  bool SendOwnNotification()
  {
    ZolNotification* const made = FindOwnNotification(N::MetaObject());
    if (made) SendNotification(GetFather(), made);
    return made;
  }
  /** The user changed this property: whoever is bound to it reads it. */
  void AnnounceChange(const char* property);

  /** The room that the content needs: here, that of its largest widget. */
  virtual ZolMathPoint2Df ComputeDimension() const;

  // What the user does. The focus has moved before.
  /** False for decoration, which the mouse goes through. */
  virtual bool TakesMouse() const { return true; }
  /** Whether the Tab key stops here. */
  virtual bool IsTabStop() const { return false; }
  /** Whether the widget that has the focus keeps it when the user acts on this one. */
  virtual bool LeavesFocus() const { return false; }
  virtual void OnUserEnter() { Raise(MouseEnter()); }
  virtual void OnUserLeave() { Raise(MouseLeave()); }
  virtual void OnUserPress() {}
  virtual void OnUserRelease() {}
  virtual void OnUserClick() {}
  virtual void OnUserDoubleClick() {}
  /** False: the key goes on to the container. */
  virtual bool OnUserKey(ZolVidKey key, int modifiers) { return false; }
  /** One character or a pasted text, in place of the selection; false when it takes no text. */
  virtual bool OnUserInput(const ZolUnicodeString& text) { return false; }
  virtual void OnUserFocusIn() {}
  virtual void OnUserFocusOut() {}

private:
  friend class ZolVidDriver;
  friend class ZolVidLayCollection;
  class Farewell;

  bool _visible = true;
  bool _enabled = true;
  ZolMathPoint2Df _minimum;
  ZolMathPoint2Df _dimension;
  ZolUnicodeString _tooltip;
  int _dragMode = 0;
  int _dropMode = 0;
  int _possibleEffects = 1;
  int _dropLocations = 0;
  ZolVidWidget* _container = nullptr;
  std::shared_ptr<const ZolVidLayConstraints> _constraints;  // how the container places it
  std::vector<ZolVidWidget*> _content;
  ZolNUVEventHandlersSupport _handlers;
};
