/*
 * Holds a recorded drawing in flat arrays and answers what lies under the cursor and in which
 * order to draw. Visits form the tree of drawn reps, and records are the shapes, which refer by
 * number to visits, points, contours, clips and texts. Numbers must therefore stay valid: Remove()
 * leaves holes and Add() appends with shifted numbers. FindVisits() fills its map only when that
 * is empty, so it has to run before Remove() or Add() changes a filled list.
 */
#include "ZolDrawList.h"

#include <cmath>
#include <limits>

#include "ZolRep.h"

namespace {

ZolMathPoint2D NearestOnSegment(const ZolMathPoint2D& a, const ZolMathPoint2D& b, const ZolMathPoint2D& to)
{
  const ZolMathVector2D ab = b - a;
  const double length2 = ab.Norm2();
  // A single point, for which the division below would be 0 / 0.
  if (length2 == 0) return a;
  // The clamp keeps the foot of the perpendicular on the segment: from (0, 0) to (10, 0), the
  // point (13, 4) gives 1.3, cut to 1, so the end `b`.
  const double t = std::clamp((to - a) * ab / length2, 0.0, 1.0);
  return a + ab * t;
}

/** Whether the segment has a point in the window: what is left of it is cut at each border. */
bool SegmentMeets(const ZolMathPoint2D& a, const ZolMathPoint2D& b, const ZolBox& window)
{
  // The part still left, as fractions of the way from `a` to `b`. For (0, 0) to (10, 0) and a
  // window with x from 4 to 6, it shrinks to 0.4 to 0.6.
  double from = 0, to = 1;
  const auto cut = [&from, &to](double start, double step, double min, double max) {
    // Parallel to these borders: there is nothing to cut, and dividing by the step is impossible.
    if (step == 0) return start >= min && start <= max;
    double enter = (min - start) / step, leave = (max - start) / step;
    if (enter > leave) std::swap(enter, leave);
    from = std::max(from, enter);
    to = std::min(to, leave);
    return from <= to;
  };
  return cut(a.GetX(), b.GetX() - a.GetX(), window.xmin, window.xmax) &&
         cut(a.GetY(), b.GetY() - a.GetY(), window.ymin, window.ymax);
}

/** Counts the edges to the right of the point. */
struct Crossings {
  ZolMathPoint2D point;
  bool odd = false;

  void operator()(const ZolMathPoint2D& a, const ZolMathPoint2D& b)
  {
    // An end at the very height of the point counts as below it. So a corner where the outline
    // passes that height counts once, and level edges, which would divide by 0 in the next step,
    // drop out.
    if ((a.GetY() > point.GetY()) == (b.GetY() > point.GetY())) return;
    const double x = a.GetX() + (point.GetY() - a.GetY()) / (b.GetY() - a.GetY()) * (b.GetX() - a.GetX());
    if (point.GetX() < x) odd = !odd;
  }
};

/** Also on one of its edges. */
bool IsInPolygon(const std::vector<ZolMathPoint2D>& polygon, const ZolMathPoint2D& point)
{
  constexpr double Near = 1e-4;
  Crossings crossings{point};
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const ZolMathPoint2D &a = polygon[i], &b = polygon[(i + 1) % polygon.size()];
    // Tried before the parity is used, since counting crossings can go either way for a point on
    // the border.
    if (NearestOnSegment(a, b, point).DistanceTo(point) < Near) return true;
    crossings(a, b);
  }
  return crossings.odd;
}

}  // namespace

void ZolDrawList::Clear()
{
  visits.clear();
  records.clear();
  points.clear();
  contours.clear();
  clips.clear();
  texts.clear();
  _index.Clear();
  _visits.clear();
  _indexed = false;
  _removed = 0;
}

void ZolDrawList::MakeIndex() const
{
  // Marked as made before the loop. From then on Add() and Remove() keep the index in step, record
  // by record.
  if (std::exchange(_indexed, true)) return;
  for (std::size_t i = 0; i < records.size(); ++i)
    if (records[i].IsDrawn()) _index.Add(static_cast<int>(i), GetBox(records[i]));
}

