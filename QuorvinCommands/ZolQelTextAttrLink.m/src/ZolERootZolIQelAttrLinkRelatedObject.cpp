/*
 * Tells which objects a drawing or part stands for when the attributes that a text can show are
 * listed. GetRelatedObjectList gives its PLM representation, then the picked object and last its
 * first parameter set, if it has one. The representation and the set get new descriptors through
 * Describe, while the picked one is passed on unchanged.
 */
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolIPLMComponent.h"
#include "ZolIParmPublisher.h"
#include "ZolIVrnParameterSet.h"
#include "ZolParmServices.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelAttrLinkRelatedObjectAdapter.h"
#include "ZolQelTextAttrLinkToolbox.h"
#include "ZolQelVODToolbox.h"

/** A drawing or part stands for its representation, itself and its first parameter set. */
class ZolERootZolIQelAttrLinkRelatedObject : public ZolQelAttrLinkRelatedObjectAdapter {
  ZOL_CLASS(ZolERootZolIQelAttrLinkRelatedObject);

public:
  HRESULT GetRelatedObjectList(PLMIOmbVirtualObjectDescriptor_var& picked,
                               ZolListValZolBaseUnknown_var& related) override;
};

ZOL_REGISTER(ZolERootZolIQelAttrLinkRelatedObject, CodeExtension, ZolIQelAttrLinkRelatedObject, "DrwDrawing",
             "MechanicalPart");
ZOL_BOA(ZolIQelAttrLinkRelatedObject, ZolERootZolIQelAttrLinkRelatedObject);

// Starts from a new descriptor, so nothing of the picked object's descriptor is carried over.
static PLMIOmbVirtualObjectDescriptor_var Describe(const ZolBaseUnknown_var& object)
{
  return ZolQelTextAttrLinkToolbox::CloneWithLastElement(ZolTake(ZolQelVODToolbox::CreateNewVOD()), object);
}

HRESULT ZolERootZolIQelAttrLinkRelatedObject::GetRelatedObjectList(PLMIOmbVirtualObjectDescriptor_var& picked,
                                                                   ZolListValZolBaseUnknown_var& related)
{
  related.RemoveAll();
  ZOL_CHECK_HANDLER(picked, return E_UNEXPECTED);
  ZolIPLMComponent_var representation;
  ZolQeiPLMComponentsToolbox::GetPLMRepresentation(GetImpl(), representation);
  ZOL_CHECK_HANDLER(representation, return E_UNEXPECTED);
  const PLMIOmbVirtualObjectDescriptor_var first = Describe(representation);
  ZOL_CHECK_HANDLER(first, return E_UNEXPECTED);
  related.Append(first);
  related.Append(picked);

  // From here on a failure leaves the first two entries in the list, so a caller must look at the
  // result before using it.
  const ZolIParmPublisher_var publisher = GetImpl();
  ZOL_CHECK_HANDLER(publisher, return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var sets;
  ZolVrnMigrateServices::GetDirectChildren(publisher, ZolIVrnParameterSet::ClassId(), sets);
  // Having no parameter set is a normal case: the representation and the picked object are enough.
  if (!sets.Size()) return S_OK;
  ZOL_CHECK_TRUE(sets.Size() == 1);
  // The list counts from 1, so this is the first set; further sets are not described.
  const PLMIOmbVirtualObjectDescriptor_var set = Describe(sets[1]);
  ZOL_CHECK_HANDLER(set, return E_UNEXPECTED);
  related.Append(set);
  return S_OK;
}
