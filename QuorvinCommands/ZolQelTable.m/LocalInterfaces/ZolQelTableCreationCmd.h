#pragma once
#include "ZolIDrwTable.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"
#include "ZolTableAcquisition.h"

class Zol2DPointIndication;
class ZolQelTableBarViewController;
class ZolQelTableCreationVID;
class ZolQelTableLightModel;
class ZolQelTableOrientationAgent;
class ZolQelTableOrientationManipAgent;
class ZolQelTablePositionAgent;
class ZolQelTablePrevisualizationAgent;

/**
 * Creates a table. The user says where it stands, to which side it grows and how many rows and columns it has. Until then
 * there is only its light model, which is shown above the drawing.
 */
class ZolQelTableCreationCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelTableCreationCmd);
  ZOL_CATALOG(ZolQelTableCreationCmd, ZolStateCommand);

public:
  /** With an argument the table may go into the container of what the user picks, and at a free point it lies as its view
   * does. */
  explicit ZolQelTableCreationCmd(void* argument, ZolCommandMode mode = ZolExclusiveCommand);
  ~ZolQelTableCreationCmd() override;
  void BuildGraph() override;
  void InitializeAcquisition() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  // Also for a command that runs this one
  void HideWork() override;
  void ShowWork() override;

  // ---- ZolIQelLightTableModelObserver
  /** The panel shows the table's numbers, also when another font has changed them. */
  HRESULT OnTableDimensionChange();
  HRESULT OnTableAnchorPointChange() { return S_OK; }

private:
  // The graph
  void CreatePanel();
  void AddSizingTransitions(ZolDialogState* sizing);
  unsigned char Condition_SkipOrientation(void*);
  unsigned char Condition_BothValuesTyped(void*);

  // From the indicated point to the first preview
  unsigned char Action_InitOrientation(void*);
  unsigned char Action_CreateLightModelAfterOrientation(void*);
  unsigned char Action_CreateLightModelFromPreOrientation(void*);
  void ReadReference();
  /** Reads the sizes of the style, which hold until the end. */
  static void MeasureCells();
  /** How the cells of the style go into the length of the reference: a Fit of the toolbox. */
  int GetConstraintFit() const;
  int GetNbOfCellsForLength() const;
  HRESULT ComputeCellSizesForConstraint(ZolRawColldouble& heights, ZolRawColldouble& widths) const;
  /** That in which the user works. */
  bool IsInView(const ZolPathElement& path) const { return path.FindElement(_viewPath.GetLeafElement()); }
  /** The view or other container that gets the table; the point is brought there. */
  void ComputeCreationPath(ZolMathPoint2D& point);
  ZolMathPoint2D GetReferencePoint(int mode) const
  {
    return mode == ZolTableOnIndication ? _reference.position : _reference.extremity;
  }
  /** That of the light model. Lines and tables are picked along the axes of the sheet, and what hangs on them lies so. */
  int GetOrientationReference() const { return _hasArgument && _reference.constraint == ZolTableFree; }
  bool CreateLightModel(int rows, int columns, ZolDrwAnchorPoint anchor);
  /** The table stays as long as the reference, with as many lines as go into it. */
  void BindToReference();

  // The preview with all that belongs to it
  void ShowPreview();
  void HidePreview();
  void HighlightReference(bool on);
  /** After each change of the table's size. */
  void UpdateSize();
  void UpdateOrientationManipulatorType();

  // Sizing
  /** The count that the panel shows but the table does not have: ZolTableFree when the user types none. */
  TableConstraintType GetCountInWork() const;
  /** As if he had confirmed it. */
  void TakeCountInWork();
  /** From the panel. */
  HRESULT TakeTypedCount(TableConstraintType typed);
  unsigned char Action_ApplyTypedRowsAndColumns(void*);
  unsigned char Action_ApplyDraggedSize(void*);
  unsigned char Action_ChangeCreationMode(void*);
  /** Whether the table takes as many lines as go into the length; they are set then. */
  bool FillReference();
  void ApplyCreationModeToLightModel(int mode);
  void UpdateAnchorPointFromPreOrientation();

  // The table
  unsigned char Action_CreateTable(void*);
  void ManageAssociativity(const ZolIDrwTable_var& table);
  void PutOnHotPoint(const ZolIDrwTable_var& table);

  const bool _hasArgument;

  ZolPathElement _viewPath;  // in which the user works
  ZolTableAcquisition _reference;
  ZolVar<ZolPathElement> _referencePath;  // null for a free point
  ZolPathElement _creationPath;
  // They follow the mouse, and no undo: it leads back to the place, where the next table begins.
  ZolMathPoint2D _referencePoint;  // in the leaf of the path
  ZolIDrwTable_var _table;         // the light model

  ZolDialogState* _sizingState = nullptr;
  ZolOwned<ZolQelTablePositionAgent> _positionAgent;
  ZolOwned<ZolQelTableOrientationAgent> _orientationAgent;
  ZolOwned<ZolQelTablePrevisualizationAgent> _previsualizationAgent;
  ZolOwned<Zol2DPointIndication> _pointIndication;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent, _rowValueAgent, _columnValueAgent, _rowEnterAgent,
      _columnEnterAgent, _creationModeAgent;
  ZolOwned<ZolQelTableCreationVID> _panel;
  ZolOwned<ZolQelTableBarViewController> _barController;
  ZolOwned<ZolQelTableOrientationManipAgent> _manipulatorAgent;
};
