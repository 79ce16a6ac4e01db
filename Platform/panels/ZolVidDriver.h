#pragma once
#include <vector>

#include "ZolVidColor.h"
#include "ZolVidWidget.h"

/**
 * Plays the user of declarative panels; the library never uses it.
 * Each action is one turn and is over when the call returns. It is refused, and answers false, when the widget is null,
 * hidden, disabled or about to go, itself or by a container, or when a later modal window is open. Then, in this order:
 * the focus moves, and the editor that loses it tells what was typed; the widget changes; two-way bindings write; its
 * notification is sent; its event is raised.
 */
class ZolVidDriver {
public:
  // ---- What the user sees

  /** The newest window of that name, shown or not. */
  static ZolVidFraWindow* FindWindow(const ZolString& name);
  static std::vector<ZolVidFraWindow*> GetVisibleWindows();
  /** The first widget of that name in the whole tree below, nested styles included. */
  static ZolVidWidget* Find(ZolVidWidget* root, const ZolString& name);

  // ---- What the user does

  /** Press and release, two turns like any click; true when the press was accepted. The focus moves at the press. */
  static bool Click(ZolVidWidget* widget);
  static bool Press(ZolVidWidget* widget);
  /** Released where it was pressed, the widget is clicked. */
  static bool Release(ZolVidWidget* widget);
  static bool DoubleClick(ZolVidWidget* widget);
  static bool MouseEnter(ZolVidWidget* widget);
  static bool MouseLeave(ZolVidWidget* widget);
  /** Character by character, in place of the selection. */
  static bool Type(ZolVidWidget* editor, const ZolUnicodeString& text);
  /** The whole text as one input. */
  static bool Paste(ZolVidWidget* editor, const ZolUnicodeString& text);
  /** In the focused widget when that lies in this one and can be reached, else the focus moves here. A key that a widget
   * does not take goes on to its containers. */
  static bool Key(ZolVidWidget* widget, ZolVidKey key, int modifiers = 0);
  static bool SetFocus(ZolVidWidget* widget);

  /** A line of a combo or an entry of a flyout, from 0. */
  static bool Pick(ZolVidWidget* choice, int index);
  /** A click on a row of a list view, with the keys that are held in the current viewer. */
  static bool PickRow(ZolVidWidget* listView, int row);
  /** In the menu that a right click opens. */
  static bool PickInMenu(ZolVidWidget* listView, const ZolUnicodeString& text);
  static bool EnterValue(ZolVidWidget* spinBox, double value);
  static bool Expand(ZolVidWidget* expander, int expanded);
  /** Drops the source on the target; true when the target took the data. The points lie in the widgets. */
  static bool Drag(ZolVidWidget* source, ZolVidWidget* target,
                   const ZolMathPoint2Df& from = ZolMathPoint2Df(),
                   const ZolMathPoint2Df& to = ZolMathPoint2Df());
  /** A window's own button: 2 OK, 4 Yes, 8 No, 16 Cancel, 32 Close. Refused when it is absent or disabled. */
  static bool PressStandardButton(ZolVidWidget* dialog, int button);
  /** By its close button. */
  static bool CloseWindow(ZolVidWidget* window);
  /** Colour and transparency are then defined. */
  static bool PickColor(ZolVidWidget* picker, const ZolVidRGBA& color);

  /** Where the Tab key leads in this window. */
  static ZolVidWidget* FindTabStop(ZolVidFraWindow* window);

  /** Closes what is open. */
  static void Reset();

private:
  template <class Action>
  static bool Do(ZolVidWidget* widget, bool movesFocus, Action action);
  template <class Action>
  static bool Point(ZolVidWidget* widget, bool movesFocus, Action action);
  static bool CanReach(ZolVidWidget* widget);
  static void MoveFocus(ZolVidWidget* widget);
};
