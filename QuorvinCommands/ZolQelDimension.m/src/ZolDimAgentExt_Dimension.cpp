// What the agent asks its dimension.

#include "DimFace.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimAgentExt.h"
#include "ZolDimensionParts.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolIDft3DViewContext.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionLineLinear.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwStackedDimSystem.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"

ZolIDrwDimDimension_var ZolDimAgentExt::GetBaseDimension(const ZolBaseUnknown_var& element)
{
  // An element that is a dimension answers for itself; a system answers by its reference
  // dimension. For anything else the check reports and the result is null, so callers test it.
  ZolIDrwDimDimension_var dimension = element;
  if (const ZolIDrwDimLineUp_var system = dimension ? nullptr : element)
    system->GetReferenceDimension(dimension);
  ZOL_CHECK_HANDLER(dimension);
  return dimension;
}

ZolBaseUnknown_var ZolDimAgentExt::GetElementToManipulate(bool alone) const
{
  // Asked for the dimension alone, this skips the search for a system and returns the element.
  const ZolISpecObject_var element = alone ? nullptr : GetElement();
  const ZolIDrwDimSystem_var system = element ? ZolTake(element->GetFather()) : nullptr;
  if (!system) return GetElement();
  // A system moves as a whole unless it is a stack whose mode says otherwise; the 1 stands for
  // systems that are no stacks.
  int isWhole = 1;
  if (const ZolIDrwStackedDimSystem_var stack = system) stack->GetStackMode(isWhole);
  return isWhole ? ZolBaseUnknown_var(system) : ZolBaseUnknown_var(GetElement());
}

// ---- its parts

ZolIDrwDimDimensionLine_var ZolDimAgentExt::GetDimensionLine() const
{
  const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(GetBaseDimension());
  ZOL_CHECK_HANDLER(line);
  return line;
}

ZolIDrwDimExtensionLine_var ZolDimAgentExt::GetExtensionLine() const
{
  ZolIDrwDimExtensionLine_var line;
  if (const ZolIDrwDimDimension_var dimension = GetBaseDimension()) dimension->GetExtLine(line);
  ZOL_CHECK_HANDLER(line);
  return line;
}

DimFace_var ZolDimAgentExt::GetDimensionFaceComponent() const
{
  const DimFace_var face = ZolGetMainFace(GetBaseDimension());
  ZOL_CHECK_HANDLER(face);
  return face;
}

int ZolDimAgentExt::GetLineRepresentation() const
{
  const ZolIDrwDimDimensionLine_var line = GetDimensionLine();
  // Without a line the answer is 0, the same as for a representation of that value.
  return line ? line->GetRepresentation() : 0;
}

ZolBaseUnknown_var ZolDimAgentExt::GetDimensionLineForeshortened() const
{
  // The linear line is an interface of the dimension itself, not of the line that GetDimensionLine
  // returns. The result is null where nothing is foreshortened.
  const ZolIDrwDimDimensionLineLinear_var line = GetBaseDimension();
  ZolBaseUnknown_var foreshortened;
  if (line && line->IsForeshortened()) line->GetForeshortenedLine(foreshortened);
  return foreshortened;
}

int ZolDimAgentExt::GetForeshortenedBehavior() const
{
  // Also the answer for a line that is not foreshortened.
  int behavior = 1;
  const ZolIDrwDimDimensionLineLinear_var line = GetBaseDimension();
  if (line && line->IsForeshortened()) line->GetForeshortenedBehavior(behavior);
  return behavior;
}

// ---- its figure

std::array<ZolMathPoint2D, 3> ZolDimAgentExt::GetDimLinePoints(const ZolIDrwDimDimension_var& dimension) const
{
  std::array<ZolMathPoint2D, 3> points;
  // Without a dimension line the points are returned as they were constructed, and not converted.
  if (!ZolGetDimensionLine(dimension)) return points;
  int shape = 0;
  ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, points[0], points[1], points[2], shape);
  // The services answer in the view, while handles and drags work on the sheet.
  for (ZolMathPoint2D& point : points) _converter.ViewToSheet(point);
  return points;
}

ZolMathVector2D ZolDimAgentExt::GetLdcDirection() const
{
  // A unit vector on the sheet, from the first point of the line to the second.
  const auto [first, second, third] = GetDimLinePoints(GetBaseDimension());
  ZolMathVector2D direction = second - first;
  direction.Normalize();
  return direction;
}

ZolMathPoint2D ZolDimAgentExt::GetCentre() const
{
  ZolMathPoint2D first, second, centre;
  // Of the three points that the extension line gives, the last is used.
  if (const ZolIDrwDimExtensionLine_var line = GetExtensionLine()) line->GetPoints(first, second, centre);
  _converter.ViewToSheet(centre);
  return centre;
}

double ZolDimAgentExt::GetAnnotScale() const
{
  double scale = 1;
  int isScaled = 0;
  ZolIDftViewMakeUp_var makeUp;  // main and background views have none
  // A view with a 3D context gives its own scale, whatever the zoom and the text say.
  if (const ZolIDft3DViewContext_var space = _view) return space->GetScale();
  if (const ZolIDrwTextProperties_var text = GetBaseDimension()) text->GetScaleMode(isScaled);
  // The scale of the view counts if three things hold: the handles are zoomed, the text is scaled,
  // and a make-up is found. With a zoom of 1 the result is 1 even in a view at 0.5. ReadSettings
  // multiplies the handle distance by it: at 0.5, a distance of 10 becomes 5.
  if (_handleZoom != 1 && isScaled && SUCCEEDED(ZolFindViewMakeUp(_view, makeUp))) makeUp->GetScale(scale);
  return scale;
}
