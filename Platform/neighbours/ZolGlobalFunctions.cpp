#include "ZolGlobalFunctions.h"

#include "ZolTypeDictionary.h"

ZolITypeDictionary* ZolGlobalFunctions::GetTypeDictionary() { return ZolTypeDictionary::Get(); }
