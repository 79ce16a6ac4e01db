#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwAnnotationFactory, ZolIDrwCenterLine);

/** Offered by views. */
class ZolIDrwAnnotationFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAnnotationFactory);

public:
  /** The same as that of ZolIDrwDressUpFactory. */
  virtual HRESULT CreateCenterLine(ZolBaseUnknown* element, ZolBaseUnknown* reference,
                                   ZolIDrwCenterLine_var& line) = 0;
};
