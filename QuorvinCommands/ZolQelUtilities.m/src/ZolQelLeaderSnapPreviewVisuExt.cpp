/*
 * Draws each snap of a leader preview as a line along the snapped direction, a tick that depends
 * on the mode, and an arc between the two. Build2DRep takes the lists from the preview, converts
 * the points to top coordinates and collects one representation for each snap in a bag. Snaps
 * without a known mode are not drawn.
 */
#include "ZolQelLeaderSnapPreviewVisuExt.h"

#include "ZolHandleDrawing.h"
#include "ZolI2DGeoVisu.h"
#include "ZolQel2DLineHandleGP.h"
#include "ZolQelCircleGP.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolRep.h"
#include "ZolViewer.h"

namespace {

class ZolEDrwLeaderSnapPreview2DGeoVisu : public ZolQelLeaderSnapPreviewVisuExt {
  ZOL_CLASS(ZolEDrwLeaderSnapPreview2DGeoVisu);

public:
  ZolEDrwLeaderSnapPreview2DGeoVisu()
  {
    ZolQelSettingsToolbox::ReadHandleRefSize(ZolQelSettingsDrafting, _refSize);
  }
  ZolRep* BuildRep() override { return Build2DRep(); }
};

ZOL_REGISTER(ZolEDrwLeaderSnapPreview2DGeoVisu, DataExtension, ZolI2DGeoVisu, "ZolDrwLeaderSnapPreview");

/** The way from the snapped point on which the tick stands; null where nothing snapped. */
ZolMathVector2D GetTick(int mode, const ZolMathVector2D& along)
{
  switch (mode) {
    // Opposite to the line, so the arc becomes a half circle; the other modes put the tick at a
    // right angle to it.
    case ZolQelAnnotPositionLeaderInfos::AcrossReference: return -along;
    case ZolQelAnnotPositionLeaderInfos::AlongReference:
    case ZolQelAnnotPositionLeaderInfos::Vertical: return -along.Turned90();
    case ZolQelAnnotPositionLeaderInfos::Horizontal: return along.Turned90();
    default: return {};
  }
}

ZolGraphicAttributeSet GetAttributes(ZolViewer& viewer)
{
  ZolGraphicAttributeSet attributes = ZolHandleAttributes(0, 0, 0);
  ZolSetSnapColor(attributes, viewer);
  attributes.SetPickable(0);  // the user picks what lies below
  return attributes;
}

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolEDrwLeaderSnapPreview2DGeoVisu);
ZOL_REGISTER(ZolQelLeaderSnapPreviewVisuExt, Implementation, ZolExtIVisu, "ZolNull");

ZolRep* ZolQelLeaderSnapPreviewVisuExt::Build2DRep()
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZOL_CHECK_PTR(viewer, return nullptr);
  const ZolGraphicAttributeSet attributes = GetAttributes(*viewer);
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  const auto* const preview = ZolSysDynamicCast<ZolQelLeaderSnapPreview>(GetImpl());
  // From here on an early exit returns the empty bag; null is returned only when there is no
  // viewer.
  ZOL_CHECK_PTR(preview, return bag);
  if (!preview->GetSnapFlag()) return bag;

  ZolRawCollint modes;
  ZolListValZolMathPoint2D points;
  ZolList<ZolMathVector2D> vectors;
  preview->GetSnapInfo(modes, points, vectors);
  ZOL_CHECK_TRUE(modes.Size() == points.Size() && points.Size() == vectors.Size(), return bag);

  const ZolQozCoordConverter converter = preview->GetCoordConverter();
  // A size that is zero or negative is replaced by 2.
  const double size = _refSize > 0 ? _refSize : 2;
  for (int i = 1; i <= modes.Size(); ++i) {
    constexpr double shortest = 4;
    ZolMathPoint2D from = points[i];
    // Short vectors are stretched to 4 so that the line remains visible: a length of 1 gives 4, a
    // length of 6 stays 6. This is measured before the conversion.
    ZolMathPoint2D to = from + ZolMathDirection2D(vectors[i]) * std::max(shortest, vectors[i].Norm());
    converter.LeafToTop(from);
    converter.LeafToTop(to);
    // Taken between the converted ends, so it carries the turn and scale of the path but not its
    // shift.
    const ZolMathVector2D along = to - from;
    ZolMathVector2D tick = GetTick(modes[i], along);
    // A mode that gives no tick leaves a null vector, which cannot be normalized, and the snap is
    // skipped.
    if (tick.Normalize()) continue;

    // The sector is signed, from the tick to the line, while the arc below is given from its lower
    // angle to its higher one. A tick at π/2 and a line at 0 give a sector of -π/2, so the arc
    // runs from 0 to π/2.
    const double onTick = ZolMathVector2D(1, 0).GetAngleTo(tick), sector = tick.GetAngleTo(along);
    const ZolMathPoint2Df centre(from);
    auto* const rep = new Zol2DCustomRep;
    rep->AddGP(new ZolQel2DLineHandleGP(centre, ZolMathVector2Df(along), 1), attributes);
    // The tick is longer than the arc's radius, so it sticks out: with size 2 they are 6 and 4.
    rep->AddGP(new ZolQel2DLineHandleGP(centre, ZolMathVector2Df(tick * (3 * size)), 0), attributes);
    rep->AddGP(new ZolQelCircleGP(centre, static_cast<float>(2 * size),
                                  static_cast<float>(onTick + std::min(sector, 0.0)),
                                  static_cast<float>(onTick + std::max(sector, 0.0)), 0),
               attributes);
    bag->AddChild(rep);
  }
  return bag;
}
