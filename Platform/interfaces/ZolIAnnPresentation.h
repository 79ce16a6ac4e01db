#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnPresentation);

/** An annotation as the presentation of a 3D annotation. */
class ZolIAnnPresentation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnPresentation);

public:
  /** S_FALSE and an empty handle for an annotation of the drawing itself. */
  virtual HRESULT GetAnnotation(ZolBaseUnknown_var& annotation) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIAnnPresentation : ZolTie<ZolIAnnPresentation, T> {
  using ZolTie<ZolIAnnPresentation, T>::ZolTie;
  HRESULT GetAnnotation(ZolBaseUnknown_var& annotation) override
  {
    return this->Target()->GetAnnotation(annotation);
  }
};
