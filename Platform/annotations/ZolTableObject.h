#pragma once
#include <optional>
#include <unordered_map>

#include "ZolIDftTableEditor.h"
#include "ZolIDrwTableModel.h"
#include "ZolListeners.h"
#include "ZolTableGrid.h"
#include "ZolTextObject.h"
#include "ZolUntilChange.h"

class ZolCellInsertObject;
class ZolPictureObject;
class ZolTableObject;

/** The text of a table cell. The table places it. */
class ZolCellTextObject : public ZolTextObject {
  ZOL_CLASS(ZolCellTextObject);

public:
  explicit ZolCellTextObject(int number) : _number(number) {}
  int GetNumber() const { return _number; }
  /** In the table that it has come to. */
  void SetNumber(int number) { Assign(_number, number); }

  HRESULT GetPosition(double& x, double& y) override;
  HRESULT SetPosition(double, double, int) override { return E_FAIL; }
  double GetAngle() override;
  HRESULT SetAngle(double) override { return E_FAIL; }
  bool CanFollow(ZolBaseUnknown*) override { return false; }
  /** Only what it says goes: its cell stays. */
  void Delete() override;
  /** With its cell. */
  void Leave() { ZolTextObject::Delete(); }
  void Transform(const ZolMathTransformation2D&) override {}
  ZolAnnotationBox GetBox() override;
  double GetLeaderGap() const override { return 0; }
  bool CanHaveFrame() const override { return false; }
  /** In millimetres of the sheet; nothing for an empty text. */
  ZolMathVector2D GetNeededSize();
  /** The cell shows something else. */
  unsigned char HasFramedContent() override;

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolCellTextObject(*this); }

private:
  ZolTableObject* GetTable() const;

  int _number;
};

/** A table: its grid, the texts of its cells as children, and the selected cells of whoever edits it. */
class ZolTableObject : public ZolAnnotationObject {
  ZOL_CLASS(ZolTableObject);

public:
  /** The texts go from cell to cell, line after line. */
  ZolTableObject(int rows, int columns, double rowHeight, double columnWidth,
                 const ZolListValZolUnicodeString* texts = nullptr);
  /** Whether a table may have so many cells. */
  static bool IsPossible(int rows, int columns);
  static int GetCellsMaxNumber() { return s_cellsMaxNumber; }
  static void SetCellsMaxNumber(int number) { s_cellsMaxNumber = number; }
  static constexpr int UsualCellsMaxNumber = 10000;
  const char* GetStyleType() const override { return "Table"; }
  void TakeStyle(ZolStyleObject& style) override;
  void ScaleSizes(double ratio) override;

  // ---- ZolIDrwTable
  HRESULT GetNumberOfRows(int& n) { return n = _grid.GetRows(), S_OK; }
  HRESULT GetNumberOfColumns(int& n) { return n = _grid.GetColumns(), S_OK; }
  HRESULT SetNumberOfRows(int n) { return SetNumberOfLines(n, false); }
  HRESULT SetNumberOfColumns(int n) { return SetNumberOfLines(n, true); }
  HRESULT GetCellObject(int row, int column, const ZolClassId& iid, void** object);
  HRESULT GetCellObject(int row, int column, ZolBaseUnknown_var& object);
  HRESULT GetMergeInfo(int row, int column, int& firstRow, int& firstColumn, int& rows, int& columns,
                       int* contentRow, int* contentColumn);
  HRESULT MergeCells(int row, int column, int rows, int columns)
  {
    return MergeBlocks({{row, column, rows, columns}});
  }
  HRESULT UnmergeCells(int row, int column) { return UnmergeBlocks({{row, column, 1, 1}}); }
  HRESULT AddRow(int position, const ZolListValZolUnicodeString* texts = nullptr);
  HRESULT AddColumn(int position, const ZolListValZolUnicodeString* texts = nullptr);
  HRESULT RemoveRow(int position);
  HRESULT RemoveColumn(int position);
  HRESULT SetRowHeight(double height, int firstRow, int count = 1);
  HRESULT SetColumnWidth(double width, int firstColumn, int count = 1);
  HRESULT GetCellAlignment(int row, int column, unsigned int& code);
  HRESULT SetCellAlignment(int row, int column, unsigned int code);
  HRESULT GetCellBorder(int row, int column, int& flags);
  HRESULT SetCellBorder(int row, int column, int flags);
  HRESULT GetMargins(float* horizontal, float* vertical);
  HRESULT SetMargins(float* horizontal, float* vertical);
  HRESULT GetAnchorPoint(ZolDrwAnchorPoint* anchor);
  using ZolAnnotationObject::GetAnchorPoint;
  HRESULT Transpose(int mode);

