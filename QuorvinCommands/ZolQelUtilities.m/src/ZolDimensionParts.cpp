#include "ZolDimensionParts.h"

#include "DimFace.h"
#include "ZolIDftDimCumulate.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimValue.h"
#include "ZolIDrwEltInView.h"
#include "ZolIView.h"

ZolIDrwDimDimensionLine_var ZolGetDimensionLine(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimDimensionLine_var line;
  if (dimension) dimension->GetDimLine(line);
  return line;
}

DimFace_var ZolGetMainFace(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimValue_var value;
  DimFace_var face;
  if (dimension) dimension->GetValue(value);
  if (value) value->GetFace(1, face);
  return face;
}

bool ZolIsCumulated(const ZolIDrwDimDimension_var& dimension)
{
  const ZolIDftDimCumulate_var cumulate = dimension;
  return cumulate && cumulate->IsCumulated() == S_OK;
}

ZolIView_var ZolGetView(const ZolBaseUnknown_var& element)
{
  ZolIView_var view;
  if (const ZolIDrwEltInView_var inView = element) inView->GetView(view);
  return view;
}
