#pragma once
#include "ZolPolygon.h"

class ZolRep;

/** Chooses what of a scene is cut. */
class ZolPolyBVHTreeVisualizationFilter {
public:
  virtual ~ZolPolyBVHTreeVisualizationFilter() = default;
  /** With all below it. */
  virtual bool IsLeftOut(const ZolRep* rep) = 0;
};

/** Gathers the solids and surfaces below a rep, to be cut. */
class ZolBVHTreeRepBuilder {
public:
  /** How the tree is made does not matter here. */
  ZolBVHTreeRepBuilder(int optimisation, int volumeType, int, int, int, int) {}
  /** Borrowed. */
  void SetFilter(ZolPolyBVHTreeVisualizationFilter* filter) { _filter = filter; }
  /** Null when there is nothing to cut. The paths of its sections begin with `rep`. */
  std::unique_ptr<ZolPolyBVHTree> RunWithMathTransformation(ZolRep* rep,
                                                            const ZolMathTransformation* placement,
                                                            int entityType) const;

private:
  ZolPolyBVHTreeVisualizationFilter* _filter = nullptr;
};
