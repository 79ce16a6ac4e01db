/*
 * Lets callers read and change a table through cell positions: its size, cell contents, merged
 * blocks, borders, margins and anchor. Positions are plain numbers that shift when a line is added
 * or removed before them, so numbers kept by a caller have to be adjusted or asked for again. The
 * methods answer E_NOTIMPL unless overridden and then leave their outputs unwritten, so the result
 * has to be tested before an output is used. The tie overrides them and hands the calls to its
 * target.
 */
#pragma once
#include "ZolDrwAnchorPoint.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwTable);

/** A table. Rows and columns count from 1; row 1 is on top, column 1 at the left. Sizes are sheet millimetres. */
class ZolIDrwTable : public ZolIDrwAnnotationComponent {
  ZOL_INTERFACE(ZolIDrwTable, ZolIDrwAnnotationComponent);

public:
  virtual HRESULT GetNumberOfRows(int& n) { return E_NOTIMPL; }
  virtual HRESULT GetNumberOfColumns(int& n) { return E_NOTIMPL; }
  virtual HRESULT SetNumberOfRows(int n) { return E_NOTIMPL; }
  virtual HRESULT SetNumberOfColumns(int n) { return E_NOTIMPL; }

  /** What the cell shows; a cell of a merged block gives the block's content. The form with an interface falls back
   * on the cell's text. */
  virtual HRESULT GetCellObject(int row, int column, const ZolClassId& iid, void** object)
  {
    return E_NOTIMPL;
  }
  /* Overload without an interface id. A class that overrides just one of the two forms hides the
     other from calls made through that class, so override both, as the tie does. */
  virtual HRESULT GetCellObject(int row, int column, ZolBaseUnknown_var& object) { return E_NOTIMPL; }

  /** The merged block of a cell: counts 0 and the cell itself when there is none. */
  virtual HRESULT GetMergeInfo(int row, int column, int& firstRow, int& firstColumn, int& rows, int& columns,
                               int* contentRow = nullptr, int* contentColumn = nullptr)
  {
    /* For a block of 2 rows and 3 columns that starts at row 2, column 1, cell (3, 2) gives first
       cell (2, 1) and counts 2 and 3. The unmerged cell (4, 5) gives (4, 5) and counts 0 and 0, so
       test for 0, not 1. The last two pointers are null by default, and an implementation has to
       allow for that. */
    return E_NOTIMPL;
  }
  /** The first cell that is not empty gives the content, the others keep theirs hidden. */
  virtual HRESULT MergeCells(int row, int column, int rows, int columns) { return E_NOTIMPL; }
  virtual HRESULT UnmergeCells(int row, int column) { return E_NOTIMPL; }

  /** The new line takes this position; 0: at the end. Missing texts are empty. */
  virtual HRESULT AddRow(int position, const ZolListValZolUnicodeString* texts = nullptr)
  {
    /* In a table of 3 rows, position 2 makes the new row number 2 and the old rows 2 and 3 become
       3 and 4; position 0 makes it row 4. Null texts, the default, mean a row of empty cells. */
    return E_NOTIMPL;
  }
  virtual HRESULT AddColumn(int position, const ZolListValZolUnicodeString* texts = nullptr)
  {
    return E_NOTIMPL;
  }
  /** 0: the last. The only line is not removed. */
  virtual HRESULT RemoveRow(int position) { return E_NOTIMPL; }
  /* As 0 stands for the last column, a position left at 0 by mistake removes a column instead of
     being out of range. */
  virtual HRESULT RemoveColumn(int position) { return E_NOTIMPL; }

  /** Never below what the texts need. */
  virtual HRESULT SetRowHeight(double height, int firstRow, int count = 1) { return E_NOTIMPL; }
  /* The size comes first and the line number second. Swapped arguments still compile, because
     double and int convert into each other. First column 2 with count 3 means columns 2, 3 and 4. */
  virtual HRESULT SetColumnWidth(double width, int firstColumn, int count = 1) { return E_NOTIMPL; }
  virtual HRESULT GetCellAlignment(int row, int column, unsigned int& code) { return E_NOTIMPL; }
  virtual HRESULT SetCellAlignment(int row, int column, unsigned int code) { return E_NOTIMPL; }
  /** 1 left, 2 top, 4 right, 8 bottom; 16 and 32 further lines. */
  virtual HRESULT GetCellBorder(int row, int column, int& flags) { return E_NOTIMPL; }
  /* The flags are added up: 15 is a border on four sides, 13 the same without the top (15 - 2). To
     change one side, start from the value that GetCellBorder gives. */
  virtual HRESULT SetCellBorder(int row, int column, int flags) { return E_NOTIMPL; }
  virtual HRESULT GetMargins(float* horizontal, float* vertical) { return E_NOTIMPL; }
  /* The values to set also go by pointer to non-const float, so the caller needs variables of its
     own and cannot pass constants or the doubles used for other sizes. */
  virtual HRESULT SetMargins(float* horizontal, float* vertical) { return E_NOTIMPL; }
  /* By pointer here but by reference in ZolIDrwTextProperties, so a target served by both ties
     needs both forms of the getter. */
  virtual HRESULT GetAnchorPoint(ZolDrwAnchorPoint* anchor) { return E_NOTIMPL; }
  virtual HRESULT SetAnchorPoint(ZolDrwAnchorPoint anchor) { return E_NOTIMPL; }
  /** 3: rows become columns. */
  virtual HRESULT Transpose(int mode) { return E_NOTIMPL; }
};

