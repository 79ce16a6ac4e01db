/*
 * Reads and writes the positions of annotations, dittos, view make-ups and views through one pair
 * of functions, and builds arranging and restoring on them. Elements are collected with their
 * place and anchor. An operation ranks the movable ones by these places, turns the text anchors,
 * works out the targets and only then writes them, so no target is computed from a half-arranged
 * sheet. The way moved so far is kept per axis between operations, and restoring clears it.
 */
#include "ZolDrwEltPositioningEngine.h"

#include <algorithm>

#include "MorvaneDrawingView.h"
#include "ZolCoordinateArrangement.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolI2DDitto.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwProperties.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIView.h"

typedef ZolCoordinateArrangement Arrangement;

// ---- positions

/** False for what has none. */
static bool GetPosition(const ZolBaseUnknown_var& element, ZolMathPoint2D& position)
{
  double x = 0, y = 0, t[6];
  if (const ZolIDrwAnnotation_var annotation = element) {
    if (FAILED(annotation->GetPosition(x, y))) return false;
  } else if (const ZolI2DDitto_var ditto = element) {
    if (FAILED(ditto->GetTransformation(t))) return false;
    x = t[4], y = t[5];
  } else if (const ZolIDftViewMakeUp_var makeUp = element) {
    if (FAILED(makeUp->GetOrigin(x, y))) return false;
  } else if (const ZolIDftViewPositioning_var view = element) {
    view->GetPosition().Get(x, y);
  } else {
    return false;
  }
  position = {x, y};
  return true;
}

static void SetPosition(const ZolI2DDitto_var& ditto, double x, double y)
{
  // The whole transformation is read first because only its translation, t[4] and t[5], is
  // replaced; the other four values go back as they were.
  double t[6];
  if (FAILED(ditto->GetTransformation(t))) return;
  t[4] = x, t[5] = y;
  if (SUCCEEDED(ditto->SetTransformation(t))) ZolQozVisuEventsToolbox::DispatchModify(ditto);
}

static void SetPosition(const ZolIDftViewMakeUp_var& makeUp, double x, double y)
{
  // The position is written to the drawing view behind the make-up, while GetPosition reads it
  // from the make-up's origin.
  MorvaneDrawingView* found = nullptr;
  makeUp->GetDrawingView(&found);
  if (const auto view = ZolTake(found)) {
    ZolDftGenerativeModelToolbox::SetDrwAlgoPosOnMakeUp(makeUp, 1);
    view->SetX(x);
    view->SetY(y);
  }
  ZolQozVisuEventsToolbox::DispatchModifyPositionMatrix(makeUp, 3);
}

static void SetPosition(const ZolBaseUnknown_var& element, const ZolMathPoint2D& position)
{
  const double x = position.GetX(), y = position.GetY();
  if (const ZolIDrwAnnotation_var annotation = element) {
    annotation->SetPosition(x, y);
    if (const ZolIDrwProperties_var properties = element) properties->Refresh(0);
  } else if (const ZolI2DDitto_var ditto = element) {
    SetPosition(ditto, x, y);
  } else if (const ZolIDftViewMakeUp_var makeUp = element) {
    SetPosition(makeUp, x, y);
  } else if (const ZolIDftViewPositioning_var view = element) {
    view->SetPosition(position);
    ZolQozVisuEventsToolbox::DispatchModifyPositionMatrix(element, 3);
  }
}

typedef std::vector<std::pair<ZolBaseUnknown_var, ZolMathPoint2D>> Places;

static void SetPositions(const Places& places)
{
  // An element whose position cannot be read counts as arrived, so it does not keep the passes
  // below going. The small tolerance keeps rounding from causing needless writes.
  const auto isElsewhere = [](const auto& target) {
    ZolMathPoint2D present;
    return GetPosition(target.first, present) && present.DistanceTo(target.second) > 1e-9;
  };
  // Targets are absolute, so writing one again corrects an element that was carried along by
  // another. Three elements get this pass and at most two correcting ones.
  for (const auto& [element, place] : places) SetPosition(element, place);
  // What hangs on another one has gone along with it. A chain of them is no longer than the list.
  for (std::size_t i = 1; i < places.size() && std::ranges::any_of(places, isElsewhere); ++i)
    for (const auto& target : places)
      if (isElsewhere(target)) SetPosition(target.first, target.second);
}

