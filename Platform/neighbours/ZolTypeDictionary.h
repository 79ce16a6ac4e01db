#pragma once
#include "ZolIType.h"
#include "ZolITypeDictionary.h"

/** A package of the session's type dictionary. Several may have one name. */
struct ZolKnowledgePackage {
  ZolUnicodeString name, displayName;
  ZolListValZolIType_var types;
  bool isLoaded = true;  // otherwise its types are listed, but not found
};

/** The types of the session by packages. Those of no package are found, but never listed. */
class ZolTypeDictionary : public ZolITypeDictionary {
  ZOL_CLASS(ZolTypeDictionary);

public:
  /** Null after Remove, until the next reset. */
  static ZolTypeDictionary* Get();
  static void Remove();
  static void Reset();

  void Add(const ZolKnowledgePackage& package) { _packages.push_back(package); }
  const ZolKnowledgePackage* Find(const ZolUnicodeString& name) const;

  HRESULT ListPackages(ZolListValZolUnicodeString& names) override;
  HRESULT ListTypes(const ZolUnicodeString& name, ZolListValZolIType_var& types, int flag) override;
  HRESULT FindType(const ZolUnicodeString& name, ZolIType_var& type) override;
  HRESULT GetPackage(const ZolIType_var& type, ZolUnicodeString& package) override;
  HRESULT LoadPackage(const ZolUnicodeString& name) override;

private:
  const ZolKnowledgePackage* FindOwner(const ZolIType_var& type) const;

  std::vector<ZolKnowledgePackage> _packages;
};
