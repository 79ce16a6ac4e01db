/*
 * Tells whether a dimension can drive what it measures, which takes drawn geometry behind each
 * measured element.
 */
#include "ZolAnnDrivingDimServices.h"

#include <algorithm>

#include "ZolDimensionObject.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIDrwDimDimension.h"

bool ZolAnnDrivingDimServices::CanDrive(const ZolIDrwDimDimension_var& dimension)
{
  const ZolDimensionObject* const asked = ZolDimensionObject::Find(dimension);
  // all_of holds for an empty list, so a dimension that measures nothing is turned down first.
  if (!asked || asked->GetRecord().elements.empty()) return false;
  return std::ranges::all_of(asked->GetRecord().elements, [](const ZolMeasuredElement& measured) {
    return ZolI2DWFGeometry_var(measured.GetFeature()) != nullptr;
  });
}
