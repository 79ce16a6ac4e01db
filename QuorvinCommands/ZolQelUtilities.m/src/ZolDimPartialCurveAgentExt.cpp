#include "ZolDimPartialCurveAgentExt.h"

#include "ZolIView.h"

ZOL_REGISTER(ZolDimPartialCurveAgentExt, Implementation, ZolQelPathElementAgent, "ZolNull");

ZolDimPartialCurveAgentExt::ZolDimPartialCurveAgentExt(const ZolString& name)
    : ZolQelPathElementAgent(name, KeepsEngineBehavior | OnlyInRepContext, nullptr, PicksOne | NoUndoStep)
{}

void ZolDimPartialCurveAgentExt::LockAgent(bool isLocked)
{
  _isLocked = isLocked;
  _path = nullptr;
  OnModify();
}

void ZolDimPartialCurveAgentExt::GetPoint(ZolMathPoint& point, ZolMathPoint& projected) const
{
  point = _point;
  projected = _projected;
}

HRESULT ZolDimPartialCurveAgentExt::GetPath(ZolPathElement** path) const
{
  ZOL_CHECK_TRUE(path && !*path, return E_FAIL);
  if (!_path) return E_FAIL;
  _path->AddRef();
  *path = _path;
  return S_OK;
}

ZolBaseUnknown* ZolDimPartialCurveAgentExt::DecodeNotification(ZolCommand*, ZolNotification*)
{
  return nullptr;
}
void ZolDimPartialCurveAgentExt::SetCurve() {}
