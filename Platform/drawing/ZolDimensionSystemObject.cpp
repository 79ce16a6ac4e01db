/*
 * Holds dimensions as children of one chained, stacked or cumulated system, sets their lines out
 * from a reference dimension and finds rows for values that lack room. A change to several
 * dimensions runs in a bracket: moved dimensions are collected, announced when the outermost
 * bracket closes, and followed by one announcement of the system, before which the rows are drawn.
 * Rows and overlaps are computed on demand and kept, and the row search depends on the boxes the
 * dimensions report. The order of the children is the order of the chain or stack.
 */
#include "ZolDimensionSystemObject.h"

#include <algorithm>

#include "ZolDimensionFactory.h"
#include "ZolDimensionObject.h"
#include "ZolDrwDimensionNotification.h"
#include "ZolIDrwChainedDimSystem.h"
#include "ZolIDrwCumulatedDimSystem.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolIDrwDimSystemPro.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwStackedDimSystem.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolIView.h"
#include "ZolPathFromView.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolViewMeasure.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolDimensionSystemObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwDimSystem, ZolDimensionSystemObject);
ZOL_TIE(ZolIDrwDimSystemMdl, ZolDimensionSystemObject);
ZOL_TIE(ZolIDrwDimLineUp, ZolDimensionSystemObject);
ZOL_TIE(ZolIDrwDimSystemPro, ZolDimensionSystemObject);
ZOL_TIE(ZolIDrwEltInView, ZolDimensionSystemObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolDimensionSystemObject);
ZOL_TIE_WHEN(ZolIDrwChainedDimSystem, ZolDimensionSystemObject, ZolDimensionSystemObject::IsChained);
ZOL_TIE_WHEN(ZolIDrwStackedDimSystem, ZolDimensionSystemObject, ZolDimensionSystemObject::IsStacked);
ZOL_TIE_WHEN(ZolIDrwCumulatedDimSystem, ZolDimensionSystemObject, ZolDimensionSystemObject::IsCumulated);

/** Brackets what changes several dimensions at once: each is told when all are in their places. */
class ZolDimensionSystemObject::Together {
public:
  explicit Together(ZolDimensionSystemObject* system) : _system(system)
  {
    // The move opens before the bracket and closes after it. AnnounceDimension looks at the
    // brackets, while the announcement of the system looks at the moves, which BeginMove can also
    // open by itself.
    system->BeginMove();
    ++system->_brackets;
  }
  ~Together()
  {
    // The last bracket tells of the dimensions first; EndMove then tells of the system if that is
    // still due.
    if (!--_system->_brackets) _system->AnnounceChanged();
    _system->EndMove();
  }

private:
  ZolVar<ZolDimensionSystemObject> _system;
};

// Children are numbered from 1, and those of other kinds are skipped.
std::vector<ZolDimensionObject*> ZolDimensionSystemObject::GetDimensionObjects() const
{
  std::vector<ZolDimensionObject*> dimensions;
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* const dimension = dynamic_cast<ZolDimensionObject*>(GetChild(i)))
      dimensions.push_back(dimension);
  return dimensions;
}

ZolDimensionObject* ZolDimensionSystemObject::GetReference() const { return FindChild<ZolDimensionObject>(); }

HRESULT ZolDimensionSystemObject::GetView(ZolIView_var& view)
{
  view = ZolViewObject::Find(this);
  return view ? S_OK : E_FAIL;
}

HRESULT ZolDimensionSystemObject::BuildPathFromView(ZolPathElement* path)
{
  return ZolExtendPath(path, this);
}

// The dimensions before and after the given one. One at the end of a chain has a single neighbour;
// systems of other kinds, and dimensions that do not belong here, get none.
std::vector<ZolDimensionObject*> ZolDimensionSystemObject::GetNeighbours(
    const ZolDimensionObject& dimension) const
{
  std::vector<ZolDimensionObject*> neighbours;
  const auto all = GetDimensionObjects();
  const auto place = std::ranges::find(all, &dimension);
  if (!IsChained() || place == all.end()) return neighbours;
  if (place != all.begin()) neighbours.push_back(place[-1]);
  if (place + 1 != all.end()) neighbours.push_back(place[1]);
  return neighbours;
}

