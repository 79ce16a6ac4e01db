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
  bool FindPathElementData(ZolIView_var& view, ZolVar<ZolPathElement>& path) override;
  ZolBaseUnknown_var CreateIntersection() override;
  std::unique_ptr<ZolAnn3D2DSelection> CreateAndStoreSelection(const ZolBaseUnknown_var& element,
                                                               const ZolMathPoint2D& point,
                                                               ZolAnnInfo info) override;
  ZolString GetRepositoryName() const override { return "DraftingOptions"; }
  unsigned char Condition_WarningDlgBox(void*) override;
  unsigned char Action_CreateObjects(void*) override;
};
