#include "ZolUnseenHandlesRep.h"

#include "ZolGhostArea.h"
#include "ZolRender.h"
#include "ZolViewer.h"

ZolUnseenHandlesRep::ZolUnseenHandlesRep(ZolRep* annotation, double handleSize, bool isInModelUnits,
                                         std::function<Place()> find, std::function<void()> make)
    : _annotation(annotation),
      _handleSize(handleSize),
      _isInModelUnits(isInModelUnits),
      _find(std::move(find)),
      _make(std::move(make))
{
  SetGraphicAttributeSet(ZolGetFrameAttributes());
  _annotation->AddUser(this);
}

void ZolUnseenHandlesRep::DestroyContent()
{
  if (const ZolVar<ZolRep> annotation = std::exchange(_annotation, nullptr)) annotation->RemoveUser(this);
}

void ZolUnseenHandlesRep::OnRepReplaced(ZolRep* old, ZolRep* by)
{
  old->RemoveUser(this);
  _annotation = by;
  if (by) by->AddUser(this);
}

void ZolUnseenHandlesRep::Follow()
{
  _isOutdated = true;
  Changed();
}

void ZolUnseenHandlesRep::DrawShading(ZolRender& render, int)
{
  if (std::exchange(_isOutdated, false)) _place = _find();
  if (!_place.isHidden) render.Draw2DLine(_place.frame.data(), 4, 1);
  if (!IsSeen(render)) return;
  const ZolVar<ZolUnseenHandlesRep> self = this;
  render.GetViewpoint()->GetViewer()->CallAfterDraw([self] { self->_make(); });
}

bool ZolUnseenHandlesRep::IsSeen(const ZolRender& render) const
{
  const double unit = _isInModelUnits ? 1 : render.GetMMFromModelRatio();
  return _place.limits.IsInsideVisibilityLimits(unit * _handleSize, _isInModelUnits) &&
         render.GetViewpoint()->IsNearWindow(_place.box);
}

void ZolUnseenHandlesRep::OnRepTouched()
{
  const ZolVar<ZolUnseenHandlesRep> self = this;
  _make();
}
