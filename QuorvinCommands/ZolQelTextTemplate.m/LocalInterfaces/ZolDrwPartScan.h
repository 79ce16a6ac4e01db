#pragma once
#include "ZolISpecObject.h"
#include "ZolList.h"

class ZolBrpObject;
class ZolBrpScope;
ZOL_FORWARD(ZolIBRepAccess, ZolIRSur);

/** A place in the history of a solid's face: a feature, and the report that it has left there. */
struct ZolDrwScanIterator {
  ZolISpecObject_var feature;
  ZolBrpScope* scope = nullptr;  // scope and node are the solid's
  ZolBrpObject* node = nullptr;

  /** Whether the history goes on from here. */
  bool IsComplete() const { return feature && scope && node; }
};

/** Climbs from a picked cell of a solid to the features that have made it. */
class ZolDrwPartScan {
public:
  /** One for each face at the cell: the feature that made it last. */
  static HRESULT CreateIterators(const ZolIBRepAccess_var& cell, std::vector<ZolDrwScanIterator>& iterators);
  static HRESULT InitIterator(const ZolIRSur_var& face, ZolDrwScanIterator& iterator);
  /** To the feature before, which may be none. S_FALSE: the history ends here. */
  static HRESULT NextFeature(ZolDrwScanIterator& iterator);
};
