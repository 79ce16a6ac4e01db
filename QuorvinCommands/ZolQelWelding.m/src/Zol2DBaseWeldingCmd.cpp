/*
 * Runs the dialog that places a new welding symbol on a drawing or changes an existing one. The
 * constructor's path decides which: without one, the state graph goes from a first pick, perhaps a
 * second, through following the mouse to the edit state; with one it starts in the edit state.
 * Both ways end there with OK, Cancel or a click in the drawing, while one of two windows writes
 * to the symbol. Creation actions share the targets, the first point and the weldment, and every
 * new pick replaces the symbol made before. The small adapter at the end starts the same command
 * for a double-click.
 */
#include "Zol2DBaseWeldingCmd.h"

#include "IDMCurve2D.h"
#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolAnnFactoryServices.h"
#include "ZolDfsLinksToolbox.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolGiveUp.h"
#include "ZolIAnnWeldAnnotable.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftLinkableObject.h"
#include "ZolIDftWelding.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQozView.h"
#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolQelEditAdapter.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQelWeldSymbolPanel.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVidFraDialog.h"
#include "ZolWeldingDlgWindow.h"

ZOL_REGISTER(Zol2DBaseWeldingCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_FACTORY(Zol2DBaseWeldingCmd);

typedef Zol2DBaseWeldingCmd Self;

// ---- life

Zol2DBaseWeldingCmd::Zol2DBaseWeldingCmd(ZolPathElement* path)
    : Zol2DBaseCmd(ClassName(), path, 0x100000, ZolExclusiveCommand), _isPlaced(path != nullptr)
{
  Remember(_firstPoint, _weldment, _isPlaced);
  // A path means edition, and its leaf must be a welding. A constructor cannot report failure, so
  // a wrong leaf leads to delayed destruction instead.
  if (path) {
    _annotation = ZolIDftWelding_var(path->GetLeafElement());
    if (!_annotation) RequestDelayedDestruction();
    ZOL_ENSURE_HANDLER(_annotation);
  }
  const ZolString catalog = ClassName();
  // The key is the class name plus a suffix, such as ".Creation.UndoTitle" without a path. The
  // brackets around the choice are needed, because + binds tighter than ?:.
  SetUndoTitle(
      ZolMsgCatalog::BuildMessage(catalog, catalog + (path ? ".Modif.UndoTitle" : ".Creation.UndoTitle")));
}

Zol2DBaseWeldingCmd::~Zol2DBaseWeldingCmd() = default;

ZolStatusChangeRC Zol2DBaseWeldingCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  SetTBEditMode(_annotation ? ZolDrwTbEdition : ZolDrwTbCreation);
  ZolSktEditorToolbox::EmptySO();
  return Zol2DBaseCmd::Activate(from, notification);
}

// Also runs when no symbol was made yet, so the steps before the flag check must cope with a null
// annotation. The symbol becomes pickable again here, after every earlier LetPick(false). It is
// left selected only if Action_EndEdition has cleared _isUndoneAtEnd.
ZolStatusChangeRC Zol2DBaseWeldingCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  HideWindow();
  LetPick(true);
  SetTBEditMode(ZolDrwTbCreation);
  if (!_isUndoneAtEnd) {
    ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
    ZolSktEditorToolbox::PutElemInEditorSO(GetEditor(), _annotation, ZolQeuEditorToolbox::SelectedSet,
                                           ZolQeuEditorToolbox::Add);
  }
  return Zol2DBaseCmd::Cancel(from, notification);
}

// ---- graph

