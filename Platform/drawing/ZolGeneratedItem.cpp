/*
 * Answers which 3D object, product, geometry and faces a generated item comes from, and lists such
 * items for a view. SetSource and AddFace store the sources as weak references, and the queries
 * turn them back through Give, failing once an object is gone. For generated views, two extensions
 * lead from ZolIDrwResult to ZolIHlrView, which goes through the view's children and gives all
 * items or those of one 3D object.
 */
#include "ZolGeneratedItem.h"

#include "ZolI2DCurve.h"
#include "ZolIDftLinkableObject.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwConnector.h"
#include "ZolIDrwResult.h"
#include "ZolIHlrView.h"
#include "ZolPlmComponent.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolGeneratedCurve, Implementation, ZolCurveObject, "ZolNull");
ZOL_REGISTER(ZolGeneratedPoint, Implementation, ZolPointObject, "ZolNull");
ZOL_REGISTER(ZolConnectorObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolI2DCurve, ZolGeneratedCurve);
ZOL_TIE(ZolIDrawItem, ZolGeneratedCurve);
ZOL_TIE(ZolIDrawItem, ZolGeneratedPoint);
ZOL_TIE(ZolIDrwConnector, ZolConnectorObject);

static HRESULT Give(const ZolBaseUnknown_WR& kept, ZolBaseUnknown_var& given)
{
  given = kept.Get();
  // An object that is still held but has become null counts as gone, so S_OK always comes with a
  // usable object.
  if (given && given->IsNull()) given = nullptr;
  return given ? S_OK : E_FAIL;
}

void ZolGeneratedItem::SetSource(const ZolBaseUnknown_var& linked, const ZolBaseUnknown_var& geometry)
{
  _linked = ZolBaseUnknown_WR(linked);
  _geometry = ZolBaseUnknown_WR(geometry);
  _root = ZolPlmComponent::FindOpenRoot(linked);
}

HRESULT ZolGeneratedItem::GetLinkedObject(ZolBaseUnknown_var& object) { return Give(_linked, object); }

HRESULT ZolGeneratedItem::GetGeneratingElement(ZolIDftLinkableObject_var& element, int)
{
  ZolBaseUnknown_var linked;
  const HRESULT result = Give(_linked, linked);
  element = linked;
  // Also fails when the object is there but does not offer the interface.
  return element ? result : E_FAIL;
}

HRESULT ZolGeneratedItem::GetProduct(ZolIDftLinkableObject_var& product)
{
  product = nullptr;
  ZolBaseUnknown_var linked;
  if (FAILED(Give(_linked, linked))) return E_FAIL;
  const ZolPlmComponent* const representation = ZolPlmComponent::FindRepresentation(linked);
  // Without a representation the list is empty, which ends in the same failure as a representation
  // that no product uses.
  const auto products = representation ? representation->GetUsingProducts() : std::vector<ZolPlmComponent*>();
  if (products.empty()) return E_FAIL;
  // When several products use the representation, the first one stands for all.
  product = products.front();
  return S_OK;
}

HRESULT ZolGeneratedItem::GetGeometry(ZolBaseUnknown_var& geometry, int, int, int)
{
  return Give(_geometry, geometry);
}

void ZolGeneratedItem::FindFaces(int viewing, int surface, ZolListValZolBaseUnknown_var& faces) const
{
  // Both codes must match. Faces that are gone are left out silently, so the list may stay as it
  // was.
  for (const Face& known : _faces)
    if (ZolBaseUnknown_var face;
        known.viewing == viewing && known.surface == surface && SUCCEEDED(Give(known.face, face)))
      faces.Append(face);
}

HRESULT ZolConnectorObject::GetGeometry(ZolBaseUnknown_var& geometry) { return Give(_geometry, geometry); }

void ZolGeneratedCurve::Transform(const ZolMathTransformation2D& similarity)
{
  ZolCurveObject::Transform(similarity);
  if (!_axis) return;
  // The axis has to follow the curve, or it would stay at the old place. Both ends are read from
  // the old axis before the new pair replaces it.
  const auto& [from, to] = *_axis;
  Assign(_axis, std::array{similarity * from, similarity * to});
}

namespace {

/** The generated content of a view. */
class ZolHiddenLineResult : public ZolIHlrView {
  ZOL_CLASS(ZolHiddenLineResult);

public:
  HRESULT GetItems(ZolListValZolBaseUnknown_var& items) override
  {
    return Append(items, [](ZolIDrawItem&) { return true; });
  }
  HRESULT GetItemsOf(const ZolBaseUnknown_var& linked, ZolListValZolBaseUnknown_var& items) override
  {
    ZOL_CHECK_HANDLER(linked, return E_INVALIDARG);
    // Items whose 3D object is gone fail here and are left out, though GetItems still lists them.
    return Append(items, [&linked](ZolIDrawItem& item) {
      ZolBaseUnknown_var shown;
      return SUCCEEDED(item.GetLinkedObject(shown)) && shown == linked;
    });
  }

private:
  template <class Wanted>
  HRESULT Append(ZolListValZolBaseUnknown_var& items, Wanted isWanted) const
  {
    // The cast is not tested: the extension is made only for a ZolViewObject, which
    // MakeForGenerated checks.
    const auto* const view = dynamic_cast<ZolFeatureObject*>(GetImpl());
    // Children that are no draw items are passed over; finding none is still S_OK.
    for (int i = 1; i <= view->GetChildCount(); ++i)
      if (const ZolIDrawItem_var item = view->GetChild(i); item && isWanted(*item)) items.Append(item);
    return S_OK;
  }
};

class ZolGenerationResult : public ZolIDrwResult {
  ZOL_CLASS(ZolGenerationResult);

public:
  HRESULT GetHlrView(ZolIHlrView_var& view) override
  {
    // Asks the same view for its other interface, which comes from the binding below.
    view = GetImpl();
    return view ? S_OK : E_FAIL;
  }
};

ZOL_REGISTER(ZolHiddenLineResult, CodeExtension, ZolIHlrView, "ZolViewObject");
ZOL_REGISTER(ZolGenerationResult, CodeExtension, ZolIDrwResult, "ZolViewObject");

/** Drawn views offer neither. */
template <class Interface, class Extension>
ZolBaseUnknown* MakeForGenerated(ZolBaseUnknown* impl)
{
  const auto* const view = dynamic_cast<ZolViewObject*>(impl);
  // Null tells the caller that the view does not have the interface.
  return view && view->IsGenerated() ? ZolFindTarget<Extension>(Interface::ClassId(), impl) : nullptr;
}

}  // namespace

ZOL_BIND(ZolIHlrView, ZolHiddenLineResult, (&MakeForGenerated<ZolIHlrView, ZolHiddenLineResult>));
ZOL_BIND(ZolIDrwResult, ZolGenerationResult, (&MakeForGenerated<ZolIDrwResult, ZolGenerationResult>));
