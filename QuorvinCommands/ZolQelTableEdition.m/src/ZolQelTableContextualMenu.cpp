/*
 * Fills the viewer's context menu for the part of the table under the pointer and carries out the
 * choice. The constructor picks entry names by part; Add looks them up in s_entries, asks each
 * entry's condition and gives the entry to OnChoice, which calls its start function. Sorting,
 * links, stretching and properties have items and callbacks of their own. Conditions are tested
 * while the menu is filled, whereas the callbacks that work on cells read the selection again.
 * Commands started through StartSubCommand replace one another, so the agent has one of them at a
 * time.
 */
#include "ZolQelTableContextualMenu.h"

#include "ZolCommandHeader.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftTableSplitCmd.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgSubMenu.h"
#include "ZolDrwPictureEditCmd.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIDftSubTable.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrawing.h"
#include "ZolIDrwAnnotationUpdate.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwTableModel.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIReportTable.h"
#include "ZolITrelvin.h"
#include "ZolImage.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelInsertPictureInTableCmd.h"
#include "ZolQelPictureManipCmd.h"
#include "ZolQelTableCellNameEditionCmd.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableExtendCmd.h"
#include "ZolQelTableInsertObjectCmd.h"
#include "ZolQelTableManipAgent.h"
#include "ZolQelTableOneShotCmds.h"
#include "ZolQelTableResizeCmd.h"
#include "ZolQesToolbox.h"

typedef ZolQelTableContextualMenu Menu;
typedef ZolQelTableEditionService Service;

/** An entry that starts a command. */
struct Menu::Entry {
  // The name is the key that Add looks up, the name of the menu item and the key of its title in
  // the message catalog.
  const char *name, *icon;
  bool (Menu::*isOffered)() const;
  void (*start)(const Menu& menu);
};

template <class Command>
static void Start(const ZolIDrwTable_var& table)
{
  new Command(table);
}

// clang-format off
const Menu::Entry Menu::s_entries[] = {
    {"InvertRows",     "",                            &Menu::CanReorder,      [](const Menu& m) { Start<ZolQelTableInvertRowCmd>(m._table); }},
    {"InvertCols",     "",                            &Menu::CanReorder,      [](const Menu& m) { Start<ZolQelTableInvertColumnCmd>(m._table); }},
    {"TransposeTable", "",                            &Menu::CanReorder,      [](const Menu& m) { (new ZolQelTableTransposeCmd(m._table))->SetFather(m._agent); }},
    {"ExtendTable",    "",                            &Menu::CanExtend,       [](const Menu& m) { Start<ZolQelTableExtendCmd>(m._table); }},
    {"InsertColLeft",  "I_QelTableInsertColumnLeft",  &Menu::CanInsertColumn, [](const Menu& m) { Start<ZolQelTableInsertColumnBeforeCmd>(m._table); }},
    {"InsertRowAbove", "I_QelTableInsertRowAbove",    &Menu::CanInsertRow,    [](const Menu& m) { Start<ZolQelTableInsertRowAboveCmd>(m._table); }},
    {"DeleteColumn",   "I_QelTableDeleteColumn",      &Menu::CanDelete,       [](const Menu& m) { Start<ZolQelTableDeleteColumnCmd>(m._table); }},
    {"DeleteRow",      "I_QelTableDeleteRow",         &Menu::CanDelete,       [](const Menu& m) { Start<ZolQelTableDeleteRowCmd>(m._table); }},
    {"ClearContent",   "I_QelTableClearContent",      &Menu::Always,          [](const Menu& m) { Start<ZolQelTableClearContentCmd>(m._table); }},
    {"ClearFormat",    "I_QelTableClearFormat",       &Menu::Always,          [](const Menu& m) { Start<ZolQelTableClearFormatCmd>(m._table); }},
    {"ColumnWidth",    "",                            &Menu::Always,          [](const Menu& m) { new ZolQelTableResizeCmd(m._table, ZolQelTableResizeCmd::ColumnWidth); }},
    {"RowHeight",      "",                            &Menu::Always,          [](const Menu& m) { new ZolQelTableResizeCmd(m._table, ZolQelTableResizeCmd::RowHeight); }},
    {"SplitTable",     "I_QelTableSplit",             &Menu::Always,          [](const Menu& m) { (new ZolDftTableSplitCmd(m._path, 1))->SetFather(m._agent); }},
    {"InsertPicture",  "I_Xqb_ImportPicture",         &Menu::IsOneCellSelected, [](const Menu& m) { m.StartSubCommand(new ZolQelInsertPictureInTableCmd(m._path)); }},
    {"InsertView",     "",                            &Menu::CanInsertView,   [](const Menu& m) { m.StartSubCommand(new ZolQelTableInsertObjectCmd(m._table)); }},
    {"CropPicture",    "I_Xqb_ImportPictureCrop",     &Menu::CanCropPicture,  [](const Menu& m) { m.StartSubCommand(new ZolQelPictureManipCmd(m.GetPicturePath(), ZolQelPictureProxy::Crop)); }},
    {"EditPicture",    "",                            &Menu::CanEditPicture,  [](const Menu& m) { m.StartSubCommand(new ZolDrwPictureEditCmd(m.GetPicturePath()->GetLeafElement(), ZolSharedCommand)); }},
    {"EditCellName",   "",                            &Menu::IsOneCellSelected, [](const Menu& m) { Start<ZolQelTableCellNameEditionCmd>(m._table); }},
    {"Merge",          "I_QelTableMergeCells",        &Menu::CanMerge,        [](const Menu&)   { new ZolQelTableMergeCmd; }},
    {"Unmerge",        "I_QelTableUnMergeCells",      &Menu::CanUnmerge,      [](const Menu&)   { new ZolQelTableUnMergeCmd; }},
};
// clang-format on

