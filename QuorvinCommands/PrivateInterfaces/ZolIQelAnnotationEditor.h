#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQelAnnotationEditor);

/** The position-link codes of an annotation type. */
class ZolIQelAnnotationEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelAnnotationEditor);

public:
  /** The code that a new annotation gets. */
  virtual HRESULT GetDefaultPositionLinkMode(int* code) = 0;
  virtual HRESULT GetRigidPositionLinkMode(int* code) = 0;
  virtual HRESULT GetAssociativePositionLinkMode(int* code) = 0;
};