void Zol2DBaseWeldingCmd::BuildGraph()
{
  // These two agents must exist before CreateWindow, which connects the notifications of the
  // classic window to them.
  _okAgent = new ZolDialogAgent("PanelOKCloseAcq");
  _cancelAgent = new ZolDialogAgent("PanelCancelAcq");
  CreateWindow();
  _editIndication = new Zol2DPointIndication;
  _editIndication->SetActivateMode();
  ZolDialogState* edit = nullptr;
  // In edition the window opens on entering the first state. In creation the same state is reached
  // by the placing click, and the transition's own action opens the window.
  if (_edition) {
    edit = GetInitialState("WaitEditState");
    edit->SetEnterAction(Action(&Self::Action_ShowWindow));
  } else {
    if (!CreateCreationAgents()) return;
    edit = AddDialogState("WaitEditState");
    AddCreationTransitions(edit);
  }
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_okAgent, _cancelAgent, _editIndication})
    edit->AddDialogAgent(agent);
  // There is no state after this one. The three agents share one transition, and Action_EndEdition
  // tells them apart.
  AddTransition(edit, nullptr,
                OrCondition(IsOutputSetCondition(_okAgent), IsOutputSetCondition(_cancelAgent),
                            IsOutputSetCondition(_editIndication)),
                Action(&Self::Action_EndEdition));
}

// Makes exactly one of the two windows, chosen by an environment variable. The rest of the command
// tests _classicWindow and otherwise relies on the panel, so one of them has to exist before
// anything is shown.
void Zol2DBaseWeldingCmd::CreateWindow()
{
  if (ZolGetEnv("Zol_OWS_LA")) {
    _classicWindow = new ZolWeldingDlgWindow;
    _okAgent->AcceptOnNotify(_classicWindow, _classicWindow->GetDiaOKNotification());
    _cancelAgent->AcceptOnNotify(_classicWindow, _classicWindow->GetDiaCANCELNotification());
    // Closing the window by its frame counts as Cancel, as it does for the panel.
    _cancelAgent->AcceptOnNotify(_classicWindow, _classicWindow->GetWindCloseNotification());
  } else {
    CreatePanelWindow();
  }
}

void Zol2DBaseWeldingCmd::CreatePanelWindow()
{
  ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor());
  // The location picks the repository of remembered values. An editor that fits no known location
  // shares the one for drafting.
  if (location == ZolQelSettingsOther) location = ZolQelSettingsDrafting;
  _panelWindow = ZolQelWeldSymbolPanel::CreatePanel(this, ZolQelSettingsToolbox::GetSessionName(location));
  _panelWindow->SetTitle(ZolMsgCatalog::BuildMessage("ZolQelWeldingSymbolVID", "Title"));
  GetPanel()->AddHandler(ZolQelMemCtl::SendOkEvent(), ZolNUVMethodHandler(this, &Self::CB_PanelOK));
  GetPanel()->AddHandler(ZolQelMemCtl::SendCancelEvent(), ZolNUVMethodHandler(this, &Self::CB_PanelCancel));
  _panelWindow->AddHandler(ZolVidFraWindow::Closed(), ZolNUVMethodHandler(this, &Self::CB_PanelCancel));
}

// Needs _panelWindow, so call it only where the classic window is not in use. The cast is
// unchecked and relies on CreatePanelWindow having made the content with
// ZolQelWeldSymbolPanel::CreatePanel.
ZolQelWeldSymbolPanel* Zol2DBaseWeldingCmd::GetPanel() const
{
  return static_cast<ZolQelWeldSymbolPanel*>(_panelWindow->GetApplicativeWidget());
}