static bool IsOver(const ZolDimensionFigure& line, const ZolMathPoint2D& point)
{
  const auto [from, to] = line.GetExtent();
  const double at = line.GetShiftOf(point), tolerance = ZolGetDefaultTolerance();
  // The tolerance at both ends keeps a point that just touches an end from counting as over the
  // line.
  return at > from + tolerance && at < to - tolerance;
}

bool ZolDimensionSystemObject::HasOverlaps()
{
  return _hasOverlaps.Get([this] {
    std::vector<ZolDimensionFigure> lines;
    for (const ZolDimensionObject* dimension : GetDimensionObjects()) lines.push_back(dimension->GetFigure());
    if (lines.empty()) return false;
    // All lines are ordered by where their middles fall along the first one, so only neighbours in
    // that order are compared.
    const auto getPlace = [first = lines[0]](const auto& line) { return first.GetShiftOf(line.middle); };
    std::ranges::sort(lines, {}, getPlace);
    const auto overlap = [](const auto& line, const auto& next) {
      // Tested both ways, because the middle of a long line can miss a short one: of 0 to 100 and
      // 10 to 20, only the middle 15 of the second lies over the other line.
      return IsOver(line, next.middle) || IsOver(next, line.middle);
    };
    return std::ranges::adjacent_find(lines, overlap) != lines.end();
  });
}

namespace {

/** A box that a value takes up, with the circle around it: most are far from each other. */
class TakenPlace {
public:
  // The radius is half the diagonal: a box of 8 by 6 gets 5.
  explicit TakenPlace(const ZolAnnotationBox& box)
      : _box(box), _middle(box.At(0.5, 0.5)), _radius((box.width + box.height).Norm() / 2)
  {}
  bool Overlaps(const TakenPlace& other) const
  {
    if (_middle.DistanceTo(other._middle) >= _radius + other._radius) return false;
    // They are apart when one of their edges separates them.
    const ZolAnnotationBox &a = _box, &b = other._box;
    // The edges of a rectangle are also its normals, so the four edges of both boxes are all the
    // directions that have to be tried.
    return std::ranges::none_of(std::array{a.width, a.height, b.width, b.height}, [&](const auto& edge) {
      const auto getExtent = [&edge](const ZolAnnotationBox& box) {
        return std::abs(box.width * edge) + std::abs(box.height * edge);
      };
      const double distance = std::abs((other._middle - _middle) * edge);
      // The centres are compared with half the sum of both extents on the same edge, so the length
      // of the edge cancels out. The tolerance lets boxes that merely touch count as apart.
      return distance >= (getExtent(a) + getExtent(b)) / 2 - ZolGetDefaultTolerance();
    });
  }

private:
  ZolAnnotationBox _box;
  ZolMathPoint2D _middle;
  double _radius;
};

}  // namespace

// A dimension whose value is in no row gets 0.
int ZolDimensionSystemObject::FindRowOfValue(const ZolDimensionObject& dimension)
{
  const Rows& rows = _rowsOfValues.Get([this] { return FindRowsOfValues(); });
  const auto found = rows.find(&dimension);
  return found == rows.end() ? 0 : found->second;
}

ZolDimensionSystemObject::Rows ZolDimensionSystemObject::FindRowsOfValues() const
{
  Rows rows;
  const auto all = GetDimensionObjects();
  std::vector<TakenPlace> taken;
  // Values on their own lines do not give way, so their places are taken before any row is handed
  // out.
  for (ZolDimensionObject* other : all)
    if (!other->IsValueInRow()) taken.emplace_back(other->GetBox());
  // Each value takes the innermost free row in the order of the children, so earlier ones stay
  // nearer to the line. If rows 0 and 1 hit taken places, the value goes to row 2.
  for (ZolDimensionObject* other : all) {
    if (!other->IsValueInRow()) continue;
    const auto isFree = [&](int row) {
      // GetBoxAtEnd and not GetBox: for a value in a row, GetBox would ask FindRowOfValue, whose
      // answer is being computed here.
      const TakenPlace place(other->GetBoxAtEnd(row));
      return std::ranges::none_of(taken, [&place](const auto& one) { return place.Overlaps(one); });
    };
    constexpr int Outermost = 1000;  // nobody looks for it further out
    // The search also ends at the outermost row, which is then used whether it is free or not.
    int row = 0;
    while (row < Outermost && !isFree(row)) ++row;
    rows[other] = row;
    taken.emplace_back(other->GetBoxAtEnd(row));
  }
  return rows;
}

