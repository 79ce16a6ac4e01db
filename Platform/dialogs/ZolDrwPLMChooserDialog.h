#pragma once
#include <optional>

#include "ZolDlgDialog.h"
#include "ZolList.h"
#include "ZolOwned.h"

/** The window of a file chooser, with what the user has chosen there. */
class ZolFileChooserWindow : public ZolDlgDialog {
  ZOL_CLASS(ZolFileChooserWindow);

public:
  using ZolDlgDialog::ZolDlgDialog;
  std::optional<ZolUnicodeString> path;
  ZolListValZolUnicodeString labels, filters;  // one a kind of file
};

/** Lets the user choose a file. OK and Cancel only notify; the owner hides the chooser and deletes it. */
class ZolDrwPLMChooserDialog {
public:
  /** The command gets the notifications; it may be null. */
  HRESULT Initialize(ZolDialog* parent, ZolCommand* father, const ZolString& name,
                     const ZolUnicodeString& title, const ZolListValZolUnicodeString& labels,
                     const ZolListValZolUnicodeString& filters, bool flag, int mode);
  /** ZolDlgShow or ZolDlgHide; E_FAIL before it is initialized. */
  HRESULT SetVisibility(unsigned code);
  HRESULT GetDiaOKNotification(ZolNotification*& notification, ZolCommand*& sender) const;
  HRESULT GetDiaCANCELNotification(ZolNotification*& notification, ZolCommand*& sender) const;
  /** Empty when OK came without one; E_FAIL when nothing was ever chosen. */
  HRESULT GetPathFromSelection(ZolUnicodeString& path) const;

private:
  ZolOwned<ZolFileChooserWindow> _window;
};
