/*
 * Answers two questions about a feature for callers that know only the interfaces: what lies below
 * it in the tree, and which features link to it. Both are extensions registered for
 * ZolFeatureObject, reach the feature through GetImpl, and keep only objects that answer the
 * wanted interface.
 */
#include "ZolFeatureObject.h"
#include "ZolIDescendants.h"
#include "ZolISpecAttrAccess.h"
#include "ZolPathElement.h"

namespace {

class ZolFeatureDescendants : public ZolIDescendants {
  ZOL_CLASS(ZolFeatureDescendants);

public:
  HRESULT GetDescendants(const ZolClassId& iid, ZolListValZolBaseUnknown_var& descendants) override
  {
    const auto* const feature = dynamic_cast<ZolFeatureObject*>(GetImpl());
    ZOL_CHECK_PTR(feature, return E_UNEXPECTED);
    Collect(*feature, iid, descendants);
    return S_OK;
  }

private:
  static void Collect(const ZolFeatureObject& father, const ZolClassId& iid,
                      ZolListValZolBaseUnknown_var& found)
  {
    for (int i = 1; i <= father.GetChildCount(); ++i) {
      // A child that does not answer `iid` is still searched, and a father is listed before his
      // own children.
      if (ZolPathElement::Answers(father.GetChild(i), iid)) found.Append(father.GetChild(i));
      Collect(*father.GetChild(i), iid, found);
    }
  }
};

class ZolFeatureReferences : public ZolISpecAttrAccess {
  ZOL_CLASS(ZolFeatureReferences);

public:
  ZolListValZolBaseUnknown_var* ListRelatedObjects(const ZolClassId& iid, int, int) override
  {
    const auto* const feature = dynamic_cast<ZolFeatureObject*>(GetImpl());
    ZOL_CHECK_PTR(feature, return nullptr);
    auto* const related = new ZolListValZolBaseUnknown_var;
    // GetLinkSources names a source once for each link; Locate keeps it to one entry here. If none
    // fits, the list is empty, not null.
    for (ZolFeatureObject* const source : feature->GetLinkSources())
      if (!source->IsDeleted() && !related->Locate(source) && ZolPathElement::Answers(source, iid))
        related->Append(source);
    return related;
  }
};

ZOL_REGISTER(ZolFeatureDescendants, CodeExtension, ZolIDescendants, "ZolFeatureObject");
ZOL_REGISTER(ZolFeatureReferences, CodeExtension, ZolISpecAttrAccess, "ZolFeatureObject");

}  // namespace

ZOL_BOA(ZolIDescendants, ZolFeatureDescendants);
ZOL_BOA(ZolISpecAttrAccess, ZolFeatureReferences);