bool Zol2DBaseWeldingCmd::CreateCreationAgents()
{
  const auto indicate = [](ZolOwned<Zol2DPointIndication>& indication, int mode) {
    indication = new Zol2DPointIndication;
    indication->SetMode(mode);
  };
  // Two separate agents for presses: the first starts the symbol, the other places it. The output
  // of the first click therefore cannot be taken for the placing click.
  indicate(_firstIndication, Zol2DPointIndication::Press);
  indicate(_moveIndication, Zol2DPointIndication::MouseMove);
  indicate(_placeIndication, Zol2DPointIndication::Press);
  InitSelectionAgent(NoAttachmentPoints);
  ZOL_CHECK_PTR(_selectionAgent, return false);
  _selectionAgent->SetBehavior(PicksGeometry);
  // The same variable guards FindWeldment, which looks in the picked path for the second of these
  // types.
  if (ZolGetEnv("Zol_WS2_LA"))
    for (const char* const type : {ZolIDrwMarkupable::ClassName(), ZolIAnnWeldAnnotable::ClassName()})
      _selectionAgent->AddElementType(type);
  // The first click serves both members: the selection agent gives the picked element, the
  // indication gives the point. Action_CreateAtFirstPoint reads the point from the indication even
  // when a curve was picked.
  _selectionSet = new ZolAgentSet("SelSet", EveryMember);
  _selectionSet->AddAgent(_firstIndication);
  _selectionSet->AddAgent(_selectionAgent);

  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_HANDLER(context, return false);
  _secondAgent = dynamic_cast<Zol2DBasePathElementAgent*>(
      context->CreateSelectionAgent("SelectionAgent", 0, 0, Picks | EveryMember));
  ZOL_CHECK_PTR(_secondAgent, return false);
  _secondAgent->SetElementType(ZolIDrwMarkupable::ClassName());
  // The type alone is not enough; the filter also demands another curve in the same view.
  _secondAgent->SetFilter(Filter(&Self::Filter_SecondElement));
  return true;
}

void Zol2DBaseWeldingCmd::AddCreationTransitions(ZolDialogState* edit)
{
  ZolDialogState* const select =
      ZolQelStateWithGhost::SetInitialStateWithGhost(this, "WaitSelectionorIndiState");
  ZOL_ENSURE_PTR(select);
  select->AddDialogAgent(_selectionSet);
  ZolDialogState* const warning = CreateWarningStateAndAgents("WarningState");
  ZOL_ENSURE_PTR(warning);
  ZolDialogState* const second = AddDialogState("Wait2ndSelState");
  ZolDialogState* const follow = AddDialogState("AnnotFollowMouseState");
  second->AddDialogAgent(_secondAgent);
  for (ZolDialogState* const state : {second, follow}) {
    state->SetEnterAction(Action(&Self::EnterAction_InitializePositionManager));
    state->AddDialogAgent(_moveIndication);
    state->AddDialogAgent(_placeIndication);
  }

  // Lambdas, so that each transition gets condition and action objects of its own instead of
  // sharing one.
  const auto ofWeld = [this] {
    return AndCondition(IsOutputSetCondition(_selectionAgent), Condition(&Self::Condition_FirstIsWeldCurve));
  };
  const auto curve = [this] {
    return AndCondition(IsOutputSetCondition(_selectionAgent), Condition(&Self::Condition_FirstIsCurve));
  };
  const auto point = [this] {
    return AndCondition(IsOutputSetCondition(_firstIndication),
                        Condition(&Self::Condition_SelectionProcessed));
  };
  const auto warns = [&] { return AndCondition(ofWeld(), Condition(&Self::Condition_WarningDlgBox)); };
  const auto secondOfWeld = [this] {
    return AndCondition(IsOutputSetCondition(_secondAgent), Condition(&Self::Condition_SecondIsWeldCurve));
  };
  const auto creates = [this] { return Action(&Self::Action_CreateAtFirstPoint); };
  const auto opens = [this] {
    return AndAction(Action(&Self::Action_FinishPosition), Action(&Self::Action_ShowWindow));
  };

  //            from     to          when                                       then
  AddTransition(select,  warning,    warns(),                                   nullptr);
  AddTransition(warning, follow,     IsOutputSetCondition(_warning.GetAgent()), creates());
  AddTransition(select,  follow,     ofWeld(),                                  creates());
  AddTransition(select,  second,     curve(),                                   creates());
  AddTransition(select,  follow,     point(),                                   creates());
  // A second curve that belongs to a weld takes the place of the first. Any other second curve
  // joins it, so the symbol gets two targets.
  AddTransition(second,  follow,     secondOfWeld(),                            Action(&Self::Action_CreateOnSecondElement));
  AddTransition(second,  follow,     IsOutputSetCondition(_secondAgent),        Action(&Self::Action_CreateOnBothElements));
  AddTransition(second,  second,     IsOutputSetCondition(_moveIndication),     Action(&Self::Action_FollowMouse));
  AddTransition(follow,  follow,     IsOutputSetCondition(_moveIndication),     Action(&Self::Action_FollowMouse));
  AddTransition(follow,  edit,       IsOutputSetCondition(_placeIndication),    opens());
  AddTransition(second,  edit,       IsOutputSetCondition(_placeIndication),    opens());
}

