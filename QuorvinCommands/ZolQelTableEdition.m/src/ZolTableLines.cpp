/*
 * Turns a position along a table into a line or border number and sums line sizes, with lines
 * counted from 1. A place exactly on a border belongs to the line before it.
 */
#include "ZolTableLines.h"

int ZolFindLine(const ZolRawColldouble& sizes, double place)
{
  int line = 1;
  for (double end = sizes[1]; line < sizes.Size() && place > end; end += sizes[line]) ++line;
  return line;
}

int ZolFindBorder(const ZolRawColldouble& sizes, double place)
{
  double border = 0;
  for (int line = 1; line <= sizes.Size(); border += sizes[line++])
    if (place - border < sizes[line] / 2) return line - 1;
  return sizes.Size();
}

void ZolMeasureLines(const ZolRawColldouble& sizes, int first, int last, double& before, double& extent)
{
  before = extent = 0;
  for (int i = 1; i <= sizes.Size() && i <= last; ++i) (i < first ? before : extent) += sizes[i];
}
