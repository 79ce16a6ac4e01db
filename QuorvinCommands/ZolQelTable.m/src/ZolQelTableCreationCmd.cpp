/*
 * Drives the interactive creation of a table as a state dialog: indicate a place, orient the table
 * if the place does not settle that, then size a light table by dragging, typing or picking a mode
 * until it is confirmed or cancelled. The position agent's acquisition becomes _reference, from
 * which come _referencePoint and _creationPath, and these make the light table in _table that the
 * preview, the panel and the bar work on. Cell sizes come from a shared dimension proxy, which
 * MeasureCells has to fill first and which the command releases at its end.
 */
#include "ZolQelTableCreationCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQelLightTableModelObservable.h"
#include "ZolIQelLightTableModelObserver.h"
#include "ZolISO.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQelTableBarViewController.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableCreationVID.h"
#include "ZolQelTableDimensionProxy.h"
#include "ZolQelTableLightModel.h"
#include "ZolQelTableOrientationAgent.h"
#include "ZolQelTableOrientationManipAgent.h"
#include "ZolQelTablePositionAgent.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolQelTablePrevisualizationAgent.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolTableHold.h"

ZOL_REGISTER(ZolQelTableCreationCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelTableCreationCmd, void*);
ZOL_TIE(ZolIQelLightTableModelObserver, ZolQelTableCreationCmd);

typedef ZolQelTableCreationToolbox Toolbox;

// ---- life

ZolQelTableCreationCmd::ZolQelTableCreationCmd(void* argument, ZolCommandMode mode)
    : ZolStateCommand(ClassName(), 64, mode), _hasArgument(argument != nullptr)
{
  Need(_viewPath, _referencePath, _creationPath);
  Remember(_reference);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(ClassName(), "UndoTitle"));
  // Without an active view there is nowhere to put a table, so the command asks for its own end at
  // once.
  if (ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(GetEditor(), 1))
    ZolQeuEditorToolbox::EmptySO(GetEditor());
  else
    RequestDelayedDestruction();
}

ZolQelTableCreationCmd::~ZolQelTableCreationCmd() { ZolQelTableDimensionProxy::ReleaseProxy(); }

ZolStatusChangeRC ZolQelTableCreationCmd::Activate(ZolCommand*, ZolNotification* notification)
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  const auto* const activation = ZolSysDynamicCast<ZolStateActivateNotification>(notification);
  ZOL_CHECK_PTR(toolbar && activation, return ZolStatusChangeFailed);
  toolbar->SetStyleType("Table", "", 1);
  ZolQelCursorDefinition::SetDefaultCursor(this, CursorCross);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelTableCreationCmd::Cancel(ZolCommand*, ZolNotification* notification)
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  ZOL_CHECK_PTR(toolbar && cancel, return ZolStatusChangeFailed);
  toolbar->SetStyleType("", "", 1);
  toolbar->SetWorkMode(ZolDrwTbCreation);
  toolbar->SetEditionFlag(1);
  // This method runs at a normal end as well. Only another kind of end undoes the work; the
  // clean-up below serves both.
  if (cancel->GetType() != ZolStateCancelNotification::NormalEnd) {
    ExecuteUndoAtEnd();
    ZolQeuEditorToolbox::EmptySO(GetEditor());
    // Without a table the command that has this one as an agent is over too.
    if (IsAgent()) GetCallingCommand()->RequestDelayedDestruction();
  }
  HidePreview();
  ZolQelTableDimensionProxy::ReleaseProxy();
  return ZolStatusChangeDone;
}

void ZolQelTableCreationCmd::InitializeAcquisition()
{
  if (_positionAgent) _positionAgent->InitializeAcquisition();
  ZolStateCommand::InitializeAcquisition();
}

// ---- graph

