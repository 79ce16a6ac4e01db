/*
 * Works out the colours and the drawing pattern for the cut face of a solid from its rep path. The
 * colours come straight from the graphic attributes of the reps. The pattern takes a longer way:
 * from the reps to the objects behind them, to the material applied there, and to its drafting
 * domain. Where nothing is found, the values set before the call remain as defaults.
 */
#include "ZolQelCappingStyle.h"

#include "Zol3DReps.h"
#include "ZolIBasicTool.h"
#include "ZolIDrwMaterial.h"
#include "ZolIMaterialReference.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavRepOccurrence.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolMaterial.h"
#include "ZolPickPath.h"

// Red is in the highest byte and alpha in the lowest: 0xFF804020 gives 255, 128, 64 and 32.
ZolQelCappingColor ZolQelCappingColor::FromWord(unsigned int color)
{
  const auto byte = [color](int shift) { return static_cast<int>(color >> shift & 0xFF); };
  return {byte(24), byte(16), byte(8), byte(0)};
}

// A component out of range would spill into its neighbours, so a colour becomes 0 and alpha 255:
// -1, -1, -1 with alpha 300 gives 0x000000FF.
unsigned int ZolQelCappingColor::ToWord() const
{
  const auto byte = [](int value, unsigned int otherwise) {
    return value >= 0 && value < 256 ? static_cast<unsigned int>(value) : otherwise;
  };
  return byte(red, 0) << 24 | byte(green, 0) << 16 | byte(blue, 0) << 8 | byte(alpha, 255);
}

void ZolQelCappingStyle::ReadRepColors(const ZolRepPath& path)
{
  constexpr unsigned int GivesColor = 0x404;  // to all below it
  // From the top down, since the highest rep that hands its colour down overrules the solid
  // itself. One of the two bits is enough.
  for (const ZolVar<ZolRep>& rep : path.GetReps()) {
    if (!(rep->GetInheritanceMode() & GivesColor)) continue;
    const int alpha = fill.alpha;
    fill = ZolQelCappingColor::FromWord(rep->GetGraphicAttributeSet().GetWord(1));
    // The alpha in the word does not count here: 0x80808040 over a fill with alpha 255 gives 128,
    // 128, 128, 255.
    fill.alpha = alpha;
    contour = {0, 0, 0, contour.alpha};
    return;
  }
  for (auto rep = path.GetReps().rbegin(); rep != path.GetReps().rend(); ++rep) {
    const auto* const solid = dynamic_cast<const ZolSurfacicRep*>(rep->GetObject());
    if (!solid) continue;
    // Only the surfacic rep nearest the leaf is asked. Without attributes of its own, the fill
    // keeps the value it had.
    if (solid->HasOwnAttributeSet())
      fill = ZolQelCappingColor::FromWord(solid->GetGraphicAttributeSet().GetWord(1));
    // If several secondary sets are in use, the last one gives the contour.
    for (int i = 0; i < ZolSurfacicRep::SecondaryCount; ++i)
      if (solid->GetSecondaryIndex(i))
        contour = ZolQelCappingColor::FromWord(solid->GetSecondaryAttributeSet(i).GetWord(1));
    return;
  }
}

namespace {

/** The body that the reps show, where it is used. */
ZolVar<ZolOmbObjectInContext> FindObjectInContext(const ZolRepPath& path)
{
  ZolBaseUnknown_var body;
  ZolIPLMComponent_var representation;
  std::vector<ZolIPLMComponent_var> occurrences;  // from the leaf up
  for (auto rep = path.GetReps().rbegin(); rep != path.GetReps().rend(); ++rep) {
    const ZolBaseUnknown_var object = (*rep)->GetIdentificator().GetObject();
    if (!object) continue;
    // The first body met from the leaf up is kept, while the representation below is overwritten
    // on the way, so that the one nearest the top remains.
    if (!body && ZolIBasicTool_var(object)) body = object;
    if (const ZolIPLMNavRepOccurrence_var used = object) {
      ZolIPLMNavRepReference* reference = nullptr;
      used->GetRelatedReference(reference);
      representation = ZolTake(reference);
    } else if (ZolIPLMNavOccurrence_var(object)) {
      occurrences.push_back(object);
    }
  }
  if (!body && !representation) return nullptr;
  ZolListPtrZolIPLMComponent fromTop;
  // The context is given from the top, so the order is turned round: C, B, A becomes A, B, C.
  for (auto occurrence = occurrences.rbegin(); occurrence != occurrences.rend(); ++occurrence)
    fromTop.Append(*occurrence);
  const auto found = ZolTake(ZolOmbObjectInContext::CreateObjectInContext(fromTop, representation, body));
  ZOL_CHECK_TRUE(found);
  return found;
}

ZolIDrwPattern_var FindPattern(const ZolRepPath& path)
{
  const ZolVar<ZolOmbObjectInContext> object = FindObjectInContext(path);
  if (!object) return nullptr;
  ZolBaseUnknown* applied = nullptr;
  ZolMatAppliedAccess::GetMaterialCore(object, ZolIMaterialReference::ClassName(), applied);
  const ZolIMaterialReference_var material = ZolTake(applied);
  if (!material) return nullptr;

  ZolListValZolBaseUnknown_var domains;
  material->ListDomains(ZolMaterialTools::GetDomainDraftingType(), domains);
  for (const ZolIMaterialDomain_var domain : domains) {
    ZOL_CHECK_PTR(domain, continue);
    ZolBaseUnknown_var feature, pattern;
    // A domain without this feature is passed over. The first one that has it ends the search,
    // even when its pattern is null.
    if (FAILED(domain->GetFeature("DrwFeatureMaterial", feature)) || !feature) continue;
    const ZolIDrwMaterial_var look = feature;
    ZOL_CHECK_TRUE(look, return nullptr);
    look->GetPattern(pattern);
    return pattern;
  }
  return nullptr;
}

}  // namespace

void ZolQelCappingStyle::ReadMaterial(const ZolRepPath& path)
{
  const ZolIDrwPattern_var found = FindPattern(path);
  DrwPatternDescription description;
  if (!found || FAILED(found->GetDescription(description))) return;
  pattern = description;
  if (const ZolIDrwMotifPattern_var motif = found) graphicMaterial = ZolTake(motif->GetGraphicMaterial(1.0));
}
