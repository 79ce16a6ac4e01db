/*
 * Creates a primary view and the principal views around it, previewed while the user picks, turns
 * or ticks types, and committed by OK or a click. BuildGraph sets up the dialog, the agents and
 * the view box; a change of the box is then followed by CreatePrimaryView, which goes on to
 * CreatePrincipalViews. That one ends by recording the choice, so that OnModelRestored can bring
 * box, support and dialog back after an undo. At most one of _axisSystem and _plane is set: the
 * support by which the box is placed.
 */
#include "ZolQelPrincipalViewsCmd.h"

#include "ZolDocument.h"
#include "ZolFreeSpaceAgent.h"
#include "ZolFrmEditor.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStandardManager.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIHWRPlane.h"
#include "ZolIMf3DAxisSystem.h"
#include "ZolISO.h"
#include "ZolJournal.h"
#include "ZolPathElementAgent.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQeiViewBoxToolbox.h"
#include "ZolQelMath.h"
#include "ZolQelPrincipalViewsDlg.h"
#include "ZolQelViewBox.h"
#include "ZolQelViewPreviewAgent.h"
#include "ZolSettingRepository.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelPrincipalViewsCmd, Implementation, ZolStateCommand, "ZolNull");

static constexpr char Name[] = "ZolQelPrincipalViewsCmd";
static constexpr char ChangesPlaneKey[] = "ChangePrimaryViewPlaneSetting";
static constexpr char ResizesKey[] = "ResizeViewBoxOn3DSetting";
// Initialised at load time for the sake of the two calls; the stored values themselves are not
// read.
[[maybe_unused]] static const int s_shipped[] = {ZolRepositories::Ship(ChangesPlaneKey, 1),
                                                 ZolRepositories::Ship(ResizesKey, 1)};

ZolQelPrincipalViewsCmd::ZolQelPrincipalViewsCmd(const ZolString& name)
    : ZolStateCommand(name), _viewer(ZolViewer::GetCurrentViewer())
{
  Need(_primaryView);
  ReadContextPath();
}

void ZolQelPrincipalViewsCmd::ReadContextPath()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(editor);
  _shown = editor->GetISO();
  ZOL_CHECK_PTR(_shown);
  _contextPath = editor->GetUIActiveObject();
  ZOL_ENSURE_TRUE(_contextPath.GetSize() > 0);
  _contextPath.InitToTopElement();
  ZolBaseUnknown* const first = _contextPath.NextChildElement();
  if (first->IsAKindOf(ZolDocument::ClassName())) _contextPath.RemoveElement(first);
}

ZolQelPrincipalViewsCmd::~ZolQelPrincipalViewsCmd()
{
  Remove3DOrientationManipulator();
  RemoveViewBox();
}

ZolString ZolQelPrincipalViewsCmd::GetResourceFilename(int level) const
{
  // Level 0 is this command; higher levels go to the base one lower, so 2 asks it for 1.
  return level > 0 ? ZolDialogAgent::GetResourceFilename(level - 1) : Name;
}

ZolString ZolQelPrincipalViewsCmd::GetResourceClass(int level) const
{
  return level > 0 ? ZolDialogAgent::GetResourceClass(level - 1) : Name;
}

// ---- graph

void ZolQelPrincipalViewsCmd::BuildGraph()
{
  typedef ZolQelPrincipalViewsCmd Self;
  if (!CreateDialog() || !ReadSettings() || FAILED(CreateIndicationAndPreviewAgent())) return;
  // Either setting needs a picked element: one to place the box by it, the other to fit the size.
  // With neither there is no plane agent, so each use of it below is tied to this flag.
  const bool picks = _changesPlane || _resizes;
  if (picks) CreatePlaneAgent();

  ZolDialogState* const primary =
      picks ? CreatePrimaryViewState("PrimaryViewState") : GetInitialState("PrimaryViewState");
  ZOL_ENSURE_PTR(primary);
  primary->AddDialogAgent(_previewAgent);
  if (picks) primary->AddDialogAgent(_planeAgent);
  primary->AddDialogAgent(_indicationAgent);
  primary->AddDialogAgent(_okAgent);
  primary->AddDialogAgent(_cancelAgent);
  // Made without NoUndoStep, unlike the OK and Cancel agents. No transition here waits for it;
  // KeepChoice accepts it for each recorded choice.
  primary->AddDialogAgent(_choiceAgent = new ZolDialogAgent("ChoiceAgent"));
  ZolDialogState* const final = AddDialogState("FinalState");

  // What was picked is kept like any other choice.
  if (picks)
    AddTransition(primary, primary, IsOutputSetCondition(_planeAgent), Action(&Self::Action_SetPrimaryViewSupport)->SetNoUndo());
  AddTransition(primary, final, OrCondition(IsOutputSetCondition(_indicationAgent), IsOutputSetCondition(_okAgent)), Action(&Self::Action_FinishCreatePrincipalViews));
  AddTransition(primary, GetCancelState(), IsOutputSetCondition(_cancelAgent));
  CompleteFinalState(final);
  // Must come last: it shows the dialog and computes the first views, which needs the preview
  // agent and, through KeepChoice, _choiceAgent.
  ZOL_CHECK_TRUE(SUCCEEDED(SetPrimaryViewPreviewData()));
}

