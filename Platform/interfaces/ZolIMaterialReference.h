/*
 * Leads from a material to the objects of its domains of one type, and from a domain to a feature
 * by name. Both steps return an HRESULT and give what they find through a reference parameter, and
 * the ties pass the caller's own variables on.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIMaterialDomain, ZolIMaterialReference);

/** A material: what it is in each domain, such as drafting. */
class ZolIMaterialReference : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMaterialReference);

public:
  /* The elements are typed only as ZolBaseUnknown_var, so a caller has to get ZolIMaterialDomain
     from one before it can call GetFeature. */
  virtual HRESULT ListDomains(const ZolString& type, ZolListValZolBaseUnknown_var& domains) = 0;
};

class ZolIMaterialDomain : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMaterialDomain);

public:
  virtual HRESULT GetFeature(const ZolString& name, ZolBaseUnknown_var& feature) = 0;
};

template <class T>
struct TieZolIMaterialReference : ZolTie<ZolIMaterialReference, T> {
  using ZolTie<ZolIMaterialReference, T>::ZolTie;
  HRESULT ListDomains(const ZolString& type, ZolListValZolBaseUnknown_var& domains) override
  {
    return this->Target()->ListDomains(type, domains);
  }
};

template <class T>
struct TieZolIMaterialDomain : ZolTie<ZolIMaterialDomain, T> {
  using ZolTie<ZolIMaterialDomain, T>::ZolTie;
  HRESULT GetFeature(const ZolString& name, ZolBaseUnknown_var& feature) override
  {
    return this->Target()->GetFeature(name, feature);
  }
};