void Menu::StartSubCommand(ZolCommand* command) const
{
  // The running sub-command ends first; otherwise SetSubCommand would put another in its place
  // while it is still at work.
  _agent->EndSubCommand();
  command->SetFather(_agent);
  _agent->SetSubCommand(command);
}

static ZolUnicodeString GetTitle(const char* name, const ZolUnicodeString& parameter = {})
{
  return ZolMsgCatalog::BuildMessage("ZolQelTableContextualMenu", name, &parameter, !parameter.IsEmpty());
}

// ---- filling

Menu::ZolQelTableContextualMenu(ZolQelTableManipAgent* agent, ZolPathElement* path,
                                const ZolIDrwTable_var& table, ZolDlgContextualMenu* menu, unsigned int part,
                                const int cell[2])
    : ZolCommand(agent, "ContextualMenu"), _agent(agent), _path(path), _table(table), _menu(menu)
{
  ZOL_ENSURE_PTR(menu);
  // Emptying comes before the check of path and table, so a failed check leaves an empty menu
  // rather than the entries of an earlier click.
  ZolQesToolbox::EmptyContextualMenu(menu);
  ZOL_ENSURE_PTR(path && table);
  switch (part) {
    case ZolTableCorner: Add(menu, {"InvertRows", "InvertCols", "TransposeTable", "ExtendTable"}); break;
    case ZolTableColumnHeader:
      Add(menu, {"InsertColLeft", "DeleteColumn", "ClearContent", "ClearFormat", "separator", "ColumnWidth"});
      break;
    case ZolTableRowHeader:
      Add(menu, {"InsertRowAbove", "DeleteRow", "ClearContent", "ClearFormat", "SplitTable", "separator",
                 "RowHeight"});
      break;
    case ZolTableCells: {
      auto* const insert = new ZolDlgSubMenu(menu, "Insert");
      insert->SetTitle(GetTitle("Insert"));
      Add(insert, {"InsertColLeft", "InsertRowAbove", "separator", "InsertPicture", "InsertView"});
      AddAttributeLink(insert);
      Add(menu, {"ClearContent", "ClearFormat"});
      AddStretchPicture();
      Add(menu, {"CropPicture", "EditPicture", "Merge", "Unmerge"});
      break;
    }
    // An unknown part returns at once, without sorts, links or properties.
    default: ZolCheckFailed("BOOL IS FALSE", ""); return;
  }
  // AddSorts puts a separator in front of its entries and AddLinks puts one behind its own, so the
  // one between the two calls is enough, whether or not either of them adds entries.
  AddSorts(part, cell);
  Add(menu, {"separator"});
  AddLinks();
  ZolAddPushItem(menu, "Properties", GetTitle("Properties"), "I_Properties", this, &Menu::OnProperties);
  if (part == ZolTableCells) Add(menu, {"EditCellName"});
}

