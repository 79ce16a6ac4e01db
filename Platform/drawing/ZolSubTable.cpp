/*
 * Lets a table take a view into its selected cell, unless the view would then come to contain
 * itself.
 */
#include "ZolDittoObject.h"
#include "ZolIDftSubTable.h"
#include "ZolTableObject.h"
#include "ZolViewObject.h"

/** Tables show views in their cells. */
class ZolSubTable : public ZolIDftSubTable {
  ZOL_CLASS(ZolSubTable);

public:
  unsigned char CanInsertObject() override { return GetTable().IsCellSelected(); }
  HRESULT InsertObject(ZolBaseUnknown* object) override
  {
    auto* const view = ZolSysDynamicCast<ZolViewObject>(object);
    ZOL_CHECK_PTR(view, return E_UNEXPECTED);
    // A view that holds the table's own view is refused, since drawing it in the cell would never
    // end.
    return ZolDittoObject::Holds(view, ZolViewObject::Find(this)) ? E_FAIL : GetTable().InsertView(view);
  }

private:
  ZolTableObject& GetTable() const { return *ZolSysDynamicCast<ZolTableObject>(GetImpl()); }
};
ZOL_REGISTER(ZolSubTable, CodeExtension, ZolIDftSubTable, "ZolTableObject");
ZOL_BOA(ZolIDftSubTable, ZolSubTable);
