/*
 * Fits the base command for principal views to a drawing: where its options come from, which
 * drawing it works on, and how views are created and removed. Computing already puts views on the
 * sheet, so committing has nothing left to do. The primary view must be computed before the
 * others, which are placed around it.
 */
#pragma once
#include "ZolQelPrincipalViewsCmd.h"

class ZolSheetObject;

/** Principal views of the 3D model of a drawing, on its current sheet. */
class ZolHostPrincipalViewsCmd : public ZolQelPrincipalViewsCmd {
  ZOL_CLASS(ZolHostPrincipalViewsCmd);

public:
  ZolHostPrincipalViewsCmd();
  void BuildGraph() override;

  HRESULT GetSettingRepositoryName(ZolString& name) override;
  HRESULT GetPreferenceRepositoryName(ZolString& name) override;
  HRESULT GetStandardObject(ZolBaseUnknown_var& object) override;
  ZolQelViewPreviewAgent* CreateViewPreviewAgent(const ZolString& name) override;
  ZolDialogState* CreatePrimaryViewState(const ZolString& name) override;
  HRESULT CompleteFinalState(ZolDialogState* state) override;

  /* `primaryView` goes in and out: the view of the last call is kept or replaced. */
  HRESULT ComputePrimaryView(const ZolIQeiViewBox_var& box, ZolBaseUnknown_var& primaryView) override;
  /* Appends to `principalViews` without clearing it. */
  HRESULT ComputePrincipalViews(const ZolIQeiViewBox_var& box, const ZolBaseUnknown_var& primaryView,
                                const ZolRawCollint& types,
                                ZolListValZolBaseUnknown_var& principalViews) override;
  /** They are on the sheet already. */
  HRESULT CommitViews(const ZolListValZolBaseUnknown_var& views) override { return S_OK; }
  HRESULT RemovePrincipalView(const ZolBaseUnknown_var& view) override;

private:
  /* May be null, so callers must test it. */
  ZolSheetObject* GetCurrentSheet();
};
