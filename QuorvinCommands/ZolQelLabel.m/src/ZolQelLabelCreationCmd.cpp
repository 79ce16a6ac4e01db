/*
 * Creates a label on the current detail sheet through one of three gestures: press and drag, a
 * single click, or one click for the leader and a second for the label. The first activation finds
 * the sheet and makes its main view current. The dialog graph then leads from a content, which two
 * of the gestures can do without, through the placement to a question about deleting that content
 * or to a nested command that fills the label. The placement actions share the new label in
 * _annotation. The view that was current before comes back if the command ends without a label.
 */
#include "ZolQelLabelCreationCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolQelLabelContentSelectionCmd.h"
#include "ZolQelReplaceLabelContentCmd.h"
#include "ZolQeuEditorToolbox.h"

ZOL_FACTORY(ZolQelLabelCreationCmd, void*);

// ---- life

static ZolQelLabelCreationCmd::Placement ReadPlacement(void* argument)
{
  typedef ZolQelLabelCreationCmd Cmd;
  const auto number = reinterpret_cast<std::intptr_t>(argument);
  // The argument is a number carried in a pointer and is not dereferenced. Whatever is neither
  // Click nor LeaderFirst becomes Drop, because BuildGraph uses _placement as an index and no
  // stray number may get that far.
  return number == Cmd::Click || number == Cmd::LeaderFirst ? Cmd::Placement(number) : Cmd::Drop;
}

ZolQelLabelCreationCmd::ZolQelLabelCreationCmd(void* placement)
    : Zol2DBaseCmd("ZolQelLabelCreationCmd", nullptr, 0x100000, ZolExclusiveCommand),
      _placement(ReadPlacement(placement))
{
  Need(_content);
  Remember(_isPlaced);
}

ZolQelLabelCreationCmd::~ZolQelLabelCreationCmd() = default;

ZolStatusChangeRC ZolQelLabelCreationCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  // Activation can come again after another command has had control, and the sheet already found
  // is kept then. Cancel sets it back to null.
  if (!_workingSheet) PrepareSheet();
  return Zol2DBaseCmd::Activate(from, notification);
}

ZolStatusChangeRC ZolQelLabelCreationCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  _sheetChoice.End();
  // Without a living label the former view becomes current again; with one, the sheet stays in its
  // main view. This must come before the pointers are cleared, as LeaveOwnView uses both the sheet
  // and the former view.
  if (!_annotation || _annotation->IsNull()) LeaveOwnView();
  _workingSheet = nullptr;
  _ownView = _formerView = nullptr;
  return Zol2DBaseCmd::Cancel(from, notification);
}

void ZolQelLabelCreationCmd::HideWork()
{
  // The box and the fill command have displays of their own, so each is hidden just while its
  // state is the present one. ShowWork brings them back by the same tests.
  if (IsIn(_deletionState)) _deletion.Hide();
  if (IsIn(_fillState) && _fillCmd) _fillCmd->HideWork();
  Zol2DBaseCmd::HideWork();
}

void ZolQelLabelCreationCmd::ShowWork()
{
  Zol2DBaseCmd::ShowWork();
  // Another view may have become current while the command was hidden.
  ShowOwnView();
  if (_placementState) _placementState->SetMessage("");
  if (IsIn(_deletionState)) _deletion.Ask(_content);
  if (IsIn(_fillState) && _fillCmd) _fillCmd->ShowWork();
}

/** An undo, perhaps behind the start of the command, may have brought back the view before. */
void ZolQelLabelCreationCmd::OnModelRestored() { ShowOwnView(); }

/** It is the current one as long as the command runs, and stays so when there is a label then. */
void ZolQelLabelCreationCmd::ShowOwnView()
{
  ZolIView_var current;
  // _ownView is tested first: it is set after _workingSheet and cleared together with it, so the
  // sheet can be used once this test has passed. When the own view is current already, _formerView
  // keeps its value, and repeated calls do not overwrite it with the own view.
  if (!_ownView || FAILED(_workingSheet->GetCurrentView(current)) || current == _ownView) return;
  _formerView = current;
  ZolJournal::ChangeUnrecorded([this] { _workingSheet->SetCurrentView(_ownView); });
}

void ZolQelLabelCreationCmd::LeaveOwnView()
{
  // There is nothing to return to if the own view was current from the start, or if the former one
  // has been deleted since.
  if (_formerView && !_formerView->IsNull())
    ZolJournal::ChangeUnrecorded([this] { _workingSheet->SetCurrentView(_formerView); });
}

