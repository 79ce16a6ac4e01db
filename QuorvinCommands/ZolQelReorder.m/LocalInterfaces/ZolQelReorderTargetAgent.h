#pragma once
#include "ZolQelSpecificationTreeSelectionAgent.h"

/** Picks the object before or after which others are to stand. The cursor tells which: before it with Control held. */
class ZolQelReorderTargetAgent : public ZolQelSpecificationTreeSelectionAgent {
  ZOL_CLASS(ZolQelReorderTargetAgent);

public:
  explicit ZolQelReorderTargetAgent(const ZolString& name = "", const char* elementType = nullptr,
                                    std::uint64_t behavior = 0);
  ~ZolQelReorderTargetAgent() override;

  unsigned char IsAfter() const { return _isAfter; }
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;

private:
  unsigned char _isAfter = 1;
  const unsigned _beforeCursor, _afterCursor;
};
