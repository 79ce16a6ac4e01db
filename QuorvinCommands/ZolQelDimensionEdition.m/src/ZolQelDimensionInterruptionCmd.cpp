#include "ZolQelDimensionInterruptionCmd.h"

#include <algorithm>

#include "Zol2DPointIndication.h"
#include "ZolDimensionParts.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwProperties.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelViewEditability.h"
#include "ZolSettingRepository.h"
#include "ZolStateNotifications.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolQelDimensionInterruptionCmd, Implementation, ZolStateCommand, "ZolNull");

static constexpr char Catalog[] = "ZolDrwInterruptionDimCmd";

enum ZolQelDimensionInterruptionCmd::Operation : int {
  AddOneSide,
  AddBothSide,
  RemoveOne,
  RemoveOneSide,
  RemoveAll
};

struct ZolQelDimensionInterruptionCmd::Choice {
  const char* name;
  const char* icon;
  Operation operation;
};

ZolQelDimensionInterruptionCmd::ZolQelDimensionInterruptionCmd(const ZolString& name, const ZolString* mode)
    : ZolStateCommand(name), _adds(mode && *mode == "Add")
{
  Need(_first);
  Remember(_objects, _from);
  ZOL_ENSURE_PTR(mode);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(
      Catalog, ZolString(Catalog) + (_adds ? ".Add.UndoTitle" : ".Remove.UndoTitle")));
}

ZolString ZolQelDimensionInterruptionCmd::GetResourceFilename(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : Catalog;
}

ZolString ZolQelDimensionInterruptionCmd::GetResourceClass(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceClass(level - 1) : Catalog;
}

// ---- the choice

std::vector<ZolQelDimensionInterruptionCmd::Choice> ZolQelDimensionInterruptionCmd::GetChoices() const
{
  if (_adds)
    return {{"AddOneSide", "I_Xqb_AddInterruptionOnOneSide", AddOneSide},
            {"AddBothSide", "I_Xqb_AddInterruptionOnBothSide", AddBothSide}};
  return {{"RemoveOne", "I_Xqb_InterruptionDimRemoveOne", RemoveOne},
          {"RemoveOneSide", "I_Xqb_InterruptionOnOneSide", RemoveOneSide},
          {"RemoveAll", "I_Xqb_RemoveAllInterruptions", RemoveAll}};
}

const char* ZolQelDimensionInterruptionCmd::GetPreferenceKey() const
{
  return _adds ? "AddInterruptionSwitch" : "RemoveInterruptionSwitch";
}

