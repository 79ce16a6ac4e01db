#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIReport, ZolIReportTable);

/** What fills a table from a report. */
class ZolIReportTable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIReportTable);

public:
  /** Null when the table is not refreshed from a report. */
  virtual HRESULT GetSource(ZolBaseUnknown_var& object) { return E_NOTIMPL; }
  virtual HRESULT GetReport(ZolIReport_var& report) { return E_NOTIMPL; }
};
