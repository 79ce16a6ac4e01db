#pragma once
#include "ZolI2DBoxManipulatable.h"
#include "ZolQozCoordConverter.h"

/**
 * What a box manipulator agent shows of its own while the user turns the object: the centre, and a translucent box while
 * the angle is snapped.
 */
class ZolQel2DBoxManipAgentPreview : public ZolBaseUnknown {
  ZOL_CLASS(ZolQel2DBoxManipAgentPreview);

public:
  ZolI2DBoxManipulatable_var GetManipulatableObject() const;
  /** With a reference, or null. */
  HRESULT GetPlaneContextPathElement(ZolPathElement*& path) const;

  /** Copied; null for none. */
  void SetCoordConverter(const ZolQozCoordConverter* converter);
  ZolQozCoordConverter GetCoordConverter() const { return _converter; }
  void SetRootToManipulatedObjectPlaneTransformation(const ZolMathTransformation& toPlane);
  ZolMathTransformation GetRootToManipulatedObjectPlaneTransformation() const { return _rootToPlane; }

  // What is shown after the next modification event

  void SetRotationCenterFlag(unsigned char isShown) { _showsRotationCenter = isShown; }
  unsigned char GetRotationCenterFlag() const { return _showsRotationCenter; }
  void SetSnapFlag(unsigned char isSnapped) { _isSnapped = isSnapped; }
  unsigned char GetSnapFlag() const { return _isSnapped; }

protected:
  ZolQel2DBoxManipAgentPreview(ZolPathElement* planeContext, ZolI2DBoxManipulatable* object);

private:
  ZolQozCoordConverter _converter;
  ZolI2DBoxManipulatable_var _object;
  ZolMathTransformation _rootToPlane;
  unsigned char _showsRotationCenter = 0;
  unsigned char _isSnapped = 0;
  ZolVar<ZolPathElement> _planeContext;
};

/** The one of drawings. */
class ZolDrw2DBoxManipAgentPreview : public ZolQel2DBoxManipAgentPreview {
  ZOL_CLASS(ZolDrw2DBoxManipAgentPreview);

public:
  ZolDrw2DBoxManipAgentPreview(ZolPathElement* planeContext, ZolI2DBoxManipulatable* object)
      : ZolQel2DBoxManipAgentPreview(planeContext, object)
  {}
};
