#include "ZolQelDimTableCmdExt.h"

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "Zol2DPointIndication.h"
#include "ZolDimensionParts.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimTableWndExt.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAlias.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIGraphicProperties.h"
#include "ZolISheet.h"
#include "ZolIUIActivate.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelDimTableCreationPanel.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolVidFraDialog.h"

typedef ZolQelDimTableCmdExt Self;

ZOL_REGISTER(ZolQelDimTableCmdExt, Implementation, ZolStateCommand, "ZolNull");

// ---- life

ZolQelDimTableCmdExt::ZolQelDimTableCmdExt() : ZolStateCommand("ZolDrwDimTableCmdExt", 0, ZolExclusiveCommand)
{
  Need(_view, _picked);
  Remember(_firstLine, _referenceElements, _createdTables);
}

ZolStatusChangeRC ZolQelDimTableCmdExt::Activate(ZolCommand*, ZolNotification*)
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return ZolStatusChangeFailed);
  toolbar->SetStyleType("Table", "", 1);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelDimTableCmdExt::Cancel(ZolCommand*, ZolNotification* notification)
{
  ZOL_CHECK_PTR(notification);
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  if (cancel && cancel->GetType() != ZolStateCancelNotification::NormalEnd) {
    // A table that follows the mouse stays when another command begins, a symbol without one does not.
    const bool stays =
        cancel->GetType() != ZolStateCancelNotification::CancelledByUser && _createdTables.Size();
    stays ? void(Action_RemoveReferenceOrigin(nullptr)) : ExecuteUndoAtEnd();
  }
  HideWork();
  if (HasWindow())
    SetListOfElements({});  // what the user has chosen is remembered, also when his work is undone
  // The same command may begin at once, before the window has gone.
  if (_classicWindow) _classicWindow->StoreChoices();
  if (GetPanel()) GetPanel()->WritePreferences();
  _window = nullptr;
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  if (!toolbar) return ZolStatusChangeFailed;
  toolbar->SetStyleType("", "", 1);
  return ZolStatusChangeDone;
}

// ---- graph

void ZolQelDimTableCmdExt::BuildGraph()
{
  _elementAgent = CreateDimElementAgent();
  ZOL_ENSURE_PTR(_elementAgent);
  _elementAgent->SetFilter(Filter(&Self::Filter_Local_DimElementAgent));
  AddCSOClient(_elementAgent);
  CreateAgents();
  if (!CreateWindow()) return;

  ZolDialogState* const selection = GetInitialState("WaitForDimElementSelection");
  selection->AddDialogAgent(_elementAgent);
  _secondLineState = AddDialogState("WaitForSecondLineSelection");
  _secondLineState->AddDialogAgent(_secondLineAgent);
  _secondLineState->AddDialogAgent(_axisSystemAgent);
  _secondLineState->AddDialogAgent(_validateAgent);
  _secondLineState->AddDialogAgent(_cancelAgent);
  _panelState = AddDialogState("WaitForPanelValidation");
  SetOriginAgents(true);
  _panelState->AddDialogAgent(_validateAgent);
  _panelState->AddDialogAgent(_cancelAgent);
  ZolDialogState* const positioning = AddDialogState("WaitForPositioningPointSelection");
  positioning->AddDialogAgent(_positioningIndication);
  positioning->AddDialogAgent(_endIndication);
  AddTransitions(selection, positioning);
}

