/*
 * Builds products out of instances that point to shared references, and opens a product as a
 * separate tree of occurrences. One class fills these roles: an occurrence has an instance as its
 * origin, an instance its reference, and following the origins ends at the reference that holds
 * the children. Representations that wrap data are also kept in one list for the session, where
 * they are looked up by their data or its document. The rest answers interface calls by walking
 * these links.
 */
#include "ZolPlmComponent.h"

#include "ZolIAdpPLMIdentificator.h"
#include "ZolIDuiGeoLocationOverload.h"
#include "ZolIImmOccurrenceNavigate.h"
#include "ZolIInstance.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPLMNavRepInstance.h"
#include "ZolIPLMNavRepOccurrence.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolIPLMProducts.h"
#include "ZolIPrdObject.h"
#include "ZolIPrdRepInstance.h"
#include "ZolIPrtPart.h"
#include "ZolIPsiRepRefDataAccess.h"
#include "ZolKnowledge.h"

ZOL_REGISTER(ZolPlmComponent, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIPLMComponent, ZolPlmComponent);
ZOL_TIE(ZolIAdpPLMIdentificator, ZolPlmComponent);
ZOL_TIE(ZolIInstance, ZolPlmComponent);
// Each tie from here on names a test of the component as its condition, because one class serves
// roles that offer different interfaces.
ZOL_TIE_WHEN(ZolIDuiGeoLocationOverload, ZolPlmComponent, ZolPlmComponent::IsGeoLocated);
ZOL_TIE_WHEN(ZolIPLMNavReference, ZolPlmComponent, ZolPlmComponent::IsReference);
ZOL_TIE_WHEN(ZolIPLMProducts, ZolPlmComponent, ZolPlmComponent::IsReference);
ZOL_TIE_WHEN(ZolIPLMNavInstance, ZolPlmComponent, ZolPlmComponent::IsInstance);
ZOL_TIE_WHEN(ZolIPLMNavOccurrence, ZolPlmComponent, ZolPlmComponent::IsOccurrence);
ZOL_TIE_WHEN(ZolIImmOccurrenceNavigate, ZolPlmComponent, ZolPlmComponent::IsOccurrence);
ZOL_TIE_WHEN(ZolIPrdObject, ZolPlmComponent, ZolPlmComponent::IsOfProduct);
ZOL_TIE_WHEN(ZolIPLMNavRepReference, ZolPlmComponent, ZolPlmComponent::IsRepReference);
ZOL_TIE_WHEN(ZolIPsiRepRefDataAccess, ZolPlmComponent, ZolPlmComponent::IsRepReference);
ZOL_TIE_WHEN(ZolIPLMNavRepInstance, ZolPlmComponent, ZolPlmComponent::IsRepInstance);
ZOL_TIE_WHEN(ZolIPrdRepInstance, ZolPlmComponent, ZolPlmComponent::IsRepInstance);
ZOL_TIE_WHEN(ZolIPLMNavRepOccurrence, ZolPlmComponent, ZolPlmComponent::IsRepOccurrence);

/** The representations of documents. They live as long as the session. */
static std::vector<ZolVar<ZolPlmComponent>>& Representations()
{
  // Made on the first call and not deleted, so that static destruction releases no component.
  // ForgetRepresentations is the way to let them go.
  static auto* representations = new std::vector<ZolVar<ZolPlmComponent>>;
  return *representations;
}

// ---- making a product

ZolPlmComponent::ZolPlmComponent(Role role, const ZolString& typeName, const ZolUnicodeString& name,
                                 ZolPlmComponent* origin)
    : ZolFeatureObject(typeName), _role(role), _origin(origin)
{
  InitAlias(name);
  ZolKnowledgeData::Attach(this)->SetType(ZolKnowledgeType::Find(typeName));
}

ZolVar<ZolPlmComponent> ZolPlmComponent::NewProduct(const ZolUnicodeString& name, const ZolString& typeName)
{
  return ZolTake(new ZolPlmComponent(Reference, typeName, name, nullptr));
}