void ZolQelTableCreationCmd::BuildGraph()
{
  typedef ZolQelTableCreationCmd Self;
  // The path comes first: the context that makes the position agent is looked up in it, and the
  // agents are given the address of this member.
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), _viewPath)));
  const ZolIQelContextSpecific_var context = _viewPath.FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  typedef ZolQelTablePositionAgent Position;
  unsigned int style = Position::TakesTables | Position::TakesLines;
  // Containers can be picked only when the command was started with an argument;
  // ComputeCreationPath tests the same flag before it leaves the active view.
  if (_hasArgument) style |= Position::TakesContainers;
  _positionAgent =
      dynamic_cast<Position*>(context->CreateTablePositionAgent("TableConstraintPreOrientationAgent", style));
  ZOL_ENSURE_PTR(_positionAgent);
  _positionAgent->SetIndicationAllowedFlag(1);
  _positionAgent->SetPathOfView(&_viewPath);
  _orientationAgent = new ZolQelTableOrientationAgent("TableOrientationAgent");
  _previsualizationAgent = new ZolQelTablePrevisualizationAgent("TablePrevisualizationAgent");
  _barController = new ZolQelTableBarViewController(this, ClassName());
  _barController->SetVisibility(0);
  _creationModeAgent = new ZolDialogAgent("CreationModeChangeAgent", NoUndoStep);
  _creationModeAgent->AcceptOnNotify(_barController, ZolQelTableBalloonModeChangeNotification::ClassName());
  CreatePanel();
  _pointIndication = new Zol2DPointIndication(&_viewPath);

  ZolDialogState* const initial = GetInitialState("InitialState");
  initial->AddDialogAgent(_positionAgent);
  ZolDialogState* const orientation = AddDialogState("TableOrientationState");
  orientation->AddDialogAgent(_orientationAgent);
  // Kept as a member because ShowWork compares the current state with it.
  _sizingState = AddDialogState("TableResizeState");
  for (ZolDialogAgent* const agent : std::initializer_list<ZolDialogAgent*>{
           _previsualizationAgent, _pointIndication, _okAgent, _cancelAgent, _rowValueAgent,
           _columnValueAgent, _creationModeAgent, _rowEnterAgent, _columnEnterAgent})
    _sizingState->AddDialogAgent(agent);

  // Both transitions out of the initial state wait for the same agent, so the one with the extra
  // condition has to be added first; otherwise the orientation state would be entered each time.
  AddTransition(initial, _sizingState,
                AndCondition(IsOutputSetCondition(_positionAgent), Condition(&Self::Condition_SkipOrientation)),
                Action(&Self::Action_CreateLightModelFromPreOrientation));
  AddTransition(initial, orientation, IsOutputSetCondition(_positionAgent), Action(&Self::Action_InitOrientation));
  AddTransition(orientation, _sizingState, IsOutputSetCondition(_orientationAgent),
                Action(&Self::Action_CreateLightModelAfterOrientation));
  AddSizingTransitions(_sizingState);
}

// The controls of the panel value agents, and the transitions of the sizing state wait on those
// agents. They must therefore exist before BuildGraph adds them to that state.
void ZolQelTableCreationCmd::CreatePanel()
{
  _okAgent = new ZolDialogAgent("OKBtnAgent");
  _cancelAgent = new ZolDialogAgent("CancelBtnAgent");
  _rowValueAgent = new ZolDialogAgent("RowValueModificationAgent", NoUndoStep);
  _columnValueAgent = new ZolDialogAgent("ColumnValueModificationAgent", NoUndoStep);
  _rowEnterAgent = new ZolDialogAgent("RowEnterKeyAgent", NoUndoStep);
  _columnEnterAgent = new ZolDialogAgent("ColumnEnterKeyAgent", NoUndoStep);
  _panel = new ZolQelTableCreationVID("TableCreationPanel");
  _panel->Build();
  _panel->AcceptOnOkButton(_okAgent);
  _panel->AcceptOnCancelButton(_cancelAgent);
  _panel->SetRowValueModificationAgent(_rowValueAgent);
  _panel->SetColumnValueModificationAgent(_columnValueAgent);
  _panel->SetRowEnterKeyAgent(_rowEnterAgent);
  _panel->SetColumnEnterKeyAgent(_columnEnterAgent);
  _panel->ActivateDefaultButtonToOKButton(0);
}

void ZolQelTableCreationCmd::AddSizingTransitions(ZolDialogState* sizing)
{
  typedef ZolQelTableCreationCmd Self;
  ZolDiaAction* const applyTyped = Action(&Self::Action_ApplyTypedRowsAndColumns);
  ZolDiaAction* const create = Action(&Self::Action_CreateTable);
  const auto either = [this](ZolDialogAgent* a, ZolDialogAgent* b) {
    return OrCondition(IsOutputSetCondition(a), IsOutputSetCondition(b));
  };
  // An Enter key values both agents of its editor: whether it ends the command is asked first.
  AddTransition(sizing, nullptr,
                AndCondition(either(_rowEnterAgent, _columnEnterAgent), Condition(&Self::Condition_BothValuesTyped)),
                AndAction(applyTyped, create));
  // These three lead back to the same state, so the user can go on changing the size, while a null
  // target ends the command.
  AddTransition(sizing, sizing, either(_columnValueAgent, _rowValueAgent), applyTyped);
  AddTransition(sizing, sizing, IsOutputSetCondition(_previsualizationAgent), Action(&Self::Action_ApplyDraggedSize));
  AddTransition(sizing, sizing, IsOutputSetCondition(_creationModeAgent), Action(&Self::Action_ChangeCreationMode));
  AddTransition(sizing, nullptr, either(_okAgent, _pointIndication), create);
  AddTransition(sizing, GetCancelState(), IsOutputSetCondition(_cancelAgent));
}

