/*
 * Asks for a picture file, creates the picture where the user clicks and selects it. The states
 * lead from the file through validation to the place; the base class loads the image between the
 * first two and calls Virtual_OnPictureValidated, which prepares the move box. While placing, the
 * click, the move box and, in IntoContainer mode, the container agent work together in one agent
 * set. GetTargetPath decides the target for the preview, for the lock check and for the creation.
 */
#include "ZolQelInsertPictureCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwMoveBoxAgent.h"
#include "ZolDrwPLMChooserDialog.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwImageBase.h"
#include "ZolIDrwPictureFactory.h"
#include "ZolIQelContextSpecific.h"
#include "ZolImage.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozVisuEventsToolbox.h"

ZOL_REGISTER(ZolQelInsertPictureCmd, Implementation, ZolQelInsertPictureAdapter, "ZolNull");
ZOL_FACTORY(ZolQelInsertPictureCmd, const unsigned*);

ZolQelInsertPictureCmd::ZolQelInsertPictureCmd(const unsigned* mode)
    : ZolQelInsertPictureAdapter("ZolDrwImportPictureCmd", ZolExclusiveCommand), _mode(mode ? *mode : AtPoint)
{
  ZOL_ENSURE_TRUE(_mode < ModeCount);
  // Without an active view the command has nowhere to place a picture and ends. The destruction is
  // delayed because the constructor is still running.
  if (ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(GetEditor(), 1))
    ZolQeuEditorToolbox::EmptySO(GetEditor());
  else
    RequestDelayedDestruction();
}

ZolQelInsertPictureCmd::~ZolQelInsertPictureCmd() = default;

void ZolQelInsertPictureCmd::BuildGraph()
{
  typedef ZolQelInsertPictureCmd Self;
  // The chooser and the agents must exist first: the notifications are asked of the chooser, and
  // the conditions below refer to the agents.
  if (FAILED(CreatePictureFileChooser()) || !CreateAgents()) return RequestDelayedDestruction();
  ZolNotification *ok = nullptr, *cancel = nullptr;
  ZolCommand* chooser = nullptr;
  _chooser->GetDiaOKNotification(ok, chooser);
  _chooser->GetDiaCANCELNotification(cancel, chooser);
  // One agent takes both notifications; the conditions isChosen and isGivenUp tell afterwards
  // which of them came.
  _chooserAgent->AcceptOnNotify(chooser, ok);
  _chooserAgent->AcceptOnNotify(chooser, cancel);

  ZolDialogState* const file = GetInitialState("waitForPictureState");
  file->AddDialogAgent(_chooserAgent);
  file->SetEnterAction(Action(&Self::EnterAction_ChoosePicture));
  // This state has no agent of its own: the way out depends only on whether _image is set.
  ZolDialogState* const validation = AddDialogState("waitForPictureValidationState");
  ZolDialogState* const place = AddDialogState("waitForIndicState");
  place->AddDialogAgent(_agentSet);

  const auto isChosen = IsLastModifiedAgentCondition(_chooserAgent, ok);
  const auto isGivenUp = IsLastModifiedAgentCondition(_chooserAgent, cancel);
  const auto isValid = Condition(&Self::Condition_IsPictureValid);
  const auto canPlace = Condition(&Self::Condition_CheckTargetView);
  AddTransition(file,       validation, isChosen,  Action(&Self::Action_ValidatePicture));
  AddTransition(validation, place,      isValid);
  AddTransition(file,       nullptr,    isGivenUp, Action(&Self::Action_CancelChooser));
  ZolDiaCondition* isClicked = IsOutputSetCondition(_indication);
  if (_containerAgent) {
    // Holds when the container agent has changed but nothing is clicked yet. The transition
    // returns to the same state, so the box takes the scale and grid of each new target while the
    // cursor moves. It must be built before isClicked is widened below, or a valued container
    // agent would no longer count as merely pointed at.
    const auto isPointed =
        AndCondition(IsLastModifiedAgentCondition(_containerAgent), NotCondition(isClicked));
    AddTransition(place, place, isPointed, Action(&Self::Action_SetTargetContainer));
    isClicked = OrCondition(isClicked, IsOutputSetCondition(_containerAgent));
  }
  // While canPlace is false the command stays in this state, and the user can click somewhere
  // else.
  AddTransition(place, nullptr, AndCondition(isClicked, canPlace), Action(&Self::Action_CreatePicture));
}

// The agent set is created before CreateContainerAgent, which adds its agent to it. False makes
// BuildGraph end the command.
bool ZolQelInsertPictureCmd::CreateAgents()
{
  ZolPathElement view;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), view)), return false);
  _chooserAgent = new ZolDialogAgent("WndAgent");
  _indication = new Zol2DPointIndication;
  _moveBoxAgent = new ZolDrwMoveBoxAgent("MoveBoxAgent");
  _agentSet = new ZolAgentSet("AgentSet", EveryMember);
  if (_mode == IntoContainer && !CreateContainerAgent(view)) return false;
  _agentSet->AddAgent(_indication);
  _agentSet->AddAgent(_moveBoxAgent);
  return true;
}