  // ---- ZolIDrwTableModel
  HRESULT GetRowHeights(ZolRawColldouble& heights) { return AppendSizes(heights, false); }
  HRESULT GetColumnWidths(ZolRawColldouble& widths) { return AppendSizes(widths, true); }
  HRESULT GetRowHeight(int row, double& height) { return GetSize(row, height, false); }
  HRESULT GetColumnWidth(int column, double& width) { return GetSize(column, width, true); }
  HRESULT SetSizes(const ZolRawColldouble& heights, const ZolRawColldouble& widths);
  HRESULT GetSourceObject(ZolBaseUnknown_var& object) { return object = _source, S_OK; }
  void SetSourceObject(const ZolBaseUnknown_var& object) { Assign(_source, object); }
  unsigned char IsSameModel(ZolIDrwTableModel* other)
  {
    return ZolSysDynamicCast<ZolTableObject>(other) == this;
  }
  HRESULT ExchangeRows(const ZolRawCollint& rows, ZolIDrwTableModel* model, const ZolRawCollint& otherRows);

  /** The row that stands at `order[i]` comes to stand at i; all are named. */
  HRESULT OrderRows(const ZolRawCollint& order) { return OrderLines(order, false); }
  HRESULT OrderColumns(const ZolRawCollint& order) { return OrderLines(order, true); }
  HRESULT MergeBlocks(const std::vector<ZolTableBlock>& blocks);
  HRESULT UnmergeBlocks(const std::vector<ZolTableBlock>& blocks);

  /** In place of the text of a cell, whose row fits it then. It is seen when the table is drawn anew. */
  void ShowPicture(int row, int column, ZolBaseUnknown* image);
  /** The columns stay as wide as their texts have made them, also when these go. */
  void KeepColumnWidths();
  /** The others go. */
  void KeepRows(const std::vector<int>& rows);
  /** Copies with some of the rows each. */
  std::vector<ZolVar<ZolTableObject>> CloneRows(const std::vector<std::vector<int>>& pieces);
  /** Moves to the right of the other one, or below it, or above. */
  void PlaceBeside(ZolTableObject& other, bool isRight, bool isAbove, double distance);

  // ---- ZolIDftTableEditor
  HRESULT GetSelection(int& firstRow, int& firstColumn, int& lastRow, int& lastColumn);
  unsigned char IsCellSelected() { return _selection.firstRow > 0; }
  HRESULT GetFocusCell(int& row, int& column);
  HRESULT SetFocusCell(int row, int column);
  /** With the whole of each merged block. */
  HRESULT SelectCells(int row, int column, int row2, int column2)
  {
    return SelectBlock(row, column, row2, column2, true);
  }
  /** These alone, also where a merged block reaches beyond them. */
  HRESULT SelectRows(int first, int last) { return SelectBlock(first, 1, last, _grid.GetColumns(), false); }
  HRESULT SelectColumns(int first, int last) { return SelectBlock(1, first, _grid.GetRows(), last, false); }
  HRESULT SelectAll() { return SelectBlock(1, 1, _grid.GetRows(), _grid.GetColumns(), false); }
  HRESULT ClearSelection();
  /** The table of this drawing in which cells are selected, or null. */
  static ZolTableObject* FindEdited(ZolBaseUnknown* drawing);
  /** Of the cell with the focus. */
  ZolCellTextObject* GetFocusText();
  /** Those of the selected cells, first the one with the focus. */
  std::vector<ZolCellTextObject*> GetSelectedTexts();
  HRESULT AddSelectionObserver(ZolBaseUnknown* observer) { return _observers.Add(observer); }
  HRESULT RemoveSelectionObserver(ZolBaseUnknown* observer) { return _observers.Remove(observer); }
  HRESULT ClearContent();
  HRESULT DeleteColumns();
  HRESULT DeleteRows();
  HRESULT InsertColumns();
  HRESULT InsertRows();
  HRESULT Merge();
  HRESULT Unmerge();
  HRESULT SetColumnsWidth(double width);
  HRESULT SetRowsHeight(double height);
  HRESULT AdjustColumns() { return Adjust(true); }
  HRESULT AdjustRows() { return Adjust(false); }
  HRESULT MoveTo(int row, int column);
  HRESULT Reorder(int mode);
  HRESULT CanInsertColumn();
  HRESULT CanInsertRow();
  unsigned char CanDelete();
  unsigned char CanReorder() { return !_grid.HasBlocks(); }
  unsigned char CanMerge();
  unsigned char CanUnmerge();
  HRESULT InsertPicture(ZolBaseUnknown* image);
  /** The selected cell shows the view. */
  HRESULT InsertView(ZolFeatureObject* view);
  HRESULT GetSelectedPicture(ZolBaseUnknown_var& picture);
  HRESULT GetPictureBox(ZolMathPoint2D& p1, ZolMathPoint2D& p2, ZolMathPoint2D& p3, ZolMathPoint2D& p4);

