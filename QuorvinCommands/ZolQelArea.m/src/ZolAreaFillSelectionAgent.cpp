/*
 * Gathers the elements that are to bound an area and works out where they cross. Picks pass
 * through Filter_Selection, which keeps them to one view, and Action_StoreSelection adds them to
 * _selected; RecoverCSO sends an earlier selection down the same path. Every change of _selected
 * files the former state for undo or redo and ends with ComputeInterferences, so that
 * _intersections matches what is selected. RecoverCSO may come before BuildGraph, in which case it
 * is put off until the inner agent exists.
 */
#include "ZolAreaFillSelectionAgent.h"

#include "IDMCurve2D.h"
#include "Zol2DBasePathElementAgent.h"
#include "ZolAreaFillTolerance.h"
#include "ZolDrwAreaFillCompute_R9.h"
#include "ZolDrwCoordConverter.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolI2DDitto.h"
#include "ZolI2DGeoVisu.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolIDrwEltInView.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQozView.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolRep.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolAreaFillSelectedElem, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolAreaFillSelectionAgent, Implementation, ZolStateCommand, "ZolNull");

ZolAreaFillSelectedElem::~ZolAreaFillSelectedElem() = default;

ZolAreaFillSelectionAgent::ZolAreaFillSelectionAgent(const ZolString& name)
    : ZolStateCommand(name, 0x100000, ZolOwnedCommand), _tolerance(ZolReadAreaFillTolerance())
{}

ZolAreaFillSelectionAgent::~ZolAreaFillSelectionAgent() = default;

void ZolAreaFillSelectionAgent::BuildGraph()
{
  typedef ZolAreaFillSelectionAgent Self;
  ZOL_ENSURE_PTR(GetEditor());
  const auto context = ZolQeuEditorToolbox::GetUIActiveObject<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_HANDLER(context);
  _innerAgent = dynamic_cast<Zol2DBasePathElementAgent*>(
      context->CreateSelectionAgent("SelectionAgent", 0, false, Picks | TakesSeveral | EveryMember));
  ZOL_ENSURE_PTR(_innerAgent);
  if (!ZolGetEnv("DRW_AREAFILL_ON_EXTGEO"))
    _innerAgent->SetQelEngBehavior(_innerAgent->GetQelEngBehavior() |
                                   Zol2DBasePathElementAgent::OnlyInRepContext);
  _innerAgent->SetFilter(Filter(&Self::Filter_Selection));
  AddCSOClient(_innerAgent);

  GetInitialState("InitialState")->AddDialogAgent(_innerAgent);
  AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(_innerAgent), Action(&Self::Action_StoreSelection));
  // A RecoverCSO that came too early is made up for here, once the filter and the transition are
  // in place. The flag is cleared along the way, so this happens once.
  if (std::exchange(_recoversLater, false)) RecoverCSO();
}

// ---- picks

unsigned char ZolAreaFillSelectionAgent::Filter_Selection(ZolDialogAgent*, void*)
{
  ZolSO* const picked = _innerAgent->GetListOfValues();
  ZOL_CHECK_PTR(picked, return 0);
  // All lie in one view: the given one, else that of what is selected, else that of the last one.
  ZolIView_var workingView = _onlyView;
  if (!workingView) GetWorkingView(workingView);
  std::vector<ZolVar<ZolPathElement>> usable;
  // Walking backwards lets the last usable pick set the view when none is fixed yet, and inserting
  // at the front restores the order of the picks. With A in view 1, B and C in view 2 and nothing
  // selected, C sets view 2, B joins it, A is dropped, and the list becomes B, C.
  for (int i = picked->GetSize() - 1; i >= 0; --i) {
    auto* const path = dynamic_cast<ZolPathElement*>((*picked)[i]);
    ZOL_CHECK_PTR(path, continue);
    ZolIQozView_var found;
    _innerAgent->GetSelectionView(found, i);
    const ZolIView_var view = found;
    if (!view || (workingView && view != workingView) || !IsValidPath(path) ||
        path->FindElement(ZolI2DDitto::ClassId()) || IsAlreadySelected(_selected, path))
      continue;
    workingView = view;
    usable.insert(usable.begin(), path);
  }
  if (usable.empty()) return 0;
  ZolSO list;
  for (const ZolVar<ZolPathElement>& path : usable) list.AddElement(path);
  _innerAgent->SetListOfValues(&list);
  return 1;
}

