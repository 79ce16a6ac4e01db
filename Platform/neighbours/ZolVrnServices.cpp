/*
 * Answers questions about knowledge objects and types through static methods that keep no state of
 * their own. Object queries go to the object itself, while type queries mostly cast the handle to
 * ZolKnowledgeType and read its fields, or look a name up there. Methods that are given an object
 * or a type check it first and answer a failed check with null, an empty string or E_UNEXPECTED.
 * Lists are appended to, so a caller that wants only the new entries must pass an empty one.
 */
#include "ZolVrnServices.h"

#include "ZolIPLMComponent.h"
#include "ZolKnowledge.h"
#include "ZolTypeDictionary.h"

ZolIType_var ZolVrnSharedServices::Type(const ZolIVrnObject_var& object)
{
  ZOL_CHECK_HANDLER(object, return nullptr);
  return object->GetKnowledgeType();
}

HRESULT ZolVrnSharedServices::GetPrimaryType(const ZolIVrnObject_var& object, ZolIType_var& type)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  type = object->GetKnowledgeType();
  // The handle is assigned before the test, so on E_FAIL the caller's type has become null.
  return type ? S_OK : E_FAIL;
}

HRESULT ZolVrnSharedServices::ListSupportedTypes(const ZolIVrnObject_var& object,
                                                 ZolListValZolIType_var& types)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  return object->ListKnowledgeTypes(types);
}

ZolIVrnObject_var ZolVrnSharedServices::IsSupporting(const ZolIVrnObject_var& object,
                                                     const ZolIType_var& type)
{
  ZOL_CHECK_HANDLER(object && type, return nullptr);
  return object->FindSupport(type);
}

ZolIVrnValue_var ZolVrnSharedServices::GetValue(const ZolIVrnObject_var& object,
                                                const ZolUnicodeString& attribute)
{
  ZOL_CHECK_HANDLER(object, return nullptr);
  return object->GetAttributeValue(attribute);
}

HRESULT ZolVrnSharedServices::GetAttributeUsedForLogicalName(const ZolIType_var& type, ZolUnicodeString& name)
{
  const auto* const known = ZolSysDynamicCast<ZolKnowledgeType>(type);
  ZOL_CHECK_HANDLER(known, return E_UNEXPECTED);
  if (known->logicalNameAttribute.IsEmpty()) return E_FAIL;
  name = known->logicalNameAttribute;
  return S_OK;
}

HRESULT ZolPLMTypeServices::GetKweTypeFromAdpType(const ZolString& adapterType, ZolIType_var& type)
{
  type = ZolKnowledgeType::Find(adapterType);
  return type ? S_OK : E_FAIL;
}

HRESULT ZolVrnTypeProtectedServices::RetrieveKnowledgeType(const ZolUnicodeString& name, ZolIType_var& type)
{
  type = ZolKnowledgeType::Find(name);
  // S_FALSE passes SUCCEEDED, so callers must compare with S_OK or test the handle;
  // GetKweTypeFromAdpType answers the same miss with E_FAIL.
  return type ? S_OK : S_FALSE;
}

ZolUnicodeString ZolVrnTypeProtectedServices::GetIconName(const ZolIType_var& type, int)
{
  const auto* const known = ZolSysDynamicCast<ZolKnowledgeType>(type);
  ZOL_CHECK_HANDLER(known, return ZolUnicodeString());
  return known->iconName;
}

HRESULT ZolVrnPLMNavPublicServices::ListFilteredAttributesFromMaskAndType(
    const ZolIType_var& type, void*, int mask, ZolListValZolAttributeInfos& attributes)
{
  // The conversion asks the type for its attribute interface; a type without one fails the check
  // like a null type.
  const ZolIAttributesDescription_var description = type;
  ZOL_CHECK_HANDLER(description, return E_UNEXPECTED);
  ZolListValZolAttributeInfos all;
  const HRESULT result = description->ListAttributes(all, 1);
  // All bits of the mask must be present: for mask 6, uses 7 pass (7 & 6 is 6) but uses 4 fail (4
  // & 6 is 4). Mask 0 lets every attribute through. Whatever was listed is filtered even if the
  // listing reports a failure, which is then returned.
  for (const ZolAttributeInfos& attribute : all)
    if ((attribute.GetUses() & mask) == mask) attributes.Append(attribute);
  return result;
}

