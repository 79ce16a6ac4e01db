#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelAnnotationEditor);

/** The position-link codes of an annotation type. */
class ZolIQelAnnotationEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelAnnotationEditor);

public:
  /** The code that a new annotation gets. */
  virtual HRESULT GetDefaultPositionLinkMode(int* code) { return E_NOTIMPL; }
  virtual HRESULT GetRigidPositionLinkMode(int* code) { return E_NOTIMPL; }
  virtual HRESULT GetAssociativePositionLinkMode(int* code) { return E_NOTIMPL; }
};
