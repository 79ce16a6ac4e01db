/*
 * Runs the roughness command as a small state graph around one dialog. For a new symbol, a click
 * is checked, turned into a place, and used to create, orient and style the symbol before the
 * dialog opens; for an existing one the dialog opens at once. From then on the dialog writes into
 * the symbol and its notifications make the command update it. _annotation is the symbol in work
 * and _textState the state in which the dialog is up. Cancel does the closing work, and
 * _isUndoneAtEnd tells it whether the input is kept.
 */
#include "Zol2DBaseRoughCmd.h"

#include "IDMCurve2D.h"
#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolAnnotationCorners.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftRoughDialog.h"
#include "ZolDrwTextModelNotifs.h"
#include "ZolFont.h"
#include "ZolFrmEditor.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftRough.h"
#include "ZolIDftStandard.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwOrientable.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIVisProperties.h"
#include "ZolMaterialSide.h"
#include "ZolMsgCatalog.h"
#include "ZolQelEditAdapter.h"
#include "ZolQelStateWithGhost.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQeuServices.h"

ZOL_REGISTER(Zol2DBaseRoughCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_FACTORY(Zol2DBaseRoughCmd);

// ---- life

Zol2DBaseRoughCmd::Zol2DBaseRoughCmd(ZolPathElement* path)
    : Zol2DBaseCmd(ClassName(), path, 0x100000, ZolExclusiveCommand)
{
  // A path means that its leaf is the symbol to edit; the undo title below is chosen by the same
  // test.
  if (path) {
    _annotation = path->GetLeafElement();
    ZOL_ENSURE_HANDLER(_annotation);
  }
  ZolSktEditorToolbox::EmptySO();
  const ZolString catalog = ClassName();
  SetUndoTitle(
      ZolMsgCatalog::BuildMessage(catalog, catalog + (path ? ".Modif.UndoTitle" : ".Creation.UndoTitle")));
}

Zol2DBaseRoughCmd::~Zol2DBaseRoughCmd() = default;

void Zol2DBaseRoughCmd::ProcessAssocMode(const ZolAssProjectingMode& mode)
{
  // Reduces what was picked to a mode used for attaching: a pick on a dimension value, for
  // example, becomes one on the dimension line. A mode not listed is reported and leaves
  // _projectingMode as it was.
  switch (static_cast<int>(mode)) {
    case ZolAssOnElement:
    case 1:
    case ZolAssOnHotPoint: _projectingMode = ZolAssOnElement; return;
    case ZolAssOnExtensionLine:
    case ZolAssOnDimensionPart:
    case ZolAssOnDimensionLine:
    case ZolAssOnDimensionLineTwoParts: _projectingMode = mode; return;
    case ZolAssOnDimensionValue: _projectingMode = ZolAssOnDimensionLine; return;
    case ZolAssAlignedOnDimensionLine: _projectingMode = ZolAssOnExtensionLine; return;
  }
  ZolCheckFailed("", "Not yet supported");
}

// ---- graph

void Zol2DBaseRoughCmd::BuildGraph()
{
  // Without a dialog no agents or states are made, since the end transition depends on the OK and
  // Cancel agents.
  if (!CreateDialog()) return;
  _pointIndication = new Zol2DPointIndication;
  _pointIndication->SetActivateMode();
  if (_edition) {
    _textState = GetInitialState("WaitTextState");
    // Only the edit graph opens the dialog on entering the state. In creation the transition does
    // it, because the symbol has to be made first.
    _textState->SetEnterAction(Action(&Zol2DBaseRoughCmd::Action_OpenDialog));
  } else {
    AddCreationTransitions();
  }
  ZOL_ENSURE_PTR(_textState);
  // The list type is spelled out because the agents are held by owners of different types, from
  // which a bare brace list could not be deduced.
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_pointIndication, _okAgent, _cancelAgent})
    _textState->AddDialogAgent(agent);
  // A click elsewhere in the drawing ends the command just as the two buttons do;
  // Action_EndEdition tells the cases apart.
  AddTransition(_textState, nullptr,
                OrCondition(IsOutputSetCondition(_okAgent), IsOutputSetCondition(_cancelAgent),
                            IsOutputSetCondition(_pointIndication)),
                Action(&Zol2DBaseRoughCmd::Action_EndEdition));
}