/** The preference is the number of the button, from 1. */
ZolStatusChangeRC ZolQelDimensionInterruptionCmd::Activate(ZolCommand*, ZolNotification* notification)
{
  ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
  GetEditor()->GetSDO()->AddElement(_switch);
  const auto* const start = dynamic_cast<const ZolStateActivateNotification*>(notification);
  if (start && start->GetType() != 0) return ZolStatusChangeDone;
  ZolString name;
  GetPreferenceRepositoryName(name);
  const auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(name);
  int button = 0;
  if (preferences) preferences->ReadPreference(GetPreferenceKey(), &button);
  const std::vector<Choice> choices = GetChoices();
  const bool isKnown = button >= 1 && button <= static_cast<int>(choices.size());
  _switch.SetValue(choices[isKnown ? button - 1 : 0].operation);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelDimensionInterruptionCmd::Cancel(ZolCommand*, ZolNotification* notification)
{
  const auto* const end = dynamic_cast<const ZolStateCancelNotification*>(notification);
  if (end && end->GetType() != ZolStateCancelNotification::NormalEnd) return ZolStatusChangeDone;
  ZolString name;
  GetPreferenceRepositoryName(name);
  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(name);
  if (!preferences || !_switch.GetValue()) return ZolStatusChangeDone;
  const int button = *_switch.GetValue() - GetChoices().front().operation + 1;
  preferences->WritePreference(GetPreferenceKey(), &button);
  preferences->SaveRepository();
  return ZolStatusChangeDone;
}

void* ZolQelDimensionInterruptionCmd::SendCommandSpecificObject(const char* className,
                                                                ZolNotification* notification)
{
  const auto* const click = dynamic_cast<ZolContext*>(notification);
  if (ZolString(className) != ZolDlgContextualMenu::ClassName() || !click)
    return ZolStateCommand::SendCommandSpecificObject(className, notification);
  ZolDlgContextualMenu* const menu = click->GetContextualMenu();
  ZOL_CHECK_PTR(menu, return nullptr);
  for (const Choice& choice : GetChoices()) {
    const ZolString key = ZolString(Catalog) + ".SwitchAgentRessource." + choice.name + ".Title";
    ZolAddCheckItem(menu, choice.name, ZolMsgCatalog::BuildMessage(Catalog, key),
                    choice.operation == _switch.GetValue(), this,
                    &ZolQelDimensionInterruptionCmd::Action_ContextChangeSwitch)
        ->SetIconName(choice.icon);
  }
  return menu;
}

void ZolQelDimensionInterruptionCmd::Action_ContextChangeSwitch(ZolCommand*, ZolNotification* event,
                                                                void* data)
{
  const auto* const item = static_cast<const ZolDlgCheckItem*>(data);
  if (item->GetState() != ZolDlgCheck) return;
  for (const Choice& choice : GetChoices())
    if (item->GetName() == choice.name) _switch.SetValue(choice.operation);
  _switch->Accept(event);
}

// ---- graph

void ZolQelDimensionInterruptionCmd::BuildGraph()
{
  typedef ZolQelDimensionInterruptionCmd Self;
  _dimensionAgent = new ZolPathElementAgent("ZolQelDimensionInterruptionCmd_DimSelectionAgent",
                                            ZolIDrwDimDimension::ClassName(), PicksOne | TakesSeveral);
  _dimensionAgent->AddElementType(ZolIDrwDimSystem::ClassName());
  _dimensionAgent->SetFilter(Filter(&Self::Filter_Dimensions));
  AddCSOClient(_dimensionAgent);
  _pointAgent = new Zol2DPointIndication;
  _menuAgent = new ZolDrwContextualMenuAgent("CtxMenuAgent", NoUndoStep);
  _switch.Create("SwitchAgent", "SwitchAgentRessource");
  for (const Choice& choice : GetChoices()) _switch.Add(choice.name, choice.operation);

  ZolDialogState* const dimensions = GetInitialState("waitForDimState");
  ZolDialogState* const first =
      AddDialogState(_adds ? "waitFor1stPointStateAdd" : "waitFor1stPointStateRemove");
  ZolDialogState* const second = AddDialogState("waitFor2ndPointState");
  dimensions->AddDialogAgent(_dimensionAgent);
  first->AddDialogAgent(_pointAgent);
  second->AddDialogAgent(_pointAgent);
  for (ZolDialogState* const state : {dimensions, first, second}) {
    state->AddDialogAgent(_switch);
    state->AddDialogAgent(_menuAgent);
    AddTransition(state, state, IsOutputSetCondition(_switch), Action(&Self::Action_ChangeSwitch));
  }
  ZolDiaCondition* const hasDimensions = IsOutputSetCondition(_dimensionAgent);
  ZolDiaCondition* const hasPoint = IsOutputSetCondition(_pointAgent);
  AddTransition(dimensions, first, hasDimensions, Action(&Self::Action_StoreObjectsAndSetIndicationPlane));
  if (_adds)
    AddTransition(first, second, hasPoint, Action(&Self::Action_StoreFirstPoint));
  else
    AddTransition(first, nullptr, hasPoint, Action(&Self::Action_ManageInterruption));
  AddTransition(second, nullptr, hasPoint, Action(&Self::Action_ManageInterruption));
}

// ---- dimensions

static std::vector<ZolIDrwDimDimension_var> GetDimensions(const ZolBaseUnknown_var& object)
{
  if (const ZolIDrwDimDimension_var dimension = object) return {dimension};
  ZolListValZolBaseUnknown_var members;
  if (const ZolIDrwDimSystem_var system = object) system->GetDimensions(members);
  return {members.begin(), members.end()};
}

/** Gaps have their place in straight extension lines, which end in no funnel. */
static bool CanBeInterrupted(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  const ZolIDrwDimExtensionLineLinear_var straight = lines;
  return straight && !straight->HasFunnel();
}

ZolDrwCoordConverter ZolQelDimensionInterruptionCmd::GetConverterFromObjInView(
    const ZolBaseUnknown_var& object)
{
  const ZolIView_var itself = object, view = itself ? itself : ZolGetView(object);
  ZOL_CHECK_HANDLER(view, return {});
  return ZolDrwCoordConverter(view);
}

unsigned char ZolQelDimensionInterruptionCmd::Filter_Dimensions(ZolDialogAgent*, ZolSO* picked)
{
  ZolSO kept;
  ZolBaseUnknown_var first;
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) {
    const ZolBaseUnknown_var object = path->GetLeafElement();
    if (!std::ranges::any_of(GetDimensions(object), CanBeInterrupted)) continue;
    if (ZolQelViewEditability::IsEditable(path) != S_OK) continue;
    if (first && !IsAnnotationPlaneValid(first, object)) continue;
    if (!first) first = object;
    kept.AddElement(path);
  }
  if (first) _dimensionAgent->SetListOfValues(&kept);
  return first != nullptr;
}