void Menu::Add(ZolDialog* menu, std::initializer_list<const char*> names)
{
  // ZolString makes the comparison below go by text; two char pointers would be compared by
  // address.
  for (const ZolString name : names) {
    const Entry* const entry = std::find_if(std::begin(s_entries), std::end(s_entries),
                                            [&name](const Entry& each) { return name == each.name; });
    // A name that is not in s_entries gives a separator, so a misspelt name shows up as a line
    // instead of an entry.
    if (entry == std::end(s_entries))
      new ZolDlgSeparatorItem(menu, "separator");
    else if ((this->*entry->isOffered)())
      ZolAddPushItem(menu, name, GetTitle(entry->name), entry->icon, this, &Menu::OnChoice,
                     const_cast<Entry*>(entry));
  }
}

void Menu::OnChoice(ZolCommand*, ZolNotification*, void* entry)
{
  // The entry is an element of the static table, so the pointer kept by the menu item stays valid.
  static_cast<const Entry*>(entry)->start(*this);
}

// ---- what the table allows now

bool Menu::CanReorder() const { return ZolIDftTableEditor_var(_table)->CanReorder(); }
bool Menu::CanExtend() const { return Service::IsExtendTableAllowed(_table) == S_OK; }
bool Menu::CanInsertColumn() const { return ZolIDftTableEditor_var(_table)->CanInsertColumn() == S_OK; }
bool Menu::CanInsertRow() const { return ZolIDftTableEditor_var(_table)->CanInsertRow() == S_OK; }
bool Menu::CanInsertView() const { return ZolIDftSubTable_var(_table)->CanInsertObject(); }
bool Menu::CanDelete() const { return ZolIDftTableEditor_var(_table)->CanDelete(); }
bool Menu::CanMerge() const { return ZolIDftTableEditor_var(_table)->CanMerge(); }
bool Menu::IsOneCellSelected() const { return Service::IsOneCellSelected(_table); }
bool Menu::CanUnmerge() const { return ZolIDftTableEditor_var(_table)->CanUnmerge(); }

// Goes row by row through the selected rectangle: rows 2 to 3 and columns 1 to 2 give (2,1),
// (2,2), (3,1), (3,2). Cells whose object cannot be read are left out. The content can be of
// different kinds, so each visitor converts it to the interface it needs and tests the result.
void Menu::VisitSelectedCells(const std::function<void(const ZolBaseUnknown_var&)>& visit) const
{
  const ZolIDftTableEditor_var editor = _table;
  int firstRow = 0, firstColumn = 0, lastRow = 0, lastColumn = 0;
  ZOL_ENSURE_TRUE(editor && SUCCEEDED(editor->GetSelection(firstRow, firstColumn, lastRow, lastColumn)));
  // Rows count from 1: a selection that begins at row 0 is read from row 1, and one that also ends
  // at 0 visits nothing.
  for (int row = std::max(firstRow, 1); row <= lastRow; ++row)
    for (int column = firstColumn; column <= lastColumn; ++column) {
      ZolBaseUnknown_var content;
      if (SUCCEEDED(_table->GetCellObject(row, column, content))) visit(content);
    }
}

// ---- links

void Menu::AddAttributeLink(ZolDialog* menu)
{
  // Unlike the entries of s_entries, this one is shown in any case and only greyed out when it
  // cannot be used.
  auto* const item = ZolAddPushItem(menu, "InsertAttributeLink", GetTitle("InsertAttributeLink"),
                                    "I_Xqb_TableInsertAttributeLink", this, &Menu::OnAttributeLink);
  ZolIDrwText_var text;
  // When the call gives no text, asTemplate is null as well, and then just a running link command
  // disables the item.
  Service::GetFocusCellText(_table, text);
  const ZolIDrwTextTemplate_var asTemplate = text;
  if (_agent->IsAttrLinkCommandRunning() || (asTemplate && asTemplate->HasLinkTemplates()))
    item->SetSensitivity(ZolDlgDisable);
}

void Menu::OnAttributeLink(ZolCommand*, ZolNotification*, void*)
{
  ZOL_CHECK_TRUE(SUCCEEDED(_agent->StartAttrLinkCommand()));
}

