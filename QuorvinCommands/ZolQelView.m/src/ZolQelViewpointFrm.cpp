/*
 * Shows the names of the reference and the point that define a viewpoint, each in a one-line
 * selector that accepts its agent when the user selects it.
 */
#include "ZolQelViewpointFrm.h"

#include "ZolDlgLabel.h"
#include "ZolDlgSelectorList.h"

ZOL_REGISTER(ZolQelViewpointFrm, Implementation, ZolDlgFrame, "ZolNull");

ZolQelViewpointFrm::ZolQelViewpointFrm(ZolDialog* parent, const ZolString& name, bool isEdition)
    : ZolViewDefinitionFrame(parent, name)
{
  StretchColumn(3);
  Add<ZolDlgLabel>("pLblReference", 1, 3);
  Add<ZolDlgLabel>("pLblPoint", 2, 3);
  _reference = AddSelector("pSelectorReference", 1, 4);
  AcceptOn(_reference, _reference->GetListSelectNotification(), _referenceAgent);
  _point = AddSelector("pSelectorPoint", 2, 4);
  AcceptOn(_point, _point->GetListSelectNotification(), _pointAgent);
  // The warning column belongs to the creation of a view; in edition, columns 1 and 2 get no
  // widgets from here.
  if (isEdition) return;
  Add<ZolDlgLabel>("pLblWarningBefore", 1, 1);
  Add<ZolDlgLabel>("pLblWarning", 1, 2);
}

HRESULT ZolQelViewpointFrm::SetRefName(const ZolUnicodeString& name)
{
  ShowName(_reference, name);
  return S_OK;
}

HRESULT ZolQelViewpointFrm::SetPointName(const ZolUnicodeString& name)
{
  ShowName(_point, name);
  return S_OK;
}
