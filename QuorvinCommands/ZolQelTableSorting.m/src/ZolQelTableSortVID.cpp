/*
 * Lets the user edit a sort strategy: one row per criterion, the orientation, the lines that stay
 * in place and whether these apply to further tables. Init runs once with the first table, which
 * answers the questions about orientation, lines and item count; AddTable adds more. Row index i
 * always stands for criterion i + 1 of the strategy, so adding, removing and dragging change both
 * sides. ApplySort stores the strategy and returns a processor that is ready for the sort but has
 * not started it.
 */
#include "ZolQelTableSortVID.h"

#include "ZolIndexRangeText.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVDataBlockFactory.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableSortCriterionVID.h"
#include "ZolQesManageCustomListVID.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlScrollableArea.h"
#include "ZolVidDnDData.h"
#include "ZolVidFraDialog.h"
#include "ZolVidLayStack.h"

typedef ZolQelTableSortCriterionVID Row;

ZOL_REGISTER(ZolQelTableSortVID, Implementation, ZolVidCtl, "ZolNull");
ZOL_NUV_EVENT(ZolQelTableSortVID, NeedToUpdateEnableFlagOfAcceptBtn, "NeedToUpdateEnableFlagOfAcceptBtn",
              FromWidget, ZolNUVEventArgs);
ZOL_NUV_BUILDER(ZolQelTableSortVID, "ZolVidCtl")
{
  typedef ZolQelTableSortVID Panel;
  const auto publish = [builder](const char* name, auto get) { builder->AddProperty(name, "bool", get); };
  publish("EnableFlagOfOrientationCombo", ZolNUVGet<&Panel::GetEnableFlagOfOrientationCombo>);
  publish("IncorrectNonSortableTextFlag", ZolNUVGet<&Panel::GetIncorrectNonSortableTextFlag>);
  publish("EnableFlagOfNonSortableText", ZolNUVGet<&Panel::GetEnableFlagOfNonSortableText>);
  publish("VisibleStateOfOptionsForMultiTables", ZolNUVGet<&Panel::GetVisibleStateOfOptionsForMultiTables>);
  publish("ScopeVisibleFlag", ZolNUVGet<&Panel::GetScopeVisibleFlag>);
  ZOL_NUV_PROPERTY(Panel, ApplicableToAllTableCheckState, "bool");
  ZOL_NUV_READ_ONLY(Panel, TableNamesText, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, NonSortableText, "ZolUnicodeString");
  builder->AddEvent("NeedToUpdateEnableFlagOfAcceptBtn", &Panel::NeedToUpdateEnableFlagOfAcceptBtn);
  const auto handle = [builder](const char* name, auto handler) {
    builder->AddEventHandler(name, "ZolNUVEventArgs", handler);
  };
  handle("CB_SortOrientationChanged", ZolNUVHandler<&Panel::CB_SortOrientationChanged>);
  handle("CB_CustomListOptionSelected", ZolNUVHandler<&Panel::CB_CustomListOptionSelected>);
  handle("CB_RemoveButtonPressed", ZolNUVHandler<&Panel::CB_RemoveButtonPressed>);
  handle("CB_AddNewCriterionButtonPressed", ZolNUVHandler<&Panel::CB_AddNewCriterionButtonPressed>);
}

static ZolUnicodeString Message(const char* key)
{
  return ZolMsgCatalog::BuildMessage(ZolQelTableSortVID::ClassName(), key);
}

// ---- start

void ZolQelTableSortVID::TemplateDataUpdated()
{
  // Init tests these three right after setting the style, so they have to be found by then.
  _scrollArea = dynamic_cast<ZolVidCtlScrollableArea*>(RetrieveNuvNamedObject("scrollArea"));
  _rows = dynamic_cast<ZolVidLayStack*>(RetrieveNuvNamedObject("stackCriteria"));
  _orientation = dynamic_cast<ZolVidCtlSimpleCombo*>(RetrieveNuvNamedObject("comboOrientation"));
  ZOL_ENSURE_PTR(_scrollArea && _rows && _orientation);
}