/** 0 when it is no text, or has several. */
static int GetAnchor(const ZolBaseUnknown_var& element)
{
  // Text properties are asked for only on annotations; anything else gets a null handle and thus
  // 0. Below, only S_OK counts, so another success code also gives 0.
  const ZolIDrwTextProperties_var text = ZolIDrwAnnotation_var(element) ? element : nullptr;
  ZolDrwAnchorPoint anchor{};
  return text && text->GetAnchorPoint(anchor) == S_OK ? anchor : 0;
}

double ZolDrwEltPositioningEngine::GetViewScale(const ZolBaseUnknown_var& element)
{
  const ZolIDrwEltInView_var inView = element;
  ZOL_CHECK_HANDLER(inView, return 1);
  ZolIView_var view;
  inView->GetView(view);
  ZOL_CHECK_HANDLER(view, return 1);
  // What stands on the sheet itself is in its measure.
  ZolIDftViewMakeUp_var makeUp;
  double scale = 1;
  if (SUCCEEDED(ZolDftModelToolbox::FindMakeup(view, makeUp))) makeUp->GetScale(scale);
  // Apply divides lengths by this scale, so zero and negative values are replaced by 1.
  return scale > 0 ? scale : 1;
}

// ---- elements

void ZolDrwEltPositioningEngine::SetElements(const Elements& elements)
{
  // Restoring comes before collecting, so that elements which stay in the list are recorded at
  // their original places and not at the arranged ones.
  Restore();
  CollectReferencePoints(elements);
}

void ZolDrwEltPositioningEngine::CollectReferencePoints(const Elements& elements)
{
  _items.clear();
  for (const ZolBaseUnknown_var& element : elements) {
    ZolMathPoint2D place;
    // An element without a position is left out, so indices in _items can differ from those in the
    // given list.
    if (!GetPosition(element, place)) continue;
    const int anchor = GetAnchor(element);
    _items.push_back({element, place, anchor, anchor});
  }
}

std::vector<ZolDrwEltPositioningEngine::Item*> ZolDrwEltPositioningEngine::GetMovableItems()
{
  // The pointers lead into _items and hold only until that vector changes. The order of collection
  // is kept, since ranks of equal coordinates and the first and last text depend on it.
  std::vector<Item*> movable;
  for (Item& item : _items)
    if (!item.element->IsNull() && !ZolDfuDSVToolbox::IsLocked(item.element)) movable.push_back(&item);
  return movable;
}

void ZolDrwEltPositioningEngine::Restore()
{
  Places places;
  for (Item* item : GetMovableItems()) {
    places.emplace_back(item->element, item->place);
    item->anchor = item->collectedAnchor;
    const ZolIDrwTextProperties_var text = item->element;
    if (!text || !item->collectedAnchor) continue;
    text->SetAnchorPoint(item->collectedAnchor);
    text->Refresh(0);
  }
  // Positions are written after the anchors, so the collected places have the last word.
  SetPositions(places);
  _movedHorizontally = _movedVertically = 0;
}

// ---- operations

double ZolDrwEltPositioningEngine::AdjustValue(int operation, double value, double& moved)
{
  // Keep leaves the way of its axis alone, so a vertical move does not forget how far the elements
  // have gone horizontally.
  if (operation == Arrangement::Keep) return value;
  // Any other operation takes the moves back.
  const double before = std::exchange(moved, operation == Arrangement::Move ? value : 0);
  // Place adds a move to the present coordinate, so only the difference is returned: a move of 10
  // followed by one of 15 gives 10 and then 5. After an alignment on that axis the way is 0 again,
  // and 15 gives the full 15.
  return operation == Arrangement::Move ? value - before : value;
}

