#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>

/**
 * A mode of the application that is on as long as somebody holds it: commands that replace each other overlap, and an undo
 * may end them in any order. The first holder switches it on, the last one gives it back as it was.
 */
class ZolHeldMode {
public:
  /** `switchOn` answers how the mode is given back. `owner` has it: a drawing, a viewer; null: the application. */
  void Take(const char* mode, const void* owner, const std::function<std::function<void()>()>& switchOn)
  {
    static auto* const held = new std::map<std::pair<std::string, const void*>, std::weak_ptr<Former>>;
    std::erase_if(*held, [](const auto& one) { return one.second.expired(); });
    std::weak_ptr<Former>& known = (*held)[{mode, owner}];
    std::shared_ptr<Former> shared = known.lock();
    if (!shared) known = shared = std::shared_ptr<Former>(new Former{switchOn()});
    _held = shared;
  }
  void GiveBack() { _held = nullptr; }

private:
  struct Former {
    std::function<void()> giveBack;
    ~Former() { giveBack(); }
  };

  std::shared_ptr<Former> _held;
};
