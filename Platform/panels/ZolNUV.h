#pragma once
#include "ZolNUVMetaClassBuilder.h"

ZOL_FORWARD(ZolINUVIntrospectable);

/** Services of the panel toolkit. */
class ZolNUV {
public:
  /** Texts and icons are read when a style is applied, so there is nothing left to load. */
  static HRESULT LoadResources(const ZolINUVIntrospectable_var& control);

  /** The description made by the class's exported builder; null when there is none. */
  static ZolNUVMetaClass* FindMetaClass(const ZolString& className);
  /** That of the object's class, or of the nearest base that has one. It changes while an object is constructed. */
  static ZolNUVMetaClass* FindMetaClassOf(const ZolBaseUnknown* object);
};
