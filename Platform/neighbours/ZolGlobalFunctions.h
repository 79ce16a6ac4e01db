#pragma once
#include "ZolITypeDictionary.h"

class ZolGlobalFunctions {
public:
  /** One a session, not referenced. Null while there is none. */
  static ZolITypeDictionary* GetTypeDictionary();
};
