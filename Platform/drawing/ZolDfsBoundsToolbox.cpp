/*
 * Measures what is really seen of a view by drawing its content into a list of records instead of
 * onto the screen. The box of each record is cut down by the clips around it, and the remaining
 * boxes are joined. The view's method only finds the bag to measure and passes the result on, so
 * the bag and record methods can also be used alone.
 */
#include "ZolDfsBoundsToolbox.h"

#include <array>

#include "ZolColorMap.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIView.h"
#include "ZolRender.h"
#include "ZolVisManager.h"

HRESULT ZolDfsBoundsToolbox::ComputeViewVisuBounds(const ZolIView_var& view, int& status, float& left,
                                                   float& right, float& bottom, float& top)
{
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  const ZolIVisu_var visu = ZolVisManager::FindVisu(view, ZolI2DGeoVisu::ClassId());
  auto* const bag = visu ? dynamic_cast<Zol2DBagRep*>(visu->GiveRep()) : nullptr;
  if (!bag) return E_FAIL;
  const Zol2DBoundingBox box = GetContentBox(*bag);
  // An empty view is a success as well, so the status has to be read before the four bounds are
  // used.
  status = box.IsEmpty() ? Nothing : Shown;
  left = box.GetXMin(), right = box.GetXMax(), bottom = box.GetYMin(), top = box.GetYMax();
  return S_OK;
}

Zol2DBoundingBox ZolDfsBoundsToolbox::GetContentBox(Zol2DBagRep& bag)
{
  bag.ComputeBoundingElement(0);  // a ditto borrows its content only when somebody asks
  ZolDrawList drawn;
  const ZolColorMap colors;
  ZolRender(drawn, nullptr, nullptr, colors, 1, 1).DrawChildren(bag, 0);
  Zol2DBoundingBox box;
  for (const ZolDrawList::Record& record : drawn.records) box.Add(GetSeenBox(drawn, record));
  return box;
}

Zol2DBoundingBox ZolDfsBoundsToolbox::GetSeenBox(const ZolDrawList& drawn, const ZolDrawList::Record& record)
{
  const auto getBox = [](const auto& points) {
    Zol2DBoundingBox box;
    for (const ZolMathPoint2D& point : points) box.AddPoint(float(point.GetX()), float(point.GetY()));
    return box;
  };
  const bool isSymbol = record.kind == ZolRecordKind::Symbol;  // of constant size on the screen
  // A symbol counts only with its position, since its extent in the view would depend on the zoom.
  Zol2DBoundingBox box = isSymbol ? getBox(std::array{record.position}) : drawn.GetBox(record);
  // Goes from the innermost clip outwards until the index is negative. A box from 0 to 10 in x,
  // with clips from 4 to 20 and from 0 to 6, shrinks to 4 to 10 and then to 4 to 6. Each clip
  // counts with the box around its polygon, so a slanted one may leave more than is seen.
  for (int clip = record.clip; clip >= 0; clip = drawn.clips[clip].outer) {
    const Zol2DBoundingBox inside = getBox(drawn.clips[clip].polygon);
    box = {std::max(box.GetXMin(), inside.GetXMin()), std::min(box.GetXMax(), inside.GetXMax()),
           std::max(box.GetYMin(), inside.GetYMin()), std::min(box.GetYMax(), inside.GetYMax())};
    // Only crossed bounds mean that nothing is left. Equal bounds must pass, because a horizontal
    // or vertical line has a box without height or width.
    if (box.GetXMin() > box.GetXMax() || box.GetYMin() > box.GetYMax()) return {};
  }
  return box;
}