// A dimension that is already in the set is not drawn again. The false result also ends the walk
// in DrawRows.
bool ZolDimensionSystemObject::DrawInRow(ZolDimensionObject* dimension)
{
  if (!_drawn.Get().insert(dimension).second) return false;
  ZolDrawDimension(dimension);
  return true;
}

// In a chain each dimension is drawn, since its value can go into a row or come back from one;
// elsewhere only those with a value in a row.
void ZolDimensionSystemObject::DrawRows()
{
  for (ZolDimensionObject* dimension : GetDimensionObjects())
    if (IsChained() || dimension->IsValueInRow()) DrawInRow(dimension);
}

void ZolDimensionSystemObject::DrawRows(const ZolDimensionObject& changed)
{
  // On both sides as far as values make way for each other.
  const auto all = GetDimensionObjects();
  // Walks until a dimension was drawn before or has its value outside the rows; that last one is
  // still drawn. In A B C D E with C changed, if D is in a row and B is not, D, E and B are drawn,
  // but not A.
  const auto draw = [this](auto first, auto last) {
    while (first != last && DrawInRow(*first) && (*first)->IsValueInRow()) ++first;
  };
  const auto place = std::ranges::find(all, &changed);
  if (place == all.end()) return;
  draw(place + 1, all.end());
  // A reverse iterator made from place points to the element before it, so the changed dimension
  // itself is left out on this side too.
  draw(std::make_reverse_iterator(place), all.rend());
}

void ZolDimensionSystemObject::Delete()
{
  // Keeps the system alive until the end of this method, as the base class deletes it on the way.
  const ZolVar<ZolDimensionSystemObject> self(this);
  // Collected before the deletion, because the dimensions are announced only after it.
  const auto gone = GetDimensionObjects();
  ZolFeatureObject::Delete();
  for (ZolDimensionObject* dimension : gone) ZolAnnounceDimension(dimension);
}

void ZolDimensionSystemObject::OnRestored()
{
  DrawRows();
  ZolFeatureObject::OnRestored();
}

void ZolDimensionSystemObject::OnMembersChanged()
{
  Touch();
  AnnounceDimensions();
}

// The dimension is announced at once unless a bracket is open; the system follows its own rule in
// AnnounceDimensions.
void ZolDimensionSystemObject::AnnounceDimension(ZolDimensionObject* dimension)
{
  _changed.emplace_back(dimension);
  if (!_brackets) AnnounceChanged();
  AnnounceDimensions();
}

void ZolDimensionSystemObject::AnnounceChanged()
{
  // The list is emptied before the first announcement, so a dimension reported in the meantime
  // goes into a new list and does not disturb this loop.
  for (const ZolVar<ZolDimensionObject>& dimension : std::exchange(_changed, {}))
    ZolAnnounceDimension(dimension);
}

// During a move this only notes that an announcement is due. EndMove calls it again with no move
// open, which clears the note, draws the rows and tells of the system once.
void ZolDimensionSystemObject::AnnounceDimensions()
{
  _isAnnouncementDue = _moves > 0;
  if (_isAnnouncementDue) return;
  DrawRows();
  ZolAnnounceDimensionSystem(this);
}

// ---- its dimensions

/** All of a system are measured along one line, also where an element by itself would give another direction. */
static void TakeDirection(ZolDimensionLayout& layout, const ZolMathVector2D& direction)
{
  // The angle is set for all three cases. A direction of (1, 1) gives 45° and the user direction.
  layout.reference = std::atan2(direction.GetY(), direction.GetX());
  layout.measure = direction.IsParallel({1, 0})   ? ZolDrwDimMeasureHorizontal
                   : direction.IsParallel({0, 1}) ? ZolDrwDimMeasureVertical
                                                  : ZolDrwDimMeasureUserDirection;
}

// A system without dimensions does not stay: it deletes itself.
void ZolDimensionSystemObject::LoseDimension()
{
  GetDimensionObjects().empty() ? Delete() : AnnounceDimensions();
}

HRESULT ZolDimensionSystemObject::GetDimensions(ZolListValZolBaseUnknown_var& dimensions)
{
  const auto all = GetDimensionObjects();
  for (ZolDimensionObject* dimension : all) dimensions.Append(dimension);
  return all.empty() ? E_FAIL : S_OK;
}

