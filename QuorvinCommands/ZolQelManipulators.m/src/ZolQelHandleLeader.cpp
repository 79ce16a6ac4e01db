/*
 * Builds handles bound to a drawing leader, and hands that leader out with an added reference that
 * the caller has to release.
 */
#include "ZolQelHandleLeader.h"

ZOL_REGISTER(ZolQelHandleLeader, Implementation, ZolQelHandle, "ZolNull");

ZolQelHandleLeader* ZolQelHandleLeader::CreateQelHandleLeader(const ZolQelHandleInfos& infos,
                                                              ZolIDrwLeader* leader, int index)
{
  ZOL_NUV_CHECK_PTR(leader, "iLeader", return nullptr);
  return Complete(infos, new ZolQelHandleLeader(leader, index));
}

ZolIDrwLeader* ZolQelHandleLeader::GetLeader() const
{
  _leader->AddRef();
  return _leader;
}
