/*
 * Ties a box handle to the object it manipulates, which must be valid, and to its own clone of the
 * optional path.
 */
#include "ZolQel2DBoxHandleRepresentation.h"

ZolQel2DBoxHandleRepresentation::ZolQel2DBoxHandleRepresentation(const ZolI2DBoxManipulatable_var& object,
                                                                 const ZolPathElement* path)
    : _object(object)
{
  ZOL_ENSURE_HANDLER(_object);
  if (path) _path = ZolTake(path->Clone());
}
