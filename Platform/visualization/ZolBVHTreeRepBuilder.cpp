/*
 * Flattens a tree of reps into a list of placed bodies that can be cut by planes.
 * RunWithMathTransformation() walks down from the rep once, and each later Cut() goes through the
 * gathered list. The bodies are transformed copies, so a body set on a rep afterwards does not
 * show in the cuts.
 */
#include "ZolBVHTreeRepBuilder.h"

#include "Zol3DReps.h"
#include "ZolPickPath.h"

namespace {

class SolidTree : public ZolPolyBVHTree {
public:
  explicit SolidTree(ZolPolyBVHTreeVisualizationFilter* filter) : _filter(filter) {}

  // Path and placement come by value, so what one branch appends does not reach its siblings.
  void Add(ZolRep* rep, ZolRepPath path, ZolMathTransformation placement)
  {
    if (_filter && _filter->IsLeftOut(rep)) return;
    path.AddChildRep(rep);
    if (const auto* const solid = dynamic_cast<const ZolSurfacicRep*>(rep))
      _solids.push_back({std::make_shared<ZolRepPath>(path), solid->GetBody().Transform(placement)});
    // Multiplied on the right, so the bag's own matrix works first and the outer placement after
    // it. It applies to the children only.
    if (const auto* const bag = dynamic_cast<const Zol3DBagRep*>(rep))
      placement = placement * GetTransformation(bag->GetMatrix());
    for (int i = 1; i <= rep->GetChildCount(); ++i) Add(rep->GetChild(i), path, placement);
  }
  bool IsEmpty() const { return _solids.empty(); }

  void Cut(const ZolMathPlane& plane, double, ZolPolyVisuSectionResult& result) const override
  {
    for (const Solid& solid : _solids) {
      ZolPolyVisuSectionItem item = solid.body.Cut(plane);
      // The plane misses this body.
      if (!item.polygon.GetVertexCount()) continue;
      item.path = solid.path;
      result.push_back(std::move(item));
    }
  }

private:
  struct Solid {
    std::shared_ptr<ZolRepPath> path;
    ZolPolyhedron body;
  };

  // The axes are taken over unnormalised, so a scale in the matrix is kept.
  static ZolMathTransformation GetTransformation(const Zol4x4Matrix& matrix)
  {
    return {{ZolMathVector(matrix.GetXAxis()), ZolMathVector(matrix.GetYAxis()),
             ZolMathVector(matrix.GetZAxis())},
            ZolMathVector(matrix.GetTranslation())};
  }

  ZolPolyBVHTreeVisualizationFilter* _filter;
  std::vector<Solid> _solids;
};

}  // namespace

std::unique_ptr<ZolPolyBVHTree> ZolBVHTreeRepBuilder::RunWithMathTransformation(
    ZolRep* rep, const ZolMathTransformation* placement, int) const
{
  ZOL_CHECK_PTR(rep, return nullptr);
  auto tree = std::make_unique<SolidTree>(_filter);
  tree->Add(rep, ZolRepPath(), placement ? *placement : ZolMathTransformation());
  if (tree->IsEmpty()) return nullptr;
  return tree;
}
