#pragma once
#include "ZolPathElement.h"
#include "ZolPictureMargins.h"
#include "ZolQel2DBoxManipulatableProxy.h"
#include "ZolViewerEvents.h"

class ZolQelPictureProxy;

/** Stands in the interactive set for a picture that is dragged, and shows where it would go. */
class ZolQelPictureProxyPhantom : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelPictureProxyPhantom);

public:
  explicit ZolQelPictureProxyPhantom(ZolQelPictureProxy* proxy);
  /** Null, with a failed check, when it has gone. */
  ZolVar<ZolQelPictureProxy> GetProxy() const;

private:
  ZolWeakPointer<ZolQelPictureProxy> _proxy;
};

/** Makes a box of a picture that stands in a view or in a cell of a table. */
class ZolQelPictureProxy : public ZolQel2DBoxManipulatableProxy {
  ZOL_CLASS(ZolQelPictureProxy);

public:
  /** What the handles at sides and corners change. */
  enum Mode : unsigned { Resize, Crop };

  ZolQelPictureProxy(ZolPathElement* picturePath, Mode mode);

  Mode GetMode() const { return _mode; }
  /** Of the drag that goes on, or of the last one. */
  bool IsCropping() const { return _mode == Crop && _manipulation != ManipMove; }
  /** The last object of the path. */
  static ZolBaseUnknown_var GetPictureObject(const ZolPathElement* path);

  void SetPhantom(ZolQelPictureProxyPhantom* phantom) { _phantom = phantom; }
  ZolVar<ZolQelPictureProxyPhantom> GetPhantom() const;

  /** The lower left corner of the whole image. A picture in a cell lies where its table puts it. */
  HRESULT GetPicturePosition(double& x, double& y) const;
  HRESULT SetPicturePosition(double x, double y);
  /** Of the whole image. */
  HRESULT GetScaledSize(ZolMathVector2D& size) const;
  HRESULT SetScaledSize(const ZolMathVector2D& size);
  /** A picture without an image of its own has none. */
  HRESULT GetCropLengths(ZolPictureMargins& margins) const;
  HRESULT SetCropLengths(const ZolPictureMargins& margins);
  /** A table knows the place of the selected picture alone. */
  bool HasPlace() const;
  /** What is shorter is nothing. */
  double GetTolerance() const;
  HRESULT GetModelBox(ZolAnnotationBox& box) const;
  /** Where the drag has brought it. */
  HRESULT GetBox(ZolAnnotationBox& box) const;

  HRESULT CanScale() const override { return S_OK; }
  HRESULT CanRotate() const override { return S_OK; }
  HRESULT CanFlip() const override { return S_FALSE; }
  HRESULT CanStretch() const override { return S_OK; }

  HRESULT GetModelBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetModelOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT TransformModel(const ZolMathTransformation2D& move) override;
  HRESULT GetModelRotationCenter(ZolMathPoint2D& centre) const override;
  HRESULT GetModelOrientation(const ZolPathElement* path, double& angle,
                              ZolMathVector2D& direction) const override;
  unsigned char UsePhantom(Manipulation& kind) override;

private:
  HRESULT Place(const ZolMathTransformation2D& move);
  HRESULT TurnModel(const ZolMathTransformation2D& turn);
  HRESULT ResizeModel(const ZolMathTransformation2D& move);
  HRESULT CropModel(const ZolMathTransformation2D& move);
  void NotifyPictureModified(int kind);

  const Mode _mode;
  Manipulation _manipulation = ManipMove;
  ZolVar<ZolPathElement> _path;
  ZolWeakPointer<ZolQelPictureProxyPhantom> _phantom;
};
