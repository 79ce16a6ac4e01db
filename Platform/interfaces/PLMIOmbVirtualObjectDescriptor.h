#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolILinkableObject);

/** Designates an object through the product structure: a root, the instances below it, and an end object
 * beyond the last of them. It keeps none of them alive. */
class PLMIOmbVirtualObjectDescriptor : public ZolBaseUnknown {
  ZOL_INTERFACE(PLMIOmbVirtualObjectDescriptor);

public:
  /** Components that are given out have a reference for the caller. */
  virtual HRESULT GetComponents(ZolListPtrZolIPLMComponent& components) = 0;
  virtual HRESULT SetComponents(const ZolListPtrZolIPLMComponent& components) = 0;
  virtual HRESULT GetLastComponent(ZolIPLMComponent*& component) = 0;
  virtual HRESULT GetRootComponent(ZolIPLMComponent*& component) = 0;
  /** The representation that holds the end object, or the last component when it is one. */
  virtual HRESULT GetRepresentation(ZolIPLMComponent*& component) = 0;
  /** Null: no end object. */
  virtual HRESULT SetLastElement(ZolILinkableObject* object) = 0;
  /** Fills the root from the list. */
  virtual HRESULT Complete(int option) = 0;
  /** 0 the same object, positive another one, negative a failure. */
  virtual HRESULT Compare(PLMIOmbVirtualObjectDescriptor* other) = 0;
};

template <class T>
struct TiePLMIOmbVirtualObjectDescriptor : ZolTie<PLMIOmbVirtualObjectDescriptor, T> {
  using ZolTie<PLMIOmbVirtualObjectDescriptor, T>::ZolTie;
  HRESULT GetComponents(ZolListPtrZolIPLMComponent& components) override
  {
    return this->Target()->GetComponents(components);
  }
  HRESULT SetComponents(const ZolListPtrZolIPLMComponent& components) override
  {
    return this->Target()->SetComponents(components);
  }
  HRESULT GetLastComponent(ZolIPLMComponent*& component) override
  {
    return this->Target()->GetLastComponent(component);
  }
  HRESULT GetRootComponent(ZolIPLMComponent*& component) override
  {
    return this->Target()->GetRootComponent(component);
  }
  HRESULT GetRepresentation(ZolIPLMComponent*& component) override
  {
    return this->Target()->GetRepresentation(component);
  }
  HRESULT SetLastElement(ZolILinkableObject* object) override
  {
    return this->Target()->SetLastElement(object);
  }
  HRESULT Complete(int option) override { return this->Target()->Complete(option); }
  HRESULT Compare(PLMIOmbVirtualObjectDescriptor* other) override { return this->Target()->Compare(other); }
};