bool Zol2DBaseRoughCmd::CreateDialog()
{
  typedef Zol2DBaseRoughCmd Self;
  ZolDialog* const window = ZolDialog::GetMainWindow();
  ZOL_CHECK_PTR(window, return false);
  const auto view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIDftElementWithStandard>(GetEditor());
  ZOL_CHECK_PTR(view, return false);
  ZolIDftStandard* found = nullptr;
  view->GetStandard(&found);
  // GetStandard hands its result out through a raw pointer; ZolTake puts it under a handle, so the
  // early return below needs no release of its own.
  const ZolIDftStandard_var standard = ZolTake(found);
  ZOL_CHECK_PTR(standard, return false);

  _dialog = new ZolDftRoughDialog(window, 0xC00, standard, "DraftingSession");
  _dialog->Build();
  _okAgent = new ZolDialogAgent("PanelOKCloseAcq");
  _okAgent->AcceptOnNotify(_dialog, _dialog->GetDiaOKNotification());
  _cancelAgent = new ZolDialogAgent("PanelCancelAcq");
  _cancelAgent->AcceptOnNotify(_dialog, _dialog->GetDiaCANCELNotification());
  // Closing the window by its frame counts as Cancel.
  _cancelAgent->AcceptOnNotify(_dialog, _dialog->GetWindCloseNotification());
  // Cancel removes this callback again, so that the dialog does not call a command that is ending.
  AddCallback(_dialog, ZolDrwTextInputNotification::ClassName(), &Self::OnTextInput);
  return true;
}

void Zol2DBaseRoughCmd::AddCreationTransitions()
{
  typedef Zol2DBaseRoughCmd Self;
  InitSelectionAgent(NoAttachmentPoints);
  ZOL_ENSURE_PTR(_selectionAgent);
  _selectionAgent->SetBehavior(PicksGeometry);
  // One click feeds both agents: the selection agent gets the element under it, if there is one,
  // and the point indication the position.
  _selectionSet = new ZolAgentSet("SetSel", EveryMember);
  _selectionSet->AddAgent(_selectionAgent);
  _selectionSet->AddAgent(_pointIndication);

  ZolDialogState* const point = ZolQelStateWithGhost::SetInitialStateWithGhost(this, "WaitPointState");
  ZOL_ENSURE_PTR(point);
  point->AddDialogAgent(_selectionSet);
  ZolDialogState* const warning = CreateWarningStateAndAgents("WarningState");
  _textState = AddDialogState("WaitTextState");

  // Each call builds a new condition or action, so no two transitions share one.
  const auto isValid = [this] { return Condition(&Self::Condition_CheckSelection); };
  const auto creates = [this] {
    return AndAction(Action(&Self::Action_CreateRoughness), Action(&Self::Action_OpenDialog));
  };
  // A pick on an element that calls for a warning goes to the warning state first, and the symbol
  // is made after the answer. Other clicks lead straight to the text state.
  AddTransition(point,   warning,    AndCondition(IsOutputSetCondition(_selectionAgent), isValid(),
                                                  Condition(&Self::Condition_WarningDlgBox)));
  AddTransition(warning, _textState, AndCondition(IsOutputSetCondition(_warning.GetAgent()), isValid()), creates());
  AddTransition(point,   _textState, AndCondition(IsOutputSetCondition(_pointIndication), isValid()),    creates());
}

// ---- creation

unsigned char Zol2DBaseRoughCmd::Condition_CheckSelection(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _pointIndication, return 0);
  if (SUCCEEDED(ProcessFirstSelection())) return 1;
  // After a refused selection the agents still hold the click; clearing all three lets the next
  // click start afresh.
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_selectionAgent, _pointIndication, _selectionSet})
    agent->InitializeAcquisition();
  return 0;
}

/** The symbol touches the line that it is for, although the user has clicked beside it. */
static ZolMathPoint2D FindPlaceOn(const ZolBaseUnknown_var& element, ZolAssProjectingMode mode,
                                  const ZolMathPoint2D& point)
{
  ZolOwningList<ZolMathPoint2D> points;
  ZolOwningList<ZolMathDirection2D> directions;
  int count = 0;
  if (const ZolIDrwOrientable_var line = element)
    line->GetDirections(point, 0, points, directions, mode, count);
  // The list counts from 1. An element that has no directions, or gives no point here, leaves the
  // symbol at the click.
  return points.Size() ? *points[1] : point;
}

