/*
 * Plays the user on the current viewer: pointer, button, key and menu actions become calls on that
 * viewer's mouse object and on the engine, and what is shown is read back from the draw lists.
 * Sheet points are first turned into pixels through the main 2D viewpoint, so calls that take them
 * need a 2D viewer. Between calls, file-wide variables remember the viewer that was pressed, the
 * one last entered and the journal's place after the last move; they decide where the next event
 * goes and whether a press must move first.
 */
#include "ZolViewerDriver.h"

#include <algorithm>
#include <unordered_set>

#include "Zol2DViewer.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolSO.h"
#include "ZolUserTurn.h"
#include "ZolViewerMouse.h"
#include "ZolVisuHandle.h"

namespace {

// Owns the viewer from Open, which hands out a bare pointer; the reference lasts until the next
// Open or the reset.
ZolVar<Zol2DViewer> s_opened;
// Weak, because a viewer may be destroyed between two events; GetViewerOfMouse and MoveToPixel
// test for null.
ZolWeakPointer<ZolViewer> s_pressed, s_entered;
int s_movedAt = 0;  // where the journal was when the mouse had moved

[[maybe_unused]] const int s_reset = ZolFoundation::AddReset(8, [] { s_opened = nullptr; });

}  // namespace

// Throws instead of returning null, so callers can use the reference unchecked. Advance asks for
// the current viewer itself, as time may pass without one.
ZolViewer& ZolViewerDriver::GetViewer()
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  if (!viewer) throw std::logic_error("no viewer is current: open one, or a drawing");
  return *viewer;
}

/** Whatever becomes current while a button is held, the mouse stays in the viewer where it was pressed. */
ZolViewer& ZolViewerDriver::GetViewerOfMouse()
{
  // Once the button is up or that viewer is gone, the current viewer counts again.
  ZolViewer* const pressed = s_pressed;
  return pressed && pressed->GetMouse().IsPressed() ? *pressed : GetViewer();
}

Zol2DViewer* ZolViewerDriver::Open(int width, int height)
{
  // The assignment drops the reference to the viewer opened before, so a pointer from an earlier
  // Open may dangle afterwards.
  s_opened = ZolTake(new Zol2DViewer(nullptr, "Viewer", 0, width, height));
  ZolViewer::SetCurrentViewer(s_opened);
  return s_opened;
}

void ZolViewerDriver::SetZoom(double pixelsPerUnit)
{
  // Without a main 2D viewpoint nothing happens, whereas ToPixel throws in that case.
  if (Zol2DViewpoint* const viewpoint = GetViewer().GetMain2DViewpoint()) viewpoint->SetZoom(pixelsPerUnit);
}

void ZolViewerDriver::SetModifiers(unsigned mask)
{
  GetViewer().GetMouse().SetModifiers(mask);
  // The mouse puts the mask into its own events; this key event, with code 0 and no character,
  // carries the same mask for whoever asks the inner viewer.
  GetViewer().GetVizViewer()->SetKeybdEvent(ZolTake(new ZolKeybdEvent(0, 0, {}, mask)));
}

// ---- the user acts

ZolMathPoint2D ZolViewerDriver::ToPixel(const ZolMathPoint2D& point)
{
  const Zol2DViewpoint* const viewpoint = GetViewerOfMouse().GetMain2DViewpoint();
  if (!viewpoint) throw std::logic_error("only a 2D viewer has sheet coordinates");
  float width = 0, height = 0;
  GetViewerOfMouse().GetGraphicSize(width, height);
  // The origin lies in the middle of the window, and y is flipped because pixels count downwards.
  // With 800 x 600 pixels, origin (0, 0) and zoom 4, the point (10, 20) becomes (440, 220).
  return {width / 2.0 + (point.GetX() - viewpoint->GetOrigin().GetX()) * viewpoint->GetZoom(),
          height / 2.0 - (point.GetY() - viewpoint->GetOrigin().GetY()) * viewpoint->GetZoom()};
}

