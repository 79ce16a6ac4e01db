#include "ZolCatalogObject.h"

#include "PLMICLGCatalog.h"
#include "ZolIInstance.h"

ZOL_REGISTER(ZolCatalogObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(PLMICLGCatalog, ZolCatalogObject);
ZOL_TIE(PLMICLGChapterBase, ZolCatalogObject);
ZOL_TIE(ZolIInstance, ZolCatalogObject);

static ZolVar<ZolFeatureObject>& Database()
{
  static ZolVar<ZolFeatureObject> s_database;
  return s_database;
}

ZolCatalogObject* ZolCatalogObject::Create()
{
  if (!Database()) Database() = ZolTake(new ZolFeatureObject("PLMDatabase"));
  const auto catalog = ZolTake(new ZolCatalogObject);
  Database()->AddChild(catalog);
  return catalog;
}

std::vector<ZolCatalogObject*> ZolCatalogObject::GetAll()
{
  std::vector<ZolCatalogObject*> all;
  for (int i = 1; Database() && i <= Database()->GetChildCount(); ++i)
    if (auto* const catalog = dynamic_cast<ZolCatalogObject*>(Database()->GetChild(i)))
      all.push_back(catalog);
  return all;
}

void ZolCatalogObject::ForgetAll() { Database() = nullptr; }

HRESULT ZolCatalogObject::GetValue(const ZolString& attribute, ZolUnicodeString& value)
{
  return attribute == "PLM_ExternalID" ? GetAlias(value) : E_FAIL;
}
