/*
 * Lets a user select, edit, resize and move the cells and lines of a table through handles laid
 * over it in the viewer. The table editor keeps the selection: the callbacks of the handles change
 * it there, and the agent, being its observer, redraws. Selection and model changes meet in
 * RefreshIfNeeded, which reads the table's points and line edges afresh and decides from the
 * difference how much to redraw. The drawing code works from these cached values, so they must be
 * read before handles are made or shown. A sub-command for a text or a link is held in
 * _subCommand, and launching one here ends the former.
 */
#include "ZolQelTableManipAgent.h"

#include "ZolDrwHandle.h"
#include "ZolDrwHandleRep.h"
#include "ZolDrwTextNotifications.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTableModel.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolModelEvents.h"
#include "ZolPathElement.h"
#include "ZolQelAnnLinkTemplate.h"
#include "ZolQelPictureManipCmd.h"
#include "ZolQelTableCellEditionCmd.h"
#include "ZolQelTableContextualMenu.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableHeaderNotifs.h"
#include "ZolQelTextEditorCloseNotif.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQesToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVidFraPanel.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelTableCellSelectionEndNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelTableManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIDrwSelectionObserver, ZolQelTableManipAgent);

typedef ZolQelTableEditionService Service;

// Headers lie outside the table, and these are their sizes across the strip. They are added to the
// same points as the line edges, hence in the same unit.
constexpr double ColumnHeaderHeight = 5, RowHeaderWidth = 10;
/** Cursors of the dialog toolkit. */
constexpr unsigned ColumnCursor = 10, CellCursor = 31;

// ---- life

ZolQelTableManipAgent::ZolQelTableManipAgent(ZolPathElement* path, ZolBaseUnknown* table, unsigned int mode)
    : ZolManipulatorAgent(table, ClassName()), _path(path), _mode(mode)
{
  ZOL_ENSURE_PTR(path);
  const ZolIDftTableEditor_var editor = GetTableEditor();
  const ZolIModelEvents_var events = table;
  ZOL_ENSURE_HANDLER(editor && events);
  // The first cell is selected before the agent observes the editor, so this change does not come
  // back through OnTableSelectionChanged while the agent has no handles yet.
  SelectCells(1, 1, 1, 1);
  UpdateToolbar();
  AddCallback(events->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(), &Self::OnTableModelEvent);
  editor->AddSelectionObserver(this);
  ZolQeuEditorToolbox::PutElemInEditorSO(ZolFrmEditor::GetCurrentEditor(), path,
                                         ZolQeuEditorToolbox::HighlightedSet, ZolQeuEditorToolbox::Remove);
  // Forced, and last: the handles need the points and edges that this call reads first.
  RefreshIfNeeded(1);
}

// The observer is taken off the editor, which would otherwise go on telling a destroyed agent of
// selections. The preview line is shown apart from the handles and has to be hidden on its own.
ZolQelTableManipAgent::~ZolQelTableManipAgent()
{
  EndSubCommand();
  RemovePreviewLine();
  if (const ZolIDftTableEditor_var editor = GetTableEditor()) editor->RemoveSelectionObserver(this);
  SetPanelVisible(0);
}

// CB_TableEndActivate looks this notification up by its class and sends it to the father when a
// press on the table ends. It sends nothing when none is found.
ZolNotification* ZolQelTableManipAgent::GetCellSelectionEndNotification()
{
  return GetOwnNotification<ZolQelTableCellSelectionEndNotif>();
}

void ZolQelTableManipAgent::UpdateToolbar()
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_ENSURE_HANDLER(toolbar);
  toolbar->Update(0);
}

// ---- the table

ZolIDftTableEditor_var ZolQelTableManipAgent::GetTableEditor() const { return GetElement(); }

// Asked of the editor at each call rather than cached, so callbacks see the selection as it is
// now. Without an editor the default block is returned.
ZolQelTableManipAgent::Block ZolQelTableManipAgent::GetBlock() const
{
  Block block;
  const ZolIDftTableEditor_var editor = GetTableEditor();
  ZOL_CHECK_HANDLER(editor, return block);
  editor->GetSelection(block.firstRow, block.firstColumn, block.lastRow, block.lastColumn);
  return block;
}

// Lines are whole when the block runs over the full range of the other kind. In a table of 3 rows
// and 4 columns, rows 1 to 3 of column 2 are a whole column, because the rows run from 1 to 3, but
// no whole rows, because the columns run from 2 to 2 and not from 1 to 4.
bool ZolQelTableManipAgent::IsOfWhole(const Block& block, const Lines& lines) const
{
  const Lines& other = GetOther(lines);
  return block.GetFirst(other) == 1 && block.GetLast(other) == other.GetCount();
}