// ---- what is picked

unsigned char Zol2DBaseWeldingCmd::Condition_SelectionProcessed(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _firstIndication, return 0);
  if (SUCCEEDED(ProcessFirstSelection())) return 1;
  AwaitFirstPick();
  return 0;
}

// The set is reset together with its two members, so that none of them keeps output from the last
// click.
void Zol2DBaseWeldingCmd::AwaitFirstPick()
{
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_selectionAgent, _firstIndication, _selectionSet})
    agent->InitializeAcquisition();
}

unsigned char Zol2DBaseWeldingCmd::Condition_FirstIsCurve(void*)
{
  return Condition_SelectionProcessed(nullptr) && IDMCurve2D_var(GetTarget());
}

// The answer has three values: S_OK for a related curve, another success code for an unrelated
// one, and a failure, which is reported by the check and counts as no. Testing with SUCCEEDED
// alone would take unrelated curves for weld curves.
unsigned char Zol2DBaseWeldingCmd::Condition_FirstIsWeldCurve(void*)
{
  if (!Condition_FirstIsCurve(nullptr)) return 0;
  const HRESULT related =
      ZolAnnFactoryServices::IsRelatedTo3DWeld(GetTarget(), ToView(_selectionAgent->GetMousePoint()));
  ZOL_CHECK_TRUE(SUCCEEDED(related), return 0);
  return related == S_OK;
}

ZolBaseUnknown_var Zol2DBaseWeldingCmd::GetSecondElement() const
{
  ZolBaseUnknown_var element;
  _secondAgent->GetSelection(element, 0);
  return element;
}

// A failure counts as not related here, and the transition that follows then uses the curve as
// second target.
unsigned char Zol2DBaseWeldingCmd::Condition_SecondIsWeldCurve(void*)
{
  ZOL_CHECK_PTR(_secondAgent, return 0);
  const ZolBaseUnknown_var second = GetSecondElement();
  return second &&
         ZolAnnFactoryServices::IsRelatedTo3DWeld(second, ToView(_secondAgent->GetMousePoint())) == S_OK;
}

// Accepts a curve that is not the first target and lies in the view of the first pick. The view is
// compared as a path with _factoryPath, the one in which the symbol is created.
unsigned char Zol2DBaseWeldingCmd::Filter_SecondElement(ZolDialogAgent*, void*)
{
  const ZolVar<ZolPathElement> picked = _secondAgent->GetValue();
  const IDMCurve2D_var curve = picked ? picked->GetLeafElement() : nullptr;
  if (!curve || GetTarget() == curve) return 0;
  ZolPathElement view;
  ZOL_CHECK_TRUE(SUCCEEDED(_secondAgent->GetAssociatedFactoryPath(ZolIQozView::ClassId(), view, 0)),
                 return 0);
  return view == _factoryPath;
}

// ---- creation

unsigned char Zol2DBaseWeldingCmd::Action_CreateAtFirstPoint(void*)
{
  ZOL_CHECK_PTR(_firstIndication, return 0);
  _firstPoint = ToView({_firstIndication->GetX(), _firstIndication->GetY()});
  // Only a free point is snapped to the grid. With a target the point stays where the element was
  // clicked.
  if (!GetTarget()) SnapAnnotOnGridIfNeeded(_firstPoint, _firstIndication->GetModifier() & 1);
  // Reads the selection agent, so it must run before AwaitFirstPick empties it, and before
  // CreateWelding, which uses the result.
  _weldment = FindWeldment();
  const HRESULT created = CreateWelding(_firstPoint, _firstPoint);
  AwaitFirstPick();
  return SUCCEEDED(created);
}

