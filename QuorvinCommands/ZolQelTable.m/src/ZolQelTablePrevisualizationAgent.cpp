/*
 * Follows the cursor while a table is being created and tells how many rows and columns to add or
 * remove. On a move, Condition_ValidMove places the size label and measures the cursor against the
 * corner opposite the anchor; if it is far enough, Action_UpdateData turns the distance into
 * counts, which stay readable until InitializeAcquisition clears them. SetCreatedTable must come
 * first, since the measure and the drawn lines depend on the table and its orientation.
 */
#include "ZolQelTablePrevisualizationAgent.h"

#include "Zol2DPointIndication.h"
#include "ZolAnnotationCorners.h"
#include "ZolIDrwTableModel.h"
#include "ZolIQelLightTableModelObserver.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableLightModel.h"
#include "ZolQelTableSizeDisplayCmd.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolQelTablePrevisualizationAgent, Implementation, ZolStateCommand, "ZolNull");
ZOL_TIE(ZolIQelLightTableModelObserver, ZolQelTablePrevisualizationAgent);

ZolQelTablePrevisualizationAgent::ZolQelTablePrevisualizationAgent(const ZolString& name)
    : ZolStateCommand(name, NoUndoStep, ZolOwnedCommand)
{
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), _viewPath)));
  _sizeLabel = new ZolQelTableSizeDisplayCmd(this);
}

ZolQelTablePrevisualizationAgent::~ZolQelTablePrevisualizationAgent() { HideSize(); }

void ZolQelTablePrevisualizationAgent::HideSize()
{
  if (_sizeLabel) _sizeLabel->Hide();
}

void ZolQelTablePrevisualizationAgent::BuildGraph()
{
  typedef ZolQelTablePrevisualizationAgent Self;
  _indication = new Zol2DPointIndication(&_viewPath);
  _indication->SetMoveMode();
  _indication->SetBehavior(NoUndoStep);
  ZolDialogState* const state = GetInitialState("InitialState");
  state->AddDialogAgent(_indication);
  AddTransition(state, nullptr,
                AndCondition(IsOutputSetCondition(_indication), Condition(&Self::Condition_ValidMove)),
                Action(&Self::Action_UpdateData));
}

// Clears the counts with the indication, so that counts already applied are not read a second
// time. The test allows a call before BuildGraph.
void ZolQelTablePrevisualizationAgent::InitializeAcquisition()
{
  if (_indication) _indication->InitializeAcquisition();
  _rows = _columns = 0;
  ZolStateCommand::InitializeAcquisition();
}

// ---- the table

HRESULT ZolQelTablePrevisualizationAgent::SetCreatedTable(const ZolIDrwTable_var& table)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  _table = table;
  return ReadOrientation();
}

// The table grows away from its anchor: anchored at the bottom right, it grows up and left. An
// anchor that is not a corner listed here leaves the orientation as it was.
HRESULT ZolQelTablePrevisualizationAgent::ReadOrientation()
{
  ZolDrwAnchorPoint anchor;
  ZOL_CHECK_HANDLER(_table, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(_table->GetAnchorPoint(&anchor)), return E_UNEXPECTED);
  switch (anchor) {
    case ZolDrwAnchorBottomRight: _orientation = ZolTableUpLeft; break;
    case ZolDrwAnchorBottomLeft: _orientation = ZolTableUpRight; break;
    case ZolDrwAnchorTopRight: _orientation = ZolTableDownLeft; break;
    case ZolDrwAnchorTopLeft: _orientation = ZolTableDownRight; break;
    default: ZolCheckFailed("", "To be checked");
  }
  return S_OK;
}

// Constraints add up: columns fixed, then rows fixed, gives ZolTableBothFixed. Only mode 0
// releases them.
HRESULT ZolQelTablePrevisualizationAgent::SetConstraintMode(TableConstraintType mode)
{
  if (mode != _constraint) _constraint = mode && _constraint ? ZolTableBothFixed : mode;
  return S_OK;
}

HRESULT ZolQelTablePrevisualizationAgent::GetNbOfRowOrColumnToAddOrRemove(int& rows, int& columns) const
{
  rows = _rows;
  columns = _columns;
  return S_OK;
}