/** The first cell gets the focus. S_FALSE when they are selected already. */
HRESULT ZolQelTableManipAgent::SelectCells(int row, int column, int row2, int column2)
{
  const ZolIDftTableEditor_var editor = GetTableEditor();
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  const Block block = GetBlock();
  // Corners are compared without regard to their order: (3,2) to (1,2) equals a selected (1,2) to
  // (3,2). A drag asks for the same cells at many moves, and this keeps the editor from being
  // called for them. The focus stays where it was in that case.
  const bool isSame = std::minmax(row, row2) == std::minmax(block.firstRow, block.lastRow) &&
                      std::minmax(column, column2) == std::minmax(block.firstColumn, block.lastColumn);
  return isSame ? S_FALSE : editor->SelectCells(row, column, row2, column2);
}

HRESULT ZolQelTableManipAgent::SelectLines(const Lines& lines, int first, int last)
{
  const ZolIDftTableEditor_var editor = GetTableEditor();
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  return lines.areColumns ? editor->SelectColumns(first, last) : editor->SelectRows(first, last);
}

// Tells how far the table differs from what was last read, and replaces the cached points and
// edges. All reads that can fail come before the first write, so a failure leaves the cache as it
// was.
HRESULT ZolQelTableManipAgent::ReadTable(Change& change)
{
  const ZolIDrwTableModel_var table = GetElement();
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZolDataTableVisuPoints points;
  ZOL_CHECK_TRUE(SUCCEEDED(Service::GiveTableVisuPointsInViewerCoord(_path, points)), return E_UNEXPECTED);
  ZolRawColldouble heights, widths;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetRowHeights(heights)) && SUCCEEDED(table->GetColumnWidths(widths)),
                 return E_UNEXPECTED);
  const bool isSelectionSame = points.IsEqualWithinTolerance(_visuPoints);
  const bool isTableSame = points.IsTableEqualWithinTolerance(_visuPoints);
  // The outline of the table and that of the selection are told apart here, so that a mere change
  // of selection need not rebuild the look of the headers and borders.
  change = isSelectionSame ? Change::None : isTableSame ? Change::Selection : Change::Table;
  _visuPoints = points;
  for (const auto& [lines, sizes] : {std::pair(&_columns, &widths), std::pair(&_rows, &heights)}) {
    // Entry 0 is the start of the first line and entry n the end of line n: widths 20, 30 and 15
    // give 0, 20, 50 and 65.
    std::vector<double> edges{0};
    for (const double size : *sizes) edges.push_back(edges.back() + size);
    // The outline alone does not show a change inside the table: widths going from 20 and 30 to 30
    // and 20 keep the corners but turn the edges 0, 20, 50 into 0, 30, 50.
    if (edges != lines->edges) change = Change::Table;
    lines->edges = std::move(edges);
  }
  // Edges are counted from points[2], along the row for columns and along the column for rows.
  // Taking both directions from the points makes headers and borders follow a table that is
  // turned. Sizes are multiplied straight onto them, which relies on unit length.
  _alongRow = ZolMathDirection2D(points.points[1] - points.points[0]);
  _alongColumn = ZolMathDirection2D(points.points[0] - points.points[2]);
  return S_OK;
}

// ---- handles

void ZolQelTableManipAgent::SetHidden(bool isHidden)
{
  // The flag is set first, because RefreshIfNeeded returns at once while it is true and the panel
  // reads it too.
  _isHidden = isHidden;
  isHidden ? RemoveAllHandles() : void(RefreshIfNeeded(1));
  ShowFocusCellInPanel();
}

// Does nothing while refreshing is suspended or the handles are hidden. The cache is then left
// alone as well, so the next refresh still finds the difference.
HRESULT ZolQelTableManipAgent::RefreshIfNeeded(unsigned char force)
{
  if (_isRefreshSuspended || _isHidden) return S_OK;
  // A deleted table has nothing left to read; its handles go, and this counts as success.
  if (GetElement()->IsNull()) return RemoveAllHandles(), S_OK;
  Change change = Change::None;
  if (FAILED(ReadTable(change))) return E_UNEXPECTED;
  // The count of handles is checked after ReadTable because it is compared with the new edges.
  // When a table of 3 columns gets a fourth, 3 headers face 4 columns and the whole set is made
  // again.
  if (force || !HasAllHandles()) {
    RemoveAllHandles();
    CreateAllHandles();
  } else if (change == Change::Table) {
    UpdateAllReps();
  } else if (change == Change::Selection) {
    UpdateRepsOnSelection();
  }
  return S_OK;
}

