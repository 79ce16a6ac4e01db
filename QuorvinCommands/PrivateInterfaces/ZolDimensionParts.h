#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwDimDimension, ZolIDrwDimDimensionLine, DimFace, ZolIView);

// What belongs to a dimension; null, or false, where it has none and without a dimension.

/** How its line is drawn (ZolIDrwDimDimensionLine::GetRepresentation). */
enum ZolDimLineForm { ZolDimLinePlain, ZolDimLineWithSecondPart, ZolDimLineWithLeader, ZolDimLineBentOnce };

ZolIDrwDimDimensionLine_var ZolGetDimensionLine(const ZolIDrwDimDimension_var& dimension);
/** The one that shows its main value. */
DimFace_var ZolGetMainFace(const ZolIDrwDimDimension_var& dimension);
/** Whether it is measured from the origin of a cumulated system. */
bool ZolIsCumulated(const ZolIDrwDimDimension_var& dimension);
/** Also that of any other element in a view. */
ZolIView_var ZolGetView(const ZolBaseUnknown_var& element);
