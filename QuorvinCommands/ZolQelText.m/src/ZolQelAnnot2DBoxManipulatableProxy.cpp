/*
 * Lets a 2D box manipulator move and rotate a drawing annotation: it reports the annotation's
 * corner, size, centre and angle, and writes the user's transformation back to it. The model
 * queries fetch the annotation afresh from the proxied object and give E_UNEXPECTED when there is
 * none. UsePhantom has to run before TransformModel, because it stores the kind of manipulation
 * that decides whether the transformation is read as a rotation or as a translation.
 */
#include "ZolQelAnnot2DBoxManipulatableProxy.h"

#include "ZolAnnotationCorners.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolPathElement.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolQelAnnot2DBoxManipulatableProxy, Implementation, ZolQel2DBoxManipulatableProxy, "ZolNull");
ZOL_BOA(ZolI2DBoxManipulatable, ZolQelAnnot2DBoxManipulatableProxy);
ZOL_REGISTER(ZolDrwAnnot2DBoxManipulatableProxy, Implementation, ZolQelAnnot2DBoxManipulatableProxy,
             "ZolNull");

// Null when the proxied object does not implement ZolIDrwAnnotationComponent, so callers have to
// test the result.
ZolIDrwAnnotationComponent_var ZolQelAnnot2DBoxManipulatableProxy::GetAnnotation() const
{
  const ZolIDrwAnnotationComponent_var annotation = GetProfixiedObject();
  ZOL_CHECK_HANDLER(annotation);
  return annotation;
}

HRESULT ZolQelAnnot2DBoxManipulatableProxy::GetModelBottomLeftCorner(ZolMathPoint2D& corner) const
{
  const ZolIDrwAnnotationComponent_var annotation = GetAnnotation();
  if (!annotation) return E_UNEXPECTED;
  corner = ZolAnnotationCorners(annotation).bottomLeft;
  return S_OK;
}

// Both dimensions are vectors and not lengths. They come from the same corner helper as the bottom
// left corner, so the three together describe one box.
HRESULT ZolQelAnnot2DBoxManipulatableProxy::GetModelOverallDimensions(ZolMathVector2D& width,
                                                                      ZolMathVector2D& height) const
{
  const ZolIDrwAnnotationComponent_var annotation = GetAnnotation();
  if (!annotation) return E_UNEXPECTED;
  const ZolAnnotationCorners corners(annotation);
  width = corners.GetWidth();
  height = corners.GetHeight();
  return S_OK;
}

HRESULT ZolQelAnnot2DBoxManipulatableProxy::GetModelRotationCenter(ZolMathPoint2D& centre) const
{
  const ZolIDrwAnnotationComponent_var annotation = GetAnnotation();
  if (!annotation) return E_UNEXPECTED;
  centre = annotation->GetPosition();
  return S_OK;
}

HRESULT ZolQelAnnot2DBoxManipulatableProxy::GetMoveSnappingPoint(ZolMathPoint2D& point) const
{
  return GetModelRotationCenter(point);
}

// Gives the angle as the annotation holds it and adapts only the direction from which it is
// measured. That direction stays (1, 0) when the annotation has an orientation reference or when
// there is no path to convert along.
HRESULT ZolQelAnnot2DBoxManipulatableProxy::GetModelOrientation(const ZolPathElement* path, double& angle,
                                                                ZolMathVector2D& direction) const
{
  direction.Set(1, 0);
  const ZolIDrwAnnotationComponent_var annotation = GetAnnotation();
  if (!annotation) return E_UNEXPECTED;
  angle = annotation->GetAngle();
  // Measured on the sheet: from the direction that is horizontal there.
  if (!annotation->GetOrientationReference() && path) ZolQozCoordConverter(path).TopToLeaf(direction);
  return S_OK;
}

// Returns 1 for a rotation and 0 for a move. Any other kind fails the check, also gives 0 and
// leaves the stored kind as it was.
unsigned char ZolQelAnnot2DBoxManipulatableProxy::UsePhantom(Manipulation& kind)
{
  ZOL_CHECK_TRUE(kind == ManipMove || kind == ManipRotate, return 0);
  _kind = kind;
  return kind == ManipRotate;
}

HRESULT ZolQelAnnot2DBoxManipulatableProxy::TransformModel(const ZolMathTransformation2D& move)
{
  const ZolIDrwAnnotationComponent_var annotation = GetAnnotation();
  if (!annotation) return E_UNEXPECTED;
  if (_kind == ManipRotate) {
    ZolMathPoint2D centre;
    double angle = 0;
    move.IsRotation(centre, angle);
    // The transformation gives radians and the annotation works in degrees, and the turn is added
    // to the present angle: at 30 degrees, a turn of pi/2 gives 120. The centre is not needed
    // here.
    annotation->SetAngle(annotation->GetAngle() + angle * ZolRadianToDegree);
  } else if (_kind == ManipMove) {
    // Only the offset is passed on, so the annotation shifts relative to where it is.
    const ZolMathVector2D way = move.GetTranslation();
    annotation->Translate(way.GetX(), way.GetY());
  }
  // The annotation has already changed here; a failed event gives E_UNEXPECTED but does not take
  // the change back.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(annotation, ZolBaseUnknown::ClassId())),
                 return E_UNEXPECTED);
  return S_OK;
}

// BuildPathFromView works on the sub-path that GetSubPath gave, and that same pointer is returned.
// The annotation's interface is checked before the sub-path is requested, so a missing interface
// ends the call early.
ZolPathElement* ZolQelAnnot2DBoxManipulatableProxy::GetPathElement(const ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolIQozBuildPathFromView_var annotation = GetProfixiedObject();
  ZOL_CHECK_HANDLER(annotation, return nullptr);
  ZolPathElement* const whole = path->GetSubPath(ZolIAnnBaseFactory::ClassName());
  ZOL_CHECK_PTR(whole, return nullptr);
  annotation->BuildPathFromView(whole);
  return whole;
}
