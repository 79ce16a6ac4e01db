/*
 * Gives the box manipulator of the base class an annotation's corner, extents, rotation centre and
 * orientation, and takes back the resulting move or turn as one 2D transformation. The annotation
 * is handed to the base at construction, and the private getter fetches it again in checked form,
 * so its result has to be tested for null before use.
 */
#pragma once
#include "ZolIDrwAnnotationComponent.h"
#include "ZolQel2DBoxManipulatableProxy.h"

/** Lets an annotation be moved and turned by its box. */
class ZolQelAnnot2DBoxManipulatableProxy : public ZolQel2DBoxManipulatableProxy {
  ZOL_CLASS(ZolQelAnnot2DBoxManipulatableProxy);

public:
  /* Answers yes without looking at the annotation, so a derived class whose annotations must not
     turn has to override this. */
  HRESULT CanRotate() const override { return S_OK; }
  HRESULT GetMoveSnappingPoint(ZolMathPoint2D& point) const override;
  ZolPathElement* GetPathElement(const ZolPathElement* path) override;

  HRESULT GetModelBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetModelOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT TransformModel(const ZolMathTransformation2D& move) override;
  HRESULT GetModelRotationCenter(ZolMathPoint2D& centre) const override;
  HRESULT GetModelOrientation(const ZolPathElement* path, double& angle,
                              ZolMathVector2D& direction) const override;
  /** Turns work on a phantom, moves on the annotation itself. */
  unsigned char UsePhantom(Manipulation& kind) override;

protected:
  /* Protected, so only derived classes can construct one; the path may be null, as the drawing
     variant below shows. */
  ZolQelAnnot2DBoxManipulatableProxy(ZolPathElement* path, const ZolIDrwAnnotationComponent_var& annotation,
                                     unsigned char withFrame)
      : ZolQel2DBoxManipulatableProxy(path, annotation, withFrame)
  {}

private:
  /** Null after a failed check. */
  ZolIDrwAnnotationComponent_var GetAnnotation() const;

  /* Starts as a move, the kind that works without a phantom. */
  Manipulation _kind = ManipMove;
};

/** That of annotations in drawings. */
class ZolDrwAnnot2DBoxManipulatableProxy : public ZolQelAnnot2DBoxManipulatableProxy {
  ZOL_CLASS(ZolDrwAnnot2DBoxManipulatableProxy);

public:
  /* Takes no path and hands the base a null one, so code reached from here cannot count on a path
     from construction. */
  ZolDrwAnnot2DBoxManipulatableProxy(const ZolIDrwAnnotationComponent_var& annotation,
                                     unsigned char withFrame)
      : ZolQelAnnot2DBoxManipulatableProxy(nullptr, annotation, withFrame)
  {}
};
