#pragma once
// The component model: one implementation object, reached through the faces that it owns.

#include <concepts>
#include <functional>
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <utility>

#include "ZolMetaClass.h"

class ZolBaseUnknown_WR;
class ZolCallbackManager;
class ZolFaces;
class ZolLiveObjects;

#ifndef ZOL_LIBRARY
#define ZOL_LIBRARY "ZolPlatform"
#endif

/** Raised when a null handle is used as an object. */
class ZolNullHandleError : public std::logic_error {
public:
  ZolNullHandleError() : std::logic_error("null handle used") {}
};

/**
 * Root of components, interfaces, commands and notifications.
 * A face (a tie or an extension object) belongs to its implementation object: reference counts, queries, identity
 * and weak references of a face are those of the implementation.
 */
class ZolBaseUnknown {
public:
  ZolBaseUnknown();
  /** A copy is an object of its own: neither count nor faces nor delegates are copied. */
  ZolBaseUnknown(const ZolBaseUnknown&) : ZolBaseUnknown() {}
  ZolBaseUnknown& operator=(const ZolBaseUnknown&) { return *this; }
  virtual ~ZolBaseUnknown();

  virtual unsigned long AddRef();
  virtual unsigned long Release();
  virtual HRESULT QueryInterface(const ZolClassId& iid, void** out);

  static const char* ClassName() { return "ZolBaseUnknown"; }
  static const ZolClassId& ClassId();
  static ZolMetaClass* MetaObject();
  static ZolBaseUnknown* CreateItself() { return nullptr; }

  virtual ZolMetaClass* GetMetaObject() const { return MetaObject(); }
  virtual const char* IsA() const;
  virtual int IsAKindOf(const char* className) const;

  /** The implementation object behind any face; null for a face whose implementation is gone. */
  ZolBaseUnknown* GetImpl(int addRef = 0) const;
  virtual int IsEqual(const ZolBaseUnknown* other) const;
  virtual int IsNull() const;
  virtual ZolCallbackManager* GetCallbackManager() { return nullptr; }

  /** Interfaces that this component does not offer are then asked of `other`, which it holds by a reference. */
  HRESULT AddDelegatedInterface(ZolBaseUnknown* other);
  HRESULT RemoveDelegatedInterface(ZolBaseUnknown* other);

protected:
  /** What an object of this class is known as. One that carries a component name answers ZolMetaClass::Name. */
  virtual ZolMetaClass* GetMetaObjectOf(ZolMetaClass* ownClass) const { return ownClass; }

private:
  friend class ZolBaseUnknown_WR;
  friend class ZolFaces;
  friend class ZolLiveObjects;
  struct Company;

  bool IsFace() const { return _owner != nullptr; }
  ZolMetaClass* GetLivingMetaObject() const;
  Company& GetCompany();

  std::uint32_t _count = 1;
  ZolBaseUnknown* _owner = nullptr;   // of a face: its implementation; of a face left behind: itself
  std::unique_ptr<Company> _company;  // faces, weak references, delegates: few objects have any
  ZolBaseUnknown* _previous = nullptr;
  ZolBaseUnknown* _next = nullptr;
};

/** What a face maker needs. */
class ZolFaces {
public:
  /** The extension object of `create` on `impl`, made and attached at the first call. */
  static ZolBaseUnknown* GetExtension(ZolBaseUnknown* impl, ZolBaseUnknown* (*create)());
  /** The same without making one: for extensions that only some objects have. */
  static ZolBaseUnknown* FindExtension(const ZolBaseUnknown* impl, ZolBaseUnknown* (*create)());

  /** `make()` returns a new face of `impl`, which knows its implementation already while it is constructed. */
  template <class Make>
  static ZolBaseUnknown* MakeFor(ZolBaseUnknown* impl, Make make)
  {
    ZolBaseUnknown* const outer = std::exchange(s_nextOwner, impl);
    ZolBaseUnknown* const face = make();
    s_nextOwner = outer;
    return face;
  }

private:
  friend class ZolBaseUnknown;
  static ZolBaseUnknown* s_nextOwner;
};

/** Every living object that is no face, for leak checks and for tests. */
class ZolLiveObjects {
public:
  static int Count(const char* className = nullptr);
  /** Living objects a class, by name. */
  static std::vector<std::pair<std::string, int>> GetCounts();
};

/** Smart handle of an interface. Only the object is kept, so handles of a type that is merely declared can be
 * passed, returned and destroyed. */