ZolVar<ZolPlmComponent> ZolPlmComponent::NewRepresentation(const ZolUnicodeString& name, ZolBaseUnknown* data,
                                                           const ZolString& typeName)
{
  const auto made = ZolTake(new ZolPlmComponent(RepReference, typeName, name, nullptr));
  made->_data = data;
  // One without data stays out of the list, since it is searched by data. The caller's reference
  // is then the only one taken here.
  if (data) Representations().push_back(made);
  return made;
}

bool ZolPlmComponent::Holds(const ZolPlmComponent* reference) const
{
  // A component holds itself, so AddInstance also refuses to put a product into itself. The search
  // goes down through each instance to its reference, at any depth.
  if (this == reference) return true;
  for (int i = 1; i <= GetChildCount(); ++i) {
    const auto* const instance = dynamic_cast<ZolPlmComponent*>(GetChild(i));
    if (instance && instance->GetReference()->Holds(reference)) return true;
  }
  return false;
}

ZolPlmComponent* ZolPlmComponent::AddInstance(ZolPlmComponent* reference, const ZolUnicodeString& name)
{
  ZOL_CHECK_PTR(reference, return nullptr);
  ZOL_CHECK_TRUE(IsReference() && (reference->IsReference() || reference->IsRepReference()), return nullptr);
  // Keeps the structure free of loops: if A holds B, adding A to B returns null. With a loop,
  // Holds and AddOccurrences would not come to an end.
  if (reference->Holds(this)) return nullptr;
  ZolString type;
  reference->GetTypeName(type);
  const Role role = reference->IsReference() ? Instance : RepInstance;
  const auto made = ZolTake(new ZolPlmComponent(role, type, name, reference));
  AddChild(made);
  // The link lets GetUsingProducts find this instance from the reference.
  made->AddLinkTo(reference);
  return made;
}

ZolMathTransformation ZolPlmComponent::GetPlacement() const
{
  // An occurrence answers with the placement of its instance, so all occurrences of one instance
  // share it. It is not combined with the placements above; a root or a reference gets a default
  // transformation.
  const ZolPlmComponent* const instance = GetInstance();
  return instance ? instance->_placement : ZolMathTransformation();
}

std::vector<ZolPlmComponent*> ZolPlmComponent::GetUsingProducts() const
{
  std::vector<ZolPlmComponent*> products;
  // A product is listed once for each instance, so one that uses this reference twice appears
  // twice. Deleted instances are passed over.
  for (const ZolFeatureObject* instance : GetLinkSources())
    if (auto* const product = dynamic_cast<ZolPlmComponent*>(instance->GetParent());
        product && !instance->IsDeleted())
      products.push_back(product);
  return products;
}

ZolVar<ZolPlmComponent> ZolPlmComponent::Open()
{
  ZOL_CHECK_TRUE(IsReference(), return nullptr);
  ZolString type;
  ZolUnicodeString name;
  GetTypeName(type);
  GetAlias(name);
  // The origin of the root is the reference itself and not an instance, which is why GetInstance
  // gives null for a root.
  const auto root = ZolTake(new ZolPlmComponent(Occurrence, type, name, this));
  root->AddOccurrences();
  return root;
}

void ZolPlmComponent::AddOccurrences()
{
  // The children come from the reference, so every occurrence of a product repeats its content. If
  // A holds B twice and B holds C once, opening A makes five occurrences: A, two of B and two of
  // C.
  ZolPlmComponent* const product = GetReference();
  for (int i = 1; i <= product->GetChildCount(); ++i) {
    auto* const instance = dynamic_cast<ZolPlmComponent*>(product->GetChild(i));
    if (!instance) continue;
    ZolString type;
    ZolUnicodeString name;
    instance->GetTypeName(type);
    instance->GetAlias(name);
    // AddInstance adds just two roles, so what is not an Instance is taken for a RepInstance.
    const Role role = instance->IsInstance() ? Occurrence : RepOccurrence;
    const auto made = ZolTake(new ZolPlmComponent(role, type, name, instance));
    AddChild(made);
    made->AddOccurrences();
  }
}