bool ZolQelPrincipalViewsCmd::CreateDialog()
{
  ZolDialog* const window = ZolDialog::GetMainWindow();
  ZOL_CHECK_PTR(window, return false);
  _dialog = new ZolQelPrincipalViewsDlg(window, "PrincipalViews");
  _dialog->SetFather(this);
  _dialog->Build();
  // Stays hidden until SetPrimaryViewPreviewData has given it the preferences and the naming
  // strategy.
  _dialog->SetVisibility(ZolDlgHide);
  AddAnalyseNotificationCB(_dialog, _dialog->GetAddRemovePrincipalViewsTypeNotification(),
                           &ZolQelPrincipalViewsCmd::CB_AddRemovePrincipalView);

  _okAgent = new ZolDialogAgent("DlgOKAgent", NoUndoStep);
  _okAgent->AcceptOnNotify(_dialog, _dialog->GetDiaOKNotification());
  _cancelAgent = new ZolDialogAgent("DlgCancelAgent", NoUndoStep);
  _cancelAgent->AcceptOnNotify(_dialog, _dialog->GetDiaCANCELNotification());
  _cancelAgent->AcceptOnNotify(_dialog, _dialog->GetWindCloseNotification());
  return true;
}

bool ZolQelPrincipalViewsCmd::ReadSettings()
{
  ZolString name;
  ZOL_CHECK_TRUE(SUCCEEDED(GetSettingRepositoryName(name)), return false);
  const auto* const settings = ZolSysSettingRepository::GetRepository(name, 0);
  ZOL_CHECK_PTR(settings, return false);
  int changesPlane = 1, resizes = 1;
  // Both settings have to be readable, or BuildGraph stops before it makes a state; the initial
  // values are no fallback.
  ZOL_CHECK_TRUE(settings->ReadAttr(ChangesPlaneKey, &changesPlane) == 1, return false);
  ZOL_CHECK_TRUE(settings->ReadAttr(ResizesKey, &resizes) == 1, return false);
  // Only 1 switches a setting on; 2 would count as off, like 0.
  _changesPlane = changesPlane == 1;
  _resizes = resizes == 1;
  return true;
}

namespace {

/** Valued by a click anywhere on the sheet, and by one on nothing where a camera looks. */
class ClickAgent : public ZolFreeSpaceAgent {
public:
  using ZolFreeSpaceAgent::ZolFreeSpaceAgent;
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override
  {
    // Named explicitly so that the sheet is tried with the plain indication rule, past what
    // ZolFreeSpaceAgent does itself; that one is asked only when the first gives null.
    ZolBaseUnknown* const onSheet = ZolIndicationAgent::DecodeNotification(from, notification);
    return onSheet ? onSheet : ZolFreeSpaceAgent::DecodeNotification(from, notification);
  }
};

}  // namespace

HRESULT ZolQelPrincipalViewsCmd::CreateIndicationAndPreviewAgent()
{
  _indicationAgent = new ClickAgent("IndicationAgent", Picks | NoUndoStep);
  _previewAgent = CreateViewPreviewAgent("ViewPreviewAgent");
  ZOL_CHECK_PTR(_previewAgent, return E_UNEXPECTED);
  ZolMathTransformation toContext;
  const HRESULT result = ZolQeiAssemblyToolbox::GetMechPartToContextTransfo(&_contextPath, toContext);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  _previewAgent->SetMechPartToContextTransfo(toContext);
  return S_OK;
}

void ZolQelPrincipalViewsCmd::CreatePlaneAgent()
{
  _planeAgent = new ZolPathElementAgent("PlaneAgent", nullptr, Picks | Highlights | NoUndoStep);
  AddCSOClient(_planeAgent);
  // When the plane may not change, a pick serves only to resize the box, and no element type is
  // listed for it.
  if (!_changesPlane) return;
  for (const char* const type : {"ZolIMeasurablePlane", "ZolIMf3DAxisSystem", "ZolIMeasurableAxisSystem",
                                 "ZolIHWRPlane", "ZolIPrtSketch", "ZolPlane", "ZolIQelPlane"})
    _planeAgent->AddOrderedElementType(type);
}

