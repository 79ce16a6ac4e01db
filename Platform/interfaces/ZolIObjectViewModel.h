/*
 * Answers for a row and a named column with a text and an icon, and for a whole row with a state.
 * The forwarding is written once in a base template that takes the interface as a parameter, and
 * the tie at the end only binds it to this interface.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIObjectViewModel);

/** The cells of one object. */
class ZolIObjectViewModel : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIObjectViewModel);

public:
  virtual ZolUnicodeString GetCellText(const ZolBaseUnknown_var& row, const ZolString& column) = 0;
  /** The name of an icon; empty for none. */
  virtual ZolUnicodeString GetCellIcon(const ZolBaseUnknown_var& row, const ZolString& column) = 0;
  virtual int GetRowState(const ZolBaseUnknown_var& row, int) = 0;
};

/* Interface has to declare these three methods as virtual with the same signatures, or the
   overrides do not compile. */
template <class Interface, class T>
struct TieObjectViewModel : ZolTie<Interface, T> {
  using ZolTie<Interface, T>::ZolTie;
  ZolUnicodeString GetCellText(const ZolBaseUnknown_var& row, const ZolString& column) override
  {
    return this->Target()->GetCellText(row, column);
  }
  ZolUnicodeString GetCellIcon(const ZolBaseUnknown_var& row, const ZolString& column) override
  {
    return this->Target()->GetCellIcon(row, column);
  }
  /* The number is passed on despite its name, so the wrapped object still receives what the caller
     gave. */
  int GetRowState(const ZolBaseUnknown_var& row, int unused) override
  {
    return this->Target()->GetRowState(row, unused);
  }
};

template <class T>
struct TieZolIObjectViewModel : TieObjectViewModel<ZolIObjectViewModel, T> {
  using TieObjectViewModel<ZolIObjectViewModel, T>::TieObjectViewModel;
};
