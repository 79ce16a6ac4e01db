/*
 * Holds rows in a stack, colours them by turns and tells its father which row was pressed. AddRow
 * subscribes to the notifications of a row; the handlers find the row's index and pass it on
 * through Tell in a notification of the list's own. Indexes are present positions counted from 0,
 * so they shift when a row goes.
 */
#include "ZolQelListVid.h"

#include "ZolQelRowVid.h"

ZOL_REGISTER(ZolQelListVid, Implementation, ZolVidLayStack, "ZolNull");
ZOL_REGISTER(ZolQelListRowNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelListCheckRowNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelListRemoveRowNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelListInfoRowNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelListWarningRowNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelListStopRowNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelListMainTextRowNotification, Implementation, ZolNotification, "ZolNull");

ZolQelListVid::ZolQelListVid(ZolCommand* father, const ZolString& name) : ZolVidLayStack(father, name)
{
  SetOrientation(0);
}

HRESULT ZolQelListVid::AddRow(ZolQelRowVid* row)
{
  typedef ZolQelListVid Self;
  ZOL_CHECK_PTR(row, return E_UNEXPECTED);
  Append(row);
  AddAnalyseNotificationCB(row, row->GetRemoveIconPressedNotification(), &Self::Action_Remove);
  AddAnalyseNotificationCB(row, row->GetInfoIconPressedNotification(), &Self::Action_Info);
  AddAnalyseNotificationCB(row, row->GetWarningIconPressedNotification(), &Self::Action_Warning);
  AddAnalyseNotificationCB(row, row->GetStopPressedNotification(), &Self::Action_Stop);
  AddAnalyseNotificationCB(row, row->GetMainTextPressedNotification(), &Self::Action_MainText);
  AddAnalyseNotificationCB(row, row->GetCheckIconPressedNotification(), &Self::Action_Check);
  SetConstraints(row, ZolVidLayStackConstraints(1));
  // Colours follow the position, so they are set again after each change of the rows.
  Recolor();
  return S_OK;
}

HRESULT ZolQelListVid::RemoveRow(int index)
{
  // A widget that is not a ZolQelRowVid is left in place and reported as an error.
  auto* const row = dynamic_cast<ZolQelRowVid*>(GetWidgetAt(index));
  ZOL_CHECK_PTR(row, return E_UNEXPECTED);
  row->SetVisibleFlag(0);
  RemoveWidget(row);  // which ends it
  // When row 1 goes, the former row 2 becomes row 1 and needs the odd colour.
  Recolor();
  return S_OK;
}

HRESULT ZolQelListVid::RemoveAllRows()
{
  RemoveAll();
  return S_OK;
}

void ZolQelListVid::Recolor()
{
  for (int i = 0; i < GetWidgetCount(); ++i) {
    auto* const row = dynamic_cast<ZolQelRowVid*>(GetWidgetAt(i));
    ZOL_CHECK_PTR(row, continue);
    i % 2 ? row->SetOddColor() : row->SetEvenColor();
  }
}

int ZolQelListVid::GetRowIndex(const ZolCommand* row) const
{
  const auto rows = ZolTake(CreateIterator());
  int index = 0;
  // A row that is not found gives the number of widgets: 3 in a list of three, one past the last
  // index.
  for (const ZolVidWidget* next; (next = rows->GetAndIterate()) && next != row;) ++index;
  return index;
}

// ---- what the father hears

void ZolQelListVid::Tell(ZolNotification* notification, int index)
{
  if (!notification) return;
  // The cast is unchecked, so whatever is passed in must derive from ZolQelListRowNotification.
  static_cast<ZolQelListRowNotification*>(notification)->SetIndex(index);
  SendNotification(GetFather(), notification);
}

void ZolQelListVid::Action_Remove(ZolCommand* row, ZolNotification*, void*)
{
  // Taken before the removal, after which the row could no longer be found. The father hears the
  // index that the row had, at a time when the list is already shorter.
  const int index = GetRowIndex(row);
  ZOL_ENSURE_TRUE(SUCCEEDED(RemoveRow(index)));
  Tell(GetRemoveRowNotification(), index);
}
void ZolQelListVid::Action_Info(ZolCommand* row, ZolNotification*, void*)
{
  Tell(GetInfoRowNotification(), GetRowIndex(row));
}
void ZolQelListVid::Action_Warning(ZolCommand* row, ZolNotification*, void*)
{
  Tell(GetWarningRowNotification(), GetRowIndex(row));
}
void ZolQelListVid::Action_Stop(ZolCommand* row, ZolNotification*, void*)
{
  Tell(GetStopRowNotification(), GetRowIndex(row));
}
void ZolQelListVid::Action_MainText(ZolCommand* row, ZolNotification*, void*)
{
  Tell(GetMainTextRowNotification(), GetRowIndex(row));
}
void ZolQelListVid::Action_Check(ZolCommand* row, ZolNotification* check, void*)
{
  const auto* const ofRow = dynamic_cast<ZolQelRowVidCheckNotification*>(check);
  auto* const own = static_cast<ZolQelListCheckRowNotification*>(GetCheckRowNotification());
  ZOL_ENSURE_PTR(ofRow && own);
  // The father gets the list's notification and not the row's, so the state has to be carried
  // over.
  own->checkState = ofRow->checkState;
  Tell(own, GetRowIndex(row));
}
