#pragma once
#include "ZolFeatureObject.h"

/** A catalog of the database, with the names of what is in it. */
class ZolCatalogObject : public ZolFeatureObject {
  ZOL_CLASS(ZolCatalogObject);

public:
  ZolCatalogObject() : ZolFeatureObject("PLMCatalog") {}
  /** A new one in the database. */
  static ZolCatalogObject* Create();
  static std::vector<ZolCatalogObject*> GetAll();
  static void ForgetAll();

  typedef std::vector<ZolUnicodeString> Names;
  const Names& GetContent() const { return _content; }
  void SetContent(const Names& content) { Assign(_content, content); }
  HRESULT GetValue(const ZolString& attribute, ZolUnicodeString& value);

protected:
  ZolCatalogObject(const ZolCatalogObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolCatalogObject(*this); }

private:
  Names _content;
};
