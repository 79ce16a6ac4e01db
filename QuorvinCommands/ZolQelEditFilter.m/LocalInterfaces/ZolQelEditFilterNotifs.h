#pragma once
// What the panels of the filter editor tell its command. A sender has one notification of each class and fills it anew; a
// receiver does not keep it.

#include "ZolList.h"
#include "ZolNotification.h"
#include "ZolString.h"

/** Concerns rows of one of the lists. */
class ZolQelListEditFilterNotification : public ZolNotification {
  ZOL_CLASS(ZolQelListEditFilterNotification);

public:
  void RemoveRows() { _rows.RemoveAll(); }
  void AppendRow(const ZolBaseUnknown_var& row) { _rows.Append(row); }
  void AppendRows(const ZolListValZolBaseUnknown_var& rows) { _rows.Append(rows); }
  /** ZolQelEditFilterListItem, in the order of the list. */
  const ZolListValZolBaseUnknown_var& GetRows() const { return _rows; }
  /** Whether the rows are object filters; else filtered elements. */
  void SetObjectFiltersFlag(unsigned char flag) { _areObjectFilters = flag; }
  unsigned char GetObjectFiltersFlag() const { return _areObjectFilters; }

private:
  ZolListValZolBaseUnknown_var _rows;
  unsigned char _areObjectFilters = 0;
};

#define ROW_NOTIFICATION(Class)                           \
  class Class : public ZolQelListEditFilterNotification { \
    ZOL_CLASS(Class);                                     \
  }
// The user has switched a property of rows.
ROW_NOTIFICATION(ZolQelChangeVisuNotification);
ROW_NOTIFICATION(ZolQelChangeLowIntModeNotification);
ROW_NOTIFICATION(ZolQelChangePickNotification);
ROW_NOTIFICATION(ZolQelChangeCutUncutNotification);
ROW_NOTIFICATION(ZolQelChangeRGBANotification);
/** He wants to choose the colour of rows. */
ROW_NOTIFICATION(ZolQelColorPickerNotification);
// The rows have left the panel.
ROW_NOTIFICATION(ZolQelRemoveObjectFilterNotification);
ROW_NOTIFICATION(ZolQelRemoveFilteredElementNotification);
// The rows are selected now.
ROW_NOTIFICATION(ZolQelSelectFilteredObjectNotification);
ROW_NOTIFICATION(ZolQelSelectObjectFilterNotification);
/** Switches the automatic update of an object filter. */
ROW_NOTIFICATION(ZolQelReExecuteFiltersNotification);
// Without rows.
ROW_NOTIFICATION(ZolQelEditFilterOKNotification);
ROW_NOTIFICATION(ZolQelEditFilterCancelNotification);
#undef ROW_NOTIFICATION

/** The user has dragged object filters onto another; the flag says whether he may. */
class ZolQelDragAndDropNotification : public ZolQelListEditFilterNotification {
  ZOL_CLASS(ZolQelDragAndDropNotification);

public:
  void RemoveDraggedRows() { _dragged.RemoveAll(); }
  void AppendDraggedRow(const ZolBaseUnknown_var& row) { _dragged.Append(row); }
  const ZolListValZolBaseUnknown_var& GetDraggedRows() const { return _dragged; }
  void SetTarget(const ZolBaseUnknown_var& row) { _target = row; }
  const ZolBaseUnknown_var& GetTarget() const { return _target; }

private:
  ZolListValZolBaseUnknown_var _dragged;
  ZolBaseUnknown_var _target;
};

/** The user sorts the filtered elements. */
class ZolQelSortNotification : public ZolQelListEditFilterNotification {
  ZOL_CLASS(ZolQelSortNotification);

public:
  /** "Type", "Name", "Visu", "LowInt", "Pick", "Cut" or "RGBA". */
  void SetCriterion(const ZolString& criterion) { _criterion = criterion; }
  const ZolString& GetCriterion() const { return _criterion; }
  void SetDirection(unsigned char isDirect) { _isDirect = isDirect; }
  unsigned char GetDirection() const { return _isDirect; }

private:
  ZolString _criterion;
  unsigned char _isDirect = 0;
};

ZOL_NOTIFICATION(ZolQelReframeOnNotification);
ZOL_NOTIFICATION(ZolQelRefreshObjectVisuNotification);
ZOL_NOTIFICATION(ZolQelTileWindowsNotification);
ZOL_NOTIFICATION(ZolQelAddObjectFilterNotification);
ZOL_NOTIFICATION(ZolQelUpdateFilterNameNotification);

/** The user has chosen what the preview shows. */
class ZolQelChangeVisuModeNotification : public ZolNotification {
  ZOL_CLASS(ZolQelChangeVisuModeNotification);

public:
  void SetModeIndex(int index) { _index = index; }
  int GetModeIndex() const { return _index; }

private:
  int _index = 0;
};
