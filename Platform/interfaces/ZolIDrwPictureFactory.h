/*
 * Offers creation of vector and pixel pictures at a point, returning the result through a handle
 * and success through the HRESULT. Both methods default to E_NOTIMPL and then leave the handle as
 * it was; the tie passes calls on to its target.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwPictureFactory);

/** Creates pictures in a view: in their natural size, which the view scales, with the lower left corner at a point. */
class ZolIDrwPictureFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwPictureFactory);

public:
  virtual HRESULT CreateVectorPicture(ZolBaseUnknown* image, double x, double y, ZolBaseUnknown_var& picture)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT CreatePixelPicture(ZolBaseUnknown* image, double x, double y, ZolBaseUnknown_var& picture,
                                     int flag = 1)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDrwPictureFactory : ZolTie<ZolIDrwPictureFactory, T> {
  using ZolTie<ZolIDrwPictureFactory, T>::ZolTie;
  HRESULT CreateVectorPicture(ZolBaseUnknown* image, double x, double y, ZolBaseUnknown_var& picture) override
  {
    return this->Target()->CreateVectorPicture(image, x, y, picture);
  }
  /* The default of 1 for flag is declared only in the interface, so a call through the tie's own
     type has to pass it explicitly. */
  HRESULT CreatePixelPicture(ZolBaseUnknown* image, double x, double y, ZolBaseUnknown_var& picture,
                             int flag) override
  {
    return this->Target()->CreatePixelPicture(image, x, y, picture, flag);
  }
};
