#pragma once
#include "ZolAssModes.h"
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwAnnotation, ZolIDrwAssociativeOrientation, ZolIDrwAssociativePosition);

/** Place, angle and associative links of an annotation. */
class ZolIDrwAnnotation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAnnotation);

public:
  /** The anchor point, in view coordinates. */
  virtual HRESULT GetPosition(double& x, double& y) { return E_NOTIMPL; }
  ZolMathPoint2D GetPosition()
  {
    double x = 0, y = 0;
    GetPosition(x, y);
    return {x, y};
  }
  /** The leaders' ends at the frame come along, their free ends stay. */
  virtual HRESULT SetPosition(double x, double y, int mode = 0) { return E_NOTIMPL; }
  virtual HRESULT Translate(double dx, double dy) { return E_NOTIMPL; }
  /** In degrees, measured as the orientation reference says. */
  virtual double GetAngle() { return 0; }
  virtual HRESULT SetAngle(double degrees) { return E_NOTIMPL; }

  /** Makes the annotation follow `reference` from its present place, in place of the link that it had. Fails for an
   * element of another view and for one that follows this annotation. */
  virtual HRESULT CreateAssociativePosition(ZolBaseUnknown* reference, double value, unsigned char positioned,
                                            ZolAssPositioningBehavior behavior, ZolAssProjectingMode mode)
  {
    return E_NOTIMPL;
  }
  /** S_OK with an empty handle when there is none; so does the orientation. */
  virtual HRESULT GetAssociativePosition(ZolIDrwAssociativePosition_var& link) { return E_NOTIMPL; }
  virtual HRESULT GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link) { return E_NOTIMPL; }
  /** Fails when the reference has no direction. */
  virtual HRESULT CreateAssociativeOrientation(ZolBaseUnknown* reference, ZolAssProjectingMode mode)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT RemoveAssociativePosition() { return E_NOTIMPL; }
  virtual HRESULT RemoveAssociativeOrientation() { return E_NOTIMPL; }

  /** S_FALSE unless the annotation stands for an object of a representation. */
  virtual HRESULT GetRepresentationLink(ZolBaseUnknown_var& object) { return E_NOTIMPL; }
  /** The view, label or table that holds it. */
  virtual HRESULT GetOwner(ZolBaseUnknown_var& owner) { return E_NOTIMPL; }
};

template <class T, class Interface = ZolIDrwAnnotation>
struct TieZolIDrwAnnotation : ZolTie<Interface, T> {
  using ZolTie<Interface, T>::ZolTie;
  HRESULT GetPosition(double& x, double& y) override { return this->Target()->GetPosition(x, y); }
  HRESULT SetPosition(double x, double y, int mode) override
  {
    return this->Target()->SetPosition(x, y, mode);
  }
  HRESULT Translate(double dx, double dy) override { return this->Target()->Translate(dx, dy); }
  double GetAngle() override { return this->Target()->GetAngle(); }
  HRESULT SetAngle(double degrees) override { return this->Target()->SetAngle(degrees); }
  HRESULT CreateAssociativePosition(ZolBaseUnknown* reference, double value, unsigned char positioned,
                                    ZolAssPositioningBehavior behavior, ZolAssProjectingMode mode) override
  {
    return this->Target()->CreateAssociativePosition(reference, value, positioned, behavior, mode);
  }
  HRESULT GetAssociativePosition(ZolIDrwAssociativePosition_var& link) override
  {
    return this->Target()->GetAssociativePosition(link);
  }
  HRESULT GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link) override
  {
    return this->Target()->GetAssociativeOrientation(link);
  }
  HRESULT CreateAssociativeOrientation(ZolBaseUnknown* reference, ZolAssProjectingMode mode) override
  {
    return this->Target()->CreateAssociativeOrientation(reference, mode);
  }
  HRESULT RemoveAssociativePosition() override { return this->Target()->RemoveAssociativePosition(); }
  HRESULT RemoveAssociativeOrientation() override { return this->Target()->RemoveAssociativeOrientation(); }
  HRESULT GetRepresentationLink(ZolBaseUnknown_var& object) override
  {
    return this->Target()->GetRepresentationLink(object);
  }
  HRESULT GetOwner(ZolBaseUnknown_var& owner) override { return this->Target()->GetOwner(owner); }
};
