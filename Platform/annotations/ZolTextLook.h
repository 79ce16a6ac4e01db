#pragma once
#include "ZolIDrwTextProperties.h"
#include "ZolShared.h"

/** What single characters look like. */
struct ZolCharacterLook {
#define ZOL_FIELD(Type, Name, First) Type Name = First;
  ZOL_CHARACTER_PROPERTIES(ZOL_FIELD)
#undef ZOL_FIELD
  bool operator==(const ZolCharacterLook&) const = default;
};

/**
 * All properties that a style gives to an annotation and that toolbars change. Annotations share one look until one of
 * them is changed: a drawing has very many texts and few looks.
 */
struct ZolTextLook {
  ZolCharacterLook characters;
#define ZOL_FIELD(Type, Name, First) Type Name = First;
  ZOL_ANNOTATION_PROPERTIES(ZOL_FIELD)
#undef ZOL_FIELD
  int wrappingMode = 0;
  ZolNumber wrappingWidth = 0;  // on the sheet, in the view when ScaleMode is 1
  ZolUnicodeString symbol;      // a tag, shown before the text

  bool operator==(const ZolTextLook&) const = default;
};

typedef ZolShared<ZolTextLook> ZolSharedLook;