HRESULT ZolQelTablePrevisualizationAgent::OnTableAnchorPointChange()
{
  // The orientation is read again before OnModify, as the drawing is laid out from it.
  if (FAILED(ReadOrientation())) return E_UNEXPECTED;
  OnModify();
  return S_OK;
}

HRESULT ZolQelTablePrevisualizationAgent::OnTableDimensionChange()
{
  OnModify();
  return S_OK;
}

// ---- the cursor

static bool GrowsRight(TableOrientationMode orientation)
{
  return orientation == ZolTableUpRight || orientation == ZolTableDownRight;
}
static bool GrowsUp(TableOrientationMode orientation)
{
  return orientation == ZolTableUpLeft || orientation == ZolTableUpRight;
}

ZolMathPoint2D ZolQelTablePrevisualizationAgent::GetCursorOnSheet() const
{
  ZolMathPoint2D cursor(_indication->GetX(), _indication->GetY());
  ZolQozCoordConverter(&_viewPath).LeafToTop(cursor);
  return cursor;
}

// Gives the signed distance of the cursor from the corner opposite the anchor, positive away from
// the table and negative back towards the anchor, with the sizes of row 1 and column 1 as units
// for counting.
HRESULT ZolQelTablePrevisualizationAgent::GetTableExtensionData(Growth& growth)
{
  ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(_table);
  const ZolIDrwTableModel_var sizes = _table;
  ZOL_CHECK_PTR(model && sizes, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(sizes->GetRowHeight(1, growth.rowHeight)) &&
                     SUCCEEDED(sizes->GetColumnWidth(1, growth.columnWidth)),
                 return E_UNEXPECTED);
  ZolPathElement path;
  model->GetCreationFactoryPath(path);
  const ZolQozCoordConverter converter(&path);
  ZolMathPoint2D cursor = GetCursorOnSheet();
  converter.TopToLeaf(cursor);

  const ZolAnnotationCorners corners(_table);
  // Used as 0 or 1 to address corners: growing up and right, the anchor is At(0, 0) and the
  // opposite corner At(1, 1).
  const double right = GrowsRight(_orientation), up = GrowsUp(_orientation);
  const ZolMathPoint2D anchor = corners.At(1 - right, 1 - up);
  ZolMathPoint2D corner = corners.At(right, up);
  // Both points turn about the anchor, so that x and y of their difference run across and along
  // the table.
  for (ZolMathPoint2D* const point : {&corner, &cursor})
    ZOL_CHECK_TRUE(SUCCEEDED(ZolQelTableCreationToolbox::RotateByStyleAngle(anchor, *point)),
                   return E_UNEXPECTED);

  // Along the axes of the view, or of the sheet; on the sheet in any case.
  ZolMathVector2D distance = cursor - corner;
  int reference = 0;
  model->GetOrientationReference(reference);
  // Along the view, only the scale is applied: at scale 2, (3, 4) becomes (6, 8). Otherwise the
  // vector itself is converted, rotation included.
  if (reference == 1) {
    ZolMathVector2D unit(1, 0);
    converter.LeafToTop(unit);
    distance *= unit.Norm();
  } else {
    converter.LeafToTop(distance);
  }
  growth.across = right ? distance.GetX() : -distance.GetX();
  growth.along = up ? distance.GetY() : -distance.GetY();
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  // One size is added so that a column counts as soon as the cursor leaves the table. With a width
  // of 20, 5 outside becomes 25, which makes 1 column; 5 inside stays -5 and makes none.
  if (growth.across > tolerance) growth.across += growth.columnWidth;
  if (growth.along > tolerance) growth.along += growth.rowHeight;
  return S_OK;
}

// The label follows the cursor even when the move changes nothing, so it is placed before the
// tests. A fixed direction is left out; in a free one the distance must exceed one size.
unsigned char ZolQelTablePrevisualizationAgent::Condition_ValidMove(void*)
{
  ZOL_CHECK_PTR(_sizeLabel && _indication, return false);
  _sizeLabel->SetPosition(GetCursorOnSheet());
  _sizeLabel->Show();
  Growth growth;
  if (_constraint == ZolTableBothFixed || FAILED(GetTableExtensionData(growth))) return false;
  return (_constraint != ZolTableColumnsFixed && std::abs(growth.across) > growth.columnWidth) ||
         (_constraint != ZolTableRowsFixed && std::abs(growth.along) > growth.rowHeight);
}

