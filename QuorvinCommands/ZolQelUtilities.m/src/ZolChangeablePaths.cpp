#include "ZolChangeablePaths.h"

#include <algorithm>

#include "ZolDfuDSVToolbox.h"
#include "ZolPathElement.h"
#include "ZolQelViewEditability.h"
#include "ZolSO.h"

std::vector<ZolVar<ZolPathElement>> ZolGetChangeablePaths(
    const ZolSO& selected, const std::function<bool(const ZolPathElement& path)>& concerns)
{
  std::vector<ZolVar<ZolPathElement>> paths = selected.GetPaths();
  if (concerns) std::erase_if(paths, [&](const ZolVar<ZolPathElement>& path) { return !concerns(*path); });
  const auto isLocked = [](const ZolVar<ZolPathElement>& path) {
    return ZolQelViewEditability::IsEditable(path) == S_FALSE;
  };
  if (std::ranges::all_of(paths, isLocked)) return paths;
  if (std::erase_if(paths, isLocked)) ZolDfuDSVToolbox::ShowLockPanel(1);
  return paths;
}