unsigned char Zol2DBaseRoughCmd::Action_CreateRoughness(void*)
{
  // An _annotation that is already set means the symbol exists; creating another would lose track
  // of the first.
  ZOL_CHECK_PTR(_pointIndication && !_annotation, return 0);
  ZolMathPoint2D point = ToView({_pointIndication->GetX(), _pointIndication->GetY()});
  // On an element the symbol goes onto its line, so the grid is left aside; it matters in free
  // space alone, where the lowest modifier bit is passed along.
  if (const ZolBaseUnknown_var target = GetTarget())
    point = FindPlaceOn(target, _projectingMode, point);
  else
    SnapAnnotOnGridIfNeeded(point, _pointIndication->GetModifier() & 1);
  _annotation = CreateRoughness(point);
  if (!_annotation) {
    ZolCheckFailed("", "Roughness creation failed");
    // _annotation is empty here, and OpenDialog refuses to work without it.
    return 0;
  }
  ApplyToolbarProperties(_annotation);
  PutElemInCSO(_annotation);
  return 1;
}

/** Of the curve at that point, in the view. */
static ZolMathVector2D GetTangent(const IDMCurve2D_var& curve, const ZolMathPoint2D& point)
{
  // The presets stand for a horizontal tangent in case the curve writes none.
  double parameter = 0, tangent[2] = {1, 0};
  curve->ProjectPoint(1, point.Data(), parameter);
  curve->GetFirstDerivative(1, parameter, tangent);
  return {tangent[0], tangent[1]};
}

ZolISpecObject_var Zol2DBaseRoughCmd::CreateRoughness(const ZolMathPoint2D& point)
{
  const ZolIDftAnnotationFactory_var factory = GetElemFromPathToFact(ZolIDftAnnotationFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return nullptr);
  ZolBaseUnknown_var made;
  factory->CreateRoughness(point.GetX(), point.GetY(), made);
  const ZolIDrwAnnotation_var symbol = made;
  ZOL_CHECK_HANDLER(symbol, return nullptr);
  if (const ZolBaseUnknown_var target = GetTarget()) {
    symbol->CreateAssociativePosition(target, 0, 0, ZolAssStandard, _projectingMode);
    const IDMCurve2D_var curve = target;
    // Subtracting the image of the origin removes the shift of the view and leaves the direction
    // of the sheet's horizontal. If that lies at -30 degrees in the view and the tangent at 60,
    // the angle between them is 90.
    const ZolMathVector2D sheet = ToView({1, 0}) - ToView({0, 0});
    // The associative orientation is tried for each target; the fixed angle is the fallback, for
    // curves only.
    if (FAILED(symbol->CreateAssociativeOrientation(target, _projectingMode)) && curve)
      symbol->SetAngle(ZolGetReadingAngle(sheet.GetAngleTo(GetTangent(curve, point))) * ZolRadianToDegree);
  }
  const ZolISpecObject_var feature = symbol;
  ZOL_CHECK_HANDLER(feature, return nullptr);
  // The symbol has to be up to date before TurnAwayFromMaterial, which reads its height from its
  // corners.
  feature->UpdateState();
  if (GetTarget()) TurnAwayFromMaterial(symbol, point);
  return feature;
}

/** On a lower or right-hand face the symbol hangs upside down; its texts do not. */
void Zol2DBaseRoughCmd::TurnAwayFromMaterial(const ZolBaseUnknown_var& symbol, const ZolMathPoint2D& point)
{
  const ZolIDftRough_var rough = symbol;
  ZOL_ENSURE_HANDLER(rough);
  const ZolMathVector2D up = ZolAnnotationCorners(symbol).GetHeight();
  // On the lower edge of a part the height vector points up into the part, so material lies ahead
  // and the symbol is inverted. On the upper edge it points out of the part and stays.
  if (ZolIsMaterialAhead(GetElemFromPathToFact(ZolIDftAnnotationFactory::ClassId()), point, up))
    rough->SetInverted(1);
}

