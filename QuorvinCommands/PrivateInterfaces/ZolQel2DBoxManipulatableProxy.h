#pragma once
#include "Zol2DBoxManipulatableAdapter.h"
#include "ZolQozCoordConverter.h"

/**
 * Makes a box of a model object that is none itself: derived classes tell where it lies and move it. A manipulation may
 * work on a phantom, which shows where the object would go; the object itself then moves once, at the end of the drag.
 */
class ZolQel2DBoxManipulatableProxy : public Zol2DBoxManipulatableAdapter {
  ZOL_CLASS(ZolQel2DBoxManipulatableProxy);

public:
  ~ZolQel2DBoxManipulatableProxy() override;
  int IsNull() const override { return !_object || _object->IsNull(); }

  ZolBaseUnknown_var GetProfixiedObject() const;
  /** With a reference; null when the object does not lie on such a plane. */
  HRESULT GetPathToAnnotPlane(ZolPathElement*& path) const;

  // Between the object and its sheet

  void SetCoordConverter(ZolPathElement& path);
  /** Copied; null for none. */
  void SetCoordConverter(const ZolQozCoordConverter* converter);
  ZolQozCoordConverter GetCoordConverter() const { return _converter; }
  void SetRootToManipulatedObjectPlaneTransformation(const ZolMathTransformation& toPlane);
  ZolMathTransformation GetRootToManipulatedObjectPlaneTransformation() const { return _rootToPlane; }

  void SetUsePhantom(unsigned char isUsed);
  unsigned char IsPhantomUsed() const { return _isPhantomUsed; }
  /** Whether a frame is drawn around the object. */
  unsigned char IsWithFrame() const { return _isWithFrame; }

  // ZolI2DBoxManipulatable: the box of the phantom while there is one

  HRESULT Transform(ZolMathTransformation2D& move) override;
  HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT GetRotationCenter(ZolMathPoint2D& centre) const override;
  HRESULT GetOrientation(const ZolPathElement* path, double& angle,
                         ZolMathVector2D& direction) const override;
  void OnBeginManipulate(Manipulation& kind) override;
  void OnEndManipulate() override;
  /** The manipulation is given up: the object stays where it is. */
  void Abandon();
  /** It goes on, but from where the object is. */
  void BeginAgain();

  // The object as the model holds it

  virtual HRESULT GetModelBottomLeftCorner(ZolMathPoint2D& corner) const = 0;
  virtual HRESULT GetModelOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const = 0;
  virtual HRESULT TransformModel(const ZolMathTransformation2D& move) = 0;
  virtual HRESULT GetModelRotationCenter(ZolMathPoint2D& centre) const = 0;
  virtual HRESULT GetModelOrientation(const ZolPathElement* path, double& angle,
                                      ZolMathVector2D& direction) const = 0;
  virtual unsigned char UsePhantom(Manipulation& kind) = 0;

protected:
  /** The path, which may be null, leads to the object. */
  ZolQel2DBoxManipulatableProxy(ZolPathElement* path, const ZolBaseUnknown_var& object,
                                unsigned char withFrame);

private:
  void DispatchModify();

  ZolBaseUnknown_var _object;
  double _tolerance;
  ZolVar<ZolPathElement> _pathToAnnotPlane;
  ZolMathTransformation2D _pending;  // what the phantom has done and the object has not
  bool _isUndone = false;            // and nothing has come after it
  ZolQozCoordConverter _converter;
  ZolMathTransformation _rootToPlane;
  unsigned char _isPhantomUsed = 0;
  unsigned char _isWithFrame;
};
