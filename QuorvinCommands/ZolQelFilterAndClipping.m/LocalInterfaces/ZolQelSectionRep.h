#pragma once

class ZolRep;
struct ZolPolyVisuSectionItem;
struct ZolQelCappingStyle;
class ZolMathPlane;

/** Adds what a plane cuts out of a solid to the capping, which is made when it is null. */
void ZolQelBuildSectionRep(const ZolPolyVisuSectionItem& section, const ZolMathPlane& plane,
                           const ZolQelCappingStyle& style, ZolRep*& capping);
