#pragma once
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
ZOL_FORWARD(ZolIDrwLeader);

/** Interrupts a leader between two points that the user presses. */
class ZolInterruptionAddCmd : public ZolStateCommand {
  ZOL_CLASS(ZolInterruptionAddCmd);
  ZOL_CATALOG(ZolInterruptionAddCmd, ZolStateCommand);

public:
  /** The path leads to the view of the leader. */
  ZolInterruptionAddCmd(ZolPathElement* path, ZolIDrwLeader* leader, ZolCommandMode mode);
  void BuildGraph() override;

private:
  void SelFirstPoint();
  unsigned char SelSecondPoint(void*);

  ZolVar<ZolPathElement> _path;
  ZolIDrwLeader_var _leader;
  ZolOwned<Zol2DPointIndication> _point;
  ZolMathPoint2D _first;  // on the sheet
};
