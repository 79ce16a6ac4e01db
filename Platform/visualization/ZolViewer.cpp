/*
 * Draws the main and the overlay viewpoint of a window into draw lists, and answers from these
 * lists what lies under the cursor and how far the drawing reaches. Picking and reframing
 * therefore bring the lists up to date first. A draw fetches the current interactive objects,
 * repeats while reps still change, and then tells the listeners; two flags keep drawing and
 * telling from starting again inside themselves. The current viewer and the animation mode are
 * shared by all viewers, the rest belongs to one.
 */
#include "ZolViewer.h"

#include <algorithm>
#include <cmath>

#include "Zol3DReps.h"
#include "ZolDlgContextualMenu.h"
#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolISO.h"
#include "ZolISheet.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolViewer, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolGraphicWindow, Implementation, ZolBaseUnknown, "ZolNull");

namespace {

ZolWeakPointer<ZolViewer> s_current;
int s_animationMode = 0;

// Exists only for its initialisation, which registers the reset of both statics when the program
// starts.
[[maybe_unused]] const int s_reset =
    ZolFoundation::AddReset(8, [] { s_current = nullptr, s_animationMode = 0; });

}  // namespace

ZolViewer::ZolViewer(ZolDialog* parent, const ZolString& name, int style, int width, int height,
                     ZolViewpoint* main)
    : ZolDialog(parent, name, style),
      _main(ZolTake(main)),
      _overlay(ZolTake(new Zol2DViewpoint(this, 1))),
      _viewport(ZolTake(GetMain2DViewpoint() ? new Zol2DViewport : new ZolViewport)),
      _mouse(std::make_unique<ZolViewerMouse>(*this)),
      _menu(new ZolDlgContextualMenu(this, "ContextualMenu"))
{
  // The viewpoint must know its viewer before SetGraphicSize, which already sends an update to the
  // listeners.
  _main->SetViewer(this);
  SetGraphicSize(static_cast<float>(width), static_cast<float>(height));
}

ZolViewer::~ZolViewer()
{
  // Listeners are told first, while the viewer is still whole. The viewpoints may be held
  // elsewhere and live on, so they must forget it afterwards.
  GetCallbackManager()->DispatchCallbacks(VIEWER_DESTROYED, this);
  _main->SetViewer(nullptr);
  _overlay->SetViewer(nullptr);
}

ZolViewer* ZolViewer::GetCurrentViewer() { return s_current; }

void ZolViewer::SetCurrentViewer(ZolViewer* viewer) { s_current = viewer; }

ZolFrmEditor* ZolViewer::FindEditor() const
{
  // The current editor belongs to the current viewer. Any other viewer falls back on the editor
  // noted at its last draw, and gets null if that is gone or was none.
  ZolFrmEditor* const current = s_current == this ? ZolFrmEditor::GetCurrentEditor() : nullptr;
  return current ? current : dynamic_cast<ZolFrmEditor*>(_editor.Get().GetObject());
}

// ---- drawing

void ZolViewer::Draw() { Draw(true); }

void ZolViewer::DrawRep(ZolRep* rep)
{
  ZOL_ENSURE_PTR(rep);
  rep->Changed();
  DrawIfNeeded();
}

void ZolViewer::DrawIfNeeded() { Draw(false); }

void ZolViewer::ShowInteractiveObjects()
{
  // Objects that are new get their reps first, so that the set and the interactive rep fetched
  // below can take them in.
  ZolVisManager::GetVisManager()->ShowNewObjects();
  ZolFrmEditor* const editor = GetEditor();
  _editor = editor;
  ZolISO* const set = editor ? editor->GetISO() : nullptr;
  if (set) set->FollowViews(), set->FollowSheet();
  ZolRep* const interactive =
      set ? set->GetRep() : ZolVisManager::GetVisManager()->GetInteractiveRep(nullptr);
  // Removing and adding the same rep would count as a change of the viewpoint at each draw.
  if (_interactive.GetObject() == interactive) return;
  if (_interactive) _main->RemoveRep(_interactive);
  _interactive = interactive;
  _main->AddRep(interactive, true);
}

