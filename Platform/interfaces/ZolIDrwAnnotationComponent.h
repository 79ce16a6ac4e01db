/*
 * Extends the annotation interface with its corners, orientation reference, frame and text style,
 * so that one handle serves for both placing and measuring. The additions have defaults, and the
 * tie builds on the tie of the base interface, which forwards the inherited methods.
 */
#pragma once
#include "ZolIDrwAnnotation.h"

ZOL_FORWARD(ZolIDrwAnnFrame, ZolIDrwAnnotationComponent, ZolIDrwTextStyle);

/** An annotation as a box. */
class ZolIDrwAnnotationComponent : public ZolIDrwAnnotation {
  ZOL_INTERFACE(ZolIDrwAnnotationComponent, ZolIDrwAnnotation);

public:
  /** Current after every change; in view coordinates, of a label's member in the label's own. */
  virtual HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topLeft,
                             ZolMathPoint2D& topRight)
  {
    return E_NOTIMPL;
  }
  /** 0: the angle is measured on the sheet, 1: in the view. */
  virtual int GetOrientationReference() { return 0; }
  /* Without an override this fails while the getter still answers 0, so a reading of 0 does not
     show that the reference can be changed. */
  virtual HRESULT SetOrientationReference(int reference) { return E_NOTIMPL; }
  /** The associative orientation; empty while the angle is free. */
  virtual HRESULT GetOrientationLink(ZolBaseUnknown_var& link) { return E_NOTIMPL; }
  virtual HRESULT GetFrame(ZolIDrwAnnFrame_var& frame) { return E_NOTIMPL; }
  virtual HRESULT GetTextStyle(ZolIDrwTextStyle_var& style) { return E_NOTIMPL; }
  virtual HRESULT Refresh() { return E_NOTIMPL; }
};

/* Interface is handed down the chain of ties, so one tie object implements both levels. An
   interface derived further can reuse this tie by naming itself here. */
template <class T, class Interface = ZolIDrwAnnotationComponent>
struct TieZolIDrwAnnotationComponent : TieZolIDrwAnnotation<T, Interface> {
  using TieZolIDrwAnnotation<T, Interface>::TieZolIDrwAnnotation;
  /* The order is not a walk round the box: to trace the outline, take topRight before topLeft. */
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topLeft,
                     ZolMathPoint2D& topRight) override
  {
    return this->Target()->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  }
  int GetOrientationReference() override { return this->Target()->GetOrientationReference(); }
  HRESULT SetOrientationReference(int reference) override
  {
    return this->Target()->SetOrientationReference(reference);
  }
  HRESULT GetOrientationLink(ZolBaseUnknown_var& link) override
  {
    return this->Target()->GetOrientationLink(link);
  }
  HRESULT GetFrame(ZolIDrwAnnFrame_var& frame) override { return this->Target()->GetFrame(frame); }
  HRESULT GetTextStyle(ZolIDrwTextStyle_var& style) override { return this->Target()->GetTextStyle(style); }
  HRESULT Refresh() override { return this->Target()->Refresh(); }
};