static bool HasLength(int operation)
{
  return operation == Arrangement::Move || operation == Arrangement::SpaceFromLowest ||
         operation == Arrangement::SpaceFromHighest;
}

void ZolDrwEltPositioningEngine::Apply(int horizontal, int vertical, double horizontalValue,
                                       double verticalValue)
{
  const std::vector<Item*> items = GetMovableItems();
  // This check must come before AdjustValue, or a move that reached no element would be counted as
  // done.
  if ((!horizontal && !vertical) || items.empty()) return;
  const double right = AdjustValue(horizontal, horizontalValue, _movedHorizontally),
               up = AdjustValue(vertical, verticalValue, _movedVertically);
  std::vector<double> x, y;
  for (const Item* item : items) {
    // The collected places are ranked, not the present ones; this is what keeps repeated
    // operations from adding up.
    x.push_back(item->place.GetX());
    y.push_back(item->place.GetY());
  }
  const Arrangement columns(x), rows(y);

  // Anchors change before the present positions are read, so what Keep retains is the position
  // that a text reports with its new anchor.
  UpdateTextAnchors(items, horizontal, vertical);
  Places places;
  for (std::size_t i = 0; i < items.size(); ++i) {
    const ZolBaseUnknown_var& element = items[i]->element;
    ZolMathPoint2D present;
    // Skipping does not shift the others, as i still matches the order in which x and y were
    // filled; the skipped element leaves its rank empty.
    if (!GetPosition(element, present)) continue;
    const bool isInView = ZolIDrwAnnotation_var(element) || ZolI2DDitto_var(element);
    const double scale = isInView ? GetViewScale(element) : 1;
    const auto inView = [scale](int operation, double value) {
      // Lengths are given on the sheet, but positions inside a view are in the view's own measure:
      // at a scale of 0.5, 10 mm becomes 20. Alignment and distribution use collected coordinates,
      // which are in that measure already.
      return HasLength(operation) ? value / scale : value;
    };
    const ZolMathPoint2D place(columns.Place(i, present.GetX(), horizontal, inView(horizontal, right)),
                               rows.Place(i, present.GetY(), vertical, inView(vertical, up)));
    places.emplace_back(element, place);
  }
  SetPositions(places);
}

void ZolDrwEltPositioningEngine::UpdateTextAnchors(const std::vector<Item*>& items, int horizontal,
                                                   int vertical)
{
  // Relies on the order of the enumeration: Keep, Set and Move lie below AlignLowest and leave the
  // anchors alone. The caller ensures that items is not empty.
  if (horizontal < Arrangement::AlignLowest && vertical < Arrangement::AlignLowest) return;
  // Distributed texts all stand on their position like one of them.
  int& first = items.front()->anchor;
  int& last = items.back()->anchor;
  if (horizontal == Arrangement::Distribute && !first) first = ZolDrwAnchorMiddleLeft;
  if (vertical == Arrangement::Distribute && !last) last = ZolDrwAnchorTopCenter;
  // Copies are taken because the loop overwrites the anchors that first and last refer to.
  const int ofFirst = first, ofLast = last;
  for (Item* item : items) {
    int anchor = item->anchor ? item->anchor : ZolAnchorArrangement::GetDefaultAnchor(horizontal, vertical);
    if (horizontal == Arrangement::Distribute) anchor = ofFirst;
    anchor = ZolAnchorArrangement::TurnToSide(anchor, horizontal, vertical);
    // Horizontal distribution takes the anchor of the first item and vertical distribution that of
    // the last. In the latter case the result of TurnToSide is dropped.
    item->anchor = vertical == Arrangement::Distribute ? ofLast : anchor;
    if (const ZolIDrwTextProperties_var text = item->element) text->SetAnchorPoint(item->anchor);
  }
}
