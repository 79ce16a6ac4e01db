#pragma once
#include "ZolIDrwTable.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelTableModes.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
class ZolQelTableSizeDisplayCmd;

/**
 * Sizes the table under creation with the cursor. Whenever the cursor is so far from the corner opposite to the anchor that
 * there is room for more rows or columns, or too much for those that there are, the agent is valued and says how many to add
 * or remove. It shows the size beside the cursor.
 */
class ZolQelTablePrevisualizationAgent : public ZolStateCommand {
  ZOL_CLASS(ZolQelTablePrevisualizationAgent);

public:
  explicit ZolQelTablePrevisualizationAgent(const ZolString& name);
  ~ZolQelTablePrevisualizationAgent() override;
  void BuildGraph() override;
  void InitializeAcquisition() override;

  HRESULT SetCreatedTable(const ZolIDrwTable_var& table);
  /** The count that is fixed. With the other one fixed already, both are; ZolTableFree frees them. */
  HRESULT SetConstraintMode(TableConstraintType mode);
  /** Negative: to remove. */
  HRESULT GetNbOfRowOrColumnToAddOrRemove(int& rows, int& columns) const;
  /** The outlines of the next column and the next row, on the sheet, two points a line. S_FALSE when both counts are
   * fixed. */
  HRESULT GetDataForTableVisualization(ZolListValZolMathPoint2D& columnLines,
                                       ZolListValZolMathPoint2D& rowLines);
  /** Until the cursor moves again. */
  void HideSize();

  // ---- ZolIQelLightTableModelObserver
  HRESULT OnTableAnchorPointChange();
  HRESULT OnTableDimensionChange();

private:
  /** How far the cursor lies from the moving corner, positive outside the table, on the sheet. A cell that has begun counts
   * whole. */
  struct Growth {
    double across = 0, along = 0;
    double columnWidth = 0, rowHeight = 0;
  };

  unsigned char Condition_ValidMove(void*);
  unsigned char Action_UpdateData(void*);
  HRESULT GetTableExtensionData(Growth& growth);
  ZolMathPoint2D GetCursorOnSheet() const;
  HRESULT ReadOrientation();

  ZolIDrwTable_var _table;
  ZolOwned<Zol2DPointIndication> _indication;
  ZolOwned<ZolQelTableSizeDisplayCmd> _sizeLabel;
  int _rows = 0, _columns = 0;  // to add
  TableConstraintType _constraint = ZolTableFree;
  TableOrientationMode _orientation = ZolTableUpLeft;
  ZolPathElement _viewPath;
};