static ZolIDrwPropTBManager_var GetToolbar(ZolFrmEditor* editor) { return editor; }

ZolStatusChangeRC ZolQelPrincipalViewsCmd::Activate(ZolCommand*, ZolNotification*)
{
  const ZolIDrwPropTBManager_var toolbar = GetToolbar(GetEditor());
  ZOL_CHECK_HANDLER(toolbar, return ZolStatusChangeFailed);
  toolbar->SetStyleType("Text", "", 1);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelPrincipalViewsCmd::Cancel(ZolCommand*, ZolNotification*)
{
  // Action_FinishCreatePrincipalViews empties both view members, so a Cancel after a commit
  // neither undoes nor removes any view.
  if (_primaryView) ExecuteUndoAtEnd();
  if (!_primaryView || _primaryView->IsNull())
    RemovePrincipalViews();  // somebody has deleted it, and there is no undo
  if (const ZolIDrwPropTBManager_var toolbar = GetToolbar(GetEditor())) toolbar->SetStyleType("", "", 1);
  Remove3DOrientationManipulator();
  return ZolStatusChangeDone;
}

// ---- preview

HRESULT ZolQelPrincipalViewsCmd::SetPrimaryViewPreviewData()
{
  ZOL_CHECK_TRUE(SUCCEEDED(CreateViewBox()), return E_UNEXPECTED);
  ZolString preferences;
  ZOL_CHECK_TRUE(SUCCEEDED(GetPreferenceRepositoryName(preferences)), return E_UNEXPECTED);
  _dialog->SetPreferenceRepositoryName(preferences);

  ZolBaseUnknown_var object;
  ZOL_CHECK_TRUE(SUCCEEDED(GetStandardObject(object)), return E_UNEXPECTED);
  const ZolIDftStandardManager_var manager = object;
  ZOL_CHECK_HANDLER(manager, return E_UNEXPECTED);
  ZolIDftStandard* found = nullptr;
  manager->GetStandard(&found);
  const ZolIDftStandard_var standard = ZolTake(found);
  ZOL_CHECK_HANDLER(standard, return E_UNEXPECTED);
  int strategy = 0;
  const HRESULT isKnown = standard->GetParameter("ViewsSet.NamingStrategy", strategy, 0);
  // A standard without this parameter is treated like one with a value other than 1: the strategy
  // is off.
  _dialog->SetNamingStrategy(SUCCEEDED(isKnown) && strategy == 1);

  _dialog->SetVisibility(ZolDlgShow);
  const HRESULT result = CreatePrimaryView();
  // No support has been picked yet, so the manipulator starts without a pin.
  Add3DOrientationManipulator(DVMWithoutPin);
  return result;
}

HRESULT ZolQelPrincipalViewsCmd::CreateViewBox()
{
  ZolMathTransformation toContext;
  const HRESULT isPlaced = ZolQeiAssemblyToolbox::GetMechPartToContextTransfo(&_contextPath, toContext);
  ZOL_CHECK_TRUE(SUCCEEDED(isPlaced), return E_UNEXPECTED);
  // The same object goes to the box, is read by ReadChoice and is written to by OnModelRestored,
  // so it must not be replaced on its own.
  _boxValues = ZolQeiViewBoxToolbox::CreateDbiViewBoxParam();
  _viewBox = ZolTake(new ZolQelViewBox(_boxValues, toContext));
  ZolBaseUnknown_var object;
  ZOL_CHECK_TRUE(SUCCEEDED(GetStandardObject(object)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(_viewBox->SetViewBoxFromStandard(object)), return E_UNEXPECTED);
  // The mode the standard asks for; KeepSupport goes back to it when a plane follows an axis
  // system.
  _viewBox->GetViewBoxMode(_axisMode);
  ZOL_CHECK_PTR(_shown, return E_UNEXPECTED);
  return _shown->Show(_viewBox->GetImpl());
}

void ZolQelPrincipalViewsCmd::RemoveViewBox()
{
  if (_viewBox && _shown) _shown->Hide(_viewBox->GetImpl());
  _viewBox = nullptr;
}

HRESULT ZolQelPrincipalViewsCmd::CreatePrimaryView()
{
  ZOL_CHECK_HANDLER(_viewBox, return E_UNEXPECTED);
  ZOL_CHECK_PTR(_dialog, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ComputePrimaryView(_viewBox, _primaryView)), return E_UNEXPECTED);
  UpdatePreviewAgent(_previewAgent, _viewBox, _primaryView);
  ZolDrwViewType front = ZolDrwFrontView, above = ZolDrwFrontView;
  _viewBox->GetViewBoxRefViews(front, above);
  _dialog->SetPrimaryView(_primaryView, front);
  return CreatePrincipalViews();
}

HRESULT ZolQelPrincipalViewsCmd::UpdatePreviewAgent(ZolQelViewPreviewAgent* agent, const ZolIQeiViewBox_var&,
                                                    const ZolBaseUnknown_var& view)
{
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  agent->LockNormalReversal(1);
  agent->SetView(view, nullptr, 1);
  agent->OnModify();
  return S_OK;
}

void ZolQelPrincipalViewsCmd::RemovePrincipalViews()
{
  // The member is emptied before the first removal, so GetViews cannot hand out a view that is
  // about to go.
  for (const ZolBaseUnknown_var& view : std::exchange(_principalViews, {}))
    if (!view->IsNull()) RemovePrincipalView(view);
}

HRESULT ZolQelPrincipalViewsCmd::CreatePrincipalViews()
{
  ZOL_CHECK_HANDLER(_primaryView, return E_UNEXPECTED);
  RemovePrincipalViews();
  ZolRawCollint types;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetSelectedViewTypes(types)), return E_UNEXPECTED);
  // No type ticked is a valid choice: ComputePrincipalViews is skipped, and the list stays empty.
  const HRESULT result =
      types.Size() ? ComputePrincipalViews(_viewBox, _primaryView, types, _principalViews) : S_OK;
  // Before the check, so that the views left by a failed computation are recorded too.
  KeepChoice();
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  return S_OK;
}

