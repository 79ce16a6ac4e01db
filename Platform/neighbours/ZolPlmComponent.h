#pragma once
#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath3D.h"

ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIAdpPLMIdentificator, ZolIPLMNavInstance, ZolIPLMNavReference,
            ZolIPLMNavRepInstance, ZolIPLMNavRepReference);

/**
 * A component of the product structure.
 * A product reference holds its instances, of products and of representations; each leads to its own reference. Once a
 * root is opened, occurrences stand for the instances below it.
 */
class ZolPlmComponent : public ZolFeatureObject {
  ZOL_CLASS(ZolPlmComponent);

public:
  enum Role {
    Reference,
    Instance,
    Occurrence,
    RepReference,
    RepInstance,
    RepOccurrence,
  };

  /** A product, or a representation: then `data` is its part or drawing, which it does not keep alive. */
  static ZolVar<ZolPlmComponent> NewProduct(const ZolUnicodeString& name,
                                            const ZolString& typeName = "VPMReference");
  static ZolVar<ZolPlmComponent> NewRepresentation(const ZolUnicodeString& name,
                                                   ZolBaseUnknown* data = nullptr,
                                                   const ZolString& typeName = "3DShape");
  /** Uses a reference in this product. Null when that would make a product part of itself. */
  ZolPlmComponent* AddInstance(ZolPlmComponent* reference, const ZolUnicodeString& name);
  /** The root occurrence of this product, with one for each instance below it. */
  ZolVar<ZolPlmComponent> Open();
  /** The root under which an occurrence was opened, null for anything else. Who keeps that goes on meaning the occurrence when
   * everybody else has closed it. */
  static ZolVar<ZolFeatureObject> FindOpenRoot(ZolBaseUnknown* object);
  /** The representation that holds an object of a document. Each document has one. */
  static ZolPlmComponent* FindRepresentation(ZolBaseUnknown* object);
  /** The representation whose data lies in this document, or null. */
  static ZolPlmComponent* FindOfDocument(const ZolBaseUnknown* document);
  static void ForgetRepresentations();

  bool IsReference() const { return _role == Reference; }
  bool IsInstance() const { return _role == Instance; }
  bool IsOccurrence() const { return _role == Occurrence; }
  bool IsRepReference() const { return _role == RepReference; }
  bool IsRepInstance() const { return _role == RepInstance; }
  bool IsRepOccurrence() const { return _role == RepOccurrence; }
  bool IsOfProduct() const { return _role <= Occurrence; }
  /** Of an occurrence, null for the root; of an instance, itself. */
  ZolPlmComponent* GetInstance() const;
  /** The product from which it is counted, and the instances that lead on from there: the same however often that product is
   * opened. */
  std::vector<const ZolPlmComponent*> GetPlace() const;
  /** Where an instance stands in its product; an occurrence stands where its instance does. */
  ZolMathTransformation GetPlacement() const;
  void SetPlacement(const ZolMathTransformation& placement) { Assign(_placement, placement); }
  /** The products that hold an instance of this reference. */
  std::vector<ZolPlmComponent*> GetUsingProducts() const;
  /** What it stands for in the end: of a reference, itself. */
  ZolPlmComponent* GetReference() const;
  ZolBaseUnknown_var GetData() const { return _data.Get(); }
  /** Whether the other stands in this one, at any depth; each holds itself. */
  bool Holds(const ZolPlmComponent* reference) const;
  /** What it stands for, when that is a representation; of a 3D part, the representation that it holds. Else null. */
  ZolPlmComponent* GetOwnRepresentation() const;

  /** Where a product lies on earth: the frame of its coordinates there, and the names of their axes. */
  struct GeoLocation {
    ZolMathTransformation toEarth;
    ZolUnicodeString axes[3];
  };
  void SetGeoLocation(const GeoLocation& location)
  {
    _geoLocation = std::make_shared<const GeoLocation>(location);
  }
  bool IsGeoLocated() const { return _geoLocation != nullptr; }
  HRESULT ConvertPoint(PLMIOmbVirtualObjectDescriptor* context, double point[3]);
  HRESULT GetAxisNames(ZolUnicodeString& first, ZolUnicodeString& second, ZolUnicodeString& third);

  HRESULT GetAdapterType(ZolString& type);
  HRESULT GetIdentificator(ZolIAdpPLMIdentificator_var& identificator);
  HRESULT GetRelatedInstance(ZolIPLMNavInstance*& instance);
  HRESULT GetRelatedInstance(ZolIPLMNavRepInstance*& instance);
  HRESULT GetRelatedReference(ZolIPLMNavReference*& reference) { return GetReference(reference); }
  HRESULT GetRelatedReference(ZolIPLMNavRepReference*& reference) { return GetReference(reference); }
  HRESULT GetReference(ZolIPLMNavReference*& reference);
  HRESULT GetReference(ZolIPLMNavRepReference*& reference);
  HRESULT ListOccurrences(ZolBaseUnknown* fatherOccurrence, ZolListPtrZolIPLMComponent& occurrences);
  HRESULT ListInstances(ZolListPtrZolIPLMComponent& instances, int depth, int kind);
  HRESULT GetReferenceProduct(const ZolClassId& iid, void** product);
  HRESULT GetRepresentationType(ZolString& type);
  /** "V_usage" of a 3D part and of its representation is "3DPart", of others the type of what they stand for. */
  HRESULT GetValue(const ZolString& attribute, ZolUnicodeString& value);
  HRESULT GetData(ZolBaseUnknown*& data);

protected:
  ZolPlmComponent(const ZolPlmComponent&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolPlmComponent(*this); }

private:
  ZolPlmComponent(Role role, const ZolString& typeName, const ZolUnicodeString& name,
                  ZolPlmComponent* origin);
  void AddOccurrences();

  Role _role;
  ZolVar<ZolPlmComponent>
      _origin;  // of an occurrence its instance, for the root its reference; of an instance its reference
  ZolBaseUnknown_WR _data;
  ZolMathTransformation _placement;
  std::shared_ptr<const GeoLocation> _geoLocation;
};
