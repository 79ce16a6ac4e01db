#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIType, ZolITypeDictionary);

/** The knowledge types of the session, package by package. */
class ZolITypeDictionary : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolITypeDictionary);

public:
  /** Appends the names; several packages may have one. */
  virtual HRESULT ListPackages(ZolListValZolUnicodeString& names) = 0;
  /** Appends the types; the flag is 1. */
  virtual HRESULT ListTypes(const ZolUnicodeString& package, ZolListValZolIType_var& types, int flag) = 0;
  /** S_OK only when found: the packages of other types are not loaded. */
  virtual HRESULT FindType(const ZolUnicodeString& name, ZolIType_var& type) = 0;
  virtual HRESULT GetPackage(const ZolIType_var& type, ZolUnicodeString& package) = 0;
  /** The types of the package can be found from now on. */
  virtual HRESULT LoadPackage(const ZolUnicodeString& package) = 0;
};

template <class T>
struct TieZolITypeDictionary : ZolTie<ZolITypeDictionary, T> {
  using ZolTie<ZolITypeDictionary, T>::ZolTie;
  HRESULT ListPackages(ZolListValZolUnicodeString& names) override
  {
    return this->Target()->ListPackages(names);
  }
  HRESULT ListTypes(const ZolUnicodeString& package, ZolListValZolIType_var& types, int flag) override
  {
    return this->Target()->ListTypes(package, types, flag);
  }
  HRESULT FindType(const ZolUnicodeString& name, ZolIType_var& type) override
  {
    return this->Target()->FindType(name, type);
  }
  HRESULT GetPackage(const ZolIType_var& type, ZolUnicodeString& package) override
  {
    return this->Target()->GetPackage(type, package);
  }
  HRESULT LoadPackage(const ZolUnicodeString& package) override
  {
    return this->Target()->LoadPackage(package);
  }
};
