/*
 * Runs the handles of a group and of its items, with a small bar to switch between moving the
 * whole and moving one element. CreateManipulators builds the handles and the bar; a drag hides
 * the bar and its end shows it again at the new place. A button reaches Execute, which stores the
 * mode and applies it. The group agent is held weakly and looked up afresh each time, while the
 * bar is dropped when that agent or the last item goes.
 */
#include "ZolQelGroupManager.h"

#include "ZolBarView.h"
#include "ZolDlcBarViewToolbox.h"
#include "ZolIDuiGroupItemManipulatable.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIQelBarViewExecuteComponent.h"
#include "ZolMsgCatalog.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolQelGroupManipAgent.h"
#include "ZolQozCoordConverter.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelGroupManager, Implementation, ZolQelHandleObservable, "ZolNull");
ZOL_TIE(ZolIQelBarViewExecuteComponent, ZolQelGroupManager);

ZolQelGroupManager::ZolQelGroupManager(ZolPathElement* groupPath)
    : ZolQelHandleObservable(ZolQelSettingsDrafting)
{
  ZOL_ENSURE_PTR(groupPath);
  // The manager keeps its own clone of the path. Its leaf must be a group that can be manipulated
  // and has at least one element.
  _groupPath = ZolTake(groupPath->Clone());
  const ZolIDuiGroupManipulatable_var group = _groupPath->GetLeafElement();
  ZOL_ENSURE_HANDLER(group);
  ZolListValZolBaseUnknown_var items;
  group->GetGroupElements(items);
  ZOL_CHECK_TRUE(items.Size() > 0);
}

ZolQelGroupManager::~ZolQelGroupManager() = default;

// ---- manipulators

ZolCommand* ZolQelGroupManager::CreateManipulators(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path && _groupPath, return nullptr);
  const bool asGroup = GetManipulationMode(path) == 1;
  ZolCommand* made = nullptr;
  if (*path == *_groupPath) {
    // The old agent has to go before the new one is made, because the weak reference can follow
    // only one of them and the old one would go on listening.
    DeleteGroupManip();
    ZolQelGroupManipAgent* const ofGroup = CreateGroupManipulator(_groupPath);
    made = CreateSpecificManipulators(_groupPath);
    // The group agent is built in either case; it is returned only if there are no specific
    // manipulators.
    if (!made) made = ofGroup;
  } else {
    made = CreateItemManipulator(path, asGroup);
    // Leaves before the bar is created, so a failed item does not bring up a bar.
    if (!made) return nullptr;
  }
  CreateBarView(asGroup);
  ShowBarView();
  return made;
}

ZolCommand* ZolQelGroupManager::CreateItemManipulator(ZolPathElement* path, bool asGroup)
{
  // Even a single item needs the group agent, since HandleRemove expects it to be the last
  // listener. Further items share the one already there.
  ZolQelGroupManipAgent* group = GetGroupManipulator();
  if (!group) group = CreateGroupManipulator(_groupPath);
  ZOL_CHECK_PTR(group, return nullptr);
  const ZolIDuiGroupItemManipulatable_var item = path->GetLeafElement();
  ZOL_CHECK_HANDLER(item, return nullptr);
  ZolCommand* const made = item->CreateItemManipulator(path, ZolIQelHandleObservable_var(this), !asGroup);
  // In group mode the item is also handed to the group agent; otherwise its manipulator works
  // alone.
  if (asGroup) group->AddRepTranslator(item);
  return made;
}

// Null once the agent is gone, so callers have to test the result.
ZolQelGroupManipAgent* ZolQelGroupManager::GetGroupManipulator() const
{
  return dynamic_cast<ZolQelGroupManipAgent*>(_groupManipulator.Get().GetObject());
}

ZolQelGroupManipAgent* ZolQelGroupManager::CreateGroupManipulator(ZolPathElement* path)
{
  const ZolIDuiGroupManipulatable_var group = path->GetLeafElement();
  ZOL_CHECK_HANDLER(group, return nullptr);
  auto* const agent = new ZolQelGroupManipAgent(path, group);
  // Set before BuildHandles, so that GetGroupManipulator already finds the agent while its handles
  // are being built.
  _groupManipulator = ZolBaseUnknown_WR(agent);
  agent->BuildHandles(this);
  return agent;
}

void ZolQelGroupManager::DeleteGroupManip()
{
  ZolQelGroupManipAgent* const agent = GetGroupManipulator();
  if (!agent) return;
  agent->BeforeDeletion();  // it leaves the listeners now, not only when the turn ends
  agent->RequestDelayedDestruction();
  // The agent lives on until its delayed destruction; clearing the reference now makes the next
  // request build a new one.
  _groupManipulator = ZolBaseUnknown_WR();
}

// ---- what happens to a handle

HRESULT ZolQelGroupManager::Manipulate(ZolBaseUnknown* handle)
{
  const HRESULT result = ZolQelHandleObservable::Manipulate(handle);
  // It stays hidden until EndManipulate.
  HideBarView();
  return result;
}