/** Not in the constructor: a command that this one replaces changes the sheet back first. */
void ZolQelLabelCreationCmd::PrepareSheet()
{
  ZolPathElement path;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingSheetPath(GetEditor(), path)));
  _workingSheet = path.GetLeafElement();
  ZOL_ENSURE_HANDLER(_workingSheet);
  unsigned char isDetailSheet = 0;
  _workingSheet->IsDetailSheet(isDetailSheet);
  // Any other sheet ends the preparation before _ownView is set, and ShowOwnView then does
  // nothing.
  ZOL_ENSURE_TRUE(isDetailSheet);
  ZolBaseUnknown_var ownView;
  _workingSheet->GetMainView(ownView);
  _ownView = ownView;
  ZOL_ENSURE_HANDLER(_ownView);
  ShowOwnView();
  _sheetChoice.Begin(GetEditor());
}

// ---- graph

void ZolQelLabelCreationCmd::BuildGraph()
{
  typedef ZolQelLabelCreationCmd Self;
  typedef Zol2DPointIndication Indication;
  _contentAgent = ZolQelLabelContentSelectionCmd::CreateContentAgent();
  AddCSOClient(_contentAgent);
  _sheetAgent = ZolSheetChoice::CreateAgent();
  _sheetAgent->SetFilter(Filter(&Self::Filter_Sheet));
  _firstIndication = new Indication;
  if (_placement == Drop) {
    // A single indication has to report all phases of the gesture here: the press creates the
    // label, the drag moves it and the release ends the placement.
    _firstIndication->SetMode(Indication::Press | Indication::Drag | Indication::Release);
    _firstIndication->SetBehavior(NoUndoStep);
  }

  ZolDialogState* const initial = GetInitialState("ContentSelectionOrPlacementState");
  // Where there is nothing to pick, a click begins with the leader, or does nothing.
  if (_placement != Drop)
    initial->SetMessage(ZolMsgCatalog::BuildMessage(
        GetResourceFilename(0), _placement == LeaderFirst ? "ContentOrLeaderMessage" : "ContentMessage"));
  initial->AddDialogAgent(_contentAgent);
  initial->AddDialogAgent(_sheetAgent);
  initial->AddDialogAgent(_firstIndication);
  _fillState = AddDialogState("ContentSelectionState");
  _fillState->SetEnterAction(Action(&Self::EnterAction_ContentSelection));
  constexpr const char* States[] = {"DragDropPlacementState", "LabelPlacementState", "LeaderPlacementState"};
  // The names stand in the order of the Placement values, since _placement is the index. A new
  // value needs a name at its own position.
  _placementState = AddDialogState(States[_placement]);
  // The initial state holds this same indication, so that a press made there can go on as a drag
  // here.
  _placementState->AddDialogAgent(_firstIndication);
  _deletionState = _deletion.AddState(Action(&Self::EnterAction_ContentDelete),
                                      Action(&Self::LeaveAction_HideDeletionBox));

  AddTransition(initial, _placementState, IsOutputSetCondition(_contentAgent), Action(&Self::Action_SelectContent));
  AddTransition(initial, initial, IsOutputSetCondition(_sheetAgent), Action(&Self::Action_ActivateSheet));
  if (_placement == Drop) AddDropTransitions(initial);
  if (_placement == Click) AddClickTransitions();
  if (_placement == LeaderFirst) AddLeaderFirstTransitions(initial);
  // Both answers end the command, but only the confirmed one runs Action_DeleteContent first.
  AddTransition(_deletionState, nullptr, IsOutputSetCondition(_deletion.GetConfirmAgent()), Action(&Self::Action_DeleteContent));
  AddTransition(_deletionState, nullptr, IsOutputSetCondition(_deletion.GetCancelAgent()));
  // No condition is given yet because the command it waits for does not exist.
  // EnterAction_ContentSelection supplies it through _filled.
  _filled = AddTransition(_fillState, nullptr);
}

void ZolQelLabelCreationCmd::AddDropTransitions(ZolDialogState* initial)
{
  typedef ZolQelLabelCreationCmd Self;
  ZolDialogState* const place = _placementState;
  // Joins the given conditions to the one that the indication has a value: when(a, b) holds if the
  // output is set and both a and b hold.
  const auto when = [this](auto... conditions) {
    return AndCondition(IsOutputSetCondition(_firstIndication), Condition(conditions)...);
  };
  ZolDiaCondition* const isPressed =
      AndCondition(IsOutputSetCondition(_firstIndication),
                   Condition(&Self::Condition_ClickInWorkingSheet, _firstIndication));
  // clang-format off
  //            from     to              when                                                                 then
  AddTransition(place,   place,          isPressed,                                                           Action(&Self::Action_CreateLabel));
  AddTransition(initial, place,          isPressed,                                                           Action(&Self::Action_CreateLabel));
  // The leader is added first, while the label still stands where it was created. Pressed at (10,
  // 10) and dragged to (30, 20), snapping aside, the label ends at (30, 20) with its leader at
  // (10, 10). A release without any drag leaves it without a leader.
  AddTransition(place,   place,          when(&Self::Condition_Drag),                                         AndAction(Action(&Self::Action_AddLeader), Action(&Self::Action_MoveLabel)));
  // A release with a content selected fits this row and the next one, so the narrower condition is
  // listed first.
  AddTransition(place,   _deletionState, when(&Self::Condition_Release, &Self::Condition_ContentSelected),    Action(&Self::Action_EndPlacement));
  AddTransition(place,   _fillState,     when(&Self::Condition_Release),                                      Action(&Self::Action_EndPlacement));
  // clang-format on
}

