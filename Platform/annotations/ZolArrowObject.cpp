/*
 * Keeps a free arrow as a leader without a carrier: the points are held by the base, and just the
 * symbol of the second end is stored here. Callers number the ends 1 and 2 or name them by a flag
 * for the start, while the position links that tie the ends to elements are numbered 0 and 1. An
 * end moved through SetEndPoint goes through SetPoint, which also brings the link of the last
 * point up to date.
 */
#include "ZolArrowObject.h"

#include "ZolIDftArrow.h"
#include "ZolIDrwAnnotationEditor.h"

ZOL_COMPONENT("DftArrow", "DrwArrow");
ZOL_COMPONENT("DrwArrow", "DrwLeader");
ZOL_REGISTER(ZolArrowObject, Implementation, ZolLeaderObject, "ZolNull");
ZOL_TIE(ZolIDftArrow, ZolArrowObject);
ZOL_TIE(ZolIDrwArrow, ZolArrowObject);
ZOL_TIE(ZolIDftArrowModel, ZolArrowObject);
ZOL_TIE(ZolIDrwAnnotationEditor, ZolArrowObject);

ZolArrowObject::ZolArrowObject(const ZolMathPoint2D& first, const ZolMathPoint2D& last, int symbol1,
                               int symbol2)
    : ZolLeaderObject(first, 0, symbol1, "DftArrow"), _endSymbol(symbol2)
{
  _points.push_back(last);
}

HRESULT ZolArrowObject::SetPoint(int i, double x, double y)
{
  // Points count from 1, so the last one is end 2, whose link has number 1. Its place is recorded
  // anew, or the next update of the link would take the end back.
  const HRESULT result = ZolLeaderObject::SetPoint(i, x, y);
  ZolAssociativePosition* const link = FindPosition(1);
  if (SUCCEEDED(result) && link && i == GetNumberOfPoints()) link->Record({x, y});
  return result;
}

HRESULT ZolArrowObject::RemovePoint(int i)
{
  // With three points one may go, with two the call fails, so a line between two ends remains.
  return _points.size() > 2 ? ZolLeaderObject::RemovePoint(i) : E_FAIL;
}

HRESULT ZolArrowObject::GetEndPoint(int end, ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(end == 1 || end == 2, return E_INVALIDARG);
  point = GetFollowingPoint(end - 1);
  return S_OK;
}

HRESULT ZolArrowObject::SetEndPoint(int end, const ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(end == 1 || end == 2, return E_INVALIDARG);
  return SetPoint(end == 1 ? 1 : GetNumberOfPoints(), point.GetX(), point.GetY());
}

HRESULT ZolArrowObject::GetEnds(double& x1, double& y1, double& x2, double& y2)
{
  _points.front().Get(x1, y1);
  _points.back().Get(x2, y2);
  return S_OK;
}

HRESULT ZolArrowObject::AttachEnd(ZolBaseUnknown* element, const ZolMathPoint2D& point, int atStart)
{
  ZOL_CHECK_PTR(element, return E_UNEXPECTED);
  SetEndPoint(atStart ? 1 : 2, point);
  return Attach(element, nullptr, ZolAssOnElement, atStart ? 0 : 1);
}

HRESULT ZolArrowObject::GetEndElement(int atStart, ZolBaseUnknown_var& element)
{
  const ZolAssociativePosition* const link = FindPosition(atStart ? 0 : 1);
  element = link ? link->ZolAssociativeLink::GetElement() : nullptr;
  return S_OK;
}

HRESULT ZolArrowObject::GetExtremity(int atStart, ZolBaseUnknown_var& extremity)
{
  extremity = FindPosition(atStart ? 0 : 1);
  return S_OK;
}

HRESULT ZolArrowObject::SetSymbol(int code, int atStart)
{
  // The first end shares the symbol of the leader; any other call changes the end symbol kept
  // here.
  if (atStart) return ZolLeaderObject::SetSymbol(code);
  Assign(_endSymbol, code);
  return S_OK;
}
