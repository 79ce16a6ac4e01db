/*
 * Lets the user choose a style from a combo box and translates between its lines and the style
 * identifiers. SetStyles fills _ids and the combo side by side, in the same order.
 */
#include "ZolQelGVSFrm.h"

#include "ZolDlgCombo.h"
#include "ZolDlgLabel.h"

ZOL_REGISTER(ZolQelGVSFrm, Implementation, ZolDlgFrame, "ZolNull");

ZolQelGVSFrm::ZolQelGVSFrm(ZolDialog* parent, const ZolString& name) : ZolViewDefinitionFrame(parent, name)
{
  StretchColumn(3);
  Add<ZolDlgLabel>("pLblWarningBefore", 1, 1);
  Add<ZolDlgLabel>("pLblWarning", 1, 2);
  Add<ZolDlgLabel>("pLblStyle", 1, 3);
  _combo = Add<ZolDlgCombo>("pCmbStyle", 1, 4);
  _combo->SetDropDownWidth(25);
  _combo->SetVisibleTextWidth(15);
  _combo->SetVisibleLineCount(10);
  AcceptOn(_combo, _combo->GetComboSelectNotification(), _agent);
}

HRESULT ZolQelGVSFrm::GetStyle(ZolUnicodeString& id)
{
  const int line = _combo->GetSelect();
  ZOL_CHECK_TRUE(line >= 0 && line < _ids.Size(), return E_UNEXPECTED);
  id = _ids[line + 1];
  return S_OK;
}

HRESULT ZolQelGVSFrm::SetStyle(const ZolUnicodeString& id)
{
  const int position = _ids.Locate(id);
  if (!position) return S_FALSE;
  _combo->SetSelect(position - 1);
  return S_OK;
}

HRESULT ZolQelGVSFrm::SetStyles(const ZolListValZolUnicodeString& ids,
                                const ZolListValZolUnicodeString& names)
{
  _ids.RemoveAll();
  // A mismatch leaves _ids empty, so GetStyle then fails instead of giving a wrong identifier.
  ZOL_CHECK_TRUE(ids.Size() == names.Size(), return E_UNEXPECTED);
  _ids = ids;
  _combo->ClearLines();
  for (const ZolUnicodeString& name : names) _combo->SetLine(name);
  return S_OK;
}