void Menu::AddLinks()
{
  // One pass over the cells answers for both link entries; a single cell with links is enough.
  bool hasLinks = false;
  VisitSelectedCells([&hasLinks](const ZolBaseUnknown_var& content) {
    const ZolIDrwParmLinks_var links = content;
    hasLinks |= links && links->HasParmLinks();
  });
  const bool isOutdated = IsOutdated();
  if (hasLinks) ZolAddPushItem(_menu, "QryObjLink", GetTitle("QryObjLink"), "", this, &Menu::OnQueryLink);
  if (isOutdated)
    ZolAddPushItem(_menu, "UpdateSelection", GetTitle("UpdateSelection"), "I_Xqb_UpdateSelect", this,
                   &Menu::OnUpdate);
  if (hasLinks) ZolAddPushItem(_menu, "Isolate", GetTitle("Isolate"), "", this, &Menu::OnIsolate);
  // The separator is added only below entries, since the caller has already put one above them.
  if (hasLinks || isOutdated) Add(_menu, {"separator"});
}

ZolIReportTable_var Menu::GetReport() const
{
  ZolBaseUnknown_var source;
  const ZolIDrwTableModel_var model = _table;
  ZOL_CHECK_HANDLER(model, return nullptr);
  model->GetSourceObject(source);
  // The conversion gives null when the source is no report, so the result also serves as the test
  // whether the table belongs to one.
  return source;
}

/** Reports fill their tables themselves, and layouts are not updated like drawings. */
bool Menu::IsOutdated() const
{
  const ZolIDrawing_var drawing = _path->FindElement(ZolIDrawing::ClassId());
  if (!drawing || ZolITrelvin_var(drawing)) return false;
  ZolBaseUnknown_var filler;
  if (const ZolIReportTable_var report = GetReport()) report->GetSource(filler);
  const ZolIDrwAnnotationUpdate_var update = _table;
  ZOL_CHECK_HANDLER(update, return false);
  int status = ZolIDrwAnnotationUpdate::UpToDate;
  update->GetUpdateStatus(status);
  // A table whose report has a source is not offered for update, whatever its status.
  return !filler && status == ZolIDrwAnnotationUpdate::ToBeUpdated;
}

void Menu::OnUpdate(ZolCommand*, ZolNotification*, void*)
{
  const ZolIDrwAnnotationUpdate_var update = _table;
  ZOL_ENSURE_HANDLER(update);
  // The update is asked of the table as a whole, not of the selected cells.
  update->Update();
  ZolQeiSpecsTreeToolbox::RedrawSpecsTreeFromObjectToLeaf(_path->FindElement(ZolIDrawing::ClassId()));
}

void Menu::OnQueryLink(ZolCommand*, ZolNotification*, void*)
{
  ZolCommand* const command = ZolCommandHeader::StartCommand("DrwTextQryLink");
  // The check comes before StartSubCommand, so a command that cannot be started leaves the running
  // sub-command alone.
  ZOL_ENSURE_PTR(command);
  StartSubCommand(command);
}

void Menu::OnIsolate(ZolCommand*, ZolNotification*, void*)
{
  VisitSelectedCells([](const ZolBaseUnknown_var& content) {
    if (const ZolIDrwText_var text = content) text->Isolate();
  });
}

// ---- sorting

void Menu::AddSorts(unsigned int part, const int cell[2])
{
  // A table that belongs to a report gets no sorts, and the separator is left out with them.
  if (GetReport()) return;
  Add(_menu, {"separator"});
  auto orientation = ZolIQelSortableTable::Rows;
  int line = 0;
  ZolUnicodeString criterion;
  // On S_OK the call has also filled orientation, line and criterion, which go into the titles and
  // the sort data below.
  if (Service::IsQuickSortAllowed(_table, part, cell, orientation, line, criterion) == S_OK) {
    const bool isOfRows = orientation == ZolIQelSortableTable::Rows;
    const char* const names[] = {isOfRows ? "From_A_to_Z_SortRow" : "From_A_to_Z_SortCol",
                                 isOfRows ? "From_Z_to_A_SortRow" : "From_Z_to_A_SortCol"};
    for (const int i : {0, 1}) {
      // The menu item keeps the address of _sorts[i] until the user clicks, so the data lives in a
      // member; a local would be gone by then. Index 0 is for A to Z, 1 for Z to A.
      _sorts[i] = {orientation, line, static_cast<unsigned char>(i)};
      ZolAddPushItem(_menu, names[i], GetTitle(names[i], criterion),
                     i ? "I_QelTableSortZtoA" : "I_QelTableSortAtoZ", this, &Menu::OnQuickSort, &_sorts[i]);
    }
  }
  // Offered even where the quick sorts are not allowed.
  ZolAddPushItem(_menu, "MultiCriteriaSort", GetTitle("MultiCriteriaSort"), "I_QelTableSortCustom", this,
                 &Menu::OnMultiCriteriaSort);
}

