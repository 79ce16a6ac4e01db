// Links to the element that an annotation stands on.
#include "IDMCurve2D.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwAnndDecodeLeaf.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolI2DCurve.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIDetail.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDetailCallout.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwOrientable.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIQelAnnotationEditor.h"
#include "ZolISketch.h"
#include "ZolISpecObject.h"
#include "ZolPathElement.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAssocInfosDim.h"
#include "ZolSettingRepository.h"
#include "ZolViewerEvents.h"

namespace {

HRESULT SetPositionLinkMode(const ZolIDrwAnnotation_var& annotation, int mode)
{
  ZolIDrwAssociativePosition_var position;
  ZOL_CHECK_TRUE(SUCCEEDED(annotation->GetAssociativePosition(position)), return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(position, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(position->SetLinkMode(mode)), return E_UNEXPECTED);
  return S_OK;
}

/** Puts the leaf of the path on what was picked. */
bool PlaceOn(ZolBaseUnknown* infos, ZolPathElement* path)
{
  if (!infos) return false;
  ZolQelAnnotPositionMng manager;
  manager.AddReferenceElement(path);
  manager.AddAssociativeInfos(infos);
  return manager.Run() == S_OK;
}

/** An annotation or a leader. */
template <class Element>
bool IsLinked(const Element& element)
{
  ZolIDrwAssociativeOrientation_var orientation;
  element->GetAssociativeOrientation(orientation);
  ZolIDrwAssociativePosition_var position;
  element->GetAssociativePosition(position);
  return orientation || position;
}

}  // namespace

HRESULT ZolDrwAnnotationServices::CreateAssociativePosition(ZolBaseUnknown_var& annotationObject,
                                                            ZolBaseUnknown_var& reference,
                                                            unsigned char placed,
                                                            ZolAssPositioningBehavior behavior,
                                                            ZolAssProjectingMode mode)
{
  if (!reference) return S_OK;
  const ZolIDrwAnnotation_var annotation = annotationObject;
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);
  const HRESULT created = annotation->CreateAssociativePosition(reference, 0.0, placed, behavior, mode);
  if (FAILED(created)) return created;

  int linkMode = 1;
  const ZolIQelAnnotationEditor_var editor = annotation;
  ZOL_CHECK_HANDLER(editor);
  if (editor) ZOL_CHECK_TRUE(SUCCEEDED(editor->GetDefaultPositionLinkMode(&linkMode)), linkMode = 1);
  SetPositionLinkMode(annotation, linkMode);
  return S_OK;
}

HRESULT ZolDrwAnnotationServices::ManageAssociativity(ZolPathElement* path, ZolBaseUnknown_var& reference,
                                                      ZolBaseUnknown_var& associationInfos,
                                                      unsigned char onLeader)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolBaseUnknown_var leaf = path->GetLeafElement();
  ZOL_CHECK_HANDLER(leaf, return E_UNEXPECTED);
  if (!reference) return S_FALSE;
  const ZolIDrwAnnotationComponent_var annotation = leaf;
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);
  ZolIDrwLeader_var leader;
  if (onLeader) {
    const ZolIDrwEltWithLeader_var element = leaf;
    ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
    leader = element->GetLeader(1);
  }

  const std::optional<ZolAssProjectingMode> picked = ZolGetProjectingMode(associationInfos);
  ZOL_CHECK_TRUE(picked || !associationInfos, return E_UNEXPECTED);
  const ZolAssProjectingMode mode = picked.value_or(ZolAssOnElement);

  if (leader) {
    ZolPathElement leaderPath(leader);
    if (PlaceOn(associationInfos, &leaderPath)) leader->CreateAssociativePosition(reference, nullptr, mode);
  } else {
    const bool isAnnotation = !!ZolIDrwAnnotation_var(reference);
    const bool isDimension = !!ZolIDrwDimDimension_var(reference);
    const bool placed = PlaceOn(associationInfos, path);
    if (placed && isAnnotation)
      annotation->CreateAssociativeOrientation(reference, mode == ZolAssOnHotPoint ? ZolAssOnElement : mode);
    ZolBaseUnknown_var component = annotation;
    CreateAssociativePosition(component, reference, placed,
                              isAnnotation && !isDimension ? ZolAssOnAnnotation : ZolAssStandard, mode);
    if (isDimension && FAILED(SetPositionLinkMode(annotation, 2))) return E_UNEXPECTED;
  }

  const ZolISpecObject_var feature = leaf;
  ZOL_CHECK_HANDLER(feature, return E_UNEXPECTED);
  feature->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(feature, ZolBaseUnknown::ClassId());
  return S_OK;
}

HRESULT ZolDrwAnnotationServices::OrientAnnotationOnRef(ZolIDrwAnnotation* annotation,
                                                        ZolBaseUnknown* reference)
{
  ZOL_CHECK_PTR(annotation, return E_UNEXPECTED);
  ZOL_CHECK_PTR(reference, return E_UNEXPECTED);
  ZolIDrwAssociativePosition_var position;
  annotation->GetAssociativePosition(position);
  return annotation->CreateAssociativeOrientation(reference,
                                                  position ? position->GetProjectingMode() : ZolAssOnElement);
}

HRESULT ZolDrwAnnotationServices::OrientAnnotationHV(ZolIDrwAnnotation_var annotation, int modifiers,
                                                     double degrees)
{
  if (!annotation) return E_INVALIDARG;
  annotation->SetAngle(modifiers & ZolMouseEvent::Alt ? degrees + 90.0 : degrees);
  return S_OK;
}

