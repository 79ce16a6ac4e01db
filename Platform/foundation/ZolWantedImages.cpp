/*
 * Collects the names of images for which neither the name as given nor the name with ".png" or
 * ".bmp" added finds a resource, in one shared set that each foundation reset empties.
 */
#include "ZolWantedImages.h"

#include "ZolFiles.h"
#include "ZolFoundation.h"

static std::set<std::string>& Missing()
{
  static auto* missing = new std::set<std::string>;
  return *missing;
}
[[maybe_unused]] static const int s_reset =
    ZolFoundation::AddReset(ZolFoundation::Last, [] { Missing().clear(); });

void ZolWantedImages::Add(const ZolUnicodeString& name)
{
  if (name.IsEmpty()) return;
  const std::string file = name.ToUtf8();
  for (const char* const extension : {"", ".png", ".bmp"})
    if (!ZolResources::Find(file + extension).empty()) return;
  Missing().insert(file);
}

const std::set<std::string>& ZolWantedImages::GetMissing() { return Missing(); }
