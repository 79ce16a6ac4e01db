/*
 * Draws a 2D line whose points depend on other reps. A change or replacement of a watched rep only
 * marks the points as outdated; the next DrawShading computes them once, however many changes came
 * before.
 */
#include "ZolGroupFrameRep.h"

#include "ZolRender.h"

ZOL_REGISTER(ZolGroupFrameRep, Implementation, Zol2DRep, "ZolNull");

void ZolGroupFrameRep::SetElements(const std::vector<ZolRep*>& drawn)
{
  Watch(drawn);
  OnRepChanged(nullptr, nullptr);
}

void ZolGroupFrameRep::Watch(const std::vector<ZolRep*>& drawn)
{
  const std::vector<ZolVar<ZolRep>> now(drawn.begin(), drawn.end());
  // The old list is left before the new one is joined, so a rep in both ends up registered.
  for (const ZolVar<ZolRep>& rep : std::exchange(_watched, now)) rep->RemoveUser(this);
  for (const ZolVar<ZolRep>& rep : _watched) rep->AddUser(this);
}

void ZolGroupFrameRep::OnRepChanged(ZolRep*, ZolRep*)
{
  // Changed is called only for the first change since the last drawing.
  if (!std::exchange(_isOutdated, true)) Changed();
}

void ZolGroupFrameRep::OnRepReplaced(ZolRep* old, ZolRep* by)
{
  old->RemoveUser(this);
  std::erase(_watched, old);
  if (by) {
    by->AddUser(this);
    _watched.push_back(by);
  }
  OnRepChanged(old, by);
}

void ZolGroupFrameRep::DrawShading(ZolRender& render, int)
{
  if (std::exchange(_isOutdated, false)) _points = _compute();
  // The points lie flat as x, y pairs: 8 values make 4 points.
  render.Draw2DLine(_points.data(), static_cast<int>(_points.size() / 2), 1);
}