unsigned char ZolDrwAnnotationServices::HasAssocLink(ZolBaseUnknown_var& object)
{
  ZOL_CHECK_HANDLER(object, return false);
  const ZolIDrwAnnotation_var annotation = object;
  if (annotation && IsLinked(annotation)) return true;
  ZolIDrwEltWithLeader_var element = object;
  return element && LeadersHaveAssocLink(element);
}

unsigned char ZolDrwAnnotationServices::HangsOnAttachmentPointsOnly(const ZolBaseUnknown_var& annotation)
{
  const bool isPlainText = ZolIDrwText_var(annotation) && !ZolIDftDatumFeature_var(annotation);
  if (!isPlainText && !ZolIDrwTable_var(annotation) && !ZolIAnn2DSymbol_var(annotation)) return false;
  return ZolReadSetting("DraftingOptions", "DrwTextOnAttachmentPtsOnly", 1) == 1;
}

ZolBaseUnknown_var ZolDrwAnnotationServices::GetCarrier(const ZolBaseUnknown_var& object)
{
  ZolBaseUnknown_var found = object;
  for (ZolIDrwLeader_var leader = found; leader; leader = found) {
    const ZolIDrwEltWithLeader_var carrier = leader->GetParent();
    if (!carrier) break;
    found = carrier;
  }
  return found;
}

unsigned char ZolDrwAnnotationServices::LeadersHaveAssocLink(ZolIDrwEltWithLeader_var& element)
{
  ZOL_CHECK_HANDLER(element, return false);
  for (int i = 1, count = element->GetNumberOfLeaders(); i <= count; ++i) {
    const ZolIDrwLeader_var leader = element->GetLeader(i);
    ZOL_CHECK_HANDLER(leader);
    if (leader && IsLinked(leader)) return true;
    ZolIDrwEltWithLeader_var carrier = leader;
    if (carrier && LeadersHaveAssocLink(carrier)) return true;
  }
  return false;
}

HRESULT ZolDrwAnnotationServices::GetParameterOnSelectDimension(ZolPathElement* path, int& main, int& sub,
                                                                int& number)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDrwDimDimension_var dimension = path->GetLeafElement();
  if (!dimension) return E_FAIL;

  ZolVar<ZolDrwAnndDecodeLeaf> part = path->FindBrother<ZolDrwAnndDecodeLeaf>(dimension);
  if (const auto* const pick = ZolSysDynamicCast<ZolGraphicPathElement>(path); pick && !part)
    if (const ZolVar<ZolPathElement> model = ZolTake(pick->GetModelPath()))
      part = model->FindBrother<ZolDrwAnndDecodeLeaf>(dimension);
  if (!part) return E_FAIL;

  main = part->gpMain;
  sub = part->gpSub;
  number = part->gpNumer;
  return S_OK;
}

HRESULT ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(ZolPathElement* path,
                                                                       ZolAssProjectingMode& mode)
{
  mode = ZolAssOnElement;
  int main, sub, number;
  if (!path || FAILED(GetParameterOnSelectDimension(path, main, sub, number))) return E_FAIL;

  if (main == 1)
    mode = ZolAssOnDimensionValue;
  else if (main == 4 || (main == 2 && number == 1))
    mode = ZolAssOnDimensionLine;
  else if (main == 2 && (number == 2 || number == 3))
    mode = ZolAssOnDimensionLineTwoParts;
  else
    mode = ZolAssOnExtensionLine;
  return S_OK;
}

void ZolDrwAnnotationServices::GetCurveFromFeatureAssoc(ZolBaseUnknown_var& feature, IDMCurve2D_var& curve)
{
  if (!feature) return;
  curve = feature;
  const ZolIDrwDetailCallout_var callout = feature;
  if (curve || !callout) return;

  // A detail callout is drawn by a curve of its own.
  ZolBaseUnknown_var calledOut, geometry;
  callout->GetDetail(calledOut);
  if (const ZolIDetail_var detail = calledOut) detail->GetGeometry(geometry);
  const ZolISketch_var sketch = geometry;
  ZOL_ENSURE_HANDLER(sketch);
  ZolListValZolBaseUnknown_var curves;
  sketch->ListGeometry(ZolI2DCurve::ClassId(), curves);
  if (curves.Size()) curve = curves[1];
}

ZolMathVector2D* ZolDrwAnnotationServices::GetPerpendicularFromFeatureAssoc(ZolBaseUnknown_var feature,
                                                                            ZolMathPoint2D& point,
                                                                            ZolAssProjectingMode mode)
{
  if (!feature) return nullptr;
  IDMCurve2D_var curve;
  GetCurveFromFeatureAssoc(feature, curve);
  if (curve) {
    double parameter = 0, tangent[2] = {};
    if (FAILED(curve->ProjectPoint(1, point.Data(), parameter))) return nullptr;
    curve->GetFirstDerivative(1, parameter, tangent);
    return new ZolMathVector2D(-tangent[1], tangent[0]);
  }

  const ZolIDrwOrientable_var orientable = feature;
  if (!orientable) return nullptr;
  ZolOwningList<ZolMathPoint2D> points;
  ZolOwningList<ZolMathDirection2D> directions;
  int count = 0;
  orientable->GetDirections(point, 90.0, points, directions, mode, count);
  return directions.Size() && directions[1] ? new ZolMathVector2D(*directions[1]) : nullptr;
}
