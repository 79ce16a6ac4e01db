#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIBrowseTypeDictionary, ZolIType);

/** A dictionary that lists types for browsing. */
class ZolIBrowseTypeDictionary : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIBrowseTypeDictionary);

public:
  /** Appends the types; the flag is 1. */
  virtual HRESULT ListTypes(const ZolUnicodeString& package, ZolListValZolIType_var& types, int flag) = 0;
};

template <class T>
struct TieZolIBrowseTypeDictionary : ZolTie<ZolIBrowseTypeDictionary, T> {
  using ZolTie<ZolIBrowseTypeDictionary, T>::ZolTie;
  HRESULT ListTypes(const ZolUnicodeString& package, ZolListValZolIType_var& types, int flag) override
  {
    return this->Target()->ListTypes(package, types, flag);
  }
};