void ZolAreaFillSelectionAgent::Action_StoreSelection()
{
  ZOL_ENSURE_PTR(_innerAgent);
  // The state before the pick is filed even if no path gets added, so each stored pick is one undo
  // step. A new pick also ends what could be redone.
  _former.push_back(_selected);
  _undone.clear();
  bool isAdded = false;
  for (int i = 0; i < _innerAgent->GetNbElementInSO(); ++i) {
    ZolPathElement* const path = _innerAgent->GetPathElementFromIndex(i);
    ZOL_CHECK_PTR(path, continue);
    isAdded |= AddSelectedPath(path, _selected);
  }
  if (isAdded) ComputeInterferences();
}

bool ZolAreaFillSelectionAgent::RecoverCSO()
{
  if (!_innerAgent) {
    _recoversLater = true;
    return false;
  }
  ZolCSO* const selection = GetEditor()->GetCSO();
  // Copied first, since the next line empties the original.
  const ZolVar<ZolSO> selected = ZolTake(new ZolSO(*selection));
  selection->Empty();
  _innerAgent->SetListOfValues(selected);
  // The filter is called by hand because the values were set here and not picked. If it leaves
  // nothing, no valuation follows, yet the result is still true.
  if (Filter_Selection(_innerAgent, nullptr)) _innerAgent->SetValuation();
  return true;
}

// ---- the selection

HRESULT ZolAreaFillSelectionAgent::GetWorkingView(ZolIView_var& view) const
{
  view = _selected.empty() ? nullptr : _selected.front()->GetView();
  return view ? S_OK : S_FALSE;
}

void ZolAreaFillSelectionAgent::Reset(const ZolListValZolBaseUnknown_var& used, int flag)
{
  // The elements are reset while _selected still holds them; then the list moves to _former, where
  // an undo can find it.
  ResetElements(used, _selected, flag);
  _former.push_back(std::exchange(_selected, {}));
  _undone.clear();
  ComputeInterferences();
}

bool ZolAreaFillSelectionAgent::UR_BeforeUndoSetSelection() { return Exchange(_former, _undone); }

bool ZolAreaFillSelectionAgent::UR_BeforeRedoSetSelection() { return Exchange(_undone, _former); }

// Goes one step back or forth, depending on which stack is passed as from. The current elements
// are unselected and go to the other stack, then the top of from becomes the selection. An undo
// with the list A on top of _former and A, B selected leaves A selected and puts A, B on _undone.
// An empty from changes nothing and still gives true.
bool ZolAreaFillSelectionAgent::Exchange(std::vector<Elements>& from, std::vector<Elements>& to)
{
  if (from.empty()) return true;
  Elements left;
  for (const ZolVar<ZolAreaFillSelectedElem>& element : std::exchange(_selected, {})) {
    SetElementSelected(element, 0);
    MoveSelectedElement(element, left, 1);
  }
  for (const ZolVar<ZolAreaFillSelectedElem>& element : from.back()) {
    MoveSelectedElement(element, _selected, 0);
    SetElementSelected(element, 1);
  }
  from.pop_back();
  to.push_back(left);
  ComputeInterferences();
  return true;
}

bool ZolAreaFillSelectionAgent::IsThereAClosedAreaFromElements(ZolDrwAreaFillCompute_R9* computer,
                                                               const ZolMathPoint2D& point)
{
  ZOL_CHECK_PTR(computer, return false);
  if (_selected.empty()) return false;
  ZolListValZolBaseUnknown_var elements;
  GetElements(_selected, elements);
  // The agent's own tolerance is tried first, the other one only if that finds no closed area.
  return SUCCEEDED(computer->IsThereAClosedAreaFromElements(_tolerance, elements, point)) ||
         SUCCEEDED(computer->IsThereAClosedAreaFromElements(ZolDrwAreaFillServices::GetOther(_tolerance),
                                                            elements, point));
}

