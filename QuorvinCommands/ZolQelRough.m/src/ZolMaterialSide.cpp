#include "ZolMaterialSide.h"

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolIDrwResult.h"
#include "ZolIHlrView.h"
#include "ZolISketch.h"
#include "ZolList.h"

/** Drawn and generated ones. */
static ZolListValZolBaseUnknown_var ListCurves(const ZolBaseUnknown_var& view)
{
  ZolListValZolBaseUnknown_var curves, items;
  if (const ZolISketch_var sketch = view) sketch->ListGeometry(IDMCurve2D::ClassId(), curves);
  ZolIHlrView_var generated;
  if (const ZolIDrwResult_var result = view) result->GetHlrView(generated);
  if (generated) generated->GetItems(items);
  for (const ZolBaseUnknown_var& item : items) curves.Append(item);
  return curves;
}

/** How often a ray from the point meets the curve beyond the point itself. */
static int CountMeetings(const IDMCurve2D_var& curve, const ZolMathPoint2D& from,
                         const ZolMathVector2D& along)
{
  double first = 0, last = 0;
  if (!curve || IDMPoint2D_var(curve) || FAILED(curve->GetLimits(first, last))) return 0;
  constexpr int Chords = 64;
  constexpr double Near = 1e-6;
  int count = 0;
  ZolMathVector2D start, before;
  for (int i = 0; i <= Chords; ++i) {
    double place[2] = {0, 0};
    curve->Evaluate(1, first + (last - first) * i / Chords, place);
    ZolMathVector2D now = ZolMathPoint2D(place[0], place[1]) - from;
    if (i == 0) start = now;
    if ((now - start).Norm() < Near) now = start;  // no ray slips through where the curve closes
    const double side = along ^ now, sideBefore = along ^ before;
    if (i && (side < 0) != (sideBefore < 0)) {
      const ZolMathVector2D met = before + (now - before) * (sideBefore / (sideBefore - side));
      // A chord that starts or ends so near belongs to the place from which the ray comes.
      if (met * along > (now - before).Norm() * along.Norm() * 0.1) ++count;
    }
    before = now;
  }
  return count;
}

bool ZolIsMaterialAhead(const ZolBaseUnknown_var& view, const ZolMathPoint2D& point,
                        const ZolMathVector2D& ahead)
{
  int meetingsAhead = 0, meetingsBehind = 0;
  for (const IDMCurve2D_var curve : ListCurves(view)) {
    meetingsAhead += CountMeetings(curve, point, ahead);
    meetingsBehind += CountMeetings(curve, point, -ahead);
  }
  // A ray that begins in the part leaves it an odd number of times. Edges inside the outline, such as those of chamfers, blur
  // that; then the part is where there is more to meet.
  const bool isOddAhead = meetingsAhead % 2, isOddBehind = meetingsBehind % 2;
  return isOddAhead != isOddBehind ? isOddAhead : meetingsAhead > meetingsBehind;
}