void ZolViewerDriver::MoveToPixel(const ZolMathPoint2D& pixel)
{
  CloseMenu();
  ZolViewer& viewer = GetViewerOfMouse();
  // The viewer left behind hears of it first, in a turn of its own, so its preselection has ended
  // before the new viewer begins one.
  if (ZolViewer* const left = std::exchange(s_entered, &viewer); left && left != &viewer) {
    const ZolUserTurn turn(ZolEngine::Moves);
    left->GetMouse().Leave();
  }
  {
    const ZolUserTurn turn(ZolEngine::Moves);
    viewer.GetMouse().Move(pixel);
  }
  // Read after the move's turn has closed, so that what the move itself wrote to the journal does
  // not make the next Press move again.
  s_movedAt = ZolUndoSteps::GetPlace();
}

void ZolViewerDriver::MoveTo(const ZolMathPoint2D& point) { MoveToPixel(ToPixel(point)); }

void ZolViewerDriver::MoveTo(const ZolMathPoint2Df& pixel) { MoveToPixel(ZolMathPoint2D(pixel)); }

void ZolViewerDriver::Press()
{
  CloseMenu();
  // Something may have come, gone or begun under the resting cursor.
  if (s_movedAt != ZolUndoSteps::GetPlace()) MoveToPixel(GetViewer().GetMouse().GetExactPosition());
  // Begins only here, because closing the menu and moving open turns of their own.
  const ZolUserTurn turn;
  // Set before the press is told: if the press makes another viewer current, later moves and the
  // release still come here.
  s_pressed = &GetViewer();
  s_pressed->GetMouse().Press();
}

// Neither moves nor looks at the journal, so the second press lands on the element of the first
// even if that one has changed the model.
void ZolViewerDriver::PressAgain()
{
  const ZolUserTurn turn;
  s_pressed = &GetViewer();
  s_pressed->GetMouse().Press(true);
}

void ZolViewerDriver::Release()
{
  ZolViewerMouse& mouse = GetViewerOfMouse().GetMouse();
  // The kind of turn must be chosen before Release, which clears the dragging state.
  const ZolUserTurn turn(mouse.IsDragging() ? ZolEngine::EndsDrag : ZolEngine::EndsClick);
  mouse.Release();
}

ZolDlgContextualMenu* ZolViewerDriver::OpenMenu()
{
  const ZolUserTurn turn;
  GetViewer().GetMouse().OpenMenu();
  return Menu();
}

void ZolViewerDriver::CloseMenu()
{
  // Returns before a turn is begun, so that calling this ahead of other events adds no empty
  // turns.
  if (!GetViewer().GetMouse().IsMenuOpen()) return;
  const ZolUserTurn turn;
  GetViewer().GetMouse().CloseMenu();
}

void ZolViewerDriver::Drag(const ZolMathPoint2D& from, const ZolMathPoint2D& to, int steps)
{
  MoveTo(from);
  Press();
  steps = std::max(steps, 3);
  // The last step goes to the end point itself, free of rounding. From (0, 0) to (30, 0) with one
  // step asked for, three are made: to x = 10, 20 and 30.
  for (int i = 1; i < steps; ++i) MoveTo(from + (to - from) * (double(i) / steps));
  MoveTo(to);
  Release();
}