// CellPicking makes no handles for lines, so the table handle is enough there. Borders need no
// check of their own, since CreateHandles adds one along with each header.
bool ZolQelTableManipAgent::HasAllHandles() const
{
  const auto hasAll = [](const Lines& lines) {
    return static_cast<int>(lines.headers.size()) == lines.GetCount();
  };
  return _tableHandle && (_mode == CellPicking || (hasAll(_columns) && hasAll(_rows)));
}

// The handle is added to the agent's manipulators, and RemoveAllHandles deletes it with them. The
// pointers kept in members and vectors do not own it.
ZolDrwHandle* ZolQelTableManipAgent::CreateHandle(const ZolString& name, ZolHandleAnswers<Self> answers)
{
  ZolDrwHandle* const handle = ZolDrwHandle::CreateDrwHandle(
      this, name, nullptr, 2, Zol2DManipulator::InPlane, ZolQelSettingsDrafting, nullptr);
  answers.kept = ZolKeepAll;
  React<Self>(handle, answers);
  AddManipulator(handle, 1);
  return handle;
}

// Needs the edges of ReadTable, which tell how many borders and headers to make, and empty
// vectors, since CreateHandles appends to them.
void ZolQelTableManipAgent::CreateAllHandles()
{
  ZolHandleAnswers<Self> onTable{.enter = &Self::CB_TablePreactivate,
                                 .leave = &Self::ResetCursor,
                                 .press = &Self::CB_TableActivate,
                                 .drag = &Self::CB_TableManipulate,
                                 .release = &Self::CB_TableEndActivate};
  const ZolHandleAnswers<Self> onSelection{.enter = &Self::CB_SelectionHeaderPreactivate,
                                           .leave = &Self::ResetCursor,
                                           .begin = &Self::CB_SelectionHeaderBeginManipulate,
                                           .drag = &Self::CB_SelectionHeaderManipulate,
                                           .end = &Self::CB_SelectionHeaderEndManipulate};
  // Outside Edition the table can be pressed and dragged over, but it opens neither an editor nor
  // a menu.
  if (_mode == Edition) {
    onTable.edit = &Self::CB_TableEdit;
    onTable.context = &Self::CB_TableContext;
    onTable.endContext = &Self::CB_EndContext;
  }
  _tableHandle = CreateHandle("TableHandle", onTable);
  if (_mode == Edition) {
    _cornerHandle = CreateHandle("CornerHandle", {.enter = &Self::CB_CornerPreactivate,
                                                  .leave = &Self::CB_EndPreactivate,
                                                  .press = &Self::CB_CornerActivate,
                                                  .context = &Self::CB_CornerContext,
                                                  .endContext = &Self::CB_EndContext});
    CreateHandles(_columns, "Column");
    CreateHandles(_rows, "Row");
  }
  _selectionHandle = CreateHandle("SelectionHeader", onSelection);
  // This gives the new handles their look. SetHeaderState relies on it, as it changes a rep that
  // must be there already.
  UpdateAllReps();
}

// The handles of line n go to index n - 1 of both vectors, and FindLine turns the index back into
// the number. Columns and rows share the callbacks for this reason.
void ZolQelTableManipAgent::CreateHandles(Lines& lines, const ZolString& name)
{
  for (int line = 1; line <= lines.GetCount(); ++line) {
    lines.borders.push_back(
        CreateHandle(name + "ResizeHandle_" + line, {.enter = &Self::CB_ResizePreactivate,
                                                     .leave = &Self::ResetCursor,
                                                     .press = &Self::CB_ResizeActivate,
                                                     .drag = &Self::CB_ResizeManipulate,
                                                     .end = &Self::CB_ResizeEndManipulate,
                                                     .release = &Self::CB_ResizeEndActivate,
                                                     .edit = &Self::CB_ResizeEdit}));
    lines.headers.push_back(
        CreateHandle(name + "HeaderHandle_" + line, {.enter = &Self::CB_HeaderPreactivate,
                                                     .leave = &Self::CB_EndPreactivate,
                                                     .press = &Self::CB_HeaderActivate,
                                                     .drag = &Self::CB_HeaderManipulate,
                                                     .release = &Self::CB_EndPreactivate,
                                                     .context = &Self::CB_HeaderContext,
                                                     .endContext = &Self::CB_EndContext}));
  }
}