void ZolQelDimTableCmdExt::AddTransitions(ZolDialogState* selection, ZolDialogState* positioning)
{
  ZolDialogState* const secondLine = _secondLineState;
  // clang-format off
  const auto when = [this](ZolDialogAgent* agent) { return IsOutputSetCondition(agent); };
  //            from         to           when                          then
  AddTransition(selection,   _panelState, when(_elementAgent),          Action(&Self::Action_Local_DimElementSelection));
  AddTransition(_panelState, _panelState, when(_elementAgent),          Action(&Self::Action_Local_UpdateDimElementSelection));
  AddTransition(_panelState, _panelState, when(_pointAgent),            Action(&Self::MoveOriginReference));
  AddTransition(_panelState, secondLine,  when(_firstLineAgent),        Action(&Self::TakeFirstLine));
  AddTransition(secondLine,  nullptr,     when(_cancelAgent),           Action(&Self::CancelCB));
  AddTransition(secondLine,  _panelState, when(_secondLineAgent),       Action(&Self::ComputeNewOriginReference));
  AddTransition(secondLine,  _panelState, when(_axisSystemAgent),       Action(&Self::DropFirstLine));
  AddTransition(secondLine,  positioning, when(_validateAgent),         Action(&Self::Action_Local_CreateReferences));
  AddTransition(_panelState, _panelState, when(_originIndication),      Action(&Self::MoveOriginReference));
  AddTransition(_panelState, positioning, when(_validateAgent),         Action(&Self::Action_Local_CreateReferences));
  AddTransition(_panelState, nullptr,     when(_cancelAgent),           Action(&Self::CancelCB));
  AddTransition(positioning, positioning, when(_positioningIndication), Action(&Self::Action_Local_CreateTable));
  AddTransition(positioning, nullptr,     when(_endIndication),         Action(&Self::Action_EndPositioning));
  // clang-format on
}

void ZolQelDimTableCmdExt::CreateAgents()
{
  constexpr auto Behavior = Picks | EveryMember | NoUndoStep;
  _pointAgent = new ZolPathElementAgent("_PointPath", IDMPoint2D::ClassName(), Behavior | PicksGeometry);
  _firstLineAgent = new ZolPathElementAgent("_FirstLinePath", IDMLine2D::ClassName(), Behavior);
  _secondLineAgent = new ZolPathElementAgent("_SecondLinePath", IDMLine2D::ClassName(), Behavior);
  for (ZolPathElementAgent* const agent : {_pointAgent.Get(), _firstLineAgent.Get(), _secondLineAgent.Get()})
    agent->SetFilter(Filter(&Self::Filter_InView));
  _originIndication = new Zol2DPointIndication;
  _positioningIndication = new Zol2DPointIndication;
  _positioningIndication->SetMoveMode();
  _positioningIndication->SetBehavior(NoUndoStep);
  _endIndication = new Zol2DPointIndication;
  _validateAgent = new ZolDialogAgent("ValidateSettingsPanelAgent", NoUndoStep);
  _cancelAgent = new ZolDialogAgent("CancelSettingsPanelAgent", NoUndoStep);
  _axisSystemAgent = new ZolDialogAgent("AxisSystemAgent", NoUndoStep);
  _originChangeAgent = new ZolDialogAgent("OriginChangeAgent");
  _originChangeAgent->SetFather(this);
}

bool ZolQelDimTableCmdExt::CreateWindow()
{
  void* active = nullptr;
  ZolQeuEditorToolbox::GetUIActiveObject(GetEditor(), ZolIUIActivate::ClassId(), &active);
  const auto document = ZolTake(static_cast<ZolBaseUnknown*>(active));
  ZolCommand* const window = GetTableFormatWnd(ZolQozTolerances(document));
  _classicWindow = dynamic_cast<ZolDrwDimTableWndExt*>(window);
  _window = dynamic_cast<ZolVidFraDialog*>(window);
  ZOL_CHECK_PTR(HasWindow(), return false);
  if (_classicWindow) {
    _classicWindow->SetFather(this);
    _classicWindow->Build();
    _validateAgent->AcceptOnNotify(_classicWindow, _classicWindow->GetDiaOKNotification());
    _cancelAgent->AcceptOnNotify(_classicWindow, _classicWindow->GetDiaCANCELNotification());
    _cancelAgent->AcceptOnNotify(_classicWindow, _classicWindow->GetWindCloseNotification());
    AddAnalyseNotificationCB(_classicWindow, _classicWindow->GetReferenceOriginNotification(),
                             &Self::CB_OriginChanged);
    return true;
  }
  const auto on = [this](ZolVidWidget* widget, ZolNUVEvent* event, auto method) {
    widget->AddHandler(event, ZolNUVMethodHandler(this, method));
  };
  on(_window, ZolVidFraDialog::AcceptButtonClicked(), &Self::CB_OKBtnPress);
  on(_window, ZolVidFraDialog::RejectButtonClicked(), &Self::CB_CancelBtnPress);
  on(_window, ZolVidFraDialog::Closed(), &Self::CB_CancelBtnPress);
  ZOL_CHECK_PTR(GetPanel(), return false);
  on(GetPanel(), ZolQelDimTableCreationPanel::AxisSystemModeChanged(), &Self::CB_AxisSystemModeChanged);
  AddAnalyseNotificationCB(GetPanel(), GetPanel()->GetReferenceOriginNotification(), &Self::CB_OriginChanged);
  return true;
}