std::optional<ZolMathPoint2D> ZolViewerDriver::ReachHandle(const ZolString& name)
{
  GetViewer().DrawIfNeeded();
  const auto& handles = ZolVisuHandle::GetAll();
  // Backwards, so that the newest of several handles with one name is tried first.
  for (auto handle = handles.rbegin(); handle != handles.rend(); ++handle) {
    if ((*handle)->GetName() != name || (*handle)->IsDestructionRequested()) continue;
    // These records are chosen by name alone and may belong to a namesake; comparing the
    // manipulators below tells them apart.
    for (const ZolDrawRecord& record : RecordsOfHandle(name)) {
      // The middle, then the corners: the first place that no other handle covers.
      std::vector<ZolMathPoint2D> places = record.GetPoints();
      ZolMathPoint2D middle;
      // The mean of the points: corners (0, 0), (4, 0), (4, 2) and (0, 2) give (2, 1).
      for (const ZolMathPoint2D& point : places) middle = middle + point / double(places.size());
      places.insert(places.begin(), middle);
      for (const ZolMathPoint2D& place : places) {
        const int size = GetViewer().GetPickWindowSize();
        // Uses the same pick square as the mouse and asks for one result, so a place counts only
        // if this handle is topmost there.
        const auto picked = GetViewer().Pick(ZolMathPoint2Df(ToPixel(place)), size, size, 1);
        if (!picked.empty() && picked.front()->GetManipulator() == (*handle)->GetManipulator()) return place;
      }
    }
  }
  return std::nullopt;
}

bool ZolViewerDriver::DragHandle(const ZolString& name, const ZolMathVector2D& by, int steps)
{
  const auto place = ReachHandle(name);
  // Starts where the handle was reached, which may be a corner; the offset is added to that place
  // and not to the handle's own position.
  if (place) Drag(*place, *place + by, steps);
  return place.has_value();
}

namespace {

/** While it lives, a path lies under the cursor wherever that is. */
class GivenPick {
public:
  // While a pick is given, the mouse takes its target as it is and skips the search among several
  // elements. With a null path the pick carries the intersection alone.
  GivenPick(ZolViewerMouse& mouse, ZolViewpoint* viewpoint, const ZolPathElement* path,
            const ZolMathPoint& at)
      : _mouse(mouse)
  {
    const auto pick = std::make_shared<ZolPickPath>(viewpoint);
    pick->SetIntersection(at);
    if (path) pick->SetGivenPath(*path);
    _mouse.SetGivenPick(pick);
  }
  // In the destructor, so that the pick is also withdrawn when an event throws.
  ~GivenPick() { _mouse.SetGivenPick(nullptr); }

private:
  ZolViewerMouse& _mouse;
};

}  // namespace

void ZolViewerDriver::ClickOn(const ZolPathElement* path, const ZolMathPoint& at)
{
  const GivenPick pick(GetViewer().GetMouse(), GetViewer().GetMainViewpoint(), path, at);
  // Clicks where the mouse already stands, since the given pick and not the place decides what is
  // hit. The pick lasts through move, press and release.
  Click(GetViewer().GetMouse().GetPosition());
}

void ZolViewerDriver::HoverOn(const ZolPathElement* path, const ZolMathPoint& at)
{
  const GivenPick pick(GetViewer().GetMouse(), GetViewer().GetMainViewpoint(), path, at);
  MoveTo(GetViewer().GetMouse().GetPosition());
}

void ZolViewerDriver::Key(unsigned code, int modifierState, const ZolUnicodeString& character)
{
  const auto event = ZolTake(new ZolKeybdEvent(code, static_cast<unsigned>(modifierState), character,
                                               GetViewer().GetMouse().GetModifiers()));
  // Set before the engine handles the key, so that a receiver asking the inner viewer finds this
  // event and not the previous one.
  GetViewer().GetVizViewer()->SetKeybdEvent(event);
  ZolEngine::KeyEvent(event, &GetViewer());
}

void ZolViewerDriver::Advance(double seconds)
{
  if (ZolViewer* const viewer = ZolViewer::GetCurrentViewer()) {
    // This turn ends before the timers run, so what the animations cause is finished by then.
    // Without a viewer only the timers advance.
    const ZolUserTurn turn;
    viewer->GetVizViewer()->Advance(seconds);
  }
  ZolEngine::Advance(seconds);
}

// ---- what is seen

namespace {

/** The objects that a viewpoint shows highlighted or preselected. */
class Highlights {
public:
  explicit Highlights(const ZolViewpoint* viewpoint)
  {
    // Preselected comes second and overwrites: an object in both kinds of set is reported as
    // preselected.
    for (const auto kind : {ZolVisManager::Highlighted, ZolVisManager::Preselected})
      for (ZolSO* set : ZolVisManager::GetVisManager()->GetSets(kind, viewpoint)) Add(set, kind);
  }

