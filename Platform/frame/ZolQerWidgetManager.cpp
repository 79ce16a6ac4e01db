/*
 * Keeps one flat list of widgets for all viewers, in which viewer and kind together identify an
 * entry.
 */
#include "ZolQerWidgetManager.h"

#include <algorithm>
#include <cstring>

#include "ZolFoundation.h"

namespace {

struct Widget {
  ZolBaseUnknown_WR viewer;
  const char* kind;
  ZolClassId iid;
};

std::vector<Widget> s_widgets;
const int s_reset = ZolFoundation::AddReset(7, [] { s_widgets.clear(); });

// Kinds are compared by their text, not their address. The list stores only the pointer, so the
// text has to outlive the entry.
auto Is(ZolViewer* viewer, const ZolQerWidgetManagerInfo& info)
{
  return [viewer, kind = info.GetKind()](const Widget& widget) {
    return widget.viewer.Get() == viewer && !std::strcmp(widget.kind, kind);
  };
}

}  // namespace

HRESULT ZolQerWidgetManager::AddWidget(ZolViewer* viewer, const ZolQerWidgetManagerInfo& info,
                                       const ZolClassId& iid)
{
  if (!viewer) return E_INVALIDARG;
  // Erasing first keeps one entry for each viewer and kind.
  std::erase_if(s_widgets, Is(viewer, info));
  s_widgets.push_back({viewer, info.GetKind(), iid});
  return S_OK;
}

HRESULT ZolQerWidgetManager::RemoveWidget(ZolViewer* viewer, const ZolQerWidgetManagerInfo& info)
{
  if (!viewer) return E_INVALIDARG;
  return std::erase_if(s_widgets, Is(viewer, info)) ? S_OK : E_FAIL;
}

int ZolQerWidgetManager::GetWidgetCount()
{
  // Entries of deleted viewers may still be in the list, so they are not counted.
  return static_cast<int>(std::ranges::count_if(s_widgets, [](const Widget& w) { return !!w.viewer.Get(); }));
}
