#pragma once
#include <array>

#include "ZolVidCtl.h"

/**
 * Stands above a list of the filter editor, with a button for each column by which it can be sorted and one that runs the 3D
 * filters. It only tells what was pressed, and shows the order that the next press gives.
 */
class ZolQelEditFilterListHeader : public ZolVidCtl {
  ZOL_CLASS(ZolQelEditFilterListHeader);
  ZOL_CATALOG(ZolQelEditFilterListHeader, ZolVidCtl);

public:
  enum Column { Type, Name, Visu, LowInt, Pick, Cut, RGBA, ColumnCount };

  ZolQelEditFilterListHeader() { _icons.fill("I_SortDirect.png"); }

  static ZolNUVEvent* OnSortByTypeEvent();
  static ZolNUVEvent* OnSortByNameEvent();
  static ZolNUVEvent* OnSortByVisuEvent();
  static ZolNUVEvent* OnSortByLowIntEvent();
  static ZolNUVEvent* OnSortByPickEvent();
  static ZolNUVEvent* OnSortByCutEvent();
  static ZolNUVEvent* OnSortByRGBAEvent();
  static ZolNUVEvent* OnRunFilters();

  // ---- what the style sheet asks for

  /** Reading it turns the order around: the style reads it once after each press. */
  template <Column column>
  ZolUnicodeString GetIcon()
  {
    _icons[column] = IsDirect(column) ? "I_SortIndirect.png" : "I_SortDirect.png";
    return _icons[column];
  }
  template <Column column>
  ZolUnicodeString GetIconOver() const
  {
    return IsDirect(column) ? "I_SortDirectOver.png" : "I_SortIndirectOver.png";
  }
  /** The order that the press is about to give. */
  template <Column column>
  ZolUnicodeString GetIconOn() const
  {
    return IsDirect(column) ? "I_SortIndirectOn.png" : "I_SortDirectOn.png";
  }
  template <Column column>
  void Sort(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    TellSort(column);
  }
  void RunFilters(ZolBaseUnknown*, ZolNUVEventArgs*);

#define ALLOWED(Name, member)              \
  int Get##Name() const { return member; } \
  void Set##Name(int isAllowed)            \
  {                                        \
    member = isAllowed;                    \
    AnnounceChange(#Name);                 \
  }                                        \
  static_assert(true)
  ALLOWED(IsLowIntAttributeAllowed, _isLowIntAllowed);
  ALLOWED(IsPickNoPickAttributeAllowed, _isPickAllowed);
  ALLOWED(IsCutUncutAttributeAllowed, _isCutAllowed);
  ALLOWED(IsRGBAAttributeAllowed, _isColorAllowed);
#undef ALLOWED

private:
  bool IsDirect(Column column) const { return _icons[column] == "I_SortDirect.png"; }
  void TellSort(Column column);

  int _isLowIntAllowed = 1, _isPickAllowed = 1, _isCutAllowed = 1, _isColorAllowed = 1;
  std::array<ZolUnicodeString, ColumnCount> _icons;
};