std::vector<int> ZolDrawList::FindVisits(const ZolRep* rep) const
{
  if (_visits.empty()) {
    _visits.reserve(visits.size());
    for (std::size_t i = 0; i < visits.size(); ++i) _visits.emplace(visits[i].rep, static_cast<int>(i));
  }
  std::vector<int> found;
  // A rep that is drawn in several places has a visit for each.
  const auto [first, end] = _visits.equal_range(rep);
  for (auto visit = first; visit != end; ++visit) found.push_back(visit->second);
  return found;
}

// Puts the visit in front of its father's other children, so that list runs from the newest to the
// oldest. The range of records starts out empty, at the present end of the records.
int ZolDrawList::AddVisit(ZolRep* rep, int father)
{
  const int visit = static_cast<int>(visits.size()), record = static_cast<int>(records.size());
  visits.push_back({rep, father, record, record});
  if (father < 0) return visit;
  const int next = std::exchange(visits[father].firstChild, visit);
  visits[visit].next = next;
  if (next >= 0) visits[next].former = visit;
  return visit;
}

void ZolDrawList::Remove(int visit)
{
  while (visits[visit].firstChild >= 0) Remove(visits[visit].firstChild);
  const Visit gone = visits[visit];
  for (int i = gone.firstRecord; i < gone.endRecord; ++i) {
    // The range can also span records of other visits, such as children, which are not this
    // visit's to remove.
    if (records[i].visit != visit) continue;
    // The points of a removed record stay in the list, so GetBox() gives the same box that the
    // record was added with, as the index requires.
    if (_indexed) _index.Remove(i, GetBox(records[i]));
    records[i].visit = -1;
  }
  const auto [first, end] = _visits.equal_range(gone.rep);
  _visits.erase(std::find_if(first, end, [visit](const auto& known) { return known.second == visit; }));
  // Closes the gap among the siblings; without a former one, the father's list has to start at the
  // next.
  if (gone.next >= 0) visits[gone.next].former = gone.former;
  if (gone.former >= 0)
    visits[gone.former].next = gone.next;
  else if (gone.father >= 0)
    visits[gone.father].firstChild = gone.next;
  // The entry stays as a hole, because erasing it would shift the numbers of later visits.
  visits[visit].rep = nullptr;
  ++_removed;
}

// Copies a visit with everything after it in `drawn.visits`, so what hangs below `drawnVisit` must
// reach to the end of that list. With 10 visits here and `drawnVisit` 2, the shift is 8: visit 2
// becomes 10, and its child 3 becomes 11 with father 10.
void ZolDrawList::Add(const ZolDrawList& drawn, int drawnVisit, int father)
{
  const int moreVisits = static_cast<int>(visits.size()) - drawnVisit;
  const int firstRecord = drawn.visits[drawnVisit].firstRecord;
  const int moreRecords = static_cast<int>(records.size()) - firstRecord;
  for (std::size_t i = drawnVisit; i < drawn.visits.size(); ++i) {
    const Visit& fresh = drawn.visits[i];
    const bool isTop = i == static_cast<std::size_t>(drawnVisit);
    // A father must come before its children in `drawn`, since AddVisit() links each one to a
    // father that is already here.
    const int visit = AddVisit(fresh.rep, isTop ? father : fresh.father + moreVisits);
    visits[visit].firstRecord = fresh.firstRecord + moreRecords;
    visits[visit].endRecord = fresh.endRecord + moreRecords;
    _visits.emplace(fresh.rep, visit);
  }
  const int morePoints = static_cast<int>(points.size()), moreContours = static_cast<int>(contours.size());
  const int moreClips = static_cast<int>(clips.size()), moreTexts = static_cast<int>(texts.size());
  // Points, contours, clips and texts are taken over whole, so one shift for each array is enough,
  // even where only some records are copied.
  points.insert(points.end(), drawn.points.begin(), drawn.points.end());
  contours.insert(contours.end(), drawn.contours.begin(), drawn.contours.end());
  for (Clip clip : drawn.clips) {
    if (clip.outer >= 0) clip.outer += moreClips;
    clips.push_back(std::move(clip));
  }
  texts += drawn.texts;
  for (int i = firstRecord; i < drawn.visits[drawnVisit].endRecord; ++i) {
    Record& record = records.emplace_back(drawn.records[i]);
    record.visit += moreVisits;
    record.firstPoint += morePoints;
    record.firstContour += moreContours;
    // A negative clip or text means none and must not be shifted into a valid number.
    if (record.clip >= 0) record.clip += moreClips;
    if (record.text >= 0) record.text += moreTexts;
    if (_indexed) _index.Add(static_cast<int>(records.size()) - 1, GetBox(record));
  }
}

