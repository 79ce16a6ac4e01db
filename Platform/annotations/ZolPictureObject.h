#pragma once
#include "ZolAnnotationBox.h"
#include "ZolCellInsertObject.h"
#include "ZolIDduPictureModelObservable.h"
#include "ZolListeners.h"

/** A picture, in a view or shown by the cell of a table. */
class ZolPictureObject : public ZolCellInsertObject {
  ZOL_CLASS(ZolPictureObject);

public:
  /** `number` is that in a table; 0 in a view. */
  explicit ZolPictureObject(ZolBaseUnknown* image, int number = 0);
  /** It has a place of its own. */
  bool IsFree() const { return !GetNumber(); }

  // ---- ZolIAnnImageStreamEditor
  HRESULT GetImage(ZolBaseUnknown*& image);
  HRESULT SetImage(ZolBaseUnknown* image);
  HRESULT GetSize(double& width, double& height);
  HRESULT GetScale(double& x, double& y);
  HRESULT SetScale(double x, double y);
  HRESULT GetCrop(double& left, double& right, double& top, double& bottom);
  HRESULT SetCrop(double left, double right, double top, double bottom);
  HRESULT GetKeepRatio(unsigned char& keeps) { return keeps = 1, S_OK; }
  HRESULT GetStretch(unsigned char& stretched) { return stretched = _shape.isStretched, S_OK; }
  HRESULT SetStretch(unsigned char stretched);
  /** The visible part, in millimetres of the sheet. */
  ZolMathVector2D GetVisibleSize() const;
  bool IsStretched() const { return _shape.isStretched; }

  // ---- ZolIQozPicture; its place in the view serves ZolIDrwImageBase
  HRESULT GetAngle(double& degrees) { return degrees = _shape.angle, S_OK; }
  HRESULT SetAngle(const double& degrees);
  HRESULT GetOrientationFlag(int& flag) { return flag = 0, S_OK; }
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topRight,
                     ZolMathPoint2D& topLeft);
  ZolMathPoint2D GetPlace() const { return _shape.position; }
  HRESULT SetPlace(const ZolMathPoint2D& position);
  /** Of the whole image, in the view. */
  ZolAnnotationBox GetWholeBox() const;
  /** The same when its visible part is to fill a box. */
  ZolAnnotationBox GetWholeBox(const ZolAnnotationBox& visible) const;

  HRESULT AddListener(ZolBaseUnknown* listener) { return _listeners.Add(listener); }
  HRESULT RemoveListener(ZolBaseUnknown* listener) { return _listeners.Remove(listener); }
  void Transform(const ZolMathTransformation2D& similarity) override;
  void ScaleSizes(double ratio) override;
  void AdaptToSheet(double ratio, double turn) override;
  void OnRestored() override;

protected:
  ZolPictureObject(const ZolPictureObject& other)
      : ZolCellInsertObject(other), _image(other._image), _shape(other._shape)
  {}
  ZolFeatureObject* CreateCopy() const override { return new ZolPictureObject(*this); }

private:
  struct Shape {
    ZolMathPoint2D position;
    ZolNumber angle = 0;                   // in degrees, on the sheet
    ZolNumber scaleX = 100, scaleY = 100;  // in percent, as the crop
    ZolNumber left = 0, right = 0, top = 0, bottom = 0;
    bool isStretched = false;
    bool operator==(const Shape&) const = default;
  };
  HRESULT Write(const Shape& shape);
  ZolMathVector2D GetNaturalSize() const;

  ZolBaseUnknown_var _image;
  Shape _shape;
  ZolListeners<ZolIDduPictureModelListener> _listeners;
};
