/*
 * Tells which objects a generated drawing item stands for when the attributes that a text can show
 * are listed. GetRelatedObjectList first describes the 3D element that generated the item, if
 * there is one, and then the reference of the product that holds it. DescribeReferenceProduct
 * finds that product through the item and returns null at the first step that fails, in which case
 * the picked object takes its place.
 */
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolIDftLinkableObject.h"
#include "ZolIDrawItem.h"
#include "ZolIPrdObject.h"
#include "ZolQelAttrLinkRelatedObjectAdapter.h"
#include "ZolQelTextAttrLinkToolbox.h"
#include "ZolQelVODToolbox.h"

/** A generated item stands for the 3D element that it shows, and for the product that holds it. */
class ZolEDrwItemZolIQelAttrLinkRelatedObject : public ZolQelAttrLinkRelatedObjectAdapter {
  ZOL_CLASS(ZolEDrwItemZolIQelAttrLinkRelatedObject);

public:
  // The element, if found, comes before the product or picked object. Fails only when the item is
  // missing, or when there is neither a product nor a picked object.
  HRESULT GetRelatedObjectList(PLMIOmbVirtualObjectDescriptor_var& picked,
                               ZolListValZolBaseUnknown_var& related) override;
};

ZOL_REGISTER(ZolEDrwItemZolIQelAttrLinkRelatedObject, CodeExtension, ZolIQelAttrLinkRelatedObject,
             "ZolDrwItemCurve", "ZolEarlyGenPoint", "ZolEarlyGenItem");
ZOL_BOA(ZolIQelAttrLinkRelatedObject, ZolEDrwItemZolIQelAttrLinkRelatedObject);

/** Null without one. */
static PLMIOmbVirtualObjectDescriptor_var DescribeReferenceProduct(const ZolIDrawItem_var& item)
{
  // Goes from the item to its product and from there to the reference product.
  ZolIDftLinkableObject_var holder;
  if (FAILED(item->GetProduct(holder))) return nullptr;
  const auto descriptor = ZolTake(ZolQelVODToolbox::CreateVODFromDftLO(holder));
  ZOL_CHECK_HANDLER(descriptor, return nullptr);
  const ZolBaseUnknown_var object = ZolQelTextAttrLinkToolbox::GetTargetedObject(descriptor);
  ZOL_CHECK_HANDLER(object, return nullptr);
  const ZolIPrdObject_var product = object;
  if (!product) return nullptr;

  void* found = nullptr;
  const HRESULT hasReference = product->GetReferenceProduct(ZolIPrdObject::ClassId(), &found);
  const auto reference = ZolTake(static_cast<ZolIPrdObject*>(found));
  ZOL_CHECK_TRUE(SUCCEEDED(hasReference) && reference, return nullptr);
  // The clone takes over the product's descriptor with the reference as its last element. It is
  // handed out only once Complete has succeeded.
  const auto described = ZolQelTextAttrLinkToolbox::CloneWithLastElement(descriptor, reference);
  ZOL_CHECK_TRUE(described && SUCCEEDED(described->Complete(0)), return nullptr);
  return described;
}

HRESULT ZolEDrwItemZolIQelAttrLinkRelatedObject::GetRelatedObjectList(
    PLMIOmbVirtualObjectDescriptor_var& picked, ZolListValZolBaseUnknown_var& related)
{
  related.RemoveAll();
  const ZolIDrawItem_var item = GetImpl();
  ZOL_CHECK_HANDLER(item, return E_UNEXPECTED);
  ZolIDftLinkableObject_var element;
  // An item without a generating element, or with one that can't be described, is no error; the
  // list then holds just one entry.
  if (SUCCEEDED(item->GetGeneratingElement(element, 0)))
    if (const auto descriptor = ZolTake(ZolQelVODToolbox::CreateVODFromDftLO(element)))
      related.Append(descriptor);

  const PLMIOmbVirtualObjectDescriptor_var product = DescribeReferenceProduct(item);
  ZOL_CHECK_HANDLER(product || picked, return E_UNEXPECTED);
  related.Append(product ? product : picked);
  return S_OK;
}
