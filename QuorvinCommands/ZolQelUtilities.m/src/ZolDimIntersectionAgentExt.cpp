#include "ZolDimIntersectionAgentExt.h"

ZOL_REGISTER(ZolDimIntersectionAgentExt, Implementation, ZolIndicatePathElement, "ZolNull");

ZolDimIntersectionAgentExt::ZolDimIntersectionAgentExt(const ZolString& name)
    : ZolIndicatePathElement(name, nullptr, PicksOne | NoUndoStep | 0x200)
{}

void ZolDimIntersectionAgentExt::GetIntersection(ZolDimIntersectionType& type, ZolMathPoint& first,
                                                 ZolMathPoint& second) const
{
  type = _type;
  if (_type == ZolDimNoIntersection) return;
  first = _first;
  second = _second;
}

static HRESULT GivePath(ZolDimIntersectionType type, const ZolVar<ZolPathElement>& path, ZolPathElement** out)
{
  if (!out || *out) return E_FAIL;
  if (type == ZolDimNoIntersection) return S_FALSE;
  if (!path) return E_FAIL;
  path->AddRef();
  *out = path;
  return S_OK;
}

HRESULT ZolDimIntersectionAgentExt::GetFirstPath(ZolPathElement** path) const
{
  return GivePath(_type, _firstPath, path);
}

HRESULT ZolDimIntersectionAgentExt::GetSecondPath(ZolPathElement** path) const
{
  return GivePath(_type, _secondPath, path);
}
