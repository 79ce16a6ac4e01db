#pragma once
#include "ZolIDrwLeader.h"
#include "ZolQelHandle.h"

/** A handle on a point or segment of a leader. */
class ZolQelHandleLeader : public ZolQelHandle {
  ZOL_CLASS(ZolQelHandleLeader);

public:
  /** One reference for the caller; null when there is no such handle. */
  static ZolQelHandleLeader* CreateQelHandleLeader(const ZolQelHandleInfos& infos, ZolIDrwLeader* leader,
                                                   int index);

  /** With one reference for the caller. */
  ZolIDrwLeader* GetLeader() const;
  int GetLeaderIndexInfo() const { return _index; }

private:
  ZolQelHandleLeader(ZolIDrwLeader* leader, int index) : _leader(leader), _index(index) {}

  ZolIDrwLeader_var _leader;
  int _index;
};