void ZolQelTableManipAgent::RemoveAllHandles()
{
  RemovePreviewLine();  // whoever drags it goes too
  DeleteAllManipulators();
  // These point to handles that were just deleted. A null _tableHandle also makes HasAllHandles
  // false, so the next refresh builds a new set.
  _tableHandle = _cornerHandle = _selectionHandle = nullptr;
  for (Lines* const lines : {&_columns, &_rows}) lines->borders.clear(), lines->headers.clear();
}

// ---- how they look

static void ShowBox(ZolDrwHandle& handle, ZolDrwHandleType type, const ZolMathPoint2D& corner,
                    const ZolMathVector2D& along, double length, double width,
                    const ZolUnicodeString& text = {})
{
  // The box reaches from its corner by the length in the given direction, and by the width back
  // against _alongColumn, as the corners chosen by the callers show. A new rep replaces the old
  // one together with any highlight on it.
  handle.SetNewHdlRep(new ZolDrwHandleRep(type, corner.Data(), along.Data(), ZolDrwHandleCenter, nullptr,
                                          text, length, width, ZolQelHdlVisibilityLimits()));
}

// Headers are drawn afresh in their unselected look, so UpdateRepsOnSelection has to come last to
// mark the selected ones again.
void ZolQelTableManipAgent::UpdateAllReps()
{
  const auto& points = _visuPoints.points;
  ShowBox(*_tableHandle, ZolDrwHandlePickArea, points[0], _alongRow, points[0].DistanceTo(points[1]),
          points[0].DistanceTo(points[2]));
  if (_mode == Edition)
    for (const Lines* const lines : {&_columns, &_rows})
      for (int line = 1; line <= lines->GetCount(); ++line) {
        ShowHeader(*lines, line);
        ShowBorder(*lines, line);
      }
  UpdateRepsOnSelection();
}

void ZolQelTableManipAgent::ShowHeader(const Lines& lines, int line)
{
  ZolUnicodeString name;
  if (lines.areColumns)
    Service::TableColumnHeaderNameFromIndex(line, name);
  else
    name.BuildFromNum(line);
  // With row heights 8 and 6, the header of row 2 has its corner 14 along the column and 10
  // outside the table, is 10 long and 6 wide, and so covers 8 to 14. With column widths 20 and 30,
  // the header of column 2 starts at 20, is 30 long and 5 wide.
  const ZolMathPoint2D& origin = _visuPoints.points[2];
  const ZolMathPoint2D corner = lines.areColumns
                                    ? origin + _alongRow * lines.GetStart(line)
                                    : origin - _alongRow * RowHeaderWidth + _alongColumn * lines.GetEnd(line);
  ShowBox(*lines.headers[line - 1], ZolDrwHandleHeader, corner, _alongRow,
          lines.areColumns ? lines.GetSize(line) : RowHeaderWidth,
          lines.areColumns ? ColumnHeaderHeight : lines.GetSize(line), name);
}

void ZolQelTableManipAgent::ShowBorder(const Lines& lines, int line)
{
  // The part to grab is a segment at the end of the line, running from the edge of the table
  // outwards across the header strip. It leaves the cells themselves free for the table handle.
  // When no rep can be made, the border keeps the one it has.
  const ZolMathPoint2D start = _visuPoints.points[2] + GetDirection(lines) * lines.GetEnd(line);
  const ZolMathVector2D acrossHeader =
      lines.areColumns ? _alongColumn * ColumnHeaderHeight : _alongRow * RowHeaderWidth;
  Zol2DBagRep* rep = nullptr;
  if (SUCCEEDED(Service::CreateResizeRep(&rep, start, start - acrossHeader)))
    lines.borders[line - 1]->SetNewHdlRep(rep);
}

void ZolQelTableManipAgent::UpdateRepsOnSelection()
{
  if (_mode == Edition) {
    const Block block = GetBlock();
    for (const Lines* const lines : {&_columns, &_rows}) {
      // Selecting all of column 3 gives its header the second selected look, while the row headers
      // get the first one: the block crosses each row but holds none in full.
      const ZolDrwHandleType selected =
          IsOfWhole(block, *lines) ? ZolDrwHandleHeaderSelected2 : ZolDrwHandleHeaderSelected1;
      for (int line = 1; line <= lines->GetCount(); ++line)
        SetHeaderState(*lines, line, block.Holds(*lines, line) ? selected : ZolDrwHandleHeader);
    }
    ShowCorner(IsOfWhole(block, _columns) && IsOfWhole(block, _rows));
  }
  ShowSelection();
}