/* T need not derive from ZolIDrwTable, but must have a matching method, its own or inherited, for
   each call forwarded here. */
template <class T>
struct TieZolIDrwTable : TieZolIDrwAnnotationComponent<T, ZolIDrwTable> {
  using TieZolIDrwAnnotationComponent<T, ZolIDrwTable>::TieZolIDrwAnnotationComponent;
  HRESULT GetNumberOfRows(int& n) override { return this->Target()->GetNumberOfRows(n); }
  HRESULT GetNumberOfColumns(int& n) override { return this->Target()->GetNumberOfColumns(n); }
  HRESULT SetNumberOfRows(int n) override { return this->Target()->SetNumberOfRows(n); }
  HRESULT SetNumberOfColumns(int n) override { return this->Target()->SetNumberOfColumns(n); }
  HRESULT GetCellObject(int row, int column, const ZolClassId& iid, void** object) override
  {
    return this->Target()->GetCellObject(row, column, iid, object);
  }
  HRESULT GetCellObject(int row, int column, ZolBaseUnknown_var& object) override
  {
    return this->Target()->GetCellObject(row, column, object);
  }
  /* Default arguments come from the type through which the call is made. They stand in the
     interface alone, so a caller holding the tie type itself has to pass both content pointers. */
  HRESULT GetMergeInfo(int row, int column, int& firstRow, int& firstColumn, int& rows, int& columns,
                       int* contentRow, int* contentColumn) override
  {
    return this->Target()->GetMergeInfo(row, column, firstRow, firstColumn, rows, columns, contentRow,
                                        contentColumn);
  }
  HRESULT MergeCells(int row, int column, int rows, int columns) override
  {
    return this->Target()->MergeCells(row, column, rows, columns);
  }
  HRESULT UnmergeCells(int row, int column) override { return this->Target()->UnmergeCells(row, column); }
  HRESULT AddRow(int position, const ZolListValZolUnicodeString* texts) override
  {
    return this->Target()->AddRow(position, texts);
  }
  HRESULT AddColumn(int position, const ZolListValZolUnicodeString* texts) override
  {
    return this->Target()->AddColumn(position, texts);
  }
  HRESULT RemoveRow(int position) override { return this->Target()->RemoveRow(position); }
  HRESULT RemoveColumn(int position) override { return this->Target()->RemoveColumn(position); }
  HRESULT SetRowHeight(double height, int firstRow, int count) override
  {
    return this->Target()->SetRowHeight(height, firstRow, count);
  }
  HRESULT SetColumnWidth(double width, int firstColumn, int count) override
  {
    return this->Target()->SetColumnWidth(width, firstColumn, count);
  }
  HRESULT GetCellAlignment(int row, int column, unsigned int& code) override
  {
    return this->Target()->GetCellAlignment(row, column, code);
  }
  HRESULT SetCellAlignment(int row, int column, unsigned int code) override
  {
    return this->Target()->SetCellAlignment(row, column, code);
  }
  HRESULT GetCellBorder(int row, int column, int& flags) override
  {
    return this->Target()->GetCellBorder(row, column, flags);
  }
  HRESULT SetCellBorder(int row, int column, int flags) override
  {
    return this->Target()->SetCellBorder(row, column, flags);
  }
  HRESULT GetMargins(float* horizontal, float* vertical) override
  {
    return this->Target()->GetMargins(horizontal, vertical);
  }
  HRESULT SetMargins(float* horizontal, float* vertical) override
  {
    return this->Target()->SetMargins(horizontal, vertical);
  }
  HRESULT GetAnchorPoint(ZolDrwAnchorPoint* anchor) override
  {
    return this->Target()->GetAnchorPoint(anchor);
  }
  HRESULT SetAnchorPoint(ZolDrwAnchorPoint anchor) override { return this->Target()->SetAnchorPoint(anchor); }
  HRESULT Transpose(int mode) override { return this->Target()->Transpose(mode); }
};
