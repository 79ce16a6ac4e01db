/*
 * Runs the dialog that picks a component and places an instance of it in the sketch that a derived
 * command names. BuildGraph makes a selection state only when no component was given; otherwise
 * the dialog begins with the placement. Activate saves the multi-sheet mode and turns it on, and
 * Cancel gives it back. A placed instance goes into _created, which is then selected, unless the
 * instance has to be exposed.
 */
#include "ZolDscCompInstantiationCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDfsDittoServices.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDetail.h"
#include "ZolI2DDitto.h"
#include "ZolIDscTransfoCommands.h"
#include "ZolILinkableObject.h"
#include "ZolIQozView.h"
#include "ZolIRepeatableCommand.h"
#include "ZolISketch.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolDscCompInstantiationCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_TIE(ZolIRepeatableCommand, ZolDscCompInstantiationCmd);

/** Of a ditto, its detail. */
static ZolI2DDetail_var FindDetail(const ZolBaseUnknown_var& object)
{
  const ZolI2DDitto_var ditto = object;
  // What is no ditto is converted itself, so the result is null when it is no detail either.
  if (!ditto) return object;
  void* detail = nullptr;
  ditto->GetDetail(ZolI2DDetail::ClassId(), &detail);
  return ZolTake(static_cast<ZolI2DDetail*>(detail));
}

// ---- life

ZolDscCompInstantiationCmd::ZolDscCompInstantiationCmd(void* component)
    : ZolStateCommand("ZolDscCompInstantiationCmd"),
      _component(FindDetail(static_cast<ZolILinkableObject*>(component)))
{
  Need(_component);
}

ZolDscCompInstantiationCmd::~ZolDscCompInstantiationCmd() = default;

ZolStatusChangeRC ZolDscCompInstantiationCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  // A saved mode, even a saved false, means that the run has begun. Saving again would keep the
  // true that this command set itself, and Cancel would then leave the mode on.
  if (_multiSheetMode) return ZolStateCommand::Activate(from, notification);
  _created.RemoveAll();
  bool isOn = false;
  // Nothing is saved yet on this way out, so Cancel will not touch the mode.
  if (!GetInstantiationSketch() || FAILED(GetMultiSheetMode(isOn))) {
    RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }
  _multiSheetMode = isOn;
  SetMultiSheetMode(true);
  return ZolStateCommand::Activate(from, notification);
}

/** The mode is given back here and not by the destructor, which may run when the next command has begun. */
ZolStatusChangeRC ZolDscCompInstantiationCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  if (_multiSheetMode) {
    // Without a component the user may still be on another sheet; after a pick, SelectComponent
    // has already gone back.
    if (!_component) RestoreCommandSheet();
    SetMultiSheetMode(*_multiSheetMode);
  }
  // Lets the next Activate begin a new run, and keeps a second Cancel from setting the mode again.
  _multiSheetMode.reset();
  return ZolStateCommand::Cancel(from, notification);
}

void ZolDscCompInstantiationCmd::BuildGraph()
{
  typedef ZolDscCompInstantiationCmd Self;
  _sheetActivationAgent = CreateSheetActivationAgent();
  ZOL_CHECK_PTR(_sheetActivationAgent, return RequestDelayedDestruction());
  _placeAgent = new Zol2DPointIndication;
  _placeAgent->SetActivateMode();
  _viewAgent = new ZolIndicatePathElement("ViewAgent");
  ZolDialogState* const place = AddDialogState("PlacementState");
  place->AddDialogAgent(_sheetActivationAgent);
  place->AddDialogAgent(_placeAgent);
  // Stands in the same state as the point agent, so that the view under the click can be known
  // too. The transition waits for the point alone; the view may be missing.
  place->AddDialogAgent(_viewAgent);
  if (_component) {
    SetInitialState(place);
  } else {
    _componentAgent = new ZolPathElementAgent("ComponentSelectionAgent", ZolI2DDetail::ClassName(), PicksOne);
    // Instances may be picked as well; FindDetail leads from them to their detail.
    _componentAgent->AddElementType(ZolI2DDitto::ClassName());
    ZolDialogState* const select = GetInitialState("ComponentSelectionState");
    select->AddDialogAgent(_sheetActivationAgent);
    select->AddDialogAgent(_componentAgent);
    AddTransition(select, select, IsOutputSetCondition(_sheetActivationAgent), Action(&Self::OnSheetActivation));
    AddTransition(select, place, IsOutputSetCondition(_componentAgent), Action(&Self::SelectComponent));
  }
  AddTransition(place, place, IsOutputSetCondition(_sheetActivationAgent), Action(&Self::OnSheetActivation));
  AddTransition(place, nullptr, IsOutputSetCondition(_placeAgent), Action(&Self::PlaceInstance));
}

