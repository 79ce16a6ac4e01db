/*
 * Keeps an image with its position, angle, scale and crop, and works out from these where the
 * picture lies in its view. The natural size times the scale gives the box of the whole image, and
 * the crop then cuts the visible corners out of that box. The setters for the shape copy it,
 * change their part and hand it to Write, which tells the listeners if the shape has changed. An
 * extension of the picture offers position and size through a further interface and sends changes
 * back through the same setters.
 */
#include "ZolPictureObject.h"

#include "ZolIAnnImageStreamEditor.h"
#include "ZolIDrwImageBase.h"
#include "ZolImage.h"
#include "ZolViewMeasure.h"

ZOL_REGISTER(ZolPictureObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIAnnImageStreamEditor, ZolPictureObject);
// This interface, like ZolIDrwImageBase below, is tied under the condition IsFree, so it depends
// on the number being 0; the other two hold for pictures in tables as well.
ZOL_TIE_WHEN(ZolIQozPicture, ZolPictureObject, ZolPictureObject::IsFree);
ZOL_TIE(ZolIDduPictureModelObservable, ZolPictureObject);

/** The place of a picture that stands in a view. */
class ZolPicturePlace : public ZolBaseUnknown {
  ZOL_CLASS(ZolPicturePlace);

public:
  bool IsFree() const { return GetPicture().IsFree(); }
  HRESULT GetPosition(double& x, double& y) { return GetPicture().GetPlace().Get(x, y), S_OK; }
  HRESULT SetPosition(double x, double y) { return GetPicture().SetPlace({x, y}); }
  HRESULT GetSize(double& width, double& height)
  {
    // The crop does not count here, and the lengths are taken along the edges of the box, so a
    // turned picture keeps its width and height.
    const ZolAnnotationBox box = GetPicture().GetWholeBox();
    width = box.width.Norm(), height = box.height.Norm();
    return S_OK;
  }
  HRESULT SetSize(double width, double height)
  {
    double present[2], scale[2];
    GetSize(present[0], present[1]);
    GetPicture().GetScale(scale[0], scale[1]);
    // At scale 50 and a present width of 40, a wanted width of 80 gives 50 * 80 / 40 = 100. A
    // wanted size of zero or less, or a present size of zero, ends in a scale that SetScale
    // refuses.
    return GetPicture().SetScale(scale[0] * width / present[0], scale[1] * height / present[1]);
  }
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topRight,
                     ZolMathPoint2D& topLeft)
  {
    return GetPicture().GetCorners(bottomLeft, bottomRight, topRight, topLeft);
  }

private:
  ZolPictureObject& GetPicture() const { return *ZolSysDynamicCast<ZolPictureObject>(GetImpl()); }
};
ZOL_REGISTER(ZolPicturePlace, CodeExtension, ZolBaseUnknown, "ZolPictureObject");
ZOL_TIE_WHEN(ZolIDrwImageBase, ZolPicturePlace, ZolPicturePlace::IsFree);

ZolPictureObject::ZolPictureObject(ZolBaseUnknown* image, int number)
    : ZolCellInsertObject("DrwPicture", number), _image(image)
{}

HRESULT ZolPictureObject::Write(const Shape& shape)
{
  if (Assign(_shape, shape)) _listeners.Tell(&ZolIDduPictureModelListener::OnPictureChange);
  return S_OK;
}

void ZolPictureObject::OnRestored()
{
  ZolFeatureObject::OnRestored();
  // Restoring does not pass through Write, so the listeners are told here, without a comparison.
  _listeners.Tell(&ZolIDduPictureModelListener::OnPictureChange);
}

HRESULT ZolPictureObject::GetImage(ZolBaseUnknown*& image)
{
  image = _image;
  // The caller receives a reference of its own and has to release it.
  if (image) image->AddRef();
  return S_OK;
}

HRESULT ZolPictureObject::SetImage(ZolBaseUnknown* image)
{
  ZOL_CHECK_PTR(image, return E_UNEXPECTED);
  if (Assign(_image, image)) _listeners.Tell(&ZolIDduPictureModelListener::OnPictureChange);
  return S_OK;
}

ZolMathVector2D ZolPictureObject::GetNaturalSize() const
{
  // A pixel image measures its number of pixels times the size of one: 200 columns of 0.25 make a
  // width of 50.
  if (const auto* const pixels = ZolSysDynamicCast<ZolPixelImage>(_image)) {
    int columns = 0, rows = 0;
    float width = 0, height = 0;
    pixels->GetSize(columns, rows);
    pixels->GetPixelSize(width, height);
    return {double(columns) * width, double(rows) * height};
  }
  float width = 10, height = 10;  // of what cannot be drawn
  if (const auto* const vectors = ZolSysDynamicCast<ZolVectorImage>(_image))
    vectors->GetInitialWidthAndHeight(width, height);
  return {width, height};
}

HRESULT ZolPictureObject::GetSize(double& width, double& height)
{
  GetNaturalSize().Get(width, height);
  return S_OK;
}

HRESULT ZolPictureObject::GetScale(double& x, double& y)
{
  x = _shape.scaleX, y = _shape.scaleY;
  return S_OK;
}

HRESULT ZolPictureObject::SetScale(double x, double y)
{
  // A scale of zero would leave SetSize and Transform dividing by a length of zero. NaN already
  // fails the comparison with 0; infinity needs the further test.
  ZOL_CHECK_TRUE(x > 0 && y > 0 && std::isfinite(x) && std::isfinite(y), return E_INVALIDARG);
  Shape shape = _shape;
  shape.scaleX = x, shape.scaleY = y;
  return Write(shape);
}

