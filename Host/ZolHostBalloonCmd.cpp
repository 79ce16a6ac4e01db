/*
 * Tells the general balloon command what it works on in a drawing: the active drawing as the scope
 * of the numbers, and the target as the object to be reported.
 */
#include "ZolHostBalloonCmd.h"

#include "ZolDftEditorToolbox.h"
#include "ZolIDrawing.h"
#include "ZolIReport.h"

ZOL_REGISTER(ZolHostBalloonCmd, Implementation, Zol2DBaseTextCmdExt, "ZolNull");
ZOL_FACTORY(ZolHostBalloonCmd);

ZolHostBalloonCmd::ZolHostBalloonCmd(ZolPathElement* path) : Zol2DBaseBalloonCmd(ClassName(), path) {}

HRESULT ZolHostBalloonCmd::RetrieveNumberingScope(ZolBaseUnknown_var& scope)
{
  scope = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor());
  // Without an active drawing there is nothing to number in, which is a failure.
  return scope ? S_OK : E_FAIL;
}

HRESULT ZolHostBalloonCmd::RetrieveReportableObject()
{
  _reportableObject = ZolIReportableObject_var(GetTarget());
  // A target that cannot be reported gives S_FALSE, which still counts as success for SUCCEEDED.
  return _reportableObject ? S_OK : S_FALSE;
}
