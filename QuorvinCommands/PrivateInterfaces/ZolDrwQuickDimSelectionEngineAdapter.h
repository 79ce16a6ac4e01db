#pragma once
#include "ZolQuickDimSelectionEngineExt.h"

/** What may be measured in a drawing, and how crossings are made there. */
class ZolDrwQuickDimSelectionEngineAdapter : public ZolQuickDimSelectionEngineExt {
  ZOL_CLASS(ZolDrwQuickDimSelectionEngineAdapter);

public:
  ~ZolDrwQuickDimSelectionEngineAdapter() override;
  bool IsElementInRepContext() override;
  HRESULT SetSelectionScope(unsigned scope) override;

protected:
  ZolDrwQuickDimSelectionEngineAdapter(ZolCommand* father, const ZolString& name, unsigned style);

  ZolDimIntersectionAgentExt* CreateIntersectionAgent(const ZolString& name) override;
  unsigned char FilterSelection(ZolDialogAgent* agent, void*) override;
  std::vector<ZolBaseUnknown_var> CreateIntersection() override;
  unsigned char Action_CreateObjects(void*) override;

private:
  /** By the style. */
  bool IsAutorizedElement(const ZolBaseUnknown_var& element) const;
  /** Whether it can be the next one after what is selected. */
  bool IsNextElement(const ZolBaseUnknown_var& element) const;
};
