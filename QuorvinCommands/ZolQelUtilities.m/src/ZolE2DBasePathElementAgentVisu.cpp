/*
 * Builds the graphic representation of a path element agent: a bag with one small image for each
 * hot point of the selected annotation. AddHotPoints asks the agent for the feature and the
 * indicated position, has the feature's association give the points and the nearest index, and
 * converts the points to sheet coordinates. The bag stays empty unless the agent takes hot points
 * and exactly one element is selected.
 */
#include "Zol2DBasePathElementAgent.h"
#include "ZolExtIVisu.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolQel2DPixelImageRep.h"
#include "ZolQozCoordConverter.h"

/** Shows the hot points of the annotation under the cursor while a command waits for a pick. */
class ZolE2DBasePathElementAgentVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolE2DBasePathElementAgentVisu);

public:
  ZolE2DBasePathElementAgentVisu() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    // The bag is returned even when nothing was added, so an agent without hot points has an empty
    // representation and not a null one.
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    AddHotPoints(*bag);
    return bag;
  }

private:
  void AddHotPoints(Zol2DBagRep& bag) const;
};

ZOL_REGISTER(ZolE2DBasePathElementAgentVisu, DataExtension, ZolI2DGeoVisu, "Zol2DBasePathElementAgent");
ZOL_TIE(ZolI2DGeoVisu, ZolE2DBasePathElementAgentVisu);

void ZolE2DBasePathElementAgentVisu::AddHotPoints(Zol2DBagRep& bag) const
{
  auto* const agent = ZolSysDynamicCast<Zol2DBasePathElementAgent>(GetImpl());
  ZOL_ENSURE_PTR(agent);
  const bool takesHotPoints = agent->GetQelEngBehavior() & Zol2DBasePathElementAgent::TakesHotPoints;
  if (!takesHotPoints || agent->GetNbElementInSO() != 1) return;
  ZolBaseUnknown_var feature;
  agent->GetSelection(feature, 0);
  const ZolIDuiElementAssociation_var association = feature;
  if (!association) return;
  ZolMathPoint2D indicated;
  // The position is the one in the view of the feature, the same coordinates in which the points
  // are compared with it below.
  if (agent->GetIndicationInViewOfFeature(indicated, 0) != S_OK) return;

  const ZolDuiAssocRefType type = agent->GetAssocRefType();
  ZolListValZolMathPoint2D points;
  int nearest = -1;
  const HRESULT found = association->GetHotPointsAndNearestHotPointIdx(type, &indicated, points, nearest);
  ZOL_ENSURE_TRUE(SUCCEEDED(found) && nearest >= 1 && nearest <= points.Size());

  const ZolVar<ZolPathElement> holder = agent->GetHolderPath(agent->GetPathElementFromIndex(0));
  // Starts with the stricter kind, which stays in force if the association sets no other.
  ZolDuiAssocTgtHotPointType hot = ZolAssocCapturedHotPoint;
  association->GetAssocHotPointType(type, hot);
  // Where the hot point must be captured, being nearest is not enough: unless the agent detects it
  // at the indicated position, no index matches and the points are all shown with the ordinary
  // image.
  if (hot == ZolAssocCapturedHotPoint && !agent->IsHotPointDetected(indicated, points[nearest], holder))
    nearest = -1;

  const ZolQozCoordConverter converter(holder);
  for (int i = points.Size(); i >= 1; --i) {
    ZolMathPoint2D onSheet = points[i];
    // Has to come after the detection above, which works on the unconverted points. The copy
    // leaves the list itself in view coordinates.
    converter.LeafToTop(onSheet);
    const char* const image = i == nearest ? "I_QelHotPointNearer.png" : "I_QelHotPoint.png";
    bag.AddChild(new ZolQel2DPixelImageRep(static_cast<float>(onSheet.GetX()),
                                           static_cast<float>(onSheet.GetY()), image, 5, 5));
  }
}
