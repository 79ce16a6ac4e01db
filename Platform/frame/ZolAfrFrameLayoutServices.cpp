/*
 * Records beside which window another was put and whether a window is maximized; nothing is moved
 * here, the getters only read back what was set. Both tables are shared by the whole program and
 * emptied at a foundation reset. The setters are reached through the instance, which is handed out
 * only while there is a current layout; the static getters work without one.
 */
#include "ZolAfrFrameLayoutServices.h"

#include "ZolFoundation.h"
#include "ZolFrmLayout.h"
#include "ZolWindowRecords.h"

namespace {

struct Place {
  // A weak reference: GetNeighbour gives null once the neighbour is gone, while GetSnap still
  // answers.
  ZolBaseUnknown_WR neighbour;
  int snap;
};

ZolWindowRecords<Place> s_places;
ZolWindowRecords<bool> s_maximized;

const int s_reset = ZolFoundation::AddReset(7, [] {
  s_places.Clear();
  s_maximized.Clear();
});

}  // namespace

ZolAfrFrameLayoutServices* ZolAfrFrameLayoutServices::GetZolAfrFrameLayoutServices()
{
  static ZolAfrFrameLayoutServices services;
  return ZolFrmLayout::GetCurrentLayout() ? &services : nullptr;
}

HRESULT ZolAfrFrameLayoutServices::MoveWindowTo(ZolFrmWindow* moved, ZolFrmWindow* beside, int snap)
{
  if (!moved || !beside || moved == beside) return E_INVALIDARG;
  s_places.Set(moved, {beside, snap});
  return S_OK;
}

HRESULT ZolAfrFrameLayoutServices::SetDashboardPageMaximizedState(ZolFrmWindow* window, int maximized)
{
  if (!window) return E_INVALIDARG;
  s_maximized.Set(window, maximized != 0);
  return S_OK;
}

ZolFrmWindow* ZolAfrFrameLayoutServices::GetNeighbour(ZolFrmWindow* moved)
{
  const Place* const place = s_places.Find(moved);
  return place ? ZolSysDynamicCast<ZolFrmWindow>(place->neighbour.Get()) : nullptr;
}

int ZolAfrFrameLayoutServices::GetSnap(ZolFrmWindow* moved)
{
  const Place* const place = s_places.Find(moved);
  return place ? place->snap : 0;
}

bool ZolAfrFrameLayoutServices::IsMaximized(ZolFrmWindow* window)
{
  const bool* const state = s_maximized.Find(window);
  return !state || *state;
}
