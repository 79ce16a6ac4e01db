/*
 * Makes the agents that a user values by pressing items of the tool palette: a check button, and a
 * switch with several named items. A press changes the state first and then calls SetValuation,
 * while the setters change the state alone. The switch is handed out as two pointers to one
 * object, and the tie passes the calls of its item interface on to the implementation.
 */
#include "ZolSktAgentFactory.h"

#include <algorithm>

ZOL_REGISTER(ZolSktCheckAgent, Implementation, ZolDialogAgent, "ZolNull");

bool ZolSktCheckAgent::Press(const ZolString& resource)
{
  // A refused press changes nothing.
  if (resource != GetResourceID() || !_sensitivity) return false;
  _state = !_state;
  SetValuation();
  return true;
}

/** The switch behind CreateSwitchAgent. */
class ZolSktSwitchAgent : public ZolPaletteAgent {
  ZOL_CLASS(ZolSktSwitchAgent);

public:
  using ZolPaletteAgent::ZolPaletteAgent;

  int AddItem(const ZolString& name, int, int& id)
  {
    _items.push_back({name, true});
    // The identifier is the place plus one. Items are not removed, so it stays valid.
    id = static_cast<int>(_items.size());
    return 0;
  }
  int GetCurrent(int& id) const
  {
    // 0 stands for no current item; `id` is then left untouched.
    if (!_current) return 1;
    id = _current;
    return 0;
  }
  int SetCurrent(int id)
  {
    // 0 is refused too, so only ClearCurrent leaves the switch without a current item.
    if (!Has(id)) return 1;
    _current = id;
    return 0;
  }
  int ClearCurrent() { return _current = 0; }
  int SetSensitive(int id, int on)
  {
    if (!Has(id)) return 1;
    _items[id - 1].sensitive = on != 0;
    return 0;
  }
  bool Press(const ZolString& name) override
  {
    const auto item =
        std::find_if(_items.begin(), _items.end(), [&name](const Item& i) { return i.name == name; });
    if (item == _items.end() || !item->sensitive) return false;
    // Back from place to identifier: the third item has offset 2 and becomes 3. Of items with the
    // same name, the first one is found.
    _current = static_cast<int>(item - _items.begin()) + 1;
    SetValuation();
    return true;
  }

private:
  struct Item {
    ZolString name;
    bool sensitive;
  };
  bool Has(int id) const { return id >= 1 && id <= static_cast<int>(_items.size()); }

  std::vector<Item> _items;
  int _current = 0;
};

template <class T>
struct TieZolICmdSwitchAgent : ZolTie<ZolICmdSwitchAgent, T> {
  using ZolTie<ZolICmdSwitchAgent, T>::ZolTie;
  int AddItem(const ZolString& name, int flag, int& id) override
  {
    return this->Target()->AddItem(name, flag, id);
  }
  int GetCurrent(int& id) override { return this->Target()->GetCurrent(id); }
  int SetCurrent(int id) override { return this->Target()->SetCurrent(id); }
  int ClearCurrent() override { return this->Target()->ClearCurrent(); }
  int SetSensitive(int id, int on) override { return this->Target()->SetSensitive(id, on); }
};

ZOL_REGISTER(ZolSktSwitchAgent, Implementation, ZolDialogAgent, "ZolNull");
ZOL_TIE(ZolICmdSwitchAgent, ZolSktSwitchAgent);

HRESULT ZolSktAgentFactory::CreateSwitchAgent(const ZolString& name, const ZolString& resource,
                                              std::uint64_t behavior, ZolDialogAgent** agent,
                                              ZolICmdSwitchAgent** items)
{
  // Both results are required; without one of them nothing is made or written.
  ZOL_CHECK_PTR(agent && items, return E_UNEXPECTED);
  auto* const made = new ZolSktSwitchAgent(name, behavior);
  made->SetResourceID(resource);
  *agent = made;
  *items = ZolVar<ZolICmdSwitchAgent>(made);
  return S_OK;
}

void ZolSktAgentFactory::DestroyAgent(ZolBaseUnknown* agent)
{
  // Only asks for the destruction, so the agent may still be at work when this is called. An
  // object that is no dialog agent is left alone.
  if (auto* const made = ZolSysDynamicCast<ZolDialogAgent>(agent)) made->RequestDelayedDestruction();
}
