#pragma once
#include "ZolIPLMComponent.h"
#include "ZolQelEditFilterCmd.h"

class ZolUnfilteredView;

/** Edits the visualization filter of the selected layout view. Its 3D filters are those of one product. */
class ZolHostEditFilterCmd : public ZolQelEditFilterCmd {
  ZOL_CLASS(ZolHostEditFilterCmd);

public:
  ZolHostEditFilterCmd();
  ~ZolHostEditFilterCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

  /** Counts for commands that start from now on. Without a product they edit no 3D filters. */
  static void SetProduct(ZolBaseUnknown* product) { s_product = product; }

protected:
  ZolQelFilterableObjectAgent* CreateFilterableObjectAgent() override;
  ZolDialogState* GetMainState() override { return GetInitialState("EditFilterState"); }
  HRESULT GetProductForObjectFilters(ZolIPLMComponent_var& product) override;
  HRESULT GetObjectsToRefresh(ZolListValZolBaseUnknown_var& objects) override;

private:
  explicit ZolHostEditFilterCmd(ZolPathElement* view);

  static ZolBaseUnknown_WR s_product;
  std::unique_ptr<ZolUnfilteredView> _unfiltered;
};
