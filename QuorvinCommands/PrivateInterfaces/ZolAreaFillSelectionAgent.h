#pragma once
#include "ZolDrwAreaFillServices.h"
#include "ZolIView.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class Zol2DBasePathElementAgent;
class ZolDrwAreaFillCompute_R9;
class ZolPathElement;

/** One element that the user has picked to bound an area. */
class ZolAreaFillSelectedElem : public ZolBaseUnknown {
  ZOL_CLASS(ZolAreaFillSelectedElem);

public:
  ~ZolAreaFillSelectedElem() override;
  virtual ZolIView_var GetView() = 0;

protected:
  ZolAreaFillSelectedElem() = default;
};

/**
 * Collects the elements of one view that are to bound an area, and marks where they cross each other. It is valued by each
 * step of the selection. The host knows what its elements are and how they are marked as selected.
 */
class ZolAreaFillSelectionAgent : public ZolStateCommand {
  ZOL_CLASS(ZolAreaFillSelectionAgent);

public:
  typedef std::vector<ZolVar<ZolAreaFillSelectedElem>> Elements;

  ~ZolAreaFillSelectionAgent() override;
  void BuildGraph() override;

  /** Elements of other views are no longer taken. */
  void SetView(const ZolIView_var& view) { _onlyView = view; }
  /** That of the selected elements; S_FALSE and an empty handle without any. */
  HRESULT GetWorkingView(ZolIView_var& view) const;
  /** On the sheet. */
  const ZolListValZolMathPoint2D& GetListOfIntersections() const { return _intersections; }
  /** 0 when an area between the selected elements can follow them. */
  int IsAssociativityPossible() { return CheckAssociativity(_selected); }
  /** Around a point of the view. */
  bool IsThereAClosedAreaFromElements(ZolDrwAreaFillCompute_R9* computer, const ZolMathPoint2D& point);

  /** Takes over what is selected in the editor, as if it was picked; what cannot be used is selected no longer. Before the first
   * use of the agent, when it answers false, that happens at its start. */
  bool RecoverCSO();
  /** Forgets the selection. The flag tells that an area was made, with the given elements around it. */
  void Reset(const ZolListValZolBaseUnknown_var& used, int flag);

  // Before the undo and the redo of a step in which the selection has changed, or was forgotten: it changes back as a whole.
  bool UR_BeforeUndoSetSelection();
  bool UR_BeforeRedoSetSelection();

protected:
  explicit ZolAreaFillSelectionAgent(const ZolString& name);

  /** 0 when they can be followed. */
  virtual int CheckAssociativity(const Elements& selected) = 0;
  /** True when something was added, and marked. */
  virtual bool AddSelectedPath(ZolPathElement* path, Elements& selected) = 0;
  /** Appends it to a list: 1 of what was undone, 0 of what is selected. */
  virtual void MoveSelectedElement(ZolAreaFillSelectedElem* element, Elements& to, int isUndone) = 0;
  virtual void SetElementSelected(ZolAreaFillSelectedElem* element, int on) = 0;
  virtual void GetElements(const Elements& selected, ZolListValZolBaseUnknown_var& elements) = 0;
  virtual bool IsAlreadySelected(const Elements& selected, ZolPathElement* path) = 0;
  /** Whether its element can bound an area. */
  virtual bool IsValidPath(ZolPathElement* path) = 0;
  virtual void ResetElements(const ZolListValZolBaseUnknown_var& used, const Elements& selected,
                             int flag) = 0;

private:
  unsigned char Filter_Selection(ZolDialogAgent*, void*);
  void Action_StoreSelection();
  HRESULT ComputeInterferences();
  /** What was selected goes to one list of selections, and the last of the other one comes back. */
  bool Exchange(std::vector<Elements>& from, std::vector<Elements>& to);

  ZolOwned<Zol2DBasePathElementAgent> _innerAgent;
  ZolIView_var _onlyView;
  Elements _selected;
  std::vector<Elements> _former, _undone;  // before each step, and after those that were undone
  ZolListValZolMathPoint2D _intersections;
  ZolDrwAreaFillServices::AFTolType _tolerance;
  bool _recoversLater = false;
};
