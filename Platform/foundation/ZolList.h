#pragma once
// One list behind all the names below. Only declared element types do, until a list is used.

#include <algorithm>
#include <initializer_list>
#include <stdexcept>
#include <vector>

#include "ZolTypes.h"

class ZolAnnSelection;
class ZolAttributeInfos;
class ZolMathDirection2D;
class ZolMathLine2D;
class ZolMathPoint;
class ZolMathPoint2D;
class ZolString;
class ZolUnicodeString;
ZOL_FORWARD(ZolBaseUnknown, ZolIAnnMarker, ZolIBRepAccess, ZolIDrwDimDimension, ZolIInstance,
            ZolIMf3DAxisSystem, ZolIPLMComponent, ZolISpecObject, ZolIType, ZolIVrnParm);

/** Ordered values, indexed from 1. Elements are compared by `==`: handles are equal when they hold one object. */
template <class T>
class ZolList {
public:
  ZolList() = default;
  ZolList(std::initializer_list<T> items) : _items(items) {}

  bool operator==(const ZolList& other) const { return _items == other._items; }

  int Size() const { return static_cast<int>(_items.size()); }
  void Append(const T& item) { _items.push_back(item); }
  void Append(const ZolList& other)
  {
    _items.reserve(_items.size() + other._items.size());  // also when a list is appended to itself
    for (std::size_t i = 0, count = other._items.size(); i < count; ++i) _items.push_back(other._items[i]);
  }

  /** An index outside 1 to Size() is a failed check and throws std::out_of_range. */
  T& operator[](int index) { return _items[Offset(index, Size())]; }
  const T& operator[](int index) const { return _items[Offset(index, Size())]; }

  /** The new item gets this position, at most one behind the last. */
  void Insert(int position, const T& item)
  {
    _items.insert(_items.begin() + Offset(position, Size() + 1), T(item));
  }
  void RemoveAt(int position) { _items.erase(_items.begin() + Offset(position, Size())); }
  void RemoveAll() { _items.clear(); }
  /** Removes the first equal one and answers its position, 0 when absent. */
  int RemoveValue(const T& item)
  {
    int position = Locate(item);
    if (position) RemoveAt(position);
    return position;
  }
  /** Keeps the first of equal items, and the order. */
  void RemoveDuplicates()
  {
    std::vector<T> kept;
    for (T& item : _items)
      if (std::find(kept.begin(), kept.end(), item) == kept.end()) kept.push_back(item);
    _items.swap(kept);
  }

  /** Position of the first equal one at or after `from`, 0 when absent. */
  int Locate(const T& item, int from = 1) const
  {
    for (int i = std::max(from, 1); i <= Size(); ++i)
      if (_items[i - 1] == item) return i;
    return 0;
  }
  void Sort(int (*compare)(const T*, const T*))
  {
    std::stable_sort(_items.begin(), _items.end(),
                     [compare](const T& a, const T& b) { return compare(&a, &b) < 0; });
  }
  void Swap(int a, int b) { std::swap((*this)[a], (*this)[b]); }

  auto begin() { return _items.begin(); }
  auto end() { return _items.end(); }
  auto begin() const { return _items.begin(); }
  auto end() const { return _items.end(); }

private:
  static std::size_t Offset(int index, int last)
  {
    if (index >= 1 && index <= last) return static_cast<std::size_t>(index) - 1;
    ZolCheckFailed("", "Invalid index");
    throw std::out_of_range("list index");
  }

  std::vector<T> _items;
};

typedef ZolList<int> ZolRawCollint;
typedef ZolList<double> ZolRawColldouble;
typedef ZolList<void*> ZolRawCollPV;

/** Deletes its items, for operations that fill a list which the caller has to clear away. */
template <class T>
class ZolOwningList : public ZolList<T*> {
public:
  ZolOwningList() = default;
  ZolOwningList(const ZolOwningList&) = delete;
  ZolOwningList& operator=(const ZolOwningList&) = delete;
  ~ZolOwningList()
  {
    for (T* item : *this) delete item;
  }
};

/** A list of numbers that is made with `new` and owned by who made it. */
class ZolListOfDouble : public ZolRawColldouble {
public:
  using ZolRawColldouble::ZolRawColldouble;
};

typedef ZolList<ZolString> ZolListValZolString;
typedef ZolList<ZolUnicodeString> ZolListValZolUnicodeString;
typedef ZolList<ZolMathPoint> ZolListValZolMathPoint;
typedef ZolList<ZolMathPoint2D> ZolListValZolMathPoint2D;

class ZolBaseUnknown_WR;
typedef ZolList<ZolAttributeInfos> ZolListValZolAttributeInfos;
typedef ZolList<ZolBaseUnknown_WR> ZolListValZolBaseUnknown_WR;

typedef ZolList<ZolBaseUnknown_var> ZolListValZolBaseUnknown_var, ZolListValZolBaseUnknown;
typedef ZolList<ZolISpecObject_var> ZolListValZolISpecObject_var, ZolListValZolISpecObject;
typedef ZolList<ZolIDrwDimDimension_var> ZolListValZolIDrwDimDimension_var;
typedef ZolList<ZolIInstance_var> ZolListValZolIInstance_var;
typedef ZolList<ZolIMf3DAxisSystem_var> ZolListValZolIMf3DAxisSystem_var;
typedef ZolList<ZolIType_var> ZolListValZolIType_var;
typedef ZolList<ZolIVrnParm_var> ZolListValZolIVrnParm_var;

// Pointers: the list counts no references and owns nothing.
class ZolBrpObject;
typedef ZolList<ZolAnnSelection*> ZolListPtrZolAnnSelection;
typedef ZolList<ZolBaseUnknown*> ZolListPtrZolBaseUnknown;
typedef ZolList<ZolBrpObject*> ZolListPtrZolBrpObject;
typedef ZolList<ZolIAnnMarker*> ZolListPtrZolIAnnMarker;
typedef ZolList<ZolIBRepAccess*> ZolListPtrZolIBRepAccess;
typedef ZolList<ZolIPLMComponent*> ZolListPtrZolIPLMComponent;
typedef ZolList<ZolListOfDouble*> ZolListPtrZolListOfDouble;
typedef ZolList<ZolMathDirection2D*> ZolListPtrZolMathDirection2D;
typedef ZolList<ZolMathLine2D*> ZolListPtrZolMathLine2D;
typedef ZolList<ZolMathPoint2D*> ZolListPtrZolMathPoint2D;
