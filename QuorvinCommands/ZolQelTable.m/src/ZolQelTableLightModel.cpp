#include "ZolQelTableLightModel.h"

#include "ZolQelTableCreationToolbox.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolQelTableLightModel, Implementation, ZolBaseUnknown, "ZolNull");

// ---- ZolQelTableLines

void ZolQelTableLines::SetNumber(int number)
{
  first = std::min(number, maxFirst);
  last = std::min(number - first, maxLast);
  other = number - first - last;
}

void ZolQelTableLines::Add() { ++(first < maxFirst ? first : last < maxLast ? last : other); }

void ZolQelTableLines::Remove() { --(other > 0 ? other : last > 0 ? last : first); }

// ---- ZolQelTableLightModel

static bool IsSize(double value) { return value > ZolQozTolerances().GetTolerance(ZolQozTolerances::Length); }

HRESULT ZolQelTableLightModel::GetCellSize(Band band, double& height, double& width) const
{
  height = _bands[band].height;
  width = _bands[band].width;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetCellSize(Band band, double height, double width)
{
  ZOL_CHECK_TRUE(IsSize(height) && IsSize(width), return E_UNEXPECTED);
  _bands[band].height = height;
  _bands[band].width = width;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetCellTextSize(Band band, double size)
{
  ZOL_CHECK_TRUE(IsSize(size), return E_UNEXPECTED);
  _bands[band].textSize = size;
  return S_OK;
}

HRESULT ZolQelTableLightModel::FitCellToText(Band band)
{
  const BandStyle& text = _bands[band];
  double height = 0, width = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelTableCreationToolbox::GetCellSizeForFont(text.font, text.textSize, text.bold,
                                                                          text.italic, height, width)),
                 return E_UNEXPECTED);
  return SetCellSize(band, height + 2 * _verticalMargin, width);
}

HRESULT ZolQelTableLightModel::FitCellsToTexts()
{
  for (const Band band : Bands)
    if (HasBand(band) && FAILED(FitCellToText(band))) return E_UNEXPECTED;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetMaximum(Band band, int number)
{
  int* const maxima[] = {&_rows.maxFirst, &_rows.maxLast, &_columns.maxFirst, &_columns.maxLast};
  return SetCount(*maxima[band], number);
}

bool ZolQelTableLightModel::HasBand(Band band) const
{
  const int maxima[] = {_rows.maxFirst, _rows.maxLast, _columns.maxFirst, _columns.maxLast};
  return band == Other || maxima[band] > 0;
}

int ZolQelTableLightModel::GetNumberIn(Band band) const
{
  const int numbers[] = {_rows.first, _rows.last, _columns.first, _columns.last, _rows.other};
  return numbers[band];
}

bool ZolQelTableLightModel::HasCells(Band band) const
{
  return GetNumberIn(band) > 0 || (band == Other && _columns.other > 0);
}

void ZolQelTableLightModel::GetSizes(const ZolQelTableLines& lines,
                                     const std::initializer_list<Band> (&bands)[3], double BandStyle::*size,
                                     bool onlyWithCells, ZolRawColldouble& sizes) const
{
  const int numbers[] = {lines.first, lines.other, lines.last};
  for (int i = 0; i < 3; ++i) {
    double largest = 0;
    for (const Band band : bands[i])
      if (!onlyWithCells || HasCells(band)) largest = std::max(largest, _bands[band].*size);
    for (int line = 0; line < numbers[i]; ++line) sizes.Append(largest);
  }
}

void ZolQelTableLightModel::GetHeights(ZolRawColldouble& heights, bool onlyWithCells) const
{
  GetSizes(_rows, {{Top}, {Left, Right, Other}, {Bottom}}, &BandStyle::height, onlyWithCells, heights);
}

void ZolQelTableLightModel::GetWidths(ZolRawColldouble& widths, bool onlyWithCells) const
{
  GetSizes(_columns, {{Top, Bottom, Left}, {Top, Bottom, Other}, {Top, Bottom, Right}}, &BandStyle::width,
           onlyWithCells, widths);
}

static bool IsCount(int value) { return value >= 0 && value <= 10000; }

HRESULT ZolQelTableLightModel::SetCount(int& count, int value)
{
  ZOL_CHECK_TRUE(IsCount(value), return E_UNEXPECTED);
  count = value;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetLines(ZolQelTableLines& lines, const ZolQelTableLines& value)
{
  ZOL_CHECK_TRUE(IsCount(value.first) && IsCount(value.other) && IsCount(value.last), return E_UNEXPECTED);
  lines = value;
  return S_OK;
}

HRESULT ZolQelTableLightModel::GetLineColor(unsigned int& red, unsigned int& green, unsigned int& blue) const
{
  red = _lineColor[0];
  green = _lineColor[1];
  blue = _lineColor[2];
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetLineColor(unsigned int red, unsigned int green, unsigned int blue)
{
  ZOL_CHECK_TRUE(red <= 255 && green <= 255 && blue <= 255, return E_UNEXPECTED);
  _lineColor[0] = red;
  _lineColor[1] = green;
  _lineColor[2] = blue;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetLineType(unsigned int type)
{
  ZOL_CHECK_TRUE(type >= 1 && type <= 7, return E_UNEXPECTED);
  _lineType = type;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetLineThickness(unsigned int thickness)
{
  ZOL_CHECK_TRUE(thickness >= 1 && thickness <= 63, return E_UNEXPECTED);
  _lineThickness = thickness;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetVPLayerProperty(unsigned int layer)
{
  ZOL_CHECK_TRUE(layer <= 999, return E_UNEXPECTED);
  _layer = layer;
  return S_OK;
}

HRESULT ZolQelTableLightModel::GetCellMargin(double& horizontal, double& vertical) const
{
  horizontal = _horizontalMargin;
  vertical = _verticalMargin;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetCellMargin(double horizontal, double vertical)
{
  _horizontalMargin = horizontal;
  _verticalMargin = vertical;
  return S_OK;
}

HRESULT ZolQelTableLightModel::SetMaxPossibleCells(int number)
{
  ZOL_CHECK_TRUE(number >= 1 && number <= 100, return E_UNEXPECTED);
  _maxPossibleCells = number;
  return S_OK;
}
