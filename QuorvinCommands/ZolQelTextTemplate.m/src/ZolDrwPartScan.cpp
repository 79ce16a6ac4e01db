/*
 * Traces a picked cell of a solid back through the features that shaped it. The cell is turned
 * into faces, and a face with a readable history yields an iterator holding a feature, its scope
 * and a node. Advancing an iterator climbs from its node to the next one above that reports an
 * operation. An iterator left empty marks the end of the climb, so a success code alone does not
 * mean there is another feature.
 */
#include "ZolDrwPartScan.h"

#include "ZolGenericNaming.h"
#include "ZolIBRepAccess.h"
#include "ZolIFVertex.h"
#include "ZolIREdge.h"
#include "ZolIRSur.h"
#include "ZolPartFeatures.h"

// Lists count from 1. A node with several parents is followed through its first one.
static ZolBrpObject* GetFirstParent(const ZolBrpObject* node)
{
  const ZolListPtrZolBrpObject* const parents = node->GetParents();
  return parents && parents->Size() ? (*parents)[1] : nullptr;
}

/** The node itself or the first above it that an operation has left; null when the history breaks off before. */
static ZolBrpObject* FindReport(ZolBrpObject* node)
{
  while (node && !ZolMfGNServices::GetReportType(node)) node = GetFirstParent(node);
  return node;
}

static ZolISpecObject_var FindMasterFeature(const ZolBrpScope& scope)
{
  const ZolISpecObject_var feature = ZolMfBRepServices::FindFeature(scope, 0);
  return feature ? ZolMfProceduralServices::GetMasterFeature(feature, 0) : nullptr;
}

HRESULT ZolDrwPartScan::CreateIterators(const ZolIBRepAccess_var& cell,
                                        std::vector<ZolDrwScanIterator>& iterators)
{
  iterators.clear();
  ZOL_CHECK_HANDLER(cell, return E_UNEXPECTED);
  std::vector<ZolIRSur_var> faces;
  if (const ZolIRSur_var face = cell) {
    faces = {face};
  } else if (const ZolIREdge_var edge = cell) {
    // A null face from here is refused by InitIterator and skipped below.
    faces = {edge->GetAdjacentFace(1), edge->GetAdjacentFace(2)};
  } else if (const ZolIFVertex_var vertex = cell) {
    ZolListPtrZolIBRepAccess around;
    vertex->GetFaces(around);
    for (ZolIBRepAccess* const face : around) faces.push_back(ZolTake(face));
  } else if (ZolIBorderREdge_var(cell) || ZolIWireREdge_var(cell) || ZolIBorderFVertex_var(cell)) {
    // These cells get their feature directly; scope and node stay at their defaults, as no face
    // history is read.
    iterators.push_back({ZolTake(cell->GetFeature())});
  } else {
    // A wire vertex is accepted but gives no face to trace, so the list stays empty.
    ZOL_CHECK_HANDLER(ZolIWireFVertex_var(cell));
  }
  for (const ZolIRSur_var& face : faces) {
    ZolDrwScanIterator iterator;
    ZOL_CHECK_TRUE(SUCCEEDED(InitIterator(face, iterator)), continue);
    iterators.push_back(iterator);
  }
  return S_OK;
}

// The iterator is emptied first, so a failure leaves no stale start. On success the feature can
// still be null, when none is found for the scope.
HRESULT ZolDrwPartScan::InitIterator(const ZolIRSur_var& face, ZolDrwScanIterator& iterator)
{
  iterator = {};
  ZOL_CHECK_HANDLER(face, return E_UNEXPECTED);
  ZolListPtrZolBrpObject nodes;
  face->GetNodes(nodes);
  ZolBrpObject* const report = nodes.Size() ? FindReport(nodes[1]) : nullptr;
  ZOL_CHECK_PTR(report && report->GetScope(), return E_UNEXPECTED);
  iterator = {FindMasterFeature(*report->GetScope()), report->GetScope(), report};
  return S_OK;
}

/** Features that work on the whole solid: those before them say nothing about a cell of it. */
static bool EndsClimb(const ZolISpecObject_var& feature)
{
  return ZolIDraft_var(feature) || ZolIThick_var(feature) || ZolIShell_var(feature) ||
         ZolIHWRScaling_var(feature) || ZolIHWRAffinity_var(feature) || ZolIFillet_var(feature) ||
         ZolIChamfer_var(feature);
}

HRESULT ZolDrwPartScan::NextFeature(ZolDrwScanIterator& iterator)
{
  // The old state moves out here, and the iterator stays empty unless the last step is reached.
  const ZolDrwScanIterator from = std::exchange(iterator, {});
  ZOL_CHECK_TRUE(from.IsComplete(), return E_INVALIDARG);
  if (ZolMfGNServices::GetReportType(from.node) && EndsClimb(from.feature)) return S_FALSE;
  const auto* const body = dynamic_cast<ZolBody*>(from.scope->GetAssociatedObject(1));
  ZOL_CHECK_PTR(body, return E_UNEXPECTED);
  ZolBrpObject* const parent = GetFirstParent(from.node);
  if (!parent) return S_FALSE;
  ZolBrpObject* const report = FindReport(parent);
  // Having no parent is a normal end, but a parent with no report above it is an error.
  ZolBrpScope* const scope = report ? report->GetScope() : nullptr;
  const auto* const former = scope ? dynamic_cast<ZolBody*>(scope->GetAssociatedObject(1)) : nullptr;
  ZOL_CHECK_PTR(former, return E_UNEXPECTED);
  // A change of low dimension ends the climb with S_OK and an empty iterator.
  if (ZolMfTopoServices::GetLowDimension(*former) != ZolMfTopoServices::GetLowDimension(*body)) return S_OK;
  iterator = {FindMasterFeature(*scope), scope, report};
  return S_OK;
}