void Menu::OnQuickSort(ZolCommand*, ZolNotification*, void* sort)
{
  new ZolQelTableQuickSortCmd(_table, static_cast<const ZolTableQuickSort*>(sort));
}

void Menu::OnMultiCriteriaSort(ZolCommand*, ZolNotification*, void*) { new ZolQelTableSortCmd(_table); }

// ---- pictures

std::vector<ZolIAnnImageStreamEditor_var> Menu::GetSelectedPictures() const
{
  std::vector<ZolIAnnImageStreamEditor_var> pictures;
  VisitSelectedCells([&pictures](const ZolBaseUnknown_var& content) {
    if (const ZolIAnnImageStreamEditor_var picture = content) pictures.push_back(picture);
  });
  return pictures;
}

static bool IsStretched(const ZolIAnnImageStreamEditor_var& picture)
{
  unsigned char isStretched = 0;
  picture->GetStretch(isStretched);
  return isStretched;
}

ZolVar<ZolPathElement> Menu::GetPicturePath() const
{
  ZolBaseUnknown_var picture;
  if (!IsOneCellSelected() || ZolIDftTableEditor_var(_table)->GetSelectedPicture(picture) != S_OK)
    return nullptr;
  // The picture is added to a clone, so that _path keeps leading to the table itself.
  const auto path = ZolTake(_path->Clone());
  path->AddChildElement(picture);
  return path;
}

bool Menu::CanEditPicture() const
{
  const auto path = GetPicturePath();
  if (!path) return false;
  ZolBaseUnknown* image = nullptr;
  ZolIAnnImageStreamEditor_var(path->GetLeafElement())->GetImage(image);
  // Just pixel images can be edited; an image of another class, or none, gives null and so false.
  return ZolSysDynamicCast<ZolPixelImage>(ZolTake(image));
}

bool Menu::CanCropPicture() const
{
  // CanEditPicture has made sure that there is a path, so its leaf can be read without another
  // test.
  return CanEditPicture() && !IsStretched(GetPicturePath()->GetLeafElement());
}

void Menu::AddStretchPicture()
{
  const auto pictures = GetSelectedPictures();
  if (pictures.empty()) return;
  Add(_menu, {"separator"});
  // Checked only when all selected pictures are stretched; with one of two stretched the box is
  // empty, and checking it stretches the other.
  ZolAddCheckItem(_menu, "StretchPicture", GetTitle("StretchPicture"),
                  std::all_of(pictures.begin(), pictures.end(), IsStretched), this, &Menu::OnStretchPicture);
}

void Menu::OnStretchPicture(ZolCommand*, ZolNotification*, void* item)
{
  _agent->EndSubCommand();
  const bool isWished = static_cast<const ZolDlgCheckItem*>(item)->GetState() == ZolDlgCheck;
  bool hasChanged = false;
  for (const ZolIAnnImageStreamEditor_var& picture : GetSelectedPictures()) {
    // Pictures that already are as wished are skipped: with three selected and one stretched,
    // checking the box changes two.
    if (IsStretched(picture) == isWished || FAILED(picture->SetStretch(isWished))) continue;
    ZolDfsVisuEventsToolbox::DispatchModify(picture);
    hasChanged = true;
  }
  // One undo step covers all changed pictures; without a change there is none.
  if (hasChanged) ZolQelCreateLocalUndo::Create("ZolQelTableUndoRedoMessage", "StretchPicture");
}

void Menu::OnProperties(ZolCommand*, ZolNotification*, void*)
{
  ZolCommandHeader::StartCommand("OpenProperty");
  ZolQelCreateLocalUndo::Create("ZolQelTableUndoRedoMessage", "Property");
}
