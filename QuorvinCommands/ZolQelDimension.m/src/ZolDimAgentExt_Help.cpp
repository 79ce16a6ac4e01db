// What the short help over the dimension shows.

#include "DimFace.h"
#include "ZolDimAgentExt.h"
#include "ZolDrwPropertiesServices.h"
#include "ZolIDrwDimToleranceAlphaNum.h"

void ZolDimAgentExt::ReadTolerance()
{
  _upperTolerance = _lowerTolerance = "";
  DimFormat_var tolerance, format;
  const DimFace_var face = GetDimensionFaceComponent();
  if (face) face->GetTolerance(tolerance);
  if (!tolerance) return;
  constexpr int AlphaNumeric = 2;
  ZolUnicodeString label;
  tolerance->GetLabel(label);
  const ZolIDrwDimToleranceAlphaNum_var designations = tolerance;
  if (designations && ZolDrwPropertiesServices::GetToleranceTypeFromLabel(label) == AlphaNumeric)
    designations->GetTexts(_upperTolerance, _lowerTolerance);
  face->GetFormat(1, format);
  double factor;
  if (!format) return;
  format->GetLabel(_formatLabel);
  format->GetNumbers(_valueFigure, factor);
}
