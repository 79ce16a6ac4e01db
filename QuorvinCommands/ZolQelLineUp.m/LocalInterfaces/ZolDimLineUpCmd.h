#pragma once
#include <optional>

#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolStateCommand.h"

class ZolPathElementAgent;
class ZolQelLineUpEngine;

/** Base of the commands that line up dimensions and systems. What was selected is selected again when they end. */
class ZolDimLineUpCmd : public ZolStateCommand {
public:
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  explicit ZolDimLineUpCmd(const ZolString& name);

  static constexpr ZolQelSettingsLocation Location = ZolQelSettingsDrafting;

  /** Holds the agent, which the current selection can value. */
  ZolDialogState* CreateSelectionState(const char* agentName);
  /** False when neither dimensions nor systems are selected. */
  unsigned char Condition_SelectDim(void*);

  /** Each system is laid out again by the same options as the engine lines up the dimensions. Without a choice the systems keep
   * their funnels. What was deleted since its selection is left out. */
  unsigned char LineUp(ZolQelLineUpEngine& engine, unsigned style, std::optional<bool> addsFunnels);

  std::vector<ZolIDrwDimDimension_var> _dimensions;
  std::vector<ZolIDrwDimSystem_var> _systems;
  std::vector<ZolVar<ZolPathElement>> _selected;

private:
  ZolOwned<ZolPathElementAgent> _agent;
};
