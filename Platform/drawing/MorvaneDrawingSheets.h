#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(MorvaneDrawingSheets, ZolISheet);

/**
 * The sheets of a drawing as a collection. New sheets become current; "AutomaticNaming" stands for the next free
 * default name.
 */
class MorvaneDrawingSheets : public ZolBaseUnknown {
  ZOL_INTERFACE(MorvaneDrawingSheets);

public:
  /** Appends a detail sheet. */
  virtual HRESULT Add(const ZolUnicodeString& name, ZolISheet_var& sheet) = 0;
  virtual HRESULT AddDesignSheet(const ZolUnicodeString& name, ZolISheet_var& sheet) = 0;
};

template <class T>
struct TieMorvaneDrawingSheets : ZolTie<MorvaneDrawingSheets, T> {
  using ZolTie<MorvaneDrawingSheets, T>::ZolTie;
  HRESULT Add(const ZolUnicodeString& name, ZolISheet_var& sheet) override
  {
    return this->Target()->Add(name, sheet);
  }
  HRESULT AddDesignSheet(const ZolUnicodeString& name, ZolISheet_var& sheet) override
  {
    return this->Target()->AddDesignSheet(name, sheet);
  }
};