HRESULT ZolQelTableSortVID::Init(ZolQelTableSortStrategy* strategy, const ZolIQelSortableTable_var& table,
                                 const ZolRawCollint& leftOut)
{
  // A panel is set up once only; for other tables the dialog creates a new one.
  ZOL_CHECK_TRUE(!_strategy && _tables.empty(), return E_UNEXPECTED);
  ZOL_CHECK_PTR(strategy && table, return E_UNEXPECTED);
  _strategy = strategy;
  TakeTable(table);

  const auto orient = static_cast<ZolIQelSortableTable::SortOrient>(strategy->GetOrientation());
  auto imposed = ZolIQelSortableTable::Rows;
  unsigned char isFixed = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetSortOrient(imposed, isFixed)), return E_UNEXPECTED);
  // A table with a fixed orientation is accepted only if the strategy has the same one. Any other
  // table is turned to the strategy's orientation below.
  ZOL_CHECK_TRUE(!isFixed || imposed == orient, return E_UNEXPECTED);
  if (!isFixed) table->SetSortOrient(orient);

  // The indexes become the text the user can edit, with columns written by their header names.
  FromIndexesListToTextRange(leftOut, _leftOut,
                             orient ? &ZolQelTableEditionService::TableColumnHeaderNameFromIndex : nullptr);
  // Has to come before the test of the widgets, as they are looked up by name in the style.
  ZOL_CHECK_TRUE(SUCCEEDED(SetCustomStyle("ZolQelTableSortVID.nuvstyle", "Default", "")),
                 return E_UNEXPECTED);
  ZOL_CHECK_PTR(_rows && _orientation && _scrollArea, return E_UNEXPECTED);
  _orientation->SetLines({Message("SortLines"), Message("SortColumns")});
  // Index 0 stands for rows and 1 for columns, and GetChosenOrient reads it back in the same way.
  _orientation->SetSelectedIndex(orient ? 1 : 0);
  // Adds the rows in the order of the strategy, which sets up the match between row index and
  // criterion position.
  for (int i = 1; i <= strategy->GetNbCriteria(); ++i) {
    ZolQelTableSortCriterion* criterion = nullptr;
    if (SUCCEEDED(strategy->GetCriterion(i, criterion))) AddRow(ZolTake(criterion));
  }
  return S_OK;
}

void ZolQelTableSortVID::TakeTable(const ZolIQelSortableTable_var& table)
{
  _tables.push_back(table);
  ZolUnicodeString name;
  // The table is already in the list, so a missing alias costs only its line in the names shown.
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetAlias(name)), return );
  _tableNames += name + "\n";
}

HRESULT ZolQelTableSortVID::AddTable(const ZolIQelSortableTable_var& table)
{
  ZOL_CHECK_PTR(table, return E_UNEXPECTED);
  TakeTable(table);
  // These depend on the list of tables, so the view has to read them again.
  for (const char* property : {"VisibleStateOfOptionsForMultiTables", "ScopeVisibleFlag", "TableNamesText"})
    ZolNUVAnnounce(this, property);
  return S_OK;
}

// ---- the rows

ZolQelTableSortCriterionVID* ZolQelTableSortVID::GetRow(int index) const
{
  return dynamic_cast<Row*>(_rows->GetWidgetAt(index));
}

void ZolQelTableSortVID::AddRow(ZolQelTableSortCriterion* criterion)
{
  const ZolString name = ZolString("Criterion") + (_rows->GetWidgetCount() + 1);
  // The rows offer the lines of the first table, however many tables are sorted.
  auto* const row = new Row(_rows, name, _tables.front(), criterion);
  row->SetCustomStyle("ZolQelTableSortCriterionVID.nuvstyle", "Default", "");
  _rows->Append(row);
  FitHeight();
  _scrollArea->ScrollTo(row);
  row->AddHandler(Row::RemoveButtonPressed(),
                  ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_RemoveButtonPressed));
  row->AddHandler(Row::CustomListOptionSelected(),
                  ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_CustomListOptionSelected));

  row->SetDragMode(3);
  row->SetDropMode(3);
  row->SetPossibleEffects(3);
  row->AddHandler(Dragged(), ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_CriterionDragged));
  row->AddHandler(CanImportData(), ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_CriterionCanImportData));
  row->AddHandler(ImportData(), ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_CriterionImportData));
  row->AddHandler(Dropped(), ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_CriterionDropped));
  // Labels, shading and remove buttons depend on a row's index and on the number of rows, so the
  // earlier rows need an update as well.
  RefreshRows();
}

