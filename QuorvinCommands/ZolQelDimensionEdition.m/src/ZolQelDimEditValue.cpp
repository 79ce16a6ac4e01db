#include "ZolDialog.h"
#include "ZolDlgNotify.h"
#include "ZolDrwDimType.h"
#include "ZolError.h"
#include "ZolICst.h"
#include "ZolILinkableObject.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolQelDimFrameEditValue.h"
#include "ZolQelEditAdapter.h"

/** A double-click on a dimension opens the dialog of its value. */
class ZolQelDimEditValue : public ZolQelEditAdapter {
  ZOL_CLASS(ZolQelDimEditValue);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    const ZolIDrwDimDimension_var dimension = GetImpl();
    ZOL_CHECK_PTR(path, return nullptr);
    ZOL_CHECK_HANDLER(dimension, return nullptr);
    if (dimension->GetDimType() == ZolDrwDimChamfer) {
      ZolShowNotice("Information", ZolMsgCatalog::BuildMessage("ZolPropEditDim", "ChamferDimNotEditable"),
                    ZolMsgCatalog::BuildMessage("ZolDrwNotifyProblem", "Information"),
                    ZolDlgNotify::Information);
      return nullptr;
    }
    if (!ZolICst_var(dimension) || !ZolILinkableObject_var(dimension)) {
      ZolDrwError::Raise("Warning_BuildPoints", "ZolAnnDimensionError", 1);
      return nullptr;
    }
    auto* const dialog =
        new ZolQelDimFrameEditValue(dimension, ZolDialog::GetMainWindow(), "editPanel", 0x1640E00);
    dialog->SetVisibility(ZolDlgShow);
    return dialog;
  }
};

ZOL_REGISTER(ZolQelDimEditValue, DataExtension, ZolIEdit, "DrwDimension");
ZOL_BOA(ZolIEdit, ZolQelDimEditValue);