void ZolQelTableManipAgent::SetHeaderState(const Lines& lines, int line, ZolDrwHandleType state)
{
  // The cast fits because ShowHeader gives headers a ZolDrwHandleRep. Just the state of the rep
  // changes here, so its place and text stay.
  auto* const rep = dynamic_cast<ZolDrwHandleRep*>(lines.headers[line - 1]->GiveUnderlyingRep());
  ZOL_ENSURE_PTR(rep);
  switch (state) {
    case ZolDrwHandleHeaderPreselected: rep->ModifyRep(ZolQelTableHeaderPreselectNotif()); break;
    case ZolDrwHandleHeaderSelected1: rep->ModifyRep(ZolQelTableHeaderSelected1Notif()); break;
    case ZolDrwHandleHeaderSelected2: rep->ModifyRep(ZolQelTableHeaderSelected2Notif()); break;
    default: rep->ModifyRep(ZolQelTableHeaderUnselectNotif());
  }
}

// Also serves as the highlight under the pointer, where CB_CornerPreactivate asks for the selected
// look whatever is selected. UpdateRepsOnSelection puts the true state back.
void ZolQelTableManipAgent::ShowCorner(bool isSelected)
{
  ShowBox(*_cornerHandle, isSelected ? ZolDrwHandleBlankHeaderSelected : ZolDrwHandleBlankHeader,
          _visuPoints.points[2] - _alongRow * RowHeaderWidth, _alongRow, RowHeaderWidth, ColumnHeaderHeight);
}

void ZolQelTableManipAgent::ShowSelection()
{
  Zol2DCustomRep* outline = nullptr;
  if (GetBlock().IsEmpty()) {
    // An empty rep wipes out the outline of the former selection.
    outline = new Zol2DCustomRep;
  } else if (_mode == Edition || !Service::IsOneCellSelected(GetElement())) {
    // Points 4 to 11 describe the selection and come from the last ReadTable, so the outline is
    // right only after a refresh.
    const auto& points = _visuPoints.points;
    Service::CreateSelectionRep(&outline, points[4], points[5], points[6], points[7], points[8], points[9],
                                points[10], points[11]);
  }
  // There is no outline for a single cell outside Edition, or when CreateSelectionRep gives none.
  // The handle then keeps its present rep.
  if (!outline) return;
  // An outline that cannot be dragged leaves what lies below it to the user.
  outline->SetPickMode(!GetMovedLines(GetBlock()));
  _selectionHandle->SetNewHdlRep(outline);
}

// ---- where the user points

HRESULT ZolQelTableManipAgent::GetIndicationPoint(ZolCommand* handle, ZolNotification* event,
                                                  ZolMathPoint2D& point) const
{
  // An event that carries no 2D indication fails here and leaves the point untouched.
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(handle, event);
  ZOL_CHECK_PTR(indication, return E_UNEXPECTED);
  point = indication->GetSheetPoint();
  return S_OK;
}

// Empty when the event has no position or the position yields no cell. The callers then do
// nothing, so a drag keeps the last cells it reached.
std::optional<ZolQelTableManipAgent::Cell> ZolQelTableManipAgent::LocateCell(ZolCommand* handle,
                                                                             ZolNotification* event) const
{
  ZolMathPoint2D point;
  int cell[2];
  if (FAILED(GetIndicationPoint(handle, event, point)) ||
      FAILED(Service::GetCellInTableFrom2DPosition(_path, point, cell)))
    return std::nullopt;
  return Cell{cell[0], cell[1]};
}

// The index in the vector plus one is the line number: the handle at index 2 of the row borders
// gives row 3. An unknown handle gives a null lines pointer, which callers must check before use.
ZolQelTableManipAgent::Line ZolQelTableManipAgent::FindLine(const ZolCommand* handle) const
{
  for (const Lines* const lines : {&_columns, &_rows})
    for (const std::vector<ZolDrwHandle*>* const handles : {&lines->borders, &lines->headers}) {
      const auto found = std::find(handles->begin(), handles->end(), handle);
      if (found != handles->end()) return {lines, static_cast<int>(found - handles->begin()) + 1};
    }
  return {};
}

// ---- cells

void ZolQelTableManipAgent::CB_TablePreactivate(ZolCommand*, ZolNotification*, void*)
{
  _cursor.Show(CellCursor);
}

