/*
 * Checks a list view in a dialog from its model to its destruction. The model supplies row objects
 * and cell texts, the view shows them, and a controller acts on the view as a user would: picking,
 * double-clicking and sorting. Rows are identified by their objects rather than by position, so
 * selections can be followed through sorting and removal. Changes made directly to the model's
 * list reach the view through Update.
 */
#include "ZolDlgDialog.h"
#include "ZolEngine.h"
#include "ZolListView.h"
#include "ZolListViewController.h"
#include "ZolTest.h"
#include "ZolViewModel.h"

namespace {

class Part : public ZolBaseUnknown {
public:
  explicit Part(const char* name) : _name(name) {}
  ZolUnicodeString _name;
};

/** Parts by name, which the view asks through the model's ties. */
class PartList : public ZolViewModel {
  ZOL_CLASS(PartList);

public:
  ZolUnicodeString GetCellText(const ZolBaseUnknown_var& row, const ZolString& column)
  {
    return column == "Name" ? GetPart(row)->_name : ZolUnicodeString();
  }
  ZolUnicodeString GetCellIcon(const ZolBaseUnknown_var&, const ZolString&) { return ""; }
  int GetRowState(const ZolBaseUnknown_var&, int) { return 0; }
  int GetRowCount(const ZolBaseUnknown_var&) { return _parts.Size(); }
  void GetRows(const ZolBaseUnknown_var&, int start, int count, ZolListValZolBaseUnknown_var* rows)
  {
    // The view counts from 0 but this list counts from 1: start 0 and count 2 give the elements 1
    // and 2.
    for (int i = start + 1; i <= start + count; ++i) rows->Append(_parts[i]);
  }
  void Sort(const ZolString&, int)
  {
    // Sorts the model's own list by name whatever column or direction is asked for, so positions
    // taken before a sort no longer hold.
    _parts.Sort([](const ZolBaseUnknown_var* a, const ZolBaseUnknown_var* b) {
      return GetPart(*a)->_name.SortCompare(GetPart(*b)->_name);
    });
  }
  // The cast is unchecked, so _parts may hold nothing but Part objects.
  static Part* GetPart(const ZolBaseUnknown_var& row) { return static_cast<Part*>(row.GetObject()); }

  ZolListValZolBaseUnknown_var _parts;
};

ZOL_REGISTER(PartList, Implementation, ZolViewModel, "ZolNull");
ZOL_TIE(ZolIObjectViewModel, PartList);
ZOL_TIE(ZolIListViewModel, PartList);

class Controller : public ZolListViewController {
public:
  using ZolListViewController::ZolListViewController;
  // Keeps the last activated row for the test to compare.
  void OnActivate(ZolBaseUnknown_var row) override { _activated = row; }
  ZolBaseUnknown_var _activated;
};

}  // namespace

class ListViewTest : public ZolTest {};

TEST_F(ListViewTest, RowsAreSelectedActivatedAndSortedAndDieWithTheDialog)
{
  const ZolVar<PartList> model = ZolTake(new PartList);
  for (const char* const name : {"screw", "bolt", "nut"})
    model->_parts.Append(ZolTake<ZolBaseUnknown>(new Part(name)));

  auto* const dialog = new ZolDlgDialog(nullptr, "Dialog", 0);
  auto* const list = new ZolListView(dialog, "List", 0xC002);
  list->AddColumn("Name", "Name", 125);
  list->SetModel(ZolIViewModel_var(model));
  EXPECT_EQ(list, ZolListView::Find(dialog, "List"));
  auto* const controller = new Controller(list);
  // Gives up the reference from new; the list holds its own, as the next line shows.
  controller->Release();
  EXPECT_EQ(controller, list->GetController());

  // Taken before sorting, while the order is still screw, bolt, nut. Afterwards it is bolt, nut,
  // screw.
  const ZolBaseUnknown_var screw = model->_parts[1], bolt = model->_parts[2];
  const ZolIListViewModel_var shown = list->GetModel();
  EXPECT_FALSE(controller->PickRows({bolt}));  // a new dialog is hidden
  dialog->SetVisibility(ZolDlgShow);
  EXPECT_TRUE(controller->SortBy("Name"));
  EXPECT_TRUE(list->GetRows()[1] == bolt);
  EXPECT_TRUE(controller->DoubleClickRow(screw));
  // The dialog is not a row, so it is refused and the activated row stays "screw".
  EXPECT_FALSE(controller->DoubleClickRow(dialog));
  EXPECT_TRUE(controller->_activated == screw);
  controller->PickRows({screw, bolt});
  EXPECT_EQ(2, controller->GetSelection().Size());
  // Picked as screw, bolt but returned as bolt, screw.
  EXPECT_TRUE(controller->GetSelection()[1] == bolt);  // in the order of the view

  // Removing the part changes the model alone; Update makes the view follow. Three rows become
  // two, and the selection loses "bolt" and keeps "screw".
  model->_parts.RemoveValue(bolt);
  model->Update();
  EXPECT_EQ(2, list->GetRows().Size());
  EXPECT_EQ(1, controller->GetSelection().Size());

  EXPECT_EQ(S_OK, list->GetColumnModel()->SetColumnHidden("Name", 1));
  // No column "Size" was added, so hiding it fails and the count of hidden columns stays 1.
  EXPECT_EQ(E_FAIL, list->GetColumnModel()->SetColumnHidden("Size", 1));
  ZolListValZolString hidden;
  list->GetColumnModel()->GetHiddenColumns(hidden);
  EXPECT_EQ(1, hidden.Size());

  // A weak reference does not keep the list alive, so it can show that the list is gone.
  const ZolBaseUnknown_WR alive = list;
  dialog->RequestDelayedDestruction();
  // The destruction was only requested; it takes place when the pending work runs.
  ZolEngine::RunPending();
  EXPECT_FALSE(alive.Get());
}
