/*
 * Creates the text that shows a view's name and places it beside what is drawn of the view. The
 * text is a child of the view and is known by a flag, so FindNameText is the one way to it, from
 * here and through the interface adapters. Creation hands over to the standard placing, which
 * hands over to PositionViewText. That measures the drawn boxes, looks for a free strip below or
 * above them in sheet coordinates, and turns the found point back into view coordinates.
 */
#include "ZolDlcViewTextToolbox.h"

#include "Zol2DBoundingBox.h"
#include "ZolColorMap.h"
#include "ZolDfsBoundsToolbox.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawList.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwText.h"
#include "ZolIQesViewText.h"
#include "ZolRender.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"
#include "ZolWrittenElements.h"

// Children are counted from 1. Only direct children are looked at, and the first flagged text
// wins.
static ZolTextObject* FindNameText(const ZolViewObject& view)
{
  for (int i = 1; i <= view.GetChildCount(); ++i)
    if (auto* const text = dynamic_cast<ZolTextObject*>(view.GetChild(i)); text && text->IsViewName())
      return text;
  return nullptr;
}

// ---- from the view to its text and back

class ZolViewTextAccess : public ZolIQesViewTextAccess {
  ZOL_CLASS(ZolViewTextAccess);

public:
  HRESULT GetViewText(ZolBaseUnknown_var& text) override
  {
    text = FindNameText(*ZolSysDynamicCast<ZolViewObject>(GetImpl()));
    return text ? S_OK : E_FAIL;
  }
};
ZOL_REGISTER(ZolViewTextAccess, CodeExtension, ZolIQesViewTextAccess, "ZolViewObject");
ZOL_BOA(ZolIQesViewTextAccess, ZolViewTextAccess);

class ZolViewOfText : public ZolIQesViewText {
  ZOL_CLASS(ZolViewOfText);

public:
  HRESULT GetView(ZolBaseUnknown_var& view) override
  {
    view = ZolViewObject::Find(GetImpl());
    return view ? S_OK : E_FAIL;
  }
};
ZOL_REGISTER(ZolViewOfText, CodeExtension, ZolIQesViewText, "ZolTextObject");
ZOL_BOA(ZolIQesViewText, ZolViewOfText);

// ---- services

/** What is seen of a view on the sheet; empty where there is nothing. */
struct SeenBoxes {
  Zol2DBoundingBox part;
  std::vector<Zol2DBoundingBox> writing;  // each line and text, without the name of the view
};

static SeenBoxes GetSeenBoxes(ZolViewObject& view)
{
  SeenBoxes seen;
  const ZolIVisu_var visu = ZolVisManager::FindVisu(&view, ZolI2DGeoVisu::ClassId());
  if (!visu) return seen;
  // Has to come before the draw, since the list records only what the representation holds by
  // then.
  ZolVisManager::GetVisManager()->ShowNewObjects();
  const ZolFeatureObject* const name = FindNameText(view);
  ZolDrawList drawn;
  const ZolColorMap colors;
  ZolRender(drawn, nullptr, nullptr, colors, 1, 1).DrawRep(visu->GiveRep(), 0);
  for (const ZolDrawList::Record& record : drawn.records) {
    const std::vector<ZolRep*> reps = drawn.GetReps(record);  // first that of the view
    // The second representation on the path is taken, not the last, so whatever is drawn beneath a
    // child counts as that child. A record with a path of one entry has no element.
    const ZolBaseUnknown_var element = reps.size() > 1 ? reps[1]->GetIdentificator().GetObject() : nullptr;
    const Zol2DBoundingBox box = ZolDfsBoundsToolbox::GetSeenBox(drawn, record);
    // The name text is left out, or its former place would push it away from itself each time it
    // is placed again.
    if (element == name || box.IsEmpty()) continue;
    if (ZolIsWritten(element))
      seen.writing.push_back(box);
    else
      seen.part.Add(box);
  }
  return seen;
}

/** From the start onwards, behind all that leaves less than this room before the next. Each is given from its near to its far
 * end. */
static double FindRoom(double start, double room, std::vector<std::pair<double, double>> taken)
{
  // Sorting lets the loop stop at the first interval that begins far enough away, and max keeps an
  // interval inside another from pulling the start back. With start 0, room 10 and taken 8 to 12,
  // -2 to 3 and 30 to 35, the start moves to 3, then to 12, and stays there because 30 is beyond
  // 22.
  std::ranges::sort(taken);
  for (const auto& [near, far] : taken) {
    if (near >= start + room) break;
    start = std::max(start, far);
  }
  return start;
}

