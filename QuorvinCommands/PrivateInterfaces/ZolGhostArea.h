#pragma once
#include "ZolGraphicAttributeSet.h"

class Zol2DBagRep;

/** Of what is shown only while something is placed or moved: above the drawing, and never picked. */
ZolGraphicAttributeSet ZolGetGhostAttributes(unsigned char r, unsigned char g, unsigned char b,
                                             unsigned char a);
/** Of the frame around a selected object, which lies under its handles. */
ZolGraphicAttributeSet ZolGetFrameAttributes();
/** Shows where something is going to lie: a translucent area with an outline. Coordinates of the sheet. */
void ZolAddGhostArea(Zol2DBagRep& bag, const float* points, int pointCount);