HRESULT Zol2DBaseRoughCmd::ApplyToolbarProperties(const ZolISpecObject_var& symbol)
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return E_UNEXPECTED);
  if (toolbar->IsActive()) {
    toolbar->ApplyGraphicProperties(symbol, ZolVisLines, ZolVisAll, 0);
    toolbar->ApplyTextProperties(symbol, 1, 1);
  }
  constexpr int FirstVersionWithOwnAnchor = 30, OldAnchor = 26;
  // Version 29 gets the old anchor, version 30 keeps its own. The modification is dispatched
  // because the anchor changes after the symbol was made.
  if (ZolQeuServices::GetStandardVersion(symbol) < FirstVersionWithOwnAnchor) {
    if (const ZolIDrwTextProperties_var properties = symbol) properties->SetAnchorPoint(OldAnchor);
    ZolDfsVisuEventsToolbox::DispatchModify(symbol);
  }
  return S_OK;
}

// ---- the dialog

bool Zol2DBaseRoughCmd::OpenDialog(int mode)
{
  ZOL_CHECK_PTR(_annotation && _dialog && GetEditor(), return false);
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return false);
  ZolUnicodeString standard, style;
  toolbar->GetCurrentStyle(standard, style);
  _dialog->SetCurrentStyle(standard, style);
  // Must come before Open, which gives up without a symbol.
  _dialog->SetRoughness(_annotation);
  _dialog->Open(mode);
  // Action_CloseDialog takes this agent away again, so opening and closing have to stay paired.
  AddManipAgent(_annotation);
  return true;
}

unsigned char Zol2DBaseRoughCmd::Action_CloseDialog(void*)
{
  ZOL_CHECK_PTR(_dialog, return 0);
  _dialog->Close();
  RemoveManipAgent();
  return 1;
}

void Zol2DBaseRoughCmd::HideWork()
{
  // In the other states the dialog is not up. It closes before the base class hides the work;
  // ShowWork goes the opposite way and opens it last.
  if (IsIn(_textState)) Action_CloseDialog(nullptr);
  Zol2DBaseCmd::HideWork();
}

void Zol2DBaseRoughCmd::ShowWork()
{
  Zol2DBaseCmd::ShowWork();
  // A symbol that comes back by redo has its values already.
  if (IsIn(_textState)) OpenDialog(ZolDftRoughDialog::Modification);
}

void Zol2DBaseRoughCmd::OnTextInput(const char*, void*, ZolNotification*, void*, int)
{
  // The dialog sends its notification after it has changed the symbol; this update brings the
  // drawing in line.
  if (_annotation) _annotation->UpdateState();
}

void Zol2DBaseRoughCmd::RefillPanel()
{
  if (IsIn(_textState)) _dialog->Refill();
}

// ---- end

unsigned char Zol2DBaseRoughCmd::Action_EndEdition(void*)
{
  ZOL_CHECK_PTR(_okAgent && _cancelAgent && _pointIndication, return 0);
  // OK and a click in the drawing keep the work. On Cancel the flag stays untouched.
  if (_okAgent->IsOutputSet() || _pointIndication->IsOutputSet()) _isUndoneAtEnd = 0;
  return 1;
}

ZolStatusChangeRC Zol2DBaseRoughCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  if (_dialog) {
    Action_CloseDialog(nullptr);
    // Apply is for kept input only, so it depends on Action_EndEdition having run before.
    if (!_isUndoneAtEnd) _dialog->Apply();
    RemoveSubscriberCallbacks(_dialog);
  }
  return Zol2DBaseCmd::Cancel(from, notification);
}

// ---- the double-click

/** A double-click on a roughness symbol opens its dialog. */
class ZolDftRoughEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolDftRoughEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    ZOL_CHECK_PTR(path, return nullptr);
    // The path is cut to end at this symbol, because the command takes the leaf as its annotation
    // and the double-click may have hit something below it. Being non-null, it also puts the
    // command into its edit form.
    return new Zol2DBaseRoughCmd(ZolTake(path->GetPathTo(GetImpl())));
  }
};
ZOL_REGISTER(ZolDftRoughEdit, DataExtension, ZolIEdit, "DftRough");
ZOL_BOA(ZolIEdit, ZolDftRoughEdit);
