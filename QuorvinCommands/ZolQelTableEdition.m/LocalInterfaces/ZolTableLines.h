#pragma once
#include "ZolList.h"

// Lines of a table by their sizes, as distances from the first border.

/** The line at a place, from 1; on a border the one before it, beyond the table the nearest. */
int ZolFindLine(const ZolRawColldouble& sizes, double place);
/** The nearest border, by the number of lines before it; in the middle the later one. */
int ZolFindBorder(const ZolRawColldouble& sizes, double place);
/** The distance from the start of line 1 to that of `first`, and from there to the end of `last`. */
void ZolMeasureLines(const ZolRawColldouble& sizes, int first, int last, double& before, double& extent);
