/*
 * Applies a set of look settings to a window in one call, and uses it to show message boxes with a
 * single Close button.
 */
#include "ZolWindowLook.h"

void ZolSetLook(ZolVidFraWindow& window, const ZolWindowLook& look)
{
  window.SetTitle(look.title);
  window.SetIconName(look.icon);
  window.SetCompactFlag(look.isCompact);
  window.SetResizableFlag(look.isResizable);
  window.SetHorizontallyStretchableFlag(look.isStretchable);
  window.SetModalFlag(look.isModal);
  window.SetActiveFlag(look.isActive);
  window.SetCloseButtonFlag(look.hasCloseButton);
  window.SetAutoCloseFlag(look.endsItself);
}

ZolVidFraMessageBox* ZolShowMessage(ZolCommand* father, const ZolString& name, const ZolMessage& message,
                                    ZolWindowLook look)
{
  auto* const box = new ZolVidFraMessageBox(father, name);
  // The look is passed by value, so forcing this flag leaves the caller's copy unchanged. The
  // escape key also answers with Close.
  look.endsItself = true;
  ZolSetLook(*box, look);
  box->SetStandardButtons(ZolVidFraDialog::Close);
  box->SetEscapeButton(ZolVidFraDialog::Close);
  box->SetActionIcon(message.icon);
  box->SetText(message.text);
  box->SetInformativeText(message.informativeText);
  // Shown last, once everything is set.
  box->SetVisibleFlag(1);
  return box;
}