ZolQelDimTableCreationPanel* ZolQelDimTableCmdExt::GetPanel() const
{
  return _window ? dynamic_cast<ZolQelDimTableCreationPanel*>(_window->GetApplicativeWidget()) : nullptr;
}

ZolDrwDimTableWndExt* ZolQelDimTableCmdExt::GetClassicWindow() const { return _classicWindow; }
bool ZolQelDimTableCmdExt::HasWindow() const { return _classicWindow || _window; }

// ---- what can be picked

unsigned char ZolQelDimTableCmdExt::Filter_Local_DimElementAgent(ZolDialogAgent*, void*)
{
  return Filter_DimElementAgent(_elementAgent ? _elementAgent->GetListOfValues() : nullptr);
}

unsigned char ZolQelDimTableCmdExt::Filter_InView(ZolDialogAgent* agent, void*)
{
  const ZolPathElement* const path = dynamic_cast<ZolPathElementAgent*>(agent)->GetValue();
  const ZolIView_var view = path ? ZolGetView(path->GetLeafElement()) : nullptr;
  return view && view == _view;
}

unsigned char ZolQelDimTableCmdExt::Action_Local_DimElementSelection(void*)
{
  if (!Action_DimElementSelection(_elementAgent->GetListOfValues())) return 0;
  ConstructOriginReference(0, 0);
  if (_classicWindow) {
    _classicWindow->SetXOriginValue(0, 0);
    _classicWindow->SetYOriginValue(0, 0);
    _classicWindow->ShowSymbol();
  } else {
    ZOL_CHECK_PTR(GetPanel(), return 0);
    GetPanel()->SetOriginValues(0, 0);
    GetPanel()->ShowSymbol();
  }
  ShowWindow();
  return 1;
}

unsigned char ZolQelDimTableCmdExt::Action_Local_UpdateDimElementSelection(void*)
{
  return Action_UpdateDimElementSelection(_elementAgent->GetListOfValues());
}

// ---- the symbol

/** The name of an axis; null where the view takes no text. */
static ZolISpecObject_var AddName(const ZolIView_var& view, const char* name, const ZolMathPoint2D& at)
{
  const ZolIAnnBaseFactory_var annotations = view;
  const ZolIDrwText_var text = annotations ? annotations->CreateText(at.GetX(), at.GetY(), name) : nullptr;
  if (const ZolIDrwTextProperties_var properties = text) {
    properties->SetAnchorPoint(ZolDrwAnchorMiddleCenter);
    properties->Refresh(0);
  }
  return text;
}

