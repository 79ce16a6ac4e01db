/*
 * Combines two picked area fills by addition, subtraction or intersection and selects what comes
 * out. The constructor chooses the row of Operations, the first state stores _first, and the
 * second state tests the other fill against it before Action_Operation combines the two. Both
 * _operation and _first must therefore be set before the second agent's filter runs. A command
 * number out of range, or a view that cannot be edited, makes the command ask for its own
 * destruction.
 */
#include "ZolQelAreaFillBooleanOpCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwAreaFillServices.h"
#include "ZolError.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIQelContextSpecific.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolQelAreaFillBooleanOpCmd, Implementation, ZolStateCommand, "ZolNull");

struct ZolQelAreaFillBooleanOpCmd::Operation {
  int type;  // of ZolIDrwDressUpFactory::CombineAreaFills
  const char* undoTitle;
  const char* errorTitle;
};
// Ordered by command number, not by type. Number 2 takes the second row, a subtraction of type 3;
// number 3 takes the third, an intersection of type 2.
const ZolQelAreaFillBooleanOpCmd::Operation ZolQelAreaFillBooleanOpCmd::Operations[] = {
    {1, "UndoTitleForAdd", "AreaFillAdditionError.Title"},
    {3, "UndoTitleForSubstract", "AreaFillSubtractionError.Title"},
    {2, "UndoTitleForIntersect", "AreaFillIntersectionError.Title"}};

static ZolUnicodeString GetMessage(const char* key)
{
  return ZolMsgCatalog::BuildMessage("ZolQelAreaFillBooleanOpCmd", key);
}

ZolQelAreaFillBooleanOpCmd::ZolQelAreaFillBooleanOpCmd(void* operation) : _operation(nullptr)
{
  Need(_first);
  // The pointer is not an address but carries the command number. A null one becomes 1, which is
  // the addition.
  auto number = reinterpret_cast<std::intptr_t>(operation);
  ZOL_CHECK_PTR(operation, number = 1);
  if (number < 1 || number > 3) {
    ZolCheckFailed("", "Not supported");
    RequestDelayedDestruction();
    return;
  }
  _operation = &Operations[number - 1];
  SetUndoTitle(GetMessage(_operation->undoTitle));

  ZolPathElement view;
  const HRESULT hasView =
      ZolQeuEditorToolbox::GetActiveWorkingViewPath(ZolFrmEditor::GetCurrentEditor(), view);
  ZOL_ENSURE_TRUE(SUCCEEDED(hasView));
  if (ZolQelViewEditability::IsEditable(&view) == S_OK) return;
  ZolDfuDSVToolbox::ShowLockPanel(1);
  RequestDelayedDestruction();
}

ZolQelAreaFillBooleanOpCmd::~ZolQelAreaFillBooleanOpCmd() = default;

// ---- the graph

Zol2DBasePathElementAgent* ZolQelAreaFillBooleanOpCmd::CreateAgent(const char* name)
{
  const ZolIQelContextSpecific_var context = GetFactoryObject();
  ZOL_CHECK_HANDLER(context, return nullptr);
  auto* const agent = dynamic_cast<Zol2DBasePathElementAgent*>(
      context->CreateSelectionAgent(name, Zol2DBasePathElementAgent::TakesLockedViews, false, PicksOne));
  ZOL_CHECK_PTR(agent, return nullptr);
  agent->SetElementType(ZolIDrwAreaFill::ClassName());
  CustomizeAgent(agent);
  return agent;
}

void ZolQelAreaFillBooleanOpCmd::BuildGraph()
{
  typedef ZolQelAreaFillBooleanOpCmd Self;
  _firstAgent = CreateAgent("AreaFillOp1");
  _secondAgent = CreateAgent("AreaFillOp2");
  if (!_firstAgent || !_secondAgent) return;
  _firstAgent->SetFilter(Filter(&Self::Filter_AreaFillOp1Selection));
  _secondAgent->SetFilter(Filter(&Self::Filter_AreaFillOp2Selection));
  // Only the first agent is made a client of the CSO; the second fill is left to the pick in its
  // own state.
  AddCSOClient(_firstAgent);

  ZolDialogState* const first = GetInitialState("AreaFillOp1State");
  ZolDialogState* const second = AddDialogState("AreaFillOp2State");
  first->AddDialogAgent(_firstAgent);
  second->AddDialogAgent(_secondAgent);
  AddTransition(first, second, IsOutputSetCondition(_firstAgent), Action(&Self::Action_AreaFillOp1Selection));
  AddTransition(second, nullptr, IsOutputSetCondition(_secondAgent), Action(&Self::Action_Operation));
}

// ---- picks

unsigned char ZolQelAreaFillBooleanOpCmd::Filter_AreaFillOp1Selection(ZolDialogAgent*, void*)
{
  ZolPathElement* const path = _firstAgent->GetPathElementFromIndex(0);
  ZOL_CHECK_PTR(path, return 0);
  // Needed for the call but not looked at: with no first fill yet, there is no pair to judge.
  unsigned char isAccepted = 0;
  return CheckAreaFillPath(path, isAccepted);
}

unsigned char ZolQelAreaFillBooleanOpCmd::Filter_AreaFillOp2Selection(ZolDialogAgent*, void*)
{
  ZolPathElement* const path = _secondAgent->GetPathElementFromIndex(0);
  ZOL_CHECK_PTR(path, return 0);
  unsigned char isAccepted = 0;
  if (!CheckAreaFillPath(path, isAccepted)) return 0;
  // CheckAreaFillPath can settle the pick by itself. Only if it leaves isAccepted at 0 is the pair
  // tested for this operation.
  if (isAccepted) return 1;
  const ZolIDrwAreaFill_var second = GetAreaFillFromPath(path);
  ZOL_CHECK_HANDLER(second, return 0);
  return ZolDrwAreaFillServices::IsBooleanAreaFillPossible(_first, second, GetOperationContext(),
                                                           _operation->type);
}

unsigned char ZolQelAreaFillBooleanOpCmd::Action_AreaFillOp1Selection(void*)
{
  // Filter_AreaFillOp2Selection and Action_Operation both work with this fill, so a pick that
  // yields none is turned down with 0.
  _first = GetAreaFillFromPath(_firstAgent->GetPathElementFromIndex(0));
  ZOL_CHECK_HANDLER(_first, return 0);
  return 1;
}

// ---- the operation

unsigned char ZolQelAreaFillBooleanOpCmd::Action_Operation(void*)
{
  const ZolIDrwAreaFill_var second = GetAreaFillFromPath(_secondAgent->GetPathElementFromIndex(0));
  ZOL_CHECK_HANDLER(second, return 0);
  const ZolIDrwDressUpFactory_var factory = GetFactoryObject();
  ZOL_CHECK_HANDLER(factory, return 0);
  ZolListValZolBaseUnknown_var results;
  ZolError* error = nullptr;
  const HRESULT result =
      factory->CombineAreaFills(_first, second, GetOperationContext(), _operation->type, results, error);
  // Taken over whatever the result, so that an error object does not leak when no notice is shown.
  const ZolVar<ZolError> reason = ZolTake(error);
  if (result != S_OK && reason)
    ZolShowNotice("AreaFillBooleanOp", reason->GetMessage(), GetMessage(_operation->errorTitle), 0x10140000);
  // Emptied first, so that the two operands do not stay selected beside the results. This happens
  // after a failed operation as well, and the transition is still completed.
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  ZolSktEditorToolbox::PutElemsInEditorSO(GetEditor(), results, ZolQeuEditorToolbox::SelectedSet,
                                          ZolQeuEditorToolbox::Add);
  return 1;
}
