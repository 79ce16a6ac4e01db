#pragma once
#include "ZolPartFeatures.h"

// Planes of a part, by what they come from.
ZOL_MARKER_INTERFACE(ZolIHWRPlane);
ZOL_MARKER_INTERFACE(ZolIMeasurablePlane);
ZOL_MARKER_INTERFACE(ZolIPrtSketch);