// The symbol made at the first pick is deleted and made anew with both targets, still at the first
// point.
unsigned char Zol2DBaseWeldingCmd::Action_CreateOnBothElements(void*)
{
  _targets.Append(GetSecondElement());
  return SUCCEEDED(CreateWelding(_firstPoint, _firstPoint));
}

unsigned char Zol2DBaseWeldingCmd::Action_CreateOnSecondElement(void*)
{
  _targets = {GetSecondElement()};
  // CreateWelding prefers a weldment to the target, so one left from the first pick would win over
  // the new curve.
  _weldment = nullptr;
  const ZolMathPoint2D point = ToView(_secondAgent->GetMousePoint());
  return SUCCEEDED(CreateWelding(point, point));
}

// Null when the variable is not set, nothing was picked, or the path holds no such element;
// CreateWelding then falls back on the target. ZolTake receives the pointers that the calls hand
// out.
ZolBaseUnknown_var Zol2DBaseWeldingCmd::FindWeldment() const
{
  if (!ZolGetEnv("Zol_WS2_LA") || !_selectionAgent->IsOutputSet()) return nullptr;
  const ZolVar<ZolPathElement> picked = _selectionAgent->GetValue();
  ZOL_CHECK_PTR(picked, return nullptr);
  const auto annotable = ZolTake(picked->GetSubPath(ZolIAnnWeldAnnotable::ClassName()));
  ZolIDftLinkableObject* linkable = nullptr;
  if (annotable) ZolDfsLinksToolbox::PathElementToDftLinkable(linkable, annotable);
  return ZolTake(linkable);
}

HRESULT Zol2DBaseWeldingCmd::CreateWelding(const ZolMathPoint2D& point, const ZolMathPoint2D& secondPoint)
{
  // The member is emptied before the deletion starts, so nothing called meanwhile finds a symbol
  // that is going away. If creation then fails, it stays null.
  if (_annotation) ZolDftModelToolbox::DeleteSpec(std::exchange(_annotation, nullptr));
  const ZolIDftAnnotationFactory_var factory = GetElemFromPathToFact(ZolIDftAnnotationFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  // The list counts from 1: with two targets, Size() is 2 and _targets[2] is the second one.
  const ZolBaseUnknown_var second = _targets.Size() > 1 ? _targets[2] : nullptr;
  ZolBaseUnknown_var created;
  factory->CreateWelding(point.GetX(), point.GetY(), created, 0, _weldment ? _weldment : GetTarget(), second);
  // Whether creation worked is judged by this conversion: a null result or an object of another
  // kind ends in E_UNEXPECTED.
  const ZolIDftWelding_var welding = created;
  ZOL_CHECK_HANDLER(welding, return E_UNEXPECTED);
  _annotation = welding;
  welding->SetPoint(secondPoint.GetX(), secondPoint.GetY(), 0);

  SetTBProp();
  SetTBEditMode(ZolDrwTbEdition);
  _annotation->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  LetPick(false);
  return S_OK;
}

// ---- placement

void Zol2DBaseWeldingCmd::Action_FollowMouse()
{
  const ZolMathPoint2D point = ToView({_moveIndication->GetX(), _moveIndication->GetY()});
  PositionAnnotationWithLeader(point, _moveIndication->GetModifier(), 0, nullptr);
}

void Zol2DBaseWeldingCmd::LetPick(bool can)
{
  if (!_annotation) return;
  // Not for the user to undo; and a deleted symbol may come back when nobody edits it any more.
  ZolJournal::ChangeUnrecorded([this, can] { ZolDftVisPropertiesToolbox::SetPickMode(_annotation, can, 1); });
}

void Zol2DBaseWeldingCmd::Action_FinishPosition()
{
  FinishPositionAnnotationWithLeader();
  // From here on HideWork, ShowWork and RefillPanel deal with the window; before, while the symbol
  // follows the mouse, they leave it alone. An edition starts with this set, as its symbol already
  // has a place.
  _isPlaced = true;
}

// ---- the window

bool Zol2DBaseWeldingCmd::ShowWindow(int mode)
{
  const ZolIDftWelding_var welding = _annotation;
  // The comma operator runs ZolGiveUp first and then returns false.
  ZOL_CHECK_HANDLER(welding, return ZolGiveUp(this, "NoPanel"), false);
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return ZolGiveUp(this, "NoPanel"), false);
  ZolUnicodeString standard, style;
  toolbar->GetCurrentStyle(standard, style);

  if (_classicWindow) {
    _classicWindow->SetCurrentStyle(standard, style);
    _classicWindow->Build(welding, mode);
  } else {
    // The style is set before Build in both windows. The classic one takes the mode in Build, the
    // panel only in Display, once it is visible.
    GetPanel()->SetCurrentStyle(standard, style);
    GetPanel()->Build(welding);
    _panelWindow->SetVisibleFlag(1);
    GetPanel()->Display(mode);
  }
  // CreateWelding has done this for a new symbol, but one opened for edition comes here still
  // pickable.
  LetPick(false);
  AddManipAgent(_annotation);
  return true;
}

