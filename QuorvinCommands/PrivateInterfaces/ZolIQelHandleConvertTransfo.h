#pragma once
#include "ZolBaseUnknown.h"

class ZolMathAxis;
class ZolMathPoint;
class ZolMathPoint2D;
class ZolNotification;
class ZolPathElement;
ZOL_FORWARD(ZolIQelHandle, ZolIQelHandleConvertTransfo);

/** Offered by a viewer whose handles must convert their movement between space and the coordinates of a view. */
class ZolIQelHandleConvertTransfo : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelHandleConvertTransfo);

public:
  /** The path that gives the plane of the movement, with a reference. */
  virtual HRESULT GetPlanePath(ZolPathElement* path, ZolBaseUnknown* handle, ZolNotification* notification,
                               ZolPathElement** plane) = 0;
  virtual HRESULT ConvertAxis(ZolIQelHandle* handle, ZolMathAxis& axis) = 0;
  virtual HRESULT ConvertPoint(ZolIQelHandle* handle, ZolMathPoint& point) = 0;
  /** Into view coordinates; 1 when the point was left as it is. */
  virtual int ProjectPoint(ZolIQelHandle* handle, ZolMathPoint2D& point, void* reserved) = 0;
  virtual HRESULT InitManipulation(ZolIQelHandle* handle) = 0;
  virtual HRESULT EndManipulation(ZolIQelHandle* handle) = 0;
};
