/*
 * Makes transient circles, lines and polygons visible by attaching a visualization to each of
 * their classes, and attaches model events to circles and polygons. The visualization classes add
 * no drawing of their own: they pass the interface they answer for to a base class that knows the
 * shape. The registrations tie them to the shapes by class name, so a name there must match the
 * implementation exactly.
 */
#include "ZolExtIModelEvents.h"
#include "ZolI2DGeoVisu.h"
#include "ZolQelShapeVisuExts.h"

// Transient shapes are seen, and redrawn when they change.

class ZolHostCircleVisu : public ZolQelCircle2DVisuExt {
  ZOL_CLASS(ZolHostCircleVisu);

public:
  ZolHostCircleVisu() : ZolQelCircle2DVisuExt(ZolI2DGeoVisu::ClassId()) {}
};
ZOL_REGISTER(ZolHostCircleVisu, DataExtension, ZolI2DGeoVisu, "ZolQelCircle2DImpl");
ZOL_TIE(ZolI2DGeoVisu, ZolHostCircleVisu);

class ZolHostLineVisu : public ZolQelLine2DVisuExt {
  ZOL_CLASS(ZolHostLineVisu);

public:
  ZolHostLineVisu() : ZolQelLine2DVisuExt(ZolI2DGeoVisu::ClassId()) {}
};
ZOL_REGISTER(ZolHostLineVisu, DataExtension, ZolI2DGeoVisu, "ZolQelLine2DImpl");
ZOL_TIE(ZolI2DGeoVisu, ZolHostLineVisu);

class ZolHostPolygonVisu : public ZolQelPolygon2DVisuExt {
  ZOL_CLASS(ZolHostPolygonVisu);

public:
  ZolHostPolygonVisu() : ZolQelPolygon2DVisuExt(ZolI2DGeoVisu::ClassId()) {}
};
ZOL_REGISTER(ZolHostPolygonVisu, DataExtension, ZolI2DGeoVisu, "ZolQelPolygon2DImpl");
ZOL_TIE(ZolI2DGeoVisu, ZolHostPolygonVisu);

class ZolHostShapeEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolHostShapeEvents);
};
// One class serves both shapes, as it needs nothing from either.
ZOL_REGISTER(ZolHostShapeEvents, DataExtension, ZolIModelEvents, "ZolQelCircle2DImpl", "ZolQelPolygon2DImpl");
ZOL_TIE(ZolIModelEvents, ZolHostShapeEvents);
