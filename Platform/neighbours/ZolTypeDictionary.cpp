/*
 * Keeps one dictionary of packages and answers queries by scanning its package list in order. Get
 * makes it at first use, Remove drops it and blocks Get from making another, and Reset drops it
 * too but lifts that block. Types themselves are looked up in ZolKnowledgeType; FindType then only
 * decides whether an owning package hides them.
 */
#include "ZolTypeDictionary.h"

#include "ZolFoundation.h"
#include "ZolIBrowseTypeDictionary.h"
#include "ZolKnowledge.h"

ZOL_REGISTER(ZolTypeDictionary, Implementation, ZolITypeDictionary, "ZolNull");
ZOL_TIE(ZolIBrowseTypeDictionary, ZolTypeDictionary);

[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(6, &ZolTypeDictionary::Reset);

static ZolVar<ZolTypeDictionary>& GetDictionary()
{
  // The handle lives on the heap and is not deleted, so no static destructor releases the
  // dictionary at exit.
  static auto* dictionary = new ZolVar<ZolTypeDictionary>;
  return *dictionary;
}
static bool s_isRemoved = false;

ZolTypeDictionary* ZolTypeDictionary::Get()
{
  if (!GetDictionary() && !s_isRemoved) GetDictionary() = ZolTake(new ZolTypeDictionary);
  return GetDictionary();
}

void ZolTypeDictionary::Remove()
{
  GetDictionary() = nullptr;
  s_isRemoved = true;
}

void ZolTypeDictionary::Reset()
{
  GetDictionary() = nullptr;
  s_isRemoved = false;
}

const ZolKnowledgePackage* ZolTypeDictionary::Find(const ZolUnicodeString& name) const
{
  // The pointer goes into the vector, so a later Add may leave it dangling.
  for (const ZolKnowledgePackage& package : _packages)
    if (package.name == name) return &package;
  return nullptr;
}

const ZolKnowledgePackage* ZolTypeDictionary::FindOwner(const ZolIType_var& type) const
{
  // The first package that holds the type counts as its owner.
  for (const ZolKnowledgePackage& package : _packages)
    if (package.types.Locate(type)) return &package;
  return nullptr;
}

HRESULT ZolTypeDictionary::ListPackages(ZolListValZolUnicodeString& names)
{
  for (const ZolKnowledgePackage& package : _packages) names.Append(package.name);
  return S_OK;
}

HRESULT ZolTypeDictionary::ListTypes(const ZolUnicodeString& name, ZolListValZolIType_var& types, int)
{
  const ZolKnowledgePackage* const package = Find(name);
  if (!package) return E_FAIL;
  types.Append(package->types);
  return S_OK;
}

HRESULT ZolTypeDictionary::FindType(const ZolUnicodeString& name, ZolIType_var& type)
{
  const ZolIType_var known = ZolKnowledgeType::Find(name);
  const ZolKnowledgePackage* const owner = known ? FindOwner(known) : nullptr;
  // A type without an owner passes; one whose owner is not loaded leaves the output untouched.
  if (!known || (owner && !owner->isLoaded)) return S_FALSE;
  type = known;
  return S_OK;
}

HRESULT ZolTypeDictionary::GetPackage(const ZolIType_var& type, ZolUnicodeString& package)
{
  const ZolKnowledgePackage* const owner = FindOwner(type);
  if (!owner) return S_FALSE;
  package = owner->name;
  return S_OK;
}

HRESULT ZolTypeDictionary::LoadPackage(const ZolUnicodeString& name)
{
  HRESULT result = E_FAIL;
  // There is no early exit, so every package of that name gets loaded.
  for (ZolKnowledgePackage& package : _packages) {
    if (package.name != name) continue;
    package.isLoaded = true;
    result = S_OK;
  }
  return result;
}
