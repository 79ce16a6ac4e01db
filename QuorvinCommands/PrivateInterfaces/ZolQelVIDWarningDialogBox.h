#pragma once
#include "ZolQeuVIDWarningDialogBox.h"

class ZolPathElement;

/** Warns before an element outside the context in which the user works is used. The user can switch the warning off. */
class ZolQelVIDWarningDialogBox : public ZolQeuVIDWarningDialogBox {
  ZOL_CLASS(ZolQelVIDWarningDialogBox);

public:
  enum WarningType : int { NoWarning = 0, OutsideCurrentAssembly = 1, OutsideFavoriteContext = 2 };

  /** No warning after a failure. */
  static HRESULT IsWarningDialogBoxNeeded(ZolFrmEditor* editor, ZolPathElement* picked, WarningType& type);

  ZolQelVIDWarningDialogBox(ZolCommand* father, ZolFrmEditor* editor, WarningType type);
  void CreateDlgBox();
};
