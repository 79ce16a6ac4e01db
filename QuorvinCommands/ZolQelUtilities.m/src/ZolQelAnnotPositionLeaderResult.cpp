// The records between commands and the position manager.

#include "ZolIDrwEltWithLeader.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQelAssocInfosLeader.h"
#include "ZolQelLeaderPositionInfos.h"

ZOL_REGISTER(ZolQelAssocInfosLeader, Implementation, ZolDuiAssocInfos, "ZolNull");
ZOL_REGISTER(ZolQelAssocInfosAnnotWithLeaders, Implementation, ZolDuiAssocInfos, "ZolNull");
ZOL_REGISTER(ZolQelLeaderPositionInfos, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelAnnotWithLeadersPositionInfos, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelAnnotPositionResult, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelAnnotPositionLeaderResult, Implementation, ZolQelAnnotPositionResult, "ZolNull");

// Rebuilds the line of a recorded snap from the leader as it stands now. A leader number below 1
// means that the recorded element is the leader itself; from 1 on it counts the leaders of that
// element. A missing element, or a leader or point number out of range, gives a default line.
ZolMathLine2D ZolQelAnnotPositionLeaderInfos::GetSnapLine() const
{
  const ZolIDrwEltWithLeader_var element = _element;
  ZOL_CHECK_HANDLER(element, return {});
  ZolIDrwLeader_var leader = _leader < 1 ? _element : nullptr;
  if (!leader) {
    ZOL_CHECK_TRUE(_leader >= 1 && _leader <= element->GetNumberOfLeaders(), return {});
    leader = element->GetLeader(_leader);
    ZOL_CHECK_HANDLER(leader, return {});
  }
  const int last = leader->GetNumberOfPoints();
  ZOL_CHECK_TRUE(_point >= 0 && _point <= last, return {});
  // With three points, point 1 looks towards 2, point 3 towards the start 0, and point 0 back
  // towards 3.
  const int towards = _point == 0 ? last : _point == last ? 0 : _point + 1;
  return {leader->GetPoint(_point), leader->GetPoint(towards)};
}
