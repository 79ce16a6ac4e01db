#pragma once
#include <functional>

#include "ZolMemStyle.h"
#include "ZolQelVIDDialog.h"

class ZolMemValue;

/** A small panel that remembers the values of the editors and icon boxes in its layouts. */
class ZolQelMemVIDDlg : public ZolQelVIDDialog {
  ZOL_CLASS(ZolQelMemVIDDlg);

public:
  /** All values lie in one preference repository. */
  ZolQelMemVIDDlg(const ZolString& name, int buttons, const ZolString& repositoryName);

  const ZolString& GetRepositoryName() const { return _repositoryName; }
  void SetCurrentStyle(const ZolUnicodeString& standardName, const ZolUnicodeString& styleName)
  {
    _style.Set(standardName, styleName);
  }
  /** Mode 0: something is created, and the panel starts from the style or from the remembered values. */
  void Display(int mode, int notify);
  /** Remembers the values. */
  void Apply() { StoreValues(this); }

protected:
  /** Puts the widgets back to the values of the current style. */
  virtual void ResetWidgets() {}

private:
  void InitForCreation(int notify);
  void SetResetHelp();
  void ResetWidgetsCB(ZolCommand*, ZolNotification*, void*) { ResetWidgets(); }

  // Of a layout, or of the whole panel.
  void StoreValues(ZolCommand* node);
  void RestoreValues(ZolCommand* node, int notify);
  void ForEachValue(ZolCommand* node, const std::function<void(ZolMemValue&)>& act);

  ZolMemStyle _style;
  ZolString _repositoryName;
  bool _hasResetButton;
  bool _isListening = false;  // to its own Reset button
};
