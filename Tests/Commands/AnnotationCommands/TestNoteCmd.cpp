/*
 * Writes a text "Note" in two steps, each ended by the user. In the first state a selection or a
 * press leads to Create, if need be by way of a warning; Create makes the text and takes it out of
 * the pick. In the second state a press or a body position places it. Both ways end in Keep, which
 * makes the note pickable again and clears _isUndoneAtEnd, so a command that ends without it does
 * not keep its note.
 */
#include "TestNoteCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwAnnotation.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolTestNoteCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_FACTORY(ZolTestNoteCmd, ZolPathElement*);

ZolTestNoteCmd::ZolTestNoteCmd(ZolPathElement* path)
    : Zol2DBaseCmd("ZolTestNoteCmd", path, 0x100000, ZolExclusiveCommand)
{}

Zol2DPointIndication* ZolTestNoteCmd::AddPoint(ZolDialogState* state, int mode)
{
  auto* const point = new Zol2DPointIndication;
  point->SetMode(mode);
  state->AddDialogAgent(point);
  return point;
}

void ZolTestNoteCmd::BuildGraph()
{
  ++runs;
  // Both agents are set up before the states that take them. _bodySelectionAgent may still be null
  // afterwards, hence the test before it is added.
  InitSelectionAgent(AttachmentPointsOfType0);
  InitBodySelectionAgent();

  ZolDialogState* const select = ZolQelStateWithGhost::SetInitialStateWithGhost(this, "WaitSelectState");
  select->AddDialogAgent(_selectionAgent);
  _first = AddPoint(select, Zol2DPointIndication::Press);

  ZolDialogState* const place = AddDialogState("WaitPointState");
  place->SetEnterAction(Action(&ZolTestNoteCmd::EnterAction_InitializePositionManager));
  if (_bodySelectionAgent) place->AddDialogAgent(_bodySelectionAgent);
  _press = AddPoint(place, Zol2DPointIndication::Press);
  _move = AddPoint(place, Zol2DPointIndication::MouseMove);

  ZolDialogState* const warning = CreateWarningStateAndAgents("WarningState");

  const auto isSelected = [this] { return IsOutputSetCondition(_selectionAgent); };
  const auto create = [this] { return Action(&ZolTestNoteCmd::Create); };
  //            from     to       when                                                          then
  AddTransition(select,  warning, AndCondition(isSelected(), Condition(&ZolTestNoteCmd::Condition_WarningDlgBox)));
  // A selected element can meet the condition for the warning as well, so the transition to the
  // warning is added before this one.
  AddTransition(select,  place,   OrCondition(isSelected(), IsOutputSetCondition(_first)),      create());
  AddTransition(warning, place,   IsOutputSetCondition(_warning.GetAgent()),                    create());
  AddTransition(place,   nullptr, Condition(&ZolTestNoteCmd::Condition_PositionAnnotationBody), Action(&ZolTestNoteCmd::FinishOnBody));
  AddTransition(place,   nullptr, IsOutputSetCondition(_press),                                 Action(&ZolTestNoteCmd::Place));
}

/** A point of the sheet, as the factory counts. */
static ZolMathPoint2D ToFactory(const ZolPathElement& path, ZolMathPoint2D point)
{
  ZolQozCoordConverter(&path).TopToLeaf(point);
  return point;
}

unsigned char ZolTestNoteCmd::Create(void*)
{
  // Both agents whose output leads here are reset, so that the user can press again; 0 reports the
  // failure.
  if (FAILED(ProcessSelection())) {
    _selectionAgent->InitializeAcquisition();
    _first->InitializeAcquisition();
    return 0;
  }
  const ZolIAnnBaseFactory_var factory = GetElemFromPathToFact(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return 0);
  const ZolMathPoint2D place = ToFactory(_factoryPath, _selectionAgent->GetMousePoint());
  _annotation = factory->CreateText(place.GetX(), place.GetY(), "Note");
  ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 0, 1);  // the cursor shall find what is below
  AddManipAgent(_annotation);
  return 1;
}

void ZolTestNoteCmd::ShowWork()
{
  if (_annotation) AddManipAgent(_annotation);
  Zol2DBaseCmd::ShowWork();
}

unsigned char ZolTestNoteCmd::Place(void*)
{
  ZolMathPoint2D place = ToFactory(_factoryPath, {_press->GetX(), _press->GetY()});
  // The point is converted before it snaps, so the snap works on the coordinates that SetPosition
  // takes.
  SnapAnnotOnGridIfNeeded(place, _press->GetModifier() & 1);
  ZolIDrwAnnotation_var(_annotation)->SetPosition(place.GetX(), place.GetY());
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
  return Keep(nullptr);
}

unsigned char ZolTestNoteCmd::FinishOnBody(void*)
{
  // Keep runs only if the base could finish; otherwise the note stays out of the pick and the undo
  // flag as it was.
  return Action_FinishPositionAnnotationBody() && Keep(nullptr);
}

unsigned char ZolTestNoteCmd::Keep(void*)
{
  ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 1, 1);
  _isUndoneAtEnd = 0;
  return 1;
}
