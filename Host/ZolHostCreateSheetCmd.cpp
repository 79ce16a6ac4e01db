// New sheets, as the user starts the command in a drawing or layout.

#include "MorvaneDrawingSheets.h"
#include "ZolDrawingObject.h"
#include "ZolIDrawing.h"
#include "ZolQelCreateSheetCmd.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

// Gets the drawing from the editor and adds a sheet of the kind chosen in the base class.
class ZolHostCreateSheetCmd : public ZolQelCreateSheetCmd {
  ZOL_CLASS(ZolHostCreateSheetCmd);

public:
  using ZolQelCreateSheetCmd::ZolQelCreateSheetCmd;

  HRESULT CreateNewSheet(ZolBaseUnknown_var& sheet) override
  {
    ZolBaseUnknown_var drawing;
    GetDrawing(drawing);
    const MorvaneDrawingSheets_var sheets = drawing;
    // The result of GetDrawing needs no test of its own: without a drawing the handle is empty and
    // the command stops here.
    ZOL_CHECK_HANDLER(sheets, return E_UNEXPECTED);
    ZolISheet_var created;
    const bool isDetail = _sheetKind == DetailSheet;
    const HRESULT result = isDetail ? sheets->Add("AutomaticNaming", created)
                                    : sheets->AddDesignSheet("AutomaticNaming", created);
    if (FAILED(result)) return result;
    // Set before the view is made, so the caller has the new sheet even if CreateDetailForNewSheet
    // then fails.
    sheet = created;
    return isDetail ? CreateDetailForNewSheet(created) : S_OK;
  }

  // A detail sheet gets a front view at once; a design sheet is left as AddDesignSheet made it.
  HRESULT CreateDetailForNewSheet(const ZolISheet_var& sheet) override
  {
    return ZolDrawingObject::CreateView(ZolSysDynamicCast<ZolSheetObject>(sheet), ZolViewObject::Front)
               ? S_OK
               : E_FAIL;
  }

  // Empty on purpose: it replaces the step of the base class.
  void BeforeBuildGraph() override {}

  HRESULT GetDrawing(ZolBaseUnknown_var& drawing) override
  {
    drawing = ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrawing>(GetEditor());
    return drawing ? S_OK : E_FAIL;
  }
};
ZOL_REGISTER(ZolHostCreateSheetCmd, Implementation, ZolQelCreateSheetCmd, "ZolNull");
ZOL_FACTORY(ZolHostCreateSheetCmd, void*);
