/*
 * Keeps the reps that a camera shows, draws them into one list per layer, and converts between
 * model and pixels for 2D and 3D cameras. Reps report changes through OnRepChanged and
 * OnRepReplaced, which only mark layers; camera setters mark them all through Changed. IsChanged
 * tells whether a draw is due, and Draw then rebuilds whole lists or, through DrawChanges, just
 * the parts below reps that changed.
 */
#include "ZolViewpoint.h"

#include <cmath>
#include <set>

#include "Zol3DReps.h"
#include "ZolRender.h"
#include "ZolViewer.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolViewport, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(Zol2DViewport, Implementation, ZolViewport, "ZolNull");
ZOL_REGISTER(ZolViewpoint, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(Zol2DViewpoint, Implementation, ZolViewpoint, "ZolNull");
ZOL_REGISTER(Zol3DViewpoint, Implementation, ZolViewpoint, "ZolNull");

ZolViewpoint::~ZolViewpoint()
{
  // Reps can outlive the viewpoint and must not go on reporting to it.
  for (const Layer& layer : _layers) layer.rep->RemoveUser(this);
  ZolVisManager::GetVisManager()->ForgetDeadViewpoints();
}

// A rep that is already shown keeps its layer and its plane, even if `above` differs now. A new
// layer starts as changed, so the next Draw fills its empty list.
void ZolViewpoint::AddRep(ZolRep* rep, bool above)
{
  ZOL_ENSURE_PTR(rep);
  for (const Layer& layer : _layers)
    if (layer.rep.GetObject() == rep) return;
  rep->AddUser(this);
  _layers.push_back({rep, above, true, std::make_unique<ZolDrawList>()});
}

void ZolViewpoint::RemoveRep(ZolRep* rep) { OnRepReplaced(rep, nullptr); }

void ZolViewpoint::OnRepReplaced(ZolRep* old, ZolRep* by)
{
  for (auto layer = _layers.begin(); layer != _layers.end(); ++layer) {
    if (layer->rep.GetObject() != old) continue;
    // The layer may own the last reference to the old rep, which is still needed for RemoveUser.
    const ZolVar<ZolRep> hold = layer->rep;
    old->RemoveUser(this);
    if (by) {
      by->AddUser(this);
      // The new rep takes over the place and plane of the old one; only the drawing is redone.
      layer->rep = by;
      layer->changed = true;
    } else {
      _layers.erase(layer);
      // The erased layer can no longer say that it has changed, so this flag does.
      _removed = true;
    }
    // The iterator is invalid after the erase, so the loop must not go on.
    return;
  }
}

void ZolViewpoint::OnRepChanged(ZolRep* rep, ZolRep* changed)
{
  for (Layer& layer : _layers) {
    // A layer that will be drawn as a whole needs no single changes.
    if (layer.rep.GetObject() != rep || layer.changed) continue;
    // A rep that reports repeatedly counts once. With 80 visits in the list the limit is 80 / 8 +
    // 8 = 18, so the 19th different rep makes the whole layer changed.
    layer.changes.emplace(changed, changed);
    // When much has changed, drawing everything is less work.
    if (changed == rep || layer.changes.size() > layer.list->visits.size() / 8 + 8) layer.changed = true;
  }
}

void ZolViewpoint::Changed()
{
  for (Layer& layer : _layers) layer.changed = true;
  // Makes IsChanged true even when there are no layers.
  _removed = true;
}

void ZolViewpoint::EndModify(int redraw)
{
  Changed();
  if (redraw && _viewer) _viewer->Draw();
}

// Draws nothing itself and ignores both numbers; the marks take effect at the next Draw.
void ZolViewpoint::Refresh(int, int) { Changed(); }

bool ZolViewpoint::IsChanged() const
{
  return _removed || std::any_of(_layers.begin(), _layers.end(),
                                 [](const Layer& layer) { return layer.changed || !layer.changes.empty(); });
}

/** Draws only what has changed since the last draw. */
template <class Draw>
static void DrawChanges(ZolDrawList& list, const std::unordered_map<const ZolRep*, ZolVar<ZolRep>>& changes,
                        Draw draw)
{
  // Walks from a visit up through its fathers. It is true if the visit or one above it belongs to
  // a changed rep, whose own drawing will then include everything below.
  const auto isDrawnAnew = [&](int visit) {
    while (visit >= 0 && !changes.contains(list.visits[visit].rep)) visit = list.visits[visit].father;
    return visit >= 0;
  };
  ZolDrawList drawn;
  for (const auto& [changed, rep] : changes) {
    // Where it was, and where it is now.
    std::set<int> fathers;
    // If a group and its child have both changed, the child's visit below the group is skipped
    // here, as the group draws it. Otherwise it would appear twice.
    for (const int visit : list.FindVisits(changed)) {
      const int father = list.visits[visit].father;
      if (isDrawnAnew(father)) continue;
      list.Remove(visit);
      fathers.insert(father);
    }
    // Fathers are counted from 1. The set merges old and present places, so a rep that stayed
    // where it was is drawn there once.
    for (int i = 1; i <= rep->GetFatherCount(); ++i)
      for (const int father : list.FindVisits(rep->GetFather(i)))
        if (!isDrawnAnew(father)) fathers.insert(father);
    for (const int father : fathers) {
      std::vector<ZolRep*> way = list.GetWay(father);
      way.push_back(rep);
      drawn.Clear();
      draw(drawn, way);  // also when it has gone: a father may show something else in its place
      // The drawing also visits the reps on the way. For root, group, rep the way has 3 entries,
      // so the rep is visit 2, and only that part joins the list. Fewer visits mean that the rep
      // was not reached.
      if (drawn.visits.size() >= way.size()) list.Add(drawn, static_cast<int>(way.size()) - 1, father);
    }
  }
}

void ZolViewpoint::Draw(const ZolViewport& viewport, const ZolColorMap& colors, double pixelsPerMM, bool all)
{
  // Cleared before drawing, so that a layer removed meanwhile sets it again for the next draw.
  _removed = false;
  for (std::size_t i = 0; i < _layers.size(); ++i) {
    // Taken out first: a rep that reports a change while drawing would otherwise alter the map
    // during the loop over it.
    const auto changes = std::exchange(_layers[i].changes, {});
    const bool isWhole = all || _layers[i].changed || (!changes.empty() && _layers[i].list->IsWorn());
    if (!isWhole && changes.empty()) continue;
    // While reps draw themselves they may change, and so may the layers.
    const ZolVar<ZolRep> rep = _layers[i].rep;
    ZolDrawList list = std::move(*_layers[i].list);
    const auto draw = [&](ZolDrawList& into, const std::vector<ZolRep*>& way) {
      // A viewpoint without a scale draws nothing, and its list stays empty.
      if (GetPixelsPerUnit() > 0)
        ZolRender(into, this, &viewport, colors, GetPixelsPerUnit(), pixelsPerMM, way).DrawRep(rep, 0);
    };
    if (isWhole) {
      list.Clear();
      draw(list, {});
    } else {
      DrawChanges(list, changes, draw);
    }
    // The list belongs to the rep that was drawn, so it is not given to another one that has taken
    // this place.
    if (i >= _layers.size() || _layers[i].rep.GetObject() != rep.GetObject()) continue;
    *_layers[i].list = std::move(list);
    _layers[i].changed = false;
  }
}

void Zol2DViewpoint::SetOrigin(const ZolMathPoint2D& origin)
{
  _origin = origin;
  Changed();
}

void Zol2DViewpoint::SetZoom(double zoom)
{
  // Conversion from pixels divides by the zoom, and a scale of 0 means that nothing is drawn.
  ZOL_ENSURE_TRUE(zoom > 0);
  _zoom = zoom;
  Changed();
}

// Pixel y runs down and model y up, hence the minus. In an 800 x 600 window with zoom 4 and origin
// (0, 0), the point (10, 5) falls on pixel (440, 280).
void Zol2DViewpoint::ComputePixelFromModel(const ZolMathPoint2Df& model, float& px, float& py, float width,
                                           float height, float, ZolGraphicWindow*) const
{
  px = static_cast<float>(width / 2.0 + (model.GetX() - _origin.GetX()) * _zoom);
  py = static_cast<float>(height / 2.0 - (model.GetY() - _origin.GetY()) * _zoom);
}

void Zol2DViewpoint::ComputeModelFromPixel(float px, float py, ZolMathPoint2Df& model, float width,
                                           float height, float, ZolGraphicWindow*) const
{
  model = ZolMathPoint2Df(GetModelFromPixel(px, py, width, height));
}

ZolMathPoint2D Zol2DViewpoint::GetModelFromPixel(double px, double py, double width, double height) const
{
  return {_origin.GetX() + (px - width / 2) / _zoom, _origin.GetY() + (height / 2 - py) / _zoom};
}

void Zol2DViewpoint::ReframeOn(const Zol2DBoundingBox& box, float width, float height, float,
                               ZolGraphicWindow*)
{
  if (box.IsEmpty() || box.IsInfinite()) return;
  SetOrigin({(double(box.GetXMin()) + box.GetXMax()) / 2, (double(box.GetYMin()) + box.GetYMax()) / 2});
  const double dx = double(box.GetXMax()) - box.GetXMin(), dy = double(box.GetYMax()) - box.GetYMin();
  // The tighter side decides, so the whole box fits: 200 x 50 in 800 x 600 gives min(4, 12) = 4. A
  // side without extent has no say, and a single point is only centred.
  if (dx > 0 || dy > 0) SetZoom(std::min(dx > 0 ? width / dx : HUGE_VAL, dy > 0 ? height / dy : HUGE_VAL));
}

bool Zol2DViewpoint::IsNearWindow(const ZolBox& box) const
{
  if (!GetViewer()) return false;
  float width = 0, height = 0;
  GetViewer()->GetGraphicSize(width, height);
  const auto x = static_cast<float>(_origin.GetX()), y = static_cast<float>(_origin.GetY());
  // Whole window sizes, not halves: at 800 pixels and zoom 4 the window shows 100 units either
  // side of the origin, and 200 are tested. Without a viewer there is no size, and the answer is
  // false.
  const auto dx = static_cast<float>(width / _zoom), dy = static_cast<float>(height / _zoom);
  return box.Meets({x - dx, y - dy, x + dx, y + dy});
}

void Zol2DViewpoint::SetCamera(const ZolViewpoint& target)
{
  // A camera of another kind is ignored.
  if (const auto* const other = dynamic_cast<const Zol2DViewpoint*>(&target)) {
    SetOrigin(other->_origin);
    SetZoom(other->_zoom);
  }
}

void Zol3DViewpoint::SetOrigin(const ZolMathPointf& origin)
{
  _origin = origin;
  Changed();
}

// With the initial sight (0, 0, -1) and up (0, 1, 0) this is (1, 0, 0).
ZolMathVector Zol3DViewpoint::GetRightDirection() const { return ZolMathVector(_sight) ^ ZolMathVector(_up); }

Zol4x4Matrix Zol3DViewpoint::GetMatrix() const
{
  return {ZolMathVectorf(GetRightDirection()), _up, ZolMathVectorf(-ZolMathVector(_sight)),
          ZolMathVectorf(ZolMathPoint(_origin) - ZolMathPoint())};
}

// Multiplies the camera's frame by the move and reads the camera back from its axes. The z axis
// points against the sight, hence the minus. The zoom stays as it is, and SetOrigin marks the
// layers for the new directions too.
Zol3DViewpoint& Zol3DViewpoint::operator*=(const Zol4x4Matrix& move)
{
  const Zol4x4Matrix moved = GetMatrix() * move;
  const ZolMathDirection back{ZolMathVector(moved.GetZAxis())}, up{ZolMathVector(moved.GetYAxis())};
  _sight = ZolMathVectorf(-back);
  _up = ZolMathVectorf(up);
  SetOrigin(ZolMathPointf(ZolMathPoint() + ZolMathVector(moved.GetTranslation())));
  return *this;
}

// Depth along the sight is lost: with the initial camera and an 800 x 600 window, (10, 5, 0) and
// (10, 5, -7) both fall on pixel (440, 280). ComputeModelFromPixel returns the first.
void Zol3DViewpoint::ComputePixelFromModel(const ZolMathPointf& model, float& px, float& py, float width,
                                           float height, float, ZolGraphicWindow*) const
{
  const ZolMathVector seen = ZolMathPoint(model) - ZolMathPoint(_origin);
  px = static_cast<float>(width / 2.0 + seen * GetRightDirection() * _zoom);
  py = static_cast<float>(height / 2.0 - seen * ZolMathVector(_up) * _zoom);
}

void Zol3DViewpoint::ComputeModelFromPixel(float px, float py, ZolMathPointf& model, float width,
                                           float height, float, ZolGraphicWindow*) const
{
  model = ZolMathPointf(ZolMathPoint(_origin) + GetRightDirection() * ((px - width / 2.0) / _zoom) +
                        ZolMathVector(_up) * ((height / 2.0 - py) / _zoom));
}

void Zol3DViewpoint::Reframe(const Zol3DBoundingSphere& sphere)
{
  if (sphere.IsEmpty()) return;
  float width = 0, height = 0;
  if (GetViewer()) GetViewer()->GetGraphicSize(width, height);
  // The diameter must fit the shorter side: radius 50 in 800 x 600 gives 600 / 100 = 6. Without a
  // radius or a window size the zoom stays, and the sphere is only centred.
  if (sphere.GetRadius() > 0 && width > 0 && height > 0)
    _zoom = std::min(width, height) / (2.0 * sphere.GetRadius());
  SetOrigin(sphere.GetCenter());
}

void Zol3DViewpoint::SetCamera(const ZolViewpoint& target)
{
  const auto* const other = dynamic_cast<const Zol3DViewpoint*>(&target);
  if (!other) return;
  _sight = other->_sight;
  _up = other->_up;
  _zoom = other->_zoom;
  _projectionType = other->_projectionType;
  // Comes last and marks the layers for all the fields copied above.
  SetOrigin(other->_origin);
}