// True when the position alone fixes the corner: exactly one acquisition, whose preorientation
// lies from ZolTableAtTopLeft to ZolTableAtBottomLeft. The range test depends on the order of
// those enumerators. Everything else goes through the orientation state.
unsigned char ZolQelTableCreationCmd::Condition_SkipOrientation(void*)
{
  const std::vector<ZolTableAcquisition>& acquisitions = _positionAgent->GetAcquisitions();
  if (acquisitions.size() != 1) return false;
  const int preOrientation = acquisitions.front().preOrientation;
  return preOrientation >= ZolTableAtTopLeft && preOrientation <= ZolTableAtBottomLeft;
}

// ---- from the indicated point to the first preview

void ZolQelTableCreationCmd::MeasureCells()
{
  // Has to run before cell sizes are asked for. The configurations are computed only if the style
  // could be read.
  ZolQelTableDimensionProxy* const proxy = ZolQelTableDimensionProxy::GetProxy();
  ZOL_ENSURE_TRUE(SUCCEEDED(proxy->ReadStyle()) && SUCCEEDED(proxy->ComputeConfigurations()));
}

// Takes over what the position agent acquired. The acquisition and the path are taken before the
// agent is reset, as acquisitions refers to the agent's own list. Any number of acquisitions but
// one is reported and leaves a default reference.
void ZolQelTableCreationCmd::ReadReference()
{
  MeasureCells();
  const std::vector<ZolTableAcquisition>& acquisitions = _positionAgent->GetAcquisitions();
  ZOL_CHECK_TRUE(acquisitions.size() == 1);
  _reference = acquisitions.size() == 1 ? acquisitions.front() : ZolTableAcquisition();
  _referencePath = _positionAgent->GetPathOfReference();
  _positionAgent->ResetAgentValues();  // after an undo the user indicates another place
}

// A free table counts as TooShort, so callers that must tell the two apart test
// _reference.constraint as well.
int ZolQelTableCreationCmd::GetConstraintFit() const
{
  int fit = Toolbox::TooShort;
  if (_reference.constraint != ZolTableFree)
    Toolbox::GetConstraintFit(_reference.length, _reference.constraint, fit);
  return fit;
}

int ZolQelTableCreationCmd::GetNbOfCellsForLength() const
{
  int count = 0;
  Toolbox::GetNbOfCellsForLength(GetEditor(), _reference.length, _reference.constraint, count);
  return count;
}

HRESULT ZolQelTableCreationCmd::ComputeCellSizesForConstraint(ZolRawColldouble& heights,
                                                              ZolRawColldouble& widths) const
{
  const ZolQelTableDimensionProxy* const proxy = ZolQelTableDimensionProxy::GetProxy();
  // Unless the reference fits, the sizes are those of a single cell. If it fits, the cells run
  // along the reference: with a count of 4 and ZolTableRowsFixed, 4 rows by 1 column are asked for
  // and the 4 heights are stretched to _reference.length.
  if (GetConstraintFit() != Toolbox::Fits) return proxy->GetCellSizes(1, 1, heights, widths);
  const bool inRows = _reference.constraint == ZolTableRowsFixed;
  const int count = GetNbOfCellsForLength();
  const HRESULT result = inRows ? proxy->GetCellSizes(count, 1, heights, widths)
                                : proxy->GetCellSizes(1, count, heights, widths);
  return SUCCEEDED(result) ? Toolbox::StretchSizesToLength(_reference.length, inRows ? heights : widths)
                           : result;
}