void ZolViewer::Draw(bool all)
{
  // A rep or a task that asks for drawing while it runs gets nothing here; what it changes is seen
  // by the next pass.
  if (_drawing) return;
  ShowInteractiveObjects();
  // Unlike ||, this calls TakeChange even when `all` is set already, so a change of colours does
  // not linger and force another full draw.
  all |= _colors.TakeChange();
  const bool changed = all || _main->IsChanged() || _overlay->IsChanged();
  _drawing = true;
  // Some reps find out what they show while they are drawn.
  constexpr int MostPasses = 3;
  // The first pass runs in any case, the others only if something has changed during the one
  // before. Only the first can be a full one. The limit ends reps that change each time they are
  // drawn; what is left then waits for the next draw.
  for (int pass = 0; pass < MostPasses && (!pass || _main->IsChanged() || _overlay->IsChanged()); ++pass) {
    _main->Draw(*_viewport, _colors, PixelsPerMM, all && !pass);
    _overlay->Draw(*_viewport, _colors, PixelsPerMM, all && !pass);
    // The list is emptied before the tasks run, so a task may add another, which waits for the
    // next pass or the next draw.
    for (const auto& task : std::exchange(_afterDraw, {})) task();
  }
  // Must come before TellUpdate, or receivers could not draw in their turn.
  _drawing = false;
  if (changed) TellUpdate();
}

/** Once for all that the receivers draw in their turn. */
void ZolViewer::TellUpdate()
{
  // A receiver that draws comes back here and returns at once, so updates do not nest.
  if (std::exchange(_tellsUpdate, true)) return;
  GetCallbackManager()->DispatchCallbacks(VIEWER_UPDATE, this);
  _tellsUpdate = false;
}

// ---- measures

void ZolViewer::GetGraphicSize(float& width, float& height) const
{
  width = _width;
  height = _height;
}

void ZolViewer::SetGraphicSize(float width, float height)
{
  _width = width;
  _height = height;
  // Keeps the overlay's origin in the middle of the window: 800 by 600 gives 400, 300.
  _overlay->SetOrigin({width / 2.0, height / 2.0});
  TellUpdate();
}

void ZolViewer::GetBackgroundColor(float& r, float& g, float& b) const
{
  r = _background[0];
  g = _background[1];
  b = _background[2];
}

void ZolViewer::SetBackgroundColor(float r, float g, float b)
{
  _background[0] = r;
  _background[1] = g;
  _background[2] = b;
}

float ZolDisplayContext::GetThicknessInMM(int index) const
{
  return static_cast<float>(ZolGetMMThickness(index));
}

// One step is a tenth of a millimetre, so index 3 gives 0.3. The second argument has no effect.
double ZolGetMMThickness(int index, int) { return index * 0.1; }

int sZolVisForceDynamicMode(ZolViewer* viewer, int on)
{
  // 1 reports a missing viewer, 0 success.
  if (!viewer) return 1;
  viewer->SetDynamicMode(on);
  return 0;
}

// ---- picking

void ZolViewer::GetMousePosition(int& x, int& y) const
{
  // Rounds to the nearest pixel, halves away from zero: 10.5 becomes 11.
  x = static_cast<int>(std::lround(_mouse->GetPosition().GetX()));
  y = static_cast<int>(std::lround(_mouse->GetPosition().GetY()));
}

ZolMathPoint2D ZolViewer::GetModelPoint(const ZolMathPoint2Df& pixel, const Zol2DViewpoint& viewpoint) const
{
  // A pixel comes in single precision. If it is the mouse's own, the finer position kept by the
  // mouse is used instead.
  const ZolMathPoint2D exact =
      pixel == _mouse->GetPosition() ? _mouse->GetExactPosition() : ZolMathPoint2D(pixel);
  return viewpoint.GetModelFromPixel(exact.GetX(), exact.GetY(), _width, _height);
}

