/*
 * Computes the box that is shown while views are chosen, and turns it to bring another side to the
 * front. The three lengths belong to fixed dimensions of the box, while the front and above views
 * tell which of them currently runs to the right, upwards and to the viewer. Turn changes these
 * views together with the axis, and GetBody derives the solid from them each time the
 * visualization builds its representation.
 */
#include "ZolQelViewBox.h"

#include "Zol3DReps.h"
#include "ZolExtIVisu.h"
#include "ZolI3DISOVisu.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStandardManager.h"
#include "ZolQeiViewBoxToolbox.h"

ZOL_REGISTER(ZolDbiViewBoxParam, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelViewBox, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIQeiViewBox, ZolQelViewBox);

ZolQelViewBox::ZolQelViewBox(const ZolVar<ZolDbiViewBoxParam>& parameters,
                             const ZolMathTransformation& transformation)
    : ZolFeatureObject("ViewBox"), _values(parameters), _transformation(transformation)
{}

HRESULT ZolQelViewBox::SetViewBoxFromStandard(const ZolBaseUnknown_var& object)
{
  const ZolIDftStandardManager_var manager = object;
  ZolIDftStandard* found = nullptr;
  // Without a manager or a standard the values stay as they were.
  if (!manager || FAILED(manager->GetStandard(&found))) return E_INVALIDARG;
  const ZolIDftStandard_var standard = ZolTake(found);
  double length = 100;
  int mode = ZolViewBoxCenter;
  // The results are not checked: the defaults set above count when the standard lacks a parameter.
  standard->GetParameter("ViewBox.Length", length, 0);
  standard->GetParameter("ViewBox.AxisMode", mode, 0);
  std::ranges::fill(_values->lengths, length);
  // Any number other than the centre mode is taken as the face mode.
  _values->mode = mode == ZolViewBoxCenter ? ZolViewBoxCenter : ZolViewBoxFace;
  return S_OK;
}

HRESULT ZolQelViewBox::SetViewBoxDim(ZolViewBoxDim which, double length)
{
  // A length of zero is accepted, a negative one is not.
  if (which < 0 || which > 2 || length < 0) return E_INVALIDARG;
  _values->lengths[which] = length;
  return S_OK;
}

HRESULT ZolQelViewBox::GetViewBoxDim(ZolViewBoxDim which, double& length)
{
  if (which < 0 || which > 2) return E_INVALIDARG;
  length = _values->lengths[which];
  return S_OK;
}

HRESULT ZolQelViewBox::GetViewBoxRefViews(ZolDrwViewType& front, ZolDrwViewType& above)
{
  front = _values->front;
  above = _values->above;
  return S_OK;
}

// ---- its sides

static ZolDrwViewType GetOpposite(ZolDrwViewType type)
{
  // Indexed by type - 1, so the view types must run from 1 in the order front, right, left, top,
  // bottom, rear. The table in GetSide relies on the same order.
  static constexpr ZolDrwViewType Opposites[] = {ZolDrwRearView,   ZolDrwLeftView, ZolDrwRightView,
                                                 ZolDrwBottomView, ZolDrwTopView,  ZolDrwFrontView};
  return Opposites[type - 1];
}

/** Where each view looks from, when the front view is in front. */
static ZolMathVector GetSide(ZolDrwViewType type)
{
  static const ZolMathVector Sides[] = {{0, 0, 1}, {1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, -1}};
  return Sides[type - 1];
}

static ZolDrwViewType GetRightOf(ZolDrwViewType front, ZolDrwViewType above)
{
  // Up cross viewer gives right: for top and front, (0, 1, 0) ^ (0, 0, 1) is (1, 0, 0), the right
  // view. The two views must be perpendicular, or the product vanishes and the search ends at the
  // rear view.
  const ZolMathVector right = GetSide(above) ^ GetSide(front);
  // Products of these unit vectors are -1, 0 or 1, so 0.5 separates the match from the rest.
  int type = ZolDrwFrontView;
  while (type < ZolDrwRearView && GetSide(static_cast<ZolDrwViewType>(type)) * right < 0.5) ++type;
  return static_cast<ZolDrwViewType>(type);
}

