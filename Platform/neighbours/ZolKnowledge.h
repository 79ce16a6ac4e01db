#pragma once
// The types of the session, and what makes an object a knowledge object.

#include <map>

#include "ZolAttributeInfos.h"
#include "ZolIAttributesDescription.h"
#include "ZolIType.h"
#include "ZolIVrnObject.h"
#include "ZolIVrnValue.h"

/** A type of the session's dictionary. */
class ZolKnowledgeType : public ZolIType {
  ZOL_CLASS(ZolKnowledgeType);

public:
  /** Enters the type in the dictionary, in place of one of the same name. */
  static ZolVar<ZolKnowledgeType> Add(const ZolUnicodeString& name, const ZolIType_var& superType = nullptr,
                                      const ZolUnicodeString& userName = ZolUnicodeString());
  /** Null for an unknown name. */
  static ZolVar<ZolKnowledgeType> Find(const ZolUnicodeString& name);
  static void ForgetAll();

  ZolUnicodeString Name() override { return _name; }
  ZolUnicodeString UserName() override { return _userName; }
  ZolIType_var SuperType() override { return _superType; }
  int IsKindOf(const ZolIType_var& type) override;

  void AddAttribute(const ZolAttributeInfos& attribute) { _attributes.Append(attribute); }
  HRESULT ListAttributes(ZolListValZolAttributeInfos& attributes, unsigned char inherited);

  bool isOfPlm = false;  // of products and representations
  ZolUnicodeString iconName;
  ZolUnicodeString revisionAttribute;     // holds the major revision
  ZolUnicodeString logicalNameAttribute;  // holds the name that the user knows
  ZolListValZolIType_var secondaryTypes;  // with which its objects may be extended

private:
  ZolUnicodeString _name, _userName;
  ZolIType_var _superType;
  ZolListValZolAttributeInfos _attributes;
};

/**
 * Type and attribute values of an object. It is attached to a feature, which then is a knowledge object; or it stands by
 * itself, as the extension of such an object by a further type.
 */
class ZolKnowledgeData : public ZolIVrnObject {
  ZOL_CLASS(ZolKnowledgeData);

public:
  /** Makes the feature a knowledge object at the first call. */
  static ZolKnowledgeData* Attach(ZolBaseUnknown* feature);
  /** Null for other objects. */
  static ZolKnowledgeData* Find(const ZolBaseUnknown* feature);

  void SetType(const ZolIType_var& type) { _type = type; }
  /** The extension by this type, made at the first call. */
  ZolKnowledgeData* GetExtension(const ZolIType_var& type);
  /** An empty value removes it. */
  void SetValue(const ZolUnicodeString& attribute, const ZolUnicodeString& value);
  const std::vector<ZolVar<ZolKnowledgeData>>& GetExtensions() const { return _extensions; }

  ZolIType_var GetKnowledgeType() override { return _type; }
  HRESULT ListKnowledgeTypes(ZolListValZolIType_var& types) override;
  ZolIVrnObject_var FindSupport(const ZolIType_var& type) override;
  ZolIVrnValue_var GetAttributeValue(const ZolUnicodeString& attribute) override;

private:
  ZolIType_var _type;
  std::map<ZolUnicodeString, ZolUnicodeString> _values;
  std::vector<ZolVar<ZolKnowledgeData>> _extensions;
};