void ZolQelLabelCreationCmd::AddClickTransitions()
{
  typedef ZolQelLabelCreationCmd Self;
  ZolDiaCondition* const isClicked =
      AndCondition(IsOutputSetCondition(_firstIndication),
                   Condition(&Self::Condition_ClickInWorkingSheet, _firstIndication));
  // With nothing to drag, the one click both creates the label and ends its placement. The initial
  // state gets no click transition, so a content has to be chosen before.
  ZolDiaAction* const place =
      AndAction(Action(&Self::Action_CreateLabel), Action(&Self::Action_EndPlacement));
  AddTransition(_placementState, _deletionState,
                AndCondition(isClicked, Condition(&Self::Condition_ContentSelected)), place);
  AddTransition(_placementState, _fillState, isClicked, place);
}

void ZolQelLabelCreationCmd::AddLeaderFirstTransitions(ZolDialogState* initial)
{
  typedef ZolQelLabelCreationCmd Self;
  // The first indication is not set to report mouse moves, which the label has to follow between
  // the two clicks; hence a second one with its own mode.
  _secondIndication = new Zol2DPointIndication;
  _secondIndication->SetMode(Zol2DPointIndication::Press | Zol2DPointIndication::MouseMove);
  _secondIndication->SetBehavior(NoUndoStep);
  ZolDialogState* const place = AddDialogState("LabelPlacementState");
  place->AddDialogAgent(_secondIndication);

  const auto isClicked = [this](Zol2DPointIndication* indication) {
    return AndCondition(IsOutputSetCondition(indication),
                        Condition(&Self::Condition_ClickInWorkingSheet, indication));
  };
  ZolDiaCondition* const isMoved =
      AndCondition(IsOutputSetCondition(_secondIndication), Condition(&Self::Condition_Move));
  ZolDiaCondition* const hasContent = Condition(&Self::Condition_ContentSelected);
  // The first click creates the label and hangs the leader at the same point. The moves that
  // follow carry the label away from it.
  ZolDiaAction* const create = AndAction(Action(&Self::Action_CreateLabel), Action(&Self::Action_AddLeader));
  // clang-format off
  //            from             to              when                                                    then
  AddTransition(_placementState, place,          isClicked(_firstIndication),                            create);
  AddTransition(initial,         place,          isClicked(_firstIndication),                            create);
  AddTransition(place,           place,          isMoved,                                                Action(&Self::Action_MoveLabel));
  AddTransition(place,           _deletionState, AndCondition(isClicked(_secondIndication), hasContent), Action(&Self::Action_EndPlacement));
  AddTransition(place,           _fillState,     isClicked(_secondIndication),                           Action(&Self::Action_EndPlacement));
  // clang-format on
}

// ---- the content

unsigned char ZolQelLabelCreationCmd::Filter_Sheet(ZolDialogAgent*, void*)
{
  const ZolPathElement* const path = _sheetAgent->GetValue();
  const ZolISheet_var sheet = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_PTR(sheet, return 0);
  unsigned char isDetailSheet = 0;
  sheet->IsDetailSheet(isDetailSheet);
  return isDetailSheet;
}

unsigned char ZolQelLabelCreationCmd::Action_SelectContent(void*)
{
  const ZolVar<ZolPathElement> path = _contentAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  _content = path->GetLeafElement();
  // The content may have been picked on another sheet, so the working sheet is made current again
  // for the placement.
  return SUCCEEDED(ZolSheetChoice::MakeCurrent(_workingSheet));
}

void ZolQelLabelCreationCmd::CopyLegend()
{
  // A legend is taken over only from a content that is itself a 2D symbol; otherwise the label
  // keeps its own.
  if (!ZolIAnn2DSymbol_var(_content)) return;
  const ZolIAnnLegendTableItem_var from = _content, to = _annotation;
  ZOL_ENSURE_HANDLER(from && to);
  ZolUnicodeString legend;
  from->GetLegend(legend);
  to->SetLegend(legend);
}

// ---- the place