/** Those that nobody has deleted meanwhile; the primary one is the first. */
ZolListValZolBaseUnknown_var ZolQelPrincipalViewsCmd::GetViews() const
{
  ZolListValZolBaseUnknown_var views;
  if (_primaryView) views.Append(_primaryView);
  for (const ZolBaseUnknown_var& view : _principalViews)
    if (!view->IsNull()) views.Append(view);
  return views;
}

void ZolQelPrincipalViewsCmd::CB_AddRemovePrincipalView(ZolCommand*, ZolNotification*, void*)
{
  ZolRawCollint types;
  ZOL_ENSURE_TRUE(SUCCEEDED(_dialog->GetSelectedViewTypes(types)));
  const bool isDeleted = !_primaryView || _primaryView->IsNull();
  // A living primary view is kept as long as a type is ticked, and only the views around it are
  // rebuilt. With none ticked, or after somebody has deleted it, the primary view is computed
  // anew, which rebuilds the others as well.
  types.Size() && !isDeleted ? CreatePrincipalViews() : CreatePrimaryView();
}

// ---- an undo takes back the last choice

ZolQelPrincipalViewsCmd::Choice ZolQelPrincipalViewsCmd::ReadChoice() const
{
  ZolRawCollint types;
  _dialog->GetSelectedViewTypes(types);
  return {*_boxValues, _axisSystem, _plane, types, _principalViews};
}

void ZolQelPrincipalViewsCmd::KeepChoice()
{
  // Each step carries its own copy of a choice and writes it to *_choice, which therefore matches
  // the model after an undo or redo. Going from A to B records set(A) for the way back and set(B)
  // for the way forward; OnModelRestored then applies what it finds.
  const auto set = [kept = _choice](const Choice& choice) { return [=] { *kept = choice; }; };
  const Choice former = std::exchange(*_choice, ReadChoice());
  ZolJournal::Record(_boxValues, set(former), set(*_choice));
  _choiceAgent->Accept();
}

void ZolQelPrincipalViewsCmd::OnModelRestored()
{
  if (!_primaryView || _primaryView->IsNull()) return;
  // Taken before the members are overwritten, to see below whether the support came or went.
  const bool hadSupport = _axisSystem || _plane;
  static_cast<ZolViewBoxValues&>(*_boxValues) = _choice->box;
  _axisSystem = _choice->axisSystem;
  _plane = _choice->plane;
  _principalViews = _choice->principalViews;
  // CreatePrincipalViews is avoided from here on, as it would remove the restored views and record
  // a new choice.
  DispatchViewBox();
  _dialog->SetPrimaryView(_primaryView, _choice->box.front);
  _dialog->SetSelectedViewTypes(_choice->types);
  UpdatePreviewAgent(_previewAgent, _viewBox, _primaryView);
  // Undoing the first pick, for example, leaves no support to turn about, so the pin has to go. A
  // change from one support to another keeps the manipulator.
  if (const bool hasSupport = _axisSystem || _plane; hasSupport != hadSupport)
    Add3DOrientationManipulator(hasSupport && _changesPlane ? DVMWithPin : DVMWithoutPin);
}

