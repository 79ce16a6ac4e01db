#pragma once
// Which edges of a part can be a chamfer, and which can bound it: that is up to the faces that meet there.

#include <array>

#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrawItem, ZolIView);

enum ZolChamferFace : int { ZolNoFace = 0, ZolFlatFace = 1, ZolRoundFace = 2, ZolConicalFace = 3 };

/** A face for each edge, the chamfer's first, then those of the references. Empty when they make no chamfer. */
std::vector<ZolBaseUnknown_var> ZolFindChamferFaces(const std::array<ZolIDrawItem_var, 3>& edges,
                                                    const ZolIView_var& view);

/** The kinds of faces that meet in an edge. */
class ZolChamferFaces {
public:
  ZolChamferFaces(const ZolIDrawItem_var& edge, const ZolIView_var& view);
  bool Has(ZolChamferFace kind) const { return _kinds & 1 << kind; }
  bool HasOnly(ZolChamferFace kind) const { return _kinds == 1 << kind; }

  // The face by which the edge is dimensioned, or none when it does not fit

  ZolChamferFace AsChamfer() const;
  ZolChamferFace AsFirstReference(ZolChamferFace chamfer) const;
  ZolChamferFace AsSecondReference(ZolChamferFace chamfer, ZolChamferFace first) const;
  /** Whether both others bound this one. */
  bool LiesBetween(const ZolChamferFaces& a, const ZolChamferFaces& b) const;

private:
  int _kinds = 0;
};

/** How the generated edges of a view are dimensioned. */
enum ZolEdgeMeasuring { ZolEdgesRefused, ZolEdgesAsDrawn, ZolEdgesByFaces };
ZolEdgeMeasuring ZolGetEdgeMeasuring(const ZolIView_var& view);
