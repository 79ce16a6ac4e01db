/*
 * Judges edges by the faces that meet in them, to find out whether they can be a chamfer or one of
 * its two references. ZolChamferFaces collects the kinds of faces of one edge as bits, and the
 * roles are then settled in order: the chamfer, the first reference in view of the chamfer, the
 * second in view of both. ZolFindChamferFaces instead looks for one matching face on each of three
 * given edges. ZolGetEdgeMeasuring tells beforehand whether faces matter in a view at all.
 */
#include "ZolChamferFaces.h"

#include "ZolDftBRepToolBox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolIDrawItem.h"
#include "ZolIView.h"
#include "ZolQelSettingsToolbox.h"

/** Null when no such face meets in the edge. */
static ZolBaseUnknown_var FindFace(const ZolIDrawItem_var& edge, const ZolIView_var& view,
                                   ZolChamferFace kind)
{
  const int viewing = kind == ZolFlatFace ? 0 : 1;
  ZolListValZolBaseUnknown_var faces;
  ZolDftBRepToolBox::ChooseFace(edge, view, viewing, kind, faces);
  // The list counts from 1; of several faces the first is taken.
  return faces.Size() ? faces[1] : ZolBaseUnknown_var();
}

std::vector<ZolBaseUnknown_var> ZolFindChamferFaces(const std::array<ZolIDrawItem_var, 3>& edges,
                                                    const ZolIView_var& view)
{
  // Each row names the kinds wanted of the three edges, in the order of the edges. The first row
  // found complete wins, so three flat faces come before any cone.
  static constexpr ZolChamferFace Chamfers[][3] = {
      {ZolFlatFace, ZolFlatFace, ZolFlatFace},       {ZolConicalFace, ZolFlatFace, ZolRoundFace},
      {ZolConicalFace, ZolFlatFace, ZolConicalFace}, {ZolConicalFace, ZolRoundFace, ZolFlatFace},
      {ZolConicalFace, ZolRoundFace, ZolRoundFace},  {ZolConicalFace, ZolConicalFace, ZolFlatFace}};
  for (const auto& kinds : Chamfers) {
    std::vector<ZolBaseUnknown_var> faces;
    for (std::size_t i = 0; i < edges.size(); ++i)
      if (const ZolBaseUnknown_var face = FindFace(edges[i], view, kinds[i])) faces.push_back(face);
    // A row with a face missing is dropped whole, so the result has either three faces or none.
    if (faces.size() == edges.size()) return faces;
  }
  return {};
}

ZolChamferFaces::ZolChamferFaces(const ZolIDrawItem_var& edge, const ZolIView_var& view)
{
  // With a null edge or view no bit is set, and the roles below then come out as ZolNoFace.
  for (const ZolChamferFace kind : {ZolFlatFace, ZolRoundFace, ZolConicalFace})
    if (edge && view && FindFace(edge, view, kind)) _kinds |= 1 << kind;
}

ZolChamferFace ZolChamferFaces::AsChamfer() const
{
  // A cone counts only when it is alone: an edge between a cone and a flat face is taken as flat.
  if (HasOnly(ZolConicalFace)) return ZolConicalFace;
  return Has(ZolFlatFace) ? ZolFlatFace : ZolNoFace;
}

ZolChamferFace ZolChamferFaces::AsFirstReference(ZolChamferFace chamfer) const
{
  if (chamfer == ZolConicalFace && Has(ZolRoundFace)) return ZolRoundFace;
  if (chamfer == ZolConicalFace && HasOnly(ZolConicalFace)) return ZolConicalFace;
  return Has(ZolFlatFace) ? ZolFlatFace : ZolNoFace;
}

ZolChamferFace ZolChamferFaces::AsSecondReference(ZolChamferFace chamfer, ZolChamferFace first) const
{
  // Beside a flat first reference, the second one of a conical chamfer must be purely round or
  // purely conical; a mixed edge is refused.
  if (chamfer == ZolConicalFace && first == ZolFlatFace) {
    for (const ZolChamferFace kind : {ZolRoundFace, ZolConicalFace})
      if (HasOnly(kind)) return kind;
    return ZolNoFace;
  }
  if (Has(ZolFlatFace)) return ZolFlatFace;
  return chamfer == ZolConicalFace && first == ZolRoundFace && Has(ZolRoundFace) ? ZolRoundFace : ZolNoFace;
}

// The order of a and b makes no difference. A flat chamfer needs a flat face on both; a conical
// one needs a turned edge against a flat one, or a round face on both.
bool ZolChamferFaces::LiesBetween(const ZolChamferFaces& a, const ZolChamferFaces& b) const
{
  const bool isFlat[] = {a.Has(ZolFlatFace), b.Has(ZolFlatFace)};
  if (!HasOnly(ZolConicalFace)) return Has(ZolFlatFace) && isFlat[0] && isFlat[1];
  const auto isTurned = [](const ZolChamferFaces& faces) {
    return faces.HasOnly(ZolRoundFace) || faces.HasOnly(ZolConicalFace);
  };
  return (isTurned(a) && isFlat[1]) || (isTurned(b) && isFlat[0]) ||
         (a.Has(ZolRoundFace) && b.Has(ZolRoundFace));
}

ZolEdgeMeasuring ZolGetEdgeMeasuring(const ZolIView_var& view)
{
  enum { Never = 0, AlwaysAsDrawn = 2 };
  int forced = 1;
  ZolQelSettingsToolbox::ReadDimForce2D(ZolQelSettingsDrafting, forced);
  // The value 2 has edges measured as drawn even where the view allows links to 3D. With 0 or 1
  // such a view goes by faces; in another view 0 refuses the edge and 1 takes it as drawn.
  if (forced != AlwaysAsDrawn && ZolDfuDSVToolbox::AllowsLinksTo3D(view)) return ZolEdgesByFaces;
  return forced == Never ? ZolEdgesRefused : ZolEdgesAsDrawn;
}