unsigned char ZolQelTablePrevisualizationAgent::Action_UpdateData(void*)
{
  Growth growth;
  int rows = 0, columns = 0;
  if (FAILED(GetTableExtensionData(growth))) return false;
  ZOL_CHECK_TRUE(SUCCEEDED(_table->GetNumberOfRows(rows)) && SUCCEEDED(_table->GetNumberOfColumns(columns)),
                 return false);
  // Rounds towards zero and keeps at least one row and column: with 3 rows and a distance worth -5
  // rows, max(-5, -2) gives -2 and leaves 1.
  const auto count = [](double distance, double size, int present) {
    return std::max(static_cast<int>(distance / size), 1 - present);
  };
  _rows = _constraint == ZolTableRowsFixed ? 0 : count(growth.along, growth.rowHeight, rows);
  _columns = _constraint == ZolTableColumnsFixed ? 0 : count(growth.across, growth.columnWidth, columns);
  return true;
}

// ---- what is drawn

HRESULT ZolQelTablePrevisualizationAgent::GetDataForTableVisualization(ZolListValZolMathPoint2D& columnLines,
                                                                       ZolListValZolMathPoint2D& rowLines)
{
  ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(_table);
  ZOL_CHECK_HANDLER(model, return E_UNEXPECTED);
  ZOL_CHECK_PTR(_sizeLabel, return S_OK);
  _sizeLabel->SetSize(model->GetRows().GetNumber(), model->GetColumns().GetNumber());
  // The label has its new size by now, but with both directions fixed there is nothing to draw.
  if (_constraint == ZolTableBothFixed) return S_FALSE;

  ZolRawColldouble heights, widths;
  model->GetHeights(heights);
  model->GetWidths(widths);
  ZOL_CHECK_TRUE(heights.Size() && widths.Size(), return E_UNEXPECTED);
  // Away from the anchor.
  const double right = GrowsRight(_orientation), up = GrowsUp(_orientation);
  if (up) std::reverse(heights.begin(), heights.end());
  if (!right) std::reverse(widths.begin(), widths.end());

  const ZolAnnotationCorners corners(_table);
  ZolPathElement path;
  model->GetCreationFactoryPath(path);
  const ZolQozCoordConverter converter(&path);
  ZolMathPoint2D anchor = corners.At(1 - right, 1 - up), besideAnchor = corners.At(right, 1 - up),
                 overAnchor = corners.At(1 - right, up);
  for (ZolMathPoint2D* const corner : {&anchor, &besideAnchor, &overAnchor}) converter.LeafToTop(*corner);
  const ZolMathDirection2D across = besideAnchor - anchor, along = overAnchor - anchor;

  // After the reversals, the last size belongs to the row or column farthest from the anchor. The
  // collections count from 1.
  const double lastHeight = heights[heights.Size()], lastWidth = widths[widths.Size()];
  const auto draw = [](ZolListValZolMathPoint2D& lines, ZolMathPoint2D start, ZolRawColldouble steps,
                       const ZolMathVector2D& direction, const ZolMathVector2D& line) {
    // Steps is a copy. Its extra step of 0 makes n sizes give n + 1 lines: heights 10 and 20 put
    // lines at 0, 10 and 30, each as a pair of points.
    steps.Append(0);
    for (const double step : steps) {
      lines.Append(start);
      lines.Append(start + line);
      start += direction * step;
    }
  };
  // Starting on the side away from the anchor and one last width long, these lines sketch a
  // further column beyond the table; the next call does the same for a row.
  if (_constraint != ZolTableColumnsFixed)
    draw(columnLines, besideAnchor, heights, along, across * lastWidth);
  if (_constraint != ZolTableRowsFixed) draw(rowLines, overAnchor, widths, across, along * lastHeight);
  return S_OK;
}