/** To the right, upwards and to the viewer. */
ZolMathVector ZolQelViewBox::GetExtents() const
{
  const auto getLength = [this](ZolDrwViewType type) {
    return _values->lengths[ZolQeiViewBoxToolbox::GetDimension(type)];
  };
  return {getLength(GetRightOf(_values->front, _values->above)), getLength(_values->above),
          getLength(_values->front)};
}

/** From its position to its center. */
ZolMathVector ZolQelViewBox::GetWayToCenter() const
{
  // In centre mode the position is the centre itself.
  if (_values->mode == ZolViewBoxCenter) return {};
  const ZolMathVector extents = GetExtents();
  // Otherwise the position is the lower left corner of the front face. With extents 100, 60 and 40
  // the centre lies 50 to the right, 30 up and 20 away from the viewer.
  return _values->axis * ZolMathVector(extents.GetX() / 2, extents.GetY() / 2, -extents.GetZ() / 2);
}

void ZolQelViewBox::Turn(ZolDrwViewEnum::ZolDrwViewSide side)
{
  // Must be taken before the axis and views change, since the way to the centre depends on both;
  // the last line uses the new way to find the position that keeps this centre.
  const ZolMathPoint center = _values->position + GetWayToCenter();
  // Copies of the old state, because the cases overwrite the values while still needing them. Each
  // new axis stays right-handed.
  const ZolDrwViewType front = _values->front, above = _values->above, right = GetRightOf(front, above);
  const ZolMathVector toRight = _values->axis.GetFirstColumn(), up = _values->axis.GetSecondColumn(),
                      toViewer = _values->axis.GetThirdColumn();
  switch (side) {
    case ZolDrwViewEnum::Right:
      _values->front = right;
      _values->axis = {-toViewer, up, toRight};
      break;
    case ZolDrwViewEnum::Left:
      _values->front = GetOpposite(right);
      _values->axis = {toViewer, up, -toRight};
      break;
    case ZolDrwViewEnum::Top:
      _values->front = above;
      _values->above = GetOpposite(front);
      _values->axis = {toRight, -toViewer, up};
      break;
    case ZolDrwViewEnum::Bottom:
      _values->front = GetOpposite(above);
      _values->above = front;
      _values->axis = {toRight, toViewer, -up};
      break;
  }
  _values->position = center - GetWayToCenter();
}

ZolPolyhedron ZolQelViewBox::GetBody() const
{
  const ZolMathVector extents = GetExtents(), toViewer = _values->axis.GetThirdColumn() * extents.GetZ();
  const double x = extents.GetX() / 2, y = extents.GetY() / 2;
  // The back face lies half the depth behind the centre; extruding it by the full depth ends at
  // the front face.
  const ZolMathPlane back(_values->position + GetWayToCenter() - toViewer * 0.5,
                          _values->axis.GetFirstColumn(), _values->axis.GetSecondColumn());
  return ZolPolyhedron::Extrude(back, {{{-x, -y}, {x, -y}, {x, y}, {-x, y}}}, toViewer)
      .Transform(_transformation);
}

// ---- how it is seen

class ZolQelViewBoxVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolQelViewBoxVisu);

public:
  ZolQelViewBoxVisu() : ZolExtIVisu(ZolI3DISOVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    auto* const solid = new ZolSurfacicRep;
    // The extension is registered for ZolQelViewBox, so the cast finds the box.
    solid->SetBody(ZolSysDynamicCast<ZolQelViewBox>(GetImpl())->GetBody());
    return solid;
  }
};
ZOL_REGISTER(ZolQelViewBoxVisu, DataExtension, ZolI3DISOVisu, "ZolQelViewBox");
ZOL_TIE(ZolI3DISOVisu, ZolQelViewBoxVisu);
