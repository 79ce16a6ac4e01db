/*
 * Sorts dimensions into kinds by their type number and derives from it how their extension lines
 * look and how their value relates to the constraint. The functions that take a dimension read its
 * type through TypeOf, which turns null into -1, and hand that number to range tests.
 * IsCtrOneSymbolDim and CanBeHalfDim also look up the implementing object, since symbol count and
 * cumulation do not follow from the type.
 */
#include "ZolDimensionKinds.h"

#include "ZolDimensionGeometry.h"
#include "ZolDimensionObject.h"
#include "ZolIDrwDimDimension.h"

int DecodeAnndSelection(int subElement)
{
  // The numbers have gaps: 31 and 32 are parts, 33 is not and gives 0. The range test at the end
  // relies on 200 to 202 staying consecutive.
  const bool isPart = subElement == ZolDimensionValue || subElement == ZolDimensionMainLine ||
                      subElement == ZolDimensionFirstExtension || subElement == ZolDimensionSecondExtension ||
                      subElement == ZolDimensionFirstSymbol || subElement == ZolDimensionSecondSymbol ||
                      (subElement >= ZolDimensionSecondaryPart && subElement <= ZolDimensionLeaderAtValue);
  return isPart ? subElement : 0;
}

/** -1 for null. */
static int TypeOf(const ZolIDrwDimDimension_var& dimension)
{
  return dimension ? dimension->GetDimType() : -1;
}

static bool IsLength(int type)
{
  return (type >= ZolDrwDimDistance && type <= ZolDrwDimLengthCurvilinear) || type == ZolDrwDimChamfer ||
         type == ZolDrwDimLengthCircular || type == ZolDrwDimMinimumDistance;
}

int IsLengthOrAngleOrRadiusDim(const ZolIDrwDimDimension_var& dimension)
{
  const int type = TypeOf(dimension);
  if (ZolIsAngleType(type)) return 1;
  if (ZolIsRadiusType(type)) return 2;
  // Diameters count as 0 here, together with lengths, while IsLengthOrAngleDim answers -1 for
  // them.
  return IsLength(type) || ZolIsDiameterType(type) ? 0 : -1;
}

int IsLengthOrAngleDim(const ZolIDrwDimDimension_var& dimension)
{
  const int type = TypeOf(dimension);
  return ZolIsAngleType(type) ? 1 : IsLength(type) ? 0 : -1;
}

bool IsAngleDim(const ZolIDrwDimDimension_var& dimension) { return ZolIsAngleType(TypeOf(dimension)); }

bool IsRadiusDim(const ZolIDrwDimDimension_var& dimension) { return ZolIsRadiusType(TypeOf(dimension)); }

bool IsDiameterDim(const ZolIDrwDimDimension_var& dimension) { return ZolIsDiameterType(TypeOf(dimension)); }

bool IsCtrOneSymbolDim(const ZolIDrwDimDimension_var& dimension)
{
  const ZolDimensionObject* const object = ZolDimensionObject::Find(dimension);
  return ZolIsCenterType(TypeOf(dimension)) && object && object->GetRecord().symbolCount == 1;
}

ZolExtensionForm ZolGetExtensionForm(int type)
{
  switch (type) {
    case ZolDrwDimNoExtensionLine:
    case ZolDrwDimNone:
    case ZolDrwDimAngle2:
    case ZolDrwDimDrivenTwice: return ZolNoExtension;
    default: return ZolIsCenterType(type) ? ZolRoundExtension : ZolStraightExtension;
  }
}

bool ZolHasOneExtensionLine(int type) { return ZolIsRadiusType(type) || type == ZolDrwDimChamfer; }

double ZolGetDrivingFactor(int type)
{
  // A ZolDrwDimDiameterCenter that shows 40 has 20 in its constraint; a ZolDrwDimRadiusEdge that
  // shows 10 has 20.
  switch (type) {
    case ZolDrwDimDiameterCenter:
    case ZolDrwDimDiameterTangent:
    case ZolDrwDimDiameterCone: return 0.5;
    case ZolDrwDimRadiusCylinder:
    case ZolDrwDimRadiusEdge:
    case ZolDrwDimDrivenTwice: return 2;
    default: return 1;
  }
}

bool CanBeHalfDim(const ZolIDrwDimDimension_var& dimension)
{
  const int type = TypeOf(dimension);
  const bool isOfKind =
      type == ZolDrwDimDistance || type == ZolDrwDimDistanceOffset || type == ZolDrwDimAngle ||
      (type >= ZolDrwDimDiameterCenter && type <= ZolDrwDimDiameterEdge) || type == ZolDrwDimMinimumDistance;
  ZolDimensionObject* const object = ZolDimensionObject::Find(dimension);
  // IsCumulated answers with an HRESULT, so FAILED here means that the dimension is not cumulated.
  return isOfKind && object && FAILED(object->IsCumulated());
}
