#pragma once
#include "ZolIObjectViewModel.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIListViewModel);

/** An ordered list of objects. */
class ZolIListViewModel : public ZolIObjectViewModel {
  ZOL_INTERFACE(ZolIListViewModel, ZolIObjectViewModel);

public:
  virtual int GetRowCount(const ZolBaseUnknown_var& parent) = 0;
  /** `count` rows from `start`, which counts from 0. */
  virtual void GetRows(const ZolBaseUnknown_var& parent, int start, int count,
                       ZolListValZolBaseUnknown_var* rows) = 0;
  virtual void Sort(const ZolString& column, int descending) = 0;
};

template <class T>
struct TieZolIListViewModel : TieObjectViewModel<ZolIListViewModel, T> {
  using TieObjectViewModel<ZolIListViewModel, T>::TieObjectViewModel;
  int GetRowCount(const ZolBaseUnknown_var& parent) override { return this->Target()->GetRowCount(parent); }
  void GetRows(const ZolBaseUnknown_var& parent, int start, int count,
               ZolListValZolBaseUnknown_var* rows) override
  {
    this->Target()->GetRows(parent, start, count, rows);
  }
  void Sort(const ZolString& column, int descending) override { this->Target()->Sort(column, descending); }
};