bool ZolDrawList::IsArea(const Record& record) const
{
  switch (record.kind) {
    case ZolRecordKind::Line: return false;
    case ZolRecordKind::Polygon:
    case ZolRecordKind::Arc: return record.fillMode != ZolFillOutline;
    default: return true;
  }
}

template <class Use>
void ZolDrawList::ForEachEdge(const Record& record, const Use& use) const
{
  if (record.kind == ZolRecordKind::Symbol && record.contourCount) {  // a cross: the box around it
    const auto stroke = points.begin() + record.firstPoint;
    // Half of the upright stroke. With strokes from (-1, 0) to (1, 0) and from (0, -1) to (0, 1)
    // it is (0, 1), and the corners are those of the square from -1 to 1.
    const ZolMathVector2D up = (stroke[3] - stroke[2]) / 2;
    const ZolMathPoint2D corners[] = {stroke[0] - up, stroke[1] - up, stroke[1] + up, stroke[0] + up};
    for (int i = 0; i < 4; ++i) use(corners[i], corners[(i + 1) % 4]);
    return;
  }
  const bool closed = record.closed || record.kind != ZolRecordKind::Line;
  const auto contour = [&](int first, int count) {
    // A lone point gives an edge of no length, so that it can still be picked.
    if (count == 1) use(points[first], points[first]);
    for (int i = 0; i + 1 < count; ++i) use(points[first + i], points[first + i + 1]);
    // Two points are not closed, as that would only repeat their edge.
    if (closed && count > 2) use(points[first + count - 1], points[first]);
  };
  if (!record.contourCount) return contour(record.firstPoint, record.pointCount);
  int first = record.firstPoint;
  for (int i = 0; i < record.contourCount; ++i) {
    const int count = contours[record.firstContour + i];
    contour(first, count);
    first += count;
  }
}

// Crossings are counted over all contours together, so a contour within another one makes a hole.
bool ZolDrawList::IsInside(const Record& record, const ZolMathPoint2D& point) const
{
  if (!IsArea(record)) return false;
  Crossings crossings{point};
  ForEachEdge(record, [&](const ZolMathPoint2D& a, const ZolMathPoint2D& b) { crossings(a, b); });
  return crossings.odd;
}

bool ZolDrawList::Touches(const Record& record, const ZolBox& window) const
{
  bool touches = false;
  ForEachEdge(record, [&](const ZolMathPoint2D& a, const ZolMathPoint2D& b) {
    touches = touches || SegmentMeets(a, b, window);
  });
  const ZolMathPoint2D centre((window.xmin + window.xmax) / 2.0, (window.ymin + window.ymax) / 2.0);
  // A window that lies wholly within an area meets none of its edges; then its centre decides.
  if (!touches && !IsInside(record, centre)) return false;
  // The clip is tried at one point only, the one of the record nearest to the centre of the
  // window.
  return record.clip < 0 || IsLeft(GetNearestPoint(record, centre), record.clip);
}

// Clips are nested through `outer`, and the point must lie in each polygon on the way out. Clip -1
// cuts nothing.
bool ZolDrawList::IsLeft(const ZolMathPoint2D& point, int clip) const
{
  for (; clip >= 0; clip = clips[clip].outer)
    if (!IsInPolygon(clips[clip].polygon, point)) return false;
  return true;
}

