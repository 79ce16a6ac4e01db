#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;
class ZolQelHdlVisibilityLimits;
ZOL_FORWARD(ZolIQelHandle);

/** What a manipulator may ask of one of its handles. */
class ZolIQelHandle : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelHandle);

public:
  enum ManipulationMode : int { NoManipulation, TranslationPlane, TranslationDirection, RotationDirection };

  /** What a handle does while one of its group is dragged: with none it hides; the second holds over the first. The
   * third, added, keeps it from telling of preactivation and from fading. */
  enum Reaction : unsigned int { NeverHides = 1, HidesForOthers = 2, StaysQuiet = 4 };

  /** Callers pass the sum as a number. */
  virtual HRESULT SetHandleActionOnCB(unsigned int reactions) = 0;
  virtual HRESULT GetHandleActionOnCB(unsigned int& reactions) = 0;
  virtual HRESULT SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits) = 0;
  /** The view or part whose plane converts between the handle's view coordinates and its display. Copied. */
  virtual HRESULT SetPlaneTransfoPathElement(ZolPathElement* path) = 0;
  virtual HRESULT GetPlaneTransfoPathElement(ZolPathElement*& path) = 0;
  virtual ManipulationMode GetManipulationMode() = 0;
};

template <class T>
struct TieZolIQelHandle : ZolTie<ZolIQelHandle, T> {
  using ZolTie<ZolIQelHandle, T>::ZolTie;
  HRESULT SetHandleActionOnCB(unsigned int reactions) override
  {
    return this->Target()->SetHandleActionOnCB(reactions);
  }
  HRESULT GetHandleActionOnCB(unsigned int& reactions) override
  {
    return this->Target()->GetHandleActionOnCB(reactions);
  }
  HRESULT SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits) override
  {
    return this->Target()->SetVisibilitySizeLimit(limits);
  }
  HRESULT SetPlaneTransfoPathElement(ZolPathElement* path) override
  {
    return this->Target()->SetPlaneTransfoPathElement(path);
  }
  HRESULT GetPlaneTransfoPathElement(ZolPathElement*& path) override
  {
    return this->Target()->GetPlaneTransfoPathElement(path);
  }
  ZolIQelHandle::ManipulationMode GetManipulationMode() override
  {
    return this->Target()->GetManipulationMode();
  }
};
