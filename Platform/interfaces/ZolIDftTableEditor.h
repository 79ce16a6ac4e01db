#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
ZOL_FORWARD(ZolIDftTableEditor, ZolIDrwSelectionObserver);

/** Commands and agents that follow the cells selected in a table. */
class ZolIDrwSelectionObserver : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwSelectionObserver);

public:
  virtual HRESULT OnSelectionChange() { return E_NOTIMPL; }
};

/**
 * The selected block of cells, the focus cell and what is done on them.
 * After every edit, undo and redo both are cut to the table; zeros mean that nothing is selected, and operations on
 * the block then answer E_FAIL.
 */
class ZolIDftTableEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftTableEditor);

public:
  virtual HRESULT GetSelection(int& firstRow, int& firstColumn, int& lastRow, int& lastColumn)
  {
    return E_NOTIMPL;
  }
  virtual unsigned char IsCellSelected() { return 0; }
  virtual HRESULT GetFocusCell(int& row, int& column) { return E_NOTIMPL; }
  virtual HRESULT SetFocusCell(int row, int column) { return E_NOTIMPL; }
  /** The first cell gets the focus; the block grows to whole merged blocks. */
  virtual HRESULT SelectCells(int row, int column, int row2, int column2) { return E_NOTIMPL; }
  virtual HRESULT SelectRows(int first, int last) { return E_NOTIMPL; }
  virtual HRESULT SelectColumns(int first, int last) { return E_NOTIMPL; }
  virtual HRESULT SelectAll() { return E_NOTIMPL; }
  virtual HRESULT ClearSelection() { return E_NOTIMPL; }
  /** No reference is held; an observer may leave while it is told. */
  virtual HRESULT AddSelectionObserver(ZolBaseUnknown* observer) { return E_NOTIMPL; }
  virtual HRESULT RemoveSelectionObserver(ZolBaseUnknown* observer) { return E_NOTIMPL; }

  virtual HRESULT ClearContent() { return E_NOTIMPL; }
  virtual HRESULT DeleteColumns() { return E_NOTIMPL; }
  virtual HRESULT DeleteRows() { return E_NOTIMPL; }
  /** As many as are selected, before the block; the numbers of the selection stay. */
  virtual HRESULT InsertColumns() { return E_NOTIMPL; }
  virtual HRESULT InsertRows() { return E_NOTIMPL; }
  virtual HRESULT Merge() { return E_NOTIMPL; }
  virtual HRESULT Unmerge() { return E_NOTIMPL; }
  virtual HRESULT SetColumnsWidth(double width) { return E_NOTIMPL; }
  virtual HRESULT SetRowsHeight(double height) { return E_NOTIMPL; }
  /** Sizes as the texts need them. */
  virtual HRESULT AdjustColumns() { return E_NOTIMPL; }
  virtual HRESULT AdjustRows() { return E_NOTIMPL; }
  /** The first line of the block has that number afterwards, and the block stays selected. */
  virtual HRESULT MoveTo(int row, int column) { return E_NOTIMPL; }
  /** The whole table: 1 inverts the columns, 2 the rows, 3 transposes. */
  virtual HRESULT Reorder(int mode) { return E_NOTIMPL; }

  /** 0: yes. */
  virtual HRESULT CanInsertColumn() { return E_NOTIMPL; }
  virtual HRESULT CanInsertRow() { return E_NOTIMPL; }
  virtual unsigned char CanDelete() { return 0; }
  virtual unsigned char CanReorder() { return 0; }
  virtual unsigned char CanMerge() { return 0; }
  virtual unsigned char CanUnmerge() { return 0; }

  /** The selected cell shows the picture in place of its text. */
  virtual HRESULT InsertPicture(ZolBaseUnknown* image) { return E_NOTIMPL; }
  virtual HRESULT GetSelectedPicture(ZolBaseUnknown_var& picture) { return E_NOTIMPL; }
  /** Origin, end of the width, end of the height, opposite corner. */
  virtual HRESULT GetPictureBox(ZolMathPoint2D& p1, ZolMathPoint2D& p2, ZolMathPoint2D& p3,
                                ZolMathPoint2D& p4)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDrwSelectionObserver : ZolTie<ZolIDrwSelectionObserver, T> {
  using ZolTie<ZolIDrwSelectionObserver, T>::ZolTie;
  HRESULT OnSelectionChange() override { return this->Target()->OnSelectionChange(); }
};

