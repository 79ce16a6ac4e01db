#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISheet, ZolISheetPageManager);

/** Is told about the sheets of a drawing, after each change. */
class ZolISheetPageManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISheetPageManager);

public:
  virtual int OnSheetAdded(ZolISheet_var& sheet) = 0;
  virtual int OnSheetRemoved(ZolISheet_var& sheet) = 0;
  virtual int OnCurrentSheetChanged(ZolISheet_var& sheet) = 0;
  virtual int OnSheetModified(ZolISheet_var& sheet) = 0;
  virtual int OnSheetsReordered() = 0;
  virtual int OnMultiSheetModeChanged() = 0;
  virtual int OnDrawingClosed() = 0;
};

template <class T>
struct TieZolISheetPageManager : ZolTie<ZolISheetPageManager, T> {
  using ZolTie<ZolISheetPageManager, T>::ZolTie;
  int OnSheetAdded(ZolISheet_var& sheet) override { return this->Target()->OnSheetAdded(sheet); }
  int OnSheetRemoved(ZolISheet_var& sheet) override { return this->Target()->OnSheetRemoved(sheet); }
  int OnCurrentSheetChanged(ZolISheet_var& sheet) override
  {
    return this->Target()->OnCurrentSheetChanged(sheet);
  }
  int OnSheetModified(ZolISheet_var& sheet) override { return this->Target()->OnSheetModified(sheet); }
  int OnSheetsReordered() override { return this->Target()->OnSheetsReordered(); }
  int OnMultiSheetModeChanged() override { return this->Target()->OnMultiSheetModeChanged(); }
  int OnDrawingClosed() override { return this->Target()->OnDrawingClosed(); }
};
