#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwTableModel);

/** The sizes of a table's lines, in millimetres of the sheet. */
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
};
