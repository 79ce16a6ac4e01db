/*
 * Translates between a picture in the model and the box that the handles drag. Reading yields
 * corner, sides, size and margins as lengths, from the image or from the table that holds it.
 * TransformModel takes the finished drag and writes it back as a new angle, scale and position, or
 * crop, then announces the change. Sizes go through a scale in percent and margins through
 * percentages of the scaled size, so each setter undoes the arithmetic of its getter. Model events
 * sent to the proxy are passed on to its phantom, which draws the preview.
 */
#include "ZolQelPictureProxy.h"

#include "ZolExtIModelEvents.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwImageBase.h"
#include "ZolIDrwTable.h"
#include "ZolPathElement.h"
#include "ZolQozTolerances.h"
#include "ZolQozVisuEventsToolbox.h"

ZOL_REGISTER(ZolQelPictureProxy, Implementation, ZolQel2DBoxManipulatableProxy, "ZolNull");
ZOL_BOA(ZolI2DBoxManipulatable, ZolQelPictureProxy);
ZOL_REGISTER(ZolQelPictureProxyPhantom, Implementation, ZolBaseUnknown, "ZolNull");

/** What happens to the proxy is seen on its phantom. */
class ZolEZolQelPictureProxyModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEZolQelPictureProxyModelEvents);

public:
  void Dispatch(const ZolNotification&) override
  {
    const auto* const proxy = ZolSysDynamicCast<ZolQelPictureProxy>(GetImpl());
    const auto phantom = proxy ? proxy->GetPhantom() : nullptr;
    if (phantom) ZOL_CHECK_TRUE(SUCCEEDED(ZolQozVisuEventsToolbox::DispatchModify(phantom)));
  }
};
ZOL_REGISTER(ZolEZolQelPictureProxyModelEvents, DataExtension, ZolIModelEvents, "ZolQelPictureProxy");
ZOL_TIE(ZolIModelEvents, ZolEZolQelPictureProxyModelEvents);

ZolQelPictureProxyPhantom::ZolQelPictureProxyPhantom(ZolQelPictureProxy* proxy) : _proxy(proxy)
{
  ZOL_CHECK_PTR(proxy);
}

ZolVar<ZolQelPictureProxy> ZolQelPictureProxyPhantom::GetProxy() const
{
  ZolQelPictureProxy* const proxy = _proxy;
  // A null is reported but still returned, so callers have to test the result. GetPhantom below
  // does the same.
  ZOL_CHECK_PTR(proxy);
  return proxy;
}

// ---- construction

ZolBaseUnknown_var ZolQelPictureProxy::GetPictureObject(const ZolPathElement* path)
{
  // Runs while the base class is being initialised, before the constructor's body can test the
  // path.
  ZOL_CHECK_PTR(path, return nullptr);
  return path->GetLeafElement();
}

ZolQelPictureProxy::ZolQelPictureProxy(ZolPathElement* picturePath, Mode mode)
    : ZolQel2DBoxManipulatableProxy(nullptr, GetPictureObject(picturePath), 1), _mode(mode)
{
  // Without a path there is no converter either; FindTable copes with the empty path.
  if (!picturePath) return;
  _path = ZolTake(picturePath->Clone());
  SetCoordConverter(*_path);
}

ZolVar<ZolQelPictureProxyPhantom> ZolQelPictureProxy::GetPhantom() const
{
  ZolQelPictureProxyPhantom* const phantom = _phantom;
  ZOL_CHECK_PTR(phantom);
  return phantom;
}

// ---- the picture

static ZolIDftTableEditor_var FindTable(const ZolPathElement* path)
{
  // Null means that the picture does not lie in a table, or that there is no path.
  return path ? path->FindElement(ZolIDrwTable::ClassId()) : nullptr;
}

HRESULT ZolQelPictureProxy::GetPicturePosition(double& x, double& y) const
{
  if (const ZolIDrwImageBase_var place = GetProfixiedObject()) return place->GetPosition(x, y);
  ZolAnnotationBox box;
  if (FAILED(GetModelBox(box))) return E_UNEXPECTED;
  // In a table the picture has no position of its own, so the corner of its box stands in for it.
  box.corner.Get(x, y);
  return S_OK;
}

