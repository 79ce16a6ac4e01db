#pragma once
// Who is registered under which name, what it derives from, and which interfaces it answers.
// Everything is looked up by name and at first use, so libraries register in any order.

#include <cstring>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "ZolTypes.h"

class ZolMetaClass;
ZOL_FORWARD(ZolBaseUnknown);

/** Identifier of a class or interface: printed ones are kept, all others come from the name. */
struct ZolClassId {
  std::uint64_t high = 0;
  std::uint64_t low = 0;

  static constexpr ZolClassId FromName(const char* name)
  {
    ZolClassId id{0xCBF29CE484222325u, 0x9AE16A3B2F90404Fu};
    for (; *name; ++name) {
      id.high = (id.high ^ static_cast<unsigned char>(*name)) * 0x100000001B3u;
      id.low = (id.low + static_cast<unsigned char>(*name)) * 0x9DDFEA08EB382D69u;
      id.low ^= id.low >> 29;
    }
    return id;
  }
  constexpr bool operator==(const ZolClassId&) const = default;
  constexpr auto operator<=>(const ZolClassId&) const = default;
};
typedef ZolClassId IID, CLSID, GUID;

template <>
struct std::hash<ZolClassId> {
  std::size_t operator()(const ZolClassId& id) const { return id.high ^ id.low; }
};

enum class ZolClassKind : int {
  Implementation = 0,
  DataExtension = 1,
  CodeExtension = 2,
  Tie = 3,
  Interface = 8
};

/** How a class answers an interface: makes or finds the face on `impl`, null when this object does not offer it. */
typedef ZolBaseUnknown* (*ZolFaceMaker)(ZolBaseUnknown* impl);

/** One registered answer: instances of a class, or of the components that it extends, offer an interface. */
struct ZolFaceBinding {
  ZolClassId interfaceId;
  ZolMetaClass* (*interfaceOf)();  // may be null: then only the identifier counts
  ZolFaceMaker create;
  int (*precondition)();
};

/** Description of one registered class, interface or component name. Lives as long as the process. */
class ZolMetaClass {
public:
  ZolMetaClass(const ZolClassId& id, const char* name, ZolMetaClass* base, const char* component, int kind);

  struct Description {
    const char* name;
    ZolClassId id;
    ZolClassKind kind;
    ZolMetaClass* (*baseOf)();
    const char* baseName;
    std::size_t size;
    std::initializer_list<const char*> components;
    const char* library;
    ZolBaseUnknown* (*create)() = nullptr;
  };
  /** The same name with the same data is one class; with other data it is a problem, see GetProblems. */
  static ZolMetaClass* Register(const Description&);
  /** The class of this name; a name nobody registered becomes a component derived from `base`. */
  static ZolMetaClass* FindOrDerive(const char* name, ZolMetaClass* base);
  /** The metaclass of objects of `ownClass` that carry a component name: the names above it as ZOL_COMPONENT gives
   * them, then the class and its bases. Different classes may carry one name. */
  static ZolMetaClass* Name(const char* component, ZolMetaClass* ownClass);
  static ZolMetaClass* Find(const char* className);

  const char* IsA() const { return _name.c_str(); }
  const ZolClassId& GetId() const { return _id; }
  ZolMetaClass* GetBase() const;
  int GetKind() const { return static_cast<int>(_kind); }
  /** The first component that an extension extends, empty otherwise. */
  const char* GetComponent() const { return _components.empty() ? "" : _components.front().c_str(); }
  const char* GetLibrary() const { return _library.c_str(); }
  void SetLibrary(const char* library) { _library = library ? library : ""; }
  std::size_t GetSize() const { return _size; }
  /** A new object by default construction; null for classes that are only made with arguments. */
  ZolBaseUnknown* CreateInstance() const { return _create ? _create() : nullptr; }
  int IsAKindOf(const char* className) const;
  int IsAKindOf(const ZolClassId& id) const;
  HRESULT SetExtensionOf(const char* otherComponent);

  /** All answers to an interface for instances of this class, in the order in which they are tried. A null entry
   * stands for the instance itself. */
  const std::vector<const ZolFaceBinding*>& GetBindings(const ZolClassId& iid);

  /** Whether any extension is registered on this component name. */
  static bool IsExtended(const char* component);
  /** Contradictory registrations, and names that were used but never registered; a line each. */
  static std::vector<std::string> GetProblems();

private:
  ZolMetaClass(const ZolMetaClass&) = delete;

  std::string _name;
  ZolClassId _id;
  ZolClassKind _kind;
  ZolMetaClass* (*_baseOf)() = nullptr;
  std::string _baseName;
  mutable ZolMetaClass* _base = nullptr;
  std::vector<std::string> _components;
  std::string _library;
  std::size_t _size = 0;
  ZolBaseUnknown* (*_create)() = nullptr;

  struct Answers;
  std::shared_ptr<Answers> _answers;
};

/** Interfaces by name and identifier, and who answers them. */
class ZolInterfaceDictionary {
public:
  static void AddInterface(const ZolClassId& id, const char* name, ZolMetaClass* (*metaObject)(),
                           const char* entry = "MetaObject");
  /** S_OK for a registered name. Others fail, and `id` is the one that the name would have. */
  static HRESULT GetIdFromName(const char* name, ZolClassId& id);
  static void Bind(const char* interface, const char* className, ZolFaceMaker create,
                   int (*precondition)() = nullptr);
  static void Bind(ZolMetaClass* (*interface)(), const ZolClassId& id, const char* className,
                   ZolFaceMaker create, int (*precondition)() = nullptr);
};
