#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIAnnAnnotationSet);

/** Decides which annotations of a set are listed. */
class ZolAnnAnnotationFilter : public ZolBaseUnknown {
public:
  virtual bool Accepts(ZolBaseUnknown* annotation) = 0;
};

/** The annotations that a view, detail or label owns, in the order of their creation. */
class ZolIAnnAnnotationSet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnAnnotationSet);

public:
  virtual HRESULT GetAnnotations(ZolListValZolBaseUnknown_var& annotations) { return E_NOTIMPL; }
  virtual HRESULT GetAnnotations(ZolAnnAnnotationFilter& filter, ZolListValZolBaseUnknown_var& annotations)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIAnnAnnotationSet : ZolTie<ZolIAnnAnnotationSet, T> {
  using ZolTie<ZolIAnnAnnotationSet, T>::ZolTie;
  HRESULT GetAnnotations(ZolListValZolBaseUnknown_var& annotations) override
  {
    return this->Target()->GetAnnotations(annotations);
  }
  HRESULT GetAnnotations(ZolAnnAnnotationFilter& filter, ZolListValZolBaseUnknown_var& annotations) override
  {
    return this->Target()->GetAnnotations(filter, annotations);
  }
};