/** Elsewhere he only looks for a content. */
unsigned char ZolQelLabelCreationCmd::Condition_ClickInWorkingSheet(void* agent)
{
  // The cast is unchecked, so each transition with this condition has to pass the very point
  // indication that it tests.
  auto* const indication = static_cast<Zol2DPointIndication*>(agent);
  ZolPathElement sheet;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingSheetPath(GetEditor(), sheet)), return 0);
  if (_workingSheet == sheet.GetLeafElement()) return indication->Activate();
  // The indication is reset because its click is not used; the transition does not fire and the
  // user can go on.
  indication->InitializeAcquisition();
  return 0;
}

unsigned char ZolQelLabelCreationCmd::Condition_Drag(void*)
{
  // As long as there is no label, for example after a refused press, a drag has nothing to move
  // and is ignored.
  return _annotation && _firstIndication->IsManipulate();
}

unsigned char ZolQelLabelCreationCmd::Condition_Release(void*)
{
  return _annotation && _firstIndication->IsEndManipulate();
}

unsigned char ZolQelLabelCreationCmd::Condition_Move(void*) { return _secondIndication->IsMove(); }

ZolMathPoint2D ZolQelLabelCreationCmd::GetPoint(Zol2DPointIndication& indication)
{
  // Creation and moves both take their point from here, so a label snaps alike in both. The
  // coordinates are brought into the view before they are snapped.
  ZolMathPoint2D point = ToView({indication.GetX(), indication.GetY()});
  SnapAnnotOnGridIfNeeded(point, indication.GetModifier() & 1);
  return point;
}

unsigned char ZolQelLabelCreationCmd::Action_CreateLabel(void*)
{
  if (FAILED(ProcessFirstSelection())) return 0;
  if (_formerView) {  // from now on an undo of the label brings it back
    // These two switches do not cancel each other out. The way back to the former view is
    // unrecorded, while the second switch is an ordinary change, so the recorded step leads from
    // the former view to the own one.
    LeaveOwnView();
    _workingSheet->SetCurrentView(_ownView);
  }
  const ZolMathPoint2D point = GetPoint(*_firstIndication);
  const ZolIAnnBaseFactory_var factory = GetElemFromPathToFact(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return 0);
  ZolBaseUnknown_var label;
  ZOL_CHECK_TRUE(SUCCEEDED(factory->Create2DSymbol(_content, point, label)), return 0);
  _annotation = label;
  ZOL_CHECK_HANDLER(_annotation, return 0);
  _isUndoneAtEnd = 0;
  _annotation->Update();
  // This needs _annotation, and it comes before the change is announced so that the display is
  // updated with the legend in place.
  CopyLegend();
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  return 1;
}

/** To the place of the label, which the user then moves away. */
unsigned char ZolQelLabelCreationCmd::Action_AddLeader(void*)
{
  if (!_annotation) return 0;  // refused, which is told already
  const ZolIDftElementWithLeader_var carrier = _annotation;
  const ZolIDftAnnotation_var label = _annotation;
  ZOL_CHECK_HANDLER(carrier && label, return 0);
  // Each drag passes through here, but one leader is enough. The answer is still 1, since nothing
  // has failed.
  if (carrier->GetNumberOfLeaders()) return 1;
  ZolMathPoint2D position;
  label->GetPosition(position);
  ZolBaseUnknown_var leader;
  carrier->AddLeader(-1, position, leader, ZolDrwAnnotationServices::GetLeaderSymbol("DrwText"));
  return 1;
}

void ZolQelLabelCreationCmd::Action_MoveLabel()
{
  const ZolIDftAnnotation_var label = _annotation;
  ZOL_ENSURE_HANDLER(label);
  // The point comes from the indication of the gesture in use; _secondIndication is created for
  // LeaderFirst only.
  label->SetPosition(GetPoint(_placement == Drop ? *_firstIndication : *_secondIndication), 0);
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  if (_placement == Drop)
    GetCurrentState()->SetMessage(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "DropMessage"));
}

unsigned char ZolQelLabelCreationCmd::Action_EndPlacement(void*)
{
  if (!_annotation) return 0;
  _isPlaced = true;
  return SUCCEEDED(PutElemInCSO(_annotation));
}

// ---- what is left to do

void ZolQelLabelCreationCmd::EnterAction_ContentSelection()
{
  // The state may be entered more than once, each time with a new command. The former one is taken
  // out first, and _filled gets a condition on the new one, or it would go on waiting for its
  // predecessor.
  if (_fillCmd) _fillState->RemoveDialogAgent(_fillCmd);
  _fillCmd = new ZolQelReplaceLabelContentCmd(ZolOwnedCommand);
  _fillCmd->SetFather(this);
  _fillState->AddDialogAgent(_fillCmd);
  _filled->SetCondition(IsOutputSetCondition(_fillCmd));
}
