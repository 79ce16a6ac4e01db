#pragma once
#include "ZolFeatureObject.h"

ZOL_FORWARD(ZolIMCXAssemblyBase, ZolIMCXAssemblyManager);

/** A set of 3D annotations, which are its children. Drawings have none of their own. */
class ZolAnnotationSet3D : public ZolFeatureObject {
  ZOL_CLASS(ZolAnnotationSet3D);

public:
  ZolAnnotationSet3D() : ZolFeatureObject(ClassName()) {}

  HRESULT GetAnnotationCount(int& count) { return count = GetChildCount(), S_OK; }
  HRESULT GetManager(ZolIMCXAssemblyManager_var& manager);
  HRESULT Remove(const ZolIMCXAssemblyBase_var& base);
};

class ZolQelMCXToolbox {
public:
  /** Deletes the 3D annotation. */
  static HRESULT RemoveAnnotationDefinitionFromSet(const ZolBaseUnknown_var& annotation);
};
