// The menu of a right click while a dimension is being made.

#include "ZolDimAgentExt.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQuickDimCmdExtNew.h"
#include "ZolSktAgentFactory.h"
#include "ZolViewerEvents.h"

// Looks in the catalog of the dimension agents. The item for crossings has its title in another
// catalog and does not use this.
static ZolUnicodeString GetTitle(const char* key) { return ZolMsgCatalog::BuildMessage("ZolDimAgent", key); }

namespace {

struct Choice {
  // Serves both as the name of the menu item and as the key of its title, so a new entry needs a
  // message under the same name.
  const char* name;
  const char* icon;
  int value;
};

/** The method gets the value. */
template <class Command>
void AddChoice(ZolDlgContextualMenu* menu, const Choice& choice, int chosen, Command* command,
               void (Command::*select)(ZolCommand*, ZolNotification*, void*))
{
  // The number itself is packed into the pointer, so nothing is allocated or has to be freed. The
  // selecting method must cast it back and must not follow it.
  ZolAddRadioItem(menu, choice.name, GetTitle(choice.name), choice.icon, choice.value == chosen, command,
                  select, reinterpret_cast<void*>(std::intptr_t{choice.value}));
}

}  // namespace

// Adds to the menu what fits the moment: the items of the existing dimension, or the measuring
// modes while there is none, then the directions, the angle sector and the crossings. An event
// without a contextual menu is ignored.
void ZolQuickDimCmdExtNew::CreateContextualMenu(ZolCommand* from, ZolNotification* event, void*)
{
  const auto* const click = dynamic_cast<ZolContext*>(event);
  ZolDlgContextualMenu* const menu = click ? click->GetContextualMenu() : nullptr;
  if (!menu) return;

  const ZolIDrwDimDimension_var dimension = GetCurrentDimension();
  const bool isOne = _manipAgents.size() == 1;
  // A single dimension adds its own items first. With several manipulators none of them does.
  if (dimension && isOne && _manipAgents.front())
    _manipAgents.front()->Action_Manipulator_Context(from, event, nullptr);

  ZolListValZolBaseUnknown_var inSystem;
  if (_now.system) _now.system->GetDimensions(inSystem);
  // The modes are offered before there is a dimension, and not for a picked system that already
  // contains some.
  if (!dimension && !inSystem.Size() && (_style & ZolDimAgentExt::ChooseMeasureMode)) AddMeasuringModes(menu);
  if (GetNbSelection() < 3 && _now.chosenMode == ZolDrwDimMeasureUserDirection && _alongBar)
    AddDirections(menu);

  // Stacked and cumulated angles share their first side.
  const bool sharesFirst = _mode == ZolDrwDimModeStacked || _mode == ZolDrwDimModeCumulated;
  if (sharesFirst && dimension && dimension->GetDimType() == ZolDrwDimAngle && inSystem.Size() > 1)
    ZolAddPushItem(menu, "pPushCompl", GetTitle("ComplementarySector"),
                   _now.isSectorComplementary ? "S_DrwAngleSectorComplementary" : "I_Xqb_AngleSectorBasic",
                   this, &ZolQuickDimCmdExtNew::ComplementaryAngleSector);

  // The crossings come last, so leaving here skips nothing else. An item for another purpose
  // belongs above this line.
  if (!_intersectionAgent) return;
  if (!dimension || isOne) new ZolDlgSeparatorItem(menu, "Separator");
  int detects = 0;
  // Read from the setting that Action_IntersectionSwitch saves, not from the agent.
  ReadIntersDetect(detects);
  ZolAddCheckItem(menu, "DetectIntersectionPoint",
                  ZolMsgCatalog::BuildMessage("ZolDrwQuickDimCmd",
                                              "ZolDrwQuickDimCmd.IntersectionAgentResource.Check.Title"),
                  detects != 0, this, &ZolQuickDimCmdExtNew::SelectDetectIntersectionPoint)
      ->SetIconName("I_Xqb_IntersectionPointDetection");
}

