#pragma once
// What kind of dimension it is, from its type alone.

#include "ZolForward.h"

ZOL_FORWARD(ZolIDrwDimDimension);

/** 1 angle, 2 radius, 0 every other kind with a straight line, -1 for null or a dimension without line. */
int IsLengthOrAngleOrRadiusDim(const ZolIDrwDimDimension_var& dimension);
/** 1 angle, 0 length, -1 others. */
int IsLengthOrAngleDim(const ZolIDrwDimDimension_var& dimension);
bool IsAngleDim(const ZolIDrwDimDimension_var& dimension);
bool IsRadiusDim(const ZolIDrwDimDimension_var& dimension);
bool IsDiameterDim(const ZolIDrwDimDimension_var& dimension);
/** Measured at a centre, by a line that shows one symbol. */
bool IsCtrOneSymbolDim(const ZolIDrwDimDimension_var& dimension);
/** What the extension lines of a type look like: round ones run about the centre. */
enum ZolExtensionForm : int { ZolNoExtension = 0, ZolStraightExtension = 1, ZolRoundExtension = 2 };
ZolExtensionForm ZolGetExtensionForm(int type);
/** The only extension line, where there is but one, ends at the second end of the dimension line. */
bool ZolHasOneExtensionLine(int type);
/** The constraint of a driving dimension holds so many times the value that is shown. */
double ZolGetDrivingFactor(int type);
/** Distances, angles and diameters that are not cumulated. */
bool CanBeHalfDim(const ZolIDrwDimDimension_var& dimension);

/** Parts of a dimension, as its representation numbers them and a pick names them. */
enum ZolDimensionPart : int {
  ZolDimensionValue = 1,
  ZolDimensionMainLine = 2,
  ZolDimensionFirstExtension = 31,
  ZolDimensionSecondExtension = 32,
  ZolDimensionFirstSymbol = 41,
  ZolDimensionSecondSymbol = 42,
  ZolDimensionSecondaryPart = 200,
  ZolDimensionLeaderStart = 201,
  ZolDimensionLeaderAtValue = 202
};
/** The part that a picked sub-element of the representation is; 0 for none. */
int DecodeAnndSelection(int subElement);
