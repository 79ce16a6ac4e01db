#pragma once
#include "ZolBaseUnknown.h"

class ZolAttributeInfos;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIAnnLinkDescriptor, ZolIType);

/** What a new link of a text shall point to. */
class ZolIAnnLinkDescriptor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnLinkDescriptor);

public:
  /** Empty, with one reference. */
  static ZolIAnnLinkDescriptor* CreateInstance();

  virtual HRESULT SetParameterLink(ZolBaseUnknown* target, unsigned char associative) { return E_NOTIMPL; }
  virtual HRESULT SetAttributeLink(PLMIOmbVirtualObjectDescriptor* object, ZolIType* type,
                                   const ZolAttributeInfos& attribute, unsigned char associative)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIAnnLinkDescriptor : ZolTie<ZolIAnnLinkDescriptor, T> {
  using ZolTie<ZolIAnnLinkDescriptor, T>::ZolTie;
  HRESULT SetParameterLink(ZolBaseUnknown* target, unsigned char associative) override
  {
    return this->Target()->SetParameterLink(target, associative);
  }
  HRESULT SetAttributeLink(PLMIOmbVirtualObjectDescriptor* object, ZolIType* type,
                           const ZolAttributeInfos& attribute, unsigned char associative) override
  {
    return this->Target()->SetAttributeLink(object, type, attribute, associative);
  }
};