void ZolQuickDimCmdExtNew::AddMeasuringModes(ZolDlgContextualMenu* menu)
{
  static constexpr Choice Modes[] = {
      {"ProjectedDim", "I_Xqb_ProjectedDimension", ZolDrwDimMeasureProjected},
      {"ForceOnElement", "I_Xqb_DimRefElement", ZolDrwDimMeasureOnElement},
      {"ForceHorizontal", "I_Xqb_DimHorizontal", ZolDrwDimMeasureHorizontal},
      {"ForceVertical", "I_Xqb_DimVertical", ZolDrwDimMeasureVertical},
      {"ForceUserDefined", "I_Xqb_ForceDimensionAlongADirection", ZolDrwDimMeasureUserDirection},
      {"TrueDim", "I_Xqb_TrueDimension", ZolDrwDimMeasureTrue}};
  // The mark is on the mode the user chose. When another one is measured in its place, the bar
  // shows that one and the menu still shows the wish.
  for (const Choice& mode : Modes)
    if (mode.value != ZolDrwDimMeasureUserDirection || (_style & ZolDimAgentExt::ChooseUserDirection))
      AddChoice(menu, mode, _now.chosenMode, this, &ZolQuickDimCmdExtNew::SelectMeasuringMode);
}

// Reached only when _alongBar exists, and SelectAlongDirMode relies on that.
void ZolQuickDimCmdExtNew::AddDirections(ZolDlgContextualMenu* menu)
{
  static constexpr Choice Directions[] = {
      {"DirectionParallel", "I_DrwDimUserDefinedMeasureParallel", DirectionParallel},
      {"DirectionPerpendicular", "I_DrwDimUserDefinedMeasurePerpendicular", DirectionPerpendicular},
      {"DirectionAngle", "I_DrwDimUserDefinedMeasureAngle", DirectionAngle}};
  new ZolDlgSeparatorItem(menu, "Separator");
  for (const Choice& direction : Directions)
    AddChoice(menu, direction, _now.alongChoice, this, &ZolQuickDimCmdExtNew::SelectAlongDirMode);
}

void ZolQuickDimCmdExtNew::SelectMeasuringMode(ZolCommand*, ZolNotification*, void* mode)
{
  SetActiveDimMeasuringMode(static_cast<int>(reinterpret_cast<std::intptr_t>(mode)));
}

// The bar gets the value first because the action reads it from there. Choosing the marked entry
// again changes nothing, since the action returns when the choice is the same.
void ZolQuickDimCmdExtNew::SelectAlongDirMode(ZolCommand*, ZolNotification*, void* choice)
{
  _alongBar.SetValue(static_cast<int>(reinterpret_cast<std::intptr_t>(choice)));
  Action_DimAlongDir(nullptr);
}

// Here the pointer is the check item itself, unlike the packed numbers of the radio items. The
// state is set before Accept, so that whoever reacts to it reads the new one.
void ZolQuickDimCmdExtNew::SelectDetectIntersectionPoint(ZolCommand*, ZolNotification* event, void* item)
{
  _intersectionAgent->SetState(static_cast<ZolDlgCheckItem*>(item)->GetState() == ZolDlgCheck);
  _intersectionAgent->Accept(event);
}

// The sector is changed by the last manipulator, which is told by a notification. Without one
// there is nothing to do.
void ZolQuickDimCmdExtNew::ComplementaryAngleSector(ZolCommand*, ZolNotification*, void*)
{
  if (_manipAgents.empty() || !_manipAgents.back()) return;
  auto* const report = new ZolDimAgentComplementaryAngleSectorNotif;
  // The notification is left to the cleaner until the transaction ends, so it must not be deleted
  // here.
  ZolCleaner::DeleteOnTransactionEnd(report);
  _manipAgents.back()->SendNotification(this, report);
}
