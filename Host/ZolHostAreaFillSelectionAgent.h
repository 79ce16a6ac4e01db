#pragma once
#include "ZolAreaFillSelectionAgent.h"

/** Selects the curves of a drawing that are to bound an area. What it has selected is the current selection too. */
class ZolHostAreaFillSelectionAgent : public ZolAreaFillSelectionAgent {
  ZOL_CLASS(ZolHostAreaFillSelectionAgent);

public:
  explicit ZolHostAreaFillSelectionAgent(const ZolString& name) : ZolAreaFillSelectionAgent(name) {}

protected:
  int CheckAssociativity(const Elements& selected) override;
  bool AddSelectedPath(ZolPathElement* path, Elements& selected) override;
  void MoveSelectedElement(ZolAreaFillSelectedElem* element, Elements& to, int isUndone) override;
  void SetElementSelected(ZolAreaFillSelectedElem* element, int on) override;
  void GetElements(const Elements& selected, ZolListValZolBaseUnknown_var& elements) override;
  bool IsAlreadySelected(const Elements& selected, ZolPathElement* path) override;
  bool IsValidPath(ZolPathElement* path) override;
  void ResetElements(const ZolListValZolBaseUnknown_var& used, const Elements& selected, int flag) override;

private:
  bool IsSelected(const ZolVar<ZolAreaFillSelectedElem>& element);
};