HRESULT ZolDimensionSystemObject::AddDimension(const ZolIDrwDimDimension_var& dimension, ZolBaseUnknown** out,
                                               int, int, int)
{
  ZolDimensionObject* const added = ZolDimensionObject::Find(dimension);
  ZOL_CHECK_PTR(added, return E_INVALIDARG);
  // A dimension can join only while it is not deleted and lies in the same view as the system.
  ZOL_CHECK_TRUE(!added->IsDeleted() && ZolViewObject::Find(added) == ZolViewObject::Find(this),
                 return E_INVALIDARG);
  // Has to be read before AddChild, which gives the dimension a new parent. The former system is
  // told afterwards so that it sees its reduced set.
  const ZolVar<ZolDimensionSystemObject> former(added->GetSystemObject());
  AddChild(added);
  _changed.emplace_back(added);  // cumulated ones look different
  // In an open move the dimension waits in the list, and EndMove announces it.
  if (!_moves) AnnounceChanged();
  OnMembersChanged();
  if (former) former->OnMembersChanged();
  if (out) *out = added->GetImpl(1);
  return S_OK;
}

// The dimension is not deleted but handed to the parent of the system, so it stays in the drawing
// by itself.
HRESULT ZolDimensionSystemObject::RemoveDimension(const ZolIDrwDimDimension_var& dimension)
{
  ZolDimensionObject* const removed = ZolDimensionObject::Find(dimension);
  ZOL_CHECK_TRUE(removed && removed->GetParent() == this && !removed->IsDeleted(), return E_INVALIDARG);
  ZolFeatureObject* const view = GetParent();
  if (!view) return E_FAIL;
  view->AddChild(removed);
  ZolAnnounceDimension(removed);
  OnMembersChanged();
  return S_OK;
}

HRESULT ZolDimensionSystemObject::Explode(int)
{
  if (!GetParent()) return E_FAIL;
  // The loop runs over a list made beforehand, so moving the children away does not upset it.
  for (ZolDimensionObject* dimension : GetDimensionObjects()) {
    GetParent()->AddChild(dimension);
    ZolAnnounceDimension(dimension);
  }
  return S_OK;
}

HRESULT ZolDimensionSystemObject::GetOneDimension(ZolBaseUnknown_var& dimension)
{
  dimension = GetReference();
  return dimension ? S_OK : E_FAIL;
}

HRESULT ZolDimensionSystemObject::GetReferenceDimension(ZolIDrwDimDimension_var& dimension)
{
  dimension = GetReference();
  return dimension ? S_OK : E_FAIL;
}

// Creates a dimension from an element of the system to the given one, modelled on a neighbour's
// type, layout and leader.
HRESULT ZolDimensionSystemObject::AddDimension(const ZolAnnSelection* to, int complementarySector, int,
                                               ZolIDrwDimDimension_var& dimension)
{
  ZOL_CHECK_PTR(to, return E_INVALIDARG);
  const auto dimensions = GetDimensionObjects();
  if (dimensions.empty()) return E_FAIL;
  // A chain goes on from its last element, the others measure from their first. With A-B and B-C,
  // a new D gives C-D; with A-B and A-C it gives A-D.
  const ZolDimensionRecord& neighbour = (IsChained() ? dimensions.back() : dimensions.front())->GetRecord();
  if (neighbour.elements.empty()) return E_FAIL;
  ZolDimensionRecord record;
  record.type = neighbour.type;
  record.layout = neighbour.layout;
  record.leader = neighbour.leader;
  // The remainder keeps the quarter and 4 marks its complement: from sector 6 comes 2, or 6 again
  // if the complement is asked for.
  record.layout.sector = record.layout.sector % 4 + (complementarySector ? 4 : 0);
  record.elements = {IsChained() ? neighbour.elements.back() : neighbour.elements.front(),
                     ZolToMeasuredElement(*to)};
  const ZolDimensionFigure line = dimensions.front()->GetFigure();
  auto created = ZolCreateDimension(record);
  // The elements alone may give no dimension, or one at an angle to the others. For straight lines
  // it is then created a second time with the direction of the first line imposed.
  const bool isAside = !created || !created->GetFigure().direction.IsParallel(line.direction);
  if (line.shape == ZolDimensionFigure::Straight && isAside) {
    TakeDirection(record.layout, line.direction);
    created = ZolCreateDimension(record);
  }
  if (!created) return E_FAIL;
  AddChild(created);
  LayOut();
  OnMembersChanged();  // also when all lines stay where they are
  dimension = created;
  return S_OK;
}

