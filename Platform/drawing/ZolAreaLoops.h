#pragma once
// Areas of the plane as closed loops. A point is inside when it lies in an odd number of them, so holes are loops too.

#include <vector>

#include "ZolMath2D.h"

typedef std::vector<ZolMathPoint2D> ZolAreaLoop;

enum class ZolAreaOperation : int { Add = 1, Intersect = 2, Subtract = 3 };

bool ZolIsInArea(const std::vector<ZolAreaLoop>& area, const ZolMathPoint2D& point);
/** Outer loops run counterclockwise, holes clockwise. Nothing when the result is empty. */
std::vector<ZolAreaLoop> ZolCombineAreas(const std::vector<ZolAreaLoop>& first,
                                         const std::vector<ZolAreaLoop>& second, ZolAreaOperation operation);
/** The outer loops apart, each with the holes in it. */
std::vector<std::vector<ZolAreaLoop>> ZolSeparateAreas(const std::vector<ZolAreaLoop>& area);
