#pragma once
#include "ZolNotification.h"

class ZolRep;

/** A dimension or dimension system was recomputed. Sent through the callback manager of the current layout. */
class ZolDrwDimensionNotification : public ZolNotification {
  ZOL_CLASS(ZolDrwDimensionNotification);

public:
  ZolDrwDimensionNotification(ZolBaseUnknown* dimension, ZolRep* representation)
      : _dimension(dimension), _representation(representation)
  {}
  // Not referenced.
  ZolBaseUnknown* GetObject() const { return _dimension; }
  ZolRep* GetRep() const { return _representation; }

private:
  ZolBaseUnknown* _dimension;
  ZolRep* _representation;
};

/** Draws a dimension or system anew. */
void ZolDrawDimension(ZolBaseUnknown* dimension);
/** The same, and tells the current layout's subscribers. */
void ZolAnnounceDimension(ZolBaseUnknown* dimension);
/** The dimensions of a system have changed: one model event for all of them, which the handles around it follow too. */
void ZolAnnounceDimensionSystem(ZolBaseUnknown* system);
