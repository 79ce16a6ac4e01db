/*
 * Puts off the making of handles until their place comes into sight. Await adds a Rep to the
 * interactive representation, and each draw of it refreshes an outdated place, draws the frame and
 * tests whether handles would be seen. If so, a call after the draw leads through OnRepTouched to
 * Make, which ends the wait and then runs the callback that makes the handles. Follow only marks
 * the place as outdated. The Rep points back to its ZolUnseenHandles until it is destroyed, so a
 * call that comes later does nothing.
 */
#include "ZolUnseenHandles.h"

#include "Zol2DShapes.h"
#include "ZolApplication.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolFrmEditor.h"
#include "ZolGhostArea.h"
#include "ZolI2DGeoVisu.h"
#include "ZolManipulatorAgent.h"
#include "ZolRender.h"
#include "ZolViewer.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"

/** Lies above the drawing, and finds out when the handles are needed. */
class ZolUnseenHandles::Rep : public Zol2DRep, private ZolRepUser {
public:
  Rep(ZolUnseenHandles* handles, ZolRep* element, ZolQelSettingsLocation location)
      : _handles(handles), _element(element)
  {
    ZolQelSettingsToolbox::ReadHandleRefSize(location, _handleSize);
    ZolQelSettingsToolbox::ReadHandleZoom(location, _isInModelUnits);
    SetGraphicAttributeSet(ZolGetFrameAttributes());
    // Every AddUser needs its RemoveUser, which follows in OnRepReplaced or DestroyContent.
    _element->AddUser(this);
  }

  void Follow()
  {
    // The place is looked up at the next draw, so several calls between two draws cost one search.
    _isOutdated = true;
    Changed();
  }

  void DrawShading(ZolRender& render, int) override
  {
    // The flag is cleared before the search, so a Follow during it still causes another search at
    // the next draw.
    if (std::exchange(_isOutdated, false)) _place = _handles->_find();
    // The count of 4 is fixed, so a place with a frame must hold four points.
    if (_place.hasFrame) render.Draw2DLine(ZolToFloats(_place.points).data(), 4, 1);
    // Making the handles destroys this representation, so it waits until the draw is over. The
    // lambda holds a counted pointer, which keeps the object alive until then.
    ZolViewer* const viewer = render.GetViewpoint()->GetViewer();
    // A drag hides all handles, and those of what it has moved follow at its end.
    if (!viewer->GetMouse().IsDragging() && IsSeen(render))
      viewer->CallAfterDraw([self = ZolVar<Rep>(this)] { self->OnRepTouched(); });
  }

private:
  bool IsSeen(const ZolRender& render) const
  {
    // With a zoom setting of 0 the size is scaled by the view: a size of 2 at a ratio of 0.5 is
    // tested as 1. Otherwise it is tested unscaled.
    const double unit = _isInModelUnits ? 1 : render.GetMMFromModelRatio();
    if (_place.points.empty() ||
        !_place.limits.IsInsideVisibilityLimits(unit * _handleSize, _isInModelUnits != 0))
      return false;
    // The box reaches the distance to every side: a point at (10, 5) with a distance of 3 covers 7
    // to 13 and 2 to 8.
    const auto getBox = [distance = static_cast<float>(_place.distance)](const ZolMathPoint2Df& point) {
      return ZolBox{point.GetX() - distance, point.GetY() - distance, point.GetX() + distance,
                    point.GetY() + distance};
    };
    ZolBox box = getBox(ZolMathPoint2Df(_place.points.front()));
    for (const ZolMathPoint2D& point : _place.points) box.Add(getBox(ZolMathPoint2Df(point)));
    return render.GetViewpoint()->IsNearWindow(box);
  }

  void DestroyContent() override
  {
    _handles = nullptr;
    if (const ZolVar<ZolRep> element = std::exchange(_element, nullptr)) element->RemoveUser(this);
  }

  void OnRepReplaced(ZolRep* old, ZolRep* by) override
  {
    // The user registration moves along to the new representation. Without one, _element becomes
    // null and DestroyContent has nothing left to unregister.
    old->RemoveUser(this);
    _element = by;
    if (by) by->AddUser(this);
  }

  void OnRepTouched() override
  {
    // Make destroys this object through StopWaiting, so a reference of its own must keep it alive
    // until the method returns.
    const ZolVar<Rep> self = this;
    if (_handles) _handles->Make();
  }

  ZolUnseenHandles* _handles;  // null when they are not awaited any more
  ZolVar<ZolRep> _element;
  double _handleSize = 2;
  int _isInModelUnits = 0;
  Place _place;
  bool _isOutdated = true;
};

ZolUnseenHandles::ZolUnseenHandles(ZolManipulatorAgent* agent, std::function<Place()> find,
                                   std::function<void()> make)
    : _agent(agent), _find(std::move(find)), _make(std::move(make))
{}

ZolUnseenHandles::~ZolUnseenHandles() { StopWaiting(); }

bool ZolUnseenHandles::Await(ZolQelSettingsLocation location)
{
  ZolVisManager* const manager = ZolVisManager::GetVisManager();
  manager->ShowNewObjects();  // what has only just been made lies nowhere yet
  const ZolI2DGeoVisu_var visu = _agent->GetElement();
  ZolRep* const element = visu ? visu->GiveRep() : nullptr;
  // An element without a representation, or with one that has no father, cannot be awaited, and
  // the caller learns this from false.
  if (!element || !element->GetFatherCount()) return false;
  // Make compares this count with the current one to tell whether the application has been idle
  // since.
  _birthTime = ZolApplication::MainApplication()->GetIdleCount();
  _rep = new Rep(this, element, location);
  manager->GetInteractiveRep(_agent->GetEditor())->AddChild(_rep);
  return true;
}

bool ZolUnseenHandles::Follow()
{
  if (_rep) _rep->Follow();
  return AreAwaited();
}

void ZolUnseenHandles::Make()
{
  // For a vanished element or an editor that is not current the wait goes on; only a later step
  // ends it.
  if (!_rep || _agent->GetElement()->IsNull() || _agent->GetEditor() != ZolFrmEditor::GetCurrentEditor())
    return;
  // The wait ends first, so a draw or touch caused by _make cannot make the handles twice.
  StopWaiting();
  _make();
  // To the user they have been there since the selection: the click that has made it is over.
  if (ZolApplication::MainApplication()->GetIdleCount() == _birthTime) return;
  for (ZolCommand* const handle : _agent->GetManipulators())
    if (auto* const whole = dynamic_cast<ZolDrwHandleMultiSelect*>(handle)) whole->SetTrap();
}

void ZolUnseenHandles::StopWaiting()
{
  // The member is emptied before Destroy, so calling this again, as the destructor may, does
  // nothing.
  if (const ZolVar<Rep> rep = std::exchange(_rep, nullptr)) rep->Destroy();
}
