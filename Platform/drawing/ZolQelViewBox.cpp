#include "ZolQelViewBox.h"

#include "Zol3DReps.h"
#include "ZolExtIVisu.h"
#include "ZolI3DISOVisu.h"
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
  if (!object) return E_INVALIDARG;
  for (double& length : _values->lengths) length = 100;
  _values->mode = ZolViewBoxCenter;
  return S_OK;
}

HRESULT ZolQelViewBox::SetViewBoxDim(ZolViewBoxDim which, double length)
{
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
  const ZolMathVector right = GetSide(above) ^ GetSide(front);
  int type = ZolDrwFrontView;
  while (type < ZolDrwRearView && GetSide(static_cast<ZolDrwViewType>(type)) * right < 0.5) ++type;
  return static_cast<ZolDrwViewType>(type);
}

void ZolQelViewBox::Turn(ZolDrwViewEnum::ZolDrwViewSide side)
{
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
}

ZolPolyhedron ZolQelViewBox::GetBody() const
{
  const auto getLength = [this](ZolDrwViewType type) {
    return _values->lengths[ZolQeiViewBoxToolbox::GetDimension(type)];
  };
  const ZolMath3x3Matrix& axis = _values->axis;
  const double width = getLength(GetRightOf(_values->front, _values->above)) / 2;
  const double height = getLength(_values->above) / 2, depth = getLength(_values->front);
  const double behind = _values->mode == ZolViewBoxCenter ? depth / 2 : depth;
  const ZolMathPlane back(_values->position - axis.GetThirdColumn() * behind, axis.GetFirstColumn(),
                          axis.GetSecondColumn());
  return ZolPolyhedron::Extrude(back,
                                {{{-width, -height}, {width, -height}, {width, height}, {-width, height}}},
                                axis.GetThirdColumn() * depth)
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
    solid->SetBody(ZolSysDynamicCast<ZolQelViewBox>(GetImpl())->GetBody());
    return solid;
  }
};
ZOL_REGISTER(ZolQelViewBoxVisu, DataExtension, ZolI3DISOVisu, "ZolQelViewBox");
ZOL_TIE(ZolI3DISOVisu, ZolQelViewBoxVisu);