void ZolQelTableSortVID::RefreshRows()
{
  const int count = _rows->GetWidgetCount();
  for (int i = 0; i < count; ++i) {
    Row* const row = GetRow(i);
    row->SetSortLabel(Message(i ? "ThenByLabel" : "SortByLabel"));
    // The last remaining row cannot be removed by the user.
    row->SetRemoveButtonVisibleFlag(count > 1);
    row->SetBackgroundFlag(i % 2 == 0);
  }
}

/** Up to three rows are seen without scrolling. */
void ZolQelTableSortVID::FitHeight()
{
  constexpr float RowHeight = 38;
  const int count = _rows->GetWidgetCount();
  // From the fourth row on the height stays at that of three rows, 114, and the area scrolls.
  if (count > 3) return;
  ZolMathPoint2Df dimension = _scrollArea->GetRequestedMinimumDimension();
  dimension.SetY(RowHeight * static_cast<float>(count));
  _scrollArea->SetRequestedMinimumDimension(dimension);
}

void ZolQelTableSortVID::CB_AddNewCriterionButtonPressed(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_strategy && _rows && !_tables.empty());
  // S_OK means that the orientation really changed and the strategy dropped its criteria, so their
  // rows go too. The area has to be shown again because CB_SortOrientationChanged hid it.
  if (_strategy->SetOrientation(GetChosenOrient()) == S_OK) {
    _scrollArea->SetVisibleFlag(1);
    _rows->RemoveAll();
  }
  const auto criterion =
      ZolTake(new ZolQelTableSortCriterion("", ZolQelTableSortCriterion::Texts, 0, nullptr));
  // The strategy and the row share this one object, so what the row edits is what gets sorted by.
  ZOL_ENSURE_TRUE(SUCCEEDED(_strategy->AddCriterion(criterion)));
  AddRow(criterion);
}

void ZolQelTableSortVID::CB_RemoveButtonPressed(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  auto* const row = dynamic_cast<Row*>(args->GetOrigin());
  ZOL_ENSURE_PTR(row && _strategy);
  // The criterion is found by identity and not by index, and the reference taken here keeps it
  // alive while it is removed.
  const auto removed = ZolTake(row->GetCriterion());
  // Goes backwards, so a removal does not move the positions still to be tested.
  for (int i = _strategy->GetNbCriteria(); i > 0; --i) {
    ZolQelTableSortCriterion* criterion = nullptr;
    _strategy->GetCriterion(i, criterion);
    if (ZolTake(criterion) == removed) _strategy->RemoveCriterion(i);
  }
  _rows->RemoveWidget(row);
  RefreshRows();
  FitHeight();
}

// ---- rows or columns

ZolIQelSortableTable::SortOrient ZolQelTableSortVID::GetChosenOrient() const
{
  return _orientation->GetSelectedIndex() ? ZolIQelSortableTable::Columns : ZolIQelSortableTable::Rows;
}

void ZolQelTableSortVID::CB_SortOrientationChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_orientation && _strategy && !_tables.empty());
  const auto orient = GetChosenOrient();
  ZOL_ENSURE_TRUE(SUCCEEDED(_tables.front()->SetSortOrient(orient)));
  const bool isSame = orient == static_cast<int>(_strategy->GetOrientation());
  // The text names lines of the direction just left and means nothing in the new one.
  if (!isSame) SetNonSortableText("");
  CheckNonSortableText();  // it names rows or columns
  // The rows are hidden and not removed, and the strategy keeps its criteria. Switching back shows
  // them again, unless a new criterion was added in the meantime.
  _scrollArea->SetVisibleFlag(isSame);
}

// ---- custom lists

void ZolQelTableSortVID::CB_CustomListOptionSelected(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  ZolString tableType;
  ZOL_ENSURE_TRUE(!_tables.empty() && SUCCEEDED(_tables.front()->GetTableTypeId(tableType)));
  _customLists = ZolQesManageCustomListVID::CreateCustomListDialog(this);
  auto* const lists = dynamic_cast<ZolQesManageCustomListVID*>(_customLists->GetApplicativeWidget());
  ZOL_ENSURE_PTR(lists);
  // The lists belong to a table type, so the key is set before the dialog is built from the
  // preferences.
  lists->SetPreferenceKey(tableType);
  lists->BuildFromPreferencesAndSettings();
  _customLists->AddHandler(ZolVidFraDialog::AcceptButtonClicked(),
                           ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_CustomListAccepted));
  _customLists->AddHandler(ZolVidFraDialog::RejectButtonClicked(),
                           ZolNUVMethodHandler(this, &ZolQelTableSortVID::CB_CustomListCancelled));
  _customLists->SetVisibleFlag(1);
  args->Consume();
}