// Finds the path under which the table will be created and rewrites point, in place, in that
// path's coordinates. The active view is kept unless the command has an argument and the picked
// path lies outside the view; then the point goes up to the sheet and down again into the
// container.
void ZolQelTableCreationCmd::ComputeCreationPath(ZolMathPoint2D& point)
{
  _creationPath = _viewPath;
  ZolPathElement* const picked = _referencePath;
  if (!_hasArgument || !picked || IsInView(*picked)) return;
  const ZolVar<ZolPathElement> holder = ZolTake(picked->GetSubPath(ZolIAnnBaseFactory::ClassName()));
  ZOL_ENSURE_PTR(holder);
  // On a line or table it was indicated in the active view, else in the container itself.
  ZolQozCoordConverter(_reference.constraint ? &_creationPath : picked).LeafToTop(point);
  // Not earlier, because the conversion above may still read the view's path out of _creationPath.
  _creationPath = *holder;

  const ZolIDuiElementAssociation_var association = picked->FindElement(ZolIDuiElementAssociation::ClassId());
  const auto* const onHotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(_reference.associativityInfos);
  // A hot point replaces the indicated point. It is raised through holder, not through the
  // alternate path, and an association without an alternate leaves the container's own path in
  // place.
  if (association && onHotPoint) {
    const ZolMathPoint2D hotPoint = onHotPoint->GetHotPointInAssocFeatView();
    ZolPathElement* found = nullptr;
    association->GetAlternateFactoryPath(_positionAgent->GetAssocRefType(), &hotPoint, picked, found);
    if (const ZolVar<ZolPathElement> alternate = ZolTake(found)) _creationPath = *alternate;
    point = hotPoint;
    ZolQozCoordConverter(holder).LeafToTop(point);
  }
  // For a container whose origin is at (100, 50) on the sheet, unscaled and unturned, a point at
  // (120, 80) becomes (20, 30).
  ZolQozCoordConverter(&_creationPath).TopToLeaf(point);
}

unsigned char ZolQelTableCreationCmd::Action_InitOrientation(void*)
{
  ReadReference();
  const int fit = GetConstraintFit();
  // A free table or a reference that is TooLong is aligned on the indication. The mode is settled
  // before it is read below, as the reference point and the preorientation depend on it.
  if (_reference.constraint == ZolTableFree || fit == Toolbox::TooLong)
    _barController->SetBalloonMode(ZolTableOnIndication);
  const int mode = _barController->GetBalloonMode();
  const bool isOnReference = mode == ZolTableOnReference && fit == Toolbox::Fits;
  _referencePoint = GetReferencePoint(mode);
  ComputeCreationPath(_referencePoint);

  ZolRawColldouble heights, widths;
  ZOL_CHECK_TRUE(SUCCEEDED(isOnReference && _reference.preOrientation
                               ? ComputeCellSizesForConstraint(heights, widths)
                               : ZolQelTableDimensionProxy::GetProxy()->GetCellSizes(1, 1, heights, widths)),
                 return false);
  _orientationAgent->SetContextPath(_creationPath);
  _orientationAgent->SetPreOrientation(
      static_cast<TablePreOrientationMode>(isOnReference ? _reference.preOrientation : ZolTableAnywhere));
  _orientationAgent->SetCellSize(heights, widths);
  _orientationAgent->SetReferencePoint(_referencePoint);
  _orientationAgent->SetOrientationReference(GetOrientationReference());
  return true;
}

unsigned char ZolQelTableCreationCmd::Action_CreateLightModelAfterOrientation(void*)
{
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  int rows = 0, columns = 0;
  ZolRawColldouble heights, widths;
  _orientationAgent->GetTableData(_referencePoint, anchor, rows, columns, heights, widths);
  // Only a free table snaps to the grid; a point taken from a reference has to stay on it.
  if (_reference.constraint == ZolTableFree) {
    auto setting = ZolQelSnapToolbox::SnapSetting(1);
    ZolQelSnapToolbox::GetAnnotSnapSettingContext(&_creationPath, setting);
    ZolQelSnapToolbox::SnapOnGridIfNeeded(_referencePoint, setting, _positionAgent->IsShiftPressed(),
                                          &_creationPath);
  }
  if (!CreateLightModel(rows, columns, anchor)) return false;
  // Both tests are needed: the mode can still be ZolTableOnReference here with a reference that is
  // TooShort, because Action_InitOrientation resets it only for a free table or a TooLong
  // reference.
  if (_barController->GetBalloonMode() == ZolTableOnReference && GetConstraintFit() == Toolbox::Fits) {
    Toolbox::SetCellSizes(_table, heights, widths);
    BindToReference();
  }
  ShowPreview();
  return true;
}

