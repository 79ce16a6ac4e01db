#pragma once
#include "ZolUnicodeString.h"

class ZolPathElement;

/** Names in the specification tree. */
class ZolQeuNamingToolbox {
public:
  /** 1 when another object beside the leaf has the name that the leaf has, or when one below the leaf has a name that is not
   * the leaf's own: `name` is then a free one, with a number behind it. */
  static int RetrieveCorrectedName(ZolPathElement* path, ZolUnicodeString& name);
};
