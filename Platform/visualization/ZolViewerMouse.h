#pragma once
#include "ZolEventDistribution.h"
#include "ZolPickPath.h"
#include "ZolSelector.h"
#include "ZolViewerEvents.h"

/**
 * The user's mouse over one viewer, and the road of its events: to the manipulator under the cursor, else to the dialog
 * engine. Whoever was pressed keeps all events until the release. Each call is one event of the user.
 */
class ZolViewerMouse {
public:
  explicit ZolViewerMouse(ZolViewer& viewer);
  ~ZolViewerMouse();

  void Move(const ZolMathPoint2D& pixel);
  /** It is over another viewer now. */
  void Leave();
  /** The second press of a double-click edits. */
  void Press(bool second = false);
  void Release();
  /** A right click. The menu is then as the receivers have filled it. */
  void OpenMenu();
  void CloseMenu();

  /** Pixels, from the top left. */
  const ZolMathPoint2Df& GetPosition() const { return _position; }
  const ZolMathPoint2D& GetExactPosition() const { return _exactPosition; }
  void SetModifiers(unsigned modifiers) { _modifiers = modifiers; }
  unsigned GetModifiers() const { return _modifiers; }
  bool IsPressed() const { return _isPressed; }
  bool IsDragging() const { return _isDragging; }
  bool IsMenuOpen() const { return _isMenuOpen; }

  /** This lies under the cursor now, wherever that is; null: what is drawn there. */
  void SetGivenPick(std::shared_ptr<ZolPickPath> pick) { _given = std::move(pick); }
  /** It counts as preactivated until the next move. When an element is being pressed, its handles take over. */
  void SetActiveManipulator(ZolManipulator* manipulator);

  /** Sends the events over an element. */
  ZolSelector* GetSelector() const { return _selector; }

  /** A handle has no use for this event of its own: it belongs to the element below. */
  static void PassOn(ZolNotification* event);
  /** The same for what a handle on a selected element leaves to the element: double-clicks, right clicks, and presses with
   * Control, which extend or reduce the selection. */
  static void PassOnToElement(ZolNotification* event);

  /** Class names of what manipulators were sent last, in order. */
  static std::vector<std::string>& GetNotifications();

private:
  /** What is under the cursor: a manipulator, an element, or nothing. */
  struct Target {
    std::shared_ptr<ZolPickPath> pick;
    std::vector<ZolBaseUnknown_var> objects;
    bool isManipulator = false;
    ZolWeakPointer<ZolManipulator> manipulator;  // null again when it has gone

    bool IsNothing() const { return !isManipulator && objects.empty(); }
    bool operator==(const Target& other) const;
  };

  Target Find() const { return Find(_given ? _given : FindTopmost()); }
  Target Find(std::shared_ptr<ZolPickPath> pick) const;
  /** The same, but of several elements the one that the active command would take with such a click. */
  Target FindWanted(ZolEventDistribution::Click click) const;
  std::shared_ptr<ZolPickPath> FindTopmost() const;
  /** The same for the dialog engine, to which manipulated reps are elements like others. */
  Target FindElement() const;
  /** The cursor has left what it was over, or entered something, or neither. */
  void Hover(const Target& now);
  void Drag();
  template <class Kind>
  void Tell(const Target& target);

  ZolViewer& _viewer;
  ZolSelector* _selector;
  ZolIndicator* _indicator;
  ZolMathPoint2Df _position;
  ZolMathPoint2D _exactPosition, _pressPosition;
  unsigned _modifiers = 0;
  std::shared_ptr<ZolPickPath> _given;
  Target _over, _pressed, _menuTarget;
  bool _isPressed = false, _isDragging = false, _isEditing = false, _isMenuOpen = false;
  bool _selects = false;  // the press may have given the element its handles
};
