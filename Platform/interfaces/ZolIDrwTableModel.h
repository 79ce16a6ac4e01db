#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwTableModel);

/** Cells, by the first one and how many there are. */
struct ZolTableBlock {
  int row, column, rows, columns;
};

/** The lines of a table: their sizes, in millimetres of the sheet, and their order. */
class ZolIDrwTableModel : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwTableModel);

public:
  /** Append one entry a line. */
  virtual HRESULT GetRowHeights(ZolRawColldouble& heights) { return E_NOTIMPL; }
  virtual HRESULT GetColumnWidths(ZolRawColldouble& widths) { return E_NOTIMPL; }
  virtual HRESULT GetRowHeight(int row, double& height) { return E_NOTIMPL; }
  virtual HRESULT GetColumnWidth(int column, double& width) { return E_NOTIMPL; }
  /** All at once: one entry a line. */
  virtual HRESULT SetSizes(const ZolRawColldouble& heights, const ZolRawColldouble& widths)
  {
    return E_NOTIMPL;
  }

  /** What fills the table, such as a ZolIReportTable; null for none. */
  virtual HRESULT GetSourceObject(ZolBaseUnknown_var& object) { return E_NOTIMPL; }

  virtual unsigned char IsSameModel(ZolIDrwTableModel* other) { return 0; }
  /** The line that stands at `order[i]` comes to stand at i; all are named. */
  virtual HRESULT OrderRows(const ZolRawCollint& order) { return E_NOTIMPL; }
  virtual HRESULT OrderColumns(const ZolRawCollint& order) { return E_NOTIMPL; }
  /** As ZolIDrwTable::MergeCells does with one. */
  virtual HRESULT MergeBlocks(const std::vector<ZolTableBlock>& blocks) { return E_NOTIMPL; }
  virtual HRESULT UnmergeBlocks(const std::vector<ZolTableBlock>& blocks) { return E_NOTIMPL; }
  /** Each of the rows changes places with one of another table. Narrower rows are filled with empty cells. */
  virtual HRESULT ExchangeRows(const ZolRawCollint& rows, ZolIDrwTableModel* other,
                               const ZolRawCollint& otherRows)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDrwTableModel : ZolTie<ZolIDrwTableModel, T> {
  using ZolTie<ZolIDrwTableModel, T>::ZolTie;
  HRESULT GetRowHeights(ZolRawColldouble& heights) override { return this->Target()->GetRowHeights(heights); }
  HRESULT GetColumnWidths(ZolRawColldouble& widths) override
  {
    return this->Target()->GetColumnWidths(widths);
  }
  HRESULT GetRowHeight(int row, double& height) override { return this->Target()->GetRowHeight(row, height); }
  HRESULT GetColumnWidth(int column, double& width) override
  {
    return this->Target()->GetColumnWidth(column, width);
  }
  HRESULT SetSizes(const ZolRawColldouble& heights, const ZolRawColldouble& widths) override
  {
    return this->Target()->SetSizes(heights, widths);
  }
  HRESULT GetSourceObject(ZolBaseUnknown_var& object) override
  {
    return this->Target()->GetSourceObject(object);
  }
  unsigned char IsSameModel(ZolIDrwTableModel* other) override { return this->Target()->IsSameModel(other); }
  HRESULT OrderRows(const ZolRawCollint& order) override { return this->Target()->OrderRows(order); }
  HRESULT OrderColumns(const ZolRawCollint& order) override { return this->Target()->OrderColumns(order); }
  HRESULT MergeBlocks(const std::vector<ZolTableBlock>& blocks) override
  {
    return this->Target()->MergeBlocks(blocks);
  }
  HRESULT UnmergeBlocks(const std::vector<ZolTableBlock>& blocks) override
  {
    return this->Target()->UnmergeBlocks(blocks);
  }
  HRESULT ExchangeRows(const ZolRawCollint& rows, ZolIDrwTableModel* other,
                       const ZolRawCollint& otherRows) override
  {
    return this->Target()->ExchangeRows(rows, other, otherRows);
  }
};
