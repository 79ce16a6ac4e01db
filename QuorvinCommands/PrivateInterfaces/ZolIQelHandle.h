#pragma once
#include "ZolBaseUnknown.h"

class ZolQelHdlVisibilityLimits;
ZOL_FORWARD(ZolIQelHandle);

/** What a manipulator may ask of one of its handles. */
class ZolIQelHandle : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelHandle);

public:
  enum ManipulationMode : int { NoManipulation, TranslationPlane, TranslationDirection, RotationDirection };

  /** Reactions to the drags of the group: 0 hides during any drag, 2 during those of others, 1 never;
   * 4, added, reports no preactivation and ignores transparency. */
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