/** An origin with two axes, in a view that takes geometry. */
static ZolListValZolISpecObject_var DrawSymbol(const ZolIView_var& view, const ZolMathPoint2D& origin)
{
  ZolListValZolISpecObject_var elements;
  const ZolI2DWFFactory_var geometry = view;
  const auto add = [&](const ZolISpecObject_var& element, int lineic) {
    if (!element) return;
    elements.Append(element);
    const ZolILineicGraphicProperties_var properties = element;
    if (properties) properties->SetLineic(lineic);
    ZolRefreshLineic(element);
  };
  const double millimetre = ZolDrwCoordConverter(view).GetMillimetre();
  const auto getPlace = [&](double dx, double dy) { return origin + ZolMathVector2D(dx, dy) * millimetre; };

  enum { Shaft = 1, ArrowHead = 2 };
  static constexpr struct {
    double from[2], to[2];
    int lineic;
  } Lines[] = {{{0, -10}, {0, 5}, Shaft},      {{-10, 0}, {5, 0}, Shaft},      {{0, -5}, {10, -5}, Shaft},
               {{-5, 0}, {-5, 10}, Shaft},     {{10, -5}, {6, -6}, ArrowHead}, {{10, -5}, {6, -4}, ArrowHead},
               {{-5, 10}, {-6, 6}, ArrowHead}, {{-5, 10}, {-4, 6}, ArrowHead}};
  add(ZolTake(geometry->CreatePoint(origin.Data())), 0);
  for (const auto& [from, to, lineic] : Lines)
    add(ZolTake(geometry->CreateLine(getPlace(from[0], from[1]).Data(), getPlace(to[0], to[1]).Data())),
        lineic);
  for (const ZolMathPoint2D& center : {getPlace(0, -5), getPlace(-5, 0)})
    add(ZolTake(geometry->CreateCircle(center.Data(), millimetre)), Shaft);
  add(AddName(view, "X", getPlace(10, -10)), 0);
  add(AddName(view, "Y", getPlace(-10, 10)), 0);
  return elements;
}

void ZolQelDimTableCmdExt::ConstructOriginReference(double x, double y)
{
  if (!ZolI2DWFFactory_var(_view)) return;
  // Points stay selected when the user goes to another sheet: theirs is not always the current one.
  ZolISheet_var sheet;
  _view->GetSheet(sheet);
  if (sheet && !_view->IsActiveView()) sheet->SetCurrentView(_view);
  ZolReferenceOrigin(_builtElements).Delete();  // it is still there when all picked elements were deleted
  _referenceElements = _builtElements = DrawSymbol(_view, {x, y});
  SetListOfElements(_referenceElements);
}

void ZolQelDimTableCmdExt::SetListOfElements(const ZolListValZolISpecObject_var& elements)
{
  if (_classicWindow) return _classicWindow->SetReferenceElements(elements);
  ZOL_ENSURE_PTR(GetPanel());
  GetPanel()->SetReferenceElements(elements);
}

unsigned char ZolQelDimTableCmdExt::MoveOriginReference(void*)
{
  if (_pointAgent->IsOutputSet()) return MoveToPickedPoint();
  ZolMathPoint2D place(_originIndication->GetX(), _originIndication->GetY());
  ZolDrwCoordConverter(_view).SheetToView(place);
  MoveOrigin(place);
  return 1;
}

unsigned char ZolQelDimTableCmdExt::MoveToPickedPoint()
{
  const ZolPathElement* const path = _pointAgent->GetValue();
  const IDMPoint2D_var point = path ? path->FindElement(IDMPoint2D::ClassId()) : nullptr;
  double coordinates[2];
  if (!point || FAILED(point->GetCoordinates(coordinates))) return 0;
  const ZolIAlias_var named = point;
  ZOL_CHECK_HANDLER(named || _classicWindow, return 0);
  ZolUnicodeString name;
  if (named) named->GetAlias(name);
  MoveOrigin(ZolMathPoint2D(coordinates), name);
  return 1;
}

static IDMLine2D_var GetLine(const ZolPathElementAgent& agent)
{
  const ZolPathElement* const path = agent.GetValue();
  return path ? path->FindElement(IDMLine2D::ClassId()) : nullptr;
}

unsigned char ZolQelDimTableCmdExt::TakeFirstLine(void*)
{
  _firstLine = GetLine(*_firstLineAgent);
  if (!_firstLine) return 0;
  _secondLineState->SetMessage("");
  return 1;
}