  /** Everything below a highlighted object is highlighted too. */
  ZolVisManager::Highlight Find(const std::vector<ZolRep*>& reps) const
  {
    if (_kinds.empty()) return ZolVisManager::Plain;
    // From the innermost rep outwards, so the nearest mark wins: a preselected part of a
    // highlighted whole is found as preselected.
    for (auto rep = reps.rbegin(); rep != reps.rend(); ++rep)
      if (const auto known = _kinds.find((*rep)->GetIdentificator().GetObject()); known != _kinds.end())
        return known->second;
    return ZolVisManager::Plain;
  }

private:
  void Add(ZolSO* set, ZolVisManager::Highlight kind)
  {
    for (int i = 0; i < set->GetSize(); ++i) {
      // A set may hold paths or plain objects; of a path, its leaf counts. The key is the
      // implementation pointer, the form in which RecordsOf compares objects too.
      const auto* const path = ZolSysDynamicCast<ZolPathElement>((*set)[i]);
      if (ZolBaseUnknown* const leaf = path ? path->GetLeafElement() : (*set)[i])
        _kinds[leaf->GetImpl()] = kind;
    }
  }

  std::unordered_map<const ZolBaseUnknown*, ZolVisManager::Highlight> _kinds;
};

/** Where center lines cross, they show the place of a point as well. */
bool IsUnderCenterLines(const ZolDrawList& list, const ZolDrawList::Record& record)
{
  constexpr int Cross = 1, Chain = 4;
  constexpr double Near = 0.01;
  if (record.kind != ZolRecordKind::Symbol || record.symbol != Cross) return false;
  // Takes two visible chain lines within 0.01 of the symbol's position; with a single one the
  // cross stays visible.
  return std::ranges::count_if(list.Pick(record.position, Near, Near), [&list](int number) {
           const ZolDrawList::Record& line = list.records[number];
           return line.visible && line.kind == ZolRecordKind::Line && line.attributes.GetLineType() == Chain;
         }) > 1;
}

ZolDrawRecord Describe(const ZolDrawList& list, const ZolDrawList::Record& record)
{
  ZolDrawRecord result{};
  result.kind = record.kind;
  result.contours = list.GetContours(record);
  result.closed = record.closed;
  result.fillMode = record.fillMode;
  result.attributes = record.attributes;
  result.rgba = record.rgba;
  result.position = record.position;
  result.size = record.size;
  for (int i = 0; i < record.textLength; ++i) result.text += ZolUnicodeChar(list.texts[record.text + i]);
  result.textStyle = record.textStyle;
  result.symbol = record.symbol;
  result.image = record.image;
  // Follows the links outwards until a negative index: if clip 5 has outer 2 and clip 2 has outer
  // -1, polygons 5 and 2 result, in that order.
  for (int clip = record.clip; clip >= 0; clip = list.clips[clip].outer)
    result.clips.push_back(list.clips[clip].polygon);
  result.pickable = record.pickable;
  result.visible = record.visible && !IsUnderCenterLines(list, record);
  const std::vector<ZolRep*> reps = list.GetReps(record);
  result.rep = reps.back();
  // Later reps overwrite earlier ones, so the object and the handle nearest to the record remain.
  for (const ZolRep* rep : reps) {
    if (ZolBaseUnknown* const object = rep->GetIdentificator().GetObject()) result.object = object;
    const ZolManipulator* const manipulator = rep->GetManipulator();
    if (manipulator && dynamic_cast<ZolVisuHandle*>(manipulator->GetFather()))
      result.handle = manipulator->GetFather()->GetName();
  }
  return result;
}

}  // namespace