// ---- where it crosses itself

namespace {

const Zol2DBoundingBox* FindBox(const ZolBaseUnknown_var& element)
{
  const ZolIVisu_var visu = ZolVisManager::FindVisu(element, ZolI2DGeoVisu::ClassId());
  const auto* const rep = dynamic_cast<const Zol2DRep*>(visu ? visu->GiveRep() : nullptr);
  return rep ? &rep->GetBoundingElement() : nullptr;
}

bool AreApart(const Zol2DBoundingBox& a, const Zol2DBoundingBox& b, double tolerance)
{
  // With a tolerance of 0.1, a box that ends at x = 10 and one that starts at 10.2 are apart, as
  // 10.2 > 10.1. One that starts at 10.05 is not, so curves that nearly touch still get
  // intersected.
  return a.GetXMin() > b.GetXMax() + tolerance || b.GetXMin() > a.GetXMax() + tolerance ||
         a.GetYMin() > b.GetYMax() + tolerance || b.GetYMin() > a.GetYMax() + tolerance;
}

/** In the coordinates of their view. False for less than two elements, or without a view. */
bool ComputeCurveIntersections(const ZolListValZolBaseUnknown_var& elements,
                               std::vector<ZolMathPoint2D>& points, ZolDrwAreaFillServices::AFTolType kind)
{
  // The list counts from 1. The first element's view stands for all of them, which relies on
  // Filter_Selection letting in one view only.
  const ZolIDrwEltInView_var inView = elements.Size() > 1 ? elements[1] : nullptr;
  ZolIView_var view;
  if (inView) inView->GetView(view);
  const ZolI2DGeometricOperators_var operators = view;
  if (!operators) return false;
  const double tolerance = ZolDrwAreaFillServices::GetTolerance(kind);
  const int mode = kind == ZolDrwAreaFillServices::Coarse ? 3 : 1;
  for (int i = 1; i <= elements.Size(); ++i) {
    const Zol2DBoundingBox* const box = FindBox(elements[i]);
    const IDMCurve2D_var curve = elements[i];
    // Each pair is met once: for three elements 1-2, 1-3 and 2-3. A pair is skipped only if both
    // boxes are known and apart; without a box the curves are intersected.
    for (int j = i + 1; j <= elements.Size(); ++j) {
      const Zol2DBoundingBox* const other = box ? FindBox(elements[j]) : nullptr;
      if (other && AreApart(*box, *other, tolerance)) continue;
      ZolRawColldouble onFirst, onSecond;
      ZolRawCollint kinds;
      operators->Intersect(curve, IDMCurve2D_var(elements[j]), onFirst, onSecond, kinds, mode, tolerance, 0);
      for (const double parameter : onFirst) {
        double point[2];
        if (SUCCEEDED(curve->Evaluate(1, parameter, point))) points.emplace_back(point);
      }
    }
  }
  return true;
}

}  // namespace

HRESULT ZolAreaFillSelectionAgent::ComputeInterferences()
{
  _intersections.RemoveAll();
  ZolIView_var view;
  GetWorkingView(view);
  ZolListValZolBaseUnknown_var elements;
  GetElements(_selected, elements);
  std::vector<ZolMathPoint2D> points;
  const bool isDone = view && ComputeCurveIntersections(elements, points, _tolerance);
  const ZolDrwCoordConverter converter(view);
  for (ZolMathPoint2D& point : points) {
    converter.ViewToSheet(point);
    _intersections.Append(point);
  }
  // Reached on failure too, after _intersections was emptied, so that marks of an earlier
  // selection do not stay.
  OnModify();
  return isDone ? S_OK : E_FAIL;
}