void ZolQelTableManipAgent::CB_TableActivate(ZolCommand* handle, ZolNotification* event, void*)
{
  const auto cell = LocateCell(handle, event);
  if (!cell) return;
  // Kept for the whole drag: CB_TableManipulate spans the selection from this cell to the one
  // under the pointer.
  _anchor = *cell;
  SelectCells(cell->row, cell->column, cell->row, cell->column);
}

void ZolQelTableManipAgent::CB_TableManipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  const auto cell = LocateCell(handle, event);
  // The anchor goes first because the first cell gets the focus, which thus stays on the pressed
  // cell whichever way the user drags.
  if (cell) SelectCells(_anchor.row, _anchor.column, cell->row, cell->column);
}

void ZolQelTableManipAgent::CB_TableEndActivate(ZolCommand*, ZolNotification*, void*)
{
  if (ZolNotification* const end = FindOwnNotification(ZolQelTableCellSelectionEndNotif::MetaObject()))
    SendNotification(GetFather(), end);
  // Once a cell is picked its outline goes, though the editor keeps the selection. The handle is
  // tested because RemoveAllHandles sets it to null.
  if (_mode == CellPicking && _selectionHandle) _selectionHandle->SetNewHdlRep(new Zol2DCustomRep);
}

void ZolQelTableManipAgent::CB_TableEdit(ZolCommand*, ZolNotification*, void*)
{
  LaunchCellEdition(_path, nullptr, EditCell);
}

// ---- whole lines

void ZolQelTableManipAgent::CB_HeaderPreactivate(ZolCommand* handle, ZolNotification*, void*)
{
  const Line line = FindLine(handle);
  ZOL_ENSURE_PTR(line.lines);
  if (line.lines->areColumns)
    _cursor.Show(ColumnCursor);
  else
    _cursor.Show(CursorHorizontalArrow);
  // This look is temporary; CB_EndPreactivate puts back the one that follows from the selection.
  SetHeaderState(*line.lines, line.number, ZolDrwHandleHeaderPreselected);
}

void ZolQelTableManipAgent::CB_HeaderActivate(ZolCommand* handle, ZolNotification*, void*)
{
  const Line line = FindLine(handle);
  ZOL_ENSURE_PTR(line.lines);
  // CB_HeaderManipulate reads just the number of the pressed line from the anchor; the other
  // coordinate is a valid filler.
  _anchor = line.lines->areColumns ? Cell{1, line.number} : Cell{line.number, 1};
  SelectLines(*line.lines, line.number, line.number);
}

void ZolQelTableManipAgent::CB_HeaderManipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  const Line line = FindLine(handle);
  ZOL_ENSURE_PTR(line.lines);
  const auto cell = LocateCell(handle, event);
  if (!cell) return;
  // The kind of line comes from the pressed header, the other end from the cell under the pointer.
  // Pressing column 4 and dragging back to column 2 selects 2 to 4, since the numbers are put in
  // order here.
  const auto [first, last] = line.lines->areColumns ? std::minmax(cell->column, _anchor.column)
                                                    : std::minmax(cell->row, _anchor.row);
  SelectLines(*line.lines, first, last);
}

void ZolQelTableManipAgent::CB_CornerPreactivate(ZolCommand*, ZolNotification*, void*)
{
  _cursor.Show(CellCursor);
  ShowCorner(true);
  for (const Lines* const lines : {&_columns, &_rows})
    for (int line = 1; line <= lines->GetCount(); ++line)
      SetHeaderState(*lines, line, ZolDrwHandleHeaderPreselected);
}

void ZolQelTableManipAgent::CB_CornerActivate(ZolCommand*, ZolNotification*, void*)
{
  const ZolIDftTableEditor_var editor = GetTableEditor();
  ZOL_ENSURE_HANDLER(editor);
  editor->SelectAll();
}

void ZolQelTableManipAgent::ResetCursor(ZolCommand*, ZolNotification*, void*) { _cursor.Reset(); }

void ZolQelTableManipAgent::CB_EndPreactivate(ZolCommand*, ZolNotification*, void*)
{
  _cursor.Reset();
  // While refreshing is suspended the edges and handles may lag behind the table, so the headers
  // are left as they are.
  if (!_isRefreshSuspended) UpdateRepsOnSelection();
}

// ---- the menu

