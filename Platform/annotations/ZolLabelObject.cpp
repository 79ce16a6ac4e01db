#include "ZolLabelObject.h"

#include "ZolAnnSelectionHelper.h"
#include "ZolAnnotationSet.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIDrwAnnotation.h"
#include "ZolPickPath.h"

ZOL_COMPONENT("DrwAnnSymbol", "DrwAnnLabel");
ZOL_COMPONENT("DrwAnnLabel", "DrwAnnotationComponent");
ZOL_REGISTER(ZolLabelObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIAnn2DSymbol, ZolLabelObject);
ZOL_TIE(ZolIAnnAnnotationSet, ZolLabelObject);
ZOL_TIE(ZolIAnnLegendTableItem, ZolLabelObject);

/** A label is picked as a whole, unless its inside is being edited. */
class ZolLabelPick : public ZolIPickDetail {
  ZOL_CLASS(ZolLabelPick);

public:
  ZolBaseUnknown* GetPickEnd(const ZolPathElement& path) override
  {
    const bool isInEdition = ZolSysDynamicCast<ZolLabelObject>(GetImpl())->IsInEdition();
    return isInEdition ? nullptr : new ZolAnnSelectionHelper(path);
  }
};
ZOL_REGISTER(ZolLabelPick, CodeExtension, ZolIPickDetail, "ZolLabelObject");
ZOL_BOA(ZolIPickDetail, ZolLabelPick);

// ---- content

HRESULT ZolLabelObject::GetAnnotations(ZolListValZolBaseUnknown_var& annotations)
{
  ZolListAnnotations(*this, nullptr, annotations);
  return S_OK;
}

HRESULT ZolLabelObject::GetAnnotations(ZolAnnAnnotationFilter& filter,
                                       ZolListValZolBaseUnknown_var& annotations)
{
  ZolListAnnotations(*this, &filter, annotations);
  return S_OK;
}

HRESULT ZolLabelObject::SetContent(ZolBaseUnknown* content)
{
  auto* const source = ZolSysDynamicCast<ZolFeatureObject>(content);
  ZOL_CHECK_TRUE(source && !source->IsDeleted() && ZolIAnnAnnotationSet_var(content), return E_INVALIDARG);
  if (IsUnder(source)) return E_FAIL;  // it would hold itself

  ZolListValZolBaseUnknown_var former, wanted;
  GetAnnotations(former);
  ZolListAnnotations(*source, nullptr, wanted);
  std::vector<ZolFeatureObject*> originals;
  for (const ZolBaseUnknown_var& annotation : wanted)
    originals.push_back(ZolSysDynamicCast<ZolFeatureObject>(annotation));
  for (const ZolBaseUnknown_var& annotation : former)
    ZolSysDynamicCast<ZolFeatureObject>(annotation)->Delete();
  for (ZolFeatureObject* copy : ZolFeatureObject::Clone(originals)) AddChild(ZolTake(copy));
  MoveFollowers();
  return S_OK;
}

HRESULT ZolLabelObject::IsContentReplaceable(unsigned char& replaceable)
{
  ZolListValZolBaseUnknown_var annotations;
  GetAnnotations(annotations);
  replaceable = annotations.Size() == 0;
  return S_OK;
}

// ---- master annotation

HRESULT ZolLabelObject::SetMasterAnnotation(ZolBaseUnknown* annotation)
{
  auto* const member = ZolSysDynamicCast<ZolAnnotationObject>(annotation);
  ZOL_CHECK_TRUE(member && member->GetParent() == this && !member->IsDeleted(), return E_INVALIDARG);
  ClearMasterAnnotation();
  AddLinkTo(member);
  Assign(_master, member);
  return S_OK;
}

HRESULT ZolLabelObject::ClearMasterAnnotation()
{
  if (_master) RemoveLinkTo(_master);
  Assign(_master, nullptr);
  return S_OK;
}

ZolIDrwAnnotation* ZolLabelObject::GetMasterAnnotation() { return ZolIDrwAnnotation_var::__CastTo(_master); }

void ZolLabelObject::OnTargetDeleted(ZolFeatureObject* target)
{
  if (target == _master) Assign(_master, nullptr);
  ZolAnnotationObject::OnTargetDeleted(target);
}

void ZolLabelObject::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  if (former == _master) _master = target;
  ZolAnnotationObject::OnTargetReplaced(former, target);
}

// ---- place

