#include "ZolGetEnv.h"

#include <cstdlib>
#include <map>
#include <optional>
#include <string>

#include "ZolFoundation.h"

static std::map<std::string, std::optional<std::string>>& Overrides()
{
  static auto* overrides = new std::map<std::string, std::optional<std::string>>;
  return *overrides;
}

const char* ZolGetEnv(const char* name)
{
  if (!name) return nullptr;
  const auto found = Overrides().find(name);
  if (found == Overrides().end()) return std::getenv(name);
  return found->second ? found->second->c_str() : nullptr;
}

void ZolOverrideEnv(const char* name, const char* value)
{
  Overrides()[name] = value ? std::optional<std::string>(value) : std::nullopt;
}

static const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last, [] { Overrides().clear(); });
