#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftLinkableObject, ZolIDrawItem);

/** A generated edge of a view: the projection of a 3D object. */
class ZolIDrawItem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrawItem);

public:
  /** The 3D object that it shows. */
  virtual HRESULT GetLinkedObject(ZolBaseUnknown_var& object) = 0;
  /** The same for links to it, and the product that holds it. */
  virtual HRESULT GetGeneratingElement(ZolIDftLinkableObject_var& element, int reserved) = 0;
  virtual HRESULT GetProduct(ZolIDftLinkableObject_var& product) = 0;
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
  HRESULT GetGeneratingElement(ZolIDftLinkableObject_var& element, int reserved) override
  {
    return this->Target()->GetGeneratingElement(element, reserved);
  }
  HRESULT GetProduct(ZolIDftLinkableObject_var& product) override
  {
    return this->Target()->GetProduct(product);
  }
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry, int reserved1, int reserved2, int reserved3) override
  {
    return this->Target()->GetGeometry(geometry, reserved1, reserved2, reserved3);
  }
  char GetItemType() override { return this->Target()->GetItemType(); }
};
