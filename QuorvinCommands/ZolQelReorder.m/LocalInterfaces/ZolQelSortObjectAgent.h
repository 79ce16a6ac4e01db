#pragma once
#include "ZolQelSpecificationTreeSelectionAgent.h"

/** Picks a node of the specification tree whose children are to be sorted, as its cursor tells. */
class ZolQelSortObjectAgent : public ZolQelSpecificationTreeSelectionAgent {
  ZOL_CLASS(ZolQelSortObjectAgent);

public:
  explicit ZolQelSortObjectAgent(const ZolString& name = "", const char* elementType = nullptr,
                                 std::uint64_t behavior = 0);
  ~ZolQelSortObjectAgent() override;

private:
  const unsigned _cursor;
};