HRESULT ZolDlcViewTextToolbox::CreateAndPositionViewText(const ZolBaseUnknown_var& view, ZolPathElement* path,
                                                         unsigned char, unsigned char)
{
  auto* const holder = ZolSysDynamicCast<ZolViewObject>(view);
  ZOL_CHECK_PTR(holder, return E_INVALIDARG);
  // Tested before the lock, so a sheet's own view gives S_FALSE even when it is locked.
  if (holder->IsSheetsOwn()) return S_FALSE;
  if (holder->IsLockedOnSheet()) return E_FAIL;
  if (!FindNameText(*holder)) {
    ZolUnicodeString name;
    holder->GetAlias(name);
    const ZolIAnnBaseFactory_var factory = view;
    const ZolIDrwText_var text = factory ? factory->CreateText(0, 0, name) : nullptr;
    ZOL_CHECK_HANDLER(text, return E_FAIL);
    // Must be set before the placing below: without the flag FindNameText would not see the text,
    // nothing would be placed, and the next call would create a second one.
    ZolSysDynamicCast<ZolTextObject>(text)->SetViewName(true);
  }
  return PositionViewTextAccordingToStandard(view, path);
}

HRESULT ZolDlcViewTextToolbox::PositionViewText(const ZolBaseUnknown_var& view, ZolPathElement*,
                                                int alignment)
{
  auto* const holder = ZolSysDynamicCast<ZolViewObject>(view);
  ZOL_CHECK_PTR(holder, return E_INVALIDARG);
  // The range also guards the index into the places further down.
  ZOL_CHECK_TRUE(alignment >= BelowMiddle && alignment <= AboveRight, return E_INVALIDARG);
  ZolTextObject* const text = FindNameText(*holder);
  if (!text) return S_FALSE;
  if (holder->IsLockedOnSheet()) return E_FAIL;

  // Beside the part as it lies on the sheet, in the first place that is clear of what is written about it.
  auto [part, writing] = GetSeenBoxes(*holder);
  // A view with nothing but writing is measured by that writing, which still counts as an obstacle
  // as well. With nothing drawn at all, the position of the view serves as a box of one point.
  if (part.IsEmpty())
    for (const Zol2DBoundingBox& box : writing) part.Add(box);
  const ZolViewPlacement& placement = holder->GetPlacement();
  if (part.IsEmpty()) part.AddPoint(float(placement.position.GetX()), float(placement.position.GetY()));
  const double left = part.GetXMin(), right = part.GetXMax(), middle = (left + right) / 2;

  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
  text->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  // Distances between corners hold however the text is turned. The scale brings them to the sheet
  // units of the boxes.
  const double width = bottomLeft.DistanceTo(bottomRight) * placement.scale,
               height = bottomLeft.DistanceTo(topLeft) * placement.scale;
  // One search serves both directions: downwards the heights are negated, so a box from -30 to -20
  // becomes the interval 20 to 30.
  std::vector<std::pair<double, double>> downwards, upwards;
  for (const Zol2DBoundingBox& box : writing) {
    // Writing wholly to the left or right of both the part and a text centred on it cannot be in
    // the way.
    if (box.GetXMax() < std::min(left, middle - width / 2) ||
        box.GetXMin() > std::max(right, middle + width / 2))
      continue;
    downwards.emplace_back(-box.GetYMax(), -box.GetYMin());
    upwards.emplace_back(box.GetYMin(), box.GetYMax());
  }
  constexpr double Gap = 5;
  // The room includes a gap on both sides of the text. With the part ending at 0, a height of 10
  // and writing from -12 to -4, the room is 20, the search moves from 0 to 12, and the text hangs
  // from -17.
  const double room = height + 2 * Gap, below = -FindRoom(-part.GetYMin(), room, downwards) - Gap,
               above = FindRoom(part.GetYMax(), room, upwards) + Gap;
  // The order must follow the Alignment values, as the alignment less BelowMiddle is the index:
  // BelowRight, 3, takes the third entry. Texts below hang from their top edge and texts above
  // stand on their bottom edge.
  const struct {
    ZolDrwAnchorPoint anchor;
    double x, y;
  } places[] = {{ZolDrwAnchorTopCenter, middle, below}, {ZolDrwAnchorTopLeft, left, below},
                {ZolDrwAnchorTopRight, right, below},   {ZolDrwAnchorBottomCenter, middle, above},
                {ZolDrwAnchorBottomLeft, left, above},  {ZolDrwAnchorBottomRight, right, above}};
  const auto& place = places[alignment - BelowMiddle];
  text->SetAnchorPoint(place.anchor);
  const ZolMathPoint2D inView = placement.ToView(ZolMathPoint2D(place.x, place.y));
  const HRESULT result = text->SetPosition(inView.GetX(), inView.GetY());
  // Sent whatever SetPosition returned, as the anchor has been set by then.
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  return result;
}

HRESULT ZolDlcViewTextToolbox::PositionViewTextAccordingToStandard(const ZolBaseUnknown_var& view,
                                                                   ZolPathElement* path)
{
  return PositionViewText(view, path, BelowMiddle);
}
