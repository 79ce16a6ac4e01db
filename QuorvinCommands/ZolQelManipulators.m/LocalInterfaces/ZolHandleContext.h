#pragma once
#include "ZolIQelHandle.h"

class ZolMathPlane;

/** Where an object lies, which decides about the kind of its handles. */
enum class ZolHandleContext { Drawing, Layout, Part };

/** A drawing, also for no path; a 2D layout; or a part that no drawing shows. */
ZolHandleContext ZolFindHandleContext(const ZolPathElement* path);

/** The plane of the annotations on a path, in the coordinates of the part's context; false when the path has none. */
bool ZolFindHandlePlane(const ZolPathElement* path, ZolMathPlane& plane);
