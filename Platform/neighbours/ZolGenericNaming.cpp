/*
 * Reads a point or a line back from a body by its number of points; any other number gives 0 and
 * leaves the outputs untouched.
 */
#include "ZolGenericNaming.h"

ZOL_REGISTER(ZolBody, Implementation, ZolBaseUnknown, "ZolNull");

int ZolMfTopoServices::GetMathPoint(const ZolBody* body, ZolMathPoint& point)
{
  if (!body || body->GetPoints().size() != 1) return 0;
  point = body->GetPoints().front();
  return 1;
}

int ZolMfTopoServices::GetMathLine(const ZolBody* body, ZolMathPoint& origin, ZolMathVector& direction,
                                   ZolMathPoint& start, ZolMathPoint& end)
{
  if (!body || body->GetPoints().size() != 2) return 0;
  origin = start = body->GetPoints().front();
  end = body->GetPoints().back();
  // Not scaled to length one: it reaches from start to end.
  direction = end - start;
  return 1;
}
