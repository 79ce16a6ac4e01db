#pragma once
#include <optional>

#include "ZolDataTableVisuPoints.h"
#include "ZolDrwHandleType.h"
#include "ZolHandleCursor.h"
#include "ZolIDrwTable.h"
#include "ZolList.h"
#include "ZolManipulatorAgent.h"
#include "ZolOwned.h"
#include "ZolTextCmdContexts.h"

class ZolDrwHandle;
class ZolPathElement;
class ZolQelTableContextualMenu;
class ZolVidFraPanel;
ZOL_FORWARD(ZolIDftTableEditor, ZolIDrwTextTemplate, ZolIQelPolyline2D);

/** The user has selected cells by the mouse. */
ZOL_NOTIFICATION(ZolQelTableCellSelectionEndNotif);

/**
 * The editor that lies over a table: cells are selected on it, whole lines by their headers, sizes change by the borders
 * between the headers, and selected lines are moved by their outline. It starts what edits a cell, one command at a time.
 * All lengths are sheet millimetres, and lines count from 1.
 */
class ZolQelTableManipAgent : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQelTableManipAgent);

public:
  enum Mode : unsigned int {
    CellPicking = 0,  // only selects cells
    Edition = 1
  };

  /** Selects the first cell. */
  ZolQelTableManipAgent(ZolPathElement* path, ZolBaseUnknown* table, unsigned int mode);
  ~ZolQelTableManipAgent() override;

  /** What the father gets at the end of each selection by the mouse, once somebody has asked for it. */
  ZolNotification* GetCellSelectionEndNotification();

  /** While it is suspended the agent does not follow the table. */
  HRESULT SetRefreshSuspended(unsigned char suspended) { return _isRefreshSuspended = suspended != 0, S_OK; }
  /** While it is hidden the agent has no handles, and its panel is not seen. */
  void SetHidden(bool isHidden);
  /** After a change of the table; with force all handles are made anew. */
  HRESULT RefreshIfNeeded(unsigned char force);
  /** A border, or selected lines. */
  bool IsLineDragged() const;

  // What is started from the table

  /** Edits the focus cell, beginning with a string if there is one. */
  HRESULT LaunchCellEdition(ZolPathElement* path, const ZolUnicodeString* string,
                            eTextCmdExecutionContext context);
  /** No text is edited any more. */
  void RestoreLinkTemplatePanel();
  HRESULT OpenLinkTemplatePanel();
  unsigned char IsAttrLinkCommandRunning() const;
  /** E_FAIL while one runs. */
  HRESULT StartAttrLinkCommand();
  HRESULT EndSubCommand();
  HRESULT SetSubCommand(ZolBaseUnknown* command);

  // ---- ZolIDrwSelectionObserver
  HRESULT OnSelectionChange() { return OnTableSelectionChanged(); }

