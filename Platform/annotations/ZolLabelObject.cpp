/*
 * Places a group of features in a view as one annotation. The members have coordinates of their
 * own, and GetPlacement maps them to the view from position, anchor, angle and scale. Normally the
 * position is stored and the content hangs on it by its anchor, so a changed box shifts the
 * content. Between StartEdition and EndEdition it is the other way round: _origin holds the place
 * of the content's origin, the position is derived from it, and OnMemberChanged writes the result
 * back to the stored position.
 */
#include "ZolLabelObject.h"

#include "ZolAnnSelectionHelper.h"
#include "ZolAnnotationSet.h"
#include "ZolAnnotationVisu.h"
#include "ZolColorMap.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIDrwAnnotation.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolImage.h"
#include "ZolLeaderObject.h"
#include "ZolPickPath.h"
#include "ZolRender.h"
#include "ZolShownView.h"
#include "ZolVisManager.h"

ZOL_COMPONENT("DrwAnnSymbol", "DrwAnnLabel");
ZOL_COMPONENT("DrwAnnLabel", "DrwAnnotationComponent");
ZOL_REGISTER(ZolLabelObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIAnn2DSymbol, ZolLabelObject);
ZOL_TIE(ZolIAnnAnnotationSet, ZolLabelObject);
ZOL_TIE(ZolIAnnLegendTableItem, ZolLabelObject);

