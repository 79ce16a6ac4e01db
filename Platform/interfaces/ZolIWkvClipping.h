#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolMathPoint2D;
ZOL_FORWARD(ZolIWkvClipping);

/**
 * What is shown of a view: all, or what lies in a frame, a circle or a polygon, all in view coordinates; and how deep one
 * sees behind the view plane. Whoever changes it tells so by ZolQesToolbox::UpdateOnBackgroundChange.
 */
class ZolIWkvClipping : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWkvClipping);

public:
  enum Type : int { None = 0, Frame = 1, Circular = 2, Polygonal = 3 };

  virtual HRESULT SetClippingType(int type) = 0;
  virtual HRESULT GetClippingType(int* type) = 0;
  virtual HRESULT SetCircularProfile(const ZolMathPoint2D& center, double radius) = 0;
  virtual HRESULT GetCircularProfile(ZolMathPoint2D& center, double& radius) = 0;
  /** The apexes in order; the last side leads back to the first one. */
  virtual HRESULT SetPolygonalProfile(const ZolListValZolMathPoint2D& apexes) = 0;
  virtual HRESULT GetPolygonalProfile(ZolListValZolMathPoint2D& apexes) = 0;
  virtual HRESULT SetFrame(double xmin, double xmax, double ymin, double ymax) = 0;
  virtual HRESULT GetFrame(double& xmin, double& xmax, double& ymin, double& ymax) = 0;
  virtual HRESULT SetBackClippingPlaneDepth(double depth) = 0;
  virtual HRESULT GetBackClippingPlaneDepth(double* depth) = 0;
  virtual HRESULT GetBackClippingPlaneActivation(unsigned char& active) = 0;
  virtual HRESULT SetBackClippingPlaneActivation(unsigned char active) = 0;
};
