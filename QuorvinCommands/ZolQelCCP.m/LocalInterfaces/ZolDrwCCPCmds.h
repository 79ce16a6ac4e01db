#pragma once
#include "ZolDrwCCPCmdAdapter.h"

/** Cuts what is selected into the clipboard. The names of views stay. */
class ZolDrwCCP_CutCom : public ZolDrwCCPCmdAdapter {
  ZOL_CATALOG(ZolDrwCCP_CutCom, ZolDrwCCPCmdAdapter);

public:
  ZolDrwCCP_CutCom() : ZolDrwCCPCmdAdapter("CutCom", ZolCCP_Actor::Cuts) {}

protected:
  HRESULT Virtual_Activate(ZolCommand* from, ZolNotification* notification) override;
  HRESULT Virtual_CheckElement(ZolPathElement* path, const ZolSO& checkList, bool& continues,
                               bool& isAdded) override;
  bool Virtual_Process() override;
  const ZolString& Virtual_GetCatalogName() override;

private:
  bool _isDatumCurveAsked = false, _isViewTextTold = false;
};

/** Deletes what is selected; the names of views only when the user says so, or when nothing else is selected. */
class ZolDrwCCP_DeleteCom : public ZolDrwCCPCmdAdapter {
  ZOL_CATALOG(ZolDrwCCP_DeleteCom, ZolDrwCCPCmdAdapter);

public:
  ZolDrwCCP_DeleteCom() : ZolDrwCCPCmdAdapter("DeleteCom", ZolCCP_Actor::Deletes) {}

protected:
  HRESULT Virtual_Activate(ZolCommand* from, ZolNotification* notification) override;
  HRESULT Virtual_CheckElement(ZolPathElement* path, const ZolSO& checkList, bool& continues,
                               bool& isAdded) override;
  bool Virtual_Process() override;
  const ZolString& Virtual_GetCatalogName() override;

private:
  std::optional<bool> _deletesViewTexts;
};