ZolBox ZolDrawList::GetBox(const Record& record) const
{
  constexpr float Far = std::numeric_limits<float>::max();
  // Starts inside out, so the first point sets all four sides. A record without points keeps it
  // that way, and the index refuses such a box.
  ZolBox box{Far, Far, -Far, -Far};
  for (int i = 0; i < record.pointCount; ++i) {
    const ZolMathPoint2D& point = points[record.firstPoint + i];
    const auto x = static_cast<float>(point.GetX()), y = static_cast<float>(point.GetY());
    box.Add({x, y, x, y});
  }
  return box;
}

std::vector<int> ZolDrawList::Pick(const ZolMathPoint2D& cursor, double halfWidth, double halfHeight) const
{
  MakeIndex();
  const ZolBox window{
      static_cast<float>(cursor.GetX() - halfWidth), static_cast<float>(cursor.GetY() - halfHeight),
      static_cast<float>(cursor.GetX() + halfWidth), static_cast<float>(cursor.GetY() + halfHeight)};
  std::vector<int> found;
  // The index compares boxes only, so each candidate is checked by its true shape. The numbers
  // come in the order of the index, not in that of drawing.
  _index.Find(window, [&](int number) {
    if (Touches(records[number], window)) found.push_back(number);
  });
  return found;
}

ZolMathPoint2D ZolDrawList::GetNearestPoint(const Record& record, const ZolMathPoint2D& cursor) const
{
  // Within an area the cursor is itself the nearest point. It is also the answer for a record
  // without edges.
  if (IsInside(record, cursor)) return cursor;
  ZolMathPoint2D nearest = cursor;
  double distance = std::numeric_limits<double>::max();
  ForEachEdge(record, [&](const ZolMathPoint2D& a, const ZolMathPoint2D& b) {
    const ZolMathPoint2D candidate = NearestOnSegment(a, b, cursor);
    if (const double d = cursor.DistanceTo(candidate); d < distance) {
      distance = d;
      nearest = candidate;
    }
  });
  return nearest;
}

std::vector<std::vector<ZolMathPoint2D>> ZolDrawList::GetContours(const Record& record) const
{
  std::vector<std::vector<ZolMathPoint2D>> result;
  auto point = points.begin() + record.firstPoint;
  for (int i = 0; i < std::max(record.contourCount, 1); ++i) {
    // Without contours of its own, a record is one contour of all its points.
    const int count = record.contourCount ? contours[record.firstContour + i] : record.pointCount;
    result.emplace_back(point, point + count);
    point += count;
  }
  return result;
}

std::vector<ZolRep*> ZolDrawList::GetWay(int visit) const
{
  std::vector<ZolRep*> reps;
  for (; visit >= 0; visit = visits[visit].father) reps.push_back(visits[visit].rep);
  // Gathered from the visit upwards, then turned so that the topmost rep comes first.
  std::reverse(reps.begin(), reps.end());
  return reps;
}

std::vector<int> ZolDrawList::GetRank(int record) const
{
  // What a rep draws itself lies over its children.
  std::vector<int> rank{record, std::numeric_limits<int>::max()};
  int visit = records[record].visit;
  for (int father; (father = visits[visit].father) >= 0; visit = father)
    rank.push_back(visits[father].rep->GetPosition(visits[visit].rep));
  std::reverse(rank.begin(), rank.end());
  return rank;
}

std::vector<int> ZolDrawList::GetDrawingOrder() const
{
  std::vector<std::pair<std::vector<int>, int>> ranks;
  for (std::size_t i = 0; i < records.size(); ++i)
    if (records[i].IsDrawn()) ranks.emplace_back(GetRank(static_cast<int>(i)), static_cast<int>(i));
  // Ranks compare position by position from the top down. The record number comes last, so what
  // one visit drew keeps its order of recording.
  std::sort(ranks.begin(), ranks.end());
  std::vector<int> order;
  for (const auto& [rank, number] : ranks) order.push_back(number);
  return order;
}
