#pragma once
// Materials, and on what they are applied.

#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolString.h"

/** A material that is known for its look on drawings. */
class ZolMaterialObject : public ZolBaseUnknown {
  ZOL_CLASS(ZolMaterialObject);

public:
  /** The pattern of its cut faces. */
  explicit ZolMaterialObject(const ZolBaseUnknown_var& pattern) : _pattern(pattern) {}

  HRESULT ListDomains(const ZolString& type, ZolListValZolBaseUnknown_var& domains);
  HRESULT GetFeature(const ZolString& name, ZolBaseUnknown_var& feature);
  HRESULT GetPattern(ZolBaseUnknown_var& pattern) { return pattern = _pattern, S_OK; }

private:
  const ZolBaseUnknown_var _pattern;
};

class ZolMaterialTools {
public:
  static ZolString GetDomainDraftingType() { return "Drafting"; }
};

/** An object of a part, and where the part is used. */
class ZolOmbObjectInContext : public ZolBaseUnknown {
  ZOL_CLASS(ZolOmbObjectInContext);

public:
  /** The occurrences from the root down, the representation that holds the object, and the object. Null for neither
   * representation nor object. */
  static ZolOmbObjectInContext* CreateObjectInContext(const ZolListPtrZolIPLMComponent& occurrences,
                                                      ZolIPLMComponent* representation,
                                                      ZolBaseUnknown* object);
  /** Without an object it is the part itself. */
  ZolBaseUnknown_var GetTarget() const { return _object; }

private:
  ZolBaseUnknown_var _object;
};

class ZolMatAppliedAccess {
public:
  /** The material of the object, else of what holds it, as a new reference to its interface; E_FAIL and null without
   * one. */
  static HRESULT GetMaterialCore(ZolOmbObjectInContext* object, const char* interface,
                                 ZolBaseUnknown*& material);
};
