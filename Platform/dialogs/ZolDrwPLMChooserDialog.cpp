/*
 * Wraps a file chooser window behind calls that return HRESULT. Initialize creates and fills the
 * window; until then the other methods fail with E_FAIL. Afterwards the caller shows it, listens
 * for OK or Cancel and reads the path.
 */
#include "ZolDrwPLMChooserDialog.h"

ZOL_REGISTER(ZolFileChooserWindow, Implementation, ZolDlgDialog, "ZolNull");

HRESULT ZolDrwPLMChooserDialog::Initialize(ZolDialog* parent, ZolCommand* father, const ZolString& name,
                                           const ZolUnicodeString& title,
                                           const ZolListValZolUnicodeString& labels,
                                           const ZolListValZolUnicodeString& filters, bool, int)
{
  _window = new ZolFileChooserWindow(parent, name);
  _window->SetTitle(title);
  _window->labels = labels;
  _window->filters = filters;
  // Without a command the window keeps the father it got on construction.
  if (father) _window->SetFather(father);
  return S_OK;
}

HRESULT ZolDrwPLMChooserDialog::SetVisibility(unsigned code)
{
  if (!_window) return E_FAIL;
  _window->SetVisibility(code);
  return S_OK;
}

HRESULT ZolDrwPLMChooserDialog::GetDiaOKNotification(ZolNotification*& notification,
                                                     ZolCommand*& sender) const
{
  if (!_window) return E_FAIL;
  notification = _window->GetDiaOKNotification();
  // The window is the sender, so the caller needs this pair to listen for the right notification
  // from the right object.
  sender = _window;
  return S_OK;
}

HRESULT ZolDrwPLMChooserDialog::GetDiaCANCELNotification(ZolNotification*& notification,
                                                         ZolCommand*& sender) const
{
  if (!_window) return E_FAIL;
  notification = _window->GetDiaCANCELNotification();
  sender = _window;
  return S_OK;
}

HRESULT ZolDrwPLMChooserDialog::GetPathFromSelection(ZolUnicodeString& path) const
{
  // The optional tells a path that was never set from one that is set but empty; just the first
  // fails, leaving the output untouched.
  if (!_window || !_window->path) return E_FAIL;
  path = *_window->path;
  return S_OK;
}
