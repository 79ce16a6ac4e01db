/*
 * Finds a free name by comparing the wanted one with the aliases of sibling objects and adding a
 * number while it is taken.
 */
#include "ZolQeuNamingToolbox.h"

#include "ZolFeatureObject.h"
#include "ZolPathElement.h"

static bool HasName(ZolFeatureObject& object, const ZolUnicodeString& name)
{
  ZolUnicodeString alias;
  return object.HasAlias() && SUCCEEDED(object.GetAlias(alias)) && alias == name;
}

int ZolQeuNamingToolbox::RetrieveCorrectedName(ZolPathElement* path, ZolUnicodeString& name)
{
  ZOL_CHECK_PTR(path, return 0);
  auto* const leaf = ZolSysDynamicCast<ZolFeatureObject>(path->GetLeafElement());
  if (!leaf) return 0;
  // If the leaf has the name already, its siblings matter; otherwise its children do.
  const ZolFeatureObject* const father = HasName(*leaf, name) ? leaf->GetParent() : leaf;
  const auto isTaken = [&] {
    for (int i = 1; father && i <= father->GetChildCount(); ++i)
      if (father->GetChild(i) != leaf && HasName(*father->GetChild(i), name)) return true;
    return false;
  };
  const ZolUnicodeString wanted = name;
  // With "A" and "A.1" taken, "A" becomes "A.2" and the result is 1.
  for (int number = 1; isTaken(); ++number) name = wanted + "." + std::to_string(number).c_str();
  return !(name == wanted);
}
