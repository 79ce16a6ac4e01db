#pragma once
#include "ZolDrwSystemSwitch.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolAgentSet;
class ZolIQelContextSpecific;
class ZolPathElementAgent;

/** Makes a system of dimensions, adds some to one, or takes them out of theirs. */
class ZolQelManageDimInSystemCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelManageDimInSystemCmd);

public:
  /** A number in place of a pointer: 1 groups, 2 regroups, others ungroup. */
  explicit ZolQelManageDimInSystemCmd(void* argument);
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  ZolString GetResourceFilename(int level) const override;
  ZolString GetResourceClass(int level) const override;
  int IsOtherResourceFile(int level) const override;

protected:
  void ShowWork() override;

private:
  enum Mode { Group, Regroup, Ungroup };
  typedef std::vector<ZolIDrwDimDimension_var> Dimensions;

  ZolPathElementAgent* CreateAgent(ZolIQelContextSpecific& context, const char* name, const char* type);
  void BuildGraphOfOnePick(ZolIQelContextSpecific& context);
  void BuildGraphOfRegroup(ZolIQelContextSpecific& context);
  /** A click picks one, and a system begins with two: without them the command ends. */
  void CheckSelectionToGroup();

  unsigned char Filter_DimsAndSystems(ZolDialogAgent*, ZolSO* picked);
  unsigned char Filter_DimensionsToAdd(ZolDialogAgent*, ZolSO* picked);
  unsigned char Filter_System(ZolDialogAgent*, ZolSO* picked);

  unsigned char Action_GroupDimensions(void*);
  void Action_UngroupDimensions();
  void Action_StoreDimensions();
  unsigned char Action_StoreSystem(void*);
  void Action_AddDimensionsToSystem();
  void Action_DeactivateSystemSwitch();

  const Mode _mode;
  ZolOwned<ZolPathElementAgent> _dimensionsAndSystemsAgent, _dimensionAgent, _systemAgent;
  ZolOwned<ZolAgentSet> _agentSet;
  ZolDrwSystemSwitch _systemSwitch;

  Dimensions _dimensions;
  ZolIDrwDimSystem_var _system;
};