void ZolQelTableManipAgent::CB_TableContext(ZolCommand* handle, ZolNotification* event, void*)
{
  const auto cell = LocateCell(handle, event);
  if (!cell) return;
  const Block block = GetBlock();
  // A menu opened inside the selection works on all of it. With rows 1 to 2 of columns 1 to 3
  // selected, a click on (2,3) keeps them, while one on (3,1) selects that cell instead.
  if (!block.Holds(_rows, cell->row) || !block.Holds(_columns, cell->column))
    SelectCells(cell->row, cell->column, cell->row, cell->column);
  OpenMenu(ZolTableCells, *cell);
}

void ZolQelTableManipAgent::CB_HeaderContext(ZolCommand* handle, ZolNotification*, void*)
{
  const auto [lines, number] = FindLine(handle);
  ZOL_ENSURE_PTR(lines);
  const Block block = GetBlock();
  // Holding the line is not enough: with one cell of column 2 selected, the menu on the header of
  // column 2 first selects the whole column.
  if (!block.Holds(*lines, number) || !IsOfWhole(block, *lines)) SelectLines(*lines, number, number);
  OpenMenu(lines->areColumns ? ZolTableColumnHeader : ZolTableRowHeader,
           lines->areColumns ? Cell{1, number} : Cell{number, 1});
}

void ZolQelTableManipAgent::CB_CornerContext(ZolCommand* handle, ZolNotification* event, void*)
{
  CB_CornerActivate(handle, event, nullptr);
  // Rows and columns count from 1, so zeros stand for no cell.
  OpenMenu(ZolTableCorner, {0, 0});
}

void ZolQelTableManipAgent::OpenMenu(unsigned int part, const Cell& cell)
{
  ZolViewer* const viewer = ZolQesToolbox::GetViewerFromCurrentWindow();
  ZOL_ENSURE_PTR(viewer);
  const int place[] = {cell.row, cell.column};
  _menu = new ZolQelTableContextualMenu(this, _path, GetElement(), viewer->GetContextualMenu(), part, place);
}

void ZolQelTableManipAgent::CB_EndContext(ZolCommand* handle, ZolNotification* event, void*)
{
  // The menu is held by the agent from OpenMenu until here.
  _menu = nullptr;
  CB_EndPreactivate(handle, event, nullptr);
}

// ---- what happens to the table

HRESULT ZolQelTableManipAgent::OnTableSelectionChanged()
{
  UpdateToolbar();
  // RefreshIfNeeded makes the same test, but returns success; without this line the panel would be
  // updated even while refreshing is suspended. The toolbar follows the selection in either case.
  if (_isRefreshSuspended || _isHidden) return S_OK;
  // The selection may be told of before the change of the table that it comes from.
  if (FAILED(RefreshIfNeeded(0))) return E_UNEXPECTED;
  return ShowFocusCellInPanel();
}

void ZolQelTableManipAgent::OnTableModelEvent(const char*, void*, ZolNotification* event, void*, int)
{
  // A text that enters or leaves its edit mode is passed over even when the event is a ZolModify
  // as well.
  const bool isOfEditor = ZolSysDynamicCast<ZolDrwTextResetEditMode>(event) ||
                          ZolSysDynamicCast<ZolDrwTextSwitchToEditMode>(event);
  // The deletion of a text comes in the middle of a change, that of the table at its end.
  const bool isWhole = ZolSysDynamicCast<ZolModify>(event) || GetElement()->IsNull();
  if (!isWhole || isOfEditor) return;
  UpdateToolbar();
  // For a deleted table the refresh succeeds after removing the handles, so the second test is
  // what stops the steps below.
  if (FAILED(RefreshIfNeeded(0)) || GetElement()->IsNull()) return;
  // A picture under edition lies where its table puts it now.
  if (auto* const edition = ZolSysDynamicCast<ZolQelTableCellEditionCmd>(_subCommand))
    edition->UpdatePictureHandles();
  else if (auto* const picture = ZolSysDynamicCast<ZolQelPictureManipCmd>(_subCommand))
    picture->UpdateHandles();
}

// ---- commands and panels

HRESULT ZolQelTableManipAgent::LaunchCellEdition(ZolPathElement* path, const ZolUnicodeString* string,
                                                 eTextCmdExecutionContext context)
{
  // The former command must end before _subCommand is overwritten, or nothing here would hold it
  // any more to end it.
  EndSubCommand();
  auto* const edition = string ? new ZolQelTableCellEditionCmd(path, string, context)
                               : new ZolQelTableCellEditionCmd(path, context);
  edition->SetFather(this);
  _subCommand = edition;
  AddAnalyseNotificationCB(edition, ZolQelTextEditorCloseNotif::ClassName(), &Self::OnTextEditorClose);
  // Has to follow the assignment above, since IsCellEdited looks at _subCommand. The panel comes
  // back through OnTextEditorClose.
  if (IsCellEdited()) SetPanelVisible(0);
  return S_OK;
}