std::vector<ZolDrawRecord> ZolViewerDriver::Records()
{
  ZolViewer& viewer = GetViewer();
  viewer.DrawIfNeeded();
  std::vector<ZolDrawRecord> records;
  for (const bool overlay : {false, true}) {
    const ZolViewpoint* const viewpoint = overlay ? viewer.GetOverlayViewpoint() : viewer.GetMainViewpoint();
    const Highlights highlights(viewpoint);
    // Two passes per viewpoint: first the layers that are not above, then those that are.
    for (const bool above : {false, true}) {
      const std::size_t first = records.size();
      for (const ZolViewpoint::Layer& layer : viewpoint->GetLayers())
        for (const int number : layer.list->GetDrawingOrder()) {
          // The flag belongs to the whole layer, so this skips the layer at its first record.
          if (layer.above != above) break;
          const ZolDrawList::Record& record = layer.list->records[number];
          records.push_back(Describe(*layer.list, record));
          records.back().overlay = overlay;
          records.back().highlight = highlights.Find(layer.list->GetReps(record));
        }
      // Sorts just this pass, so priority never lifts a record over a later pass. Priorities 2, 1,
      // 2 become 1, 2, 2, with the two equal ones in their old order.
      std::stable_sort(records.begin() + first, records.end(),
                       [](const ZolDrawRecord& a, const ZolDrawRecord& b) {
                         return a.attributes.GetPriority() < b.attributes.GetPriority();
                       });
    }
  }
  return records;
}

std::vector<ZolDrawRecord> ZolViewerDriver::RecordsOf(ZolBaseUnknown* object)
{
  std::vector<ZolDrawRecord> records = Records();
  // A null object yields an empty list; without the extra test it would match the records that
  // show no object.
  std::erase_if(records, [impl = object ? object->GetImpl() : nullptr](const ZolDrawRecord& record) {
    return !impl || record.object != impl;
  });
  return records;
}

std::vector<ZolDrawRecord> ZolViewerDriver::RecordsOfHandle(const ZolString& name)
{
  std::vector<ZolDrawRecord> records = Records();
  std::erase_if(records, [&name](const ZolDrawRecord& record) { return record.handle != name; });
  return records;
}

unsigned ZolViewerDriver::Cursor()
{
  const unsigned own = GetViewer().GetCursor();
  // A cursor of 0 means that the viewer has none of its own, and the engine's is used.
  return own ? own : ZolEngine::GetCursor();
}

ZolUnicodeString ZolViewerDriver::ShortHelp()
{
  auto* const flat = dynamic_cast<Zol2DViewer*>(&GetViewer());
  return flat ? flat->GetShortHelp()->GetText() : ZolUnicodeString();
}

ZolDlgContextualMenu* ZolViewerDriver::Menu() { return GetViewer().GetContextualMenu(); }

std::vector<ZolHandleState> ZolViewerDriver::Handles()
{
  GetViewer().DrawIfNeeded();
  std::vector<ZolHandleState> states;
  for (ZolVisuHandle* handle : ZolVisuHandle::GetAll()) {
    // A handle may still be listed after its destruction was requested; it no longer counts.
    if (handle->IsDestructionRequested()) continue;
    // Other kinds of handle get a default axis, which says nothing about where they are.
    const auto* const flat = dynamic_cast<Zol2DVisuHandle*>(handle);
    states.push_back(
        {handle->GetName(), flat ? flat->GetPosition() : ZolMathAxis2D(), handle->GetRep()->IsVisible()});
  }
  return states;
}

std::vector<std::string> ZolViewerDriver::HandleNotifications() { return ZolViewerMouse::GetNotifications(); }

std::vector<ZolVar<ZolPathElement>> ZolViewerDriver::PickedPaths(const ZolMathPoint2D& point)
{
  std::vector<ZolVar<ZolPathElement>> paths;
  const ZolVar<ZolSO> all = GetViewer().FindAllPaths(ZolMathPoint2Df(ToPixel(point)));
  for (int i = 0; i < all->GetSize(); ++i) paths.push_back((*all)[i]);
  return paths;
}
