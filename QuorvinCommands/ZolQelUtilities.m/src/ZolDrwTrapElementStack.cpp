/*
 * Collects the elements of one view that lie near the mouse, aiming at a number between _min and
 * _max. TrapElements picks over the whole window first and, if that gives too many, searches for a
 * suitable window size through Trap, which empties and refills the stack on each call. The view
 * and the viewer must be set before, or the stack stays empty.
 */
#include "ZolDrwTrapElementStack.h"

#include <algorithm>

#include "ZolPathElement.h"
#include "ZolViewer.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolDrwTrapElementStack, Implementation, ZolSO, "ZolNull");

constexpr int MostPicked = 1000;

void ZolDrwTrapElementStack::SetCurrentView(const ZolIView_var& view)
{
  if (!view || (_view && _view->IsEqual(view))) return;
  Empty();
  _view = view;
}

int ZolDrwTrapElementStack::Trap(int x, int y, int dx, int dy)
{
  Empty();
  ZolList<ZolPickPath> picked;
  _viewer->GetSupport()->Pick(2, static_cast<float>(x), static_cast<float>(y), static_cast<float>(dx),
                              static_cast<float>(dy), picked);
  // The raw number of picks goes back here and the stack is left empty, which TrapElements
  // recognises by the same limit.
  if (picked.Size() > MostPicked) return picked.Size();
  for (const ZolPickPath& pick : picked) {
    const auto path = ZolTake(ZolVisManager::GetVisManager()->GeneratePathElementFromPickPath(pick));
    const ZolIView_var view = path ? path->FindElement(ZolIView::ClassId()) : nullptr;
    if (!view || !view->IsEqual(_view) || !path->FindElement(_iid)) continue;
    AddElement(path);
    // One element too many empties the stack again, so _max + 1 means too many and not the real
    // number.
    if (GetSize() <= _max) continue;
    Empty();
    return _max + 1;
  }
  return GetSize();
}

void ZolDrwTrapElementStack::TrapElements()
{
  Empty();
  if (!_view || !_viewer) return;
  constexpr int LeastHalf = 20, Rounds = 5;
  const int width = _viewer->GetSupport()->GetWidth(), height = _viewer->GetSupport()->GetHeight();
  const int count = Trap(width / 2, height / 2, width / 2, height / 2);
  if (count > MostPicked || count <= _max) return;

  int x, y;
  _viewer->GetMousePosition(x, y);
  struct {
    int dx, dy;
  } large{width / 2, height / 2}, small{std::min(LeastHalf, large.dx), std::min(LeastHalf, large.dy)};
  // The half sizes are found by bisection: an 800 by 600 window is first tried at 210 by 160, and
  // after too many elements at 115 by 90. When the rounds run out, what the last try left on the
  // stack stands, even if it is fewer than _min.
  for (int round = 0; round < Rounds; ++round) {
    const int dx = (small.dx + large.dx) / 2, dy = (small.dy + large.dy) / 2;
    // dx is at most half the width, which keeps the bounds of the clamp in order and the pick
    // window inside the viewer.
    const int found = Trap(std::clamp(x, dx, width - dx), std::clamp(y, dy, height - dy), dx, dy);
    if (found >= _min && found <= _max) return;
    (found > _max ? large : small) = {dx, dy};
  }
}
