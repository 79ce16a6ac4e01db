#pragma once
#include "ZolBaseUnknown.h"

/** A generated edge of a view: the projection of a 3D object. */
class ZolIDrawItem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrawItem);

public:
  /** The 3D object that it shows. */
  virtual HRESULT GetLinkedObject(ZolBaseUnknown_var& object) = 0;
  /** Fails when there is no 3D geometry behind it. */
  virtual HRESULT GetGeometry(ZolBaseUnknown_var& geometry, int reserved1, int reserved2, int reserved3) = 0;
  /** Items of type 's' are left out of searches. */
  virtual char GetItemType() = 0;
};

template <class T>
struct TieZolIDrawItem : ZolTie<ZolIDrawItem, T> {
  using ZolTie<ZolIDrawItem, T>::ZolTie;
  HRESULT GetLinkedObject(ZolBaseUnknown_var& object) override
  {
    return this->Target()->GetLinkedObject(object);
  }
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry, int reserved1, int reserved2, int reserved3) override
  {
    return this->Target()->GetGeometry(geometry, reserved1, reserved2, reserved3);
  }
  char GetItemType() override { return this->Target()->GetItemType(); }
};
