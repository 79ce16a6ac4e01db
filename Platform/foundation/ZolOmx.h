#pragma once
// The second family of containers, indexed from 0.

#include <set>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

/** Base of counted objects that are no components. Made with one reference. */
class ZolOmxSharable {
public:
  ZolOmxSharable() = default;
  ZolOmxSharable(const ZolOmxSharable&) {}
  ZolOmxSharable& operator=(const ZolOmxSharable&) { return *this; }
  virtual ~ZolOmxSharable() = default;

  unsigned long AddRef() { return ++_count; }
  unsigned long Release()
  {
    const unsigned long left = --_count;
    if (!left) delete this;
    return left;
  }

private:
  unsigned long _count = 1;
};

/** Keeps a sharable object or a component by a reference of its own. */
template <class T>
class ZolOmxSmartReference {
public:
  ZolOmxSmartReference(T* object = nullptr) : _object(object)
  {
    if (_object) _object->AddRef();
  }
  ZolOmxSmartReference(const ZolOmxSmartReference& other) : ZolOmxSmartReference(other._object) {}
  ~ZolOmxSmartReference()
  {
    if (_object) _object->Release();
  }
  ZolOmxSmartReference& operator=(ZolOmxSmartReference other)
  {
    std::swap(_object, other._object);
    return *this;
  }

  T* operator->() const { return &**this; }
  T& operator*() const
  {
    if (!_object) throw ZolNullHandleError();
    return *_object;
  }
  operator T*() const { return _object; }

private:
  T* _object;
};

/** Values in order. Pointers in it are not counted. */
template <class T>
class ZolOmxBaseVector {
public:
  int Size() const { return _items.Size(); }
  /** An index outside 0 to Size() - 1 is a failed check and throws std::out_of_range. */
  T& operator[](int index) { return _items[index + 1]; }
  const T& operator[](int index) const { return _items[index + 1]; }
  void Append(const T& item) { _items.Append(item); }
  void Remove(int index) { _items.RemoveAt(index + 1); }
  void RemoveAll() { _items.RemoveAll(); }

  auto begin() { return _items.begin(); }
  auto end() { return _items.end(); }
  auto begin() const { return _items.begin(); }
  auto end() const { return _items.end(); }

private:
  ZolList<T> _items;
};

/** Objects in order, each kept by a reference. */
template <class T>
class ZolOmxVector : public ZolOmxBaseVector<ZolOmxSmartReference<T>> {};
template <class T>
class ZolOmxList : public ZolOmxVector<T> {};

/** Walks once through a list of objects. */
class ZolOmxBaseIterVar {
public:
  ZolOmxBaseIterVar() = default;
  explicit ZolOmxBaseIterVar(const ZolListValZolBaseUnknown_var& items) : _items(items) {}

  int Size() const { return _items.Size(); }
  /** Null at the end. */
  ZolBaseUnknown_var Next() { return _next < Size() ? _items[++_next] : nullptr; }

private:
  ZolListValZolBaseUnknown_var _items;
  int _next = 0;
};

/** A name that is kept once in the process. The default is the null key. */
class ZolOmxKeyString {
public:
  ZolOmxKeyString() = default;
  ZolOmxKeyString(const ZolUnicodeString& name) : _name(Intern(name)) {}

  bool IsNull() const { return !_name; }
  operator ZolUnicodeString() const { return _name ? *_name : ZolUnicodeString(); }
  bool operator==(const ZolOmxKeyString&) const = default;

private:
  static const ZolUnicodeString* Intern(const ZolUnicodeString& name)
  {
    static auto* names = new std::set<ZolUnicodeString>;
    return &*names->insert(name).first;
  }

  const ZolUnicodeString* _name = nullptr;
};