void ZolQelTableManipAgent::OnTextEditorClose(ZolCommand*, ZolNotification*, void*)
{
  RestoreLinkTemplatePanel();
}

// A cell edition command can be there without editing, so its type alone does not decide.
bool ZolQelTableManipAgent::IsCellEdited() const
{
  const auto* const edition = ZolSysDynamicCast<ZolQelTableCellEditionCmd>(_subCommand);
  return edition && edition->IsEditing();
}

void ZolQelTableManipAgent::RestoreLinkTemplatePanel() { ShowFocusCellInPanel(); }

HRESULT ZolQelTableManipAgent::EndSubCommand()
{
  // The member is emptied before the command is told to go, so code that runs meanwhile finds no
  // sub-command. Destruction is delayed because the request may come from a callback of that very
  // command. Without a command nothing happens.
  if (ZolCommand* const command = std::exchange(_subCommand, nullptr)) command->RequestDelayedDestruction();
  return S_OK;
}

HRESULT ZolQelTableManipAgent::SetSubCommand(ZolBaseUnknown* command)
{
  ZOL_CHECK_PTR(command, return E_UNEXPECTED);
  // Registers a command made elsewhere, so that EndSubCommand and IsAttrLinkCommandRunning take it
  // into account.
  _subCommand = dynamic_cast<ZolCommand*>(command);
  return S_OK;
}

unsigned char ZolQelTableManipAgent::IsAttrLinkCommandRunning() const
{
  const ZolCommand* const command = _subCommand;
  return command && command->GetName() == "ZolQelTextAttrLinkCmd";
}

HRESULT ZolQelTableManipAgent::StartAttrLinkCommand()
{
  // E_FAIL tells a command that runs already from E_UNEXPECTED, a path that offers no context.
  if (IsAttrLinkCommandRunning()) return E_FAIL;
  const ZolIQelContextSpecific_var context =
      _path ? _path->FindElement(ZolIQelContextSpecific::ClassId()) : nullptr;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  // Ended after the context is found, so a failure above leaves the running command alone.
  EndSubCommand();
  _subCommand = context->CreateAttrLinkCommand(GetElement());
  return S_OK;
}

/** Null without a selected cell, and for one that shows something else than a text. */
ZolIDrwTextTemplate_var ZolQelTableManipAgent::GetFocusCellTemplate() const
{
  const ZolIDrwTable_var table = GetElement();
  const ZolIDftTableEditor_var editor = GetTableEditor();
  ZOL_CHECK_HANDLER(table && editor, return nullptr);
  int row = 0, column = 0;
  editor->GetFocusCell(row, column);
  void* text = nullptr;
  // Row 0 means that no cell has the focus. A cell with another kind of content leaves the pointer
  // null.
  if (row && !table->IsNull()) table->GetCellObject(row, column, ZolIDrwTextTemplate::ClassId(), &text);
  return ZolTake(static_cast<ZolIDrwTextTemplate*>(text));
}

HRESULT ZolQelTableManipAgent::OpenLinkTemplatePanel()
{
  // One panel at a time: a second call fails and keeps the open one.
  ZOL_CHECK_TRUE(!_linkTemplatePanel, return E_UNEXPECTED);
  _linkTemplatePanel = ZolQelTextTemplateToolbox::CreateLinkTemplatePanel(GetFocusCellTemplate(), 1);
  ZOL_CHECK_PTR(_linkTemplatePanel, return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelTableManipAgent::ShowFocusCellInPanel()
{
  // No panel is the usual state until OpenLinkTemplatePanel, hence no error.
  if (!_linkTemplatePanel) return S_OK;
  auto* const panel = dynamic_cast<ZolQelAnnLinkTemplate*>(_linkTemplatePanel->GetApplicativeWidget());
  ZOL_CHECK_PTR(panel, return E_UNEXPECTED);
  const ZolIDrwTextTemplate_var text = GetFocusCellTemplate();
  // The command that edits a cell has a panel of its own.
  SetPanelVisible(text && !_isHidden && !IsCellEdited());
  // Without a text the panel is merely hidden and keeps its last template.
  return text ? panel->SetTextTemplate(text) : S_OK;
}

void ZolQelTableManipAgent::SetPanelVisible(int visible)
{
  if (_linkTemplatePanel) _linkTemplatePanel->SetVisibleFlag(visible);
}
