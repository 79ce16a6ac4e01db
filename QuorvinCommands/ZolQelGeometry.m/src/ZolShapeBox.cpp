/*
 * Turns a write's result into its own, announcing the change only after success.
 */
#include "ZolShapeBox.h"

#include "ZolDfsVisuEventsToolbox.h"

HRESULT ZolShapeBox::Finish(HRESULT written)
{
  ZOL_CHECK_TRUE(SUCCEEDED(written), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(GetImpl())), return E_UNEXPECTED);
  return S_OK;
}
