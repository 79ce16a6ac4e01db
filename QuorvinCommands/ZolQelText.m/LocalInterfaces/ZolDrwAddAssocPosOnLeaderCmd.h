#pragma once
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class Zol2DBasePathElementAgent;
ZOL_FORWARD(ZolIDrwLeader);

/**
 * Ties the end of a leader to an element that the user picks: the end goes there and follows it. With Control held it stays,
 * and only its direction follows. An arrow is attached by the end that was chosen.
 */
class ZolDrwAddAssocPosOnLeaderCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwAddAssocPosOnLeaderCmd);
  ZOL_CATALOG(ZolDrwAddAssocPosOnLeaderCmd, ZolStateCommand);

public:
  /** The path leads to the view of the annotation, which may be the leader itself. */
  ZolDrwAddAssocPosOnLeaderCmd(ZolPathElement* path, const ZolBaseUnknown_var& annotation,
                               const ZolBaseUnknown_var& leader, int pointNumber, unsigned char withLocalUndo,
                               const ZolUnicodeString& undoTitle);
  void BuildGraph() override;

private:
  unsigned char Filter_RefElement(ZolDialogAgent*, void*);
  unsigned char Action_AddAssocPos(void*);
  /** False when the model refuses the link. */
  bool Tie(const ZolBaseUnknown_var& element, const ZolMathPoint2D& point, bool onlyDirection);
  void PlaceOnHotPoint(const ZolBaseUnknown_var& infos);

  ZolOwned<Zol2DBasePathElementAgent> _refAgent;
  ZolVar<ZolPathElement> _path;
  ZolBaseUnknown_var _annotation;
  ZolIDrwLeader_var _leader;
  int _pointNumber;
};
