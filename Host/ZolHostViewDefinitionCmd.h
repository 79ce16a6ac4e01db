#pragma once
#include "ZolWkvViewChangeViewSupportCmd.h"

class ZolHostChangeViewSupport;

/** Defines the selected views of a layout, or a new one on the current sheet. The factory's argument is the type of the dialog. */
class ZolHostViewDefinitionCmd : public ZolWkvViewChangeViewSupportCmd {
  ZOL_CLASS(ZolHostViewDefinitionCmd);

public:
  explicit ZolHostViewDefinitionCmd(void* dialogType = nullptr);
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  ZolPathElementAgent* CreateSupportReferenceAgent() override;
  ZolPathElementAgent* CreateOrientationReferenceAgent() override;
  ZolHjqViewpointAgent* CreateViewpointAgent() override;
  ZolDialogState* CreateSelectViewState(const ZolString& name) override { return GetInitialState(name); }
  ZolDialogState* CreateEditionState(const ZolString& name) override { return AddDialogState(name); }
  ZolDialogAgent* CreatePreviewAgent(const ZolString& name) override;
  void HighlightSupportReference(ZolBaseUnknown_var& reference, unsigned char on) override;

  unsigned char IsScaleInheritanceAvailable() override { return 0; }
  unsigned char GetInheritedScale(double& scale) override { return 0; }
  HRESULT ProcessSupportCapture(ZolListValZolBaseUnknown_var& views, ZolBaseUnknown_var& capture,
                                ZolPathElement* support, ZolBaseUnknown_var& output) override
  {
    return S_OK;
  }
  // The views tell themselves what has become different.
  void OnViewsModified(ZolListValZolBaseUnknown_var& views) override {}
  void AfterViewsModified(ZolListValZolBaseUnknown_var& views) override {}
  HRESULT ReplaceViewForType(ZolBaseUnknown_var& view, ZolBaseUnknown_var& supportReference,
                             unsigned char associative, ZolQelViewType type,
                             const ZolMathTransformation& supportPlacement) override;
  HRESULT GetPathTransformation(ZolPathElement* path, ZolMathTransformation& placement) override;
  unsigned char IsAngleSignReversed() override { return 0; }
  HRESULT GetListOfGVS(ZolBaseUnknown_var& view, ZolListValZolUnicodeString& ids,
                       ZolListValZolUnicodeString& names) override;
  HRESULT GetCurrentGVS(ZolUnicodeString& id) override;
  HRESULT SetCurrentGVS(ZolUnicodeString& id) override;
  HRESULT ApplyGVS(ZolBaseUnknown_var& view, ZolUnicodeString& id) override;
  void Refresh() override;
  ZolUnicodeString GetReferenceName(ZolBaseUnknown_var& reference) override;

private:
  void SelectAlone(const ZolBaseUnknown_var& view);

  const ZolQelViewType _newType;
  const bool _isNew;
  ZolBaseUnknown_var _newView;
};