template <class T>
struct TieZolIDftTableEditor : ZolTie<ZolIDftTableEditor, T> {
  using ZolTie<ZolIDftTableEditor, T>::ZolTie;
  HRESULT GetSelection(int& firstRow, int& firstColumn, int& lastRow, int& lastColumn) override
  {
    return this->Target()->GetSelection(firstRow, firstColumn, lastRow, lastColumn);
  }
  unsigned char IsCellSelected() override { return this->Target()->IsCellSelected(); }
  HRESULT GetFocusCell(int& row, int& column) override { return this->Target()->GetFocusCell(row, column); }
  HRESULT SetFocusCell(int row, int column) override { return this->Target()->SetFocusCell(row, column); }
  HRESULT SelectCells(int row, int column, int row2, int column2) override
  {
    return this->Target()->SelectCells(row, column, row2, column2);
  }
  HRESULT SelectRows(int first, int last) override { return this->Target()->SelectRows(first, last); }
  HRESULT SelectColumns(int first, int last) override { return this->Target()->SelectColumns(first, last); }
  HRESULT SelectAll() override { return this->Target()->SelectAll(); }
  HRESULT ClearSelection() override { return this->Target()->ClearSelection(); }
  HRESULT AddSelectionObserver(ZolBaseUnknown* observer) override
  {
    return this->Target()->AddSelectionObserver(observer);
  }
  HRESULT RemoveSelectionObserver(ZolBaseUnknown* observer) override
  {
    return this->Target()->RemoveSelectionObserver(observer);
  }
  HRESULT ClearContent() override { return this->Target()->ClearContent(); }
  HRESULT DeleteColumns() override { return this->Target()->DeleteColumns(); }
  HRESULT DeleteRows() override { return this->Target()->DeleteRows(); }
  HRESULT InsertColumns() override { return this->Target()->InsertColumns(); }
  HRESULT InsertRows() override { return this->Target()->InsertRows(); }
  HRESULT Merge() override { return this->Target()->Merge(); }
  HRESULT Unmerge() override { return this->Target()->Unmerge(); }
  HRESULT SetColumnsWidth(double width) override { return this->Target()->SetColumnsWidth(width); }
  HRESULT SetRowsHeight(double height) override { return this->Target()->SetRowsHeight(height); }
  HRESULT AdjustColumns() override { return this->Target()->AdjustColumns(); }
  HRESULT AdjustRows() override { return this->Target()->AdjustRows(); }
  HRESULT MoveTo(int row, int column) override { return this->Target()->MoveTo(row, column); }
  HRESULT Reorder(int mode) override { return this->Target()->Reorder(mode); }
  HRESULT CanInsertColumn() override { return this->Target()->CanInsertColumn(); }
  HRESULT CanInsertRow() override { return this->Target()->CanInsertRow(); }
  unsigned char CanDelete() override { return this->Target()->CanDelete(); }
  unsigned char CanReorder() override { return this->Target()->CanReorder(); }
  unsigned char CanMerge() override { return this->Target()->CanMerge(); }
  unsigned char CanUnmerge() override { return this->Target()->CanUnmerge(); }
  HRESULT InsertPicture(ZolBaseUnknown* image) override { return this->Target()->InsertPicture(image); }
  HRESULT GetSelectedPicture(ZolBaseUnknown_var& picture) override
  {
    return this->Target()->GetSelectedPicture(picture);
  }
  HRESULT GetPictureBox(ZolMathPoint2D& p1, ZolMathPoint2D& p2, ZolMathPoint2D& p3,
                        ZolMathPoint2D& p4) override
  {
    return this->Target()->GetPictureBox(p1, p2, p3, p4);
  }
};