unsigned char ZolQelDimTableCmdExt::ComputeNewOriginReference(void*)
{
  const IDMLine2D_var second = GetLine(*_secondLineAgent);
  const ZolI2DGeometricOperators_var operators = _view;
  if (!second || !operators) return 0;
  if (!_firstLine->IsNull()) {  // else it was deleted meanwhile, and the user begins again
    double origin[2], direction[2], crossing[2], parameter = 0;
    const bool meets =
        SUCCEEDED(_firstLine->GetLineData(origin, direction)) &&
        SUCCEEDED(operators->IntersectLine(origin, direction, IDMCurve2D_var(second), crossing, parameter));
    if (!meets) {  // another second line is waited for
      _secondLineState->SetMessage(
          ZolMsgCatalog::BuildMessage("ZolDrwCoordDimTableCmd", "ParallelLinesMessage"));
      return 0;
    }
    MoveOrigin(ZolMathPoint2D(crossing));
  }
  DropFirstLine();
  return 1;
}

bool ZolQelDimTableCmdExt::CanPlaceOrigin()
{
  if (_classicWindow) return _classicWindow->GetAxisSystemCreation();
  ZOL_CHECK_PTR(GetPanel(), return false);
  return GetPanel()->GetVisibleFlagOf2DRefAxisSysOpt();
}

void ZolQelDimTableCmdExt::MoveOrigin(const ZolMathPoint2D& origin, const ZolUnicodeString& name)
{
  if (!CanPlaceOrigin()) return;
  if (_classicWindow) {
    _classicWindow->SetXOriginValue(origin.GetX(), 1);
    _classicWindow->SetYOriginValue(origin.GetY(), 1);
    return _classicWindow->TranslateReferenceOrigin(nullptr, nullptr, nullptr);
  }
  GetPanel()->SetOriginValues(origin.GetX(), origin.GetY());
  if (!name.IsEmpty()) GetPanel()->SetOriginName(name);
}

// ---- the window

void ZolQelDimTableCmdExt::ShowWindow()
{
  if (_classicWindow) _classicWindow->SetVisibility(ZolDlgShow);
  if (_window) _window->SetVisibleFlag(1);
}

void ZolQelDimTableCmdExt::HideWork()
{
  if (_classicWindow) {
    _classicWindow->HideOptions();
    _classicWindow->SetVisibility(ZolDlgHide);
  }
  if (GetPanel()) GetPanel()->HideOptions();
  if (_window) _window->SetVisibleFlag(0);
}

void ZolQelDimTableCmdExt::ShowWork()
{
  if (!HasWindow() || !_cancelAgent->IsInCurrentState()) return;
  SetListOfElements(_referenceElements);
  _panelState->SetMessage(_panelPrompt);
  _secondLineState->SetMessage("");
  ShowWindow();
}

void ZolQelDimTableCmdExt::CB_OKBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_validateAgent);
  _validateAgent->Accept();
}

void ZolQelDimTableCmdExt::CB_CancelBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_cancelAgent);
  _cancelAgent->Accept();
}

void ZolQelDimTableCmdExt::CB_OriginChanged(ZolCommand*, ZolNotification*, void*)
{
  _originChangeAgent->Accept();
  if (_firstLine && !CanPlaceOrigin()) _axisSystemAgent->Accept();
}

void ZolQelDimTableCmdExt::CB_AxisSystemModeChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(GetPanel() && _panelState);
  SetOriginAgents(GetPanel()->GetSelectedAxisSystem() == 0);
}

void ZolQelDimTableCmdExt::SetOriginAgents(bool areWaiting)
{
  const auto set = [this](ZolDialogAgent* agent, bool isWaiting) {
    isWaiting ? _panelState->AddDialogAgent(agent) : _panelState->RemoveDialogAgent(agent);
  };
  set(_elementAgent, !areWaiting);
  set(_pointAgent, areWaiting);
  set(_firstLineAgent, areWaiting);
  set(_originIndication, areWaiting);
  const ZolString catalog = "ZolDrwCoordDimTableCmd";
  _panelPrompt = ZolMsgCatalog::BuildMessage(
      catalog, areWaiting ? "ZolDrwCoordDimTableCmd.WaitForPanelValidation.Message" : "EditSelectionMessage");
  _panelState->SetMessage(_panelPrompt);
}

unsigned char ZolQelDimTableCmdExt::CancelCB(void*)
{
  ExecuteUndoAtEnd();
  return 1;
}
