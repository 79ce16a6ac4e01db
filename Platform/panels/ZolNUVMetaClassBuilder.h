#pragma once
// What a class publishes by name: properties, events and event handlers.

#include <memory>
#include <tuple>
#include <unordered_map>

#include "ZolNUVBox.h"
#include "ZolNUVEvent.h"
#include "ZolString.h"

class ZolNUVMetaClassBuilder;

/** One introspected class. A name that it does not know is looked up in its base. */
class ZolNUVMetaClass {
public:
  typedef ZolBaseUnknown_var (*Getter)(ZolBaseUnknown* object);
  typedef void (*Setter)(ZolBaseUnknown* object, const ZolBaseUnknown_var& value);
  struct Property {
    ZolString typeName;
    Getter get;  // null: write-only
    Setter set;  // null: read-only
  };
  struct Handler {
    ZolString argsClass;
    ZolNUVEventHandler* (*make)(ZolBaseUnknown* target);
  };

  const ZolString& GetName() const { return _name; }
  /** An object made by its default constructor, one reference for the caller; null for an abstract class. */
  ZolBaseUnknown* CreateInstance() const { return _create ? _create() : nullptr; }
  /** Null for unknown names. */
  const Property* FindProperty(const ZolString& name) const;
  const Handler* FindHandler(const ZolString& name) const;
  ZolNUVEvent* FindEvent(const ZolString& name) const;

private:
  friend class ZolNUVMetaClassBuilder;
  template <class T>
  using Named = std::unordered_map<ZolString, T>;
  template <class T>
  const T* Find(Named<T> ZolNUVMetaClass::*members, const ZolString& name) const;

  ZolString _name;
  ZolString _base;
  ZolBaseUnknown* (*_create)() = nullptr;
  Named<Property> _properties;
  Named<Handler> _handlers;
  Named<ZolNUVEvent* (*)()> _events;
};

/** Describes one introspected class. */
class ZolNUVMetaClassBuilder : public ZolBaseUnknown {
  ZOL_CLASS(ZolNUVMetaClassBuilder);

public:
  explicit ZolNUVMetaClassBuilder(const ZolString& className);

  void AddProperty(const ZolString& name, const ZolString& typeName, ZolNUVMetaClass::Getter get,
                   ZolNUVMetaClass::Setter set = nullptr, int flag = 1);
  void AddEvent(const ZolString& name, ZolNUVEvent* (*get)());
  void AddEventHandler(const ZolString& name, const ZolString& argsClass,
                       ZolNUVEventHandler* (*make)(ZolBaseUnknown* target));
  /** Ends the description. The base may be empty. */
  ZolNUVMetaClass* CreateMetaClass(ZolBaseUnknown* (*create)(), const ZolString& baseClass);

  const std::shared_ptr<ZolNUVMetaClass>& GetMetaClass() const { return _metaClass; }

private:
  std::shared_ptr<ZolNUVMetaClass> _metaClass;
};

// ---- From methods to descriptions: boxing, casts and weak binding

template <class>
struct ZolNUVMethod;
template <class T, class R, class... A>
struct ZolNUVMethod<R (T::*)(A...)> {
  typedef T Owner;
  typedef std::remove_cvref_t<R> Result;
  typedef std::tuple<std::remove_cvref_t<A>...> Arguments;
};
template <class T, class R, class... A>
struct ZolNUVMethod<R (T::*)(A...) const> : ZolNUVMethod<R (T::*)(A...)> {};

/** Properties that are objects need no box: pointers and handles. */
template <class T>
struct ZolNUVObject {
  static constexpr bool IsOne = false;
};
template <class T>
struct ZolNUVObject<T*> {
  static constexpr bool IsOne = true;
  typedef ZolVar<std::remove_const_t<T>> Handle;
};
template <class T>
struct ZolNUVObject<ZolVar<T>> : ZolNUVObject<T*> {};

/** AddProperty("Text", "ZolUnicodeString", ZolNUVGet<&Panel::GetText>, ZolNUVSet<&Panel::SetText>) */
template <auto Method>
ZolBaseUnknown_var ZolNUVGet(ZolBaseUnknown* object)
{
  typedef ZolNUVMethod<decltype(Method)> M;
  auto* const owner = dynamic_cast<typename M::Owner*>(object);
  if (!owner) return nullptr;
  if constexpr (ZolNUVObject<typename M::Result>::IsOne)
    return (owner->*Method)();
  else
    return ZolNUVBox<typename M::Result>::Box((owner->*Method)());
}

template <auto Method>
void ZolNUVSet(ZolBaseUnknown* object, const ZolBaseUnknown_var& value)
{
  typedef ZolNUVMethod<decltype(Method)> M;
  typedef std::tuple_element_t<0, typename M::Arguments> T;
  auto* const owner = dynamic_cast<typename M::Owner*>(object);
  if (!owner) return;
  if constexpr (ZolNUVObject<T>::IsOne) {
    const typename ZolNUVObject<T>::Handle typed = value;
    if (typed || !value) (owner->*Method)(typed);
  } else {
    T plain{};
    if (ZolNUVBox<T>::Unbox(value, plain)) (owner->*Method)(plain);
  }
}

template <auto Method>
ZolNUVEventHandler* ZolNUVHandler(ZolBaseUnknown* target)
{
  typedef ZolNUVMethod<decltype(Method)> M;
  typedef std::remove_pointer_t<std::tuple_element_t<1, typename M::Arguments>> Args;
  ZOL_NUV_CHECK_PTR(target, "i_pObj", return nullptr);
  auto* const pObj = dynamic_cast<typename M::Owner*>(target);
  ZOL_NUV_CHECK_PTR(pObj, "pObj", return nullptr);
  return new ZolNUVMethodHandlerOf<typename M::Owner, Args>(pObj, Method);
}

template <class T>
ZolBaseUnknown* ZolNUVNew()
{
  return new T;
}

/** Exports fctCreate<Class>NUVMetaClassBuilder and enters it in the component model. The body that follows describes the
 * class:
 *   ZOL_NUV_BUILDER(ZolQelMemCtl, "ZolVidCtl") { builder->AddEvent("SendOkEvent", &ZolQelMemCtl::SendOkEvent); } */
#define ZOL_NUV_BUILDER(Class, BaseName)                                                                    \
  static void ZolNUVDescribe##Class(ZolNUVMetaClassBuilder* builder);                                       \
  extern "C" ZolNUVMetaClassBuilder* fctCreate##Class##NUVMetaClassBuilder()                                \
  {                                                                                                         \
    ZolNUVMetaClassBuilder* const builder = new ZolNUVMetaClassBuilder(#Class);                             \
    ZolNUVDescribe##Class(builder);                                                                         \
    builder->CreateMetaClass(ZolNUVCreator<Class>(), BaseName);                                             \
    return builder;                                                                                         \
  }                                                                                                         \
  [[maybe_unused]] static const int s_nuvBuilder##Class =                                                   \
      ZolRegisterFactory("fctCreate" #Class "NUVMetaClassBuilder",                                          \
                         [](void*) -> ZolBaseUnknown* { return fctCreate##Class##NUVMetaClassBuilder(); }); \
  static void ZolNUVDescribe##Class(ZolNUVMetaClassBuilder* builder)

/** The default constructor as a function; null for a class without one. */
template <class T>
constexpr ZolBaseUnknown* (*ZolNUVCreator())()
{
  if constexpr (std::is_default_constructible_v<T>)
    return &ZolNUVNew<T>;
  else
    return nullptr;
}
