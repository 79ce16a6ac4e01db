#include "Zol2DBaseGDTCmd.h"
#include "ZolPathElement.h"
#include "ZolQelEditAdapter.h"

/** A double-click on a tolerance opens its panel. */
class ZolDftGDTEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolDftGDTEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    ZOL_CHECK_PTR(path, return nullptr);
    // What was clicked may be one of its leaders.
    const auto tolerance = ZolTake(path->GetPathTo(GetImpl()));
    return new Zol2DBaseGDTCmd(tolerance);
  }
};
ZOL_REGISTER(ZolDftGDTEdit, DataExtension, ZolIEdit, "DftGDT");
ZOL_BOA(ZolIEdit, ZolDftGDTEdit);