int ZolViewer::GetViewpointCoordinatesFromPixel(const ZolMathPoint2Df& pixel, ZolViewpoint* viewpoint,
                                                ZolMathPoint& p1, ZolMathPoint& p2) const
{
  if (const auto* const flat = dynamic_cast<Zol2DViewpoint*>(viewpoint)) {
    const ZolMathPoint2D point = GetModelPoint(pixel, *flat);
    // A flat viewpoint has no depth, so both points are the same, with z 0. With a camera they
    // span the line of sight through the pixel, p2 lying one sight direction beyond p1.
    p1 = p2 = {point.GetX(), point.GetY(), 0};
    return 1;
  }
  const auto* const camera = dynamic_cast<Zol3DViewpoint*>(viewpoint);
  // Also reached for null; p1 and p2 are then left as they were.
  if (!camera) return 0;
  ZolMathPointf place;
  camera->ComputeModelFromPixel(pixel.GetX(), pixel.GetY(), place, _width, _height);
  p1 = ZolMathPoint(place);
  p2 = p1 + ZolMathVector(camera->GetSightDirection());
  return 1;
}

namespace {

/** A record near the cursor. */
struct Hit {
  ZolViewpoint* viewpoint;
  // Borrowed from a layer of the viewpoint, so hits are to be used up before the next draw.
  const ZolDrawList* list;
  int record;
  ZolMathPoint2D place;   // the nearest to the cursor
  std::vector<int> rank;  // the first has the greatest
};

/** The pickable records about a pixel, topmost first. */
std::vector<Hit> FindHits(const ZolViewer& viewer, const ZolMathPoint2Df& pixel, double halfWidth,
                          double halfHeight)
{
  std::vector<Hit> hits;
  Zol2DViewpoint* const overlay = viewer.GetOverlayViewpoint();
  for (Zol2DViewpoint* const viewpoint : {overlay, viewer.GetMain2DViewpoint()}) {
    // A viewer with a camera has no flat main viewpoint; only its overlay is searched then.
    if (!viewpoint) continue;
    const ZolMathPoint2D cursor = viewer.GetModelPoint(pixel, *viewpoint);
    const double zoom = viewpoint->GetZoom();
    for (int i = 0; const ZolViewpoint::Layer& layer : viewpoint->GetLayers()) {
      const ZolDrawList& list = *layer.list;
      // The window is given in pixels and searched in model units: half a width of 4 at zoom 2
      // makes 2 units.
      for (const int number : list.Pick(cursor, halfWidth / zoom, halfHeight / zoom)) {
        const ZolDrawList::Record& record = list.records[number];
        if (!record.pickable) continue;
        const ZolMathPoint2D place = list.GetNearestPoint(record, cursor);
        // Nobody meets a line exactly.
        const double reach = list.IsArea(record) ? 0 : viewer.GetAccuratePickWindowSize() / zoom;
        // What lies under the cursor itself, then what is near. The topmost first: overlay, interactive objects, model;
        // each by priority, then by the order of drawing.
        std::vector<int> rank{cursor.DistanceTo(place) <= reach, viewpoint == overlay, layer.above,
                              record.attributes.GetPriority(), i};
        const std::vector<int> drawn = list.GetRank(number);
        rank.insert(rank.end(), drawn.begin(), drawn.end());
        hits.push_back({viewpoint, &list, number, place, std::move(rank)});
      }
      ++i;
    }
  }
  // Ranks are compared number by number, and the first difference decides. A model record under
  // the cursor, 1, 0, …, thus comes before an overlay record that is merely near, 0, 1, …. Where
  // one rank is the beginning of another, the longer comes first.
  std::ranges::sort(hits, std::greater(), &Hit::rank);
  return hits;
}

}  // namespace

