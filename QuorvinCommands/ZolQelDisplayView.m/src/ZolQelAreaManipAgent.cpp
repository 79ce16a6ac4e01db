/*
 * Lets the user move, scale and stretch a rectangular area of a view with handles. The area is
 * kept as a four-cornered polygon in the coordinates of the view, while Init and GetArea exchange
 * points in the coordinates at the top of the path, so _converter stands between the two. Init has
 * to succeed before SetFather or the view callback can run, since both use the box agent that it
 * makes. When the position of the view changes, the polygon stays as it is and only the converter
 * and the handles are renewed.
 */
#include "ZolQelAreaManipAgent.h"

#include <optional>

#include "Zol2DShapes.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolIModelEvents.h"
#include "ZolModelEvents.h"
#include "ZolQel2DBoxHandleFactory.h"
#include "ZolQel2DBoxHandleRepresentation.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQel2DFilledPolygonRep.h"
#include "ZolQel2DFramedRectangleRep.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolQelHandle.h"
#include "ZolQozTolerances.h"
#include "ZolQozVisuToolbox.h"
#include "ZolRectangle.h"

ZOL_REGISTER(ZolQelAreaManipAgent, Implementation, ZolEventSubscriber, "ZolNull");

/** None, with a failed check, when the polygon is no rectangle any more. */
static std::optional<ZolRectangle> ReadRectangle(const ZolIQelPolygon2D_var& polygon)
{
  ZolListValZolMathPoint2D corners;
  ZOL_CHECK_TRUE(polygon && SUCCEEDED(polygon->GetPoints(corners)) && corners.Size() == 4, return {});
  // The list counts from 1, so these two are opposite corners: of (0,0), (4,0), (4,2), (0,2) they
  // are (0,0) and (4,2).
  ZolRectangle rectangle(corners[1], corners[3]);
  for (const ZolMathPoint2D& corner : corners) rectangle.Add(corner);
  return rectangle;
}

namespace {

/** Draws the area itself as the handle that moves it. */
class ZolQelAreaHandleRepresentation : public ZolQel2DBoxHandleRepresentation {
public:
  ZolQelAreaHandleRepresentation(const ZolI2DBoxManipulatable_var& area,
                                 const ZolQozCoordConverter& converter)
      : ZolQel2DBoxHandleRepresentation(area, nullptr), _converter(converter)
  {}
  Zol2DRep* GetMoveFillHdlRep() override;

private:
  // Held by value, so a later change of the agent's converter does not reach it. PlaceOnSheet
  // therefore makes a new representation each time.
  const ZolQozCoordConverter _converter;
};

class ZolQelAreaHandleFactory : public ZolQel2DBoxHandleFactory {
public:
  ZolQelHandle* GetHandleScale(ZolQelHandleInfos& infos) override
  {
    infos._hdlType = ZolQelHandleInfos::GripScale;
    return ZolQelHandle::CreateQelHandle(infos);
  }
  ZolQelHandle* GetHandleStretch(ZolQelHandleInfos& infos) override
  {
    infos._hdlType = ZolQelHandleInfos::GripStretch;
    return ZolQelHandle::CreateQelHandle(infos);
  }
};

}  // namespace

// Stacks three shapes over the same four points: a fill that is only picked, a fill that is only
// seen, and a frame that is both.
Zol2DRep* ZolQelAreaHandleRepresentation::GetMoveFillHdlRep()
{
  constexpr int HandleType = 18, FillType = 24;
  const std::optional<ZolRectangle> area = ReadRectangle(_object);
  if (!area) return nullptr;
  // The corners go round the area, as in (0,0), (4,0), (4,2), (0,2). They are converted one by
  // one, so the shape also follows a view that is turned.
  std::vector<ZolMathPoint2D> corners = {
      area->low, {area->high.GetX(), area->low.GetY()}, area->high, {area->low.GetX(), area->high.GetY()}};
  for (ZolMathPoint2D& corner : corners) _converter.LeafToTop(corner);
  const std::vector<float> points = ZolToFloats(corners);

  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  ZOL_CHECK_PTR(bag, return nullptr);
  ZolGraphicAttributeSet look(0xFD040480, 0x000000B3);  // only picked
  ZolQozVisuToolbox::SetVisualPriority(HandleType, look);
  bag->AddChild(new ZolQel2DFilledPolygonRep(0, 4, points.data(), look));

  // Word 0 goes from 0xFD040480 to 0xFF040401, and word 1 keeps only its low byte, from 0x000000B3
  // to 0x808080B3.
  look.SetWord(0, (look.GetWord(0) & ~0x80u) | 0xFF000001);  // only seen
  look.SetWord(1, (look.GetWord(1) & 0xFF) | 0x80808000);
  ZolQozVisuToolbox::SetVisualPriority(FillType, look);
  bag->AddChild(new ZolQel2DFilledPolygonRep(1, 4, points.data(), look));

  // Starting values, which stand unless the settings overwrite them.
  int zoom = 1;
  double width = 2.0;
  ZolQelSettingsToolbox::ReadHandleZoom(ZolQelSettingsLayout, zoom);
  ZolQelSettingsToolbox::ReadHandleRefSize(ZolQelSettingsLayout, width);
  // The attributes still come from the fill that is only seen, so the frame has to be made
  // pickable again.
  look.SetPickable(1);
  look.SetWord(1, 0xFFFFFFFF);
  ZolQozVisuToolbox::SetVisualPriority(HandleType, look);
  bag->AddChild(
      new ZolQel2DFramedRectangleRep(points.data(), static_cast<float>(width), zoom != 0, look, 0, 0, look));
  return bag;
}

