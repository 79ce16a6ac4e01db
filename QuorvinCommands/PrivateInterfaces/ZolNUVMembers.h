#pragma once
// What a class publishes under the names of its methods: lines of ZOL_NUV_BUILDER.

#include "ZolNUVMetaClassBuilder.h"

/** Read by GetName, written by SetName. */
#define ZOL_NUV_PROPERTY(Class, Name, Type) \
  builder->AddProperty(#Name, Type, ZolNUVGet<&Class::Get##Name>, ZolNUVSet<&Class::Set##Name>)
/** Read by GetName. */
#define ZOL_NUV_READ_ONLY(Class, Name, Type) builder->AddProperty(#Name, Type, ZolNUVGet<&Class::Get##Name>)
#define ZOL_NUV_HANDLER(Class, Name) \
  builder->AddEventHandler(#Name, "ZolNUVEventArgs", ZolNUVHandler<&Class::Name>)