private:
  typedef ZolQelTableManipAgent Self;
  struct Cell {
    int row = 1, column = 1;
  };
  /** The columns from the left, or the rows from the top. */
  struct Lines {
    bool areColumns;
    std::vector<double> edges = {0};          // of the lines, in millimetres of the sheet
    std::vector<ZolDrwHandle*> headers = {};  // the agent's manipulators, one a line
    std::vector<ZolDrwHandle*> borders = {};  // behind each line

    int GetCount() const { return static_cast<int>(edges.size()) - 1; }
    double GetStart(int line) const { return edges[line - 1]; }
    double GetEnd(int line) const { return edges[line]; }
    double GetSize(int line) const { return GetEnd(line) - GetStart(line); }
  };
  /** The selected cells; zeros without any. */
  struct Block {
    int firstRow = 0, firstColumn = 0, lastRow = 0, lastColumn = 0;

    bool IsEmpty() const { return !firstRow; }
    int GetFirst(const Lines& lines) const { return lines.areColumns ? firstColumn : firstRow; }
    int GetLast(const Lines& lines) const { return lines.areColumns ? lastColumn : lastRow; }
    bool Holds(const Lines& lines, int line) const
    {
      return line >= GetFirst(lines) && line <= GetLast(lines);
    }
  };
  /** What a handle stands for. */
  struct Line {
    const Lines* lines = nullptr;
    int number = 0;
  };

  // The table

  ZolIDftTableEditor_var GetTableEditor() const;
  void UpdateToolbar();
  /** What looks different from the last time. */
  enum class Change { None, Selection, Table };
  HRESULT ReadTable(Change& change);
  Block GetBlock() const;
  const Lines& GetOther(const Lines& lines) const { return lines.areColumns ? _rows : _columns; }
  const ZolMathVector2D& GetDirection(const Lines& lines) const
  {
    return lines.areColumns ? _alongRow : _alongColumn;
  }
  /** Whether the selected cells make up whole columns, or whole rows. */
  bool IsOfWhole(const Block& block, const Lines& lines) const;
  HRESULT SelectCells(int row, int column, int row2, int column2);
  HRESULT SelectLines(const Lines& lines, int first, int last);

  // Handles

  bool HasAllHandles() const;
  void CreateAllHandles();
  void CreateHandles(Lines& lines, const ZolString& name);
  ZolDrwHandle* CreateHandle(const ZolString& name, ZolHandleAnswers<Self> answers);
  void RemoveAllHandles();
  void UpdateAllReps();
  void UpdateRepsOnSelection();
  void ShowHeader(const Lines& lines, int line);
  void ShowBorder(const Lines& lines, int line);
  void ShowCorner(bool isSelected);
  void ShowSelection();
  void SetHeaderState(const Lines& lines, int line, ZolDrwHandleType state);

  // Events of the handles

  Line FindLine(const ZolCommand* handle) const;
  HRESULT GetIndicationPoint(ZolCommand* handle, ZolNotification* event, ZolMathPoint2D& point) const;
  std::optional<Cell> LocateCell(ZolCommand* handle, ZolNotification* event) const;

  void CB_TablePreactivate(ZolCommand*, ZolNotification*, void*);
  void CB_TableActivate(ZolCommand* handle, ZolNotification* event, void*);
  void CB_TableManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void CB_TableEndActivate(ZolCommand*, ZolNotification*, void*);
  void CB_TableEdit(ZolCommand*, ZolNotification*, void*);
  void CB_HeaderPreactivate(ZolCommand* handle, ZolNotification*, void*);
  void CB_HeaderActivate(ZolCommand* handle, ZolNotification*, void*);
  void CB_HeaderManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void CB_CornerPreactivate(ZolCommand*, ZolNotification*, void*);
  void CB_CornerActivate(ZolCommand*, ZolNotification*, void*);
  void CB_EndPreactivate(ZolCommand*, ZolNotification*, void*);
  void CB_TableContext(ZolCommand* handle, ZolNotification* event, void*);
  void CB_HeaderContext(ZolCommand* handle, ZolNotification* event, void*);
  void CB_CornerContext(ZolCommand*, ZolNotification*, void*);
  void CB_EndContext(ZolCommand*, ZolNotification*, void*);
  /** For a ZolTablePart. */
  void OpenMenu(unsigned int part, const Cell& cell);
  void ResetCursor(ZolCommand*, ZolNotification*, void*);

  // Sizes and moves of lines (ZolQelTableManipAgent_Lines.cpp)

  HRESULT CreatePreviewLine();
  void RemovePreviewLine();
  /** Across the table; without a place nothing is seen. */
  void ShowPreviewLine(const Lines& lines, std::optional<double> place);
  double GetPlace(const Lines& lines, const ZolMathPoint2D& point) const;
  HRESULT GetSnappedIndicationPoint(ZolCommand* handle, ZolNotification* event, ZolMathPoint2D& point) const;
  double GetSmallestSize(const Lines& lines) const;
  HRESULT SetSize(const Lines& lines, int line, double size);
  HRESULT ShareSize(const Lines& lines, int line, double size, int other);
  /** Null when the selected cells are no whole lines. */
  const Lines* GetMovedLines(const Block& block) const;
  void EndChange(const char* undoTitle);

  void CB_ResizePreactivate(ZolCommand* handle, ZolNotification*, void*);
  void CB_ResizeActivate(ZolCommand* handle, ZolNotification* event, void*);
  void CB_ResizeManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void CB_ResizeEndManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void CB_ResizeEndActivate(ZolCommand*, ZolNotification*, void*);
  void CB_ResizeEdit(ZolCommand* handle, ZolNotification*, void*);
  void CB_SelectionHeaderPreactivate(ZolCommand*, ZolNotification*, void*);
  void CB_SelectionHeaderBeginManipulate(ZolCommand*, ZolNotification*, void*);
  void CB_SelectionHeaderManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void CB_SelectionHeaderEndManipulate(ZolCommand*, ZolNotification*, void*);

  // What happens elsewhere

  HRESULT OnTableSelectionChanged();
  void OnTableModelEvent(const char*, void*, ZolNotification* event, void*, int);
  void OnTextEditorClose(ZolCommand*, ZolNotification*, void*);
  ZolIDrwTextTemplate_var GetFocusCellTemplate() const;
  HRESULT ShowFocusCellInPanel();
  void SetPanelVisible(int visible);
  bool IsCellEdited() const;

  const ZolVar<ZolPathElement> _path;
  const unsigned int _mode;
  bool _isRefreshSuspended = false;
  bool _isHidden = false;

  ZolDataTableVisuPoints _visuPoints;  // as last drawn
  ZolMathVector2D _alongRow, _alongColumn;
  Lines _columns{true}, _rows{false};
  ZolDrwHandle* _tableHandle = nullptr;
  ZolDrwHandle* _cornerHandle = nullptr;
  ZolDrwHandle* _selectionHandle = nullptr;
  ZolHandleCursor _cursor;

  Cell _anchor;                // where the selection began
  ZolMathPoint2D _pressPoint;  // on a border
  double _newEnd = 0;          // of the line that is resized
  std::optional<int> _dropBorder;
  ZolIQelPolyline2D_var _previewLine;

  ZolWeakPointer<ZolCommand> _subCommand;
  ZolOwned<ZolVidFraPanel> _linkTemplatePanel;
  ZolOwned<ZolQelTableContextualMenu> _menu;
};
