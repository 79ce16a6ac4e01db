#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIReport, ZolIReportableObject, ZolIReports, ZolIVrnParm);

/** Marks what reports can list. */
class ZolIReportableObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIReportableObject);
};

/** A listing of parts, made by the application. */
class ZolIReport : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIReport);

public:
  /** What it says of an object, the number in the list first. S_OK alone means found: the object may not belong to it. */
  virtual HRESULT GetParameters(const ZolIReportableObject_var& object, ZolListValZolUnicodeString& names,
                                ZolListValZolIVrnParm_var& parameters)
  {
    return E_NOTIMPL;
  }
};

/** The reports of a drawing. */
class ZolIReports : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIReports);

public:
  virtual HRESULT ListReports(ZolListValZolBaseUnknown_var& reports) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIReportableObject : ZolTie<ZolIReportableObject, T> {
  using ZolTie<ZolIReportableObject, T>::ZolTie;
};

template <class T>
struct TieZolIReport : ZolTie<ZolIReport, T> {
  using ZolTie<ZolIReport, T>::ZolTie;
  HRESULT GetParameters(const ZolIReportableObject_var& object, ZolListValZolUnicodeString& names,
                        ZolListValZolIVrnParm_var& parameters) override
  {
    return this->Target()->GetParameters(object, names, parameters);
  }
};

template <class T>
struct TieZolIReports : ZolTie<ZolIReports, T> {
  using ZolTie<ZolIReports, T>::ZolTie;
  HRESULT ListReports(ZolListValZolBaseUnknown_var& reports) override
  {
    return this->Target()->ListReports(reports);
  }
};
