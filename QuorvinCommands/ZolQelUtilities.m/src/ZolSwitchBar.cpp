#include "ZolSwitchBar.h"

#include "ZolSktAgentFactory.h"

void ZolSwitchBar::Create(const ZolString& name, const ZolString& resource)
{
  ZolDialogAgent* agent = nullptr;
  ZolICmdSwitchAgent* items = nullptr;
  constexpr auto Behavior = ZolDialogAgent::NoUndoStep;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolSktAgentFactory::CreateSwitchAgent(name, resource, Behavior, &agent, &items)));
  _agent = agent;
  _items = items;
}

void ZolSwitchBar::Add(const char* item, int value)
{
  int id = 0;
  _items->AddItem(item, 0, id);
  _values.push_back(value);
}

std::optional<int> ZolSwitchBar::GetValue() const
{
  int id = 0;
  return _agent && _items->GetCurrent(id) == 0 ? std::optional(_values[id - 1]) : std::nullopt;
}

bool ZolSwitchBar::SetValue(int value)
{
  const auto found = std::ranges::find(_values, value);
  if (!_agent || found == _values.end()) return false;
  _items->SetCurrent(static_cast<int>(found - _values.begin()) + 1);
  return true;
}

void ZolSwitchBar::ClearValue()
{
  if (_agent) _items->ClearCurrent();
}

void ZolSwitchBar::SetSensitive(const std::function<bool(int value)>& isSensitive)
{
  for (std::size_t i = 0; i < _values.size(); ++i)
    _items->SetSensitive(static_cast<int>(i) + 1, isSensitive(_values[i]));
}
