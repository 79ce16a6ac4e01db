#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "ZolDialogAgent.h"
#include "ZolOwned.h"

ZOL_FORWARD(ZolICmdSwitchAgent);

/** A switch of the tool palette, each item with its value. It is used as the agent that the user values by it. */
class ZolSwitchBar {
public:
  void Create(const ZolString& name, const ZolString& resource);
  void Add(const char* item, int value);

  operator ZolDialogAgent*() const { return _agent; }
  ZolDialogAgent* operator->() const { return _agent; }

  /** Nothing while no item is current. */
  std::optional<int> GetValue() const;
  /** False when no item has it. */
  bool SetValue(int value);
  void ClearValue();
  /** Which items can be pressed, by their values. */
  void SetSensitive(const std::function<bool(int value)>& isSensitive);

private:
  ZolOwned<ZolDialogAgent> _agent;
  ZolVar<ZolICmdSwitchAgent> _items;
  std::vector<int> _values;
};