// ---- the component and its instance

unsigned char ZolDscCompInstantiationCmd::SelectComponent(void*)
{
  const ZolVar<ZolPathElement> path = _componentAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  _componentAgent->InitializeAcquisition();
  _component = FindDetail(path->GetLeafElement());
  // Gives 0 without a change of sheet when the picked object leads to no detail.
  return _component && RestoreCommandSheet();
}

ZolMathPoint2D ZolDscCompInstantiationCmd::GetPointInWorkingView()
{
  ZolMathPoint2D point(_placeAgent->GetX(), _placeAgent->GetY());
  const ZolVar<ZolPathElement> picked = _viewAgent->GetValue();
  _placeAgent->InitializeAcquisition();
  _viewAgent->InitializeAcquisition();
  // Without a view under the click, the active working view is taken.
  ZolVar<ZolPathElement> view = picked ? ZolTake(picked->GetSubPath(ZolIQozView::ClassName())) : nullptr;
  if (!view) {
    view = ZolTake(new ZolPathElement);
    ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), *view);
  }
  // Two steps: from the top of the path into its view, then from that view into the working view,
  // which the derived command knows.
  ZolQozCoordConverter(view).TopToLeaf(point);
  ConvertPointToWorkingView(view, point);
  return point;
}

/** Not when the component would come to hold itself. */
bool ZolDscCompInstantiationCmd::CanHoldInstance(const ZolISketch_var& sketch) const
{
  const ZolIDscTransfoCommands_var own = sketch;  // only a detail has them
  const ZolI2DDetail_var component = _component;
  return !own || own->CheckCycle(&component) == 0;
}

unsigned char ZolDscCompInstantiationCmd::PlaceInstance(void*)
{
  // Read before anything can be refused, since this also resets both agents for the next click.
  const ZolMathPoint2D point = GetPointInWorkingView();
  const ZolISketch_var sketch = GetInstantiationSketch();
  if (!sketch || !CanHoldInstance(sketch)) return 0;
  const ZolIDscTransfoCommands_var component = _component;
  ZOL_CHECK_HANDLER(component, return 0);
  ZolI2DDitto_var ditto;
  // The first four numbers neither turn nor scale, the last two move: a click at (30, 40) gives
  // {1, 0, 0, 1, 30, 40}. The scale is adapted afterwards.
  const double place[] = {1, 0, 0, 1, point.GetX(), point.GetY()};
  if (FAILED(component->CreateInstance(sketch, ditto)) || FAILED(ditto->SetTransformation(place))) {
    // The instance exists when only its transformation failed; it must not stay behind at a wrong
    // place.
    if (ditto) DeleteElement(ditto);
    return 0;
  }
  AdaptInstanceScale(ditto);
  if (const ZolIDscTransfoCommands_var placed = ditto) placed->NotifyPositionChange();
  _created.Append(ditto);
  if (ZolDfsDittoServices::IsDittoExposable(ditto) == S_OK) return ExposeInstances(nullptr);
  SelectElements(_created);
  return 1;
}

HRESULT ZolDscCompInstantiationCmd::SelectElements(const ZolListValZolBaseUnknown_var& elements)
{
  // Emptied first, so that the given elements replace the former selection.
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  return ZolSktEditorToolbox::PutElemsInEditorSO(GetEditor(), elements, ZolQeuEditorToolbox::SelectedSet,
                                                 ZolQeuEditorToolbox::Add);
}