// ---- the lines

HRESULT ZolDimensionSystemObject::BeginMove()
{
  ++_moves;
  return S_OK;
}

// Moves nest, and only the end of the outermost one announces: first the collected dimensions,
// then the system if it is due. An end without a beginning fails and leaves the count alone.
HRESULT ZolDimensionSystemObject::EndMove()
{
  ZOL_CHECK_TRUE(_moves > 0, return E_FAIL);
  if (--_moves) return S_OK;
  AnnounceChanged();
  if (_isAnnouncementDue) AnnounceDimensions();
  return S_OK;
}

/** From what is measured to the line, of length 1. */
static ZolMathVector2D GetWayOut(const ZolDimensionFigure& figure)
{
  if (figure.shape == ZolDimensionFigure::Arc) return ZolMathDirection2D(figure.middle - figure.d3);
  // The line of a half dimension begins beside its anchor.
  const ZolMathVector2D across = figure.direction.Turned90();
  // The normal is turned round when the line lies on its other side, seen from the measured point.
  // A line that passes through the point keeps the normal as it is.
  return (figure.d1 - figure.e1) * across < -ZolGetDefaultTolerance() ? -across : across;
}

static void MoveLine(ZolDimensionObject* dimension, const ZolMathPoint2D& to, const ZolMathVector2D& ofValue)
{
  // Only the part of the movement along the line shifts the value: (3, 4) on a horizontal line of
  // direction (1, 0) gives 3.
  const double slide = ofValue * dimension->GetFigure().direction;
  dimension->Modify([&](ZolDimensionRecord& record) {
    record.MoveLine(to);
    record.valueShift += slide;
  });
}

// Puts each line at its place relative to the reference: at the same height in a chain or
// cumulated system, one step further per rank in a stack.
void ZolDimensionSystemObject::LayOut()
{
  const ZolDimensionObject* const reference = GetReference();
  if (!reference) return;
  const Together together(this);
  const ZolDimensionFigure first = reference->GetFigure();
  const bool isAngle = first.shape == ZolDimensionFigure::Arc;
  const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingsLocation(this);
  double step = 10;
  ZolQelSettingsToolbox::ReadLineUpOffsetLength(location, step);
  // The setting is a paper distance, which the measure of the view scales.
  step *= ZolViewMeasure::Of(*this).millimetre;
  const ZolMathVector2D away = GetWayOut(first);
  // The shift of the reference is taken out here and each dimension adds its own below, so lines
  // that were shifted individually keep that shift.
  const ZolMathPoint2D start = first.middle - reference->GetRecord().lineShift;
  int rank = 0;
  for (ZolDimensionObject* dimension : GetDimensionObjects()) {
    // With a step of 10, the lines of a stack stand at 0, 10 and 20 from the start.
    const ZolMathPoint2D on = start + away * (IsStacked() ? step * rank : 0.0);
    ++rank;
    dimension->Modify([&](ZolDimensionRecord& record) {
      record.MoveLine(on + record.lineShift);
      // Asked after MoveLine, since the box depends on where the line is. A value wider than the
      // measured length counts as narrow.
      const bool isNarrow = dimension->GetBox().width.Norm() > dimension->GetFigure().value;
      // While automatic funnels are on, they are decided here alone: a narrow dimension gets a
      // default funnel and any other loses the one it had. Angles are left out.
      if (_hasAutoFunnel && !isAngle)
        record.funnel = isNarrow ? std::optional<ZolDimensionRecord::Funnel>({}) : std::nullopt;
    });
  }
}

HRESULT ZolDimensionSystemObject::DoUpdate()
{
  // The dimensions come first, because LayOut starts from their updated figures.
  for (ZolDimensionObject* dimension : GetDimensionObjects()) dimension->Update(ZolBaseUnknown_var());
  if (_stackMode) LayOut();
  return S_OK;
}

// With a point the reference moves there first and the others line up with it; without one they
// line up with the reference where it is.
HRESULT ZolDimensionSystemObject::LineUp(const ZolMathPoint2D* at)
{
  ZolDimensionObject* const reference = GetReference();
  if (!reference) return E_FAIL;
  const Together together(this);
  if (at) reference->Move(*at, 2, 0);
  LayOut();
  return S_OK;
}

