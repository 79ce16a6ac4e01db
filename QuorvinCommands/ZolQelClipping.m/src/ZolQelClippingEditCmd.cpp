/*
 * Edits a clipping profile with a box manipulator and offers a bar button that replaces the
 * profile. The command starts either with a given path and element or with a selection step, and
 * both ways lead to the same edition state. The observable made at construction is shared with the
 * manipulator agent, which reports its moves back to this command.
 */
#include "ZolQelClippingEditCmd.h"

#include "ZolFrmEditor.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelHandleObservable.h"

ZOL_REGISTER(ZolQelClippingEditCmd, Implementation, ZolQelProfileEditCmd, "ZolNull");

static constexpr char ReplaceProfile[] = "ReplaceProfile";

ZolQelClippingEditCmd::ZolQelClippingEditCmd(ZolPathElement* path, ZolI2DBoxManipulatable_var& object)
    : ZolQelProfileEditCmd(ClassName())
{
  ZOL_ENSURE_PTR(path);
  _path = ZolTake(path->Clone());
  _element = object;
  // Has to be done in both constructors, because CreateManipAgent gives up without the observable.
  CreateObservable();
}

ZolQelClippingEditCmd::ZolQelClippingEditCmd() : ZolQelProfileEditCmd(ClassName()) { CreateObservable(); }

ZolQelClippingEditCmd::~ZolQelClippingEditCmd() = default;

void ZolQelClippingEditCmd::CreateObservable()
{
  const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor());
  _handleObservable = ZolTake(new ZolQelHandleObservable(location));
}

void ZolQelClippingEditCmd::BuildGraph()
{
  constexpr char Name[] = "EditionState";
  // With an element already given, the edition state is itself the initial state. Otherwise the
  // selection graph comes first and leads into it.
  if (_element) return FinishBuildGraph(GetInitialState(Name));
  ZolDialogState* const edition = AddDialogState(Name);
  AddSelectionBuildGraph(edition);
  FinishBuildGraph(edition);
}

ZolStatusChangeRC ZolQelClippingEditCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  GetEditor()->GetCSO()->Empty(1);
  return ZolQelProfileEditCmd::Cancel(from, notification);
}

// ---- handles

ZolManipulatorAgent* ZolQelClippingEditCmd::CreateManipAgent()
{
  typedef ZolQel2DBoxManipAgent Agent;
  constexpr unsigned int Style = Agent::StyleMoveOutline | Agent::StyleScale | Agent::StyleStretch |
                                 Agent::StyleControlPoints | Agent::StyleObjectRep |
                                 Agent::StyleKeepObjectVisible | Agent::StyleLocalUndo;
  ZOL_CHECK_PTR(_handleObservable, return nullptr);
  // The agent works on the cloned path and the element, so both must be set by the constructor or
  // the selection before this call.
  Agent* const agent = Agent::CreateOverView(_path, _element, Style);
  if (!agent) return nullptr;
  agent->SetFather(this);
  agent->SetCoordConv(nullptr);
  agent->SetHandleObservable(_handleObservable);
  agent->Build(1);
  AddAnalyseNotificationCB<ZolQelClippingEditCmd>(agent, ZolQel2DBoxManipNotif::ClassName(),
                                                  &ZolQelClippingEditCmd::EndManipulate);
  _handleObservable->AddListener(this);
  return agent;
}

// ---- the bar

HRESULT ZolQelClippingEditCmd::GetBarViewItems(ZolIQelBarViewExecuteComponent_var& component,
                                               ZolListValZolBaseUnknown_var& items)
{
  constexpr char Icon[] = "I_Xqb_ReplaceCalloutSection.png";
  ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
  // The caller's list is emptied first, so the bar shows just the replace button whatever the list
  // held before.
  items.RemoveAll();
  items.Append(ZolTake(new ZolQelBarViewItem(ReplaceProfile, component, ClassName(), Icon, Icon, Icon, 1)));
  return S_OK;
}

void ZolQelClippingEditCmd::Execute(const ZolString& itemName)
{
  ZOL_ENSURE_TRUE(itemName == ReplaceProfile);
  ExecuteSubCmd(itemName);
}

ZolStateCommand* ZolQelClippingEditCmd::GetSubCmd(const ZolString& itemName)
{
  ZOL_CHECK_TRUE(itemName == ReplaceProfile, return nullptr);
  return CreateReplaceProfileCmd();
}

/** The middle of the side to the right. */
ZolMathPoint2D ZolQelClippingEditCmd::GetBalloonAnchorPoint()
{
  const ZolI2DBoxManipulatable_var object = _element;
  ZOL_CHECK_HANDLER(object, return {});
  ZolMathPoint2D corner;
  ZolMathVector2D width, height;
  object->GetBottomLeftCorner(corner);
  object->GetOverallDimensions(width, height);
  // Width and height are vectors, so this also holds for a turned box. With the corner at (10,
  // 20), width (40, 0) and height (0, 30), the anchor is (50, 35).
  return corner + width + height * 0.5;
}
