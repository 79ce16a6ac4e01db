/*
 * Lets the user pick a bounded line as the chamfer or as one of its references. The pointers given
 * to the constructor settle the role: none for the chamfer, the first for the first reference,
 * both for the second. They are read again at each decision, so the variables behind them must
 * outlive the agent. DecodePath passes on what IsWanted accepts, and for edges measured by faces
 * ChooseFace has the last word.
 */
#include "ZolDrwChamferDimPickAgent.h"

#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "ZolChamferFaces.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIView.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolDrwChamferDimPickAgent, Implementation, ZolPathElementAgent, "ZolNull");

ZolDrwChamferDimPickAgent::ZolDrwChamferDimPickAgent(const ZolString& name,
                                                     const ZolVar<ZolPathElement>* chamfer,
                                                     const ZolVar<ZolPathElement>* firstReference)
    : ZolPathElementAgent(name, IDMLine2D::ClassName(), PicksGeometry | PicksOne),
      _chamfer(chamfer),
      _firstReference(firstReference)
{}

ZolPathElement* ZolDrwChamferDimPickAgent::DecodePath(ZolPathElement* path)
{
  const ZolVar<ZolPathElement> line = ZolTake(ZolPathElementAgent::DecodePath(path));
  // The local holder gives up its reference on return, so one is added for the caller, who has to
  // release it.
  return line && IsWanted(*line) ? line->AddRef(), line.operator->() : nullptr;
}

static bool IsBounded(const ZolBaseUnknown_var& element)
{
  const IDMCurve2D_var curve = element;
  double ends[4];
  const double limit = ZolQozTolerances(element).GetTolerance(ZolQozTolerances::Limit);
  // A line whose ends cannot be had, or reach the limit of the model, counts as endless and is
  // refused.
  return curve && SUCCEEDED(curve->GetEndPoints(ends, ends + 2)) &&
         std::ranges::all_of(ends, [limit](double coordinate) { return std::abs(coordinate) < limit; });
}

bool ZolDrwChamferDimPickAgent::IsWanted(const ZolPathElement& path) const
{
  const ZolBaseUnknown_var line = path.GetLeafElement();
  if (ZolIDrwCenterLine_var(line) || ZolIDrwAxisLine_var(line) || !IsBounded(line)) return false;
  const ZolIDrawItem_var edge = line;
  // A line that is no generated edge has no faces to check.
  if (!edge) return true;
  const ZolIView_var view = path.FindElement(ZolIView::ClassId());
  const ZolEdgeMeasuring measuring = ZolGetEdgeMeasuring(view);
  return measuring == ZolEdgesByFaces ? ChooseFace(edge, view) != ZolNoFace : measuring == ZolEdgesAsDrawn;
}

ZolChamferFace ZolDrwChamferDimPickAgent::ChooseFace(const ZolIDrawItem_var& edge,
                                                     const ZolIView_var& view) const
{
  const auto facesOf = [](const ZolPathElement* path) {
    // A path not yet picked gives a set without faces.
    return path ? ZolChamferFaces(path->GetLeafElement(), path->FindElement(ZolIView::ClassId()))
                : ZolChamferFaces({}, {});
  };
  const ZolChamferFaces faces(edge, view);
  if (!_chamfer) return faces.AsChamfer();
  const ZolChamferFace chamfer = facesOf(*_chamfer).AsChamfer();
  if (!_firstReference) return faces.AsFirstReference(chamfer);
  // The first reference is judged again by the rule under which it was picked, as the second
  // depends on it: with a conical chamfer and a round first reference, a flat or a round face will
  // do.
  return faces.AsSecondReference(chamfer, facesOf(*_firstReference).AsFirstReference(chamfer));
}