ZolVar<ZolFeatureObject> ZolPlmComponent::FindOpenRoot(ZolBaseUnknown* object)
{
  const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(object);
  // References and instances belong to no opened tree and give null, as does an object that is not
  // a component.
  const bool isOpened = component && (component->IsOccurrence() || component->IsRepOccurrence());
  return isOpened ? component->GetRoot() : nullptr;
}

ZolPlmComponent* ZolPlmComponent::FindRepresentation(ZolBaseUnknown* object)
{
  auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(object);
  ZOL_CHECK_PTR(feature, return nullptr);
  ZolFeatureObject* const root = feature->GetRoot();
  // Inside a tree of components only a representation will do; a product or an occurrence at the
  // root gives null.
  if (auto* const component = dynamic_cast<ZolPlmComponent*>(root))
    return component->IsRepReference() ? component : nullptr;
  for (const auto& representation : Representations())
    if (representation->GetData() == root) return representation;
  ZolUnicodeString name;
  root->GetAlias(name);
  // Not a mere lookup: data met for the first time gets a representation here, and the next call
  // finds the same one. The plain pointer stays valid because root is not null and the list
  // therefore holds the component, until ForgetRepresentations is called.
  return NewRepresentation(name, root, "Drawing");
}

ZolPlmComponent* ZolPlmComponent::FindOfDocument(const ZolBaseUnknown* document)
{
  for (const auto& representation : Representations()) {
    const ZolILinkableObject_var data = representation->GetData();
    // Data that offers no ZolILinkableObject is passed over, and a null document matches nothing.
    if (data && document && ZolTake(data->GetDocument())->IsEqual(document)) return representation;
  }
  return nullptr;
}

void ZolPlmComponent::ForgetRepresentations() { Representations().clear(); }

// ---- finding one's way

ZolPlmComponent* ZolPlmComponent::GetInstance() const
{
  if (IsInstance() || IsRepInstance()) return const_cast<ZolPlmComponent*>(this);
  // An occurrence finds its instance in its origin. An opened root and a reference have none and
  // give null.
  return _origin && (_origin->IsInstance() || _origin->IsRepInstance())
             ? static_cast<ZolPlmComponent*>(_origin)
             : nullptr;
}

std::vector<const ZolPlmComponent*> ZolPlmComponent::GetPlace() const
{
  std::vector<const ZolPlmComponent*> place;
  for (auto* component = this; component;
       component = dynamic_cast<const ZolPlmComponent*>(component->GetParent()))
    place.push_back(component->GetInstance() ? component->GetInstance() : component->GetReference());
  std::ranges::reverse(place);
  return place;
}

ZolPlmComponent* ZolPlmComponent::GetReference() const
{
  // From an occurrence this takes two steps, by its instance to the reference; a component without
  // an origin is its own reference.
  return _origin ? _origin->GetReference() : const_cast<ZolPlmComponent*>(this);
}

ZolPlmComponent* ZolPlmComponent::GetOwnRepresentation() const
{
  ZolPlmComponent* const reference = GetReference();
  // A representation answers with itself, whatever its data. A product answers with the first
  // direct one whose data is a part; others are skipped and products below it are not searched.
  if (reference->IsRepReference()) return reference;
  for (int i = 1; i <= reference->GetChildCount(); ++i) {
    const auto* const instance = dynamic_cast<ZolPlmComponent*>(reference->GetChild(i));
    if (instance && instance->IsRepInstance() && ZolIPrtPart_var(instance->GetReference()->GetData()))
      return instance->GetReference();
  }
  return nullptr;
}

/** A component under one of its interfaces, with a reference for the caller. */
template <class Interface>
static HRESULT Give(ZolPlmComponent* component, Interface*& given)
{
  given = component ? ZolVar<Interface>::__CastTo(component) : nullptr;
  return given ? S_OK : E_FAIL;
}

HRESULT ZolPlmComponent::GetAdapterType(ZolString& type) { return GetTypeName(type); }

HRESULT ZolPlmComponent::GetIdentificator(ZolIAdpPLMIdentificator_var& identificator)
{
  identificator = this;
  return S_OK;
}

HRESULT ZolPlmComponent::GetRelatedInstance(ZolIPLMNavInstance*& instance)
{
  Give(GetInstance(), instance);
  return S_OK;  // the root has none
}