template <class T>
class ZolVar {
public:
  ZolVar() = default;
  ZolVar(std::nullptr_t) {}
  ZolVar(T* object) : _object(object)
  {
    if (_object) _object->AddRef();
  }
  ZolVar(const ZolVar& other) : _object(other._object)
  {
    if (_object) _object->AddRef();
  }
  ZolVar(ZolVar&& other) noexcept : _object(std::exchange(other._object, nullptr)) {}
  /** From any other component: the interface is queried; what does not offer it gives a null handle. */
  template <class U>
  requires(!std::same_as<std::remove_cv_t<U>, T>) ZolVar(U* other) : _object(__CastTo(other)) {}
  template <class U>
  requires(!std::same_as<U, T>) ZolVar(const ZolVar<U>& other) : _object(__CastTo(other.GetObject())) {}
  ~ZolVar()
  {
    if (_object) _object->Release();
  }

  ZolVar& operator=(ZolVar other) noexcept
  {
    std::swap(_object, other._object);
    return *this;
  }

  /** The query behind the conversions; the result carries a reference. */
  static T* __CastTo(const ZolBaseUnknown* object)
  {
    void* found = nullptr;
    if (!object || FAILED(const_cast<ZolBaseUnknown*>(object)->QueryInterface(T::ClassId(), &found)))
      return nullptr;
    ZolBaseUnknown* const face = static_cast<ZolBaseUnknown*>(found);
    if constexpr (std::same_as<T, ZolBaseUnknown>) {
      return face;
    } else {
      T* const cast = dynamic_cast<T*>(face);
      if (!cast) face->Release();
      return cast;
    }
  }

  T* operator->() const { return &**this; }
  T& operator*() const
  {
    if (!_object) throw ZolNullHandleError();
    return *static_cast<T*>(_object);
  }
  operator T*() const { return static_cast<T*>(_object); }
  bool operator!() const { return !_object; }

  /** Handles are equal when they reach the same component. */
  template <class U>
  bool operator==(const ZolVar<U>& other) const
  {
    return IsSame(other.GetObject());
  }
  template <class U>
  bool operator==(U* other) const
  {
    return IsSame(other);
  }
  bool operator==(std::nullptr_t) const { return !_object; }

  ZolBaseUnknown* GetObject() const { return _object; }

private:
  bool IsSame(const ZolBaseUnknown* other) const
  {
    return _object && other ? _object->IsEqual(other) != 0 : _object == other;
  }

  ZolBaseUnknown* _object = nullptr;
};

/** A handle that takes over the reference of a fresh or returned object. */
template <class T>
ZolVar<T> ZolTake(T* object)
{
  ZolVar<T> handle = object;
  if (object) object->Release();
  return handle;
}

/** Weak reference: follows the implementation object and does not keep it alive. */
class ZolBaseUnknown_WR {
public:
  ZolBaseUnknown_WR() = default;
  ZolBaseUnknown_WR(ZolBaseUnknown* object);

  /** The object, or null once it is destroyed or being destroyed. */
  ZolBaseUnknown_var Get() const;
  bool operator==(const ZolBaseUnknown_WR& other) const { return Get() == other.Get(); }
  /** Whether both were made for one object, which may be gone by now. */
  bool HasTargetOf(const ZolBaseUnknown_WR& other) const { return _target == other._target; }

private:
  std::shared_ptr<ZolBaseUnknown*> _target;
};

/** The object behind any face as `T`, when its registered chain holds that class. No reference is added. */
template <class T>
T* ZolSysDynamicCast(ZolBaseUnknown* object)
{
  ZolBaseUnknown* const impl = object ? object->GetImpl() : nullptr;
  return impl && impl->IsAKindOf(T::ClassName()) ? dynamic_cast<T*>(impl) : nullptr;
}
void* ZolSysDynamicCast(ZolMetaClass* target, ZolBaseUnknown* object);

/** A component that exists only through its extensions; null when nothing extends the name. */
ZolBaseUnknown* ZolCreateComponent(const char* typeName);

typedef ZolBaseUnknown* (*ZolFactoryFunction)(void* argument);
/** An object by class name: by its registered factory, else by default construction; null when unknown. */
ZolBaseUnknown* ZolCreateExternalObject(const char* library, const char* className, void* argument = nullptr);
/** Enters an exported factory under its whole name, "fctCreate…". */
int ZolRegisterFactory(const char* functionName, ZolFactoryFunction function);
ZolFactoryFunction ZolFindFactory(const char* functionName);