ZolAnnotationBox ZolLabelObject::GetContentBox()
{
  ZolListValZolBaseUnknown_var annotations;
  GetAnnotations(annotations);
  bool isEmpty = true;
  double left = 0, right = 0, bottom = 0, top = 0;
  for (const ZolBaseUnknown_var& annotation : annotations) {
    auto* const member = ZolSysDynamicCast<ZolAnnotationObject>(annotation);
    if (!member) continue;
    const ZolAnnotationBox box = member->GetBox();
    for (const ZolMathPoint2D& corner : {box.At(0, 0), box.At(1, 0), box.At(0, 1), box.At(1, 1)}) {
      left = isEmpty ? corner.GetX() : std::min(left, corner.GetX());
      right = isEmpty ? corner.GetX() : std::max(right, corner.GetX());
      bottom = isEmpty ? corner.GetY() : std::min(bottom, corner.GetY());
      top = isEmpty ? corner.GetY() : std::max(top, corner.GetY());
      isEmpty = false;
    }
  }
  // An empty label can still be seen and picked.
  const double millimetre = GetViewMeasure().millimetre;
  if (isEmpty) right = 10 * millimetre, top = 5 * millimetre;
  return {{left, bottom}, {right - left, 0}, {0, top - bottom}};
}

ZolMathPoint2D ZolLabelObject::GetContentAnchor()
{
  ZolDrwAnchorPoint anchor;
  GetAnchorPoint(anchor);
  return GetContentBox().GetAnchor(anchor);
}

ZolMathTransformation2D ZolLabelObject::GetPlacement()
{
  double x = 0, y = 0;
  GetPosition(x, y);
  const ZolMathPoint2D anchor = GetContentAnchor();
  return ZolMathTransformation2D(ZolMathVector2D(x, y)) *
         ZolMathTransformation2D(GetFollowingAngle(), ZolMathPoint2D(), ZolMathTransformation2D::Rotation) *
         ZolMathTransformation2D(ZolMathPoint2D() - anchor);
}

ZolAnnotationBox ZolLabelObject::GetBox()
{
  const ZolAnnotationBox content = GetContentBox();
  const ZolMathTransformation2D placement = GetPlacement();
  return {placement * content.corner, placement * content.width, placement * content.height};
}

void ZolLabelObject::Transform(const ZolMathTransformation2D& similarity)
{
  ZolListValZolBaseUnknown_var annotations;
  GetAnnotations(annotations);
  const double ratio = TransformPlace(similarity);
  ZolAnnotationObject::ScaleSizes(ratio);
  // Its annotations only grow in their own coordinates; its leaders stand in the view.
  const ZolMathTransformation2D growth(ratio, ZolMathPoint2D(), ZolMathTransformation2D::Scaling);
  for (int i = 1; i <= GetChildCount(); ++i)
    GetChild(i)->Transform(annotations.Locate(GetChild(i)) ? growth : similarity);
}

void ZolLabelObject::ScaleSizes(double ratio)
{
  ZolAnnotationObject::ScaleSizes(ratio);
  for (int i = 1; i <= GetChildCount(); ++i) GetChild(i)->ScaleSizes(ratio);
}

void ZolLabelObject::StartEdition()
{
  if (_isInEdition) return;
  _origin = GetPlacement() * ZolMathPoint2D();
  GetAnchorPoint(_editionAnchor);
  _isInEdition = true;
}

void ZolLabelObject::EndEdition()
{
  OnMemberMoved();
  _isInEdition = false;
}

void ZolLabelObject::OnMemberMoved()
{
  if (!_isInEdition) return;
  ZolDrwAnchorPoint anchor;
  ZolAnnotationObject::GetAnchorPoint(anchor);
  const ZolMathPoint2D place = GetPlacement() * GetContentBox().GetAnchor(anchor);
  double x = 0, y = 0;
  ZolAnnotationObject::GetPosition(x, y);
  if (place.DistanceTo({x, y}) < 1e-9) return;
  ZolAnnotationObject::Follow(0, place);
  if (auto* const link = FindChild<ZolAssociativePosition>()) link->Record(place);
}

HRESULT ZolLabelObject::GetAnchorPoint(ZolDrwAnchorPoint& anchor)
{
  return _isInEdition ? (anchor = _editionAnchor, S_OK) : ZolAnnotationObject::GetAnchorPoint(anchor);
}

HRESULT ZolLabelObject::SetAnchorPoint(ZolDrwAnchorPoint anchor)
{
  return _isInEdition ? (_editionAnchor = anchor, S_OK) : ZolAnnotationObject::SetAnchorPoint(anchor);
}

HRESULT ZolLabelObject::GetPosition(double& x, double& y)
{
  if (!_isInEdition) return ZolAnnotationObject::GetPosition(x, y);
  const ZolMathTransformation2D turn(GetFollowingAngle(), ZolMathPoint2D(),
                                     ZolMathTransformation2D::Rotation);
  (_origin + turn * (GetContentAnchor() - ZolMathPoint2D())).Get(x, y);
  return S_OK;
}

void ZolLabelObject::Follow(int end, const ZolMathPoint2D& point)
{
  if (!_isInEdition) return ZolAnnotationObject::Follow(end, point);
  Assign(_origin, _origin + (point - GetFollowingPoint(0)));
  OnMemberMoved();
}
