#pragma once
// How commands read knowledge objects. A null object or type is a failed check.

#include "ZolAttributeInfos.h"
#include "ZolIType.h"
#include "ZolIVrnObject.h"
#include "ZolIVrnValue.h"

class ZolVrnSharedServices {
public:
  /** Its own type, null when it has none. */
  static ZolIType_var Type(const ZolIVrnObject_var& object);
  static HRESULT GetPrimaryType(const ZolIVrnObject_var& object, ZolIType_var& type);
  /** Appends its own type, then those of its extensions. */
  static HRESULT ListSupportedTypes(const ZolIVrnObject_var& object, ZolListValZolIType_var& types);
  /** The object itself or the extension that stands for it under the type, also for types above; else null. */
  static ZolIVrnObject_var IsSupporting(const ZolIVrnObject_var& object, const ZolIType_var& type);
  /** Null without a value. */
  static ZolIVrnValue_var GetValue(const ZolIVrnObject_var& object, const ZolUnicodeString& attribute);
  /** E_FAIL when the type names none. */
  static HRESULT GetAttributeUsedForLogicalName(const ZolIType_var& type, ZolUnicodeString& name);
};

class ZolVrnTypeProtectedServices {
public:
  /** S_FALSE and a null handle for an unknown name. */
  static HRESULT RetrieveKnowledgeType(const ZolUnicodeString& name, ZolIType_var& type);
  /** Empty without an icon. */
  static ZolUnicodeString GetIconName(const ZolIType_var& type, int flag);
};

class ZolVrnPLMTypeAttrServices {
public:
  /** What attributes are fit for; criteria add up. */
  enum PLMMaskCriteria : int { Linkable = 4 };
};

class ZolVrnPLMNavPublicServices {
public:
  static HRESULT RetrieveKnowledgeType(const ZolUnicodeString& name, ZolIType_var& type)
  {
    return ZolVrnTypeProtectedServices::RetrieveKnowledgeType(name, type);
  }
  /** Appends the attributes, inherited ones included, that are fit for all of the mask. */
  static HRESULT ListFilteredAttributesFromMaskAndType(const ZolIType_var& type, void* environment, int mask,
                                                       ZolListValZolAttributeInfos& attributes);
  /** The same for the object's own type. */
  static HRESULT ListFilteredAttributesFromMaskAndObject(const ZolIVrnObject_var& object, int mask,
                                                         ZolListValZolAttributeInfos& attributes);
  /** Appends the types by which the object is extended. */
  static HRESULT ListApplicativeExtensionTypes(const ZolIVrnObject_var& object,
                                               ZolListValZolIType_var& types);
  /** Appends the types by which objects of the type may be extended. */
  static HRESULT ListPossibleSecondaryTypesForType(const ZolIType_var& type, void* environment,
                                                   ZolListValZolIType_var& types);
  /** E_FAIL when its type names none. */
  static HRESULT GetMajorRevisionAttributeNameFromObject(const ZolIVrnObject_var& object,
                                                         ZolUnicodeString& name);
};

class ZolVrnPLMNavServices {
public:
  /** In the user's language. E_FAIL for an unknown package. */
  static HRESULT RetrievePackageNameAndIcon(const ZolUnicodeString& package, ZolUnicodeString& displayName,
                                            ZolUnicodeString& icon);
};

class ZolPLMTypeServices {
public:
  /** S_OK for types of products and representations, S_FALSE for others. */
  static HRESULT IsAPLMType(const ZolIType_var& type);
  /** The type that components of this adapter type have. E_FAIL for an unknown one. */
  static HRESULT GetKweTypeFromAdpType(const ZolString& adapterType, ZolIType_var& type);
};

class ZolVrnObjectTypeAccessProtectedServices {
public:
  /** S_OK for components of products and representations, S_FALSE for others. */
  static HRESULT IsAPLMObject(const ZolIVrnObject_var& object);
};

class ZolVrnObjectAttrReadServices {
public:
  /** In the user's language; may be empty. */
  static ZolUnicodeString GetAttributeNLSNameFromObject(const ZolIVrnObject_var& object,
                                                        const ZolUnicodeString& attribute);
  /** E_FAIL without a value. */
  static HRESULT GetValueAsString(const ZolIVrnObject_var& object, const ZolUnicodeString& attribute,
                                  ZolUnicodeString& value);
};
