#include "Zol2DBaseTextCmd.h"
#include "ZolPathElement.h"
#include "ZolQelEditAdapter.h"

/** A double-click on a text opens its editor. */
class ZolDrwTextEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolDrwTextEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    ZOL_CHECK_PTR(path, return nullptr);
    // What was clicked may be one of its leaders.
    const auto text = ZolTake(path->GetPathTo(GetImpl()));
    return new Zol2DBaseTextCmd(text, EditText);
  }
};
ZOL_REGISTER(ZolDrwTextEdit, DataExtension, ZolIEdit, "DrwText");
ZOL_BOA(ZolIEdit, ZolDrwTextEdit);