HRESULT ZolQelGroupManager::EndManipulate(ZolBaseUnknown* handle, ZolMathPoint2D* end)
{
  const HRESULT result = ZolQelHandleObservable::EndManipulate(handle, end);
  // Must come before ShowBarView, which places the bar there. A null end forgets the earlier
  // place, and the bar goes back to the group origin.
  _lastEnd = end ? std::optional(*end) : std::nullopt;
  ShowBarView();
  return result;
}

HRESULT ZolQelGroupManager::HandleRemove(ZolBaseUnknown* handle)
{
  const ZolBaseUnknown_var self(this);  // the bar may be the last to hold it
  // The base class goes first, so that the listeners counted below no longer include this handle.
  ZolQelHandleObservable::HandleRemove(handle);
  ZOL_CHECK_PTR(handle, return E_UNEXPECTED);
  ZolQelGroupManipAgent* const group = GetGroupManipulator();
  if (group && group == handle->GetImpl()) {
    _groupManipulator = ZolBaseUnknown_WR();
    ReleaseBarView();
    return S_OK;
  }
  const std::vector<ZolBaseUnknown_var> listeners = GetListeners();
  // With a group agent and two items, removing the first item leaves two listeners and changes
  // nothing. Removing the second leaves one, the agent, which then has nothing to group and goes
  // too.
  if (listeners.size() != 1) return S_OK;
  // No item is left.
  ZOL_CHECK_TRUE(group && group == listeners.front()->GetImpl(), return E_UNEXPECTED);
  DeleteGroupManip();
  ReleaseBarView();
  return S_OK;
}

// ---- the bar

void ZolQelGroupManager::CreateBarView(bool asGroup)
{
  // One bar serves all later calls until it is released, and none is made while an anchor point
  // manager exists.
  if (_bar || ZolQelAnchorPointManager::GetManager(0)) return;
  ZolListValZolBaseUnknown_var items;
  const auto add = [&](const char* name, const char* icon) {
    items.Append(ZolTake(new ZolQelBarViewItem(name, this, ClassName(), icon, icon, icon, 1)));
  };
  // Execute compares against this name; any other name means element mode, so both places must
  // change together.
  add("GroupManip", "I_Xqb_GroupManip.png");
  add("ElementManip", "I_Xqb_GroupItemManip.png");
  // 1 stands for group mode and 2 for element mode, in the order in which the buttons were added.
  const auto group = ZolTake(new ZolQelBarViewGroup(items, asGroup ? 1 : 2));
  _bar = ZolTake(ZolDlcBarViewToolbox::CreateBarView("SwitchGroupBarView", {group}, 0, 0, 0));
  HideBarView();
}

void ZolQelGroupManager::ShowBarView()
{
  ZOL_ENSURE_PTR(_groupPath);
  if (!_bar || _groupPath->IsNull()) return;  // a group that is undone ends its drag too
  _bar->SetVisibility(1);
  // Cut down to the group, so that the leaf can give the origin and the conversion starts from the
  // group's axes.
  const ZolVar<ZolPathElement> path = ZolTake(_groupPath->GetSubPath(ZolIDuiGroupManipulatable::ClassName()));
  ZOL_ENSURE_PTR(path);
  ZolMathPoint2D place;
  if (_lastEnd)
    place = *_lastEnd;
  else
    ZolIDuiGroupManipulatable_var(path->GetLeafElement())->GetGroupOrigin(place);
  // The last end and the group origin both go through this conversion, as the anchor is given in
  // top coordinates.
  ZolQozCoordConverter(path).LeafToTop(place);

  auto* const model = dynamic_cast<ZolQelBarViewModel*>(_bar->GetModel());
  ZOL_ENSURE_PTR(model);
  model->SetBarAnchorPoint(static_cast<float>(place.GetX()), static_cast<float>(place.GetY()), 0);
  model->SetBarConnectionPoint(-25, 50);
  model->Update();
}

void ZolQelGroupManager::HideBarView()
{
  if (_bar) _bar->SetVisibility(0);
}

// Hiding comes first because dropping the pointer alone would leave the bar on screen if something
// else still held it. Afterwards CreateBarView can make a new one.
void ZolQelGroupManager::ReleaseBarView()
{
  HideBarView();
  _bar = nullptr;
}

void ZolQelGroupManager::Execute(const ZolString& buttonName)
{
  const int asGroup = buttonName == "GroupManip";
  ZolSysPreferenceRepository* const preferences =
      ZolSysPreferenceRepository::GetPreferenceRepository(_preferenceRepository);
  ZOL_CHECK_PTR(preferences);
  if (preferences) {
    // Group mode is assumed if the read leaves this value alone.
    int remembered = 1;
    ZOL_CHECK_TRUE(preferences->ReadPreference(_preferenceKey, &remembered) >= 0);
    // Pressing the button of the current mode ends here, without a write or a call to
    // ApplyManipulationMode.
    if (remembered == asGroup) return;
    ZOL_CHECK_TRUE(preferences->WritePreference(_preferenceKey, &asGroup) == 1);
    ZOL_CHECK_TRUE(preferences->SaveRepository() == 0);
  }
  // Reached without a preference repository too; the mode then changes but is not remembered.
  SetManipulationMode(asGroup);
  ApplyManipulationMode(
      asGroup, ZolMsgCatalog::BuildMessage("ZolQelGroupManager",
                                           asGroup ? "GroupManipUndoTitle" : "ElementManipUndoTitle"));
}
