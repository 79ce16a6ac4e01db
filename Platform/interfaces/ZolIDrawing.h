#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrawing, ZolISheet);

/** A drawing or 2D layout, with its ordered sheets and the current one. */
class ZolIDrawing : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrawing);

public:
  /** In order, detail sheets included. */
  virtual HRESULT GetSheets(ZolListValZolISpecObject_var& sheets) = 0;
  virtual ZolISheet_var GetCurrentSheet() = 0;
  /** Refuses a sheet of another drawing with E_INVALIDARG. */
  virtual HRESULT SetCurrentSheet(const ZolISheet_var& sheet) = 0;
};

template <class T>
struct TieZolIDrawing : ZolTie<ZolIDrawing, T> {
  using ZolTie<ZolIDrawing, T>::ZolTie;
  HRESULT GetSheets(ZolListValZolISpecObject_var& sheets) override
  {
    return this->Target()->GetSheets(sheets);
  }
  ZolISheet_var GetCurrentSheet() override { return this->Target()->GetCurrentSheet(); }
  HRESULT SetCurrentSheet(const ZolISheet_var& sheet) override
  {
    return this->Target()->SetCurrentSheet(sheet);
  }
};
