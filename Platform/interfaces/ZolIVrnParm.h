#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIParmPublisher);

/** A parameter of a document, a part or a product: a named value. */
class ZolIVrnParm : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIVrnParm);

public:
  /** Whether texts may link to it. */
  virtual unsigned char IsLinkable() = 0;
  /** With the names of what it belongs to. */
  virtual ZolUnicodeString GetName() = 0;
  /** The name without that of the owner. */
  virtual ZolUnicodeString GetRelativeName(const ZolIParmPublisher_var& owner) = 0;
  /** The value as shown, with its unit. */
  virtual ZolUnicodeString GetText() = 0;
  /** 1 when the user may not change it. */
  virtual unsigned char IsFrozen() = 0;
  /** The bounds of a number, and whether each of them holds. */
  virtual HRESULT GetBounds(double& lower, int& hasLower, double& upper, int& hasUpper) = 0;
  virtual HRESULT SetBounds(double lower, int hasLower, double upper, int hasUpper) = 0;
  /** The only values allowed; none: all. */
  virtual HRESULT GetAllowedValues(ZolRawColldouble& values) = 0;
  virtual HRESULT SetAllowedValues(const ZolRawColldouble& values) = 0;
};

template <class T>
struct TieZolIVrnParm : ZolTie<ZolIVrnParm, T> {
  using ZolTie<ZolIVrnParm, T>::ZolTie;
  unsigned char IsLinkable() override { return this->Target()->IsLinkable(); }
  ZolUnicodeString GetName() override { return this->Target()->GetName(); }
  ZolUnicodeString GetRelativeName(const ZolIParmPublisher_var& owner) override
  {
    return this->Target()->GetRelativeName(owner);
  }
  ZolUnicodeString GetText() override { return this->Target()->GetText(); }
  unsigned char IsFrozen() override { return this->Target()->IsFrozen(); }
  HRESULT GetBounds(double& lower, int& hasLower, double& upper, int& hasUpper) override
  {
    return this->Target()->GetBounds(lower, hasLower, upper, hasUpper);
  }
  HRESULT SetBounds(double lower, int hasLower, double upper, int hasUpper) override
  {
    return this->Target()->SetBounds(lower, hasLower, upper, hasUpper);
  }
  HRESULT GetAllowedValues(ZolRawColldouble& values) override
  {
    return this->Target()->GetAllowedValues(values);
  }
  HRESULT SetAllowedValues(const ZolRawColldouble& values) override
  {
    return this->Target()->SetAllowedValues(values);
  }
};