unsigned char ZolQelTableCreationCmd::Action_CreateLightModelFromPreOrientation(void*)
{
  ReadReference();
  const int fit = GetConstraintFit();
  // From here on ZolTableOnReference implies that the reference fits, so the mode alone decides
  // below.
  if (fit == Toolbox::TooLong ||
      (fit == Toolbox::TooShort && _barController->GetBalloonMode() == ZolTableOnReference))
    _barController->SetBalloonMode(ZolTableOnIndication);
  const int mode = _barController->GetBalloonMode();
  _referencePoint = GetReferencePoint(mode);
  ComputeCreationPath(_referencePoint);

  ZolRawColldouble heights, widths;
  const bool isOnReference = mode == ZolTableOnReference;
  if (isOnReference) ComputeCellSizesForConstraint(heights, widths);
  // The collections are empty when the table is not on the reference, and the lower bound then
  // makes it 1 by 1. With 4 heights and 1 width it gets 4 rows and 1 column.
  if (!CreateLightModel(std::max(heights.Size(), 1), std::max(widths.Size(), 1),
                        ZolDrwAnchorPoint(ZolGetAnchorOnReference(_reference.preOrientation, 0))))
    return false;
  if (isOnReference) {
    Toolbox::SetCellSizes(_table, heights, widths);
    BindToReference();
  }
  ShowPreview();
  return true;
}

// Needs _creationPath and _referencePoint in their final form, and puts the result into _table.
bool ZolQelTableCreationCmd::CreateLightModel(int rows, int columns, ZolDrwAnchorPoint anchor)
{
  return SUCCEEDED(Toolbox::CreateLightModel(GetEditor(), _creationPath, _referencePoint, rows, columns,
                                             anchor, GetOrientationReference(), _table));
}

// Runs only after CreateLightModel has succeeded, since the light model is looked up through
// _table and used at once.
void ZolQelTableCreationCmd::BindToReference()
{
  Toolbox::SetConstraint(_table, _reference.constraint, _reference.length);
  // Also when the user has typed fewer: he may still change his mind.
  ZolQelTableLightModel::Find(_table)->SetMaxPossibleCells(GetNbOfCellsForLength());
}

// ---- the preview

void ZolQelTableCreationCmd::ShowPreview()
{
  GetEditor()->GetISO()->Show(_table);
  const ZolIQelLightTableModelObservable_var observable = _table;
  observable->AddObserver(this);
  observable->AddObserver(_previsualizationAgent);
  _previsualizationAgent->SetCreatedTable(_table);
  _panel->Show();
  const int fit = GetConstraintFit();
  if (_reference.constraint != ZolTableFree && fit != Toolbox::TooLong) {
    // The order matters: SetConstraint may rebuild the bar, and a rebuild places it by the table
    // set here. Showing comes last because the bar is given its model only while hidden.
    _barController->SetLightModel(_table);
    _barController->SetConstraint(fit, _reference.constraint, _reference.length);
    _barController->SetVisibility(1);
    observable->AddObserver(_barController);
  }
  // The mode may have given way to a reference that is too short.
  _manipulatorAgent = new ZolQelTableOrientationManipAgent(_table, &_creationPath);
  UpdateOrientationManipulatorType();
  UpdateSize();
  _panel->ActivateColumnEditor();
}

void ZolQelTableCreationCmd::HidePreview()
{
  // The tests cover an end that comes before there is a table or a graph. _table itself is kept,
  // so ShowPreview can bring the same light table back after a failed creation or in ShowWork.
  if (_table) {
    GetEditor()->GetISO()->Hide(_table);
    if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->RemoveElement(_table, 1);
  }
  _manipulatorAgent = nullptr;
  if (_barController) _barController->SetVisibility(0);
  if (_previsualizationAgent) _previsualizationAgent->HideSize();
  if (_panel) _panel->Hide();
}

void ZolQelTableCreationCmd::HighlightReference(bool on)
{
  if (_referencePath)
    ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _referencePath, ZolQeuEditorToolbox::HighlightedSet,
                                           on ? ZolQeuEditorToolbox::Add : ZolQeuEditorToolbox::Remove);
}

void ZolQelTableCreationCmd::HideWork()
{
  HidePreview();
  HighlightReference(false);
}

void ZolQelTableCreationCmd::ShowWork()
{
  HighlightReference(true);
  // The highlight returns in any state, but the preview only if the sizing state had been reached
  // with a table.
  if (!_table || GetCurrentState() != _sizingState) return;
  MeasureCells();
  ShowPreview();
}