// Works once for each agent, because a polygon that is already there is refused. The two points
// are opposite corners in the coordinates at the top of the path.
HRESULT ZolQelAreaManipAgent::Init(const ZolPathElement* path, const ZolMathPoint2D& p1,
                                   const ZolMathPoint2D& p2)
{
  typedef ZolQel2DBoxManipAgent Agent;
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(!_polygon, return E_UNEXPECTED);
  const ZolBaseUnknown_var view = path->GetLeafElement();
  ZolIQelPolygon2D* made = nullptr;
  ZolQelGeometryToolbox::CreateQelPolygon2D(&made,
                                            ZolQozTolerances(view).GetTolerance(ZolQozTolerances::Length));
  _polygon = ZolTake(made);
  ZOL_CHECK_HANDLER(_polygon, return E_UNEXPECTED);

  // An own copy, because OnViewEvent needs the path long after this call.
  _view = ZolTake(path->Clone());
  // Has to come before TopToLeaf, which converts by the path set here.
  _converter.ModifyBasePath(path);
  ZolMathPoint2D from = p1, to = p2;
  _converter.TopToLeaf(from);
  _converter.TopToLeaf(to);
  const HRESULT isTaken = _polygon->SetPoints({from, {to.GetX(), from.GetY()}, to, {from.GetX(), to.GetY()}});
  ZOL_CHECK_TRUE(isTaken == S_OK, return E_UNEXPECTED);

  const ZolI2DBoxManipulatable_var box = _polygon;
  _boxAgent =
      Agent::CreateOverView(path, box, Agent::StyleMoveFill | Agent::StyleScale | Agent::StyleStretch);
  if (!_boxAgent) return E_UNEXPECTED;
  // Needs _boxAgent, and comes before Build together with the handle factory.
  PlaceOnSheet();
  const ZolOmxSmartReference<ZolQelAreaHandleFactory> factory = new ZolQelAreaHandleFactory;
  // The smart reference keeps the factory alive, so the count that came with new is given up.
  factory->Release();
  _boxAgent->SetHandleFactory(factory);
  ZOL_CHECK_TRUE(SUCCEEDED(_boxAgent->Build(0)));
  if (const ZolIModelEvents_var events = view)
    AddCallback(events->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                &ZolQelAreaManipAgent::OnViewEvent);
  return S_OK;
}

// The box agent gets the address of the one converter for dragging and for snapping, but the
// representation gets a copy. Both have to be set again after each change of the converter.
void ZolQelAreaManipAgent::PlaceOnSheet()
{
  _boxAgent->SetCoordConv(&_converter);
  _boxAgent->SetSnapCoordConv(&_converter);
  _boxAgent->SetObjectForHandleRepresentation(
      ZolTake(new ZolQelAreaHandleRepresentation(_polygon, _converter)));
}

void ZolQelAreaManipAgent::OnViewEvent(const char*, void*, ZolNotification* event, void*, int)
{
  if (!event->IsAKindOf(ZolModifyPositionMatrix::ClassName())) return;
  // The converter comes first, since PlaceOnSheet copies it and the refreshed handles are drawn
  // from that copy.
  _converter.ModifyBasePath(_view);
  PlaceOnSheet();
  _boxAgent->RefreshHandles();
}

void ZolQelAreaManipAgent::SetFather(ZolCommand* command) { _boxAgent->SetFather(command); }

// Gives the images of the low and high corners in the view, which need not be lowest and leftmost
// outside it. With a view turned by 90 degrees about its origin, (0,0) and (4,2) become (0,0) and
// (-2,4).
HRESULT ZolQelAreaManipAgent::GetArea(ZolMathPoint2D& lowerLeft, ZolMathPoint2D& upperRight) const
{
  ZOL_CHECK_HANDLER(_polygon, return E_UNEXPECTED);
  const std::optional<ZolRectangle> area = ReadRectangle(_polygon);
  if (!area) return S_OK;
  lowerLeft = area->low;
  upperRight = area->high;
  _converter.LeafToTop(lowerLeft);
  _converter.LeafToTop(upperRight);
  return S_OK;
}
