/*
 * Stacks children in depth: its constraints carry no values, since order alone decides, and its
 * size is the inherited one, that of the largest child.
 */
#pragma once
#include "ZolVidLayCollection.h"

class ZolVidLayLayerConstraints : public ZolVidLayConstraints {};

/** Children over one another, later ones on top. */
class ZolVidLayLayer : public ZolVidLayCollection {
  ZOL_CLASS(ZolVidLayLayer);

public:
  using ZolVidLayCollection::ZolVidLayCollection;

protected:
  Constraints_ptr GetNextPlace() const override
  {
    return std::make_shared<const ZolVidLayLayerConstraints>();
  }
  bool IsPlace(const ZolVidLayConstraints& constraints) const override;
};
