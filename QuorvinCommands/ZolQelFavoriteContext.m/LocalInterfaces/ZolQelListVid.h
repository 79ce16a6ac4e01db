/*
 * Declares a stack of rows that turns what happens in a row into a notification with the row's
 * index. The Action_ methods get the row as the sender, GetRowIndex gives its place, and Tell
 * takes the notification together with that index. An index is a position and not an identity, so
 * it holds only until the rows change.
 */
#pragma once
#include "ZolVidLayStack.h"

class ZolQelRowVid;

// What a list tells its father: what was done in which row, counted from 0.

class ZolQelListRowNotification : public ZolNotification {
  ZOL_CLASS(ZolQelListRowNotification);

public:
  void SetIndex(int index) { _index = index; }
  int GetIndex() const { return _index; }

protected:
  // Protected, so that only the derived types can be made: the father tells the events apart by
  // their type.
  ZolQelListRowNotification() = default;

private:
  // Stays -1 until SetIndex is called, as 0 is a real row.
  int _index = -1;
};
class ZolQelListCheckRowNotification : public ZolQelListRowNotification {
  ZOL_CLASS(ZolQelListCheckRowNotification);

public:
  int checkState = 0;
};
class ZolQelListRemoveRowNotification : public ZolQelListRowNotification {
  ZOL_CLASS(ZolQelListRemoveRowNotification);
};
class ZolQelListInfoRowNotification : public ZolQelListRowNotification {
  ZOL_CLASS(ZolQelListInfoRowNotification);
};
class ZolQelListWarningRowNotification : public ZolQelListRowNotification {
  ZOL_CLASS(ZolQelListWarningRowNotification);
};
class ZolQelListStopRowNotification : public ZolQelListRowNotification {
  ZOL_CLASS(ZolQelListStopRowNotification);
};
class ZolQelListMainTextRowNotification : public ZolQelListRowNotification {
  ZOL_CLASS(ZolQelListMainTextRowNotification);
};

/** Rows one below the other, in alternating colours. A row that the user removes is gone before the father hears of it. */
class ZolQelListVid : public ZolVidLayStack {
  ZOL_CLASS(ZolQelListVid);

public:
  ZolQelListVid(ZolCommand* father, const ZolString& name);

  /** The list must be its father. */
  HRESULT AddRow(ZolQelRowVid* row);
  // Later rows move up: removing row 0 of three turns rows 1 and 2 into 0 and 1, so a loop that
  // removes several by index should run from the last.
  HRESULT RemoveRow(int index);
  HRESULT RemoveAllRows();

  ZolNotification* GetRemoveRowNotification() const
  {
    return GetOwnNotification<ZolQelListRemoveRowNotification>();
  }
  ZolNotification* GetInfoRowNotification() const
  {
    return GetOwnNotification<ZolQelListInfoRowNotification>();
  }
  ZolNotification* GetWarningRowNotification() const
  {
    return GetOwnNotification<ZolQelListWarningRowNotification>();
  }
  ZolNotification* GetStopRowNotification() const
  {
    return GetOwnNotification<ZolQelListStopRowNotification>();
  }
  ZolNotification* GetMainTextRowNotification() const
  {
    return GetOwnNotification<ZolQelListMainTextRowNotification>();
  }
  ZolNotification* GetCheckRowNotification() const
  {
    return GetOwnNotification<ZolQelListCheckRowNotification>();
  }

private:
  // The index must be read before the row goes, as the father hears of the removal only
  // afterwards.
  void Action_Remove(ZolCommand* row, ZolNotification*, void*);
  void Action_Info(ZolCommand* row, ZolNotification*, void*);
  void Action_Warning(ZolCommand* row, ZolNotification*, void*);
  void Action_Stop(ZolCommand* row, ZolNotification*, void*);
  void Action_MainText(ZolCommand* row, ZolNotification*, void*);
  void Action_Check(ZolCommand* row, ZolNotification* check, void*);
  void Tell(ZolNotification* notification, int index);
  int GetRowIndex(const ZolCommand* row) const;
  // A removal breaks the alternation: when row 1 of three goes, rows 0 and 2 become neighbours
  // with the same colour until the rows are coloured again.
  void Recolor();
};
