// Columns and rows are resized by their borders, and moved by the outline of the selected ones.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTableModel.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIQelPolyline2D.h"
#include "ZolISO.h"
#include "ZolPathElement.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableManipAgent.h"
#include "ZolQozTolerances.h"

constexpr char UndoCatalog[] = "ZolQelTableUndoRedoMessage";
// Limits for a size set by dragging. The smallest one is for rows; GetSmallestSize works out that
// of columns from the cell margins.
constexpr double LargestSize = 10000, SmallestHeight = 3;
/** Cursors of the dialog toolkit. */
constexpr unsigned MoveCursor = 6, CellCursor = 31;

static double GetTolerance() { return ZolQozTolerances().GetTolerance(ZolQozTolerances::Length); }

// ---- the line that shows where a border will be

HRESULT ZolQelTableManipAgent::CreatePreviewLine()
{
  // One preview line at a time; a second call fails and leaves the first in place.
  ZOL_CHECK_TRUE(!_previewLine, return E_UNEXPECTED);
  ZolIQelPolyline2D* line = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelGeometryToolbox::CreateQelPolyline2D(&line, GetTolerance())),
                 return E_UNEXPECTED);
  _previewLine = ZolTake(line);
  // The line gets points before it is shown, but no visible place until a drag gives one.
  ShowPreviewLine(_columns, std::nullopt);
  if (const ZolIQelGraphicObject2D_var look = _previewLine)
    look->SetGraphicAttributeSet(ZolGraphicAttributeSet(0xFD184F00, 255));
  return GetEditor()->GetISO()->Show(_previewLine);
}

// The preview line lives from the press or the start of a move to its end, and so doubles as the
// sign of a drag.
bool ZolQelTableManipAgent::IsLineDragged() const { return _previewLine != nullptr; }

// Several ends of a drag lead here one after the other, so a call without a line does nothing.
void ZolQelTableManipAgent::RemovePreviewLine()
{
  if (_previewLine) GetEditor()->GetISO()->Hide(_previewLine);
  _previewLine = nullptr;
}

void ZolQelTableManipAgent::ShowPreviewLine(const Lines& lines, std::optional<double> place)
{
  ZOL_ENSURE_HANDLER(_previewLine);
  ZolListValZolMathPoint2D ends{{0, 0.1}, {0, 0}};  // nothing to be seen
  if (place) {
    const Lines& across = GetOther(lines);
    // The line crosses the full table at the given place. For columns with place 50 and rows that
    // end at 14, it starts 50 along the row and runs 14 along the column.
    const ZolMathPoint2D start = _visuPoints.points[2] + GetDirection(lines) * *place;
    ends = {start, start + GetDirection(across) * across.edges.back()};
  }
  _previewLine->SetPoints(ends);
  ZolDfsVisuEventsToolbox::DispatchModify(_previewLine);
}

/** Along the lines' direction, from the first edge on. */
double ZolQelTableManipAgent::GetPlace(const Lines& lines, const ZolMathPoint2D& point) const
{
  // The scalar product keeps the part along the lines' direction, so movement across it has no
  // effect. A point before the first edge gives a negative place.
  return (point - _visuPoints.points[2]) * GetDirection(lines);
}

HRESULT ZolQelTableManipAgent::GetSnappedIndicationPoint(ZolCommand* handle, ZolNotification* event,
                                                         ZolMathPoint2D& point) const
{
  if (FAILED(GetIndicationPoint(handle, event, point))) return E_UNEXPECTED;
  auto setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(_path, setting);
  const bool isShiftPressed = ZolQelModifierToolbox::ShiftPressed(handle, event) == S_OK;
  return ZolQelSnapToolbox::SnapOnGridIfNeeded(point, setting, isShiftPressed, _path);
}

// ---- sizes

void ZolQelTableManipAgent::CB_ResizePreactivate(ZolCommand* handle, ZolNotification*, void*)
{
  const Line line = FindLine(handle);
  ZOL_ENSURE_PTR(line.lines);
  _cursor.Show(line.lines->areColumns ? CursorHorizontalResize2 : CursorVerticalResize2);
}

void ZolQelTableManipAgent::CB_ResizeActivate(ZolCommand* handle, ZolNotification* event, void*)
{
  const Line line = FindLine(handle);
  ZOL_ENSURE_PTR(line.lines);
  // The point is kept without snapping, because CB_ResizeEndManipulate compares it with the
  // equally unsnapped point of release.
  if (FAILED(GetIndicationPoint(handle, event, _pressPoint)) || FAILED(CreatePreviewLine())) return;
  _newEnd = line.lines->GetEnd(line.number);
  ShowPreviewLine(*line.lines, _newEnd);
}

