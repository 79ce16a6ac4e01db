#pragma once
#include "IDMLine2D.h"
#include "ZolAnnLabelIndexToolbox.h"
#include "ZolAnnSplitOptions.h"
#include "ZolIDrwTable.h"
#include "ZolIMf3DAxisSystem.h"
#include "ZolIStringList.h"
#include "ZolIView.h"
#include "ZolOwned.h"
#include "ZolReferenceOrigin.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
class ZolDrwDimTableWndExt;
class ZolNUVEventArgs;
class ZolPathElementAgent;
class ZolQelDimTableCreationPanel;
class ZolQozTolerances;
class ZolSO;
class ZolVidFraDialog;
ZOL_FORWARD(ZolIAnnBaseFactory);

/**
 * Base of the commands that tabulate picked elements. The user picks them, sets the table up in a window, where he also places
 * the symbol of a 2D reference axis system, and then takes the table to its place with the mouse.
 * Derived commands say what is picked, bring the window, declarative or classic, and compute what stands in the cells.
 */
class ZolQelDimTableCmdExt : public ZolStateCommand {
  ZOL_CLASS(ZolQelDimTableCmdExt);
  ZOL_CATALOG(ZolDrwCoordDimTableCmd, ZolStateCommand);

public:
  ZolQelDimTableCmdExt();
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override;
  ZolStatusChangeRC Cancel(ZolCommand*, ZolNotification* notification) override;

  // ---- what derived commands say

  virtual ZolPathElementAgent* CreateDimElementAgent() = 0;
  /** A ZolDrwDimTableWndExt, or a ZolVidFraDialog with a ZolQelDimTableCreationPanel. */
  virtual ZolCommand* GetTableFormatWnd(const ZolQozTolerances& tolerances) = 0;
  virtual unsigned char Filter_DimElementAgent(ZolSO* picked) { return 1; }
  /** Tells the view by SetView. */
  virtual unsigned char Action_DimElementSelection(ZolSO* picked) = 0;
  /** More elements, while the window is open. */
  virtual unsigned char Action_UpdateDimElementSelection(ZolSO* picked) { return 1; }
  /** Fills `_columnTitles` and `_cellValues`, and labels the elements. */
  virtual unsigned char Action_CreateReferences(void*) = 0;
  /** The product that the view shows, or null. */
  virtual ZolBaseUnknown_var Get3DReference() = 0;

protected:
  void SetView(const ZolIView_var& view) { _view = view; }
  const ZolIView_var& GetView() const { return _view; }
  /** Null without a declarative window. */
  ZolQelDimTableCreationPanel* GetPanel() const;
  ZolDrwDimTableWndExt* GetClassicWindow() const;

  // ---- numbers of the table (ZolQelDimTableCmdExt_Values.cpp)

  /** From the view to the 2D reference axis system. */
  void Compute2DCoord(double x, double y, double& u, double& v) const;
  /** (0, 0) without the symbol. */
  ZolMathPoint2D Get2DOriginInView() const;
  /** Of the part that the view shows. S_FALSE when the view does not allow links to 3D. */
  HRESULT ComputeAxisSystemList();
  /** From millimetres to the user's unit, rounded as lengths are shown. */
  double SetValuesPrecision(double length) const;
  /** The next cell. */
  void SetValueInTable(double value);
  /** Sorts the elements with their numbers: by the columns whose places are given, from 1, a negative one in descending order.
   * What is equal keeps its order. With a single criterion only the range from `first` to `last` is sorted. */
  static void SortLists(ZolListValZolBaseUnknown_var& items, const ZolRawCollint& criteria,
                        ZolRawCollPV& columns, int first = 0, int last = 0);

  /** Writes the label of an element beside it, and gives it back. */
  void DisplayReferences(int index, double x, double y, ZolUnicodeString& label,
                         const ZolBaseUnknown_var& point, ZolReferenceType type);

