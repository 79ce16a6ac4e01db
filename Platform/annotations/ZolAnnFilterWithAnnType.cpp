#include "ZolAnnFilterWithAnnType.h"

/** The nearest component that has one says which type an annotation has. */
static const char* GetAnnType(const ZolBaseUnknown& annotation)
{
  static const struct {
    const char *component, *type;
  } Types[] = {
      {"DrwBalloon", "AnnBalloon"},
      {"DrwDatumFeature", "AnnDatumFeature"},
      {"DrwDatumTarget", "AnnDatumTarget"},
      {"DrwText", "AnnText"},
      {"DrwGDT", "AnnGDT"},
      {"DrwRough", "AnnRoughness"},
      {"DrwWelding", "AnnWelding"},
      {"DrwTable", "AnnTable"},
      {"DrwAnnLabel", "AnnSymbol"},
      {"DrwArrow", "AnnArrow"},
      {"DrwPicture", "AnnPicture"},
  };
  for (const auto& [component, type] : Types)
    if (annotation.IsAKindOf(component)) return type;
  return "";
}

bool ZolAnnFilterWithAnnType::Accepts(ZolBaseUnknown* annotation)
{
  ZOL_CHECK_PTR(annotation, return false);
  return std::find(_types.begin(), _types.end(), ZolUnicodeString(GetAnnType(*annotation))) != _types.end();
}
