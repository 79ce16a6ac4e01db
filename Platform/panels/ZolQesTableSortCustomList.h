#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

/** An order of values that the user has written down, such as S, M, L. */
class ZolQesTableSortCustomList : public ZolBaseUnknown {
  ZOL_CLASS(ZolQesTableSortCustomList);

public:
  ZolQesTableSortCustomList() = default;
  ZolQesTableSortCustomList(const ZolUnicodeString& name, const ZolListValZolUnicodeString& values)
      : _name(name), _values(values)
  {}
  const ZolUnicodeString& GetName() const { return _name; }
  const ZolListValZolUnicodeString& GetValues() const { return _values; }

private:
  ZolUnicodeString _name;
  ZolListValZolUnicodeString _values;
};

/** The custom lists that the user keeps, by the type of the tables that they sort. */
class ZolQesTableSortCustomListToolbox {
public:
  typedef std::vector<ZolVar<ZolQesTableSortCustomList>> Lists;

  /** Appends them in their order. */
  static HRESULT RetrieveCustomListPreferences(const ZolString& tableType, Lists& lists);
  /** Replaces those of a type. */
  static HRESULT StoreCustomListPreferences(const ZolString& tableType, const Lists& lists);
  /** The first list of that name, with a reference, or null. */
  static ZolQesTableSortCustomList* GetCustomList(const ZolUnicodeString& name);
};
