/*
 * Switches framing and back plane for whole lists of view clippings, and fits the frame of a
 * single clipping to part of its view. The list services pass over an entry without the clipping
 * interface and report E_INVALIDARG at the end, so the other entries are changed all the same. The
 * two reframing services share one helper and differ only in the elements they measure.
 */
#include "ZolQeuClippingToolbox.h"

#include "Zol2DBoundingBox.h"
#include "ZolGeneratedItem.h"
#include "ZolIWkvClipping.h"
#include "ZolViewObject.h"

namespace {

/** Frames the elements of a view that are, or are not, generated from the 3D model. */
HRESULT Reframe(const ZolBaseUnknown_var& object, bool generated)
{
  const ZolIWkvClipping_var clipping = object;
  ZolViewObject* const view = ZolViewObject::Find(clipping);
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  const Zol2DBoundingBox box = view->GetContentBox([generated](const ZolFeatureObject& element) {
    return (dynamic_cast<const ZolGeneratedItem*>(&element) != nullptr) == generated;
  });
  // With nothing to enclose, the frame keeps its former bounds.
  if (box.IsEmpty()) return S_FALSE;
  // Only the bounds are set here; the clipping type stays as it was.
  return clipping->SetFrame(box.GetXMin(), box.GetXMax(), box.GetYMin(), box.GetYMax());
}

}  // namespace

HRESULT ZolQeuClippingToolbox::SetClippingFrame(const ZolListValZolBaseUnknown_var& clippings, int on)
{
  HRESULT result = S_OK;
  for (const ZolIWkvClipping_var clipping : clippings) {
    ZOL_CHECK_HANDLER(clipping, result = E_INVALIDARG; continue);
    int type = ZolIWkvClipping::None;
    clipping->GetClippingType(&type);
    // On replaces whatever type was set before, also a circular or polygonal one.
    if (on)
      clipping->SetClippingType(ZolIWkvClipping::Frame);
    else if (type == ZolIWkvClipping::Frame)
      clipping->SetClippingType(ZolIWkvClipping::None);
  }
  return result;
}

HRESULT ZolQeuClippingToolbox::SetBackClippingPlane(const ZolListValZolBaseUnknown_var& clippings, int on)
{
  HRESULT result = S_OK;
  for (const ZolIWkvClipping_var clipping : clippings) {
    ZOL_CHECK_HANDLER(clipping, result = E_INVALIDARG; continue);
    clipping->SetBackClippingPlaneActivation(on != 0);
  }
  return result;
}

HRESULT ZolQeuClippingToolbox::ReframeOnViewContent(const ZolBaseUnknown_var& clipping)
{
  return Reframe(clipping, false);
}

HRESULT ZolQeuClippingToolbox::ReframeOnViewBackground(const ZolBaseUnknown_var& clipping)
{
  return Reframe(clipping, true);
}