HRESULT ZolVrnPLMNavPublicServices::ListFilteredAttributesFromMaskAndObject(
    const ZolIVrnObject_var& object, int mask, ZolListValZolAttributeInfos& attributes)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  const ZolIType_var type = object->GetKnowledgeType();
  return type ? ListFilteredAttributesFromMaskAndType(type, nullptr, mask, attributes) : E_FAIL;
}

HRESULT ZolVrnPLMNavPublicServices::ListApplicativeExtensionTypes(const ZolIVrnObject_var& object,
                                                                  ZolListValZolIType_var& types)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  ZolListValZolIType_var all;
  const HRESULT result = object->ListKnowledgeTypes(all);
  // ListKnowledgeTypes also gives the object's own type, which is not an extension, so it is left
  // out of the result.
  const ZolIType_var own = object->GetKnowledgeType();
  for (const ZolIType_var& type : all)
    if (!(type == own)) types.Append(type);
  return result;
}

HRESULT ZolVrnPLMNavPublicServices::ListPossibleSecondaryTypesForType(const ZolIType_var& type, void*,
                                                                      ZolListValZolIType_var& types)
{
  const auto* const known = ZolSysDynamicCast<ZolKnowledgeType>(type);
  ZOL_CHECK_HANDLER(known, return E_UNEXPECTED);
  types.Append(known->secondaryTypes);
  return S_OK;
}

HRESULT ZolVrnPLMNavPublicServices::GetMajorRevisionAttributeNameFromObject(const ZolIVrnObject_var& object,
                                                                            ZolUnicodeString& name)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  // Climbs from the object's type to its supertypes until one names a revision attribute. The
  // continue still runs the step to SuperType, so a type that names none hands over to its parent,
  // and the nearest name wins.
  for (ZolIType_var type = object->GetKnowledgeType(); type; type = type->SuperType()) {
    const auto* const known = ZolSysDynamicCast<ZolKnowledgeType>(type);
    if (!known || known->revisionAttribute.IsEmpty()) continue;
    name = known->revisionAttribute;
    return S_OK;
  }
  return E_FAIL;
}

HRESULT ZolVrnPLMNavServices::RetrievePackageNameAndIcon(const ZolUnicodeString& package,
                                                         ZolUnicodeString& displayName, ZolUnicodeString&)
{
  const auto* const dictionary = ZolTypeDictionary::Get();
  // Get answers null after Remove, which ends in E_FAIL just as an unknown package does. The icon
  // parameter is unnamed and not written.
  const ZolKnowledgePackage* const known = dictionary ? dictionary->Find(package) : nullptr;
  if (!known) return E_FAIL;
  displayName = known->displayName;
  return S_OK;
}

HRESULT ZolPLMTypeServices::IsAPLMType(const ZolIType_var& type)
{
  const auto* const known = ZolSysDynamicCast<ZolKnowledgeType>(type);
  ZOL_CHECK_HANDLER(known, return E_UNEXPECTED);
  return known->isOfPlm ? S_OK : S_FALSE;
}

HRESULT ZolVrnObjectTypeAccessProtectedServices::IsAPLMObject(const ZolIVrnObject_var& object)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  return ZolIPLMComponent_var(object) ? S_OK : S_FALSE;
}

ZolUnicodeString ZolVrnObjectAttrReadServices::GetAttributeNLSNameFromObject(
    const ZolIVrnObject_var& object, const ZolUnicodeString& attribute)
{
  ZOL_CHECK_HANDLER(object, return ZolUnicodeString());
  ZolListValZolIType_var types;
  object->ListKnowledgeTypes(types);
  // Types are tried in the order listed, so the first that has the attribute supplies the name.
  for (const ZolIType_var& type : types) {
    ZolListValZolAttributeInfos attributes;
    if (const ZolIAttributesDescription_var description = type) description->ListAttributes(attributes, 1);
    // Locate is given a probe built from the name alone; zero means not found. The attribute list
    // is made anew for each type, so the position fits the type passed to GetNLSName.
    if (const int position = attributes.Locate(ZolAttributeInfos(attribute)))
      return attributes[position].GetNLSName(type);
  }
  return ZolUnicodeString();
}

HRESULT ZolVrnObjectAttrReadServices::GetValueAsString(const ZolIVrnObject_var& object,
                                                       const ZolUnicodeString& attribute,
                                                       ZolUnicodeString& value)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  const ZolIVrnValue_var found = object->GetAttributeValue(attribute);
  // Without a value the caller's string stays as it was.
  if (!found) return E_FAIL;
  value = found->GetString();
  return S_OK;
}