/** A label is picked as a whole, unless its annotations are being edited. */
class ZolLabelPick : public ZolIPickDetail {
  ZOL_CLASS(ZolLabelPick);

public:
  ZolBaseUnknown* GetPickEnd(const ZolPathElement& path) override
  {
    // Null is given only in edition and for a path through an element pickable in a symbol; any
    // other pick gets the helper.
    const bool isInEdition = ZolSysDynamicCast<ZolLabelObject>(GetImpl())->IsInEdition();
    const bool isAnnotation = path.FindElement(ZolIAnnPickableInSymbol::ClassId()) != nullptr;
    return isInEdition && isAnnotation ? nullptr : new ZolAnnSelectionHelper(path);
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

// Links and carried leaders belong to the label itself, not to its content. The result is a list
// apart from the children, so callers can delete members while they walk through it.
std::vector<ZolFeatureObject*> ZolLabelObject::ListContent(const ZolFeatureObject& holder)
{
  std::vector<ZolFeatureObject*> content;
  for (int i = 1; i <= holder.GetChildCount(); ++i) {
    ZolFeatureObject* const child = holder.GetChild(i);
    const auto* const leader = dynamic_cast<ZolLeaderObject*>(child);
    if (!dynamic_cast<ZolAssociativeLink*>(child) && !(leader && leader->IsCarried()))
      content.push_back(child);
  }
  return content;
}

HRESULT ZolLabelObject::SetContent(ZolBaseUnknown* content)
{
  auto* const source = ZolSysDynamicCast<ZolFeatureObject>(content);
  ZOL_CHECK_TRUE(source && !source->IsDeleted() && ZolIAnnAnnotationSet_var(content), return E_INVALIDARG);
  ZolIView_var view;
  GetView(view);
  if (IsUnder(source) || ZolIsViewShownIn(*source, ZolSysDynamicCast<ZolFeatureObject>(view)))
    return E_FAIL;  // it would hold itself

  // Copied and measured before the former content is deleted, so that the deletion cannot affect
  // what is read. An empty source gives a default measure.
  const std::vector<ZolFeatureObject*> copies = ZolFeatureObject::Clone(ListContent(*source));
  const ZolViewMeasure former =
      copies.empty() ? ZolViewMeasure() : ZolViewMeasure::Of(*ListContent(*source)[0]);
  for (ZolFeatureObject* member : ListContent(*this)) member->Delete();
  for (ZolFeatureObject* copy : copies) {
    AddChild(ZolTake(copy));
    // A default measure needs no conversion. Otherwise the copy is first turned back and then
    // scaled: from a view with a millimetre of 2, a length of 20 becomes 10.
    if (former == ZolViewMeasure()) continue;
    // On the sheet it looks as it does where it comes from.
    copy->Transform(
        ZolMathTransformation2D(1 / former.millimetre, ZolMathPoint2D(), ZolMathTransformation2D::Scaling) *
        ZolMathTransformation2D(-former.angle, ZolMathPoint2D(), ZolMathTransformation2D::Rotation));
    copy->AdaptToSheet(former.millimetre, former.angle);
  }
  Touch();  // its content has another box
  // A copy of a copy names the first source, not the label in between. A label on a detail sheet
  // is named itself.
  const auto* const label = dynamic_cast<ZolLabelObject*>(source);
  Assign(_source, label && !label->IsTemplate() ? label->GetOrigin() : Origin{source});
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

ZolLabelObject::Origin ZolLabelObject::GetOrigin() const
{
  return _source == Origin() ? Origin{const_cast<ZolLabelObject*>(this)} : _source;
}

bool ZolLabelObject::IsTemplate() const
{
  ZolIView_var view;
  ZolISheet_var sheet;
  unsigned char isDetail = 0;
  return SUCCEEDED(GetView(view)) && SUCCEEDED(view->GetSheet(sheet)) &&
         SUCCEEDED(sheet->IsDetailSheet(isDetail)) && isDetail;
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
  // The link has to go first, while _master still names its target.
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
  std::vector<ZolMathPoint2D> corners;
  const auto add = [&corners](const ZolAnnotationBox& box) {
    // All four corners are needed because the box of a member can be turned.
    corners.insert(corners.end(), {box.At(0, 0), box.At(1, 0), box.At(0, 1), box.At(1, 1)});
  };
  for (ZolFeatureObject* member : ListContent(*this)) {
    if (auto* const annotation = dynamic_cast<ZolAnnotationObject*>(member)) {
      add(annotation->GetBox());
      continue;
    }
    const Zol2DBoundingBox drawn = ZolMeasureDrawing(member);
    if (drawn.IsEmpty()) continue;
    add({{drawn.GetXMin(), drawn.GetYMin()},
         {drawn.GetXMax() - drawn.GetXMin(), 0},
         {0, drawn.GetYMax() - drawn.GetYMin()}});
  }
  if (corners.empty()) return {{}, {10, 0}, {0, 5}};  // an empty label can still be seen and picked
  const auto isLeft = [](const auto& a, const auto& b) { return a.GetX() < b.GetX(); };
  const auto isLow = [](const auto& a, const auto& b) { return a.GetY() < b.GetY(); };
  const auto [left, right] = std::minmax_element(corners.begin(), corners.end(), isLeft);
  const auto [low, high] = std::minmax_element(corners.begin(), corners.end(), isLow);
  // Corners from (0, 0) to (10, 4) and from (8, -2) to (15, 3) give the corner (0, -2), width 15
  // and height 6.
  return {{left->GetX(), low->GetY()}, {right->GetX() - left->GetX(), 0}, {0, high->GetY() - low->GetY()}};
}

ZolMathPoint2D ZolLabelObject::GetContentAnchor()
{
  ZolDrwAnchorPoint anchor;
  GetAnchorPoint(anchor);
  return GetContentBox().GetAnchor(anchor);
}

ZolMathTransformation2D ZolLabelObject::GetPlacement() { return GetPlacement(GetContentBox()); }

ZolMathTransformation2D ZolLabelObject::GetPlacement(const ZolAnnotationBox& content)
{
  double x = 0, y = 0;
  GetPosition(x, y);
  ZolDrwAnchorPoint anchor;
  GetAnchorPoint(anchor);
  // Works from right to left: the anchor goes to the origin, then come scale and turn, then the
  // move to the position. With the anchor at (10, 7), scale 2, no turn and position (100, 50), the
  // content point (15, 7) becomes (5, 0), (10, 0) and at last (110, 50).
  return ZolMathTransformation2D(ZolMathVector2D(x, y)) * GetTurnAndScale() *
         ZolMathTransformation2D(ZolMathPoint2D() - content.GetAnchor(anchor));
}

ZolMathTransformation2D ZolLabelObject::GetTurnAndScale()
{
  // Scale mode 1 takes content units as view units. The other modes multiply by the length of a
  // sheet millimetre in the view, so the size on the sheet stays the same.
  const double scale = GetLook().ScaleMode != 1 ? GetViewMeasure().millimetre : 1;
  return ZolMathTransformation2D(GetFollowingAngle(), ZolMathPoint2D(), ZolMathTransformation2D::Rotation) *
         ZolMathTransformation2D(scale, ZolMathPoint2D(), ZolMathTransformation2D::Scaling);
}

ZolAnnotationBox ZolLabelObject::GetBox()
{
  const ZolAnnotationBox content = GetContentBox();
  const ZolMathTransformation2D placement = GetPlacement(content);
  return {placement * content.corner, placement * content.width, placement * content.height};
}

void ZolLabelObject::Transform(const ZolMathTransformation2D& similarity)
{
  // Its content only grows; its leaders stand in the view.
  TransformAlone(similarity);
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i) leader->Transform(similarity);
}

void ZolLabelObject::ScaleSizes(double ratio)
{
  ZolAnnotationObject::ScaleSizes(ratio);
  if (ratio == 1) return;
  const ZolMathTransformation2D growth(ratio, ZolMathPoint2D(), ZolMathTransformation2D::Scaling);
  for (ZolFeatureObject* member : ListContent(*this)) {
    member->Transform(growth);
    if (!dynamic_cast<ZolAnnotationObject*>(member)) ZolDrawAgain(member);  // it is measured as it is drawn
  }
}

ZolBaseUnknown* ZolLabelObject::CreatePicture()
{
  const ZolAnnotationBox content = GetContentBox();
  const double scale = (GetTurnAndScale() * ZolMathVector2D(1, 0)).Norm();
  // Content units per millimetre of the sheet. With a view measure of 2, a scale of 2 gives 1 and
  // about 3.78 pixels per unit, a scale of 1 gives 2 and about 1.89.
  const double millimetre = GetViewMeasure().millimetre / scale;
  constexpr double PixelsPerMM = 96 / 25.4;
  const ZolColorMap colors;
  ZolDrawList drawing;
  ZolRender render(drawing, nullptr, nullptr, colors, PixelsPerMM / millimetre, PixelsPerMM);
  const ZolMathPoint2Df low(content.At(0, 0)), high(content.At(1, 1));
  Zol2DBoundingBox shown(low.GetX(), high.GetX(), low.GetY(), high.GetY());
  for (ZolFeatureObject* const member : ListContent(*this)) {
    const ZolIVisu_var visu = ZolVisManager::FindVisu(member, ZolI2DGeoVisu::ClassId());
    if (visu) render.DrawRep(visu->GiveRep(), 0);
    shown.Add(ZolMeasureDrawing(member));  // texts may stand beside the box of their symbol
  }
  drawing.visits.clear();  // the picture outlives the reps
  // Lines beside the picture stay clear of it.
  const auto margin = static_cast<float>(millimetre);
  return new ZolDrawnImage(drawing,
                           {shown.GetXMin() - margin, shown.GetYMin() - margin, shown.GetXMax() + margin,
                            shown.GetYMax() + margin},
                           millimetre);
}

void ZolLabelObject::StartEdition()
{
  if (_isInEdition) return;
  // Has to be read before the flag is set, since GetAnchorPoint then answers with _editionAnchor
  // itself.
  GetAnchorPoint(_editionAnchor);
  _isInEdition = true;
  FindOrigin();
}

void ZolLabelObject::FindOrigin()
{
  // The flag is lowered for a moment so that GetPlacement uses the stored position and anchor.
  // With the flag up, the position would be derived from the very _origin that is computed here.
  if (!std::exchange(_isInEdition, false)) return;
  _origin = GetPlacement() * ZolMathPoint2D();
  _isInEdition = true;
}

void ZolLabelObject::OnRestored()
{
  // The stored position, anchor or content may be different now, so the origin is found from them
  // again.
  FindOrigin();
  ZolAnnotationObject::OnRestored();
}

void ZolLabelObject::EndEdition()
{
  // Has to come before the flag is lowered: afterwards it would return at once, and the stored
  // position would miss the last changes.
  OnMemberChanged();
  _isInEdition = false;
}

void ZolLabelObject::OnMemberChanged()
{
  if (!_isInEdition) return;
  ZolDrwAnchorPoint anchor;
  ZolAnnotationObject::GetAnchorPoint(anchor);
  // Where the stored anchor, not that of the edition, lies in the changed box. With _origin at
  // (100, 50), scale 1 and no turn, an anchor that went from (0, 0) to (-5, 0) gives (95, 50). The
  // position moves so that the content can stay.
  const ZolMathPoint2D place = GetPlacement() * GetContentBox().GetAnchor(anchor);
  double x = 0, y = 0;
  ZolAnnotationObject::GetPosition(x, y);
  if (place.DistanceTo({x, y}) < 1e-9) return;
  // The base method is called directly, because the override would shift _origin and call back
  // here.
  ZolAnnotationObject::Follow(0, place);
  if (auto* const link = FindChild<ZolAssociativePosition>()) link->Record(place);
}

HRESULT ZolLabelObject::GetAnchorPoint(ZolDrwAnchorPoint& anchor)
{
  return _isInEdition ? (anchor = _editionAnchor, S_OK) : ZolAnnotationObject::GetAnchorPoint(anchor);
}

// An anchor set during the edition lives in _editionAnchor only. The stored one stays, and
// EndEdition does not copy the other over it.
HRESULT ZolLabelObject::SetAnchorPoint(ZolDrwAnchorPoint anchor)
{
  return _isInEdition ? (_editionAnchor = anchor, S_OK) : ZolAnnotationObject::SetAnchorPoint(anchor);
}

// In edition this is the place of the edition anchor as seen from _origin. In GetPlacement the
// anchor then cancels out, so neither a changed box nor another anchor moves the content.
HRESULT ZolLabelObject::GetPosition(double& x, double& y)
{
  if (!_isInEdition) return ZolAnnotationObject::GetPosition(x, y);
  (_origin + GetTurnAndScale() * (GetContentAnchor() - ZolMathPoint2D())).Get(x, y);
  return S_OK;
}

void ZolLabelObject::Follow(int end, const ZolMathPoint2D& point)
{
  if (!_isInEdition) return ZolAnnotationObject::Follow(end, point);
  // Shifts the whole content by the way from the present following point: from (10, 10) to (13,
  // 10) adds (3, 0). OnMemberChanged then stores the new position.
  _origin += point - GetFollowingPoint(0);
  OnMemberChanged();
}
