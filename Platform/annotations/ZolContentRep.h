#pragma once
#include "ZolRep.h"

class ZolLeaderCarrier;

/**
 * The rep of a label or ditto: places what these hold, in coordinates of its own, in the view. Their leaders stand in the
 * view already.
 */
class ZolContentRep : public Zol2DBagRep {
  ZOL_CLASS(ZolContentRep);

public:
  explicit ZolContentRep(const ZolMathTransformation2D& placement);
  void Place(const ZolMathTransformation2D& placement);
  void AddMember(ZolRep* member) override;
  void AddLeaders(ZolLeaderCarrier& carrier);
  bool HoldsLeaders(const ZolRep* child) const { return child == _leaders; }

private:
  Zol2DBagRep* _leaders;
};
