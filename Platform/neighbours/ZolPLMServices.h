#pragma once
#include "ZolIAdpPLMIdentificator.h"
#include "ZolIPLMComponent.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

/** How components are opened. In memory they all are, whatever the mode. */
class ZolJXRNavOpenParameters {
public:
  void SetModeValue(int) {}
};

/** Opens components of the database. In memory everything is open, so the answer is what was asked for. */
class ZolPLMOpenServices : public ZolBaseUnknown {
  ZOL_CLASS(ZolPLMOpenServices);

public:
  typedef std::vector<ZolIAdpPLMIdentificator_var> Identificators;
  /** 0 when it is ready. */
  int GetReadiness() const;
  /** What is opened of an occurrence is its reference. */
  HRESULT OpenByComponents(const std::vector<ZolIPLMComponent_var>& wanted,
                           const ZolJXRNavOpenParameters& parameters,
                           std::vector<ZolBaseUnknown_var>& objects);
  HRESULT OpenByIdentificators(const Identificators& wanted, const ZolJXRNavOpenParameters& parameters,
                               std::vector<ZolBaseUnknown_var>& objects, Identificators& opened);
};

class ZolPLMServices {
public:
  /** The caller releases it. */
  static HRESULT GetOpenServices(ZolPLMOpenServices*& services);
};

class ZolJXRNavPLMServices {
public:
  /** The loaded component, null for one that is only seen in the structure: an instance or occurrence. */
  static ZolIPLMComponent_var GetCompInTOSFromNavPLMComp(const ZolIPLMComponent_var& component);
};

class ZolAdpProtectedQueryServices {
public:
  /** For each use of the representation, or of the one of a 3D part, the product that holds it and its instance there. */
  static HRESULT GetParentsWithInstancesFromRepRef(const ZolIAdpPLMIdentificator_var& representation,
                                                   std::vector<ZolBaseUnknown_var>& results,
                                                   const ZolUnicodeString&, const ZolUnicodeString&);
};
