#pragma once
#include <functional>

#include "ZolFrmDialog.h"
#include "ZolMemStyle.h"

class ZolMemValue;

/**
 * Base of the classic dialogs that remember what the user has entered in their remembering widgets. A Reset button, where the
 * administrator allows one, puts the widgets back to the drafting standard's style; it is the dialog's Apply button.
 */
class ZolDrwMemDialog : public ZolFrmDialog {
  ZOL_CLASS(ZolDrwMemDialog);
  ZOL_CATALOG(ZolDrwMemDialog, ZolFrmDialog);

public:
  /** All values lie in one preference repository. A dialog with a Reset button is named with "_WithResetButton". */
  ZolDrwMemDialog(ZolDialog* father, const ZolString& name, uint64_t style, int withReset,
                  const ZolString& repositoryName);

  /** Makes the widgets. */
  virtual void Build() = 0;

  const ZolString& GetRepositoryName() const { return _repositoryName; }
  void SetCurrentStyle(const ZolUnicodeString& standardName, const ZolUnicodeString& styleName)
  {
    _style.Set(standardName, styleName);
  }
  /** Mode 0: something is created, and the dialog starts from the style or from the remembered values. With `notify` the
   * widgets tell of them. */
  void Display(int mode, int notify);
  void InitForCreation(int notify);
  /** Remembers the values. */
  void Apply() { StoreValues(this); }

protected:
  /** Puts the widgets back to the values of the current style. */
  virtual void ResetWidgets() {}

private:
  static bool IsWithResetButton();
  void SetResetHelp();
  void ResetWidgetsCB(ZolCommand*, ZolNotification*, void*) { ResetWidgets(); }

  // Of the widgets directly in the node, and in its remembering frames.
  static void StoreValues(ZolDialog* node);
  static void RestoreValues(ZolDialog* node, int notify);
  static void ForEachValue(ZolDialog* node, const std::function<void(ZolMemValue&)>& act);

  ZolMemStyle _style;
  ZolString _repositoryName;
  bool _hasResetButton;
  bool _isListening = false;  // to its own Reset button
};