std::vector<std::shared_ptr<ZolPickPath>> ZolViewer::Pick(const ZolMathPoint2Df& pixel, double halfWidth,
                                                          double halfHeight, std::size_t limit)
{
  DrawIfNeeded();
  std::vector<std::shared_ptr<ZolPickPath>> picked;
  for (const Hit& hit : FindHits(*this, pixel, halfWidth, halfHeight)) {
    // 0 means no limit. Only paths that were kept count, so decoration on top does not use up the
    // limit.
    if (limit && picked.size() >= limit) break;
    auto path = std::make_shared<ZolPickPath>(hit.viewpoint);
    for (ZolRep* rep : hit.list->GetReps(hit.list->records[hit.record])) path->GetRepPath().AddChildRep(rep);
    // Mere decoration lets the cursor through.
    if (!path->GetManipulator() && path->GetObjects().empty()) continue;
    path->SetIntersection({hit.place.GetX(), hit.place.GetY(), 0});
    picked.push_back(std::move(path));
  }
  return picked;
}

int ZolGraphicWindow::GetWidth() const
{
  float width = 0, height = 0;
  _viewer->GetGraphicSize(width, height);
  // Cuts off fractions: 799.6 gives 799.
  return static_cast<int>(width);
}

int ZolGraphicWindow::GetHeight() const
{
  float width = 0, height = 0;
  _viewer->GetGraphicSize(width, height);
  return static_cast<int>(height);
}

HRESULT ZolGraphicWindow::Pick(int, float x, float y, float dx, float dy, ZolList<ZolPickPath>& picked)
{
  // The distances are half sizes, so the window reaches dx to the left and to the right. Paths are
  // appended to what the list holds already.
  for (const auto& path : _viewer->Pick({x, y}, dx, dy)) picked.Append(*path);
  return S_OK;
}

// ---- camera

void ZolViewer::Reframe()
{
  // The boxes come from the records of the last draw, which must fit the present reps.
  DrawIfNeeded();
  Zol2DBoundingBox all;
  for (const ZolViewpoint::Layer& layer : _main->GetLayers())
    for (const ZolDrawList::Record& record : layer.list->records)
      if (record.IsDrawn()) all.Add(layer.list->GetBox(record));
  if (Zol2DViewpoint* const flat = GetMain2DViewpoint()) {
    flat->ReframeOn(all, _width, _height);
    return;
  }
  Zol3DBoundingSphere sphere;
  // A camera is fitted to spheres taken from the reps themselves, as the flat boxes above tell
  // nothing of depth.
  for (const ZolViewpoint::Layer& layer : _main->GetLayers()) sphere.Add(Get3DBoundingSphereOf(layer.rep));
  if (Zol3DViewpoint* const camera = GetMain3DViewpoint()) camera->Reframe(sphere);
}

void ZolViewer::ReframeOnCoordinates(float x1, float x2, float y1, float y2, int margin, int)
{
  Zol2DViewpoint* const flat = GetMain2DViewpoint();
  if (!flat) return;
  // The margin is a percentage of the window on each side.
  const float dx = std::abs(x2 - x1) * margin / 100, dy = std::abs(y2 - y1) * margin / 100;
  // The corners may come in any order. From 0 to 200 by 0 to 100 with margin 10, the frame becomes
  // -20 to 220 by -10 to 110.
  flat->ReframeOn(
      {std::min(x1, x2) - dx, std::max(x1, x2) + dx, std::min(y1, y2) - dy, std::max(y1, y2) + dy}, _width,
      _height);
}

void ZolViewer::SetAnimationMode(int on) { s_animationMode = on; }

int ZolViewer::GetAnimationMode() { return s_animationMode; }

void ZolViewer::AnimateViewpoint(const ZolViewpoint& target, int duration)
{
  // The camera takes its final place at once and only the duration is noted, so whatever converts
  // pixels next already works with the target.
  _main->SetCamera(target);
  _animations.push_back(duration);
}
