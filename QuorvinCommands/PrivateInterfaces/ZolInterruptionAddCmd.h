#pragma once
#include "ZolMath2D.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
ZOL_FORWARD(ZolIDrwLeader);

/** Interrupts a leader between two points that the user presses. */
class ZolInterruptionAddCmd : public ZolStateCommand {
  ZOL_CLASS(ZolInterruptionAddCmd);
  ZOL_CATALOG(ZolInterruptionAddCmd, ZolStateCommand);

public:
  /** The path leads to the leader. */
  ZolInterruptionAddCmd(ZolPathElement* path, ZolIDrwLeader* leader, ZolCommandMode mode);
  ~ZolInterruptionAddCmd() override;
  void BuildGraph() override;

private:
  unsigned char SelFirstPoint(void*);
  unsigned char SelSecondPoint(void*);

  ZolVar<ZolPathElement> _path;
  ZolIDrwLeader_var _leader;
  Zol2DPointIndication* _point = nullptr;
  ZolMathPoint2D _first;  // on the sheet
};
