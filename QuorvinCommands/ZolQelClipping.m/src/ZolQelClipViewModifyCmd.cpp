/*
 * Lets the user pick a clipped view, then keeps a manipulator on it until a point is indicated.
 * BuildGraph chains two states: a path accepted by the filter is cloned, its view is made current
 * and the manipulator is created, and the second state then waits for the final indication. The
 * cloned path stays with the command, so HideWork can drop the manipulator and ShowWork can build
 * it again.
 */
#include "ZolQelClipViewModifyCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolClippedView.h"
#include "ZolFrmEditor.h"
#include "ZolIQesContextSpecific.h"
#include "ZolISheet.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelClipViewManipulator.h"

ZOL_REGISTER(ZolQelClipViewModifyCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelClipViewModifyCmd);

ZolQelClipViewModifyCmd::ZolQelClipViewModifyCmd() : ZolStateCommand("ZolWkvClipViewModifyCmd")
{
  SetUndoTitle(ZolMsgCatalog::BuildMessage(GetName(), "ZolWkvClipViewModifyCmd.UndoTitle"));
  Need(_viewPath);
}

ZolQelClipViewModifyCmd::~ZolQelClipViewModifyCmd() = default;

void ZolQelClipViewModifyCmd::BuildGraph()
{
  typedef ZolQelClipViewModifyCmd Self;
  _viewAgent = new ZolPathElementAgent("ViewAquisitionAgent", ZolIWkvClipping::ClassName(), 0x4000800810);
  _viewAgent->SetFilter(Filter(&Self::Filter_ViewAcquisition));
  AddCSOClient(_viewAgent);
  _endAgent = new Zol2DPointIndication;

  ZolDialogState* const selection = GetInitialState("ViewSelection");
  selection->AddDialogAgent(_viewAgent);
  ZolDialogState* const position = AddDialogState("PosIndication");
  position->AddDialogAgent(_endAgent);

  AddTransition(selection, position, IsOutputSetCondition(_viewAgent), Action(&Self::Action_CreateManipulator));
  // The null target state ends the command once a point is indicated.
  AddTransition(position, nullptr, IsOutputSetCondition(_endAgent));
}

unsigned char ZolQelClipViewModifyCmd::Filter_ViewAcquisition(ZolDialogAgent*, void*)
{
  // A sheet that is known but not active refuses the pick; a view without an owner sheet passes
  // that test and needs only its clipping profile.
  const ZolIWkvClipping_var clipping = ZolFindChangeableClipping(_viewAgent->GetValue());
  const ZolIQesContextSpecific_var context = clipping;
  if (!context) return 0;
  ZolISheet_var sheet;
  context->GetOwnerSheet(sheet);
  return (!sheet || sheet->IsActiveSheet() == 1) && ZolHasClippingProfile(clipping);
}

unsigned char ZolQelClipViewModifyCmd::Action_CreateManipulator(void*)
{
  ZolPathElement* const picked = _viewAgent->GetValue();
  ZOL_CHECK_PTR(picked, return 0);
  _viewPath = ZolTake(picked->Clone());
  const ZolIWkvClipping_var clipping = _viewPath->FindElement(ZolIWkvClipping::ClassId());
  ZOL_CHECK_HANDLER(clipping, return 0);
  if (FAILED(ZolMakeViewCurrent(clipping))) return 0;
  _manipulator = new ZolQelClipViewManipulator(_viewPath);
  return 1;
}

// ---- the handles

void ZolQelClipViewModifyCmd::HideWork() { _manipulator = nullptr; }

void ZolQelClipViewModifyCmd::ShowWork()
{
  // Rebuilds only in the position state: before the pick there is no manipulator to restore, and
  // an existing one must not be doubled.
  if (_manipulator || IsDestructionRequested() || !_endAgent->IsInCurrentState()) return;
  if (!_viewPath || _viewPath->IsNull()) return;
  // An undo may have taken the view back to before it was clipped.
  if (ZolHasClippingProfile(_viewPath->FindElement(ZolIWkvClipping::ClassId())))
    _manipulator = new ZolQelClipViewManipulator(_viewPath);
}

ZolStatusChangeRC ZolQelClipViewModifyCmd::Cancel(ZolCommand*, ZolNotification*)
{
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  GetEditor()->GetCSO()->Empty(1);
  return ZolStatusChangeDone;
}