  // ---- places, in the view
  /** Where rows and columns lie in the box of the table: found once for all cells. */
  struct Layout {
    ZolAnnotationBox box;
    std::vector<double> rows, columns;  // edges, from 0 at the top and at the left to 1
    double millimetre;
  };
  Layout GetLayout();
  /** The cell with its whole merged block. */
  ZolAnnotationBox GetCellBox(const Layout& layout, int row, int column) const;
  /** The same without the margins. */
  ZolAnnotationBox GetInnerBox(const Layout& layout, int row, int column) const;
  /** Something of this size, in millimetres of the sheet, as the cell aligns it. */
  ZolAnnotationBox PlaceInCell(const Layout& layout, int row, int column, const ZolMathVector2D& size) const;
  ZolAnnotationBox GetPictureBox(const Layout& layout, int row, int column) const;
  ZolAnnotationBox GetTextBox(ZolCellTextObject& text);
  /** Row and column; nothing for a text that has left the table. */
  std::optional<std::pair<int, int>> FindCell(const ZolCellTextObject& text) const;
  /** The text of a cell, not regarding blocks. */
  ZolCellTextObject* FindText(int row, int column) { return FindText(_grid.At(row, column).content); }
  /** What a cell shows in place of its text, or null. */
  ZolCellInsertObject* FindInsert(int row, int column) const;
  ZolPictureObject* FindPicture(int row, int column) const;
  /** Cells as they are shown: those hidden by merged blocks are left out. */
  void VisitShownCells(const std::function<void(int row, int column)>& visit) const;

  ZolMathVector2D GetContentSize() override;
  bool IsTurnedOverInMirror(bool) const override { return true; }
  void OnRestored() override;

  /** Whether nothing has changed since: an undo tells of each cell, but the table is drawn once. */
  bool IsDrawn() { return _isDrawn.Get(); }
  void NoteDrawn() { _isDrawn.Get() = true; }

protected:
  ZolTableObject(const ZolTableObject& other);
  ZolFeatureObject* CreateCopy() const override { return new ZolTableObject(*this); }
  /** The properties of all cells. */
  void VisitCharacterLooks(const std::function<void(const ZolCharacterLook&)>& visit) override;
  void ChangeCharacterLooks(const std::function<void(ZolCharacterLook&)>& change) override;

private:
  struct Selection {
    int firstRow = 0, firstColumn = 0, lastRow = 0, lastColumn = 0;
    int focusRow = 0, focusColumn = 0;
    bool operator==(const Selection&) const = default;
  };
  struct Margins {
    float horizontal = 1, vertical = 0.5;
    bool operator==(const Margins&) const = default;
  };

  ZolCellTextObject* FindText(int number);
  /** The cell whose content is shown at a place. */
  std::pair<int, int> GetShownCell(int row, int column) const;
  /** Takes over changed cells: new ones get texts. */
  void Take(ZolTableGrid grid, const ZolListValZolUnicodeString* texts = nullptr);
  /** The same, and what removed cells held goes; the selection is cut to the table. */
  void Write(const ZolTableGrid& grid, const ZolListValZolUnicodeString* texts = nullptr);
  /** Its cells; what they hold belongs to another table from now on. */
  ZolTableGrid::Row GiveRow(int row, ZolTableObject& to);
  // The same for rows and columns; lines count from 1.
  HRESULT AddLines(int position, int count, bool columns, const ZolListValZolUnicodeString* texts = nullptr);
  HRESULT RemoveLines(int first, int count, bool columns);
  HRESULT SetNumberOfLines(int n, bool columns);
  HRESULT OrderLines(const ZolRawCollint& order, bool columns);
  HRESULT SetSizes(double size, int first, int count, bool columns);
  HRESULT Adjust(bool columns);
  /** As large as their texts and pictures. */
  void FitLines(int first, int last, bool columns);
  /** In millimetres of the sheet: those set, but never less than the texts need. */
  const std::vector<double>& GetSizes(bool columns);
  HRESULT AppendSizes(ZolRawColldouble& list, bool columns);
  HRESULT GetSize(int line, double& size, bool columns);
  /** 0 for a line without content. */
  double GetNeededSize(int line, bool isColumn, bool withPictures = false);

  HRESULT SelectBlock(int row, int column, int row2, int column2, bool isWidened);
  void Select(const Selection& selection);
  /** What edits, undo and redo leave of the selection. */
  void CutSelection();
  void Show(int row, int column, ZolCellInsertObject* insert);
  HRESULT Insert(ZolCellInsertObject* insert);
  void VisitSelectedCells(const std::function<void(int row, int column)>& visit) const;
  /** Ends an edit: a success is told to the representations. */
  HRESULT Announce(HRESULT result);

  ZolTableGrid _grid;
  Margins _margins;
  ZolBaseUnknown_var _source;
  struct Sizes {
    std::vector<double> heights, widths;
  };
  ZolUntilChange<Sizes> _sizes;
  ZolUntilChange<bool> _isDrawn;
  Selection _selection;
  ZolListeners<ZolIDrwSelectionObserver> _observers;
  int _lastNumber = 0;                                 // of a text or insert
  std::unordered_map<int, ZolCellTextObject*> _texts;  // by number, found when they are asked for
  /** What cells show in place of their texts, by number. */
  mutable ZolUntilChange<std::unordered_map<int, ZolCellInsertObject*>> _inserts;
  static int s_cellsMaxNumber;
};
