#include "ZolQelTextLinkTemplateDlg.h"

#include "ZolIDrwText.h"

ZOL_REGISTER(ZolQelTextLinkTemplateDlg, Implementation, ZolDlgDialog, "ZolNull");

ZolQelTextLinkTemplateDlg::ZolQelTextLinkTemplateDlg(const ZolIDrwText_var&)
    : ZolDlgDialog(GetMainWindow(), "TextTemplateDlg", 0x8400001)
{
  SetVisibility(ZolDlgHide);
}

HRESULT ZolQelTextLinkTemplateDlg::Build() { return E_FAIL; }

HRESULT ZolQelTextLinkTemplateDlg::UpdateSensitivity() { return E_UNEXPECTED; }
