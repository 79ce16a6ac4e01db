/*
 * Closes the frame dialogs that belong to a given editor.
 */
#include "ZolFrmDialog.h"

ZOL_REGISTER(ZolFrmDialog, Implementation, ZolDlgDialog, "ZolNull");

void ZolFrmDialog::EndIn(const ZolFrmEditor* editor)
{
  // Deleting at once would erase entries from the list being walked, hence the delayed request.
  for (ZolDialog* const window : GetLivingWindows())
    if (dynamic_cast<ZolFrmDialog*>(window) && window->GetEditor() == editor)
      window->RequestDelayedDestruction();
}
