#pragma once
#include "ZolDftPLMFilterServices.h"
#include "ZolIPLMComponent.h"
#include "ZolIType.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class ZolVidDialogAgent;
class ZolVidFraMessageBox;

/**
 * Picks a 3D filter for its father command, and makes an aggregated filter of it that is stored on the filtered product. It
 * sits in a state of the father, who reads the result at its normal end and re-arms it for the next filter.
 */
class ZolQelKvoFilterAggregateCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelKvoFilterAggregateCmd);
  ZOL_CATALOG(ZolQelKvoFilterAggregateCmd, ZolStateCommand);

public:
  ZolQelKvoFilterAggregateCmd(const ZolString& name, std::uint64_t behavior);
  void BuildGraph() override;
  /** Also takes back its question. */
  void InitializeAcquisition() override;

  /** Only filters of this product are accepted; null: of any. */
  void SetUsedProduct(const ZolIPLMComponent_var& product);
  /** Those that the father has already. */
  void SetUsedFilterList(const std::vector<ZolIPLMComponent_var>& filters);
  void GetFilterAndProduct(ZolIPLMComponent_var& filter, ZolIPLMComponent_var& product) const;
  static HRESULT DisplayKvoFiltersQueryResults(const ZolIPLMComponent_var& product,
                                               const ZolUnicodeString& text);

protected:
  void HideWork() override;
  void ShowWork() override;

private:
  unsigned char Filter_PVS(ZolDialogAgent*, void*);
  unsigned char Action_FilterSelected(void*);
  unsigned char Cond_FilterSelectionRefused(void*);
  void Action_ShowFilterSelectionRefused();
  unsigned char Cond_FilterIsAnAggregatedFilter(void*);
  void Action_ReturnAggregated();
  unsigned char Cond_FilterNeverAggregated(void*);
  unsigned char Action_AggregateFilter(void*);
  unsigned char Cond_FilterAlreadyAggregated(void*);
  unsigned char Action_ShowAlreadyAggregatedPanel(void*);
  void Action_HideAlreadyAggregatedPanel();
  unsigned char Action_ReAggregateFilter(void*);

  void ForgetSelection();
  static HRESULT Load(ZolIPLMComponent_var& filter);
  /** Finds a free name for the aggregated filter, and how many were taken. */
  HRESULT CheckName();
  unsigned char Store(const ZolUnicodeString* name);
  unsigned char Refuse(const char* reason);

  ZolOwned<ZolPathElementAgent> _selectionAgent;
  ZolOwned<ZolVidDialogAgent> _reAggregateAgent, _standardChangeAgent;
  ZolOwned<ZolVidFraMessageBox> _alreadyAggregated;
  ZolDialogState* _panelState = nullptr;
  ZolIPLMComponent_var _selected, _usedProduct, _result;
  bool _isProductOfFilter = false;  // the used product comes from the selected filter, not from the father
  bool _isNameChecked = false;
  ZolUnicodeString _candidate;
  ZolString _refusalText, _refusalInformativeText;
  ZolListValZolUnicodeString _usedKeys;
  int _takenCount = 0;
  ZolDftPLMFilterServices _services;
  ZolIType_var _filterType, _aggregatedType;
};
