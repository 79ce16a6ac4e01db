#pragma once
#include "ZolString.h"
#include "ZolTypes.h"

class ZolDialog;

/** Services on widgets; E_INVALIDARG without one. */
class ZolQeuDialogToolbox {
public:
  static HRESULT SetFocusOnWidget(ZolDialog* widget);
  /** The texts of "<key>.Help", "<key>.ShortHelp" and "<key>.LongHelp"; those that the catalog does not have are empty. */
  static HRESULT SetHelp(ZolDialog* widget, const ZolString& catalog, const ZolString& key);
  /** Of the dialog that holds the widget; E_FAIL when none does. */
  static HRESULT SetDialogOKBtnSensitivity(ZolDialog* widget, unsigned code);
};