HRESULT ZolQelPictureProxy::SetPicturePosition(double x, double y)
{
  if (const ZolIDrwImageBase_var place = GetProfixiedObject()) return place->SetPosition(x, y);
  // The table decides where its picture lies. Reporting success without moving anything lets Place
  // succeed, so that a resize in a cell can go on to set the scale.
  ZOL_CHECK_TRUE(FindTable(_path), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelPictureProxy::GetScaledSize(ZolMathVector2D& size) const
{
  // The scale of 100 percent holds for pictures without an image stream, whose size is then taken
  // as it is. With a stream, a width of 80 at 50 percent gives 40.
  double width = 0, height = 0, x = 100, y = 100;
  const ZolIAnnImageStreamEditor_var image = GetProfixiedObject();
  if (image) {
    if (FAILED(image->GetSize(width, height)) || FAILED(image->GetScale(x, y))) return E_UNEXPECTED;
  } else {
    const ZolIDrwImageBase_var place = GetProfixiedObject();
    if (!place || FAILED(place->GetSize(width, height))) return E_UNEXPECTED;
  }
  size = {x * width / 100, y * height / 100};
  return S_OK;
}

HRESULT ZolQelPictureProxy::SetScaledSize(const ZolMathVector2D& size)
{
  if (const ZolIAnnImageStreamEditor_var image = GetProfixiedObject()) {
    double width = 0, height = 0;
    image->GetSize(width, height);
    // Guards the division below. A wanted width of 40 for an image 80 wide gives a scale of 40 *
    // 100 / 80 = 50 percent.
    ZOL_CHECK_TRUE(width > GetTolerance() && height > GetTolerance(), return E_UNEXPECTED);
    return image->SetScale(size.GetX() * 100 / width, size.GetY() * 100 / height);
  }
  const ZolIDrwImageBase_var place = GetProfixiedObject();
  ZOL_CHECK_HANDLER(place, return E_UNEXPECTED);
  return place->SetSize(size.GetX(), size.GetY());
}

HRESULT ZolQelPictureProxy::GetCropLengths(ZolPictureMargins& margins) const
{
  const ZolIAnnImageStreamEditor_var image = GetProfixiedObject();
  // Pictures without a stream cannot be cropped; the caller's margins are left as they were.
  if (!image) return S_OK;
  ZolMathVector2D size;
  ZolPictureMargins part;
  ZOL_CHECK_TRUE(SUCCEEDED(GetScaledSize(size)) &&
                     SUCCEEDED(image->GetCrop(part.left, part.right, part.top, part.bottom)),
                 return E_UNEXPECTED);
  // The model keeps margins in percent of the image. With a scaled width of 40, a left crop of 25
  // percent becomes 0.4 * 25 = 10.
  const ZolMathVector2D percent = size * 0.01;
  margins = {part.left * percent.GetX(), part.right * percent.GetX(), part.top * percent.GetY(),
             part.bottom * percent.GetY()};
  return S_OK;
}

HRESULT ZolQelPictureProxy::SetCropLengths(const ZolPictureMargins& margins)
{
  const ZolIAnnImageStreamEditor_var image = GetProfixiedObject();
  if (!image) return S_OK;
  ZolMathVector2D size;
  ZOL_CHECK_TRUE(SUCCEEDED(GetScaledSize(size)) && std::min(size.GetX(), size.GetY()) > GetTolerance(),
                 return E_UNEXPECTED);
  // The inverse of GetCropLengths: a margin of 10 on a width of 40 gives 10 * 100 / 40 = 25
  // percent. The check above keeps the divisor away from zero.
  const double x = 100 / size.GetX(), y = 100 / size.GetY();
  return image->SetCrop(margins.left * x, margins.right * x, margins.top * y, margins.bottom * y);
}

// ---- the box

bool ZolQelPictureProxy::HasPlace() const
{
  const ZolIDftTableEditor_var table = FindTable(_path);
  ZolBaseUnknown_var selected;
  // Compares with S_OK and not with SUCCEEDED, so any other success code counts as no selected
  // picture. Outside a table a picture has its place at all times.
  return !table || (table->GetSelectedPicture(selected) == S_OK && selected == GetProfixiedObject());
}

double ZolQelPictureProxy::GetTolerance() const
{
  return ZolQozTolerances(GetProfixiedObject()).GetTolerance(ZolQozTolerances::Length);
}

HRESULT ZolQelPictureProxy::GetModelBox(ZolAnnotationBox& box) const
{
  ZolMathPoint2D corner, right, opposite, top;
  const ZolIDrwImageBase_var place = GetProfixiedObject();
  const ZolIDftTableEditor_var table = FindTable(_path);
  ZOL_CHECK_TRUE(place || table, return E_UNEXPECTED);
  // The two calls return their points in a different order: the table gives top before opposite,
  // the image opposite before top. Where there is a table, its answer is preferred.
  const HRESULT found = table ? table->GetPictureBox(corner, right, top, opposite)
                              : place->GetCorners(corner, right, opposite, top);
  ZOL_CHECK_TRUE(SUCCEEDED(found), return E_UNEXPECTED);
  // Width and height are kept as vectors, so the box of a turned picture keeps its direction.
  box = {corner, right - corner, top - corner};
  return S_OK;
}

// Unlike GetModelBox, this asks the getters without Model in their names. The preview reads both
// and compares the box under the mouse with the one in the model.
HRESULT ZolQelPictureProxy::GetBox(ZolAnnotationBox& box) const
{
  const bool isKnown =
      SUCCEEDED(GetBottomLeftCorner(box.corner)) && SUCCEEDED(GetOverallDimensions(box.width, box.height));
  return isKnown ? S_OK : E_UNEXPECTED;
}

HRESULT ZolQelPictureProxy::GetModelBottomLeftCorner(ZolMathPoint2D& corner) const
{
  ZolAnnotationBox box;
  const HRESULT found = GetModelBox(box);
  // The output is written only on success; a failed call leaves the caller's value alone.
  if (SUCCEEDED(found)) corner = box.corner;
  return found;
}

HRESULT ZolQelPictureProxy::GetModelOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const
{
  ZolAnnotationBox box;
  const HRESULT found = GetModelBox(box);
  if (SUCCEEDED(found)) width = box.width, height = box.height;
  return found;
}

HRESULT ZolQelPictureProxy::GetModelRotationCenter(ZolMathPoint2D& centre) const
{
  return GetModelBottomLeftCorner(centre);
}

HRESULT ZolQelPictureProxy::GetModelOrientation(const ZolPathElement* path, double& angle,
                                                ZolMathVector2D& direction) const
{
  const ZolIQozPicture_var picture = GetProfixiedObject();
  ZOL_CHECK_TRUE(picture && SUCCEEDED(picture->GetAngle(angle)), return E_UNEXPECTED);
  direction = {1, 0};
  int isInView = 0;
  picture->GetOrientationFlag(isInView);
  // The x axis is taken as a direction of the sheet and brought into the view, unless the
  // picture's flag says that it is oriented in the view already.
  if (path && !isInView) ZolQozCoordConverter(path).TopToLeaf(direction);
  return S_OK;
}

// ---- drags

unsigned char ZolQelPictureProxy::UsePhantom(Manipulation& kind)
{
  ZOL_CHECK_TRUE(kind < ManipControlPoint, return 0);
  // TransformModel later reads this to tell a turn from a resize, so the kind has to be set before
  // the drag is written back.
  _manipulation = kind;
  return GetPhantom() != nullptr;
}

HRESULT ZolQelPictureProxy::TransformModel(const ZolMathTransformation2D& move)
{
  if (move == ZolMathTransformation2D()) return S_OK;
  // Rotation is tested first and therefore wins even in crop mode.
  const HRESULT done = _manipulation == ManipRotate ? TurnModel(move)
                       : IsCropping()               ? CropModel(move)
                                                    : ResizeModel(move);
  // S_FALSE means that the drag was refused because too little would remain. The caller gets S_OK,
  // but nobody is told of a change.
  if (done != S_OK) return FAILED(done) ? E_UNEXPECTED : S_OK;
  constexpr int Moved = 2, Changed = 3;
  ZolMathVector2D translation;
  NotifyPictureModified(move.IsTranslation(translation) ? Moved : Changed);
  return S_OK;
}

void ZolQelPictureProxy::NotifyPictureModified(int kind)
{
  ZOL_CHECK_TRUE(
      SUCCEEDED(ZolQozVisuEventsToolbox::DispatchModifyPositionMatrix(GetProfixiedObject(), kind)));
}

/** The anchor lies at the corner of the whole image, which a crop has not moved. */
HRESULT ZolQelPictureProxy::Place(const ZolMathTransformation2D& move)
{
  double x = 0, y = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(GetPicturePosition(x, y)), return E_UNEXPECTED);
  const ZolMathPoint2D place = move * ZolMathPoint2D(x, y);
  ZOL_CHECK_TRUE(SUCCEEDED(SetPicturePosition(place.GetX(), place.GetY())), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelPictureProxy::TurnModel(const ZolMathTransformation2D& turn)
{
  const ZolIQozPicture_var picture = GetProfixiedObject();
  ZOL_CHECK_HANDLER(picture, return E_UNEXPECTED);
  double angle = 0, turned = 0;
  ZolMathPoint2D centre;
  picture->GetAngle(angle);
  turn.IsRotation(centre, turned);
  // The anchor is turned along with the picture, since changing the angle alone would leave it at
  // its old place. The model keeps degrees: 30 degrees and a turn of about 0.5236 radians make 60.
  if (FAILED(Place(turn))) return E_UNEXPECTED;
  return picture->SetAngle(angle + turned * ZolRadianToDegree);
}

HRESULT ZolQelPictureProxy::ResizeModel(const ZolMathTransformation2D& move)
{
  ZolMathVector2D size;
  ZolAnnotationBox box;
  ZOL_CHECK_TRUE(SUCCEEDED(GetScaledSize(size)) && SUCCEEDED(GetModelBox(box)), return E_UNEXPECTED);
  // The box shows only what the crop leaves, so its growth is applied as a ratio to the whole
  // image. For a size of 40 with a visible width of 30 dragged to 60, the new size is 40 * 60 / 30
  // = 80.
  const double width = size.GetX() * (move * box.width).Norm() / box.width.Norm();
  const double height = size.GetY() * (move * box.height).Norm() / box.height.Norm();
  // Written as a negation so that NaN, as from a box of zero width, is refused too.
  if (!(width > GetTolerance() && height > GetTolerance())) return S_FALSE;
  // The margins are parts of the image, and grow with it.
  ZOL_CHECK_TRUE(SUCCEEDED(Place(move)) && SUCCEEDED(SetScaledSize({width, height})), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelPictureProxy::CropModel(const ZolMathTransformation2D& move)
{
  ZolMathVector2D size;
  ZolAnnotationBox box;
  ZolPictureMargins margins;
  ZOL_CHECK_TRUE(
      SUCCEEDED(GetScaledSize(size)) && SUCCEEDED(GetModelBox(box)) && SUCCEEDED(GetCropLengths(margins)),
      return E_UNEXPECTED);
  // The drag is relative to the box in the model. Only margins are derived from it; position and
  // scale stay untouched.
  const ZolAnnotationBox dragged{move * box.corner, move * box.width, move * box.height};
  const std::optional<ZolPictureMargins> cropped = margins.Drag(box, dragged, size, GetTolerance());
  // Drag yields no margins when it refuses the crop, and nothing has been written by then.
  if (!cropped) return S_FALSE;
  ZOL_CHECK_TRUE(SUCCEEDED(SetCropLengths(*cropped)), return E_UNEXPECTED);
  return S_OK;
}