HRESULT ZolPlmComponent::GetRelatedInstance(ZolIPLMNavRepInstance*& instance)
{
  // Here a missing instance is a failure, unlike in the overload above. An instance of another
  // role also fails, as it does not offer the interface asked for.
  return Give(GetInstance(), instance);
}
HRESULT ZolPlmComponent::GetReference(ZolIPLMNavReference*& reference)
{
  return Give(GetReference(), reference);
}
HRESULT ZolPlmComponent::GetReference(ZolIPLMNavRepReference*& reference)
{
  return Give(GetReference(), reference);
}

HRESULT ZolPlmComponent::ListOccurrences(ZolBaseUnknown* fatherOccurrence,
                                         ZolListPtrZolIPLMComponent& occurrences)
{
  const auto* const father = ZolSysDynamicCast<ZolPlmComponent>(fatherOccurrence);
  ZOL_CHECK_PTR(father, return E_UNEXPECTED);
  for (int i = 1; i <= father->GetChildCount(); ++i) {
    auto* const child = dynamic_cast<ZolPlmComponent*>(father->GetChild(i));
    // Only direct children of the father that were opened from this very instance count; another
    // instance of the same reference is left out. The list is added to, not cleared first.
    if (child && child->_origin == this) occurrences.Append(ZolIPLMComponent_var::__CastTo(child));
  }
  return S_OK;
}

HRESULT ZolPlmComponent::ListInstances(ZolListPtrZolIPLMComponent& instances, int, int)
{
  // Lists the direct children only, instances of representations among them. The two numbers are
  // ignored.
  for (int i = 1; i <= GetChildCount(); ++i) {
    auto* const child = dynamic_cast<ZolPlmComponent*>(GetChild(i));
    if (child) instances.Append(ZolIPLMComponent_var::__CastTo(child));
  }
  return S_OK;
}

HRESULT ZolPlmComponent::GetReferenceProduct(const ZolClassId& iid, void** product)
{
  return GetReference()->QueryInterface(iid, product);
}

HRESULT ZolPlmComponent::GetRepresentationType(ZolString& type) { return GetReference()->GetTypeName(type); }

HRESULT ZolPlmComponent::GetValue(const ZolString& attribute, ZolUnicodeString& value)
{
  // No other attribute is known; for those the value stays untouched.
  if (attribute != "V_usage") return E_FAIL;
  const ZolPlmComponent* const representation = GetOwnRepresentation();
  ZolString type = "3DPart";
  // The part is tested again because GetOwnRepresentation returns a representation without looking
  // at its data. A product with a part of its own thus answers "3DPart", while one without gives
  // the type name of its reference.
  if (!representation || !ZolIPrtPart_var(representation->GetData())) GetReference()->GetTypeName(type);
  value = type;
  return S_OK;
}

HRESULT ZolPlmComponent::GetData(ZolBaseUnknown*& data)
{
  const ZolBaseUnknown_var held = _data.Get();
  // Without data the pointer is set to null and the result is E_FAIL, so callers need not clear it
  // before.
  data = held ? held->GetImpl(1) : nullptr;
  return data ? S_OK : E_FAIL;
}

// ---- on earth

HRESULT ZolPlmComponent::ConvertPoint(PLMIOmbVirtualObjectDescriptor* context, double point[3])
{
  // The context must not be null but is not used otherwise. The point is overwritten in place, and
  // stays as it was when there is no _geoLocation.
  ZOL_CHECK_PTR(context && point && _geoLocation, return E_UNEXPECTED);
  (_geoLocation->toEarth * ZolMathPoint(point)).Get(point[0], point[1], point[2]);
  return S_OK;
}

HRESULT ZolPlmComponent::GetAxisNames(ZolUnicodeString& first, ZolUnicodeString& second,
                                      ZolUnicodeString& third)
{
  ZOL_CHECK_PTR(_geoLocation, return E_UNEXPECTED);
  first = _geoLocation->axes[0];
  second = _geoLocation->axes[1];
  third = _geoLocation->axes[2];
  return S_OK;
}
