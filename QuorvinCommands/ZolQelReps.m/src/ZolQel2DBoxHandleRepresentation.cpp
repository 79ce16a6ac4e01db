#include "ZolQel2DBoxHandleRepresentation.h"

ZolQel2DBoxHandleRepresentation::ZolQel2DBoxHandleRepresentation(const ZolI2DBoxManipulatable_var& object,
                                                                 const ZolPathElement* path)
    : _object(object)
{
  ZOL_CHECK_HANDLER(_object, return );
  if (path) _path = ZolTake(path->Clone());
}
