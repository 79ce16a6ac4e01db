#include "ZolKnowledge.h"

#include <algorithm>

ZOL_REGISTER(ZolKnowledgeType, Implementation, ZolIType, "ZolNull");
ZOL_TIE(ZolIAttributesDescription, ZolKnowledgeType);

ZOL_REGISTER(ZolKnowledgeData, DataExtension, ZolIVrnObject, "ZolFeatureObject");
static ZolBaseUnknown* FindKnowledge(ZolBaseUnknown* impl) { return ZolKnowledgeData::Find(impl); }
ZOL_BIND(ZolIVrnObject, ZolKnowledgeData, &FindKnowledge);

// ---- types

static std::map<ZolUnicodeString, ZolVar<ZolKnowledgeType>>& Types()
{
  static auto* types = new std::map<ZolUnicodeString, ZolVar<ZolKnowledgeType>>;
  return *types;
}

ZolVar<ZolKnowledgeType> ZolKnowledgeType::Add(const ZolUnicodeString& name, const ZolIType_var& superType,
                                               const ZolUnicodeString& userName)
{
  const auto type = ZolTake(new ZolKnowledgeType);
  type->_name = name;
  type->_superType = superType;
  type->_userName = userName;
  return Types()[name] = type;
}

ZolVar<ZolKnowledgeType> ZolKnowledgeType::Find(const ZolUnicodeString& name)
{
  const auto known = Types().find(name);
  return known == Types().end() ? nullptr : known->second;
}

void ZolKnowledgeType::ForgetAll() { Types().clear(); }

int ZolKnowledgeType::IsKindOf(const ZolIType_var& type)
{
  if (!type) return 0;
  return type == this || (_superType && _superType->IsKindOf(type));
}

HRESULT ZolKnowledgeType::ListAttributes(ZolListValZolAttributeInfos& attributes, unsigned char inherited)
{
  attributes.Append(_attributes);
  const ZolIAttributesDescription_var above = _superType;
  return inherited && above ? above->ListAttributes(attributes, inherited) : S_OK;
}

// ---- objects

namespace {

class KnowledgeValue : public ZolIVrnValue {
  ZOL_CLASS(KnowledgeValue);

public:
  explicit KnowledgeValue(const ZolUnicodeString& text = ZolUnicodeString()) : _text(text) {}
  ZolUnicodeString GetString() override { return _text; }

private:
  ZolUnicodeString _text;
};
ZOL_REGISTER(KnowledgeValue, Implementation, ZolIVrnValue, "ZolNull");

}  // namespace

ZolKnowledgeData* ZolKnowledgeData::Attach(ZolBaseUnknown* feature)
{
  ZOL_CHECK_PTR(feature && feature->GetImpl(), return nullptr);
  return static_cast<ZolKnowledgeData*>(
      ZolFaces::GetExtension(feature->GetImpl(), &ZolKnowledgeData::CreateItself));
}

ZolKnowledgeData* ZolKnowledgeData::Find(const ZolBaseUnknown* feature)
{
  const ZolBaseUnknown* const impl = feature ? feature->GetImpl() : nullptr;
  return impl ? static_cast<ZolKnowledgeData*>(ZolFaces::FindExtension(impl, &ZolKnowledgeData::CreateItself))
              : nullptr;
}

ZolKnowledgeData* ZolKnowledgeData::GetExtension(const ZolIType_var& type)
{
  for (const auto& extension : _extensions)
    if (extension->_type == type) return extension;
  _extensions.push_back(ZolTake(new ZolKnowledgeData));
  _extensions.back()->_type = type;
  return _extensions.back();
}

void ZolKnowledgeData::SetValue(const ZolUnicodeString& attribute, const ZolUnicodeString& value)
{
  if (value.IsEmpty())
    _values.erase(attribute);
  else
    _values[attribute] = value;
}

HRESULT ZolKnowledgeData::ListKnowledgeTypes(ZolListValZolIType_var& types)
{
  if (_type) types.Append(_type);
  for (const auto& extension : _extensions) types.Append(extension->_type);
  return S_OK;
}

ZolIVrnObject_var ZolKnowledgeData::FindSupport(const ZolIType_var& type)
{
  if (_type && _type->IsKindOf(type)) return this;
  for (const auto& extension : _extensions)
    if (extension->_type->IsKindOf(type)) return extension;
  return nullptr;
}

ZolIVrnValue_var ZolKnowledgeData::GetAttributeValue(const ZolUnicodeString& attribute)
{
  const auto value = _values.find(attribute);
  return value == _values.end() ? nullptr : ZolTake<ZolIVrnValue>(new KnowledgeValue(value->second));
}
