#include "ZolNUVIntrospectableAdapter.h"

#include <algorithm>

#include "ZolNUV.h"

ZOL_REGISTER(ZolNUVIntrospectableAdapter, DataExtension, ZolINUVIntrospectable, "ZolVidWidget");
ZOL_BOA(ZolINUVIntrospectable, ZolNUVIntrospectableAdapter);

ZolBaseUnknown_var ZolNUVIntrospectableAdapter::GetProperty(const ZolString& name)
{
  ZolBaseUnknown* const object = GetImpl();
  const ZolNUVMetaClass* const meta = ZolNUV::FindMetaClassOf(object);
  const ZolNUVMetaClass::Property* const property = meta ? meta->FindProperty(name) : nullptr;
  return property && property->get ? property->get(object) : nullptr;
}

HRESULT ZolNUVIntrospectableAdapter::SetProperty(const ZolString& name, const ZolBaseUnknown_var& value)
{
  ZolBaseUnknown* const object = GetImpl();
  const ZolNUVMetaClass* const meta = ZolNUV::FindMetaClassOf(object);
  const ZolNUVMetaClass::Property* const property = meta ? meta->FindProperty(name) : nullptr;
  if (!property || !property->set) return E_FAIL;
  property->set(object, value);
  return S_OK;
}

HRESULT ZolNUVIntrospectableAdapter::CallHandler(const ZolString& name, ZolBaseUnknown* sender,
                                                 ZolNUVEventArgs* args)
{
  ZolBaseUnknown* const object = GetImpl();
  const ZolNUVMetaClass* const meta = ZolNUV::FindMetaClassOf(object);
  const ZolNUVMetaClass::Handler* const description = meta ? meta->FindHandler(name) : nullptr;
  const auto handler = description ? ZolTake(description->make(object)) : nullptr;
  if (!handler) return E_FAIL;

  ZolVar<ZolNUVEventArgs> given = args;
  if (!given) {
    given = ZolTake(new ZolNUVEventArgs(nullptr));
    given->SetOrigin(sender);
  }
  handler->Call(sender, given);
  return S_OK;
}

void ZolNUVIntrospectableAdapter::DispatchModifyProperty(const ZolString& name)
{
  const ZolBaseUnknown_var held = GetImpl();
  const auto observers = _observers;
  for (const auto& observer : observers)
    if (!observer->removed) observer->callback(held, name);
}

int ZolNUVIntrospectableAdapter::AddObserver(ObserverCB callback)
{
  static int s_lastId = 0;
  _observers.push_back(std::make_shared<Observer>(Observer{++s_lastId, std::move(callback)}));
  return s_lastId;
}

void ZolNUVIntrospectableAdapter::RemoveObserver(int id)
{
  std::erase_if(_observers,
                [id](const auto& observer) { return observer->id == id && (observer->removed = true); });
}

void ZolNUVAnnounce(const ZolINUVIntrospectable_var& object, const ZolString& property)
{
  auto* const adapter =
      dynamic_cast<ZolNUVIntrospectableAdapter*>(static_cast<ZolINUVIntrospectable*>(object));
  ZOL_NUV_ENSURE_PTR(adapter, "Bad Introspectable implementation!");
  adapter->DispatchModifyProperty(property);
}
