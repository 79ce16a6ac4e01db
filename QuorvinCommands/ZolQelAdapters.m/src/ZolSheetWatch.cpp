/*
 * Ends a command once the current sheet is no longer the one found on its path. The constructor
 * registers the object with the sheet's drawing, which then reports changes to
 * OnCurrentSheetChanged.
 */
#include "ZolSheetWatch.h"

#include "ZolCommand.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolISheetMngtObserver.h"
#include "ZolISheetPageManager.h"
#include "ZolPathElement.h"

ZOL_REGISTER(ZolSheetWatch, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolISheetPageManager, ZolSheetWatch);

ZolSheetWatch::ZolSheetWatch(ZolCommand* command, ZolPathElement* path) : _command(command)
{
  const ZolISheet_var sheet = path ? path->FindElement(ZolISheet::ClassId()) : nullptr;
  if (!sheet) return;
  _sheet = sheet;
  ZolIDrawing_var drawing;
  sheet->GetDrawing(drawing);
  if (const ZolISheetMngtObserver_var sheets = drawing)
    sheets->AddPageManager(ZolISheetPageManager_var(this));
}

int ZolSheetWatch::OnCurrentSheetChanged(ZolISheet_var& sheet)
{
  // Without a command there is nothing to end.
  if (_command && !_sheet->IsEqual(sheet)) _command->RequestDelayedDestruction();
  return 1;
}