// X slides the values along the lines and Y moves the lines away from what is measured.
HRESULT ZolDimensionSystemObject::Move(const ZolMathVector2D& alongAcross, int, int)
{
  ZolDimensionObject* const reference = GetReference();
  if (!reference) return E_FAIL;
  const Together together(this);
  // Kept from before the move, as CarryOthers derives the distance from the old and the new
  // figure.
  const ZolDimensionFigure first = reference->GetFigure();
  const ZolMathVector2D away = GetWayOut(first), slide = away.Turned90() * -alongAcross.GetX();
  MoveLine(reference, first.middle + away * alongAcross.GetY(), slide);
  CarryOthers(*reference, first, slide);
  // A move by nothing serves as a request to lay out the lines anew.
  if (alongAcross.Norm() == 0) LayOut();
  return S_OK;
}

// Takes the other dimensions along by the way that the moved one has gone since the figure from.
void ZolDimensionSystemObject::CarryOthers(const ZolDimensionObject& moved, const ZolDimensionFigure& from,
                                           const ZolMathVector2D& slide)
{
  const ZolDimensionFigure to = moved.GetFigure();
  const ZolMathVector2D away = GetWayOut(from), way = to.middle - from.middle;
  const bool isAngle = from.shape == ZolDimensionFigure::Arc;
  const bool isOnOtherSide = !IsChained() && GetWayOut(to) * away < 0;
  for (ZolDimensionObject* dimension : GetDimensionObjects()) {
    if (dimension == &moved) continue;
    const ZolDimensionFigure figure = dimension->GetFigure();
    const double beyond = (figure.middle - from.middle) * away;
    // Arcs grow or shrink along their own middles by the same radius. When the moved line changes
    // sides, the others are mirrored: with lines at 10 and 20 and the first going to -10, the
    // second steps by -20 - 2 * 10 = -40 and ends at -20, still 10 further out.
    const ZolMathVector2D step = isAngle         ? GetWayOut(figure) * (way * away)
                                 : isOnOtherSide ? way - away * (2 * beyond)
                                                 : way;
    MoveLine(dimension, figure.middle + step, slide);
  }
}

// Nothing follows in a chain, without the stack mode, or when the line stayed in its place. The
// values do not slide along here.
void ZolDimensionSystemObject::MoveOthers(const ZolDimensionObject& moved, const ZolDimensionFigure& from)
{
  if (IsChained() || !_stackMode || moved.GetFigure().middle == from.middle) return;
  const Together together(this);
  CarryOthers(moved, from, {});
}

// ---- the values

HRESULT ZolDimensionSystemObject::AlignValues()
{
  ZolDimensionObject* const reference = GetReference();
  if (!reference) return E_FAIL;
  // Only the values of a stack can stand under one another; in other systems aligning means going
  // back to the default places.
  if (!IsStacked()) return Restore();
  const Together together(this);
  // Taken before the loop, which moves the reference as well.
  const ZolMathPoint2D value = reference->GetValuePlace(reference->GetRecord().valueShift);
  for (ZolDimensionObject* dimension : GetDimensionObjects()) dimension->Move(value, 1, 0);
  return S_OK;
}

HRESULT ZolDimensionSystemObject::Restore()
{
  const Together together(this);
  for (ZolDimensionObject* dimension : GetDimensionObjects()) dimension->RestoreValuePosition();
  return S_OK;
}

HRESULT ZolDimensionSystemObject::SetAutoFunnel(int on)
{
  // The lines are laid out only when Assign reports a change.
  if (Assign(_hasAutoFunnel, on != 0)) LayOut();
  return S_OK;
}

HRESULT ZolDimensionSystemObject::HasAutoFunnel(int& on)
{
  on = _hasAutoFunnel;
  return S_OK;
}

HRESULT ZolDimensionSystemObject::GetStackMode(int& mode)
{
  mode = _stackMode;
  return S_OK;
}

// Sets the mode without moving a line; DoUpdate and MoveOthers look at it the next time they run.
HRESULT ZolDimensionSystemObject::SetStackMode(int mode)
{
  ZOL_CHECK_TRUE(mode == 0 || mode == 1, return E_INVALIDARG);
  Assign(_stackMode, mode);
  return S_OK;
}