// May run when nothing is shown, or twice in a row, since Cancel calls it in any state and
// HideWork may have done so before. RemoveManipAgent undoes the AddManipAgent of ShowWindow.
void Zol2DBaseWeldingCmd::HideWindow()
{
  if (_classicWindow) _classicWindow->Close();
  if (_panelWindow) {
    GetPanel()->EndImport();
    _panelWindow->SetVisibleFlag(0);
  }
  RemoveManipAgent();
}

void Zol2DBaseWeldingCmd::HideWork()
{
  if (_isPlaced) HideWindow();
  Zol2DBaseCmd::HideWork();
}

void Zol2DBaseWeldingCmd::ShowWork()
{
  // The base class goes first, so that the symbol is back before it is touched. Its pick mode was
  // changed outside the journal, so it has to be set again here.
  Zol2DBaseCmd::ShowWork();
  LetPick(false);
  constexpr int Edition = 1;  // a symbol that comes back by redo has its values already
  if (_isPlaced) ShowWindow(Edition);
}

// The panel's events become agent output, so both windows end the command through the same
// transition.
void Zol2DBaseWeldingCmd::CB_PanelOK(ZolBaseUnknown*, ZolNUVEventArgs*) { _okAgent->Accept(); }
void Zol2DBaseWeldingCmd::CB_PanelCancel(ZolBaseUnknown*, ZolNUVEventArgs*) { _cancelAgent->Accept(); }

void Zol2DBaseWeldingCmd::RefillPanel()
{
  if (!_isPlaced) return;
  _classicWindow ? _classicWindow->Refill() : GetPanel()->Refresh();
}

// ---- end

unsigned char Zol2DBaseWeldingCmd::Action_EndEdition(void*)
{
  ZOL_CHECK_PTR(_okAgent && _editIndication, return 0);
  // OK and a click in the drawing both keep the work: the flag becomes 0, and Cancel then selects
  // the symbol. After the Cancel button or a closed window the flag stays as it was.
  if (_okAgent->IsOutputSet() || _editIndication->IsOutputSet()) _isUndoneAtEnd = 0;
  return 1;
}

// ---- the double-click

/** A double-click on a welding symbol opens its window. */
class ZolWeldingEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolWeldingEdit);

private:
  // The path is cut at the welding itself, because the command's constructor accepts only a path
  // whose leaf is a welding. A leader as leaf would make it give up at once.
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    ZOL_CHECK_PTR(path, return nullptr);
    // What was clicked may be its leader.
    return new Zol2DBaseWeldingCmd(ZolTake(path->GetPathTo(GetImpl())));
  }
};
ZOL_REGISTER(ZolWeldingEdit, DataExtension, ZolIEdit, "DrwWelding");
ZOL_BOA(ZolIEdit, ZolWeldingEdit);
