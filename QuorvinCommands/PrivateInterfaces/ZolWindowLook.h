#pragma once
#include "ZolVidFraMessageBox.h"

/** How a panel's window looks and behaves. What is not named is as with any new window. */
struct ZolWindowLook {
  ZolUnicodeString title = {};
  ZolUnicodeString icon = {};
  bool isCompact = false;
  bool isResizable = false;
  bool isStretchable = false;  // sideways
  bool isModal = false;
  bool isActive = false;
  bool hasCloseButton = true;
  bool endsItself = false;  // when the user closes or answers it
};

void ZolSetLook(ZolVidFraWindow& window, const ZolWindowLook& look);

/** Gives a dialog its buttons; Enter and Escape press them. */
template <class Father, class Arguments>
void ZolAddOkAndCancel(ZolVidFraDialog& dialog, Father* father,
                       void (Father::*onOk)(ZolBaseUnknown*, Arguments*),
                       void (Father::*onCancel)(ZolBaseUnknown*, Arguments*))
{
  dialog.SetStandardButtons(ZolVidFraDialog::OK | ZolVidFraDialog::Cancel);
  dialog.SetDefaultButton(ZolVidFraDialog::OK);
  dialog.SetEscapeButton(ZolVidFraDialog::Cancel);
  dialog.AddHandler(ZolVidFraDialog::AcceptButtonClicked(), ZolNUVMethodHandler(father, onOk));
  dialog.AddHandler(ZolVidFraDialog::RejectButtonClicked(), ZolNUVMethodHandler(father, onCancel));
}

enum ZolMessageIcon { ZolInformationIcon = 2, ZolWarningIcon, ZolErrorIcon };

struct ZolMessage {
  ZolMessageIcon icon;
  ZolUnicodeString text;
  ZolUnicodeString informativeText;
};

/** Shows a box that the user can only close. It ends itself. */
ZolVidFraMessageBox* ZolShowMessage(ZolCommand* father, const ZolString& name, const ZolMessage& message,
                                    ZolWindowLook look);
