/*
 * Offers focus, help and OK button services for a widget given by pointer, each refusing a null
 * one before doing anything.
 */
#include "ZolQeuDialogToolbox.h"

#include "ZolDlgDialog.h"
#include "ZolMsgCatalog.h"

HRESULT ZolQeuDialogToolbox::SetFocusOnWidget(ZolDialog* widget)
{
  ZOL_CHECK_PTR(widget, return E_INVALIDARG);
  widget->SetFocus();
  return S_OK;
}

HRESULT ZolQeuDialogToolbox::SetHelp(ZolDialog* widget, const ZolString& catalog, const ZolString& key)
{
  ZOL_CHECK_PTR(widget, return E_INVALIDARG);
  // For key "Box" the three lookups use "Box.Help", "Box.ShortHelp" and "Box.LongHelp".
  widget->SetHelp(ZolMsgCatalog::BuildMessage(catalog, key + ".Help"));
  widget->SetShortHelp(ZolMsgCatalog::BuildMessage(catalog, key + ".ShortHelp"));
  widget->SetLongHelp(ZolMsgCatalog::BuildMessage(catalog, key + ".LongHelp"));
  return S_OK;
}

HRESULT ZolQeuDialogToolbox::SetDialogOKBtnSensitivity(ZolDialog* widget, unsigned code)
{
  ZOL_CHECK_PTR(widget, return E_INVALIDARG);
  // The search starts at the widget itself, so a dialog may be passed directly, and stops at the
  // nearest dialog, leaving outer ones alone.
  for (ZolDialog* parent = widget; parent; parent = parent->GetParentDialog()) {
    auto* const dialog = dynamic_cast<ZolDlgDialog*>(parent);
    if (!dialog) continue;
    dialog->SetButtonSensitivity(ZolDlgDialog::OKButton, code);
    return S_OK;
  }
  return E_FAIL;
}