bool ZolQelDimensionInterruptionCmd::IsAnnotationPlaneValid(const ZolBaseUnknown_var& first,
                                                            const ZolBaseUnknown_var& object)
{
  const ZolIView_var view = ZolGetView(object);
  if (!view) return false;
  if (MustBeInSameView(first, object)) return view == ZolGetView(first);
  ZolISheet_var sheet;
  view->GetSheet(sheet);
  return sheet && sheet->IsActiveSheet();
}

unsigned char ZolQelDimensionInterruptionCmd::Action_StoreObjectsAndSetIndicationPlane(void*)
{
  const auto paths = _dimensionAgent->GetListOfValues()->GetPaths();
  const auto view = ZolTake(paths.front()->GetSubPath(ZolIView::ClassName()));
  ZOL_CHECK_PTR(view, return 0);
  _objects.clear();
  for (const ZolVar<ZolPathElement>& path : paths) _objects.push_back(path->GetLeafElement());
  _first = _objects.front();
  _pointAgent->SetPath(view);
  return 1;
}

// ---- gaps

void ZolQelDimensionInterruptionCmd::Action_StoreFirstPoint()
{
  _from = {_pointAgent->GetX(), _pointAgent->GetY()};
}

void ZolQelDimensionInterruptionCmd::Action_ManageInterruption()
{
  const ZolMathPoint2D last(_pointAgent->GetX(), _pointAgent->GetY());
  const auto operation = static_cast<Operation>(_switch.GetValue().value_or(GetChoices().front().operation));
  for (const ZolBaseUnknown_var& object : _objects) {
    if (object->IsNull()) continue;
    ZolMathPoint2D from, to;
    const bool isConverted = SUCCEEDED(ConvertIndicatedPoint(_adds ? _from : last, _first, object, from)) &&
                             SUCCEEDED(ConvertIndicatedPoint(last, _first, object, to));
    ZOL_CHECK_TRUE(isConverted, continue);
    // The lines of a system run side by side: what is near to one of them is meant for all.
    const Operation ofSystem = operation == AddOneSide      ? AddBothSide
                               : operation == RemoveOneSide ? RemoveAll
                                                            : operation;
    const bool isSystem = ZolIDrwDimSystem_var(object);
    for (const ZolIDrwDimDimension_var& dimension : GetDimensions(object))
      if (CanBeInterrupted(dimension)) Interrupt(dimension, isSystem ? ofSystem : operation, from, to);
  }
}

void ZolQelDimensionInterruptionCmd::Interrupt(const ZolIDrwDimDimension_var& dimension, Operation operation,
                                               const ZolMathPoint2D& from, const ZolMathPoint2D& to) const
{
  enum { All = 0, OfNearerLine = 3, AtPoint = 4 };
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  ZOL_ENSURE_HANDLER(lines);
  switch (operation) {
    case AddOneSide: lines->AddInterruption(from, to, OfNearerLine); break;
    case AddBothSide: lines->AddInterruption(from, to, All); break;
    case RemoveOne: lines->RemoveInterruption(AtPoint, &from); break;
    case RemoveOneSide: lines->RemoveInterruption(OfNearerLine, &from); break;
    case RemoveAll: lines->RemoveInterruption(All, nullptr); break;
  }
  if (const ZolIDrwProperties_var properties = dimension) properties->Refresh();
}