/** The next line gives or takes the difference. */
static bool IsPairResized(ZolCommand* handle, ZolNotification* event, int line, int count)
{
  // The last line has no next one to share with, so the Control key changes nothing there.
  return line < count && ZolQelModifierToolbox::ControlPressed(handle, event) == S_OK;
}

double ZolQelTableManipAgent::GetSmallestSize(const Lines& lines) const
{
  if (!lines.areColumns) return SmallestHeight;
  const ZolIDrwTable_var table = GetElement();
  float horizontal = 0, vertical = 0;
  if (table) table->GetMargins(&horizontal, &vertical);
  // A column keeps room for both margins and a little more: margins of 1.5 give 3 plus the
  // tolerance.
  return 2 * horizontal + GetTolerance();
}

void ZolQelTableManipAgent::CB_ResizeManipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  const auto [lines, number] = FindLine(handle);
  ZOL_ENSURE_PTR(lines);
  ZolMathPoint2D point;
  if (FAILED(GetSnappedIndicationPoint(handle, event, point))) return;
  const double smallest = GetSmallestSize(*lines), start = lines->GetStart(number);
  // The limits apply to the size, not to the place. For a column that starts at 20 with a smallest
  // size of 4, a pointer at 22 gives the end 24, and one at 45 gives 45.
  _newEnd = start + std::clamp(GetPlace(*lines, point) - start, smallest, LargestSize);
  if (IsPairResized(handle, event, number, lines->GetCount()))
    _newEnd = std::min(_newEnd, lines->GetEnd(number + 1) - smallest);
  ShowPreviewLine(*lines, _newEnd);
}

HRESULT ZolQelTableManipAgent::SetSize(const Lines& lines, int line, double size)
{
  const ZolIDrwTable_var table = GetElement();
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  const HRESULT result =
      lines.areColumns ? table->SetColumnWidth(size, line) : table->SetRowHeight(size, line);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  return S_OK;
}

/** One line gets a size, the other what is left of their sum: the table gives no line less than its texts need. */
HRESULT ZolQelTableManipAgent::ShareSize(const Lines& lines, int line, double size, int other)
{
  const ZolIDrwTableModel_var model = GetElement();
  ZOL_CHECK_HANDLER(model, return E_UNEXPECTED);
  // Taken before the first SetSize, since the change may bring a refresh that rewrites the edges.
  const double sum = lines.GetSize(line) + lines.GetSize(other);
  if (FAILED(SetSize(lines, line, size))) return E_UNEXPECTED;
  // Reads back what the table really gave. For lines of 20 and 30, asking 5 for the first and
  // getting 8 leaves 42 for the other, and the sum stays 50.
  lines.areColumns ? model->GetColumnWidth(line, size) : model->GetRowHeight(line, size);
  return SetSize(lines, other, sum - size);
}

void ZolQelTableManipAgent::CB_ResizeEndManipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  // Comes before the early returns, so the line goes whatever becomes of the resize.
  RemovePreviewLine();
  const auto [found, number] = FindLine(handle);
  ZOL_ENSURE_PTR(found);
  const Lines& lines = *found;
  ZolMathPoint2D point;
  if (FAILED(GetIndicationPoint(handle, event, point))) return;
  // A press that hardly moved along the lines' direction is no resize. _newEnd cannot tell this,
  // as snapping or the limits may have shifted it.
  if (std::abs(GetPlace(lines, point) - GetPlace(lines, _pressPoint)) <= GetTolerance()) return;

  const double size = _newEnd - lines.GetStart(number);
  const Block block = GetBlock();
  HRESULT result = S_OK;
  if (IsPairResized(handle, event, number, lines.GetCount())) {
    const int next = number + 1;
    // The line that shrinks is set first, because its texts may hold it back, and the growing one
    // takes the rest. With ends at 20 and 50 and a new end of 35, the second line is asked for 15
    // and the first gets 35; if the second stops at 18, the first gets 32.
    result = size > lines.GetSize(number) ? ShareSize(lines, next, lines.GetEnd(next) - _newEnd, number)
                                          : ShareSize(lines, number, size, next);
  } else if (block.Holds(lines, number) && IsOfWhole(block, lines)) {
    // Selected whole lines all get the same size, not the same difference. The first failure ends
    // the loop.
    for (int line = block.GetFirst(lines); SUCCEEDED(result) && line <= block.GetLast(lines); ++line)
      result = SetSize(lines, line, size);
  } else {
    result = SetSize(lines, number, size);
  }
  if (SUCCEEDED(result)) EndChange(lines.areColumns ? "ResizeColumn" : "ResizeRow");
}

