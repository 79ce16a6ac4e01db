#include "ZolQelAssocInfosDim.h"

#include "ZolDrwAnnotationServices.h"
#include "ZolIDrwDimDimension.h"
#include "ZolPathElement.h"

ZOL_REGISTER(ZolQelAssocInfosDim, Implementation, ZolDuiAssocInfos, "ZolNull");

ZolQelAssocInfosDim::ZolQelAssocInfosDim(const ZolPathElement* path, const ZolMathPoint2D*)
{
  ZOL_CHECK_HANDLER(path, return );
  _object = path->GetLeafElement();
  ZOL_CHECK_PTR(_object, return );
  ZOL_CHECK_HANDLER(ZolIDrwDimDimension_var(_object), return );

  ZolPathElement* const picked = const_cast<ZolPathElement*>(path);
  if (FAILED(ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(picked, _mode)))
    _mode = ZolAssOnExtensionLine;  // the dimension as a whole
}

ZolBaseUnknown* ZolQelAssocInfosDim::GetAssociativeObject() const
{
  if (_object) _object->AddRef();
  return _object;
}
