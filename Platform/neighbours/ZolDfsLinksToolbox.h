#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;
ZOL_FORWARD(ZolIDftLinkableObject);

class ZolDfsLinksToolbox {
public:
  /** What drafting links designate for the element at the end of the path; one reference for the caller. */
  static HRESULT PathElementToDftLinkable(ZolIDftLinkableObject*& linkable, ZolPathElement* path);
};