void ZolQelTableManipAgent::CB_ResizeEndActivate(ZolCommand*, ZolNotification*, void*)
{
  // A press without a drag has already made the preview line, which is removed here.
  RemovePreviewLine();
}

void ZolQelTableManipAgent::CB_ResizeEdit(ZolCommand* handle, ZolNotification*, void*)
{
  const auto [found, number] = FindLine(handle);
  const ZolIDftTableEditor_var editor = GetTableEditor();
  ZOL_ENSURE_PTR(found && editor);
  const Lines& lines = *found;
  const Block block = GetBlock();
  // The editor adjusts the selected lines, so a line outside the selection has to be selected for
  // the moment and the former block put back afterwards.
  const auto adjust = [&] { return lines.areColumns ? editor->AdjustColumns() : editor->AdjustRows(); };
  if (block.Holds(lines, number) && IsOfWhole(block, lines)) {
    adjust();
  } else {
    SelectLines(lines, number, number);
    adjust();
    if (block.IsEmpty())
      editor->ClearSelection();
    else
      ZolQelTableEditionService::SelectBlock(editor, block.firstRow, block.firstColumn, block.lastRow,
                                             block.lastColumn);
  }
  EndChange(lines.areColumns ? "ResizeColumn" : "ResizeRow");
}

void ZolQelTableManipAgent::EndChange(const char* undoTitle)
{
  _cursor.Reset();
  ZolDfsVisuEventsToolbox::DispatchModify(GetElement());
  // The undo step comes last, when the table has its final state; resizing several lines in one
  // drag thus makes one step.
  ZolQelCreateLocalUndo::Create(UndoCatalog, undoTitle);
}

// ---- moves of whole lines

const ZolQelTableManipAgent::Lines* ZolQelTableManipAgent::GetMovedLines(const Block& block) const
{
  // Exactly one kind must be whole. With the full table selected both are, with a few inner cells
  // neither is, and in both cases there is nothing to move.
  const bool areColumns = IsOfWhole(block, _columns), areRows = IsOfWhole(block, _rows);
  return areColumns == areRows ? nullptr : areColumns ? &_columns : &_rows;
}

void ZolQelTableManipAgent::CB_SelectionHeaderPreactivate(ZolCommand*, ZolNotification*, void*)
{
  _cursor.Show(GetMovedLines(GetBlock()) ? MoveCursor : CellCursor);
}

void ZolQelTableManipAgent::CB_SelectionHeaderBeginManipulate(ZolCommand*, ZolNotification*, void*)
{
  // Forgets the border of an earlier move, or a release without a valid place would use it again.
  _dropBorder.reset();
  CreatePreviewLine();
}

void ZolQelTableManipAgent::CB_SelectionHeaderManipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  ZolMathPoint2D point;
  int borders[2];
  if (FAILED(GetIndicationPoint(handle, event, point)) ||
      FAILED(ZolQelTableEditionService::GetBorderInTableFrom2DPosition(_path, point, borders)))
    return;
  const Block block = GetBlock();
  const Lines* const lines = GetMovedLines(block);
  _dropBorder.reset();
  if (lines) {
    // Between the moved lines and beside them they would stay where they are.
    const int border = borders[lines->areColumns];
    // Border n lies after line n, and 0 before the first. With columns 2 to 3 of 5 selected,
    // borders 1, 2 and 3 are refused, while 0, 4 and 5 are places to drop.
    if (border < block.GetFirst(*lines) - 1 || border > block.GetLast(*lines)) _dropBorder = border;
  }
  ShowPreviewLine(lines ? *lines : _columns,
                  _dropBorder ? std::optional(lines->edges[*_dropBorder]) : std::nullopt);
}

void ZolQelTableManipAgent::CB_SelectionHeaderEndManipulate(ZolCommand*, ZolNotification*, void*)
{
  RemovePreviewLine();
  // No valid border at the end means no move and no undo step.
  if (!_dropBorder) return;
  const ZolIDftTableEditor_var editor = GetTableEditor();
  const Block block = GetBlock();
  const Lines* const lines = GetMovedLines(block);
  ZOL_ENSURE_PTR(editor && lines);
  const int first = block.GetFirst(*lines), last = block.GetLast(*lines);
  // The target is the number the first moved line will have. For columns 2 to 3 of 5, border 0
  // gives 1. Border 5 gives 5 + 2 - 3 = 4, so they become 4 and 5, because the columns behind them
  // close up.
  const int target = *_dropBorder < first ? *_dropBorder + 1 : *_dropBorder + first - last;
  const HRESULT result = lines->areColumns ? editor->MoveTo(1, target) : editor->MoveTo(target, 1);
  ZOL_ENSURE_TRUE(SUCCEEDED(result));
  EndChange("MoveCell");
}
