#pragma once
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class Zol2DBasePathElementAgent;

/** Makes the position links of selected annotations associative or, as its header says, rigid. */
class ZolQelAssocRigidCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelAssocRigidCmd);
  ZOL_CATALOG(ZolQelAssocRigidCmd, ZolStateCommand);

public:
  /** The first byte is not 0 for rigid links. */
  explicit ZolQelAssocRigidCmd(const unsigned char* isRigid = nullptr);
  void BuildGraph() override;

private:
  void ApplyLinkMode();

  ZolOwned<Zol2DBasePathElementAgent> _annotationAgent;
  const bool _isRigid;
};