HRESULT ZolPictureObject::GetCrop(double& left, double& right, double& top, double& bottom)
{
  left = _shape.left, right = _shape.right, top = _shape.top, bottom = _shape.bottom;
  return S_OK;
}

HRESULT ZolPictureObject::SetCrop(double left, double right, double top, double bottom)
{
  // Something must remain visible, because GetWholeBox divides by the remainder: 60 and 39 pass,
  // 60 and 40 do not. NaN makes the comparisons false and is refused, too.
  const bool leavesPart =
      left >= 0 && right >= 0 && top >= 0 && bottom >= 0 && left + right < 100 && top + bottom < 100;
  if (!leavesPart) return E_INVALIDARG;
  Shape shape = _shape;
  shape.left = left, shape.right = right, shape.top = top, shape.bottom = bottom;
  return Write(shape);
}

HRESULT ZolPictureObject::SetStretch(unsigned char stretched)
{
  Shape shape = _shape;
  shape.isStretched = stretched;
  return Write(shape);
}

ZolMathVector2D ZolPictureObject::GetVisibleSize() const
{
  const ZolMathVector2D size = GetNaturalSize();
  // Scale and remainder are both percentages, hence the 10000: a natural width of 50 at scale 80,
  // cropped by 10 and 15, shows 50 * 80 * 75 / 10000 = 30.
  return {size.GetX() * _shape.scaleX * (100 - _shape.left - _shape.right) / 10000,
          size.GetY() * _shape.scaleY * (100 - _shape.top - _shape.bottom) / 10000};
}

HRESULT ZolPictureObject::SetAngle(const double& degrees)
{
  ZOL_CHECK_TRUE(std::isfinite(degrees), return E_INVALIDARG);
  Shape shape = _shape;
  shape.angle = degrees;
  return Write(shape);
}

HRESULT ZolPictureObject::SetPlace(const ZolMathPoint2D& position)
{
  ZOL_CHECK_TRUE(std::isfinite(position.GetX()) && std::isfinite(position.GetY()), return E_INVALIDARG);
  Shape shape = _shape;
  shape.position = position;
  return Write(shape);
}

void ZolPictureObject::Transform(const ZolMathTransformation2D& similarity)
{
  if (!IsFree()) return;  // its table carries it
  ZolMathPoint2D corner, right, top, above;
  GetCorners(corner, right, top, above);
  const ZolMathVector2D former = right - corner;
  ZolAnnotationBox box{similarity * corner, similarity * former, similarity * (above - corner)};
  if (ZolIsMirror(similarity)) {  // it is not seen from behind
    // The edge that now runs against the former width is reversed, otherwise the height, and the
    // corner moves to its other end. The box covers the same area: a width of (10, 0) mirrored to
    // (-10, 0) becomes (10, 0) again, starting 10 further left.
    ZolMathVector2D& turned = box.width * former < 0 ? box.width : box.height;
    box.corner += turned;
    turned = -turned;
  }
  // The box so far is that of the visible part, while the stored position is the corner of the
  // whole image.
  SetPlace(GetWholeBox(box).corner);
  // The signed angle between the old and the new width is added: from (10, 0) to (0, 10) it is 90
  // degrees.
  SetAngle(_shape.angle + std::atan2(former ^ box.width, former * box.width) * ZolRadianToDegree);
  ScaleSizes(box.width.Norm() / former.Norm());
}

void ZolPictureObject::ScaleSizes(double ratio) { SetScale(_shape.scaleX * ratio, _shape.scaleY * ratio); }

void ZolPictureObject::AdaptToSheet(double, double turn)
{
  // The ratio is ignored, so the picture keeps its size; the turn comes in radians and is stored
  // in degrees.
  SetAngle(_shape.angle + turn * ZolRadianToDegree);
}

ZolAnnotationBox ZolPictureObject::GetWholeBox() const
{
  const double sheet = ZolViewMeasure::Of(*this).angle;
  const ZolMathVector2D size = GetNaturalSize();
  constexpr int BottomLeft = 3;
  // The stored angle is relative to the sheet, so that of the sheet is added to get the direction
  // in the view. The factor 0.01 turns the percentages of the scale into ratios.
  return ZolAnnotationBox::Place(
      _shape.position, BottomLeft, _shape.angle * ZolDegreeToRadian + sheet,
      ZolMathVector2D(size.GetX() * _shape.scaleX, size.GetY() * _shape.scaleY) * 0.01);
}

ZolAnnotationBox ZolPictureObject::GetWholeBox(const ZolAnnotationBox& visible) const
{
  // Undoes the crop: with 20 cut off at the left and 30 at the right, a visible width of 50
  // belongs to a whole one of 100, whose corner lies 20 further left.
  const ZolMathVector2D width = visible.width * (100 / (100 - _shape.left - _shape.right));
  const ZolMathVector2D height = visible.height * (100 / (100 - _shape.top - _shape.bottom));
  return {visible.corner - width * (_shape.left / 100) - height * (_shape.bottom / 100), width, height};
}

HRESULT ZolPictureObject::GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight,
                                     ZolMathPoint2D& topRight, ZolMathPoint2D& topLeft)
{
  const ZolAnnotationBox whole = GetWholeBox();
  // The crop becomes fractions of the whole box, right and top counted back from the far edge: 10
  // at the left and 20 at the right leave 0.1 to 0.8.
  const double left = _shape.left / 100, right = 1 - _shape.right / 100;
  const double bottom = _shape.bottom / 100, top = 1 - _shape.top / 100;
  bottomLeft = whole.At(left, bottom), bottomRight = whole.At(right, bottom);
  topRight = whole.At(right, top), topLeft = whole.At(left, top);
  return S_OK;
}
