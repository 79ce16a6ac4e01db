#pragma once
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelTableModes.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
class ZolQelTableSizeDisplayCmd;
ZOL_FORWARD(ZolIDrwTable);

/**
 * Sizes the table under creation with the cursor: each time it has moved far enough from the corner that is free to move,
 * the agent is valued and says how many rows and columns more or less there are. It shows the size beside the cursor.
 */
class ZolQelTablePrevisualizationAgent : public ZolStateCommand {
  ZOL_CLASS(ZolQelTablePrevisualizationAgent);

public:
  explicit ZolQelTablePrevisualizationAgent(const ZolString& name);
  ~ZolQelTablePrevisualizationAgent() override;
  void BuildGraph() override;
  void InitializeAcquisition() override;

  HRESULT SetCreatedTable(const ZolIDrwTable_var& table);
  /** What is fixed; another count than the one before fixes both. */
  HRESULT SetConstraintMode(TableConstraintType mode);
  /** Negative: to remove. */
  HRESULT GetNbOfRowOrColumnToAddOrRemove(int& rows, int& columns) const;
  /** The outlines of the next column and the next row, on the sheet: two points a line. S_FALSE when both counts are fixed. */
  HRESULT GetDataForTableVisualization(ZolListValZolMathPoint2D& columnLines,
                                       ZolListValZolMathPoint2D& rowLines);

  // ---- ZolIQelLightTableModelObserver
  HRESULT OnTableAnchorPointChange();
  HRESULT OnTableDimensionChange();
};
