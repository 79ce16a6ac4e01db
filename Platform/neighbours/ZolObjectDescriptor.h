#pragma once
#include "PLMIOmbVirtualObjectDescriptor.h"

class ZolPlmComponent;

/** The descriptor of an object: all that it designates is held weakly. */
class ZolObjectDescriptor : public PLMIOmbVirtualObjectDescriptor {
  ZOL_CLASS(ZolObjectDescriptor);

public:
  ZolObjectDescriptor() = default;
  ZolObjectDescriptor(const ZolObjectDescriptor&) = default;

  void SetRoot(ZolPlmComponent* root);
  void AddInstance(ZolPlmComponent* instance);
  /** The end object, else the last component, else the root; null when all are missing or gone. */
  ZolBaseUnknown_var GetTarget() const;

  HRESULT GetComponents(ZolListPtrZolIPLMComponent& components) override;
  HRESULT SetComponents(const ZolListPtrZolIPLMComponent& components) override;
  HRESULT GetLastComponent(ZolIPLMComponent*& component) override;
  HRESULT GetRootComponent(ZolIPLMComponent*& component) override;
  HRESULT GetRepresentation(ZolIPLMComponent*& component) override;
  HRESULT SetLastElement(ZolILinkableObject* object) override;
  HRESULT Complete(int option) override;
  HRESULT Compare(PLMIOmbVirtualObjectDescriptor* other) override;

private:
  ZolBaseUnknown_WR _root, _end;
  std::vector<ZolBaseUnknown_WR> _instances;
};