// ---- the user picks and commits

unsigned char ZolQelPrincipalViewsCmd::Action_SetPrimaryViewSupport(void*)
{
  const ZolPathElement* const picked = _planeAgent->GetValue();
  ZOL_CHECK_PTR(picked, return 0);
  const auto path = ZolTake(picked->Clone());
  if (ZolFrmEditor* const editor = GetEditor()) {
    editor->GetCSO()->Empty();
    editor->GetCSO()->AddElement(path);
  }

  const ZolViewBoxAxisMode mode = GetViewBoxMode();
  if (!_changesPlane)
    KeepPlaneOfViewBox();
  else if (!KeepSupport(*path))
    return 0;
  // True for the box's own plane too, not just for a pick that contains a ZolIHWRPlane.
  const bool planeFlag = !_changesPlane || path->FindElement(ZolIHWRPlane::ClassId());
  const HRESULT result = ModifyViewBoxFromSelection(planeFlag);
  if (result != S_OK) _viewBox->SetViewBoxMode(mode);  // its position still means the same
  ZOL_CHECK_TRUE(SUCCEEDED(result), return 0);
  // S_FALSE means the box was not moved, so the present views still fit and are not rebuilt.
  if (result != S_OK) return 1;
  CreatePrimaryView();
  Add3DOrientationManipulator(_changesPlane ? DVMWithPin : DVMWithoutPin);
  return 1;
}

void ZolQelPrincipalViewsCmd::KeepPlaneOfViewBox()
{
  ZolMathPoint position;
  ZolMath3x3Matrix axis;
  _viewBox->GetViewBoxAxisPos(position);
  _viewBox->GetViewBoxAxis(axis);
  // Only one support may be set, and RotateViewBox and the placement ask for the axis system
  // first.
  _axisSystem.reset();
  _plane = ZolMathPlane(position, axis.GetFirstColumn(), axis.GetSecondColumn());
}

// An axis system in the path wins over a plane. The checks come before the first change, so a
// failure leaves the former support and mode as they were.
bool ZolQelPrincipalViewsCmd::KeepSupport(ZolPathElement& path)
{
  ZolMathTransformation toContext;
  const HRESULT isPlaced =
      ZolQeiAssemblyToolbox::GetPartToPartContextTransfo(&path, &_contextPath, toContext);
  ZOL_CHECK_TRUE(SUCCEEDED(isPlaced), return false);

  ZolIMf3DAxisSystem_var axisSystem = path.FindElement(ZolIMf3DAxisSystem::ClassId());
  if (!axisSystem) axisSystem = path.FindElement(ZolIMeasurableAxisSystem::ClassId());
  if (axisSystem) {
    ZolMathAxis axis;
    ZOL_CHECK_TRUE(SUCCEEDED(axisSystem->GetAxis(axis)), return false);
    const auto turn = [&](const ZolMathVector& direction) { return ZolMathDirection(toContext * direction); };
    _plane.reset();
    _axisSystem = ZolMathAxis(toContext * axis.GetOrigin(), turn(axis.GetFirstDirection()),
                              turn(axis.GetSecondDirection()), turn(axis.GetThirdDirection()));
    // The origin of the system becomes the middle of the box; a plane uses the mode of the
    // standard instead.
    _viewBox->SetViewBoxMode(ZolViewBoxCenter);
    return true;
  }
  ZolMathPlane plane;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelMath::GetPlaneFromSupport(path.GetLeafElement(), plane)), return false);
  _axisSystem.reset();
  _plane = toContext * plane;
  _viewBox->SetViewBoxMode(_axisMode);
  return true;
}

unsigned char ZolQelPrincipalViewsCmd::Action_FinishCreatePrincipalViews(void*)
{
  ZOL_CHECK_HANDLER(_primaryView, return 0);
  // A failed commit returns before anything is taken down, so views and dialog stay.
  ZOL_CHECK_TRUE(SUCCEEDED(CommitViews(GetViews())), return 0);
  Remove3DOrientationManipulator();
  if (_dialog) {
    _dialog->SetVisibility(ZolDlgHide);
    _dialog->SaveSelectedViewTypes();
  }
  _primaryView = nullptr;
  _principalViews = {};
  return 1;
}
