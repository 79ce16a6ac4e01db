#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwTableModel);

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
  /** The first of the moved lines has that number afterwards. */
  virtual HRESULT MoveRows(int first, int count, int destination) { return E_NOTIMPL; }
  virtual HRESULT MoveColumns(int first, int count, int destination) { return E_NOTIMPL; }
  /** Takes a row out of another table, which may be left without rows for the moment. The shorter row is filled with
   * empty cells. */
  virtual HRESULT InsertRowFrom(ZolIDrwTableModel* source, int sourceRow, int row) { return E_NOTIMPL; }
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
  HRESULT MoveRows(int first, int count, int destination) override
  {
    return this->Target()->MoveRows(first, count, destination);
  }
  HRESULT MoveColumns(int first, int count, int destination) override
  {
    return this->Target()->MoveColumns(first, count, destination);
  }
  HRESULT InsertRowFrom(ZolIDrwTableModel* source, int sourceRow, int row) override
  {
    return this->Target()->InsertRowFrom(source, sourceRow, row);
  }
};
