#pragma once
#include "ZolCommand.h"

/** Child of a viewer: sends its events while an element lies under the cursor. The viewer answers for it. */
class ZolSelector : public ZolCommand {
  ZOL_CLASS(ZolSelector);

public:
  explicit ZolSelector(ZolCommand* viewer) : ZolCommand(viewer, "ZolSelector") {}
};

/** Child of a viewer: sends its events in free space. The viewer answers for it. */
class ZolIndicator : public ZolCommand {
  ZOL_CLASS(ZolIndicator);

public:
  explicit ZolIndicator(ZolCommand* viewer) : ZolCommand(viewer, "ZolIndicator") {}
};
