/*
 * Keeps refresh callbacks under growing numbers and calls them from a copy, so one may remove
 * another meanwhile.
 */
#include "ZolViewModel.h"

ZOL_REGISTER(ZolViewModel, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIViewModel, ZolViewModel);

int ZolViewModel::AddView(std::function<void()> refresh)
{
  _views[++_lastView] = std::move(refresh);
  return _lastView;
}

void ZolViewModel::Update()
{
  const auto views = _views;
  for (const auto& [id, refresh] : views)
    if (_views.count(id)) refresh();
}
