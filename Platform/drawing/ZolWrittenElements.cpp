/*
 * Tells written elements from others by the type of the object that GetImpl gives, so an interface
 * can be passed as well. Null is not written.
 */
#include "ZolWrittenElements.h"

#include "ZolAnnotationObject.h"
#include "ZolCalloutObject.h"
#include "ZolDimensionSystemObject.h"
#include "ZolLeaderObject.h"

bool ZolIsWritten(const ZolBaseUnknown* element)
{
  const ZolBaseUnknown* const object = element ? element->GetImpl() : nullptr;
  return dynamic_cast<const ZolAnnotationObject*>(object) || dynamic_cast<const ZolLeaderObject*>(object) ||
         dynamic_cast<const ZolDimensionSystemObject*>(object) ||
         dynamic_cast<const ZolCalloutObject*>(object);
}
