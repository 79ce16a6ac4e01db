/*
 * Covers two views of a picture: its placement and size, and its angle and corners. Both
 * interfaces answer E_NOTIMPL by default, so an implementation may support only part of them, and
 * callers have to test the HRESULT before using an output. Two separate ties forward the calls to
 * an implementation class.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
ZOL_FORWARD(ZolIDrwImageBase, ZolIQozPicture);

/** A picture in a view, in the coordinates of the view. Pictures in cells have no place of their own. */
class ZolIDrwImageBase : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwImageBase);

public:
  /** The lower left corner of the whole image. */
  virtual HRESULT GetPosition(double& x, double& y) { return E_NOTIMPL; }
  /* This default, like the others here, leaves its arguments untouched: after E_NOTIMPL an output
     still holds what the caller put there. */
  virtual HRESULT SetPosition(double x, double y) { return E_NOTIMPL; }
  virtual HRESULT GetSize(double& width, double& height) { return E_NOTIMPL; }
  virtual HRESULT SetSize(double width, double height) { return E_NOTIMPL; }
  /** Of the visible part. */
  virtual HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight,
                             ZolMathPoint2D& topRight, ZolMathPoint2D& topLeft)
  {
    return E_NOTIMPL;
  }
};

class ZolIQozPicture : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQozPicture);

public:
  virtual HRESULT GetAngle(double& degrees) { return E_NOTIMPL; }
  /* The angle comes by const reference, unlike the values in SetPosition and SetSize; an override
     that takes a plain double does not compile. */
  virtual HRESULT SetAngle(const double& degrees) { return E_NOTIMPL; }
  /** 0: the angle is measured on the sheet. */
  virtual HRESULT GetOrientationFlag(int& flag) { return E_NOTIMPL; }
  /* Same signature as GetCorners of ZolIDrwImageBase, so one method on an implementation class can
     serve the ties of both interfaces. */
  virtual HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight,
                             ZolMathPoint2D& topRight, ZolMathPoint2D& topLeft)
  {
    return E_NOTIMPL;
  }
};

/* The tie overrides all the defaults, so T must have a method of each name, declared or inherited;
   one that T does not support has to return the failure itself. */
template <class T>
struct TieZolIDrwImageBase : ZolTie<ZolIDrwImageBase, T> {
  using ZolTie<ZolIDrwImageBase, T>::ZolTie;
  HRESULT GetPosition(double& x, double& y) override { return this->Target()->GetPosition(x, y); }
  HRESULT SetPosition(double x, double y) override { return this->Target()->SetPosition(x, y); }
  HRESULT GetSize(double& width, double& height) override { return this->Target()->GetSize(width, height); }
  HRESULT SetSize(double width, double height) override { return this->Target()->SetSize(width, height); }
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topRight,
                     ZolMathPoint2D& topLeft) override
  {
    return this->Target()->GetCorners(bottomLeft, bottomRight, topRight, topLeft);
  }
};

template <class T>
struct TieZolIQozPicture : ZolTie<ZolIQozPicture, T> {
  using ZolTie<ZolIQozPicture, T>::ZolTie;
  HRESULT GetAngle(double& degrees) override { return this->Target()->GetAngle(degrees); }
  HRESULT SetAngle(const double& degrees) override { return this->Target()->SetAngle(degrees); }
  HRESULT GetOrientationFlag(int& flag) override { return this->Target()->GetOrientationFlag(flag); }
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topRight,
                     ZolMathPoint2D& topLeft) override
  {
    return this->Target()->GetCorners(bottomLeft, bottomRight, topRight, topLeft);
  }
};