/** Finds or makes the extension object of one class; `create` tells the class. */
ZolBaseUnknown* ToCreateBOA(const ZolClassId& iid, ZolBaseUnknown* impl, ZolBaseUnknown* (*create)());

// ---- in class bodies; access is private afterwards

#define ZOL_CLASS(Class)                                                                 \
public:                                                                                  \
  static const char* ClassName()                                                         \
  {                                                                                      \
    static constexpr char name[] = #Class;                                               \
    return name;                                                                         \
  }                                                                                      \
  static const ZolClassId& ClassId()                                                     \
  {                                                                                      \
    static constexpr ZolClassId id = ZolClassId::FromName(#Class);                       \
    return id;                                                                           \
  }                                                                                      \
  static ZolMetaClass* MetaObject();                                                     \
  static ZolBaseUnknown* CreateItself();                                                 \
  ZolMetaClass* GetMetaObject() const override { return GetMetaObjectOf(MetaObject()); } \
                                                                                         \
private:                                                                                 \
  static_assert(true)

#define ZOL_INTERFACE_BODY(Interface, Id, Base)                                  \
public:                                                                          \
  static const char* ClassName()                                                 \
  {                                                                              \
    static constexpr char name[] = #Interface;                                   \
    return name;                                                                 \
  }                                                                              \
  static const ZolClassId& ClassId()                                             \
  {                                                                              \
    static constexpr ZolClassId id = Id;                                         \
    return id;                                                                   \
  }                                                                              \
  static ZolMetaClass* MetaObject()                                              \
  {                                                                              \
    return ZolMetaObjectOfInterface(ClassId(), ClassName(), Base::MetaObject()); \
  }                                                                              \
  static ZolBaseUnknown* CreateItself() { return nullptr; }                      \
  ZolMetaClass* GetMetaObject() const override { return MetaObject(); }          \
                                                                                 \
private:                                                                         \
  static_assert(true)

/** ZOL_INTERFACE(ZolIX) or, for an interface that derives from another, ZOL_INTERFACE(ZolIX, ZolIBase). */
#define ZOL_INTERFACE(Interface, ...) \
  ZOL_INTERFACE_BODY(Interface, ZolClassId::FromName(#Interface), ZOL_BASE_OR_ROOT(__VA_ARGS__))
#define ZOL_INTERFACE_ID(Interface, High, Low, ...) \
  ZOL_INTERFACE_BODY(Interface, (ZolClassId{High, Low}), ZOL_BASE_OR_ROOT(__VA_ARGS__))
#define ZOL_BASE_OR_ROOT(...) ZOL_FIRST(__VA_ARGS__ __VA_OPT__(, ) ZolBaseUnknown, )
#define ZOL_FIRST(First, ...) First

ZolMetaClass* ZolMetaObjectOfInterface(const ZolClassId& id, const char* name, ZolMetaClass* base);

// ---- in one source file

template <class Class>
ZolBaseUnknown* ZolCreateDefault()
{
  if constexpr (std::is_default_constructible_v<Class>)
    return new Class;
  else
    return nullptr;
}

#define ZOL_JOIN2(A, B) A##B
#define ZOL_JOIN(A, B)  ZOL_JOIN2(A, B)

/** ZOL_REGISTER(Class, Implementation | DataExtension | CodeExtension, Base, "Component", …): `Base` is the parent
 * class or, for an extension, the interface that it serves. */
#define ZOL_REGISTER(Class, Kind, Base, ...)                                          \
  ZolMetaClass* Class::MetaObject()                                                   \
  {                                                                                   \
    static ZolMetaClass* const meta = ZolMetaClass::Register({#Class,                 \
                                                              Class::ClassId(),       \
                                                              ZolClassKind::Kind,     \
                                                              &Base::MetaObject,      \
                                                              nullptr,                \
                                                              sizeof(Class),          \
                                                              {__VA_ARGS__},          \
                                                              ZOL_LIBRARY,            \
                                                              &Class::CreateItself}); \
    return meta;                                                                      \
  }                                                                                   \
  ZolBaseUnknown* Class::CreateItself() { return ZolCreateDefault<Class>(); }         \
  [[maybe_unused]] static ZolMetaClass* const ZOL_JOIN(s_meta##Class, __LINE__) = Class::MetaObject()

/** A component name without a class of its own, and the class or component that it derives from. */
#define ZOL_COMPONENT(Name, BaseName)                                           \
  [[maybe_unused]] static ZolMetaClass* const ZOL_JOIN(s_component, __LINE__) = \
      ZolMetaClass::Register({Name,                                             \
                              ZolClassId::FromName(Name),                       \
                              ZolClassKind::Implementation,                     \
                              nullptr,                                          \
                              BaseName,                                         \
                              0,                                                \
                              {},                                               \
                              ZOL_LIBRARY})

/** A face that forwards each operation of `Interface` to a `Class`; the operations are written once an interface. */
template <class Interface, class Class>
class ZolTie : public Interface {
public:
  explicit ZolTie(Class* target) : _target(target) {}
  ZolMetaClass* GetMetaObject() const override
  {
    const ZolBaseUnknown* const impl = this->GetImpl();
    return impl && impl != this ? impl->GetMetaObject() : Interface::GetMetaObject();
  }

protected:
  Class* Target() const { return _target; }

private:
  Class* _target;
};

/** `impl` itself when it is a `Class`, else the `Class` that extends it. */
template <class Class>
Class* ZolFindTarget(const ZolClassId& iid, ZolBaseUnknown* impl)
{
  const int kind = Class::MetaObject()->GetKind();
  const bool extends = kind == static_cast<int>(ZolClassKind::DataExtension) ||
                       kind == static_cast<int>(ZolClassKind::CodeExtension);
  return dynamic_cast<Class*>(extends ? ToCreateBOA(iid, impl, &Class::CreateItself) : impl);
}

template <class Interface, class Class, class Tie>
ZolBaseUnknown* ZolMakeTie(ZolBaseUnknown* impl)
{
  Class* const target = ZolFindTarget<Class>(Interface::ClassId(), impl);
  return target ? ZolFaces::MakeFor(impl, [target]() -> ZolBaseUnknown* { return new Tie(target); })
                : nullptr;
}

#define ZOL_TIE(Interface, Class)                                              \
  extern "C" ZolBaseUnknown* CreateTIE##Interface##Class(ZolBaseUnknown* impl) \
  {                                                                            \
    return ZolMakeTie<Interface, Class, Tie##Interface<Class>>(impl);          \
  }                                                                            \
  ZOL_BIND(Interface, Class, CreateTIE##Interface##Class)

#define ZOL_BOA(Interface, Class)                                              \
  extern "C" ZolBaseUnknown* CreateBOA##Interface##Class(ZolBaseUnknown* impl) \
  {                                                                            \
    return ZolFindTarget<Class>(Interface::ClassId(), impl);                   \
  }                                                                            \
  ZOL_BIND(Interface, Class, CreateBOA##Interface##Class)

template <class Interface, class Class, class Tie, auto isOffered>
ZolBaseUnknown* ZolMakeTieWhen(ZolBaseUnknown* impl)
{
  Class* const target = ZolFindTarget<Class>(Interface::ClassId(), impl);
  return target && std::invoke(isOffered, *target) ? ZolMakeTie<Interface, Class, Tie>(impl) : nullptr;
}

/** A tie for those objects of the class that pass a test: a member without arguments, or a function of the object. Who
 * has offered the interface once offers it for its whole life. */
#define ZOL_TIE_WHEN(Interface, Class, IsOffered) \
  ZOL_BIND(Interface, Class, &ZolMakeTieWhen<Interface, Class, Tie##Interface<Class>, &IsOffered>)

/** Binds a hand-written face maker, with an optional precondition. */
#define ZOL_BIND(Interface, Class, ...)                                                                 \
  [[maybe_unused]] static const bool s_bound##Interface##Class =                                        \
      (ZolInterfaceDictionary::AddInterface(Interface::ClassId(), #Interface, &Interface::MetaObject),  \
       ZolInterfaceDictionary::Bind(&Interface::MetaObject, Interface::ClassId(), #Class, __VA_ARGS__), \
       true)

/** Exports fctCreate<Class>, by which the host makes the object. With an argument's type the object gets what the header of
 * its command gives. */
#define ZOL_FACTORY(Class, ...)                                                \
  extern "C" ZolBaseUnknown* fctCreate##Class([[maybe_unused]] void* argument) \
  {                                                                            \
    return new Class(__VA_OPT__(static_cast<__VA_ARGS__>(argument)));          \
  }                                                                            \
  [[maybe_unused]] static const int s_factory##Class =                         \
      ZolRegisterFactory("fctCreate" #Class, &fctCreate##Class)