  void HideWork() override;
  void ShowWork() override;

  ZolListValZolBaseUnknown_var _picked;           // needed until the table is made
  ZolIStringList_var _columnTitles, _cellValues;  // line after line
  ZolListValZolIMf3DAxisSystem_var _axisSystems;

private:
  void CreateAgents();
  bool CreateWindow();
  bool HasWindow() const;
  void AddTransitions(ZolDialogState* selection, ZolDialogState* positioning);
  /** Points are picked, or the origin is placed. */
  void SetOriginAgents(bool areWaiting);

  unsigned char Filter_Local_DimElementAgent(ZolDialogAgent*, void*);
  unsigned char Filter_InView(ZolDialogAgent* agent, void*);

  // ---- the window and the symbol
  unsigned char Action_Local_DimElementSelection(void*);
  unsigned char Action_Local_UpdateDimElementSelection(void*);
  unsigned char MoveOriginReference(void*);
  unsigned char MoveToPickedPoint();
  unsigned char TakeFirstLine(void*);
  unsigned char ComputeNewOriginReference(void*);
  void DropFirstLine() { _firstLine = nullptr; }
  /** The axis system of the symbol is selected. */
  bool CanPlaceOrigin();
  /** The name is that of a picked point. */
  void MoveOrigin(const ZolMathPoint2D& origin, const ZolUnicodeString& name = "");
  void ConstructOriginReference(double x, double y);
  void SetListOfElements(const ZolListValZolISpecObject_var& elements);
  void ShowWindow();
  void CB_OKBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_CancelBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_AxisSystemModeChanged(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_OriginChanged(ZolCommand*, ZolNotification*, void*);
  unsigned char CancelCB(void*);

  // ---- the table (ZolQelDimTableCmdExt_Table.cpp)

  /** What the user has chosen in either window. */
  struct Format {
    ZolUnicodeString title;
    bool isTransposed = false, isSplit = false;
    ZolAnnSplitOptions split;
    bool dropsSymbol = false;
  };
  Format ReadFormat() const;
  /** Why the table cannot be made: the key of what the user is told, or null. */
  const char* FindObstacle(const Format& format) const;
  unsigned char Action_Local_CreateReferences(void*);
  ZolIDrwTable_var CreateTable(const ZolIAnnBaseFactory_var& factory) const;
  void CreateTableTitle(const ZolIDrwTable_var& table, const ZolUnicodeString& title) const;
  void AdjustTransposedTable(const ZolIDrwTable_var& table) const;
  void MoveTables(const Zol2DPointIndication& indication);
  void Action_Local_CreateTable();
  unsigned char Action_EndPositioning(void*);
  unsigned char Action_RemoveReferenceOrigin(void*);

  ZolIView_var _view;
  ZolListValZolISpecObject_var _referenceElements;  // of the symbol
  ZolListValZolISpecObject_var _builtElements;      // the same, also when the way has led back from there
  IDMLine2D_var _firstLine;                         // of two that cross in its new origin
  ZolListValZolISpecObject_var _labelTexts;
  ZolListValZolBaseUnknown_var _createdTables;

  ZolDialogState *_panelState = nullptr, *_secondLineState = nullptr;
  ZolUnicodeString _panelPrompt;  // what can be done there
  ZolOwned<ZolPathElementAgent> _elementAgent, _pointAgent, _firstLineAgent, _secondLineAgent;
  ZolOwned<Zol2DPointIndication> _originIndication, _positioningIndication, _endIndication;
  ZolOwned<ZolDialogAgent> _validateAgent, _cancelAgent;
  ZolOwned<ZolDialogAgent> _axisSystemAgent;    // another one is selected while the second line is awaited
  ZolOwned<ZolDialogAgent> _originChangeAgent;  // a change in the window is a step of its own
  ZolOwned<ZolDrwDimTableWndExt> _classicWindow;
  ZolOwned<ZolVidFraDialog> _window;
};
