#pragma once
#include <functional>
#include <vector>

#include "ZolUnicodeString.h"

class ZolBarView;
class ZolDialog;
class ZolDlgCombo;
class ZolDlgDialog;
class ZolDlgEditor;
class ZolDlgNotify;
class ZolDlgSpinner;
class ZolDlgWindow;
class ZolNotification;

/**
 * The user of the classic dialogs, for tests.
 * Each act is one turn and is over when the call returns. It answers false, with nothing changed and nothing sent,
 * when the target is null, knows no such act, or is hidden or insensitive itself or by an ancestor.
 */
class ZolDlgDriver {
public:
  /** Depth first, the root included. A path "frame/widget" finds its last name below the others. */
  static ZolDialog* Find(ZolDialog* root, const char* name);
  /** All living dialogs in the order of their creation, shown or not. */
  static std::vector<ZolDialog*> Windows();

  /** Push button, check or radio button, menu item, icon of an icon box. */
  static bool Press(ZolDialog* widget);
  /** A line of a combo or list, an icon of an icon box; a further click takes a line of a multiple list away. */
  static bool Choose(ZolDialog* widget, int line);
  /** Double click. */
  static bool Activate(ZolDialog* list, int line);
  static bool Focus(ZolDialog* widget);

  /** Types over the selection; false also when the editor refuses it. */
  static bool Type(ZolDlgEditor* editor, const ZolUnicodeString& text);
  static bool Select(ZolDlgEditor* editor, int start, int end);
  /** Backspace and Delete edit the focused editor, other keys are accelerators, which leave the focus where it is. */
  static bool Key(ZolDialog* dialog, unsigned keysym);
  static bool TypeField(ZolDlgCombo* combo, const ZolUnicodeString& text);

  /** In the spinner's own unit: metres, radians or a plain number. */
  static bool Spin(ZolDlgSpinner* spinner, double value);
  /** In the unit that the user sees. */
  static bool SpinShown(ZolDlgSpinner* spinner, double shown);
  static bool SpinUp(ZolDlgSpinner* spinner);
  static bool SpinDown(ZolDlgSpinner* spinner);

  static bool PressOK(ZolDlgDialog* dialog);
  /** In a file chooser; OK. */
  static bool ChooseFile(ZolDialog* chooser, const ZolUnicodeString& path);
  static bool PressApply(ZolDlgDialog* dialog);
  static bool PressCancel(ZolDlgDialog* dialog);
  static bool PressClose(ZolDlgDialog* dialog);
  static bool PressHelp(ZolDlgDialog* dialog);
  static bool CloseWindow(ZolDlgWindow* window);

  /** For the next blocking box, or the next one of that name. */
  static void QueueAnswer(int answer, const char* boxName = nullptr);

  struct Message {
    ZolString name;
    ZolUnicodeString title;
    ZolUnicodeString text;
    uint64_t style = 0;
    bool blocking = false;
    int answer = 0;
    bool unanswered = false;
  };
  /** What the user was told since the last reset. */
  static const std::vector<Message>& Messages();
  static void ClearMessages();
  /** A notice without a box. */
  static void Log(const ZolString& name, const ZolUnicodeString& text);
  /** A box that waits for no answer. */
  static void Log(const ZolDlgNotify& box, const ZolUnicodeString& text);

  /** The newest living bar of that name. */
  static ZolBarView* FindBar(const char* name);
  static bool PressBar(ZolBarView* bar, const ZolString& item);

  static void Reset();

private:
  friend class ZolDlgNotify;
  static bool Perform(ZolDialog* widget, const std::function<void()>& act, bool movesFocus = true);
  static bool PressButton(ZolDlgDialog* dialog, int button, ZolNotification* (ZolDlgDialog::*getter)() const);
  static int Answer(ZolDlgNotify* box, const ZolUnicodeString& message);
};
