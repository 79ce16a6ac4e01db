#include "ZolNUVMetaClassBuilder.h"

#include "ZolNUV.h"

ZOL_REGISTER(ZolNUVMetaClassBuilder, Implementation, ZolBaseUnknown, "ZolNull");

template <class T>
const T* ZolNUVMetaClass::Find(Named<T> ZolNUVMetaClass::*members, const ZolString& name) const
{
  for (const ZolNUVMetaClass* level = this; level; level = ZolNUV::FindMetaClass(level->_base)) {
    const auto found = (level->*members).find(name);
    if (found != (level->*members).end()) return &found->second;
  }
  return nullptr;
}

const ZolNUVMetaClass::Property* ZolNUVMetaClass::FindProperty(const ZolString& name) const
{
  return Find(&ZolNUVMetaClass::_properties, name);
}

const ZolNUVMetaClass::Handler* ZolNUVMetaClass::FindHandler(const ZolString& name) const
{
  return Find(&ZolNUVMetaClass::_handlers, name);
}

ZolNUVEvent* ZolNUVMetaClass::FindEvent(const ZolString& name) const
{
  const auto* const get = Find(&ZolNUVMetaClass::_events, name);
  return get ? (*get)() : nullptr;
}

ZolNUVMetaClassBuilder::ZolNUVMetaClassBuilder(const ZolString& className)
    : _metaClass(std::make_shared<ZolNUVMetaClass>())
{
  _metaClass->_name = className;
}

void ZolNUVMetaClassBuilder::AddProperty(const ZolString& name, const ZolString& typeName,
                                         ZolNUVMetaClass::Getter get, ZolNUVMetaClass::Setter set, int)
{
  _metaClass->_properties[name] = {typeName, get, set};
}

void ZolNUVMetaClassBuilder::AddEvent(const ZolString& name, ZolNUVEvent* (*get)())
{
  _metaClass->_events[name] = get;
}

void ZolNUVMetaClassBuilder::AddEventHandler(const ZolString& name, const ZolString& argsClass,
                                             ZolNUVEventHandler* (*make)(ZolBaseUnknown*))
{
  _metaClass->_handlers[name] = {argsClass, make};
}

ZolNUVMetaClass* ZolNUVMetaClassBuilder::CreateMetaClass(ZolBaseUnknown* (*create)(),
                                                         const ZolString& baseClass)
{
  _metaClass->_create = create;
  _metaClass->_base = baseClass;
  return _metaClass.get();
}
