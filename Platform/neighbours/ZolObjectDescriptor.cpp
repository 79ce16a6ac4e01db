#include "ZolObjectDescriptor.h"

#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolPlmComponent.h"

ZOL_REGISTER(ZolObjectDescriptor, Implementation, PLMIOmbVirtualObjectDescriptor, "ZolNull");

static HRESULT Give(const ZolBaseUnknown_var& object, ZolIPLMComponent*& component)
{
  component = ZolIPLMComponent_var::__CastTo(object);
  return component ? S_OK : E_FAIL;
}

void ZolObjectDescriptor::SetRoot(ZolPlmComponent* root) { _root = root; }
void ZolObjectDescriptor::AddInstance(ZolPlmComponent* instance) { _instances.push_back(instance); }

ZolBaseUnknown_var ZolObjectDescriptor::GetTarget() const
{
  if (const ZolBaseUnknown_var end = _end.Get()) return end;
  return _instances.empty() ? _root.Get() : _instances.back().Get();
}

HRESULT ZolObjectDescriptor::GetComponents(ZolListPtrZolIPLMComponent& components)
{
  for (const ZolBaseUnknown_WR& instance : _instances) {
    ZolIPLMComponent* component;
    if (FAILED(Give(instance.Get(), component))) return E_FAIL;
    components.Append(component);
  }
  return S_OK;
}

HRESULT ZolObjectDescriptor::SetComponents(const ZolListPtrZolIPLMComponent& components)
{
  for (const ZolIPLMComponent* component : components) ZOL_CHECK_PTR(component, return E_UNEXPECTED);
  _instances.assign(components.begin(), components.end());
  return S_OK;
}

HRESULT ZolObjectDescriptor::GetLastComponent(ZolIPLMComponent*& component)
{
  return Give(_instances.empty() ? nullptr : _instances.back().Get(), component);
}

HRESULT ZolObjectDescriptor::GetRootComponent(ZolIPLMComponent*& component)
{
  return Give(_root.Get(), component);
}

HRESULT ZolObjectDescriptor::GetRepresentation(ZolIPLMComponent*& component)
{
  component = nullptr;
  const ZolBaseUnknown_var target = GetTarget();
  if (!target) return E_FAIL;
  const auto* const own = ZolSysDynamicCast<ZolPlmComponent>(target);
  return Give(own ? (own->IsOfProduct() ? nullptr : own->GetReference())
                  : ZolPlmComponent::FindRepresentation(target),
              component);
}

HRESULT ZolObjectDescriptor::SetLastElement(ZolILinkableObject* object)
{
  _end = object;
  return S_OK;
}

HRESULT ZolObjectDescriptor::Complete(int)
{
  if (_instances.empty()) return _root.Get() ? S_OK : S_FALSE;
  const auto* const first = ZolSysDynamicCast<ZolPlmComponent>(_instances.front().Get());
  if (!first) return E_FAIL;
  _root = first->GetParent();
  return S_OK;
}

HRESULT ZolObjectDescriptor::Compare(PLMIOmbVirtualObjectDescriptor* other)
{
  const auto* const that = ZolSysDynamicCast<ZolObjectDescriptor>(other);
  ZOL_CHECK_PTR(that, return E_UNEXPECTED);
  // A root that was never filled in does not tell them apart.
  const bool haveRoots = _root.Get() && that->_root.Get();
  return _end == that->_end && _instances == that->_instances && (!haveRoots || _root == that->_root)
             ? S_OK
             : S_FALSE;
}
