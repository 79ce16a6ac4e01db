/*
 * Compares objects by alias and finds the container that can move a reorderable object. The object
 * itself names the interface of its container through an IID, so the lookup takes two steps:
 * GetContainer, then QueryInterface on the holder it returned.
 */
#include "ZolQelReorderServices.h"

#include "ZolIAlias.h"
#include "ZolIDftReorderableObject.h"

/** Empty for an object without one. */
static ZolUnicodeString GetAlias(const ZolIAlias_var& object)
{
  ZolUnicodeString name;
  if (object) object->GetAlias(name);
  return name;
}

int ZolQelReorderServices::CompareByAlias(const ZolISpecObject_var* a, const ZolISpecObject_var* b)
{
  ZOL_CHECK_PTR(a && b, return -1);
  const ZolUnicodeString name = GetAlias(*a), otherName = GetAlias(*b);
  return name > otherName ? 1 : name < otherName ? -1 : 0;
}

HRESULT ZolQelReorderServices::GetReorderInterface(const ZolISpecObject_var& object,
                                                   ZolIDftReorderContainer_var& container)
{
  const ZolIDftReorderableObject_var reorderable = object;
  ZOL_CHECK_HANDLER(reorderable, return E_UNEXPECTED);
  ZolBaseUnknown_var holder;
  IID iid;
  ZOL_CHECK_TRUE(SUCCEEDED(reorderable->GetContainer(holder, iid)) && holder, return E_UNEXPECTED);
  void* found = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(holder->QueryInterface(iid, &found)), return E_UNEXPECTED);
  // A void* carries no type, so this cast relies on iid naming ZolIDftReorderContainer or an
  // interface derived from it.
  container = ZolTake(static_cast<ZolIDftReorderContainer*>(found));
  return S_OK;
}
