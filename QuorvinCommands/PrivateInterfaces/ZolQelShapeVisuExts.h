#pragma once
#include "ZolExtIVisu.h"

// What transient shapes look like. Each is a visualization extension of the shape, for the interface that it is given.

class ZolQelCircle2DVisuExt : public ZolExtIVisu {
public:
  using ZolExtIVisu::ZolExtIVisu;
  ZolRep* BuildRep() override;
};

class ZolQelLine2DVisuExt : public ZolExtIVisu {
public:
  using ZolExtIVisu::ZolExtIVisu;
  ZolRep* BuildRep() override;
};

/** An invalid polygon shows in its invalid attributes. */
class ZolQelPolygon2DVisuExt : public ZolExtIVisu {
public:
  using ZolExtIVisu::ZolExtIVisu;
  ZolRep* BuildRep() override;
};

class ZolQelPolyline2DVisuExt : public ZolExtIVisu {
public:
  using ZolExtIVisu::ZolExtIVisu;
  ZolRep* BuildRep() override;
};