// The active view supplies the agent through its ZolIQelContextSpecific; without that interface
// IntoContainer mode cannot work and the command ends. Prevaluates lets the agent respond to what
// is under the cursor before any click, which the loop in BuildGraph relies on.
bool ZolQelInsertPictureCmd::CreateContainerAgent(ZolPathElement& view)
{
  const ZolIQelContextSpecific_var context = view.FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_CHECK_HANDLER(context, return false);
  _containerAgent = dynamic_cast<Zol2DBasePathElementAgent*>(
      context->CreatePathElementAgent("ContainerSelectionAgent", Zol2DBasePathElementAgent::RefusesViews,
                                      ZolIDrwPictureFactory::ClassName(), Picks | Prevaluates | EveryMember));
  ZOL_CHECK_PTR(_containerAgent, return false);
  _agentSet->AddAgent(_containerAgent);
  return true;
}

// ---- the file

unsigned char ZolQelInsertPictureCmd::EnterAction_ChoosePicture(void*)
{
  // ReadPicture refuses to load while an image is held, so each entry into this state starts
  // without one.
  _image = nullptr;
  return SUCCEEDED(_chooser->SetVisibility(ZolDlgShow));
}

unsigned char ZolQelInsertPictureCmd::Action_CancelChooser(void*)
{
  _chooser = nullptr;
  // Giving up also turns the repeat mode off, so the command does not start again with a new
  // chooser.
  SetRepeatMode(0);
  return true;
}

HRESULT ZolQelInsertPictureCmd::Virtual_OnPictureValidated()
{
  double width = 0, height = 0;
  ZOL_CHECK_TRUE(GetImageSize(_image, width, height), return E_UNEXPECTED);
  ZolPathElement target;
  // SetBoxSize takes the height first, unlike GetImageSize. It comes before SetTargetPath because
  // only the latter calls OnModify, by which time the size has to be known.
  const bool isReady = _moveBoxAgent && SUCCEEDED(GetTargetPath(target)) &&
                       SUCCEEDED(_moveBoxAgent->SetBoxSize(height, width)) &&
                       SUCCEEDED(_moveBoxAgent->SetTargetPath(&target));
  ZOL_CHECK_TRUE(isReady, return E_UNEXPECTED);
  return S_OK;
}

// ---- the place

HRESULT ZolQelInsertPictureCmd::GetTargetPath(ZolPathElement& path)
{
  // A container agent that is still waiting has nothing under the cursor, so the active view is
  // used, as it is in AtPoint mode.
  const bool isOnElement = _containerAgent && _containerAgent->GetValuationState() != Waiting;
  const HRESULT found =
      isOnElement ? _containerAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), path, 0)
                  : ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), path);
  // An empty path counts as a failure even when the call succeeded, since callers go on to use its
  // leaf.
  ZOL_CHECK_TRUE(SUCCEEDED(found) && path.GetSize(), return E_UNEXPECTED);
  return S_OK;
}

unsigned char ZolQelInsertPictureCmd::Action_SetTargetContainer(void*)
{
  ZolPathElement target;
  return SUCCEEDED(GetTargetPath(target)) && SUCCEEDED(_moveBoxAgent->SetTargetPath(&target));
}

unsigned char ZolQelInsertPictureCmd::Condition_CheckTargetView(void*)
{
  ZolPathElement target;
  if (SUCCEEDED(GetTargetPath(target))) {
    // Compared with S_OK because SUCCEEDED would also accept S_FALSE. The lock panel appears only
    // for a target that was found but cannot be edited.
    if (ZolQelViewEditability::IsEditable(&target) == S_OK) return true;
    ZolDfuDSVToolbox::ShowLockPanel(1);
  }
  return false;
}

// The target is determined anew, at the moment of the click. The picture is created at 0, 0 and
// moved afterwards, since its position still has to be converted and snapped.
unsigned char ZolQelInsertPictureCmd::Action_CreatePicture(void*)
{
  ZolPathElement target;
  if (FAILED(GetTargetPath(target))) return true;
  const ZolIDrwPictureFactory_var factory = target.GetLeafElement();
  ZOL_CHECK_HANDLER(factory, return true);
  ZolBaseUnknown_var picture;
  if (ZolSysDynamicCast<ZolVectorImage>(_image))
    factory->CreateVectorPicture(_image, 0, 0, picture);
  else
    factory->CreatePixelPicture(_image, 0, 0, picture, 1);
  const ZolIDrwImageBase_var place = picture;
  ZOL_CHECK_HANDLER(place, return true);

  // Follows the same steps as GetIndicatedPoint of the move box, so the picture lands where the
  // box was shown. The point is not converted back to the sheet, because SetPosition is given it
  // in the coordinates of the target.
  ZolMathPoint2D point(_indication->GetX(), _indication->GetY());
  ZolQozCoordConverter(&target).TopToLeaf(point);
  ZolQelSnapToolbox::SnapSetting setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(&target, setting);
  ZolQelSnapToolbox::SnapOnGridIfNeeded(point, setting, _indication->GetModifier() & 1, &target);
  place->SetPosition(point.GetX(), point.GetY());

  // The change is announced once the picture has its position, and only then is it added to the
  // selection.
  ZolQozVisuEventsToolbox::DispatchModify(picture);
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), &target, picture, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  return true;
}
