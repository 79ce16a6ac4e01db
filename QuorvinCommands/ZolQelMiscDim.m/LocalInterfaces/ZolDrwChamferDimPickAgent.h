#pragma once
#include "ZolPathElementAgent.h"

ZOL_FORWARD(ZolIDrawItem, ZolIView);
enum ZolChamferFace : int;

/** Picks a chamfer, or a line that bounds it: bounded lines only, and edges of a part only where their faces fit. */
class ZolDrwChamferDimPickAgent : public ZolPathElementAgent {
  ZOL_CLASS(ZolDrwChamferDimPickAgent);

public:
  /** What its command has picked before; both are read at each pick. */
  explicit ZolDrwChamferDimPickAgent(const ZolString& name, const ZolVar<ZolPathElement>* chamfer = nullptr,
                                     const ZolVar<ZolPathElement>* firstReference = nullptr);
  ZolPathElement* DecodePath(ZolPathElement* path) override;

private:
  bool IsWanted(const ZolPathElement& path) const;
  ZolChamferFace ChooseFace(const ZolIDrawItem_var& edge, const ZolIView_var& view) const;

  const ZolVar<ZolPathElement>*const _chamfer, *const _firstReference;
};
