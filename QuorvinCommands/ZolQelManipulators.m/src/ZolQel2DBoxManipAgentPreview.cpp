/*
 * Holds what the agent wants shown during a manipulation and draws it: the snapped box and the
 * mark at the rotation centre. The preview object is plain state, namely the box, a converter and
 * two flags; the drawing extension reads that state anew at each build. The agent sets a flag and
 * then dispatches a modification, for which the preview carries a model events extension. The box
 * itself is asked for its geometry at drawing time, so no copy of its size can grow stale.
 */
#include "ZolQel2DBoxManipAgentPreview.h"

#include "ZolExtIModelEvents.h"
#include "ZolHandleDrawing.h"
#include "ZolIGraphicProperties.h"
#include "ZolPathElement.h"
#include "ZolQel2DBoxManipulatableProxyVisuExt.h"
#include "ZolQel2DFilledPolygonRep.h"
#include "ZolQel2DPixelImageRep.h"
#include "ZolQozVisuToolbox.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQel2DBoxManipAgentPreview, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDrw2DBoxManipAgentPreview, Implementation, ZolQel2DBoxManipAgentPreview, "ZolNull");

class ZolEQel2DBoxManipAgentPreviewModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEQel2DBoxManipAgentPreviewModelEvents);
};
ZOL_REGISTER(ZolEQel2DBoxManipAgentPreviewModelEvents, DataExtension, ZolIModelEvents,
             "ZolQel2DBoxManipAgentPreview");
ZOL_TIE(ZolIModelEvents, ZolEQel2DBoxManipAgentPreviewModelEvents);

ZolQel2DBoxManipAgentPreview::ZolQel2DBoxManipAgentPreview(ZolPathElement* planeContext,
                                                           ZolI2DBoxManipulatable* object)
    : _object(object), _planeContext(planeContext)
{
  ZOL_CHECK_HANDLER(_object);
}

ZolI2DBoxManipulatable_var ZolQel2DBoxManipAgentPreview::GetManipulatableObject() const { return _object; }

HRESULT ZolQel2DBoxManipAgentPreview::GetPlaneContextPathElement(ZolPathElement*& path) const
{
  path = _planeContext;
  // The caller receives a counted reference and has to release it. A preview without a context
  // gives null and still S_OK.
  if (path) path->AddRef();
  return S_OK;
}

void ZolQel2DBoxManipAgentPreview::SetCoordConverter(const ZolQozCoordConverter* converter)
{
  // Stores a copy, so the caller may destroy its converter afterwards; null goes back to a
  // default-constructed one.
  _converter = converter ? *converter : ZolQozCoordConverter();
}

void ZolQel2DBoxManipAgentPreview::SetRootToManipulatedObjectPlaneTransformation(
    const ZolMathTransformation& toPlane)
{
  _rootToPlane = toPlane;
}

// ---- drawing

class ZolQel2DBoxManipAgentPreviewVisuExt : public ZolExtIVisu {
  ZOL_CLASS(ZolQel2DBoxManipAgentPreviewVisuExt);

public:
  // Stays abstract: a derived extension supplies BuildRep and is registered for the preview class
  // that it draws, using Build2DRep for the content.
  ZolRep* BuildRep() override = 0;

protected:
  Zol2DBagRep* Build2DRep() const;
};
ZOL_REGISTER(ZolQel2DBoxManipAgentPreviewVisuExt, DataExtension, ZolI2DGeoVisu, "ZolNull");

class ZolEQel2DBoxManipAgentPreview2DGeoVisu : public ZolQel2DBoxManipAgentPreviewVisuExt {
  ZOL_CLASS(ZolEQel2DBoxManipAgentPreview2DGeoVisu);

public:
  ZolRep* BuildRep() override { return Build2DRep(); }
};
ZOL_REGISTER(ZolEQel2DBoxManipAgentPreview2DGeoVisu, DataExtension, ZolI2DGeoVisu,
             "ZolDrw2DBoxManipAgentPreview");
ZOL_TIE(ZolI2DGeoVisu, ZolEQel2DBoxManipAgentPreview2DGeoVisu);

/** The box in the colour of what is preselected. */
static void DrawSnapped(Zol2DBagRep& bag, const std::array<float, 8>& box, ZolGraphicAttributeSet attributes,
                        ZolViewer& viewer)
{
  // The attributes come by value, so the colours set here do not leak into what the caller draws
  // next.
  ZolSetSnapColor(attributes, viewer);
  bag.AddChild(new ZolQel2DFilledPolygonRep(0, 4, box.data(), attributes));

  attributes.SetColorIndex(ZolPreselectedColor);
  auto* const outline = new Zol2DPolygonRep(box.data(), 4, ZolFillOutline);
  outline->SetGraphicAttributeSet(attributes);
  bag.AddChild(outline);
}

Zol2DBagRep* ZolQel2DBoxManipAgentPreviewVisuExt::Build2DRep() const
{
  auto* const bag = new Zol2DBagRep;
  ZolGraphicAttributeSet attributes;
  // The preview must not be picked, or it could take the mouse from the handles that it overlaps.
  attributes.SetPickable(0);
  attributes.SetThickness(2);
  ZolQozVisuToolbox::SetVisualPriority(18, attributes);

  const auto* const preview = dynamic_cast<ZolQel2DBoxManipAgentPreview*>(GetImpl());
  // Without its preview or object the drawing is an empty bag, not null.
  ZOL_CHECK_PTR(preview, return bag);
  const ZolQozCoordConverter toSheet = preview->GetCoordConverter();
  const ZolI2DBoxManipulatable_var object = preview->GetManipulatableObject();
  ZOL_CHECK_HANDLER(object, return bag);

  if (preview->GetSnapFlag()) {
    ZolMathPoint2D corner;
    ZolMathVector2D width, height;
    object->GetBottomLeftCorner(corner);
    object->GetOverallDimensions(width, height);
    ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
    // Null is returned in this case, so nobody else would free the bag; it has to go before the
    // check leaves the method.
    if (!viewer) bag->Destroy();
    ZOL_CHECK_PTR(viewer, return nullptr);
    DrawSnapped(*bag, ZolQel2DBoxManipulatableProxyVisuExt::RetrievePolygon(toSheet, corner, width, height),
                attributes, *viewer);
  }
  if (preview->GetRotationCenterFlag()) {
    ZolMathPoint2D centre;
    object->GetRotationCenter(centre);
    // The object gives the centre in its own coordinates, while the bag is drawn in those of the
    // sheet.
    toSheet.LeafToTop(centre);
    const ZolMathPoint2Df at(centre);
    bag->AddChild(new ZolQel2DPixelImageRep(at.GetX(), at.GetY(), "I_QelHotPoint.png", 3.5f, 3.5f));
  }
  // Carries the object's show mode over to the preview, if the object has graphic properties at
  // all.
  if (const ZolIGraphicProperties_var properties = object)
    bag->SetShowMode(properties->GetShowMode() != 1, 0);
  return bag;
}