void ZolQelTableSortVID::CB_CustomListAccepted(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
{
  // Closing the dialog and consuming the event is the same for both buttons.
  CB_CustomListCancelled(sender, args);
  // Refilling the line combo also rebuilds the order combo, which reads the custom lists anew and
  // so shows the ones just edited.
  for (int i = 0; i < _rows->GetWidgetCount(); ++i) GetRow(i)->FillCriterionCombo();
}

void ZolQelTableSortVID::CB_CustomListCancelled(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  _customLists->SetVisibleFlag(0);
  args->Consume();
}

// ---- rows dragged to another place

static constexpr char IndexProperty[] = "CriterionIndex";

static int GetIndex(const ZolVidLayStack& rows, const ZolBaseUnknown* row)
{
  for (int i = 0; i < rows.GetWidgetCount(); ++i)
    if (rows.GetWidgetAt(i) == row) return i;
  return -1;
}

static int GetDraggedIndex(const ZolVidDragEventArgs* args)
{
  // Stays at -1 when the drag brings no data block, which the handlers below take as a refusal.
  int index = -1;
  const ZolINUVIntrospectable_var block =
      args->GetSourceData() ? args->GetSourceData()->GetDataBlock() : nullptr;
  if (block) ZolNUVBox<int>::Unbox(block->GetProperty(IndexProperty), index);
  return index;
}

void ZolQelTableSortVID::CB_CriterionDragged(ZolBaseUnknown* row, ZolVidDragEventArgs* args)
{
  ZolNUVDataBlockFactory factory;
  // Only the index of the row travels with the drag; the receiving row uses it to find the widget
  // and the criterion.
  factory.DeclareProperty(IndexProperty, "int", 0, "", ZolNUVBox<int>::Box(GetIndex(*_rows, row)), 1, 0, "");
  const auto data = ZolTake(new ZolVidDnDData(ZolTake(factory.CreateDataBlock())));
  data->SetCursorOffset({-140, -12});
  args->SetSourceData(data);
  args->Consume();
}

void ZolQelTableSortVID::CB_CriterionCanImportData(ZolBaseUnknown* row, ZolVidDragEventArgs* args)
{
  const int dragged = GetDraggedIndex(args);
  // A row accepts neither itself nor a drag without a row index.
  args->SetFeedback(dragged >= 0 && dragged != GetIndex(*_rows, row));
  args->Consume();
}

void ZolQelTableSortVID::CB_CriterionImportData(ZolBaseUnknown* row, ZolVidDragEventArgs* args)
{
  const int from = GetDraggedIndex(args), to = GetIndex(*_rows, row);
  // The same two indexes are used for the widgets and for the criteria, so both must have the same
  // number before anything moves.
  ZOL_ENSURE_TRUE(_rows->GetWidgetCount() == _strategy->GetNbCriteria() && from >= 0 && from != to);
  _rows->MoveWidget(from, to);
  _rows->UpdateLayout();
  RefreshRows();
  ZolQelTableSortCriterion* criterion = nullptr;
  ZOL_ENSURE_TRUE(SUCCEEDED(_strategy->GetCriterion(from + 1, criterion)));
  // Holds the criterion while it is in neither position of the list.
  const auto moved = ZolTake(criterion);
  _strategy->RemoveCriterion(from + 1);
  // The target counts after the removal. Moving A from index 0 to 2 in A, B, C, D removes position
  // 1, leaving B, C, D, and inserts at position 3: B, C, A, D.
  _strategy->AddCriterion(moved, to + 1);
  args->Consume();
}

// The move itself was done in CB_CriterionImportData.
void ZolQelTableSortVID::CB_CriterionDropped(ZolBaseUnknown*, ZolVidDragEventArgs* args) { args->Consume(); }

// ---- what stays

bool ZolQelTableSortVID::ReadLeftOut(ZolRawCollint& lines, unsigned int orient) const
{
  ZolUnicodeString text = _leftOut;
  // Spaces are dropped, and column names are put in upper case, so that b, d reads the same as
  // B,D.
  text.ReplaceAll(" ", "");
  return FromTextRangeToIndexesList(
             orient ? text.ToUpper() : text, lines,
             orient ? &ZolQelTableEditionService::TableColumnIndexFromHeaderName : nullptr) == S_OK;
}

bool ZolQelTableSortVID::GetIncorrectNonSortableTextFlag() const
{
  ZolRawCollint lines;
  // A panel that is not set up yet counts as incorrect, as does a text that cannot be read.
  if (!_orientation || _tables.empty() || !ReadLeftOut(lines, GetChosenOrient())) return true;
  // The range is checked against the first table in its current orientation: with 10 items, 3 is
  // accepted and 12 makes the text incorrect.
  const int count = _tables.front()->GetNbItems();
  return std::any_of(lines.begin(), lines.end(), [count](int line) { return line < 1 || line > count; });
}

void ZolQelTableSortVID::SetNonSortableText(const ZolUnicodeString& text)
{
  if (text == _leftOut) return;
  // An incorrect text is stored as well, so the user can go on typing; the flag reports it.
  _leftOut = text;
  ZolNUVAnnounce(this, "NonSortableText");
  CheckNonSortableText();
}

void ZolQelTableSortVID::CheckNonSortableText()
{
  ZolNUVAnnounce(this, "IncorrectNonSortableTextFlag");
  // The dialog answers this by asking whether accepting is allowed and sets its buttons
  // accordingly.
  Raise(NeedToUpdateEnableFlagOfAcceptBtn());
}

void ZolQelTableSortVID::SetApplicableToAllTableCheckState(bool appliesToAll)
{
  if (appliesToAll == _appliesToAll) return;
  _appliesToAll = appliesToAll;
  ZolNUVAnnounce(this, "ApplicableToAllTableCheckState");
}

// ---- other properties

bool ZolQelTableSortVID::GetEnableFlagOfOrientationCombo() const
{
  auto orient = ZolIQelSortableTable::Rows;
  unsigned char isFixed = 0;
  // A table that fails to answer counts as fixed, and the combo stays disabled.
  return !_tables.empty() && SUCCEEDED(_tables.front()->GetSortOrient(orient, isFixed)) && !isFixed;
}

bool ZolQelTableSortVID::GetEnableFlagOfNonSortableText() const
{
  return !_tables.empty() && !_tables.front()->IsNotSortableItemsListLocked();
}

bool ZolQelTableSortVID::GetScopeVisibleFlag() const
{
  // Shown as soon as there is something to choose or a left-out text to display, even if that text
  // is locked.
  return _tables.size() > 1 || GetEnableFlagOfOrientationCombo() || GetEnableFlagOfNonSortableText() ||
         !_leftOut.IsEmpty();
}

// ---- end

ZolQelTableSortProcessor* ZolQelTableSortVID::ApplySort()
{
  ZOL_CHECK_PTR(_strategy && !_tables.empty() && _orientation, return nullptr);
  // A local holder, because another strategy may take its place below while the panel keeps its
  // own.
  ZolVar<ZolQelTableSortStrategy> strategy = _strategy;
  if (GetChosenOrient() == static_cast<int>(strategy->GetOrientation())) {
    ZolString tableType;
    ZOL_CHECK_TRUE(SUCCEEDED(_tables.front()->GetTableTypeId(tableType)), return nullptr);
    // Only a strategy that fits the chosen direction is remembered, and if it cannot be stored no
    // processor is made.
    ZOL_CHECK_TRUE(SUCCEEDED(strategy->WriteToPreferences(tableType)), return nullptr);
  } else {
    // The criteria are those of the other direction: nothing says how to sort in this one.
    strategy = ZolTake(new ZolQelTableSortStrategy(static_cast<unsigned int>(GetChosenOrient())));
  }
  ZolRawCollint leftOut;
  // Read in the orientation of the strategy used for the sort, which decides whether the text
  // holds numbers or column names.
  ReadLeftOut(leftOut, strategy->GetOrientation());
  // The processor passes to the caller, who has to start the sort.
  auto* const processor = new ZolQelTableSortProcessor(strategy, _tables.front(), leftOut);
  // The first table went in through the constructor. The others get the same left-out lines only
  // if the user applied them to all tables; otherwise all their lines are sorted.
  for (std::size_t i = 1; i < _tables.size(); ++i)
    processor->AddTable(_tables[i], _appliesToAll ? leftOut : ZolRawCollint());
  return processor;
}
