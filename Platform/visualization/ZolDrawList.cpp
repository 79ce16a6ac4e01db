#include "ZolDrawList.h"

#include <cmath>
#include <limits>

namespace {

ZolMathPoint2D NearestOnSegment(const ZolMathPoint2D& a, const ZolMathPoint2D& b, const ZolMathPoint2D& to)
{
  const ZolMathVector2D ab = b - a;
  const double length2 = ab.Norm2();
  if (length2 == 0) return a;
  const double t = std::clamp((to - a) * ab / length2, 0.0, 1.0);
  return a + ab * t;
}

/** Whether the segment has a point in the window: what is left of it is cut at each border. */
bool SegmentMeets(const ZolMathPoint2D& a, const ZolMathPoint2D& b, const ZolBox& window)
{
  double from = 0, to = 1;
  const auto cut = [&from, &to](double start, double step, double min, double max) {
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
    if ((a.GetY() > point.GetY()) == (b.GetY() > point.GetY())) return;
    const double x = a.GetX() + (point.GetY() - a.GetY()) / (b.GetY() - a.GetY()) * (b.GetX() - a.GetX());
    if (point.GetX() < x) odd = !odd;
  }
};

bool IsInPolygon(const std::vector<ZolMathPoint2D>& polygon, const ZolMathPoint2D& point)
{
  Crossings crossings{point};
  for (std::size_t i = 0; i < polygon.size(); ++i) crossings(polygon[i], polygon[(i + 1) % polygon.size()]);
  return crossings.odd;
}

template <class Item>
void ReplaceRange(std::vector<Item>& items, int first, int end, const std::vector<Item>& by)
{
  const int common = std::min(end - first, static_cast<int>(by.size()));
  std::copy(by.begin(), by.begin() + common, items.begin() + first);
  items.erase(items.begin() + first + common, items.begin() + end);
  items.insert(items.begin() + first + common, by.begin() + common, by.end());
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
  dynamic = false;
  _indexed = false;
  _unused = 0;
}

std::vector<int> ZolDrawList::FindVisits(const ZolRep* rep) const
{
  std::vector<int> found;
  for (std::size_t i = 0; i < visits.size(); ++i)
    if (visits[i].rep == rep) found.push_back(static_cast<int>(i));
  return found;
}

bool ZolDrawList::Replace(int visit, const ZolDrawList& drawn, int drawnVisit)
{
  if (drawn.dynamic || drawn.visits.size() <= static_cast<std::size_t>(drawnVisit)) return false;
  if (_unused > points.size() / 2) return false;
  // Fathers are visited before their children, so what hangs on one visit stands together.
  const Visit old = visits[visit], fresh = drawn.visits[drawnVisit];
  int endVisit = visit + 1;
  while (endVisit < static_cast<int>(visits.size()) && visits[endVisit].father >= visit) ++endVisit;
  for (int i = old.firstRecord; i < old.endRecord; ++i) _unused += records[i].pointCount;

  std::vector<Record> newRecords(drawn.records.begin() + fresh.firstRecord,
                                 drawn.records.begin() + fresh.endRecord);
  for (Record& record : newRecords) {
    record.visit += visit - drawnVisit;
    record.firstPoint += static_cast<int>(points.size());
    record.firstContour += static_cast<int>(contours.size());
    if (record.clip >= 0) record.clip += static_cast<int>(clips.size());
    if (record.text >= 0) record.text += static_cast<int>(texts.size());
  }
  points.insert(points.end(), drawn.points.begin(), drawn.points.end());
  contours.insert(contours.end(), drawn.contours.begin(), drawn.contours.end());
  clips.insert(clips.end(), drawn.clips.begin(), drawn.clips.end());
  texts += drawn.texts;

  std::vector<Visit> newVisits(drawn.visits.begin() + drawnVisit, drawn.visits.end());
  for (Visit& one : newVisits) {
    one.father += visit - drawnVisit;
    one.firstRecord += old.firstRecord - fresh.firstRecord;
    one.endRecord += old.firstRecord - fresh.firstRecord;
  }
  newVisits.front().father = old.father;

  const int moreVisits = static_cast<int>(newVisits.size()) - (endVisit - visit);
  const int moreRecords = static_cast<int>(newRecords.size()) - (old.endRecord - old.firstRecord);
  if (moreVisits || moreRecords) MakeRoom(visit, endVisit, moreVisits, moreRecords);
  ReplaceRange(visits, visit, endVisit, newVisits);
  ReplaceRange(records, old.firstRecord, old.endRecord, newRecords);
  NoteMoved({old.firstRecord, old.firstRecord + static_cast<int>(newRecords.size())}, moreRecords != 0);
  return true;
}

/** Counts on what stands behind these visits, and the fathers around them. */
void ZolDrawList::MakeRoom(int visit, int endVisit, int moreVisits, int moreRecords)
{
  for (std::size_t i = visits[visit].endRecord; i < records.size(); ++i)
    if (records[i].visit >= endVisit) records[i].visit += moreVisits;
  for (std::size_t i = endVisit; i < visits.size(); ++i) {
    if (visits[i].father >= endVisit) visits[i].father += moreVisits;
    visits[i].firstRecord += moreRecords;
    visits[i].endRecord += moreRecords;
  }
  for (int father = visits[visit].father; father >= 0; father = visits[father].father)
    visits[father].endRecord += moreRecords;
}

void ZolDrawList::NoteMoved(const Range& range, bool countChanged)
{
  constexpr std::size_t Few = 64;
  if (countChanged || _moved.size() == Few) _indexed = false;
  if (_indexed && std::find(_moved.begin(), _moved.end(), range) == _moved.end()) _moved.push_back(range);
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
  const bool closed = record.closed || record.kind != ZolRecordKind::Line;
  const auto contour = [&](int first, int count) {
    if (count == 1) use(points[first], points[first]);
    for (int i = 0; i + 1 < count; ++i) use(points[first + i], points[first + i + 1]);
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
  if (!touches && !IsInside(record, centre)) return false;
  return record.clip < 0 || IsInPolygon(clips[record.clip], GetNearestPoint(record, centre));
}

ZolBox ZolDrawList::GetBox(const Record& record) const
{
  constexpr float Far = std::numeric_limits<float>::max();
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
  if (!_indexed) {
    std::vector<ZolBox> boxes;
    boxes.reserve(records.size());
    for (const Record& record : records) boxes.push_back(GetBox(record));
    _index.Build(boxes);
    _indexed = true;
    _moved.clear();
  }
  const ZolBox window{
      static_cast<float>(cursor.GetX() - halfWidth), static_cast<float>(cursor.GetY() - halfHeight),
      static_cast<float>(cursor.GetX() + halfWidth), static_cast<float>(cursor.GetY() + halfHeight)};
  std::vector<int> found;
  const auto isMoved = [&](int number) {
    return std::any_of(_moved.begin(), _moved.end(), [&](const Range& range) { return range.Has(number); });
  };
  _index.Find(window, [&](int number) {
    if (!isMoved(number) && Touches(records[number], window)) found.push_back(number);
  });
  for (const Range& range : _moved)
    for (int number = range.first; number < range.end; ++number)
      if (Touches(records[number], window)) found.push_back(number);
  if (_moved.size() > 1) {  // they may overlap
    std::sort(found.begin(), found.end());
    found.erase(std::unique(found.begin(), found.end()), found.end());
  }
  return found;
}

ZolMathPoint2D ZolDrawList::GetNearestPoint(const Record& record, const ZolMathPoint2D& cursor) const
{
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
  std::reverse(reps.begin(), reps.end());
  return reps;
}
